namespace Cindervale;

/// <summary>Throws back and hurts whoever stands around, friend or foe; a raised shield holds against it.</summary>
public sealed class ExplosionFactory : CinderClass
{
    private const int Reached = Layer.Creature_Bitmask | Layer.Projectile_Bitmask | Layer.Gibs;

    /// <param name="position">Its middle.</param>
    /// <param name="radius">How far it reaches, in units.</param>
    /// <param name="force">Away from its middle, on everybody and everything.</param>
    /// <param name="owner">Whose deed it is; null for nobody's.</param>
    /// <param name="projectile">What exploded; null if somebody burst.</param>
    /// <param name="damage">To each.</param>
    /// <param name="extraUpwardForce">On creatures.</param>
    /// <param name="type">Bloats set each other off.</param>
    /// <param name="author">Who burst, if it is nobody's deed.</param>
    /// <param name="burnsOn">It has burst already, and strikes only those foes of its owner who have run into its fire since then.</param>
    /// <param name="only">Whom it strikes; null for everybody.</param>
    public static void CreateExplosion(
        Vector2 position, float radius, float force, Creature? owner, Projectile? projectile, in DamageBlob damage, float extraUpwardForce, ExplosionType type,
        Creature? author = null, bool burnsOn = false, Faction? only = null)
    {
        if (!burnsOn)
            db.decalGroup_scorchMarks_always.CreateDecal(position, out _);
        var blow = damage;
        foreach (var collider in Physics.InCircle(position, radius, burnsOn ? Layer.Creature_Bitmask : Reached))
        {
            switch (collider.Object.Layer)
            {
                case Layer.Creature:
                    if (collider.Creature is { } creature && creature.Exists() && creature.body.Exists() && (only == null || creature.Faction == only)
                        && !(projectile?.Spares(creature) ?? creature.CannotStepAside)
                        && !(burnsOn && (creature.Faction != projectile!.faction?.OpposingFaction || projectile.hitCreatureNetIDs.Contains(creature.NetID))))
                    {
                        Strike(creature);
                    }

                    break;
                case Layer.Projectile:
                    if (collider.Owner is Projectile other && other != projectile)
                        other.Explode(blow.attackID);
                    break;
                default:
                    game.MakeGibFly(position, radius, collider, force);
                    break;
            }
        }

        if (projectile is { FactionIsLight: true, ActsLikeGrenade: true })
        {
            foreach (var foe in CreatureBody.FoesSeenNear(Box.Around(position, new Vector2(2f * radius))))
            {
                if (foe.Exists() && foe.body.Exists() && !projectile.hitCreatureNetIDs.Contains(foe.NetID) && foe.body.TouchedBy(position, radius))
                    Strike(foe);
            }
        }

        if (burnsOn)
            return;
        CreatureAI.ShowBurst(position);
        foreach (var player in game.activeHumanPlayers)
            player.AddVibration_GrenadeExplosion();

        void Strike(Creature creature)
        {
            var body = creature.body!;
            projectile?.hitCreatureNetIDs.Add(creature.NetID);
            if (creature is { ShieldIsRaised: true, CurrentShield: { } shield }
                && (body.IsFacingEast ? position.X > body.Object.Position.X : position.X < body.Object.Position.X))
            {
                shield.OnBlockedDamage(blow.amount, owner, WeaponRow.Get(blow.parentWeaponItemID) ?? WeaponRow.Get(InventoryItemID.Weapon_Grenade), isBlast: true);
                return;
            }

            var centre = body.CenterPointPosition;
            var bloodType = body.bloodType;
            var lastHit = new LastHitInfo(blow.parentWeaponItemID, blow.elementID, owner.Exists() ? owner.Faction?.id ?? FactionID.Neutral : FactionID.Neutral);
            if (creature.creatureStruct.ReceiveDamage(owner, position, blow, null, lastHit, author))
            {
                if (!body.IsHurled)
                    game.MakeCreatureFly(position, radius, creature, force, extraUpwardForce);
                creature.ai.OnThrownByBlast();
                if (owner is { BelongsToAPlayer: true })
                {
                    game.contacts.Show(centre, centre - position, creature, blow.isCrit);
                    game.ShowWayThrough(creature, centre - position, blow.isCrit);
                }

                game.SplashBloodAndCreateDecal(centre, bloodType);
                bool isLast = !creature.Exists() || !creature.IsAlive;
                projectile?.profile.onDealDamage_sound?.PlaySofter(loudness: 1f, isLast ? Blow.PitchOfLast : 1f);
                if (WeaponRow.Get(blow.parentWeaponItemID) is { } weapon)
                    game.FeelBlow(owner, new Vector2(MathF.Sign(centre.X - position.X), 1f) * weapon.KickOf(blow.BlowOfHero, isLast));
            }

            if (type == ExplosionType.Bloat && creature.Exists() && creature.creatureStruct is { IsAlive: true, creatureBodyID: CreatureBodyID.Bloat })
                CreatureState.AffectCreature(db.creatureState_deathCountdown, creature, BloatModule.Fuse);
        }
    }
}
