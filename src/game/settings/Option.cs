namespace Cindervale;

/// <summary>
/// One setting of the game. Each is a field of <see cref="Options"/>, declared with everything that sets it apart; the kinds below say what it can hold.
/// Whoever has to act when it changes listens to <see cref="Changed"/>.
/// </summary>
public abstract class Option(OptionID id, OptionGroup group) : CinderClass
{
    /// <summary>What nobody has touched need not stand in the option files.</summary>
    public static readonly Func<Option, bool> UnlessDefault = static option => !option.ValueIsDefault;
    public static readonly Func<Option, bool> Never = static _ => false;

    public readonly OptionID id = id;

    /// <summary>Whose reset row it follows, and its section in the option files.</summary>
    public readonly OptionGroup group = group;

    #region What sets it apart

    /// <summary>Kept in the cloud as well, where there is one.</summary>
    public bool IsSyncable { get; init; }

    /// <summary>Asked each time. Where it doesn't work, it is neither stored nor applied nor shown.</summary>
    public Func<bool> Works { get; init; } = static () => true;

    /// <summary>False leaves it out of the option files, though they may still set it.</summary>
    public Func<Option, bool> IsKept { get; init; } = static _ => true;

    /// <summary>The ID of its title, if it isn't "Option_" and its key.</summary>
    public string? TitleID { get; init; }

    /// <summary>The IDs of its description, one for each paragraph.</summary>
    public string[]? DescriptionIDs { get; init; }

    /// <summary>Title and description of what only developers see, in English everywhere.</summary>
    public (string Title, string Description)? PlainWords { get; init; }

    /// <summary>Last changes to the description, such as the number of the moment.</summary>
    public Func<string, string>? Describe { get; init; }

    #endregion

    /// <summary>Also after the option files were read; the same value may be told twice.</summary>
    public event Callback? Changed;

    public string IniKey => id.ToString();
    public bool IsSoundOption => group == OptionGroup.Audio;
    public bool WorksOnCurrentPlatform => Works();

    /// <summary>What the command line says counts for this session alone.</summary>
    public bool IsWorthAddingToIni => Works() && IsKept(this) && !app.commandLineArgumentImporter.arguments.ContainsKey(IniKey.ToLowerInvariant());

    public abstract bool ValueIsDefault { get; }

    /// <summary>As it stands in the option files.</summary>
    public abstract string ValueAsString { get; }

    /// <summary>Takes over what an option file says. False if that makes no sense; then nothing changes.</summary>
    protected abstract bool Read(string text);

    /// <summary>The row on which players change it.</summary>
    public abstract Action CreateAction();

    /// <summary>To the next or the previous value that players are offered; it stays at the last one.</summary>
    public abstract void Step(int direction, bool saveToDisk);

    /// <summary>Without telling anybody.</summary>
    internal abstract void TakeDefault();

    internal void SetValueFromIni(Ini ini)
    {
        if (ini.GetString(IniKey) is { } text && !Read(text))
            Log.Warn($"WARNING: Option.SetValueFromIni: '{text}' is no value for {IniKey}, which stays {ValueAsString}.");
    }

    public void ResetToDefault(bool saveToDisk)
    {
        TakeDefault();
        OnChanged(saveToDisk);
    }

    /// <summary>Lets the game follow the value, and writes the option files if asked.</summary>
    public void OnChanged(bool saveToDisk)
    {
        Apply();
        Changed?.Invoke();
        if (saveToDisk)
            app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: IsSyncable);
    }

    protected virtual void Apply() { }

    internal string FullTitleID => TitleID ?? "Option_" + IniKey;
    internal IReadOnlyList<string> AllDescriptionIDs => DescriptionIDs ?? [$"Option_{IniKey}_Description"];

    public string Title => PlainWords?.Title ?? GetString(FullTitleID);
    public virtual string RightPanelTitle => Title;

    protected string TitleWith(string value) => Title + Language.Current.ColonAndSpace + value.WrapAsWhite();

    public virtual string Description
    {
        get
        {
            string words = PlainWords?.Description ?? string.Join(StringConsts.DoubleNewLine, AllDescriptionIDs.Select(GetString));
            var text = New.StringBuilder(Describe?.Invoke(words) ?? words);
            if (IsSoundOption && app.audioSystemHasError)
            {
                text.AddDoubleNewLine().Add(ColorTag.Orange).Add(GetString("Option_AudioSystemReportedError")).AddSpace()
                    .Add(GetString("Option_IfHavingSoundIssuesCheckDebugLog")).AddClosingColorTag();
            }
            return text.ToString();
        }
    }

    /// <summary>"Blood: On", the word in its colour.</summary>
    public static string GetRightPanelTitleWithEnabledOrDisabled(string title, bool isEnabled) =>
        title + Language.Current.ColonAndSpace + (isEnabled ? GetString("COMMON_Enabled").WrapAsGreen() : GetString("COMMON_Disabled").WrapAsRed());
}
