#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>Throws back and hurts whoever stands around.</summary>
public static class ExplosionFactory
{
    public static void CreateExplosion(
        Vector2 position, float radius, float force, Creature? owner, Projectile? projectile, in DamageBlob damage, float extraUpwardForce, ExplosionType type)
    {
        Unfinished.Note("explosions that hurt");
        Game.Global.MakeGibsFly(position, radius);
    }
}
