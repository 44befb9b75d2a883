namespace Cindervale;

/// <summary>A weapon in somebody's hand.</summary>
public abstract partial class Weapon : CinderBehaviour;
