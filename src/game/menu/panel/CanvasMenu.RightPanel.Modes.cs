/*
 * Lays out the page on the right for each kind of row, and the whole frame for pages that have no
 * such page. A layout starts with ResetRightPanel, which is given the new mode, and fills in its
 * parts afterwards. Plain rows get title, story, slider and a stage below; things with a picture
 * get a head, then their facts in modifierUIGroup, and last the thing itself, sized by the room
 * that the facts leave. Other pages give the frame to their rows, fill a panel of their own or
 * show a message. Positions are measured from what was just written, so words and facts have to be
 * complete before anything is placed below them.
 */
namespace Cindervale;

// The layouts of the page on the right. Rows ask for theirs in Action.PrepRightPanelForMode.
public sealed partial class CanvasMenu
{
    #region A plain row

    /// <summary>Title, story, and the value that it has by nature.</summary>
    public void PrepRightPanel_Generic(bool showPlatformIcon)
    {
        if (CurrentCategory?.SelectedItem?.action is not { } action)
            return;
        // As an argument, ShowKeyCap runs before ShowPlainPage and the reset in it, so that reset
        // must leave the cap alone. Its result narrows title and story.
        ShowPlainPage(action.RightPanelTitle, action.Description, showPlatformIcon, ShowKeyCap(action));
        if (action.DefaultInfo is { Length: > 0 } usual)
        {
            // Without a story the value starts at the top, not two lines below it.
            string separator = rightPanelDescriptionText.Text.Length > 0 ? StringConsts.DoubleNewLine : "";
            rightPanelDescriptionText.Text += separator + WrapStringAsGrey(GetString("COMMON_Default") + Language.Current.ColonAndSpace + usual);
        }
        logoAfterRightDescription.Object.Active = action.SpriteForLogoAfterRightDescription != null;
        logoAfterRightDescription.Picture = action.SpriteForLogoAfterRightDescription;
        ShowYourGoldForCurrentCategoryIfNeeded();
        // Measured only now, as the default value above makes the text longer. The slider, if
        // there is one, moves the end further down.
        float end = ShowSlider(action, EndOfWords);
        if (action.ShowScrollbarIfNeeded || logoAfterRightDescription.Object.Active)
            rightPanelStage.Object.Active = false;
        else
            ShowStage(end, action.ActOnStage);
    }

    /// <summary>With some air, below the upper edge of a plain page.</summary>
    private float EndOfWords =>
        62f - rightPanelDescriptionText.Rect.AnchoredPosition.Y + rightPanelDescriptionText.HeightAt(rightPanelDescriptionText.Rect.Width);

    private void ShowStage(float endOfWords, StageAct act)
    {
        // The stage begins at 190 or at 36% of the page, whichever is less, but never above the
        // end of the words. On a page 400 high with words down to 150 that is max(min(190, 144),
        // 150) = 150.
        const float UsualTop = 190f, MostOfPage = 0.36f, SpareAir = 30f; // on a small screen, or with large letters
        float height = rightPanelRectTransform.Height, top = MathF.Max(MathF.Min(UsualTop, MostOfPage * height), endOfWords);
        // If at most 30 units are missing for the smallest stage, it moves up by just as many.
        // With 31 missing, top stays where it is.
        if (height - top < MenuStage.SmallestHeight && height - top + SpareAir >= MenuStage.SmallestHeight)
            top = height - MenuStage.SmallestHeight; // closer to the words rather than not at all
        var room = StageRoom.Of(CurrentCategory);
        // Waiting is replaced by the act that belongs to the room of the category. An act with a
        // room of its own keeps that room instead of the category's.
        rightPanelStage.Show(top, act == StageAct.Waiting ? room.Act : act, act.Room ?? room);
    }

