namespace Cindervale;

/// <summary>Something that flies through the room and hurts what it meets.</summary>
public partial class Projectile : CinderBehaviour;
