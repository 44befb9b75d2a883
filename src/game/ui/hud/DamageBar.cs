using static Cindervale.DamageBarState;

namespace Cindervale;

/// <summary>A yellow trail beside the health bar: what was just lost. It flashes, waits, and shrinks away.</summary>
public sealed class DamageBar : CinderBehaviour
{
    private const float WaitingDuration = 0.45f; // seconds
    private const float FlashDuration = 0.25f;
    private const float ShrinkSpeed = 260f; // canvas units a second

    private static readonly Color yellow = Color.Hex("#ffe14a");
    private static readonly Color bright = Color.Hex("#fffdf4");

    public HUD hud = null!;

    /// <summary>Its left edge follows the end of the health.</summary>
    public UIImage yellowBar = null!;

    private readonly Timer timer = new();
    private readonly Timer flashTimer = new();

    public DamageBar() => Enabled = false;

    public DamageBarState State { get; private set; }

    private float Width { get => yellowBar.Rect.Width; set => yellowBar.Rect.Width = value; }

    /// <param name="percentageTaken">Of the maximum health.</param>
    /// <param name="creatureCurrentHealthPercentageMissing">The trail is never longer than that.</param>
    public void OnDamageReceived(float percentageTaken, float creatureCurrentHealthPercentageMissing)
    {
        flashTimer.SetNewDuration(FlashDuration);
        Width = MathF.Max(0f, MathF.Min(Width + hud.healthbarMaxWidth * percentageTaken, hud.healthbarMaxWidth * creatureCurrentHealthPercentageMissing));
        State = Waiting;
        timer.SetNewDuration(WaitingDuration);
        yellowBar.Object.Active = Enabled = true;
        Frame();
    }

    /// <summary>Bar and trail together never leave their frame.</summary>
    public void OnHealingReceived(float currentCreatureHealthPercentage)
    {
        if (!Enabled)
            return;
        if (currentCreatureHealthPercentage >= 1f)
        {
            Hide();
            return;
        }

        float health = MathF.Round(hud.healthbarMaxWidth * currentCreatureHealthPercentage);
        if (health + MathF.Round(Width) > hud.healthbarMaxWidth)
            Width = hud.healthbarMaxWidth - health;
    }

    public void Hide()
    {
        State = Null;
        Enabled = yellowBar.Object.Active = false;
        Width = 0f;
    }

    public override void Frame()
    {
        yellowBar.Tint = Color.Blend(bright, yellow, flashTimer.PercentageDoneSmoothStep);
        if (State == Waiting && timer.IsDone)
            State = Shrinking;
        if (State != Shrinking)
            return;
        float left = Width - ShrinkSpeed * Clock.Delta;
        if (left <= 0f)
            Hide();
        else
            Width = left;
    }
}

public enum DamageBarState : byte
{
    Null = 0,
    Waiting = 1,
    Shrinking = 2,
}