    /// <returns>Where the page goes on.</returns>
    private float ShowSlider(Action action, float top)
    {
        const float Balloon = 36f, Height = 46f, Below = 16f;
        var notches = action.SliderNotches;
        // Called without notches, too, before the early return, or the slider would keep those of
        // the row before.
        rightPanelSlider.SetNotches(notches, (byte)action.CurrentSliderNotch);
        if (notches.Length == 0)
            return top;
        var place = rightPanelSlider.Object.Get<UIRect>()!;
        place.AnchoredPosition = new Vector2(0f, -top - Balloon + 24f);
        place.Width = MathF.Min(WidestSlider, rightPanelPaddingRectTransform.Width - 20f); // the balloon over the last notch needs room, too
        // With top at 100 the slider is placed at 112, is 46 high and has 16 below it: 174. The 24
        // is taken off in both places, and changing only one would tear slider and stage apart.
        return top + Balloon + Height + Below - 24f;
    }

    /// <summary>The key or button that the row is about, large beside its title.</summary>
    /// <returns>How much room it takes from the words.</returns>
    private float ShowKeyCap(Action action)
    {
        const float Height = 92f, OwnHeight = 64f, AroundWords = 40f, WidestWords = 110f, Gap = 18f;
        bool isKey = action is { UsesRightAlignedText: true, RightAlignedTextIsKey: true };
        var glyph = action.UsesRightAlignedSprite ? action.RightAlignedSprite : null;
        var cap = rightPanelKeyCap;
        cap.Object.Active = isKey || glyph != null;
        rightPanelKeyCap_text.Object.Active = isKey;
        // Taking 0 gives the words the whole width again after a row with a key.
        if (!cap.Object.Active)
            return 0f;
        float width = Height;
        if (isKey)
        {
            rightPanelKeyCap_text.WriteToFit(action.RightAlignedText, (int)(Height / 2f), WidestWords);
            // Square until the words need more: words 40 wide leave it at 92, words 100 wide make
            // it 140, and together with the gap the title then loses 158.
            width = MathF.Max(Height, rightPanelKeyCap_text.PreferredWidth + AroundWords);
        }
        cap.Picture = glyph ?? Pictures.Get("glyph/key_chosen");
        // A glyph must not be distorted, while the empty key is stretched to the width of its
        // words.
        cap.KeepsAspect = glyph != null;
        const float Scale = Height / OwnHeight; // or its edges would stay those of a small key
        cap.Object.LocalScale = new Vector2(Scale);
        // Divided by the scale, which multiplies it again: 140 / 1.4375 is about 97, and appears
        // as 140. The words below get the full size undivided.
        cap.Rect.Place(Vector2.One, new Vector2(0f, 4f), new Vector2(width, Height) / Scale);
        rightPanelKeyCap_text.Rect.Place(Vector2.One, new Vector2(0f, 10f), new Vector2(width, Height)); // on its upper face
        return width + Gap;
    }

    /// <param name="taken">On the right of title and story.</param>
    private void ShowPlainPage(string title, string description, bool showPlatformIcon = false, float taken = 0f)
    {
        // The mode is Generic from here on. Callers with a mode of their own have to set it after
        // this call.
        ResetRightPanel(CanvasMenuRightPanelMode.Generic, showHead: false);
        rightPanelPaddingRectTransform.SizeDelta = paddingOfPlainPage;
        rightPanelTitle_platformIcon.Object.Active = showPlatformIcon;
        // The blanks keep the beginning of the line free for the icon.
        WriteTitle((showPlatformIcon ? Language.Blanks(5) : "") + title.InCapitalsButForTags(), taken);
        rightPanelDescriptionText.Text = description;
        logoAfterRightDescription.Object.Active = false;
    }

