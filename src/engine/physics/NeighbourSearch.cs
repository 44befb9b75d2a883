using System.Runtime.InteropServices;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using Xna = Microsoft.Xna.Framework;

namespace Cindervale.Engine;

/// <summary>
/// Finds for the solver who is near whom. In a crowd most neighbours never meet: parts of one body, figures of one side, shots and loot. The solver's own search
/// sorts them all in every step before it asks; this one asks first. What is left comes in the same order, so things fall and bounce exactly the same.
/// </summary>
internal sealed class NeighbourSearch : IBroadPhase
{
    private const int Nobody = -1;

    private readonly DynamicTree<FixtureProxy> tree = new();
    private readonly List<int> moved = [];
    private readonly List<ulong> pairs = []; // the smaller number in the upper half
    private readonly BroadPhaseQueryCallback addNeighbour;

    private int searching;
    private Fixture? searcher;

    public NeighbourSearch() => addNeighbour = AddNeighbour;

    public int ProxyCount { get; private set; }

    public void UpdatePairs(BroadphaseDelegate callback)
    {
        pairs.Clear();
        foreach (int one in CollectionsMarshal.AsSpan(moved))
        {
            if (one == Nobody)
                continue;
            (searching, searcher) = (one, tree.GetUserData(one).Fixture);
            if (searcher.CollidesWith == Category.None || searcher.CollisionCategories == Category.None)
                continue;
            tree.GetFatAABB(one, out var around);
            tree.Query(addNeighbour, ref around);
        }

        moved.Clear();
        searcher = null;
        CollectionsMarshal.AsSpan(pairs).Sort();
        ulong last = ulong.MaxValue;
        for (int i = 0; i < pairs.Count; i++)
        {
            ulong pair = pairs[i];
            if (pair != last) // both may have moved
                callback((int)(pair >> 32), (int)pair);
            last = pair;
        }
    }

    private bool AddNeighbour(int other)
    {
        var fixture = tree.GetUserData(other).Fixture;
        if (fixture.Body != searcher!.Body && (fixture.CollidesWith & searcher.CollisionCategories) != 0 && (searcher.CollidesWith & fixture.CollisionCategories) != 0)
            pairs.Add(other < searching ? (ulong)other << 32 | (uint)searching : (ulong)searching << 32 | (uint)other);
        return true;
    }

    public int AddProxy(ref AABB box)
    {
        ProxyCount++;
        int proxy = tree.AddProxy(ref box);
        moved.Add(proxy);
        return proxy;
    }

    public void RemoveProxy(int proxy)
    {
        ProxyCount--;
        foreach (ref int one in CollectionsMarshal.AsSpan(moved))
        {
            if (one == proxy)
                one = Nobody; // its number goes to the next one who comes
        }

        tree.RemoveProxy(proxy);
    }

    public void MoveProxy(int proxy, ref AABB box, Xna.Vector2 way)
    {
        if (tree.MoveProxy(proxy, ref box, way))
            moved.Add(proxy);
    }

    public void TouchProxy(int proxy) => moved.Add(proxy);

    public void SetProxy(int proxy, ref FixtureProxy value) => tree.SetUserData(proxy, value);

    public FixtureProxy GetProxy(int proxy) => tree.GetUserData(proxy);

    public void GetFatAABB(int proxy, out AABB box) => tree.GetFatAABB(proxy, out box);

    public bool TestOverlap(int a, int b) => tree.TestFatAABBOverlap(a, b);

    public void Query(BroadPhaseQueryCallback callback, ref AABB box) => tree.Query(callback, ref box);

    public void RayCast(BroadPhaseRayCastCallback callback, ref RayCastInput ray) => tree.RayCast(callback, ref ray);

    public void ShiftOrigin(Xna.Vector2 origin) => tree.ShiftOrigin(origin);
}
