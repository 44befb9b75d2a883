namespace Cindervale;

// No fight with one of the great stays in a corner: whoever has struck him there a few times sees him come out, shoulder first past the hero or, where the floor is too short for
// that, in a leap. No blow holds him on that way.
public sealed partial class CreatureAI
{
    private const int BlowsInOnePlace = 6, BlowsAtWall = 2; // that he takes there
    private const float TwoCells = 4f, OnSameSide = 3f; // units; the second one counts as a longer way
    private const float LongestInOnePlace = 5f; // seconds

    // Shoulder first.
    private const float FarthestRush = 6f; // units to the hero
    private const float RushesPast = 1.7f, RushesOn = 2f; // units: past him at least, and so much further if there is room
    private const float SpeedOfRush = 13f; // units a second
    private const float LongestPath = 3.5f; // units of it that one still sees behind him
    private const float RoomOfRush = 1f, DeepestRush = 5f; // units between two looks at its way, and below that
    private const float RushedIn = 0.2f; // seconds before his blow: he has turned by then
    private const float LongestRush = 0.8f, LooksForWayOut = 0.35f, TellOfRush = 0.6f; // seconds; the last one with the time for which he crouches

    private Vector2 beatenAt;
    private float beatenSince; // game time
    private int blowsThere, blowsAtWall;
    private bool getsOut; // in this leap
    private float leavesBefore = float.PositiveInfinity; // game time: then he answers from where he is
    private Vector2 rushesFrom; // as he was seen
    private float rushesTo, rushesUntil = float.NegativeInfinity, rushedAt = float.NegativeInfinity; // X, and game time
    private float lookedPastAt = float.NegativeInfinity; // game time
    private bool seesWayPast;

    /// <summary>He comes out of a corner: blows hurt him, and don't throw him back into it.</summary>
    internal bool GetsOut => Rushes || getsOut && Flies;

    internal bool Rushes => Clock.Time < rushesUntil;

    /// <summary>Before he threatens anybody, he looks for his way out. A bloat bounds out of it.</summary>
    private bool IsAboutToGetOut => HasToGetOut && !IsBloat && Clock.Time < leavesBefore;

    private void CountBlowThere()
    {
        if (Vector2.Distance(Centre, beatenAt) > TwoCells)
            (beatenAt, beatenSince, blowsThere) = (Centre, Clock.Time, 0);
        blowsThere++;
        blowsAtWall = IsCornered ? blowsAtWall + 1 : 0;
    }

    private bool HasToGetOut => creature.IsElite && (IsInTightPlace || blowsAtWall >= BlowsAtWall && IsCornered || !StrikesFirst && Vector2.Distance(Centre, beatenAt) <= TwoCells
        && (blowsThere >= BlowsInOnePlace || blowsThere > 0 && Clock.Time - beatenSince > LongestInOnePlace));

    /// <summary>As soon as he has found his feet: an opening that somebody has earned lasts as long as any other.</summary>
    private void GetOut()
    {
        if (!HasToGetOut || Body.IsHelpless || IsOffBalance || creature.IsAffectedByStunDebuff || state != CreatureAIState.Pursuing || IsCommitted)
        {
            leavesBefore = float.PositiveInfinity;
            return;
        }

        if (float.IsPositiveInfinity(leavesBefore))
            leavesBefore = Clock.Time + LooksForWayOut;
        if (!Body.HasAFootOnRock || !landingTimer.IsDone || cheats.enemiesStandStill.isEnabled || Body.motion.HasYetToRoar)
            return;
        landingTimer.SetNewDuration(LooksForLandingAgain);
        if (!RushPast(RushesOn) && !LeapOut())
        {
            if (IsInTightPlace)
                foundNoBrinkAt = Clock.Time;
            if (!HasToGetOut || ComesOn && FightsDuel && (visiblePlayerCreature ?? opponent) is { body.PlaceAfterHurl: var there } && ComesDownElsewhere(there, BetweenDescents))
                return;
            BreakLoose(((visiblePlayerCreature ?? opponent)?.body?.CenterPointPosition ?? beatenAt).X);
            leavesBefore = MathF.Min(leavesBefore, Clock.Time);
            return;
        }

        (getsOut, blowsThere, blowsAtWall, beatenSince) = (Flies, 0, 0, Clock.Time);
        outOfStepUntil = MathF.Min(outOfStepUntil, Clock.Time);
    }

