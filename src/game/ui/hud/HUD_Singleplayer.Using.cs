namespace Cindervale;

// What the creature could use where it stands, and the buttons that fingers need for it.
public sealed partial class HUD_Singleplayer
{
    private const float PauseBeforeWords = 1f; // seconds

    private InteractableObject? lastInteractableObject;
    private bool isInReach; // or else he only reads it
    private Vector2 promptIsAt; // in the room
    private (NetID, bool, InputDevice?, GameState?, bool) circumstances;
    private readonly Timer fightTimer = new(), stepsOffTimer = new();
    private float offFriends, friendIsThereFor; // units of the interface, and seconds
    private bool looksCloser, readsInFight; // into a chest

    public override InteractableObject? LastInteractableObject => isInReach && lastInteractableObject.Exists() ? lastInteractableObject : null;

    protected override void SetInteractable(Creature creature)
    {
        PlaceWeaponPanel();
        if (looksCloser != creature.IsInspectingTreasureChest)
            readsInFight = looksCloser = creature.IsInspectingTreasureChest;
        if (creature.IsStriking)
            KeepFromReading();
        if (CreatureTouchAreas.IsBeingArranged)
            return;
        var interactable = creature.body.Exists() ? creature.body.currentInteractable : null;
        isInReach = interactable.Exists();
        // A door that stays shut tells whoever looks for help nothing. Whoever fights sees the sign once he can reach his friend.
        if (creature.body.Exists() && (!isInReach || interactable!.interactableObject.IsRefusedTo(creature)) && FindFallenFriend(creature) is { } friend
            && !IsFighting(creature.body))
        {
            (interactable, isInReach) = (friend, false);
        }

        var usable = interactable?.interactableObject;
        if (!usable.Exists() || !creature.IsAlive || creature.IsAffectedByStunDebuff || creature.WeaponWheelIsShowing
            || creature.player is { IsRevivingACreature: true } || game.creatureTouchAreas.PreventsInteractions)
        {
            ForgetInteractable(creature);
            return;
        }

        bool isFighting = IsFighting(creature.body!);
        // In the middle of a fight, the words would hide those who are about to strike both.
        interactableTooltip!.isSign = isFighting && usable is CreatureReviveTrigger;
        PlaceTooltip(interactable!);
        // Where blows fall, numbers hang in the air all the time: nothing urgent waits for them.
        interactableTooltip.waits = FriendReadsItAlready(creature, usable) || usable.IsRefusedTo(creature) && game.fightWatch.IsOnOrNear
            || (isFighting ? !readsInFight && !usable.IsUrgentFor(creature) : WordsAreAt(interactable!));
        usable.UpdatePopupUI(this, creature);

        // Doors say something else to whoever has their key, chests to whoever has looked into them, and each device has its own signs.
        var now = (creature.creatureStruct.holdingImportantGibNetID, creature.IsInspectingTreasureChest, creature.player?.inputDevice, game.GameState,
            interactableTooltip.isSign);
        if (usable == lastInteractableObject && now == circumstances)
            return;
        if (usable != lastInteractableObject)
            creature.RemoveCreatureState(CreatureStateID.InspectingTreasureChest); // of the chest beside it
        now.IsInspectingTreasureChest = creature.IsInspectingTreasureChest;
        (lastInteractableObject, circumstances) = (usable, now);
        if (creature.player is { InputDeviceIsTouchscreen: true })
        {
            interactableTooltip.Hide();
            game.creatureTouchAreas.CombatButtons.ShowInteract(usable.GetInteractableActionStringForCreature(creature), usable.InteractIconSprite);
            return;
        }

        game.creatureTouchAreas.CombatButtons.HideInteract();
        if (interactableTooltip.isSign)
            interactableTooltip.SetSign(creature.player);
        else
            interactableTooltip.SetTooltipTextForInteractable(creature, usable);
        interactableTooltip.ShowTooltipIfNeeded();
    }

    /// <summary>On the same floor, and only a few steps away.</summary>
    private static bool IsBeside(CreatureBody body, Interactable interactable)
    {
        var reach = new Vector2(4f, 2f); // units
        var way = Vector2.Abs(interactable.Object.Position - body.CenterPointPosition);
        return way.X < reach.X && way.Y < reach.Y;
    }

    /// <summary>What brings a friend back stands where he lies, for everybody who comes near and has nothing else at hand. His name tells all others.</summary>
    private static Interactable? FindFallenFriend(Creature creature)
    {
        if (!game.currentGameStruct.IsCoop || creature.player is not { InputDeviceIsTouchscreen: false })
            return null;
        foreach (var (_, record) in game.currentGameStruct.netIDDatabase.playerStructs)
        {
            if (record.Creature is { IsAlive: false, body: { reviveTrigger: { WaitsForHelp: true } trigger } body } && body.IsWithinScreenMargin(0f, checkCentre: true)
                && IsBeside(creature.body!, trigger.Reach))
            {
                return trigger.Reach;
            }
        }

        return null;
    }

