namespace Cindervale;

/// <summary>A key, alone or together with Alt, Ctrl and Shift. Modifiers that it does not ask for may be held all the same.</summary>
public sealed class KeyCodeCombo(KeyCode keyCode, bool usesAltModifier = false, bool usesCtrlModifier = false, bool usesShiftModifier = false) : CinderClass
{
    /// <summary>No key: never down.</summary>
    public static readonly KeyCodeCombo Empty = new(KeyCode.None);

    public KeyCode keyCode = keyCode;
    public bool usesAltModifier = usesAltModifier;
    public bool usesCtrlModifier = usesCtrlModifier;
    public bool usesShiftModifier = usesShiftModifier;

    public bool IsDown => keyCode.IsDown() && ModifiersAreHeld;
    public bool IsHeld => keyCode.IsHeld() && ModifiersAreHeld;

    private bool ModifiersAreHeld =>
        (!usesAltModifier || Keyboard.AnyAltIsHeld) && (!usesCtrlModifier || Keyboard.AnyCtrlIsHeld) && (!usesShiftModifier || Keyboard.AnyShiftIsHeld);

    public bool Matches(KeyCodeCombo? other) => other != null && keyCode != KeyCode.None && ValueAsStringForIni == other.ValueAsStringForIni;

    public KeyCodeCombo CreateCopy() => new(keyCode, usesAltModifier, usesCtrlModifier, usesShiftModifier);

    /// <inheritdoc cref="ExtensionMethods.GetLocalisedName"/>
    public string GetLocalisedName(bool allowArrowSymbols, bool getShortArrowKeys) =>
        Ctrl + Alt + Shift + keyCode.GetLocalisedName(allowArrowSymbols, getShortArrowKeys);

    /// <summary>"Ctrl + C". Files have always begun with Alt; players read Ctrl first.</summary>
    public string ValueAsStringForIni => Alt + Ctrl + Shift + keyCode.ToStoredName();

    private string Alt => usesAltModifier ? "Alt + " : "";
    private string Ctrl => usesCtrlModifier ? "Ctrl + " : "";
    private string Shift => usesShiftModifier ? "Shift + " : "";

    /// <summary>What players wrote into the file by hand is taken if the key exists and may be bound; else nothing changes.</summary>
    internal void SetValuesFromIni(Ini ini, KeyCodeBinding binding)
    {
        string? text = ini.GetString(binding.IniKey)?.Trim();
        if (!text.HasLength() || binding.InputAction is not { keyCodeCanBeRemapped: true } action)
            return;

        string[] parts = text.Split('+', StringSplitOptions.TrimEntries);
        var newKey = parts[^1].ToKeyCode();
        if (!newKey.IsAllowedForBinding() || !action.AllowsKeyCodeForBinding(newKey))
            return;

        keyCode = newKey;
        usesAltModifier = usesCtrlModifier = usesShiftModifier = false;
        foreach (string part in parts.AsSpan(0, parts.Length - 1))
        {
            switch (part.ToLowerInvariant())
            {
                case "alt": usesAltModifier = true; break;
                case "ctrl": usesCtrlModifier = true; break;
                case "shift": usesShiftModifier = true; break;
                default: Log.Warn($"WARNING: KeyCodeCombo.SetValuesFromIni: No case for modifier key {part}. binding.IniKey: {binding.IniKey}"); break;
            }
        }
    }
}

public static class Keyboard
{
    public static bool AnyAltIsHeld => Keys.IsHeld(KeyCode.LeftAlt) || Keys.IsHeld(KeyCode.RightAlt);
    public static bool AnyCtrlIsHeld => Keys.IsHeld(KeyCode.LeftControl) || Keys.IsHeld(KeyCode.RightControl);
    public static bool AnyShiftIsHeld => Keys.IsHeld(KeyCode.LeftShift) || Keys.IsHeld(KeyCode.RightShift);
}
