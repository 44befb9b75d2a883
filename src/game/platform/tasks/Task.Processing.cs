#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What a task is told. Until there are achievements, nobody calls these.
public sealed partial class Task
{
    public void ProcessKill(CreatureStruct enemy, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessOnReachedRoom(Player player, ushort roomNumber, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessSuicide(InventoryItemID itemID, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessGameOver(GameSetupMode gameSetupMode, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessAcquiredWeapon(WeaponStruct weapon, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessAcquiredShield(ShieldStruct shield, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessOneOff(GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessRevivingTeammate(GameSetupMode gameSetupMode, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessBeingRevivedByTeammate(GameSetupMode gameSetupMode, GameModeID gameModeID) => Unfinished.Note("achievements");
    public void ProcessShieldBlock(GameModeID gameModeID) => Unfinished.Note("achievements");
}
