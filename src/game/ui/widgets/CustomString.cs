using System.Globalization;

namespace Cindervale;

/// <summary>A text that a player has typed: a name, a seed, a password, a port.</summary>
public sealed class CustomString(ushort maxLength) : CinderClass
{
    /// <summary>The ID of the title over the prompt.</summary>
    public string stringID_header = "";

    /// <summary>Stands in the empty box, for whoever wonders what to type.</summary>
    public string example = "";

    public bool onlyAllowNumbers;
    public bool isPassword;
    public bool forceUppercase;

    /// <summary>In characters.</summary>
    public int MaxLength => maxLength;

    public string theString { get; private set; } = "";

    public bool IsNullOrEmpty => theString.Length == 0;

    public void SetStringAndTrimIfNeeded(string? text)
    {
        text ??= "";
        if (text.Length > maxLength)
            text = text[..(maxLength > 0 && char.IsHighSurrogate(text[maxLength - 1]) ? maxLength - 1 : maxLength)]; // half a sign is none
        theString = text;
    }

    public string StringToDisplay => DisplayOf(theString);

    /// <summary>A text as this one would be shown.</summary>
    public string DisplayOf(string text) => isPassword ? new string('*', text.Length) : forceUppercase ? text.InCapitals() : text;

    /// <summary>Never empty, and harmless in a text with tags.</summary>
    public string CosmeticStringToDisplay =>
        IsNullOrEmpty ? CanvasMenu.WrapStringAsGrey($"<{GetString("COMMON_None")}>") : UIText.Plain(StringToDisplay, maxLength);

    /// <summary>Null if it is no number that fits.</summary>
    public int? Int => int.TryParse(theString, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;
}