    /// <summary>Whole sentences take several lines, and the story begins below them.</summary>
    private void WriteTitle(string title, float taken)
    {
        const int Smallest = 14;
        var (text, width) = (rightPanelTitleText, rightPanelPaddingRectTransform.Width - taken);
        // First tried on one line, with letters as small as it takes. If they came out at 11, the
        // title would go back to 14 and wrap; at 20 it would stay on one line.
        text.WriteToFit(title, TitleFontSize, width);
        // Has to be decided before the size is raised to the smallest, or no title would ever
        // wrap.
        text.Wraps = text.FontSize < Smallest;
        text.LineSpacing = text.Wraps ? 1.15f : 1f; // capitals may have accents
        if (text.Wraps)
            text.FontSize = Smallest;
        // Size and line spacing are final by now, and the height depends on both.
        text.Rect.SizeDelta = new Vector2(-taken, text.Wraps ? text.HeightAt(width) : TitleHeight);
        // Narrower by what is taken and moved left by half of it, so the left edge stays in place:
        // 158 taken means 79 to the left. The story below does the same.
        text.Rect.AnchoredPosition = new Vector2(-taken / 2f, 0f);
        rightPanelDescriptionText.Rect.SizeDelta = rightPanelDescriptionText.Rect.SizeDelta with { X = -taken };
        rightPanelDescriptionText.Rect.AnchoredPosition = new Vector2(-taken / 2f, -text.Rect.Height - BelowTitle);
    }

    /// <summary>Long words about the game; the row's own follow them.</summary>
    public void PrepRightPanel_About(string about)
    {
        PrepRightPanel_Generic(showPlatformIcon: false);
        // Comes after the generic layout, whose reset has just set Generic.
        rightPanelMode = CanvasMenuRightPanelMode.About;
        rightPanelDescriptionText.Text = about;
    }

    /// <summary>What will happen on the server that was chosen last, and what is still missing for it.</summary>
    /// <param name="gameName">Null where a run is loaded that has its name already.</param>
    /// <param name="password">Null if none can be given.</param>
    public void PrepRightPanel_OnlineDungeonSetup(CustomString? gameName, CustomString? password)
    {
        const string DaysUntilDeleted = "90", SmallGap = "\n<size=7> \n</size>";
        bool isHost = gameName != null;
        var text = new StringBuilder();
        // Before any server was chosen the text stays empty, and only title and stage show.
        if (network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH is { } server)
        {
            string bullet = "•  ".WrapAsGrey();
            text.Append(GetString(isHost ? "Play_OnlineCoop_NewGameDescription" : "GameSetup_LoadGame_OnlineCoop_Description"))
                .Append(StringConsts.DoubleNewLine).Append(bullet).Append(GetString("Network_GamesAreSavedOnServer"))
                .Replace("[x]", DaysUntilDeleted)
                .Append(SmallGap).Append(bullet).Append(GetString("Network_GamesAreDeletedFromServer"))
                .Append(KnownServers.NoteForDevelopers);
            // A ping that nobody has measured is passed as -1. The wider gap sets the facts apart
            // from the sentences above; the lines after it use the small one.
            AddLine("Network_Server", $"{UIText.Plain(server.ServerName)}   {(server.Ping?.Milliseconds ?? -1).ToString_XMilliseconds(wrapWithColor: true)}",
                StringConsts.DoubleNewLine);
            if (gameName != null)
                AddLine("Network_GameName", gameName.CosmeticStringToDisplay);
            if (password != null)
                AddLine("Network_Password", password.CosmeticStringToDisplay);
        }
        ShowPlainPage(GetString("Play_OnlineCoop") + Language.Current.ColonAndSpace
            + GetString(isHost ? "Multiplayer_CreateGame" : "GameSetup_LoadGame").WrapAsWhite(), text.ToString());
        // ShowPlainPage does not set the key cap itself, so one from an earlier row is hidden
        // here.
        rightPanelKeyCap.Object.Active = rightPanelKeyCap_text.Object.Active = false;
        rightPanelMode = CanvasMenuRightPanelMode.OnlineDungeonSetup;
        ShowStage(EndOfWords, isHost ? StageAct.FriendArrives : StageAct.WaitingWithFriend);

        void AddLine(string stringID, string value, string gap = SmallGap) =>
            text.Append(gap).Append((GetString(stringID) + Language.Current.ColonAndSpace).WrapAsYellow()).Append(value);
    }

