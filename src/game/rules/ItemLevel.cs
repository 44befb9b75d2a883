namespace Cindervale;

/// <summary>How far an item has come: from the room in which it dropped, or from the intensity of a potion.</summary>
public readonly record struct ItemLevel(ushort roomNumber, ushort itemLevel)
{
    public ItemLevel(ushort roomNumber, Ruleset ruleset)
        : this(roomNumber, Math.Max((ushort)1, ruleset.ConvertRoomNumberToItemLevelUShort(roomNumber))) { }

    public ItemLevel(VesselIntensity intensity) : this(0, (ushort)intensity) { }
}
