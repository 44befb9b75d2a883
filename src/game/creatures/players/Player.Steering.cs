/*
 * Turns what a player presses into the deeds of his creature. SteerCreature runs the steps in
 * order: inventory, weapon wheel and number keys may each end the frame, then come shield,
 * fighting, walking and interacting. Shield and attack share a flag that makes a held attack wait
 * for a new press after the shield was lowered. Weapon changes go through Equip, whether they come
 * from the wheel of the mouse, the step keys or the number keys. Jumping has a timer of its own
 * for a key that stays held.
 */
namespace Cindervale;

// How a player leads the creature: presses become requests to its body, which answers them later in the same frame.
public sealed partial class Player
{
    // Seconds from one jump to the next while jump is held.
    private const float HoldToJumpInterval = 0.33f;
    /// <summary>
    /// Shorter than the other, 0.66 * 0.33, so held jumps follow each other faster behind a shield.
    /// </summary>
    private const float HoldToJumpInterval_ShieldRaised = 0.2178f;

    private readonly Timer holdToJumpTimer = new();
    [Own] private WheelNotches wheelThroughWeapons;

    /// <summary>Whoever lowers the shield with attack still held from before does not strike at once.</summary>
    [Own] public bool holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered;

    [Own] public WeaponInfoToggler? weaponInfoToggler;

    /// <summary>Whoever begins something else has read enough about the weapon.</summary>
    public void HideWeaponModifierUI()
    {
        // Only on a shared screen; elsewhere the info stays as it is.
        if (game.IsCouchCoop)
            hud?.HideWeaponInfo();
    }

    /// <summary>
    /// True wherever in the stack the state lies, not only on top.
    /// </summary>
    public bool IsRevivingACreature => creature is { } hero && hero.StateStackContains(CreatureStateID.RevivingCreature);

    private void SteerCreature(Creature hero, CreatureBody body)
    {
        // Without a game state nothing is steered, either. An open wheel is closed at once, since
        // no later step would close it while he can't act.
        if (game.GameState is not { allowPlayerCreatureInput: true } state || hero.IsIncapacitated || !hero.IsAlive)
        {
            if (hero.HasWeaponWheel2)
                hero.WeaponWheel2.HideWeaponWheel(hideImmediately: true);
            return;
        }

        // Ends the frame even if the inventory may not open in this state.
        if (toggleInventoryMenu.isDown || hud is { PortraitIsTouched: true })
        {
            if (state.playerCanOpenCreatureInventory)
                canvasMenu.ShowInventoryOf(this);
            return;
        }

        // The wheel is asked first; while it takes the input, the number keys are not even read.
        if (UsesWeaponWheel(hero) || IsUsingKeyboard && PressesNumberKey(hero))
            return;
        var shield = hero.CurrentShield;
        // Has to come before the next check: a shield raised in this frame already stops the
        // attack, and one lowered in this frame already allows it.
        if (shield != null)
            HoldShield(hero, shield);
        if (shield is not { IsRaised: true } && hero.CanUseItems)
            Fight(hero, body);
        // Outside the check above, so he can walk and jump behind a raised shield.
        Walk(body);
        if (interact.isDown)
            body.requests.interact = true;
    }

    /// <summary>True if the wheel, or the words about the weapon, took the input.</summary>
    private bool UsesWeaponWheel(Creature hero)
    {
        if (hero.WeaponWheelIsShowing)
        {
            var wheel = hero.WeaponWheel2;
            // A wheel that is shown but not navigated leaves the input to the hero.
            if (!wheel.IsBeingNavigated)
                return false;
            // The frame of the release still counts as the wheel's, so no attack slips out with
            // it.
            if (!showItemGrid.isHeld)
            {
                wheel.HideWeaponWheel(hideImmediately: false);
                TellWhetherHeWalks(hero, walks: true);
            }
            else if (game.IsCouchCoop && weaponInfo_toggle.isDown)
            {
                hud?.ToggleWeaponInfo();
            }
            else
            {
                wheel.ProcessWeaponWheelInput(this);
            }

            return true;
        }

        if (showItemGrid.isHeld && hero.WeaponWheel2.CanBeShown)
        {
            // A finger on this button may lie near the combat buttons; their held states are
            // cleared so that none stays pressed under the wheel.
            if (showItemGrid.touchArea is { IsHeld: true })
            {
                InputPreventer.PreventInput();
                game.creatureTouchAreas.CombatButtons.ResetIsHeldStates();
            }

            // HoldShield is not reached while the wheel has the input, so the shield would
            // otherwise stay up.
            if (hero.CurrentShield is { } shield)
                Lower(shield);
            TellWhetherHeWalks(hero, walks: false);
            // A direction that was held before the wheel opened should not move the choice at
            // once.
            itemGridUp.ResetStates();
            itemGridDown.ResetStates();
            itemGridLeft.ResetStates();
            itemGridRight.ResetStates();
            hero.WeaponWheel2.ShowWeaponWheel();
            return true;
        }

        bool isTouched = hud is { WeaponInfoIsTouched: true };
        if (!weaponInfo_toggle.isDown && !isTouched)
            return false;
        hud?.ToggleWeaponInfo();
        // InputPreventer is shared by all players. With several at one screen, a key press
        // therefore leaves it alone, and only a touch turns it on.
        if (isTouched || game.TotalHumanPlayers == 1)
            InputPreventer.PreventInput();
        return true;
    }

