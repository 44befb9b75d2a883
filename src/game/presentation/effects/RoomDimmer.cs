namespace Cindervale;

/// <summary>Lets the room step back while somebody chooses or speaks. Figures do not: it lies below all of them, and its middle is clear.</summary>
public sealed class RoomDimmer : CinderBehaviour
{
    private const float Size = 18f; // reaches beyond the screen, wherever in the room its middle is
    private const float GlowSize = 2.6f, GlowStrength = 0.5f;
    private const float FadeDuration = 0.1f;

    private readonly Timer timer = new();
    private Sprite night = null!, glow = null!;
    private SceneObject? centre;
    private float strength, from, to;

    public override void OnCreated()
    {
        night = Object.AddPicture("fx/focus_night", Vector2.Zero, SortingLayers.ShieldLowered, -101);
        night.Object.LocalScale = new Vector2(Size);
        glow = Lights.AddGlow(Object, Vector2.Zero, GlowSize, Color.Hex("#ffb060"), SortingLayers.ShieldLowered, -100);
        Object.Active = false;
    }

    /// <param name="around">Stays bright, wherever it goes.</param>
    /// <param name="newStrength">1 is black.</param>
    public void Show(SceneObject around, float newStrength)
    {
        centre = around;
        Object.Active = true;
        Fade(newStrength);
    }

    public void Hide(bool hideImmediately)
    {
        if (hideImmediately)
            (strength, Object.Active) = (0f, false);
        else
            Fade(0f);
    }

    private void Fade(float newStrength)
    {
        (from, to) = (strength, newStrength);
        timer.SetNewDuration(FadeDuration);
        Late();
    }

    public override void Late()
    {
        if (centre.Exists())
            Object.Position = centre.Position;
        strength = float.Lerp(from, to, timer.IsDone ? 1f : timer.PercentageDoneSmoothStep);
        night.Tint = Color.White.WithAlpha(strength);
        glow.Tint = glow.Tint.WithAlpha(GlowStrength * strength);
        if (to == 0f && timer.IsDone)
            Object.Active = false;
    }
}
