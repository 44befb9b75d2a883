namespace Cindervale;

public partial class GibStruct
{
    private const byte HeaderByte_Position = 1;
    private const byte HeaderByte_Velocity = 2;
    private const byte HeaderByte_AngularVelocity = 3;
    private const byte HeaderByte_LocalRotationZ = 4;
    private const byte HeaderByte_UseLayer_Behind = 5;
    private const byte HeaderByte_IsFacingEast = 6;
    private const byte HeaderByte_EXTRA_CUSTOM_GIB_DATA = 7;
    private const byte HeaderByte_ParentDungeonRoomNetID = 8;
    private const byte HeaderByte_NetID = 9;
    private const byte HeaderByte_GibStructType = 10;
    private const byte HeaderByte_ParentCreatureBodyPositionFixerData = 11;
    private const byte HeaderByte_BirthingCreatureNetID = 12;
    private const byte HeaderByte_BeingHeldByCreatureNetID = 13;

    /// <summary>An empty record of the class that belongs to that ID.</summary>
    internal static GibStruct New(GibID id) => id switch
    {
        GibID.Soul => new GibStruct_Soul(),
        GibID.EliteOrb_AttackPower => new EliteOrbStruct(),
        _ => new GibStruct(id),
    };

    /// <summary>The kind of piece has fields of its own.</summary>
    protected virtual bool UsesCustomExtendedData => false;

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    protected virtual void _ImportExtraDataFromReader(DataReader reader) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        writer.PutFieldIfSet(HeaderByte_Position, position);
        writer.PutFieldIfSet(HeaderByte_Velocity, velocity);
        writer.PutFieldIfSet(HeaderByte_AngularVelocity, angularVelocity);
        writer.PutFieldIfSet(HeaderByte_LocalRotationZ, localRotationZ);
        writer.PutFieldIfSet(HeaderByte_UseLayer_Behind, useLayer_behind);
        writer.PutFieldIfSet(HeaderByte_IsFacingEast, isFacingEast);
        if (UsesCustomExtendedData)
        {
            writer.Put(HeaderByte_EXTRA_CUSTOM_GIB_DATA);
            _AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_ParentDungeonRoomNetID);
        parentDungeonRoomNetID.AddBytesToWriter(writer);
        writer.Put(HeaderByte_NetID);
        netID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_GibStructType, type);
        if (positionFixer_usesParentCreatureBodyData)
        {
            writer.Put(HeaderByte_ParentCreatureBodyPositionFixerData);
            writer.Put(positionFixer_parentCreatureBodyCenterPointWorldPosition);
        }

        writer.PutFieldIfSet(HeaderByte_BirthingCreatureNetID, birthingCreatureNetID);
        writer.PutFieldIfSet(HeaderByte_BeingHeldByCreatureNetID, beingHeldByCreatureNetID);
        writer.Put(HeaderByte_Stop);
    }

    public static GibStruct NewFromReader(DataReader reader)
    {
        var record = New(reader.GetKey<GibID>());
        record._ImportDataFromReader(reader);
        return record;
    }

    private void _ImportDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Position:
                    position = reader.GetVector2();
                    break;
                case HeaderByte_Velocity:
                    velocity = reader.GetVector2();
                    break;
                case HeaderByte_AngularVelocity:
                    angularVelocity = reader.GetFloat();
                    break;
                case HeaderByte_LocalRotationZ:
                    localRotationZ = reader.GetFloat();
                    break;
                case HeaderByte_UseLayer_Behind:
                    useLayer_behind = reader.GetBool();
                    break;
                case HeaderByte_IsFacingEast:
                    isFacingEast = reader.GetBool();
                    break;
                case HeaderByte_EXTRA_CUSTOM_GIB_DATA:
                    _ImportExtraDataFromReader(reader);
                    break;
                case HeaderByte_ParentDungeonRoomNetID:
                    parentDungeonRoomNetID = reader.GetNetID();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_GibStructType:
                    type = reader.GetKnown<GibStructType>();
                    break;
                case HeaderByte_ParentCreatureBodyPositionFixerData:
                    positionFixer_usesParentCreatureBodyData = true;
                    positionFixer_parentCreatureBodyCenterPointWorldPosition = reader.GetVector2();
                    break;
                case HeaderByte_BirthingCreatureNetID:
                    birthingCreatureNetID = reader.GetNetID();
                    break;
                case HeaderByte_BeingHeldByCreatureNetID:
                    beingHeldByCreatureNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
