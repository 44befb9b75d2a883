/*
 * Finds whom a weapon aims at in this frame, has it turn there if it aims by itself, sets the
 * player's marks and passes the targets to the owner's record. DoAutoAimHunterMarkStuff asks
 * FindTarget once for each target that the kind can take, and names the first one as the one to
 * leave out of the next search. ResetCreatureMarkStuff clears targets and marks again, as when the
 * weapon is unequipped or hidden or a cutscene starts. Both work on the two
 * previousNearestCreature fields, which hold the result between calls.
 */
namespace Cindervale;

// Whom it aims at, and who is marked for it.
public abstract partial class Weapon
{
    /// <summary>The primary target of this frame.</summary>
    [Own] public Creature? previousNearestCreature;

    /// <summary>For weapons that shoot at two.</summary>
    [Own] public Creature? previousNearestCreature_secondary;

    private readonly List<Creature> creaturesToMark = [];

    /// <summary>
    /// False only for kinds that mark the closest foe and do without sight, such as Weapon_Grenade.
    /// </summary>
    public bool RequiresLineOfSightWhenAiming => !row.usesHunterMarkForClosestEnemy || row.hunterMarkRequiresLineOfSight;

    public void DoAutoAimHunterMarkStuff()
    {
        if (!UsesAutoAim && !row.usesHunterMarkForClosestEnemy || creature is not { } owner || CreatureBody is not { } body)
            return;
        if (db.gameState_showingCutscene.IsOnStack)
        {
            owner.hunterMarkSystem.ReturnMarksToPool();
            return;
        }

        bool isPlayer = owner.player.Exists();
        // With two to find and a MultishotChance under 100, marks is 1: the second is still
        // searched for and kept as a target, but only the first gets a mark.
        int marks = GuaranteedToLaunchExtraProjectilesThisFrame ? TotalCreaturesToGetWhenLaunchingExtraProjectiles : 1;
        previousNearestCreature_secondary = null;
        creaturesToMark.Clear();
        Creature? first = null;
        for (int i = 0; i < TotalCreaturesToGetWhenLaunchingExtraProjectiles; i++)
        {
            if (!FindTarget(owner, body, isPlayer, exclude: first, out var target))
                continue;
            if (UsesAutoAim)
            {
                if (target != null)
                    AutoAim_LookAtCreature(target);
                else
                    ResetRotation();
            }

            if (isPlayer && target != null && target != first && i < marks)
                creaturesToMark.Add(target);
            if (i == 0)
            {
                previousNearestCreature = first = target;
                continue;
            }

            previousNearestCreature_secondary = target;
            // Whoever stands behind the first one stays the second target; only the mark is taken
            // back.
            if (IsLightningOrb && LightningOrb.Creature2IsBehindCreature1(projectileSpawnPoint.Position, first, target))
                creaturesToMark.Remove(target!);
        }

        // Without a target, others go on with the last one.
        bool isNews = !RequiresLineOfSightWhenAiming || first != null || previousNearestCreature_secondary != null;
        // Where sight is required and no pass found anybody, the record keeps its old targets. A
        // kind that needs no sight writes the nulls too.
        if (IsRangedWeapon && isNews && owner.IsControlledByDevice)
            owner.creatureStruct.SetAimTargets(first, previousNearestCreature_secondary, sendToServerIfNeeded: true, out _);
        if (isPlayer)
            owner.hunterMarkSystem.MarkOnly(creaturesToMark);
    }

    /// <summary>False if there is no second one to look for.</summary>
    private bool FindTarget(Creature owner, CreatureBody body, bool isPlayer, Creature? exclude, out Creature? target)
    {
        target = null;
        bool belongsToPlayer = owner.BelongsToAPlayer;
        if (!belongsToPlayer && (!device.isOnline || device.HasAIAuthority))
        {
            target = owner.ai.visiblePlayerCreature;
            if (!target.Exists())
                target = null;
            // An AI has a single target, the player it sees. The first pass excludes nobody and so
            // returns true even with null; a second that meets the same creature again returns
            // false, and the loop skips it.
            return exclude == null || target != exclude;
        }

        // For somebody led by another machine, the target in the record counts before any search
        // here.
        if (device.isOnline && !owner.IsControlledByDevice && owner.creatureStruct.aimTargetNetIDs[0].HasValue)
        {
            target = owner.GetAimTarget_Creature(0, targetMustBeInFront: true, RequiresLineOfSightWhenAiming);
            return true;
        }

        target = Get.NearestCreature(
            owner, body.eyePoint.Position, owner.OpposingFaction, mustBeInFront: true,
            requiresLineOfSight: !belongsToPlayer || RequiresLineOfSightWhenAiming, exclude, excludeKittens: true,
            isPlayer ? CreatureList.OnScreen : CreatureList.InRoom, checkUiObstruction: belongsToPlayer);
        return true;
    }

    public void ResetCreatureMarkStuff()
    {
        // Its own targets go first: the marks and the record below can be reached only through an
        // owner that still exists.
        previousNearestCreature = previousNearestCreature_secondary = null;
        if (creature is not { } owner || !owner.Exists())
            return;
        owner.hunterMarkSystem.ReturnMarksToPool();
        hunterMarkAoeModule?.ReturnAllMarks();
        owner.creatureStruct.SetAimTargets(null, null, sendToServerIfNeeded: true, out _);
    }
}
