namespace Cindervale;

// What the creature could use where it stands, and the buttons that fingers need for it.
public sealed partial class HUD_Singleplayer
{
    private InteractableObject? lastInteractableObject;

    public override InteractableObject? LastInteractableObject => lastInteractableObject.Exists() ? lastInteractableObject : null;

    public override void SetInteractable(Creature creature, bool forChest)
    {
        var usable = creature.body.Exists() ? creature.body.currentInteractable?.interactableObject : null;
        if (!usable.Exists() || !creature.IsAlive || creature.WeaponWheelIsShowing)
        {
            ForgetInteractable(creature);
            return;
        }

        if (usable == lastInteractableObject)
            usable.UpdatePopupUI(this, creature);
        if (usable == lastInteractableObject && !forChest)
            return;
        lastInteractableObject = usable;
        if (creature.player is { InputDeviceIsTouchscreen: true, interact.touchArea: { } area })
        {
            area.Object.Active = true;
            area.canvasButton?.SetText(usable.GetInteractableActionStringForCreature(creature));
            return;
        }

        interactableTooltip!.SetTooltipTextForInteractable(creature, usable);
        interactableTooltip.ShowTooltipIfNeeded();
    }

    private void ForgetInteractable(Creature creature)
    {
        if (lastInteractableObject is null)
            return;
        lastInteractableObject = null;
        interactableTooltip!.Hide();
        if (creature.player is { InputDeviceIsTouchscreen: true, IsRevivingACreature: false, interact.touchArea: { } area })
            area.Object.Active = false;
        creature.RemoveCreatureState(CreatureStateID.InspectingTreasureChest);
    }

    /// <summary>The mouse strikes wherever it points.</summary>
    public override bool PortraitIsTouched => portraitTouchArea.IsHeld && Player is { InputDeviceIsTouchscreen: true };

    public override void SetQuickHealButton(Creature creature)
    {
        if (creature.player?.quickHeal.touchArea is { } area && creature.creatureStruct is { } record)
            area.Object.Active = InputDevice.ShouldShowTouchscreenButtons && NeedsHealing(creature, record);
    }

    private static bool NeedsHealing(Creature creature, CreatureStruct record) =>
        creature is { IsAlive: true, CanUseItems: true, ShieldIsRaised: false } && record.IsMissingHealth &&
        record.GetHealthPercentage <= app.options.quickHeal_showButton_healthPercentageThreshold.IntAmount / 100f && record.TotalAvailableHealthPotions > 0;
}
