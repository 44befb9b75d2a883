namespace Cindervale;

/// <summary>One player of the party.</summary>
public partial class PlayerStruct : NetworkedCinderClass;
