namespace Cindervale;

/// <summary>A cell behind a white door, in which a kitten waits. Whoever frees it is blessed.</summary>
/// <param name="id">One for each blessing.</param>
/// <param name="blessingID">What the kitten grants.</param>
/// <param name="kittenStyle">How it looks, here and later on its shelf.</param>
/// <param name="dungeonRoomObjectEffectContainerID">What can be seen of the blessing before the door is open; Null for nothing.</param>
public sealed partial class LockedAreaProfile(
    LockedAreaID id, BlessingID blessingID, KittenStyle kittenStyle, DungeonRoomObjectID dungeonRoomObjectEffectContainerID = DungeonRoomObjectID.Null)
    : CinderClass
{
    public LockedAreaID id { get; } = id;
    public BlessingID blessingID { get; } = blessingID;
    public KittenStyle kittenStyle { get; } = kittenStyle;
    public DungeonRoomObjectID dungeonRoomObjectEffectContainerID { get; } = dungeonRoomObjectEffectContainerID;
}
