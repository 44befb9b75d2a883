/*
 * Plays an online games service on plain files, so that several programs can share texts and
 * disagree about them. Signing in and out, synchronizing and deleting are answered later:
 * AnswerLater queues the answer and Frame runs it. Store puts a text into changed and at once into
 * this machine's unsent file; Exchange carries it into kept.txt and takes over what others wrote,
 * with fetched as the last common state. Achievements and scores are texts too, told apart by a
 * blank in the key.
 */
namespace Cindervale;

/// <summary>
/// A games service for developers: <c>-standinservice FOLDER</c>. All programs that name the same folder are machines of one player, who is called like the
/// folder. What he keeps is in <c>kept.txt</c>, a line for each text; put an older copy there, and everybody meets an older account. As long as there is a file
/// <c>offline</c>, nobody has a connection.
/// </summary>
public sealed class StandInService : CinderBehaviour, IGamesService
{
    private const string Argument = "-standinservice";
    private const string Achievement = "achievement ", BestScore = "score "; // the beginnings of their keys; the texts of the game have no blanks in theirs
    private const float Delay = 0.4f, BetweenLooks = 5f; // seconds

    private readonly string folder, here;
    private readonly List<(float Time, Callback Answer)> answers = [];
    /// <summary>
    /// An empty value is a deletion still to be sent, which is why Load has to look here before it
    /// looks into fetched.
    /// </summary>
    private readonly Dictionary<string, string> changed = []; // here, and not yet sent
    private Dictionary<string, string> fetched = []; // as all of it was there when this machine last looked
    private float untilLook = BetweenLooks;

    /// <param name="folder">What all machines share.</param>
    /// <param name="machine">Where this one keeps what it could not send yet.</param>
    public StandInService(string folder, string machine)
    {
        this.folder = Path.GetFullPath(folder);
        here = Path.Combine(this.folder, "machines",
            string.Join('-', machine.Split([.. Path.GetInvalidFileNameChars(), Path.DirectorySeparatorChar, ' '], StringSplitOptions.RemoveEmptyEntries)));
        // Both files are needed after a restart: without the last common state, Exchange would
        // take what lies in the folder for another machine's change and settle texts that nobody
        // else touched.
        fetched = Read(here + ".txt");
        foreach (var (key, value) in Read(here + ".unsent.txt"))
            changed[key] = value;
    }

    /// <summary>Null: players get no service, unless an edition has one.</summary>
    internal static Platform? PlatformIfAsked()
    {
        var arguments = Application.Arguments.ToList();
        int at = arguments.IndexOf(Argument);
        if (at < 0 || at + 1 >= arguments.Count)
            return null;
        var service = new StandInService(arguments[at + 1], Files.DataFolder);
        var platform = new SceneObject(nameof(Platform_MidGameSignIn)).Add(new Platform_MidGameSignIn(service));
        platform.Object.Add(service);
        return platform;
    }

    #region Who plays

    public string Name => "Stand-in";
    public string PlayerName => Path.GetFileName(folder);
    public bool IsInitialized => true;
    public bool IsSignedIn { get; private set; }

    private bool IsOffline => System.IO.File.Exists(Path.Combine(folder, "offline"));

    public event Action<bool>? SignInEnded;
    public event Action<Texture?>? PictureArrived;
    public event Action<bool>? SynchronizingEnded;
    public event Action<bool>? DeletingEnded;

    public void SignIn() => AnswerLater(() =>
    {
        IsSignedIn = !IsOffline;
        SignInEnded?.Invoke(IsSignedIn);
        if (IsSignedIn)
            AnswerLater(() => PictureArrived?.Invoke(PictureOf(PlayerName)));
    });

    public void SignOut() => AnswerLater(() => IsSignedIn = false);
    public void AskForReview() => Alert.ShowSimpleAlert(Name, "Do you like it?");

