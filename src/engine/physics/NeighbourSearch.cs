using System.Runtime.InteropServices;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using Rigid = nkast.Aether.Physics2D.Dynamics.Body;
using Xna = Microsoft.Xna.Framework;

namespace Cindervale.Engine;

/// <summary>
/// Finds for the solver who is near whom. In a crowd most neighbours never meet: parts of one body, figures of one side, shots and loot. The solver's own
/// search sorts them all in every step before it asks; this one asks first. What is left comes in the same order, so things fall and bounce exactly the same.
/// </summary>
internal sealed class NeighbourSearch : IBroadPhase
{
    private const int Nobody = -1;

    private readonly DynamicTree<FixtureProxy> tree = new();
    private readonly List<int> moved = [];
    private readonly List<ulong> pairs = new(16 * 1024); // the smaller number in the upper half; as many as a crowd in a heap of splinters has
    private readonly BroadPhaseQueryCallback addNeighbour;
    private Party[] parties = new Party[256]; // by their numbers

    private int searching;
    private Party searcher;

    /// <summary>What is asked of each neighbour, thousands of times a frame: from the fixtures themselves it would come from three places in memory.</summary>
    private struct Party
    {
        public Rigid? Body;
        public Category Layers, Meets;
        public bool HasMoved; // so it finds its neighbours itself
    }

    public NeighbourSearch() => addNeighbour = AddNeighbour;

    public int ProxyCount { get; private set; }

    public void UpdatePairs(BroadphaseDelegate callback)
    {
        pairs.Clear();
        MarkMoved(true);
        foreach (int one in CollectionsMarshal.AsSpan(moved))
        {
            if (one == Nobody)
                continue;
            (searching, searcher) = (one, parties[one]);
            if (searcher.Layers == Category.None || searcher.Meets == Category.None)
                continue;
            tree.GetFatAABB(one, out var around);
            tree.Query(addNeighbour, ref around);
        }

        MarkMoved(false);
        moved.Clear();
        searcher = default;
        CollectionsMarshal.AsSpan(pairs).Sort();
        ulong last = ulong.MaxValue;
        for (int i = 0; i < pairs.Count; i++)
        {
            ulong pair = pairs[i];
            if (pair != last) // some are asked for twice
                callback((int)(pair >> 32), (int)pair);
            last = pair;
        }
    }

    private void MarkMoved(bool value)
    {
        foreach (int one in CollectionsMarshal.AsSpan(moved))
        {
            if (one != Nobody)
                parties[one].HasMoved = value;
        }
    }

    private bool AddNeighbour(int other)
    {
        ref var party = ref parties[other];
        bool findsThisOne = party.HasMoved && other < searching; // both have moved: once is enough
        if (!findsThisOne && (party.Meets & searcher.Layers) != 0 && (searcher.Meets & party.Layers) != 0 && party.Body != searcher.Body)
            pairs.Add(other < searching ? (ulong)other << 32 | (uint)searching : (ulong)searching << 32 | (uint)other);
        return true;
    }

    public int AddProxy(ref AABB box)
    {
        ProxyCount++;
        int proxy = tree.AddProxy(ref box);
        if (proxy >= parties.Length)
            Array.Resize(ref parties, Math.Max(proxy + 1, parties.Length * 2));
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

        parties[proxy] = default;
        tree.RemoveProxy(proxy);
    }

    public void MoveProxy(int proxy, ref AABB box, Xna.Vector2 way)
    {
        if (tree.MoveProxy(proxy, ref box, way))
            moved.Add(proxy);
    }

    /// <summary>Others may meet it now.</summary>
    public void TouchProxy(int proxy)
    {
        moved.Add(proxy);
        Know(proxy);
    }

    public void SetProxy(int proxy, ref FixtureProxy value)
    {
        tree.SetUserData(proxy, value);
        Know(proxy);
    }

    private void Know(int proxy)
    {
        var fixture = tree.GetUserData(proxy).Fixture;
        parties[proxy] = new Party { Body = fixture.Body, Layers = fixture.CollisionCategories, Meets = fixture.CollidesWith };
    }

    public FixtureProxy GetProxy(int proxy) => tree.GetUserData(proxy);

    public void GetFatAABB(int proxy, out AABB box) => tree.GetFatAABB(proxy, out box);

    public bool TestOverlap(int a, int b) => tree.TestFatAABBOverlap(a, b);

    public void Query(BroadPhaseQueryCallback callback, ref AABB box) => tree.Query(callback, ref box);

    public void RayCast(BroadPhaseRayCastCallback callback, ref RayCastInput ray) => tree.RayCast(callback, ref ray);

    public void ShiftOrigin(Xna.Vector2 origin) => tree.ShiftOrigin(origin);
}
