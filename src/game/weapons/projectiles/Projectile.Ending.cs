namespace Cindervale;

// The end of a flight: the record goes at once, the last sparks a little later, and then it waits for its next flight.
public partial class Projectile
{
    private const float LingeringDuration = 2f; // seconds

    public void StartDestroying()
    {
        if (isBeingDestroyed)
            return;
        isBeingDestroyed = true;
        parentCollisionEnabler.Enabled = false;
        LoseLeaves(wither: true);
        if (ActsLikeGrenade)
            ExplodeNow();
        DestroyRecord();
        circleCollider.Enabled = false;
        if (thisRigidbody != null)
            thisRigidbody.Simulated = false;
        look.Enabled = glow.Enabled = roomLight.Enabled = false;
        trail?.Hide();
        trailParticles?.Stop();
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
        EmitElementalExplosionEffects(position);
        ExplosionFactory.CreateExplosion(position, GrenadeExplosionRadius, ExplosionForce, Owner, this, DamageBlob, ExplosionYForce, ExplosionType.Generic);
    }

    private void DestroyRecord()
    {
        if (ProjectileStruct is not { } record)
            return;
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
