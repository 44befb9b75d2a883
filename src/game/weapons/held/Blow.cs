namespace Cindervale;

/// <summary>
/// How one blow looks, sounds and is felt. Those of a hero that follow each other closely take their weapon's blows in turn, and one of the great has another for
/// each of his ways. When one strikes, whom, and how much it hurts is the same for all.
/// </summary>
/// <param name="motion">One of assets/effects/motions.md: what the body does.</param>
public sealed record Blow(string motion)
{
    /// <summary>With closed eyes one knows the blow or shot that slew somebody.</summary>
    public const float PitchOfLast = 0.72f;

    /// <summary>Over the shoulder and down.</summary>
    public static readonly Blow chop = new("swing");

    /// <summary>Past his foe in one step, and through him on the way.</summary>
    public static readonly Blow cut = new("cuts") { through = new(-0.2f, -0.2f, -136f), finish = "hasCut" };

    /// <summary>From beside the knee up again, with the back of the hand.</summary>
    public static readonly Blow rise = new("swingsUp")
    {
        back = new(-0.4f, 0.06f, -222f),
        end = new(0.04f, 0.12f, -58f),
        through = new(-0.04f, 0.34f, -6f),
        rises = true,
        finish = "finishesUp",
        pitch = 1.12f,
        push = "heaved",
        burst = Burst.plain, // high, as whatever rises throws
        mark = "axeHeaves",
    };

    /// <summary>From far behind the head, with the whole body.</summary>
    public static readonly Blow fell = new("fells")
    {
        back = new(-0.3f, 0.52f, 80f),
        end = new(0.08f, -0.06f, -92f),
        through = new(0.02f, -0.26f, -132f),
        weight = 1.6f,
        stop = 0.134f,
        pitch = 0.8f,
        push = "felled",
        mark = "axeFells",
        markBelow = "axeShakesGround",
    };

    /// <summary>The same three in the hands of heroes, where one sees what an axe weighs. Over the shoulder, and torn out of whoever it meets.</summary>
    public static readonly Blow hew = chop with
    {
        motion = "hews",
        back = new(-0.5f, 0.5f, 74f),
        through = new(0.08f, -0.08f, -122f),
        torn = new(-0.36f, 0.12f, -66f),
        bites = "tearsOut",
        misses = "hewsTheFloor",
        meetsFloor = true,
    };

    /// <summary>It lifts him with it, flies on over his head, and pulls him round if it has met nobody.</summary>
    public static readonly Blow hewUp = rise with
    {
        motion = "hewsUp",
        through = new(-0.46f, 0.6f, 54f),
        torn = new(-0.34f, 0.62f, 42f),
        stays = 0.6f,
        bites = "tearsUp",
        misses = "isPulledRound",
    };

    /// <summary>Out of a leap and down to the floor, whoever stands there.</summary>
    public static readonly Blow hewDown = fell with
    {
        motion = "hewsDown",
        back = new(-0.58f, 0.48f, 84f),
        through = new(0.02f, -0.06f, -122f),
        bites = "hangsOnAxe",
        misses = "fellsTheFloor",
        meetsFloor = true,
    };

    /// <summary>A katana's second cut.</summary>
    public static readonly Blow cutBack = rise with { motion = "cutsUp", finish = "hasCut", push = null, mark = "katanaReturns", burst = null };

    /// <summary>The third cut goes deeper, and throws whoever it meets.</summary>
    public static readonly Blow cutDeep = cut with { weight = 1.5f, pitch = 0.78f, push = "felled" };

    /// <summary>A scythe's third stroke takes whoever it meets along.</summary>
    public static readonly Blow reap = chop with { weight = 1.4f, pitch = 0.78f };

    /// <summary>Likewise, the third time that a ball on a chain meets somebody, and the third wave of a staff.</summary>
    public static readonly Blow slam = reap;

    public static readonly Blow toss = new("throws");

    /// <summary>What he has just caught takes him round once, and leaves his hand on the way.</summary>
    public static readonly Blow tossRound = new("throwsRound") { pitch = 1.14f };

    /// <summary>The third time with both feet off the floor.</summary>
    public static readonly Blow tossInLeap = new("throwsInOneLeap") { weight = 1.3f, stop = 0.1f, pitch = 0.8f };

    public static readonly Blow lob = new("lobs");
    public static readonly Blow heave = new("heaves");

    /// <summary>The same in the hands of heroes: over the head, and the whole body after it.</summary>
    public static readonly Blow hurlBomb = heave with { motion = "hurlsBomb" };

