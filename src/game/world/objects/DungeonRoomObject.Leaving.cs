namespace Cindervale;

public partial class DungeonRoomObject
{
    /// <summary>What belongs to a room stays in it when the party leaves.</summary>
    public static void MakePlayersDropTemporaryItems_OfflineOnly(TemporaryItemThrowEvent throwEvent)
    {
        if (device.isOnline || !game.PlayerIsRompingThroughDungeon)
            return;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { } creature && creature.Exists())
                creature.ThrowTemporaryItem(throwEvent, showMainItem: true);
        }
    }
}
