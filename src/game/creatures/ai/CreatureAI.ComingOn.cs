namespace Cindervale;

// Between his opening and his next blow, one of the great is never without a threat: his way to the hero is his wind-up. He burns in his leap, a mark shows where he
// comes down, and his blow comes as he lands, whatever the hero does meanwhile. Where nothing takes him to the hero, he comes down beside him.
// He comes from elsewhere each time, so that no fight repeats one exchange, and his next flame climbs over his roar.
public sealed partial class CreatureAI
{
    // Units.
    private const float StrikesFromLanding = 5f; // to the hero
    private const float LandsAt = 1.9f; // from the hero's middle
    private const float FarthestOverHero = 8.4f, FarthestOfShooters = 13f;
    private const float AwayFromBombs = 1.2f;
    private const float ComesAfterHero = 3f; // more than his blade reaches

    // Seconds.
    private const float LeastOpening = 0.6f, LetsHeroGetUpFor = 1.5f; // the second one after a heavy blow
    private const float RisesAgainFor = 0.35f; // who strikes from the top of a leap bounces off the floor for it
    private const float BeforeRow = 0.6f, BeforeShot = 1.1f; // so long is it in the air
    private const float LongestFlame = 0.85f; // on a longer way he begins to burn later
    private const float TakesRunFor = 0.42f; // away from the hero
    private const float StrikesFirstFor = 0.8f; // from his roar on, which takes half of them

    private const int CellsBeyond = 2, CellsBeforeShooter = 2; // a hero

    private bool strikesFromThere; // his way has been his wind-up
    private bool comesOnAgain; // as soon as it is on its feet
    private bool comesOver; // as soon as it has rested
    private bool cameOver; // the hero's head, the last time
    private float strikesFirstUntil = float.NegativeInfinity; // game time

    /// <summary>It is his duel: he looks on at nothing.</summary>
    private bool ComesOn => creature.IsElite && !IsSecond && !IsBloat && !Body.IsBoss && !Body.profile.IsFlyer;

    /// <summary>He waits for no small one, and they make room where he comes down.</summary>
    private bool FightsDuel => creature.IsElite && !IsSecond && (visiblePlayerCreature ?? opponent) is { } hero && hero.duellist == creature;

    /// <summary>As soon as his opening is over, he is on his feet again, or he has rested.</summary>
    private void ComeOn()
    {
        GoAfterHero();
        ComeOnAgain();
        ComeOver();
    }

    /// <summary>An opening that no hero is near enough to use is none: he comes after him.</summary>
    private void GoAfterHero()
    {
        if (!IsOutOfBreath || !ComesOn || !FightsDuel || restTimer.SecondsElapsed < LeastOpening || Clock.Time < hurtHeroWithAllAt + LetsHeroGetUpFor
            || visiblePlayerCreature is { body.CenterPointPosition: var hero } && Vector2.Distance(Centre, hero) < SecondLine + Approach)
        {
            return;
        }

        breathesUntil = Clock.Time;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
    }

