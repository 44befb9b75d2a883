namespace Cindervale;

// Foes strike a hero one after the other: whoever is about to waits, dark, while another's blow is on its way to him, and until he could have answered it.
// That also goes for the next blow of the same foe. Nobody strikes a hero who sees stars.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float BlowIsOnItsWay = 0.3f;
    private const float LeapIsOnItsWay = 0.55f;
    private const float LeastRest = 0.35f, MostRest = 4f, MostRestInDuel = 1.2f;
    private const float LongestStandOff = 0.7f; // until somebody makes up his mind
    private const float RestsLater = 1.5f; // at most, after the next blow
    private const float LongestRest = 2.5f; // before a hero who stands there: whoever throws bombs has longer ones
    private const float ReachesHimIn = 0.5f; // at the latest, whoever is still a little too far away
    private const float SlowestApproach = 2f; // units a second
    private const float MakesUpItsMind = 0.25f;

    // Of whoever burns, but doesn't get to strike: then another may.
    private const float OneFrame = 0.01f, PutOff = 0.1f;
    private const float LongestDelay = 0.15f;
    private const float BehindOthers = 0.5f;
    private const float TimeOfOthers = 1f;

    private const int MostFlails = 2; // at one hero

    private float waited; // for others: it rests less
    private bool hasWholeRest; // it came on sooner the last time
    private float waitedAt = float.NegativeInfinity; // game time
    private float closest, closestSince; // seconds before its blow, and the game time
    private float isHeldUpUntil = float.NegativeInfinity; // game time

    /// <summary>It has seen a hero, or stands there and hears him fight. Machines at which it has no will of its own see that as well.</summary>
    public bool IsFighting => Enabled ? state == CreatureAIState.Pursuing || IsListening && !Walks : HeroInFront != null || game.fightWatch.IsOn && !Walks;

    private bool Walks => Body.pendingMovementDirection != Direction.None;

    /// <summary>It begins to glow in a moment, if nothing comes between.</summary>
    public bool IsAboutToThreaten => Enabled && restTimer.IsRunning && restTimer.SecondsRemaining < MakesUpItsMind && !hasNoPlace
        && visiblePlayerCreature.Exists() && IsCloseEnoughToAttack;

    /// <summary>Until its next blow, after that of whoever comes first: this is what players see of it.</summary>
    public float SecondsUntilBlow
    {
        get
        {
            float own = SecondsUntilOwnBlow;
            return TakesTurns && device.HasAIAuthority && Weapon!.SecondsUntilBlow == null && !HasFlashed
                && visiblePlayerCreature is { } hero && hero.ExpectsAnother(creature.NetID) && !IsInPhrase
                ? MathF.Max(own, hero.SecondsUntilNextBlow + BlowIsOnItsWay)
                : own;
        }
    }

    /// <summary>Flyers and bloats don't.</summary>
    private bool TakesTurns => Weapon != null && !IsBloat && !Body.profile.IsFlyer;

    /// <summary>A row of blows goes on all the same, a flail comes round again, and a promise is kept.</summary>
    private bool SeesNobodyToStrike => Enabled && visiblePlayerCreature == null && burstsDone == 0 && !HasPromised && Weapon is not Flail;

    /// <summary>If no other foe comes between.</summary>
    private float SecondsUntilOwnBlow
    {
        get
        {
            if (IsBloat)
                return SecondsUntilBurstOrBound;
            if (Body.profile.IsFlyer)
                return Body.tell is { HasFlashed: true } tell ? tell.SecondsAfterFlash : MathF.Max(Clock.FrameNumber - touchedIn <= 1 ? 0f : untilCut, MathF.Max(LeastWarning - tellTimer.SecondsElapsed, prey?.SecondsToAnswer ?? 0f));
            if (Weapon is not { } weapon)
                return float.PositiveInfinity;
            if (weapon.SecondsUntilBlow is { } left)
                return left;
            if (!device.HasAIAuthority)
                return SecondsAsTold;
            if (SeesNobodyToStrike)
                return float.PositiveInfinity;
            if (burstsDone == 0 && visiblePlayerCreature == null && HasPromised)
                return MathF.Max(promisedFor - Clock.Time, 0f) + weapon.WindUp;
            return MathF.Max(SecondsUntilTurn, SecondsUntilInReach) + weapon.WindUp;
        }
    }

    /// <summary>Since when it could strike, if that is less than 0.</summary>
    private float SecondsUntilReady => MathF.Max(tellTimer.SecondsRemaining, burstsDone == 0 ? restTimer.SecondsRemaining
        : state == CreatureAIState.WaitingToAttackAgain ? attackingTimer.SecondsRemaining : float.NegativeInfinity);

    private float SecondsUntilTurn
    {
        get
        {
            float seconds = MathF.Max(MathF.Max(SecondsUntilReady, SecondsUntilNextOfRow), SecondsUntilSeen);
            if ((visiblePlayerCreature ?? prey) is not { } hero)
                return MathF.Max(seconds, 0f);
            seconds = MathF.Max(seconds, TimeToWake - hero.FreeSinceStun);
            if (Body.tell is { HasFlashed: true } tell)
                return MathF.Max(seconds, tell.SecondsAfterFlash - WindUp);
            seconds = MathF.Max(seconds, hero.SecondsUntilHit + (IsInPhrase ? Phrase.Beat : Creature.TimeToAnswer)); // else his flame would climb, and then fall as soon as the other's blow has struck
            if (hero.whoseTurn != creature.NetID)
                seconds = MathF.Max(seconds, hero.turnTimer.SecondsRemaining);
            return SecondsUntilFree(hero, MathF.Max(seconds, 0f));
        }
    }

    /// <summary>A blade may still come down while a shot is far away; the next shot is announced when the last has landed: what comes of that one may put it off.</summary>
    /// <param name="seconds">From now on: it would strike then.</param>
    private float SecondsUntilFree(Creature hero, float seconds)
    {
        if (IsInPhrase)
            return seconds;
        if (Weapon is RangedWeapon && (!IsAnswering || IsFarFromHero)) // else he looks at it anyway
        {
            seconds = MathF.Max(seconds, hero.SecondsUntilNextShot);
            if (!IsAnswering && !creature.IsElite) // who would else wait as long as small ones go on shooting
                return MathF.Max(seconds, hero.SecondsUntilShotLands + CreatureTell.FlameDuration - WindUp);
        }

        float shot = hero.SecondsUntilShotLands;
        return shot > seconds && shot <= seconds + Creature.TimeToAnswer ? shot : seconds;
    }

    /// <summary>Two blows in a row are two warnings.</summary>
    private float SecondsUntilNextOfRow => burstsDone == 0 || Weapon is null or Flail || Body.tell is not { } tell ? 0f
        : MathF.Max(CreatureTell.LeastBetweenBlows + (Weapon.SecondsUntilBlow ?? -tell.SecondsSinceBlow), SecondsUntilBackInStep) - WindUp;

    /// <summary>Whoever has waited for others, or saw nobody to strike, burns before he strikes, even if that changes all of a sudden.</summary>
    private float SecondsUntilSeen => waitedAt + CreatureTell.LeastFlame - WindUp - Clock.Time;

    /// <summary>Seconds in which players have seen it.</summary>
    public float HasBurntFor => MathF.Min(tellTimer.SecondsElapsed, Clock.Time - waitedAt);

    private float WindUp => Weapon?.WindUp ?? 0f;

    /// <summary>
    /// Of all who are about to strike one hero, the first burns brightly, and strikes first. Once he has flashed, the next one begins: nobody waits until that
    /// blow is over.
    /// </summary>
    private void LetFirstOneBurn(CreatureTell tell)
    {
        if (tell.IsOfSlain)
        {
            tell.IsSoonest = false; // it has no flame, and only who stands in its blast looks at it
            return;
        }

        tell.IsInPhrase = IsInPhrase;
        tell.IsSoonest = (tell.Threatens || tell.StrikesStill)
            && ((prey ?? visiblePlayerCreature ?? HeroInFront ?? FindNearestHero(float.PositiveInfinity)) is not { } struck
                || struck.IsSoonest(creature.NetID, tell.StrikesStill ? 0f : tell.SecondsLeft));
        if (Body.profile.IsFlyer) // nobody waits for it, but it doesn't outshine whoever comes first
        {
            tell.IsNext = tell.IsInPhrase || prey is not { } target || !target.IsStruckBefore(tell.SecondsLeft, wasSo: !tell.IsNext);
            return;
        }

        if (tell is { HasFlashed: true, SecondsLeft: <= CreatureTell.FlashBefore } && Victim is { } next)
            next.ExpectHit(tell.SecondsLeft + SecondsOnItsWay(next));
        bool circles = Weapon is Flail { IsBusySwinging: true };
        bool waits = tell.IsBurning && TakesTurns, strikes = waits && Weapon is { SecondsUntilBlow: not null } && !circles;
        tell.Circles = circles;
        float own = waits ? SecondsUntilOwnBlow : float.PositiveInfinity;
        bool isTold = !device.HasAIAuthority && Weapon is not Flail; // the machine that leads him knows at whom he strikes, and whose turn it is
        bool mayBeAnswered = waits && !isTold && !IsInPhrase && Victim is { } victim && LetsStrikeBack(victim); // whoever waits for that is not held up
        if (!waits || strikes || !tell.IsNext || mayBeAnswered || own < closest - OneFrame || own > closest + PutOff)
            (closest, closestSince) = (own, Clock.Time);
        else if (!HasPromised && Clock.Time - closestSince > LongestDelay) // a friend in its line, a step that it can't take, a head on which it stands
            isHeldUpUntil = Clock.Time + TimeOfOthers;
        bool isHeldUp = !strikes && !HasPromised && Clock.Time < isHeldUpUntil;
        if (isHeldUp)
            own += BehindOthers;
        bool isFirst = tell.HasFlashed || own > CreatureTell.FlameDuration + BehindOthers || (visiblePlayerCreature ?? HeroInFront) is not { } hero
            || hero.IsNextToStrike(creature.NetID, own, InLineSince, isHeldUp, isSure: IsAnswering || FightsDuel || (burstsDone > 0 ? tell.IsUrgent : HasPromised)) || IsInPhrase;
        tell.IsNext = isFirst || isTold || strikes; // nothing stops that blade any more
        float late = burstsDone == 0 && HasBurntFor > CreatureTell.PutOffBy ? CreatureTell.LongestLine : CreatureTell.FlameDuration; // a flame that climbs already waits at its height when a shot strikes the hero first
        bool hasToWait = waits && (!tell.IsNext || float.IsPositiveInfinity(own) || !strikes && tell is { GivesWay: true, IsAnswer: false } && mayBeAnswered);
        tell.GivesWay = circles ? hasToWait && tell.SecondsLeft > CreatureTell.LeastFlame + (tell.GivesWay ? 0f : CreatureTell.PutOffBy)
            : hasToWait || waits && !tell.IsAnswer && !(HasPromised && burstsDone == 0) && tell.SecondsLeft >= late
            && visiblePlayerCreature is not { IsAffectedByStunDebuff: true }; // he has nothing else to look at
        if ((tell.GivesWay || waits && !HasPromised && burstsDone == 0 && tell.SecondsLeft >= late) && !strikes && !circles) // nobody sees a flame
            waitedAt = Clock.Time;
    }

    private float SecondsUntilInReach
    {
        get
        {
            if (state != CreatureAIState.Pursuing || burstsDone > 0)
                return 0f;
            if (HasPromised) // he strikes from wherever he stands by then
                return MathF.Max(promisedFor - Clock.Time, 0f);
            if (Flies)
                return SecondsUntilDown;
            if (IsCloseEnoughToAttack)
                return 0f;
            if (Weapon is not MeleeWeapon { SwingsPrimitively: true } weapon || visiblePlayerCreature is not { body: { } hero })
                return ReachesHimIn;
            var (hand, bounds) = (Body.axeDownPoint.Position, hero.ColliderBounds);
            float gap = Vector2.Distance(hand, Vector2.Clamp(hand, bounds.Min, bounds.Max)) - weapon.ReachForAI;
            float speed = MathF.Max(MathF.Abs(Body.OwnVelocity.X - hero.OwnVelocity.X), SlowestApproach);
            return Math.Clamp(gap / speed, 0f, MathF.Min(ReachesHimIn, MathF.Max(SecondsUntilBlowAnyway, 0f)));
        }
    }

    /// <summary>
    /// Face to face with a hero who only stands there, nobody rests for long: whoever would be the next to have rested comes on, though not twice in a row. A
    /// hero who moves or strikes at the air has a little longer.
    /// </summary>
    private void EndStandOff()
    {
        if (visiblePlayerCreature is { creatureStruct.movementDirection: Direction.West or Direction.East } or { body.IsGrounded: false } or { CurrentWeapon.IsBusySwinging: true })
            visiblePlayerCreature.KeepMoving();
        if (TriesFromCloserBy && (IsIdle || closerByTimer.SecondsElapsed >= LongestStandOff && visiblePlayerCreature is { LeftAloneFor: >= LongestStandOff }))
            closerByTimer.Reset(); // nobody else threatens him: it strikes from where it has got to
        if (!restTimer.IsRunning || hasWholeRest && restTimer.SecondsElapsed < LongestRest || IsCommitted || IsOutOfStep || HasToBreathe || HandIsEmpty
            || hasNoPlace || isBehindFriend || visiblePlayerCreature is not { body: { } body } hero || hero.IsAffectedByStunDebuff
            || hero.LeftAloneFor < LongestStandOff || Vector2.Distance(Centre, body.CenterPointPosition) > (FightsFromAfar ? EndOfLine : SecondLine)
            || HasFriendInLineOfFire || !hero.IsFirstToRise(creature.NetID, restTimer.SecondsRemaining))
        {
            return;
        }

        waited -= MathF.Min(restTimer.SecondsRemaining, RestsLater);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        hero.KeepBusy(MakesUpItsMind); // if nothing comes of it, it is another's turn
    }

    /// <summary>Before the next blow of a row, unless a shield has just stopped another foe: its owner may strike back first.</summary>
    private void WarnAgain()
    {
        if (visiblePlayerCreature is { MayStrikeBack: true } && Body.tell is { IsBurning: false } && !creature.IsElite)
            waitedAt = Clock.Time;
        else
            Body.tell?.WarnAgain();
    }

    private bool WaitsItsTurn(Creature? hero)
    {
        if (SecondsUntilSeen <= 0f && (hero == null || IsItsTurn(hero) && (HasFlashed || IsInPhrase || !hero.ExpectsAnother(creature.NetID))))
            return false;
        waited += Clock.FrameDelta;
        return true;
    }

    /// <summary>From then on only a hit or stars keep anybody from his blow, his own or the hero's: if another has just struck him, this one does no harm.</summary>
    private bool HasFlashed => Body.tell is { HasFlashed: true };

    private bool IsItsTurn(Creature hero) => hero.FreeSinceStun >= TimeToWake
        && (Body.tell is { HasFlashed: true } tell && !Body.profile.IsFlyer ? tell.SecondsAfterFlash <= WindUp + OneFrame
            : (hero.turnTimer.IsDone || hero.whoseTurn == creature.NetID) && SecondsUntilFree(hero, 0f) <= 0f);

    /// <summary>A ball on a chain goes round for seconds: behind a third one there would be no gap to get through.</summary>
    private bool MayWhirlAt(Creature hero)
    {
        int others = 0;
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe != creature && foe.Exists() && foe is { CurrentWeapon: Flail flail, body.tell: { } tell, ai: { } ai } && ai.visiblePlayerCreature == hero
                && (flail.IsBusySwinging || tell.IsShowing))
            {
                others++;
            }
        }

        return others < MostFlails;
    }

    private void TakeTurn(Creature? hero)
    {
        if (hero?.body == null)
            return;
        if (Weapon is RangedWeapon)
            hero.shotTimer.SetNewDuration(SecondsOnItsWay(hero));
        else
            hero.GiveTurnTo(creature.NetID, Weapon is ScytheWeapon ? LeapIsOnItsWay : BlowIsOnItsWay);
    }

    /// <summary>From his hand to the hero: a blade is there at once.</summary>
    private float SecondsOnItsWay(Creature hero)
    {
        if (Weapon is not RangedWeapon weapon || hero.body is not { } body)
            return 0f;
        float distance = Vector2.Distance(Centre, body.CenterPointPosition);
        return MathF.Max(weapon.ProjectileTemplate?.SecondsUntilArrival(distance) / creature.creatureStruct.AlterantTracker.projectileSpeed.Factor ?? LightningBoltGroup.SecondsUntilArrival(distance), BlowIsOnItsWay);
    }
}

