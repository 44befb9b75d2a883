namespace Cindervale;

/// <summary>
/// Something that developers do to a running game: they find it in the <see cref="DevBar"/> and run it there. The first one that is run ends saving and
/// counting until the program ends. All of them are rows, by what they are about, in the other parts of this class.
/// </summary>
/// <param name="words">English, whatever the language: whoever knows them finds the command by them.</param>
/// <param name="execute">False if it refused; then nothing has changed.</param>
/// <param name="name">As developers read it; null for the words.</param>
public sealed partial class DevCommand(string words, Func<bool> execute, Func<string>? name = null) : CinderClass
{
    /// <summary>Whether what it switches is on; null for commands that switch nothing.</summary>
    public Func<bool>? IsEnabled { get; init; }

    /// <summary>Refused unless somebody stands in a room.</summary>
    public bool NeedsRun { get; init; }

    /// <summary>Asks the server, if that lets developers do such things; everything else would happen on this machine alone.</summary>
    public bool IsForServersToo { get; init; }

    public string Words { get; } = words;
    public string Name => name?.Invoke() ?? Words;

    public bool IsAvailable => !NeedsRun || SomebodyIsInARoom;

    private static bool SomebodyIsInARoom =>
        game.PlayerIsRompingThroughDungeon && game.dungeonRoom.IsReady && game.GetFirstActiveHumanPlayer() is { CreatureBody: { } body } && body.Exists();

    /// <summary>The only way in which commands are run.</summary>
    /// <returns>Whether anything has happened.</returns>
    public bool ExecuteCommand()
    {
        if (device.isOnline && !(IsForServersToo && app.options.useDevCommandServers.IsEnabled))
        {
            Log.Warn("Can't use cheats because device is online.");
            return false;
        }

        game.cheatLinesCanvas.ShowCheatLines();
        return IsAvailable && execute();
    }

    /// <summary>Every typed word is somewhere in the name, or every one in the English words.</summary>
    public bool Matches(string[] typed) => Contains(Name, typed) || Contains(Words, typed);

    private static bool Contains(string text, string[] typed)
    {
        foreach (string word in typed)
        {
            if (!text.Contains(word, StringComparison.OrdinalIgnoreCase))
                return false;
        }

        return true;
    }

    #region Rows

    /// <summary>In the order in which they are found, what is needed most first.</summary>
    internal static DevCommand[] MakeAll() => [.. ForHeroes(), .. ForItems(), .. ForCreatures(), .. ForRooms(), .. ForKittens(), .. ForProgram()];

    /// <summary>Does something to the run, and cannot fail.</summary>
    private static DevCommand InRun(string words, Callback execute, Func<string>? name = null) => InRun(words, () => Done(execute), name);

    private static DevCommand InRun(string words, Func<bool> execute, Func<string>? name = null) => new(words, execute, name) { NeedsRun = true };

    private static DevCommand Anytime(string words, Callback execute, Func<string>? name = null) => new(words, () => Done(execute), name);

    private static bool Done(Callback execute)
    {
        execute();
        return true;
    }

    /// <summary>Another value for a cheat.</summary>
    private static DevCommand Force<T>(string words, Cheat<T> cheat, T value, Func<string>? name = null) =>
        new(words, () => Done(() => cheat.Force(value)), name)
        {
            IsEnabled = () => cheat.Decides(out var forced) && EqualityComparer<T>.Default.Equals(forced, value),
        };

    private static DevCommand SwitchOn(string words, Cheat cheat) => new(words, () => cheat.isEnabled = true) { IsEnabled = () => cheat.isEnabled };

    private static DevCommand Toggle(string words, Cheat cheat) => new(words, () => Done(cheat.ToggleCheat)) { IsEnabled = () => cheat.isEnabled };

    /// <summary>"Give gold: 1,000"</summary>
    private static Func<string> With(string stringID, Func<string> value) => () => GetString(stringID) + Language.Current.ColonAndSpace + value();

    /// <inheritdoc cref="With(string, Func{string})"/>
    private static Func<string> With(string stringID, long number) => With(stringID, () => NumberFormatter.FormatNumber(number));

    /// <summary>What only developers have a word for.</summary>
    private static Func<string> With(string stringID, Enum id) => With(stringID, id.ToString);

    #endregion

    /// <summary>Everybody who plays here and stands in the room.</summary>
    private static IEnumerable<CreatureStruct> Heroes =>
        game.activeHumanPlayers.Select(static player => player.CreatureStruct).OfType<CreatureStruct>().Where(static hero => hero.creature.Exists());

    private static void ForEach(Action<CreatureStruct> act)
    {
        foreach (var hero in Heroes)
            act(hero);
    }

    private static CreatureStruct FirstHero => game.GetFirstActiveHumanPlayer()!.CreatureStruct!;
    private static CreatureBody FirstBody => game.GetFirstActiveHumanPlayer()!.CreatureBody!;
    private static GameStruct Run => game.currentGameStruct;
    private static DungeonRoomStruct Room => Run.CurrentDungeonRoomStruct!;
}
