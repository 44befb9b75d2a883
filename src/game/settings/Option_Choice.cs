namespace Cindervale;

/// <summary>One of a few things; the option files call them by their names.</summary>
public sealed class Option_Choice<T>(OptionID id, OptionGroup group, T standard) : Option(id, group) where T : struct, Enum
{
    /// <summary>How the files spell them, if not by the names in the code.</summary>
    public Func<T, string> Spelling { get; init; } = static value => value.ToString();

    /// <summary>The choice as players read it.</summary>
    public Func<T, string> Wording { get; init; } = static value => value.ToString();

    /// <summary>For words that people type themselves.</summary>
    public bool ReadsAnyCase { get; init; }

    public T Value { get; private set; }
    public T DefaultValue => standard;

    public override bool ValueIsDefault => EqualityComparer<T>.Default.Equals(Value, standard);
    public override string ValueAsString => Spelling(Value);

    public override string RightPanelTitle => TitleWith(Wording(Value));

    public override Action CreateAction() => new Action_SwitchOption<T>(this);

    public void SetValue(T newValue, bool saveToDisk)
    {
        Value = newValue;
        OnChanged(saveToDisk);
    }

    public override void Step(int direction, bool saveToDisk)
    {
        var values = Enum.GetValues<T>();
        SetValue(values[Math.Clamp(Array.IndexOf(values, Value) + direction, 0, values.Length - 1)], saveToDisk);
    }

    internal override void TakeDefault() => Value = standard;

    protected override bool Read(string text)
    {
        foreach (var value in Enum.GetValues<T>())
        {
            if (!string.Equals(Spelling(value), text, ReadsAnyCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal))
                continue;
            Value = value;
            return true;
        }
        return false;
    }
}
