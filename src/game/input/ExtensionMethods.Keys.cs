namespace Cindervale;

/// <summary>Keys of the keyboard.</summary>
public static partial class ExtensionMethods
{
    /// <summary>It went down in this frame.</summary>
    public static bool IsDown(this KeyCode key) => Keys.WentDown(key);
    public static bool IsHeld(this KeyCode key) => Keys.IsHeld(key);

    /// <summary>It was let go in this frame.</summary>
    public static bool IsUp(this KeyCode key) => Keys.WentUp(key);

    public static bool IsModifierKey(this KeyCode key) => key is >= KeyCode.RightShift and <= KeyCode.LeftAlt;
    public static bool IsArrowKey(this KeyCode key) => key is >= KeyCode.Up and <= KeyCode.Left;

    /// <summary>As option files spell it: "LeftArrow", "F5", "Q", or the sign itself.</summary>
    public static string ToStoredName(this KeyCode key) =>
        key.IsArrowKey() ? key + "Arrow" : key == (KeyCode)'+' ? "Plus" : Enum.IsDefined(key) ? key.ToString() : ((char)key).ToString();

    /// <summary>The key of that name in any letter case, or none.</summary>
    public static KeyCode ToKeyCode(this string text) => text.ToLowerInvariant() switch
    {
        "uparrow" => KeyCode.Up,
        "downarrow" => KeyCode.Down,
        "leftarrow" => KeyCode.Left,
        "rightarrow" => KeyCode.Right,
        "plus" => (KeyCode)'+',
        [> ' ' and <= '~' and var sign] => (KeyCode)sign,
        var name => Named<KeyCode>(name),
    };

    /// <inheritdoc cref="ToKeyCode"/>
    public static InputDeviceButtonID ToButtonID(this string text) => Named<InputDeviceButtonID>(text);

    /// <summary>The framework would also take numbers for names.</summary>
    private static T Named<T>(string text) where T : struct, Enum =>
        text.Length > 0 && char.IsLetter(text[0]) && Enum.TryParse(text, ignoreCase: true, out T value) ? value : default;

    /// <summary>As players know the key.</summary>
    /// <param name="key">Any key or button.</param>
    /// <param name="allowArrowSymbols">Triangles for left and right.</param>
    /// <param name="getShortArrowKeys">Arrows for all four; they come first.</param>
    public static string GetLocalisedName(this KeyCode key, bool allowArrowSymbols, bool getShortArrowKeys) => key switch
    {
        KeyCode.Up when getShortArrowKeys => "↑",
        KeyCode.Down when getShortArrowKeys => "↓",
        KeyCode.Right when getShortArrowKeys => "→",
        KeyCode.Left when getShortArrowKeys => "←",
        KeyCode.BackQuote => "~",
        KeyCode.Right when allowArrowSymbols => StringConsts.RightTriangle,
        KeyCode.Left when allowArrowSymbols => StringConsts.LeftTriangle,
        KeyCode.RightControl => Language.Current.String_RightCtrlKey,
        KeyCode.LeftControl => Language.Current.String_LeftCtrlKey,
        _ when db?.GetCustomKeyCode(key) is { } custom => custom.LocalisedName,
        > KeyCode.Space and < KeyCode.Delete => char.ToUpperInvariant((char)key).ToString(),
        _ => key.ToString(),
    };
}
