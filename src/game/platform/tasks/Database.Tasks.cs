namespace Cindervale;

// All achievements, and who wants to hear of what.
public partial class Database
{
    public readonly OrderedMap<TaskID, Task> dict_tasks = new();
    public readonly List<Task> list_tasks = [];
    public readonly Dictionary<InventoryItemID, List<Task>> dict_inventoryItemIDs_relatedTasks = [];
    public readonly Dictionary<ushort, List<Task>> dict_roomNumbers_relatedTasks = [];
    public readonly Dictionary<CreatureBodyID, Task> dict_unlockCharacter_relatedTasks = [];
    public readonly List<Task> list_gameOver_relatedTasks = [];
    public readonly List<Task> list_acquiredWeapon_relatedTasks = [];
    public readonly List<Task> list_acquiredShield_relatedTasks = [];
    public readonly List<Task> list_revival_relatedTasks = [];
    public readonly List<Task> list_shieldBlock_relatedTasks = [];

    public Task? GetTask(TaskID id) => dict_tasks.TryGetValue(id, out var task) ? task : null;

    private void Rebuild_Tasks() => Unfinished.Note("achievements");
}
