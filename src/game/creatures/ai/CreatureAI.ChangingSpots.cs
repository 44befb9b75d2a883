namespace Cindervale;

// Nobody near a fight stands on one spot, whatever keeps him from it: after half a second he leaps on to another one, and so does at once whoever has shot or thrown from there. Where others have taken
// all ground, he changes places with the friend beside him: one leaps over, the other runs through below. Where there is nobody either, he runs along his own floor.
public sealed partial class CreatureAI
{
    private const int MostSpots = 12; // at which he looks in one go

    // Seconds.
    private const float StaysOnSpot = 0.45f, StaysWhereHeShot = 0.1f;
    private const float BetweenThoseWhoChange = 0.25f; // around one hero: each is seen
    private const float LooksForSpotAgain = 0.35f, BetweenThoseWhoLook = 0.04f; // the second one: around one hero, as it takes long
    private const float LongestRun = 0.7f;

    // Units.
    private const float EndOfFight = 11f; // from the hero
    private const float OneSpot = 0.5f, ToNextSpot = 2f;
    private const float BesideFriend = 4.6f;
    private const float FarRun = 2.8f, ShortRun = 1.4f;
    private const float ShootsFrom = 8.5f; // the hero: whoever reaches him from farther away comes no nearer than that

    // Units a second.
    private const float LeapsUp = 8.5f; // over heads
    private const float RunsBelow = 6f, RunsAlone = 4.2f;

    // A spot is worth as many units from friends more.
    private const float WorthOfSight = 4f, WorthOfNewSpot = 3f;

    private bool changesSpot; // in this leap
    private bool runsEast; // the next time, if there is room
    private Vector2 spot, lastSpot;
    private float onSpotSince, looksForSpotAt; // game time
    private readonly Timer runTimer = new();
    private float runsTo, runsAt; // X, and units a second
    private Creature? runsBelow; // a friend who leaps over it

    private bool Runs => runTimer.IsRunning;

