namespace Cindervale;

public sealed class NetworkMessage_ManageCutscene : NetworkMessage<NetworkStruct_ManageCutscene, NetworkStruct_CutsceneNews>;

public sealed class NetworkMessage_ShowMiniWarning : NetworkMessage<NetworkStruct_Byte_NetID>;

public sealed class NetworkMessage_DungeonRoomTransitionHelper : NetworkMessage<DungeonRoomTransitionDesire>
{
    public const byte Desire_EnterCorridor = 1;
    public const byte Desire_EnterWaypoint = 2;
    public const byte Desire_PlayerHasFadedToBlack = 3;
    public const byte Desire_BeginLoadingRoom = 4;
    public const byte Desire_PlayerFinishedLoadingRoom = 5;
    public const byte Desire_RevealRoom = 6;

    private const float BetweenWishes = 0.333f; // seconds

    private readonly Timer timer_partyCorridor = new();
    private readonly Timer timer_partyWaypoint = new();

    public bool PartyWaypointTimerIsDone => timer_partyWaypoint.IsDone;

    /// <summary>The captain's machine asks for the whole party.</summary>
    public void TellServerPartyShouldStartUsingCorridor(CorridorStruct corridor) => Wish(timer_partyCorridor, Desire_EnterCorridor, corridor.netID);

    /// <inheritdoc cref="TellServerPartyShouldStartUsingCorridor"/>
    public void TellServerPartyShouldStartUsingWaypoint(WaypointStruct waypoint) => Wish(timer_partyWaypoint, Desire_EnterWaypoint, waypoint.netID);

    private void Wish(Timer timer, byte desire, NetID netID)
    {
        if (!Others.Listen || !device.IsHostOrCaptain || game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue || !timer.IsDone)
            return;
        timer.SetNewDuration(BetweenWishes);
        Others.Hear(this, new(desire, netID: netID));
    }
}
