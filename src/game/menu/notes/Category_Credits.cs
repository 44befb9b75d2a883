namespace Cindervale;

/// <summary>Whose work the game stands on, and the terms under which it may.</summary>
public sealed class Category_Credits : Category
{
    public override CategoryID ID => CategoryID.Credits;
    public override string Name => GetString("Tab_Notes_Credits");
    public override TabGroup ParentTabGroup => db.tabGroup_notes;
    public override TabID ParentTabID => TabID.Notes_Credits;
    public override bool IsAMainNotesCategory => true;

    protected override void CreateItems()
    {
        foreach (var library in Library.All)
            CreateCategoryItem(new Action_ViewBasicNote(NoteOn(library)), db.categoryItemGroup_info);
    }

    private static BasicNote NoteOn(Library library)
    {
        string use = library.StringID.HasLength() ? GetString(library.StringID).WrapAsYellow() + StringConsts.DoubleNewLine : "";
        return new BasicNote
        {
            title = library.Name,
            heading = library.Name.ToUpperInvariant(), // names of products follow no language
            versionText = library.Version,
            description = $"{use}<size=14>{WithoutBreaks(library.LicenceText)}</size>",
        };
    }

    /// <summary>Licences are broken for wide pages; only short lines end on purpose.</summary>
    private static string WithoutBreaks(string text)
    {
        const int LongestLicence = 12_000, FullLine = 66; // letters; whoever wants more of it opens the file
        if (text.Length > LongestLicence)
            text = text[..LongestLicence].AddThreeDots();
        return string.Concat(
            text.ToLines().Select(static line => line.Length == 0 ? StringConsts.DoubleNewLine : line.TrimEnd() + (line.Length < FullLine ? '\n' : ' ')))
            .Replace("\n\n\n", StringConsts.DoubleNewLine, StringComparison.Ordinal);
    }
}
