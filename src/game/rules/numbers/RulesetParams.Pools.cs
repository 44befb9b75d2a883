using static Cindervale.CreatureTemplateID;
using static Cindervale.DungeonRoomObjectID;
using static Cindervale.OfferingID;

namespace Cindervale;

// From what rooms are drawn. Draws pick by index, so a list that was ever played is never touched again: what is new comes with the next ruleset.
public partial class RulesetParams
{
    /// <summary>Who fills the rooms. Each kind is met equally often, however many elements it comes in; the first one is the plain one.</summary>
    public CreatureTemplateID[][] MainEnemies { get; init; } =
    [
        [Enemy_CrescentWarrior, Enemy_CrescentWarrior_Fire, Enemy_CrescentWarrior_Lightning, Enemy_CrescentWarrior_Poison, Enemy_CrescentWarrior_Arcane],
        [Enemy_FireSpitter, Enemy_PoisonSpitter, Enemy_ArcaneSpitter],
        [Enemy_Conductor],
        [Enemy_Bushido],
        [Enemy_Archer, Enemy_PoisonArcher, Enemy_ArcaneArcher],
        [Enemy_Bandit],
        [Enemy_Leaper],
        [Enemy_FlailKnight],
        [Enemy_FlameLord, Enemy_PoisonLord, Enemy_ArcaneLord],
        [Enemy_Grenadier, Enemy_Grenadier_Lightning, Enemy_Grenadier_Poison],
        [Enemy_Outlander, Enemy_Outlander_Poison],
        [Enemy_Bloat],
    ];

    /// <summary>Small things that hang in the air of deeper rooms.</summary>
    public CreatureTemplateID[] MinorEnemies { get; init; } = [Enemy_Zavivu];

    /// <summary>Who comes in other ways. They grow stronger with the others.</summary>
    public CreatureTemplateID[] RareEnemies { get; init; } = [Enemy_GoldenZavivu];

    /// <summary>What enemies wear where everybody looks like somebody else.</summary>
    public CreatureBodyID[] EnemyScrambleBodies { get; init; } =
    [
        CreatureBodyID.Dog, CreatureBodyID.GoatLord, CreatureBodyID.Catbeast, CreatureBodyID.Ghoul, CreatureBodyID.Bandit, CreatureBodyID.BushidoGirl,
        CreatureBodyID.Skeleton, CreatureBodyID.Leaper, CreatureBodyID.MrBigguns, CreatureBodyID.FlailKnight, CreatureBodyID.Merchant, CreatureBodyID.Guard,
        CreatureBodyID.Blacksmith_Vedevare, CreatureBodyID.Blacksmith_Jeremiah, CreatureBodyID.Punisher, CreatureBodyID.Outlander,
        CreatureBodyID.CrescentWarrior2, CreatureBodyID.FireMage2, CreatureBodyID.FlailKnight2, CreatureBodyID.OldManMazaar, CreatureBodyID.Leaper2,
        CreatureBodyID.HydraCultist,
    ];

    public TrapGroup[] TrapGroups { get; init; } =
    [
        new(chance: 34, isDangerous: false, Trap_Spikes),
        new(chance: 14, isDangerous: true, Trap_FireTrap, Trap_LightningTrap),
        new(chance: 12, isDangerous: true, Trap_Pinwheel),
        new(chance: 22, isDangerous: true, Trap_ElementalSpinner_Fire, Trap_ElementalSpinner_Arcane, Trap_ElementalSpinner_Poison),
    ];

    /// <summary>Of rooms whose area has no look of its own.</summary>
    public DungeonRoomSkinID[] RoomSkins { get; init; } =
    [
        DungeonRoomSkinID.Generic, DungeonRoomSkinID.FireGrotto, DungeonRoomSkinID.RozeraduLair, DungeonRoomSkinID.BlueDungeon, DungeonRoomSkinID.RavenLair,
        DungeonRoomSkinID.Sewers, DungeonRoomSkinID.Sanctuary,
    ];

    public DungeonRoomSequenceID[] Areas { get; init; } =
    [
        DungeonRoomSequenceID.Sewers, DungeonRoomSequenceID.Graveyard, DungeonRoomSequenceID.FireGrotto, DungeonRoomSequenceID.BlueDungeon,
        DungeonRoomSequenceID.Sanctuary, DungeonRoomSequenceID.Cells,
    ];

    public LockedAreaID[] LockedAreas { get; init; } =
    [
        LockedAreaID.Wisp, LockedAreaID.DarkCorruption, LockedAreaID.LovelyHairball, LockedAreaID.Electric, LockedAreaID.SpeedyKitten,
        LockedAreaID.MasterBeam_Temperament, LockedAreaID.Leaf, LockedAreaID.StormCloud, LockedAreaID.Multishot,
    ];

    /// <summary>What lies on pedestals.</summary>
    public OfferingGroup[] Offerings { get; init; } =
    [
        new((AttackPowerSword_Rank1, 8), (AttackPowerSword_Rank2, 5), (AttackPowerSword_Rank3, 3), (AttackPowerSword_Rank4, 1), (PowerStar, 3)),
        new((HeartPiece_Small, 4), (HeartPiece_Large, 1), (Faerie, 2), (Mushroom_Green, 1)),
        new((ConchShell_Rank1, 6), (ConchShell_Rank2, 3), (ConchShell_Rank3, 1), (SpikedBoots, 2)),
        new((StoneOfDazoviz, 1)),
        new((Ankh, 1)),
    ];

    // Of these, a ruleset knows the first ones.
    public int TotalPotionEffects { get; init; } = 20;
    public int TotalMysteryRewards { get; init; } = 51;
    public int TotalBonusRewards { get; init; } = 45;

    // Of these, a ruleset knows all with a number up to its own.
    public CurseID NewestCurse { get; init; } = CurseID.LeapersSpawnInPairs;
    public RoomModifierID NewestRoomModifier { get; init; } = RoomModifierID.Bouncy;
}
