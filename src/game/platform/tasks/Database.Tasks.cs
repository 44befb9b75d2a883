/*
 * Sorts the tasks from Task.CreateAll into lookups, so that an event in play can go straight to
 * the tasks it may concern. Rebuild_Tasks puts each task in the full list and the map by id, then
 * in narrower lists by required item and by type. These lists merely narrow the choice; the
 * Process methods of Task still check the conditions.
 */
namespace Cindervale;

// All achievements, and who wants to hear of what.
public partial class Database
{
    public readonly OrderedMap<TaskID, Task> dict_tasks = new();
    public readonly List<Task> list_tasks = [];
    public readonly OrderedMap<InventoryItemID, List<Task>> dict_inventoryItemIDs_relatedTasks = new();
    public readonly OrderedMap<ushort, List<Task>> dict_roomNumbers_relatedTasks = new();
    public readonly OrderedMap<CreatureBodyID, Task> dict_unlockCharacter_relatedTasks = new();
    public readonly List<Task> list_gameOver_relatedTasks = [];
    public readonly List<Task> list_acquiredWeapon_relatedTasks = [];
    public readonly List<Task> list_acquiredShield_relatedTasks = [];
    public readonly List<Task> list_revival_relatedTasks = [];
    public readonly List<Task> list_shieldBlock_relatedTasks = [];

    public Task? GetTask(TaskID id) => dict_tasks.GetValueOrDefault(id);

    private void Rebuild_Tasks()
    {
        foreach (var task in Task.CreateAll())
        {
            dict_tasks.Add(task.id, task);
            list_tasks.Add(task);
            // Goes by item whatever the type: Weapon_Grenade gathers three UnlockWeapon tasks and
            // Suicide_Grenade.
            if (task.requiredInventoryItemID != InventoryItemID.Null)
                AddTo(dict_inventoryItemIDs_relatedTasks, task.requiredInventoryItemID, task);
            // Types without a case are reached by item above or, like OneOff, by id.
            switch (task.taskType)
            {
                // There is room for one task per body, so two UnlockCharacter rows must not share
                // one.
                case TaskType.UnlockCharacter: dict_unlockCharacter_relatedTasks.Add(task.requiredCreatureBodyID, task); break;
                // Room 10 gets three tasks, one for each party setup; room 60 also gets the body
                // and challenge tasks.
                case TaskType.ReachRoom: AddTo(dict_roomNumbers_relatedTasks, task.minRoomNumber, task); break;
                case TaskType.GameOver: list_gameOver_relatedTasks.Add(task); break;
                case TaskType.AcquireLoot_Weapon: list_acquiredWeapon_relatedTasks.Add(task); break;
                case TaskType.AcquireLoot_Shield: list_acquiredShield_relatedTasks.Add(task); break;
                case TaskType.ReviveTeammate or TaskType.BeRevivedByTeammate: list_revival_relatedTasks.Add(task); break;
                case TaskType.BlockIncomingDamage: list_shieldBlock_relatedTasks.Add(task); break;
            }
        }

        static void AddTo<T>(OrderedMap<T, List<Task>> lists, T key, Task task) where T : notnull
        {
            if (!lists.TryGetValue(key, out var tasks))
                lists.Add(key, tasks = []);
            tasks.Add(task);
        }
    }
}
