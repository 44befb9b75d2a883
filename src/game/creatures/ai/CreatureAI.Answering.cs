namespace Cindervale;

// How it answers somebody who goes on striking it: else one key would hold it, just out of its reach, until it is dead.
public sealed partial class CreatureAI
{
    private const int MostWithoutAnswer = 2, MostIfRested = 1; // blows that it takes before it strikes back as soon as it has found its feet: most fall at the fourth
    private const float SameRow = 2f; // seconds from one of them to the next
    private const float LooksAtAttacker = 0.6f; // seconds
    private const float AnswersIn = CreatureTell.LeastFlame + 0.02f; // seconds; whom nothing stops takes his whole time

    // Seconds.
    private const float StoppedFor = 0.2f;
    private const float RestsLess = 2.6f; // after the blow that follows: on the whole it strikes as often as if nothing could stop it
    private const float RemembersBlow = 5f;

    // Seconds for which whoever outlives a blow looks for his feet, and does nothing else.
    private const float LeastStagger = 0.1f, MoreForImpact = 0.25f, MoreForLoss = 0.2f; // of his health
    private const float ShareOfElites = 0.6f;
    private const float StaggerFromAfar = 0.13f;

    private const float Beat = 1.3f; // seconds for a step out and one in
    private const float AirAfterBlow = 1.4f; // units
    public const float StepToAndFro = 0.8f; // units

    private const int BlowsToFall = 2; // in a row
    private const float FallsFor = 0.8f; // seconds until it may leap up again
    private const float RoomToFall = 1.2f; // units
    private static readonly Vector2 push = new(5f, 1f); // units a second

    private const float RoomToLand = 2f, WayOfHop = 2.5f, WayOfJump = 5.7f; // units
    private static readonly Vector2 hop = new(6f, 4f); // units a second

    private readonly Timer struckTimer = new(); // with a blade
    private readonly Timer rowTimer = new();
    private readonly Timer answerTimer = new();
    private int blowsTaken; // since it struck last
    private int getsUpIn = -1; // frame

    /// <summary>No hit keeps it from stepping in, either.</summary>
    internal bool IsSetOnBlow => Body is { profile.IsFlyer: false, tell: { Threatens: true, IsSure: true } };

    private int BlowsInARow => rowTimer.IsRunning ? blowsTaken : 0;

    /// <summary>Of several shots only the first stops somebody small: his way to the hero costs him time enough.</summary>
    private int TakesBeforeAnswer => FacesShooter && !creature.IsElite ? MostIfRested : MostWithoutAnswer;

    /// <summary>
    /// It has taken two blows or one shot, or lost its own to one: its next blow comes, whatever hits it, and only a shield or a step helps. Flyers are stopped each time.
    /// </summary>
    private bool HasHadEnough => BlowsInARow >= TakesBeforeAnswer && !Body.profile.IsFlyer;

    /// <summary>No other foe's shot keeps it from it, either.</summary>
    private bool IsAnswering => Body.tell is { IsShowing: true, IsAnswer: true };

    /// <summary>It has taken enough without a blow of its own.</summary>
    private bool HasToAnswer => BlowsInARow >= (restTimer.IsDone ? MostIfRested : TakesBeforeAnswer)
        && !Body.profile.IsFlyer && !Body.IsBoss && !Body.IsHelpless;

    /// <summary>Whoever strikes it from beside or above: it looks at him and answers, before it looks for a better place.</summary>
    private CreatureBody? Attacker => struckTimer.IsRunning && !bodyIs.StandingOnEnemy ? visiblePlayerCreature?.body : null;

    /// <summary>A hero has struck or shot it, and it has not struck since: it comes before those who only wait.</summary>
    private bool OwesAnswer => answerTimer.IsRunning;

    /// <summary>Units that it keeps between itself and a hero after its blow. It steps to and fro there: nobody fights a post.</summary>
    public float? AirWhileResting => WaitsAroundDazed ? AirAroundDazed
        : !IsAtLeisure || Body.IsBoulder ? null
        : IsOutOfBreath ? AirAfterBlow
        : (Clock.Time / Beat + creature.NetID.ushortValue * 0.37f) % 1f < 0.5f ? AirAfterBlow : AirAfterBlow + StepToAndFro;

    /// <summary>Then it has to walk up to him again; only a scythe strikes from there.</summary>
    private bool IsAtLeisure =>
        Enabled && state == CreatureAIState.Pursuing && !restTimer.IsDone && (restTimer.PercentageDone < 0.5f || IsOutOfBreath || Weapon is ScytheWeapon) && !IsCommitted;

