/*
 * Shows a row of keys for each action at the lower edge, for a single player, and lets him toggle
 * it by a key. OnRoomIsBeingRevealed and Frame decide when it comes and goes, ShowControlsPanel
 * and HideControlsPanel change the state, and Begin restarts the timer for a fade. WriteRows fills
 * the rows for the current player and device, and Break spreads them over one or two lines. Move
 * runs at each Begin and in each Frame that shows the panel: it sets alpha, scale and place, and
 * finishes a fade when the timer is done.
 */
using static Cindervale.ControlsPanelState;

namespace Cindervale;

/// <summary>
/// Which key does what, at the lower edge of the first room of a session. What is held lights up, so that newcomers find out by trying. Whoever knows it all
/// hides it by a key, and whoever has forgotten brings it back.
/// </summary>
public sealed class ControlsPanel : CinderBehaviour
{
    private const float FadeDuration = 0.25f, Rise = 5f;
    private const float AboveEdge = 24f, AboveEdge_Online = 62f, SideMargin = 20f; // canvas units; online, the corner tells where one plays
    private const float SmallestScale = 0.55f; // before it takes a second line
    private const float BesideWeapon = 14f;

    public Shaker shaker = null!;

    private readonly Timer timer = new();
    private readonly List<ControlsPanelRow> rows = [];
    /// <summary>
    /// The second line is active only while one line would be too small to read.
    /// </summary>
    private readonly UIRect[] lines = new UIRect[2];
    private UICanvas canvas = null!;
    private UIRect panel = null!;
    private UIGroup canvasGroup = null!;
    private UIText text_toggle = null!;
    private Player? player;
    /// <summary>
    /// The device for which the rows were written last; Frame compares it with the one in use.
    /// </summary>
    private InputDevice? shownDevice;
    private ushort roomNumber;
    private bool isCovered; // by a menu, in which keys and language may change
    private float left; // taken by the panel of the weapon, with the longest name so far: the keys don't jump about

    /// <summary>Only newcomers need it, and they see it at once.</summary>
    public bool hasBeenShownThisSession { get; private set; }

