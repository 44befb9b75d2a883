namespace Cindervale;

// Where the lines, the box and the hint are. The lowest part of the corner belongs to the signs of the machine.
public sealed partial class ChatPanel
{
    // Canvas units.
    private const float BelowAll = 62f, AboveControls = 172f, AboveDisplays = 190f;
    private const float Width = 440f, BetweenRows = 8f, BoxHeight = 46f;

    private UIRect place = null!, rowContainer = null!;
    private InputPrompt inputPrompt = null!;
    private UIText text_keyCode_chat = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt, order: -1);
        place = Widgets.Group("place", canvas.Rect, new Vector2(1f, 0f), new Vector2(-30f, BelowAll), new Vector2(Width, 0f));
        rowContainer = Widgets.Group("rows", place, Vector2.Zero, Vector2.Zero, new Vector2(Width, 0f));
        inputPrompt = InputPrompt.Make("box", place, fontSize: 18, wraps: false, InputPromptTextAlignment.Left);
        inputPrompt.Rect.Place(Vector2.Zero, Vector2.Zero, new Vector2(Width, BoxHeight));
        inputPrompt.showImmediately = inputPrompt.fadeOutImmediately = inputPrompt.addGameStateToStack = true;
        text_keyCode_chat = Widgets.Label("hint", place, 16, UIAlign.MiddleRight, Widgets.Lilac.WithAlpha(0.8f));
        text_keyCode_chat.Outline = new UIOutline(Widgets.Ink, 2f);
        text_keyCode_chat.Rect.Place(Vector2.Zero, Vector2.Zero, new Vector2(Width, 24f));
        text_keyCode_chat.Object.Active = false;
        game.SetInputTaker(InputOrder.ChatPanel, this);
    }

    /// <summary>The newest at the bottom, above the box or the hint.</summary>
    internal void PlaceRows()
    {
        const float WidthForFullSize = 1600f, SmallestScale = 0.7f;
        place.Object.LocalScale = new Vector2(Math.Clamp(Banner.WidthOfScreen / WidthForFullSize, SmallestScale, 1f));
        float y = inputPrompt.IsShowing ? BoxHeight + 10f : 34f;
        for (int i = currentRows.Count - 1; i >= 0; i--)
        {
            currentRows[i].PlaceAt(y);
            y += currentRows[i].Height + BetweenRows;
        }
    }

    /// <summary>The hint is there until somebody has used it a few times. All of it keeps off whatever else lies at the lower edge.</summary>
    public override void Late()
    {
        const float AboveKeyboard = 14f;
        float below = inputPrompt.IsShowing && game.screenKeyboard.IsVisible ? game.screenKeyboard.CoveredHeight + AboveKeyboard
            : game.controlsPanel.IsActive ? AboveControls
            : game.IsCouchCoop ? AboveDisplays
            : BelowAll;
        if (place.AnchoredPosition.Y != below)
            place.AnchoredPosition = new Vector2(place.AnchoredPosition.X, below);

        bool isNeeded = device.isOnline && numberOfTimesChatted < NumberOfTimesChattedCap && game.GameState is { allowPlayerCreatureInput: true } &&
            game.SystemPlayer is { IsUsingKeyboard: true } && !inputPrompt.IsShowing;
        if (isNeeded == text_keyCode_chat.Object.Active)
            return;
        text_keyCode_chat.Object.Active = isNeeded;
        if (!isNeeded)
            return;
        PlaceRows(); // it is as large as they are
        string key = game.SystemPlayer!.chatPanel_open.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false);
        text_keyCode_chat.Text = $"{CanvasMenu.WrapStringWithKeyboardBrackets(key)} {GetString("Chat_Chat")}";
    }

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged)
            PlaceRows();
    }
}
