/*
 * Runs a state machine that takes one decision per frame. Frame calls OnUpdate, which clears the
 * last movement request and hands over to the current state's code; that may write new requests or
 * switch the state, and Late then calls GiveUpIfStuck. A patrol that sees an enemy calls Exclaim,
 * and Exclaiming ends in BeginPursuing; a patrol that meets an obstacle passes through three
 * turning states and ends in BeginPatrollingOrFollowing, which picks the resting state. A blow
 * forces an extra decision through OnCreatureReceivedDamage.
 */
namespace Cindervale;

/// <summary>
/// The will of a creature that nobody plays. It never moves the body itself: it writes the same requests as a player does, and turns it. This part holds
/// the order of one decision; each kind of behaviour has a file of its own.
/// </summary>
public sealed partial class CreatureAI : CinderBehaviour
{
    // Seconds.
    private const float ShortestPauseBeforeTurning = 0.5f;
    private const float LongestPauseBeforeTurning = 0.7f;
    private const float PauseAfterTurningDuration = 0.4f;
    private const float ExclaimDuration = 0.5f;
    private const float ExclaimDuration_WithTell = 0.4f; // the tell gives warning enough

    private const float KittenStopsForPlayers = 1.25f; // units

    public Creature creature = null!;
    public NearbyEnemyExclaimer nearbyEnemyExclaimer = null!;

    [Own] public CreatureAIState state;

    /// <summary>Its next leap ends behind its victim; changes with each stroke.</summary>
    [Own] public bool teleportBehindPlayerWithKatana;

    /// <summary>Somebody who was put to wait for the players has noticed them.</summary>
    [Own] public bool hasSeenEnemy;

    private readonly Timer exclaimTimer = new();
    /// <summary>
    /// Shared by the three turning states, so each of them has to set it anew when it begins; Turn
    /// does both in one step.
    /// </summary>
    private readonly Timer turningTimer = new();

    /// <summary>
    /// Throws if there is no body: OnUpdate checks for one before it or any state's code reads
    /// this.
    /// </summary>
    private CreatureBody Body => creature.body!;
    private Weapon? Weapon => creature.CurrentWeapon;
    private Vector2 Centre => Body.CenterPointPosition;
    private static SeedFactory Chance => game.seedFactory_generic;

    /// <summary>
    /// OnUpdate has no case for this state, so he stands there without a movement request until
    /// something sets another one.
    /// </summary>
    public bool HasReachedDestination => state == CreatureAIState.FINISHED_ReachedSpecificPoint;

    /// <summary>In an online run, creatures think on one machine only.</summary>
    public static bool ShouldBeEnabledForCreature(Creature creature, bool allowAI) =>
        allowAI && creature is { body: { } body, Template.usesAI: true } && body.Exists() && !body.IsBoss && device.HasAIAuthority;

    public override void OnCreated() => restTimer.SetNewDuration(0.01f);

    public override void Frame() => OnUpdate(respondingToNearbyCreatureExclaimer: false);

    /// <summary>One decision.</summary>
    /// <param name="respondingToNearbyCreatureExclaimer">A friend has cried out, or somebody has struck: it looks behind itself, too.</param>
    public void OnUpdate(bool respondingToNearbyCreatureExclaimer)
    {
        // Has to come first: the body is read right below, and a state that ran while time stands
        // still or he is incapacitated could still write requests.
        if (Clock.Scale <= 0f || !creature.body.Exists() || creature.IsIncapacitated || !game.dungeonRoomTransitioner.EnemiesCanMove)
            return;
        // A direction holds for one decision only. States that don't ask again, such as the
        // turning ones, therefore stand still without having to say so.
        Body.pendingMovementDirection = Direction.None;
        var look = respondingToNearbyCreatureExclaimer ? Check.FrontAndBehind : Check.Front;
        switch (state)
        {
            case CreatureAIState.Patrolling:
                Patrol(look);
                break;
            // Sight comes before the timer: an enemy who appears in the same frame in which a
            // pause ends is noticed, and the turn is not carried on.
            case CreatureAIState.PauseBeforeTurning or CreatureAIState.TurningAround or CreatureAIState.PauseAfterTurning:
                if (CanSeeEnemyCreature(look))
                    Exclaim();
                else if (turningTimer.IsDone)
                    GoOnTurning();
                break;
            // The timer alone ends this: he pursues even if he has lost sight of his enemy
            // meanwhile. Until then he keeps turning to him, on both sides.
            case CreatureAIState.Exclaiming:
                if (CanSeeEnemyCreature(Check.FrontAndBehind))
                    Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
                if (exclaimTimer.IsDone)
                    BeginPursuing();
                break;
            case CreatureAIState.Pursuing:
                Pursue();
                break;
            case CreatureAIState.HoldingMeleeWeaponDown:
                // Asked for anew in each decision until the timer is done, and only then does the
                // pause between blows begin.
                Body.requests.attackIsHeld = true;
                if (attackingTimer.IsDone)
                    Wait(CreatureAIState.WaitingToAttackAgain, MeleePause);
                break;
            case CreatureAIState.WaitingToAttackAgain:
                if (attackingTimer.IsDone)
                    DoAttack();
                break;
            case CreatureAIState.NavigatingToParentCreature or CreatureAIState.NavigatingToSpecificPoint:
                DoAStarNavigation();
                break;
            case CreatureAIState.FacingClosestFriendlyCreature:
                if (!db.gameState_showingCutscene.IsOnStack && FindNearest(creature.Faction) is { } friend)
                    Body.FlipTowardsPositionX(friend.body!.Object.Position.X);
                break;
            case CreatureAIState.Flying_LookingForTarget:
                LookForTargetInFlight();
                break;
            case CreatureAIState.Flying_FlyingTowardsTarget:
                FlyTowardsClosestCreature();
                break;
        }
    }

