/*
 * Finds an opponent for a flyer and speeds it towards him; state and lastKnownPositionOfTarget
 * carry the find over to the flight.
 */
namespace Cindervale;

// Flyers wait until they see somebody, and never let go of him again.
public sealed partial class CreatureAI
{
    private void LookForTargetInFlight()
    {
        // Online, a device that doesn't control the creature leaves the choice to another;
        // offline, it looks for nobody until its body is wholly in view.
        if (device.isOnline ? !creature.IsControlledByDevice : !Body.IsCompletelyVisible(checkUiObstruction: true))
            return;
        if (FindNearest(creature.OpposingFaction) is not { } target)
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
        // With nobody found, the old position stays, and it flies on to there.
        if (FindNearest(creature.OpposingFaction) is { } target)
            LastKnownPositionOfTarget = target.body!.CenterPointPosition;
        var way = lastKnownPositionOfTarget - Centre;
        Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        Body.zavivuArm?.LookAtTarget(lastKnownPositionOfTarget, rotateImmediately: false);
        if (!device.isOnline && app.options.bullshotMode.IsEnabled)
            return;
        float distance = way.Length();
        // This adds to its speed: flyingSpeed 6 over a frame of 0.02 s gives 0.12 more. Near zero
        // distance, the division would have no direction.
        if (distance > 1e-5f)
            Body.thisRigidbody.Velocity += way / distance * (creature.Template!.flyingSpeed * Clock.FrameDelta);
    }
}
