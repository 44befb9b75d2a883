namespace Cindervale;

// The home room: its ritual, its nine kittens and the shelves on which they sit.
public partial class GameStruct
{
    // From the left. The first four kittens sit between the others, one row higher.
    private static readonly TagID[] kittensOnShelves =
    [
        TagID.Kitten05, TagID.Kitten01, TagID.Kitten06, TagID.Kitten02, TagID.Kitten07, TagID.Kitten03, TagID.Kitten08, TagID.Kitten04, TagID.Kitten09,
    ];

    #region World events

    public void SetWorldEvent(WorldEvent worldEvent)
    {
        bool isNew = !dict_worldEvents.ContainsKey(worldEvent.id);
        dict_worldEvents[worldEvent.id] = worldEvent;
        if (isNew && worldEvent.id == WorldEventID.HomeRoomRitual)
        {
            // The kittens are gone, and come back one by one.
            for (int i = 0; i < TotalKittenShelves; i++)
                kittenShelfStructs[i] = new KittenShelfStruct(KittenShelfState.Hidden, BlessingID.Null, (sbyte)i);
        }

        if (Others.Listen && device.IsHostOrCaptain)
            Others.Hear(Network.message_setWorldEvent, new(worldEvent));
    }

    /// <summary>The story has begun: nobody shall stand before a closed door.</summary>
    public void EnsureHomeRoomDoorIsUp()
    {
        if (netIDDatabase.GetDungeonRoomStructWithRoomNumber(0) is not { } homeRoom)
            return;
        foreach (var record in netIDDatabase.GetDungeonRoomObjectStructsForRoom(homeRoom.netID).OfType<DungeonRoomObjectStruct_Door>())
        {
            if (record.doorState == DoorState.Open)
                continue;
            record.doorState = DoorState.Open;
            if (record.roomObject is DungeonRoomObject_Door door && door.Exists())
                door.SetDoorState(DoorState.Open, newTimerData: null);
        }
    }

    /// <summary>One that has not happened, if nobody has set it.</summary>
    public WorldEvent GetWorldEvent(WorldEventID id) => dict_worldEvents.TryGetValue(id, out var worldEvent) ? worldEvent : new WorldEvent(id, false, 0);

    /// <summary>Whoever has seen the beginning may go on at once: the doors are open, and alone or on one couch the party stands in the first room.</summary>
    public void ManipulateHomeRoom_HomeRoomRitualHappened()
    {
        if (netIDDatabase.GetDungeonRoomStructWithRoomNumber(0) is not { } homeRoom)
            return;
        EnsureHomeRoomDoorIsUp();
        if (netIDDatabase.GetGibStructForRoom(homeRoom.netID, GibID.Key_Yellow) is { } key)
        {
            netIDDatabase.RemoveGibStruct(key.netID);
            if (key.gib.Exists())
                key.gib.ReturnGibToContainer();
        }

        SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
        if (!IsOnlineCoop)
        {
            CreateRoomStructIfNeeded(1, out _, out _);
            SetCurrentDungeonRoom(
                netIDDatabase.GetDungeonRoomStructWithRoomNumber(1)?.netID ?? NetID.zero, homeRoom.netID,
                netIDDatabase.GetEasternCorridorStructForDungeonRoom(homeRoom.netID)?.netID ?? NetID.zero, repositionPlayersOntoSpawnPoint: true);
        }

        homeRoom.stopwatch.IsLocked = false;
    }

    #endregion

    #region Kittens

    /// <summary>An empty one for whoever has no shelf.</summary>
    public KittenShelfStruct GetKittenShelfStruct(TagID kitten) =>
        Array.IndexOf(kittensOnShelves, kitten) is >= 0 and var shelf ? kittenShelfStructs[shelf] : default;

    /// <summary>Who sits there; null before the home room is made.</summary>
    public CreatureStruct? GetKittenOfShelf(int leftToRightIndex) =>
        leftToRightIndex is >= 0 and < TotalKittenShelves ? netIDDatabase.GetCreatureStruct(0, kittensOnShelves[leftToRightIndex]) : null;

    public byte TotalKittensRescued => (byte)(gameMode.IsKittenCollectathon
        ? backerKittenData?.TotalKittensRescued ?? 0
        : kittenShelfStructs.Count(static shelf => shelf.shelfState == KittenShelfState.Styled));

    /// <summary>The 99 are only met in a run of their own.</summary>
    public int TotalKittensToRescue => gameMode.IsKittenCollectathon ? GameMode_KittenCollectathon.TotalKittens : TotalKittenShelves;

    public void OnKittenDied(CreatureStruct kitten)
    {
        if (totalKittensSlain < byte.MaxValue)
            totalKittensSlain++;
        db.sound_instrumental_kittenDied.PlaySoundEffect();
        foreach (var player in game?.activeHumanPlayers ?? [])
            player.AddVibration_KittenSacrificed();
        game?.chatPanel.CreateSystemMessage(GetString("COMMON_AKittenHasBeenSlain"));
        Log.Info($"Creature.SlayOrFallOver: A kitten has been slain!\nKitten's MaxHealth was {kitten.MaxHealth}\n" +
            $"GameStates: {game?.GameStatesAsString}\nFrame: {Clock.FrameNumber}");
    }

    #endregion
}
