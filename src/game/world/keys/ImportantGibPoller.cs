/*
 * Keeps a status for each key of the current room, filed under the creature it comes from and the
 * kind of gib. OnRoomBecameReady builds the table from the creature and gib records, the OnGib
 * methods update it as keys change hands, and OnCreatureDied notes where a carrier fell. Frame
 * goes through the table every 0.1 seconds, asks IsLost about the entries and lets SpawnGib
 * replace the first lost one. The poller stays disabled unless a room that became ready offline
 * has something to watch.
 */
namespace Cindervale;

/// <summary>
/// Watches over the keys that creatures carry. Without its key a room can never be left, so one that got lost with its carrier, or lies nowhere and is held by
/// nobody, is made again where the carrier died. Offline only: online, the server owns the keys.
/// </summary>
public sealed class ImportantGibPoller : CinderBehaviour
{
    private const float SecondsBetweenPolls = 0.1f;

    private enum GibStatus : byte { InsideCreature, Spawned, Collected }

    /// <summary>
    /// The pair is the whole identity: two gibs of one kind from the same creature share one entry.
    /// </summary>
    private readonly record struct Entry(NetID CreatureNetID, GibID GibID);

    private readonly OrderedMap<Entry, GibStatus> gibDatas = new();
    private readonly Dictionary<NetID, Vector2> creatureBodyCenterPointDeathPositions = [];
    private readonly Timer timer = new();

    public ImportantGibPoller() => Enabled = false;

    public void HardReset()
    {
        gibDatas.Clear();
        creatureBodyCenterPointDeathPositions.Clear();
        Enabled = false;
    }

    public void OnRoomEmptied() => HardReset();

    public void OnRoomBecameReady(DungeonRoomStruct room)
    {
        // Comes before the online check, so that nothing from an earlier room stays behind when
        // online either.
        HardReset();
        if (device.isOnline)
            return;
        var database = game.currentGameStruct.netIDDatabase;
        foreach (var creature in database.creatureStructs.Values)
        {
            if (creature.parentDungeonRoomNetID != room.netID)
                continue;
            foreach (var gibID in creature.gibIDsToSpawnOnDeath)
            {
                if (gibID.IsImportant())
                    gibDatas[new Entry(creature.netID, gibID)] = GibStatus.InsideCreature;
            }
        }

        // Runs after the creatures on purpose: where a gib already has a record, its status
        // replaces the InsideCreature that the first loop may have set for the same pair.
        foreach (var gib in database.gibStructs.Values)
        {
            if (gib.isImportant && gib.WasBirthedByCreature && gib.parentDungeonRoomNetID == room.netID)
                gibDatas[new Entry(gib.birthingCreatureNetID, gib.id)] = IsCarried(gib) ? GibStatus.Collected : GibStatus.Spawned;
        }

        timer.SetNewDuration(SecondsBetweenPolls);
        Enabled = gibDatas.Count > 0;
    }

    public void OnGibCollected(GibStruct gib) => Note(gib, GibStatus.Collected);

    public void OnGibSpawned(GibStruct gib) => Note(gib, GibStatus.Spawned);

    /// <summary>Its carrier had nothing left to put down. Without the record nobody knows which one it was; any of that kind opens the door.</summary>
    public void OnGibLost(GibID gibID)
    {
        foreach (var (entry, status) in gibDatas)
        {
            if (entry.GibID != gibID || status != GibStatus.Collected)
                continue;
            // Back to Spawned, so that the next poll looks for the gib, finds it nowhere and
            // replaces it. Leaving at once marks only one entry and ends the walk over a map that
            // was just changed.
            gibDatas[entry] = GibStatus.Spawned;
            return;
        }
    }

    private void Note(GibStruct gib, GibStatus status)
    {
        // A gib that no creature brought has no carrier to be filed under, so it is not watched.
        if (gib.WasBirthedByCreature)
            gibDatas[new Entry(gib.birthingCreatureNetID, gib.id)] = status;
    }

    /// <summary>
    /// TryAdd keeps the first position if a death is reported again.
    /// </summary>
    public void OnCreatureDied(NetID creatureNetID, Vector2 bodyCenterPointPosition) =>
        creatureBodyCenterPointDeathPositions.TryAdd(creatureNetID, bodyCenterPointPosition);

