namespace Cindervale;

/// <summary>
/// Fills every registry once, at start-up. A family keeps its registries, its lookups and its rows in a file of its own beside the code it
/// belongs to, and takes part here by writing the body of its step: <c>partial void Rebuild_Elements() { ... }</c>.
/// The order of the steps is fixed: later families look up earlier ones. The order of the rows inside a family is fixed, too: seeded
/// draws pick by index, so entries are only ever appended.
/// A step that nobody has written waits for a family that is still to come. Rows that are only ever asked for by their ID, like
/// <see cref="KnockbackProfile"/>, stand beside their code and need no step.
/// </summary>
public partial class Database
{
    public void RebuildDatabase()
    {
        Rebuild_PlayerTemplate(); // the player template with its input actions
        Rebuild_Blessings();
        Rebuild_Debuffs();
        Rebuild_ItemModifiers();
        Rebuild_OfferingEffects();
        Rebuild_RacialTraits();
        Rebuild_RoomModifiers();
        Rebuild_Skills();
        Rebuild_SkillProfiles();
        Rebuild_BackerKittens();
        Rebuild_DebuffProfiles();
        Rebuild_CharacterClasses();
        Rebuild_ChatPanelMessageProfiles();
        Rebuild_CoreAttributeProfiles();
        Rebuild_CreatureBodies();
        Rebuild_CreatureTemplates();
        Rebuild_CreatureStates();
        Rebuild_Curses();
        Rebuild_CustomKeyCodes();
        Rebuild_Decals();
        Rebuild_DifficultyModes();
        Rebuild_DungeonRoomObjects();
        Rebuild_Gibs();
        Rebuild_DungeonRoomProfiles();
        Rebuild_DungeonRoomSkins();
        Rebuild_DungeonRoomSegments();
        Rebuild_DungeonRoomSequences(); // their parts name room profiles and segments
        Rebuild_Elements();
        Rebuild_Factions();
        Rebuild_FakeProjectiles();
        Rebuild_GameModes();
        Rebuild_Gamepads(); // the gamepad manager learns that the registries are new
        Rebuild_InputDeviceTemplates();
        Rebuild_InventoryItemProfiles();
        Rebuild_ItemTiers();
        Rebuild_KittenEyeColors();
        Rebuild_KittenFurColors();
        Rebuild_KittenHats();
        Rebuild_Languages();
        Rebuild_LanguageStrings();
        Rebuild_LightningBolts();
        Rebuild_LockedAreaProfiles();
        Rebuild_VesselIntensityProfiles(); // their names are language strings
        Rebuild_VesselExtensions();
        Rebuild_Projectiles();
        Rebuild_ProjectileSizes();
        Rebuild_Rarities();
        Rebuild_RarityTierCombos();
        Rebuild_RenderTextureCameras();
        Rebuild_Rewards();
        Rebuild_Rulesets();
        Rebuild_ScriptedSequences();
        Rebuild_WeaponRotations();
        Rebuild_SimpleItemProfiles();
        Rebuild_SimpleItems(); // they look for their profiles
        Rebuild_TaskProfiles();
        Rebuild_Tasks();
        Rebuild_Versions();
        Rebuild_DevCommands();
        Rebuild_GeneratedDevCommands(); // one for each room modifier, curse and offering
    }

    partial void Rebuild_PlayerTemplate();
    partial void Rebuild_Blessings();
    partial void Rebuild_Debuffs();
    partial void Rebuild_ItemModifiers();
    partial void Rebuild_OfferingEffects();
    partial void Rebuild_RacialTraits();
    partial void Rebuild_RoomModifiers();
    partial void Rebuild_Skills();
    partial void Rebuild_SkillProfiles();
    partial void Rebuild_BackerKittens();
    partial void Rebuild_DebuffProfiles();
    partial void Rebuild_CharacterClasses();
    partial void Rebuild_ChatPanelMessageProfiles();
    partial void Rebuild_CoreAttributeProfiles();
    partial void Rebuild_CreatureBodies();
    partial void Rebuild_CreatureTemplates();
    partial void Rebuild_CreatureStates();
    partial void Rebuild_Curses();
    partial void Rebuild_CustomKeyCodes();
    partial void Rebuild_Decals();
    partial void Rebuild_DifficultyModes();
    partial void Rebuild_DungeonRoomObjects();
    partial void Rebuild_Gibs();
    partial void Rebuild_DungeonRoomProfiles();
    partial void Rebuild_DungeonRoomSkins();
    partial void Rebuild_DungeonRoomSegments();
    partial void Rebuild_DungeonRoomSequences();
    partial void Rebuild_Elements();
    partial void Rebuild_Factions();
    partial void Rebuild_FakeProjectiles();
    partial void Rebuild_GameModes();
    partial void Rebuild_Gamepads();
    partial void Rebuild_InputDeviceTemplates();
    partial void Rebuild_InventoryItemProfiles();
    partial void Rebuild_ItemTiers();
    partial void Rebuild_KittenEyeColors();
    partial void Rebuild_KittenFurColors();
    partial void Rebuild_KittenHats();
    partial void Rebuild_Languages();
    partial void Rebuild_LanguageStrings();
    partial void Rebuild_LightningBolts();
    partial void Rebuild_LockedAreaProfiles();
    partial void Rebuild_VesselIntensityProfiles();
    partial void Rebuild_VesselExtensions();
    partial void Rebuild_Projectiles();
    partial void Rebuild_ProjectileSizes();
    partial void Rebuild_Rarities();
    partial void Rebuild_RarityTierCombos();
    partial void Rebuild_RenderTextureCameras();
    partial void Rebuild_Rewards();
    partial void Rebuild_Rulesets();
    partial void Rebuild_ScriptedSequences();
    partial void Rebuild_WeaponRotations();
    partial void Rebuild_SimpleItemProfiles();
    partial void Rebuild_SimpleItems();
    partial void Rebuild_TaskProfiles();
    partial void Rebuild_Tasks();
    partial void Rebuild_Versions();

    partial void Rebuild_DevCommands();
    partial void Rebuild_GeneratedDevCommands();
}
