namespace Cindervale;

/// <summary>A key that flies hurts the enemies it meets, each once.</summary>
public sealed class KeyCreatureCollider : CinderBehaviour
{
    private const float PartOfMaxHealth = 0.1f;
    private const float AtRest = 0.01f; // units a second
    private static readonly Vector2 knockback = new(4f, 2f);

    public Engine.Body rb = null!;
    public Collider shape = null!;

    private readonly HashSet<ushort> hashSet_creatureNetIDsHit = [];

    public static void AddTo(Gib gib)
    {
        var thing = new SceneObject("Striking", gib.Object, active: false) { Layer = Layer.Projectile };
        var shape = thing.Add(new CircleCollider { Radius = 0.3f, IsTrigger = true });
        thing.Add(new KeyCreatureCollider { rb = gib.thisRigidbody!, shape = shape });
    }

    public void OnThrown()
    {
        hashSet_creatureNetIDsHit.Clear();
        Object.Active = true;
    }

    public override void Late()
    {
        if (rb.Velocity.Length() < AtRest)
            Object.Active = false;
    }

    public override void Frame()
    {
        foreach (var collider in Physics.InShape(shape, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { creatureStruct: { IsAlive: true, factionID: FactionID.Dark } enemy } && hashSet_creatureNetIDsHit.Add(enemy.netID.ushortValue))
                Strike(enemy);
        }
    }

    private void Strike(CreatureStruct enemy)
    {
        uint amount = Math.Max(1u, (uint)MathF.Round(enemy.MaxHealth * PartOfMaxHealth));
        var blob = new DamageBlob(amount) { knockback = knockback, elementID = ElementID.Physical };
        if (enemy.ReceiveDamage(null, Object.Position, blob, null, new LastHitInfo(InventoryItemID.Key, ElementID.Physical, FactionID.Light)))
            game.particles["yellowHitSparks"].Emit(15, Object.Position);
    }
}
