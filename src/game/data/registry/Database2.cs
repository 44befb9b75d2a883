namespace Cindervale;

/// <summary>The younger half of the registry.</summary>
public sealed partial class Database2 : CinderBehaviour;
