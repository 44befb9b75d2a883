namespace Cindervale;

/// <summary>Lets the room step back while somebody chooses or speaks. Figures do not: it lies below all of them, and its middle is clear.</summary>
public sealed class RoomDimmer : CinderBehaviour
{
    private const float Size = 18f; // reaches beyond the screen, wherever in the room its middle is
    private const float GlowSize = 2.6f, GlowStrength = 0.5f;
    private const float FadeDuration = 0.1f;

    private const float LiftsFor = 0.4f; // seconds, after a moment that was worth it
    private const float OpensFor = 0.4f; // seconds
    private const float OpensTimes = 7f; // its size: then its edge is out of the picture

    private readonly Timer timer = new();
    private readonly Timer opens = new();
    private readonly Timer moment = new();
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

    /// <param name="at">Stays bright.</param>
    /// <param name="newStrength">1 is black.</param>
    /// <param name="seconds">Then it lifts by itself.</param>
    public void ShowFor(Vector2 at, float newStrength, float seconds)
    {
        if (moment.IsRunning && newStrength < to)
            return; // that one was worth more
        (centre, Object.Position, Object.Active) = (null, at, true);
        opens.Reset();
        moment.SetNewDuration(seconds);
        Fade(newStrength);
    }

    /// <summary>Light runs out from there, and drives it out of the picture.</summary>
    public void OpenFrom(Vector2 at)
    {
        if (!Object.Active)
            return;
        (centre, Object.Position) = (null, at);
        moment.Reset();
        opens.SetNewDuration(OpensFor);
    }

    public void Hide(bool hideImmediately)
    {
        opens.Reset();
        moment.Reset();
        if (hideImmediately)
            (strength, Object.Active) = (0f, false);
        else
            Fade(0f);
    }

    private void Fade(float newStrength, float seconds = FadeDuration)
    {
        (from, to) = (strength, newStrength);
        timer.SetNewDuration(seconds);
        Late();
    }

    public override void Late()
    {
        if (moment.HasDuration && moment.IsDone)
        {
            moment.Reset();
            Fade(0f, LiftsFor);
        }

        if (centre.Exists())
            Object.Position = centre.Position;
        float open = opens.HasDuration ? opens.PercentageDone : 0f;
        night.Object.LocalScale = new Vector2(Size * float.Lerp(1f, OpensTimes, open * open));
        if (opens.HasDuration && opens.IsDone)
            Hide(hideImmediately: true);
        strength = float.Lerp(from, to, timer.IsDone ? 1f : timer.PercentageDoneSmoothStep);
        night.Tint = Color.White.WithAlpha(strength);
        glow.Tint = glow.Tint.WithAlpha(GlowStrength * strength);
        if (to == 0f && timer.IsDone)
            Object.Active = false;
    }
}
