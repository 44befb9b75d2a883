namespace Cindervale;

/// <summary>What the health bar is filled with: blood with bubbles in it. While poison is in it, the frame is green, and so is as much of the blood as that will still take.</summary>
public sealed class HealthLiquid : CinderBehaviour
{
    private const string FrameName = "ui/bar_frame";

    private static readonly Recolouring poisonedFrame = new("poisoned", ("e39a52", "9be84a"), ("8a4638", "3f8a2e"));
    private static readonly Recolouring poisonedBlood = new("poisoned", ("f0374a", "5fb02a"), ("a01f4c", "2f6a2e"), ("ff9a8a", "b8f06a"));
    private static readonly Color bloodEnd = Color.Hex("#ffd0c8").WithAlpha(0.8f), poisonedEnd = Color.Hex("#c8ff8a");

    public UIImage frame = null!;

    /// <summary>The bright line at its end.</summary>
    public UIImage fadeBesideWhiteLine = null!;
    public ParticleSystem blobs = null!;

    /// <summary>At its end: what poison will still take.</summary>
    public UIRect lost = null!;

    public bool IsPoison { get; private set; }

    public static HealthLiquid Make(UIRect mask, UIImage frame)
    {
        Widgets.Image("liquid", mask, "ui/bar_fill");
        var lost = Widgets.Image("lost", mask, null);
        lost.Picture = Pictures.Get("ui/bar_fill", poisonedBlood);
        (lost.Rect.AnchorMin, lost.Rect.AnchorMax, lost.Rect.Pivot, lost.Rect.SizeDelta) = (new Vector2(1f, 0f), Vector2.One, new Vector2(1f, 0.5f), Vector2.Zero);
        var blobs = UIRect.Make("blobs", mask);
        (blobs.AnchorMin, blobs.AnchorMax, blobs.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        var system = blobs.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("healthLiquid_blobs") });
        blobs.Object.Add<UIParticles>();
        var fade = Widgets.Image("end", mask, null);
        (fade.Rect.AnchorMin, fade.Rect.AnchorMax, fade.Rect.Pivot) = (new Vector2(1f, 0f), Vector2.One, new Vector2(1f, 0.5f));
        (fade.Rect.SizeDelta, fade.Rect.AnchoredPosition) = (new Vector2(2f, -6f), new Vector2(-2f, 0f));
        var made = mask.Object.Add(new HealthLiquid { frame = frame, blobs = system, fadeBesideWhiteLine = fade, lost = lost.Rect });
        made.SetRegular();
        Pictures.Load(Pictures.Get(FrameName, poisonedFrame)); // or the first poison would take away the whole frame
        return made;
    }

    public void SetRegular() => Show(isPoison: false, recolouring: null, bloodEnd);
    public void SetPoisoned() => Show(isPoison: true, poisonedFrame, poisonedEnd);

    /// <summary>The bubbles rise from the whole bottom of the bar.</summary>
    public void SetWidth(float width)
    {
        blobs.ShapeSize = new Vector2(width / 100f, 0.02f);
        blobs.ShapePlace = new Vector2(width / 200f, 0.02f);
    }

    private void Show(bool isPoison, Recolouring? recolouring, Color end)
    {
        IsPoison = isPoison;
        frame.Picture = Pictures.Get(FrameName, recolouring);
        fadeBesideWhiteLine.Tint = end;
    }
}
