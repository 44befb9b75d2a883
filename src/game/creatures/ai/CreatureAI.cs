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
    private const float PauseWithoutRoom = 1.8f, LooksAtFightFor = 0.8f; // more
    private const float PauseAfterTurningDuration = 0.4f;
    private const float ExclaimDuration = 0.5f;
    private const float ExclaimDuration_WithTell = 0.4f; // the tell gives warning enough
    private const float ExclaimDuration_Prepared = 0.1f; // it has heard him fight or been struck: it knows who it is
    private const float StaysWary = 5f;

    private const float KittenStopsForPlayers = 1.25f; // units

    private const float NoRoomToWalk = 0.5f; // units

    public Creature creature = null!;
    public NearbyEnemyExclaimer nearbyEnemyExclaimer = null!;

    [Own] public CreatureAIState state;

    /// <summary>Its next leap ends behind its victim; changes with each stroke.</summary>
    [Own] public bool teleportBehindPlayerWithKatana;

    /// <summary>Somebody who was put to wait for the players has noticed them.</summary>
    [Own] public bool hasSeenEnemy;

    private readonly Timer exclaimTimer = new();
    private readonly Timer turningTimer = new();
    private readonly Timer waryTimer = new(); // a hero has struck it: it looks behind itself, too, also after it has seen stars
    private float turnedAt = float.NaN; // X
    private bool turnsEast, isHemmedIn;
    private bool stepsDown;

    private CreatureBody Body => creature.body!;
    private Weapon? Weapon => creature.CurrentWeapon;
    private Vector2 Centre => Body.CenterPointPosition;
    private bool IsStrolling => state is CreatureAIState.Patrolling or CreatureAIState.PauseBeforeTurning or CreatureAIState.TurningAround or CreatureAIState.PauseAfterTurning;
    private static SeedFactory Chance => game.seedFactory_generic;

    /// <summary>On patrol between others, or on a block of its own: it can only pass the time.</summary>
    public bool HasNowhereToGo => isHemmedIn && state == CreatureAIState.PauseBeforeTurning;

    public bool IsBloat => Body.bloatModule.Exists();
    public bool IsNavigatingToParentCreature => state == CreatureAIState.NavigatingToParentCreature;
    public bool IsNavigatingToSpecificPoint => state == CreatureAIState.NavigatingToSpecificPoint;
    public bool IsLedByScene => IsNavigatingToSpecificPoint || HasReachedDestination;
    public bool HasReachedDestination => state == CreatureAIState.FINISHED_ReachedSpecificPoint;

    /// <summary>In an online run, creatures think on one machine only. The slain don't, though some have yet to burst.</summary>
    public static bool ShouldBeEnabledForCreature(Creature creature, bool allowAI) =>
        allowAI && creature is { IsAlive: true, body: { } body, Template.usesAI: true } && body.Exists() && !body.IsBoss && device.HasAIAuthority;

    public override void OnCreated() => restTimer.SetNewDuration(0.01f);

    private bool decidesRarely;

    /// <summary>Seconds since its last decision.</summary>
    private float Elapsed => decidesRarely ? Clock.FrameDelta * CreatureBody.FramesOutOfSight : Clock.FrameDelta;

    /// <summary>Whoever strolls or is on his way where nobody sees him decides in some frames only, and others in the frames between.</summary>
    public override void Frame()
    {
        decidesRarely = !Body.FigureIsSeen && landing == null && !Rushes
            && (IsStrolling || state == CreatureAIState.Flying_LookingForTarget || state == CreatureAIState.Pursuing && !IsCommitted);
        if (!decidesRarely || Body.LooksAround)
            OnUpdate(respondingToNearbyCreatureExclaimer: false);
    }

    /// <summary>One decision.</summary>
    /// <param name="respondingToNearbyCreatureExclaimer">A friend has cried out, or somebody has struck: it looks behind itself, too.</param>
    public void OnUpdate(bool respondingToNearbyCreatureExclaimer)
    {
        if (Clock.Scale <= 0f || !creature.body.Exists() || creature.IsIncapacitated || !game.dungeonRoomTransitioner.EnemiesCanMove)
            return;
        Body.pendingMovementDirection = Direction.None;
        if (WaitsBecause == ReasonToWait.AnotherBurns)
            waited += Elapsed;
        WaitsBecause = ReasonToWait.None;
        if (Body.IsAway)
        {
            WaitForItsTurn();
            return;
        }

        Opponent?.Phrase.Conduct();
        ForgetAttackOutOfSight(); // also in the middle of a leap
        if (WatchesFall() || IsInFlight() || IsRushing())
            return;
        if (glowsOnUntilWeaponRests && !WaitingForWeaponToFinish)
            StopTell(sendNetworkMessage: true);
        LeapIntoBlow();
        LeapToAim();
        if (StrikesAgain && !IsOutOfStep && !HasToBreathe && !HasHurledHero && !MayHaveMissed && Weapon is not Flail) // whose rounds have warnings of their own
            WarnAgain();
        LoseBalanceIfInVain();
        OpenAfterPhrase();
        LookForPlace();
        TakePartInDuel();
        if (LeavesRing() || LeavesPicture() || ComesDownToHero() || BoundsAtHero() || TakesOver() || ComesBack() || RunsShooterDown())
            return;
        if (!StandsOverDazed())
        {
            GetOut();
            if (!LetsHeroComeOut)
                ComeOn();
        }

        if (LeavesFullFloor())
            return;
        ThreatenOverRoar();
        AnswerIfItHasTo();
        if (Body.IsAway)
            return;
        var look = respondingToNearbyCreatureExclaimer || waryTimer.IsRunning || HearsSteps ? Check.FrontAndBehind : Check.Front;
        switch (state)
        {
            case CreatureAIState.Patrolling:
                Patrol(look);
                break;
            case CreatureAIState.PauseBeforeTurning or CreatureAIState.TurningAround or CreatureAIState.PauseAfterTurning:
                if (CanSeeEnemyCreature(look))
                    Exclaim();
                else if (!ComesToHelp() && turningTimer.IsDone)
                    GoOnTurning();
                else if (state == CreatureAIState.PauseBeforeTurning)
                    LookAtFight();
                break;
            case CreatureAIState.Exclaiming:
                if (CanSeeEnemyCreature(Check.FrontAndBehind))
                    Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
                if (exclaimTimer.IsDone)
                    BeginPursuing();
                break;
            case CreatureAIState.Pursuing when !GetsOut:
                Pursue();
                break;
            case CreatureAIState.HoldingMeleeWeaponDown:
                Body.requests.attackIsHeld = true;
                if (attackingTimer.IsDone)
                    Wait(CreatureAIState.WaitingToAttackAgain, MeleePause);
                break;
            case CreatureAIState.WaitingToAttackAgain:
                if (Body.tell is not { IsUrgent: true } && HasReasonToEndRow) // else players have seen the next blow come
                    EndAttack(Weapon, burstsDone);
                else if (attackingTimer.IsDone && WeaponIsReady)
                    DoAttack();
                StepInAgain();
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

        if (state == CreatureAIState.Pursuing && Body is { pendingMovementDirection: not Direction.None, requests.jump: false } body)
            WaitForFriendBelow(body);
        StayOnEdge();
        StayOnBrink();
        MakeWayForShot();
        PassFriends();
        PartFromFriend();
        LeapOutOfReach();
        if (!StepOutOfTrap() && !StandsToEnter() && !BreaksAway() && !ChangesSpot())
            StepWhileWaiting();
    }

    public override void Late() => GiveUpIfStuck();

    #region Patrolling

    public void BeginPatrollingOrFollowing()
    {
        startPatrollingAgainTimer.Reset();
        fallbackAbortPursuingTimer.Reset();
        LeaveGround();
        StopTell(sendNetworkMessage: true);
        state = creature.IsMinion ? CreatureAIState.NavigatingToParentCreature
            : creature.Template is { fliesTowardsTarget: true } ? CreatureAIState.Flying_LookingForTarget
            : creature.IsNPC ? CreatureAIState.FacingClosestFriendlyCreature
            : CreatureAIState.Patrolling;
        if (state == CreatureAIState.Patrolling)
            Weapon?.ResetRotation();
    }

    private void Patrol(Check look)
    {
        bool staysStill = creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } && !hasSeenEnemy;
        if (CanSeeEnemyCreature(staysStill ? Check.FrontAndBehind : look))
        {
            Exclaim();
            return;
        }

        if (staysStill && !Body.IsInWayOfTrap)
        {
            if (HearsFight())
                LookAtFight();
            return;
        }

        if (!staysStill && ComesToHelp() || Body.tell is { IsShowingOrFadingOut: true } || Body.IsKitten && APlayerIsNear())
            return;
        bool isFacingSomething = Body.IsFacingSomethingSolid || Body.MeetsFriend || Body.IsAboutToWalkIntoWayOfTrap || WalksIntoDuel;
        bool isAtLedge = Body.IsAboutToWalkOffLedge_TightCheck;
        isHemmedIn = MathF.Abs(Centre.X - turnedAt) < NoRoomToWalk;
        stepsDown = isAtLedge && (stepsDown || isHemmedIn && Body.IsCrushed) && !Body.WouldComeDownOnFriend(Body.IsFacingWest ? Direction.West : Direction.East);
        // Whoever has come down on a friend's head does not stay there.
        if (!isFacingSomething && (!isAtLedge || stepsDown || Body.RestsOnSomebody))
        {
            SetPendingMovementDirectionToDirectionWeAreFacing();
            return;
        }

        // Whoever can't walk either way only looks around now and then, and whoever hears a fight looks at it before he walks back.
        float more = ((isHemmedIn ? PauseWithoutRoom : 0f) + (IsListening ? LooksAtFightFor : 0f)) * Chance.GetRandomFloat(0.7f, 1.3f);
        (turnedAt, turnsEast) = (Centre.X, Body.IsFacingWest);
        Turn(CreatureAIState.PauseBeforeTurning, Chance.GetRandomFloat(ShortestPauseBeforeTurning, LongestPauseBeforeTurning) + more);
    }

    private void GoOnTurning()
    {
        switch (state)
        {
            case CreatureAIState.PauseBeforeTurning:
                if (turnsEast)
                    Body.flipper.FlipEast(Flipper.Duration);
                else
                    Body.flipper.FlipWest(Flipper.Duration);
                Turn(CreatureAIState.TurningAround, Flipper.Duration);
                break;
            case CreatureAIState.TurningAround:
                Turn(CreatureAIState.PauseAfterTurning, PauseAfterTurningDuration);
                break;
            default:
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
            if (record.Creature is { body: { } body } && body.Exists() && Vector2.Distance(body.CenterPointPosition, Centre) <= KittenStopsForPlayers)
                return true;
        }

        return false;
    }

    #endregion

    public void SetPendingMovementDirectionToDirectionWeAreFacing() => Body.pendingMovementDirection = Body.IsFacingWest ? Direction.West : Direction.East;

    private void TurnToIfNotTurning(float x)
    {
        if (!Body.flipper.IsFlipping && !(StandsForFeat && Body.tell is { Threatens: true, SecondsLeft: < CreatureTell.LeastFlame })) // whoever gets behind him would see no mark there for long enough
            Body.FlipTowardsPositionX(x);
    }

    /// <summary>Whoever is struck stands still for a moment and looks around.</summary>
    /// <param name="isBlow">Not poison in his blood, nor a trap.</param>
    public void OnCreatureReceivedDamage(bool isBlow = false)
    {
        bool isStruckByHero = isBlow && creature.lastHit.factionID == FactionID.Light;
        if (!Enabled)
        {
            if (isStruckByHero && creature is { BelongsToAPlayer: false, IsBoss: false })
                CountBlowsTaken(); // as the machine that leads it does
            return;
        }

        if (!FindsFooting())
            justGotHitTimer.SetNewDuration(game.CurrentRuleset.EnemyAI_WalkDelayAfterGettingHit);
        if (isStruckByHero)
        {
            CountBlowsTaken();
            BecomeOpponent();
            game.fightWatch.HearBlow();
            visiblePlayerCreature?.KeepBusy();
            answerTimer.SetNewDuration(RemembersBlow);
            waryTimer.SetNewDuration(StaysWary);
            ShowBlowToFriends();
        }

        StayAndAnswer();
        Body.HideExclamation(); // it has something else to think of
        OnUpdate(respondingToNearbyCreatureExclaimer: true);
        if (state == CreatureAIState.Exclaiming && exclaimTimer.SecondsRemaining > ExclaimDuration_Prepared)
            exclaimTimer.SetNewDuration(ExclaimDuration_Prepared);
    }
}
