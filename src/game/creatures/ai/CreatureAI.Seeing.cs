namespace Cindervale;

// Whom it sees and hears, and what it cries then.
public sealed partial class CreatureAI
{
    private const float MuchHigher = 1.5f; // units
    private const float BesideTarget = 0.75f;
    private const float AfterAllOthers = 1e4f; // units, squared
    private const float Earshot = 12f; // online; else he hears whatever is on the screen

    /// <summary>The hero whom it sees now.</summary>
    [Own] public Creature? visiblePlayerCreature;

    private Vector2 lastKnownPositionOfTarget;
    private Creature? heard; // while it patrols
    private bool IsListening => heard != null && IsStrolling;

    /// <summary>Only enemies look for players.</summary>
    public bool CanSeeEnemyCreature(Check check)
    {
        if (creature.Faction is not { IsDark: true })
            return false;
        visiblePlayerCreature = FindVisiblePlayerCreature(check);
        if (visiblePlayerCreature?.body is not { } target)
            return false;
        lastKnownPositionOfTarget = PlaceToReach(target.CenterPointPosition);
        return true;
    }

    /// <summary>The nearest one; for the great, one who fights none of them yet. Whoever is far out of the picture sees nobody: players could not see what comes.</summary>
    private Creature? FindVisiblePlayerCreature(Check check)
    {
        if (game.dungeonRoomTransitioner.IsActiveOrFading || !IsInPictureOfFight(checkUiObstruction: true))
            return null;
        Creature? nearest = null;
        float farthest = device.isOnline ? game.MaxEyesightDistance * game.MaxEyesightDistance : float.PositiveInfinity, smallest = float.PositiveInfinity;
        var eye = Body.eyePoint.Position;
        foreach (var (_, record) in game.currentGameStruct.netIDDatabase.playerStructs)
        {
            if (record.Creature is not { IsAlive: true, body: { } other } hero || !hero.Exists() || !other.Exists())
                continue;
            float distance = Vector2.DistanceSquared(eye, other.eyePoint.Position);
            float rank = distance + (TakesPartInDuels && hero.HasDuelWithOther(creature) ? AfterAllOthers : 0f);
            if (distance <= farthest && rank < smallest && !LeavesToOther(hero) && (IsStruckBy(hero) || Body.CanSeeTransform(other.eyePoint, check)
                || hero == opponent && state == CreatureAIState.Pursuing && SeesFromLeap(other.CenterPointPosition)))
            {
                (nearest, smallest) = (hero, rank);
            }
        }

        return nearest;
    }

    /// <summary>A hero's shot or bomb tells where he is, also if an edge hides his eyes: nobody stands there until he is dead.</summary>
    private bool IsStruckBy(Creature hero) =>
        BlowsInARow > 0 && creature.creatureStruct.localLastHitInfo.creatureThatDealtDamageNetID is var striker && (striker == default || striker == hero.NetID);

    /// <summary>Beside somebody who stands higher, if there is room: not below the ledge on which he stands.</summary>
    private Vector2 PlaceToReach(Vector2 target)
    {
        var centre = Centre;
        if (target.Y - centre.Y < MuchHigher || target.X == centre.X)
            return target;
        var beside = target with { X = target.X + (target.X < centre.X ? BesideTarget : -BesideTarget) };
        return game.TotalBlocksOrTrapsOnPoint(beside) == 0 && game.TotalBlocksAndTrapsInPath(Body.eyePoint.Position, beside) == 0 ? beside : target;
    }

    /// <summary>Or would be, if that had not come closer.</summary>
    private bool IsInPictureOfFight(bool checkUiObstruction) => device.isOnline || Body.IsCompletelyVisible(checkUiObstruction) || game.gameCamera.TakesIntoFight(Centre);

    /// <summary>Somebody fights on the same screen, though it can't see him.</summary>
    private bool HearsFight()
    {
        bool hears = creature.Faction is { IsDark: true } && game.fightWatch.IsHeard
            && IsInPictureOfFight(checkUiObstruction: false);
        heard = hears ? FindNearestHero(device.isOnline ? Earshot : float.PositiveInfinity) : null;
        if (heard != null && LeavesToOther(heard))
            heard = null;
        return heard != null;
    }

