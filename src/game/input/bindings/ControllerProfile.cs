namespace Cindervale;

/// <summary>Which button of a pad does what for one player, and whether the pad may rumble.</summary>
public sealed partial class ControllerProfile : CinderClass
{
    public const string IniKey_Vibrate = "Vibrate";
    private const string Section_Options = "Controller Options";
    private const string Section_Bindings = "Controller Bindings";

    public readonly ControllerProfileID id;
    public bool vibrate = true;

    public readonly List<ControllerButtonBinding> buttonBindings = [];
    private readonly ControllerButtonBinding?[] byAction = new ControllerButtonBinding?[byte.MaxValue + 1];

    public ControllerProfile(ControllerProfileID id)
    {
        this.id = id;
        foreach (var binding in Defaults())
            Add(binding);
        foreach (var action in db.playerTemplate.inputActions)
        {
            if (GetControllerButtonBinding(action.id) == null)
                Add(new ControllerButtonBinding(action.id)); // no button, but one may be chosen
        }
    }

    private void Add(ControllerButtonBinding binding)
    {
        binding.controllerProfile = this;
        buttonBindings.Add(binding);
        byAction[(int)binding.inputActionID] = binding;
    }

    public ControllerButtonBinding? GetControllerButtonBinding(InputActionID action) => byAction[(int)action];

    public bool ConfirmsOrGoesBackWith(InputDeviceButtonID button) =>
        byAction[(int)InputActionID.Menus_GoForward]!.mainButtonID == button || byAction[(int)InputActionID.Menus_GoBack]!.mainButtonID == button;

    /// <summary>Who plays with it now; the system player if nobody does.</summary>
    public Player? Player => id - ControllerProfileID.Player1 is var index && index >= 0 && index < game.activeHumanPlayers.Count
        ? game.activeHumanPlayers[index]
        : game.SystemPlayer;

    public void AddEntriesToIni(Ini ini)
    {
        ini.AddEntry(Section_Options, new IniEntry(IniKey_Vibrate, vibrate ? StringConsts.True : StringConsts.False));
        foreach (var binding in buttonBindings)
        {
            if (binding.CanBeEdited)
                ini.AddEntry(Section_Bindings, new IniEntry(binding.IniKey, binding.ValueAsStringForIni));
        }
    }

    public void SetValuesFromIni(Ini ini)
    {
        vibrate = !ini.ContainsKey(IniKey_Vibrate) || ini.GetBool(IniKey_Vibrate);
        foreach (var binding in buttonBindings)
            binding.SetValuesFromIni(ini);
    }

    /// <summary>Every button does again what it did at first, also tomorrow. Rumbling stays as it is.</summary>
    /// <param name="player">Whose buttons they are, if several people play.</param>
    public void ResetAndCommitToDisk(Player? player = null)
    {
        foreach (var binding in buttonBindings)
            binding.ResetToDefaults();
        app.options.OnControllerBindingsReset(player);
    }
}
