/*
 * Fills the debug tab of the notes with developer actions, language download settings and debug
 * options. IsWanted tells whether the tab is called for; CreateItems puts its items into the dev,
 * language and debug groups.
 */
namespace Cindervale;

/// <summary>
/// Switches for those who build and translate the game. Its tab is only there once one of them was turned on, on the command line or in the option file, or
/// once somebody has found it: <see cref="TouchArea_AboutLogo"/>.
/// </summary>
public sealed class Category_Debug : Category
{
    public override CategoryID ID => CategoryID.Debug;
    public override TabGroup ParentTabGroup => db.tabGroup_notes;
    public override TabID ParentTabID => TabID.Debug;
    public override bool IsAMainNotesCategory => true;
    public override string Name => GetString("Tab_Debug");
    public override string Description => "";

    /// <summary>
    /// Either the tab was found, or the options have finished importing and one of four is in use:
    /// devBar_enable, showDebugPanel, useDevCommandServers or a languageToDownload that is not the
    /// default. Before the import has finished, or while options is null, only debugTabWasFound
    /// counts. The other switches, for example debugPanel_showVSync, do not call up the tab by
    /// themselves.
    /// </summary>
    internal static bool IsWanted => game.debugTabWasFound || app.options is { HasFinishedImporting: true } options
        && (options.devBar_enable.IsEnabled || options.showDebugPanel.IsEnabled || options.useDevCommandServers.IsEnabled
            || !options.languageToDownload.ValueIsDefault);

    protected override void CreateItems()
    {
        var options = app.options;
        CreateCategoryItem(new Action_DungeonRoomEditor_StartCreatingRoom(), db.categoryItemGroup_dev);
        CreateCategoryItem(new Action_WriteEnemyReport(), db.categoryItemGroup_dev);
        CreateCategoryItem(options.languageToDownload, db.categoryItemGroup_language);
        CreateCategoryItem(options.languageToDownload_googleSheetID, db.categoryItemGroup_language);
        CreateCategoryItem(options.languageToDownload_googleSheetsApiKey, db.categoryItemGroup_language);
        CreateCategoryItem(new Action_LanguageToDownload_Download(), db.categoryItemGroup_language);

        // The options listed here share one group; a new debug switch appears in it only once it
        // is added to this array.
        foreach (var option in new Option[]
        {
            options.devBar_enable, options.useDevCommandServers, options.forcePromptToWriteReview, options.showDebugPanel, options.debugPanel_showAlertBoxInfo,
            options.debugPanel_showGameState, options.debugPanel_showGamepadInput, options.debugPanel_showGraphicsDeviceName, options.debugPanel_showKeyInfo,
            options.debugPanel_showKeyCodeInfo, options.debugPanel_showMovementInfo, options.debugPanel_showPlayerInputDevices,
            options.debugPanel_showProjectileStructCount, options.debugPanel_showRoomTransitionerState, options.debugPanel_showTimeScale,
            options.debugPanel_showTouchInfo, options.debugPanel_showVSync,
        })
        {
            CreateCategoryItem(option, db.categoryItemGroup_debug);
        }
    }
}
