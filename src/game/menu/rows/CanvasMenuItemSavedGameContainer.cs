/*
 * Draws a saved run in three parts: a window with the room, the name with portraits below it, and
 * a table of facts at the right end. Make builds everything once, with fixed places inside a row
 * of MenuItemHeight. SetLabelsAndValues then fills it for one run, through ShowRoom, ShowPortraits
 * and ValueOf, and must overwrite or hide what an earlier run left, also when the run is null.
 * ShowAsSelected changes only tints and can be called apart from that.
 */
namespace Cindervale;

/// <summary>What a row tells about a saved run: a look into the room where it rests, who plays, and the facts.</summary>
public sealed class CanvasMenuItemSavedGameContainer : CinderBehaviour
{
    public const float MenuItemHeight = 130f;
    private const string DoubleDash = "--";
    private const int TotalPortraits = 4;

    private static readonly Color muted = Color.Hex("#a48fbb");
    private static readonly Color legendOfChosen = Color.Hex("#d9bfd6"), resting = new(0.75f, 0.75f, 0.75f), lightColor = Color.Hex("#ff8a3a");
    private static readonly Color warning = Color.Hex("#ff7a6a"); // red that can be read on crimson
    private static readonly Vector2 windowSize = new(150f, 112f);

    /// <summary>
    /// The index ties each label to its case in ValueOf. A new label needs a case there, since any
    /// index above 4 falls through to the difficulty, and it needs height in the row as well.
    /// </summary>
    private static readonly string[] labels =
        ["COMMON_Created", "COMMON_Saved", "COMMON_Duration", "Version_Version", "Ruleset_Ruleset", "DifficultyMode_Difficulty"];

    /// <summary>
    /// Filled in pairs by BuildWindow: 0 and 1 are the wall, 2 and 3 the floor, 4 and 5 what lies
    /// on it. ShowRoom relies on this order.
    /// </summary>
    private readonly List<UIImage> stones = [];
    private readonly UIImage[] portraits = new UIImage[TotalPortraits];
    private readonly UIText[] text_labels = new UIText[labels.Length];
    private readonly UIText[] text_values = new UIText[labels.Length];
    private UIText text_room = null!, text_roomNumber = null!, text_roomName = null!, text_gameSetupMode = null!;
    private UIImage houseIcon = null!, light = null!;

    /// <summary>Runs when the row is chosen.</summary>
    public AnchoredPositionLerper roomNumberPositionLerper = null!;

    #region Building

    /// <summary>Fills a row that is at least 700 units wide.</summary>
    public static CanvasMenuItemSavedGameContainer Make(UIRect row)
    {
        var whole = UIRect.Make("saved run", row).Stretch();
        var container = new CanvasMenuItemSavedGameContainer();
        container.BuildWindow(whole);
        container.text_roomName = Words("name", whole, 180f, 14f, 290f, 20, UIFont.Bold);
        container.text_gameSetupMode = Words("mode", whole, 180f, 39f, 290f, 12, UIFont.Bold, muted);
        for (int i = 0; i < TotalPortraits; i++)
        {
            var slot = At("player", whole, 178f + 56f * i, 67f, new Vector2(52f));
            container.portraits[i] = Widgets.Image("portrait", slot, null);
            container.portraits[i].Rect.Stretch(new UIEdges(5f));
            Widgets.Image("frame", slot, "ui/portrait_frame");
        }

        // Hangs from the upper right corner. RoomForName sets aside 250 for these 240 units, so
        // widen both together.
        var facts = Widgets.Group("facts", whole, Vector2.One, Vector2.Zero, new Vector2(240f, MenuItemHeight));
        for (int i = 0; i < labels.Length; i++)
        {
            // The sixth line starts at 8 + 18 * 5 = 98 and is 24 high, so it ends at 122, within
            // the 130 of the row.
            container.text_labels[i] = Words("label", facts, 0f, 8f + 18f * i, 84f, 13, UIFont.Regular, muted);
            container.text_values[i] = Words("value", facts, 88f, 8f + 18f * i, 146f, 13, UIFont.Bold, Widgets.Lilac);
        }

        return whole.Object.Add(container);
    }

