namespace Cindervale;

// What lies about: remains, treasure, keys, souls.
public sealed partial class DungeonRoom
{
    private const int MostSplintersOutOfSight = 20; // of one kind

    /// <summary>All pieces that are in use hang here.</summary>
    internal SceneObject gibContainer => field ??= new SceneObject("Gibs", Object);

    /// <summary>The oldest first.</summary>
    [Own] public readonly List<Gib> instantiatedGibs = [];

    /// <summary>Once more at the end: friends may have slain somebody who carried a key while the room was built.</summary>
    private static void CreateGibs(DungeonRoomStruct room)
    {
        foreach (var record in game.currentGameStruct.netIDDatabase.GetGibStructsForDungeonRoom(room.netID))
        {
            if (!record.IsBeingHeld && !record.gib.Exists())
                record.ResumeGib();
        }
    }

    internal void RemoveGibFromInstantiatedGibs(Gib gib) => instantiatedGibs.Remove(gib);

    /// <summary>Another splinter comes that has no record. Of many out of sight, where none would ever fade, the oldest goes, to be used again.</summary>
    internal void MakeRoomForSplinter(GibID id)
    {
        Gib? oldest = null;
        int hidden = 0;
        foreach (var gib in instantiatedGibs)
        {
            if (gib.id != id || gib.gibStruct != null || gib.spriteRenderer.IsVisible)
                continue;
            oldest ??= gib;
            hidden++;
        }

        if (hidden >= MostSplintersOutOfSight)
            oldest!.ReturnToPoolDueToBeingPickedUp();
    }

    /// <summary>The records stay.</summary>
    private void ReturnGibs()
    {
        foreach (var gib in instantiatedGibs)
            gib.ReturnGibToContainer();
        instantiatedGibs.Clear();
    }

    /// <summary>For a soul that has flown out of the room: the corridor through which it comes back. Null if it is inside.</summary>
    public Vector2? FindWayBackForSoul(Vector2 position)
    {
        float west = float.PositiveInfinity, east = float.NegativeInfinity;
        Vector2? toWest = null, toEast = null;
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (roomObject is not DungeonRoomObject_Corridor corridor)
                continue;
            var boundary = corridor.Object.Position;
            (west, east) = (MathF.Min(west, boundary.X), MathF.Max(east, boundary.X));
            if (corridor.id == DungeonRoomObjectID.CorridorWest)
                toWest ??= boundary;
            else
                toEast ??= boundary;
        }

        return position.X < west ? toWest : position.X > east ? toEast : null;
    }
}
