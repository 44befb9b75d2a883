namespace Cindervale;

/// <summary>On whose side a creature is: players are light, enemies dark.</summary>
public sealed partial class Faction(FactionID id) : CinderClass
{
    public FactionID id { get; } = id;

    public bool IsLight => id == FactionID.Light;
    public bool IsDark => id == FactionID.Dark;

    /// <summary>Kittens never do, whatever their faction says.</summary>
    public bool TriggersTraps => !IsDark;

    /// <summary>Null for the neutral, who have no enemies.</summary>
    public Faction? OpposingFaction => id switch
    {
        FactionID.Light => db.faction_dark,
        FactionID.Dark => db.faction_light,
        _ => null,
    };

    // A damaged run can hold creatures without a side, and somebody asks in every frame.
    private static readonly UniqueWarnings unknownFactions = new();

    public static Faction? Get(FactionID id)
    {
        switch (id)
        {
            case FactionID.Light:
                return db.faction_light;
            case FactionID.Neutral:
                return db.faction_neutral;
            case FactionID.Dark:
                return db.faction_dark;
            default:
                unknownFactions.Warn("ERROR: Faction.Get has no case for ", id.ToString());
                return null;
        }
    }
}

public partial class Database
{
    public readonly Faction faction_light = new(FactionID.Light);
    public readonly Faction faction_neutral = new(FactionID.Neutral);
    public readonly Faction faction_dark = new(FactionID.Dark);

    /// <summary>Whoever walks over "all creatures" meets them in this order.</summary>
    public readonly List<Faction> factions = [];

    private void Rebuild_Factions() => factions.AddRange([faction_dark, faction_light, faction_neutral]);
}
