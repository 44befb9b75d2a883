namespace Cindervale;

/// <summary>
/// What a live weapon or trap does when it is used: shoot, strike with lightning, leap. It changes no numbers. A weapon's extension hears of each attack
/// through the tracker of whoever holds the weapon; a trap calls its own.
/// </summary>
public abstract class AlterantExtension(Weapon? weapon, Trap? trap = null) : Alterant
{
    /// <summary>Between two shots of the same cast, in degrees.</summary>
    public const float MultishotAngle = 20f;

    /// <summary>Null for a trap.</summary>
    protected readonly Weapon? weapon = weapon;

    /// <summary>Null for a weapon.</summary>
    protected readonly Trap? trap = trap;

    protected static Projectile? LaunchBeside(Projectile first, float angle, Weapon weapon, ProjectileProfile? template, SeedFactory seedFactory) =>
        Projectile.CreateProjectile(weapon, template, seedFactory, first.Object.Position, first.Object.LocalAngle + angle);

    /// <summary>A flash in the direction of the shot.</summary>
    protected static void EmitLaunchParticles(Projectile projectile, int number, CreatureBody? body, Trap? trap)
    {
        if (projectile.profile.onLaunchParticles is not { } recipe)
            return;
        bool isMirrored = body is { IsFacingWest: true } || trap is { IsFacingWest: true };
        var system = game.particles[recipe];
        system.Aim = trap is { IsOnCeiling: true } ? -90f : null;
        system.Color = projectile.profile.elementID == ElementID.Fire ? Color.White : projectile.profile.elementID.LightColor;
        system.Emit(number, projectile.Object.Position, isMirrored);
    }

    /// <summary>At whom a thrown thing is aimed, wherever its owner is played.</summary>
    protected static Creature? TargetOf(Weapon weapon, Creature wielder, int index)
    {
        if (device.isOnline && !wielder.IsControlledByDevice)
            return wielder.GetAimTarget_Creature(index, targetMustBeInFront: true, weapon.RequiresLineOfSightWhenAiming);
        var target = index == 0 ? weapon.previousNearestCreature : weapon.previousNearestCreature_secondary;
        return target.Exists() && target.body.Exists() ? target : null;
    }

    protected static float AheadOf(Creature wielder) => wielder.body is { IsFacingWest: true } ? -1f : 1f;
}
