namespace Cindervale;

/// <summary>A number or a word that pops out of the world, hangs there for a moment and fades. Heroes push it aside: nothing is written on them.</summary>
public sealed class FloatingText : CinderBehaviour
{
    private const float Gravity = 11f; // units per second, each second, until it hangs
    private const float LettersOfLine = 0.8f; // of the font size: what is seen of it
    private const float LinesForFullSize = 1080f, SmallestSize = 0.8f; // in a small picture words would be larger than those whom they are about

    private static readonly UIOutline outline = new(Color.Hex("#1a0f22"), 3f);

    private readonly Timer timer = new();
    private FloatingTextState state;
    private FloatingTextProfile profile = null!;
    private UIText uiText = null!;
    private UIGroup canvasGroup = null!;
    private Vector2 position;
    private Vector2 velocity;
    private Vector2 halfSize; // pixels, at its usual size
    private float size;

    private Vector2 goal; // where it will hang
    private Vector2 reach; // half of the room that it takes there, in units

    /// <summary>All that it will still cover, in the world.</summary>
    public Box Room => new Box(goal - reach, goal + reach).With(new Box(position - reach, position + reach));

    /// <summary>How far it gets until it hangs.</summary>
    public static Vector2 WayOf(Vector2 velocity) => velocity * MathF.Abs(velocity.Y) / Gravity * new Vector2(1f, 0.5f);

    internal static FloatingText Make(SceneObject canvas)
    {
        var rect = UIRect.Make("FloatingText", canvas, active: false);
        return rect.Object.Add(new FloatingText
        {
            canvasGroup = rect.Object.Add(new UIGroup()),
            uiText = rect.Object.Add(new UIText { Font = UIFont.Heading, Align = UIAlign.Centre, Wraps = false, Outline = outline, MadeAtScale = 1.3f }),
        });
    }

    /// <summary>It is not shown before there is a place for it.</summary>
    public void Write(FloatingTextProfile newProfile, string text)
    {
        profile = newProfile;
        uiText.Text = text;
        uiText.FontSize = (int)MathF.Round(newProfile.fontSize * app.options.uiScale.UpscalePercentage, MidpointRounding.ToEven);
        uiText.Tint = newProfile.color;
        halfSize = new Vector2(uiText.PreferredWidth, uiText.FontSize * LettersOfLine) * 0.5f;
    }

    public void MakeDigits(FloatingTextProfile newProfile)
    {
        Write(newProfile, "-+0123456789");
        uiText.MakeLetters();
    }

    /// <summary>Half of the room that it takes, in pixels.</summary>
    public Vector2 HalfSize => halfSize * SizeInPicture;

    public float Largest => profile.largeScale * profile.strengthMultiplier;

    private static float SizeInPicture => Math.Clamp(Screen.Height / LinesForFullSize, SmallestSize, 1f);

    public void Begin(Vector2 at, Vector2 newVelocity)
    {
        (position, velocity, size) = (at, newVelocity, SizeInPicture);
        (goal, reach) = (at + WayOf(newVelocity), HalfSize / Camera.Main!.PixelsPerUnit);
        canvasGroup.Alpha = 1f;
        Enter(FloatingTextState.Enlarging, profile.enlargeDuration);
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

        float scale = 1f;
        switch (state)
        {
            case FloatingTextState.Enlarging:
                scale = Largest * timer.PercentageDoneSmoothStep;
                if (timer.IsDone)
                    Enter(FloatingTextState.Shrinking, profile.shrinkDuration);
                break;
            case FloatingTextState.Shrinking:
                scale = float.Lerp(Largest, 1f, timer.PercentageDoneSmoothStep);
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
                {
                    game.floatingTextFactory.Return(this);
                    return;
                }

                break;
        }

        Object.LocalScale = new Vector2(scale * size);
        if (Camera.Main.Exists())
            Place(Camera.Main, halfSize * (scale * size));
    }

    /// <summary>Whoever runs into it takes it along.</summary>
    private void Place(Camera camera, Vector2 half)
    {
        var taken = game.floatingTextFactory.TakenNow;
        var middle = camera.ToPixel(position);
        var way = taken.WayOffHeroes(new Box(middle - half, middle + half), profile.sinks);
        if (way != Vector2.Zero)
        {
            middle += way;
            position += way / camera.PixelsPerUnit;
            goal = position + WayOf(velocity);
        }

        Object.Position = middle;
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
