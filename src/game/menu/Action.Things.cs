namespace Cindervale;

// What a row stands for. Rows, pages and others that look for a certain row ask these.
public partial class Action
{
    /// <summary>The page that it opens.</summary>
    public virtual Category? CategoryToActivate => null;

    /// <summary>Pops up beside the row at the key for it, or at a click with the right button.</summary>
    public virtual Category? PageOfWhatElse => null;

    public virtual InventoryActionIntention InventoryActionIntention => InventoryActionIntention.Null;
    public virtual InventoryItemStruct? InventoryItemStruct => null;
    public virtual SimpleItemStruct? SimpleItemStruct => null;
    public virtual Skill? Skill => null;

    public virtual GameStruct? GameStruct => null;
    public virtual File? SavedGameFile => null;
    public virtual LeaderboardEntry? LeaderboardEntry => null;

    /// <summary>The run of others that it would join.</summary>
    public virtual GameHeartbeat? GameHeartbeat => null;
}
