/*
 * Builds the input page of the options in one of two shapes, chosen by the number of human
 * players. With several, it lists a row per active player, and choosing such a row puts that
 * player into the second page before opening it. With one, the rows for keys and buttons stand on
 * the first page itself. Both pages make those rows through CreateKeyboardItems and
 * CreateControllerItems, which also write the player into the shared binding pages, so a binding
 * page shows whoever was put there last.
 */
namespace Cindervale;

/// <summary>
/// What players hold in their hands. Whoever plays alone finds his keys and buttons here at once; several players have a page each
/// (<see cref="Category_InputForSpecificPlayer"/>), and a row on which they hand out their devices anew.
/// </summary>
public sealed class Category_Input() : Category_OfOptions(CategoryID.Input, TabID.Options_Input, "COMMON_InputOptions")
{
    /// <summary>Where the pages of keys and buttons lead back to.</summary>
    internal static Category? ParentOfBindings => game.GetCategory(game.TotalHumanPlayers > 1 ? CategoryID.InputForSpecificPlayer : CategoryID.Input);

    /// <summary>
    /// Hashes what CreateItems depends on: the active players, one after the other, and whether
    /// vibration works here. HashCode is seeded anew for each process, so the value means nothing
    /// outside the current run.
    /// </summary>
    protected override int Source
    {
        get
        {
            var players = new HashCode();
            foreach (var player in game.activeHumanPlayers)
                players.Add(player);
            players.Add(app.options.vibrateController.WorksOnCurrentPlatform);
            return players.ToHashCode();
        }
    }

    protected override void CreateItems()
    {
        if (game.TotalHumanPlayers > 1)
        {
            foreach (var player in game.activeHumanPlayers)
                CreateCategoryItem(new Action_ActivateInputCategoryForSpecificPlayer(player), db.categoryItemGroup_players_regular);
            CreateCategoryItem(new Action_ShowInputDeviceAssigner(
                game.TotalHumanPlayers, InputDeviceAssignerIntention.ReassignDevicesMidRomp, finalAction: null), db.categoryItemGroup_devices);
            CreateCategoryItem(new Action_ViewControllerInfo(forceShowAndroidList: false), db.categoryItemGroup_devices);
            CreateCategoryItem(CategoryID.CustomGamepads_Overview, db.categoryItemGroup_devices);
        }
        else if (game.ActiveHumanPlayerOrSystemPlayer is { } player)
        {
            CreateCategoryItem(CategoryID.Input_Touchscreen, db.categoryItemGroup_touch);
            CreateKeyboardItems(this, player, db.categoryItemGroup_keyboard);
            CreateCategoryItem(new Action_ViewControllerInfo(forceShowAndroidList: false), db.categoryItemGroup_controller);
            CreateControllerItems(this, player, db.categoryItemGroup_controller);
        }
    }

    internal static void CreateKeyboardItems(Category page, Player player, CategoryItemGroup group)
    {
        // The row below carries an ID and no player, so the shared page has to be told here whose
        // keys it shows.
        game.category_keyboardProfile.player = player;
        page.CreateCategoryItem(CategoryID.KeyboardProfile_ViewEdit, group);
        page.CreateCategoryItem(CategoryID.Keyboard_WeaponShortcuts, group);
    }

    internal static void CreateControllerItems(Category page, Player player, CategoryItemGroup group)
    {
        game.category_controllerProfile.player = player;
        page.CreateCategoryItem(CategoryID.ControllerProfile_ViewEdit, group);
        // With two or more players this row already stands among the devices on the common page,
        // so it would appear twice.
        if (game.TotalHumanPlayers < 2)
            page.CreateCategoryItem(CategoryID.CustomGamepads_Overview, group);
        // The switch changes one profile, so it needs a profile as well as a platform that can
        // vibrate.
        if (player.controllerProfile is { } profile && app.options.vibrateController.WorksOnCurrentPlatform)
            page.CreateCategoryItem(new Action_ToggleControllerProfileVibration(profile), group);
    }
}

/// <summary>Name, keys and buttons of one player among several.</summary>
public sealed class Category_InputForSpecificPlayer() : Category_OfOptions(CategoryID.InputForSpecificPlayer, TabID.Options_Input, "COMMON_InputOptions")
{
    /// <summary>Null on the title screen.</summary>
    public Player? player;

    public override Category? ParentCategory => game.GetCategory(CategoryID.Input);
    /// <summary>
    /// Without a player, or with one whose name is null, the page falls back to the common title.
    /// </summary>
    public override string Name => player is { Name: { } name } ? UIText.Plain(name) : base.Name;

    /// <summary>Another device has other rows.</summary>
    protected override int Source => HashCode.Combine(player, player?.inputDevice, app.options.vibrateController.WorksOnCurrentPlatform);

    /// <summary>
    /// The parameter hides the field of the same name. What counts is this.player, whose page it
    /// is; if that is null, the pattern fails and the answer is false.
    /// </summary>
    public override bool ShouldBeClosed(Player player) => this.player is { IsHumanPlayer: true } && !game.activeHumanPlayers.Contains(this.player);
    public override void HardReset() => player = null;

    protected override void CreateItems()
    {
        if (player == null)
            return;
        var group = db.categoryItemGroups_player[player.HumanPlayerIndex];
        CreateCategoryItem(new Action_PromptPlayerToEditCustomString(
            game.customString_couchCoopPlayerName, "COMMON_EditName", "COMMON_OK", "COMMON_Name", new Action_SetCouchCoopPlayerName(player), () => player.Name),
                group);
        // A player with neither keyboard nor gamepad gets the name row alone.
        if (player.IsUsingKeyboard)
            Category_Input.CreateKeyboardItems(this, player, group);
        else if (player.IsUsingGamepad)
            Category_Input.CreateControllerItems(this, player, group);
    }
}
