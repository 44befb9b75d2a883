#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>What one player always sees of his creature.</summary>
public partial class HUD : CinderBehaviour
{
    public virtual void SetInteractable(Creature creature, bool forChest) { }
    public virtual void SetQuickHealButton(Creature creature) { }
    public virtual void SetKeys(Creature creature, bool animate) { }
    public virtual void OnCreatureDied() { }

    /// <summary>Something else is in its hand, or on its arm.</summary>
    public virtual void SetInventoryItem(Creature creature, ForceBool forceAnimate) { }
    public virtual void MakePortraitTurnPurple(float seconds) { }
}

public sealed partial class Player
{
    [Own] public HUD? hud;
}
