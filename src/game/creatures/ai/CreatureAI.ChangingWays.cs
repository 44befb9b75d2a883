namespace Cindervale;

/// <summary>How one of the great strikes. Each has a pose of its own, and another answer.</summary>
public enum WayOfTheGreat : byte
{
    /// <summary>Once, from where he stands.</summary>
    Plain,

    /// <summary>Several times, from the hero's other side. Who shoots begins at arm's length, low, and each shot drives him back.</summary>
    Row,

    /// <summary>Out of a leap: with a run, or over the hero's head. Who shoots does so once, from the top of it, and needs no other ground.</summary>
    Leap,

    /// <summary>Shoulder first past the hero, and from behind him. Who shoots digs in his heels for one heavy shot, and it throws him back.</summary>
    Rush,
}

// The great never strike twice running in the same way, nor from the same place. With a blade, each third of their health begins with one that they did not have before, and after the
// first one no plain one is left: whoever has heard him roar sees at once that he strikes otherwise. Who shoots, throws or casts has no plain one at all: he digs in his heels for a heavy
// shot, out of the hero's reach, comes over that one's head, and then close for a row, in turn from the first shot on.
// Only over a hero who sees stars does each of them still raise his weapon.
public sealed partial class CreatureAI
{
    private const float BeforeRow = 0.6f, BeforeShot = 1.1f; // seconds: so long is it in the air
    private const float TakesRunFor = 0.42f; // seconds, away from the hero
    private const float FarthestOverHero = 8.4f, FarthestOfShooters = 13f, RoomToDigIn = 4f, AwayFromBombs = 1.2f; // units
    private const int CellsBeyond = 2; // a hero
    private const int MostOfOneWay = 2; // running, also if nothing has come of the first

    private WayOfTheGreat way, announcedWay, wayBefore; // the first one is that of its next blow
    private int timesAnnounced; // that one, running
    private bool comesOver; // as soon as it has rested
    private bool isNewWay; // in this third, and players have not seen it yet

    internal WayOfTheGreat Way => creature.IsElite ? way : WayOfTheGreat.Plain;

    /// <summary>As players have seen it announced: what leaves his hand does so after he has chosen the next one.</summary>
    internal WayOfTheGreat WayOfBlow => creature.IsElite ? announcedWay : WayOfTheGreat.Plain;

    internal bool HasRoomToDigIn => FindNearestHero(RoomToDigIn) == null;

    private bool DigsIn => Way == WayOfTheGreat.Rush && Weapon is RangedWeapon;

    /// <summary>Whatever the rules allow, there is only one from the top of a leap, and one for which he digs in.</summary>
    private bool ShootsOnce => Weapon is RangedWeapon && Way is (WayOfTheGreat.Leap or WayOfTheGreat.Rush);

    /// <summary>With what is new in it.</summary>
    internal void BeginChapter()
    {
        way = Body.IsInLastChapter ? WayOfTheGreat.Rush : WayOfTheGreat.Row;
        (comesOver, isNewWay) = (false, creature.IsElite);
        if (burstsDone == 0 && Body.tell is { IsShowing: true, IsDark: false })
            (wayBefore, announcedWay, timesAnnounced) = (announcedWay, way, 1); // the blow that it has only begun to announce comes in this one
    }

    /// <summary>Of those that he knows by now, the one that players have not seen for the longest time.</summary>
    private void TakeNextWay()
    {
        if (isNewWay)
            return; // the blow in which the third before has ended is only over now
        way = Body.Chapter switch
        {
            _ when Weapon is RangedWeapon => Choose(WayOfTheGreat.Rush, WayOfTheGreat.Leap, WayOfTheGreat.Row),
            0 => announcedWay == WayOfTheGreat.Leap ? WayOfTheGreat.Plain : WayOfTheGreat.Leap,
            1 => announcedWay == WayOfTheGreat.Row ? WayOfTheGreat.Leap : WayOfTheGreat.Row,
            _ => Choose(WayOfTheGreat.Rush, WayOfTheGreat.Leap, WayOfTheGreat.Row),
        };
        comesOver = creature.IsElite;

        WayOfTheGreat Choose(WayOfTheGreat first, WayOfTheGreat second, WayOfTheGreat third) =>
            IsNew(first) ? first : IsNew(second) ? second : third;

        bool IsNew(WayOfTheGreat one) => one != announcedWay && one != wayBefore;
    }

    /// <summary>He begins to burn. If he has lost the last two blows of that kind, he strikes in another way; where he has no room to rush, he strikes the same from where he stands.</summary>
    private void ChooseWay()
    {
        isNewWay = false;
        if (way == announcedWay && timesAnnounced >= MostOfOneWay)
            TakeNextWay();
        timesAnnounced = way == announcedWay ? timesAnnounced + 1 : 1;
    }

