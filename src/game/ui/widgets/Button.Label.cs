using static Cindervale.InputDeviceGlyphID;

namespace Cindervale;

// The words, and before them the sign of the key, the pad's button or the finger that presses it.
public sealed partial class Button
{
    private const float Gap = 8f;

    /// <summary>Of letters with which its words have room, whatever the buttons beside it need.</summary>
    private int fittingSize;

    // What the label was made of, to make it anew when the player takes another device.
    private Player? lastPlayer;
    private InputAction? lastInputAction;
    private string lastStringToDisplay = "";
    private Action? lastAction;
    private InputDevice? labelledFor;

    /// <summary>As it is read: "[E] Take".</summary>
    public string VisibleText => !keyComponent.Object.Active ? textComponent.Text
        : KeyStandsLast ? $"{textComponent.Text} {keyComponent.Text}" : $"{keyComponent.Text} {textComponent.Text}";

    private bool KeyStandsLast => keyComponent.Object.ChildIndex > textComponent.Object.ChildIndex;

    /// <summary>Shows a press and what it does, and dims the button if that is not possible now.</summary>
    /// <param name="player">Whose keys are shown.</param>
    /// <param name="inputAction">What presses the button; none shows no key.</param>
    /// <param name="stringToDisplay">The words.</param>
    /// <param name="newAction">What it would do. A button without one is never dimmed.</param>
    /// <param name="touchscreen_showGlyphs">Signs for fingers, too.</param>
    public void UpdateButton(Player? player, InputAction? inputAction, string stringToDisplay, Action? newAction, bool touchscreen_showGlyphs)
    {
        (lastPlayer, lastInputAction, lastStringToDisplay, lastAction) = (player, inputAction, stringToDisplay, newAction);
        padlock.Object.Active = false;
        Dim(newAction != null
            && (IsRefreshButton ? newAction.DimRefreshButton : index == 0 ? newAction.DimConfirmButton : newAction.DimConfirmButton_Secondary));
        SetActiveIfNeeded();
        WriteLabel(touchscreen_showGlyphs);
    }

    public void UpdateButton_SetAsLocked(Player? player)
    {
        UpdateButton(player, null, GetString("COMMON_Locked"), null, touchscreen_showGlyphs: true);
        glyphImage.Object.Active = false;
        padlock.Object.Active = true;
        DimAsLocked();
    }

    public void SetText(string text)
    {
        glyphImage.Object.Active = keyComponent.Object.Active = false;
        Write(text);
    }

    public void SetTextFromActionTitle() => SetText(action?.Title ?? "");

    public void SetGlyphAndText(InputDeviceGlyphProfile glyphProfile, string text) => SetPictureAndText(glyphProfile.Sprite, text);

    public void SetPictureAndText(Picture? picture, string text)
    {
        glyphImage.Picture = picture;
        glyphImage.Object.Active = !padlock.Object.Active;
        keyComponent.Object.Active = false;
        Write(text);
    }

    /// <summary>For a screen on which only that key does it, whatever the player has bound. It does not follow the player to another device.</summary>
    public void SetKeyAndText(KeyCode key, string text)
    {
        labelledFor = null;
        padlock.Object.Active = false;
        ShowKey(key.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false), text);
    }

    public void SetWidth(float width)
    {
        panelRect.Width = width;
        FitWords();
    }

    /// <summary>Somebody else has given it another width.</summary>
    public void FitWords() => Write(textComponent.Text);

    /// <summary>How wide it would like to be.</summary>
    public float WantedWidth
    {
        get
        {
            textComponent.FontSize = fontSize;
            return textComponent.PreferredWidth + AroundWords;
        }
    }

    /// <summary>The edges, and what stands beside the words.</summary>
    private float AroundWords => 44f
        + (glyphImage.Object.Active || padlock.Object.Active ? 1.6f * fontSize + Gap : 0f)
        + (keyComponent.Object.Active ? keyComponent.PreferredWidth + Gap : 0f);

    private void Write(string words)
    {
        const float Spare = 14f; // that the edges give away before words get smaller
        textComponent.WriteToFit(words, fontSize, panelRect.Width - AroundWords + Spare);
        fittingSize = textComponent.FontSize;
        MatchNeighbours();
    }

    /// <summary>Equals beside or below each other have letters of one size, that of the longest.</summary>
    private void MatchNeighbours()
    {
        if (!Object.Active || Object.Parent is not { } parent)
            return;
        int size = fittingSize;
        foreach (var neighbour in parent.Children)
        {
            if (EqualIn(neighbour) is { } equal)
                size = Math.Min(size, equal.fittingSize);
        }

        foreach (var neighbour in parent.Children)
            EqualIn(neighbour)?.textComponent.FontSize = size;

        Button? EqualIn(SceneObject neighbour) =>
            neighbour.Active && neighbour.Get<Button>() is { fittingSize: > 0 } equal && equal.fontSize == fontSize ? equal : null;
    }

    private void FollowInputDevice()
    {
        if (labelledFor != null && DeviceOf(lastPlayer) != labelledFor)
            WriteLabel(alertBox.ShouldShowTouchscreenGlyphs);
    }

    private static InputDevice? DeviceOf(Player? player) => player?.inputDevice ?? game.DefaultFallbackInstantiatedInputDevice;

    private void WriteLabel(bool touchscreen_showGlyphs)
    {
        labelledFor = DeviceOf(lastPlayer);
        if (labelledFor == null)
        {
            Log.Warn("WARNING: player.InputDevice is null");
            return;
        }

        if (labelledFor.usesKeyboardKeys)
            ShowKey(lastInputAction?.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: false), lastStringToDisplay);
        else if (labelledFor.usesGlyphs && lastInputAction?.MainControllerButton.GlyphProfile is { } glyph)
            SetGlyphAndText(glyph, lastStringToDisplay);
        else if (labelledFor.IsTouchscreen && touchscreen_showGlyphs && role != ButtonRole.Plain)
            ShowForFingers();
        else
            SetText(lastStringToDisplay);
    }

    private void ShowKey(string? key, string words)
    {
        glyphImage.Object.Active = false;
        keyComponent.Object.Active = key.HasLength();
        if (key.HasLength())
        {
            keyComponent.Text = CanvasMenu.WrapStringWithKeyboardBrackets(key);
            keyComponent.Object.ChildIndex = key == StringConsts.RightTriangle ? int.MaxValue : 0; // an arrow points away from the words
        }
        Write(words);
    }

    private void ShowForFingers()
    {
        var own = index == 0 ? lastAction?.ConfirmButtonTouchscreenGlyphProfile : lastAction?.ConfirmButtonTouchscreenGlyphProfile_Secondary;
        switch (role)
        {
            case ButtonRole.Back when lastAction == null && lastInputAction is { id: InputActionID.Menus_GoBack } && canvasMenu.IsOnSubPage:
                SetGlyphAndText(Database.GlyphOf(Touchscreen_Back), GetString("Menus_Back"));
                break;
            case ButtonRole.Confirm when lastAction == null && index == 1:
                break;
            case ButtonRole.Confirm when lastAction != null && own == null:
                SetText(lastStringToDisplay);
                break;
            default:
                var usual = role switch
                {
                    ButtonRole.Confirm => Touchscreen_Confirm,
                    ButtonRole.Plus => Touchscreen_Plus,
                    ButtonRole.Reload => Touchscreen_Reload,
                    _ => Touchscreen_Close,
                };
                SetGlyphAndText((role is ButtonRole.Confirm or ButtonRole.Reload ? own : null) ?? Database.GlyphOf(usual), lastStringToDisplay);
                break;
        }
    }
}
