namespace Cindervale;

// What one of the great shoots, casts or throws pushes him back: a flash before his hand, dust under his heels, and a deeper sound. The shot itself is larger to see, and reaches as far as any other.
// Each shot of a row drives him over the floor, and a heavy one throws him far back.
public abstract partial class RangedWeapon
{
    private const float Recoil = 0.4f, RecoilOfHeavyShot = 0.6f; // as the impact of a weapon
    private const float SkidsInRow = 1.3f, SkidsFromHeavyShot = 3.2f; // units
    private const float PitchOfTheGreat = 0.8f, PitchOfHeavyShot = 0.6f;

    /// <summary>One of assets/effects/motions.md: so he digs in his heels. Beside a hero, he holds nothing out that would hide that one.</summary>
    internal string WindUpOfHeavyShot => this switch
    {
        ElementalStaff => "bracesStaff",
        not (Bow or FireballWeapon or LightningOrb) => "bracesThrow",
        _ when !creature!.ai.HasRoomToDigIn => row.windUps[1],
        Bow => "bracesBow",
        _ => "bracesMagic",
    };

    private bool ShootsHeavily => IsOfGreatOne && creature!.ai.WayOfBlow == WayOfTheGreat.Rush;

    private float PitchOfShot => !IsOfGreatOne ? Blow.pitch : ShootsHeavily ? PitchOfHeavyShot : PitchOfTheGreat * Blow.pitch;

    internal void PushOwnerBack()
    {
        if (!IsOfGreatOne || CreatureBody is not { } body)
            return;
        var hand = projectileSpawnPoint.Position;
        game.particles.Play(ShootsHeavily ? "heavyShotLeaves" : "greatShotLeaves", hand, mirrored: body.IsFacingWest);
        if (!body.IsGrounded)
            return; // he shoots out of a leap, and goes on with it
        if (ShootsHeavily)
        {
            body.motion.BePushedByShot(RecoilOfHeavyShot, "isThrownBackByShot");
            body.SkidBack(SkidsFromHeavyShot);
            game.FeelBlast(hand);
        }
        else
        {
            body.motion.BePushedByShot(Recoil, "springsOff");
            if (creature!.ai.WayOfBlow == WayOfTheGreat.Row)
                body.SkidBack(SkidsInRow);
        }

        game.EmitDustClouds(body.Object.Position, body);
    }
}