    /// <summary>It does nothing that players would wait for. The great have ways of their own.</summary>
    private bool OnlyLooksOn => (state == CreatureAIState.Pursuing || IsListening) && !creature.IsElite && !IsCommitted && !HasJustBeenHit && !HasToAnswer && !IsAboutToThreaten && !IsOutOfStep
        && !IsOutOfBreath && !Flies && !(creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } && !hasSeenEnemy)
        && Body is { KeepsDistance: true, HasAFootOnRock: true, IsDoingBloatSequence: false, tell: not { IsShowing: true } };

    private bool HasShotFromHere => Weapon is RangedWeapon && rowsFromThere > 0 && Vector2.Distance(Centre, struckFrom) < OnePlace;

    /// <summary>It has rested, and nobody keeps it from a shot.</summary>
    private bool ShootsNow => FightsFromAfar && restTimer.IsDone && WaitsBecause == ReasonToWait.None && CanStrikeFromHere;

    /// <returns>True if it leaps or runs.</returns>
    private bool ChangesSpot()
    {
        var centre = Centre;
        if (Runs && !IsCommitted && !HasJustBeenHit && MathF.Abs(runsTo - centre.X) > SamePlace)
        {
            Body.pendingMovementDirection = Direction.None;
            return true;
        }

        runTimer.Reset();
        if (!OnlyLooksOn || (visiblePlayerCreature ?? (IsListening ? heard : opponent)) is not { IsAlive: true, IsAffectedByStunDebuff: false, body.CenterPointPosition: var there } hero
            || !hero.Exists() || Vector2.Distance(centre, there) is < SecondLine or > EndOfFight)
        {
            (spot, onSpotSince) = (centre, Clock.Time);
            return false;
        }

        if (Surges(centre, there))
            return true;
        if (Vector2.Distance(centre, spot) > OneSpot)
            (spot, onSpotSince) = (centre, Clock.Time);
        if (Clock.Time < MathF.Max(looksForSpotAt, onSpotSince + (HasShotFromHere ? StaysWhereHeShot : StaysOnSpot)) || !hero.changedSpotTimer.IsDone || !CanLeap || ShootsNow)
            return false;
        looksForSpotAt = Clock.Time + LooksForSpotAgain;
        hero.changedSpotTimer.SetNewDuration(BetweenThoseWhoLook);
        stalks = changesSpot = true; // he leaps faster, and threatens nobody before he stands there
        var next = FindSpot(centre, there);
        if (next == null && FindPartner(centre) is { } friend)
        {
            next = friend.Centre;
            friend.RunTo(centre.X, RunsBelow, below: creature);
        }

        if (next is not { } place)
        {
            stalks = changesSpot = false;
            return RunsAside(centre, there);
        }

        lastSpot = centre;
        hero.changedSpotTimer.SetNewDuration(BetweenThoseWhoChange);
        LeaveGround();
        EndDetour();
        LeapTo(centre, place, LeapsUp);
        return true;
    }

    /// <summary>The best to which one leap takes it: apart from friends, rather where it sees the hero, and not straight back.</summary>
    private Vector2? FindSpot(Vector2 centre, Vector2 hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid)
            return null;
        var cell = grid.GetCellAt(centre);
        bool comesOn = WouldShootPast(centre, hero);
        float own = Vector2.Distance(centre, hero), farthest = comesOn ? MathF.Min(own, EndOfFight) : EndOfFight, below = float.PositiveInfinity;
        float nearest = Weapon is RangedWeapon && !comesOn ? MathF.Min(ShootsFrom, own) : IsOutsideRing(hero) ? OutsideHeap : SecondLine;
        for (int i = 0; i < MostSpots; i++)
        {
            float most = float.NegativeInfinity;
            Vector2? best = null;
            for (int x = -CellsOfPack; x <= CellsOfPack; x++)
            {
                for (int y = -CellsBelow; y <= CellsAbove; y++)
                {
                    var at = cell + new Vector2(x, y);
                    if (!grid.IsFloor(at) || grid.IsPassage(at) || grid.GetNode(at) is not { } node)
                        continue;
                    var place = PlaceOn(grid, node);
                    float toHero = Vector2.Distance(place, hero), way = Vector2.Distance(place, centre);
                    if (toHero < nearest || toHero > farthest || way < ToNextSpot || IsKeptOut && (place.X - hero.X) * (centre.X - hero.X) < 0f)
                        continue;
                    float worth = WorthToPack(place, hero) - (toHero + way) * WorthOfNearness - (Vector2.Distance(place, lastSpot) < ToNextSpot ? WorthOfNewSpot : 0f);
                    if (worth + WorthOfSight <= most || worth >= below)
                        continue; // whether it sees him is asked last: that takes longest
                    worth += IsFree(place, hero) ? WorthOfSight : 0f;
                    if (worth > most && worth < below)
                        (best, most) = (place, worth);
                }
            }

            if (best is not { } found || IsGoodSpot(found, hero) && CanLeapTo(centre, found, FarthestStalk))
                return best;
            below = most;
        }

        return null;
    }

    /// <summary>It comes closer, or it would do so for ever.</summary>
    private bool WouldShootPast(Vector2 centre, Vector2 hero) => Weapon is RangedWeapon weapon && !weapon.Reaches(centre, hero);

    /// <summary>Players see it there, and whoever reaches the hero with his shots still does.</summary>
    private bool IsGoodSpot(Vector2 place, Vector2 hero) => (device.isOnline || CreatureTracker.IsSeen(place))
        && (Weapon is not RangedWeapon weapon || !CanStrikeFromHere || weapon.Reaches(place, hero) && IsFree(place, hero) && (ThrowsOverFriends || !HasFriendBetween(place, hero, isShot: true)));

    /// <summary>The nearest friend on its floor who only looks on, too.</summary>
    private CreatureAI? FindPartner(Vector2 centre)
    {
        CreatureAI? found = null;
        float nearest = BesideFriend;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, IsIncapacitated: false, ai: { Enabled: true, Runs: false } ai })
                continue;
            var there = ai.Centre;
            float between = MathF.Abs(there.X - centre.X);
            if (between > OneSpot && between < nearest && MathF.Abs(there.Y - centre.Y) < OneSpot && ai.OnlyLooksOn && !game.dungeonRoom.IsInPassage(there) && IsWithinLeap(centre, there)
                && game.HasBlockOnPoint(new Vector2((centre.X + there.X) * 0.5f, Body.ColliderBounds.Min.Y - Floor)))
            {
                (found, nearest) = (ai, between);
            }
        }

        return found;
    }

    /// <summary>To and fro.</summary>
    private bool RunsAside(Vector2 centre, Vector2 hero)
    {
        runsEast = !runsEast;
        float side = runsEast ? 1f : -1f;
        foreach (float way in (ReadOnlySpan<float>)[FarRun, ShortRun, -FarRun, -ShortRun])
        {
            if (!IsGoodRun(centre, side * way, hero))
                continue;
            RunTo(centre.X + side * way, RunsAlone);
            return true;
        }

        return false;
    }

    private bool IsGoodRun(Vector2 centre, float way, Vector2 hero) =>
        IsGoodStep(way, hero)
        && (Weapon is not RangedWeapon || Vector2.Distance(centre.PlusX(way), hero) >= MathF.Min(ShootsFrom, Vector2.Distance(centre, hero)) || WouldShootPast(centre, hero));

    private void RunTo(float x, float speed, Creature? below = null)
    {
        (runsTo, runsAt, runsBelow) = (x, speed, below);
        runTimer.SetNewDuration(LongestRun);
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after one of those around this hero has changed his spot; the next one waits for it.</summary>
    internal readonly Timer changedSpotTimer = new();
}
