#pragma warning disable IDE0060 // Most items do nothing at most moments.

namespace Cindervale;

/// <summary>Something that a creature holds: a weapon, a shield. Its owner tells it what happens; by itself it does nothing.</summary>
public abstract partial class InventoryItem : CinderBehaviour
{
    public InventoryItemID itemID;
    public InventoryItemProfile? profile;
    public SpriteHitFlasher? spriteHitFlasher;

    /// <summary>Who holds it; null while it waits for a hand.</summary>
    [Own] public Creature? creature;

    [Own] public InventoryItemStruct? itemStruct;

    /// <summary>The place on it where the hand is.</summary>
    public virtual SceneObject Grip => Object;

    public bool IsActive => Object.Active;
    public virtual Weapon? ThisWeapon => null;
    public virtual float MovementSpeedAdjustment => 1f;

    /// <summary>Its owner may turn around now.</summary>
    public virtual bool CreatureCanFlip => true;

    /// <summary>Its owner may turn head over heels in a jump.</summary>
    public virtual bool CreatureCanSpin => true;

    /// <summary>Once in each frame in which its owner can act.</summary>
    public virtual void OnUpdate() { }

    public virtual void OnBecameEquipped() => Object.Active = true;
    public virtual void OnBecameUnequipped() { }
    public virtual void OnShieldBecameRaised() { }
    public virtual void OnShieldBecameLowered() { }
    public virtual void OnCreatureBeganDrinkingPotion() { }
    public virtual void OnCreatureIsDrinkingPotion() { }
    public virtual void OnCreatureFinishedDrinkingPotion() { }
    public virtual void OnCreatureFellOver() { }
    public virtual void OnParentCreatureBecameGibbed() { }

    public virtual void ReturnToPool()
    {
        creature = null;
        Object.Destroy();
    }
}
