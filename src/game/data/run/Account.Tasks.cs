/*
 * Passes events of play on to the tasks they concern. The registry keeps lists of tasks by item,
 * room, creature or kind of event; a handler picks its list, and Feed runs each task in it,
 * provided that progress may count at all. Kills by creature and one-off tasks are looked up
 * singly, without Feed, so their methods check CanProcessAchievements themselves. The totals at
 * the top are for display and change nothing.
 */
namespace Cindervale;

// What happens in play and may bring achievements nearer. Each task decides for itself whether it counts.
public sealed partial class Account
{
    private const int KittensOfCollectathon = BackerKittenData.TotalKittens;

    public int TotalAchievements => db.list_tasks.Count;

    public int TotalAchievementsCompleted
    {
        get
        {
            // Goes by the registered tasks, not by stored progress, so the total cannot exceed
            // TotalAchievements. Without a game HasCompletedTask is true for each of them, and the
            // two are equal.
            int total = 0;
            foreach (var task in db.list_tasks) // a page of the menu asks in each frame
                total += HasCompletedTask(task.id) ? 1 : 0;
            return total;
        }
    }

    /// <summary>
    /// Null is done by everybody: what asks for no task is there from the beginning. A server knows no accounts and believes the players' machines.
    /// </summary>
    public static bool HasCompletedTask(TaskID taskID) =>
        taskID == TaskID.Null || game == null
        || game.account.dict_taskProgress.TryGetValue(taskID, out var progress) && progress.unixTimestamp_dateCompleted > 0;

    public List<Task>? GetRelatedTasks(InventoryItemID itemID) => db.dict_inventoryItemIDs_relatedTasks.GetValueOrDefault(itemID);

    public void OnPlayerSlayedEnemyCreature(CreatureStruct enemy, GameModeID gameModeID)
    {
        // Feed would check this for the item's tasks, but the lookup by creature and the session
        // log below do not go through it.
        if (!CanProcessAchievements)
            return;
        // One kill can count twice over: for the tasks of the item that struck last, and for the
        // one filed under the enemy's body. Without an item only the second is left.
        if (enemy.localLastHitInfo.itemID != InventoryItemID.Null)
            Feed(GetRelatedTasks(enemy.localLastHitInfo.itemID), task => task.ProcessKill(enemy, gameModeID));
        db.dict_unlockCharacter_relatedTasks.GetValueOrDefault(enemy.creatureBodyID)?.ProcessKill(enemy, gameModeID);
        // A missing device counts as offline, so the kill is logged then, too.
        if (device is not { isOnline: true })
            session?.LogAction(SessionActionID.SlayedEnemy);
    }

    /// <summary>Once for everybody who plays here.</summary>
    public void OnReachedRoom(ushort roomNumber, GameModeID gameModeID) => Feed(db.dict_roomNumbers_relatedTasks.GetValueOrDefault(roomNumber), task =>
    {
        // Each task is asked once per player: two tasks for this room and three players make six
        // calls. Rooms without tasks give a null list, which Feed passes over.
        foreach (var player in game.activeHumanPlayers)
            task.ProcessOnReachedRoom(player, roomNumber, gameModeID);
    });

    public void OnPlayerSuicided(InventoryItemID itemID, GameModeID gameModeID) =>
        Feed(GetRelatedTasks(itemID), task => task.ProcessSuicide(itemID, gameModeID));

    public void OnGameOver(GameSetupMode gameSetupMode, GameModeID gameModeID, GameOverEvent gameOverEvent)
    {
        Feed(db.list_gameOver_relatedTasks, task => task.ProcessGameOver(gameSetupMode, gameModeID));
        // The tasks above have been fed for any ending; what follows is only for a collectathon
        // that ended at the statue.
        if (gameModeID != GameModeID.KittenCollectathon || gameOverEvent != GameOverEvent.PartyTouchedStatue)
            return;
        OnPerformedOneOffTask(TaskID.KittenCollectathon_Enthusiast, gameModeID);
        // The master task comes on top of the enthusiast one, not in its place. The count is read
        // from the current run, so this must be called before another run takes its place.
        if (game.currentGameStruct.TotalKittensRescued == KittensOfCollectathon)
            OnPerformedOneOffTask(TaskID.KittenCollectathon_Master, gameModeID);
    }

    public void OnAcquiredWeapon(WeaponStruct weapon, GameModeID gameModeID) =>
        Feed(db.list_acquiredWeapon_relatedTasks, task => task.ProcessAcquiredWeapon(weapon, gameModeID));
    public void OnAcquiredShield(ShieldStruct shield, GameModeID gameModeID) =>
        Feed(db.list_acquiredShield_relatedTasks, task => task.ProcessAcquiredShield(shield, gameModeID));
    public void OnBlockedDamage(GameModeID gameModeID) => Feed(db.list_shieldBlock_relatedTasks, task => task.ProcessShieldBlock(gameModeID));

    /// <summary>
    /// Helper and helped share one list of tasks; which of the two methods is called tells a task
    /// which side the player was on.
    /// </summary>
    public void OnRevivedTeammate() =>
        Feed(
            db.list_revival_relatedTasks, static task => task.ProcessRevivingTeammate(game.currentGameStruct.gameSetupMode, game.currentGameStruct.gameModeID));

    public void OnBecameRevivedByTeammate() =>
        Feed(db.list_revival_relatedTasks,
            static task => task.ProcessBeingRevivedByTeammate(game.currentGameStruct.gameSetupMode, game.currentGameStruct.gameModeID));

    /// <summary>For what is a task by itself.</summary>
    public void OnPerformedOneOffTask(TaskID taskID, GameModeID gameModeID)
    {
        // An ID that leads to no task is passed over without a word.
        if (CanProcessAchievements)
            db.GetTask(taskID)?.ProcessOneOff(gameModeID);
    }

    private void Feed(List<Task>? tasks, Action<Task> process)
    {
        // Whether progress counts is asked once for the whole list. List.ForEach throws if the
        // list changes meanwhile, so no task may add to or remove from its own list while it is
        // processed.
        if (tasks != null && CanProcessAchievements)
            tasks.ForEach(process);
    }
}
