namespace Cindervale;

/// <summary>
/// In the upper right corner, in small letters: where one is, and which rules hold there. It is gone while foes are near, and while anybody, a blade or a way out is behind it.
/// But foes may wait there for long: at the beginning of a room, and whenever a fight pauses, its rules stay until they have been read.
/// On a couch it stands on the shelf, beside the last display, and hides nothing; many rules are shared by both its ends, or nobody could read them from there.
/// Whoever comes in has read it in large letters (<see cref="BigRoomName"/>).
/// </summary>
public sealed class RoomInfoPanel : CinderBehaviour
{
    private const float Margin = 18f, TopOfName = 27f, FirstRow = 50f, RowHeight = 22f, Gap = 5f; // canvas units
    private const float TopOfNameOnShelf = 13f, FirstRowOnShelf = 24f, RowHeightOnShelf = 17f, BelowRulesOnShelf = 9f; // likewise: there is less room
    private const float BesideCounters = 160f; // they may be longer than the health
    private const int NameSize = 17;
    private const float LargestOnShelf = 1.3f; // one sits further away
    private const float SizeInCorner = 1.15f; // of the displays
    private const int RulesAtOneEnd = 2;
    private const float SecondsToRead = 3f;

    private static readonly Color blue = Color.Hex("#8fc8ff"), orange = Color.Hex("#ff9b2f"), yellow = Color.Hex("#ffe14a"), red = Color.Hex("#ff6a5a"),
        green = Color.Hex("#9be15a");

    private readonly List<RoomInfoPanelDiv> divs = [];
    private bool isWithheld, isOnShelf;
    private int currentDivs;
    private float end, endOnLeft, widest;
    private UIRect corner = null!, left = null!;
    private UIGroup group = null!, groupOnLeft = null!;
    private UIText text_roomName = null!, text_left = null!;
    private Look seen;
    private readonly Retreat retreat = new(seconds: 1f);
    private float untilRead; // seconds
    private bool hasFought;

    /// <summary>What it tells of; anything else lets it be written anew.</summary>
    private readonly record struct Look(
        DungeonRoomStruct? Room, int Modifiers, GameModeID Mode, DifficultyID Difficulty, byte Rescued, byte Slain, Language? Language, float RoomForName);

    /// <summary>Where it ends, from the upper edge: news begin there, also while a scene hides it for a moment.</summary>
    public float Bottom => game.PlayerIsRompingThroughDungeon && !isOnShelf ? end * corner.Object.LocalScale.Y : 0f;

    /// <summary>News have its place.</summary>
    public bool IsAway => corner.Object.Active && isWithheld && group.Alpha == 0f && game.bigRoomName.Alpha == 0f && HasRoomForNews;

    /// <summary>They will, once the name has been read and has faded.</summary>
    public bool IsStillLeaving => corner.Object.Active && LeavesToNews && !IsAway;

    private bool LeavesToNews => game.notificationSystem.TakesPlaceOfRoomName && HasRoomForNews;
    private bool HasRoomForNews => RoomForName > NotificationDiv.Width + BesideCounters;

    /// <summary>How much of the upper edge it takes, from the right.</summary>
    public float Width => corner.Object.Active && !isOnShelf ? WidthOfWords * corner.Object.LocalScale.X : 0f;

    private float WidthOfWords => widest + Margin;

    /// <summary>In pixels: other words have no business there.</summary>
    public Box PixelBox
    {
        get
        {
            var (canvas, covered) = (game.canvas_room.Rect, Covered);
            return corner.Object.Active ? new Box(canvas.ToPixel(covered.Min), canvas.ToPixel(covered.Max)) : default;
        }
    }

    /// <summary>Beside the health of the hero, or beside the last display.</summary>
    private float RoomForName => isOnShelf ? Shelf.Width / PixelsPerUnit / LargestOnShelf - Margin
        : (game.canvas_room.Rect.Width / game.hud_singleplayer.ScaleForScreen - game.hud_singleplayer.EndOfHealth) / SizeInCorner - 2f * Margin;

    /// <summary>What is free there, in pixels.</summary>
    private static Box Shelf => LastDisplay?.FreePixelsBeside ?? default;

    private static HUD_Singleplayer? LastDisplay => game.IsCouchCoop ? game.activeHumanPlayers[^1].hud as HUD_Singleplayer : null;
    private static bool IsTaken(bool onTheLeft) =>
        game.notificationSystem.IsOnShelf(onTheLeft) || game.activeHumanPlayers[onTheLeft ? 0 : ^1].hud is HUD_Singleplayer { ReadsOnShelf: true };
    private static float PixelsPerUnit => game.canvas_room.Rect.PixelBox.Width / game.canvas_room.Rect.Width;