public sealed partial class Creature
{
    // Seconds.
    private const float TimeToLearn = 1.3f; // what he does himself would else strike him at each press
    private const float LongestLull = 1f; // for which he may walk, leap or strike at the air before that counts as standing there

    /// <summary>Runs while one foe's blow is on its way to this hero, and for a moment after anything has struck him.</summary>
    internal readonly Timer turnTimer = new();

    /// <summary>Null if it is his own: he may answer.</summary>
    internal NetID whoseTurn;

    /// <summary>Runs until the last shot at him has landed.</summary>
    internal readonly Timer shotTimer = new();

    // The foe who strikes him next, as foes tell it in each frame.
    private const float ClearlySooner = 0.05f; // seconds
    private NetID nextFoe;
    private float nextBlowAt, nextWaitsSince; // game time
    private int nextToldIn = -1; // frame
    private bool nextIsHeldUp, nextIsSure;

    private float blastAt; // game time, of the last one in whose ring he stands
    private int blastToldIn = -2; // frame

    private float hitAt; // game time, of the last blow or shot whose owner has flashed
    private int hitToldIn = -2; // frame

    private FirstOfFoes longestWithoutThreat; // of all who want to threaten him
    private FirstOfFoes soonest; // of all whose blows players see coming
    private FirstOfFoes firstToRise, firstOverHim; // of all who still rest while he sees stars

