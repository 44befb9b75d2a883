namespace Cindervale;

// Whoever watches a hero, but can't or needn't get at him yet, stands there, his face towards him. Now and then he takes a slow step: nearer behind the hero's back, and out of the way of
// whoever burns. Only the great prowl to and fro. Close to a hero he keeps his air instead (AirWhileResting).
public sealed partial class CreatureAI
{
    // Seconds.
    private const float LeastBetweenSteps = 1.2f, MostBetweenSteps = 2.8f; // in which he stands
    private const float LeastOfGreat = 0.15f, MostOfGreat = 0.7f; // likewise
    private const float StandsFirst = 0.2f; // after he has walked or struck
    private const float GetsNowhereFor = 0.6f;
    private const float LongestBreakInRow = 1f;

    // Units.
    private const float LongestStep = 1.2f, LongStep = 1f, ShortStep = 0.55f, LeastStep = 0.3f; // where there is no more room
    private const float LeastToHeroes = SecondLine - LongStep;
    private const float BeforeLine = 0.8f; // of that in which he waits
    private const float SamePlace = 0.3f;
    private const float BesideHero = 4f; // there, he already keeps his air to him
    private const float FromFriends = 2.3f; // from middle to middle: nobody has to step aside for him
    private const float Floor = 0.3f; // below his feet

    // Units a second.
    private const float SlowestProwl = 0.8f, FastestProwl = 1.2f;
    private const float SlowestOfGreat = 1.3f, FastestOfProwls = 2f;

    private readonly Timer stepTimer = new();
    private float? stepTo; // X
    private float strayed; // units from where he began to wait, to the west if negative
    private Vector2 stoodAt;
    private float stoodFor; // seconds

    /// <summary>Units to the end of his step, to the west if negative: he goes there without turning, and stays until the next one.</summary>
    public float? WayOfStep => (Runs ? runsTo : stepTo) is { } x && !creature.IsIncapacitated ? x - Centre.X : null;

    /// <summary>Units a second.</summary>
    internal float SpeedOfStep { get => Runs ? runsAt : field; private set; }

    /// <summary>He goes to and fro without haste, and without dust: players shall look at whoever fights.</summary>
    internal bool Prowls => stepTo != null && !LeavesTrap && SpeedOfStep <= FastestOfProwls;

    /// <summary>Whom he looks at: he sees him, or waits until he comes out.</summary>
    private CreatureBody? Watched => state == CreatureAIState.Pursuing ? (visiblePlayerCreature ?? (ground != null || isOnDetour ? opponent : null))?.body : null;

    /// <summary>He stands, and begins nothing.</summary>
    private bool OnlyWaits(CreatureBody hero) =>
        Body is { KeepsDistance: true, pendingMovementDirection: Direction.None, requests.jump: false, HasAFootOnRock: true }
        && !IsCommitted && !IsAboutToThreaten && !HasJustBeenHit && !IsOutOfStep && !cheats.enemiesStandStill.isEnabled
        && Vector2.Distance(Centre, hero.CenterPointPosition) > (IsAtLeisure && MathF.Abs(hero.CenterPointPosition.Y - Centre.Y) < HeightOfStep ? BesideHero : LeastToHeroes);

    /// <summary>Others come before his next blow, and he isn't about to strike: rather than stand there, he steps back and begins anew.</summary>
    private bool IsHeldUpInRow => attackingTimer.SecondsRemaining < -LongestBreakInRow && !WaitingForWeaponToFinish;

