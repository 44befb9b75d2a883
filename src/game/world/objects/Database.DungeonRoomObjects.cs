namespace Cindervale;

// Templates of everything that can stand in a room. They are made when a room needs them for the first time: many are rare, and all have pictures.
public partial class Database
{
    private readonly OrderedMap<DungeonRoomObjectID, DungeonRoomObject> dict_dungeonRoomObjects = new();
    private SceneObject roomObjectTemplates = null!;

    private void Rebuild_DungeonRoomObjects()
    {
        roomObjectTemplates = new SceneObject("DungeonRoomObjects", HasObject ? Object : null, active: false);
        dict_dungeonRoomObjects.Clear();
    }

    /// <summary>Null for the ID Null.</summary>
    public DungeonRoomObject? GetDungeonRoomObject(DungeonRoomObjectID id)
    {
        if (dict_dungeonRoomObjects.TryGetValue(id, out var template))
            return template;
        if (RoomObjectKind.Get(id) is not { } kind)
            return null;
        template = kind.Build(new SceneObject(id.ToString(), roomObjectTemplates, active: false));
        template.id = id;
        dict_dungeonRoomObjects.Add(id, template);
        return template;
    }
}
