/*
 * Draws the prompt in which players take their devices. OnCreated builds the fixed widgets once,
 * and Arrange fills in texts and seats whenever a flow begins. After that ShowCurrentPlayer marks
 * whose turn it is, ShowAssignment shows what he took, and ShowBumpers keeps the button pictures
 * up to date in each frame. They share playerIcons, whose index is the player's index, and read
 * currentPlayerIndex, which must be set before they run.
 */
namespace Cindervale;

// One seat for each player, and below them who is asked now and what he has to do.
public sealed partial class InputDeviceAssigner
{
    private const float SeatDistance = 150f; // canvas units

    /// <summary>
    /// Only grows: a flow with fewer players hides the surplus seats, and a later one uses them
    /// again.
    /// </summary>
    private readonly List<(ChooserIcon Icon, UIImage Device, Scaler DeviceScaler)> playerIcons = [];
    private UIGroup canvasGroup = null!;
    private UIRect panel = null!, topPoint = null!, bottomPoint = null!;
    private UIText text_title = null!, text_playerName = null!, text_assignController = null!, text_assignKeyboard = null!;
    private UIImage image_leftBumper = null!, image_rightBumper = null!;
    private ParticleSystem sparkles = null!;
    private Button button_cancel = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt);
        canvasGroup = canvas.Object.Add<UIGroup>();
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.7f));
        panel = Widgets.Image("panel", canvas.Rect, "ui/panel").Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(660f, 450f));
        var ribbon = Widgets.Image("ribbon", panel, "ui/ribbon").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 32f), new Vector2(460f, 72f));
        text_title = Widgets.Heading("title", ribbon, 24);
        text_title.Rect.Stretch(new UIEdges(0f, 0f, 0f, 8f));

        text_playerName = Widgets.Heading("player", panel, 26);
        text_playerName.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -214f), new Vector2(580f, 40f));
        var line = Widgets.Group("controller", panel, new Vector2(0.5f, 1f), new Vector2(0f, -264f), new Vector2(600f, 36f));
        line.Object.Add(new UILayoutHorizontal { Spacing = 10f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        text_assignController = Widgets.Label("how", line, 20, tint: Widgets.Lilac);
        text_assignController.Wraps = false;
        image_leftBumper = Bumper("left");
        Widgets.Label("and", line, 22).Text = "+";
        image_rightBumper = Bumper("right");
        text_assignKeyboard = Widgets.Label("keyboard", panel, 20, tint: Widgets.Lilac);
        text_assignKeyboard.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -306f), new Vector2(600f, 30f));

        var burst = Widgets.Group("sparkles", panel, new Vector2(0.5f, 1f), Vector2.Zero, Vector2.Zero);
        sparkles = burst.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("iconSparkles") });
        burst.Object.Add<UIParticles>();
        button_cancel = Button.Make("cancel", panel, 230f, isQuiet: true);
        button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(0f, 28f), new Vector2(230f, Button.Height));
        // Two points without size that tell Arrange how far the prompt reaches. The upper one lies
        // 36 units above the panel, because the ribbon sticks out there.
        topPoint = Widgets.Group("top", panel, new Vector2(0.5f, 1f), new Vector2(0f, 36f), Vector2.Zero);
        bottomPoint = Widgets.Group("bottom", panel, new Vector2(0.5f, 0f), Vector2.Zero, Vector2.Zero);

        UIImage Bumper(string name)
        {
            var bumper = Widgets.Image(name, line, null);
            bumper.KeepsAspect = true;
            // Holds the place in the row, as the picture is null until ShowBumpers finds a pad.
            bumper.Object.Add(new UISizeWish { PreferredWidth = 42f, PreferredHeight = 34f, MinimumWidth = 42f });
            return bumper;
        }
    }

    private void Arrange()
    {
        var player = game.SystemPlayer!;
        text_title.WriteToFit(GetString("InputDeviceAssigner_AssignDevices").InCapitals(), 24, 330f);
        text_assignController.Text = GetString("InputDeviceAssigner_ToUseAController");
        text_assignKeyboard.Text = GetString("InputDeviceAssigner_ToUseTheKeyboard")
            .Replace("[key]", CanvasMenu.WrapStringWithKeyboardBrackets(KeyCode.Space.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false)),
                StringComparison.Ordinal);
        button_cancel.UpdateButton(player, player.menusGoBack, GetString("Menus_Cancel"), null, touchscreen_showGlyphs: true);

        // Seats must exist before ShowCurrentPlayer and ShowAssignment index into the list.
        while (playerIcons.Count < totalPlayers)
            playerIcons.Add(MakeSeat());
        for (int i = 0; i < playerIcons.Count; i++)
        {
            var (icon, device, _) = playerIcons[i];
            icon.Object.Active = i < totalPlayers;
            // A picture from an earlier flow would look like a device already taken.
            device.Object.Active = false;
            // Centres the row: two players stand at -75 and 75, three at -150, 0 and 150. Hidden
            // seats are placed too, which does no harm.
            icon.Rect.AnchoredPosition = new Vector2((i - (totalPlayers - 1) * 0.5f) * SeatDistance, -130f);
            // playerInfos is empty for a new game and may be shorter than the row; such seats get
            // the plain person.
            var body = i < playerInfos.Length ? CreatureBodyProfile.Get(playerInfos[i].creatureBodyID) : null;
            icon.Show(
                body?.squarePortrait ?? Pictures.Get("icon/plain_person"), db.GetCouchCoopPlayerProfile(i).hudCornerColor, isLocked: false, hasBonus: false);
        }

        panel.Object.EnsurePanelIsVisible(topPoint.Object, bottomPoint.Object, factorInScreenBoundOptions: true);
    }

    /// <summary>As the pad that was used last calls them.</summary>
    private void ShowBumpers()
    {
        // Asked anew in each frame, so the pictures follow a change of pad while the prompt is
        // open. Without a pad both pictures become null.
        var pad = GamepadAPI.GetGamepadForDisplayPurposes(game.SystemPlayer!);
        image_leftBumper.Picture = pad?.GetButton(InputDeviceButtonID.LeftBumper).GlyphSprite;
        image_rightBumper.Picture = pad?.GetButton(InputDeviceButtonID.RightBumper).GlyphSprite;
    }

    private (ChooserIcon, UIImage, Scaler) MakeSeat()
    {
        var icon = ChooserIcon.Make(panel);
        var device = Widgets.Image("device", icon.Rect, null);
        device.KeepsAspect = true;
        device.Rect.Place(new Vector2(1f, 0f), new Vector2(22f, -20f), new Vector2(64f, 48f));
        var scaler = device.Object.Add(new Scaler { scaleA = new Vector2(0.3f), duration = 0.2f });
        // The picture grows in even while the game's time stands still.
        scaler.timer.useUnscaledTime = true;
        return (icon, device, scaler);
    }

    /// <summary>
    /// Runs at the start of each turn, after the player before has been given his device, since
    /// KeyboardCanBeTaken looks at what the players hold.
    /// </summary>
    private void ShowCurrentPlayer()
    {
        string name = game.humanPlayers[currentPlayerIndex].DefaultNameForCouchCoop;
        // The own name follows the default one after a colon, and is left out when it is empty or
        // the same.
        if (currentPlayerIndex < playerInfos.Length && playerInfos[currentPlayerIndex].couchCoopPlayerName is { Length: > 0 } own && own != name)
            name += Language.Current.ColonAndSpace + UIText.Plain(own);
        text_playerName.WriteToFit(name, 26, 580f);
        text_playerName.Tint = db.GetCouchCoopPlayerProfile(currentPlayerIndex).hudCornerColor;
        text_assignKeyboard.Object.Active = KeyboardCanBeTaken;
        // Goes through all seats in use, so that the glow also leaves the player before.
        for (int i = 0; i < totalPlayers; i++)
            playerIcons[i].Icon.EnableGlow(i == currentPlayerIndex, i == currentPlayerIndex ? 1.15f : 1f, animate: true);
    }

    /// <summary>
    /// Belongs to the player whose turn it still is, so it must run before currentPlayerIndex moves
    /// on.
    /// </summary>
    private void ShowAssignment(InputDevice claimed)
    {
        var (icon, device, scaler) = playerIcons[currentPlayerIndex];
        device.Picture = claimed.DeviceGlyph;
        device.Object.Active = true;
        scaler.BeginScaling();
        // Sparkles and seat are both children of the panel, so the position can be taken over as
        // it is.
        sparkles.Object.Get<UIRect>()!.AnchoredPosition = icon.Rect.AnchoredPosition;
        // Seats are made after the sparkles and would cover them; the last child is drawn on top.
        sparkles.Object.ChildIndex = int.MaxValue;
        sparkles.Emit(60);
    }
}
