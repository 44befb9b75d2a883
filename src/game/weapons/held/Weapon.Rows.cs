namespace Cindervale;

// Blows or shots of a hero that follow each other closely differ, so that a row of them has a beat. See Blow.cs.
public abstract partial class Weapon
{
    private const float RowEndsAfter = 0.6f; // seconds since the last one, and as many as the weapon takes

    private readonly Timer untilRowEnds = new();

    /// <summary>Which of the <see cref="WeaponRow.blows"/> it is.</summary>
    public int BlowInRow { get; private set; }

    protected Blow Blow => GreatBlow?.Of(OwnBlow) ?? OwnBlow;

    /// <summary>In other hands the row may be shorter than the one that was begun with it.</summary>
    private Blow OwnBlow => Blows[Math.Min(BlowInRow, Blows.Length - 1)];

    private Blow[] Blows => IsOfFoe ? row.blows : row.blowsOfHeroes ?? row.blows;
    public bool IsOfFoe => creature?.creatureStruct is { factionID: FactionID.Dark };

    /// <summary>Null in all other hands, and for what is no blade.</summary>
    private protected virtual GreatBlow? GreatBlow => null;

    internal bool IsOfGreatOne => IsOfFoe && creature is { IsElite: true };

    /// <summary>Foes strike the same blow each time: one must know theirs at once. Only the great have others, for each of their ways.</summary>
    private int NextInRow => IsOfFoe ? Math.Min(CreatureBody?.WayToStrike ?? 0, row.blows.Length - 1)
        : untilRowEnds.IsRunning ? (BlowInRow + 1) % Blows.Length : 0;

    public float WeightOfNextBlow => NextBlow.weight;

    protected Blow NextBlow => Blows[NextInRow];

    /// <summary>Another blow now would go on with it.</summary>
    protected bool IsInRow => untilRowEnds.IsRunning;

    protected void TakeNextBlow() => BlowInRow = NextInRow;

    protected void GoOnWithRow() => untilRowEnds.SetNewDuration(RowEndsAfter + row.delay);

    /// <summary>Of a hero's weapon that takes its time: each stroke, or each round of a ball that meets somebody.</summary>
    protected void StrikeInRow()
    {
        if (IsOfFoe)
            return;
        TakeNextBlow();
        GoOnWithRow();
    }
}
