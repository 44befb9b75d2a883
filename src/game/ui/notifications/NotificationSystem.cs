namespace Cindervale;

/// <summary>
/// The small messages at the side of the screen that need no answer. In menus the newest stands on top and pushes the others down. Whoever plays reads one at a
/// time, where it hides nothing that he looks for: on a couch beside his display.
/// </summary>
public sealed partial class NotificationSystem : CinderBehaviour, ITakesInput
{
    private const float Gap = 6f, BelowRules = 12f, FromSide = 22f, FromSideOfMenu = 6f, FromTop = 24f; // canvas units
    private const int Most = 30; // more than any screen has room for
    private const float BelowDescription = 0.7f; // of the screen: pages leave this part of their right side free
    private const int MostOverMenu = 2; // a third would lie on the words of the page
    private const float DismissDuration = 0.4f; // seconds
    private const float LeastDuration = 2f; // seconds, when others wait, foes are near, or the hero goes on
    private const float EnoughForAGlance = 1f;
    private const float StepsOn = 3f; // units
    private const int MostLines = 3; // of those that are told together
    private const float Step = 24f, UsualHeight = 90f, Air = 12f, AboveCorners = 130f; // canvas units

    public static readonly NotificationColorProfile colorProfile_default = Profile("#b9a88c");
    public static readonly NotificationColorProfile colorProfile_green = Profile("#7bc558");
    public static readonly NotificationColorProfile colorProfile_red = Profile("#f0374a");
    public static readonly NotificationColorProfile colorProfile_gold = Profile("#ffc145");
    public static readonly NotificationColorProfile colorProfile_grey = Profile("#8f8798");
    public static readonly NotificationColorProfile colorProfile_purpleCurse = Profile("#b06cf0");

    private readonly List<NotificationDiv> currentDivs = []; // newest first
    private readonly Stack<NotificationDiv> availableDivs = [];
    private readonly List<Notification> waiting = []; // newest last
    private float placeInRoom;
    private Vector2 readFrom; // where the hero was
    private bool hidesComparison;
    private UICanvas canvas = null!;
    private UIRect stack = null!;

    /// <summary>
    /// Where the name of the room was. If there is no room for that beside the display, below the counters and the rules of the room; on small screens also below
    /// its name.
    /// </summary>
    private static float Top => game.roomInfoPanel.IsAway ? -FromTop : MathF.Min(
        game.IsCouchCoop ? 0f : Banner.WidthOfScreen < Banner.NarrowScreen ? -264f : -190f, -game.roomInfoPanel.Bottom - BelowRules);

    /// <summary>Further down news would lie over the way: the name of the room goes, and stays away until they have been read.</summary>
    public bool TakesPlaceOfRoomName => Enabled && !game.IsCouchCoop;

    /// <summary>On the shelf of a couch, where the name of the room stands otherwise. On the left the first player reads his.</summary>
    public bool IsOnShelf(bool onTheLeft) => Enabled && currentDivs.Count > 0 && onTheLeft == (currentDivs[0].Player == game.activeHumanPlayers[0]);

