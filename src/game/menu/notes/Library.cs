namespace Cindervale;

/// <summary>Something that others have made and the game is built with, as it stands in assets/licences/libraries.tsv.</summary>
/// <param name="StringID">What it does in the game; empty for what only serves another library.</param>
/// <param name="Name">As its makers call it.</param>
/// <param name="Version">The one that is used here.</param>
/// <param name="Package">Where it comes from.</param>
/// <param name="Licence">The name of a file beside the list.</param>
public sealed record Library(string StringID, string Name, string Version, string Package, string Licence)
{
    private static string Folder => Path.Combine(Files.ShippedFolder, "licences");

    /// <summary>Read from the disk each time: hardly anybody asks.</summary>
    public static IEnumerable<Library> All =>
        from line in (Files.ReadText(Path.Combine(Folder, "libraries.tsv")) ?? "").ToLines()
        where line is not ("" or ['#', ..])
        let parts = line.Split('\t')
        select new Library(parts[0], parts[1], parts[2], parts[3], parts[4]);

    public string LicenceText => Files.ReadText(Path.Combine(Folder, Licence)) ?? "";
}
