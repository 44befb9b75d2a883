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

    /// <summary>Steps are set and not pushed, so its rigid body only knows how it flies and falls.</summary>
    public Vector2 OwnVelocity => thisRigidbody.Velocity + new Vector2(CreatureStruct.movementDirection switch
    {
        Direction.East => MovementSpeed,
        Direction.West => -MovementSpeed,
        _ => 0f,
    }, 0f);

    /// <summary>How far it gets if it goes on as it does, with nothing in its way.</summary>
    public Vector2 WayWithin(float seconds)
    {
        float fall = isGrounded ? 0f : Physics.Gravity * thisRigidbody.GravityFactor;
        return OwnVelocity * seconds - new Vector2(0f, 0.5f * fall * seconds * seconds);
    }

    /// <summary>Another machine knows better where it is.</summary>
    public void BeMovedTo(Vector2 position)
    {
        glider.StayBehind(Object.Position - position);
        Object.Position = position;
    }

    public void SetJumpTrue() => requests.jump = true;

    private readonly Timer turnTimer = new(), placeTimer = new(), turnInFlightTimer = new();
    private float toldSpeed; // units a second, of its flight
    private bool wasAtRest = true, isPlaceTold = true;
    private Vector2? toldPlace; // null where it has been from the beginning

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
            TellMovement();
    }

    private void TellMovement()
    {
        const float Known = 1f, KnownInFlight = 0.5f; // seconds: so long nobody asks where it is

        toldPlace = Object.Position;
        if (IsZavivu)
        {
            placeTimer.SetNewDuration(KnownInFlight);
            CreatureStruct.SendZavivuRotationToServerIfNeeded();
            return;
        }

        placeTimer.SetNewDuration(Known);
        Others.Hear(Network.message_setCreatureMovementState, new(creature.NetID, Object.Position, CreatureStruct.movementDirection));
    }

    /// <summary>
    /// A blow may throw it down a shaft on one machine and not on another, or a friend stop it. So others also hear where it is while it walks or flies on, and
    /// once it stands again. Nor do they know of all the little steps of whoever waits.
    /// </summary>
    private void TellWhereItIs()
    {
        const float Rests = 0.4f; // seconds
        const float Strays = 0.5f; // units

        if (!Others.Listen || !creature.ai.Enabled || !device.HasAIAuthority)
            return;
        bool rests = CreatureStruct.movementDirection == Direction.None && isGrounded && thisRigidbody.Velocity.LengthSquared() < 0.01f;
        toldPlace ??= Object.Position;
        if (rests && isPlaceTold && Vector2.Distance(Object.Position, toldPlace.Value) < Strays)
            return;
        if (rests && !wasAtRest)
            placeTimer.SetNewDuration(Rests);
        (wasAtRest, isPlaceTold) = (rests, rests && placeTimer.IsDone);
        if (placeTimer.IsDone)
            TellMovement();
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

    /// <summary>Whoever turns, or leaps, and strikes at once strikes where he turns to.</summary>
    public void TakeStance()
    {
        TurnTo(pendingMovementDirection);
        flipper.Finish();
        spinner.StandUp(atOnce: true);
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

        // Behind a raised shield, or casting, it may back away from a wall that it looks at.
        bool isBackingOff = IsFacingWest != isWest && !StillOkayToFlip(OkayToFlip);
        if (CheckForWalls && !isBackingOff && (WallIsBlockingHorizontalMovement() || IsHeldOffTowards(direction)))
            return;

        TakeStep(MovementSpeed * Clock.FrameDelta * (isWest ? -1f : 1f));
    }

    /// <summary>
    /// In a room that leans, a wall may lean over a hero who leaps up beside it. If he holds towards it, to get onto its top, it lets him slide up: else it would take his leap from
    /// him, and he would not get out of a pit.
    /// </summary>
    private bool SlidesUpOverhang(float side)
    {
        const float BesideHead = 0.1f, BelowCrown = 0.2f; // units: more than a step, and no ceiling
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

    private float fallsAt; // units a second, as of the frame before: less than 0

    /// <summary>Needs no ground: tall shafts are climbed by jumping again in the air.</summary>
    public void Jump()
    {
        requests.jump = false;
        leapsOffHead = false; // whoever was heaved off one steers himself again
        hurledTo = null; // and so does whoever was hurled, who may not touch a floor for long
        motion.StopTumbling();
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
                velocity.Y = BaseJumpForce * Spring;
                if (canSpin)
                    spinner.Spin();
                if (record.BelongsToAPlayer && record.ParentDungeonRoomStruct is { } room)
                    record.journal?.RecordEvent_Jumped(room.roomNumber);
                owner.player?.HideWeaponModifierUI();
            }
        }

        TakeOff(position, velocity);
        LeapPastThoseAbove();
    }

    /// <summary>Where the floor throws everything back, foes go into their knees: else they would hop for seconds after each leap, and do nothing else.</summary>
    private void CatchItself()
    {
        const float Left = 0.3f; // of a bounce

        var velocity = thisRigidbody.Velocity;
        if (!BelongsToAPlayer && !profile.IsFlyer && fallsAt < 0f && velocity.Y > 0f && velocity.Y <= -fallsAt)
            thisRigidbody.Velocity = velocity with { Y = velocity.Y * Left };
    }

    /// <summary>Else it would fall faster than in the frame before, also where it turns from rising to falling.</summary>
    internal bool IsHeldUp => thisRigidbody.Velocity.Y > fallsAt - Physics.Gravity * Clock.FrameDelta * 0.5f;

    /// <summary>In one go, as high and far as it needs.</summary>
    internal void Leap(Vector2 velocity) => TakeOff(Object.Position, velocity);

    /// <summary>Not as high as in a leap.</summary>
    internal void Hop(Vector2 velocity)
    {
        fallsAt = 0f; // as in a leap
        heavyFlight = null;
        thisRigidbody.Velocity = velocity;
        TellFlight(Object.Position, velocity);
    }

    /// <summary>It flies past a wall or a hero, and only then to the side: others, who let it fly by themselves, would see it come down where it was.</summary>
    internal void FlyOn(float speed)
    {
        const float Noticeable = 0.5f; // units a second

        var velocity = thisRigidbody.Velocity with { X = speed };
        thisRigidbody.Velocity = velocity;
        if (!Others.Listen || !turnInFlightTimer.IsDone || MathF.Abs(speed - toldSpeed) < Noticeable)
            return;
        TellFlight(Object.Position, velocity);
    }

    /// <summary>Where it meant to.</summary>
    internal void ComeDown()
    {
        ResetXVelocity();
        if (Others.Listen)
            TellMovement();
    }

    private void TellFlight(Vector2 position, Vector2 velocity)
    {
        turnInFlightTimer.SetNewDuration(Others.ShortestTurnOfFoes);
        toldSpeed = velocity.X;
        Others.Hear(Network.message_makeCreatureJump, new(CreatureNetID, position, velocity));
    }

    private void TakeOff(Vector2 position, Vector2 velocity)
    {
        bool isTold = requests.jump_receivedFromNetwork;
        requests.jump_receivedFromNetwork = false;
        fallsAt = 0f; // its own legs throw it up now, not the floor on which it has just come down
        heavyFlight = null;
        thisRigidbody.Velocity = velocity;
        if (isTold && !BelongsToAPlayer && !isGrounded && velocity.Y < BaseJumpForce)
            return; // it only turns aside in its flight
        game.particles["jumpSparks"].Emit(50, position);
        game.EmitDustClouds(position, this);
        motion.PlayUnlessItStrikes("leap");
        if (IsCompletelyVisible(checkUiObstruction: false))
            PlayJumpSound();
        if (!isTold)
            TellFlight(position, velocity);
    }

    public void PlayJumpSound() => profile.jumpSoundProfile?.PlaySoundEffect();

    public void PlayFootstepSound()
    {
        if (game.CanPlayMinorSoundEffects)
            (IsStandingOnPuddle ? db.footstepBloodSoundProfile : profile.footstepSoundProfile)?.PlaySoundEffect();
    }
}
