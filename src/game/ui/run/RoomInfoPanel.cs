namespace Cindervale;

/// <summary>In the upper right corner, or below it if somebody stands there: where one is, and which rules hold there.</summary>
public sealed class RoomInfoPanel : CinderBehaviour
{
    private const float Margin = 30f, TopOfName = 28f, FirstRow = 106f, RowHeight = 36f, Gap = 10f; // canvas units
    private const float BesideCounters = 160f; // they may be longer than the health
    private const int NameSize = 23;
    private const float SecondsToRead = 3.5f; // from when the whole room is seen, even if foes wait at the entrance
    private const float Lower = 60f, Lowest = 0.9f; // canvas units, and part of the screen: rules are read where nobody stands
    private const float StaysAway = 2f; // seconds: who hops about there would let it blink
    private const float OverTraps = 0.85f; // of its light, while it is new: rules are read now or never

    private static readonly Color blue = Color.Hex("#8fc8ff"), orange = Color.Hex("#ff9b2f"), yellow = Color.Hex("#ffe14a"), red = Color.Hex("#ff6a5a"),
        green = Color.Hex("#9be15a");

    private readonly List<RoomInfoPanelDiv> divs = [];
    private bool isForPauses;
    private int currentDivs;
    private float end, widestRule;
    private float drop; // from the upper edge, while it is new; canvas units
    private UIRect corner = null!;
    private UIGroup group = null!, nameGroup = null!;
    private UIText text_roomName = null!;
    private Look seen;
    private readonly Timer readTimer = new(), awayTimer = new();

    /// <summary>What it tells of; anything else lets it be written anew.</summary>
    private readonly record struct Look(
        DungeonRoomStruct? Room, int Modifiers, GameModeID Mode, DifficultyID Difficulty, byte Rescued, byte Slain, Language? Language, float RoomForName);

    /// <summary>Where it ends, from the upper edge: news begin there, also while a scene hides it for a moment.</summary>
    public float Bottom => game.PlayerIsRompingThroughDungeon && drop == 0f ? end * corner.Object.LocalScale.Y : 0f;

    /// <summary>News have its place.</summary>
    public bool IsAway => corner.Object.Active && isForPauses && group.Alpha == 0f && game.bigRoomName.Alpha == 0f && HasRoomForNews;

    /// <summary>They will, once the name has been read and has faded.</summary>
    public bool IsStillLeaving => corner.Object.Active && LeavesToNews && !IsAway;

    private bool LeavesToNews => game.notificationSystem.TakesPlaceOfRoomName && HasRoomForNews;
    private bool HasRoomForNews => RoomForName > NotificationDiv.Width + BesideCounters;

    /// <summary>How much of the upper edge the name takes, from the right.</summary>
    public float WidthOfName => corner.Object.Active ? (text_roomName.PreferredWidth + Margin) * corner.Object.LocalScale.X : 0f;

    /// <summary>In pixels: other words have no business there.</summary>
    public Box PixelBox
    {
        get
        {
            var (canvas, covered) = (game.canvas_room.Rect, Covered);
            return corner.Object.Active ? new Box(canvas.ToPixel(covered.Min), canvas.ToPixel(covered.Max)) : default;
        }
    }

    /// <summary>Beside the health of the hero.</summary>
    private float RoomForName => game.canvas_room.Rect.Width / game.hud_singleplayer.ScaleForScreen - game.hud_singleplayer.EndOfHealth - 2f * Margin;

    public override void OnCreated()
    {
        corner = UIRect.Make("corner", game.canvas_room.Rect, active: false).Place(Vector2.One, Vector2.Zero, Vector2.Zero);
        group = corner.Object.Add<UIGroup>();
        var name = UIRect.Make("name", corner).Place(Vector2.One, Vector2.Zero, Vector2.Zero);
        nameGroup = name.Object.Add<UIGroup>();
        text_roomName = Widgets.Heading("room", name, NameSize, UIAlign.MiddleRight, Widgets.Ember);
        text_roomName.Rect.Place(Vector2.One, new Vector2(-Margin, -TopOfName), new Vector2(700f, 40f));
        GivesWay.AddTo(text_roomName.Rect, text_roomName, isLasting: true);
        var line = Widgets.Image("line", text_roomName.Rect, "ui/divider");
        line.Rect.Place(Vector2.One, new Vector2(0f, -46f), new Vector2(300f, 24f));
    }

    public override void Late()
    {
        var (run, room) = (game.currentGameStruct, game.dungeonRoom.CurrentDungeonRoomStruct);
        bool isShown = room is { RoomProfile: not null } && game.PlayerIsRompingThroughDungeon && game.activeHumanPlayers.Count > 0
            && game.activeHumanPlayers[0].hud is HUD_Singleplayer { IsShown: true };
        if (corner.Object.Active != isShown)
            corner.Object.Active = isShown;
        if (game.dungeonRoomTransitioner.IsActiveOrFading)
            readTimer.SetNewDuration(SecondsToRead);
        if (!isShown)
            return;
        corner.Object.LocalScale = new Vector2(game.hud_singleplayer.ScaleForScreen);
        bool isCovered = game.achievementBannerCanvas.Right > Banner.WidthOfScreen / 2f - WidthOfName;
        nameGroup.Alpha = HudGround.StepBack(nameGroup.Alpha, isCovered ? 0f : 1f);
        isForPauses = readTimer.IsDone && (HudGround.SomebodyFights && game.fightWatch.IsOn || LeavesToNews)
            || !run.AnyPlayerCreatureStands; // nobody asks where he has died
        if (group.Alpha == 0f)
            FindPlace();
        var (canvas, covered) = (game.canvas_room.Rect, Covered);
        if (HudGround.FighterIsBehind(canvas, covered) || HudGround.SomebodyIsBehind(canvas, covered) || readTimer.IsDone && HudGround.SomebodyFights && HudGround.AnythingIsBehind(canvas, covered))
            awayTimer.SetNewDuration(StaysAway); // faint words over somebody can't be read, and hide him all the same
        float wished = isForPauses || awayTimer.IsRunning ? 0f : HudGround.AnythingComesBehind(canvas, covered) ? OverTraps : 1f;
        group.Alpha = game.bigRoomName.Alpha > 0f ? 0f : HudGround.StepBack(group.Alpha, wished); // all of it is read there, and never twice
        var now = new Look(
            room, room!.roomModifierIDs.Count, run.gameModeID, run.difficultyID, run.TotalKittensRescued, run.totalKittensSlain, Language.Current, RoomForName);
        if (now == seen)
            return;
        seen = now;
        SetForRoomStruct(room, run);
    }

