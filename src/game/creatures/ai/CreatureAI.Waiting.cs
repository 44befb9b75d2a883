namespace Cindervale;

// Whoever watches a hero, but can't or needn't get at him yet, is no post: every second or so he takes one step, to and fro, his face towards the hero. Close
// to a hero he keeps his air instead (AirWhileResting).
public sealed partial class CreatureAI
{
    // Seconds.
    private const float LeastBetweenSteps = 0.8f, MostBetweenSteps = 1.4f; // from one beginning to the next
    private const float StandsFirst = 0.2f; // after he has walked or struck
    private const float GetsNowhereFor = 0.6f;
    private const float LongestBreakInRow = 1f;
    private const float WaitsQuietlyFor = 0.8f;

    // Units.
    private const float LongStep = 1f, ShortStep = 0.55f; // where there is no more room
    private const float LeastToHeroes = SecondLine - LongStep;
    private const float SamePlace = 0.3f;
    private const float BesideHero = 4f; // there, he already keeps his air to him
    private const float FromFriends = 2.3f; // from middle to middle: nobody has to step aside for him
    private const float Floor = 0.3f; // below his feet

    private readonly Timer stepTimer = new();
    private float? stepTo; // X
    private float lastSide; // -1 west, 1 east
    private Vector2 stoodAt;
    private float stoodFor; // seconds

    /// <summary>Units to the end of his step, to the west if negative: he goes there without turning, and stays until the next one.</summary>
    public float? WayOfStep => stepTo is { } x && !creature.IsIncapacitated ? x - Centre.X : null;

    /// <summary>Whom he looks at: he sees him, or waits until he comes out.</summary>
    private CreatureBody? Watched => state == CreatureAIState.Pursuing ? (visiblePlayerCreature ?? (ground != null || isOnDetour ? opponent : null))?.body : null;

    /// <summary>He stands, and begins nothing.</summary>
    private bool OnlyWaits(CreatureBody hero) =>
        Body is { KeepsDistance: true, pendingMovementDirection: Direction.None, requests.jump: false, HasAFootOnRock: true }
        && !IsCommitted && !IsAboutToThreaten && !HasJustBeenHit && !IsOutOfStep && !cheats.enemiesStandStill.isEnabled
        && Vector2.Distance(Centre, hero.CenterPointPosition) > (IsAtLeisure && MathF.Abs(hero.CenterPointPosition.Y - Centre.Y) < HeightOfStep ? BesideHero : LeastToHeroes);

    /// <summary>Others come before his next blow, and he isn't about to strike: rather than stand there, he steps back and begins anew.</summary>
    private bool IsHeldUpInRow => attackingTimer.SecondsRemaining < -LongestBreakInRow && !WaitingForWeaponToFinish;

    /// <summary>A hero is near, and it has rested, but it can't get at him, or it isn't its turn: it lets him know what it thinks of him. So does whoever sees him see stars.</summary>
    public bool Jeers => Enabled && MathF.Min(Clock.Time - MathF.Max(threatenedAt, witnessedAt), -restTimer.SecondsRemaining) > WaitsQuietlyFor && HeroBeside != null
        || Mocks;

    private CreatureBody? HeroBeside => (Watched ?? (IsListening ? heard : isOnDetour ? opponent : null)?.body) is { } hero && hero.Exists()
        && Vector2.Distance(Centre, hero.CenterPointPosition) < AroundHero ? hero : null;

    private void StepWhileWaiting()
    {
        var centre = Centre;
        float samePlace = isOnDetour && stepTo != null ? SamePlace + LongStep : SamePlace; // on a way that others bar, steps to and fro get it nowhere
        stoodFor = Vector2.Distance(centre, stoodAt) < samePlace ? stoodFor + Clock.FrameDelta : 0f;
        if (stoodFor == 0f)
            stoodAt = centre;
        if (Watched is not { } hero || !hero.Exists() || !OnlyWaits(hero))
        {
            stepTo = null;
            stepTimer.SetNewDuration(StandsFirst);
            if (Body.pendingMovementDirection != Direction.None)
                lastSide = 0f;
            return;
        }

        if (!stepTimer.IsDone)
            return;
        bool isStuck = WayOfStep is { } left && MathF.Abs(left) > SamePlace; // others hold him there
        stepTo = null;
        stepTimer.SetNewDuration(Chance.GetRandomFloat(LeastBetweenSteps, MostBetweenSteps));
        // To and fro, and never twice the same way beside friends: those behind him would close up.
        float side = lastSide == 0f ? (creature.NetID.ushortValue & 1) * 2f - 1f : -lastSide;
        var target = hero.CenterPointPosition;
        if (!isStuck && !TakesStep(side, target) && (lastSide == 0f || !SharesHero(visiblePlayerCreature)))
            TakesStep(-side, target);
    }

    private bool TakesStep(float side, Vector2 hero)
    {
        float way = side * (IsGoodStep(side * LongStep, hero) ? LongStep : ShortStep);
        if (MathF.Abs(way) < LongStep && !IsGoodStep(way, hero))
            return false;
        (stepTo, lastSide) = (Centre.X + way, side);
        struckFrom.X += way; // a step is no change of place
        return true;
    }

    /// <summary>On the same floor, out of every trap, with the hero still in sight and in his line of fire, and in nobody's way.</summary>
    private bool IsGoodStep(float way, Vector2 hero)
    {
        var own = Body.ColliderBounds;
        Vector2 centre = own.Centre, place = centre.PlusX(way), foot = new(place.X + MathF.CopySign(own.Width * 0.5f, way), own.Min.Y - Floor);
        float distance = Vector2.Distance(place, hero);
        if (distance < LeastToHeroes && distance < Vector2.Distance(centre, hero) || visiblePlayerCreature.Exists() && game.TotalBlocksInPath(place, hero) > 0)
            return false;
        bool hasFloor = game.HasBlockOnPoint(foot) && game.HasBlockOnPoint(foot with { X = place.X });
        bool isWalled = game.HasBlockOnPoint(foot with { Y = own.Centre.Y }) || game.HasBlockOnPoint(foot with { Y = own.Min.Y + Floor });
        if (!hasFloor || isWalled || game.dungeonRoom.IsInPassage(place) && !game.dungeonRoom.IsInPassage(centre)
            || game.dungeonRoom.Endangers(own.With(Box.Around(place, own.Size))))
        {
            return false;
        }

        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { KeepsDistance: true } other })
                continue;
            var there = other.CenterPointPosition;
            float between = MathF.Abs(there.X - place.X);
            if (between < FromFriends && between < MathF.Abs(there.X - centre.X) && MathF.Abs(there.Y - centre.Y) < own.Height)
                return false;
        }

        return Weapon is not RangedWeapon || !HasFriendBetween(place, hero, isShot: true) || HasFriendInLineOfFire;
    }
}
