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
