namespace Cindervale;

/// <summary>Whose work the game stands on, and the terms under which it may.</summary>
public sealed class Category_Credits : Category
{
    public override CategoryID ID => CategoryID.Credits;
    public override string Name => GetString("Tab_Notes_Credits");
    public override TabGroup ParentTabGroup => db.tabGroup_notes;
    public override TabID ParentTabID => TabID.Notes_Credits;
    public override bool IsAMainNotesCategory => true;

    protected override int Source => (int)Language.Current.id;

    protected override void CreateItems()
    {
        foreach (var library in Library.All)
            CreateCategoryItem(new Action_ViewLibrary(library), db.categoryItemGroup_info);
    }
}

public sealed class Action_ViewLibrary(Library library) : Action
{
    private const int LongestLicence = 12_000; // letters; whoever wants more of it opens the file
    private const int FullLine = 66; // letters

    /// <summary>Licences are broken for wide pages; only short lines end on purpose.</summary>
    private string Licence
    {
        get
        {
            string text = library.LicenceText;
            if (text.Length > LongestLicence)
                text = text[..LongestLicence] + Language.Current.threeDots;
            return string.Concat(text.ToLines().Select(static line => line.Length == 0 ? StringConsts.DoubleNewLine : line.TrimEnd() + (line.Length < FullLine ? '\n' : ' '))).Replace("\n\n\n", StringConsts.DoubleNewLine, StringComparison.Ordinal);
        }
    }

    public override string Title => library.Name;
    public override string Description => (library.StringID.HasLength() ? GetString(library.StringID).WrapAsYellow() + StringConsts.DoubleNewLine : "")
        + $"<size=14>{Licence}</size>";
    public override byte TotalConfirmButtonsToShow => 0;
    public override bool ShowScrollbarIfNeeded => true;
    public override bool UsesRightAlignedText => true;
    public override string RightAlignedText => library.Version.WrapAsGrey();
}