    #endregion

    #region A thing with a picture

    /// <summary>The head of a thing. Its facts come into <see cref="modifierUIGroup"/> afterwards.</summary>
    private void ShowHead(
        CanvasMenuRightPanelMode mode, string title, string subtitle, Picture? picture, IRightPanelColorScheme? scheme = null, string stars = "")
    {
        bool isOtherThing = rightPanelMode != mode || rightPanelFancyTitle.Text != title;
        ResetRightPanel(mode, showHead: true);
        SetRightPanelColors(scheme);
        float room = rightPanelFancyTitle.Rect.Width;
        rightPanelFancyTitle.WriteToFit(title.InCapitalsButForTags(), TitleFontSize, room);
        rightPanelFancyStars.Text = stars;
        rightPanelFancySubtitle.WriteToFit(subtitle, 15, room);
        // Skills have no stars, but their points stand in the same place. For anything else
        // without stars the subtitle moves up into the empty line.
        rightPanelFancySubtitle.Rect.AnchoredPosition = new Vector2(rightPanelFancySubtitle.Rect.AnchoredPosition.X,
            stars.Length > 0 || mode == CanvasMenuRightPanelMode.Skill ? subtitleY_BelowStars : subtitleY_BelowStars + HeightOfStars);
        // Off for all things at first. The icon of an item and the price are turned on later by
        // the methods that need them, so those have to run after the head.
        rightPanelItemIcon.Object.Active = rightPanelPrice.Object.Active = false;
        rightPanelIcon.Object.Active = picture != null;
        (rightPanelIcon.Picture, rightPanelIcon.Texture) = (picture, null);
        Engrave(picture, angle: 0f);
        // Items pass no picture, since they consist of parts, and fill rightPanelThing themselves.
        if (picture != null)
        {
            rightPanelThing.ShowPicture(Pictures.Enlarge(picture));
            // The item shown before may have been sold out and have left it faded.
            rightPanelThing_group.Alpha = 1f;
        }

        if (isOtherThing && app.options.menuAnimations.IsEnabled)
            rightPanelIconScaler.BeginScaling();
    }