    /// <summary>Whoever asks wants to threaten him; he asks in each frame until he may.</summary>
    internal bool IsTurnOf(NetID foe, float threatenedAt) => longestWithoutThreat.Is(foe, threatenedAt, orNobody: default);

    /// <summary>Whoever asks burns; he asks in each frame until he has struck.</summary>
    internal bool IsSoonest(NetID foe, float inSeconds)
    {
        threatenedAt = Clock.Time;
        return soonest.Is(foe, inSeconds, orNobody: foe);
    }

    /// <summary>He stands in a blast, and is told so in each frame: in the end it is what players look at.</summary>
    internal void ExpectBlast(float inSeconds)
    {
        float at = Clock.Time + inSeconds;
        (blastAt, blastToldIn) = (blastToldIn == Clock.FrameNumber ? MathF.Max(blastAt, at) : at, Clock.FrameNumber);
        if (inSeconds < CreatureTell.FlameDuration)
            soonest.Is(foe: default, inSeconds, orNobody: default);
    }

    /// <summary>Whoever has flashed tells it in each frame until he strikes.</summary>
    internal void ExpectHit(float inSeconds)
    {
        float at = Clock.Time + inSeconds;
        (hitAt, hitToldIn) = (hitToldIn == Clock.FrameNumber ? MathF.Max(hitAt, at) : at, Clock.FrameNumber);
    }

