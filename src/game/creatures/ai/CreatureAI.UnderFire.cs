namespace Cindervale;

// How it answers somebody who shoots at it from afar: the first shot stops it, the next ones don't, whatever it is about, and whoever can't strike back from there leaps at the shooter. Now
// and then it leaps over a shot, or ducks where the ceiling is low; under a friend's shot everybody ducks.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float RemembersShot = 1.5f;
    private const float LeapsAhead = 0.32f;
    private const float DucksAhead = 0.24f;
    private const float LongestLineOfShot = 1f; // a blow that begins to burn now is over by then
    private const float TooLate = 0.08f; // also for the shot that has just struck it
    private const float BetweenLeaps = 1.6f;
    public const float DuckingDuration = 0.42f; // of its motion

    private const float WidthOfShotAndBody = 0.8f; // units
    private const float BesideTheGreat = 2.2f; // likewise
    private const float LeapsAtShooterFrom = 2.8f;

    private readonly Timer underFireTimer = new();
    private readonly Timer leapTimer = new();
    private bool standsBeforeShot; // of a friend, for whom it will have to duck: it threatens nobody until then

    private bool IsUnderFire => underFireTimer.IsRunning;

    /// <summary>Somebody small leaps at whoever shoots at him: no other shot ends that, though each wounds him.</summary>
    internal bool ComesThroughFire => getsOut && Flies && FacesShooter && !creature.IsElite && creature.IsAlive;

    /// <summary>Also by what has leapt over to it from a friend.</summary>
    private bool WasShot => creature.lastHit is { factionID: FactionID.Light, trapID: DungeonRoomObjectID.Null } hit && !hit.itemID.IsMeleeWeapon();

    /// <summary>By a hero's weapon, and not by something that has burst beside it.</summary>
    private bool FacesShooter => WasShot && creature.lastHit.itemID.IsRangedWeapon();

    /// <summary>A row of shots never makes somebody small reel: he would be dead before he has come to the shooter.</summary>
    internal bool StandsUnderFire => FacesShooter && !creature.IsElite;

    private bool WasShotFromAfar => WasShot && IsFarFromHero;

    private bool IsFarFromHero => visiblePlayerCreature?.body is not { } hero || Vector2.Distance(Centre, hero.CenterPointPosition) > SecondLine;

    /// <returns>True if it has been shot just before: now it knows how to stand, and walks on.</returns>
    private bool FindsFooting()
    {
        if (!WasShot)
            return false;
        bool knows = IsUnderFire;
        underFireTimer.SetNewDuration(RemembersShot);
        if (!IsOnWayToGround)
            groundTimer.Reset(); // a target is no place to wait in
        return knows;
    }

    /// <summary>A hero who shoots, throws or casts is run down: somebody small with a blade burns from the first picture of his leap on, and strikes as soon as he is down.</summary>
    private bool BurnsOnWayToShooter => !creature.IsElite && !IsBloat && !LooksOn && Weapon is MeleeWeapon { SwingsPrimitively: true } and not Katana
        && (visiblePlayerCreature ?? opponent) is { IsAffectedByStunDebuff: false, CurrentWeapon: RangedWeapon };

    /// <summary>Nobody walks into the fire: whoever may threaten him leaps at him from wherever he stands, also up to his ledge.</summary>
    /// <returns>True if he leaps.</returns>
    private bool RunsShooterDown()
    {
        if (!BurnsOnWayToShooter || state != CreatureAIState.Pursuing || hasNoPlace || !directWayTimer.IsDone || !CanLeap || HandIsEmpty || IsOutOfStep || IsOutOfBreath
            || restTimer.SecondsRemaining > RestsInFlight && !HasToAnswer || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body.CenterPointPosition: var there } hero
            || !hero.Exists() || Vector2.Distance(Centre, there) is < LeapsAtShooterFrom or > FarthestLeap || !hero.leaptAtTimer.IsDone || !visiblePlayerCreature.Exists() && IsSurrounded(there)
            || FindReasonToWait() != ReasonToWait.None)
        {
            return false;
        }

        directWayTimer.SetNewDuration(LooksForLandingAgain);
        if (!LeapBesideHero(isBeyond: false, FarthestOverHero) && !LeapBesideHero(isBeyond: true, FarthestOverHero))
            return false;
        hero.leaptAtTimer.SetNewDuration(BetweenThoseWhoLeap);
        return true;
    }

    private void EvadeShots(Vector2 centre)
    {
        if (!IsUnderFire || !leapTimer.IsDone || !jumpTimer.IsDone || !bodyIs.Grounded || !IsFarFromHero) // at arm's length he strikes
            return;
        bool canLeap = Body.HasRoomToJump;
        float ahead = canLeap ? LeapsAhead : DucksAhead;
        if (!canLeap && (IsCommitted || creature.IsElite)) // who is too large to duck
            return;
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (!shot.FactionIsLight || !WillMeet(shot, centre, TooLate, ahead) || !canLeap && !shot.PassesOver(creature))
                continue;
            if (canLeap)
                Jump();
            else
                Duck();
            leapTimer.SetNewDuration(BetweenLeaps);
            return;
        }
    }

    private static bool WillMeet(Projectile shot, Vector2 centre, float earliest, float latest)
    {
        if (shot.isBeingDestroyed || shot.Velocity is var velocity && velocity.X == 0f)
            return false;
        var way = centre - shot.Object.Position;
        float seconds = way.X / velocity.X;
        return seconds >= earliest && seconds <= latest && MathF.Abs(way.Y - velocity.Y * seconds) <= WidthOfShotAndBody;
    }

    /// <summary>Those behind him shoot over his back.</summary>
    private bool DucksForFriends => Enabled && !creature.IsIncapacitated && !creature.IsElite && !IsCommitted && Body.IsGrounded;

    /// <summary>Players have seen a friend aim: nobody steps before him, and whoever stands there ducks.</summary>
    private void MakeWayForShot()
    {
        standsBeforeShot = false;
        if (creature.Faction is not { IsDark: true } || Body.profile.IsFlyer || Body.IsBoss || IsBloat || Body.tell is { IsUrgent: true })
            return;
        var centre = Centre;
        float step = Body.pendingMovementDirection switch { Direction.West => -WidthOfLine, Direction.East => WidthOfLine, _ => 0f };
        bool ducks = false;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend.body is not { tell: { IsUrgent: true } tell } shooter || friend == creature || !friend.Exists())
                continue;
            ducks |= IsBelowGreatBlow(friend, centre);
            if (friend is not { IsAlive: true, CurrentWeapon: RangedWeapon { AI.needsClearLineOfSight: true } }
                || friend.ai.visiblePlayerCreature?.body is not { CenterPointPosition: var target })
            {
                continue;
            }

            var from = shooter.CenterPointPosition;
            if (step * (target.X - from.X) > 0f && IsBetween(centre.PlusX(step), from, target, WidthOfLine))
                Body.pendingMovementDirection = Direction.None;
            bool isBefore = IsBetween(centre, from, target, WidthOfLine);
            standsBeforeShot |= isBefore;
            ducks |= tell.HasFlashed && Vector2.Distance(from, centre) < SecondLine && isBefore; // else it has time until the shot comes
        }

        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (shot.FactionIsLight || shot.Owner == creature || !WillMeet(shot, centre, 0f, LongestLineOfShot))
                continue;
            standsBeforeShot = true;
            ducks |= WillMeet(shot, centre, 0f, DucksAhead);
        }

        if (ducks && !creature.IsDucking && Body.IsGrounded)
            Duck();
    }

    /// <summary>One of the great is about to strike over his head.</summary>
    private bool IsBelowGreatBlow(Creature friend, Vector2 centre) => !creature.IsElite
        && friend is { IsElite: true, IsAlive: true, CurrentWeapon: MeleeWeapon, body: { tell: { IsUrgent: true, HasFlashed: true } } great }
        && Vector2.Distance(great.CenterPointPosition, centre) < BesideTheGreat;

    private void Duck()
    {
        CreatureState.AffectCreature(db.creatureState_ducking, creature, DuckingDuration);
        Others.Hear(Network.message_affectCreatureWithCreatureState, new(creature.NetID, (ushort)CreatureStateID.Ducking, DuckingDuration));
    }
}
