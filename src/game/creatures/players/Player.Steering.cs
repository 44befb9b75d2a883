namespace Cindervale;

// How a player leads the creature: presses become requests to its body, which answers them later in the same frame.
public sealed partial class Player
{
    // Seconds from one jump to the next while jump is held.
    private const float HoldToJumpInterval = 0.33f;
    private const float HoldToJumpInterval_ShieldRaised = 0.2178f;

    // Seconds in which a press still counts that came a little too early: fingers let go of the shield and strike at the same moment, and never quite do. Nor does
    // anybody shoot exactly when his next arrow is ready, or throw exactly when his boomerang is back. It is as long as a hero flinches: whoever strikes back in the
    // moment in which he is struck means it.
    private const float EarlyPressCounts = 0.16f;

    private readonly Timer holdToJumpTimer = new();
    private readonly Timer earlyAttack = new(), earlyJump = new();
    [Own] private WheelNotches wheelThroughWeapons;

    /// <summary>Whoever lowers the shield with attack still held from before does not strike at once.</summary>
    [Own] public bool holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered;

    [Own] public WeaponInfoToggler? weaponInfoToggler;

    /// <summary>Whoever begins something else has read enough about the weapon.</summary>
    public void HideWeaponModifierUI()
    {
        if (game.IsCouchCoop)
            hud?.HideWeaponInfo();
    }

    public bool IsRevivingACreature => creature is { } hero && hero.StateStackContains(CreatureStateID.RevivingCreature);

    private void SteerCreature(Creature hero, CreatureBody body)
    {
        if (game.GameState is not { allowPlayerCreatureInput: true } state || hero.IsIncapacitated || !hero.IsAlive)
        {
            if (hero.HasWeaponWheel2)
                hero.WeaponWheel2.HideWeaponWheel(hideImmediately: true);
            if (hero is not { IsAlive: true, IsAffectedByStunDebuff: true })
                return;
            body.motion.TryInVain((moveEast.isHeld ? 1f : 0f) - (moveWest.isHeld ? 1f : 0f), toHide: raiseShield.isHeld, toStrike: attack.isDown);
            if (PressesSomething)
                body.StruggleWithStars();
            RememberUntilHeComesTo(attack, earlyAttack);
            RememberUntilHeComesTo(jump, earlyJump);
            return;
        }

        if (toggleInventoryMenu.isDown || hud is { PortraitIsTouched: true })
        {
            if (state.playerCanOpenCreatureInventory)
                canvasMenu.ShowInventoryOf(this);
            return;
        }

        if (UsesWeaponWheel(hero) || IsUsingKeyboard && PressesNumberKey(hero))
            return;
        var shield = hero.CurrentShield;
        if (shield != null)
            HoldShield(hero, shield);
        if (shield is not { IsRaised: true } && hero.CanUseItems)
            Fight(hero, body);
        else if (attack.isDown)
            earlyAttack.SetNewDuration(EarlyPressCounts);
        else if (quickHeal.isDown && hero.ShieldIsRaised)
            game.ShowMiniWarning("Potion_BehindShield");
        Walk(body);
        if (interact.isDown)
            body.requests.interact = true;
    }

    /// <summary>What he has pressed just before, or holds since then, he does at once.</summary>
    private static void RememberUntilHeComesTo(InputAction action, Timer early)
    {
        if (action.isDown || action.isHeld && early.IsRunning)
            early.SetNewDuration(EarlyPressCounts);
    }

    private bool PressesSomething => attack.isDown || raiseShield.isDown || jump.isDown || moveWest.isDown || moveEast.isDown || quickHeal.isDown || interact.isDown;

    /// <summary>True if the wheel, or the words about the weapon, took the input.</summary>
    private bool UsesWeaponWheel(Creature hero)
    {
        if (hero.WeaponWheelIsShowing)
        {
            var wheel = hero.WeaponWheel2;
            if (!wheel.IsBeingNavigated)
                return false;
            if (!showItemGrid.isHeld)
                wheel.HideWeaponWheel(hideImmediately: false);
            else if (game.IsCouchCoop && weaponInfo_toggle.isDown)
                hud?.ToggleWeaponInfo();
            else
                wheel.ProcessWeaponWheelInput(this);
            return true;
        }

        if (showItemGrid.isHeld && hero.WeaponWheel2.CanBeShown)
        {
            hero.CurrentShield?.Lower();
            itemGridUp.ResetStates();
            itemGridDown.ResetStates();
            itemGridLeft.ResetStates();
            itemGridRight.ResetStates();
            hero.WeaponWheel2.ShowWeaponWheel();
            return true;
        }

        if (!weaponInfo_toggle.isDown && hud is not { WeaponInfoIsTouched: true })
            return false;
        hud?.ToggleWeaponInfo();
        if (game.TotalHumanPlayers == 1)
            InputPreventer.PreventInput();
        return true;
    }

