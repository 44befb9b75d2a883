/*
 * Holds one typed setting whose length never passes a fixed limit: stored text and SetText both go
 * through Read, which cuts what is too long, while CreateAction offers a text field for typing.
 */
namespace Cindervale;

/// <summary>A text, up to a length. An empty one is left out of the option files.</summary>
public sealed class Option_Text : Option
{
    private readonly int longest;

    public Option_Text(OptionID id, OptionGroup group, int longest) : base(id, group)
    {
        this.longest = longest;
        IsKept = UnlessDefault;
    }

    public string Text { get; private set; } = "";

    public override bool ValueIsDefault => Text.Length == 0;
    public override string ValueAsString => Text;

    public void SetText(string newText, bool saveToDisk)
    {
        // Read cuts and stores first, so that OnChanged already finds the new text.
        Read(newText);
        OnChanged(saveToDisk);
    }

    public override Action CreateAction()
    {
        // The field counts letters in a ushort. Without the Min, a limit of 100,000 would wrap
        // round to 34,464 in the cast; with it, 65,535 can be typed.
        var typed = new CustomString((ushort)Math.Min(longest, ushort.MaxValue))
        {
            stringID_header = FullTitleID,
            isPassword = CommandLineArgumentImporter.IsSecret(IniKey),
        };
        return new Action_DebugOption_Manage(this, typed);
    }

    public override void Step(int direction, bool saveToDisk) { } // texts are typed

    internal override void TakeDefault() => Text = "";

    protected override bool Read(string text)
    {
        // Too long a text is shortened, not refused: with a limit of 40, the first 40 of 45
        // letters stay. Hence the result is true for any text.
        Text = text.Length > longest ? text[..longest] : text;
        return true;
    }
}
