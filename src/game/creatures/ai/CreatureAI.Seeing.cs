namespace Cindervale;

// Whom it sees, and what it cries then.
public sealed partial class CreatureAI
{
    private const float MuchHigher = 1.5f; // units
    private const float BesideTarget = 0.75f;

    /// <summary>The hero whom it sees now.</summary>
    [Own] public Creature? visiblePlayerCreature;

    private Vector2 lastKnownPositionOfTarget;
    private Vector2 ourPositionWhenLastSpottedTarget;

    /// <summary>Where it wants to get: once the hero is out of sight, also a place on the way to where he was.</summary>
    public Vector2 LastKnownPositionOfTarget
    {
        get => lastKnownPositionOfTarget;
        private set => (lastKnownPositionOfTarget, ourPositionWhenLastSpottedTarget) = (value, Centre);
    }

    /// <summary>Only enemies look for players.</summary>
    public bool CanSeeEnemyCreature(Check check)
    {
        if (creature.Faction is not { IsDark: true })
            return false;
        visiblePlayerCreature = FindVisiblePlayerCreature(check);
        if (visiblePlayerCreature?.body is not { } target)
            return false;
        LastKnownPositionOfTarget = PlaceToReach(target.CenterPointPosition);
        return true;
    }

    /// <summary>The nearest one. Whoever is not on the screen himself sees nobody: players could not see what comes.</summary>
    private Creature? FindVisiblePlayerCreature(Check check)
    {
        if (game.dungeonRoomTransitioner.IsActiveOrFading || !device.isOnline && !Body.IsCompletelyVisible(checkUiObstruction: true))
            return null;
        Creature? nearest = null;
        float smallest = device.isOnline ? game.MaxEyesightDistance * game.MaxEyesightDistance : float.PositiveInfinity;
        var eye = Body.eyePoint.Position;
        foreach (var (_, record) in game.currentGameStruct.netIDDatabase.playerStructs)
        {
            if (record.Creature is not { IsAlive: true, body: { } other } hero || !hero.Exists() || !other.Exists())
                continue;
            float distance = Vector2.DistanceSquared(eye, other.eyePoint.Position);
            if (distance <= smallest && Body.CanSeeTransform(other.eyePoint, check))
                (nearest, smallest) = (hero, distance);
        }

        return nearest;
    }

    /// <summary>Beside somebody who stands higher, if there is room: not below the ledge on which he stands.</summary>
    private Vector2 PlaceToReach(Vector2 target)
    {
        var centre = Centre;
        if (target.Y - centre.Y < MuchHigher || target.X == centre.X)
            return target;
        var beside = target with { X = target.X + (target.X < centre.X ? BesideTarget : -BesideTarget) };
        return game.TotalBlocksOrTrapsOnPoint(beside) == 0 && game.TotalBlocksAndTrapsInPath(Body.eyePoint.Position, beside) == 0 ? beside : target;
    }

    private Creature? FindNearest(Faction? faction) => Get.NearestCreature(
        creature, Body.eyePoint.Position, faction, mustBeInFront: false, requiresLineOfSight: true, exclude: null, excludeKittens: true,
        device.isOnline ? CreatureList.InRoom : CreatureList.OnScreen, checkUiObstruction: false);

    public void Exclaim()
    {
        hasSeenEnemy = true;
        state = CreatureAIState.Exclaiming;
        Body.Exclaim(Direction.None);
        exclaimTimer.SetNewDuration(Body.tell.Exists() ? ExclaimDuration_WithTell : ExclaimDuration);
    }
}

public sealed partial class CreatureBody
{
    private const float ExclaimHop = 3.5f; // units per second
    private const float AlarmRadius = 6f; // units

    /// <summary>Shows that it has noticed somebody, and calls its friends.</summary>
    /// <param name="direction">Where other machines shall see it look; none for the way it looks.</param>
    public void Exclaim(Direction direction)
    {
        if (HasExclamation || creature is not { } owner)
            return;
        if (device.IsHostOrCaptain)
        {
            var shown = direction != Direction.None ? direction : IsFacingWest ? Direction.West : Direction.East;
            Others.Hear(Network.message_makeCreatureExclaim, new(owner.NetID, (byte)shown, Object.Position));
        }

        if (!IsBoss && owner.Template is not { fliesTowardsTarget: true } && thisRigidbody.Velocity.Y <= 0f)
            thisRigidbody.Velocity += new Vector2(0f, ExclaimHop);
        ShowExclamation();

        var faction = owner.creatureStruct.factionID;
        foreach (var collider in Physics.InCircle(CenterPointPosition, AlarmRadius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { ai: { Enabled: true, visiblePlayerCreature: null } ai } friend && friend != owner
                && friend.creatureStruct.factionID == faction)
            {
                ai.nearbyEnemyExclaimer.QueueExclaimCheck();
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
