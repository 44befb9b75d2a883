namespace Cindervale;

// A shield that stops a blade earns its owner a turn: whoever struck is thrown back by half a tile and more, and threatens nobody until he has found his step again.
public sealed partial class CreatureAI
{
    private const float OutOfStep = 0.66f, SpentFor = 1.1f, DrawsBallHome = 1f, SeenToShoot = 0.3f, SlidesFor = 0.27f, GreatSlideFor = 0.12f; // seconds

    // In the air it tumbles to where whoever held the shield reaches it with one step.
    private const float TumblesBeforeShield = 1f; // seconds
    private const float OneStepAway = 2.5f; // units from the hero's middle
    private const float FliesThere = 6f, FastestThere = 9f, TurnsThere = 18f; // a second: of the way, units, and of its speed

    private float outOfStepUntil = float.NegativeInfinity; // game time
    private float offBalanceUntil = float.NegativeInfinity, beganBlowAt; // likewise
    private bool hasMetShield, hasHurtHero; // with the last blow
    private bool isAllOut; // likewise: nothing would have stopped it
    private bool hasStruckInVain; // as far as one can say when its row ends
    private Vector2 thrownTo; // in the air

    /// <summary>A shield has just thrown back what it struck with, or its saw has cut somebody.</summary>
    private bool IsOutOfStep => Clock.Time < outOfStepUntil;

    /// <summary>From the hero behind that shield, on whose side it would else stay.</summary>
    internal bool IsThrownBack => hasMetShield && IsOffBalance;

    /// <summary>Only at first: whoever backed away from the hero who comes after him would leave him nothing to strike at. The great stay nearer: their opening is to be used.</summary>
    internal bool SlidesBack => IsThrownBack && Clock.Time - cutHeroAt < (creature.IsElite ? GreatSlideFor : SlidesFor);

    /// <summary>
    /// A shield has thrown it back, its ball lies on the floor, or it has struck with all its weight, and in vain. Machines at which it has no will of its own
    /// know that as well: their heroes strike it now.
    /// </summary>
    internal bool IsOffBalance => IsOutOfStep && Clock.Time < offBalanceUntil;

    /// <summary>Units to the hero whose shield has stopped its shot: from farther away, he couldn't strike back anyway. The great keep more air.</summary>
    internal float ThrownBackWithin => creature.IsElite ? SecondLine : AtArmsLength;

    /// <summary>The next blow of a row is announced anew after that.</summary>
    private float SecondsUntilBackInStep => outOfStepUntil + CreatureTell.FlameDuration - Clock.Time;

    /// <param name="hero">Whose shield has stopped it: he may answer, and others wait for that.</param>
    public void OnBladeStopped(Creature hero)
    {
        if (GoesOnBehindShield)
        {
            (hasMetShield, cutHeroAt) = (true, Clock.Time);
            return;
        }

        BeOffBalance(Body.profile.IsFlyer ? TumblesBeforeShield : IsOpenedByShield ? OpenFor : OutOfStep);
        isOpened |= IsOpenedByShield;
        if (!Enabled)
            return;
        if (IsOpenedByShield && announcedWay == WayOfTheGreat.Row)
            SendTellState(NetworkMessage_SetCreatureTellState.LostBalance, sendNetworkMessage: true);
        hasMetShield = Weapon is not Flail; // its ball drops, and its owner stands there
        if (Body.profile.IsFlyer)
            thrownTo = FindPlaceBefore(hero.body!.CenterPointPosition);
        if (StrikesAgain)
            waited += OutOfStep; // it rests less afterwards
        if (Weapon is Flail)
            DrawBallHome();
        cutHeroAt = Clock.Time;
        hero.TakeTurnFromFoe(withSaw: Body.profile.IsFlyer);
    }

    /// <summary>In a row, one of the great goes on, unless it was the heavy one: only the machine that leads him knows.</summary>
    internal bool IsOpenedByShield => creature.IsElite && !Body.profile.IsFlyer && (announcedWay != WayOfTheGreat.Row || Enabled && isAllOut);

    /// <summary>It was not the last of his row: he comes after it, and his next one burns at once.</summary>
    private bool GoesOnBehindShield => Enabled && creature.IsElite && (FollowsUp || StrikesAgain && !isAllOut && Weapon is MeleeWeapon and not Flail);

    /// <summary>Nobody stays beside one of the great whom his blade meets. What he shoots or whirls throws a hero in its own way.</summary>
    internal bool HurlsHeroes => creature.IsElite && creature.body is { profile.IsFlyer: false } && Weapon is MeleeWeapon and not Flail;

    /// <summary>His row ends with that, and he begins nothing before the hero is down again. After a roar he leaps after him.</summary>
    private bool HasHurledHero => HurlsHeroes && !Body.motion.StillRoars && (Clock.Time - struckHeroAt < HeroGetsUpIn || visiblePlayerCreature is { body.IsHurled: true });

    /// <summary>It lies on the floor, and nobody swings it from there.</summary>
    internal void DrawBallHome()
    {
        BeOffBalance(creature.IsElite ? OpenFor : DrawsBallHome); // the great leap out of a row meanwhile
        if (Enabled && state is CreatureAIState.HoldingMeleeWeaponDown or CreatureAIState.WaitingToAttackAgain)
            EndAttack(Weapon, burstsDone);
    }

