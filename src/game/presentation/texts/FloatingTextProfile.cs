namespace Cindervale;

/// <summary>How a kind of floating words looks, and how long it stays.</summary>
public sealed class FloatingTextProfile(string color) : CinderClass, IShared
{
    public int fontSize { get; init; } = 20;
    public Color color { get; } = Color.Hex(color);

    /// <summary>Larger, longer, and thrown further to the side.</summary>
    public float strengthMultiplier { get; init; } = 1f;

    /// <summary>Thrown higher.</summary>
    public float heightMultiplier { get; init; } = 1f;

    /// <summary>Sinks to the floor instead of rising, as what heroes lose does.</summary>
    public bool sinks { get; init; }

    /// <summary>At the height of its pop.</summary>
    public float largeScale { get; init; } = 1.45f;

    // Seconds.
    public float enlargeDuration { get; init; } = 0.08f;
    public float shrinkDuration { get; init; } = 0.12f;
    public float showingDuration { get; init; } = 0.45f;
    public float fadeOutDuration { get; init; } = 0.3f;

    /// <summary>By the names under which the game asks for them.</summary>
    public static readonly Dictionary<string, FloatingTextProfile> all = new()
    {
        ["enemyReceivedDamage"] = new("#fffdf4") { showingDuration = 0.25f },
        ["enemyReceivedDamage_crit"] = new("#ffe14a") { fontSize = 26, strengthMultiplier = 1.25f, heightMultiplier = 1.2f, showingDuration = 0.3f },
        ["heroReceivedDamage"] = new("#ff9a8a") { sinks = true },
        ["heroReceivedDamage_crit"] = new("#ff5a4a") { fontSize = 26, strengthMultiplier = 1.25f, sinks = true },
        ["creatureReceivedHealing"] = new("#8df07a"),
        ["goldCollected"] = new("#ffc145") { fontSize = 15, largeScale = 1.35f, showingDuration = 0.3f },
        ["keyReceived"] = new("#ffe08a") { showingDuration = 0.9f },
        ["kittenRescued"] = new("#ffb0d0") { fontSize = 24, showingDuration = 1.2f },
        ["shieldBlocked"] = new("#bfe6ff") { fontSize = 10, largeScale = 1.1f, showingDuration = 0.15f, fadeOutDuration = 0.15f },
        ["stunned"] = new("#e880ff") { fontSize = 11, largeScale = 1.1f, showingDuration = 0.15f, fadeOutDuration = 0.15f },
        ["creatureNameSlain"] = new("#f0d9b0") { fontSize = 10, largeScale = 1.1f, heightMultiplier = 1.45f, showingDuration = 0.2f, fadeOutDuration = 0.2f },
    };
}
