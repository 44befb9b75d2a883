/*
 * Builds the menu pages through which a room is given objects and a skin, named, saved and loaded.
 * Each category fills its page in CreateItems, mostly with Action_DungeonRoomEditor rows that
 * carry their texts and a callback. Saving and looking for saved rooms take two steps: an alert
 * with a delay is shown together with a game state, and the action handed to that alert does the
 * work and removes the state again. The room's name is shared through
 * DungeonRoomEditor.customRoomName, which the name row edits, loading overwrites and saving
 * requires.
 */
namespace Cindervale;

// The pages and boxes of the room editor.

/// <summary>What can be placed.</summary>
public sealed class Category_DungeonEditor_SpawnObject : Category
{
    public override CategoryID ID => CategoryID.DungeonEditor_SpawnObject;
    public override string Name => GetString("DungeonRoomEditor_SpawnObject");

    protected override void CreateItems()
    {
        foreach (var kind in RoomObjectKind.All)
        {
            // Each pass of the loop has its own kind, so the callback still sets the kind of its
            // own row when it runs later. The stage act gets the same ID.
            CreateCategoryItem(new Action_DungeonRoomEditor(
                DungeonRoomEditor.NameOf(kind.id), GetString("DungeonRoomEditor_Sentence_ClickCell"), "DungeonRoomEditor_SpawnObject",
                () => dungeonRoomEditor.SetModeSpawnObject(kind.id), StageAct.Waiting with { Thing = kind.id }), db.categoryItemGroup_roomEditor);
        }
    }
}

/// <summary>How the room can look.</summary>
public sealed class Category_DungeonEditor_RoomSkin : Category
{
    public override CategoryID ID => CategoryID.DungeonEditor_RoomSkin;
    public override string Name => GetString("DungeonRoomEditor_RoomSkin");

    protected override void CreateItems()
    {
        foreach (var skin in DungeonRoomSkin.All)
            CreateCategoryItem(new Action_DungeonRoomEditor_SelectRoomSkin(skin), db.categoryItemGroup_roomEditor);
    }
}

public sealed class Action_DungeonRoomEditor_SelectRoomSkin(DungeonRoomSkin skin) : Action
{
    public override bool ShowRadioButton => true;
    /// <summary>
    /// Compared with the skin of the room itself at each read, so the mark is right even if the
    /// skin was set in another way than by this row.
    /// </summary>
    public override bool IsSelectedForRadioButton => game.dungeonRoom.skin == skin;
    public override string Title => skin.Name;
    public override string Description => skin.Description;
    /// <summary>
    /// Made once together with the action, whereas title and description are asked of the skin at
    /// each read.
    /// </summary>
    public override StageAct ActOnStage { get; } = StageAct.Waiting with { Room = StageRoom.Of(skin) };
    public override string ConfirmText => Language.Current.nativeString_apply;
    public override void ExecuteAction() => dungeonRoomEditor.SetRoomSkin(skin);
}

/// <summary>A name, then the file.</summary>
public sealed class Category_DungeonEditor_SaveRoom : Category
{
    public override CategoryID ID => CategoryID.DungeonEditor_SaveRoom;
    public override string Name => GetString("DungeonRoomEditor_SaveRoom");

    protected override void CreateItems()
    {
        // The prompt is given customRoomName itself, which Begin checks before saving. The action
        // at the end overrides only the prompt's text.
        CreateCategoryItem(new Action_PromptPlayerToEditCustomString(DungeonRoomEditor.customRoomName, "DungeonRoomEditor_RoomName",
            "DungeonRoomEditor_EditRoomName", "DungeonRoomEditor_RoomName", new Action_DungeonRoomEditor_NameRoom()), db.categoryItemGroup_roomEditor);
        // The callback is Begin, which checks the name and shows the alert; the writing itself
        // comes later, in ExecuteAction of the same class.
        CreateCategoryItem(new Action_DungeonRoomEditor(
            GetString("DungeonRoomEditor_Save"), GetString("DungeonRoomEditor_Sentence_SaveYourDungeonRoomToDisk"), "DungeonRoomEditor_Save",
            Action_DungeonRoomEditor_SaveRoom.Begin), db.categoryItemGroup_roomEditor);
    }
}

