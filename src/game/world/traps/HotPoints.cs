namespace Cindervale;

/// <summary>
/// Spikes are of bright steel: they shine a little in any stone and any light, less in a fight, and fully where a hero is near; there they lie before all foes
/// and things, but behind heroes, the great and whoever stands right before them: one must see their faces. Those that have hurt somebody flash, and those that are about to burn, larger than they are.
/// </summary>
public sealed class HotPoints : CinderBehaviour
{
    private const float Near = 1.6f, Far = 4.5f; // units
    private const float Least = 0.4f, Breath = 0.12f, Most = 0.7f; // of the light
    private const float SecondsForBreath = 1.6f;
    private const float FlashesFor = 4f / 60f; // seconds
    public const float WidthOfRim = 0.11f; // units
    public const int BehindHeroes = short.MinValue + 1, AboveBase = 3; // the rim lies below

    private static readonly Color cold = Color.Hex("#5a6090");

    public Sprite points = null!;

    /// <summary>Lies over the points when somebody is about to touch them.</summary>
    public Sprite blaze = null!;

    /// <summary>Around them.</summary>
    public Sprite light = null!;

    /// <summary>Around them when somebody is about to touch them.</summary>
    public SpriteRim rim = null!;

    /// <summary>0 to 1.</summary>
    [field: Own] public float Alarm { get; set; }

    /// <summary>One of the great is there, and they are about to hurt no hero, or somebody stands right before them.</summary>
    public bool IsBehindFoes { get; set; }

    private readonly Timer flashing = new();

    public void Flash()
    {
        flashing.SetNewDuration(FlashesFor);
        points.Flash = Color.White;
        Lift(isBeforeFoes: true);
    }

    private void Lift(bool isBeforeFoes)
    {
        var (layer, order) = !isBeforeFoes ? (SortingLayers.RoomBack, AboveBase) : IsBehindFoes ? (SortingLayers.BehindFoes, BehindHeroes) : (SortingLayers.Heroes, BehindHeroes);
        (points.SortingLayer, points.SortingOrder) = (layer, order);
        (blaze.SortingLayer, blaze.SortingOrder) = (layer, order + 1);
        (rim.SortingLayer, rim.SortingOrder) = (IsBehindFoes ? SortingLayers.BehindFoes : SortingLayers.Heroes, BehindHeroes - 1);
    }

    public override void Frame()
    {
        if (flashing.IsRunning)
            return;
        if (flashing.HasDuration)
        {
            flashing.Reset();
            points.Flash = default;
        }

        if (!light.IsVisible)
            return;
        (rim.Enabled, rim.Width) = (Alarm > 0f, WidthOfRim * Alarm);
        float away = Trap.DistanceOfHeroes(Object.Position, Far);
        float danger = Math.Clamp((Far - away) / (Far - Near), 0f, 1f);
        Lift(isBeforeFoes: danger > 0f || Alarm > 0f); // no chest, potion or foe hides them from whoever is near
        float breath = MathF.Sin(Clock.Time * MathF.Tau / SecondsForBreath);
        float heat = game.fightDusk.HeatOfBlade(away);
        points.Tint = Color.Blend(cold, Color.White, heat);
        blaze.Tint = Color.White.WithAlpha(MathF.Min(1f, 2f * Alarm));
        light.Tint = CreatureTellProfile.LightOfTrap(Alarm).WithAlpha((Least + Breath * breath) * heat + (Most - Least) * danger);
    }
}
