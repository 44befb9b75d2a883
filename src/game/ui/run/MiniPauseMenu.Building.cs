/*
 * Lays out the pause menu: the panel with its logo, the column of buttons and the row of key hints
 * below. OnCreated makes the frame, while RefreshButtons throws the buttons away and makes those
 * that fit the present situation. The size of the panel follows from their number, so FitPanel has
 * to run after a change to the list or the language. EnsureMiniPauseMenuIsVisibleWithinBounds
 * comes last, since it depends on that size and on whether the hints are shown.
 */
namespace Cindervale;

// The panel, its buttons, and the line below them that names the keys of a pad.
public sealed partial class MiniPauseMenu
{
    // Canvas units.
    private const float ButtonHeight = 43f;
    private const float ButtonDistance = 50f;
    /// <summary>
    /// Of the 164, 26 lie below the column and 43 are the button, which leaves 95 above it for the
    /// logo with its 12 + 74 = 86.
    /// </summary>
    private const float PanelHeightWithOneButton = 164f;
    private const float PanelWidth = 316f;
    private const float ButtonWidth = 292f;

    // Over and below the panel.
    private const float Margin = 12f;
    private const float HeightOfOnlineInfo = 74f;
    private const float HeightOfKeys = 52f;

    /// <summary>One is read from the sofa.</summary>
    private const float Enlarged = 1.4f;