    /// <summary>Whoever has taken enough of them stands this one, and only the first of several shots holds it.</summary>
    /// <param name="impact">Of the weapon; see <see cref="WeaponRow.impact"/>.</param>
    /// <param name="share">Of all its health.</param>
    internal void Stagger(float impact, float share)
    {
        if (!Enabled || HasToAnswer || Answers || Body.profile.IsFlyer || IsUnderFire && WasShot)
            return;
        if (burstsDone == 0 && Body.tell is { IsShowing: true, Threatens: false })
            StopTell(sendNetworkMessage: true); // nobody has seen it yet, and whoever is thrown back begins anew
        float seconds = WasShotFromAfar ? StaggerFromAfar : (LeastStagger + MoreForImpact * impact + MoreForLoss * share) * (creature.IsElite ? ShareOfElites : 1f);
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + seconds);
        MakeUpFor(seconds);
    }

    /// <summary>A friend was thrown into it. Nobody has seen yet what it had begun, and it comes on again the sooner.</summary>
    /// <param name="seconds">Until it is up again.</param>
    internal void BeBowledOver(float seconds)
    {
        if (!Enabled)
            return;
        if (Body.tell is { IsShowing: true, Threatens: false })
            StopTell(sendNetworkMessage: true);
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + seconds);
        MakeUpFor(seconds);
    }

    private void CountBlowsTaken()
    {
        CountExchange();
        blowsTaken = BlowsInARow + 1;
        rowTimer.SetNewDuration(MathF.Max(SameRow, rowTimer.SecondsRemaining));
        if (blowsTaken >= CreatureBody.BlowsToReel)
            creature.RemoveCreatureState(CreatureStateID.Stunned); // stars hold nobody for longer than that
        if (!Enabled || !creature.lastHit.itemID.IsMeleeWeapon())
            return;
        struckTimer.SetNewDuration(LooksAtAttacker);
        FallIntoShaft();
    }

    /// <summary>
    /// Whoever goes on striking it gets his answer: it begins to glow wherever it could strike from, whatever it was about and whoever else's turn it is, and nothing stops that blow.
    /// Only who would hurt a friend or himself, has nothing in his hand, has to wait for others' balls, or can't strike from there, leaps out of the row first; so does who is hidden in a
    /// friend, if he can.
    /// </summary>
    private void AnswerIfItHasTo()
    {
        if (!HasToAnswer || state is not (CreatureAIState.Pursuing or CreatureAIState.WaitingToAttackAgain) || visiblePlayerCreature is not { body: { } body }
            || Body.tell is not { IsDark: false, IsBursting: false, Threatens: false } || IsAnswering || WaitingForWeaponToFinish || !HandIsEmpty && !WeaponIsReady
            || (HandIsEmpty || !IsCloseEnoughToAttack) && Vector2.Distance(Centre, body.CenterPointPosition) > (IsBloat && !creature.IsElite ? BloatModule.Reach : SecondLine)
            || Weapon is MeleeWeapon { SwingsPrimitively: true } blade && MathF.Abs(body.CenterPointPosition.Y - Centre.Y) < HeightOfStep
                && !blade.ReachesAfterStep(body, StepToStrikeAnyway)) // it would threaten with nothing
        {
            return;
        }

        if (IsBloat)
        {
            DoAttack();
            return;
        }

        var reason = FindReasonToWait();
        if (reason is ReasonToWait.HandIsEmpty or ReasonToWait.OthersWhirl or ReasonToWait.IsBarred
            || reason == ReasonToWait.None && !IsCloseEnoughToAttack && Weapon is not MeleeWeapon { SwingsPrimitively: true }) // who can't step into his blow
        {
            BreakLoose(body.CenterPointPosition.X);
        }
        else if (reason == ReasonToWait.None && !LeavesHeap() && !LeavesToShoot() && !(StandsForFeat && !HasRoomForFeat && GoesBackForFeat()))
        {
            LoseStep(0f);
            outOfStepUntil = Clock.Time;
            StartTell(sendNetworkMessage: true);
        }
    }

    /// <summary>One blow lets it find its feet first, and an opening is one for a whole row.</summary>
    private bool AnswersOutOfStep => HasToAnswer && BlowsInARow >= MostWithoutAnswer && !IsOffBalance;

    /// <summary>Players see him thrown down: who glows there would threaten with a blow that nobody believes. So he gets up first, in haste if he has had enough, and rests the less for it.</summary>
    private bool GetsUpFirst()
    {
        if (Body.IsGreat || Body.profile.IsFlyer || IsBloat || !Body.motion.IsOffHisFeet)
            return false;
        if (getsUpIn == Clock.FrameNumber) // it is asked more than once
            return true;
        getsUpIn = Clock.FrameNumber;
        if (BlowsInARow >= MostWithoutAnswer) // the first one is seen to throw him
            Body.motion.HurryToHisFeet();
        MakeUpFor(Clock.FrameDelta);
        return true;
    }

    /// <summary>Whoever is struck above a shaft goes down there, and doesn't leap back at once; one of the great does. With one foot on the edge he stands through one blow.</summary>
    private void FallIntoShaft()
    {
        var centre = Centre;
        if (Body.IsGrounded || Body.IsGreat || Body.profile.IsFlyer || visiblePlayerCreature is not { body: { } hero } || !IsFree(centre, centre.PlusY(-RoomToLand)))
            return;
        float away = centre.X < hero.CenterPointPosition.X ? -1f : 1f;
        if (Body.HasAFootOnRock && IsFree(centre, centre.PlusX(away * RoomToFall))) // or it is between two walls
        {
            if (blowsTaken < BlowsToFall)
                return;
            Body.Hop(push with { X = push.X * away });
        }

        jumpTimer.SetNewDuration(FallsFor);
        astarTimer.SetNewDuration(FallsFor);
    }

    /// <summary>Back or, before a wall, past whoever strikes it, else to wherever it could stand.</summary>
    private void BreakLoose(float heroX)
    {
        if (!Body.IsGrounded || creature.IsIncapacitated || Body.IsBoss || WaitingForWeaponToFinish || !leapTimer.IsDone || cheats.enemiesStandStill.isEnabled)
            return;
        float away = Centre.X < heroX ? -1f : 1f;
        if (CanLand(away, WayOfHop))
        {
            Body.Hop(hop with { X = hop.X * away } * Body.Spring);
        }
        else if (Body.HasRoomToJump && CanLand(-away, WayOfJump))
        {
            Jump();
            Body.thisRigidbody.Velocity -= new Vector2(away * hop.X, 0f);
        }
        else
        {
            justGotHitTimer.Reset(); // or it would fall back at once
            LeapAway();
            if (!Flies)
                return;
        }

        leapTimer.SetNewDuration(BetweenLeaps);

        // No wall, no trap and no edge.
        bool CanLand(float side, float way)
        {
            var (place, end) = (Centre.PlusX(side * RoomToLand), Centre.PlusX(side * way));
            return IsFree(Centre, place) && !IsFree(place, place.PlusY(-RoomToLand)) && !MeetsTrap(end, end);
        }
    }

    /// <summary>
    /// A hero's hit ends what a common foe has announced, whatever either of them fights with, until the blade comes down or the shot leaves his hand. But his
    /// next blow comes, or a single key would hold him.
    /// </summary>
    /// <returns>False if he threatens nobody, or strikes all the same.</returns>
    public bool BeStopped(bool reels)
    {
        if (reels)
            FindBreath(); // on all machines
        if (!Enabled || Body.IsBoss || IsBloat)
            return false;
        bool isStopped = Body.tell is { Threatens: true } tell && (Body.profile.IsFlyer || reels || !tell.IsSure)
            && Weapon is not (null or { SecondsUntilBlow: not null, CanBeTakenBack: false });
        comesOnAgain |= reels && creature.IsElite && IsCornered; // else he would stay there
        if (!reels && creature.IsElite && Weapon is Flail { CanBeTakenBack: true } && Body.tell is not { Threatens: true })
            LoseTurn(StoppedFor); // the ball of one who is thrown back drops, unless it is about to strike
        if (isStopped || reels)
            LoseTurn(reels ? Body.SecondsOfReeling : StoppedFor);
        if (isStopped)
            SendTellState(NetworkMessage_SetCreatureTellState.Stopped, sendNetworkMessage: true);
        return isStopped;
    }

    /// <summary>Its next blow comes the sooner.</summary>
    private void LoseTurn(float seconds)
    {
        LoseStep(seconds);
        MakeUpFor(RestsLess);
        threatenedAt = Clock.Time - LongestWait; // it comes before those who only wait
        blowsTaken = MostWithoutAnswer; // he answers as soon as he can
        rowTimer.SetNewDuration(seconds + SameRow);
    }

    /// <summary>Its attack is forgotten. It comes on again as soon as it has found its feet.</summary>
    internal void LoseStep(float seconds)
    {
        TakeBlowBack();
        ForgetAttack();
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + seconds);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
    }

    internal void TakeBlowBack()
    {
        if (Weapon is { SecondsUntilBlow: not null, CanBeTakenBack: true } weapon)
            weapon.TakeBack();
    }
}
