/*
 * Moves a task on by one step when an event in play meets its conditions. Each Process method
 * checks its own task type and required fields, and CountsIn checks what they share: platform,
 * difficulty and game mode. A task of another type ignores the event, so one event can be offered
 * to a mixed list.
 */
namespace Cindervale;

// What happens in play, as the account tells it. Each task decides for itself whether it counts.
public sealed partial class Task
{
    private bool CountsIn(GameModeID gameModeID) =>
        platform.TaskIsAllowed(this) && !DifficultyIsCuddly && (requiredGameModeID == GameModeID.Null || requiredGameModeID == gameModeID);

    /// <summary>
    /// Without a run that has been set, the difficulty is not consulted and blocks nothing.
    /// </summary>
    private static bool DifficultyIsCuddly => game.currentGameStruct is { hasBeenSet: true, difficultyID: DifficultyID.Cuddly };

    public void ProcessKill(CreatureStruct enemy, GameModeID gameModeID)
    {
        // The last hit alone decides which weapon and element get the kill.
        var hit = enemy.localLastHitInfo;
        bool isMeant = taskType switch
        {
            TaskType.GenericKill => true,
            TaskType.UnlockCharacter => enemy.creatureBodyID == requiredCreatureBodyID,
            TaskType.UnlockWeapon => requiredElementID == ElementID.Null || hit.elementID == requiredElementID,
            _ => false,
        };
        // UnlockWeapon_Axe_Poison asks for the axe, Poison and room 10: such a kill in room 12
        // counts, in room 9 it doesn't.
        if (isMeant && (requiredInventoryItemID == InventoryItemID.Null || hit.itemID == requiredInventoryItemID) && CountsIn(gameModeID)
            && game.currentGameStruct.CurrentRoomNumber >= minRoomNumber)
        {
            IncreaseProgress();
        }
    }

    public void ProcessOnReachedRoom(Player player, ushort roomNumber, GameModeID gameModeID)
    {
        // The room must match exactly: going from room 9 straight to 11 would not count for room
        // 10. A player without a CreatureStruct fails where a body is required.
        if (taskType == TaskType.ReachRoom && roomNumber == minRoomNumber && CountsIn(gameModeID)
            && (requiredCreatureBodyID == CreatureBodyID.Null || player.CreatureStruct?.creatureBodyID == requiredCreatureBodyID)
            && IsForParty(game.currentGameStruct.gameSetupMode))
        {
            IncreaseProgress();
        }
    }

    public void ProcessSuicide(InventoryItemID itemID, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.Suicide && itemID == requiredInventoryItemID, gameModeID);

    public void ProcessGameOver(GameSetupMode gameSetupMode, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.GameOver && IsForParty(gameSetupMode), gameModeID);

    public void ProcessAcquiredWeapon(WeaponStruct weapon, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.AcquireLoot_Weapon && IsAsGoodAs(weapon.RarityTierCombo), gameModeID);

    public void ProcessAcquiredShield(ShieldStruct shield, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.AcquireLoot_Shield && IsAsGoodAs(shield.RarityTierCombo), gameModeID);

    public void ProcessOneOff(GameModeID gameModeID) => IncreaseIf(taskType == TaskType.OneOff, gameModeID);

    /// <summary>
    /// Here the party must match exactly; a Null requirement is no wildcard as it is in IsForParty.
    /// </summary>
    public void ProcessRevivingTeammate(GameSetupMode gameSetupMode, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.ReviveTeammate && gameSetupMode == requiredGameSetupMode, gameModeID);

    public void ProcessBeingRevivedByTeammate(GameSetupMode gameSetupMode, GameModeID gameModeID) =>
        IncreaseIf(taskType == TaskType.BeRevivedByTeammate && gameSetupMode == requiredGameSetupMode, gameModeID);

    public void ProcessShieldBlock(GameModeID gameModeID) => IncreaseIf(taskType == TaskType.BlockIncomingDamage, gameModeID);

    private void IncreaseIf(bool isMeant, GameModeID gameModeID)
    {
        if (isMeant && CountsIn(gameModeID))
            IncreaseProgress();
    }

    private bool IsForParty(GameSetupMode party) => requiredGameSetupMode == GameSetupMode.Null || requiredGameSetupMode == party;

    /// <summary>
    /// Rarity and tier must equal what is required, so a higher rarity doesn't count for the task
    /// of a lower one. Null leaves that side open.
    /// </summary>
    private bool IsAsGoodAs(RarityTierCombo item) =>
        (requiredRarityID == RarityID.Null || item.RarityID == requiredRarityID)
        && (requiredItemTierID == ItemTierID.Null || item.TierID == requiredItemTierID);
}
