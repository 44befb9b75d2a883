/*
 * Lets the player page through a list of touch control options and change each one with a single
 * slider. Entering the game state calls OnAddedToStack, which lists the options before anything
 * reads CurrentOption, then shows the canvas. From then on Frame turns arrows and buttons into
 * calls of SetCurrentOption, while the slider writes straight into the current option. Changes
 * stay in memory until the state is left, when GameState_UsingTouchscreenConfigurator hides the
 * canvas and writes the files once.
 */
namespace Cindervale;

/// <summary>
/// Where players arrange what their fingers play with: the controls are there as in a fight, and one after the other of their settings stands above them with a
/// slider.
/// </summary>
public sealed class TouchscreenConfigurator : CinderBehaviour
{
    private static readonly SoundEffectProfile navigateSound = new("menu_move");
    private static readonly SoundEffectProfile finishSound = new("menu_close");

    private readonly List<TouchscreenOption> options = [];
    private UICanvas canvas = null!;
    private UIRect panel = null!, attentionPoint = null!;
    private UIText text_windowTitle = null!, text_optionTitle = null!, text_xOfY = null!;
    private UISlider slider = null!;
    private TouchArea_OptionNavigator touchArea_prevOption = null!, touchArea_nextOption = null!;
    private Button button_default = null!, button_finish = null!;
    private ParticleSystem attentionParticles = null!;
    private Scaler titleScaler = null!;
    private int currentIndex;
    /// <summary>
    /// The arrow setting for which the options were last listed; ListOptions compares it to see
    /// whether the list still fits.
    /// </summary>
    private bool hadFixedArrows;

