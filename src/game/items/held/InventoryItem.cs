#pragma warning disable IDE0060 // Most items do nothing at most moments.

namespace Cindervale;

/// <summary>Something that a creature holds: a weapon, a shield. Its owner tells it what happens; by itself it does nothing.</summary>
public abstract partial class InventoryItem : CinderBehaviour
{
    public InventoryItemID itemID;
    public InventoryItemProfile? profile;

    /// <summary>Who holds it; null while it waits for a hand.</summary>
    [Own] public Creature? creature;

    [Own] public InventoryItemStruct? itemStruct;

    /// <summary>The place on it where the hand is.</summary>
    public virtual SceneObject Grip => Object;

    public bool IsActive => Object.Active;

    public bool IsWeapon => ThisWeapon != null;
    public virtual Weapon? ThisWeapon => null;
    public virtual RangedWeapon? ThisRangedWeapon => null;
    public virtual float MovementSpeedAdjustment => 1f;

    /// <summary>Its owner may turn around now.</summary>
    public virtual bool CreatureCanFlip => true;

    /// <summary>Its owner may turn head over heels in a jump.</summary>
    public virtual bool CreatureCanSpin => true;

    /// <summary>Once in each frame in which its owner can act.</summary>
    public virtual void OnUpdate() { }

    /// <summary>Somebody has taken it in hand. A hero hops with it, and it is heard.</summary>
    public void OnBecameEquipped()
    {
        Object.LocalScale = Vector2.One;
        Object.LocalAngle = 0f;
        if (creature is { BelongsToAPlayer: true } owner)
            ShowOwner(owner);
        _OnBecameEquipped();
        __OnBecameEquipped();
        Object.Active = true;
    }

    private void ShowOwner(Creature owner)
    {
        var player = owner.player;
        if (player.Exists())
            owner.HUD?.SetInventoryItem(owner, !IsWeapon || db.gameState_usingQuasiModalCanvas.IsOnStack ? ForceBool.ForceFalse : ForceBool.Inherit);
        if (owner.body is not { } body || !game.CanPlayMinorSoundEffects || player.Exists() && canvasMenu.IsShowingSellPageTo(player))
            return;
        body.hopper.Hop();
        if (player.Exists())
            profile?.onEquipSound?.PlaySoundEffect();
    }

    public void OnBecameUnequipped()
    {
        _OnBecameUnequipped();
        __OnBecameUnequipped();
    }

    // What all of a kind do comes first, then what the single item adds.
    protected virtual void _OnBecameEquipped() { }
    protected virtual void __OnBecameEquipped() { }
    protected virtual void _OnBecameUnequipped() { }
    protected virtual void __OnBecameUnequipped() { }

    /// <summary>As if it had never been used.</summary>
    public virtual void ResetToDefaultState() { }

    public virtual void OnShieldBecameRaised() { }
    public virtual void OnShieldBecameLowered() { }
    public virtual void OnCreatureBeganDrinkingPotion() { }
    public virtual void OnCreatureIsDrinkingPotion() { }
    public virtual void OnCreatureFinishedDrinkingPotion() { }
    public virtual void OnCreatureFellOver() { }

    /// <param name="blob">Takes the records of what is left of it.</param>
    public virtual void OnParentCreatureBecameGibbed(NetworkedRoomStructBlob blob) { }

    public virtual void ReturnToPool()
    {
        creature = null;
        Object.Destroy();
    }
}
