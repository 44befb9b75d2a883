namespace Cindervale;

// Flyers wait until they see somebody, and never let go of him again.
public sealed partial class CreatureAI
{
    private const float HalfABody = 0.5f, SlipAside = 2f; // units
    private const float ReachOfSaw = 1f; // units from middle to middle
    private const float JustBesideHim = 1.5f; // units: he might step into it
    private const float GlowsAhead = 1.2f; // seconds before it cuts
    private const float TimeToReact = 0.6f; // seconds, for who runs into it
    private const float ThrownBack = 1.2f; // units per second; what is slower only turns

    private void LookForTargetInFlight()
    {
        if (device.isOnline ? !creature.IsControlledByDevice : !Body.IsCompletelyVisible(checkUiObstruction: true))
            return;
        if (FindNearest(creature.OpposingFaction) is not { attackAnnouncedTimer.IsDone: true } target)
            return;
        Body.Exclaim(Body.DirectionOfX(lastKnownPositionOfTarget.X));
        LastKnownPositionOfTarget = target.body!.CenterPointPosition;
        Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        state = CreatureAIState.Flying_FlyingTowardsTarget;
        Others.Hear(Network.message_setCreatureAIState, new(creature.NetID, (byte)state));
        OnUpdate(respondingToNearbyCreatureExclaimer: false);
    }

    public void FlyTowardsClosestCreature()
    {
        var target = FindNearest(creature.OpposingFaction);
        if (target != null)
            LastKnownPositionOfTarget = target.body!.CenterPointPosition;
        // Right above its victim it would flutter to and fro.
        if (MathF.Abs(lastKnownPositionOfTarget.X - Centre.X) >= TooCloseToTurn)
            Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        Body.zavivuArm?.LookAtTarget(lastKnownPositionOfTarget, rotateImmediately: false);
        if (!device.isOnline && app.options.bullshotMode.IsEnabled)
            return;
        var way = lastKnownPositionOfTarget - Centre;
        if (MathF.Abs(way.X) < HalfABody && way.Y < -HalfABody)
            way.X = Body.IsFacingWest ? -SlipAside : SlipAside; // on his head nobody could strike it, nor would it ever come down
        float distance = way.Length();
        if (distance <= 1e-5f)
            return;
        var rigidbody = Body.thisRigidbody;
        float speed = creature.Template!.flyingSpeed;
        rigidbody.Velocity += way / distance * (speed * Clock.FrameDelta);
        float closingIn = Vector2.Dot(rigidbody.Velocity, way) / distance;
        float withHisHelp = target?.body is { } him ? closingIn - Vector2.Dot(him.OwnVelocity, way) / distance : closingIn;
        AnnounceCut(distance - ReachOfSaw, closingIn, withHisHelp, speed);
    }

    /// <summary>
    /// Its saw never rests, so it warns by its way: from where it turns around until it is thrown back again. Whoever runs after it is warned as well.
    /// </summary>
    private void AnnounceCut(float distance, float closingIn, float withHisHelp, float acceleration)
    {
        if (MathF.Max(closingIn, withHisHelp) < -ThrownBack)
            StopTell(sendNetworkMessage: true);
        else if (distance < MathF.Max(JustBesideHim, MathF.Max((closingIn + acceleration * GlowsAhead * 0.5f) * GlowsAhead, withHisHelp * TimeToReact)))
            StartTell(sendNetworkMessage: true);
    }
}