    /// <summary>Whoever chooses a weapon on his way stands still on the other machines, too, and then walks on.</summary>
    private static void TellWhetherHeWalks(Creature hero, bool walks)
    {
        // Reads what he was last doing: if he walked west, opening the wheel sends None and
        // closing it sends West. If he stood, nothing is sent.
        var direction = hero.creatureStruct.movementDirection;
        if (direction != Direction.None)
            Others.Hear(Network.message_setCreatureMovementState, new(hero.NetID, hero.body!.Object.Position, walks ? direction : Direction.None));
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
        // A state that forbids shields lowers it even while the key is held.
        if (raiseShield.isHeld && hero.CurrentState is { canUseShield: true })
            shield.Raise(out hasChanged);
        else
            hasChanged = Lower(shield);
        // Raise and Lower are called in each frame; only a real change counts as using the shield.
        if (hasChanged)
            weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.UsedShield);
    }

    private bool Lower(Shield shield)
    {
        shield.Lower(out bool hasChanged);
        // Only at the moment of lowering. Clearing it in each frame without a shield would stop a
        // held attack from ever repeating.
        if (hasChanged)
            holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        return hasChanged;
    }

    private void Fight(Creature hero, CreatureBody body)
    {
        // Positive notches step back, negative ones forward. Only the sign counts: 3 notches in
        // one frame still change the weapon once.
        int notches = IsUsingKeyboard && app.options.mouseWheel_weaponQuickSwap.IsEnabled ? wheelThroughWeapons.Take() : 0;
        if (equipPreviousItem.isDown || notches > 0)
            StepThroughWeapons(hero, by: -1);
        if (equipNextItem.isDown || notches < 0)
            StepThroughWeapons(hero, by: 1);

        // Comes before AttacksWhileHeld, which reads the flag. Only a fresh press sets the LEGIT
        // request; a held key can set attackIsDown but not this one.
        if (attack.isDown)
            body.requests.attackIsDown_LEGIT = holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = true;
        // When the hold option does not apply, a fresh press still attacks through the branch
        // below.
        if (attack.isHeld && AttacksWhileHeld(body))
            body.requests.attackIsDown_forHoldToAttackOption = body.requests.attackIsDown = true;
        else if (attack.isDown)
            body.requests.attackIsDown = true;
        if (body.requests.attackIsDown)
            weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.Attacked);
        // Only adds to the requests: one that is already set is not cleared by a key that is up.
        body.requests.attackIsHeld |= attack.isHeld;
        body.requests.quickHealIsDown |= quickHeal.isDown;
    }

    /// <summary>
    /// All four must hold: the option is on, attack was pressed since the shield came down, the
    /// body is ready for another blow, and it is not waiting for the key to fly.
    /// </summary>
    private bool AttacksWhileHeld(CreatureBody body) =>
        app.options.holdToAttack.IsEnabled && holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered && body.CanAttackAgainForAttackIsHeld
            && !body.WaitsForKeyToFly;

    /// <summary>
    /// Only the sign of by matters; it never skips a weapon.
    /// </summary>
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

    /// <summary>
    /// Null for an empty hand, and for anything held that is not a weapon.
    /// </summary>
    private static WeaponStruct? HeldBy(Creature hero) => hero.CurrentWeapon?.itemStruct as WeaponStruct;

    /// <summary>What is in the hand already stays there.</summary>
    private static void Equip(Creature hero, WeaponStruct? weapon)
    {
        // Null is let through without harm, so callers may pass on a search that found nothing.
        if (weapon != null && HeldBy(hero) != weapon)
            hero.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
    }

    private void Walk(CreatureBody body)
    {
        // Both keys or neither mean standing still, so west and east cancel each other out.
        body.pendingMovementDirection = moveWest.isHeld == moveEast.isHeld ? Direction.None : moveWest.isHeld ? Direction.West : Direction.East;
        bool jumpsWhileHeld = app.options.holdToJump.IsEnabled;
        // A fresh press jumps whatever the timer says; only a held key needs the option and has to
        // wait.
        if (jump.isDown)
            weaponInfoToggler?.ToggleInfoForSingleplayerIfNeeded(CombatAction.Jumped);
        else if (!jump.isHeld || !jumpsWhileHeld || !holdToJumpTimer.IsDone)
            return;
        body.SetJumpTrue();
        // Also after a fresh press, so the first repeat comes a full interval later: at 0.33
        // seconds, then about every 0.33 without a shield.
        if (jumpsWhileHeld)
            ResetHoldToJumpTimer();
    }

    /// <summary>
    /// The interval is chosen when the timer starts; raising the shield afterwards does not shorten
    /// the one that runs.
    /// </summary>
    public void ResetHoldToJumpTimer() =>
        holdToJumpTimer.SetNewDuration(creature is { ShieldIsRaised: true } ? HoldToJumpInterval_ShieldRaised : HoldToJumpInterval);

    /// <summary>Forgets where the creature was told to walk.</summary>
    public void StopMoving()
    {
        // Clears only the wish to walk; the body's velocity is not touched here.
        if (creature is { body: { } body } && body.Exists())
            body.pendingMovementDirection = Direction.None;
    }
}
