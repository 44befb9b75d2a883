namespace Cindervale;

public sealed partial class Game
{
    private const int TotalHumanPlayersOnOneDevice = 2;

    private SceneObject playerContainer = null!;

    /// <summary>Everybody who could play on this machine, player 1 first, whether they do or not.</summary>
    public readonly List<Player> humanPlayers = [];

    /// <summary>Drives the menus.</summary>
    public Player? SystemPlayer { get; private set; }

    /// <summary>Those who play now, player 1 first. They enter and leave this list themselves.</summary>
    public readonly List<Player> activeHumanPlayers = [];

    public int TotalHumanPlayers => activeHumanPlayers.Count;
    public bool IsCouchCoop => activeHumanPlayers.Count > 1;
    public Player? GetFirstActiveHumanPlayer() => activeHumanPlayers.Count > 0 ? activeHumanPlayers[0] : null;
    public Player? ActiveHumanPlayerOrSystemPlayer => GetFirstActiveHumanPlayer() ?? SystemPlayer;

    private void CreatePlayers()
    {
        playerContainer = new SceneObject("Players");
        // The oldest acts first in every frame: a press that a menu takes never reaches the heroes.
        CreatePlayer(stringID_name: null, PlayerType.SystemPlayer, startEnabled: true, playerIndex: byte.MaxValue)!
            .SetInputDevice(DefaultFallbackInstantiatedInputDevice);
        for (int i = 0; i < TotalHumanPlayersOnOneDevice; i++)
            CreatePlayer($"Player_Player{i + 1}", PlayerType.HumanPlayer, startEnabled: false, playerIndex: i);
    }

    /// <summary>Null if there is no room for another player.</summary>
    public Player? CreatePlayer(string? stringID_name, PlayerType playerType, bool startEnabled, int playerIndex)
    {
        bool isSystemPlayer = playerType == PlayerType.SystemPlayer;
        if (isSystemPlayer && SystemPlayer != null)
        {
            Log.Error("ERROR: Game.CreatePlayer: systemPlayer is already set");
            return null;
        }
        if (!isSystemPlayer && playerIndex > ControllerProfileID.Player4 - ControllerProfileID.Player1)
        {
            Log.Error($"ERROR: Game.CreatePlayer: no case for playerIndex {playerIndex}");
            return null;
        }

        var player = db.playerTemplate.Copy(playerContainer);
        player.Object.Name = isSystemPlayer ? "SystemPlayer" : stringID_name ?? "Player";
        player.type = playerType;
        player.stringID_name = stringID_name ?? "";
        player.RebuildInputActionListAndDictionary();
        player.keyboardProfile = app.options.GetKeyboardProfile(KeyboardProfileID.RegularPlayer);
        player.controllerProfile = app.options.GetControllerProfile(
            isSystemPlayer ? ControllerProfileID.Player1 : ControllerProfileID.Player1 + (byte)playerIndex);
        if (isSystemPlayer)
        {
            SystemPlayer = player;
        }
        else
        {
            humanPlayers.Add(player);
            player.weaponInfoToggler = player.Object.Add(new WeaponInfoToggler { player = player });
        }

        player.SetPlayerEnabled(startEnabled);
        return player;
    }

    /// <summary>Nobody has a creature or a record any more, and nobody plays.</summary>
    public void HardResetHumanPlayers(bool nullifyInputDevices)
    {
        foreach (var player in humanPlayers)
            player.HardResetPlayer(nullifyInputDevices);
    }

    public void ResetAllInputActionStates()
    {
        SystemPlayer?.ResetAllInputActionStates();
        foreach (var player in activeHumanPlayers)
            player.ResetAllInputActionStates();
    }
}
