/*
 * Lists the settings for playing by touch: the way into the button configurator, the kind of
 * movement, the threshold for the quick heal button, the switches for holding instead of tapping,
 * and a reset. Most rows are options handed over as they are; the two actions below exist because
 * their rows do more than that. One pushes a game state or refuses with an alert, the other flips
 * a number between two values and words its texts from it.
 */
namespace Cindervale;

/// <summary>Everything about playing with fingers.</summary>
public sealed class Category_Input_Touchscreen() : Category_OfOptions(CategoryID.Input_Touchscreen, TabID.Options_Input, "COMMON_Touchscreen")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.Input);
    public override string MenuItemName => Name.AddThreeDots();
    public override string Description => GetString("Touchscreen_Touchscreen_Description");

    protected override void CreateItems()
    {
        var options = app.options;
        CreateCategoryItem(new Action_Touchscreen_EnterTouchscreenEditMode(), db.categoryItemGroup_touchscreen);
        CreateCategoryItem(new Action_Touchscreen_SetMovementType(), db.categoryItemGroup_touchscreen);
        CreateCategoryItem(options.quickHeal_showButton_healthPercentageThreshold, db.categoryItemGroup_touchscreen);
        // The rows appear in the order of this array. An option added to it lands in the same
        // group without further code.
        foreach (var option in new[]
        {
            options.touchscreen_holdToActivate_chat, options.touchscreen_holdToActivate_quickSwap, options.touchscreen_holdToActivate_pauseMenu,
            options.touchscreen_holdToActivate_inventory, options.touchscreen_holdToActivate_weaponSelector, options.touchscreen_holdToActivate_interact,
            options.touchscreen_holdToActivate_heal,
        })
        {
            CreateCategoryItem(option, db.categoryItemGroup_holdToActivate);
        }
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Input_Touchscreen), db.categoryItemGroup_reset);
    }
}

/// <summary>Opens the <see cref="TouchscreenConfigurator"/>, which needs a room behind it.</summary>
public sealed class Action_Touchscreen_EnterTouchscreenEditMode : Action
{
    /// <summary>
    /// The row is named after the title of the panel, so both change together.
    /// </summary>
    public override string Title => RightPanelTitle.AddThreeDots();
    public override string RightPanelTitle => GetString("Touchscreen_ButtonConfigurator");
    public override string Description => GetString("Touchscreen_ButtonConfigurator_Description");
    public override string ConfirmText => GetString("Touchscreen_ConfigureButtons").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override void ExecuteAction()
    {
        // The configurator goes on the stack of game states during a run. Anywhere else the player
        // is told that a dungeon is required, and the state stays as it was.
        if (game.PlayerIsRompingThroughDungeon)
            db.gameState_usingTouchscreenConfigurator.AddToStack();
        else
            Alert.ShowSimpleAlert(GetString("Touchscreen_EditMode_DungeonRequired_Title"), GetString("Touchscreen_EditMode_DungeonRequired_Description"));
    }
}

/// <summary>Fixed arrows, or a thumb that is pushed to the sides.</summary>
public sealed class Action_Touchscreen_SetMovementType : Action
{
    /// <summary>
    /// Looked up at each use, so title, default and description speak of the value as it stands at
    /// that moment.
    /// </summary>
    private static Option_Number Option => app.options.touchscreen_movement_type;
    /// <summary>
    /// The option turns its own number into words; the same call with the default number gives
    /// DefaultInfo.
    /// </summary>
    private static string MiniTitle => Option.Wording(Option.IntAmount);

    public override string Title => Option.Title + Language.Current.ColonAndSpace + MiniTitle.WrapAsYellow();
    public override string RightPanelTitle => Option.RightPanelTitle;
    public override string DefaultInfo => Option.Wording(Option.DefaultIntAmount);
    public override string ConfirmText => GetString("COMMON_Verb_Switch");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Reload);

    /// <summary>
    /// Three paragraphs: what the option is for, then either kind of movement with its name in blue
    /// before its explanation.
    /// </summary>
    public override string Description =>
        string.Join(StringConsts.DoubleNewLine, Option.Description, Explained("Touchscreen_StaticButtons"), Explained("Touchscreen_DynamicSlider"));

    /// <summary>
    /// The explanation is found under the ID of the name with "_Description" behind it, so both
    /// strings have to exist for a kind of movement.
    /// </summary>
    private static string Explained(string id) => (GetString(id) + Language.Current.ColonAndSpace).WrapAsBlue() + GetString(id + "_Description");

    /// <summary>
    /// Swaps 0 and 1: 1 - 0 gives 1, and 1 - 1 gives 0. This holds for two values; a third, 2,
    /// would lead to -1. The choice is written to disk at once.
    /// </summary>
    public override void ExecuteAction() => Option.SetInt(1 - Option.IntAmount, saveToDisk: true);
}
