namespace Cindervale;

/// <summary>Sets something off when a player walks into it.</summary>
public sealed class DungeonRoomObjectStruct_GenericTrigger(DungeonRoomObjectID id, Vector2 spawnVector, bool enableTrigger)
    : DungeonRoomObjectStruct(id, spawnVector)
{
    private const byte HeaderByte_Enabled = 1;

    public bool enabled = enableTrigger;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Enabled);
        writer.Put(enabled);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_Enabled)
                enabled = reader.GetBool();
            else
                reader.OnUnknownTag();
        }
    }
}
