namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Those who play now, player 1 first. They enter and leave this list themselves.</summary>
    public readonly List<Player> activeHumanPlayers = [];

    public int TotalHumanPlayers => activeHumanPlayers.Count;
    public bool IsCouchCoop => activeHumanPlayers.Count > 1;
    public Player? GetFirstActiveHumanPlayer() => activeHumanPlayers.Count > 0 ? activeHumanPlayers[0] : null;
}
