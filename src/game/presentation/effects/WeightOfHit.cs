namespace Cindervale;

/// <summary>
/// How loud a hero's hit is to eye and ear. There are three steps, whatever struck: an ordinary one only shows in whoever takes it; a heavy one ends a row, and has a burst behind him; and nothing is as large as a death.
/// </summary>
/// <param name="contact">The shape behind the struck: times its picture, and 0 for none.</param>
/// <param name="pictures">For as many that shape stands, at sixty a second.</param>
/// <param name="mark">Times the mark of the weapon.</param>
/// <param name="loudness">Of its sound.</param>
public sealed record WeightOfHit(float contact, float pictures, float mark, float loudness = 1f)
{
    public static readonly WeightOfHit ordinary = new(0f, pictures: 0f, mark: 0.6f, loudness: 0.75f);
    public static readonly WeightOfHit heavy = new(1f, pictures: 8f, mark: 1.2f);
    public static readonly WeightOfHit last = new(1.25f, pictures: 9f, mark: 1.2f);

    private const float LeastOnTheGreat = 0.8f, MostOnTheGreat = 1.7f;

    /// <summary>On one of the great, one also sees how much it has taken from him, and most of all at the last blow.</summary>
    public static float SizeOn(Creature struck) => struck is { IsElite: true, BelongsToAPlayer: false } ? float.Lerp(LeastOnTheGreat, MostOnTheGreat, struck.strengthOfWound) : 1f;

    public static WeightOfHit Of(Creature struck, bool isCritical) => !struck.IsAlive ? last
        : isCritical || struck.lastBlow.weight > 1f || struck.body is { HasJustBroken: true } or { PartOfRow: >= 1f } ? heavy : ordinary;
}
