using ID = Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>
/// One kind of thing that can stand in a room: how its template is made, and its record if it remembers more than its place. Each is a field in a part of this
/// class that stands beside its own: nothing else has to be done for it to be built, saved, sent and used.
/// </summary>
public sealed partial class RoomObjectKind
{
    private static List<RoomObjectKind>? all; // made by the first kind, whichever file that stands in
    private static readonly OrderedMap<ID, RoomObjectKind> byID = new();

    private readonly Func<ID, Vector2, DungeonRoomObjectStruct> newRecord;

    /// <param name="id">The number by which it is saved and sent. It never changes, and no other has it.</param>
    /// <param name="build">Adds to an object all that belongs to the thing.</param>
    /// <param name="newRecord">Of that ID, in that cell.</param>
    private RoomObjectKind(ID id, Func<SceneObject, DungeonRoomObject> build, Func<ID, Vector2, DungeonRoomObjectStruct>? newRecord = null)
    {
        (this.id, Build, this.newRecord) = (id, build, newRecord ?? (static (id, cell) => new DungeonRoomObjectStruct(id, cell)));
        (all ??= []).Add(this);
    }

    /// <summary>Runs as soon as the fields of all parts are there.</summary>
    static RoomObjectKind()
    {
        all!.Sort(static (one, other) => (ushort)one.id - (ushort)other.id);
        foreach (var kind in all)
        {
            if (!byID.TryAdd(kind.id, kind))
                throw new InvalidOperationException($"Two kinds of things in rooms have the number {kind.id:D}.");
        }
    }

    public ID id { get; }

    internal Func<SceneObject, DungeonRoomObject> Build { get; }

    public DungeonRoomObjectStruct NewRecord(Vector2 cell) => newRecord(id, cell);

    /// <summary>In the order of their numbers.</summary>
    public static IReadOnlyList<RoomObjectKind> All => all!;

    public static RoomObjectKind? Get(ID id) => byID.GetValueOrDefault(id);

    #region What only has to be seen

    // On the floor of its cell.
    public static readonly RoomObjectKind kittenShelf = new(ID.KittenShelf, static thing => Fixture(thing, "prop/kitten_shelf", new Vector2(0f, -1f)));
    public static readonly RoomObjectKind hydraBanner = new(ID.HydraBanner, static thing => Fixture(thing, "prop/banner_hydra", default));
    public static readonly RoomObjectKind hydraBossWaterContainer = new(ID.HydraBossWaterContainer, static thing => thing.Add(new DungeonRoomObject()));

    private static DungeonRoomObject Fixture(SceneObject thing, string picture, Vector2 at)
    {
        thing.AddPicture(picture, at, SortingLayers.RoomBack);
        return thing.Add(new DungeonRoomObject());
    }

    #endregion
}
