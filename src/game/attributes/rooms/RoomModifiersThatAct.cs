/*
 * Holds the modifiers that need code besides their row in the table. Two react to events, dropping
 * treasure when a creature is hit and throwing grenades when one dies; the other two answer
 * questions about the room, its tilt and the material of its blocks. The objects are shared by all
 * rooms, so what changes is kept elsewhere: the treasure count in the creature, the rolled angle
 * in the room.
 */
namespace Cindervale;

/// <summary>Hits shake gold out of enemies.</summary>
public sealed class RoomModifier_DropGoldOnReceiveDamage(RoomModifierID id, params RoomModifier.Rule[] excludes) : RoomModifier(id, excludes)
{
    public override void OnReceivedDamage(CreatureStruct creatureStructReceivingDamage, bool actuallyReceivedDamage)
    {
        // The run is checked first, because asking DropsTreasure already draws random numbers and
        // may count a treasure.
        if (creatureStructReceivingDamage.GameStruct is { } run
            && DropsTreasure(creatureStructReceivingDamage, run, game.seedFactory_generic) is { } treasureID)
        {
            creatureStructReceivingDamage.creature?.DropTreasure(treasureID);
        }
    }

    /// <summary>Counts what it answers: pockets are not bottomless.</summary>
    internal static GibTreasureID? DropsTreasure(CreatureStruct creature, GameStruct run, SeedFactory seedFactory)
    {
        var ruleset = run.Ruleset;
        if (creature.treasuresDroppedFromFullPockets > ruleset.RoomMod_FullPockets_MaxTreasuresDroppedPerMob)
            return null;
        byte luck = run.AverageLuckForParty;
        if (seedFactory.GetRandomFloat(0f, 1f) < ruleset.RoomMod_FullPockets_ProcChance && !seedFactory.LuckyRoll(luck))
            return null;

        GibTreasureID treasureID;
        switch (ruleset.GoldDropCalculation)
        {
            case GoldDropCalculation.Vanilla_Random:
                treasureID = GibTreasureID.Random;
                break;
            case GoldDropCalculation.SpecificAmount:
                // One to three rolls. A lost first roll gives the coin; after a won one, two more
                // wins give the red gem and anything else the blue. If each roll were won half the
                // time, that would be 50% coins, 37.5% blue and 12.5% red.
                treasureID = !seedFactory.LuckyRoll(luck) ? GibTreasureID.GoldCoin_Value1
                    : seedFactory.LuckyRoll(luck) && seedFactory.LuckyRoll(luck) ? GibTreasureID.RedGem_Value20
                    : GibTreasureID.BlueGem_Value5;
                break;
            default:
                Log.Error($"ERROR: RoomModifier_DropGoldOnReceiveDamage: No case for {ruleset.GoldDropCalculation}");
                return null;
        }

        // Reached only with a treasure in hand, so refusals and the error case do not use up the
        // count.
        creature.treasuresDroppedFromFullPockets++;
        return treasureID;
    }
}

/// <summary>The dead throw grenades.</summary>
public sealed class RoomModifier_FromTheGrave(RoomModifierID id) : RoomModifier(id)
{
    private const float GrenadeDuration = 0.65f; // seconds; by their distance alone, they would fall at once

    public override void OnThisCreatureDied(Creature deadCreature)
    {
        if (deadCreature.creatureStruct is not { factionID: FactionID.Dark } record)
            return;
        // The same on all machines.
        var chance = deadCreature.CurrentWeapon is { seedFactory: { hasBeenInitialised: true } own } ? own : game.seedFactory_generic;
        bool throwsMore = record.AlterantTracker.LaunchExtraProjectilesRightNow(chance);
        // Small ones throw 1, or 2 with extra projectiles; the others 3, or 5.
        int grenades = deadCreature.IsSmall ? throwsMore ? 2 : 1 : throwsMore ? 5 : 3;
        for (; grenades > 0; grenades--)
            deadCreature.ThrowGrenade(new Vector2(chance.GetRandomFloat(-1f, 1f), chance.GetRandomFloat(-1f, 1f)), GrenadeDuration, chance);
    }
}

/// <summary>The whole room leans to one side.</summary>
public sealed class RoomModifier_Tilted(RoomModifierID id) : RoomModifier(id)
{
    private const float MinAngle = 5f; // degrees
    private const float MaxAngle = 20f;

    public override RoomModifierCustomData RollCustomData(SeedFactory seedFactory)
    {
        // A forced angle draws nothing from the seed, so the draws that follow differ from those
        // of a normal room.
        if (cheats.forceTiltedAngle.Decides(out float forced))
            return new RoomModifierCustomData(ID, forced);
        float angle = seedFactory.GetRandomFloat(MinAngle, MaxAngle);
        // The upper bound is exclusive, so this is 0 or 1: a roll of 12 becomes -12 or 12. A
        // rolled angle is never 0, which TiltedAngle would take for no tilt.
        return new RoomModifierCustomData(ID, seedFactory.GetRandomInt(0, 2) == 0 ? -angle : angle);
    }

    public override float GetTiltedAngle(DungeonRoomStruct room) =>
        cheats.forceTiltedAngle.Decides(out float forced) ? forced : room.GetRoomModifierCustomData(ID).Float;
}

/// <summary>Everything loose bounces off the walls.</summary>
public sealed class RoomModifier_Bouncy(RoomModifierID id) : RoomModifier(id)
{
    private static readonly PhysicsMaterial bouncy = new(Friction: 0.4f, Bounce: 0.9f);

    /// <summary>
    /// While app is still null the pattern fails and the blocks are bouncy.
    /// </summary>
    public override PhysicsMaterial? PhysicsMaterial => app?.options is { bullshotMode.IsEnabled: true } ? null : bouncy; // pictures need calm rooms
}
