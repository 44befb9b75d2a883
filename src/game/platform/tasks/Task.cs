namespace Cindervale;

/// <summary>An achievement: what counts for it, and how far the player is on the way to it. All of them stand in <see cref="CreateAll"/>.</summary>
public sealed partial class Task(TaskID id, TaskType taskType, int maxValue, TaskGroup group) : CinderClass
{
    public TaskID id { get; } = id;
    public TaskType taskType { get; } = taskType;

    /// <summary>How often it has to happen.</summary>
    public int maxValue { get; } = maxValue;

    /// <summary>The heading above it in the menu.</summary>
    public TaskGroup Group { get; } = group;

    #region What it asks for: Null is content with anything

    /// <summary>What kills, or is thrown at one's own feet.</summary>
    public InventoryItemID requiredInventoryItemID { get; init; }
    public ElementID requiredElementID { get; init; }

    /// <summary>Of the enemy, or of the hero who gets to a room.</summary>
    public CreatureBodyID requiredCreatureBodyID { get; init; }

    /// <summary>The very room that has to be reached; for kills the first one that counts.</summary>
    public ushort minRoomNumber { get; init; }
    public GameSetupMode requiredGameSetupMode { get; init; }
    public RarityID requiredRarityID { get; init; }
    public ItemTierID requiredItemTierID { get; init; }
    public GameModeID requiredGameModeID { get; init; }

    #endregion

    #region How far it is

    /// <summary>What the account remembers of it. Who asks opens its page there.</summary>
    public TaskProgress Progress
    {
        get
        {
            var pages = game.account.dict_taskProgress;
            if (!pages.TryGetValue(id, out var progress))
                pages[id] = progress = new TaskProgress { taskID = id };
            return progress;
        }
    }

    public int CurrentValue => Progress.currentValue;
    public bool IsCompleted => CurrentValue >= maxValue;
    public float PercentageDone => (float)CurrentValue / maxValue;
    public bool UsesProgressBar => maxValue > 1;

    #endregion
}
