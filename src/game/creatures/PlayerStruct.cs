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
    [NotSaved] public ReadyState readyState;
    [NotSaved] public int sessionID;
    [NotSaved] public readonly Timer timer_enteredCorridorTrigger = new();

    public PlayerStruct() { }

    public bool IsConnectedAndOnline => connectionStatus == ConnectionStatus.Online;

    /// <summary>None if the player has no creature.</summary>
    public CreatureStruct? CreatureStruct =>
        creatureNetID.HasValue && parentNetIDDatabase != null && parentNetIDDatabase.creatureStructs.TryGetValue(creatureNetID, out var creature)
            ? creature
            : null;

    /// <summary>Whether both records speak of the same player.</summary>
    public bool IsRoughlySameAs(PlayerStruct other) => netID == other.netID && name == other.name;

    public override string ToString() => $"Player: {name} (NetID: {netID})";
}
