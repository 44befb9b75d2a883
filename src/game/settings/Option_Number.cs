using System.Globalization;

namespace Cindervale;

/// <summary>A whole number between two others, both included.</summary>
public class Option_Number(OptionID id, OptionGroup group, Func<int> standard, int least, int most) : Option(id, group)
{
    public Option_Number(OptionID id, OptionGroup group, int standard, int least, int most) : this(id, group, () => standard, least, most) { }

    /// <summary>What the rest of the game does about it.</summary>
    public Action<int>? Follow { get; init; }

    /// <summary>Numbers outside the range that mean something of their own.</summary>
    public int? Special { get; init; }

    /// <summary>The number as players read it, if its title tells it.</summary>
    public Func<int, string>? Wording { get; init; }

    public int IntAmount { get; private set; }
    public byte ByteAmount => (byte)IntAmount;
    public int DefaultIntAmount => standard();

    public int MinValue => least;
    public int MaxValue => most;

    public override bool ValueIsDefault => IntAmount == DefaultIntAmount;
    public override string ValueAsString => IntAmount.ToString(CultureInfo.InvariantCulture);

    public override string RightPanelTitle =>
        Wording == null ? Title : Title + Language.Current.ColonAndSpace + Wording(IntAmount).WrapAsWhite();

    public void SetInt(int newInt, bool saveToDisk)
    {
        IntAmount = newInt;
        OnChanged(saveToDisk);
    }

    internal override void TakeDefault() => IntAmount = DefaultIntAmount;

    // People edit these files, and a wrong number could hide the whole interface at every start.
    protected override bool Read(string text)
    {
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) || number != Special && (number < least || number > most))
            return false;
        IntAmount = number;
        return true;
    }

    protected override void Apply() => Follow?.Invoke(IntAmount);
}
