namespace Cindervale;

/// <summary>
/// A button on a screen: its words with the sign of the key that presses it, and how it looks while it is pressed, chosen, dimmed or locked. It reads no input:
/// the screen that owns it does, and executes its <see cref="action"/>.
/// </summary>
public sealed partial class Button : CinderBehaviour
{
    private const float DimmedAlpha = 0.4f; // of the words
    private static readonly Color dimmedPlate = Color.Hex("#6b6078"); // never lets the room through

    public static readonly Vector2 RefreshButtonScale = new(0.85f);
    public static readonly Vector2 RefreshButtonScale_InnerScalerLarge = new(1.02f);

    /// <summary>0 for the first button of a screen; further ones ask their action the questions for second buttons.</summary>
    public byte index;
    public ButtonRole role;

    /// <summary>The press of the system player never lights it up.</summary>
    public bool isOnlyForHumanPlayers;
    public Action? action;

    /// <summary>While any of them is on the stack, the button cannot be pressed.</summary>
    public GameState[] gameStatesThatProhibitPressing = [];

    #region Its parts, as Make builds them

    public UIGroup canvasGroup = null!;

    /// <summary>Grows while it is pressed.</summary>
    public UIRect container = null!;
    public UIRect? refreshButton_innerScaler;
    public UIImage backgroundImage = null!;
    public UIImage hoveredGlowImage = null!;
    public UIRect indentContainer = null!;
    public UIGroup words = null!;
    public UIImage glyphImage = null!;

    /// <summary>The key in brackets, beside the words.</summary>
    public UIText keyComponent = null!;
    public UIText textComponent = null!;
    public int fontSize;
    public UIImage padlock = null!;

    /// <summary>Around the button that a click would press.</summary>
    public UIImage mouseHoverGlow = null!;

    /// <summary>Around the button that the keys would press.</summary>
    public UIImage focusedBorder = null!;
    public Scaler focusedBorderScaler = null!;
    public TouchArea touchArea = null!;
    public ButtonPopUpMessage? popUpMessage;

    #endregion

    public Color normalBackgroundColor = Color.White;
    public Color hoveredBackgroundColor = Color.White;
    public Vector2 largeScale = new(1.05f);
    public Vector2 indentSize = new(0f, -2f);

    /// <summary>Keeps glowing between presses.</summary>
    public bool retainHoverGlowImageEvenIfNotMousedOver;

    private bool isHovered;
    private bool obeysMouse; // in this frame

    public UIRect panelRect => canvasGroup.Rect;
    public bool IsHovered => isHovered;
    private bool IsRefreshButton => role == ButtonRole.Reload;

    public override void OnCreated() => ResetToDefaultAppearance();

    #region Pressed or not

    /// <summary>The key that presses it went down, or was let go.</summary>
    public void SetCursorIsOverButton(bool cursorIsOver)
    {
        bool wasHovered = isHovered;
        isHovered = cursorIsOver && IsClickable;
        if (!isHovered)
        {
            if (wasHovered)
                ResetToDefaultAppearance();
            return;
        }

        backgroundImage.Tint = hoveredBackgroundColor;
        hoveredGlowImage.Object.Active = true;
        indentContainer.AnchoredPosition = indentSize;
        container.Object.LocalScale = IsRefreshButton ? RefreshButtonScale : largeScale;
        if (refreshButton_innerScaler.Exists())
            refreshButton_innerScaler.Object.LocalScale = RefreshButtonScale_InnerScalerLarge;
    }

    public void ResetToDefaultAppearance()
    {
        DisableHoveredGlowImage();
        indentContainer.AnchoredPosition = Vector2.Zero;
        container.Object.LocalScale = IsRefreshButton ? RefreshButtonScale : Vector2.One;
        if (refreshButton_innerScaler.Exists())
            refreshButton_innerScaler.Object.LocalScale = Vector2.One;
    }

    public void DisableHoveredGlowImage()
    {
        hoveredGlowImage.Object.Active = false;
        backgroundImage.Tint = IsDimmed ? dimmedPlate : normalBackgroundColor;
    }

    /// <summary>By a finger or the mouse. Whoever asks would obey: for as long as its screen does, the button is framed under the mouse.</summary>
    public bool IsClicked()
    {
        obeysMouse = true;
        return touchArea.IsUp;
    }

    private bool LiesUnderMouse =>
        obeysMouse && !IsDimmed && Pointer.IsInUse && Pointer.IsVisible && game.SystemPlayer is { IsUsingKeyboard: true }
        && touchArea.PositionIsInside(Pointer.Position);

    public override void Late()
    {
        if (touchArea.IsHeld && !IsDimmed)
            hoveredGlowImage.Object.Active = true;
        else if (!retainHoverGlowImageEvenIfNotMousedOver && hoveredGlowImage.Object.Active)
            DisableHoveredGlowImage();
        mouseHoverGlow.Object.Active = LiesUnderMouse;
        obeysMouse = false;
        FollowInputDevice();
    }

    public override void OnDisabled()
    {
        popUpMessage?.HideMessageImmediately();
        SetCursorIsOverButton(false);
    }

    #endregion

    #region Allowed or not

    public bool IsDimmed => words.Alpha < 1f;

    public void Dim(bool doDim)
    {
        if (doDim == IsDimmed)
            return;
        words.Alpha = doDim ? DimmedAlpha : 1f;
        DisableHoveredGlowImage();
    }

    public void DimAsLocked() => Dim(true);
    public void DimAsDisabled() => Dim(true);

    public bool GameStateCurrentlyProhibitsPressing => Array.Exists(gameStatesThatProhibitPressing, static state => state.IsOnStack);

    /// <summary>While a scene fades, everything has been decided.</summary>
    public bool IsClickable =>
        Object.ActiveInTree && !IsDimmed && canvasGroup.Alpha == 1f && !GameStateCurrentlyProhibitsPressing && !game.cutscene.IsFadingToBlack;

    public void BecomeFocused()
    {
        focusedBorder.Object.Active = true;
        focusedBorderScaler.BeginScaling();
    }

    public void BecomeUnfocused() => focusedBorder.Object.Active = false;

    /// <summary>
    /// Of several buttons in a list, the keys press the chosen one: it alone is red, and framed. Fingers choose none; for them the first one is red.
    /// </summary>
    public static void Mark(Button chosen, List<Button> list)
    {
        bool isForFingers = InputDevice.ShouldShowTouchscreenButtons;
        foreach (var button in list)
        {
            button.SetQuiet(button != (isForFingers ? list[0] : chosen));
            if (button != chosen || isForFingers)
                button.BecomeUnfocused();
            else if (!button.focusedBorder.Object.Active)
                button.BecomeFocused();
        }
    }

    #endregion
}

/// <summary>What a button is for; fingers see it as a sign.</summary>
public enum ButtonRole : byte { Plain, Back, Confirm, Plus, Close, Reload }
