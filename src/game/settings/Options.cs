using System.Reflection;

namespace Cindervale;

/// <summary>
/// All settings, and the files that keep them. Each setting is one field in the other parts of this class, declared with all that makes it special:
/// nothing else has to be done for it to be stored, read, reset and applied.
/// </summary>
public sealed partial class Options : CinderBehaviour
{
    /// <summary>In the order of the option files.</summary>
    private readonly List<Option> list_options = [];

    public Options()
    {
        var all = from field in typeof(Options).GetFields(BindingFlags.Instance | BindingFlags.Public)
                  where field.FieldType.IsAssignableTo(typeof(Option))
                  select (Option)field.GetValue(this)!;
        foreach (var option in all.OrderBy(static option => option.group).ThenBy(static option => option.id))
            list_options.Add(option);
    }

    public IReadOnlyList<Option> All => list_options;

    /// <summary>Defaults may depend on the edition and the screen, which are known by now. Nothing is applied yet.</summary>
    public void OnAwake()
    {
        VerticalSync.SetState(platform.defaultVerticalSyncID);
        frameCounter ??= Object.Add(new FrameCounter { Enabled = false });
        foreach (var option in list_options)
            option.TakeDefault();
    }

    /// <summary>Keys and buttons belong to a player, whose <see cref="KeyboardProfile"/> and <see cref="ControllerProfile"/> reset them.</summary>
    public void ResetOptionGroup(OptionGroup group)
    {
        bool anySyncable = false;
        foreach (var option in list_options)
        {
            if (option.group != group || !option.WorksOnCurrentPlatform)
                continue;
            anySyncable |= option.IsSyncable;
            option.ResetToDefault(saveToDisk: false);
        }
        GenerateIniFilesAndCommitToDisk(anySyncable);
    }

    /// <summary>Never true for keys and buttons: resetting those is always offered.</summary>
    public bool AllOptionsInGroupEqualDefaultValues(OptionGroup group) =>
        group is not (OptionGroup.Input_KeyboardBindings or OptionGroup.Input_ControllerBindings)
        && list_options.TrueForAll(option => option.group != group || option.ValueIsDefault);

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged)
            uiScale.EnforceScaleCapIfNeeded();
    }
}
