/*
 * Builds the row that puts one group of options back to its defaults. The group picks the texts
 * through a table and also picks the store that is reset: key and controller bindings lie in a
 * player's profile, the other groups in app.options. The confirm button is dimmed while the
 * options of the group already equal their defaults.
 */
namespace Cindervale;

/// <summary>Everything on a page is again as it was at first.</summary>
/// <param name="group">What is reset.</param>
/// <param name="player">Whose keys or buttons they are.</param>
public sealed class Action_ResetOptionGroup(OptionGroup group, Player? player = null) : Action
{
    /// <summary>The middle of the IDs of its title and its description.</summary>
    private static readonly Dictionary<OptionGroup, (string Title, string Description)> names = new()
    {
        [OptionGroup.Audio] = ("Audio", "Audio"),
        [OptionGroup.Input] = ("Input", "Input"),
        [OptionGroup.Video] = ("Video", "Video"),
        [OptionGroup.Advanced] = ("AdvancedOptions", "Advanced"),
        [OptionGroup.Cosmetic] = ("CosmeticEffects", "CosmeticEffects"),
        [OptionGroup.Input_KeyboardBindings] = ("KeyBindings", "KeyBindings"),
        [OptionGroup.Input_ControllerBindings] = ("ControllerBindings", "ControllerBindings"),
        [OptionGroup.Input_Touchscreen] = ("TouchscreenSettings", "TouchscreenSettings"),
    };

    public override string Title => GetString("Option_Reset");
    public override string ConfirmText => Title;
    /// <summary>
    /// A group without an entry in the table throws KeyNotFoundException here and in Description,
    /// so a new group needs its entry first. Advanced shows why an entry has two parts: its title
    /// is Option_ResetAdvancedOptions, its description Option_ResetAdvanced_Description.
    /// </summary>
    public override string RightPanelTitle => GetString("Option_Reset" + names[group].Title);
    public override string Description => GetString($"Option_Reset{names[group].Description}_Description");
    public override bool DimConfirmButton => app.options.AllOptionsInGroupEqualDefaultValues(group);
    public override SoundEffectProfile CustomConfirmSoundProfile => AlertBox.checkmarkSound;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Reload);

    public override void ExecuteAction()
    {
        // Without a player, or without that profile on the player, the two binding branches do
        // nothing.
        if (group == OptionGroup.Input_KeyboardBindings)
            player?.keyboardProfile?.ResetAndCommitToDisk(player);
        else if (group == OptionGroup.Input_ControllerBindings)
            player?.controllerProfile?.ResetAndCommitToDisk(player);
        else
            app.options.ResetOptionGroup(group);
    }
}