    private void BuildWindow(UIRect whole)
    {
        const float Tile = 100f;
        var window = At("room", whole, 9f, 9f, windowSize);
        window.Object.Add(new UIMask());
        // Distances from the top of the window down. What lies on the floor comes last because it
        // overlaps the wall and the floor and has to be drawn over them.
        foreach (float y in (ReadOnlySpan<float>)[-10f, 92f, 86f]) // wall, floor, what lies on it
        {
            for (int i = 0; i < 2; i++)
            {
                var stone = Widgets.Image("stone", window, null);
                // Two tiles start at -25 and 75 and so reach from -25 to 175, past both sides of
                // the window, which is 150 wide; its mask cuts them off.
                stone.Rect.Place(new Vector2(0f, 1f), new Vector2(-25f + Tile * i, -y), new Vector2(Tile));
                stones.Add(stone);
            }
        }

        light = Widgets.Image("light", window, "fx/glow", lightColor);
        light.Rect.Place(new Vector2(0.5f), new Vector2(0f, 10f), new Vector2(200f, 190f));
        text_room = Widgets.Label("word", window, 12);
        (text_room.Font, text_room.Outline) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2f));
        text_room.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -8f), new Vector2(windowSize.X, 24f));
        text_roomNumber = Widgets.Heading("number", window, 42);
        text_roomNumber.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -32f), new Vector2(windowSize.X, 46f));
        // Ends at 0, where the number was placed above, so that it rests in the middle after the
        // slide.
        roomNumberPositionLerper = text_roomNumber.Object.Add(new AnchoredPositionLerper { rectTransform = text_roomNumber.Rect, xA = -14f, xB = 0f });
        roomNumberPositionLerper.timer.useUnscaledTime = true;
        houseIcon = Widgets.Image("home", window, "prop/door_frame");
        houseIcon.KeepsAspect = true;
        houseIcon.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -30f), new Vector2(56f));
    }

    /// <summary>
    /// Takes y as a distance downwards and turns it round, since positions grow upwards: 67 becomes
    /// -67.
    /// </summary>
    private static UIRect At(string name, UIRect parent, float x, float y, Vector2 size) =>
        Widgets.Group(name, parent, new Vector2(0f, 1f), new Vector2(x, -y), size);

    private static UIText Words(string name, UIRect parent, float x, float y, float width, int size, UIFont font, Color? tint = null)
    {
        var text = Widgets.Label(name, parent, size, UIAlign.MiddleLeft, tint);
        (text.Font, text.Wraps) = (font, false);
        // The box is 11 units higher than the size of the letters: 24 for size 13, 31 for size 20.
        text.Rect.Place(new Vector2(0f, 1f), new Vector2(x, -y), new Vector2(width, size + 11f));
        return text;
    }

    #endregion

    /// <param name="run">Null if its file cannot be read.</param>
    /// <param name="remark">In place of who played.</param>
    public void SetLabelsAndValues(GameStruct? run, string? remark = null)
    {
        ShowRoom(run);
        // Only an online run has a name of its own to show; the others go by their mode, and an
        // unreadable file by a message.
        text_roomName.WriteToFit(run == null ? GetString("FileSystem_DamagedRun")
            : run.gameSetupMode == GameSetupMode.NetworkCoop ? UIText.Plain(run.gameName) : run.gameMode.Name, 20, RoomForName);
        // A remark wins over the mode, even without a run. With neither, no case matches and the
        // line is empty.
        text_gameSetupMode.Text = (remark ?? run?.gameSetupMode switch
        {
            GameSetupMode.Singleplayer => GetString("Play_Singleplayer"),
            GameSetupMode.CouchCoop => GetString("Play_CouchCoop"),
            GameSetupMode.NetworkCoop => GetString("Play_OnlineCoop"),
            _ => "",
        }).InCapitals();
        ShowPortraits(run);
        for (int i = 0; i < labels.Length; i++)
        {
            // Empty words are written for a null run too, or the facts of the run shown before
            // would remain.
            text_labels[i].WriteToFit(run == null ? "" : GetString(labels[i]) + Language.Current.colon, 13, text_labels[i].Rect.Width);
            // Dashes stand for a save time equal to the time of creation and for less than a
            // second of play. A version that is unknown or not compatible is written in the
            // warning colour.
            text_values[i].WriteToFit(run == null ? "" : ValueOf(run, i), 13, text_values[i].Rect.Width);
        }
    }

    /// <summary>Up to the facts, which stand at the other end.</summary>
    private float RoomForName => Object.Get<UIRect>()!.Width - 180f - 250f;

    /// <summary>The chosen one is lit.</summary>
    internal void ShowAsSelected(bool isSelected)
    {
        text_roomNumber.Tint = isSelected ? Widgets.Ember : Widgets.Cream;
        // Has to be set before the labels, which copy it.
        text_gameSetupMode.Tint = isSelected ? legendOfChosen : muted;
        foreach (var label in text_labels)
            label.Tint = text_gameSetupMode.Tint;
        foreach (var stone in stones)
            stone.Tint = isSelected ? Color.White : resting;
        foreach (var portrait in portraits)
            portrait.Tint = isSelected ? Color.White : resting;
        light.Tint = lightColor.WithAlpha(isSelected ? 0.4f : 0.14f);
    }

    /// <summary>In the order of the labels.</summary>
    private static string ValueOf(GameStruct run, int label) => label switch
    {
        0 => DateOf(run.timestamp_created),
        1 => run.timestamp_lastSaved == run.timestamp_created ? DoubleDash : DateOf(run.timestamp_lastSaved),
        2 => run.TotalSecondsPlayed < 1f ? DoubleDash : run.TotalSecondsPlayed.ToHoursMinutesSeconds(),
        3 => run.VersionString == "0.0.0" ? GetString("COMMON_Unknown").WrapWithColor(warning)
            : run.IsCompatibleWithVersion(app.version.versionStruct) ? run.VersionString : run.VersionString.WrapWithColor(warning),
        4 => run.Ruleset.Name,
        _ => run.difficultyMode.Name,
    };

    /// <summary>
    /// The timestamp is in seconds since the beginning of 1970.
    /// </summary>
    private static string DateOf(int timestamp) => Language.Current.GetDateStringForGameStruct(App.UnixTimestampToDateTime(timestamp));

    private void ShowRoom(GameStruct? run)
    {
        // The default skin serves for a null run as well as for one whose current room or skin is
        // missing, so the window is not left without a picture.
        var skin = run?.CurrentDungeonRoomStruct?.GetSkin(run) ?? DungeonRoomSkin.Default;
        (string Name, bool KeepsHeight)[] pictures =
            [($"tile/wall_{skin.tileSet}_a", true), ($"tile/block_{skin.tileSet}_a", true), (skin.lip, false)];
        // Halving the index gives the pair: 0 and 1 take the wall, 2 and 3 the block, 4 and 5 the
        // lip. The first two are kept square; the lip keeps the shape of its picture, so one of 64
        // by 16 on a width of 100 is 25 high.
        for (int i = 0; i < stones.Count; i++)
        {
            var picture = skin.GetPicture(pictures[i / 2].Name);
            stones[i].Picture = picture;
            stones[i].Rect.Height = pictures[i / 2].KeepsHeight ? stones[i].Rect.Width : stones[i].Rect.Width * picture.Frame.Size.Y / picture.Frame.Size.X;
        }

        // Zero means either no run or a run that has reached no room yet. Both hide the number,
        // but only the second shows the house; a null run shows neither.
        int room = run?.highestRoomNumberReached ?? 0;
        text_room.WriteToFit(run == null ? "" : GetString("COMMON_Room").InCapitals(), 12, windowSize.X - 12f);
        text_roomNumber.Object.Active = room != 0;
        text_roomNumber.Text = $"{room}";
        houseIcon.Object.Active = run != null && room == 0;
    }

    private void ShowPortraits(GameStruct? run)
    {
        const float Distance = 56f, Gap = 4f;
        var players = run?.netIDDatabase.playerStructs;
        // Without a run the count is 0 and all slots are hidden; of more than four players only
        // the first four are shown.
        int count = Math.Min(players?.Count ?? 0, TotalPortraits);
        // Portraits stand 56 apart unless the room is too small. A width of 700 leaves 270, or
        // 67.5 for each of four, so 56 holds; a width of 620 would leave 190, so they would stand
        // 47.5 apart and be 43.5 wide. The lower bound of 1 avoids a division by zero.
        float step = MathF.Min(Distance, RoomForName / Math.Max(1, count));
        for (int i = 0; i < TotalPortraits; i++)
        {
            // The slot made in Make holds the portrait and its frame, so both are hidden and
            // resized together.
            var slot = portraits[i].Rect.Object.Parent!;
            slot.Active = i < count;
            if (i >= count)
                continue;
            slot.Get<UIRect>()!.Place(new Vector2(0f, 1f), new Vector2(178f + step * i, -67f), new Vector2(step - Gap));
            if (players!.At(i).Value.CreatureStruct is { } hero)
                portraits[i].Picture = CreatureBodyProfile.Get(hero.creatureBodyID)?.squarePortrait;
            else
                Log.Warn("WARNING: CanvasMenuItemSavedGameContainer.SetLabelsAndValues: creatureStruct is null");
        }
    }
}
