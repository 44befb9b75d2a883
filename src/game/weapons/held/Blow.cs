namespace Cindervale;

/// <summary>
/// How one blow looks, sounds and is felt. Those of a hero that follow each other closely take their weapon's blows in turn. When one strikes, whom, and how
/// much it hurts is the same for all.
/// </summary>
/// <param name="motion">One of assets/effects/motions.md: what the body does.</param>
public sealed record Blow(string motion)
{
    /// <summary>Over the shoulder and down.</summary>
    public static readonly Blow chop = new("swing");

    /// <summary>From beside the knee up again, with the back of the hand.</summary>
    public static readonly Blow rise = new("swingsUp")
    {
        back = new(-0.4f, 0.06f, -222f),
        end = new(0.04f, 0.12f, -58f),
        through = new(-0.04f, 0.34f, -6f),
        rises = true,
        pitch = 1.12f,
        push = "heaved",
        mark = "axeHeaves",
    };

    /// <summary>From far behind the head, with the whole body.</summary>
    public static readonly Blow fell = new("fells")
    {
        back = new(-0.3f, 0.52f, 80f),
        end = new(0.08f, -0.06f, -92f),
        through = new(0.02f, -0.26f, -132f),
        weight = 1.6f,
        pitch = 0.8f,
        push = "felled",
        mark = "axeFells",
        markBelow = "axeShakesGround",
    };

    public Grasp back { get; init; } = new(-0.08f, 0.36f, 36f);

    /// <summary>Where it strikes, and stays in whoever it meets.</summary>
    public Grasp end { get; init; } = new(0f, 0f, -82f);

    /// <summary>Where it gets if it meets nobody.</summary>
    public Grasp through { get; init; } = new(-0.06f, -0.14f, -118f);

    public bool rises { get; init; }

    /// <summary>Times the <see cref="WeaponRow.impact"/> of the weapon.</summary>
    public float weight { get; init; } = 1f;

    /// <summary>Of the swing and of the hit: heavy ones are low.</summary>
    public float pitch { get; init; } = 1f;

    /// <summary>In place of <see cref="WeaponRow.push"/>.</summary>
    public string? push { get; init; }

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

    public static Grasp Between(Grasp from, Grasp to, float part) =>
        new(float.Lerp(from.x, to.x, part), float.Lerp(from.y, to.y, part), float.Lerp(from.angle, to.angle, part));
}
