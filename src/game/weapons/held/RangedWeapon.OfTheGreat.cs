namespace Cindervale;

// What leaves the hand of one of the great is as heavy as the wind-up has promised: sparks and steam before his hand, dust under his heels, and a deeper sound. It pushes him back. The shot
// itself is larger to see, ends in a crater of light (Projectile.OfTheGreat.cs), and reaches as far as any other. His hand draws no arc: none of that would wound whom it touches.
// Each shot of a row drives him over the floor, and a heavy one throws him far back.
public abstract partial class RangedWeapon
{
    private const float Recoil = 0.4f, RecoilOfHeavyShot = 0.6f; // as the impact of a weapon
    private const float SkidsInRow = 1.3f, SkidsFromHeavyShot = 3.2f; // units
    private const float PitchOfTheGreat = 0.8f, PitchOfHeavyShot = 0.6f;
    private const float WeightInGreatHand = 3f; // as that of a blow: magic stays as large as it was wound up until it has left

    /// <summary>One of assets/effects/motions.md: so he digs in his heels. Beside a hero, he holds nothing out that would hide that one.</summary>
    internal string WindUpOfHeavyShot => this switch
    {
        ElementalStaff => "bracesStaff",
        not (Bow or FireballWeapon or LightningOrb) => "bracesThrow",
        _ when !creature!.ai.HasRoomToDigIn => row.windUps[0], // and not as low as before a row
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
        game.particles.Play(ShootsHeavily ? "heavyShotLeaves" : "greatShotLeaves", hand, mirrored: body.IsFacingWest, climb: UsesAutoAim || IsElementalStaff ? containerToRotateForAutoAim.LocalAngle : 0f);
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

        if (IsElementalStaff)
            game.particles.Play("greatBlowLands", body.Object.Position);
        game.EmitDustClouds(body.Object.Position, body);
    }
}