    /// <summary>Likewise: the third one is larger.</summary>
    public static readonly Blow hurlLargeBomb = hurlBomb with { weight = 1.4f, pitch = 0.78f };

    public static readonly Blow shot = new("shoots");

    /// <summary>The first arrow.</summary>
    public static readonly Blow loose = new("looses");

    /// <summary>The second one: it turns whoever it meets half round.</summary>
    public static readonly Blow shotAtShoulder = new("loosesHigh") { pitch = 1.14f, push = "turnedRound" };

    /// <summary>The third one, drawn to the ear: it lifts him off his feet.</summary>
    public static readonly Blow drawnShot = new("loosesHard") { weight = 1.5f, stop = 0.1f, pitch = 0.76f, push = "thrownOffFeet", mark = "arrowDrivesIn" };


    /// <summary>Magic from the other hand: it spins whoever it meets.</summary>
    public static readonly Blow castAgain = new("castsAgain") { pitch = 1.16f, push = "spunByMagic" };

    /// <summary>The same two in the hands of heroes: one goes after the first with his whole body, and up with the second.</summary>
    public static readonly Blow hurl = shot with { motion = "hurlsMagic" };
    public static readonly Blow bowl = castAgain with { motion = "bowlsMagic", push = null };
    public static readonly Blow hurlLarge = hurl with { weight = 1.4f, pitch = 0.78f };

    public static readonly Blow discharge = new("discharges");

    /// <summary>The third stroke of lightning: thick, low, and it stays for longer.</summary>
    public static readonly Blow thunder = new("shootsHard") { weight = 2f, stop = 0.1f, pitch = 0.7f, push = "shakenByThunder" };

    /// <summary>Likewise: he throws himself into it, and it throws him back.</summary>
    public static readonly Blow flingBolt = discharge with { motion = "flingsBolt", push = "jerkedByBolt" };
    public static readonly Blow flingThunder = thunder with { motion = "flingsThunder" };

    public Grasp back { get; init; } = new(-0.08f, 0.36f, 36f);

    /// <summary>Where it strikes, and stays in whoever it meets.</summary>
    public Grasp end { get; init; } = new(0f, 0f, -82f);

    /// <summary>Where it gets if it meets nobody.</summary>
    public Grasp through { get; init; } = new(-0.06f, -0.14f, -118f);

    public bool rises { get; init; }

    /// <summary>A share of the stop: then it comes loose, and there is more time for what follows.</summary>
    public float stays { get; init; } = 1f;

    /// <summary>Where it gets when its hero tears it out of somebody who lives; null if it goes on through him.</summary>
    public Grasp? torn { get; init; }

    /// <summary>The motion that follows where it has met somebody who lives; null for what weighs little.</summary>
    public string? bites { get; init; }

    /// <summary>Likewise, where it has met nobody.</summary>
    public string? misses { get; init; }

    /// <summary>What it goes through ends there.</summary>
    public bool meetsFloor { get; init; }

    /// <summary>The motion that follows if it slays somebody.</summary>
    public string finish { get; init; } = "finishes";

    /// <summary>At least as long as <see cref="WeaponRow.stop"/>: two short ones and a long one give a row its beat.</summary>
    public float stop { get; init; }

    /// <summary>Times the <see cref="WeaponRow.impact"/> of the weapon.</summary>
    public float weight { get; init; } = 1f;

    /// <summary>Of the swing and of the hit: heavy ones are low.</summary>
    public float pitch { get; init; } = 1f;

    /// <summary>In place of <see cref="WeaponRow.push"/>.</summary>
    public string? push { get; init; }

    /// <summary>In place of <see cref="WeaponRow.burst"/>.</summary>
    public Burst? burst { get; init; }

    /// <summary>In place of <see cref="WeaponRow.mark"/>.</summary>
    public string? mark { get; init; }

    /// <summary>In place of <see cref="WeaponRow.markBelow"/>.</summary>
    public string? markBelow { get; init; }
}

/// <summary>How a blade is held.</summary>
/// <param name="x">Of the hand: units forward from where it is when a plain blow strikes.</param>
/// <param name="y">Likewise, upwards.</param>
/// <param name="angle">Of the blade, in degrees: upright is 0, forward -90.</param>
public readonly record struct Grasp(float x, float y, float angle)
{
    public Vector2 Place => new(x, y);

    public Grasp Further(float way) => this with { x = x + way };

    public static Grasp Between(Grasp from, Grasp to, float part) =>
        new(float.Lerp(from.x, to.x, part), float.Lerp(from.y, to.y, part), float.Lerp(from.angle, to.angle, part));
}
