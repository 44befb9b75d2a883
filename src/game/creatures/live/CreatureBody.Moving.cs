namespace Cindervale;

// Walking and jumping.
public sealed partial class CreatureBody
{
    private const float JumpVelocity_ShieldRaised = 5.17f; // units per second
    private const float JumpVelocity_Minion = 7.52f;
    private const float SpeedFactor_ShieldRaised = 0.5f;
    private const float SpeedFactor_Enemy = 0.55f; // players outrun everybody
    private const float SpeedGain_Tell = 0.425f; // whoever is about to strike comes on faster

    public bool CheckForWalls => BelongsToAPlayer;

    /// <summary>A minion looks where its master wants.</summary>
    public bool OkayToFlip => !creature.IsMinion;

    /// <summary>Units per second.</summary>
    public float MovementSpeed
    {
        get
        {
            var (owner, record) = (creature, creature.creatureStruct);
            if (record.movementSpeedOverride > 0f)
                return record.movementSpeedOverride;
            float speed = movementSpeedRank.movementSpeed * BaseMovementSpeed * record.AlterantTracker.MovementSpeed;
            if (owner.ShieldIsRaised)
            {
                speed *= SpeedFactor_ShieldRaised;
            }
            else if (owner.instantiatedMainInventoryItem.Exists())
            {
                speed *= owner.instantiatedMainInventoryItem.MovementSpeedAdjustment;
            }

            if (record.IsEnemyOrMinion && !owner.recordPlayer.Enabled)
                speed *= SpeedFactor_Enemy;
            if (tell is { IsShowing: true })
                speed *= 1f + SpeedGain_Tell * tell.glowTimer.PercentageDoneSmoothStep;
            return speed;
        }
    }

    private float walkingSpeed;

    /// <summary>Units per second, with its steps, of which the solver knows nothing: what hangs or grows in its way goes along.</summary>
    public Vector2 PassingVelocity => thisRigidbody.Velocity.PlusX(walkingSpeed);

    public void SetJumpTrue() => requests.jump = true;

    private readonly Timer untilNextWord = new();
    [Own] private bool owesWord;

    /// <summary>
    /// Seconds. The captain's machine speaks for a whole crowd that may tremble below somebody whom it can't reach, and the server lets go of whoever says
    /// too much.
    /// </summary>
    public float PauseBetweenTurnsTold => BelongsToAPlayer ? 0f : 0.1f;

    /// <summary>The record learns where it walks, and other machines with it; of several changes in a moment, these only hear the last.</summary>
    private void SyncMovementDirection(bool forceMovement)
    {
        if (pendingMovementDirection != CreatureStruct.movementDirection)
        {
            CreatureStruct.movementDirection = pendingMovementDirection;
            owesWord = !forceMovement && creature.IsControlledByDevice;
        }

        if (!owesWord || !untilNextWord.IsDone)
            return;
        owesWord = false;
        untilNextWord.SetNewDuration(PauseBetweenTurnsTold);
        Others.Hear(Network.message_setCreatureMovementState, new(creature.NetID, Object.Position, pendingMovementDirection));
    }

    public bool StillOkayToFlip(bool okayToFlip)
    {
        if (!okayToFlip || creature.ShieldIsRaised)
            return false;
        return !creature.instantiatedMainInventoryItem.Exists() || creature.instantiatedMainInventoryItem.CreatureCanFlip;
    }

    public void ResetXVelocity()
    {
        var velocity = thisRigidbody.Velocity;
        if (velocity.X != 0f)
            thisRigidbody.Velocity = velocity with { X = 0f };
    }

