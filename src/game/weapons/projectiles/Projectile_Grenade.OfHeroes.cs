namespace Cindervale;

// A hero's bomb doesn't let foes wait, and goes off in a ball of fire with tongues.
public sealed partial class Projectile_Grenade
{
    private const float LiesFor = 0.1f; // seconds beside a foe, at least: one sees it come down
    private const float Surely = 0.2f; // units within its blast
    private const float LeavesHim = 0.7f; // units from a foe
    private const float WeightOfBurst = 1.5f; // times that of other blasts, in the picture

    private bool isPassingFoe;
    private float landedAt; // game time

    /// <summary>
    /// It lies beside a foe, or falls past one and would soon be too far away: its fuse is for those who aren't there yet. Heroes beside it keep all the time that they have.
    /// </summary>
    private bool IsAtFoe
    {
        get
        {
            bool lies = hasLanded && Clock.Time - landedAt >= LiesFor;
            if (!FactionIsLight || !lies && (hasLanded || Velocity.Y > 0f))
                return false;
            float nearest = DistanceOfFoes;
            bool leavesHim = isPassingFoe && nearest > LeavesHim;
            isPassingFoe = nearest <= LeavesHim;
            return (lies || leavesHim) && nearest < GrenadeExplosionRadius - Surely && !IsBesideAHero();
        }
    }

    private float DistanceOfFoes
    {
        get
        {
            float nearest = float.PositiveInfinity;
            var position = Object.Position;
            foreach (var foe in db.faction_dark.CreaturesInFight)
            {
                if (foe.Exists() && foe.IsAlive && foe.body is { } body && body.Exists())
                    nearest = MathF.Min(nearest, Vector2.Distance(Vector2.Clamp(position, body.ColliderBounds.Min, body.ColliderBounds.Max), position));
            }

            return nearest;
        }
    }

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