    internal float SecondsUntilHit => Clock.FrameNumber - hitToldIn <= 1 ? hitAt - Clock.Time : float.NegativeInfinity;

    /// <summary>The last one at him, or the bomb beside which he stands. As soon as he has left its ring, it keeps nobody from anything.</summary>
    internal float SecondsUntilShotLands => MathF.Max(shotTimer.SecondsRemaining, StandsInBlast ? blastAt - Clock.Time : float.NegativeInfinity);

    internal bool StandsInBlast => Clock.FrameNumber - blastToldIn <= 1;

    /// <summary>Whoever asks rests near him.</summary>
    internal bool IsFirstToRise(NetID foe, float restsFor) => firstToRise.Is(foe, restsFor, orNobody: default);

    /// <summary>Likewise, while he sees stars: of several, always the same one.</summary>
    internal bool IsFirstOverHim(Creature foe) => firstOverHim.Is(foe.NetID, foe.IsElite ? -1f : foe.NetID.ushortValue, orNobody: default);

    /// <summary>Of all who ask in one frame, the one with the smallest number. The answer comes in the next: only then have all asked.</summary>
    private struct FirstOfFoes
    {
        private NetID now, before;
        private float smallest;
        private int askedIn; // frame

        /// <param name="foe">Who asks.</param>
        /// <param name="number">By which they stand in line.</param>
        /// <param name="orNobody">Who it is when nobody has asked in the frame before.</param>
        public bool Is(NetID foe, float number, NetID orNobody)
        {
            int frame = Clock.FrameNumber;
            if (frame != askedIn)
                (before, now, smallest, askedIn) = (frame - askedIn == 1 ? now : orNobody, foe, number, frame);
            else if (number < smallest)
                (now, smallest) = (foe, number);
            return foe == before;
        }
    }

