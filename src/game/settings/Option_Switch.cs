namespace Cindervale;

/// <summary>On or off.</summary>
public sealed class Option_Switch(OptionID id, OptionGroup group, Func<bool> standard) : Option(id, group)
{
    public Option_Switch(OptionID id, OptionGroup group, bool standard) : this(id, group, () => standard) { }

    /// <summary>What the rest of the game does about it.</summary>
    public Action<bool>? Follow { get; init; }

    /// <summary>Tells whoever turns it on what he will hear from now on.</summary>
    public Func<SoundEffectProfile>? Sample { get; init; }

    /// <summary>For developers: what it shows on the <see cref="DebugPanel"/> while it is on.</summary>
    public Func<string>? DebugPanelString { get; init; }

    /// <summary>The heading of its page, where its title alone would say something else.</summary>
    public Func<string, string>? Heading { get; init; }

    public bool IsEnabled { get; private set; }
    public bool DefaultEnabledState => standard();

    public override bool ValueIsDefault => IsEnabled == DefaultEnabledState;
    public override string ValueAsString => IsEnabled.ToIniStringValue();
    public override string RightPanelTitle => Heading?.Invoke(Title) ?? GetRightPanelTitleWithEnabledOrDisabled(Title, IsEnabled);

    public void SetEnabled(bool newEnabledState, bool saveToDisk)
    {
        IsEnabled = newEnabledState;
        OnChanged(saveToDisk);
    }

    public void ToggleOption(bool saveToDisk) => SetEnabled(!IsEnabled, saveToDisk);

    public override Action CreateAction() => new Action_ToggleOption(this);

    public override void Step(int direction, bool saveToDisk) => SetEnabled(direction > 0, saveToDisk);

    internal override void TakeDefault() => IsEnabled = DefaultEnabledState;

    protected override bool Read(string text)
    {
        bool? read = text.ToLowerInvariant() switch
        {
            StringConsts.True or "1" => true,
            StringConsts.False or "0" => false,
            _ => null,
        };
        IsEnabled = read ?? IsEnabled;
        return read != null;
    }

    protected override void Apply() => Follow?.Invoke(IsEnabled);
}
