namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Everybody who can play on this machine, whether they do or not.</summary>
    public readonly List<Player> humanPlayers_internal = [];

    /// <summary>Those who play now, player 1 first. They enter and leave this list themselves.</summary>
    public readonly List<Player> activeHumanPlayers = [];

    public int TotalHumanPlayers => activeHumanPlayers.Count;
    public bool IsCouchCoop => activeHumanPlayers.Count > 1;
    public Player? GetFirstActiveHumanPlayer() => activeHumanPlayers.Count > 0 ? activeHumanPlayers[0] : null;

    /// <summary>Nobody has a creature or a record any more, and nobody plays.</summary>
    public void HardResetHumanPlayers(bool nullifyInputDevices)
    {
        foreach (var player in humanPlayers_internal)
            player.HardReset(nullifyInputDevices);
    }
}
