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
            else
            {
                if (owner.instantiatedMainInventoryItem.Exists())
                    speed *= owner.instantiatedMainInventoryItem.MovementSpeedAdjustment;
            }

            if (!record.BelongsToAPlayer && !owner.recordPlayer.Enabled)
                speed *= SpeedFactor_Enemy;
            if (tell is { IsShowing: true })
                speed *= 1f + SpeedGain_Tell * tell.glowTimer.PercentageDoneSmoothStep;
            return speed;
        }
    }

    /// <summary>Another machine knows better where it is.</summary>
    public void BeMovedTo(Vector2 position)
    {
        glider.StayBehind(Object.Position - position);
        Object.Position = position;
    }

    public void SetJumpTrue() => requests.jump = true;

    private readonly Timer turnTimer = new(), placeTimer = new();
    private bool wasAtRest = true, isPlaceTold = true;

    /// <summary>Seconds, while others listen.</summary>
    public float ShortestTurn => BelongsToAPlayer ? Others.ShortestTurn : Others.ShortestTurnOfFoes;

    /// <summary>The record learns where it walks, and other machines with it. A hero who wants to walk and can't stands still for everybody.</summary>
    private void SyncMovementDirection(bool canMove, bool isForced)
    {
        var direction = canMove || !creature.player.Exists() ? pendingMovementDirection : Direction.None;
        if (direction == CreatureStruct.movementDirection)
            TellWhereItIs();
        if (direction == CreatureStruct.movementDirection || Others.Listen && !turnTimer.IsDone)
            return;
        turnTimer.SetNewDuration(ShortestTurn);
        CreatureStruct.movementDirection = direction;
        if (!isForced && creature.IsControlledByDevice)
            Others.Hear(Network.message_setCreatureMovementState, new(creature.NetID, Object.Position, direction));
    }

    /// <summary>
    /// A blow may throw it down a shaft on one machine and not on another, or a friend stop it. So others also hear where it is while it walks or flies on, and
    /// once it stands again.
    /// </summary>
    private void TellWhereItIs()
    {
        const float BetweenWords = 1f, Rests = 0.4f; // seconds

        if (!Others.Listen || !creature.ai.Enabled || !device.HasAIAuthority)
            return;
        bool rests = CreatureStruct.movementDirection == Direction.None && isGrounded && thisRigidbody.Velocity.LengthSquared() < 0.01f;
        if (rests && isPlaceTold)
            return;
        if (rests != wasAtRest)
            placeTimer.SetNewDuration(rests ? Rests : BetweenWords);
        (wasAtRest, isPlaceTold) = (rests, rests && placeTimer.IsDone);
        if (!placeTimer.IsDone)
            return;
        placeTimer.SetNewDuration(BetweenWords);
        Others.Hear(Network.message_setCreatureMovementState, new(creature.NetID, Object.Position, CreatureStruct.movementDirection));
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

    private void TurnTo(Direction direction)
    {
        if (!StillOkayToFlip(OkayToFlip))
            return;
        if (direction == Direction.West)
            flipper.FlipWest(Flipper.Duration);
        else if (direction == Direction.East)
            flipper.FlipEast(Flipper.Duration);
    }

    /// <summary>
    /// A step is set, not pushed: it starts and stops at once and is the same whatever the body weighs.
    /// </summary>
    public void Move(Direction direction, Direction previousDirection)
    {
        bool isWest = direction == Direction.West;
        TurnTo(direction);
        if (SlidesUpOverhang(isWest ? -1f : 1f))
            return;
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

    /// <summary>
    /// In a room that leans, a wall may lean over a hero who leaps up beside it. If he holds towards it, it would take his leap from him, and he would not get out
    /// of a pit.
    /// </summary>
    private bool SlidesUpOverhang(float side)
    {
        const float BesideHead = 0.1f, BelowCrown = 0.2f; // units

        if (!CheckForWalls || CurrentRoomTiltedAngle * side <= 0f || isGrounded || thisRigidbody.Velocity.Y <= 0f)
            return false;
        var own = ColliderBounds;
        return game.HasBlockOnPoint(new Vector2(own.Centre.X + side * (own.Width * 0.5f + BesideHead), own.Max.Y - BelowCrown));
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
            BeMovedTo(position);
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
        if (BelongsToAPlayer)
            ThrowOffEnemiesOnHead(velocity.Y);
        motion.Play("leap");
        if (IsCompletelyVisible(checkUiObstruction: false))
            PlayJumpSound();
        if (requests.jump_receivedFromNetwork)
            requests.jump_receivedFromNetwork = false;
        else
            Others.Hear(Network.message_makeCreatureJump, new(owner.NetID, position, velocity));
    }

    /// <summary>Or they would hold a hero down; thrown straight up, they would come down on him again.</summary>
    private void ThrowOffEnemiesOnHead(float speed)
    {
        const float Aside = 4f; // units per second

        foreach (var collider in AboveHead)
        {
            if (IsEnemyOnHead(collider) && collider.Body is { } other)
                other.Velocity = new Vector2(MathF.CopySign(Aside, other.Object.Position.X - Object.Position.X), speed);
        }
    }

    public void PlayJumpSound() => profile.jumpSoundProfile?.PlaySoundEffect();

    public void PlayFootstepSound()
    {
        if (game.CanPlayMinorSoundEffects)
            (IsStandingOnPuddle ? db.footstepBloodSoundProfile : profile.footstepSoundProfile)?.PlaySoundEffect();
    }
}
