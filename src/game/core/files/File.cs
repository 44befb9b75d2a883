using System.Globalization;

namespace Cindervale;

/// <summary>
/// Something that the game keeps between sessions. Lives in memory in the table of <see cref="FileSystem"/>, which decides where its bytes go.
/// A file that is written again keeps its identity, so whoever holds it sees the new content.
/// </summary>
public sealed class File : CinderClass
{
    public const string Extension_Binary = ".cv2";
    public const string Extension_Ini = ".ini";
    public const string Name_Prepend_SavedGame = "SavedGame.";
    public const string NameSansExtension_Account = "Account";
    public const string NameWithExtension_Account = "Account.cv2";
    public const string NameSansExtension_Options_Local = "Options.Local";
    public const string NameWithExtension_Options_Local = "Options.Local.ini";
    public const string NameSansExtension_Options_Synced = "Options.Synced";

    private const string NameStart_Options_Player = "Options.Player";
    private const string NameEnd_KeyboardCoop = ".KeyboardCoop";
    private const string NameStart_Options_CustomGamepad = "Options.CustomGamepad";
    private const int MaxNumber = 4; // players and custom gamepads that have files of their own

    private readonly string filenameSansExtension;

    public FileType fileType;
    public byte[] bytes;

    /// <summary>Unix seconds; -1 when nobody noted it.</summary>
    public int timestamp_modified = -1;

    public File(string nameSansExtension, FileType type, byte[] content)
    {
        filenameSansExtension = nameSansExtension;
        fileType = type;
        bytes = content;
    }

    /// <summary>A run. The expected size, if known, saves the writer from growing many times.</summary>
    public File(GameStruct gameStruct, int initialByteCount)
        : this(GetFilenameSansExtension(gameStruct), FileType.SavedGame, [])
    {
        var writer = initialByteCount > 0 ? new DataWriter(initialByteCount) : new DataWriter();
        gameStruct.AddBytesToWriter(writer);
        bytes = writer.ToArray();
    }

    /// <summary>The account. Its file holds the writer's whole buffer: the record, then zeros, which readers never reach.</summary>
    public File(Account account)
        : this(NameSansExtension_Account, FileType.Account, [])
    {
        var writer = new DataWriter();
        account.AddBytesToWriter(writer);
        bytes = writer.ToArrayWithSpareRoom();
    }

    /// <summary>Settings. The number names the player or the custom gamepad that they belong to.</summary>
    public File(Ini ini, FileType type, int number = 0)
        : this(NameOfOptions(type, number), type, ini.TextContentsToBytes)
    {
        timestamp_modified = ini.modifiedTimestamp;
    }

    public string NameSansExtension => filenameSansExtension;
    public string Extension =>
        fileType is FileType.SavedGame or FileType.Account or FileType.Null or FileType.Options_DEPRECATED ? Extension_Binary : Extension_Ini;
    public string NameWithExtension => filenameSansExtension + Extension;

    public bool IsSavedGame => fileType == FileType.SavedGame;

    /// <summary>Follows the player from machine to machine where the platform can do that.</summary>
    public bool IsSyncable => fileType is FileType.SavedGame or FileType.Account or FileType.Options_Synced;

    public string ContentAsPlaintext => Encoding.UTF8.GetString(bytes);

    public static string GetFilenameSansExtension(GameStruct gameStruct) => NameOfSavedGame(gameStruct.savefileID);

    public static string NameOfSavedGame(byte savefileID) => Name_Prepend_SavedGame + savefileID.ToString("000", CultureInfo.InvariantCulture);

    /// <summary>The slot that the name of a saved game stands for, or 0.</summary>
    public byte SavefileID =>
        IsSavedGame && byte.TryParse(filenameSansExtension.AsSpan(Name_Prepend_SavedGame.Length), NumberStyles.None, CultureInfo.InvariantCulture, out byte id)
            && id <= FileSystem.MaxSavedGames && NameOfSavedGame(id) == filenameSansExtension
            ? id
            : (byte)0;

    /// <summary>Null for names that are none of ours.</summary>
    public static FileType GetFileTypeFromFilenameSansExtension(string name) => name switch
    {
        NameSansExtension_Account => FileType.Account,
        NameSansExtension_Options_Local => FileType.Options_Local,
        NameSansExtension_Options_Synced => FileType.Options_Synced,
        _ when name.StartsWith(Name_Prepend_SavedGame, StringComparison.Ordinal) => FileType.SavedGame,
        _ => optionFiles.GetValueOrDefault(name),
    };

    private static readonly Dictionary<string, FileType> optionFiles =
        (from type in new[] { FileType.Options_Player, FileType.Options_Player_KeyboardCoop, FileType.Options_CustomGamepad }
         from number in Enumerable.Range(1, MaxNumber)
         select (type, name: NameOfOptions(type, number))).ToDictionary(static file => file.name, static file => file.type);

    internal static string NameOfOptions(FileType type, int number) => type switch
    {
        FileType.Options_Local => NameSansExtension_Options_Local,
        FileType.Options_Synced => NameSansExtension_Options_Synced,
        _ when number is < 1 or > MaxNumber =>
            throw new ArgumentOutOfRangeException(nameof(number), number, $"There are no files of type {type} with that number."),
        FileType.Options_Player => NameStart_Options_Player + number.ToString(CultureInfo.InvariantCulture),
        FileType.Options_Player_KeyboardCoop => NameStart_Options_Player + number.ToString(CultureInfo.InvariantCulture) + NameEnd_KeyboardCoop,
        FileType.Options_CustomGamepad => NameStart_Options_CustomGamepad + number.ToString(CultureInfo.InvariantCulture),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "These are no settings."),
    };

    public override string ToString() =>
        $"FILE INFO: filenameSansExtension: {filenameSansExtension}. fileType: {fileType}. bytes.Length: {bytes.Length.ToStringWithCommas()}";
}
