/*
 * Lists the name of the room and, below it, rows for mode, difficulty, progress and modifiers.
 * Late decides in each frame whether the corner is shown, and compares a Look of the present state
 * with the last one; only a difference leads to SetForRoomStruct. That fills rows from the top
 * through CreateNewDiv, which reuses RoomInfoPanelDiv objects and makes a new one only when they
 * run out. Whatever SetForRoomStruct depends on therefore has to be part of Look, or a change of
 * it won't be seen.
 */
namespace Cindervale;

/// <summary>In the upper right corner: where one is, and which rules hold there.</summary>
public sealed class RoomInfoPanel : CinderBehaviour
{
    private const float Margin = 30f, Top = 36f, FirstRow = 106f, RowHeight = 36f, Gap = 10f; // canvas units
    private const int NameSize = 23;

    private static readonly Color blue = Color.Hex("#8fc8ff"), orange = Color.Hex("#ff9b2f"), yellow = Color.Hex("#ffe14a"), red = Color.Hex("#ff6a5a"),
        green = Color.Hex("#9be15a");

    /// <summary>
    /// Grows to the largest number of rows needed so far and never shrinks. The first currentDivs
    /// of them are in use, the rest are hidden.
    /// </summary>
    private readonly List<RoomInfoPanelDiv> divs = [];
    private int currentDivs;
    /// <summary>
    /// How far below the upper edge the next row goes, in canvas units.
    /// </summary>
    private float end;
    private UIRect corner = null!;
    private UIText text_roomName = null!;
    /// <summary>
    /// Kept while the corner is hidden, so the rows needn't be written again if nothing has changed
    /// when it returns.
    /// </summary>
    private Look seen;

    /// <summary>What it tells of; anything else lets it be written anew.</summary>
    private readonly record struct Look(
        DungeonRoomStruct? Room, int Modifiers, GameModeID Mode, DifficultyID Difficulty, byte Rescued, byte Slain, Language? Language, float RoomForName);

    /// <summary>Beside the health of the hero.</summary>
    private static float RoomForName =>
        (Banner.WidthOfScreen - game.hud_singleplayer.EndOfHealth * game.hud_singleplayer.ScaleForScreen) / Banner.ScaleForScreen - 2f * Margin;

    public override void OnCreated()
    {
        // A mere point in the upper right corner. Name, line and rows hang on it, so scaling it in
        // Late scales them all towards that corner.
        corner = UIRect.Make("corner", game.canvas_room.Rect, active: false).Place(Vector2.One, Vector2.Zero, Vector2.Zero);
        text_roomName = Widgets.Heading("room", corner, NameSize, UIAlign.MiddleRight, Widgets.Ember);
        text_roomName.Rect.Place(Vector2.One, new Vector2(-Margin, 20f - Top - 12f), new Vector2(700f, 40f));
        Widgets.Image("line", corner, "ui/divider").Rect.Place(Vector2.One, new Vector2(-Margin, -74f), new Vector2(300f, 24f));
    }

    public override void Late()
    {
        var (run, room) = (game.currentGameStruct, game.dungeonRoom.CurrentDungeonRoomStruct);
        // The first active player alone decides, by whether his display is shown.
        bool isShown = room is { RoomProfile: not null } && game.PlayerIsRompingThroughDungeon && game.activeHumanPlayers.Count > 0
            && game.activeHumanPlayers[0].hud is HUD_Singleplayer { IsShown: true };
        if (corner.Object.Active != isShown)
            corner.Object.Active = isShown;
        if (!isShown)
            return;
        corner.Object.LocalScale = new Vector2(Banner.ScaleForScreen);
        // RoomForName is included because the name is fitted to it: another size of screen or a
        // longer health bar has to fit it anew.
        var now = new Look(
            room, room!.roomModifierIDs.Count, run.gameModeID, run.difficultyID, run.TotalKittensRescued, run.totalKittensSlain, Language.Current, RoomForName);
        if (now == seen)
            return;
        seen = now;
        SetForRoomStruct(room, run);
    }