    /// <summary>One reads it right above the thing, and a sign below whoever lies there. Friends who stand at the same one have theirs beside each other.</summary>
    private void PlaceTooltip(Interactable interactable)
    {
        var place = interactableTooltipShaker.Object.Parent!.Get<UIRect>()!;
        promptIsAt = interactable.TooltipPointPosition;
        var point = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(promptIsAt);
        if (interactableTooltip!.isSign && interactable.interactableObject is CreatureReviveTrigger trigger)
        {
            var below = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(trigger.PointBelowFeet).PlusY(-SizeOfPrompt.Y);
            if (below.Y * app.options.uiScale.UpscalePercentage > GameCamera.HeightOfDisplays)
                (promptIsAt, point) = (trigger.PointBelowFeet, below);
        }

        if (!IsForCouchCoop)
        {
            place.AnchoredPosition = point;
            return;
        }

        point.X = GameCamera.KeepBetweenSides(point.X + WayBesideOthers(point) + StepOffFriends(point), SizeOfPrompt.X);
        var pixel = point * app.options.uiScale.UpscalePercentage;
        place.AnchoredPosition = ToDisplay(pixel);
    }

    /// <summary>Half of what is missing between them: the other half is the other one's.</summary>
    private float WayBesideOthers(Vector2 point)
    {
        const float Gap = 8f; // units of the interface
        float way = 0f;
        bool isBefore = true;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud == this)
            {
                isBefore = false;
                continue;
            }

            if (player.hud is not HUD_Singleplayer { interactableTooltip: { IsRead: true } } other)
                continue;
            var between = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(other.promptIsAt) - point;
            float missing = (SizeOfPrompt.X + other.SizeOfPrompt.X) * 0.5f + Gap - MathF.Abs(between.X);
            if (missing > 0f && MathF.Abs(between.Y) < SizeOfPrompt.Y)
                way += missing * 0.5f * (between.X < 0f || between.X == 0f && isBefore ? 1f : -1f);
        }

        return way;
    }

    /// <summary>Where a friend stands before the words, they move to his side. If he only leaps past, they are faint for so long.</summary>
    private float StepOffFriends(Vector2 point)
    {
        const float Gap = 10f, Speed = 900f; // units of the interface, and in a second
        const float Patience = 0.25f, StaysFor = 0.8f; // seconds
        var size = SizeOfPrompt;
        bool isNew = !interactableTooltip!.IsRead;
        float wished = 0f;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud == this || player.creature?.body is not { Object.ActiveInTree: true } body)
                continue;
            var bounds = body.ColliderBounds;
            Vector2 least = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(bounds.Min), most = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(bounds.Max);
            float middle = (least.X + most.X) * 0.5f, apart = (size.X + most.X - least.X) * 0.5f + Gap;
            bool isBefore = MathF.Abs(point.X - middle) < apart && least.Y < point.Y + size.Y && most.Y > point.Y;
            if (isBefore)
                wished = middle - point.X + (offFriends < 0f || offFriends == 0f && point.X < middle ? -apart : apart);
        }

        friendIsThereFor = wished == 0f ? 0f : friendIsThereFor + Clock.Delta;
        if (friendIsThereFor > Patience || isNew && wished != 0f)
            stepsOffTimer.SetNewDuration(StaysFor);
        else
            wished = stepsOffTimer.IsRunning && !isNew ? offFriends : 0f;
        float step = isNew ? float.PositiveInfinity : Speed * Clock.Delta;
        return offFriends = Math.Clamp(wished, offFriends - step, offFriends + step);
    }

    /// <summary>What both lack is said once. What they can do there has the key of each.</summary>
    private bool FriendReadsItAlready(Creature creature, InteractableObject usable)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud == this)
                return false;
            if (player is { creature: { } friend, hud: { interactableTooltip.IsRead: true } hud } && hud.LastInteractableObject == usable)
                return usable.IsRefusedTo(creature) && usable.IsRefusedTo(friend);
        }

        return false;
    }

    /// <summary>In units of the interface.</summary>
    private Vector2 SizeOfPrompt => interactableTooltip!.panel.Size * interactableTooltipShaker.Object.Parent!.LocalScale
        * (IsForCouchCoop ? game.couchCoopHudContainer.Object.LocalScale : Vector2.One);

    /// <summary>What was won there a moment ago is read first.</summary>
    private bool WordsAreAt(Interactable interactable)
    {
        var reach = new Vector2(3.4f, 0.8f); // units, of the longest prompts
        bool isBelowPanel = modifierUIForChest.Object.ActiveInTree || game.offeringPopup.IsActive;
        return !isBelowPanel && !game.floatingTextFactory.IsFree(interactable.TooltipPointPosition, reach);
    }

    /// <summary>Nobody reads between blows, before a foe who could strike him with his next step, or beside a bomb.</summary>
    private bool IsFighting(CreatureBody body)
    {
        const float Near = 4.5f; // units
        if (SeesFoeWithin(Near, body) || game.dungeonRoom.ShotHurtsIn(body.ColliderBounds.Enlarged(Near)))
            KeepFromReading();
        return !fightTimer.IsDone;
    }

    /// <summary>Until the fight pauses, or until he looks into a chest: then he wants to know at once what his next press would take.</summary>
    private void KeepFromReading()
    {
        fightTimer.SetNewDuration(PauseBeforeWords);
        readsInFight = false;
    }

    private static bool SeesFoeWithin(float radius, CreatureBody body)
    {
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.body.Exists() && Vector2.DistanceSquared(foe.body.CenterPointPosition, body.CenterPointPosition) < radius * radius
                && body.CanSeeTransform(foe.body.centerPoint, Check.FrontAndBehind))
            {
                return true;
            }
        }

        return false;
    }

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
        record.GetHealthPercentage <= app.options.quickHeal_showButton_healthPercentageThreshold.IntAmount / 100f && record.CanHealByPotion;
}
