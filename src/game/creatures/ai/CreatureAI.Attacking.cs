namespace Cindervale;

// Announces an attack, strikes a few times, rests.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float TellDuration = CreatureTell.TotalDuration;
    private const float MeleeHold = 0.13f;
    private const float MeleePause = 0.14f;
    private const float RangedPause = 0.19f;
    public const float minPauseDurationAfterAttacking = 2.25f;
    public const float maxPauseDurationAfterAttacking = 2.75f;
    private const float BetweenAnnouncements = 0.3f; // of attacks on the same hero: each can be seen and answered
    private const float StepsInFor = 0.3f; // then it strikes from wherever it stands
    private const float NoticesWithin = 0.1f; // that nothing can come of its threat
    private const float CalmAfterEmptyThreat = 1.5f, CalmUnseen = 0.3f; // the second one if others burnt before it all the while
    private const float RestGainedByTell = 0.55f; // it will stand and glow for so long before the next attack

    private const float BetweenBloats = 2f; // who swell beside him
    private const float RestOfTheStrong = 0.6f; // of elites and bosses whom the rules give one attack at a time like all others
    private const float RestOfSharers = 0.58f; // who strike one after the other strike more often
    private const float RestInTheDepth = 0.75f; // of what it is at the entrance
    private const float Depth = 45f; // rooms

    private const float StepToStrikeAnyway = 1.5f; // units
    private const float StepInRow = 0.8f, StepOfGreatInRow = 2.6f; // units from one blow to the next

    private const byte BlowsOfTurn = 2; // while others wait for theirs
    private const int MostOfRow = 3; // blows of one of the great
    private const int ShortPauses = 2; // before a long one
    private const float ShortPause = 0.65f, LongPause = 1.8f; // of the usual rest
    private const float PauseOfTheGreat = 0.35f, LongPauseOfTheGreat = 1.2f, PauseInLastChapter = 0.2f; // likewise: their blows in vain leave them open as well
    private const float FindsBreath = 0.75f; // before the end of the rest

    private const float WidthOfShot = 0.1f; // units
    private const float WidthOfLeap = 0.4f;
    private const float ComesCloserBy = 3f; // units
    private const float StaysCloserBy = 2.5f; // seconds, then again from wherever it can
    private const float CloseEnoughForBlades = 2f, CloseEnoughForShooters = 3f; // the great keep that much air
    private const float CloseEnoughForBall = 3.6f; // it strikes best at the end of its chain
    private const float RestOfBall = 0.7f; // seconds

    private readonly Timer tellTimer = new();
    private readonly Timer calmTimer = new();
    private readonly Timer attackingTimer = new();
    private readonly Timer restTimer = new();
    private byte burstsDone, blowsOfLastRow;
    private int missesInARow;
    private int rows; // of blows, since it was made
    private bool isLongPause;
    private readonly Timer closerByTimer = new();
    private float reachWhileCloserBy; // units, after attacks that came to nothing
    private bool glowsOnUntilWeaponRests;
    private float promisedFor = float.PositiveInfinity; // game time of a blow whose flame was seen to climb halfway
    private float inVain; // seconds that it has glowed at nobody, or at a friend's back

    /// <summary>Without a weapon it is always close enough, and never strikes.</summary>
    public bool IsCloseEnoughToAttack => HasYetToBound ? IsInStamp(lastKnownPositionOfTarget) : Weapon is not { } weapon || StrikesFromBelow ||
        weapon.IsCloseEnoughToAttackAsAI(this, lastKnownPositionOfTarget)
            && (closerByTimer.IsDone || Vector2.Distance(Centre, lastKnownPositionOfTarget) <= reachWhileCloserBy) && !WouldStickInRock(weapon) && !isBehindFriend
            && !(weapon is Katana && WouldLeapIntoPit(lastKnownPositionOfTarget))
            && !(weapon is ScytheWeapon scythe && (hasNoPlace || WouldLeapIntoTrap && !ReachesWithoutLeap(scythe))) // which would leap there through everybody
        || ShootsFromBelow(lastKnownPositionOfTarget) || CanPounce || CanRush || CanDoFeat;

    private bool ReachesWithoutLeap(ScytheWeapon weapon) => visiblePlayerCreature is { body: { } hero } && weapon.ReachesAfterStep(hero, step: 0f);

    internal bool WouldLeapIntoTrap => visiblePlayerCreature is { body: { } hero } victim
        && (WouldLeapIntoPit(hero.CenterPointPosition)
            || game.dungeonRoom.FindTrapInWay(Box.Around(ScytheModule.PlaceBefore(victim, Body).PlusY(HalfABodyOnGround), Body.ColliderBounds.Size)) != null);

    /// <summary>The eye sees over an edge, but what it shoots, or it itself in a leap, does not get over it: it has to find a better place.</summary>
    private bool WouldStickInRock(Weapon weapon)
    {
        if (!weapon.AI.needsClearLineOfSight || visiblePlayerCreature is not { body: { } target }
            || BlowsInARow == 0 && MathF.Abs(target.CenterPointPosition.Y - Centre.Y) < CreatureBody.BellyOffset) // else it may only know where he is
        {
            return false;
        }

        var (from, width) = weapon switch
        {
            ScytheWeapon => (Centre, WidthOfLeap),
            ElementalStaff => (Body.staff_downPoint.Position, weapon.ProjectileTemplate?.radius ?? WidthOfShot),
            _ => (weapon.projectileSpawnPoint.Position, weapon.ProjectileTemplate?.radius ?? WidthOfShot),
        };
        return Physics.CircleCast(from, target.CenterPointPosition, width, Layer.Block_Bitmask).Any;
    }

    /// <summary>
    /// A way that only looks free, a gap into which everything falls, a hero who always steps aside: it tries from closer by. The great are no towers: they never shoot two rows
    /// from one place, also if they hit.
    /// </summary>
    private bool TriesFromCloserByNow(Creature target)
    {
        bool isTower = creature.IsElite && !IsSecond && rowsFromThere > 0 && Weapon is RangedWeapon && Vector2.Distance(Centre, target.body!.CenterPointPosition) > LeastToHero;
        if (missesInARow < Weapon?.AI.missesBeforeComingCloser && !isTower || StandsForFeat || !target.body!.IsGrounded) // whoever leaps comes down by himself
            return false;
        missesInARow = rowsFromThere = 0;
        float distance = Vector2.Distance(Centre, target.body!.CenterPointPosition), least = Weapon is RangedWeapon ? CloseEnoughForShooters : CloseEnoughForBlades;
        if (distance <= least)
            return false;
        reachWhileCloserBy = MathF.Max(least, distance - ComesCloserBy);
        closerByTimer.SetNewDuration(StaysCloserBy);
        return true;
    }

    internal bool TriesFromCloserBy => closerByTimer.IsRunning;

    /// <summary>A ball on a chain passes a hero on its way out and back only if its owner does not stand still.</summary>
    private void FollowBall(Vector2 centre)
    {
        // It rests when the ball is back, or one flail would circle for ever while the others wait for its place.
        if (restTimer.SecondsRemaining < RestOfBall)
            restTimer.SetNewDuration(RestOfBall);
        visiblePlayerCreature!.KeepBusy();
        float x = visiblePlayerCreature.body!.CenterPointPosition.X;
        if (!HasJustBeenHit && MathF.Abs(x - centre.X) > CloseEnoughForBall && Body.IsFacingX(x) && !Body.IsFacingSomethingSolid
            && !Body.IsAboutToWalkOffLedge_TightCheck)
        {
            SetPendingMovementDirectionToDirectionWeAreFacing();
        }
    }

    /// <summary>A raised shield is an answer to what arrived, and no reason to come closer.</summary>
    public void OnStruckSomebody()
    {
        missesInARow = 0;
        closerByTimer.Reset();
    }

    /// <summary>
    /// Whoever has seen its flame sees the blow, too: it comes towards wherever the hero is by then, also above or below it, out of reach or behind an edge. What
    /// keeps it from that is asked before, while there is only a thin line, or none.
    /// </summary>
    /// <returns>True if it does nothing else.</returns>
    private bool KeepsPromise()
    {
        if (burstsDone > 0 || glowsOnUntilWeaponRests || Body.tell is not { IsShowing: true } tell || Weapon is not { } weapon)
            return false;
        bool sees = visiblePlayerCreature is { body: not null }, shoots = weapon is RangedWeapon, swings = weapon is MeleeWeapon { SwingsPrimitively: true };
        var target = Aim?.body?.CenterPointPosition ?? lastKnownPositionOfTarget;
        if (!tell.IsNext || tell.GivesWay)
            promisedFor = float.PositiveInfinity; // players look at another
        else if (!HasPromised && tell.IsUrgent)
            promisedFor = Clock.Time + tell.SecondsLeft - weapon.WindUp;
        else if (shoots && HasPromised && !tell.HasFlashed)
            PutOffPromise(SecondsUntilTurn, mayGoOut: !tell.IsSure);
        if (pouncesAt != 0f && !Body.IsGrounded && Clock.Time < promisedFor)
            return true;
        if (!HasPromised)
        {
            bool isInReach = swings
                ? sees && (((MeleeWeapon)weapon).ReachesAfterStep(visiblePlayerCreature!.body!, StepToStrikeAnyway) || StrikesFromBelow || CanPounce || CanRush || CanDoFeat)
                : shoots && !sees || IsCloseEnoughToAttack;
            isInReach |= sees && (BurnsOverRoar || WhirlsAfterStep(target));
            inVain = sees && isInReach && !WouldShootFriendIn(MathF.Max(tellTimer.SecondsRemaining, 0f)) ? 0f : inVain + Clock.FrameDelta;
            if (inVain > NoticesWithin && !WaitingForWeaponToFinish)
            {
                calmTimer.SetNewDuration(!tell.IsSeen ? CalmUnseen : creature.IsElite ? CalmOfTheGreat : CalmAfterEmptyThreat);
                StopTell(sendNetworkMessage: true);
            }

            return false;
        }

        if (sees && (Clock.Time < promisedFor || shoots && SecondsUntilTurn > 0f))
            return (swings ? tell.HasFlashed : shoots) && !Body.IsGrounded || strikesFromThere; // it has leapt into its blow
        if (MathF.Abs(target.X - Centre.X) > RightAbove)
            TurnToIfNotTurning(target.X);
        if (Clock.Time < promisedFor)
            return true;
        DoAttack();
        return true;
    }

    /// <summary>
    /// Something else strikes him first. Once it has, or he is out of sight, this blow doesn't come all of a sudden: its flame goes on, or has gone out and begins anew.
    /// </summary>
    private void PutOffPromise(float seconds, bool mayGoOut) =>
        promisedFor = mayGoOut && seconds >= CreatureTell.FlameDuration ? float.PositiveInfinity : MathF.Max(promisedFor, Clock.Time + seconds);

    /// <summary>A blade goes after him between two blows of a row, or the next one would only meet air.</summary>
    private void StepInAgain()
    {
        if (Weapon is not MeleeWeapon or Flail || IsOutOfStep || visiblePlayerCreature is not { body: { } hero })
            return;
        lastKnownPositionOfTarget = hero.CenterPointPosition;
        bodyIs = new CreatureBodyIs(Body);
        if (!IsCloseEnoughToAttack)
            ComeCloser(Centre, lastKnownPositionOfTarget);
    }

    /// <summary>He is behind it, or farther than one step, or out of sight: its row is over before the next blow is announced.</summary>
    private bool HasLostHeroInRow => Weapon is MeleeWeapon { SwingsPrimitively: true } weapon && !hasMetShield && Body.tell is { IsDark: true }
        && !(visiblePlayerCreature is { body: { } hero } && Body.IsFacingX(hero.CenterPointPosition.X) && weapon.ReachesAfterStep(hero, creature.IsElite ? StepOfGreatInRow : StepInRow));

    /// <summary>It has had its turn, and the next one waits behind it.</summary>
    private bool IsRelieved
    {
        get
        {
            if (burstsDone < BlowsOfTurn || FightsFromAfar || creature.IsElite)
                return false;
            foreach (var friend in db.faction_dark.CreaturesInFight)
            {
                if (friend != creature && friend.Exists() && friend is { IsAlive: true, body: not null, ai: { WaitsForTurn: true } next } && Vector2.Distance(next.Centre, Centre) < SecondLine)
                    return true;
            }

            return false;
        }
    }

    /// <summary>The hero is busy with a bomb: rather than stand there until that has burst, it gives ground, and throws again later.</summary>
    private bool HasThrownWell => Weapon is GrenadeWeapon && visiblePlayerCreature is { StandsInBlast: true };

    private bool HasReasonToEndRow =>
        HasThrownWell || HasHurledHero || HasToBreathe || hasMetShield && (!StrikesAgain || isAllOut) || HasMissed || IsHeldUpInRow || IsRelieved || HasLostHeroInRow
        || HasFriendInLineOfFire || inFriendFor >= PartsWithin || Weapon is RangedWeapon && !CanSeeEnemyCreature(Check.FrontAndBehind);

    private bool HasPromised => !float.IsPositiveInfinity(promisedFor);

    /// <summary>Seconds until his blade or shot sets out. Nothing stops the great, so their flames are no time to strike at leisure: they last as long as it takes to answer them.</summary>
    private float UsualTell => creature.IsElite && Weapon is not (Katana or ScytheWeapon or Flail) ? TellDuration - WindUp : TellDuration; // how long a ball or a leap takes, changes on its way

    private float SecondsUntilBlowAnyway => tellTimer.SecondsRemaining + StepsInFor;

    public bool IsCloseEnoughToStartTellFromFarAway => Weapon is { } weapon && weapon.IsCloseEnoughToStartTellFromFarAway(this, lastKnownPositionOfTarget);

    /// <summary>A bow that only follows a hero doesn't keep anybody from anything.</summary>
    public bool WaitingForWeaponToFinish => Weapon is { IsBusySwinging: true } and not Bow or { FeatGoesOn: true };

    /// <summary>The blow that is on its way is not the last of its row.</summary>
    public bool StrikesAgain { get; private set; }

    public void DoAttack()
    {
        if (IsBloat)
        {
            if (HasYetToBound || FindReasonToWait() != ReasonToWait.None)
                return;
            visiblePlayerCreature?.bloatTimer.SetNewDuration(BetweenBloats);
            BeginBloatSequence();
            return;
        }

        if (!restTimer.IsDone || burstsDone == 0 && (HandIsEmpty || visiblePlayerCreature is { } target && TriesFromCloserByNow(target)))
            return;
        var tell = Body.tell;
        if (tell.Exists() && !(tell.IsShowing && tellTimer.IsDone && !(glowsOnUntilWeaponRests && burstsDone == 0))) // that was for the last blow
        {
            if (burstsDone == 0)
                StartTell(sendNetworkMessage: true);
            return;
        }

        var weapon = Weapon;
        if (SecondsUntilNextOfRow > 0f)
            return;
        if (burstsDone == 0 && (HasPromised ? Clock.Time < promisedFor : HasFriendInLineOfFire)) // else players have seen it aim
            return;

        if (WaitsItsTurn(visiblePlayerCreature))
        {
            if (burstsDone > 0 && visiblePlayerCreature is { IsAffectedByStunDebuff: true })
                EndAttack(weapon, burstsDone); // it leaves it at that, so that he comes to before the next blow
            return;
        }

        TakeTurn(visiblePlayerCreature);
        hasMetShield = false;
        if (burstsDone == 0 || StrikesAgain) // else it only lets go of the key
        {
            (beganBlowAt, isAllOut, hasHurtHero) = (Clock.Time, creature.IsElite ? !IsOneOfMany(weapon) : tell is { IsSure: true }, false);
            (blowsTaken, blowsOfExchange) = (0, 0);
        }

        if (burstsDone == 0)
        {
            strikesOnce = IsInPhrase && weapon is not Flail || StandsForFeat;
            CountBlowsToFeat();
        }

        int bursts = 1;
        if (weapon != null)
        {
            Body.requests.attackIsDown = true;
            burstsDone++;
            bursts = ShootsOnce ? 1 : strikesOnce ? weapon.IsMeleeWeapon ? 2 : 1 : CountBursts(weapon);
            StrikesAgain = burstsDone + (weapon.IsMeleeWeapon ? 1 : 0) < bursts;
            if (weapon is RangedWeapon { IsElementalStaff: false })
            {
                GoDark();
                SendTellState(NetworkMessage_SetCreatureTellState.Struck, sendNetworkMessage: true);
            }

            if (burstsDone < bursts)
            {
                if (!weapon.IsMeleeWeapon)
                {
                    Wait(CreatureAIState.WaitingToAttackAgain, RangedPause);
                    return;
                }

                Wait(CreatureAIState.HoldingMeleeWeaponDown, MeleeHold);
                OnUpdate(respondingToNearbyCreatureExclaimer: false);
                return;
            }

            // What it held ends with the blows before: only shots end with one more.
            if (weapon.IsMeleeWeapon)
                Body.requests.attackIsDown = false;
        }

        EndAttack(weapon, bursts);
    }

    /// <summary>In a row, one of the great goes on after a blow in vain, up to the heavy one with which it ends.</summary>
    private bool IsOneOfMany(Weapon? weapon) => GoesOnWithRow(burstsDone, weapon);

    /// <summary>The next blow is not the last of his row. Machines at which he has no will of his own see that as well.</summary>
    /// <param name="blows">Of this row, until now.</param>
    /// <param name="weapon">With which he strikes it.</param>
    internal bool GoesOnWithRow(int blows, Weapon? weapon) =>
        Way == WayOfTheGreat.Row && weapon is MeleeWeapon and not Flail && blows + 1 < Math.Min(CountBursts(weapon) - 1, MostOfRow);

    private void EndAttack(Weapon? weapon, int bursts)
    {
        hasStruckInVain = (isAllOut || creature.IsElite) && !hasMetShield && burstsDone > 0 && weapon is not Flail;
        blowsOfLastRow = burstsDone;
        bool followsUp = GoesOnAfterShot();
        if (weapon != null)
            ResetBurstsDoneToZero();
        state = CreatureAIState.Pursuing;
        missesInARow++;
        threatenedAt = Clock.Time;
        answerTimer.Reset();
        CountBlowsFromHere(Centre);
        NoteShotFromSpot();
        float rest = Chance.GetRandomFloat(minPauseDurationAfterAttacking, maxPauseDurationAfterAttacking) - (Body.tell.Exists() ? RestGainedByTell : 0f);
        rest = MathF.Max(rest * (weapon?.AI.restDurationMultiplier ?? 1f) * RestFactor(bursts) * NextPause() - waited, LeastRest);
        restTimer.SetNewDuration(weapon is Flail ? rest : MathF.Min(rest, FightsDuel ? MostRestInDuel : MostRest)); // its ball still circles
        hasWholeRest = waited < 0f && !hasMetShield; // whoever only holds his shield up waits for the next blow
        waited = 0f;
        if (followsUp)
        {
            FollowUp();
            return;
        }

        PantAfterAll();
        Breathe();
        if (IsOutOfBreath && !HasToBreathe)
            SendTellState(NetworkMessage_SetCreatureTellState.BreathesFor(restTimer.SecondsRemaining - FindsBreathBefore), sendNetworkMessage: true);
    }

    /// <summary>
    /// He fights in a rhythm that one can learn: two short pauses, then a long one, in which he is out of breath. On the whole he strikes as often as in an even beat.
    /// With each third of his health, one of the great pants more rarely, and in the last one he hardly rests.
    /// </summary>
    private float NextPause()
    {
        isLongPause = missesInARow <= 1 && ++rows % (ShortPauses + 1 + Body.Chapter) == 0; // whoever has met nobody for a while goes on
        if (isLongPause)
            return creature.IsElite ? LongPauseOfTheGreat : LongPause;
        return Body.IsInLastChapter ? PauseInLastChapter : creature.IsElite ? PauseOfTheGreat : ShortPause;
    }

    /// <summary>Players see that it is their turn, on all machines; before his next blow he has found his breath again.</summary>
    public bool IsOutOfBreath => Enabled ? isLongPause && state == CreatureAIState.Pursuing && restTimer.SecondsRemaining > FindsBreathBefore : Clock.Time < pantsUntil;

    /// <summary>Seconds before the end of his rest. One of the great is open until he threatens again.</summary>
    private float FindsBreathBefore => creature.IsElite && !IsBloat ? 0f : FindsBreath;

    private void FindBreath() => (isLongPause, pantsUntil) = (false, float.NegativeInfinity);

    /// <summary>The deeper the keep, the wilder it is.</summary>
    private float RestFactor(int bursts)
    {
        float depth = MathF.Min((creature.creatureStruct.ParentDungeonRoomStruct?.roomNumber ?? 0) / Depth, 1f);
        return (SharesHero(visiblePlayerCreature) ? RestOfSharers : 1f) * float.Lerp(1f, RestInTheDepth, depth) * (bursts == 1 && creature.IsElite || creature.IsBoss ? RestOfTheStrong : 1f);
    }

    private bool SharesHero(Creature? hero)
    {
        foreach (var other in db.faction_dark.CreaturesInFight)
        {
            if (other != creature && other.Exists() && other.IsAlive && other.ai.visiblePlayerCreature is { } seen && seen == hero)
                return true;
        }

        return false;
    }

    /// <summary>What is swung can be asked for at any time; a shot that comes too early would be lost.</summary>
    private bool WeaponIsReady =>
        Weapon is not RangedWeapon weapon || weapon.timer_canAttackAgain.IsDone && !(weapon.IsElementalStaff && weapon.IsBusySwinging);

    /// <summary>Its boomerang or ball is still under way: it would threaten with nothing.</summary>
    private bool HandIsEmpty => Weapon is { WeaponStruct.waitingForBoomerangToReturn: true } or Flail { IsLimp: true } or { FeatGoesOn: true };

    private void Wait(CreatureAIState newState, float seconds)
    {
        state = newState;
        attackingTimer.SetNewDuration(seconds);
    }

    /// <summary>Blows or shots in a row. The first rooms are kind.</summary>
    private int CountBursts(Weapon weapon)
    {
        var ruleset = game.CurrentRuleset;
        var room = creature.creatureStruct.ParentDungeonRoomStruct;
        int bursts = weapon.AI.bursts;
        if (bursts != 0 && room != null)
        {
            foreach (var (threshold, cap) in ruleset.EnemyAI_BurstCaps)
            {
                if (threshold < room.roomNumber)
                    continue;
                bursts = Math.Min(bursts, cap);
                break;
            }
        }

        if (weapon.IsMeleeWeapon)
            bursts++;
        if (room != null && room.HasModifier(static rule => rule.ExtraAttacks))
            bursts += ruleset.RoomMod_ExtraAttacks_Amount;
        if (!creature.IsElite)
            return bursts;
        return ruleset.EnemyAI_ForceEliteWeaponBurstCount.TryGetValue(weapon.itemID, out byte forced) ? forced
            : ruleset.EnemyAI_EliteBurstCountAdjustment + bursts * ruleset.EnemyAI_EliteBurstCountMultiplier;
    }

    public void ResetBurstsDoneToZero()
    {
        if (burstsDone > 0)
            TakeNextWay();
        burstsDone = 0;
        StrikesAgain = false;
        teleportBehindPlayerWithKatana = false;
        StopTell(sendNetworkMessage: true);
    }

    /// <param name="sendNetworkMessage">It is its own wish; else another machine has told it.</param>
    /// <param name="isSure">Likewise: nothing stops it.</param>
    /// <param name="wayAsTold">Likewise, of one of the great.</param>
    public void StartTell(bool sendNetworkMessage, bool isSure = false, WayOfTheGreat wayAsTold = WayOfTheGreat.Plain)
    {
        isSure |= sendNetworkMessage && HasHadEnough;
        bool isAnswer = !Body.IsBoulder && (isSure || HasToAnswer);
        if (!Body.tell.Exists() || sendNetworkMessage && FindReasonToWait() != ReasonToWait.None || !Body.tell.StartTell(Body.profile.tellProfile, isAnswer, isSure))
            return;
        if (sendNetworkMessage)
            Prey?.Phrase.Join(creature);
        if (sendNetworkMessage && creature.IsElite)
        {
            ChooseWay();
            SilenceOthers();
        }

        CountBlowsOfBreath();
        CountOpenings();
        Body.BeginRow();
        strikesFromThere = false;
        glowsOnUntilWeaponRests = false;
        ForgetBlow();
        promisedFor = float.PositiveInfinity;
        visiblePlayerCreature?.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
        tellTimer.SetNewDuration(isAnswer && !Body.tell.IsSure ? AnswersIn : sendNetworkMessage && CanRush ? TellOfRush : UsualTell);
        if (!sendNetworkMessage)
        {
            (way, rolls, hasRolled) = (wayAsTold, Body.IsBoulder && wayAsTold == WayOfTheGreat.Rush, false);
            FindBreath();
            FindBalance();
            Body.EndOpening();
            teleportBehindPlayerWithKatana = false; // as wherever its row ended
            creature.RemoveCreatureState(CreatureStateID.Stunned); // so they have gone where it is led
            if (!Body.IsGreat && !Body.profile.IsFlyer && Body.motion.IsOffHisFeet)
                Body.motion.StandFast(); // there he has got up
        }

        if (announcedWay != Way)
            (wayBeforeThat, wayBefore, announcedWay) = (wayBefore, announcedWay, Way);
        SendTellState(NetworkMessage_SetCreatureTellState.Begin(announcedWay, isSure), sendNetworkMessage);
    }

    /// <summary>A warning that nobody sees is none: back on the screen, it begins anew.</summary>
    private void ForgetAttackOutOfSight()
    {
        bool isStriking = Weapon is { IsBusySwinging: true, SwingingIsLongAndIntense: true };
        if (!isStriking && Body.tell is not { IsShowing: true } || device.isOnline || Body.IsWithinScreenMargin(0f, checkCentre: true))
            return;

        if (isStriking)
            Weapon!.ResetToDefaultState();
        ForgetAttack();
    }

    /// <summary>Also of whoever sees stars: once he has come to, he begins anew.</summary>
    public void ForgetAttack()
    {
        Body.attackAgain = Body.requests.attackIsDown = Body.requests.attackIsHeld = hasStruckInVain = false;
        ResetBurstsDoneToZero();
        if (state is CreatureAIState.HoldingMeleeWeaponDown or CreatureAIState.WaitingToAttackAgain)
            state = CreatureAIState.Pursuing;
    }

    /// <summary>While a long blow lasts, it goes on glowing; so does whoever swells until he bursts, and a great bloat until it is down.</summary>
    public void StopTell(bool sendNetworkMessage)
    {
        if (creature.StateStackContains(CreatureStateID.DoingBloatSequence) || comesDownWithBlow && !creature.IsIncapacitated)
            return;
        if (comesDownWithBlow)
            ForgetBlow();
        comesDownWithBlow = rolls = false;
        var tell = Body.tell;
        bool isAboutToCast = Weapon is ElementalStaff && Body.requests.attackIsDown;
        glowsOnUntilWeaponRests = sendNetworkMessage && tell is { IsShowing: true } // who only hears of it does not ask again
            && (isAboutToCast || Weapon is { IsBusySwinging: true, SwingingIsLongAndIntense: true });
        if (glowsOnUntilWeaponRests && tell is { IsDark: true })
            tell.GoOut(); // no other blow of this row will come, or he would flash at once
        if (glowsOnUntilWeaponRests || tell is not { IsShowing: true })
            return;
        tell.GoOut();
        tell.FadeOut();
        SendTellState(NetworkMessage_SetCreatureTellState.Stop, sendNetworkMessage);
    }

    private void BeginBloatSequence()
    {
        BloatModule.AffectCreatureAndBeginSequence(creature);
        if (device.HasAIAuthority)
            Others.Hear(Network.message_affectCreatureWithCreatureState, new(creature.NetID, (ushort)CreatureStateID.DoingBloatSequence, -1f));
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after somebody has begun to glow at this hero, and while he looks around in a new room; the next one waits for it.</summary>
    public readonly Timer attackAnnouncedTimer = new();

    /// <summary>Nobody begins to threaten him for so long.</summary>
    internal void BeLeftAlone(float seconds) => attackAnnouncedTimer.SetNewDuration(MathF.Max(seconds, attackAnnouncedTimer.SecondsRemaining));

    /// <summary>Likewise, after a bloat has begun to swell.</summary>
    internal readonly Timer bloatTimer = new();
}
