/*
 * Grows up to four leaves around a creature and gives them all to a projectile when one is
 * spawned. Build takes a spinner from the pool to hold the leaves, Accompany adds them one by one
 * when all three timers are done, and MakeLeavesFollowProjectile hands them over and starts a
 * pause. The spinner goes back to its pool when the behaviour is destroyed.
 */
namespace Cindervale;

/// <summary>Lets leaves grow around a hero, and lends them to his shots.</summary>
public sealed class LeafShieldBehaviour : Companion
{
    public const int MaxLeaves = 4;

    // Seconds.
    private const float DelayBetweenLeafSpawns = 0.9f;
    private const float ShieldWasRaisedDelay = 2.1f;
    private const float JustLaunchedProjectileDelay = 1.95f;

    private readonly Timer leafSpawnTimer = new(), shieldWasRaisedTimer = new(), justLaunchedProjectileTimer = new();

    public DynamicObjectSpinner dynamicObjectSpinner = null!;

    public static void InstantiateLeafShieldBehaviour(Creature creature)
    {
        if (IsWanted(creature, creature.currentLeafShieldBehaviour))
            creature.currentLeafShieldBehaviour = Add<LeafShieldBehaviour>(creature);
    }

    protected override void Build() => dynamicObjectSpinner = DynamicObjectSpinner.Take(creature, parentProjectile: null);

    public override void OnDestroyed()
    {
        if (dynamicObjectSpinner.Exists())
            dynamicObjectSpinner.ReturnToPool();
    }

    protected override void Accompany(CreatureBody body)
    {
        if (!look.Active)
            dynamicObjectSpinner.ReturnSticksToPool(wither: false); // nobody is there whom they could circle
        if (!look.Active || dynamicObjectSpinner.Count >= MaxLeaves)
            return;
        if (creature.ShieldIsRaised)
        {
            // Set anew in each step while the shield is up, so the 2.1 seconds count from when it
            // is lowered.
            shieldWasRaisedTimer.SetNewDuration(ShieldWasRaisedDelay);
            return;
        }

        // After a shot the first leaf comes after 1.95 seconds and the others 0.9 apart, so four
        // are there again after 1.95 + 3 * 0.9 = 4.65 seconds at the earliest.
        if (!shieldWasRaisedTimer.IsDone || !justLaunchedProjectileTimer.IsDone || !leafSpawnTimer.IsDone)
            return;
        dynamicObjectSpinner.AddLeaf();
        leafSpawnTimer.SetNewDuration(DelayBetweenLeafSpawns);
    }

    public void MakeLeavesFollowProjectile(Projectile projectile)
    {
        if (dynamicObjectSpinner.Count == 0 || projectile.ProjectileStruct is not { } record)
            return;
        // The count has to be read before the leaves are returned below.
        record.AttachProjectileShield(FakeProjectileID.Leaf, (byte)dynamicObjectSpinner.Count, dynamicObjectSpinner);
        dynamicObjectSpinner.ReturnSticksToPool(wither: false);
        justLaunchedProjectileTimer.SetNewDuration(JustLaunchedProjectileDelay);
    }
}
