using static Cindervale.CreatureTemplateID;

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
        CreatureBodyID.Blacksmith_Vedevare, CreatureBodyID.Blacksmith_Jeremiah, CreatureBodyID.Punisher, CreatureBodyID.Outlander, CreatureBodyID.CrescentWarrior2,
        CreatureBodyID.FireMage2, CreatureBodyID.FlailKnight2, CreatureBodyID.OldManMazaar, CreatureBodyID.Leaper2, CreatureBodyID.HydraCultist,
    ];
}
