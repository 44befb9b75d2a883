namespace Cindervale;

// What the creature could use where it stands, and the buttons that fingers need for it.
public sealed partial class HUD_Singleplayer
{
    private InteractableObject? lastInteractableObject;
    private (NetID, bool, InputDevice?, GameState?) circumstances;

    public override InteractableObject? LastInteractableObject => lastInteractableObject.Exists() ? lastInteractableObject : null;

    protected override void SetInteractable(Creature creature)
    {
        PlaceWeaponPanel();
        if (CreatureTouchAreas.IsBeingArranged)
            return;
        var interactable = creature.body.Exists() ? creature.body.currentInteractable : null;
        var usable = interactable?.interactableObject;
        if (!usable.Exists() || !creature.IsAlive || creature.WeaponWheelIsShowing
            || game.creatureTouchAreas.PreventsInteractions)
        {
            ForgetInteractable(creature);
            return;
        }

        if (!game.IsCouchCoop)
            PlaceTooltip(interactable!.TooltipPointPosition);
        usable.UpdatePopupUI(this, creature);

        // Doors say something else to whoever has their key, chests to whoever has looked into them, and each device has its own signs.
        var now = (creature.creatureStruct.holdingImportantGibNetID, creature.IsInspectingTreasureChest, creature.player?.inputDevice, game.GameState);
        if (usable == lastInteractableObject && now == circumstances)
            return;
        (lastInteractableObject, circumstances) = (usable, now);
        if (creature.player is { InputDeviceIsTouchscreen: true })
        {
            interactableTooltip!.Hide();
            game.creatureTouchAreas.CombatButtons.ShowInteract(usable.GetInteractableActionStringForCreature(creature), usable.InteractIconSprite);
            return;
        }

        game.creatureTouchAreas.CombatButtons.HideInteract();
        interactableTooltip!.SetTooltipTextForInteractable(creature, usable);
        interactableTooltip.ShowTooltipIfNeeded();
    }

    /// <summary>Alone, one reads it right above the thing. Beside others, everybody has it at his own panel.</summary>
    private void PlaceTooltip(Vector2 worldPoint) =>
        interactableTooltipShaker.Object.Parent!.Get<UIRect>()!.AnchoredPosition = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(worldPoint);

    /// <summary>The thing in reach has changed by itself: what can be done with it is asked again.</summary>
    public void AskAgainForInteractable() => circumstances = default;

    private void ForgetInteractable(Creature creature)
    {
        if (creature.player is { IsRevivingACreature: false }) // until then a finger holds it
            game.creatureTouchAreas.CombatButtons.HideInteract();
        if (lastInteractableObject is null)
            return;
        lastInteractableObject = null;
        interactableTooltip!.Hide();
        creature.RemoveCreatureState(CreatureStateID.InspectingTreasureChest);
    }

    /// <summary>The mouse strikes wherever it points.</summary>
    public override bool PortraitIsTouched => portraitTouchArea.IsHeld && Player is { InputDeviceIsTouchscreen: true };

    protected override void SetQuickHealButton(Creature creature)
    {
        if (!game.IsCouchCoop && !CreatureTouchAreas.IsBeingArranged)
            game.creatureTouchAreas.CombatButtons.SetQuickHeal(InputDevice.ShouldShowTouchscreenButtons && NeedsHealing(creature, creature.creatureStruct));
    }

    private static bool NeedsHealing(Creature creature, CreatureStruct record) =>
        creature is { IsAlive: true, CanUseItems: true, ShieldIsRaised: false } && !game.creatureTouchAreas.PreventsInteractions && record.IsMissingHealth &&
        record.GetHealthPercentage <= app.options.quickHeal_showButton_healthPercentageThreshold.IntAmount / 100f && record.TotalAvailableHealthPotions > 0;
}
