using System.Globalization;

namespace Cindervale;

/// <summary>A whole number between two others, both included.</summary>
public class Option_Number(OptionID id, OptionGroup group, Func<int> standard, int least, int most) : Option(id, group)
{
    public Option_Number(OptionID id, OptionGroup group, int standard, int least, int most) : this(id, group, () => standard, least, most) { }

    /// <summary>What the rest of the game does about it.</summary>
    public Action<int>? Follow { get; init; }

    /// <summary>A number outside the range that means something of its own.</summary>
    public int? Special { get; init; }

    /// <summary>What menus offer, if not every number.</summary>
    public int[]? Stops { get; init; }

    /// <summary>The number as players read it; plain digits if nothing else is said.</summary>
    public Func<int, string> Wording { get; init; } = static number => NumberFormatter.FormatNumber(number);

    public int IntAmount { get; private set; }
    public byte ByteAmount => (byte)IntAmount;
    public int DefaultIntAmount => standard();

    public int MinValue => least;
    public int MaxValue => most;

    public override bool ValueIsDefault => IntAmount == DefaultIntAmount;
    public override string ValueAsString => IntAmount.ToString(CultureInfo.InvariantCulture);

    public override string RightPanelTitle => TitleWith(Wording(IntAmount));

    /// <summary>Everything that menus offer, from the least on.</summary>
    public int[] Offered => field ??= Stops ?? [.. Enumerable.Range(least, most - least + 1)];

    private int LeastOffered => Stops?[0] ?? least;
    private int MostOffered => Stops?[^1] ?? most;

    /// <summary>Menus have something to offer in that direction.</summary>
    public bool CanStep(int direction) => direction > 0 ? (uint)IntAmount < (uint)MostOffered : (uint)IntAmount > (uint)LeastOffered;

    /// <summary>How far it is from the least that menus offer to the most, 0 to 1.</summary>
    public float PartOfSteps => Math.Clamp((IntAmount - LeastOffered) / (float)(MostOffered - LeastOffered), 0f, 1f);

    public override Action CreateAction() => new Action_StepOption(this);

    public void SetInt(int newInt, bool saveToDisk)
    {
        IntAmount = newInt;
        OnChanged(saveToDisk);
    }

    public override void Step(int direction, bool saveToDisk)
    {
        if (Stops == null)
        {
            SetInt(Math.Clamp(IntAmount + direction, least, most), saveToDisk);
            return;
        }
        // Files may hold a number between two stops. -1 stands for the most there can be, and so it compares.
        int at = Array.IndexOf(Stops, IntAmount);
        if (at < 0)
            at = Stops.Count(stop => (uint)stop < (uint)IntAmount) - (direction > 0 ? 1 : 0);
        SetInt(Stops[Math.Clamp(at + direction, 0, Stops.Length - 1)], saveToDisk);
    }

    internal override void TakeDefault() => IntAmount = DefaultIntAmount;

    // People edit these files, and a wrong number could hide the whole interface at every start.
    protected override bool Read(string text)
    {
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
            || number != Special && (number < least || number > most))
        {
            return false;
        }

        IntAmount = number;
        return true;
    }

    protected override void Apply() => Follow?.Invoke(IntAmount);
}
