namespace Cindervale;

/// <summary>
/// How a blow of one of the great looks with any blade: each of his ways to strike has a wind-up, an arc of light and an end of its own, so that one still picture tells
/// which it is. When it strikes, whom, how far it reaches and how much it hurts is the same for all.
/// </summary>
/// <param name="windUp">Which of the <see cref="WeaponRow.windUpsOfTheGreat"/>.</param>
/// <param name="motion">One of assets/effects/motions.md: what his body does.</param>
/// <param name="arc">As <see cref="Slash.Shape"/>.</param>
/// <param name="floor">One of assets/effects/moments.md: what becomes of the floor where it ends.</param>
public sealed class GreatBlow(int windUp, string motion, string arc, string floor)
{
    /// <summary>Over his head and down, from where he stands.</summary>
    public static readonly GreatBlow chop = new(windUp: 0, "bringsDown", OverHead, "greatBlowLands");

    /// <summary>Round him, no higher than a hero stands.</summary>
    public static readonly GreatBlow sweep = new(windUp: 1, "sweepsRound", "great_sweep", "greatBlowSweeps")
    {
        back = new(-0.5f, -0.1f, -262f),
        end = new(0.1f, 0f, -90f),
        through = new(-0.1f, 0.1f, -40f),
        isFromBelow = true,
    };

    /// <summary>The next of a row comes round his other side.</summary>
    public static readonly GreatBlow sweepBack = new(sweep.windUp, sweep.motion, sweep.arc, sweep.floor)
    {
        back = sweep.back,
        end = sweep.end,
        through = sweep.through,
        isFromBelow = true,
        isMirrored = true,
    };

    /// <summary>With which a row ends: as the first, but with all that he weighs.</summary>
    public static readonly GreatBlow slam = new(windUp: 2, chop.motion, OverHead, chop.floor) { back = Blow.fell.back, end = Blow.fell.end, through = Blow.fell.through };

    /// <summary>Out of the air, over his head and down, and the blade stays in the floor.</summary>
    public static readonly GreatBlow plunge = new(windUp: 3, "comesDownOnBlade", "great_plunge", "greatBlowPlunges")
    {
        end = new(0.2f, 0f, -100f),
        through = new(0.3f, 0.1f, -160f),
    };

    /// <summary>Out of the floor behind him and up past his face: it lifts him off his feet as well.</summary>
    public static readonly GreatBlow rise = new(windUp: 4, "tearsBladeUp", "great_rise", "greatBlowRises")
    {
        back = new(-0.5f, -0.1f, -230f),
        end = new(0.1f, 0.2f, -58f),
        through = new(-0.1f, 0.7f, 16f),
        isFromBelow = true,
        isMirrored = true,
    };

    /// <summary>With a katana: out of its sheath, and through all that stands before him.</summary>
    public static readonly GreatBlow cutThrough = new(sweep.windUp, "cutsThrough", sweep.arc, sweep.floor)
    {
        back = new(-0.4f, -0.1f, -250f),
        end = new(0.3f, 0.16f, -86f),
        through = new(0.2f, 0.3f, -60f),
        isFromBelow = true,
    };

    /// <summary>Out of one leap, up to the shaft into the floor.</summary>
    public static readonly GreatBlow drive = new(windUp: 2, "drivesAxeIn", plunge.arc, plunge.floor)
    {
        end = new(0.2f, 0f, -100f),
        through = new(0.3f, -0.1f, -168f),
    };

    /// <summary>Round himself, and out of his hand.</summary>
    public static readonly GreatBlow letGo = new(windUp: 1, "throwsMoon", sweep.arc, sweep.floor);

    private const string OverHead = "great";

    public readonly int windUp = windUp;
    public readonly string motion = motion, arc = arc, floor = floor;

    private readonly Dictionary<Blow, Blow> blows = new(ReferenceEqualityComparer.Instance);

    public Grasp back { get; init; } = Blow.chop.back;
    public Grasp end { get; init; } = Blow.chop.end;
    public Grasp through { get; init; } = Blow.chop.through;

    /// <summary>The blade passes his feet.</summary>
    public bool isFromBelow { get; init; }

    /// <summary>So is its arc, upside down.</summary>
    public bool isMirrored { get; init; }

    public bool IsOverHead => arc == OverHead;

    /// <summary>The blow of a weapon, as he strikes it.</summary>
    public Blow Of(Blow blow)
    {
        if (!blows.TryGetValue(blow, out var own))
            blows.Add(blow, own = blow with { motion = motion, back = back, end = end, through = through, rises = isFromBelow });
        return own;
    }
}
