namespace Cindervale;

/// <summary>Behind the portal of the home room lie special runs. The usual one has no row: it begins behind the door.</summary>
public sealed class Category_GameModeSetup_GameMode : Category
{
    /// <summary>Chosen last at the portal.</summary>
    public GameModeID gameModeID = GameModeID.ClassicEndless;

    public override CategoryID ID => CategoryID.GameModeSetup_GameMode;
    public override string Name => GetString("GameSetup_GameMode");
    public override string Description => "";
    public override string ConfirmText => GetString("COMMON_Choose") + Language.Current.threeDots;

    public override void OnAboutToShowMenuItems()
    {
        canvasMenu.OnAboutToShowGameModeSetupPortal();
        base.OnAboutToShowMenuItems();
    }

    /// <summary>The next run begins the usual way.</summary>
    public override void HardReset() => isDirty = true;

    protected override void CreateItems()
    {
        Add(GameMode.Get(GameModeID.KittenCollectathon), db.categoryItemGroup_specialModes);
        foreach (var gameMode in GameMode.All)
        {
            if (gameMode.IsEnemyChallenge)
                Add(gameMode, db.categoryItemGroup_enemyChallenges);
        }

        foreach (var gameMode in GameMode.All)
        {
            if (gameMode.IsWeaponChallenge)
                Add(gameMode, db.categoryItemGroup_weaponChallenges);
        }
    }

    private void Add(GameMode? gameMode, CategoryItemGroup heading)
    {
        if (gameMode == null)
            return;
        var item = CreateCategoryItem(new Action_StartGameModeFromPortal(gameMode), heading);
        if (gameMode.id == game.currentGameStruct.gameModeID)
            SetSelectedItem(item);
    }
}

/// <summary>What one can talk about with somebody who changes the dungeon: the kind of run, as the portal offers it.</summary>
public sealed class Category_GameModeSetup : Category
{
    public override string Name => GetString("Tab_Group_GameModeSetup");

    protected override void CreateItems() => CreateCategoryItem(new Action_ShowCanvasMenuWithCategory(ForceCategoryType.GameModeSetup_GameMode));
}