    private void BeOffBalance(float seconds) => offBalanceUntil = outOfStepUntil = Clock.Time + seconds;

    /// <summary>What he has shot is still to come down: until then he begins nothing else.</summary>
    internal void WatchShots(float seconds) => outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + seconds);

    private void FindBalance() => offBalanceUntil = outOfStepUntil = MathF.Min(outOfStepUntil, Clock.Time);

    /// <summary>
    /// Whom nothing stops, such as the great, puts all his weight into his blow. If it hurts nobody, his row is over, and he has to find his balance: he
    /// threatens, a hero answers, he is open, the hero strikes.
    /// </summary>
    private void LoseBalanceIfInVain()
    {
        if (!hasStruckInVain || WaitingForWeaponToFinish || Weapon is RangedWeapon && IsLookingAtShot)
            return;
        hasStruckInVain = false;
        if (hasHurtHero || IsOutOfStep || !Body.IsGrounded || Weapon is RangedWeapon && HeroIsFarOff)
            return;
        LoseBalance();
        MakeUpFor(OpenFor); // the next blow comes soon after it
        SendTellState(NetworkMessage_SetCreatureTellState.LostBalance, sendNetworkMessage: true);
    }

    /// <summary>He couldn't use the opening, and it would only stand there.</summary>
    private bool HeroIsFarOff => visiblePlayerCreature is not { body: { } hero } || Vector2.Distance(Centre, hero.CenterPointPosition) > ThrownBackWithin;

    /// <summary>Until it has landed or burst.</summary>
    private bool IsLookingAtShot => visiblePlayerCreature is { shotTimer.IsDone: false }
        || Body.tell is { SecondsSinceBlow: var since } && since < (Weapon is GrenadeWeapon { Fuse: var fuse } ? fuse : SeenToShoot);

    /// <summary>What he has thrown takes longer than he would rest.</summary>
    internal void LookOnFor(float seconds) => restTimer.SetNewDuration(MathF.Max(restTimer.SecondsRemaining, seconds));

    /// <summary>Its own blow has carried it away, here or on the machine that leads it.</summary>
    public void LoseBalance()
    {
        BeOffBalance(OpenFor);
        isOpened = true;
        Body.motion.LoseBalance();
    }

    /// <summary>Its last blow is over, and has met neither a hero nor a shield.</summary>
    private bool HasMissed => isAllOut && !hasMetShield && Weapon is MeleeWeapon { IsBusySwinging: false } and not Flail
        && Body.tell is { SecondsSinceBlow: var since } && Clock.Time - since > beganBlowAt && !hasHurtHero;

    /// <summary>It will be known when the blade is back: until then no other blow is announced, or the row would have to go on.</summary>
    private bool MayHaveMissed => isAllOut && !hasMetShield && !hasHurtHero && Weapon is MeleeWeapon { IsBusySwinging: true };

    /// <summary>From afar, it only waits with the next shot of its row, unless players see that one come already.</summary>
    public void OnShotStopped()
    {
        if (Enabled && StrikesAgain && !IsOutOfStep && Body.tell is not { IsBurning: true })
            (outOfStepUntil, hasMetShield) = (Clock.Time + Creature.TimeToStrikeBack, false);
    }

    /// <summary>A saw that stayed at a hero would glow without end, and warn of nothing; at a friend it would cut him to pieces. It flies off first.</summary>
    public void OnSawCut(Creature victim)
    {
        if (!Enabled)
            return;
        (outOfStepUntil, hasMetShield) = (Clock.Time + OutOfStep, false);
        if (victim.BelongsToAPlayer)
            cutHeroAt = Clock.Time;
    }

    /// <summary>On its own side, or on the other one if a wall is behind it.</summary>
    private Vector2 FindPlaceBefore(Vector2 hero)
    {
        float way = Centre.X < hero.X ? -OneStepAway : OneStepAway;
        return hero.PlusX(!IsFree(hero, hero.PlusX(way)) && IsFree(hero, hero.PlusX(-way)) ? -way : way);
    }

    /// <summary>Its saw does no harm meanwhile.</summary>
    private void HangBeforeShield()
    {
        if (prey is { body: { } hero })
            thrownTo.Y = MathF.Min(thrownTo.Y, hero.CenterPointPosition.Y); // it sinks with him
        if (!Swerve())
        {
            var way = (thrownTo - Centre) * FliesThere;
            if (MathF.Abs(way.X) > FliesThere * HalfABody)
                way.Y = MathF.Max(way.Y, 0f); // it would come down on his head
            way *= MathF.Min(1f, FastestThere / MathF.Max(way.Length(), 0.01f));
            Body.thisRigidbody.Velocity += (way - Body.thisRigidbody.Velocity) * MathF.Min(TurnsThere * Clock.FrameDelta, 1f);
        }

        AnnounceCut(target: null, waits: true);
    }
}

public sealed partial class Creature
{
    internal const float TimeToStrikeBack = 0.65f; // seconds

    private float strikesBackUntil = float.NegativeInfinity; // game time

    /// <summary>His shield has just held: nobody begins to threaten him, and whoever hasn't begun to burn yet goes on waiting.</summary>
    internal bool MayStrikeBack => SecondsToStrikeBack > 0f;

    internal float SecondsToStrikeBack => strikesBackUntil - Clock.Time;

    internal void WinTurn() => strikesBackUntil = Clock.Time + TimeToStrikeBack;
}