/// <summary>The name has been typed, and there is nothing more to do about it.</summary>
public sealed class Action_DungeonRoomEditor_NameRoom : Action
{
    public override string DescriptionForInputPrompt => GetString("DungeonRoomEditor_Sentence_EnterNameForDungeonRoom");
}

/// <summary>The rooms that were saved.</summary>
public sealed class Category_DungeonEditor_ExistingFilenames : Category
{
    public override CategoryID ID => CategoryID.DungeonEditor_ExistingFilenames;
    public override string Name => GetString("DungeonRoomEditor_Load");

    /// <summary>
    /// SavedRooms is read while the rows are made, so a page made earlier doesn't know of rooms
    /// saved since. Phase2 therefore marks it dirty before showing it.
    /// </summary>
    protected override void CreateItems()
    {
        foreach (var (name, path) in DungeonRoomPlan.SavedRooms)
        {
            // Plain comes before WrapAsGrey, so that it is given the bare path and not the grey
            // wrapping.
            string description = GetString("DungeonRoomEditor_RoomName") + ":\n\n" + UIText.Plain(name) + "\n\n"
                + UIText.Plain(path, int.MaxValue).WrapAsGrey();
            // The plain form of the name is only for show. Load gets the name just as SavedRooms
            // gave it, because the plan is looked up by it.
            CreateCategoryItem(
                new Action_DungeonRoomEditor(UIText.Plain(name), description, "DungeonRoomEditor_Load", () => Load(name)), db.categoryItemGroup_roomEditor);
        }
    }

    private static void Load(string name)
    {
        // The row may be older than the state of the disk, so a plan that can't be had is an
        // expected case. It ends here, before the name or the room in the editor has been changed.
        if (DungeonRoomPlan.Load(name) is not { } plan)
        {
            Alert.ShowSimpleAlert(GetString("DungeonRoomEditor_Load"), GetString("DungeonRoomEditor_Sentence_RoomIsGone"));
            return;
        }

        // The loaded name replaces the typed one, so that Begin finds a name when the room is
        // saved again.
        DungeonRoomEditor.customRoomName.SetStringAndTrimIfNeeded(name);
        dungeonRoomEditor.Build(plan);
        canvasMenu.SlideDownIfActive();
    }
}

/// <summary>One thing that the editor does, in a row.</summary>
public sealed class Action_DungeonRoomEditor(string title, string description, string stringID_confirm, Callback execute, StageAct? act = null) : Action
{
    public override string Title => title;
    public override string Description => description;
    /// <summary>
    /// Title and description arrive as finished text, but this one arrives as a string ID and is
    /// looked up at each read. Passing finished text here would be taken for an ID.
    /// </summary>
    public override string ConfirmText => GetString(stringID_confirm);
    /// <summary>
    /// The spawn rows bring their own act; for null, as in the rows for saving and loading, the one
    /// of the base class is used.
    /// </summary>
    public override StageAct ActOnStage => act ?? base.ActOnStage;
    public override void ExecuteAction() => execute();
}

/// <summary>Opens the editor, from the title alone.</summary>
public sealed class Action_DungeonRoomEditor_StartCreatingRoom : Action
{
    public override string Title => GetString("DungeonRoomEditor_DungeonEditor");
    public override string Description => GetString("DungeonRoomEditor_Sentence_CreateANewRoom");
    public override string ConfirmText => GetString("DungeonRoomEditor_LaunchEditor");
    public override bool DimConfirmButton => !DungeonRoomEditor.CanStart;
    public override void ExecuteAction() => DungeonRoomEditor.StartEditing();
}

public sealed class Action_DungeonRoomEditor_Leave : Action
{
    public override string ConfirmText => GetString("DungeonRoomEditor_Leave");
    public override void ExecuteAction() => db.gameState_returningToTitleScreen.AddToStack();
}

