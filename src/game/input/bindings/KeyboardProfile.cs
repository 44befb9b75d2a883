namespace Cindervale;

/// <summary>Which key does what. What it begins with stands in <c>KeyboardProfile.Defaults.cs</c>.</summary>
public sealed partial class KeyboardProfile : CinderClass
{
    private const string Section = "Keyboard Bindings";

    public readonly KeyboardProfileID id;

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
        app.options.OnKeyboardBindingsReset(player);
    }
}