    /// <summary>Whoever asks is about to strike him. Each second without a threat of his own counts as one second sooner, or those who need least time would always come first.</summary>
    /// <param name="threatenedAt">Game time.</param>
    /// <param name="isSure">Players have seen his flame, or he answers them: nobody else comes before him.</param>
    internal bool IsNextToStrike(NetID foe, float inSeconds, float threatenedAt, bool isHeldUp, bool isSure)
    {
        KeepBusy();
        float blowAt = Clock.Time + inSeconds;
        float since = isHeldUp ? Clock.Time : foe == nextFoe && IsToldOfNext ? MathF.Min(nextWaitsSince, threatenedAt) : threatenedAt; // his own flame doesn't cost him his turn
        if (foe == nextFoe || !IsToldOfNext || !nextIsSure && (isSure || blowAt + since < nextBlowAt + nextWaitsSince - ClearlySooner))
            (nextFoe, nextBlowAt, nextWaitsSince, nextToldIn, nextIsHeldUp, nextIsSure) = (foe, blowAt, since, Clock.FrameNumber, isHeldUp, isSure);
        return foe == nextFoe;
    }

    private float busyUntil, movedAt; // game time

    /// <summary>Seconds in which nobody has threatened him, nor has he struck anybody: he has only stood there, or moved for longer than a lull.</summary>
    internal float LeftAloneFor => MathF.Min(
        MathF.Min(Clock.Time - busyUntil, -shotTimer.SecondsRemaining), MathF.Max(Clock.Time - movedAt, Clock.Time - busyUntil - LongestLull));