    /// <summary>A pattern that is the same for the same name.</summary>
    private static Texture PictureOf(string name)
    {
        const int Size = 40, Fields = 5;
        int pattern = name.Aggregate(17, static (sum, letter) => unchecked(sum * 31 + letter));
        uint colour = 0xFF404040u | (uint)pattern & 0x00BFBFBFu;
        var pixels = new uint[Size * Size];
        for (int i = 0; i < pixels.Length; i++)
        {
            // Pixel 39 falls into field 39 * 5 / 40 = 4. Columns 3 and 4 read the bits of 1 and 0,
            // which mirrors the picture, so five rows of three bits use the lowest 15 bits of the
            // pattern.
            int column = i % Size * Fields / Size, row = i / Size * Fields / Size;
            bool isSet = (pattern >> (row * 3 + Math.Min(column, Fields - 1 - column)) & 1) != 0;
            pixels[i] = isSet ? colour : 0xFF201818u;
        }

        return Texture.FromPixels(Size, Size, pixels);
    }

    #endregion

    #region Answers

    private void AnswerLater(Callback answer) => answers.Add((Delay, answer));

    public override void Frame()
    {
        for (int i = 0; i < answers.Count; i++)
            answers[i] = answers[i] with { Time = answers[i].Time - Clock.UnscaledDelta };
        // Answers start with the same Delay and go to the end, so the first one is due earliest
        // and looking at it is enough. It is taken out before it runs, because it may queue
        // another, as SignIn does for the picture.
        while (answers.Count > 0 && answers[0].Time <= 0f)
        {
            var answer = answers[0].Answer;
            answers.RemoveAt(0);
            answer();
        }

        untilLook -= Clock.UnscaledDelta;
        if (untilLook > 0f)
            return;
        // Set before Exchange, which shortens the wait to Delay when it meets another machine; set
        // afterwards, this would undo that.
        untilLook = BetweenLooks;
        if (IsSignedIn && !IsOffline && Exchange())
            SynchronizingEnded?.Invoke(true);
    }

    #endregion

    #region Texts

    /// <summary>
    /// Asked with the key, this machine's text and the folder's when both have changed. Unless the
    /// game sets another rule, this machine's text wins.
    /// </summary>
    public Settlement Settle { private get; set; } = static (_, here, _) => here;

    public string Load(string key) => changed.TryGetValue(key, out string? value) ? value : fetched.GetValueOrDefault(key, "");

    public void Store(string key, string value)
    {
        if (value == Load(key))
            return;
        changed[key] = value;
        Write(here + ".unsent.txt", changed);
    }

    private bool isSynchronizing;

    public void Synchronize()
    {
        if (isSynchronizing)
            return;
        isSynchronizing = true;
        AnswerLater(() =>
        {
            // Cleared before the event, so that a listener can ask for the next round. Calls made
            // while one is waiting share its single answer.
            isSynchronizing = false;
            bool isOnline = IsSignedIn && !IsOffline;
            if (isOnline)
                Exchange();
            SynchronizingEnded?.Invoke(isOnline);
        });
    }

    public void DeleteTexts() => AnswerLater(() =>
    {
        bool isOnline = IsSignedIn && !IsOffline;
        if (isOnline)
        {
            // Fetches first, so that texts from other machines are deleted too and the empty ones
            // then meet an unchanged folder, where they win without Settle. Store touches changed
            // and not fetched, so the loop may walk over these keys.
            Exchange();
            foreach (string key in fetched.Keys.Where(static key => !key.Contains(' ')))
                Store(key, "");
            Exchange();
        }

        DeletingEnded?.Invoke(isOnline);
    });

