namespace Cindervale;

// A hero's bomb goes off in a ball of fire with tongues.
public sealed partial class Projectile_Grenade
{
    private const float WeightOfBurst = 1.5f; // times that of other blasts, in the picture

    protected override void ShowBurst(Vector2 position)
    {
        if (!FactionIsLight)
        {
            base.ShowBurst(position);
            return;
        }

        game.particles.Play(projectileID switch
        {
            ProjectileID.Grenade_Lightning => "bombOfHeroLightning",
            ProjectileID.Grenade_Poison => "bombOfHeroPoison",
            _ => "bombOfHero",
        }, position);
        SweepFloor(position);
        game.FeelBlast(position, WeightOfBurst);
    }

    private static void SweepFloor(Vector2 below)
    {
        const float HalfOfMark = 1.1f, Deep = 0.1f; // units
        if (Physics.LineCast(below, below.PlusY(-GrenadeExplosionRadius), Layer.Block_Bitmask).First is not { Point: var floor })
            return;
        game.particles.Play("bombSweepsFloor", floor);
        var rock = floor.PlusY(-Deep);
        if (game.HasBlockOnPoint(rock.PlusX(-HalfOfMark)) && game.HasBlockOnPoint(rock.PlusX(HalfOfMark))) // nothing smoulders beyond an edge
            game.particles.Play("bombScorchesFloor", floor);
    }
}
