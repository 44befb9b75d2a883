namespace Cindervale;

/// <summary>Pieces that belong together: those of one body, of a door, all treasure. It lends out live ones, and keeps them when they come back.</summary>
/// <param name="name">For the log.</param>
/// <param name="gibs">In the order in which they fly; legs stand here twice.</param>
public sealed class GibContainer(string name, params GibProfile[] gibs) : CinderClass, IShared
{
    private readonly Dictionary<GibID, FreeList<Gib>> dictionary_gibIDs_gibLists = [];

    public IReadOnlyList<GibProfile> gibs { get; } = gibs;

    /// <summary>A piece in the room, still asleep: give it a record and start it.</summary>
    public Gib CreateGib(GibProfile profile, Vector2 position, float angle = 0f)
    {
        var room = game.dungeonRoom;
        var gib = FreeGibsOf(profile.id).Take();
        if (gib == null)
        {
            gib = profile.Make();
            gib.Build(profile, this, room.gibContainer);
        }
        else
        {
            gib.Object.SetParent(room.gibContainer, keepWorldPlacement: false);
        }

        gib.OnRemovedFromPool();
        gib.Object.SetLocalPlacement(position, angle, Vector2.One);
        room.instantiatedGibs.Add(gib);
        return gib;
    }

    internal void Keep(Gib gib)
    {
        FreeGibsOf(gib.id).Return(gib);
        gib.Object.Active = false;
        gib.Object.SetParent(game.gibPoolContainer, keepWorldPlacement: false);
        gib.Enabled = false;
    }

    private FreeList<Gib> FreeGibsOf(GibID id)
    {
        if (!dictionary_gibIDs_gibLists.TryGetValue(id, out var free))
            dictionary_gibIDs_gibLists.Add(id, free = new FreeList<Gib>());
        return free;
    }

    public override string ToString() => name;
}

public sealed partial class Game
{
    private const int TotalGibOrders = 300;

    private int nextGibOrder = -1;

    internal SceneObject gibPoolContainer => field ??= new SceneObject("IdleGibs", Object, active: false);

    /// <summary>What fell last lies on top.</summary>
    public int NextGibOrderNumber => nextGibOrder = (nextGibOrder + 1) % TotalGibOrders;
}
