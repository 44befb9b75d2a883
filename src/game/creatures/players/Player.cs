namespace Cindervale;

/// <summary>Somebody who plays on this machine, or the system player, who drives the menus when nobody plays.</summary>
public sealed partial class Player : CinderBehaviour
{
    public PlayerType type;

    /// <summary>"Player 1", as the ID of its text.</summary>
    public string stringID_name = "";

    /// <summary>The player's record in the run, if one is being played.</summary>
    [Own] public PlayerStruct? playerStruct;

    public bool IsSystemPlayer => type == PlayerType.SystemPlayer;
    public bool IsHumanPlayer => type == PlayerType.HumanPlayer;
    public string LocalisedPlayerX => GetString(stringID_name);

    /// <summary>From 0; -1 for the system player.</summary>
    public int HumanPlayerIndex => game.humanPlayers.IndexOf(this);
    public int HumanPlayerNumber_1234 => HumanPlayerIndex + 1;

    /// <summary>The live creature, if there is one.</summary>
    public Creature? creature => CreatureStruct?.creature;
    public CreatureBody? CreatureBody => creature?.body;
    public CreatureStruct? CreatureStruct => playerStruct?.CreatureStruct;
    public InventoryStruct? InventoryStruct => CreatureStruct?.inventoryStruct;
    public string? Name => playerStruct?.name;

    /// <summary>"Player 2", until he chooses a name.</summary>
    public string DefaultNameForCouchCoop => GetString("COMMON_PlayerX").Replace("[x]", $"{HumanPlayerNumber_1234}", StringComparison.Ordinal);

    /// <summary>His colours; whoever plays alone has those of all souls.</summary>
    public CouchCoopPlayerProfile CouchCoopProfile => db.GetCouchCoopPlayerProfile(game.IsCouchCoop ? game.activeHumanPlayers.IndexOf(this) : -1);

    /// <summary>Lets somebody play along, or leave.</summary>
    public void SetPlayerEnabled(bool makeEnabled)
    {
        Object.Active = makeEnabled;
        if (!IsHumanPlayer)
            return;
        if (!makeEnabled)
            game.activeHumanPlayers.Remove(this);
        else if (!game.activeHumanPlayers.Contains(this))
            game.activeHumanPlayers.Add(this);
        if (makeEnabled && !HasInputDevice && game.SystemPlayer is { InputDeviceIsTouchscreen: true } systemPlayer)
            SetInputDevice(systemPlayer.inputDevice);
    }

    private void ReturnCreature()
    {
        if (creature is { } hero && hero.Exists())
            hero.ReturnCreatureToPool(reloadingScene: true);
    }

    /// <summary>Out of the run, and out of the list of those who play.</summary>
    public void HardResetPlayer(bool nullifyInputDevice)
    {
        ReturnCreature();
        playerStruct = null;
        holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        if (hud.Exists())
            hud.Object.Active = false;
        SetPlayerEnabled(false);
        lastInventoryCategoryOpened = null;
        if (nullifyInputDevice)
            SetInputDevice(null);
    }
}
