namespace Cindervale;

/// <summary>One player of the party, on this machine or on another.</summary>
public partial class PlayerStruct : NetworkedCinderClass
{
    /// <summary>In chars.</summary>
    public const int MaxNameLength = LastUsedPlayerInfo.PlayerNameMaxLength;

    public string name = "";

    /// <summary>The player's creature; zero if there is none.</summary>
    public NetID creatureNetID;

    public ConnectionStatus connectionStatus;
    public LastUsedPlayerInfo lastUsedPlayerInfo;

    /// <summary>The account in a store; 0 if there is none.</summary>
    public ulong steamAccountID;

    public PlayerColorID playerColorID;
    public WeaponSelectorPrefs weaponSelectorPrefs = new();
    public WeaponSelectorData weaponSelectorData = new();

    /// <summary>From number keys, counted from 1, to weapons.</summary>
    public readonly OrderedMap<byte, NetID> dict_keyboardWeaponShortcuts = new();

    public ChestItemTypeRoller chestItemTypeRoller = new();

    // What is forgotten when the program ends.
    [NotSaved] public int sessionID;
    [NotSaved] public byte[] keyTrace = []; // only servers know it: see RunKey
    [NotSaved] public readonly Timer timer_enteredCorridorTrigger = new();

    /// <summary>Stands in for the display of those who play on other machines.</summary>
    [NotSaved] public HUD? miniPlayerPanel;

    public PlayerStruct() { }

    /// <summary>Somebody who begins to play here, and finds the weapon selector as he left it in the last run.</summary>
    /// <param name="newName">If it is empty, the last one, or "Player 1".</param>
    /// <param name="lastUsedPlayerInfo">What this player was in the last run.</param>
    public PlayerStruct(string newName, LastUsedPlayerInfo lastUsedPlayerInfo)
    {
        this.lastUsedPlayerInfo = lastUsedPlayerInfo;
        name = newName.HasLength() ? newName
            : lastUsedPlayerInfo.couchCoopPlayerName.HasLength() ? lastUsedPlayerInfo.couchCoopPlayerName
            : GetString("COMMON_PlayerX").Replace("[x]", "1");
        if (app?.options is not { } options)
            return;
        weaponSelectorPrefs = options.StoredWeaponSelectorPrefs;
        weaponSelectorData.ReinitGridSlotDatas(weaponSelectorPrefs.Grid_TotalRows * weaponSelectorPrefs.Grid_TotalColumns);
        weaponSelectorPrefs.SendPrefsToServer();
    }

    public bool IsConnectedAndOnline => connectionStatus == ConnectionStatus.Online;

    /// <summary>His hero stands in the room without him. Nobody can wait for him.</summary>
    public bool HasLostConnection => connectionStatus == ConnectionStatus.Offline;

    /// <summary>None if the player has no creature.</summary>
    public CreatureStruct? CreatureStruct =>
        creatureNetID.HasValue && parentNetIDDatabase != null && parentNetIDDatabase.creatureStructs.TryGetValue(creatureNetID, out var creature)
            ? creature
            : null;

    /// <summary>Whether both records speak of the same player.</summary>
    public bool IsRoughlySameAs(PlayerStruct other) => netID == other.netID && name == other.name;

    public override string ToString() => $"Player: {name} (NetID: {netID})";
}