    /// <summary>
    /// Throws while the list is empty, so ListOptions must have run first.
    /// </summary>
    public TouchscreenOption CurrentOption => options[currentIndex];

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, active: false);
        panel = Widgets.Image("panel", canvas.Rect, "ui/panel").Rect;
        panel.Place(new Vector2(0.5f, 1f), new Vector2(0f, -14f), new Vector2(640f, 286f));
        text_windowTitle = Widgets.Heading("window", panel, 17, UIAlign.UpperCentre, Widgets.Ember);
        text_windowTitle.Rect.Stretch(new UIEdges(40f, 40f, 26f, 0f));
        text_optionTitle = Widgets.Heading("title", panel, 25);
        text_optionTitle.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -54f), new Vector2(470f, 40f));
        titleScaler = text_optionTitle.Object.Add(new Scaler { scaleA = new Vector2(0.9f), duration = 0.15f });
        titleScaler.timer.useUnscaledTime = true;
        text_xOfY = Widgets.Label("number", panel, 16, tint: Widgets.Lilac);
        text_xOfY.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -92f), new Vector2(200f, 22f));
        slider = UISlider.Make(panel, new Vector2(0.5f, 1f), new Vector2(0f, -156f), 500f);
        // Looks up CurrentOption at each move, so this one handler serves whichever option is on
        // show.
        slider.Moved = value => CurrentOption.SetInt(value.byteAmount, saveToDisk: false);
        touchArea_prevOption = Arrow("previous", 0f);
        touchArea_nextOption = Arrow("next", 1f);

        button_default = Button.Make("default", panel, 290f, fontSize: 17, height: 48f, isQuiet: true);
        button_default.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-128f, 26f), new Vector2(290f, 48f));
        button_finish = Button.Make("finish", panel, 240f, fontSize: 19, height: 48f, role: ButtonRole.Confirm);
        button_finish.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(145f, 26f), new Vector2(240f, 48f));

        attentionPoint = Widgets.Group("attention", Widgets.WholeScreen("room", canvas.Rect), Vector2.Zero, Vector2.Zero, Vector2.Zero);
        attentionParticles = attentionPoint.Object.Add(
            new ParticleSystem { Recipe = ParticleRecipe.Get("attentionParticles"), PlaysAtOnce = false, IsUnscaled = true });
        attentionPoint.Object.Add<UIParticles>();

        // Side is the anchor across the panel: 0 puts the area at the left edge, 1 at the right.
        TouchArea_OptionNavigator Arrow(string name, float side)
        {
            const float Width = 84f; // a thumb is broader than the arrow
            var whole = Widgets.Group(name, panel, new Vector2(side, 1f), new Vector2(0f, -36f), new Vector2(Width, 84f));
            var arrow = Widgets.Image("arrow", whole, "ui/page_arrow");
            arrow.KeepsAspect = true;
            arrow.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(34f, 44f));
            // Mirrors only the picture for the left side; the touch area around it keeps its
            // scale.
            arrow.Object.LocalScale = new Vector2(side == 0f ? -1f : 1f, 1f);
            return whole.Object.Add<TouchArea_OptionNavigator>();
        }
    }

    internal void OnAddedToStack()
    {
        ListOptions();
        canvas.Object.Active = true;
        // Shrinks the panel on low canvases: a height of 720 gives 0.8, 600 stops at 0.7, and 900
        // or more leaves it at full size.
        panel.Object.LocalScale = new Vector2(Math.Clamp(canvas.Rect.Height / 900f, 0.7f, 1f));
        text_windowTitle.Text = GetString("Touchscreen_TouchscreenConfigurator");
        button_finish.UpdateButton(game.SystemPlayer, null, GetString("COMMON_Done"), null, touchscreen_showGlyphs: true);
        // Fills in title, number and slider anew even if the list was kept, and so returns to the
        // option that was shown last.
        SetCurrentOption(currentIndex, playSound: false);
    }

    internal void Close() => canvas.Object.Active = false;

    /// <summary>In the order of the hands. Arrows that come to the thumb have no place to be moved to.</summary>
    private void ListOptions()
    {
        var all = app.options;
        // A list that still fits is kept together with its index. If the arrow setting has
        // changed, the index goes back to 0, because the length changes between 16 and 14 and an
        // old index could lie past the end.
        if (options.Count > 0 && hadFixedArrows == all.TouchscreenArrowsAreStatic)
            return;
        (currentIndex, hadFixedArrows) = (0, all.TouchscreenArrowsAreStatic);
        options.Clear();
        if (hadFixedArrows)
            options.AddRange([all.touchscreen_positionX_movementArrows, all.touchscreen_positionY_movementArrows]);
        options.AddRange([
            all.touchscreen_movement_iconStyle, all.touchscreen_movement_iconSize, all.touchscreen_movement_arrowGap, all.touchscreen_movement_iconOpacity,
            all.touchscreen_actions_buttonLayout, all.touchscreen_actions_buttonOrder, all.touchscreen_actions_iconSize, all.touchscreen_actions_iconOpacity,
            all.touchscreen_actions_backgroundOpacity, all.touchscreen_positionX_actionButtons, all.touchscreen_positionY_actionButtons,
            all.touchscreen_interact_positionY, all.touchscreen_interact_spacing, all.touchscreen_bottomButtons_positionY,
        ]);
    }

    /// <summary>
    /// The index must lie within the list, for it is not checked here; Frame wraps it round before
    /// it calls.
    /// </summary>
    public void SetCurrentOption(int index, bool playSound)
    {
        currentIndex = index;
        text_optionTitle.WriteToFit(CurrentOption.Title, 25, text_optionTitle.Rect.Width);
        text_xOfY.Text = $"{index + 1} / {options.Count}";
        titleScaler.BeginScaling();
        ShowValue();
        button_default.SetText(GetString("COMMON_Default") + Language.Current.ColonAndSpace + CurrentOption.DefaultValueString);
        // The number passed rises by 0.04 with each area: area 0 gives 0.94, area 3 gives 1.06.
        if (playSound)
            navigateSound.PlaySoundEffect(0.94f + 0.04f * (int)CurrentOption.Area);
        EmitAttentionParticles();
    }

    private void ShowValue() => slider.SetNotches(CurrentOption.NotchValues, CurrentOption.ByteAmount);

    /// <summary>A ring around what is changed.</summary>
    private void EmitAttentionParticles()
    {
        // An area without a pixel position gets no ring.
        if (game.creatureTouchAreas.PixelOf(CurrentOption.Area) is not { } pixel)
            return;
        // The position comes in screen pixels, but the anchor wants canvas units: at a factor of
        // 0.5, pixel 400 becomes 200.
        attentionPoint.AnchoredPosition = pixel * app.options.uiScale.DownscalePercentage;
        // Removes the ring of the option before, so that quick paging does not leave several on
        // the screen.
        attentionParticles.Clear();
        attentionParticles.Emit(1);
    }

    public override void Frame()
    {
        // Close only hides the canvas, so this check keeps the buttons and the go-back key from
        // acting in other states.
        if (game.GameState != db.gameState_usingTouchscreenConfigurator)
            return;
        // Asked in each frame, since the slider can move the value to or from its default at any
        // time.
        button_default.Dim(CurrentOption.ValueIsDefault);
        // A drag comes before all else: if the page turned under it, the next move of the slider
        // would be written into another option.
        if (slider.IsBeingDragged)
        {
            // One thing at a time.
        }
        else if (touchArea_prevOption.isHeld_repeatTickThisFrame)
        {
            // Adding the count first keeps the number from going below 0, where the remainder
            // would be negative: with 16 options, index 0 gives 15 % 16 = 15.
            SetCurrentOption((currentIndex + options.Count - 1) % options.Count, playSound: true);
        }
        else if (touchArea_nextOption.isHeld_repeatTickThisFrame)
        {
            // After the last comes the first: with 16 options, index 15 gives 16 % 16 = 0.
            SetCurrentOption((currentIndex + 1) % options.Count, playSound: true);
        }
        else if (button_default.IsClicked() && !CurrentOption.ValueIsDefault)
        {
            CurrentOption.ResetToDefault(saveToDisk: false);
            // The value changed without the slider, which has to be set to it again.
            ShowValue();
            navigateSound.PlaySoundEffect();
        }
        else if (button_finish.IsClicked() || game.SystemPlayer is { menusGoBack.isUp: true })
        {
            finishSound.PlaySoundEffect();
            // Touch areas let go and take no new finger while input is prevented, so the press
            // that closes this does not reach them too.
            InputPreventer.PreventInput();
            db.gameState_usingTouchscreenConfigurator.RemoveFromStack();
        }
    }
}

/// <summary>The menu makes room for the controls and comes back afterwards.</summary>
public sealed class GameState_UsingTouchscreenConfigurator : GameState
{
    public override void OnAddedToStack()
    {
        canvasMenu.SlideDown(playSoundEffect: false);
        game.miniPauseMenu.Object.Active = false;
        game.touchscreenConfigurator.OnAddedToStack();
    }

    public override void OnRemovedFromStack()
    {
        game.touchscreenConfigurator.Close();
        // The one place here that saves: the slider and the default button both change options
        // with saveToDisk off.
        app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
        // The main menu comes back only during a dungeon run with the party alive and a system
        // player present; otherwise it stays down.
        if (game.PlayerIsRompingThroughDungeon && game.currentGameStruct.PartyIsAlive && game.SystemPlayer is { } player)
            canvasMenu.SlideUp(showBlackOverlay: false, player, db.gameState_usingMainMenu, playSound: true);
    }
}
