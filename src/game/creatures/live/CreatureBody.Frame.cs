/*
 * Runs a creature's body once per frame. Frame refreshes ground contact, debuffs and the potion
 * ticker, lets Act move a living and capable creature, then handles landing, treasure, healing and
 * interactables. An early return skips the steps after it, so their order decides what a paused,
 * dead or incapacitated creature still does. Late closes the frame and clears what holds for one
 * frame only, so requests must be set before Frame reads them.
 */
namespace Cindervale;

// The order of a creature's frame.
public sealed partial class CreatureBody
{
    private const float EliteRange = 8f;

    /// <summary>What the player's action button would use now.</summary>
    [Own] public Interactable? currentInteractable;

    public override void Frame()
    {
        var (owner, record) = (creature, creature.creatureStruct);
        walkingSpeed = 0f;
        if (Clock.Scale <= 0f || !game.dungeonRoomTransitioner.CreaturesCanMove)
        {
            // Late has cleared this flag. Left false through a pause, it would make a standing
            // creature land again once movement resumes.
            isGrounded = IsGrounded;
            return;
        }

        if (record.BelongsToAPlayer)
            CheckForNearbyElites(owner, record);
        if (!record.UpdateDebuffs())
            return;
        // Read after the debuffs have run and kept for the whole frame: a change during Act does
        // not alter which steps below still run.
        bool isIncapacitated = owner.IsIncapacitated;
        bool isAlive = record.IsAlive;
        if (isAlive)
            isGrounded = IsGrounded;
        record.healthPotionTicker.UpdateHealthPotionTicker(record);

        if (!isAlive || isIncapacitated)
        {
            neckRotator?.MakeNeckLookDown();
            SyncMovementDirection(forceMovement: false);
        }
        else if (!Act(owner, record))
        {
            return;
        }

        if (!isAlive)
            return;
        if (isGrounded && !wasGroundedPreviousFrame && game.CanPlayMinorSoundEffects)
            Land(record);
        if (owner.player.Exists())
            PickUpTreasure(owner);
        // An incapacitated creature still lands and picks up treasure, but it neither heals nor
        // uses anything.
        if (isIncapacitated)
            return;
        if (requests.quickHealIsDown)
            record.ConsumeBestAvailableVessel();
        if (owner.CanUseInteractables)
            UseInteractables(owner, record);
    }

    /// <summary>Uses what it holds, walks, jumps, as far as its state allows. False if it has no state.</summary>
    private bool Act(Creature owner, CreatureStruct record)
    {
        // A temporary item takes precedence: while it exists, the main one gets no update. Both
        // come before the state is looked at.
        if (owner.instantiatedTemporaryItem.Exists())
            owner.instantiatedTemporaryItem.OnCreatureBodyUpdate(this);
        else if (owner.instantiatedMainInventoryItem.Exists())
            owner.instantiatedMainInventoryItem.OnUpdate();

        if (owner.CurrentState is not { } state)
            return false;
        if (state.forceMovement || state.canMove)
        {
            if (state.forceMovement)
                pendingMovementDirection = state.forceMovementDirection;
            // Taken before the sync, which may change the record's direction, so that Move gets
            // the old one and the new one.
            var previousDirection = record.movementDirection;
            SyncMovementDirection(state.forceMovement);
            if (record.movementDirection is Direction.East or Direction.West)
                Move(record.movementDirection, previousDirection);
        }
        else
        {
            SyncMovementDirection(forceMovement: false);
        }

        if (requests.jump && (state.canJump || state.canStillUseScythe))
            Jump();
        return true;
    }

    private void Land(CreatureStruct record)
    {
        game.EmitDustClouds(Object.Position, this);
        motion.Play("landing");
        if (record.BelongsToAPlayer)
            PlayFootstepSound();

        record.AlterantTracker.OnLanded();
        if (bodyLandingLerper == null || neckLandingLerper == null || landingLerperUpdater == null)
            return;
        bodyLandingLerper.timer.SetNewDuration(bodyLandingLerper.duration);
        neckLandingLerper.timer.SetNewDuration(neckLandingLerper.duration);
        landingLerperUpdater.Enabled = true;
        // Run by hand once both timers have their durations, so the landing shows in this frame
        // already.
        landingLerperUpdater.Frame();
    }

    private void CheckForNearbyElites(Creature owner, CreatureStruct record)
    {
        bool isNear = false;
        foreach (var collider in Physics.InCircle(centerPoint.Position, EliteRange, Layer.Creature_Bitmask))
            isNear |= collider.Creature is { IsElite: true };
        // The tracker hears of changes only. If two elites are within 8 units and one leaves,
        // isNear stays true and nothing is told.
        if (isNear == record.eliteIsNearby)
            return;
        record.eliteIsNearby = isNear;
        if (isNear)
            record.AlterantTracker.OnEliteBecameNear(owner);
        else
            record.AlterantTracker.OnEliteIsNoLongerNear(owner);
    }

    private void PickUpTreasure(Creature owner)
    {
        foreach (var collider in Physics.InCircle(centerPoint.Position, FloatConsts.TreasureRadius, Layer.Gib_Treasure_Bitmask))
        {
            if (collider.Object.GetAbove<Gib>() is { } gib && gib.Object.ActiveInTree
                && gib.CanBeCollectedByCreature(owner, CreatureCollectionMethod.InstantAoe))
            {
                gib.OnCollectedByCreature(owner);
            }
        }
    }

    private void UseInteractables(Creature owner, CreatureStruct record)
    {
        byte best = 0;
        foreach (var collider in Physics.AtPoint(centerPoint.Position, Layer.Interactable_Bitmask))
        {
            if (collider.Object.Get<Interactable>() is not { } interactable || !interactable.interactableObject.CanInteractWith(record))
                continue;
            byte priority = interactable.GetPriorityAmount(this);
            // The highest priority wins, and a tie keeps the earlier one. With 0, 2, 2 the first
            // is taken because nothing is chosen yet, the second replaces it, and the third loses.
            if (currentInteractable != null && priority <= best)
                continue;
            (currentInteractable, best) = (interactable, priority);
            if (priority == Interactable.HighestPriority)
                break;
        }

        if (requests.interact && currentInteractable != null)
            currentInteractable.OnCreaturePressedActionToInteract(owner);
    }

    public override void Late()
    {
        // Must be stored before the reset below, or every frame on the ground would count as a
        // landing.
        wasGroundedPreviousFrame = isGrounded;
        isGrounded = false;
        checkedForStandingOnPuddleThisFrame = false;
        puddleBeingStoodOn = null;
        requests = default;
        currentInteractable = null;
    }

    public void OnThrewTemporaryItem()
    {
        attackAgain = false;
        requests.ForgetAttack();
    }

    /// <summary>Whoever lies on the floor wants nothing.</summary>
    internal void ForgetRequests()
    {
        // Late clears the requests only. The direction and the attack flags outlive a frame, so
        // they have to be dropped here.
        pendingMovementDirection = Direction.None;
        attackAgain = network_attackIsHeld = false;
        requests = default;
    }
}