    /// <summary>Only one machine at a time.</summary>
    /// <returns>Whether another one had sent anything.</returns>
    private bool Exchange()
    {
        try
        {
            Directory.CreateDirectory(folder);
            using var door = new FileStream(Path.Combine(folder, "door"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            var there = Read(Path.Combine(folder, "kept.txt"));
            // Compared before the merge below, which changes there and would make our own texts
            // look like another machine's.
            bool isNew = there.Count != fetched.Count || there.Any(text => fetched.GetValueOrDefault(text.Key) != text.Value);
            if (changed.Count == 0 && !isNew)
                return false;
            var sent = changed.ToArray();
            foreach (var (key, value) in sent)
            {
                string other = there.GetValueOrDefault(key, "");
                // If the folder still has what was last fetched, nobody else changed the text and
                // ours goes in: fetched 5, ours 7, there 5 gives 7. With 6 there, both sides
                // changed it, and Better or Settle has to choose.
                string settled = other == fetched.GetValueOrDefault(key, "") || other == value ? value
                    : key.Contains(' ') ? Better(key, value, other)
                    : Settle(key, value, other);
                if (settled.Length > 0)
                    there[key] = settled;
                else
                    there.Remove(key);
            }

            if (!Write(Path.Combine(folder, "kept.txt"), there))
                return false; // it is all still here
            foreach (var (key, _) in sent)
                changed.Remove(key);
            fetched = there;
            Write(here + ".txt", fetched);
            Write(here + ".unsent.txt", changed);
            return isNew;
        }
        catch (IOException)
        {
            untilLook = Delay; // another machine is in the door
            return false;
        }
    }

    /// <summary>Nothing is no time that could be beaten.</summary>
    private static string Better(string key, string a, string b) =>
        a.Length > 0 && (b.Length == 0 || IsForTime(key) == NumberIn(a) < NumberIn(b)) ? a : b;

    /// <summary>
    /// In Better the smaller number wins for times and the larger for the rest. With 90 against
    /// 100, a time gives true == true and keeps 90, while a score gives false == true and so 100.
    /// The &lt; is worked out before the ==.
    /// </summary>
    private static bool IsForTime(string key) => key.StartsWith($"{BestScore}{LeaderboardAttackMode.TimeAttack}", StringComparison.Ordinal);
    /// <summary>
    /// Reads the first word, so "3 of 10" counts as 3 and an empty text as 0.
    /// </summary>
    private static int NumberIn(string value) => int.TryParse(value.Split(' ')[0], out int number) ? number : 0;

    /// <summary>
    /// A missing file gives no texts, and lines without " = " are dropped. The split stops at the
    /// first one, so values may contain it. A key must not stand on two lines, or ToDictionary
    /// throws.
    /// </summary>
    private static Dictionary<string, string> Read(string path) =>
        (Files.ReadText(path) ?? "").Split('\n').Select(static line => line.Split(" = ", 2)).Where(static line => line.Length == 2)
            .ToDictionary(static line => line[0], static line => line[1]);

    /// <summary>
    /// A text takes one line, so neither key nor value may hold a line break. Empty values are
    /// written as well, which keeps waiting deletions across a restart.
    /// </summary>
    private static bool Write(string path, Dictionary<string, string> texts) =>
        Files.WriteText(
            path, string.Join('\n', texts.OrderBy(static text => text.Key, StringComparer.Ordinal).Select(static text => $"{text.Key} = {text.Value}")));

    #endregion

    #region Achievements and lists of the best

    public int GetProgress(TaskID task) => NumberIn(Load(Achievement + task));

    public void SetProgress(TaskID task, int count, int end) => Store(Achievement + task, count > 0 ? $"{count} of {end}" : "");

    public void SubmitScore(Leaderboard leaderboard, int score)
    {
        string key = $"{BestScore}{leaderboard.attackMode} {leaderboard.gameSetupMode} {leaderboard.playerCount}";
        Store(key, Better(key, $"{score}", Load(key)));
    }

    public void ShowAchievements() => Show("achievements", Achievement, static key => Enum.TryParse(key, out TaskID id) ? db.GetTask(id)?.Name ?? key : key);
    public void ShowLeaderboards() => Show("lists of the best", BestScore, static key => key);

    /// <summary>Stands for a window of the service.</summary>
    private void Show(string what, string beginning, Func<string, string> nameOf)
    {
        const int Most = 12;
        if (IsOffline)
            throw new IOException("There is no connection.");
        var lines = fetched.Keys.Union(changed.Keys).Where(key => key.StartsWith(beginning, StringComparison.Ordinal) && Load(key).Length > 0)
            .OrderByDescending(key => NumberIn(Load(key))).Select(key => $"{nameOf(key[beginning.Length..])}: {Load(key)}").ToList();
        string more = lines.Count > Most ? $"\n... and {lines.Count - Most} more" : "";
        Alert.ShowSimpleAlert($"{Name}: {what} of {PlayerName}", lines.Count == 0 ? "Nothing yet." : string.Join('\n', lines.Take(Most)) + more);
    }

    #endregion
}
