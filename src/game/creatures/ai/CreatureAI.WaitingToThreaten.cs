namespace Cindervale;

// Whoever wants to threaten a hero asks here, whatever he would do it for, and nowhere else.
public sealed partial class CreatureAI
{
    private const float StaysFreeFor = 0.25f; // seconds: its line of fire, before it glows
    private const float ComesSoonerIfCalled = 60f; // seconds of waiting
    private const float HighUp = 1.5f, HighInFall = 2.5f; // units: its middle, above the floor
    private const float BesideAim = 0.7f; // units, to the edge of the picture

    private float barredAt = float.NegativeInfinity; // game time: a friend was in its line, or about to step into it

    /// <summary>What has kept it from a threat in this decision, if it wanted one: for whoever looks at a foe who does nothing.</summary>
    internal ReasonToWait WaitsBecause { get => Body.tell is { IsShowing: true } ? ReasonToWait.None : field; private set; }

    /// <summary>Whoever asks stands in line from then on, and asks again in each frame until he may. If he has to get up or to make room first, he does so at once.</summary>
    private ReasonToWait FindReasonToWait() => WaitsBecause =
        FindOwnReasonToWait() is not ReasonToWait.None and var own ? own
        : visiblePlayerCreature is not { } hero ? prey is { } target && HasToLetOthersStrike(target) ? ReasonToWait.AnotherBurns : ReasonToWait.None
        : FindReasonToWaitFor(hero);

    private ReasonToWait FindOwnReasonToWait() =>
        Body.IsAway ? ReasonToWait.None // he falls into the picture
        : IsInAwe ? ReasonToWait.IsInAwe
        : IsOutOfStep && !AnswersOutOfStep ? ReasonToWait.IsOutOfStep
        : Body.motion.HasYetToThreaten ? ReasonToWait.HasYetToRoar
        : (IsAboutToGetOut || IsAboutToMakeRoom) && !Flies && !(Rushes && Weapon is not (Flail or Katana)) ? ReasonToWait.GetsOutOfCorner
        : IsThrown || ShootsFromLeap && !Body.IsGrounded && !Flies ? ReasonToWait.HasYetToComeDown // or there would be no top to shoot from
        : Body.IsInGreat ? ReasonToWait.IsInTheWay
        : GetsUpFirst() ? ReasonToWait.GetsUp
        : HandIsEmpty ? ReasonToWait.HandIsEmpty
        : HidesHisHead ? ReasonToWait.HeadIsCutOff
        : MakesRoom() ? ReasonToWait.MakesRoom
        : ReasonToWait.None;

    /// <summary>Whoever has to answer a hero waits for nobody else, but he hurts no friend, nor anybody who can't see it come.</summary>
    private ReasonToWait FindReasonToWaitFor(Creature hero) =>
        hero.FreeSinceStun < -ThreatensDazed || IsBloat && hero.IsAffectedByStunDebuff ? ReasonToWait.HeroSeesStars
        : HasHurledHero ? ReasonToWait.HeroIsHurled
        : !FightsDuel && HasToLetOthersStrike(hero) ? ReasonToWait.AnotherBurns
        : Weapon is Flail && !MayWhirlAt(hero) ? ReasonToWait.OthersWhirl
        : IsBloat && !HasYetToBound && !hero.bloatTimer.IsDone ? ReasonToWait.AnotherSwells
        : !HasToAnswer && FindReasonToLetOthers(hero) is not ReasonToWait.None and var others ? others
        : IsBarred ? ReasonToWait.IsBarred
        : IsOutsideOfPicture ? ReasonToWait.NobodySeesIt
        : !HasToAnswer && !Rushes && !Body.IsAway && !hero.IsTurnOf(creature.NetID, InLineSince - (IsCalled ? ComesSoonerIfCalled : 0f) - (hero.Phrase.IsFromElsewhere(Centre) ? WorthOfOtherSideInPhrase : 0f)) ? ReasonToWait.WaitsForFriend
        : ReasonToWait.None;

    private ReasonToWait FindReasonToLetOthers(Creature hero) =>
        HasToBreathe ? ReasonToWait.HasToBreathe
        : Body.IsAboutToLeaveHero || standsBeforeShot || Body.StandsInFlame ? ReasonToWait.IsInTheWay
        : FightsDuel && !LetsHeroComeOut ? ReasonToWait.None // it is others who wait
        : !hero.attackAnnouncedTimer.IsDone ? ReasonToWait.AnotherHasJustBegun
        : !hero.Phrase.IsOn && LetsStrikeBack(hero) ? ReasonToWait.HeroMayStrikeBack
        : LeavesDuelToOther ? ReasonToWait.LeavesDuelToOther
        : ReasonToWait.None;

