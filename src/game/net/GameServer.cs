namespace Cindervale;

/// <summary>The end that all machines of an online run are connected to.</summary>
public class GameServer : CinderBehaviour;
