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
        if (BackspaceRepeats())
            TakeBack(wholeWord: isControlHeld);
        if (isControlHeld && Keys.WentDown(KeyCode.V))
            Append(Clipboard.Text);
        else if (Keys.Typed.Length > 0)
            Follow(Keys.Typed, isControlHeld);
        if (game.screenKeyboard.IsVisible && !game.screenKeyboard.IsConfirmedBy(game.SystemPlayer!))
            RealtimeInput = game.screenKeyboard.Amend(realtimeInput, game.SystemPlayer!);
        if (realtimeInput == before)
            return false;
        UpdateDisplay();
        return true;
    }

    /// <summary>Letters and Backspace act in their order. What comes after Return no longer belongs to this text.</summary>
    private void Follow(string typed, bool isControlHeld)
    {
        string[] parts = typed.Split('\r')[0].Split('\b');
        Append(parts[0]);
        foreach (string part in parts.Skip(1))
        {
            TakeBack(wholeWord: isControlHeld);
            Append(part);
        }
    }

    private void Append(string text) => RealtimeInput += customString.onlyAllowNumbers ? string.Concat(text.Where(char.IsAsciiDigit)) : text;
    private void TakeBack(bool wholeWord) => RealtimeInput = wholeWord ? WithoutLastWord(realtimeInput) : WithoutLastSign(realtimeInput);

    /// <summary>It is held, and has acted when it went down.</summary>
    private bool BackspaceRepeats()
    {
        bool wentDown = Keys.WentDown(KeyCode.Backspace);
        if (!wentDown && !(Keys.IsHeld(KeyCode.Backspace) && backspaceTimer.IsDone))
            return false;
        backspaceTimer.SetNewDuration(wentDown ? InputAction.LongRepeatDelay : FurtherBackspaceDelay);
        return !wentDown;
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
