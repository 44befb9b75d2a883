namespace Cindervale;

/// <summary>Throws back and hurts whoever stands around, friend or foe; a raised shield holds against it.</summary>
public sealed class ExplosionFactory : CinderClass
{
    private const int Reached = Layer.Creature_Bitmask | Layer.Projectile_Bitmask | Layer.Gibs;
    private const float BloatCountdown = 0.25f; // seconds until a bloat follows one that burst beside it

    /// <param name="position">Its middle.</param>
    /// <param name="radius">How far it reaches, in units.</param>
    /// <param name="force">Away from its middle, on everybody and everything.</param>
    /// <param name="owner">Whose deed it is; null for nobody's.</param>
    /// <param name="projectile">What exploded; null if somebody burst.</param>
    /// <param name="damage">To each.</param>
    /// <param name="extraUpwardForce">On creatures.</param>
    /// <param name="type">Bloats set each other off.</param>
    public static void CreateExplosion(
        Vector2 position, float radius, float force, Creature? owner, Projectile? projectile, in DamageBlob damage, float extraUpwardForce, ExplosionType type)
    {
        db.decalGroup_scorchMarks_always.CreateDecal(position, out _);
        var blow = damage;
        foreach (var collider in Physics.InCircle(position, radius, Reached))
        {
            switch (collider.Object.Layer)
            {
                case Layer.Creature:
                    if (collider.Creature is { } creature && creature.Exists() && creature.body.Exists())
                        Strike(creature);
                    break;
                case Layer.Projectile:
                    if (collider.Owner is Projectile other && other != projectile)
                        other.Explode();
                    break;
                default:
                    game.MakeGibFly(position, radius, collider, force);
                    break;
            }
        }

        foreach (var player in game.activeHumanPlayers)
            player.AddVibration_GrenadeExplosion();

        void Strike(Creature creature)
        {
            var body = creature.body!;
            if (creature is { ShieldIsRaised: true, CurrentShield: { } shield }
                && (body.IsFacingEast ? position.X > body.Object.Position.X : position.X < body.Object.Position.X))
            {
                shield.OnBlockedDamage(blow.amount);
                return;
            }

            var centre = body.CenterPointPosition;
            var bloodType = body.bloodType;
            var lastHit = new LastHitInfo(blow.parentWeaponItemID, blow.elementID, owner.Exists() ? owner.Faction?.id ?? FactionID.Neutral : FactionID.Neutral);
            if (creature.creatureStruct.ReceiveDamage(owner, position, blow, null, lastHit))
            {
                game.MakeCreatureFly(position, radius, creature, force, extraUpwardForce);
                game.SplashBloodAndCreateDecal(centre, bloodType);
            }

            if (projectile != null)
                projectile.profile.onDealDamage_sound?.PlaySoundEffect();
            else if (type == ExplosionType.Bloat && creature.Exists() && creature.creatureStruct is { creatureBodyID: CreatureBodyID.Bloat })
                CreatureState.AffectCreature(db.creatureState_deathCountdown, creature, BloatCountdown);
        }
    }
}