    public override void OnCreated()
    {
        corner = UIRect.Make("corner", game.canvas_room.Rect, active: false).Place(Vector2.One, Vector2.Zero, Vector2.Zero);
        group = corner.Object.Add<UIGroup>();
        text_roomName = Widgets.Heading("room", corner, NameSize, UIAlign.MiddleRight, Widgets.Ember);
        text_roomName.Rect.Place(Vector2.One, new Vector2(-Margin, 0f), new Vector2(700f, 2f * TopOfName));
        left = UIRect.Make("left", game.canvas_room.Rect, active: false).Place(Vector2.UnitY, Vector2.Zero, Vector2.Zero);
        groupOnLeft = left.Object.Add<UIGroup>();
        text_left = Widgets.Heading("room", left, NameSize, UIAlign.MiddleLeft, Widgets.Ember);
        text_left.Rect.Place(Vector2.UnitY, new Vector2(Margin, 0f), new Vector2(700f, 2f * TopOfNameOnShelf));
    }

    public override void Late()
    {
        var (run, room) = (game.currentGameStruct, game.dungeonRoom.CurrentDungeonRoomStruct);
        bool isShown = room is { RoomProfile: not null } && game.PlayerIsRompingThroughDungeon && game.activeHumanPlayers.Count > 0
            && game.activeHumanPlayers[0].hud is HUD_Singleplayer { IsShown: true };
        if (corner.Object.Active != isShown)
            corner.Object.Active = left.Object.Active = isShown;
        if (!isShown)
            return;
        PlaceCorner();
        CountReading();
        isWithheld = LeavesToNews || isOnShelf && IsTaken(onTheLeft: false) || !run.AnyPlayerCreatureStands // nobody asks where he has died
            || !isOnShelf && game.nameOfFallen.Enabled // in the same place
            || game.achievementBannerCanvas.Right > Banner.WidthOfScreen / 2f - Width;
        bool isInWay = retreat.IsCalledFor(!isOnShelf && (game.fightWatch.IsOnOrNear || HidesSomething || game.creatureNameCanvas.AnyIsIn(PixelBox)));
        bool isRead = !isWithheld && (!isInWay || !HudGround.SomebodyFights);
        group.Alpha = game.bigRoomName.Alpha > 0f ? 0f : HudGround.StepBack(group.Alpha, isRead ? 1f : 0f);
        groupOnLeft.Alpha = game.bigRoomName.Alpha > 0f ? 0f
            : HudGround.StepBack(groupOnLeft.Alpha, isOnShelf && run.AnyPlayerCreatureStands && !IsTaken(onTheLeft: true) ? 1f : 0f);
        var now = new Look(
            room, room!.roomModifierIDs.Count, run.gameModeID, run.difficultyID, run.TotalKittensRescued, run.totalKittensSlain, Language.Current, RoomForName);
        if (now == seen)
            return;
        if (now.Room != seen.Room)
            untilRead = SecondsToRead;
        seen = now;
        SetForRoomStruct(room, run);
    }

    private bool HidesSomething => untilRead > 0f
        ? HidesFighter(text_roomName) || divs.Exists(static row => row.Object.Active && HidesFighter(row.text_visible))
        : Hides(text_roomName) || divs.Exists(static row => row.Object.Active && Hides(row.text_visible));

    private static bool HidesFighter(UIText words) => HudGround.FighterIsBehind(words.Rect, GivesWay.LettersOf(words));
    private static bool Hides(UIText words) => HudGround.SomebodyIsBehind(words) || HudGround.GoalIsBehind(words) || HudGround.BladeIsBehind(words);

    private void CountReading()
    {
        if (hasFought && !game.fightWatch.IsOn)
            untilRead = SecondsToRead;
        hasFought = game.fightWatch.IsOn;
        if (currentDivs == 0)
            untilRead = 0f;
        else if (group.Alpha == 1f || game.bigRoomName.TellsRules)
            untilRead -= Clock.Delta;
    }

    private void PlaceCorner()
    {
        var shelf = Shelf;
        isOnShelf = shelf.Width > 0f;
        float scale = game.hud_singleplayer.ScaleForScreen;
        var room = shelf.Size / PixelsPerUnit;
        if (isOnShelf && end > 0f)
            scale = MathF.Min(scale * LargestOnShelf, MathF.Min(room.Y / (MathF.Max(end, endOnLeft) + BelowRulesOnShelf), room.X / WidthOfWords));
        else if (!isOnShelf)
            scale *= SizeInCorner;
        corner.Object.LocalScale = left.Object.LocalScale = new Vector2(scale);
        corner.AnchoredPosition = left.AnchoredPosition = isOnShelf ? new Vector2(0f, room.Y - game.canvas_room.Rect.Height) : Vector2.Zero;
    }