    private void SetForRoomStruct(DungeonRoomStruct room, GameStruct run)
    {
        text_roomName.WriteToFit(room.GetLocalisedRoomName(run).InCapitals(), NameSize, RoomForName);
        (currentDivs, end) = (0, FirstRow);
        var (mode, difficulty) = (run.gameMode, run.difficultyMode);
        // The home room names every mode, other rooms only those that differ from ClassicEndless.
        bool showMode = room.IsHomeRoom || mode.id != GameModeID.ClassicEndless;
        if (showMode)
            CreateNewDiv(mode.Name, mode.RoomInfoPanel_NameColor);
        // The difficulty goes first: in a cuddly run a kitten chamber gets no row of its own.
        if (difficulty.IsCuddly)
            CreateNewDiv(difficulty.Name, difficulty.titleColor);
        else if (room.isKittenChamber)
            CreateNewDiv(GetString("DungeonRoom_KittenChamber"), orange);
        if (mode.IsKittenCollectathon)
        {
            bool isComplete = run.TotalKittensRescued == GameMode_KittenCollectathon.TotalKittens;
            CreateNewDiv($"{GetString("COMMON_Rescued")}{Language.Current.ColonAndSpace}{run.TotalKittensRescued} / {GameMode_KittenCollectathon.TotalKittens}",
                isComplete ? green : yellow);
            // Nobody slain, no row.
            if (run.totalKittensSlain > 0)
                CreateNewDiv($"{GetString("YouHaveDied_DeadVariations_Slain")}{Language.Current.ColonAndSpace}{run.totalKittensSlain}", red);
        }

        // Only if a row for mode or difficulty stands above. With one such row the first modifier
        // is at 106 + 36 + 10 = 152 instead of 142.
        if ((showMode || difficulty.IsCuddly) && room.roomModifierIDs.Count > 0)
            end += Gap; // what belongs to the room stands apart
        foreach (var modifierID in room.roomModifierIDs)
        {
            // Unknown modifiers and those overruled in this room take no row and leave no hole.
            if (RoomModifier.Get(modifierID) is { } modifier && !modifier.IsOverruledIn(room))
                CreateNewDiv(modifier.Name, blue);
        }

        // Rows left from a fuller room are hidden and wait in the list for later use.
        for (int i = currentDivs; i < divs.Count; i++)
            divs[i].Object.Active = false;
    }

    /// <summary>
    /// Takes the next row, or makes one at the end of the list, and moves end down by RowHeight.
    /// SetForRoomStruct must have reset currentDivs and end before the first call.
    /// </summary>
    private void CreateNewDiv(string text, Color color)
    {
        if (currentDivs == divs.Count)
            divs.Add(RoomInfoPanelDiv.Make(corner));
        divs[currentDivs++].SetText(text, color, new Vector2(-Margin, -end));
        end += RowHeight;
    }
}

/// <summary>A rule, with its bullet at the edge of the screen.</summary>
public sealed class RoomInfoPanelDiv : CinderBehaviour
{
    private const float BesideBullet = 22f; // canvas units
    private const float WidthOfShadow = 1.7f, Fading = 0.3f; // of the words; of the shadow, at each end

    private UIText text_visible = null!;
    private UIImage bullet = null!, backgroundShadow = null!;

    public static RoomInfoPanelDiv Make(UIRect corner)
    {
        var row = Widgets.Group("rule", corner, Vector2.One, Vector2.Zero, new Vector2(600f, 36f));
        var shadow = Widgets.Image("shadow", row, "ui/streak", Widgets.Ink.WithAlpha(0.6f)); // whoever fights behind it
        var text = Widgets.Label("text", row, 20, UIAlign.MiddleRight);
        (text.Font, text.Outline, text.Wraps) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2.5f), false);
        // Keeps the words clear of the bullet, which sits at the right edge of the row.
        text.Rect.Stretch(new UIEdges(0f, BesideBullet, 0f, 0f));
        var bullet = Widgets.Image("bullet", row, "ui/bullet");
        bullet.Rect.Place(new Vector2(1f, 0.5f), Vector2.Zero, new Vector2(13f));
        return row.Object.Add(new RoomInfoPanelDiv { text_visible = text, bullet = bullet, backgroundShadow = shadow });
    }

    public void SetText(string text, Color color, Vector2 place)
    {
        // The row may have been hidden by an earlier room.
        Object.Active = true;
        Object.Get<UIRect>()!.AnchoredPosition = place;
        (text_visible.Text, text_visible.Tint, bullet.Tint) = (text, color, color);
        // Measured after the text is set. Words of 178 give (178 + 22) * 1.7 = 340. The shadow is
        // then pushed 0.3 * 340 = 102 beyond the right edge, so that its faded end lies outside
        // and 238 remain to the left.
        float width = (text_visible.PreferredWidth + BesideBullet) * WidthOfShadow;
        backgroundShadow.Rect.Place(new Vector2(1f, 0.5f), new Vector2(width * Fading, 0f), new Vector2(width, 36f));
    }
}
