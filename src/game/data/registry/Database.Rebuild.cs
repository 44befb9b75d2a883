namespace Cindervale;

/// <summary>
/// Most of what the game knows are rows that stand beside their code: <c>X.All</c> walks over them, <c>X.Get</c> finds one by its ID. Here is what must be
/// built anew with each registry, in a fixed order: later steps look up what earlier ones have filed. Each step stands in a file of its own beside the code it
/// belongs to. Seeded draws pick by index, so new rows go to the end of their table, and into a ruleset.
/// </summary>
public partial class Database
{
    public void RebuildDatabase()
    {
        Rebuild_PlayerTemplate(); // the player template with its input actions
        Rebuild_CreatureStates();
        Rebuild_CustomKeyCodes();
        Rebuild_DungeonRoomObjects();
        Rebuild_Gibs();
        Rebuild_Factions();
        Rebuild_Gamepads(); // the gamepad manager learns that the registries are new
        Rebuild_InputDeviceTemplates();
        Rebuild_InventoryItemProfiles();
        Rebuild_Languages();
        Rebuild_LanguageStrings();
        Rebuild_VesselIntensityProfiles(); // their names are language strings
        Rebuild_Rewards();
        Rebuild_SimpleItemProfiles();
        Rebuild_SimpleItems(); // they look for their profiles
        Rebuild_Tasks();
        Rebuild_Versions();
    }
}
