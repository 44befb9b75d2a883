namespace Cindervale;

/// <summary>A ring of leaves around a hero or around one of his shots. It turns, makes room for each new leaf, and lets them strike whom they cross.</summary>
public sealed class DynamicObjectSpinner : CinderBehaviour
{
    private const float spinSpeed = 170f; // degrees a second
    private const float RadiusAroundCreature = 1.4f; // units
    private const float RadiusAroundProjectile = 0.8f;

    private readonly List<ProjectileHitScanner> leaves = []; // in the order of their places

    /// <summary>Whom it belongs to; null for the ring of a shot.</summary>
    [Own] public Creature? parentCreature;

    [Own] public Projectile? parentProjectile;

    public int Count => leaves.Count;

    private float Radius => parentProjectile is null ? RadiusAroundCreature : RadiusAroundProjectile;

    public static DynamicObjectSpinner Take(Creature? parentCreature, Projectile? parentProjectile)
    {
        var ring = game.dungeonRoom.idleSpinners.Take()
            ?? new SceneObject("Ring of leaves", game.dungeonRoom.projectileContainer, active: false).Add<DynamicObjectSpinner>();
        (ring.parentCreature, ring.parentProjectile) = (parentCreature, parentProjectile);
        ring.Object.LocalAngle = 0f;
        ring.Follow();
        ring.Object.Active = true;
        return ring;
    }

    /// <summary>Grows in the middle and takes its place.</summary>
    public void AddLeaf() => Add().BeginGrowing(Radius);

    /// <summary>Comes from another ring, or is there at once.</summary>
    public void AddLeaf(Vector2? from, bool isThere) => Add().BeginFlyingOver(Radius, from, isThere);

    private ProjectileHitScanner Add()
    {
        var leaf = ProjectileHitScanner.Take(this);
        leaves.Add(leaf);
        RepositionSticks(leaf);
        return leaf;
    }

    public Vector2 PositionOfLeaf(int index) => leaves[index].Object.Position;

    private void RepositionSticks(ProjectileHitScanner? newcomer)
    {
        for (int i = 0; i < leaves.Count; i++)
            leaves[i].TurnTo(360f / leaves.Count * i, atOnce: leaves[i] == newcomer);
    }

    /// <summary>It has hit somebody; the others close the gap.</summary>
    internal void Spend(ProjectileHitScanner leaf)
    {
        if (!leaves.Remove(leaf))
            return; // its blow has ended the whole ring
        leaf.EmitDeathParticles();
        leaf.ReturnToPool();
        RepositionSticks(newcomer: null);
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
        {
            foreach (var leaf in leaves)
                leaf.SetPositionLastFrameAsCurrentPosition();
            return;
        }

        Follow();
        Object.LocalAngle += spinSpeed * Clock.Delta;
        for (int i = leaves.Count - 1; i >= 0; i--)
        {
            if (i < leaves.Count) // whom a leaf strikes may take the ring with him
                leaves[i].Move(Object.Position, Object.LocalAngle);
        }
    }

    private void Follow()
    {
        if (parentProjectile.Exists())
            Object.Position = parentProjectile.Object.Position;
        else if (parentCreature is { body: { } body } && body.Exists())
            Object.Position = body.GetCenterPoint(snapToCenterBounds: true).Position;
    }

    /// <param name="wither">They are seen to fall apart.</param>
    public void ReturnSticksToPool(bool wither)
    {
        foreach (var leaf in leaves)
        {
            if (wither)
                leaf.EmitDeathParticles();
            leaf.ReturnToPool();
        }

        leaves.Clear();
    }

    public void ReturnToPool(bool wither = false)
    {
        ReturnSticksToPool(wither);
        (parentCreature, parentProjectile) = (null, null);
        Object.Active = false;
        game.dungeonRoom.idleSpinners.Return(this);
    }
}

public sealed partial class DungeonRoom
{
    internal readonly FreeList<DynamicObjectSpinner> idleSpinners = new();
    internal readonly FreeList<ProjectileHitScanner> idleLeaves = new();
}
