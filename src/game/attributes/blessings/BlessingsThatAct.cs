/*
 * Lets blessings answer to events in the game: an elite coming near, a death, a finished swing, a
 * new projectile, a room being revealed. The classes hold no state; each hook gets its creature as
 * an argument or finds it through the weapon. What has to last is kept on the creature, as a
 * companion in one of its fields or as a debuff. Wisp, leaves and cloud are asked for both when
 * the blessing is added and when a room is revealed, and asking again changes nothing while the
 * companion exists.
 */
namespace Cindervale;

/// <summary>A wisp that heals while an elite is near.</summary>
public sealed class Blessing_WispHealing() : Blessing(BlessingID.WispHealing)
{
    protected override void _OnAddedToAlterantTracker(Creature blessedPlayerCreature) => Begin(blessedPlayerCreature);
    public override void OnRoomIsBeingRevealed(Creature blessedPlayerCreature) => Begin(blessedPlayerCreature);

    /// <summary>It may come while an elite stands there already.</summary>
    private static void Begin(Creature creature)
    {
        WispBehaviour.InstantiateWispBehaviour(creature);
        if (creature.creatureStruct.eliteIsNearby)
            Heal(creature);
    }

    public override void OnEliteBecameNear(Creature blessedPlayerCreature)
    {
        // Brings the wisp back if it has gone since the room was revealed; one that is still there
        // stays.
        WispBehaviour.InstantiateWispBehaviour(blessedPlayerCreature);
        Heal(blessedPlayerCreature);
    }

    /// <summary>
    /// ApplyDebuff ignores a debuff that the creature has already, so being called twice doesn't
    /// heal twice. The duration of -1 is not above zero and so gets no extension, and the healing
    /// lasts until it is removed by OnEliteIsNoLongerNear or by one of the general removals.
    /// </summary>
    private static void Heal(Creature creature) =>
        creature.creatureStruct.ApplyDebuff(
            new DamageProfile_Debuff(DebuffID.WispHealing, -1f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);

    /// <summary>
    /// Queued, because the table of debuffs may be being walked at this moment; the creature's next
    /// debuff step takes it out.
    /// </summary>
    public override void OnEliteIsNoLongerNear(Creature blessedPlayerCreature) =>
        blessedPlayerCreature.creatureStruct.QueueDebuffForRemoval(DebuffID.WispHealing);
}

/// <summary>Whoever dies on the dark side takes his friends with him.</summary>
public sealed class Blessing_DarkCorruption() : Blessing(BlessingID.DarkCorruption)
{
    private const int TotalBolts = 12;
    private const int TotalBolts_Small = 8;

    public override void OnThisCreatureDied(Creature deadCreature)
    {
        // Without a body there is no middle at which to leave the scorch mark.
        if (!deadCreature.body.Exists())
            return;
        int bolts = deadCreature.IsSmall ? TotalBolts_Small : TotalBolts;
        // The bolts share the full circle evenly: 12 of them fly 30 degrees apart, the 8 of a
        // small creature 45.
        for (int i = 0; i < bolts; i++)
            deadCreature.LaunchProjectile(ProjectileID.DarkEruptionBolt, 360f / bolts * i, FactionID.Dark);
        db.decalGroup_scorchMarks_always.CreateDecal(deadCreature.body.CenterPointPosition, out _);
    }
}

/// <summary>Whoever is unhurt strikes further than his arm reaches.</summary>
public sealed class Blessing_MasterBeam() : Blessing(BlessingID.MasterBeam)
{
    public override void OnFinishedCastingOrSwinging(SeedFactory seedFactory, Weapon weapon)
    {
        // The pattern lets only melee weapons through whose wielder is set and has full health;
        // for others nothing happens.
        if (weapon is MeleeWeapon { creature: { creatureStruct.HasFullHealth: true } wielder } && wielder.Exists())
        {
            Projectile.CreateProjectile(
                weapon, ProjectileProfile.Get(ProjectileID.Temperament), game.seedFactory_generic, wielder.ProjectileSpawnPosition, 0f, db.faction_dark);
        }
    }
}

/// <summary>Leaves that circle a hero and fly along with his shots.</summary>
public sealed class Blessing_LeafShield() : Blessing(BlessingID.LeafShield)
{
    protected override void _OnAddedToAlterantTracker(Creature blessedPlayerCreature) =>
        LeafShieldBehaviour.InstantiateLeafShieldBehaviour(blessedPlayerCreature);
    public override void OnRoomIsBeingRevealed(Creature blessedPlayerCreature) => LeafShieldBehaviour.InstantiateLeafShieldBehaviour(blessedPlayerCreature);

    public override void OnProjectileSpawned(Creature parentCreature, Projectile projectile)
    {
        if (parentCreature.currentLeafShieldBehaviour.Exists())
            parentCreature.currentLeafShieldBehaviour.MakeLeavesFollowProjectile(projectile);
    }
}

/// <summary>A small cloud that takes sides.</summary>
public sealed class Blessing_StormCloud() : Blessing(BlessingID.StormCloud)
{
    protected override void _OnAddedToAlterantTracker(Creature blessedPlayerCreature) =>
        StormCloudBehaviour.InstantiateStormCloudBehaviour(blessedPlayerCreature);
    public override void OnRoomIsBeingRevealed(Creature blessedPlayerCreature) => StormCloudBehaviour.InstantiateStormCloudBehaviour(blessedPlayerCreature);
}
