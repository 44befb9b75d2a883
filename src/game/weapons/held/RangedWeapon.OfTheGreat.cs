namespace Cindervale;

// What one of the great shoots, casts or throws pushes him back: a flash before his hand, dust under his heels, and a deeper sound. The shot itself is larger to see, and reaches as far as any other.
public abstract partial class RangedWeapon
{
    private const float Recoil = 0.4f; // as the impact of a weapon
    private const float PitchOfTheGreat = 0.8f;

    internal void PushOwnerBack()
    {
        if (!IsOfGreatOne || CreatureBody is not { } body)
            return;
        var hand = projectileSpawnPoint.Position;
        game.particles.Play("greatShotLeaves", hand, mirrored: body.IsFacingWest);
        if (!body.IsGrounded)
            return; // he shoots out of a leap, and goes on with it
        body.motion.BePushedByShot(Recoil);
        game.EmitDustClouds(body.Object.Position, body);
    }
}