    /// <summary>Also one whom it can't see.</summary>
    private Creature? FindNearestHero(float within, bool mustBeInFront = false)
    {
        Creature? found = null;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, BelongsToAPlayer: true, body: { } other } || mustBeInFront && !Body.IsFacingX(other.CenterPointPosition.X))
                continue;
            float distance = Vector2.Distance(other.CenterPointPosition, Centre);
            if (distance < within)
                (within, found) = (distance, hero);
        }

        return found;
    }

    private void LookAtFight()
    {
        if (heard?.body is { } fighter && MathF.Abs(fighter.CenterPointPosition.X - Centre.X) > TooCloseToTurn)
            TurnToIfNotTurning(fighter.CenterPointPosition.X);
    }

    private Creature? FindNearest(Faction? faction) => Get.NearestCreature(
        creature, Body.eyePoint.Position, faction, mustBeInFront: false, requiresLineOfSight: true, exclude: null, excludeKittens: true,
        device.isOnline ? CreatureList.InRoom : CreatureList.OnScreen, checkUiObstruction: false);

    /// <summary>One of the great has just seen a hero.</summary>
    internal bool IsAboutToEnter => state == CreatureAIState.Exclaiming && creature.IsElite;

    private bool StandsToEnter()
    {
        if (Body.motion.Enters)
            Body.pendingMovementDirection = Direction.None;
        return Body.motion.Enters;
    }

    public void Exclaim()
    {
        hasSeenEnemy = true;
        TakePartInDuel(); // of several who see him in one frame, only the first comes
        bool enters = visiblePlayerCreature is { body: { } hero } && Body.motion.MayEnter(hero);
        float seconds = enters ? BodyMotion.StandsToEnterFor : IsListening ? ExclaimDuration_Prepared : Body.tell.Exists() ? ExclaimDuration_WithTell : ExclaimDuration;
        state = CreatureAIState.Exclaiming;
        Body.Exclaim(Direction.None, hops: !enters);
        exclaimTimer.SetNewDuration(seconds);
    }
}

public sealed partial class CreatureBody
{
    private const float ExclaimHop = 3.5f; // units per second
    private const float HeightOfHop = ExclaimHop * ExclaimHop / (2f * Physics.Gravity);
    private const float AlarmRadius = 6f; // units

    /// <summary>Shows that it has noticed somebody, and calls its friends.</summary>
    /// <param name="direction">Where other machines shall see it look; none for the way it looks.</param>
    /// <param name="hops">With fright: one of the great has another entrance.</param>
    public void Exclaim(Direction direction, bool hops = true)
    {
        if (HasExclamation || creature is not { } owner)
            return;
        if (device.IsHostOrCaptain)
        {
            var shown = direction != Direction.None ? direction : IsFacingWest ? Direction.West : Direction.East;
            Others.Hear(Network.message_makeCreatureExclaim, new(owner.NetID, (byte)shown, Object.Position));
        }

        var own = ColliderBounds;
        bool hasRoom = game.dungeonRoom.FindTrapInWay(own with { Max = own.Max.PlusY(HeightOfHop) }) == null;
        if (hops && inCrowd is not { Waits: true } && !IsBoss && owner.Template is not { fliesTowardsTarget: true } && thisRigidbody.Velocity.Y <= 0f && hasRoom)
            thisRigidbody.Velocity += new Vector2(0f, ExclaimHop);
        ShowExclamation();

        foreach (var collider in Physics.InCircle(CenterPointPosition, AlarmRadius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { } friend && friend != owner && friend.creatureStruct.factionID == owner.creatureStruct.factionID
                && friend.ai is { Enabled: true, visiblePlayerCreature: null })
            {
                friend.ai.nearbyEnemyExclaimer.QueueExclaimCheck();
            }
        }
    }
}

/// <summary>Lets a creature look around half a second after a friend has cried out.</summary>
public sealed class NearbyEnemyExclaimer : CinderBehaviour
{
    private const float Delay = 0.5f; // seconds

    public Creature parentCreature = null!;
    private readonly Timer timer = new();

    public NearbyEnemyExclaimer() => Enabled = false;

    public void QueueExclaimCheck()
    {
        if (Enabled)
            return;
        timer.SetNewDuration(Delay);
        Enabled = true;
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !game.dungeonRoomTransitioner.EnemiesCanMove || !timer.IsDone)
            return;
        Enabled = false;
        parentCreature.ai.OnUpdate(respondingToNearbyCreatureExclaimer: true);
    }
}