    public override void Late() => GiveUpIfStuck();

    #region Patrolling

    public void BeginPatrollingOrFollowing()
    {
        startPatrollingAgainTimer.Reset();
        fallbackAbortPursuingTimer.Reset();
        StopTell(sendNetworkMessage: true);
        // The first match counts: a minion that could fly or is an NPC still follows its parent.
        state = creature.IsMinion ? CreatureAIState.NavigatingToParentCreature
            : creature.Template is { fliesTowardsTarget: true } ? CreatureAIState.Flying_LookingForTarget
            : creature.IsNPC ? CreatureAIState.FacingClosestFriendlyCreature
            : CreatureAIState.Patrolling;
        if (state == CreatureAIState.Patrolling)
            Weapon?.ResetRotation();
    }

    private void Patrol(Check look)
    {
        // Whoever waits for the players looks behind himself too, as he never turns around on his
        // own. Once hasSeenEnemy is set, he patrols like others.
        bool staysStill = creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } && !hasSeenEnemy;
        if (CanSeeEnemyCreature(staysStill ? Check.FrontAndBehind : look))
        {
            Exclaim();
            return;
        }

        // Stands still but stays in Patrolling, so he goes on looking in each frame and walks on
        // as soon as the reason is gone. It comes after the look, or he would notice nobody while
        // he waits.
        if (staysStill || Body.tell is { IsShowingOrFadingOut: true } || Body.IsKitten && APlayerIsNear())
            return;
        // IsLeavingRoom is true only if he faces outwards: in the west corridor, facing west makes
        // him turn, while facing east lets him walk back in. Without that difference he would turn
        // there again and again.
        if (!Body.IsFacingSomethingSolid && !Body.IsAboutToWalkOffLedge_TightCheck && !IsLeavingRoom)
            SetPendingMovementDirectionToDirectionWeAreFacing();
        else
            Turn(CreatureAIState.PauseBeforeTurning, Chance.GetRandomFloat(ShortestPauseBeforeTurning, LongestPauseBeforeTurning));
    }

    /// <summary>Whoever was pushed out into the dark, behind a ledge, would patrol there for ever, and his key with him.</summary>
    private bool IsLeavingRoom => game.dungeonRoom.WayOutAt(Centre) is { } way && way.id == DungeonRoomObjectID.CorridorWest == Body.IsFacingWest;

    /// <summary>
    /// Called when turningTimer is done, one step each time. At a wall he waits 0.5 to 0.7 seconds,
    /// flips for Flipper.Duration, stands for another 0.4, and then walks the other way.
    /// </summary>
    private void GoOnTurning()
    {
        switch (state)
        {
            case CreatureAIState.PauseBeforeTurning:
                if (Body.IsFacingWest)
                    Body.flipper.FlipEast(Flipper.Duration);
                else
                    Body.flipper.FlipWest(Flipper.Duration);
                // As long as the flip itself, so that the pause after it begins when he has come
                // round.
                Turn(CreatureAIState.TurningAround, Flipper.Duration);
                break;
            case CreatureAIState.TurningAround:
                Turn(CreatureAIState.PauseAfterTurning, PauseAfterTurningDuration);
                break;
            default:
                // Reached from PauseAfterTurning. It chooses the state afresh, so a minion goes
                // back to its parent instead of patrolling.
                BeginPatrollingOrFollowing();
                break;
        }
    }

    private void Turn(CreatureAIState newState, float seconds)
    {
        state = newState;
        turningTimer.SetNewDuration(seconds);
    }

    private bool APlayerIsNear()
    {
        foreach (var (_, record) in game.currentGameStruct.netIDDatabase.playerStructs)
        {
            // Measured from middle to middle, and exactly 1.25 units still counts. Players without
            // a body are passed over.
            if (record.Creature is { body: { } body } && body.Exists() && Vector2.Distance(body.CenterPointPosition, Centre) <= KittenStopsForPlayers)
                return true;
        }

        return false;
    }

    #endregion

    private void SetPendingMovementDirectionToDirectionWeAreFacing() => Body.pendingMovementDirection = Body.IsFacingWest ? Direction.West : Direction.East;

    private void FlipTowardsTargetIfNotFlipping()
    {
        // A flip that has begun is left to end, even if the target changes sides meanwhile; a
        // later call turns him back.
        if (!Body.flipper.IsFlipping)
            Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
    }

    /// <summary>Whoever is struck stands still for a moment and looks around.</summary>
    public void OnCreatureReceivedDamage()
    {
        // Set before the extra decision, so that it already counts there, and also if OnUpdate
        // returns at once because the blow has incapacitated him.
        justGotHitTimer.SetNewDuration(game.CurrentRuleset.EnemyAI_WalkDelayAfterGettingHit);
        OnUpdate(respondingToNearbyCreatureExclaimer: true);
    }
}
