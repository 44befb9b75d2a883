namespace Cindervale;

/// <summary>New runs, and the way to the saved ones: for one hero, or for several on one couch.</summary>
public abstract class Category_Play2 : Category
{
    public override TabGroup ParentTabGroup => db.tabGroup_play2;
    public override bool IsAMainPlayCategory => true;
    public override bool ShowsCloudSyncInfo => platform.ShowsCloudSyncInfoOnPlayCategories;

    /// <summary>For the next run that begins on this device.</summary>
    protected void AddSeed(CategoryItemGroup group) => CreateCategoryItem(new Action_PromptPlayerToEditCustomString(
        game.gameSetup.customString_seed, "GameSetup_Seed", "GameSetup_EditSeed", "GameSetup_Seed", new Action_SetSeed()), group);
}

/// <summary>The text is all there is to it.</summary>
public sealed class Action_SetSeed : Action
{
    public override string DescriptionForInputPrompt => GetString("GameSetup_Seed_Description");
    public override string? ConfirmTextForInputPrompt => game.gameSetup.customString_seed.IsNullOrEmpty ? null : GetString("COMMON_Edit");
    public override void ExecuteAction() { }
}

public sealed class Category_Play2_Singleplayer : Category_Play2
{
    public override CategoryID ID => CategoryID.Play2_Singleplayer;
    public override TabID ParentTabID => TabID.Play2_Singleplayer;
    public override string Name => GetString("Play_Singleplayer");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID), db.categoryItemGroup_singleplayer);
        CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Play2_Singleplayer_LoadSavedGame), db.categoryItemGroup_singleplayer);
        AddSeed(db.categoryItemGroup_singleplayer);
    }
}

public sealed class Category_Play2_CouchCoop : Category_Play2
{
    private const int Players = 2;

    public override CategoryID ID => CategoryID.Play2_CouchCoop;
    public override TabID ParentTabID => TabID.Play2_CouchCoop;
    public override string Name => GetString("Play_CouchCoop");

    protected override void CreateItems()
    {
        CreateCategoryItem(
            new Action_ShowInputDeviceAssigner(Players, InputDeviceAssignerIntention.EnterGameSetup, finalAction: null), db.categoryItemGroup_couchCoop);
        CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Play2_CouchCoop_LoadSavedGame), db.categoryItemGroup_couchCoop);
        AddSeed(db.categoryItemGroup_couchCoop);
    }
}
