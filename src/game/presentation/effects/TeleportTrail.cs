namespace Cindervale;

/// <summary>
/// What the eye still sees of somebody who leaps faster than it can follow. Whoever plays a hero must find him again: for a moment his image stays where he was, and a streak of light
/// leads from there to him, the brighter the longer it is.
/// </summary>
public sealed class TeleportTrail : CinderBehaviour
{
    private const float Duration = 0.3f, DurationOfHero = 0.22f; // seconds
    private const float Strength = 0.3f, StrengthOfHero = 0.6f;
    private const float StrengthOfImage = 0.65f; // where a hero was
    private const float WidthOfStreak = 0.4f; // units
    private const float FullLength = 6f, FullLengthOfHero = 3f; // units; on a shorter way its images lie on each other, and would hide whoever stands there

    private static readonly Color color = Color.Hex("#bfe6ff");
    private static readonly string[] lightOfShield = ["clash", "clashCore"]; // of the blow that he has just stopped: it would stay behind, before whoever stands there

    private readonly Timer timer = new();
    private PuppetTrail trail = null!;
    private LightLine? streak; // of a hero
    private float strength;

    /// <param name="body">Has arrived.</param>
    /// <param name="from">Where it stood before.</param>
    public static void Show(CreatureBody body, Vector2 from)
    {
        if (body.puppet is not { } puppet)
            return;
        var shadow = puppet.Object.Get<TeleportTrail>() ?? Make(puppet, isOfHero: body.CreatureStruct.factionID != FactionID.Dark);
        var way = body.Object.Position - from;
        shadow.trail.Lay(puppet.Object.Position - way);
        var (strength, fullLength, duration) = shadow.streak == null ? (Strength, FullLength, Duration) : (StrengthOfHero, FullLengthOfHero, DurationOfHero);
        shadow.strength = strength * MathF.Min(1f, way.Length() / fullLength);
        shadow.timer.SetNewDuration(duration);
        shadow.Enabled = shadow.trail.Enabled = true;
        if (shadow.streak is { } streak)
        {
            (streak.From, streak.To, streak.Enabled) = (body.CenterPointPosition - way, body.CenterPointPosition, true);
            foreach (string light in lightOfShield)
                game.particles[light].Clear();
        }

        shadow.Frame();
    }

    /// <summary>All of it is behind everybody: a group of its own keeps it from coming forward with its owner, or it would hide whom he strikes.</summary>
    private static TeleportTrail Make(Puppet puppet, bool isOfHero)
    {
        var way = puppet.Object.AddChild("Leap");
        way.Add(new SortGroup { LiftedTo = SortingLayers.GibsBehind });
        var shadow = puppet.Object.Add(new TeleportTrail { trail = way.Add(new PuppetTrail { Puppet = puppet, SortingLayer = SortingLayers.Wall }) });
        if (!isOfHero)
            return shadow;
        shadow.trail.IsAfterImage = true;
        shadow.streak = way.Add(new LightLine { SortingLayer = SortingLayers.Wall, SortingOrder = 1 });
        return shadow;
    }

    public override void Frame()
    {
        float left = timer.PercentageRemaining;
        trail.Color = CreatureTellProfile.Red.glowColor.WithAlpha((streak == null ? strength : StrengthOfImage) * left);
        if (streak != null)
        {
            streak.Width = WidthOfStreak * strength * left;
            streak.Color = color.WithAlpha(left * strength);
            streak.Core = color.WithAlpha(left);
        }

        if (!timer.IsDone)
            return;
        Enabled = trail.Enabled = false;
        if (streak != null)
            streak.Enabled = false;
    }
}