    internal void KeepMoving() => movedAt = Clock.Time;

    internal void KeepBusy(float seconds = 0f) => busyUntil = Clock.Time + seconds;

    internal bool IsToldOfNext => Clock.FrameNumber - nextToldIn <= 1;

    /// <summary>Nobody waits for a foe who is held up.</summary>
    internal bool ExpectsAnother(NetID foe) => foe != nextFoe && IsToldOfNext && !nextIsHeldUp;

    /// <summary>By somebody on foot.</summary>
    /// <param name="inSeconds">From now on.</param>
    /// <param name="wasSo">In the frame before: of two who come at once, it is always the same.</param>
    internal bool IsStruckBefore(float inSeconds, bool wasSo) => IsToldOfNext && !nextIsHeldUp && SecondsUntilNextBlow < CreatureTell.FlameDuration
        && SecondsUntilNextBlow < inSeconds + (wasSo ? ClearlySooner : -ClearlySooner);

    internal float SecondsUntilNextBlow => nextBlowAt - Clock.Time;

    /// <summary>Until the next blow may land; 0 while nobody has struck him.</summary>
    internal float SecondsToAnswer => whoseTurn == default ? MathF.Max(turnTimer.SecondsRemaining, 0f) : 0f;

    /// <summary>Until what heroes have thrown or cast may hurt him.</summary>
    internal float SecondsSparedByHeroes => MathF.Max(SecondsToAnswer, sparedByHeroesUntil - Clock.Time);

    private float sparedByHeroesUntil = float.NegativeInfinity; // game time

    /// <summary>His own ball flies past him, and doesn't burn.</summary>
    internal void SpareFromHeroes(float seconds) => sparedByHeroesUntil = MathF.Max(sparedByHeroesUntil, Clock.Time + seconds);

    /// <summary>He sees stars. Each machine sees to it, as each one leads the weapons that it shows.</summary>
    internal void HoldBlowsAtHim()
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe is { IsAlive: true, body: not null } && foe.ai.Victim == this)
                foe.ai.HoldBlow();
        }
    }

    internal void GiveTurnTo(NetID foe, float seconds)
    {
        whoseTurn = foe;
        turnTimer.SetNewDuration(seconds);
    }
}
