using System.Runtime.CompilerServices;

namespace Cindervale;

// Where it stands while it can't get at a hero. In a passage nobody gets past a friend: one goes in, all others hold the room, and whoever shoots looks for a
// place without a friend in his line.
public sealed partial class CreatureAI
{
    private const int CellsItKnows = 250; // those nearest to it

    // Units.
    private const float LeastToHero = 4.5f;
    private const float MostToHero = 18f;
    private const float BetweenGrounds = 1.9f;
    private const float WidthOfLine = 0.8f;
    private const float OnItsGround = 0.4f;
    private const float HeightOfStep = 1f;
    private const float WorthOfHeight = 1.5f; // for each unit that a shooter stands above his target
    private const float WorthOfFreeWay = 5f;
    private const float HalfABodyOnGround = 0.6f;
    internal const float AtArmsLength = 2.6f; // of a hero, from middle to middle

    private const int MostAtArmsLength = 2;

    // Seconds.
    private const float StaysOnGround = 2f;
    private const float LooksForGroundAgain = 1f;
    private const float TimeForUnit = 0.5f;
    private const float BetweenThoseWhoComeIn = 3f;
    private const float HasToArrive = 5f; // then another one may try
    private const float BearsCrush = 0.6f;

    // While one of them chooses.
    private static readonly List<Astar.Node> known = new(CellsItKnows);
    private static bool[] isKnown = []; // by the indexes of all nodes

    private readonly Timer groundTimer = new();
    private Creature? opponent; // the last hero whom it saw
    private Vector2? outOfReach;
    private float crushed; // seconds
    private bool hasGivenWay;

    /// <summary>Where it wants to stand: from then on, others count it there, too.</summary>
    internal Vector2? ground
    {
        get;
        private set
        {
            field = value;
            creature.Faction?.Claim(value, creature);
        }
    }

    private bool IsOnWayToGround => ground is { } place
        && (MathF.Abs(place.X - Centre.X) > OnItsGround + (stepTo == null ? 0f : LongestStep) || MathF.Abs(place.Y - Centre.Y) > HeightOfStep);

    /// <summary>What flies straight would strike a friend before it reaches its target; a bomb would burst among friends, or at his own feet.</summary>
    private bool HasFriendInLineOfFire => WouldShootFriendIn(0f);

    /// <summary>He steps into it while the flame climbs.</summary>
    private bool WillHaveFriendInLineOfFire => WouldShootFriendIn(TellDuration);

    /// <summary>Where one of the great who comes through the air will stand.</summary>
    private Vector2? ThrowsFrom => !FightsDuel ? null : Body.IsAway ? Body.PlaceBelow.PlusY(HalfABodyOnGround) : Landing;

    private bool WouldShootFriendIn(float seconds)
    {
        var target = visiblePlayerCreature?.body?.CenterPointPosition ?? lastKnownPositionOfTarget;
        if (Weapon is GrenadeWeapon bomb)
            return !(ThrowsFrom is { } place && Vector2.Distance(place, target) > NeedsRoomOf) && bomb.FindSpot(creature, target) == null;
        return Weapon is RangedWeapon { AI.needsClearLineOfSight: true } && HasFriendBetween(ThrowsFrom ?? Centre, target, isShot: true, seconds);
    }

    /// <summary>Friends before it are no reason to go elsewhere. Whether its bomb would burst among them, it asks when it throws.</summary>
    private bool ThrowsOverFriends => Weapon is RangedWeapon { AI.needsClearLineOfSight: false };

    private bool HasFriendBetween(Vector2 from, Vector2 target, bool isShot, float inSeconds = 0f) => FindFriendBetween(from, target, isShot, inSeconds) != null;