    private void StepWhileWaiting()
    {
        var centre = Centre;
        float samePlace = isOnDetour && stepTo != null ? SamePlace + LongestStep : SamePlace; // on a way that others bar, steps to and fro get it nowhere
        stoodFor = Vector2.Distance(centre, stoodAt) < samePlace ? stoodFor + Elapsed : 0f;
        if (stoodFor == 0f)
            stoodAt = centre;
        if (ClosesInOnDazed())
            return;
        if (Watched is not { } hero || !hero.Exists() || !OnlyWaits(hero) || HasYetToBound)
        {
            stepTo = null;
            stepTimer.SetNewDuration(StandsFirst);
            if (Body.pendingMovementDirection != Direction.None)
                strayed = 0f;
            return;
        }

        var target = hero.CenterPointPosition;
        float toHero = target.X < centre.X ? -1f : 1f;
        if (!stepTimer.IsDone)
            return;
        bool isStuck = WayOfStep is { } left && MathF.Abs(left) > SamePlace; // others hold him there
        stepTo = null;
        stepTimer.SetNewDuration(creature.IsElite ? MostOfGreat : MostBetweenSteps);
        if (isStuck)
            return;
        bool makesWay = game.fightWatch.FindFlameBeside(centre) is { } flame && (centre.X - flame.X) * toHero < 0f; // without haste, and never towards the hero
        if (creature.IsElite)
        {
            float side = !hero.IsFacingX(centre.X) ? toHero : strayed == 0f ? (creature.NetID.ushortValue & 1) * 2f - 1f : -MathF.Sign(strayed); // around one place, or he would drift through the room
            if (TakesStep(side, target, LongestStep) || TakesStep(-side, target, ShortStep))
                Step(Chance.GetRandomFloat(SlowestOfGreat, FastestOfProwls));
        }
        else if ((makesWay || !hero.IsFacingX(centre.X)) && TakesStep(makesWay ? -toHero : toHero, target, LongStep))
        {
            Step(Chance.GetRandomFloat(SlowestProwl, FastestProwl));
        }
    }

    /// <summary>He has chosen where to.</summary>
    private void Step(float speed)
    {
        SpeedOfStep = speed;
        stepTimer.SetNewDuration(MathF.Abs(stepTo!.Value - Centre.X) / speed + (creature.IsElite ? Chance.GetRandomFloat(LeastOfGreat, MostOfGreat) : Chance.GetRandomFloat(LeastBetweenSteps, MostBetweenSteps)));
    }

    private bool TakesStep(float side, Vector2 hero, float longest)
    {
        foreach (float way in (ReadOnlySpan<float>)[longest, LongStep, ShortStep, LeastStep])
        {
            if (way > longest || !IsGoodStep(side * way, hero))
                continue;
            stepTo = Centre.X + side * way;
            strayed += side * way;
            struckFrom.X += side * way; // a step is no change of place
            return true;
        }

        return false;
    }

    /// <summary>On the same floor, out of every trap, with the hero still in sight and in his line of fire, and in nobody's way.</summary>
    /// <param name="isInHaste">Only floor, walls and traps count.</param>
    private bool IsGoodStep(float way, Vector2 hero, bool isInHaste = false)
    {
        var own = Body.ColliderBounds;
        Vector2 centre = own.Centre, place = centre.PlusX(way), foot = new(place.X + MathF.CopySign(own.Width * 0.5f, way), own.Min.Y - Floor);
        float distance = Vector2.Distance(place, hero);
        float least = HoldsBack ? LineToWaitInAt(visiblePlayerCreature!) - BeforeLine : LeastToHeroes;
        if (!isInHaste && (distance < least && distance < Vector2.Distance(centre, hero) || visiblePlayerCreature.Exists() && game.TotalBlocksInPath(place, hero) > 0))
            return false;
        bool hasFloor = game.HasBlockOnPoint(foot) && game.HasBlockOnPoint(foot with { X = place.X });
        bool isWalled = game.HasBlockOnPoint(foot with { Y = own.Centre.Y }) || game.HasBlockOnPoint(foot with { Y = own.Min.Y + Floor });
        if (!hasFloor || isWalled || Body.WouldStandInGreat(place) || game.dungeonRoom.IsInPassage(place) && !game.dungeonRoom.IsInPassage(centre)
            || game.dungeonRoom.Endangers(own.With(Box.Around(place, own.Size))))
        {
            return false;
        }

        if (isInHaste)
            return true;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { KeepsDistance: true } other })
                continue;
            var there = other.CenterPointPosition;
            there.X = friend.ai.stepTo ?? there.X;
            float between = MathF.Abs(there.X - place.X);
            if (between < FromFriends && between < MathF.Abs(there.X - centre.X) && MathF.Abs(there.Y - centre.Y) < own.Height)
                return false;
        }

        return Weapon is not RangedWeapon || !HasFriendBetween(place, hero, isShot: true) || HasFriendInLineOfFire;
    }
}