    /// <summary>Where several fight one hero, his phrase says when the next one begins.</summary>
    private bool HasToLetOthersStrike(Creature hero) => hero.Phrase is { IsConducted: true } phrase ? !phrase.MayBegin(creature) || !phrase.IsOn && IsThreatenedByOther(hero) : IsThreatenedByOther(hero);

    /// <summary>
    /// A hero sees one flame climb at a time: whoever else wants to burn waits until that one has flashed, one of the great and whoever has to answer as well; then it is up to whoever has to answer.
    /// Nobody runs into what a friend is about to throw, nor waits for a foe who is held up, nor for a bloat that only begins to swell. Whoever lifts a ball has his turn as well: its way to the hero is longer than a flame.
    /// </summary>
    private bool IsThreatenedByOther(Creature hero)
    {
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { tell: { } tell } body, ai: { } ai } || (ai.prey ?? ai.Victim) != hero)
                continue;
            bool climbs = tell.IsBurning && (!tell.HasFlashed || ai.ThrowsBombs) && (!tell.GivesWay || ai.Weapon is Flail { IsBusySwinging: false })
                && Clock.Time >= ai.isHeldUpUntil && (!body.IsDoingBloatSequence || tell.IsUrgent);
            if (climbs || ai.WaitsToAnswer && !HasToAnswer && !FightsDuel)
                return true;
        }

        return false;
    }

    /// <summary>An edge of the picture cuts off the head of one of the great: it gives way to him first (<see cref="GreatDuel.NeedsPicture"/>). Friends share theirs.</summary>
    private bool HidesHisHead => !device.isOnline && game.activeHumanPlayers.Count == 1 && !IsBloat && game.greatDuel.IsOf(creature)
        && Camera.Main is { } eye && !eye.View.Contains(Body.HeadWithCrest);

    /// <summary>That goes to whoever is ready but for it (<see cref="GameCamera"/>).</summary>
    private bool IsOutsideOfPicture => !device.isOnline && !Body.IsAway && (!Body.IsCompletelyVisible(checkUiObstruction: true) || game.gameCamera.CutsOff(FigureWithAim));

    /// <summary>Whoever shoots lifts his weapon beside him.</summary>
    private Box FigureWithAim => Weapon is RangedWeapon && !creature.IsElite && Body.ColliderBounds is var own
        ? new Box(own.Min.PlusX(-BesideAim), own.Max.PlusX(BesideAim)) : Body.ColliderBounds;

    /// <summary>It flies or falls where no leap of its own takes it, or off somebody's head: it begins once it is almost down.</summary>
    private bool IsThrown => !Flies && !Body.profile.IsFlyer && !Body.IsGrounded && !Body.HasAFootOnRock && !Body.RestsOnSomebody
        && IsFree(Centre, Centre.PlusY(Body.thisRigidbody.Velocity.Y > 0f ? -HighUp : -HighInFall));

    /// <summary>No flame before the shot is free, and stays so; nor does he aim where a trap comes by.</summary>
    private bool IsBarred
    {
        get
        {
            if (leavesTrap && Weapon is RangedWeapon || HasFriendInLineOfFire || WillHaveFriendInLineOfFire)
                barredAt = Clock.Time;
            return Clock.Time - barredAt < StaysFreeFor;
        }
    }
}

/// <summary>What keeps a foe from beginning to threaten, in the order in which it is asked.</summary>
internal enum ReasonToWait : byte
{
    None,
    IsInAwe,
    IsOutOfStep,
    HasYetToRoar,
    GetsOutOfCorner,
    HasYetToComeDown,
    GetsUp,
    HandIsEmpty,
    HeadIsCutOff,
    MakesRoom,
    HeroSeesStars,
    HeroIsHurled,
    AnotherBurns,
    OthersWhirl,
    AnotherSwells,
    HasToBreathe,
    IsInTheWay,
    AnotherHasJustBegun,
    HeroMayStrikeBack,
    LeavesDuelToOther,
    IsBarred,
    NobodySeesIt,
    WaitsForFriend,
}
