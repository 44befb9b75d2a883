/*
 * Builds the filling of the health bar inside its mask and switches it between a regular and a
 * poisoned look. Make creates the parts and ends with SetRegular; both looks go through Fill. The
 * mask gets its width elsewhere, and SetWidth must be told of it to keep the bubbles in step.
 */
namespace Cindervale;

/// <summary>What the health bar is filled with: blood with bubbles in it, or something green.</summary>
public sealed class HealthLiquid : CinderBehaviour
{
    public static readonly Color poison = Color.Hex("#7ccf3a");

    public UIImage liquid = null!;

    /// <summary>The bright line at its end.</summary>
    public UIImage fadeBesideWhiteLine = null!;
    public ParticleSystem blobs = null!;

    public bool IsPoison { get; private set; }

    public static HealthLiquid Make(UIRect mask)
    {
        var liquid = Widgets.Image("liquid", mask, "ui/bar_fill");
        // Anchored to the lower left corner with no size, so the places given in SetWidth are
        // measured from the left end of the bar.
        var blobs = UIRect.Make("blobs", mask);
        (blobs.AnchorMin, blobs.AnchorMax, blobs.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        var system = blobs.Object.Add(new ParticleSystem());
        blobs.Object.Add<UIParticles>();
        // Pinned to the right edge of the mask, it follows the end of the bar when the mask
        // changes its width.
        var fade = Widgets.Image("end", mask, null);
        (fade.Rect.AnchorMin, fade.Rect.AnchorMax, fade.Rect.Pivot) = (new Vector2(1f, 0f), Vector2.One, new Vector2(1f, 0.5f));
        (fade.Rect.SizeDelta, fade.Rect.AnchoredPosition) = (new Vector2(2f, -6f), new Vector2(-2f, 0f));
        var made = mask.Object.Add(new HealthLiquid { liquid = liquid, blobs = system, fadeBesideWhiteLine = fade });
        made.SetRegular();
        return made;
    }

    public void SetRegular() => Fill(isPoison: false, "ui/bar_fill", Color.White, "healthLiquid_blobs", Color.Hex("#ffd0c8"));
    public void SetPoisoned() => Fill(isPoison: true, "ui/bar_plain", poison, "healthLiquid_blobs_poisoned", Color.Hex("#f0ffd0"));

    /// <summary>The bubbles rise from the whole bottom of the bar.</summary>
    public void SetWidth(float width)
    {
        // At a width of 250 the shape is 2.5 wide and placed at 1.25, its middle, so the bubbles
        // span the bar.
        blobs.ShapeSize = new Vector2(width / 100f, 0.02f);
        blobs.ShapePlace = new Vector2(width / 200f, 0.02f);
    }

    private void Fill(bool isPoison, string picture, Color tint, string recipe, Color end)
    {
        // Both looks set the same five things, so nothing is left over from the other; the white
        // tint is what takes the green away.
        IsPoison = isPoison;
        (liquid.Picture, liquid.Tint) = (Pictures.Get(picture), tint);
        blobs.Recipe = ParticleRecipe.Get(recipe);
        fadeBesideWhiteLine.Tint = end.WithAlpha(0.8f);
    }
}
