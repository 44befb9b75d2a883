namespace Cindervale;

// What a player can do with it.
public partial class HUD
{
    /// <summary>A finger on the portrait opens the inventory.</summary>
    public virtual bool PortraitIsTouched => false;

    public virtual bool WeaponInfoIsTouched => false;

    /// <summary>More or fewer words about the weapon in the hand.</summary>
    public virtual void ToggleWeaponInfo() { }

    /// <summary>Several players on one screen see about their weapons only what they ask for.</summary>
    public virtual void HideWeaponInfo() { }

    /// <summary>Something else had to be read.</summary>
    public virtual bool WeaponInfoIsHidden => false;

    /// <summary>What lies in the open chest before the creature.</summary>
    public virtual ModifierUI? ModifierUIForChest => null;

    /// <summary>Null where nothing is said about weapons.</summary>
    public virtual UIMinimizer? WeaponInfoMinimizer => null;
}
