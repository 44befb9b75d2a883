namespace Cindervale;

/// <summary>Lets the potions that a creature has drunk heal it little by little.</summary>
public sealed partial class HealthPotionTicker : CinderClass
{
    public readonly List<HealthPotionHeal> heals = [];
    public readonly Timer timer = new(); // until the next tick

    public HealthPotionTicker() { }

    public bool HasActiveHeals => heals.Count > 0;
}