    /// <summary>
    /// A step is set, not pushed: it starts and stops at once and is the same whatever the body weighs.
    /// </summary>
    public void Move(Direction direction, Direction previousDirection)
    {
        bool isWest = direction == Direction.West;
        if (StillOkayToFlip(OkayToFlip))
        {
            if (isWest)
                flipper.FlipWest(Flipper.Duration);
            else
                flipper.FlipEast(Flipper.Duration);
        }

        ResetXVelocity();
        bool shieldIsRaised = creature!.ShieldIsRaised;
        if (waddler != null && (!shieldIsRaised || isGrounded || IsAboutToBeGrounded))
            waddler.StartWaddling(direction, playFootstepSoundImmediately: direction != previousDirection);

        // Behind a raised shield it may back away from a wall that it looks at.
        bool isBackingOff = shieldIsRaised && IsFacingWest != isWest;
        if (CheckForWalls && !isBackingOff && WallIsBlockingHorizontalMovement())
            return;

        TakeStep(MovementSpeed * Clock.FrameDelta * (isWest ? -1f : 1f));
    }

    /// <summary>As far as no rock is in the way.</summary>
    private void TakeStep(float step)
    {
        var bounds = ColliderBounds;
        var foot = new Vector2(bounds.Centre.X + step, bounds.Min.Y);
        float halfWidth = bounds.Width * 0.5f;
        float height = halfWidth;
        float tilt = isGrounded ? CurrentRoomTiltedAngle : 0f;
        if (tilt != 0f)
            height += RoomTilt.TiltedHeight(foot, foot + new Vector2(step, 0f), tilt) - bounds.Min.Y;
        if (game.HasBlockOnPoint(foot + new Vector2(-halfWidth, height)) || game.HasBlockOnPoint(foot + new Vector2(halfWidth, height)))
            return;
        var position = Object.Position;
        Object.Position3 = new Vector3(position + RoomTilt.TiltAboutRoom(new Vector2(step, 0f), tilt), 0f);
        walkingSpeed = step / Clock.FrameDelta;
    }

    public bool WallIsBlockingHorizontalMovement()
    {
        var point = (flipper.IsFlipping ? shieldPointBack : shieldPointFront).Position;
        point.X += IsFacingWest ? -0.05f : 0.05f;
        return Physics.LineCast(point, point with { Y = eyePoint.Position.Y }, Layer.Block_Bitmask).Any;
    }

    /// <summary>Needs no ground: tall shafts are climbed by jumping again in the air.</summary>
    public void Jump()
    {
        requests.jump = false;
        var (owner, record) = (creature, creature.creatureStruct);
        bool canSpin = record.BelongsToAPlayer && (!owner.instantiatedMainInventoryItem.Exists() || owner.instantiatedMainInventoryItem.CreatureCanSpin);
        Vector2 position, velocity;
        if (requests.jump_receivedFromNetwork)
        {
            position = requests.jump_receivedFromNetwork_worldPosition;
            Object.Position = position;
            velocity = requests.jump_receivedFromNetwork_velocity;
            if (canSpin && !owner.ShieldIsRaised)
                spinner.Spin();
        }
        else
        {
            position = Object.Position;
            velocity = thisRigidbody.Velocity;
            if (owner.ShieldIsRaised)
            {
                velocity.Y = JumpVelocity_ShieldRaised;
            }
            else if (owner.IsMinion)
            {
                velocity.Y = JumpVelocity_Minion;
            }
            else
            {
                velocity.Y = BaseJumpForce;
                if (canSpin)
                    spinner.Spin();
                if (record.BelongsToAPlayer && record.ParentDungeonRoomStruct is { } room)
                    record.journal?.RecordEvent_Jumped(room.roomNumber);
                owner.player?.HideWeaponModifierUI();
            }
        }

        game.particles["jumpSparks"].Emit(50, position);
        game.EmitDustClouds(position, this);
        thisRigidbody.Velocity = velocity;
        motion.Play("leap");
        if (IsCompletelyVisible(checkUiObstruction: false))
            PlayJumpSound();
        if (requests.jump_receivedFromNetwork)
            requests.jump_receivedFromNetwork = false;
        else
            Others.Hear(Network.message_makeCreatureJump, new(owner.NetID, position, velocity));
    }

    public void PlayJumpSound() => profile.jumpSoundProfile?.PlaySoundEffect();

    public void PlayFootstepSound()
    {
        if (game.CanPlayMinorSoundEffects)
            (IsStandingOnPuddle ? db.footstepBloodSoundProfile : profile.footstepSoundProfile)?.PlaySoundEffect();
    }
}
