/*
 * Counts, over the frames of a fight, how many of a hero's wounds come from traps, and how often
 * traps wound foes whom he has not yet met. Look has to be called once after each frame, because
 * it finds a foe's wounds by comparing his health with that of the last call. ToString then gives
 * the sums as the cells of a table row.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees what traps do to a hero who fights, and to foes before he has come near them.</summary>
internal sealed class TrapWatch
{
    /// <summary>
    /// Once a foe has been this close to the hero he counts as met for good, since nothing is taken
    /// out of the set again.
    /// </summary>
    private const float Near = 12f; // units

    private readonly Dictionary<NetID, uint> health = [];
    private readonly HashSet<NetID> met = [];
    private readonly Dictionary<DungeonRoomObjectID, int> kinds = [];
    /// <summary>
    /// Wounds by traps are part of all wounds, and the fallen are part of the unmet. With 3 of 12
    /// wounds by traps, the row begins with 25 %; with no wounds it divides by 1 and shows 0 %.
    /// </summary>
    private int wounds, ofTraps, unmet, fallen;

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $" {100f * ofTraps / Math.Max(wounds, 1):0} %, {ofTraps} of {wounds} | {unmet} | {fallen} | {string.Join(' ', kinds.Select(static kind => $"{kind.Key}:{kind.Value}"))} |");

    /// <summary>After each frame.</summary>
    public void Look(Creature hero, bool isHurt)
    {
        if (isHurt && Game.Global.fightWatch.IsOn)
        {
            var trap = hero.creatureStruct.localLastHitInfo.trapID;
            wounds++;
            ofTraps += trap != DungeonRoomObjectID.Null ? 1 : 0;
            if (trap != DungeonRoomObjectID.Null)
                kinds[trap] = kinds.GetValueOrDefault(trap) + 1;
        }

        foreach (var foe in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            if (foe.factionID != FactionID.Dark || foe.parentDungeonRoomNetID != Game.Global.currentGameStruct.currentDungeonRoomNetID)
                continue;
            // This comes before the comparison, so a foe who is wounded in the very frame in which
            // he comes near is already met and not counted.
            if (foe.creature is { body: { } body } && body.Exists() && Vector2.Distance(body.CenterPointPosition, hero.body!.CenterPointPosition) < Near)
                met.Add(foe.netID);
            // A foe seen for the first time has no earlier value and is passed over. One who falls
            // from 30 to 0 raises both counts, but just once, as 0 is not less than 0 in the next
            // frame.
            if (health.TryGetValue(foe.netID, out uint before) && foe.CurrentHealth < before && foe.localLastHitInfo.trapID != DungeonRoomObjectID.Null && !met.Contains(foe.netID))
            {
                unmet++;
                fallen += foe.CurrentHealth == 0 ? 1 : 0;
            }

            health[foe.netID] = foe.CurrentHealth;
        }
    }
}
