/*
 * Launches the projectile of a bow, a fireball or a firewave, for weapons and, where there is no
 * weapon, for traps. Bow and fireball act in OnCastOrSwing, the wave only in
 * OnFinishedCastingOrSwinging. The first projectile has to exist before the rest runs, because
 * LaunchBeside reads its position and angle to place the extra ones.
 */
namespace Cindervale;

// Bows, balls and waves: what flies where the weapon points.

public sealed class AlterantExtension_Bow(Weapon? weapon, Trap? trap = null) : AlterantExtension(weapon, trap)
{
    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        if (weapon?.ProjectileTemplate is not { } template || Projectile.CreateProjectile(weapon, trap, template, seedFactory) is not { } arrow || !weapon.Exists())
            return;
        if (weapon.ShouldLaunchExtraProjectilesRightNow)
        {
            // An arrow at 30 degrees gets neighbours at 50 and 10. Both angles are measured from
            // the first arrow, not from each other.
            LaunchBeside(arrow, MultishotAngle, weapon, template, seedFactory);
            LaunchBeside(arrow, -MultishotAngle, weapon, template, seedFactory);
        }

        if (weapon.creature is { } wielder)
            wielder.launchedProjectileThisFrame = true;
    }
}

public sealed class AlterantExtension_Fireball : AlterantExtension
{
    private const int LaunchParticles = 20;

    public AlterantExtension_Fireball(Weapon weapon) : base(weapon) { }
    public AlterantExtension_Fireball(Trap trap) : base(null, trap) { }

    public override void OnCastOrSwing(Creature? targetCreature, SeedFactory seedFactory)
    {
        // A trap has no weapon to ask, so its template comes from the database.
        var template = weapon != null ? weapon.ProjectileTemplate : db.projectile_fireball;
        if (Projectile.CreateProjectile(weapon, trap, template, seedFactory) is not { } ball)
            return;
        EmitLaunchParticles(ball, LaunchParticles, weapon?.CreatureBody, trap);
        // The pattern also fails when weapon is null, so a trap launches a single ball.
        if (weapon is { ShouldLaunchExtraProjectilesRightNow: true })
            LaunchBeside(ball, MultishotAngle, weapon, template, seedFactory);
    }
}

/// <summary>A staff launches at the end of its stroke.</summary>
public sealed class AlterantExtension_Firewave(Weapon? weapon, Trap? trap = null) : AlterantExtension(weapon, trap)
{
    private const int LaunchParticles = 10;

    public override void OnFinishedCastingOrSwinging(Creature? targetCreature, SeedFactory seedFactory, Weapon weapon)
    {
        // This weapon is the parameter, which hides the inherited field; trap is still the field.
        var template = weapon.Exists() ? weapon.ProjectileTemplate : db.projectile_firewave;
        if (Projectile.CreateProjectile(weapon, trap, template, seedFactory) is not { } wave)
            return;
        EmitLaunchParticles(wave, LaunchParticles, weapon.CreatureBody, trap);
        if (!weapon.ShouldLaunchExtraProjectilesRightNow)
            return;
        LaunchBeside(wave, MultishotAngle, weapon, template, seedFactory);
        LaunchBeside(wave, -MultishotAngle, weapon, template, seedFactory);
    }
}
