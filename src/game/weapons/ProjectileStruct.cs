namespace Cindervale;

/// <summary>A projectile in flight or at rest.</summary>
public partial class ProjectileStruct : NetworkedCinderClass;
