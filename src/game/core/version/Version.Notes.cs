namespace Cindervale;

// What is new in it, as a text for players. Not every version has one in every language.
public sealed partial class Version
{
    /// <summary>"1.2.3_French.txt"</summary>
    public string GetChangelogBasename(Language language) => $"{versionStruct.GetString_NumbersAndLetter()}_{language.IDForFileParsing}.txt";

    public string GetChangelogURI(Language language) =>
        Path.Combine(Files.ShippedFolder, "texts", "pages", "Changelogs", versionStruct.GetString_NumbersAndLetter(), GetChangelogBasename(language));

    public bool HasNotes => Files.Exists(GetChangelogURI(Language.Current));

    /// <summary>Null where <see cref="HasNotes"/> is false.</summary>
    public string? Notes => BBCode.ParseAsIngameText(Files.ReadText(GetChangelogURI(Language.Current)));
}
