using System.Globalization;

namespace Cindervale;

// What is typed, and how it is shown while it is.
public sealed partial class InputPrompt
{
    private const float FurtherBackspaceDelay = 0.04f; // seconds between two letters while it is held

    private readonly Timer backspaceTimer = new() { useUnscaledTime = true };
    private string realtimeInput = "";
    private string placeholder = "";

    /// <summary>The text as it stands in the box. Whatever comes from the keyboard or another program is harmless in it: no tags, no line breaks.</summary>
    public string RealtimeInput
    {
        get => realtimeInput;
        set => realtimeInput = UIText.Plain(UIText.Plain(value, int.MaxValue), customString.MaxLength);
    }

    public void SetPlaceholderString(string text)
    {
        placeholder = text;
        UpdateDisplay();
    }

    /// <summary>Takes what was typed and pasted since the last frame.</summary>
    /// <returns>Whether the box shows something else now.</returns>
    public bool AmendRealtimeInputWithInputThisFrame()
    {
        if (InputPreventer.IsOn || !CanAcceptInput || requiredGameState != null && requiredGameState != game.GameState)
            return false;
        string before = realtimeInput;
        bool isControlHeld = Keys.IsHeld(KeyCode.LeftControl) || Keys.IsHeld(KeyCode.RightControl);
        if (BackspaceActs())
            RealtimeInput = isControlHeld ? WithoutLastWord(before) : WithoutLastSign(before);
        bool isPasting = isControlHeld && Keys.WentDown(KeyCode.V);
        string added = isPasting ? Clipboard.Text : Keys.Typed;
        if (added.Length > 0)
            RealtimeInput += customString.onlyAllowNumbers ? string.Concat(added.Where(char.IsAsciiDigit)) : added;
        if (game.screenKeyboard.IsVisible)
            RealtimeInput = game.screenKeyboard.Amend(realtimeInput, game.SystemPlayer!);
        if (realtimeInput == before)
            return false;
        UpdateDisplay();
        return true;
    }

    private bool BackspaceActs()
    {
        bool wentDown = Keys.WentDown(KeyCode.Backspace);
        if (!wentDown && !(Keys.IsHeld(KeyCode.Backspace) && backspaceTimer.IsDone))
            return false;
        backspaceTimer.SetNewDuration(wentDown ? InputAction.LongRepeatDelay : FurtherBackspaceDelay);
        return true;
    }

    /// <summary>What a reader takes for one sign may be several characters.</summary>
    internal static string WithoutLastSign(string text) => text.Length == 0 ? text : text[..StringInfo.ParseCombiningCharacters(text)[^1]];

    private static string WithoutLastWord(string text) => text[..(text.TrimEnd().LastIndexOf(' ') + 1)];

    public void ApplyNewText(string text)
    {
        RealtimeInput = text.Trim();
        customString.SetStringAndTrimIfNeeded(realtimeInput);
        UpdateDisplay();
    }

    public void Clear() => ApplyNewText("");

    private void UpdateDisplay()
    {
        bool isEmpty = realtimeInput.Length == 0;
        string shown = isEmpty ? placeholder : customString.DisplayOf(realtimeInput);
        inputTextComponent.Text = shown;
        inputTextComponent.Tint = isEmpty ? placeholder_fadedColor : placeholder_regularColor;
        // The same text unseen, and the caret behind it, or before a placeholder. A second one keeps it in the middle.
        string unseen = $"<color=#00000000>{shown}</color>";
        bool isLeft = textAlignment == InputPromptTextAlignment.Left;
        caretText.Text = isEmpty ? isLeft ? "|" : $"|{unseen}<color=#00000000>|</color>" : isLeft ? $"{unseen}|" : $"<color=#00000000>|</color>{unseen}|";
        ShowLastWords();
        if (text_wordCount.Exists())
            text_wordCount.Text = $"{realtimeInput.Length} / {customString.MaxLength}";
        (caretState, caretStrength) = (InputPromptCaretState.Pause0, 1f);
        caretTimer.SetNewDuration(caretDuration);
        caretText.Tint = caretColor;
    }
}
