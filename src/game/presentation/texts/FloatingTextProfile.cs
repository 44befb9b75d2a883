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

    /// <summary>Several at the same time, within so many units, become one number, or a crowd would vanish behind them.</summary>
    public float addsUpWithin { get; init; }

    /// <summary>
    /// What heroes and foes have done to each other is always told: where there is no room, what matters less makes way, or the last number of that creature counts
    /// on. Each has numbers of its own.
    /// </summary>
    public bool isBlow { get; init; }

    /// <summary>It makes way for blows.</summary>
    public bool IsMinor => isRemark || addsUpWithin > 0f;

    public bool IsOfNumbers => isBlow || addsUpWithin > 0f;

    /// <summary>Rare, and told nowhere else: it is written even where there is hardly room.</summary>
    public bool isNews { get; init; }

    /// <summary>It stands high enough above the fight to leave everybody free, and goes as soon as it doesn't, or the next foe is about to strike.</summary>
    public bool isAboveAll { get; init; }

    /// <summary>Names what one sees anyway: written high above the fight, one at a time, and not again and again.</summary>
    public bool isRemark { get; init; }

    /// <summary>A hero has done it just now: no fight around him makes it faint.</summary>
    public bool isDeed { get; init; }

    /// <summary>The display counts it as well, or one has seen it: nobody reads that while he fights.</summary>
    public bool isForPeace { get; init; }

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
        ["enemyReceivedDamage"] = new("#fff3d8") { fontSize = 17, largeScale = 1.25f, showingDuration = 0.14f, fadeOutDuration = 0.12f, isBlow = true },
        ["enemyReceivedDamage_crit"] = new("#f2cf58") { fontSize = 22, strengthMultiplier = 1.25f, heightMultiplier = 1.2f, showingDuration = 0.15f, fadeOutDuration = 0.16f, isBlow = true },
        ["greatReceivedDamage"] = new("#fff3d8") { fontSize = 30, largeScale = 1.25f, enlargeDuration = 0.03f, showingDuration = 0.2f, fadeOutDuration = 0.12f, isBlow = true },
        ["greatReceivedDamage_crit"] = new("#f2cf58") { fontSize = 34, largeScale = 1.3f, enlargeDuration = 0.03f, showingDuration = 0.25f, fadeOutDuration = 0.16f, isBlow = true },
        ["enemyReceivedDamage_last"] = new("#ffdc5e") { fontSize = 34, largeScale = 1.3f, strengthMultiplier = 1.25f, heightMultiplier = 1.2f, enlargeDuration = 0.03f, showingDuration = 0.2f, fadeOutDuration = 0.16f, isBlow = true },
        ["enemyReceivedDamage_fromOthers"] = new("#8f88a2") { fontSize = 12, largeScale = 1.1f, showingDuration = 0.2f, addsUpWithin = 3.5f },
        ["heroReceivedDamage"] = new("#ff7a68") { fontSize = 23, isBlow = true },
        ["heroReceivedDamage_crit"] = new("#ff5a4a") { fontSize = 28, strengthMultiplier = 1.25f, isBlow = true },
        ["heroIsPoisoned"] = new("#b9b04a") { fontSize = 14, largeScale = 1.2f, showingDuration = 0.3f, addsUpWithin = 1.5f },
        ["creatureReceivedHealing"] = new("#8df07a") { fontSize = 15, largeScale = 1.25f, showingDuration = 0.35f, addsUpWithin = 1f },
        ["goldCollected"] = new("#e0ac48") { fontSize = 13, largeScale = 1.2f, showingDuration = 0.3f, addsUpWithin = 2.5f, isForPeace = true },
        ["keyReceived"] = new("#ffe08a") { showingDuration = 0.9f, isNews = true },
        ["kittenRescued"] = new("#ffb0d0") { fontSize = 24, showingDuration = 1.2f, isNews = true },
        ["killer"] = new("#ff6a5a") { fontSize = 24, heightMultiplier = 0.6f, showingDuration = 2.4f, isNews = true },
        ["shieldBlocked"] = new("#8fdcff") { fontSize = 16, largeScale = 1.3f, enlargeDuration = 0.04f, heightMultiplier = 0.7f, showingDuration = 0.2f, fadeOutDuration = 0.1f, isRemark = true, isDeed = true },
        ["leapsBack"] = new("#ffc2b4") { fontSize = 13, largeScale = 1.2f, heightMultiplier = 1.2f, showingDuration = 0.3f, fadeOutDuration = 0.12f, isNews = true },
        ["stunned"] = new("#c08ae0") { fontSize = 13, largeScale = 1.15f, heightMultiplier = 1.5f, showingDuration = 0.35f, isRemark = true },
        ["creatureNameSlain"] = new("#cbb594") { fontSize = 16, largeScale = 1.1f, heightMultiplier = 1.6f, showingDuration = 0.6f, isRemark = true, isForPeace = true },
        ["lastFoeSlain"] = new("#f2cf58") { fontSize = 16, largeScale = 1.25f, showingDuration = 0.7f, isNews = true, isAboveAll = true },
        ["eliteSlain"] = new("#ffd76a") { fontSize = 20, largeScale = 1.35f, showingDuration = 0.8f, isNews = true, isAboveAll = true },
    };
}