    private Creature? FindFriendBetween(Vector2 from, Vector2 target, bool isShot, float inSeconds = 0f)
    {
        const float Fastest = 20f; // units a second: a friend
        if (Vector2.Distance(from, target) < WidthOfLine)
            return null;
        foreach (var friend in db.faction_dark.InFightNear(new Box(Vector2.Min(from, target), Vector2.Max(from, target)).Enlarged(WidthOfLine + Fastest * inSeconds)))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false } body, ai: var ai }
                || isShot && (ai.IsBloat || ai.DucksForFriends))
            {
                continue; // what flies looks out for itself, and a bloat is a bomb
            }

            if (IsBetween(body.CenterPointPosition.PlusX(body.OwnVelocity.X * inSeconds), from, target, WidthOfLine))
                return friend;
        }

        return null;
    }

    /// <summary>Whoever would go on to a better place, although nothing keeps him from striking here, may never strike at all.</summary>
    private bool CanStrikeFromHere => visiblePlayerCreature.Exists() && IsCloseEnoughToAttack && !HandIsEmpty && !IsBarred;

    /// <summary>It shall not come closer now, and there is a better place than this one.</summary>
    private bool HoldsGround(Vector2 centre)
    {
        opponent = visiblePlayerCreature ?? opponent;
        if (IsCommitted || IsCalled && CanStrikeFromHere || opponent is not { IsAlive: true, body: { } hero } || !opponent.Exists())
        {
            LeaveGround();
            return false;
        }

        var target = hero.CenterPointPosition;
        leavesPastHeroes &= IsAbovePit(centre, target);
        if (IsOnWayToGround && !groundTimer.IsDone && !(IsDue && (Weapon is not RangedWeapon || CanStrikeFromHere)) && (ground!.Value.X - target.X) * (centre.X - target.X) > 0f)
            return true; // nobody turns at every leap of a hero
        bool shoots = Weapon is RangedWeapon, hasToWait = !creature.IsElite && HasFriendInLineOfFire, hasNoRoom = HasNoRoom(shoots, centre, target), leaves = LeavesPlace(opponent);
        bool reaches = FightsFromAfar && visiblePlayerCreature.Exists() && IsCloseEnoughToAttack;
        AskForFreeLine(hasToWait, centre, target);
        if (!hasNoRoom && !leaves && !hasToWait && (reaches || (shoots
            ? (creature.IsElite || !game.dungeonRoom.IsInPassage(target)) && (TriesFromCloserBy || Weapon!.ReachesUp(target.Y - centre.Y))
            : MayComeCloser(opponent, centre, target))))
        {
            LeaveGround();
            return false;
        }

        if (groundTimer.IsDone || shoots && ground != null && !IsOnWayToGround) // the hero has gone on: from there, no shot reaches him any more
        {
            outOfReach = ground; // it had time enough, or has stood there for long enough
            ground = ChooseGround(centre, target, shoots);
            if (leaves && ground == null)
                ground = ChooseGround(centre, target, shoots: false, isBehindOthers: true);
            if (leaves && ground == null)
                fallBackTimer.Reset();
            if (hasNoRoom && ground == null)
                ground = FindRoom(centre, target);
            groundTimer.SetNewDuration(ground is { } place ? StaysOnGround + Vector2.Distance(place, centre) * TimeForUnit : LooksForGroundAgain);
            if (hasNoRoom && ground == null)
            {
                LeapAway();
                if (!Flies && Body.IsCrushed)
                    BreakLoose(target.X); // over those who stand before it
            }
        }

        return ground != null || hasToWait && visiblePlayerCreature.Exists(); // whoever doesn't see him has no line yet
    }

    /// <summary>By others on foot who can strike him.</summary>
    private bool IsSurrounded(Vector2 hero, int by = MostAtArmsLength)
    {
        int others = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, IsIncapacitated: false, body: { profile.IsFlyer: false } body, ai: var ai }
                && Vector2.DistanceSquared(ai.Landing ?? body.CenterPointPosition, hero) < AtArmsLength * AtArmsLength)
            {
                others++;
            }
        }

        return others >= by;
    }

    /// <summary>
    /// Friends leave it less than half a body on this ledge, or so many stand there that nobody could tell them apart: it goes, and comes again when some may have
    /// fallen.
    /// </summary>
    private bool HasNoRoom(bool shoots, Vector2 centre, Vector2 hero)
    {
        crushed = Body.IsCrushed || IsOneTooMany(centre, hero) ? crushed + Elapsed : 0f;
        bool isCrushed = crushed > BearsCrush;
        hasGivenWay = isCrushed || hasGivenWay && !groundTimer.IsDone;
        return isCrushed || hasGivenWay && (!shoots || SlipsPastHeroes);
    }

    private void LeaveGround()
    {
        leavesPastHeroes = false;
        if (ground == null)
            return;
        ground = null;
        groundTimer.Reset();
    }

    /// <summary>
    /// Into a passage they come one after the other, with a pause in which a hero can come out, unless he shoots from there. The great wait for none of that, and
    /// small ones make way for them.
    /// </summary>
    private bool MayComeCloser(Creature hero, Vector2 centre, Vector2 target)
    {
        if (IsCalled || !hero.IsInNarrows && !game.dungeonRoom.IsInPassage(target))
            return true;
        if (LetsHeroComeOut)
            return false;
        if (FindFriendBetween(centre, target, isShot: false) is { } friend && (!creature.IsElite || friend.IsElite))
            return false;
        bool isThere = Vector2.Distance(centre, target) < LeastToHero, isNew = hero.whoComesIn != creature.NetID;
        if (isNew && !isThere && !creature.IsElite && !hero.comesInTimer.IsDone && hero.CurrentWeapon is not RangedWeapon)
            return false;
        hero.whoComesIn = creature.NetID;
        if (isThere || isNew)
            hero.comesInTimer.SetNewDuration(isThere ? BetweenThoseWhoComeIn : HasToArrive);
        return true;
    }

    /// <summary>Also while it strikes or rests there: the next one comes some time after it has fallen.</summary>
    private void StayInPassage()
    {
        if (opponent is { whoComesIn: var first, comesInTimer: { IsRunning: true } timer, body: { } hero } && first == creature.NetID && opponent.Exists()
            && Vector2.Distance(Centre, hero.CenterPointPosition) < LeastToHero)
        {
            timer.SetNewDuration(BetweenThoseWhoComeIn);
        }
    }

    /// <summary>The nearest place that will do; somebody who shoots likes to stand high.</summary>
    [MethodImpl(DungeonRoom.FastFromTheStart)]
    private Vector2? ChooseGround(Vector2 centre, Vector2 target, bool shoots, bool isBehindOthers = false)
    {
        if (game.dungeonRoom.astarGrid is not { } grid || grid.GetNode(grid.GetCellAt(centre)) is not { } own)
            return null;
        LookAround(grid, own, barred: grid.GetNode(grid.GetCellAt(target))); // no way leads through the hero
        Vector2? best = null, mouth = LetsHeroComeOut ? game.dungeonRoom.FindMouth(target) : null;
        float least = float.PositiveInfinity;
        foreach (var node in known)
        {
            if (!node.isFloor)
                continue;
            var place = grid.GetWorldPosition(node) - new Vector2(0f, DungeonRoom.Scale * 0.5f - HalfABodyOnGround);
            float cost = Vector2.Distance(place, centre) - (shoots ? MathF.Max(place.Y - target.Y, 0f) * WorthOfHeight : 0f);
            if (mouth is { } way)
                cost += Vector2.Distance(place, way) is var toMouth && toMouth < BeforeMouth ? BarsMouth : toMouth * WorthOfMouth;
            if (cost >= least || place == outOfReach)
                continue; // what follows only adds to it, and looks through the whole room
            if (!shoots && HasFriendBetween(place, target, isShot: false))
                cost += WorthOfFreeWay;
            if (isBehindOthers)
                cost += CountBarredFrom(place, target) * WorthOfFreeWay;
            if (cost < least && (isBehindOthers ? IsWayOut(centre, place, target) : IsGoodGround(grid, node, place, target, shoots)))
                (best, least) = (place, cost);
        }

        known.Clear(); // or they would keep a room that has long been left
        return best;
    }

    /// <summary>Writes down the cells around one, the nearest ones first.</summary>
    private static void LookAround(Astar.Grid grid, Astar.Node from, Astar.Node? barred = null)
    {
        if (isKnown.Length < grid.Nodes.Count)
            isKnown = new bool[grid.Nodes.Count];
        Array.Clear(isKnown);
        known.Add(from);
        isKnown[from.index] = true;
        if (barred != null)
            isKnown[barred.index] = true;
        for (int i = 0; i < known.Count; i++)
        {
            foreach (var next in known[i].adjacentNodes)
            {
                if (known.Count == CellsItKnows || isKnown[next.index])
                    continue;
                isKnown[next.index] = true;
                known.Add(next);
            }
        }
    }

    private bool IsGoodGround(Astar.Grid grid, Astar.Node node, Vector2 place, Vector2 target, bool shoots)
    {
        if (!CanWaitAt(place, target) || IsTaken(place, BetweenGrounds) || IsFull(place))
            return false;

        // Whether it sees him is asked last: that takes longest.
        return shoots
            ? (ThrowsOverFriends || !HasFriendBetween(place, target, isShot: false)) && Sees() && Weapon!.Reaches(place, target)
            : !grid.IsPassage(node.vector) && !grid.IsNarrow(node.vector) && !(IsUnderFire && Sees());

        bool Sees() => game.TotalBlocksInPath(place, target) == 0;
    }

    private bool CanWaitAt(Vector2 place, Vector2 target) =>
        Vector2.Distance(place, target) is >= LeastToHero and <= MostToHero && !(fallBackTimer.IsRunning && IsWhereItWas(place, target))
            && PlayersSee(place) && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size));

    private bool IsTaken(Vector2 place, float spacing)
    {
        if (Body.WouldStandInGreat(place))
            return true;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, Template.fliesTowardsTarget: false, body: { } body, ai: { } ai }
                && Vector2.Distance(ai.ground ?? (body.FallsIn ? body.PlaceBelow.PlusY(HalfABodyOnGround) : body.CenterPointPosition), place) < spacing)
            {
                return true;
            }
        }

        return false;
    }

    private void GoToGround(Vector2 centre)
    {
        bool getsNowhere = GetsNowhere();
        if (IsOnWayToGround)
        {
            WalkTo(centre, ground!.Value);
            if (getsNowhere)
                groundTimer.Reset(); // it chooses another one
        }
        else if (opponent is { body: { } hero })
        {
            TurnToIfNotTurning(hero.CenterPointPosition.X);
        }

        if (hasGivenWay && getsNowhere)
            LeapAway(); // a friend stands on its way
    }
}

public sealed partial class Creature
{
    // Of a hero in a passage.
    internal NetID whoComesIn;
    internal readonly Timer comesInTimer = new();
}

public sealed partial class DungeonRoom
{
    /// <summary>There, nobody gets past another one.</summary>
    public bool IsInPassage(Vector2 place) => astarGrid is { } grid && grid.IsPassage(grid.GetCellAt(place));
}
