namespace Cindervale;

/// <summary>The keys of one action. Players choose the main one; the alternative always stays what it was.</summary>
public sealed class KeyCodeBinding(InputActionID inputActionID, KeyCodeCombo? main, KeyCodeCombo? alt = null) : CinderClass
{
    private readonly KeyCodeCombo? defaultMainKeyCodeCombo = main?.CreateCopy();
    private readonly KeyCodeCombo? defaultAltKeyCodeCombo = alt?.CreateCopy();

    public readonly InputActionID inputActionID = inputActionID;
    public KeyCodeCombo? mainKeyCodeCombo = main;
    public KeyCodeCombo? altKeyCodeCombo = alt;
    public KeyboardProfile? keyboardProfile;

    /// <summary>The action as its row describes it.</summary>
    public InputAction? InputAction => db?.playerTemplate?.GetInputAction(inputActionID);
    public string ActionName => InputAction?.Name ?? "";
    public string ActionDescription => InputAction?.Description ?? "";

    /// <summary>How it was before anybody changed it.</summary>
    public KeyCodeBinding? DefaultKeyCodeBinding => app?.options.GetKeyboardProfile(KeyboardProfileID.SystemPlayer).GetKeyCodeBinding(inputActionID);

    /// <summary>Players see it on the page of their keys.</summary>
    public bool IsOffered =>
        InputAction is { keyCodeCanBeRemapped: true } && (inputActionID != InputActionID.ToggleDevBar || app.options.devBar_enable.IsEnabled);

    /// <summary>What else its keys do at the same moment, because a player has given them away twice.</summary>
    public IEnumerable<KeyCodeBinding> Rivals => keyboardProfile?.keyCodeBindings.Where(IsRival) ?? [];

    private bool IsRival(KeyCodeBinding other) => other != this && other.IsOffered && InputAction!.CountsBeside(other.InputAction!)
        && Share(mainKeyCodeCombo, altKeyCodeCombo, other.mainKeyCodeCombo, other.altKeyCodeCombo)
        && !Share(defaultMainKeyCodeCombo, defaultAltKeyCodeCombo, other.defaultMainKeyCodeCombo, other.defaultAltKeyCodeCombo);

    private static bool Share(KeyCodeCombo? main, KeyCodeCombo? alt, KeyCodeCombo? otherMain, KeyCodeCombo? otherAlt) =>
        main != null && (main.Matches(otherMain) || main.Matches(otherAlt)) || alt != null && alt.Matches(otherMain);

    public string IniKey => inputActionID.ToString();
    public string ValueAsStringForIni => (mainKeyCodeCombo ?? KeyCodeCombo.Empty).ValueAsStringForIni;
    public bool IsWorthAddingToIni => InputAction is { keyCodeCanBeRemapped: true };

    public void SetValuesFromIni(Ini ini) => mainKeyCodeCombo?.SetValuesFromIni(ini, this);

    public void ResetToDefaults()
    {
        mainKeyCodeCombo = defaultMainKeyCodeCombo?.CreateCopy();
        altKeyCodeCombo = defaultAltKeyCodeCombo?.CreateCopy();
    }
}
