/*
 * Ends a flight in two stages. StartDestroying stops the collisions, bursts a grenade, destroys
 * the record and hides the picture, then sets destroyTimer; UpdateProjectile watches that timer
 * and calls ReturnToPool once it is done. What its owner absorbs goes straight to ReturnToPool, so
 * both methods let go of the record.
 */
namespace Cindervale;

// The end of a flight: the record goes at once, the last sparks a little later, and then it waits for its next flight.
public partial class Projectile
{
    private const float LingeringDuration = 2f; // seconds

    public void StartDestroying()
    {
        // Several hits in one step may each ask for the end; only the first bursts it, throws
        // shards and starts the timer.
        if (isBeingDestroyed)
            return;
        isBeingDestroyed = true;
        parentCollisionEnabler.Enabled = false;
        LoseLeaves(wither: true);
        // The blast is given this projectile, so it is made while the record still exists.
        if (ActsLikeGrenade)
            ExplodeNow();
        DestroyRecord();
        ThrowShards(Object.Position);
        circleCollider.Enabled = false;
        if (thisRigidbody != null)
            thisRigidbody.Simulated = false;
        look.Enabled = night.Enabled = glow.Enabled = roomLight.Enabled = false;
        trail?.Hide();
        trailCore?.Hide();
        trailParticles?.Stop();
        // In flight this timer measured maxTimeAlive; from here on it counts the time left to the
        // last sparks.
        destroyTimer.SetNewDuration(LingeringDuration);
    }

    private void ExplodeNow()
    {
        var position = Object.Position;
        game.particles.Play(projectileID switch
        {
            ProjectileID.Grenade_Lightning => "grenadeLightning",
            ProjectileID.Grenade_Poison => "grenadePoison",
            _ => "grenade",
        }, position);
        db.explosionSound.PlaySoundEffect();
        if (projectileID == ProjectileID.Grenade_Lightning)
            db.electricityHitSound.PlaySoundEffect();
        ExplosionFactory.CreateExplosion(position, GrenadeExplosionRadius, ExplosionForce, Owner, this, DamageBlob, ExplosionYForce, ExplosionType.Generic);
    }

    private void ThrowShards(Vector2 from)
    {
        const float Speed = 4f, Spin = 0.1f;
        var chance = game.seedFactory_generic;
        for (int i = 0; i < profile.totalGibsToSpawnOnDestroy; i++)
        {
            float angle = chance.GetRandomFloat(0f, 360f);
            var velocity = new Vector2(chance.GetRandomFloat(-Speed, Speed), chance.GetRandomFloat(-Speed, Speed));
            GibFactory.CreateDebris(GibID.GlassShard_01, from, angle, from, velocity, chance.GetRandomFloat(-Spin, Spin));
        }
    }

    private void DestroyRecord()
    {
        if (ProjectileStruct is not { } record)
            return;
        // Cleared before Destroy runs: whatever that leads back here finds no record, and the
        // later call from ReturnToPool does nothing.
        ProjectileStruct = null;
        record.Destroy();
    }

    public void ReturnToPool()
    {
        _ReturnToPool();
        LoseLeaves(wither: false);
        DestroyRecord();
        parentCollisionEnabler.Enabled = false;

        // Whoever uses it next has other friends.
        circleCollider.ForgetPairs();
        parentCreature = null;
        parentTrap = null;
        targetCreature = null;
        // Zero stands for no previous position, so the first sweep of the next flight doesn't
        // start where this one ended.
        positionPreviousFrame = Vector2.Zero;
        hitCreatureNetIDs.Clear();
        game.dungeonRoom.projectiles.Remove(this);
        Object.Active = false;
        game.dungeonRoom.PoolOf(projectileID).Return(this);
    }
}

public partial class Database
{
    public readonly SoundEffectProfile explosionSound = new("explosion");
}
