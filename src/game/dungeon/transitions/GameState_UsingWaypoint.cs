namespace Cindervale;

/// <summary>The party vanishes at a waypoint, travels, and drops into the room on the other side.</summary>
public sealed class GameState_UsingWaypoint : GameState
{
    private const float PartOfLift = 0.85f; // then the screen may grow dark
    private const float DropDuration = 0.14f; // seconds

    /// <summary>Set before the state is pushed.</summary>
    public WaypointStruct? waypointStruct;

    private readonly Timer timer = new();
    private UsingWaypointState state;
    private bool waitingToRevealCreatures;

    public GameState_UsingWaypoint() => Enabled = false;

    public override void OnAddedToStack()
    {
        waitingToRevealCreatures = true;
        state = UsingWaypointState.FadingOutCreature;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct?.creature is { } creature)
                (CreatureState.AffectCreature(db.creatureState_usingWaypoint, creature, duration: -1f) as CreatureState_UsingWaypoint)?.StartAnimation();
        }

        db.waypointTransitionSoundProfile.PlaySoundEffect();
        timer.SetNewDuration(PartOfLift * CreatureState_UsingWaypoint.TotalDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        if (state == UsingWaypointState.FadingInCreature)
        {
            RemoveFromStack();
            return;
        }

        if (waypointStruct?.TargetRoomNumber is not { } roomNumber)
        {
            Log.Error("ERROR: GameState_UsingWaypoint: targetRoomNumber is null");
            DropCreatures(); // where they were
            return;
        }

        Enabled = false;
        game.dungeonRoomTransitioner.LeaveRoom(waypointStruct, roomNumber);
    }

    /// <summary>Enough is seen of the room for the party to drop into it.</summary>
    public void OnRoomIsReady()
    {
        if (waitingToRevealCreatures)
            DropCreatures();
    }

    private void DropCreatures()
    {
        waitingToRevealCreatures = false;
        state = UsingWaypointState.FadingInCreature;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.creature?.GetCreatureState_UsingWaypoint?.StartDroppingAnimation();
        timer.SetNewDuration(DropDuration);
        Enabled = true;
    }

    /// <summary>They stand where they were, unless friends are on their way as well.</summary>
    public override void EndNow()
    {
        if (!device.isOnline || game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue)
            base.EndNow();
    }

    public override void OnRemovedFromStack()
    {
        Enabled = false;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.creature?.GetCreatureState_UsingWaypoint?.ReturnCreatureStateToPool();
    }
}

public enum UsingWaypointState : byte
{
    Null = 0,
    FadingOutCreature = 1,
    FadingInCreature = 2,
}