    /// <summary>It has rested, and comes from elsewhere.</summary>
    private void ComeOver()
    {
        if (timesAnnounced == 0 && Way == WayOfTheGreat.Plain && creature.IsElite && Weapon is RangedWeapon)
            (way, comesOver) = (WayOfTheGreat.Rush, true); // his first shot tells already that he is no archer like the others
        if (!comesOver || IsSecond || restTimer.SecondsRemaining > (Weapon is RangedWeapon ? BeforeShot : BeforeRow) || IsOutOfBreath || IsOutOfStep || HasToAnswer || Body.Skids || !CanLeap)
            return;
        if (Way == WayOfTheGreat.Rush)
        {
            comesOver = Weapon is Flail && restTimer.IsRunning && !RushPast(further: 0f); // all others threaten first
            LeapBackToDigIn();
            return;
        }

        if (Weapon is RangedWeapon)
        {
            comesOver = !ComesToShoot() && restTimer.IsRunning;
            landingTimer.SetNewDuration(LooksForLandingAgain);
            return;
        }

        comesOver = false;
        if (Way == WayOfTheGreat.Plain)
            return;
        if (!Pounces || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
        {
            PassHero();
        }
        else if (Vector2.Distance(Centre, hero) < SecondLine)
        {
            BreakLoose(hero.X);
            ThreatenOnWay(Centre, TakesRunFor + PouncesFor, takesRun: true);
        }
    }

    /// <summary>Over the hero's head or, for a row, to his own side of him; whoever is far away comes down wherever there is room. A bomb flies from anywhere: at least it never comes twice from one place.</summary>
    private bool ComesToShoot()
    {
        bool isBeyond = Way == WayOfTheGreat.Leap;
        int nearest = ThrowsBombs ? 2 : 1;
        if (LeapBesideHero(isBeyond, FarthestOfShooters, nearest) || HasRoomToDigIn && LeapBesideHero(!isBeyond, FarthestOfShooters, nearest))
            return true;
        if (!ThrowsBombs || state != CreatureAIState.Pursuing || visiblePlayerCreature is not { body.CenterPointPosition: var hero } || FindOutlook(Centre, hero) is not { } place)
            return false;
        LeapTo(Centre, place);
        return true;
    }

    /// <summary>Nobody leaps after a bomb.</summary>
    private bool WouldLandAtBomb(Vector2 place)
    {
        if (!creature.IsElite || !ThrowsBombs)
            return false;
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (shot.ActsLikeGrenade && !shot.isBeingDestroyed && Vector2.Distance(shot.Object.Position, place) < Projectile.GrenadeExplosionRadius + AwayFromBombs)
                return true;
        }

        return false;
    }

    /// <summary>At arm's length, nobody would see for what he digs in: first he leaps out of the hero's reach, to where he sees him.</summary>
    private bool LeapBackToDigIn()
    {
        if (!DigsIn || visiblePlayerCreature is not { body.CenterPointPosition: var hero } || Vector2.Distance(Centre, hero) > RoomToDigIn
            || FindLanding(Centre, Centre, least: FarthestDrop, lowest: -CellsBelow, awayFrom: hero) is not { } place)
        {
            return false;
        }

        LeapTo(Centre, place);
        return true;
    }

    /// <summary>Over his head or, below a low ceiling, shoulder first: he has to turn round.</summary>
    private bool PassHero()
    {
        if (LeapOverHero())
            return true;
        if (!RushPast(RushesOn))
            return false;
        (blowsThere, blowsAtWall, beatenSince) = (0, 0, Clock.Time); // he has got out as well, and doesn't rush back at once
        return true;
    }

    private bool LeapOverHero() => LeapBesideHero(isBeyond: true, FarthestOverHero);

    /// <param name="isBeyond">Over his head, and not on its own side.</param>
    /// <param name="farthest">Units.</param>
    /// <param name="nearest">Cells from the hero.</param>
    private bool LeapBesideHero(bool isBeyond, float farthest, int nearest = 1)
    {
        if (state != CreatureAIState.Pursuing || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { } hero } || !hero.Exists()
            || game.dungeonRoom.astarGrid is not { } grid)
        {
            return false;
        }

        var (centre, there) = (Centre, hero.PlaceAfterHurl);
        int side = there.X < centre.X == isBeyond ? -1 : 1;
        var cell = grid.GetCellAt(there);
        cell = FloorBelow(grid, cell, cell.Y - CellsBelow);
        for (int x = nearest; x < nearest + CellsBeyond; x++)
        {
            var next = FloorBelow(grid, cell + new Vector2(x * side, 1f), cell.Y - 1f); // perhaps on a step
            if (!grid.IsFloor(next) || grid.IsPassage(next) || grid.GetNode(next) is not { } node)
                continue;
            var place = PlaceOn(grid, node);
            if (MathF.Abs(place.X - there.X) < LandsBesideHero || Weapon is RangedWeapon && Vector2.Distance(place, centre) < LandsBesideHero || !CanLeapTo(centre, place, farthest))
                continue;
            LeapTo(centre, place, CreatureBody.BaseJumpForce);
            return true;
        }

        return false;
    }
}
