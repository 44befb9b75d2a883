namespace Cindervale;

/// <summary>One run, from its seed to its last room: what a saved game holds.</summary>
public partial class GameStruct : NetworkedCinderClass;
