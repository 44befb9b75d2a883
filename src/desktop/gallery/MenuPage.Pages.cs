/*
 * Supplies what the large menu shows: a table of tabs with one page each, and the rows those pages
 * create. A page is a Category that passes Actions to CreateCategoryItem in CreateItems; a row
 * tells by its overridden properties which title, buttons, icons and right panel it wants.
 * Steering gives the pages their group and tab before it opens the menu, and Name depends on that.
 * The menu, the game and the item groups come from the statically imported singletons.
 */
using static Cindervale.Singletons;

namespace Cindervale.Desktop;

// What the pages list: rows of each kind in each state.
internal static partial class MenuPage
{
    /// <summary>The tabs are those of many groups, so that one row shows them all.</summary>
    private static readonly (TabID Tab, string Picture, Page Page)[] pages =
    [
        (TabID.Options_Cosmetics, "icon/mystery_mask", new Settings()), (TabID.Options_Input, "icon/input", new Controls()),
        (TabID.Play2_Singleplayer, "icon/account", new Play()),
        (TabID.Play2_CouchCoop, "icon/task_couch_coop", new Runs()), (TabID.Inventory_Weapons, "icon/weapons", new Things()),
        (TabID.Inventory_Skills, "icon/skills", new Feats()),
        (TabID.HighScores, "icon/crown", new Board()), (TabID.Notes_About, "icon/info", new Nothing()), (TabID.Notes_Credits, "icon/task_pride", new Many()),
    ];

    /// <summary>A setting with its real words, so that every language shows how long they get.</summary>
    private sealed class Row(string stringID) : Action
    {
        /// <summary>
        /// Null means that the row has no such control at all; false means that it has one which is
        /// off.
        /// </summary>
        public bool? isChecked, isSelected;
        /// <summary>
        /// With steps set, value goes into the title and must not be null. Without steps it stands
        /// at the right edge.
        /// </summary>
        public string? value, second;
        public bool isKey;
        /// <summary>
        /// The filled part of the steps, where 1 is the upper end. Being set at all also turns the
        /// row into one with two buttons, Decrease and Increase.
        /// </summary>
        public float? steps;

        /// <summary>
        /// The debris row, with steps and the value "150", reads as its name, colon, space and 150
        /// in yellow. A key row ends in a bare colon, since its key stands at the right.
        /// </summary>
        public override string Title =>
            GetString(stringID) + (steps != null ? Language.Current.ColonAndSpace + value!.WrapAsYellow() : isKey ? Language.Current.colon : "");
        /// <summary>
        /// Formed from the title's ID, so Option_Blood asks for Option_Blood_Description.
        /// </summary>
        public override string Description => GetString(stringID + "_Description");
        public override string? DefaultInfo => steps != null ? "100" : null;
        /// <summary>
        /// The first button lowers and the second raises, but only for rows with steps; others have
        /// a single Edit button.
        /// </summary>
        public override string ConfirmText => GetString(steps != null ? "COMMON_Decrease" : "COMMON_Edit");
        public override string ConfirmText_Secondary => GetString("COMMON_Increase");
        public override byte TotalConfirmButtonsToShow => steps != null ? (byte)2 : (byte)1;
        /// <summary>
        /// Dims Increase at the upper end. For a row without steps the comparison with null gives
        /// false.
        /// </summary>
        public override bool DimConfirmButton_Secondary => steps == 1f;
        public override bool ShowCheckbox => isChecked != null;
        public override bool IsChecked => isChecked == true;
        public override bool ShowRadioButton => isSelected != null;
        public override bool IsSelectedForRadioButton => isSelected == true;
        public override bool UsesRightAlignedText => value != null && steps == null;
        public override string RightAlignedText => value ?? "";
        public override bool RightAlignedTextIsKey => isKey;
        public override float? PartOfSteps => steps;
        /// <summary>
        /// Finds the scene by the row's ID without its prefix: InputAction_Creature_Jump is tried
        /// as the input action Creature_Jump, Option_Blood as the option Blood. Input actions come
        /// first, and an ID that fits neither gets Waiting.
        /// </summary>
        public override StageAct ActOnStage => Enum.TryParse(stringID.Replace("InputAction_", ""), out InputActionID action) ? StageAct.Of(action)
            : Enum.TryParse(stringID.Replace("Option_", ""), out OptionID option) ? StageAct.Of(option) : StageAct.Waiting;
        public override bool UsesSubtitle => second != null;
        public override string Subtitle => second ?? "";
        public override float MenuItemHeight => second != null ? 46f : base.MenuItemHeight;
        /// <summary>
        /// A checkbox flips, while a radio button can only be switched on here. Null stays null, so
        /// using a row never gives it a control it did not have.
        /// </summary>
        public override void ExecuteAction() => (isChecked, isSelected) = (isChecked != null ? !isChecked : null, isSelected != null ? true : null);
    }

