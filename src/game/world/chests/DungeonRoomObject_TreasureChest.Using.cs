/*
 * Decides what a creature reads at a chest and what its key press does, from chestState, the elite
 * lock and the item's reservation. The press handler checks the same conditions as the prompt,
 * then warns, calls DoOpeningSequence or leaves the matter to the server.
 */
namespace Cindervale;

// What players can do with a chest, and what they read.
public sealed partial class DungeonRoomObject_TreasureChest
{
    /// <summary>
    /// The name can be asked for before the record is there; it then reads as a closed chest.
    /// </summary>
    public override string GetName(NameScope scope) => chestStruct?.chestState switch
    {
        TreasureChestState.Open => ItemStruct?.Name ?? "",
        null or TreasureChestState.Closed => GetString("Interactable_TreasureChest"),
        _ => "<TreasureChest.GetName>",
    };

    public override string GetInteractableActionStringForCreature(Creature creature)
    {
        bool isReserved = IsReservedForSomeoneElse(creature);
        // The order of the cases counts: a closed chest names its elite lock before any
        // reservation.
        return chestStruct.chestState switch
        {
            TreasureChestState.Open when isReserved => ReservationText,
            TreasureChestState.Open => GetString(creature.IsInspectingTreasureChest ? "COMMON_Take" : "COMMON_Inspect"),
            TreasureChestState.Closed when chestStruct.IsLockedDueToElite => GetString("COMMON_DefeatEliteToOpen"),
            TreasureChestState.Closed when isReserved => ReservationText,
            TreasureChestState.Closed => GetString("COMMON_Open"),
            _ => "<TreasureChest.ActionString>",
        };
    }

    /// <summary>
    /// One inspecting player among the active ones is enough to bring back the base icon.
    /// </summary>
    public override Picture InteractIconSprite =>
        chestStruct.chestState != TreasureChestState.Closed
            && !game.activeHumanPlayers.Exists(static player => player.creature is { IsInspectingTreasureChest: true })
            ? Pictures.Get("icon/interact_inspect") : base.InteractIconSprite;

    public override void UpdatePopupUI(HUD hud, Creature creature)
    {
        if (chestStruct.chestState == TreasureChestState.Open && ItemStruct is { } item)
            hud.ModifierUIForChest?.SetForTreasureChest(this, item, creature);
    }

    /// <summary>
    /// False without an item. ReservationText relies on that: it is read only after this was true,
    /// so ItemStruct cannot be null there.
    /// </summary>
    private bool IsReservedForSomeoneElse(Creature creature) => ItemStruct is { } item && item.IsReservedForSomeoneElse(creature.PlayerStruct);

    /// <summary>Whoever it is for may have left; his name is then missing, and the place for it stays empty.</summary>
    private string ReservationText => GetString("DungeonRoomObject_ReservedForPlayerX").Replace(
        "[player_name]",
        UIText.Plain(chestStruct.parentNetIDDatabase?.GetPlayerStruct(ItemStruct!.reservedForPlayerNetID)?.CreatureStruct?.Name ?? ""),
        StringComparison.Ordinal);

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        bool isOpen = chestStruct.chestState == TreasureChestState.Open;
        // Lets through an open chest, or a closed one without elite lock; presses in the other
        // states do nothing.
        if (!isOpen && (chestStruct.chestState != TreasureChestState.Closed || chestStruct.IsLockedDueToElite))
            return;
        // A first look at an open chest always runs here at once. Opening and taking run here only
        // if IsLeftToTheServer says no; otherwise the chest waits for FollowServer.
        if (IsReservedForSomeoneElse(creature))
            game.ShowMiniWarning(isOpen ? "HUD_ItemReservedForSomeoneElse" : "HUD_ChestReservedForSomeoneElse");
        else if (isOpen && !creature.IsInspectingTreasureChest || !chestStruct.IsLeftToTheServer(creature))
            chestStruct.DoOpeningSequence(creature.creatureStruct);
    }
}
