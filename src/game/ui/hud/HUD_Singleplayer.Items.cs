namespace Cindervale;

// The panels of items: what the creature holds, and what lies in the chest before it.
public sealed partial class HUD_Singleplayer
{
    private const float MarginOfCorner = 30f; // canvas units
    private const float AboveDisplay = 30f, AbovePrompt = 118f;
    private const float HeightOfDisplay = 196f; // from the upper edge to below what ails the hero
    private const float PanelScale_CouchCoop = 0.88f;

    private ModifierUI modifierUI = null!, modifierUIForChest = null!;

    public override ModifierUI? ModifierUIForChest => modifierUIForChest;
    public override UIMinimizer? WeaponInfoMinimizer => modifierUI.CurrentGroup.minimizer;
    public override void ToggleWeaponInfo() => WeaponInfoMinimizer!.ToggleState();
    public override void HideWeaponInfo() => modifierUI.HideModifierUINow();
    public override bool WeaponInfoIsHidden => !modifierUI.Object.Active;
    public override bool WeaponInfoIsTouched =>
        modifierUI.Object.ActiveInTree && modifierUI.CurrentGroup.touchArea.IsDown && Player is { InputDeviceIsTouchscreen: true };

    /// <summary>Some moments of the game want the whole screen for themselves.</summary>
    public bool IsShown => canvas.Object.ActiveInTree;

    /// <summary>Null for whoever plays alone: then the colours of the things have more to say.</summary>
    public Color? ColorAmongSeveral => IsForCouchCoop ? Player?.CouchCoopProfile.hudCornerColor : null;

    /// <summary>What stands between a thing in the room and its panel. Several players have their prompts at their displays.</summary>
    public float HeightOfPromptInRoom => IsForCouchCoop || Player is { InputDeviceIsTouchscreen: true }
        ? 0f
        : interactableTooltip!.panel.Height * interactableTooltipShaker.Object.Parent!.LocalScale.Y;

    /// <summary>Of panels over the room.</summary>
    public float ScaleForScreen => IsForCouchCoop ? PanelScale_CouchCoop : corner.Object.LocalScale.Y;

    /// <summary>From the left edge of the screen, in units of the display. Several players have theirs below.</summary>
    public float EndOfHealth => IsForCouchCoop ? 0f : corner.AnchoredPosition.X / ScaleForScreen + healthPanel.AnchoredPosition.X + healthPanel.Width;

    /// <summary>From the left edge of the screen, in canvas units, when nothing of it is hidden.</summary>
    public float EndOfWeaponPanel => MarginOfCorner + modifierUI.CurrentGroup.FullWidth * ScaleForScreen;

    private void BuildItemPanels()
    {
        modifierUI = ModifierUI.Make("weapon", canvas.Rect, Vector2.Zero, this);
        modifierUI.Place.AnchoredPosition = new Vector2(MarginOfCorner);
        // It belongs to a place in the room, wherever the display of the player is.
        modifierUIForChest = ModifierUI.Make("chest", game.canvas_itemsInRoom.Rect, new Vector2(0.5f, 0f), this);
        modifierUIGroup = modifierUI.CurrentGroup;
    }

    public override void SetInventoryItem(Creature creature, ForceBool forceAnimate, ModifierUICaller caller = ModifierUICaller.Generic) =>
        modifierUI.SetForInventoryItem(creature, forceAnimate, caller);

    /// <summary>Thumbs have the lower corners.</summary>
    private float HeightBelowDisplay => canvas.Rect.Height - ScaleForScreen * (HeightOfDisplay + modifierUI.CurrentGroup.Height);

    private void PlaceWeaponPanel()
    {
        modifierUI.Object.LocalScale = new Vector2(ScaleForScreen);
        if (IsForCouchCoop)
        {
            modifierUI.Place.AnchoredPosition = new Vector2(0f, interactableTooltip is { IsRunning: true } ? AbovePrompt : AboveDisplay);
        }
        else if (Player is { InputDeviceIsTouchscreen: true })
        {
            modifierUI.Place.AnchoredPosition = new Vector2(
                MarginOfCorner + (friends is { WidthNow: > 0f and var taken } ? ScaleForScreen * (taken + MarginOfCorner) : 0f), HeightBelowDisplay);
        }
        else
        {
            modifierUI.Place.AnchoredPosition = new Vector2(MarginOfCorner);
        }
    }
}
