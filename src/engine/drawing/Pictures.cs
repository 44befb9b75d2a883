using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>
/// All drawings by name: the path below assets/pictures without its ending, such as "hero/goat_lord/head". Measures and sockets are known at
/// once; pixels are made by worker threads and appear when they are ready.
/// </summary>
public static partial class Pictures
{
    private static readonly string folder = Path.Combine(AppContext.BaseDirectory, "assets", "pictures");
    private static readonly Dictionary<string, Picture> known = [];
    private static readonly ConcurrentDictionary<string, PictureText> texts = [];
    private static readonly HashSet<string> absent = []; // each figure asks for parts that few have
    private static readonly Dictionary<(Picture, Recolouring), Picture> recoloured = [];
    private static readonly Dictionary<Picture, Picture> enlarged = [];

    /// <summary>Shown in place of a picture that does not exist: a white square.</summary>
    public static readonly Picture Missing = new("missing", Texture.White, new Vector2(100f));

    /// <summary>The last name that led nowhere.</summary>
    public static string LastMissing { get; set; } = "";

    /// <summary>The names of all pictures, in the order of their letters.</summary>
    public static IReadOnlyList<string> Names => field ??= ListNames();

    /// <summary>The picture of that name; a name that leads nowhere is logged and answers <see cref="Missing"/>.</summary>
    public static Picture Get(string name, Recolouring? recolouring = null)
    {
        if (Find(name, recolouring) is { } picture)
            return picture;
        if (known.TryAdd(name, Missing))
            Log.Error($"There is no picture '{name}'; a white square takes its place.");
        LastMissing = name;
        return Missing;
    }

    /// <summary>The picture of that name, or null.</summary>
    public static Picture? Find(string name, Recolouring? recolouring = null)
    {
        if (!known.TryGetValue(name, out var picture))
        {
            if (absent.Contains(name) || !File.Exists(PathOf(name)))
            {
                absent.Add(name);
                return null;
            }

            known.Add(name, picture = new Picture(name, name, null));
        }
        return picture == Missing ? null : recolouring == null ? picture : Recolour(picture, recolouring);
    }

    /// <summary>The same drawing in other colours, counted from those that the picture has.</summary>
    public static Picture Recolour(Picture picture, Recolouring recolouring)
    {
        if (picture == Missing || picture.Recolouring?.Name == recolouring.Name)
            return picture;
        if (!recoloured.TryGetValue((picture, recolouring), out var variant))
        {
            variant = new Picture($"{picture.Name} ({recolouring.Name})", picture.File!, recolouring.After(picture.Recolouring)) { Original = picture };
            recoloured.Add((picture, recolouring), variant);
        }

        variant.LastPlace = place;
        return variant;
    }

    /// <summary>A copy that stays sharp where it is shown three times as large as it was drawn. It costs nine times the memory: for single pictures.</summary>
    public static Picture Enlarge(Picture picture)
    {
        if (picture.File == null)
            return picture;
        if (!enlarged.TryGetValue(picture, out var large))
            enlarged.Add(picture, large = new Picture($"{picture.Name} (large)", picture.File, picture.Recolouring) { Magnification = 3f });
        return large;
    }

    internal static PictureText TextOf(string file) => texts.GetOrAdd(file, static file => PictureText.Read(Read(file)));

    /// <summary>The text of a <see cref="Picture.File"/>.</summary>
    internal static string Read(string file) => File.ReadAllText(PathOf(file));

    private static string PathOf(string file) => Path.Combine(folder, file + ".svg");

    private static string[] ListNames()
    {
        if (!Directory.Exists(folder))
            return [];
        var names = Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Select(static path => path[(folder.Length + 1)..^4].Replace('\\', '/')).ToArray();
        Array.Sort(names, string.CompareOrdinal);
        return names;
    }
}