    public override void Frame()
    {
        // Leaves without restarting the timer, so a check that fell due during a pause or a room
        // change is made in the first frame that allows it.
        if (Clock.Scale <= 0f || !timer.IsDone || !game.PlayerIsRompingThroughDungeon || game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        timer.SetNewDuration(SecondsBetweenPolls);
        foreach (var (entry, status) in gibDatas)
        {
            if (!IsLost(entry, status))
                continue;
            // If no position can be found, the entry stays as it is and is tried again at the next
            // poll.
            SpawnGib(entry, status);
            return; // one at a time
        }
    }

    private static bool IsLost(Entry entry, GibStatus status)
    {
        var database = game.currentGameStruct.netIDDatabase;
        // A collected key is not looked up in the records; OnGibLost or OnGibSpawned puts it under
        // watch again.
        if (status == GibStatus.Collected)
            return false;
        // Had the key dropped, its status would no longer be InsideCreature. So it is lost if the
        // carrier's record is gone, or if he is dead and not falling any more. A slain flyer in
        // the air is not lost yet; if he has landed and no drop was noted, he is.
        if (status == GibStatus.InsideCreature)
            return database.GetCreatureStruct(entry.CreatureNetID) is not { } carrier || !carrier.IsAlive && !IsStillFalling(carrier);
        // A record alone does not prove that the key is there: it must also have an object in the
        // room or be in somebody's hands.
        foreach (var gib in database.gibStructs.Values)
        {
            if (Is(gib, entry) && (gib.gib.Exists() || IsCarried(gib)))
                return false;
        }

        return true;
    }

    /// <summary>
    /// The kind alone would not do, since several creatures can bring the same kind.
    /// </summary>
    private static bool Is(GibStruct gib, Entry entry) => gib.id == entry.GibID && gib.birthingCreatureNetID == entry.CreatureNetID;

    /// <summary>Both must know of it.</summary>
    private static bool IsCarried(GibStruct gib) =>
        gib.IsBeingHeld && game.currentGameStruct.netIDDatabase.GetCreatureStruct(gib.beingHeldByCreatureNetID)?.holdingImportantGibNetID == gib.netID;

    /// <summary>A slain flyer bursts where it hits the floor, and only then drops what it has.</summary>
    private static bool IsStillFalling(CreatureStruct slain) => slain.IsZavivu && slain.creature.Exists() && !slain.creature.ai.Enabled;

    private void SpawnGib(Entry entry, GibStatus status)
    {
        var run = game.currentGameStruct;
        // Without a noted place of death the key appears at the first player who has a body.
        if (!creatureBodyCenterPointDeathPositions.TryGetValue(entry.CreatureNetID, out var position))
        {
            if (game.GetFirstAvailablePlayerCreatureBody() is not { } body)
            {
                app.uniqueMessageLogger.Log($"The key of {entry.CreatureNetID} is lost, and nobody is there to whom it could be brought back.");
                return;
            }

            position = body.CenterPointPosition;
        }

        // Stale records of this entry go first; otherwise the old and the new one would both match
        // it.
        foreach (var gib in run.netIDDatabase.gibStructs.Values)
        {
            if (Is(gib, entry))
                run.netIDDatabase.RemoveGibStruct(gib.netID); // of something that is nowhere
        }

        // The creature's id must go into the new record: Is compares it, and without it the next
        // poll would not recognise the key and would make yet another.
        var key = GibStruct.New(entry.GibID);
        (key.position, key.birthingCreatureNetID, key.parentDungeonRoomNetID) = (position, entry.CreatureNetID, run.currentDungeonRoomNetID);
        run.netIDDatabase.InsertNewStruct(key, NetIDType.Master);
        key.InstantiateGib();
        // An entry that was InsideCreature would otherwise be judged by its dead carrier again,
        // and bring a new key at each poll.
        gibDatas[entry] = GibStatus.Spawned;
        Log.Info($"ImportantGibPoller.SpawnGib: SPAWNED A KEY.\ngib.id: {entry.GibID}\nstatus/reason: {status}\nTimestamp: {App.GetUnixTimestamp()}");
    }
}

public sealed partial class Game
{
    public ImportantGibPoller importantGibPoller = null!;

    /// <summary>Of the first player who has one.</summary>
    public CreatureBody? GetFirstAvailablePlayerCreatureBody()
    {
        foreach (var player in currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            // Passes over players whose creature has no object or no body at the moment; null
            // means that this holds for all of them.
            if (player.CreatureStruct?.creature is { } creature && creature.Exists() && creature.body is { } body)
                return body;
        }

        return null;
    }
}
