using static Cindervale.Singletons;

namespace Cindervale.Desktop;

// What the pages list: rows of each kind in each state.
internal static partial class MenuPage
{
    private static Category[] MakePages() => [new Settings(), new Play(), new Runs(), new Things(), new Feats()];

    private sealed class Row(string title) : Action
    {
        public string description = "What it does, in a sentence or two that wrap where the page ends.";
        public bool? isChecked, isSelected;
        public string? value, second;
        public bool isKey;
        public float? steps;
        public override string Title => title;
        public override string Description => description;
        public override string ConfirmText => "Change";
        public override bool ShowCheckbox => isChecked != null;
        public override bool IsChecked => isChecked == true;
        public override bool ShowRadioButton => isSelected != null;
        public override bool IsSelectedForRadioButton => isSelected == true;
        public override bool UsesRightAlignedText => value != null;
        public override string RightAlignedText => value ?? "";
        public override bool RightAlignedTextIsKey => isKey;
        public override float? PartOfSteps => steps;
        public override bool UsesSubtitle => second != null;
        public override string Subtitle => second ?? "";
        public override float MenuItemHeight => second != null ? 46f : base.MenuItemHeight;
    }

    private sealed class Settings : Category
    {
        public override string Name => GetString("Tab_Group_Options");

        protected override void CreateItems()
        {
            CreateCategoryItem(new Row("Blood") { isChecked = true });
            CreateCategoryItem(new Row("Flying numbers") { isChecked = false });
            CreateCategoryItem(new Row("Gentle") { isSelected = true });
            CreateCategoryItem(new Row("Wild") { isSelected = false });
            CreateCategoryItem(new Row("Debris: " + "150".WrapAsYellow()) { steps = 0.6f });
            CreateCategoryItem(new Row("Shield:") { value = "K", isKey = true });
            CreateCategoryItem(new Row("Controller zurücksetzen und Verbindung herstellen") { value = "Linke Umschalttaste", isKey = true });
            CreateCategoryItem(new Row("Two lines") { second = "The second one" });
        }
    }

    private sealed class NewRun(byte players) : Action
    {
        public override string Title => "New run";
        public override string Description => "You against the keep.\nDeath is permanent. If you die, the run is deleted.";
        public override string ConfirmText => "Start";
        public override bool IsForNewGame => players > 0;
        public override bool IsForLoadingASavedGame => players == 0;
        public override byte NewGamePlayerCount => players;
        public override float MenuItemHeight => MenuItemHeight_Chunky;
    }

    private sealed class Play : Category
    {
        public override string Name => GetString("Tab_Group_Play");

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
        public override string ConfirmText => "Load run";
        public override bool ShowSavedGame => true;
        public override GameStruct GameStruct => run;
        public override float MenuItemHeight => CanvasMenuItemSavedGameContainer.MenuItemHeight;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_LoadSavedGame();
    }

    private sealed class Runs : Category
    {
        public override string Name => GetString("Tab_Group_Play");

        protected override void CreateItems()
        {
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
        public override string ConfirmText => "Equip";
        public override string ConfirmText_Secondary => "Junk";
        public override byte TotalConfirmButtonsToShow => 2;
        public override InventoryItemStruct InventoryItemStruct => item;
        public override bool ShowInventoryItemIcon => true;
        public override bool UsesSubtitle => true;
        public override string Subtitle => $"12  {item.GetStarsString(addColorTags: true)}";
        public override bool EnableItemTierContainer => true;
        public override bool ShowAttackPowerSwordIcon => item is WeaponStruct;
        public override bool ShowHeartIcon => item is ShieldStruct;
        public override bool ShowHealthPotionPlusCrossIcon => item.IsPotion;
        public override bool UsesCompareIcon => true;
        public override ComparisonIconType GetComparisonIconType(Creature? creature, InventoryActionIntention intention) => (ComparisonIconType)(item.nameIndex % 5);
        public override bool ShowRefreshButton => true;
        public override string RefreshButtonText => "Compare";
        public override Action RefreshButtonAction => this;
        public override float MenuItemHeight => 46f;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_InventoryItem(item, InventoryActionIntention.SelfManaging, isForBuyback: false);
    }

    private sealed class Things : Category
    {
        public override string Name => GetString("Tab_Group_Inventory");

        protected override void CreateItems()
        {
            foreach (var item in MakeItems())
                CreateCategoryItem(new Thing(item));
        }

        private static IEnumerable<InventoryItemStruct> MakeItems()
        {
            var run = new GameStruct { gameModeID = GameModeID.ClassicEndless, rulesetID = db.DefaultRuleset.ID };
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
        public override byte TotalConfirmButtonsToShow => 0;
        public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Skill(skill);
    }

    private sealed class Change(int kind) : Action
    {
        public override string Title => "Something is different now, and the sentence about it is long";
        public override bool UsesChangelogTag => true;
        public override ChangelogTag ChangelogTag => kind == 0 ? new("COMMON_Saved", Widgets.Ink, Color.Hex("#7bc558")) : new("COMMON_Created", Widgets.Cream, Color.Hex("#a01f4c"));
        public override byte TotalConfirmButtonsToShow => 0;
        public override string Description => "All about it.";
    }

    private sealed class Feats : Category
    {
        public override string Name => GetString("Tab_Group_Progress");

        protected override void CreateItems()
        {
            byte points = 1;
            foreach (var profile in SkillProfile.All)
                CreateCategoryItem(new Learned(new Skill(profile.skillID) { pointsInvested = points++ }));
            CreateCategoryItem(new Change(0));
            CreateCategoryItem(new Change(1));
        }
    }
}
