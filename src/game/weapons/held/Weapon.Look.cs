namespace Cindervale;

// What is seen of it: one picture for each element, and the glow of its magic.
public abstract partial class Weapon
{
    private const float GlowRadius = 0.55f; // units
    private const float GlowAlpha = 0.5f;

    public Sprite look = null!;
    public Sprite glow = null!;

    /// <summary>Pops up in the hand.</summary>
    public Popper equipScaler = null!;

    /// <summary>Only the look hangs on it: moved by <see cref="BodyMotion"/> while its owner winds up.</summary>
    public SceneObject wrist = null!;

    public void DoEquipmentScaling(bool andRotate) => equipScaler.Pop(andRotate);

    /// <summary>Looks like its element from now on. Of cold, darkness and light there are no weapons; those stay as they are.</summary>
    public virtual void EnableAppropriateElementContainer()
    {
        if (row.picture.Length == 0)
            return;
        bool isDrawn = ElementID is ElementID.Arcane or ElementID.Fire or ElementID.Lightning or ElementID.Physical or ElementID.Poison;
        if (isDrawn || look.Picture == null)
            look.Picture = Pictures.Get(isDrawn ? row.PictureOf(ElementID) : row.picture);
        ElementLook.ShowGlow(glow, look.Picture!, ElementID, GlowRadius, GlowAlpha);
    }
}

/// <summary>The light of the elements.</summary>
public static class ElementLook
{
    private static readonly Color[] colors = new Color[9];
    private static readonly string[] hits = [.. Enumerable.Range(0, 9).Select(static id => $"shotHits{(id == 0 ? ElementID.Physical : (ElementID)id)}")];

    static ElementLook()
    {
        colors[(int)ElementID.Null] = Color.Hex("#ffe9c0");
        colors[(int)ElementID.Arcane] = Color.Hex("#e14bff");
        colors[(int)ElementID.Cold] = Color.Hex("#6fd8ff");
        colors[(int)ElementID.Dark] = Color.Hex("#6b4bc8");
        colors[(int)ElementID.Fire] = Color.Hex("#ff6a2a");
        colors[(int)ElementID.Holy] = Color.Hex("#ffe08a");
        colors[(int)ElementID.Lightning] = Color.Hex("#7f95ff");
        colors[(int)ElementID.Physical] = Color.Hex("#ffe9c0");
        colors[(int)ElementID.Poison] = Color.Hex("#9fe04a");
    }

    extension(ElementID elementID)
    {
        public Color LightColor => colors[(int)elementID];

        /// <summary>The moment in which a blow or a shot of it strikes.</summary>
        public string Hit => hits[(int)elementID];
    }

    /// <summary>Puts a glow to the socket that the picture has for it; without one it is dark.</summary>
    public static void ShowGlow(Sprite glow, Picture picture, ElementID elementID, float radius, float alpha)
    {
        foreach (var (name, place) in picture.Sockets)
        {
            if (!name.StartsWith("at-glow", StringComparison.Ordinal))
                continue;
            glow.Picture ??= Pictures.Get("fx/glow");
            glow.Enabled = true;
            glow.Blend = Blend.Additive;
            glow.Tint = elementID.LightColor.WithAlpha(alpha);
            glow.Object.LocalPosition = place / 100f;
            glow.Object.LocalScale = new Vector2(radius * 2f / glow.Picture.WorldSize.X);
            return;
        }

        glow.Enabled = false;
    }
}

/// <summary>Lets its object pop up, a little too large at first, and spin once if wanted.</summary>
public sealed class Popper : CinderBehaviour
{
    private const float Duration = 0.22f; // seconds
    private const float Overshoot = 1.9f;

    private readonly Timer timer = new();
    private bool rotates;

    public Popper() => Enabled = false;

    public void Pop(bool andRotate)
    {
        rotates = andRotate;
        timer.SetNewDuration(Duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        // Past the end and back.
        float left = timer.PercentageDone - 1f;
        float size = 1f + left * left * ((Overshoot + 1f) * left + Overshoot);
        Object.LocalScale = new Vector2(timer.IsDone ? 1f : MathF.Max(size, 0.05f));
        Object.LocalAngle = rotates && !timer.IsDone ? 360f * timer.PercentageRemainingSmoothStep : 0f;
        if (timer.IsDone)
            Enabled = false;
    }
}