    private static NotificationColorProfile Profile(string color) =>
        new(Color.Blend(Color.Hex(color), Color.White, 0.35f), Color.Blend(Color.Hex(color), Widgets.Ink, 0.45f),
            Color.Blend(Color.Hex(color), Widgets.Ink, 0.65f), Color.Hex(color));

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Notifications, active: false);
        stack = Widgets.Group("stack", canvas.Rect, Vector2.One, Vector2.Zero, Vector2.Zero);
        game.SetInputTaker(InputOrder.Notifications, this);
        Enabled = false;
    }

    /// <summary>Tells that somebody has got an item: which one, and on a couch also who.</summary>
    public static void NotifyOfItem(string title, InventoryItemStruct item, Player? owner)
    {
        string who = game.IsCouchCoop && owner?.playerStruct is { } player ? UIText.Plain(player.name) + StringConsts.NewLine : "";
        Log.Info($"Notification: {title}: {item.Name}");
        game.notificationSystem.DisplayNotification(
            new Notification(item.NotificationSprite, title, who + item.NameWithColorTag, colorProfile_green, FloatConsts.NotificationDuration_Normal, owner, item,
                canvasMenu.UntilPageIsLeft() ?? (() => owner != null && canvasMenu.ShowsInInventoryOf(owner, item))));
    }

    /// <summary>Title and text are already in the player's language.</summary>
    public static void CreateNotification(
        Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration = FloatConsts.NotificationDuration_Normal,
        Player? player = null, Func<bool>? isOver = null)
    {
        Log.Info($"Notification: {title}: {description}");
        game.notificationSystem.DisplayNotification(new Notification(sprite, title, description, colorProfile, duration, player, isOver: isOver));
    }

    private static bool IsOverRoom => game.PlayerIsRompingThroughDungeon && !canvasMenu.IsVisibleAtAll && !game.youHaveDied.CoversScreen;

    public void DisplayNotification(Notification notification)
    {
        notification = notification with { IsOfRoom = IsOverRoom };
        canvas.Object.Active = Enabled = true;
        if (waiting.Count > 0 && waiting[^1] is var last && last.title == notification.title && last.player == notification.player && notification.item == null
            && LinesOf(last) + LinesOf(notification) <= MostLines)
        {
            waiting[^1] = notification with { description = last.description + StringConsts.NewLine + notification.description };
        }
        else
        {
            waiting.Add(notification);
        }

        Frame();
    }

    private static int LinesOf(Notification notification) => notification.description.Count('\n') + 1;

    private void Show(Notification notification)
    {
        if (currentDivs.Count == Most)
        {
            availableDivs.Push(currentDivs[^1]);
            currentDivs.RemoveAt(Most - 1);
        }

        var div = availableDivs.Count > 0 ? availableDivs.Pop() : NotificationDiv.Make(stack);
        currentDivs.Insert(0, div);
        div.Object.ChildIndex = 0; // it slides out from below the older ones
        div.SetNotification(notification);
        readFrom = PlaceOfHero ?? default;
    }

    public override void Frame()
    {
        bool isOverRoom = IsOverRoom;
        float widthOfShelf = isOverRoom ? WidthOfShelf : 0f;
        if (canvasMenu.IsVisibleAtAll)
            LeaveToMenu();
        waiting.RemoveAll(static notification => notification.isOver?.Invoke() == true);
        while (waiting.FindIndex(static notification => !notification.IsOfRoom || !canvasMenu.IsVisibleAtAll) is >= 0 and var next
            && (!isOverRoom || currentDivs.Count == 0 && (widthOfShelf > 0f || FindPlace(UsualHeight))))
        {
            Show(waiting[next]);
            waiting.RemoveAt(next);
        }

        foreach (var div in currentDivs)
            div.WidthOnShelf = widthOfShelf;
        if (widthOfShelf > 0f && currentDivs.Count > 0)
        {
            StandOnShelf(currentDivs[0]);
        }
        else
        {
            if (isOverRoom && currentDivs.Count > 0)
                GiveWay(currentDivs[0]);
            stack.Object.LocalScale = new Vector2(canvasMenu.IsVisibleAtAll ? 1f : Banner.ScaleForScreen);
            stack.AnchoredPosition = canvasMenu.IsVisibleAtAll ? new Vector2(-FromSideOfMenu, PlaceOverMenu) // beside the thing on the page, not over it
                : new Vector2(-FromSide, isOverRoom ? placeInRoom : Top);
        }

        float top = 0f;
        for (int i = 0; i < currentDivs.Count; i++)
        {
            var div = currentDivs[i];
            div.givesWay &= isOverRoom;
            if (div.IsFullyVisible && canvasMenu.IsVisibleAtAll && (i >= MostOverMenu || hidesComparison && div.SecondsSeen > LeastDuration))
                div.SetStateDisappearing(DismissDuration);
            if (!div.Advance())
            {
                currentDivs.RemoveAt(i--);
                availableDivs.Push(div);
                continue;
            }
            div.PlaceAt(-top);
            top += (div.panelRect.Height + Gap) * div.Unfolded;
        }

        if (currentDivs.Count == 0 && waiting.Count == 0)
            canvas.Object.Active = Enabled = false;
    }

    /// <summary>What was told over the room would lie on the page. Whoever had no time to read it does so when he comes back.</summary>
    private void LeaveToMenu()
    {
        for (int i = currentDivs.Count - 1; i >= 0; i--)
        {
            var div = currentDivs[i];
            if (div.Notification is not { IsOfRoom: true } notification)
                continue;
            if (div.IsAppearing || div.IsFullyVisible && div.SecondsSeen < EnoughForAGlance)
                waiting.Insert(0, notification);
            div.HideImmediately();
            currentDivs.RemoveAt(i);
            availableDivs.Push(div);
        }
    }

    /// <summary>The run is over, and nobody comes back to its rooms. What the menu has told stays.</summary>
    public void ForgetRooms()
    {
        LeaveToMenu();
        waiting.RemoveAll(static notification => notification.IsOfRoom);
    }

    /// <summary>
    /// Never over the buttons of the menu: whoever buys one thing after the other needs them. Several stand the higher for it. Whoever compares has them above
    /// the card; where that is too tight, they go as soon as they are read.
    /// </summary>
    private float PlaceOverMenu
    {
        get
        {
            float height = 0f;
            foreach (var div in currentDivs)
                height += (div.panelRect.Height + Gap) * div.Unfolded;
            float place = MathF.Max(-canvas.Rect.Height * BelowDescription, FromTopOfScreen(canvasMenu.backButton.panelRect.PixelBox.Max.Y) + height);
            hidesComparison = false;
            if (canvasMenu.FreeAboveComparison is not { } free)
                return place;
            float highest = FromTopOfScreen(free.Max.Y), wanted = FromTopOfScreen(free.Min.Y) + height;
            float left = canvas.Rect.PixelBox.Max.X - (FromSideOfMenu + NotificationDiv.Width) * PixelsPerUnit;
            hidesComparison = wanted > highest || left < free.Min.X; // the card itself, or the facts beside it
            return MathF.Max(place, MathF.Min(wanted, highest));
        }
    }

    private float FromTopOfScreen(float pixelY) => (pixelY - canvas.Rect.PixelBox.Max.Y) / PixelsPerUnit;

    #region Over the room

    /// <summary>It vanishes before whoever comes there, and goes on elsewhere.</summary>
    private void GiveWay(NotificationDiv div)
    {
        MakeRoomForNext(div);
        bool wasSeen = !div.givesWay && div.SecondsSeen > LeastDuration;
        bool wasGlancedAt = div.IsGone && div.SecondsSeen > EnoughForAGlance; // it would only flash up elsewhere
        if ((wasSeen || wasGlancedAt) && (game.fightWatch.FoesAreNear || PlaceOfHero is { } place && Vector2.Distance(place, readFrom) > StepsOn))
        {
            div.SetStateDisappearing(DismissDuration);
            return;
        }

        div.givesWay = placeInRoom > Top || placeInRoom < LowestPlace(div.panelRect.Height) || !HidesNothing(placeInRoom, div.panelRect.Height, air: 0f);
        if (div.givesWay && wasSeen)
            div.SetStateDisappearing(DismissDuration); // it has been read, and needn't come back
        else if (div.IsGone)
            FindPlace(div.panelRect.Height);
    }

    private static Vector2? PlaceOfHero =>
        game.activeHumanPlayers.Count > 0 && game.activeHumanPlayers[0].creature is { body: { } body } hero && hero.Exists() ? body.CenterPointPosition : null;

    private void MakeRoomForNext(NotificationDiv div)
    {
        if (waiting.Count > 0 && div.SecondsSeen > LeastDuration)
            div.SetStateDisappearing(DismissDuration);
    }

    /// <summary>As high as possible.</summary>
    private bool FindPlace(float height)
    {
        if (game.roomInfoPanel.IsStillLeaving)
            return false;
        float end = LowestPlace(height);
        for (float top = Top; top >= end; top -= Step)
        {
            if (!HidesNothing(top, height, Air))
                continue;
            placeInRoom = top;
            return true;
        }

        return false;
    }

    /// <summary>Where foes are near, it stands at the top or waits: further down it would lie where one looks for them.</summary>
    private float LowestPlace(float height) =>
        game.fightWatch.FoesAreNear ? Top - Step : AboveCorners + height * Banner.ScaleForScreen - canvas.Rect.Height;

    private bool HidesNothing(float top, float height, float air)
    {
        var (whole, scale) = (canvas.Rect.Size, Banner.ScaleForScreen);
        var from = new Vector2(whole.X - FromSide - NotificationDiv.Width * scale - air, whole.Y + top - height * scale - air);
        var part = new Box(from / whole, new Vector2(1f, (whole.Y + top + air) / whole.Y));
        return !game.quasiModalCanvas.IsVisible && !HudGround.AnythingIsBehind(canvas.Rect, part)
            && !game.floatingTextFactory.TakenNow.CoversAnyone(new Box(canvas.Rect.ToPixel(part.Min), canvas.Rect.ToPixel(part.Max)));
    }

    #endregion

    #region On the shelf of a couch

    /// <summary>What is left on either side of the displays; 0 if nobody could read anything there.</summary>
    private float WidthOfShelf => game.IsCouchCoop && game.activeHumanPlayers[^1].hud is HUD_Singleplayer last
        ? MathF.Floor(MathF.Min(last.FreePixelsBeside.Width / PixelsPerUnit, NotificationDiv.Width))
        : 0f;

    private float PixelsPerUnit => canvas.Rect.PixelBox.Width / canvas.Rect.Width;

    /// <summary>Nobody fights there: only the panel of an item is read first. On the left is what the first player has to know.</summary>
    private void StandOnShelf(NotificationDiv div)
    {
        MakeRoomForNext(div);
        for (int i = 1; i < currentDivs.Count; i++)
        {
            if (currentDivs[i].IsFullyVisible)
                currentDivs[i].SetStateDisappearing(DismissDuration); // from a menu; there is room for one
        }

        var (screen, unit, players) = (canvas.Rect.PixelBox, PixelsPerUnit, game.activeHumanPlayers);
        bool isLeft = div.Player == players[0];
        var display = (HUD_Singleplayer)players[isLeft ? 0 : ^1].hud!;
        float height = (display.TopPixel - screen.Min.Y) / unit, scale = MathF.Min(1f, height / div.panelRect.Height);
        var free = display.FreePixelsBeside;
        float end = isLeft ? (free.Max.X - screen.Max.X) / unit : (free.Min.X - screen.Max.X) / unit + div.panelRect.Width * scale;
        stack.Object.LocalScale = new Vector2(scale);
        stack.AnchoredPosition = new Vector2(end, (height + div.panelRect.Height * scale) * 0.5f - canvas.Rect.Height);
        div.givesWay = display.ReadsOnShelf;
    }

    #endregion

    /// <summary>Something larger is told in the middle of the screen.</summary>
    public void DismissAll()
    {
        waiting.Clear();
        foreach (var div in currentDivs)
            div.SetStateDisappearing(DismissDuration);
    }

    #region Fingers wipe them away

    public bool TakesInputFrom(Player player) =>
        currentDivs.Count > 0 && player is { IsSystemPlayer: true, InputDeviceIsTouchscreen: true, AnyTouchIsDown: true } && TouchedBy(player) != null;

    public void ProcessInputForPlayer(Player player)
    {
        TouchedBy(player)?.SetStateDisappearing(DismissDuration);
        InputPreventer.PreventInput();
    }

    private NotificationDiv? TouchedBy(Player player)
    {
        var pixel = player.inputDevice!.GetFirstTouchPosition;
        return currentDivs.Find(div => div.IsFullyVisible && div.ContainsPosition(pixel));
    }

    #endregion
}