    public ControlsPanelState state { get; private set; }
    /// <summary>
    /// Stays true while a menu covers the panel, as only the alpha goes to 0 then.
    /// </summary>
    public bool IsActive => canvas.Object.Active;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Hud, order: -1, active: false);
        canvasGroup = canvas.Object.Add<UIGroup>();
        game.LanguageChanged += () => WriteRows();
        var shaken = UIRect.Make("shaken", canvas.Rect).Stretch();
        shaker = shaken.Object.Add(new Shaker { maxAmount = 5f });
        panel = UIRect.Make("panel", shaken);
        (panel.AnchorMin, panel.AnchorMax, panel.Pivot, panel.Size) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, new Vector2(100f));
        var tab = Widgets.Image("toggle", panel, "ui/tooltip").Rect;
        (tab.AnchorMin, tab.AnchorMax, tab.Pivot, tab.AnchoredPosition, tab.IgnoresLayout) =
            (Vector2.One, Vector2.One, Vector2.UnitX, new Vector2(-14f, -7f), true);
        tab.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(16f, 7f), ControlsWidths = true, ControlsHeights = true });
        tab.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        text_toggle = Widgets.Label("text", tab, 16, tint: Widgets.Lilac);
        var plate = Widgets.Image("plate", panel, "ui/plate").Rect;
        Widgets.Image("rim", plate, "ui/plate_rim", Color.Hex("#6a4a86"));
        // Tab and plate lie in the panel but outside its layout, so the lines of keys alone
        // determine its size.
        plate.IgnoresLayout = true;
        panel.Object.Add(new UILayoutVertical
        {
            Padding = new UIEdges(26f, 28f, 15f, 10f),
            Spacing = 14f,
            ControlsWidths = true,
            ControlsHeights = true,
            Align = UIAlign.UpperCentre,
        });
        panel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i] = UIRect.Make("line", panel);
            lines[i].Object.Add(new UILayoutHorizontal { Spacing = 34f, ControlsWidths = true, ControlsHeights = true });
        }

        // Every row starts in the first line; Break moves them later.
        foreach (var (id, other, sign) in ControlsPanelRow.All)
            rows.Add(ControlsPanelRow.Make(lines[0], id, other, sign));
    }

    /// <summary>A room comes into view.</summary>
    public void OnRoomIsBeingRevealed(ushort newRoomNumber)
    {
        // With more heroes, or if ShowControlsPanel refuses, the panel doesn't count as shown, and
        // the next room tries again.
        if (!hasBeenShownThisSession && game.activeHumanPlayers.Count == 1)
            ShowControlsPanel(game.activeHumanPlayers[0]);
        else if (newRoomNumber != roomNumber && roomNumber != 0) // nobody has learnt to fight in the home room
            HideControlsPanel(hideImmediately: true);
        // Stored last, since the test above needs the number of the room before. It is 0 until the
        // first room.
        roomNumber = newRoomNumber;
    }

    /// <param name="newPlayer">Whose keys are shown.</param>
    public void ShowControlsPanel(Player newPlayer)
    {
        // The pattern fails for a touchscreen and also for a player without a device, so both hide
        // the panel.
        if (newPlayer.inputDevice is not { IsTouchscreen: false } device)
        {
            HideControlsPanel(hideImmediately: true); // controls for fingers lie there, and show themselves
            return;
        }
        (player, shownDevice, hasBeenShownThisSession) = (newPlayer, device, true);
        WriteRows();
        // Already there or on its way: the new keys are written, but the fade doesn't start over.
        if (state is Visible or BecomingVisible)
            return;
        canvas.Object.Active = true;
        // Each showing measures the weapon panel afresh. This comes before Begin, whose call of
        // Move raises it again.
        left = 0f;
        Begin(BecomingVisible);
    }

    private void WriteRows()
    {
        // A change of language may call this before anybody's keys have been shown.
        if (!player.Exists() || shownDevice == null)
            return;
        foreach (var row in rows)
            row.Init(player);
        string key = shownDevice.usesKeyboardKeys
            ? player.toggleControlsPanel.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false)
            : "";
        text_toggle.Text = CanvasMenu.WrapStringWithKeyboardBrackets(key) + " " + GetString("COMMON_Toggle");
        // Without keyboard keys the name is empty, and the whole tab is hidden rather than showing
        // empty brackets.
        text_toggle.Rect.Object.Parent!.Active = key.Length > 0;
        // New names may be shorter, so it tries one line again; Move goes back to two if that is
        // too wide.
        Break(into: 1);
    }

    private void Break(int into)
    {
        // Integer division keeps the order and fills the lines evenly. Of 8 rows into 2 lines,
        // rows 0 to 3 give 0 and rows 4 to 7 give 1; into 1 line, all give 0.
        for (int i = 0; i < rows.Count; i++)
            rows[i].Object.SetParent(lines[i * into / rows.Count].Object, keepWorldPlacement: false);
        lines[1].Object.Active = into > 1;
        // Move divides by the width of the panel, which has to fit the new arrangement at once.
        panel.LayoutNow();
    }

    public void HideControlsPanel(bool hideImmediately)
    {
        if (!IsActive)
            return;
        if (hideImmediately)
            (state, canvas.Object.Active) = (Null, false);
        else
            Begin(BecomingHidden);
    }

    private void Begin(ControlsPanelState next)
    {
        state = next;
        timer.SetNewDuration(FadeDuration);
        // Applies the start of the fade at once, so that the panel isn't seen for a moment with
        // its former alpha.
        Move();
    }

    /// <summary>
    /// Has to run while the panel is hidden as well, or the key could not bring it back.
    /// </summary>
    public override void Frame()
    {
        if (!game.PlayerIsRompingThroughDungeon)
        {
            HideControlsPanel(hideImmediately: true);
            return;
        }

        if (!InputPreventer.IsOn && game.TotalHumanPlayers == 1 && game.GameState is { allowPlayerCreatureInput: true }
            && game.activeHumanPlayers[0] is { toggleControlsPanel.isDown: true } asking)
        {
            // A panel that is fading out counts as hidden here, so a second press brings it back.
            if (state is Visible or BecomingVisible)
                HideControlsPanel(hideImmediately: false);
            else
                ShowControlsPanel(asking);
        }

        if (state == Null || !player.Exists())
            return;
        // Changing from keyboard to controller writes the rows anew; changing to a touchscreen
        // hides the panel.
        if (player.inputDevice != shownDevice)
            ShowControlsPanel(player);
        foreach (var row in rows)
            row.OnUpdate();
        Move();
    }

    private void Move()
    {
        // How much of the panel is there, from 0 to 1; both its alpha and its rise follow it.
        float seen = state switch
        {
            BecomingVisible => timer.PercentageDoneSmoothStep,
            BecomingHidden => 1f - timer.PercentageDoneSmoothStep,
            _ => 1f,
        };
        // A scene, a menu or a conversation wants the lower edge for itself.
        bool wasCovered = isCovered;
        isCovered = game.GameState is not { allowPlayerCreatureInput: true };
        canvasGroup.Alpha = isCovered ? 0f : seen;
        // Uncovered again: keys or language may be others now, so the rows are written before the
        // panel is measured.
        if (wasCovered && !isCovered)
            WriteRows();
        float screen = canvas.Rect.Width, hud = game.hud_singleplayer.ScaleForScreen;
        left = MathF.Max(left, game.hud_singleplayer.EndOfWeaponPanel + BesideWeapon);
        // With 1000 units of screen, 300 taken on the left and a panel of 1400, the scale would be
        // 680 / 1400 = 0.49, below 0.55, so it breaks. Asking whether the second line is active
        // keeps it from breaking again in each frame.
        if (!lines[1].Object.Active && (screen - left - SideMargin) / MathF.Max(1f, panel.Width) < SmallestScale)
            Break(into: 2); // nobody could read it in one
        // Measured again, because Break may just have made the panel narrower. It is never larger
        // than the rest of the HUD.
        float scale = MathF.Min(hud, (screen - left - SideMargin) / MathF.Max(1f, panel.Width));
        panel.Object.LocalScale = new Vector2(scale);
        // In the middle of the screen, unless that would run into the weapon panel; then it starts
        // at left. The scale above leaves the right margin free in either case. While it is fading
        // in, it rises the last 5 units.
        panel.AnchoredPosition = new Vector2(MathF.Max(left, (screen - scale * panel.Width) / 2f),
            (device.isOnline ? AboveEdge_Online : AboveEdge) - Rise * (1f - seen));
        if (!timer.IsDone)
            return;
        if (state == BecomingVisible)
            state = Visible;
        else if (state == BecomingHidden)
            HideControlsPanel(hideImmediately: true);
    }
}
