namespace Cindervale;

/// <summary>
/// What the eye still sees of somebody who is elsewhere before it can follow: for a moment his image stays where he was, and a streak of light leads from there to him, over foes and behind heroes, the
/// brighter the longer it is. Of whoever only runs so fast, there are images along his way, and no streak.
/// </summary>
public sealed class TeleportTrail : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds
    private const int ImagesOfRun = 3;
    private const float StrengthOfImage = 0.65f;
    private const float StrengthOfStreak = 0.8f;
    private const float WidthOfStreak = 0.4f, WidthOfStreakOfFoe = 0.6f; // units
    private const float FullLength = 3f; // units; on a shorter way its images lie on each other, and would hide whoever stands there

    private static readonly Color ofHero = Color.Hex("#bfe6ff"), ofFoe = Color.Hex("#ffd2b0");
    private static readonly string[] lightOfShield = ["clash", "clashCore"]; // of the blow that he has just stopped: it would stay behind, before whoever stands there

    private readonly Timer timer = new();
    private PuppetTrail trail = null!;
    private LightLine streak = null!;
    private bool isOfHero;
    private float strength;

    /// <param name="body">Has arrived.</param>
    /// <param name="way">That its figure has gone.</param>
    /// <param name="leaps">It has not been anywhere between.</param>
    public static void Show(CreatureBody body, Vector2 way, bool leaps = true)
    {
        if (body.puppet is not { } puppet)
            return;
        var shadow = puppet.Object.Get<TeleportTrail>() ?? Make(puppet, body.CreatureStruct.factionID != FactionID.Dark);
        shadow.trail.Lay(puppet.Object.Position - way);
        var middle = body.CenterPointPosition + body.glider.Way;
        (shadow.streak.From, shadow.streak.To) = (middle - way, middle);
        shadow.strength = MathF.Min(1f, way.Length() / FullLength);
        shadow.timer.SetNewDuration(Duration);
        shadow.Enabled = shadow.trail.Enabled = true;
        (shadow.streak.Enabled, shadow.trail.Images) = (leaps, leaps ? 1 : ImagesOfRun);
        if (shadow.isOfHero)
        {
            foreach (string light in lightOfShield)
                game.particles[light].Clear();
        }

        shadow.Frame();
    }

    /// <summary>The images are behind everybody: a group of their own keeps them from coming forward with their owner, or they would hide whom he strikes. The streak is thin, and seen before one of the great.</summary>
    private static TeleportTrail Make(Puppet puppet, bool isOfHero)
    {
        var way = puppet.Object.AddChild("Leap");
        way.Add(new SortGroup { LiftedTo = SortingLayers.GibsBehind });
        var light = puppet.Object.AddChild("Streak");
        light.Add(new SortGroup { LiftedTo = SortingLayers.MarksOfFoes, SortingOrder = short.MinValue, GrowsAbout = Vector2.Zero, Growth = 0f });
        return puppet.Object.Add(new TeleportTrail
        {
            isOfHero = isOfHero,
            trail = way.Add(new PuppetTrail { Puppet = puppet, SortingLayer = SortingLayers.Wall }),
            streak = light.Add(new LightLine { SortingLayer = SortingLayers.Wall }),
        });
    }

    public override void Frame()
    {
        float gone = 1f - timer.PercentageRemaining, left = 1f - gone * gone;
        trail.Alpha = StrengthOfImage * left * (streak.Enabled ? 1f : strength);
        var color = isOfHero ? ofHero : ofFoe;
        streak.Width = (isOfHero ? WidthOfStreak : WidthOfStreakOfFoe) * strength * left;
        streak.Color = color.WithAlpha(left * strength * StrengthOfStreak);
        streak.Core = color.WithAlpha(left);
        if (timer.IsDone)
            Enabled = trail.Enabled = streak.Enabled = false;
    }
}
