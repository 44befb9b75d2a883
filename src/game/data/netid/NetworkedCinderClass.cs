namespace Cindervale;

/// <summary>A record of a run: it has a <see cref="NetID"/> and belongs to the database that knows it by that name.</summary>
public abstract class NetworkedCinderClass : CinderClass
{
    public NetID netID;

    private NetIDDatabase? _parentNetIDDatabase;

    /// <summary>The database that owns this record.</summary>
    public NetIDDatabase? parentNetIDDatabase
    {
        get => _parentNetIDDatabase;
        set => _parentNetIDDatabase = value;
    }

    /// <summary>The run to which this record belongs.</summary>
    public GameStruct? GameStruct => _parentNetIDDatabase?.parentGameStruct;

    /// <summary>Numbers a new record, once. The caller still inserts it into the database.</summary>
    public void AssignNewNetID(NetIDDatabase? newNetIDDatabase, NetIDType netIDType)
    {
        if (netID.HasValue)
            return;
        if (newNetIDDatabase == null)
        {
            Log.Error("ERROR: NetworkedCinderClass.AssignNewNetID: newNetIDDatabase is null");
            return;
        }

        _parentNetIDDatabase = newNetIDDatabase;
        if (netIDType == NetIDType.Master && device?.isOnline == true)
        {
            Log.Error("ERROR: NetworkedCinderClass.AssignNewNetID: Can't assign NetIDType Master because device is online.\n" +
                $"Class name: {GetType().Name}\nTimestamp: {Clock.UnixSeconds}");
            return;
        }

        netID = newNetIDDatabase.GetNewNetID(netIDType);
    }

    /// <summary>Takes over a number that came with the record; the database learns of it when the record is inserted.</summary>
    public void AssignExistingNetID(NetIDDatabase? newNetIDDatabase, NetID existingNetID)
    {
        _parentNetIDDatabase = newNetIDDatabase;
        netID = existingNetID;
    }

    public void ResetNetIDToZero() => netID = NetID.zero;
}
