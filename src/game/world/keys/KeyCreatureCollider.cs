/*
 * Lets a key in flight damage creatures of the dark faction. AddTo hangs an inactive child with a
 * trigger circle on the gib, and OnThrown wakes it for one flight. Frame then looks for creatures
 * in the circle and calls Strike for the new ones, until Late finds the key nearly at rest and
 * switches the child off.
 */
namespace Cindervale;

/// <summary>A key that flies hurts the enemies it meets, each once. It sleeps as soon as the key lies.</summary>
public sealed class KeyCreatureCollider : CinderBehaviour
{
    private const float PartOfMaxHealth = 0.1f;
    private const float AtRest = 0.01f; // units a second
    private const float Radius = 0.3f;
    private const int Sparks = 15;
    private static readonly Vector2 knockback = new(4f, 2f);

    private Engine.Body rb = null!;
    private CircleCollider shape = null!;

    private readonly HashSet<ushort> hashSet_creatureNetIDsHit = [];

    public static KeyCreatureCollider AddTo(Gib gib)
    {
        // On the usual layer it only finds what it meets; nothing else ever meets it.
        var thing = new SceneObject("Striking", gib.Object, active: false);
        var shape = thing.Add(new CircleCollider { Radius = Radius, IsTrigger = true });
        // The gib must have its rigidbody by now, since Late reads the speed from it without a
        // check.
        return thing.Add(new KeyCreatureCollider { rb = gib.thisRigidbody!, shape = shape });
    }

    public void OnThrown()
    {
        // A new throw may hurt the same enemies again.
        hashSet_creatureNetIDsHit.Clear();
        Object.Active = true;
    }

    public override void Frame()
    {
        foreach (var collider in Physics.InShape(shape, Layer.Creature_Bitmask))
        {
            // Add stands last and is false for an id already in the set. So only living dark
            // creatures with a body are entered, and one that stays in the circle for many frames
            // is struck once.
            if (collider.Creature is { creatureStruct: { IsAlive: true, factionID: FactionID.Dark } enemy, body: { } body } &&
                hashSet_creatureNetIDsHit.Add(enemy.netID.ushortValue))
            {
                Strike(enemy, body);
            }
        }
    }

    public override void Late()
    {
        // The throw must have given the key its speed by now, or it falls asleep before it can
        // hit.
        if (rb.Velocity.Length() < AtRest)
            Object.Active = false;
    }

    private void Strike(CreatureStruct enemy, CreatureBody body)
    {
        // A tenth of full health, but at least 1: 250 gives 25, while 4 gives 0.4, which rounds to
        // 0 and is raised to 1.
        uint amount = Math.Max(1u, (uint)MathF.Round(enemy.MaxHealth * PartOfMaxHealth));
        var blob = new DamageBlob(amount) { knockback = knockback, elementID = ElementID.Physical, parentWeaponItemID = InventoryItemID.Key };
        // Taken before the damage, so that nothing is asked of a body that may have just died of
        // it.
        var (at, bloodType) = ((Object.Position + body.CenterPointPosition) * 0.5f, body.bloodType);
        // Without damage received there are no sparks and no blood.
        if (!enemy.ReceiveDamage(null, Object.Position, blob, null, new LastHitInfo(InventoryItemID.Key, ElementID.Physical, FactionID.Light)))
            return;
        game.particles["yellowHitSparks"].Emit(Sparks, at);
        game.SplashBloodAndCreateDecal(at, bloodType);
    }
}