    /// <summary>Part of the screen.</summary>
    private Box Covered
    {
        get
        {
            var size = new Vector2(MathF.Max(text_roomName.PreferredWidth, widestRule) + Margin, end) * corner.Object.LocalScale.Y;
            var canvas = game.canvas_room.Rect.Size;
            var top = new Vector2(1f, 1f - drop / canvas.Y);
            return new Box(top - size / canvas, top);
        }
    }

    /// <summary>In its corner, or while it is new and somebody is there, further down at the same edge.</summary>
    private void FindPlace()
    {
        var canvas = game.canvas_room.Rect;
        float room = canvas.Height * Lowest - end * corner.Object.LocalScale.Y;
        for (drop = 0f; !readTimer.IsDone && HudGround.SomebodyIsBehind(canvas, Covered); drop += Lower)
        {
            if (drop + Lower <= room)
                continue;
            drop = 0f;
            break;
        }

        corner.AnchoredPosition = new Vector2(0f, -drop);
        if (drop > 0f)
            awayTimer.Reset(); // nobody is there
    }

    private void SetForRoomStruct(DungeonRoomStruct room, GameStruct run)
    {
        text_roomName.WriteToFit(room.GetLocalisedRoomName(run).InCapitals(), NameSize, RoomForName);
        (currentDivs, end, widestRule) = (0, FirstRow, 0f);
        var (mode, difficulty) = (run.gameMode, run.difficultyMode);
        if (room.IsHomeRoom || mode.id != GameModeID.ClassicEndless)
            CreateNewDiv(mode.Name, mode.RoomInfoPanel_NameColor);
        if (difficulty.IsCuddly)
            CreateNewDiv(difficulty.Name, difficulty.titleColor);
        else if (room.isKittenChamber)
            CreateNewDiv(GetString("DungeonRoom_KittenChamber"), orange);
        int above = currentDivs;
        if (mode.IsKittenCollectathon)
        {
            bool isComplete = run.TotalKittensRescued == GameMode_KittenCollectathon.TotalKittens;
            CreateNewDiv($"{GetString("COMMON_Rescued")}{Language.Current.ColonAndSpace}{run.TotalKittensRescued} / {GameMode_KittenCollectathon.TotalKittens}",
                isComplete ? green : yellow);
            if (run.totalKittensSlain > 0)
                CreateNewDiv($"{GetString("KittenCollectathon_KittensSlain")}{Language.Current.ColonAndSpace}{run.totalKittensSlain}", red);
        }

        if (above > 0)
            end += Gap; // what belongs to the room stands apart
        foreach (var modifierID in room.roomModifierIDs)
        {
            if (RoomModifier.Get(modifierID) is { } modifier)
                CreateNewDiv(modifier.Name, blue);
        }

        for (int i = currentDivs; i < divs.Count; i++)
            divs[i].Object.Active = false;
    }

    private void CreateNewDiv(string text, Color color)
    {
        if (currentDivs == divs.Count)
            divs.Add(RoomInfoPanelDiv.Make(text_roomName.Rect)); // without the name above them, nobody would know of what they are the rules
        widestRule = MathF.Max(widestRule, divs[currentDivs++].SetText(text, color, new Vector2(0f, TopOfName - end)));
        end += RowHeight;
    }
}

/// <summary>A rule, with its bullet at the edge of the screen.</summary>
public sealed class RoomInfoPanelDiv : CinderBehaviour
{
    private const float BesideBullet = 22f; // canvas units

    private UIText text_visible = null!;
    private UIImage bullet = null!;

    public static RoomInfoPanelDiv Make(UIRect corner)
    {
        var row = Widgets.Group("rule", corner, Vector2.One, Vector2.Zero, new Vector2(600f, 36f));
        var text = Widgets.Label("text", row, 20, UIAlign.MiddleRight);
        (text.Font, text.Outline, text.Wraps) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2.5f), false);
        text.Rect.Stretch(new UIEdges(0f, BesideBullet, 0f, 0f));
        var bullet = Widgets.Image("bullet", row, "ui/bullet");
        bullet.Rect.Place(new Vector2(1f, 0.5f), Vector2.Zero, new Vector2(13f));
        GivesWay.AddTo(row, text, isLasting: true);
        return row.Object.Add(new RoomInfoPanelDiv { text_visible = text, bullet = bullet });
    }

    /// <returns>How wide it is.</returns>
    public float SetText(string text, Color color, Vector2 place)
    {
        Object.Active = true;
        Object.Get<UIRect>()!.AnchoredPosition = place;
        (text_visible.Text, text_visible.Tint, bullet.Tint) = (text, color, color);
        return text_visible.PreferredWidth + BesideBullet;
    }
}
