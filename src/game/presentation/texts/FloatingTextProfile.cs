/*
 * Holds the look and timing of floating texts, and declares the game's kinds of them as fields of
 * Database. FloatingText reads size, colour, scale and durations, while FloatingTextFactory
 * applies the two multipliers to the speed of the throw. A kind names its colour and whatever else
 * differs from the defaults.
 */
namespace Cindervale;

/// <summary>How a kind of floating words looks, and how long it stays.</summary>
public sealed class FloatingTextProfile(string color) : CinderClass, IShared
{
    /// <summary>
    /// Before the UI scale, which FloatingText.Write multiplies in.
    /// </summary>
    public int fontSize { get; init; } = 16;
    public Color color { get; } = Color.Hex(color);

    /// <summary>Larger, longer, and thrown further to the side.</summary>
    public float strengthMultiplier { get; init; } = 1f;

    /// <summary>Thrown higher.</summary>
    public float heightMultiplier { get; init; } = 1f;

    /// <summary>At the height of its pop.</summary>
    public float largeScale { get; init; } = 2f;

    // Seconds.
    public float enlargeDuration { get; init; } = 0.08f;
    public float shrinkDuration { get; init; } = 0.12f;
    public float showingDuration { get; init; } = 0.45f;
    public float fadeOutDuration { get; init; } = 0.3f;
}

public partial class Database
{
    /// <summary>
    /// With the defaults a text lives for 0.08 + 0.12 + 0.45 + 0.3 = 0.95 s.
    /// </summary>
    public readonly FloatingTextProfile floatingTextProfile_enemyReceivedDamage = new("#fffdf4");
    /// <summary>
    /// Strength acts on time and scale alike: 0.95 s becomes about 1.19 s, and the pop reaches 2 *
    /// 1.25 = 2.5.
    /// </summary>
    public readonly FloatingTextProfile floatingTextProfile_enemyReceivedDamage_crit =
        new("#ffe14a") { fontSize = 20, strengthMultiplier = 1.25f, heightMultiplier = 1.2f };
    public readonly FloatingTextProfile floatingTextProfile_creatureReceivedHealing = new("#8df07a");
    public readonly FloatingTextProfile floatingTextProfile_goldCollected = new("#ffc145");
    public readonly FloatingTextProfile floatingTextProfile_keyReceived = new("#ffe08a") { showingDuration = 0.9f };
    public readonly FloatingTextProfile floatingTextProfile_kittenRescued = new("#ffb0d0") { fontSize = 20, showingDuration = 1.2f };
    public readonly FloatingTextProfile floatingTextProfile_shieldBlocked = new("#bfe6ff") { largeScale = 1.4f };
    /// <summary>
    /// Leaves upwards at 4.6 * 0.4 = 1.84 units per second, so it stays low.
    /// </summary>
    public readonly FloatingTextProfile floatingTextProfile_stunned = new("#e880ff") { largeScale = 1.4f, heightMultiplier = 0.4f };
    public readonly FloatingTextProfile floatingTextProfile_creatureNameSlain = new("#f0d9b0") { largeScale = 1.2f, heightMultiplier = 1.9f };
}