/// <summary>Writes the room, once everybody has read that it will, and tells what came of it.</summary>
public sealed class Action_DungeonRoomEditor_SaveRoom : Action
{
    /// <summary>
    /// Handed to the alerts of both saving and looking for rooms, so a change here alters both
    /// waits.
    /// </summary>
    internal const float Delay = 0.75f; // seconds

    /// <summary>
    /// First step of saving: nothing is written yet. The new instance handed to the alert is what
    /// later calls Save.
    /// </summary>
    public static void Begin()
    {
        // Checked before the alert with its game state is made, so that a missing name leaves no
        // saving state behind.
        if (DungeonRoomEditor.customRoomName.IsNullOrEmpty)
        {
            Alert.ShowSimpleAlert(GetString("COMMON_NameRequired"), GetString("DungeonRoomEditor_Sentence_EnterNameForDungeonRoom"));
            return;
        }

        new Alert(GetString("DungeonRoomEditor_SavingRoom"), GetString("DungeonRoomEditor_Sentence_SavingDungeonRoomToDisk"),
            new Action_DungeonRoomEditor_SaveRoom(), Delay)
        {
            // The state paired with the alert must be the one that ExecuteAction removes; change
            // both together.
            id = AlertID.DungeonRoomEditor,
            correspondingGameState = db.gameState_dungeonRoomEditor_savingToDisk,
        }.ShowAlert();
    }

    public override void ExecuteAction()
    {
        bool isSaved = dungeonRoomEditor.Save();
        // Done whether or not the room was saved, since a failed save would otherwise leave the
        // editor in its saving state. The result is only told afterwards.
        db.gameState_dungeonRoomEditor_savingToDisk.RemoveFromStack();
        new Alert(GetString("DungeonRoomEditor_SaveRoom"),
            GetString(isSaved ? "DungeonRoomEditor_Sentence_RoomIsSaved" : "DungeonRoomEditor_Sentence_RoomIsNotSaved"), Alert.GetAction_DismissAlert())
        {
            id = AlertID.DungeonRoomEditor,
            checkmarkPosition = isSaved ? CheckmarkPosition.Visible_Default : CheckmarkPosition.Hidden,
        }.ShowAlert();
    }
}

/// <summary>Looks for saved rooms, and lets one be chosen.</summary>
public sealed class Action_DungeonRoomEditor_RetrieveDungeonRoomFilenames : Action
{
    /// <summary>
    /// First step, built like Begin: the alert is shown with its state, and Phase2 goes on from
    /// there.
    /// </summary>
    public override void ExecuteAction() =>
        new Alert(GetString("DungeonRoomEditor_Loading"), GetString("DungeonRoomEditor_Sentence_LoadingDungeonRoomFiles"), new Phase2(),
            Action_DungeonRoomEditor_SaveRoom.Delay)
        {
            id = AlertID.DungeonRoomEditor,
            correspondingGameState = db.gameState_dungeonRoomEditor_retrievingDungeonRoomFilenames,
        }.ShowAlert();

    private sealed class Phase2 : Action
    {
        public override void ExecuteAction()
        {
            // Removed before the rooms are counted, so that both ways out of this method leave the
            // state behind.
            db.gameState_dungeonRoomEditor_retrievingDungeonRoomFilenames.RemoveFromStack();
            if (!DungeonRoomPlan.SavedRooms.Any())
            {
                new Alert(GetString("DungeonRoomEditor_Load"), GetString("DungeonRoomEditor_Sentence_NoRooms"), Alert.GetAction_DismissAlert())
                {
                    id = AlertID.DungeonRoomEditor,
                }.ShowAlert();
                return;
            }

            // Here no further alert follows, so the loading alert is dismissed by running the
            // dismiss action directly, before the page appears.
            Alert.GetAction_DismissAlert().ExecuteAction();
            var page = game.GetCategory(CategoryID.DungeonEditor_ExistingFilenames)!;
            // Must come before ShowPageTo, or the page could appear with the rows of an earlier
            // visit.
            page.isDirty = true;
            canvasMenu.ShowPageTo(game.SystemPlayer!, page, db.gameState_usingMainMenu);
        }
    }
}
