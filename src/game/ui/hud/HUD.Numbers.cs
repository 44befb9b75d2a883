#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// The numbers of its creature. Whoever changes one tells it here.
public partial class HUD
{
    public virtual void SetHealth(Creature creature, bool splashBlood) { }
    public virtual void SetGold(Creature creature, bool animate) { }
    public virtual void SetHealthPotions(Creature creature) { }
    public virtual void SetSouls(Creature creature, bool animate) { }
    public virtual void SetLevel(Creature creature) { }
    public virtual void SetAttackPower(Creature creature) { }

    /// <param name="creature">Its attributes are new.</param>
    /// <param name="updateEverything">Not only health and attack power.</param>
    public virtual void OnAttributesRebuilt(Creature creature, bool updateEverything)
    {
        SetHealth(creature, splashBlood: false);
        SetAttackPower(creature);
    }

    public virtual void SetName(Creature creature) { }
    public virtual void AnimateFullHealOverlay() { }
    public virtual void ShakeAllPanels() { }

    // The bar that lags behind the health. All are shares of the maximum.
    public virtual void OnDamageReceived(float fractionTaken, float fractionMissing) { }
    public virtual void OnHealingReceived(float healthFraction) { }
}