    /// <summary>Part of the screen.</summary>
    private Box Covered
    {
        get
        {
            if (isOnShelf)
            {
                var (shelf, screen) = (Shelf, game.canvas_room.Rect.PixelBox);
                return new Box((shelf.Min - screen.Min) / screen.Size, (shelf.Max - screen.Min) / screen.Size);
            }

            var part = new Vector2(WidthOfWords, end) * corner.Object.LocalScale.Y / game.canvas_room.Rect.Size;
            return new Box(Vector2.One - part, Vector2.One);
        }
    }

    private void SetForRoomStruct(DungeonRoomStruct room, GameStruct run)
    {
        var (name, place) = room.GetNameAndPlace(run);
        int onLeft = isOnShelf && place != null && room.roomModifierIDs.Count > RulesAtOneEnd ? (room.roomModifierIDs.Count + 1) / 2 : 0;
        text_roomName.WriteToFit((onLeft > 0 ? place! : room.GetLocalisedRoomName(run)).InCapitals(), NameSize, RoomForName);
        text_roomName.Rect.Height = 2f * (isOnShelf ? TopOfNameOnShelf : TopOfName);
        text_left.WriteToFit(onLeft > 0 ? name.InCapitals() : "", NameSize, RoomForName);
        (currentDivs, end, endOnLeft) = (0, isOnShelf ? FirstRowOnShelf : FirstRow, FirstRowOnShelf);
        widest = MathF.Max(text_roomName.PreferredWidth, text_left.PreferredWidth);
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

        if (above > 0 && !isOnShelf)
            end += Gap; // what belongs to the room stands apart
        foreach (var modifierID in room.roomModifierIDs)
        {
            if (RoomModifier.Get(modifierID) is { } modifier)
                CreateNewDiv(modifier.Name, blue, isOnLeft: onLeft-- > 0);
        }

        for (int i = currentDivs; i < divs.Count; i++)
            divs[i].Object.Active = false;
    }

    private void CreateNewDiv(string text, Color color, bool isOnLeft = false)
    {
        if (currentDivs == divs.Count)
            divs.Add(RoomInfoPanelDiv.Make(corner));
        var div = divs[currentDivs++];
        ref float place = ref isOnLeft ? ref endOnLeft : ref end;
        div.HangOn(isOnLeft ? left : corner, isOnLeft ? new Vector2(Margin, -place) : new Vector2(-Margin, -place), isOnLeft);
        widest = MathF.Max(widest, div.SetText(text, color));
        place += isOnShelf ? RowHeightOnShelf : RowHeight;
    }
}

/// <summary>A rule, with its bullet at the edge of the screen.</summary>
public sealed class RoomInfoPanelDiv : CinderBehaviour
{
    private const float BesideBullet = 15f; // canvas units

    public UIText text_visible = null!;
    private UIImage bullet = null!;

    public static RoomInfoPanelDiv Make(UIRect corner)
    {
        var row = Widgets.Group("rule", corner, Vector2.One, Vector2.Zero, new Vector2(600f, 22f));
        var text = Widgets.Label("text", row, 15, UIAlign.MiddleRight);
        (text.Font, text.Outline, text.Wraps) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2f), false);
        var bullet = Widgets.Image("bullet", row, "ui/bullet");
        bullet.Rect.Place(new Vector2(1f, 0.5f), Vector2.Zero, new Vector2(10f));
        return row.Object.Add(new RoomInfoPanelDiv { text_visible = text, bullet = bullet });
    }

    /// <param name="end">Of the screen, or of the shelf.</param>
    /// <param name="place">From its corner.</param>
    public void HangOn(UIRect end, Vector2 place, bool isOnLeft)
    {
        var (row, side) = (Object.Get<UIRect>()!, isOnLeft ? 0f : 1f);
        Object.SetParent(end.Object, keepWorldPlacement: false);
        row.Place(new Vector2(side, 1f), place, row.Size);
        text_visible.Align = isOnLeft ? UIAlign.MiddleLeft : UIAlign.MiddleRight;
        text_visible.Rect.Stretch(isOnLeft ? new UIEdges(BesideBullet, 0f, 0f, 0f) : new UIEdges(0f, BesideBullet, 0f, 0f));
        bullet.Rect.Place(new Vector2(side, 0.5f), Vector2.Zero, bullet.Rect.Size);
    }

    /// <returns>How wide it is.</returns>
    public float SetText(string text, Color color)
    {
        Object.Active = true;
        (text_visible.Text, text_visible.Tint, bullet.Tint) = (text, color, color);
        return text_visible.PreferredWidth + BesideBullet;
    }
}
