/*
 * Plays the two halves of a journey by waypoint, 0.14 seconds each. The state lies disabled until
 * StartAnimation or StartDroppingAnimation goes through Begin, which sets the timer, enables it
 * and lights a flare. After the first half Frame hides the body; after the second it returns the
 * state to the pool, and OnReturnedToPool shows the body again.
 */
namespace Cindervale;

/// <summary>Vanishes in a flare, and comes out of another one.</summary>
public sealed class CreatureState_UsingWaypoint : CreatureState
{
    public static float TotalDuration => 0.7f; // seconds

    private const float FlareDuration = 0.14f;

    private readonly Timer animationTimer = new();
    private CreatureUsingWaypointState state;

    // Waits until the scene lets it begin.
    public override void OnCreatureBecameAffected() => Enabled = false;

    public void StartAnimation() => Begin(CreatureUsingWaypointState.ShowingFlare);

    public void StartDroppingAnimation()
    {
        Begin(CreatureUsingWaypointState.Dropping);
        if (game.currentGameStruct.CurrentDungeonRoomStruct?.RoomProfile is { } room)
            new SoundEffectProfile(room.waypointEntranceSound).PlaySoundEffect();
    }

    private void Begin(CreatureUsingWaypointState newState)
    {
        state = newState;
        animationTimer.SetNewDuration(FlareDuration);
        Enabled = true;
        if (creature?.body is { } body)
            game.CreateWaypointFlare(body.CenterPointPosition);
    }

    public override void Frame()
    {
        if (!animationTimer.IsDone || creature?.body is not { } body)
            return;
        if (state == CreatureUsingWaypointState.ShowingFlare)
        {
            body.Object.Active = false;
            // Sleeps without going back to the pool, so the body stays hidden until
            // StartDroppingAnimation wakes it.
            Enabled = false;
        }
        else
        {
            ReturnCreatureStateToPool();
        }
    }

    public override void OnReturnedToPool()
    {
        state = CreatureUsingWaypointState.Null;
        // Done here and not in Frame, so that a state ended halfway does not leave its creature
        // invisible.
        if (creature?.body is { } body && body.Exists())
            body.Object.Active = true;
    }
}

public enum CreatureUsingWaypointState : byte
{
    Null = 0,
    ShowingFlare = 2,
    Dropping = 3,
}