    /// <summary>Where he wants to go among the slots of weapons, in this frame; again and again while he holds a key.</summary>
    public SlotDirection ItemGridDirections =>
        (itemGridUp.IsDownOrHeldRepeatThisFrame ? SlotDirection.Up : SlotDirection.None) |
        (itemGridDown.IsDownOrHeldRepeatThisFrame ? SlotDirection.Down : SlotDirection.None) |
        (itemGridLeft.IsDownOrHeldRepeatThisFrame ? SlotDirection.Left : SlotDirection.None) |
        (itemGridRight.IsDownOrHeldRepeatThisFrame ? SlotDirection.Right : SlotDirection.None);

    private void HoldShield(Creature hero, Shield shield)
    {
        bool hasChanged;
        if (raiseShield.isHeld && hero.CurrentState is { canUseShield: true })
        {
            shield.Raise(out hasChanged);
        }
        else
        {
            shield.Lower(out hasChanged);
            if (hasChanged)
                holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        }

        if (!hasChanged)
            return;
        weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.UsedShield);
    }

    private void Fight(Creature hero, CreatureBody body)
    {
        int notches = IsUsingKeyboard && app.options.mouseWheel_weaponQuickSwap.IsEnabled ? wheelThroughWeapons.Take() : 0;
        if (equipPreviousItem.isDown || notches > 0)
            StepThroughWeapons(hero, by: -1);
        if (equipNextItem.isDown || notches < 0)
            StepThroughWeapons(hero, by: 1);

        bool isTooEarly = hero.CurrentWeapon is RangedWeapon { IsReady: false };
        bool isPressed = attack.isDown || earlyAttack.IsRunning && !isTooEarly;
        if (!isTooEarly)
            earlyAttack.Reset();
        else if (attack.isDown)
            earlyAttack.SetNewDuration(EarlyPressCounts);
        if (isPressed)
            body.requests.attackIsDown_LEGIT = holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = true;
        if (attack.isHeld && AttacksWhileHeld(body))
            body.requests.attackIsDown_forHoldToAttackOption = body.requests.attackIsDown = true;
        else if (isPressed)
            body.requests.attackIsDown = true;
        if (body.requests.attackIsDown)
            weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.Attacked);
        body.requests.attackIsHeld |= attack.isHeld;
        body.requests.quickHealIsDown |= quickHeal.isDown;
    }

    private bool AttacksWhileHeld(CreatureBody body) =>
        app.options.holdToAttack.IsEnabled && holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered && body.CanAttackAgainForAttackIsHeld
            && !body.WaitsForKeyToFly;

    private void StepThroughWeapons(Creature hero, int by)
    {
        var record = hero.creatureStruct;
        var (inventory, database) = (record.inventoryStruct, record.parentNetIDDatabase);
        var held = HeldBy(hero);
        var next = by < 0
            ? inventory.GetPreviousWeaponStructFromWeaponStruct(held, database, this)
            : inventory.GetNextWeaponStructFromWeaponStruct(held, database, this);
        Equip(hero, next ?? inventory.GetFirstWeaponStructFromLoadout(database, playerStruct)); // junk, and what found no slot, has no neighbours
    }

    private static WeaponStruct? HeldBy(Creature hero) => hero.CurrentWeapon?.itemStruct as WeaponStruct;

    /// <summary>What is in the hand already stays there.</summary>
    private static void Equip(Creature hero, WeaponStruct? weapon)
    {
        if (weapon != null && HeldBy(hero) != weapon)
            hero.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
    }

    private void Walk(CreatureBody body)
    {
        body.pendingMovementDirection = moveWest.isHeld == moveEast.isHeld ? Direction.None : moveWest.isHeld ? Direction.West : Direction.East;
        if (body.pendingMovementDirection != Direction.None)
            body.talkPartner = null;
        bool jumpsWhileHeld = app.options.holdToJump.IsEnabled, isPressed = jump.isDown || earlyJump.IsRunning;
        earlyJump.Reset();
        if (isPressed)
            weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.Jumped);
        else if (!jump.isHeld || !jumpsWhileHeld || !holdToJumpTimer.IsDone)
            return;
        body.SetJumpTrue();
        if (jumpsWhileHeld)
            ResetHoldToJumpTimer();
    }

    public void ResetHoldToJumpTimer() =>
        holdToJumpTimer.SetNewDuration(creature is { ShieldIsRaised: true } ? HoldToJumpInterval_ShieldRaised : HoldToJumpInterval);

    /// <summary>Forgets where the creature was told to walk.</summary>
    public void StopMoving()
    {
        if (creature is { body: { } body } && body.Exists())
            body.pendingMovementDirection = Direction.None;
    }
}