    /// <summary>Behind the facts, and before the frame: what is wide, such as a flag, stands further to the left.</summary>
    private void Engrave(Picture? picture, float angle)
    {
        const float Usual = 119f, Full = 0.85f; // units; and the part of a turned picture that is not empty corners
        rightPanelEngraving.Object.Active = picture != null;
        if (picture == null)
            return;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180f);
        // The longer side becomes EngravingSize, and the other follows in proportion.
        var size = picture.Frame.Size * (EngravingSize / MathF.Max(picture.Frame.Width, picture.Frame.Height));
        // The width of the box around the turned picture: at 90 degrees it is the picture's
        // height. Turned ones count for 85% of it.
        float width = (MathF.Abs(size.X * cos) + MathF.Abs(size.Y * sin)) * (angle == 0f ? 1f : Full);
        (rightPanelEngraving.Picture, rightPanelEngraving.Object.LocalAngle) = (Pictures.Enlarge(picture), angle);
        // Its middle keeps 119 from the right, or half its width if that is more: 300 wide gives
        // 150, 200 wide stays at 119.
        rightPanelEngraving.Rect.AnchoredPosition = new Vector2(-MathF.Max(Usual, width / 2f), EngravingY);
    }

    /// <summary>Few facts leave room for the thing itself: it stands below them in its own colours. Behind many it stays engraved.</summary>
    private void StandBelowFacts(float takenByComparison)
    {
        const float Air = 20f, Smallest = 110f; // canvas units
        if (rightPanelMode is not (CanvasMenuRightPanelMode.InventoryItem or CanvasMenuRightPanelMode.Skill or CanvasMenuRightPanelMode.Task
            or CanvasMenuRightPanelMode.Server or CanvasMenuRightPanelMode.GameMode))
        {
            return;
        }

        // The facts have just been written. Without this the measuring below, and that of the
        // price, would still see the old layout.
        EndOfPage.LayoutNow();
        ShowPriceInHead();
        float end = FromTopOfPage(EndOfPage);
        // The portal keeps the left half, and the thing gets the right one.
        float width = rightPanelRectTransform.Width, left = rightPanelPortal.Object.Active ? width / 2f : 0f;
        // The least of its full size, the free width and the height below the facts with air on
        // both sides. On a page 600 high, facts down to 420 leave 140, and the thing stands there;
        // facts down to 460 leave 100, and the engraving shows instead.
        float size = MathF.Min(MathF.Min(LargestThing, width - left), rightPanelRectTransform.Height - end - 2f * Air);
        rightPanelEngraving.Object.Active = size < Smallest;
        rightPanelThing.Object.Active = size >= Smallest;
        // The thing is built at its largest size and only scaled, so its parts keep their places
        // to each other.
        rightPanelThing.Object.LocalScale = new Vector2(size / LargestThing);
        var place = rightPanelThing.Object.Get<UIRect>()!;
        (place.AnchorMin, place.AnchorMax) = (Vector2.UnitY, Vector2.UnitY);
        // Measured from the upper left corner to the middle of the thing. With a page 400 wide it
        // stands at 200, beside a portal at 300, and with 100 taken by a comparison at 150.
        place.AnchoredPosition = new Vector2((left + width - takenByComparison) / 2f, -end - Air - size / 2f);
    }

    /// <summary>Nobody has to scroll to know what he pays.</summary>
    private void ShowPriceInHead()
    {
        var price = modifierUIGroup.Price;
        // Only if the lower edge of the price among the facts lies below the visible page;
        // otherwise it would be there twice.
        rightPanelPrice.Object.Active = price != null && FromTopOfPage(price.Rect) > rightPanelRectTransform.Height;
        rightPanelPrice.Text = price?.Text ?? "";
    }

    /// <summary>Down to its lower edge, in canvas units, however far somebody has scrolled.</summary>
    private float FromTopOfPage(UIRect rect) => (rightPanel_scrollableContent_topPoint.PixelBox.Max.Y - rect.PixelBox.Min.Y) / canvas.PixelsPerUnit;

    private void SetRightPanelColors(IRightPanelColorScheme? scheme)
    {
        // Without a scheme the colours of the basic rarity are set, or those of the thing before
        // would remain.
        scheme ??= Rarity.Get(RarityID.Rarity1_Basic);
        rightPanelFancyTopLine.Tint = scheme.FancyTopLineColor;
        rightPanelFancyBackground.Tint = scheme.FancyBackgroundColor;
        rightPanelIconGlowImage.Tint = scheme.IconGlowColor;
        rightPanelSlot.Tint = scheme.FancyTitleColor;
        rightPanelFancyTitle.Tint = scheme.FancyTitleColor;
        rightPanelFancySubtitle.Tint = scheme.FancySubtitleColor;
    }

    public void PrepRightPanel_InventoryItem(InventoryItemStruct itemStruct, InventoryActionIntention intention, bool isForBuyback)
    {
        ShowHead(CanvasMenuRightPanelMode.InventoryItem, itemStruct.Name, itemStruct.FancySubtitle, picture: null,
            itemStruct.RarityTierCombo.Exists ? itemStruct.RarityTierCombo.Rarity : null, itemStruct.GetStarsString(addColorTags: false));
        rightPanelItemIcon.ShowItem(itemStruct);
        rightPanelItemIcon.Object.Active = true;
        // Only after ShowItem, since the angle is read from the first part of the icon, and the
        // engraving has to lean as the item does.
        Engrave(itemStruct.Picture, rightPanelItemIcon.parts[0].Object.LocalAngle);

        var creature = CurrentPlayer?.creature?.creatureStruct;
        // The facts have to be complete before StandBelowFacts measures them. It is called without
        // a creature, too, when nobody is in the world.
        modifierUIGroup.ProcessInventoryItemStruct(itemStruct, creature, intention, isForBuyback);
        if (creature != null && intention is (InventoryActionIntention.Buying or InventoryActionIntention.Selling))
            ShowYourGold(creature);
        rightPanelThing.ShowItem(itemStruct);
        foreach (var part in rightPanelThing.parts)
            part.Picture = part.Picture is { } small ? Pictures.Enlarge(small) : null;
        // Only things that are counted can be sold out: with a quantity of 0 they fade. It is set
        // for each item because the next one uses the same group.
        rightPanelThing_group.Alpha = itemStruct is SimpleItemStruct { UsesQuantity: true, quantity: 0 } ? CanvasMenuItem.SoldOutAlpha : 1f;
        StandBelowFacts(takenByComparison: 0f);
        ShowScrollbar(EndOfPage);
    }

    /// <summary>The page of the portal makes its rows next: the head is there before them.</summary>
    public void OnAboutToShowGameModeSetupPortal() => ResetRightPanel(CanvasMenuRightPanelMode.GameMode, showHead: true);

    public void PrepRightPanel_GameMode(GameMode gameMode)
    {
        ShowHead(CanvasMenuRightPanelMode.GameMode, gameMode.Name, gameMode.RightPanelSubtitle, gameMode.iconSprite, gameMode.RightPanelColorScheme);
        modifierUIGroup.ProcessGameMode(gameMode, game.currentGameStruct.difficultyMode);
        StandBelowFacts(takenByComparison: 0f);
        ShowScrollbar(EndOfPage);
    }

    public void PrepRightPanel_Skill(Skill skill)
    {
        ShowHead(CanvasMenuRightPanelMode.Skill, skill.Name, skill.Subtitle, skill.Profile.icon);
        // The head has left the line above the subtitle free for these points.
        rightPanelFancySkillPointGroup.ShowSkillPoints(skill.pointsInvested, skill.MaximumPoints);
        modifierUIGroup.ProcessSkill(skill);
        StandBelowFacts(takenByComparison: 0f);
    }

    public void PrepRightPanel_Task(Task task)
    {
        ShowHead(CanvasMenuRightPanelMode.Task, task.Name, task.RightPanelSubtitle, task.AppropriateSprite);
        modifierUIGroup.ProcessTask(task);
        if (task.UsesProgressBar)
            rightPanelProgressBar.ShowAndSetProgress(task.CurrentValue, task.maxValue);
        StandBelowFacts(takenByComparison: 0f);
        ShowScrollbar(EndOfPage);
    }

    /// <param name="server">Its name comes from a list on the net.</param>
    /// <param name="ping">In milliseconds; below 0 if nobody has measured it.</param>
    public void PrepRightPanel_Server(IServerStruct server, int ping)
    {
        string kind = GetString(server.IsOfficial ? "Network_OfficialServer" : "Network_CommunityServer");
        // Only an official relay server with a provider that is not empty names it after its kind.
        if (server is RelayServerStruct { IsOfficial: true, hostingProvider: { Length: > 0 } provider })
            kind += Language.Current.spaceBulletSpace + UIText.Plain(provider);
        // Servers without a flag get the general icon. The ping takes the line of the stars, and
        // so the subtitle stays below it.
        ShowHead(CanvasMenuRightPanelMode.Server, UIText.Plain(server.ServerName), kind, (server as RelayServerStruct)?.Flag ?? Pictures.Get("icon/online"),
            stars: ping.ToString_XMilliseconds(wrapWithColor: true));
        modifierUIGroup.ProcessServer(server);
        StandBelowFacts(takenByComparison: 0f);
    }

    /// <summary>Who is signed in, and with which service.</summary>
    public void PrepRightPanel_Account()
    {
        // The blanks leave room for the icon of the platform, which is turned on below.
        ShowHead(CanvasMenuRightPanelMode.Account, platform.AccountDisplayName, Language.Blanks(6) + platform.Provider + " / " + GetString("SignIn_SignedIn"),
            Pictures.Get("icon/account"));
        // A picture of the player replaces the icon from the head. Picture and texture are
        // exclusive, so setting one clears the other.
        if (platform.PlayerPicture != null)
            (rightPanelIcon.Picture, rightPanelIcon.Texture) = (null, platform.PlayerPicture);
        rightPanelFancyPlatformIcon.Object.Active = true;
        modifierUIGroup.ProcessAccountInfo();
    }

    #endregion

    #region Pages without a page on the right, and without a list

    /// <summary>Each row tells everything itself, and takes the whole width.</summary>
    public void PrepRightPanel_LoadSavedGame() => GiveWholeFrameToRows(CanvasMenuRightPanelMode.LoadSavedGame);
    public void PrepRightPanel_LeaderboardEntry() => GiveWholeFrameToRows(CanvasMenuRightPanelMode.ViewLeaderboardEntry);

    private void GiveWholeFrameToRows(CanvasMenuRightPanelMode mode)
    {
        // Going from row to row changes nothing, so the reset is spared. The canvas is checked as
        // well, because the mode alone does not tell whether the page on the right is still
        // hidden.
        if (rightPanelMode == mode && !menuPanel_right.CanvasIsEnabled)
            return;
        ResetRightPanel(mode, showHead: false);
        menuPanel_right.DisableCanvas();
        SetLeftPanelWidth(isWide: true);
    }

    private void PrepRightPanel_WholePage(Category page)
    {
        ResetRightPanel(ModeOf(page.PanelOfItsOwn), showHead: false, showList: false);
        rightPanelPaddingRectTransform.Object.Active = false;
        // Each type that a page names needs its panel in this list; for one that is missing Find
        // gives null, and the next line throws.
        var panel = menuPanels.Find(panel => panel.type == page.PanelOfItsOwn)!;
        panel.EnableCanvas();
        // The panel returns the rect at which its content ends, or null if it has nothing to show;
        // then the empty page resets everything again.
        var end = page.FillPanelOfItsOwn(panel);
        if (end == null)
            PrepRightPanel_Empty();
        else
            ShowScrollbar(end);

        // A new type of panel without a line here counts as HighScoreContainer.
        static CanvasMenuRightPanelMode ModeOf(CanvasMenuPanelType type) => type switch
        {
            CanvasMenuPanelType.CoreAttributes => CanvasMenuRightPanelMode.CoreAttributes,
            CanvasMenuPanelType.Blessings => CanvasMenuRightPanelMode.Blessings,
            CanvasMenuPanelType.Journal => CanvasMenuRightPanelMode.Journal,
            _ => CanvasMenuRightPanelMode.HighScoreContainer,
        };
    }

    /// <summary>Nothing there: the page says so across the whole frame.</summary>
    private void PrepRightPanel_Empty()
    {
        ResetRightPanel(CanvasMenuRightPanelMode.Empty, showHead: false, showList: false);
        rightPanelPaddingRectTransform.Object.Active = false;
        rightPanelScrollbar.HideScrollbarIfNeeded();
        var page = CurrentCategory;
        // Such a page gets neither message nor warning.
        if (page is { UsesLoadoutContainer: true })
            return;
        if (page is { UsesLeaderboardSplash: true })
        {
            ShowMessage(GetString("Leaderboards_LeaderboardsAreProvidedByX").Replace("[new_line]", StringConsts.NewLine, StringComparison.Ordinal)
                .Replace("[provider]", platform.Provider, StringComparison.Ordinal));
            return;
        }
        if (page is { LogWarningIfCategoryIsEmpty: true })
            Log.Warn($"WARNING: Category {page.GetType().Name} is empty. Timestamp {App.GetUnixTimestamp()}");
        ShowMessage(page?.EmptyCategoryMessage ?? GetString("Menus_Sentence_ThisCategoryIsEmpty"));
        // Has to follow ShowMessage, which turns the soul off.
        rightPanel_emptyMessageContainer.loadingSoul.Object.Active = page is { ShowLoadingSoul: true };
        ShowYourGoldForCurrentCategoryIfNeeded();
    }

    private void ShowMessage(string words)
    {
        rightPanel_emptyMessageContainer.SetText(words);
        rightPanel_emptyMessageContainer.SetPicture(CurrentCategory?.EmptyPicture);
        rightPanel_emptyMessageContainer.loadingSoul.Object.Active = false;
        rightPanel_emptyMessageContainer.Object.Active = true;
        var place = rightPanel_emptyMessageContainer.Object.Get<UIRect>()!;
        place.AnchoredPosition = Vector2.Zero;
        // Without an act the words stay in the middle, with the watchers behind them.
        if (CurrentCategory?.EmptyAct is not { } act)
        {
            ShowWatchers();
            return;
        }

        const float Middle = 96f, UpToFrame = 18f; // below the upper edge; and what a page with a list leaves to the scrollbar
        rightPanel_viewport.Stretch(new UIEdges(0f, -UpToFrame, 0f, 0f));
        // From the middle of the page up to 96 below its edge: on a page 600 high that is 204
        // upwards. The stage then starts at 192, twice that distance, so the words stand in the
        // middle above it.
        place.AnchoredPosition = new Vector2(0f, rightPanelRectTransform.Height / 2f - Middle);
        ShowStage(2f * Middle, act);
    }

    /// <summary>Behind whatever says that there is nothing; until the next page.</summary>
    private void ShowWatchers()
    {
        // Wider than the page by 38 and moved right by 3, they reach 16 beyond its left edge and
        // 22 beyond its right one. The height follows the whole width: for a page 400 wide, 438 *
        // 9 / 16, about 246.
        const float Shape = 9f / 16f, Left = 16f, Right = 22f; // they stand up to the frame, below its copper
        (watchers.Rect.SizeDelta, watchers.Rect.AnchoredPosition) =
            (new Vector2(Left + Right, (rightPanelRectTransform.Width + Left + Right) * Shape), new Vector2((Right - Left) / 2f, -6f));
        watchers.Object.Active = true;
    }

    #endregion

    /// <summary>On the pages of a merchant.</summary>
    public void ShowYourGoldForCurrentCategoryIfNeeded()
    {
        // Decided by the page and not by an intention, since plain rows and empty pages have no
        // item that could tell whether something is bought.
        if (CurrentCategory is { ID: CategoryID.Merchant_BuyFromMerchant or CategoryID.Merchant_BuybackFromMerchant }
            && CurrentPlayer?.creature?.creatureStruct is { } creature)
        {
            ShowYourGold(creature);
        }
    }
}

/// <summary>
/// Which layout the page on the right has now; StandBelowFacts and GiveWholeFrameToRows decide by
/// it. The numbers are written out and leave out 15, so nothing may count on them being without
/// gaps.
/// </summary>
public enum CanvasMenuRightPanelMode : byte
{
    Null = 0,
    Generic = 1,
    InventoryItem = 2,
    About = 3,
    Skill = 4,
    LoadSavedGame = 5,
    OnlineDungeonSetup = 6,
    Empty = 7,
    CoreAttributes = 8,
    Blessings = 9,
    Task = 10,
    NewGame = 11,
    ViewLeaderboardEntry = 12,
    Journal = 13,
    Server = 14,
    Account = 16,
    HighScoreContainer = 17,
    GameMode = 18,
}
