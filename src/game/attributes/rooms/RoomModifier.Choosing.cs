/*
 * Draws the modifiers of a new room from a seed. PopulateRandomRoomModifiersForRoom settles the
 * maximum, gathers the candidates that pass IsPossible, then draws one after another; after each
 * draw RemoveIncompatibleModifiers thins out the rest. It ends when the room has reached the
 * maximum or no candidate is left. Custom data is rolled from the same seed between the draws, so
 * it is part of their order.
 */
namespace Cindervale;

public partial class RoomModifier
{
    /// <summary>
    /// Scratch list shared by all calls and refilled by each, so two draws must not overlap.
    /// </summary>
    private static readonly List<RoomModifier> candidates = [];

    /// <summary>
    /// Draws the rules of a new room. The same seed gives the same rules on every machine, so neither the order of the candidates nor that of the draws
    /// may change.
    /// </summary>
    public static void PopulateRandomRoomModifiersForRoom(
        DungeonRoomStruct room, SeedFactory seedFactory, ushort roomNumber, bool creatingKittenChamber, GameMode gameMode, Ruleset ruleset)
    {
        int maximum;
        if (cheats.forceRoomModifiers.Decides(out byte forced))
        {
            if (cheats.specificRoomModifiers.Count > 0)
            {
                // Named modifiers skip IsPossible and the exclusions, so they can combine in ways
                // a draw would not allow.
                room.ClearRoomModifiers();
                foreach (var modifierID in cheats.specificRoomModifiers)
                    room.AddRoomModifierAndRollCustomData(Get(modifierID)!, seedFactory);
                return;
            }

            maximum = forced;
        }
        else if (gameMode.MinRoomNumberForRoomMods >= roomNumber || creatingKittenChamber)
        {
            return;
        }
        else
        {
            maximum = gameMode.GetMaxRoomModsForRoomNumber(roomNumber);
        }

        candidates.Clear();
        foreach (var modifier in All)
        {
            // Rules newer than the ruleset stay out, since one more candidate would shift the
            // indexes that a seed picks.
            if (modifier.ID <= ruleset.NewestRoomModifier && modifier.IsPossible(roomNumber, gameMode))
                candidates.Add(modifier);
        }

        room.ClearRoomModifiers();
        while (candidates.Count > 0)
        {
            int index = seedFactory.GetRandomInt(0, candidates.Count);
            var chosen = candidates[index];
            room.AddRoomModifierAndRollCustomData(chosen, seedFactory);
            if (room.TotalRoomModifiers >= maximum)
                break;
            // Without this, a rule that excludes nothing, such as ExtraChests, could be drawn
            // twice.
            candidates.RemoveAt(index);
            chosen.RemoveIncompatibleModifiers(candidates);
        }
    }

    private bool IsPossible(ushort roomNumber, GameMode gameMode)
    {
        // Room 10 cannot draw SmallRoom, whose density is 10. The second test keeps rules without
        // a density, which hold 0, possible in a room numbered 0.
        if (ForceMonsterDensity == roomNumber && ForceMonsterDensity > 0) // the room is that large anyway
            return false;
        if (IsRelatedToGold && !gameMode.EnemiesDropGold || !IsCompatibleWithGameMode(gameMode))
            return false;
        if (!gameMode.IsEnemyChallenge)
            return true;
        if (RandomBodies || FillsRoom || ForcesElement || ForcesWeapon)
            return false;
        // The first enemy of the challenge stands for all of them, so the list must hold at least
        // one.
        var weaponID = WeaponOf(gameMode.EnemyChallenge_EnemyCreatureTemplateIDs![0]);
        return !ChangesSize && !RangedOnly || weaponID == InventoryItemID.Null || weaponID.LaunchesProjectiles();
    }

    private void RemoveIncompatibleModifiers(List<RoomModifier> possibleMods)
    {
        // Backwards, so that a removal does not shift entries still to be checked.
        for (int i = possibleMods.Count - 1; i >= 0; i--)
        {
            foreach (var rule in excludes)
            {
                if (rule(this, possibleMods[i]))
                {
                    possibleMods.RemoveAt(i);
                    // The entry at i is gone, so a further rule would test another candidate or
                    // read past the end.
                    break;
                }
            }
        }
    }
}
