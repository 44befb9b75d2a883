namespace Cindervale;

/// <summary>The bottle that a creature empties.</summary>
public sealed partial class PotionObject : CinderBehaviour;
