using static Cindervale.CreatureBodyID;

namespace Cindervale;

public partial class Database
{
    /// <summary>The bodies that enemies wear where everybody looks like somebody else. Draws pick by index.</summary>
    public static readonly CreatureBodyID[] creatureBodiesForRandomEnemyScramble =
    [
        Dog, GoatLord, Catbeast, Ghoul, Bandit, BushidoGirl, Skeleton, Leaper, MrBigguns, FlailKnight, Merchant, Guard, Blacksmith_Vedevare,
        Blacksmith_Jeremiah, Punisher, Outlander, CrescentWarrior2, FireMage2, FlailKnight2, OldManMazaar, Leaper2, HydraCultist,
    ];

    public CreatureBodyID GetRandomCreatureBodyForEnemyScramble(SeedFactory seedFactory) =>
        creatureBodiesForRandomEnemyScramble[seedFactory.GetRandomInt(0, creatureBodiesForRandomEnemyScramble.Length)];
}
