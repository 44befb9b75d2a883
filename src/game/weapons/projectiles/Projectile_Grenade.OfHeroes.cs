namespace Cindervale;

// A hero's bomb goes off in a ball of fire with tongues, and flings all out of it: his own figure as well, so that one sees him beside it.
public sealed partial class Projectile_Grenade
{
    private const float WeightOfBurst = 1.5f; // times that of other blasts, in the picture
    private const float ThrowsBackWithin = GrenadeExplosionRadius + 0.8f; // units, from its middle to that of a hero
    private const float ImpactOnHeroes = 0.5f; // as of a weapon
    private const float ImpactOfKnock = 0.4f, LoudnessOfKnock = 0.6f; // likewise; and the sound
    private const string Scorch = "bombScorchesFloor";

    protected override void ShowBurst(Vector2 position)
    {
        if (!FactionIsLight)
        {
            base.ShowBurst(position);
            if (isOfCarpet)
                ShowBurstOfCarpet(position);
            return;
        }

        game.particles.Play(BurstOfHeroes(projectileID), position, colors: magic.Dye);
        SweepFloor(position);
        ThrowBackHeroes(position);
        game.FeelBlast(position, WeightOfBurst);
    }

    private static string BurstOfHeroes(ProjectileID projectileID) => projectileID switch
    {
        ProjectileID.Grenade_Lightning => "bombOfHeroLightning",
        ProjectileID.Grenade_Poison => "bombOfHeroPoison",
        _ => "bombOfHero",
    };

    /// <summary>Somebody has such bombs in his hand: the first one shall not wait for its colours.</summary>
    internal static void PrepareBurst(ProjectileID projectileID, bool isOfHero, Recolouring colors)
    {
        game.particles.Prepare(isOfHero ? BurstOfHeroes(projectileID) : BurstOfFoes(projectileID), colors);
        if (isOfHero)
            game.particles.Prepare(Scorch, colors);
    }

    /// <summary>Foes are seen to be larger than their bodies.</summary>
    private void MeetWhoIsTouched()
    {
        var position = Object.Position;
        foreach (var foe in CreatureBody.FoesSeenNear(Box.Around(position, Vector2.Zero)))
        {
            if (!foe.Exists() || !foe.body.Exists() || foe.NetID == knocked || foe.body.TouchedBy(position, position) == null)
                continue;
            Meet(foe);
            return;
        }
    }

    /// <summary>It hurts nobody before it bursts, but he feels it, unless he is about to strike.</summary>
    private void Knock(Creature foe)
    {
        var body = foe.body!;
        foe.ShakeAndFlinchNeck();
        if (!body.IsFirm)
            body.motion.Recoil(spawnPosition.X, ImpactOfKnock);
        game.particles.Play("bombLands", Object.Position);
        db.blowIsStoodSound.PlaySofter(LoudnessOfKnock);
    }

    private static void ThrowBackHeroes(Vector2 from)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { IsAlive: true, body: { } hero } && hero.Exists() && Vector2.Distance(hero.CenterPointPosition, from) < ThrowsBackWithin)
                hero.motion.Recoil(from.X, ImpactOnHeroes, "leansFromBlast");
        }
    }

    private void SweepFloor(Vector2 below)
    {
        const float HalfOfMark = 1.1f, Deep = 0.1f; // units
        if (Physics.LineCast(below, below.PlusY(-GrenadeExplosionRadius), Layer.Block_Bitmask).First is not { Point: var floor })
            return;
        game.particles.Play("bombSweepsFloor", floor);
        var rock = floor.PlusY(-Deep);
        if (game.HasBlockOnPoint(rock.PlusX(-HalfOfMark)) && game.HasBlockOnPoint(rock.PlusX(HalfOfMark))) // nothing smoulders beyond an edge
            game.particles.Play(Scorch, floor, colors: magic.Dye);
    }
}
