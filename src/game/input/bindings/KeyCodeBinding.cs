namespace Cindervale;

/// <summary>The keys of one action. Players choose the main one; the alternative always stays what it was.</summary>
public sealed class KeyCodeBinding(InputActionID inputActionID, KeyCodeCombo? main, KeyCodeCombo? alt = null) : CinderClass
{
    private const byte HeaderByte_MainKeyCode = 2; // a bare key, as old records have it
    private const byte HeaderByte_AltKeyCode = 3;
    private const byte HeaderByte_MainKeyCodeCombo = 4;
    private const byte HeaderByte_AltKeyCodeCombo = 5;
    private const byte HeaderByte_Stop_This = 99;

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

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(inputActionID);
        if (mainKeyCodeCombo != null)
        {
            writer.Put(HeaderByte_MainKeyCodeCombo);
            mainKeyCodeCombo.AddBytesToWriter(writer);
        }
        if (altKeyCodeCombo != null)
        {
            writer.Put(HeaderByte_AltKeyCodeCombo);
            altKeyCodeCombo.AddBytesToWriter(writer);
        }
        writer.Put(HeaderByte_Stop_This);
    }

    /// <summary>The action's ID has been read already.</summary>
    public void ImportDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag) && tag != HeaderByte_Stop_This)
        {
            switch (tag)
            {
                case HeaderByte_MainKeyCode or HeaderByte_AltKeyCode: reader.GetUShort(); break;
                case HeaderByte_MainKeyCodeCombo: mainKeyCodeCombo = new KeyCodeCombo(reader); break;
                case HeaderByte_AltKeyCodeCombo: altKeyCodeCombo = new KeyCodeCombo(reader); break;
            }
        }
    }
}