    private UIRect fitted = null!, panel = null!, column = null!;
    private UIRect topLeftPoint = null!, bottomLeftPoint = null!;
    private Scaler panelScaler = null!;
    public OnlineInfoContainer? onlineInfoContainer; // made when the menu is opened first
    private UIRect hints = null!;
    private Hint hint_confirm = null!, hint_cancel = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, order: -1); // the large menu slides over it
        Widgets.Shade("night", canvas.Rect, Widgets.Night.WithAlpha(0.62f));
        // Two groups, one in the other: fitted is fitted to the screen and popping is scaled by
        // the animation, so neither undoes the other's work.
        fitted = Widgets.Group("fitted", canvas.Rect, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        var popping = Widgets.Group("popping", fitted, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        panelScaler = popping.Object.Add(new Scaler
        {
            scaleA = new Vector2(Enlarged * 0.9f),
            scaleB = new Vector2(Enlarged),
            duration = 0.12f,
            canvasGroup = popping.Object.Add<UIGroup>(),
        });
        // Lets the menu pop up even while game time stands still.
        panelScaler.timer.useUnscaledTime = true;
        panel = Widgets.Image("panel", popping, "ui/panel").Rect;
        panel.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(PanelWidth, PanelHeightWithOneButton));
        var logo = Widgets.Image("logo", panel, "title/logo");
        logo.KeepsAspect = true;
        logo.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -12f), new Vector2(284f, 74f));
        column = UIRect.Make("buttons", panel).Place(new Vector2(0.5f, 0f), new Vector2(0f, 26f), new Vector2(ButtonWidth, 0f));
        topLeftPoint = Corner("top left", new Vector2(0f, 1f), new Vector2(0f, Margin));
        bottomLeftPoint = Corner("bottom left", Vector2.Zero, new Vector2(0f, -Margin));
        onlineInfoContainer = OnlineInfoContainer.Make(panel);
        BuildHints();
        game.LanguageChanged += OnLanguageChanged;

        UIRect Corner(string name, Vector2 anchor, Vector2 offset) => Widgets.Group(name, panel, anchor, offset, Vector2.Zero);
    }

    #region Buttons

    /// <summary>What can be done now; pages that do not exist have no button.</summary>
    public void RefreshButtons()
    {
        builtFor = Present;
        foreach (var button in buttons)
            button.Object.Destroy();
        buttons.Clear();
        currentButton = null;

        // In a run offline there are buttons to save, to return to the title and, where allowed,
        // to exit. In a run online there is one to disconnect instead. Outside a run there are
        // none of these.
        bool isPlayingOffline = device.IsOffline && game.PlayerIsRompingThroughDungeon;
        CreateButton(new Action_CloseMiniPauseMenu());
        CreateButtonOfPage(ForceCategoryType.Options);
        if (isPlayingOffline)
            CreateButton(new Action_SaveGameFromMiniPauseMenu());
        CreateButtonOfPage(ForceCategoryType.Progress);
        if (platform.ShowAboutButton)
            CreateButtonOfPage(ForceCategoryType.Notes);
        if (platform.ShowFeedbackButton)
            CreateButton(new Action_FeedbackWindow_Show());
        if (isPlayingOffline)
        {
            CreateButton(new Action_PromptToReturnToTitle());
            if (platform.userCanExitGame)
                CreateButton(new Action_PromptUserToExitApp(useSingleWordForTitle: false));
        }
        else if (game.PlayerIsRompingThroughDungeon)
        {
            CreateButton(new Action_PromptToDisconnect());
        }

        // The list can't be empty here: the button that closes the menu is made without a
        // condition.
        SetCurrentButton(buttons[0]);
        FitPanel();
    }

    private void CreateButtonOfPage(ForceCategoryType page)
    {
        var action = new Action_ShowCanvasMenuWithCategory(page);
        if (action.PageExists)
            CreateButton(action);
    }

    public Button CreateButton(Action action)
    {
        var button = Button.Make("button", column, ButtonWidth, fontSize: 19, isQuiet: true);
        // The new button is not in the list yet, so the first lies at 0 below the top of the
        // column, the second at 50, the third at 100.
        button.panelRect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -ButtonDistance * buttons.Count), new Vector2(ButtonWidth, ButtonHeight));
        button.action = action;
        button.SetTextFromActionTitle();
        buttons.Add(button);
        return button;
    }

    /// <summary>
    /// Five buttons without extra width give a panel of 316 by 4 * 50 + 164 = 364 and a column of
    /// 272 by 4 * 50 + 43 = 243. Each button then takes the column's width of 272 in place of the
    /// 292 it was made with.
    /// </summary>
    private void FitPanel()
    {
        float extraWidth = Language.Current.miniPauseMenu_extraWidth;
        panel.Size = new Vector2(PanelWidth + extraWidth, (buttons.Count - 1) * ButtonDistance + PanelHeightWithOneButton);
        column.Size = new Vector2(ButtonWidth + extraWidth - 20f, (buttons.Count - 1) * ButtonDistance + ButtonHeight);
        foreach (var button in buttons)
            button.SetWidth(column.Width);
    }

    private void OnLanguageChanged()
    {
        foreach (var button in buttons)
            button.SetTextFromActionTitle();
        FitPanel();
        UpdateHints();
    }

    #endregion

    #region What presses them

    /// <summary>A button of a pad, and what it does here.</summary>
    private sealed record Hint(UIImage Glyph, UIText Words)
    {
        public void Show(InputAction press, string words) => (Glyph.Picture, Words.Text) = (press.ControllerButtonGlyph, words);
    }

    private void BuildHints()
    {
        // The width of 10 is only a start; the fitter sets it to what the row prefers.
        hints = Widgets.Group("keys", panel, new Vector2(0.5f, 0f), new Vector2(0f, -46f), new Vector2(10f, 34f));
        hints.Object.Add(new UILayoutHorizontal { Spacing = 8f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        hints.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        hint_confirm = Add("confirm");
        // With the spacing of 8 on both sides, 24 units part the two hints.
        UIRect.Make("gap", hints).Object.Add(new UISizeWish { PreferredWidth = 8f });
        hint_cancel = Add("cancel");

        Hint Add(string name)
        {
            var glyph = Widgets.Image(name, hints, null);
            glyph.KeepsAspect = true;
            glyph.Object.Add(new UISizeWish { PreferredWidth = 28f, PreferredHeight = 28f, MinimumWidth = 28f });
            return new Hint(glyph, Widgets.Heading(name, hints, 15));
        }
    }

    /// <summary>The player may have taken another device.</summary>
    public void UpdateHints()
    {
        // There is no row before OnCreated has run.
        if (hints == null)
            return;
        if (currentButton.Exists())
            Button.Mark(currentButton, buttons);
        // A missing player or device fails the pattern too and hides the row, so the player is
        // surely there for the lines that follow.
        hints.Object.Active = game.SystemPlayer is { inputDevice: { usesGlyphs: true, IsTvRemote: false } };
        if (!hints.Object.Active)
            return;
        hint_confirm.Show(game.SystemPlayer!.menusGoForward, GetString("InputAction_Confirm"));
        hint_cancel.Show(game.SystemPlayer.menusGoBack, GetString("Menus_Resume"));
    }

    #endregion

    /// <summary>
    /// Call it after UpdateHints and after a change of the panel's size. The two points mark what
    /// must stay on the screen: 74 units above the panel when online and 52 below it when the keys
    /// are shown, otherwise 12.
    /// </summary>
    public void EnsureMiniPauseMenuIsVisibleWithinBounds()
    {
        topLeftPoint.AnchoredPosition = new Vector2(0f, device.isOnline ? HeightOfOnlineInfo : Margin);
        bottomLeftPoint.AnchoredPosition = new Vector2(0f, hints.Object.Active ? -HeightOfKeys : -Margin);
        fitted.Object.EnsurePanelIsVisible(topLeftPoint.Object, bottomLeftPoint.Object, factorInScreenBoundOptions: true);
    }
}
