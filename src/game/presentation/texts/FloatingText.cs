namespace Cindervale;

/// <summary>A number or a word that pops out of the world, hangs there for a moment and fades.</summary>
public sealed class FloatingText : CinderBehaviour
{
    private const float Gravity = 11f; // units per second, each second, until it hangs

    private static readonly UIOutline outline = new(Color.Hex("#1a0f22"), 3f);

    private readonly Timer timer = new();
    private FloatingTextState state;
    private FloatingTextProfile profile = null!;
    private UIText uiText = null!;
    private UIGroup canvasGroup = null!;
    private Vector2 position;
    private Vector2 velocity;

    /// <summary>Where it will hang, and half of the room that it takes there.</summary>
    public Vector2 Goal { get; private set; }

    public Vector2 Reach { get; private set; }

    /// <summary>How far it gets until it hangs.</summary>
    public static Vector2 WayOf(Vector2 velocity) => velocity * MathF.Abs(velocity.Y) / Gravity * new Vector2(1f, 0.5f);

    public static Vector2 ReachOf(string text, FloatingTextProfile profile) => new Vector2(0.0133f * text.Length, 0.015f) * profile.fontSize;

    internal static FloatingText Make(SceneObject canvas)
    {
        var rect = UIRect.Make("FloatingText", canvas, active: false);
        return rect.Object.Add(new FloatingText
        {
            canvasGroup = rect.Object.Add(new UIGroup()),
            uiText = rect.Object.Add(new UIText { Font = UIFont.Heading, Align = UIAlign.Centre, Wraps = false, Outline = outline, MadeAtScale = 1.3f }),
        });
    }

    public void Begin(Vector2 at, Vector2 newVelocity, FloatingTextProfile newProfile, string text)
    {
        (position, velocity, profile) = (at, newVelocity, newProfile);
        (Goal, Reach) = (at + WayOf(newVelocity), ReachOf(text, newProfile));
        uiText.Text = text;
        uiText.FontSize = (int)MathF.Round(newProfile.fontSize * app.options.uiScale.IntAmount / 100f, MidpointRounding.ToEven);
        uiText.Tint = newProfile.color;
        canvasGroup.Alpha = 1f;
        Enter(FloatingTextState.Enlarging, newProfile.enlargeDuration);
        Object.ChildIndex = int.MaxValue; // the newest is on top
        Object.Active = true;
        Late();
    }

    private void Enter(FloatingTextState next, float duration)
    {
        state = next;
        timer.SetNewDuration(duration * profile.strengthMultiplier);
    }

    public override void Late()
    {
        position += velocity * Clock.Delta;
        velocity.Y = MathF.CopySign(MathF.Max(0f, MathF.Abs(velocity.Y) - Gravity * Clock.Delta), velocity.Y);
        if (velocity.Y == 0f)
            velocity.X = 0f;
        if (Camera.Main.Exists())
            Object.Position = Camera.Main.ToPixel(position);

        float large = profile.largeScale * profile.strengthMultiplier;
        switch (state)
        {
            case FloatingTextState.Enlarging:
                Object.LocalScale = new Vector2(large * timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Enter(FloatingTextState.Shrinking, profile.shrinkDuration);
                break;
            case FloatingTextState.Shrinking:
                Object.LocalScale = new Vector2(float.Lerp(large, 1f, timer.PercentageDoneSmoothStep));
                if (timer.IsDone)
                    Enter(FloatingTextState.Showing, profile.showingDuration);
                break;
            case FloatingTextState.Showing:
                if (timer.IsDone)
                    Enter(FloatingTextState.FadingOut, profile.fadeOutDuration);
                break;
            default:
                canvasGroup.Alpha = 1f - timer.PercentageDoneSmoothStep;
                if (timer.IsDone)
                    game.floatingTextFactory.Return(this);
                break;
        }
    }
}

/// <summary>Lends out floating words.</summary>
public sealed class FloatingTextFactory : CinderBehaviour
{
    private static readonly Vector2 defaultVelocity = new(2.3f, 4.6f); // units per second: to either side, and up
    private const float SinkingShare = 0.8f; // of the way up

    /// <summary>Shares of the default, one after the other: they lead to places in two rows of three, so that blows that follow each other quickly can all be read.</summary>
    private static readonly Vector2[] ways = [new(0.1f, 1.2f), new(1.45f, 0.85f), new(-1f, 1.25f), new(0.1f, 0.8f), new(1.05f, 1.2f), new(-1.45f, 0.85f)];

    private int nextWay;

    private readonly FreeList<FloatingText> availableFloatingTexts = new();

    public readonly List<FloatingText> currentFloatingTexts = [];

    /// <summary>Never in a scene that is only watched.</summary>
    public static bool IsWanted => app.options.showFloatingText.IsEnabled && !db.gameState_showingCutscene.IsOnStack;

    /// <summary>Before the HUD camera, which measures in pixels, too: menus lie over the words.</summary>
    public override void OnCreated()
    {
        Object.Layer = Layer.UI;
        Object.Add(new UICanvas { SortingLayer = SortingLayers.World });
    }

    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    public void CreateFloatingText(Vector2 at, FloatingTextProfile profile, string text)
    {
        if (!IsWanted)
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.Begin(at, FindVelocity(at, profile, FloatingText.ReachOf(text, profile)), profile, text);
        currentFloatingTexts.Add(floating);
    }

    /// <summary>The next one that leads to a free place.</summary>
    private Vector2 FindVelocity(Vector2 at, FloatingTextProfile profile, Vector2 reach)
    {
        var velocity = Vector2.Zero;
        for (int tries = 0; tries < ways.Length; tries++)
        {
            velocity = defaultVelocity * ways[nextWay++ % ways.Length] * new Vector2(profile.strengthMultiplier, profile.heightMultiplier);
            if (profile.sinks)
                velocity.Y *= -SinkingShare;
            if (IsFree(at + FloatingText.WayOf(velocity), reach))
                break;
        }

        return velocity;
    }

    /// <summary>Whether somebody could write there, too.</summary>
    /// <param name="middle">In the world.</param>
    /// <param name="reach">Half of the room that he needs.</param>
    public bool IsFree(Vector2 middle, Vector2 reach)
    {
        foreach (var floating in currentFloatingTexts)
        {
            var way = Vector2.Abs(floating.Goal - middle) - floating.Reach - reach;
            if (way.X < 0f && way.Y < 0f)
                return false;
        }

        return true;
    }

    internal void Return(FloatingText floating)
    {
        currentFloatingTexts.Remove(floating);
        floating.Object.Active = false;
        availableFloatingTexts.Return(floating);
    }

    public void ReturnAllFloatingTexts()
    {
        while (currentFloatingTexts.Count > 0)
            Return(currentFloatingTexts[^1]);
    }
}

public enum FloatingTextState : byte
{
    Null = 0,
    Enlarging = 1,
    Shrinking = 2,
    Showing = 3,
    FadingOut = 4,
}