    /// <summary>
    /// After each of its openings, however many blows it takes meanwhile, and in turn: over the hero's head, so that he has to turn and the fight goes the other way, or out of
    /// his reach, and from there with a run.
    /// </summary>
    private void ComeOnAgain()
    {
        if (!comesOnAgain || Body.IsHelpless || Body.motion.HasYetToRoar || StrikesFirst || !CanLeap || visiblePlayerCreature is { body.IsHurled: true }) // he still flies, and comes down elsewhere
            return;
        comesOnAgain = false;
        justGotHitTimer.Reset(); // or it would fall back at once
        if (LeavesToShoot() || GoesBackForFeat())
            return;
        cameOver = !IsSecond && Weapon is not RangedWeapon && (IsCornered || !cameOver) && PassHero();
        if (cameOver || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
            return;
        if (Vector2.Distance(Centre, hero) < SecondLine)
            BreakLoose(hero.X);
        ThreatenOnWay(Centre, TakesRunFor, takesRun: true);
    }

    /// <summary>It has rested, and comes from elsewhere.</summary>
    private void ComeOver()
    {
        if (timesAnnounced == 0 && Way == WayOfTheGreat.Plain && creature.IsElite && Weapon is RangedWeapon)
            (way, comesOver) = (WayOfTheGreat.Row, true); // his first shot tells already that he is no archer like the others
        if (!comesOver || IsSecond || restTimer.SecondsRemaining > (Weapon is RangedWeapon ? BeforeShot : BeforeRow) || IsOutOfBreath || IsOutOfStep || HasToAnswer || Body.Skids || !CanLeap)
            return;
        if (Weapon is RangedWeapon)
        {
            comesOver = !(ComesToShoot() && (Flies || Body.IsAway)) && restTimer.IsRunning; // the hero may still come nearer
            landingTimer.SetNewDuration(LooksForLandingAgain);
            if (comesOver && visiblePlayerCreature is { body.CenterPointPosition: var near } && Vector2.Distance(Centre, near) < SecondLine)
                restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f); // he has nowhere to go, and lets nobody stand before him
            return;
        }

        if (StandsForFeat)
        {
            comesOver = !GoesBackForFeat();
            if (comesOver && restTimer.IsDone)
                way = NextWay(); // there is no room for it: he does it later
            landingTimer.SetNewDuration(LooksForLandingAgain);
            return;
        }

        if (Way == WayOfTheGreat.Rush)
        {
            comesOver = Weapon is Flail && restTimer.IsRunning && !RushPast(further: 0f); // all others threaten first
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

    /// <summary>One of the great comes from afar with his axe, in one leap that ends where the hero stood when he took off.</summary>
    private bool Pounces => creature.IsElite && Way == WayOfTheGreat.Leap && Weapon is MeleeWeapon { SwingsPrimitively: true } and not Katana;

    /// <summary>His blow comes at the end of that way. Before a feat he stands.</summary>
    /// <param name="end">Of that way.</param>
    /// <param name="seconds">For which it takes him.</param>
    /// <param name="takesRun">From there he leaps into his blow.</param>
    private void ThreatenOnWay(Vector2 end, float seconds, bool takesRun = false)
    {
        if (!(ComesOn || BurnsOnWayToShooter) || state != CreatureAIState.Pursuing || IsCommitted || HandIsEmpty || !WeaponIsReady || HasToBreathe || StandsForFeat && HasRoomForFeat || device.IsOffline && !CreatureTracker.IsSeen(Body.IsAway ? end : Centre))
            return;
        CanSeeEnemyCreature(Check.FrontAndBehind);
        if ((visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { CenterPointPosition: var there } } hero || !hero.Exists() || (creature.IsElite ? !FightsDuel : !visiblePlayerCreature.Exists())
            || Vector2.Distance(end, hero.body.PlaceAfterHurl) > (Weapon is not RangedWeapon ? StrikesFromLanding : Body.IsAway ? FarthestOfShooters : EndOfLine) || Weapon is RangedWeapon && !Body.IsAway && !IsFree(end, there)) // who comes down aims once he stands
        {
            return;
        }

        StartTell(sendNetworkMessage: true);
        if (Body.tell is not { IsShowing: true })
            return;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        strikesFromThere = !takesRun && creature.IsElite; // who is small goes after him
        seconds = MathF.Max(seconds + (ShootsFromLeap ? RisesAgainFor : 0f), UsualTell);
        tellTimer.SetNewDuration(seconds);
        promisedFor = Clock.Time + seconds;
        Body.tell.Lasts = MathF.Max(seconds + WindUp, CreatureTell.FlameDuration);
    }

    /// <summary>He can't strike from here: no way on foot is as fast as a leap, nor as much to be feared.</summary>
    private bool LeapsOn => ComesOn && !LooksOn && restTimer.SecondsRemaining < RestsInFlight && !CanStrikeFromHere
        && !(Weapon is RangedWeapon or Katana && visiblePlayerCreature is { body.CenterPointPosition: var hero } && Vector2.Distance(Centre, hero) < NeedsRoomOf); // who is too near for his own shot

    #region Over his roar

    /// <summary>After his roar comes his blow: if he can strike from there, and stands in no corner, he goes elsewhere only after that.</summary>
    private bool StrikesFirst => Clock.Time < strikesFirstUntil && visiblePlayerCreature is { body: not null } && !HandIsEmpty
        && (BurnsOverRoar || IsCloseEnoughToAttack || IsCloseEnoughToStartTellFromFarAway) && !HasFriendInLineOfFire;

    /// <summary>He has just roared, and the hero whom that has thrown will be where he can strike him.</summary>
    private bool BurnsOverRoar => Body.motion.StillRoars && visiblePlayerCreature is { body: { } hero }
        && (CanDoFeat || (Weapon is MeleeWeapon { SwingsPrimitively: true } blade ? blade.ReachesAfterStep(hero, ComesAfterHero) : IsCloseEnoughToAttack));

    /// <summary>Whomever he has thrown back sees the next blow announced before he has landed, and a blade comes after him meanwhile. Whatever is left of his rest: a roar ends it.</summary>
    private void ThreatenOverRoar()
    {
        if (LeapsOverRoar() || state != CreatureAIState.Pursuing || IsCommitted || !WeaponIsReady || !BurnsOverRoar)
            return;
        StartTell(sendNetworkMessage: true);
        if (Body.tell is not { IsShowing: true })
            return;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
    }

    #endregion

    #region Where he comes down

    /// <summary>
    /// To where his next way begins: the other end of the picture, where he can fly over the hero, or right before that one, past him if he stands there already. A bomb flies from
    /// anywhere: at least it never comes twice from one place.
    /// </summary>
    /// <returns>True if he is there, or on his way.</returns>
    private bool ComesToShoot()
    {
        if (state != CreatureAIState.Pursuing || visiblePlayerCreature is not { body.PlaceAfterHurl: var hero })
            return false;
        float away = Vector2.Distance(Centre, hero);
        if (Way == WayOfTheGreat.Feat ? HasRoomForFeat : ShootsFromAfar ? away >= FarFromHero && IsFree(Centre, hero) : ShootsFromLeap && FindPlaceBeyond() != null)
            return true;
        bool isBeyond = Way == WayOfTheGreat.Leap || away < SecondLine + Approach;
        var place = ShootsFromAfar || Way == WayOfTheGreat.Feat ? FindGroundToShoot(hero)
            : FindPlaceBesideHero(isBeyond, FarthestOfShooters, CellsBeforeShooter) ?? FindPlaceBesideHero(!isBeyond, FarthestOfShooters, CellsBeforeShooter);
        if (place == null && (ShootsFromAfar || Way == WayOfTheGreat.Feat) && ComesDownElsewhere(hero, BetweenDescents))
            return true;
        if (place == null && ThrowsBombs)
            place = FindOutlook(Centre, hero);
        if (place is not { } free)
            return false;
        justGotHitTimer.Reset(); // or he would fall back at once
        LeapTo(Centre, free, CreatureBody.BaseJumpForce);
        return true;
    }

    /// <summary>He doesn't shoot from where he was struck, into the hero's figure.</summary>
    /// <returns>True if he leaps now.</returns>
    private bool LeavesToShoot() => Weapon is RangedWeapon && ComesOn && FightsDuel && !IsCommitted && HasFeetOnRock && ComesToShoot() && (Flies || Body.IsAway);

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
    private bool LeapBesideHero(bool isBeyond, float farthest)
    {
        if (FindPlaceBesideHero(isBeyond, farthest, nearest: 1) is not { } place)
            return false;
        LeapTo(Centre, place, CreatureBody.BaseJumpForce);
        return true;
    }

    /// <param name="isBeyond">As above.</param>
    /// <param name="farthest">Likewise.</param>
    /// <param name="nearest">Cells from the hero.</param>
    /// <param name="highest">Cells above his floor.</param>
    private Vector2? FindPlaceBesideHero(bool isBeyond, float farthest, int nearest, int highest = 1)
    {
        if (state != CreatureAIState.Pursuing || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { } hero } || !hero.Exists()
            || game.dungeonRoom.astarGrid is not { } grid)
        {
            return null;
        }

        var (centre, there) = (Centre, hero.PlaceAfterHurl);
        int side = there.X < centre.X == isBeyond ? -1 : 1;
        var cell = grid.GetCellAt(there);
        cell = FloorBelow(grid, cell, cell.Y - CellsBelow);
        for (int x = nearest; x < nearest + CellsBeyond; x++)
        {
            var next = FloorBelow(grid, cell + new Vector2(x * side, highest), cell.Y - 1f); // perhaps on a step
            if (!grid.IsFloor(next) || grid.IsPassage(next) || grid.GetNode(next) is not { } node)
                continue;
            var place = PlaceOn(grid, node);
            if (MathF.Abs(place.X - there.X) >= LandsBesideHero && !(Weapon is RangedWeapon && Vector2.Distance(place, centre) < LandsBesideHero) && CanLeapTo(centre, place, farthest))
                return place;
        }

        return null;
    }

    private bool IsCornered => (visiblePlayerCreature ?? opponent)?.body is { CenterPointPosition: var hero }
        && !IsFree(Centre, Centre.PlusX(MathF.CopySign(RoomToLand, Centre.X - hero.X)));

    /// <summary>On the floor of the hero, he comes down where his blade reaches him, if there is floor.</summary>
    private Vector2 AtArmsLengthOf(Vector2 place)
    {
        if (!(ComesOn || BurnsOnWayToShooter) || Weapon is RangedWeapon or Katana or ScytheWeapon || (visiblePlayerCreature ?? opponent)?.body is not { CenterPointPosition: var hero } || MathF.Abs(place.Y - hero.Y) > HalfABody
            || MathF.Abs(place.X - hero.X) is var distance && (distance < LandsAt || distance > SecondLine))
        {
            return place;
        }

        var beside = place with { X = hero.X + MathF.CopySign(LandsAt, place.X - hero.X) };
        return game.dungeonRoom.astarGrid is { } grid && grid.IsFloor(grid.GetCellAt(beside)) && !game.dungeonRoom.Endangers(Box.Around(beside, Body.ColliderBounds.Size)) ? beside : place;
    }

    #endregion
}
