namespace Cindervale;

// What lies there for nothing.
public static partial class ContentCheck
{
    /// <summary>Texts that are put together in several steps.</summary>
    private static readonly string[] families = ["CoreAttribute_", "Vessel_", "YouHaveDied_DeadVariations_"];

    /// <summary>
    /// Texts that no row has asked for and no method names, neither whole nor put together from its own words around a number, another word, or a name of some
    /// enumeration. Translators would keep them up for nothing.
    /// </summary>
    private static IEnumerable<string> TextsThatNobodyReads(Database db)
    {
        AskForItems(db);
        var assembly = typeof(ContentCheck).Assembly;
        var named = WordsInCode.Of(assembly.Location);
        var words = named.Select(static word => word.Word).ToHashSet();
        var names = assembly.GetTypes().Concat(typeof(Pictures).Assembly.GetTypes()).Where(static type => type.IsEnum).SelectMany(Enum.GetNames)
            .Concat(words).ToHashSet();
        var read = words.Concat(NeededTexts()).Concat(NamesIn("unread-texts.tsv")).ToHashSet();
        string[] endings = [.. words.Where(static word => word.Length > 1 && word[0] == '_')];
        var methods = named.GroupBy(static word => word.In, static word => word.Word)
            .Select(words => (Begin: words.Where(word => word.IndexOf('_') is > 0 and var end && db.languageStringGroups.ContainsKey(word[..end])).ToArray(),
                End: words.Append("").ToArray()))
            .Where(static method => method.Begin.Length > 0).ToArray();

        return db.languageStrings.Where(static text => !text.WasRead).Select(static text => text.StringID)
            .Where(text => !read.Contains(text) && !IsOneOf(families, text)
                && !Array.Exists(endings, end => text.EndsWith(end, StringComparison.Ordinal) && words.Contains(text[..^end.Length]))
                && !Array.Exists(methods, method => IsMadeOf(text, method.Begin, method.End))).Select(static text => $"Nobody reads the text '{text}'.");

        bool IsMadeOf(string text, string[] begins, string[] ends) =>
            Array.Exists(begins, begin => text.StartsWith(begin, StringComparison.Ordinal) && Array.Exists(
                ends,
                end => text.Length >= begin.Length + end.Length && text.EndsWith(end, StringComparison.Ordinal) && IsName(text[begin.Length..^end.Length])));

        bool IsName(string between) => between.Trim('_') is var name
            && (names.Contains(name) || names.Contains(name.Replace("_", ""))
                || name.TrimStart(name.Length > 0 && char.IsAsciiLetterUpper(name[0]) ? name[0] : '_').All(char.IsAsciiDigit));
    }

    private static bool IsOneOf(string[] families, string name) => Array.Exists(families, family => name.StartsWith(family, StringComparison.Ordinal));

    /// <summary>All that an item can be called.</summary>
    private static void AskForItems(Database db)
    {
        foreach (var names in db.dict_itemProfiles.Values.SelectMany(static profile => profile.itemNameElementPairs))
        {
            _ = (db.HasString(names.TextID + "_Name") ? names.DefaultName : "", db.HasString(names.TextID + "_Description") ? names.DefaultDescription : "");
            foreach (var tier in Enum.GetValues<ItemTierID>().Where(static tier => tier != default))
            {
                _ = names.GetFlavour(tier);
                foreach (var rarity in Enum.GetValues<RarityID>().Where(static rarity => rarity != default))
                    _ = names.GetName(RarityTierCombo.Of(tier, rarity), 0);
            }
        }
    }

    /// <summary>Lenient: a picture may be put together from the beginning of its name, and a sound may be called like something else.</summary>
    private static IEnumerable<string> PicturesAndSoundsThatNobodyUses()
    {
        // The gallery stands in the program.
        string[] ours =
        [
            .. Directory.GetFiles(AppContext.BaseDirectory, "Cindervale*.dll").Where(static path => !path.EndsWith("Tests.dll", StringComparison.Ordinal)),
        ];
        var words = ours.SelectMany(static path => WordsInCode.Of(path)).Select(static word => word.Word).ToHashSet();
        string[] begins = [.. words.Where(static word => word.IndexOf('/') > 0 && word[^1] != '/')];

        // Some rows name their picture without its folder, others are called like it, and so are particles.
        var effects = Directory.GetFiles(Path.Combine(Files.ShippedFolder, "effects"))
            .SelectMany(static path => (Files.ReadText(path) ?? "").Split([' ', ',', '`', '×', '|', '\n'], StringSplitOptions.RemoveEmptyEntries));
        string[] names =
        [
            .. typeof(ContentCheck).Assembly.GetTypes().Concat(typeof(Pictures).Assembly.GetTypes()).Where(static type => type.IsEnum).SelectMany(Enum.GetNames)
                .SelectMany(static name => (string[])[name.ToPictureName(), name[(name.IndexOf('_') + 1)..].ToPictureName()]),
            .. words.Select(static word => word[(word.LastIndexOf('/') + 1)..]), .. effects,
        ];
        return
        [
            .. Pictures.Names.Where(name => !IsOneOf(begins, name) && !IsNamed(name[(name.LastIndexOf('/') + 1)..]))
                .Select(static name => $"Nobody shows the picture '{name}'."),
            .. Sounds.All.Select(static sound => sound.Name).Concat(Sounds.AllMusic.Select(static piece => piece.Name)).Where(name => !words.Contains(name))
                .Select(static name => $"Nobody plays '{name}'."),
        ];

        bool IsNamed(string picture) => picture.Length == 1 || Array.Exists(names, name => name == picture
            || name.Length > 2 && picture.StartsWith(name, StringComparison.Ordinal) || name.StartsWith(picture + "_", StringComparison.Ordinal));
    }
}
