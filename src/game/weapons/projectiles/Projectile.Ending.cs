namespace Cindervale;

// The end of a flight: the record goes at once, the last sparks a little later, and then it waits for its next flight.
public partial class Projectile
{
    private const float LingeringDuration = 2f; // seconds
    private const float LeftOfSpeed = 0.25f; // of a shot that falls to the floor
    private const float SeenFor = 0.07f; // seconds, at least: whoever is struck at arm's length sees by what

    [Own] private int shardsLeft;

    private bool HasBeenSeen => FliesFor >= SeenFor;

    public void StartDestroying()
    {
        if (isBeingDestroyed)
            return;
        isBeingDestroyed = true;
        parentCollisionEnabler.Enabled = false;
        LoseLeaves(wither: true);
        if (ActsLikeGrenade)
            ExplodeNow();
        else if (CurvesThroughAir)
            game.particles.Play("stunBombBursts", Object.Position, colors: magic.Dye);
        DestroyRecord();
        shardsLeft = profile.totalGibsToSpawnOnDestroy;
        circleCollider.Enabled = false;
        if (thisRigidbody != null)
            thisRigidbody.Simulated = false;
        if ((HasBeenSeen || ActsLikeGrenade) && stuckAt == 0f)
            HideLook();
        night.Enabled = glow.Enabled = roomLight.Enabled = false;
        HideTrail();
        trailParticles?.Stop();
        destroyTimer.SetNewDuration(LingeringDuration);
    }

    /// <summary>A foe who has been slain strikes nobody any more: what he has shot loses its force on its way. Bombs go off all the same.</summary>
    public static void EndShotsOf(Creature slain)
    {
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (shot.parentCreature == slain && !shot.ActsLikeGrenade && !shot.isBeingDestroyed)
                shot.LoseForce();
        }
    }

    /// <summary>Whatever foes and traps have shot falls to the floor. Boomerangs turn around; bombs go off all the same.</summary>
    internal static void EndShotsAtHeroes()
    {
        var shots = game.dungeonRoom.projectiles;
        for (int i = shots.Count - 1; i >= 0; i--) // some may be gone at once
        {
            var shot = shots[i];
            if (shot.FactionIsLight || shot.ActsLikeGrenade || shot.isBeingDestroyed)
                continue;
            if (!shot.IsBoomerang)
            {
                shot.LoseForce();
                continue;
            }

            shot.MakeBoomerangAboutFace();
            foreach (var hero in db.faction_light.CreaturesInFight)
                shot.hitCreatureNetIDs.Add(hero.NetID); // nor on its way back
        }
    }

    private void LoseForce()
    {
        Velocity *= LeftOfSpeed;
        OnHitSomethingSolidThatWasntABlock(resetVelocity: false);
        EmitBounceParticles(Object.Position);
        EmitFinaleParticles(Object.Position, SizeOnBodies);
        StartDestroying();
        HideLook();
    }

    private void HideLook()
    {
        look.Enabled = rim.Enabled = false;
        ownRim.Enabled = false;
    }

    private void ExplodeNow()
    {
        var position = Object.Position;
        ShowBurst(position);
        db.explosionSound.PlaySoundEffect();
        EmitElementalExplosionEffects(position);
        Blast(burnsOn: false);
    }

    protected virtual void ShowBurst(Vector2 position)
    {
        game.particles.Play(BurstOfFoes(projectileID), position, colors: magic.Dye);
        game.FeelBlast(position);
    }

    protected static string BurstOfFoes(ProjectileID projectileID) => projectileID switch
    {
        ProjectileID.Grenade_Lightning => "grenadeLightning",
        ProjectileID.Grenade_Poison => "grenadePoison",
        _ => "grenade",
    };

    protected void Blast(bool burnsOn) => ExplosionFactory.CreateExplosion(
        Object.Position, GrenadeExplosionRadius, ExplosionForce, Owner, this, DamageBlob, ExplosionYForce, ExplosionType.Generic, burnsOn: burnsOn);

    /// <summary>One in each step: the moment of a hit has enough to do.</summary>
    private void ThrowShard()
    {
        const float Speed = 4f, Spin = 0.1f;
        if (shardsLeft == 0)
            return;
        shardsLeft--;
        var chance = game.seedFactory_generic;
        float angle = chance.GetRandomFloat(0f, 360f);
        var velocity = new Vector2(chance.GetRandomFloat(-Speed, Speed), chance.GetRandomFloat(-Speed, Speed));
        GibFactory.CreateDebris(GibID.GlassShard_01, Object.Position, angle, Object.Position, velocity, chance.GetRandomFloat(-Spin, Spin));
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