    /// <summary>Rather to the hero's other side, and as near to him as that can be. Friends there make room.</summary>
    private bool LeapOut()
    {
        if (game.dungeonRoom.astarGrid is not { } grid || (visiblePlayerCreature ?? opponent)?.body is not { CenterPointPosition: var hero })
            return false;
        var centre = Centre;
        var cell = grid.GetCellAt(centre);
        float least = float.PositiveInfinity;
        bool isInPit = IsInPitOrNiche;
        Vector2? best = null;
        foreach (var (place, cells) in FloorsAround(centre, CellsAbove, -CellsBelow, CellsAbove))
        {
            if (cell + cells is var at && (grid.IsPassage(at) || grid.IsNiche(at) || isInPit && grid.IsNarrow(at)))
                continue;
            bool isBeyond = (place.X - hero.X) * (hero.X - centre.X) > 0f;
            float toHero = Vector2.Distance(place, hero), cost = toHero + (isBeyond ? 0f : OnSameSide) + (Vector2.Distance(place, beatenAt) > TwoCells ? 0f : OnSameSide);
            if (cost < least && toHero > LandsBesideHero && (isBeyond || isInPit || Vector2.Distance(place, centre) > TwoCells) && IsWithinLeap(centre, place)
                && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)))
            {
                (best, least) = (place, cost);
            }
        }

        if (best is not { } free)
            return false;
        justGotHitTimer.Reset(); // or it would fall back at once
        LeapTo(centre, free, CreatureBody.BaseJumpForce);
        return true;
    }

    /// <summary>Along the floor, past a hero who stands there: he has to turn round.</summary>
    /// <param name="further">Units, if there is room.</param>
    private bool RushPast(float further)
    {
        if (FindEndOfRush(further) is not { } end)
            return false;
        float way = end - Centre.X, seconds = MathF.Abs(way) / SpeedOfRush;
        (rushesFrom, rushesTo, rushesUntil, rushedAt) = (Body.Object.Position + Body.glider.Way, end, Clock.Time + LongestRush, Clock.Time);
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
        Body.Leap(new Vector2(MathF.CopySign(SpeedOfRush, way), Body.Fall * seconds * 0.5f));
        game.EmitDustClouds(Body.Object.Position, Body);
        ThreatenOnWay(Centre with { X = end }, seconds);
        return IsRushing();
    }

    /// <returns>X; null if there is no way past him.</returns>
    private float? FindEndOfRush(float further)
    {
        var centre = Centre;
        if (!Body.HasAFootOnRock || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { CenterPointPosition: var there } }
            || MathF.Abs(there.Y - centre.Y) > JumpHeight * 0.5f || MathF.Abs(there.X - centre.X) > FarthestRush)
        {
            return null;
        }

        float side = there.X < centre.X ? -1f : 1f, least = MathF.Abs(there.X - centre.X) + RushesPast, free = 0f;
        while (free < least + further)
        {
            float step = MathF.Min(RoomOfRush, (free < least ? least : least + further) - free);
            if (!IsFreeForRush(centre.PlusX(side * free), side * step) || game.dungeonRoom.IsOverPit(centre.PlusX(side * (free + step))))
                break; // below a low ceiling he would fall in
            free += step;
        }

        return free >= least && !WouldFillPit(centre.PlusX(side * free)) ? centre.X + side * free : null;
    }

    /// <summary>The next step: no wall and no trap, and at most one edge from which he comes down a little lower.</summary>
    private bool IsFreeForRush(Vector2 from, float step)
    {
        var to = from.PlusX(step + MathF.CopySign(HalfABody, step));
        return IsFree(from, to) && IsFree(from.PlusY(HalfABody), to.PlusY(HalfABody)) && !IsFree(to, to.PlusY(-DeepestRush))
            && !MeetsTrap(from, IsFree(to, to.PlusY(-RoomToLand)) ? to.PlusY(-DeepestRush) : to);
    }

    /// <summary>His blow will come from behind the hero. As long as he can't get there, he strikes the same from where he stands.</summary>
    private bool CanRush
    {
        get
        {
            if (!creature.IsElite || Way != WayOfTheGreat.Rush || Weapon is Flail or RangedWeapon || isBehindFriend || hasNoPlace)
                return false;
            if (Clock.Time - rushedAt < TellOfRush)
                return true;
            if (Clock.Time - lookedPastAt >= LooksForWayAgain) // it is asked several times in a frame
                (lookedPastAt, seesWayPast) = (Clock.Time, FindEndOfRush(further: 0f) != null);
            return seesWayPast;
        }
    }

    /// <summary>He has crouched, and there is time enough to turn round.</summary>
    private bool RushesIntoBlow(float left)
    {
        if (Way != WayOfTheGreat.Rush || Weapon is Flail or RangedWeapon || Clock.Time - rushedAt < TellOfRush || FindEndOfRush(further: 0f) is not { } end
            || left > MathF.Abs(end - Centre.X) / SpeedOfRush + RushedIn)
        {
            return false;
        }

        return RushPast(further: 0f);
    }

    private bool IsRushing()
    {
        if (float.IsNegativeInfinity(rushesUntil))
            return false;
        float way = rushesTo - Centre.X;
        if (!Rushes || way * Body.thisRigidbody.Velocity.X <= 0f || MathF.Abs(way) < SpeedOfRush * Clock.FrameDelta) // a wall, or he is there
        {
            rushesUntil = float.NegativeInfinity;
            Body.ComeDown();
            game.EmitDustClouds(Body.Object.Position, Body);
            if (visiblePlayerCreature?.body is { } hero)
                TurnToIfNotTurning(hero.CenterPointPosition.X);
            return false;
        }

        Body.PassHeroes();
        if (rolls)
            LeapOverGap();
        Body.FlyOn(MathF.CopySign(SpeedOfRush, way));
        var gone = Body.Object.Position + Body.glider.Way - rushesFrom;
        TeleportTrail.Show(Body, gone * (LongestPath / MathF.Max(LongestPath, gone.Length())), leaps: false);
        return true;
    }
}