    private abstract class Page : Category
    {
        /// <summary>
        /// Null until HangUpPages has run. Steering takes a null group on the first page as the
        /// sign that the pages still have to be hung up.
        /// </summary>
        public TabGroup? group;
        public TabID tab;

        /// <summary>
        /// Read twice in CreateAndShowFiltersIfNeeded. Pages with filters therefore build them once
        /// in an initialiser, so that both reads see the same objects.
        /// </summary>
        protected virtual FilterGroup[] Filters => [];
        public override TabGroup? ParentTabGroup => group;
        public override TabID ParentTabID => tab;
        /// <summary>
        /// Throws while group is null, so a page must be hung up before its name is asked for.
        /// </summary>
        public override string Name => group!.TabGroupName;

        public override void CreateAndShowFiltersIfNeeded()
        {
            // True means that nothing is left to create; otherwise one menu filter is made for
            // each group.
            if (PrepForFilterGroups(Filters))
                return;
            foreach (var filters in Filters)
                canvasMenu.CreateMenuFilter(filters, this);
        }

        private static bool PrepForFilterGroups(FilterGroup[] groups) => canvasMenu.PrepForFilterGroups(groups);
    }

    private sealed class Settings : Page
    {
        protected override void CreateItems()
        {
            CreateCategoryItem(new Row("Option_Blood") { isChecked = true }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_ShowFloatingText") { isChecked = false }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_Mouse_Wheel_WeaponSelector") { isChecked = true }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_Keyboard_WeaponShortcuts_ShowWarnings") { isChecked = true }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_DebrisLimit") { steps = 0.6f, value = "150" }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_ParticleDensity") { steps = 1f, value = GetString("COMMON_High") }, db.categoryItemGroup_options);
            CreateCategoryItem(new Row("Option_VerticalSync") { isSelected = true }, db.categoryItemGroup_video);
            CreateCategoryItem(new Row("Option_Fullscreen") { isSelected = false }, db.categoryItemGroup_video);
            // A single row that opens a larger filter menu: twenty choices in three columns, so
            // six full lines and one of two.
            CreateCategoryItem(new Action_BigFilterMenu_ShowMenu("GameMode_SelectGameMode_WithDots",
                [new("Inventory_SortBy", [.. Enumerable.Range(1, 20).Select(static number => new Filter_PlayerCount((byte)number))],
                    FilterGroupType.HighScores)], columns: 3), db.categoryItemGroup_options);
            // The words have to match those of an existing command exactly. Array.Find gives null
            // otherwise, and the exclamation mark only quiets the compiler.
            foreach (string words in (string[])["Nullify All Damage", "Create Notification"])
                CreateCategoryItem(new Action_ExecuteDevCommand(Array.Find(game.DevCommands, command => command.Words == words)!), db.categoryItemGroup_debug);
            // The second text makes this a row with a subtitle, 46 high.
            CreateCategoryItem(new Row("Option_ResetInput") { second = GetString("COMMON_Default") }, db.categoryItemGroup_reset);
        }
    }

    private sealed class Controls : Page
    {
        /// <summary>
        /// A key with an underscore is the ID of a string to look up, such as KeyName_Mouse0. One
        /// without, such as Q or Space, is shown as it stands.
        /// </summary>
        private static readonly (string Action, string Key)[] keys =
        [
            ("MoveWest", "A"), ("MoveEast", "D"), ("Jump", "Space"), ("Interact", "E"),
            ("Attack", "KeyName_Mouse0"), ("RaiseShield", "KeyName_Mouse1"), ("QuickHeal", "Q"), ("EquipPreviousItem", "KeyName_LeftShift"),
            ("EquipNextItem", "KeyName_RightControl"),
        ];

        protected override void CreateItems()
        {
            foreach (var (action, key) in keys)
            {
                // The prefix makes Jump into InputAction_Creature_Jump, from which Row takes its
                // title, its description and its scene.
                CreateCategoryItem(new Row("InputAction_Creature_" + action) { isKey = true, value = key.Contains('_') ? GetString(key) : key },
                    db.categoryItemGroup_keyboard);
            }
        }
    }

    /// <summary>
    /// Zero players stands for loading a saved game, any other number for a new one. Title and both
    /// flags follow from that one value, so they cannot contradict each other.
    /// </summary>
    private sealed class NewRun(byte players) : Action
    {
        public override string Title => GetString(players == 0 ? "GameSetup_LoadGame" : "GameSetup_NewGame");
        public override string Description => GetString("Play_Singleplayer_Description");
        public override string ConfirmText => GetString("COMMON_Start");
        public override bool IsForNewGame => players > 0;
        public override bool IsForLoadingASavedGame => players == 0;
        public override byte NewGamePlayerCount => players;
        public override float MenuItemHeight => MenuItemHeight_Chunky;
    }

    private sealed class Play : Page
    {
        protected override void CreateItems()
        {
            CreateCategoryItem(new NewRun(1));
            CreateCategoryItem(new NewRun(2));
            CreateCategoryItem(new NewRun(0));
        }
    }

    private sealed class Run(GameStruct run) : Action
    {
        public override string Title => "Run";
        public override string ConfirmText => GetString("GameSetup_LoadGame");
        public override bool ShowSavedGame => true;
        public override GameStruct GameStruct => run;
        public override float MenuItemHeight => CanvasMenuItemSavedGameContainer.MenuItemHeight;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_LoadSavedGame();
    }

    private sealed class Runs : Page
    {
        protected override void CreateItems()
        {
            // Gives rooms 0, 17, 34 and 51. The last saving lies 4000 further from the creation
            // with each run, and for the first run the two are equal.
            for (ushort i = 0; i < 4; i++)
            {
                CreateCategoryItem(new Run(new GameStruct
                {
                    highestRoomNumberReached = (ushort)(i * 17),
                    gameSetupMode = GameSetupMode.Singleplayer,
                    gameModeID = GameModeID.ClassicEndless,
                    timestamp_created = 1_766_000_000,
                    timestamp_lastSaved = 1_766_000_000 + 4000 * i,
                    version_bigNumber = 1,
                }));
            }
        }
    }

    private sealed class Thing(InventoryItemStruct item) : Action
    {
        public override string Title => item.Name;
        public override string ConfirmText => GetString("COMMON_Equip");
        public override string ConfirmText_Secondary => GetString("Inventory_Junk");
        public override byte TotalConfirmButtonsToShow => 2;
        public override InventoryItemStruct InventoryItemStruct => item;
        public override bool ShowInventoryItemIcon => true;
        public override bool UsesSubtitle => true;
        public override string Subtitle => $"12  {item.GetStarsString(addColorTags: true)}";
        public override bool EnableItemTierContainer => true;
        /// <summary>
        /// Sword and heart follow from the item's type, so the same class serves weapons and
        /// shields.
        /// </summary>
        public override bool ShowAttackPowerSwordIcon => item is WeaponStruct;
        public override bool ShowHeartIcon => item is ShieldStruct;
        public override bool ShowHealthPotionPlusCrossIcon => item.IsPotion;
        public override bool UsesCompareIcon => true;
        /// <summary>
        /// Compares nothing: the icon comes from the item's name index, so that different icons
        /// turn up in one list. An index of 7, for example, gives the icon with the value 2.
        /// </summary>
        public override ComparisonIconType GetComparisonIconType(Creature? creature, InventoryActionIntention intention) =>
            (ComparisonIconType)(item.nameIndex % 5);
        public override bool ShowRefreshButton => true;
        public override string RefreshButtonText => GetString("COMMON_Compare");
        /// <summary>
        /// Made once with the row, so each read returns the same action.
        /// </summary>
        public override Action RefreshButtonAction { get; } = new Compare(item);
        public override float MenuItemHeight => 46f;
        public override void PrepRightPanelForMode() =>
            canvasMenu.PrepRightPanel_InventoryItem(item, InventoryActionIntention.SelfManaging, isForBuyback: false);
    }

    private sealed class Compare(InventoryItemStruct item) : Action
    {
        /// <summary>
        /// Passes the item while the popup is not shown and null while it is, so one button serves
        /// both ways.
        /// </summary>
        public override void ExecuteAction() => canvasMenu.ShowItemComparison(canvasMenu.itemComparisonPopUp_show ? null : item, playSoundEffect: true);
    }

    private sealed class Things : Page
    {
        protected override FilterGroup[] Filters { get; } = [new(
            "Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.PersonalWeapons), FilterGroupType.HighScores)];

        protected override void CreateItems()
        {
            // False sorts before true, so weapons come ahead of shields, and the sort keeps the
            // rolled order within each kind. Sorting also runs MakeItems to its end, which means
            // ten new items whenever the rows are created.
            foreach (var item in MakeItems().OrderBy(static item => item is ShieldStruct))
                CreateCategoryItem(new Thing(item), item is WeaponStruct ? db.categoryItemGroup_weapons : db.categoryItemGroup_shield);
        }

        private static IEnumerable<InventoryItemStruct> MakeItems()
        {
            // A run made just for this list. Its seed factory drives the rolls, and the items are
            // entered in its own ID database.
            var run = new GameStruct { gameModeID = GameModeID.ClassicEndless, rulesetID = Ruleset.Default.ID };
            var loot = new LootRollParams(LootSource.RegularChest, 30, lovelyLootIsActive: false) { rollWeapons = true, rollShields = true };
            for (int i = 0; i < 10; i++)
                yield return LootFactory.CreateAndInsertRandomItemStruct(run.seedFactory_itemRolling, run.netIDDatabase, loot)!;
        }
    }

    private sealed class Learned(Skill skill) : Action
    {
        public override string Title => skill.Name;
        public override Skill Skill => skill;
        public override bool ShowSkillSprite => true;
        public override Picture SkillSprite => skill.Profile.icon;
        public override float MenuItemHeight => 48f;
        /// <summary>
        /// No buttons, as the row is only there to be read.
        /// </summary>
        public override byte TotalConfirmButtonsToShow => 0;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Skill(skill);
    }

    private sealed class Change(int kind) : Action
    {
        public override string Title => "Something is different now, and the sentence about it is long";
        public override bool UsesChangelogTag => true;
        /// <summary>
        /// Kind 0 gets the tag for saved, any other number the one for created.
        /// </summary>
        public override ChangelogTag ChangelogTag =>
            kind == 0 ? new("COMMON_Saved", Widgets.Ink, Color.Hex("#7bc558")) : new("COMMON_Created", Widgets.Cream, Color.Hex("#a01f4c"));
        public override byte TotalConfirmButtonsToShow => 0;
        /// <summary>
        /// Twelve paragraphs with blank lines between them, long enough to need the scrollbar that
        /// the row asks for below.
        /// </summary>
        public override string Description => string.Join("\n\n",
            Enumerable.Repeat("All about it, and then some more: long notes scroll, with the keys for pages, the wheel, the right stick or a finger.", 12));
        public override bool ShowScrollbarIfNeeded => true;
    }

    private sealed class Feats : Page
    {
        protected override void CreateItems()
        {
            // Goes up by one with each profile, so the skills show different numbers of points,
            // beginning with 1.
            byte points = 1;
            foreach (var profile in SkillProfile.All)
                CreateCategoryItem(new Learned(new Skill(profile.skillID) { pointsInvested = points++ }));
            CreateCategoryItem(new Action_StartGameModeFromPortal(GameMode.Get(GameModeID.KittenCollectathon)!));
            CreateCategoryItem(new Action_StartGameModeFromPortal(GameMode.Get(GameModeID.EnemyChallenge_Zavivus)!));
            CreateCategoryItem(new Change(0));
            CreateCategoryItem(new Change(1));
        }
    }

    private sealed class Entry(int rank) : Action
    {
        public override string Title => "Entry";
        public override bool ShowLeaderboardEntry => true;
        /// <summary>
        /// Filled once from the rank, which must not be 0 because the score divides by it. Rank 3
        /// gets the long name, a score of 66 after whole-number division, and 15000 seconds; ranks
        /// 4 and 8 get 0 seconds.
        /// </summary>
        public override LeaderboardEntry LeaderboardEntry { get; } = new()
        {
            globalRank = rank,
            Username = rank == 3 ? "The Longest Name That Anybody Ever Gave Himself" : "Player " + rank,
            score = 200 / rank,
            secondsElapsed = 5000 * (rank % 4),
        };
        public override byte TotalConfirmButtonsToShow => 0;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_LoadSavedGame();
    }

    private sealed class Board : Page
    {
        /// <summary>
        /// Two groups, so this page shows two filters side by side where Things has one.
        /// </summary>
        protected override FilterGroup[] Filters { get; } =
        [
            new("Achievement_Status", [new Filter_TaskStatus(TaskStatus.Null), new Filter_TaskStatus(TaskStatus.Completed)], FilterGroupType.HighScores),
            new("DifficultyMode_Difficulty", [new Filter_PlayerCount(1), new Filter_PlayerCount(2)], FilterGroupType.HighScores),
        ];

        protected override void CreateItems()
        {
            for (int rank = 1; rank <= 10; rank++)
                CreateCategoryItem(new Entry(rank));
        }
    }

    /// <summary>As many rows as nobody should have to read. It opens and turns as fast as any other page.</summary>
    private sealed class Many : Page
    {
        protected override void CreateItems()
        {
            // The rows share one title and differ by the number at the right edge, since value is
            // set without steps.
            for (int i = 1; i <= 500; i++)
                CreateCategoryItem(new Row("Option_Blood") { value = $"{i}" });
        }
    }

    private sealed class Nothing : Page
    {
        /// <summary>
        /// Creates no items on purpose, so the warning about an empty category is turned off.
        /// </summary>
        public override bool LogWarningIfCategoryIsEmpty => false;
    }
}
