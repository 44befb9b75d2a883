namespace Cindervale;

/// <summary>Which key does what. What it begins with stands in <c>KeyboardProfile.Defaults.cs</c>.</summary>
public sealed partial class KeyboardProfile : CinderClass
{
    public const int CustomStringMaxLength = 64; // chars
    private const string Section = "Keyboard Bindings";
    private const byte HeaderByte_KeyCodeBindings = 1;
    private const byte HeaderByte_CustomName = 2;

    public readonly KeyboardProfileID id;
    public string customName = "";
    public bool hasBeenEdited;

    public readonly List<KeyCodeBinding> keyCodeBindings = [];
    private readonly KeyCodeBinding?[] byAction = new KeyCodeBinding?[byte.MaxValue + 1];

    public KeyboardProfile(KeyboardProfileID id)
    {
        this.id = id;
        foreach (var binding in Defaults())
        {
            binding.keyboardProfile = this;
            keyCodeBindings.Add(binding);
            byAction[(int)binding.inputActionID] = binding;
        }
    }

    /// <summary>Null for actions that have no key.</summary>
    public KeyCodeBinding? GetKeyCodeBinding(InputActionID action) => byAction[(int)action];

    public void AddEntriesToIni(Ini ini)
    {
        foreach (var binding in keyCodeBindings)
        {
            if (binding.IsWorthAddingToIni)
                ini.AddEntry(Section, new IniEntry(binding.IniKey, binding.ValueAsStringForIni));
        }
    }

    public void SetValuesFromIni(Ini ini)
    {
        foreach (var binding in keyCodeBindings)
            binding.SetValuesFromIni(ini);
    }

    /// <summary>Every key does again what it did at first, also tomorrow.</summary>
    /// <param name="player">Whose keys they are, if several people play.</param>
    public void ResetAndCommitToDisk(Player? player = null)
    {
        foreach (var binding in keyCodeBindings)
            binding.ResetToDefaults();
        hasBeenEdited = true;
        app.options.OnKeyboardBindingsReset(player);
    }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        writer.Put(HeaderByte_KeyCodeBindings);
        writer.Put((ushort)keyCodeBindings.Count);
        foreach (var binding in keyCodeBindings)
            binding.AddBytesToWriter(writer);
        writer.Put(HeaderByte_CustomName);
        writer.CV2_PutString(customName, CustomStringMaxLength);
        writer.Put(HeaderByte_Stop);
    }

    /// <summary>The profile's ID has been read already.</summary>
    public void ImportDataFromReader(DataReader reader)
    {
        hasBeenEdited = true;
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_KeyCodeBindings:
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                    {
                        var action = reader.Get<InputActionID>();
                        (GetKeyCodeBinding(action) ?? new KeyCodeBinding(action, main: null)).ImportDataFromReader(reader);
                    }
                    break;
                case HeaderByte_CustomName:
                    customName = reader.CV2_GetString(CustomStringMaxLength);
                    break;
            }
        }
    }
}
