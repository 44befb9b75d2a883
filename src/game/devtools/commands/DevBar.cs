/*
 * Takes the developer's keys, searches the commands for the typed words and runs the highlighted
 * one. ProcessInputForPlayer opens the bar if it is hidden and otherwise hands on to ProcessInput,
 * which looks for a closing key first, then searches, then moves or executes. Search fills
 * currentResults with rows from availableResults and makes new ones only when that pool is empty;
 * FadeOut or the next search gives them back. currentIndex marks the highlighted row and has a
 * meaning only while currentResults has rows.
 */
namespace Cindervale;

/// <summary>
/// One line in which developers find a <see cref="DevCommand"/> by some of its letters and run it, by keys alone. It opens with an action of its own while the
/// setting "DevBar_Enable" is on, as it is after "-devbar_enable" on the command line, and remembers what was typed last.
/// </summary>
public sealed class DevBar : CinderBehaviour, ITakesInput
{
    private const int MaxCommandsToShow = 20;
    private const ushort LongestSearch = 60;

    // Canvas units.
    private const float Width = 720f, FieldHeight = 46f, BelowTop = 64f, Margin = 8f;
    private static readonly Vector2 screen = new(1600f, 900f), smallestScreen = new(760f, 740f);

    private static readonly SoundEffectProfile sound_open = new("menu_open"), sound_close = new("menu_close"), sound_confirm = new("menu_confirm"),
        sound_navigate = new("menu_move");

    /// <summary>
    /// Outlives each closing of the bar, which is how the last search comes back.
    /// </summary>
    private readonly CustomString customString = new(LongestSearch);
    private readonly List<DevBarResult> currentResults = [];
    private readonly FreeList<DevBarResult> availableResults = new();
    private readonly List<DevCommand> matchingDevCommands = [];
    private InputPrompt inputPrompt = null!;
    private UIRect resultContainer = null!;
    private int currentIndex;
    /// <summary>
    /// Set on opening and cleared by the next ProcessInput, which then searches for the remembered
    /// text although nothing was typed.
    /// </summary>
    private bool openedThisFrame;

    public bool IsShowing => inputPrompt.Exists() && inputPrompt.IsShowing;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer);
        (canvas.Object.Get<UIScaler>()!.ReferenceSize, canvas.Object.Get<UIScaler>()!.SmallestSize, canvas.Object.Get<UIScaler>()!.Match) =
            (screen, smallestScreen, 1f);
        resultContainer = Widgets.Image("results", canvas.Rect, null, Widgets.Night.WithAlpha(0.94f)).Rect;
        resultContainer.Place(new Vector2(0.5f, 1f), new Vector2(0f, -BelowTop - FieldHeight), new Vector2(Width, 0f));
        inputPrompt = InputPrompt.Make("search", canvas.Rect, fontSize: 20, wraps: false, InputPromptTextAlignment.Left);
        inputPrompt.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -BelowTop), new Vector2(Width, FieldHeight));
        inputPrompt.showImmediately = true; // the first letters count
        // The object stays active until the prompt has faded, so FadeOut must not switch it off
        // itself.
        inputPrompt.FinishedFadingOut = () => Object.Active = false;
    }

    #region Keys

    private static bool IsAskedForBy(Player player) =>
        player is { IsSystemPlayer: true, toggleDevBar.isDown: true } && app.options.devBar_enable.IsEnabled && !db.gameState_usingInputPrompt.IsOnStack;

    /// <summary>
    /// While the bar shows, this holds for other players too; ProcessInputForPlayer then turns them
    /// away.
    /// </summary>
    public bool TakesInputFrom(Player player) => IsShowing || IsAskedForBy(player);

    public void ProcessInputForPlayer(Player player)
    {
        if (!player.IsSystemPlayer)
            return; // and does not take the frame from him who types
        if (!IsShowing)
            ShowDevBar();
        else
            ProcessInput(player);
        InputPreventer.PreventInput();
    }

    private void ShowDevBar()
    {
        Object.Active = true;
        inputPrompt.ShowPromptForCustomString(customString);
        // Stays hidden until the first Search has found something.
        resultContainer.Object.Active = false;
        sound_open.PlaySoundEffect();
        openedThisFrame = true;
    }

    private void ProcessInput(Player player)
    {
        // Copied before it is cleared, because both the closing keys and the search below depend
        // on it. On the first pass the closing keys are ignored, so the press that opened the bar
        // can't close it again.
        bool opened = openedThisFrame;
        openedThisFrame = false;
        if (!opened && (player.toggleDevBar.isDown || Keys.WentDown(KeyCode.Escape)))
        {
            FadeOut();
            return;
        }
        if (opened || inputPrompt.AmendRealtimeInputWithInputThisFrame())
            Search(); // first: the last letters may come in the same frame as the key that acts on what was found
        if (player.devBar_moveUp.isHeld_repeatTickThisFrame)
            Highlight(currentIndex - 1);
        else if (player.devBar_moveDown.isHeld_repeatTickThisFrame)
            Highlight(currentIndex + 1);
        else if (player.devBar_execute.isDown)
            Execute();
    }

    /// <summary>Beyond either end it goes on at the other.</summary>
    private void Highlight(int index)
    {
        // With a single row there is nowhere to go, and with none the remainder below would divide
        // by zero.
        if (currentResults.Count < 2)
            return;
        currentResults[currentIndex].Highlight(false);
        // Adding the count keeps the remainder from going negative: of 5 rows, -1 becomes 4 and 5
        // becomes 0.
        currentIndex = (index + currentResults.Count) % currentResults.Count;
        currentResults[currentIndex].Highlight(true);
        sound_navigate.PlaySoundEffect();
    }

    private void Execute()
    {
        if (currentResults.Count == 0)
            return;
        // Kept in a local, since the command may close the bar and so empty currentResults.
        var row = currentResults[currentIndex];
        bool hasActed = row.devCommand.ExecuteCommand();
        // Running one command can change what the others show, so the visible rows are all
        // refreshed, even if the command refused.
        foreach (var other in currentResults) // it may have closed the bar
            other.ShowState();
        if (!hasActed)
            return;
        sound_confirm.PlaySoundEffect();
        row.PlayConfirmationAnimation();
    }

    public void FadeOut()
    {
        // Makes a call on a closed bar do nothing, not even play the sound.
        if (!IsShowing)
            return;
        ReturnResultsToPool();
        resultContainer.Object.Active = false;
        inputPrompt.ApplyInputToCustomString();
        inputPrompt.FadeOutInputPrompt(playCancelSound: false, showGreenBorderFirst: false);
        sound_close.PlaySoundEffect();
    }

    #endregion

    #region Results

    private void Search()
    {
        ReturnResultsToPool();
        matchingDevCommands.Clear();
        // A null separator splits at white space. Blank input gives no words, and the loop below
        // then finds nothing instead of everything.
        string[] typed = inputPrompt.RealtimeInput.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        // The order of DevCommands decides which ones are shown when more than MaxCommandsToShow
        // match.
        for (int i = 0; typed.Length > 0 && i < game.DevCommands.Length && matchingDevCommands.Count < MaxCommandsToShow; i++)
        {
            if (game.DevCommands[i].Matches(typed))
                matchingDevCommands.Add(game.DevCommands[i]);
        }

        foreach (var devCommand in matchingDevCommands)
        {
            var row = availableResults.Take() ?? DevBarResult.Make(resultContainer);
            // The count before adding is the row's place: the third row starts at 8 + 2 * 29 = 66.
            row.Show(devCommand, top: Margin + currentResults.Count * DevBarResult.Height);
            currentResults.Add(row);
        }

        resultContainer.Object.Active = currentResults.Count > 0;
        if (currentResults.Count == 0)
            return;
        // ReturnResultsToPool has set currentIndex to 0, so the two agree.
        currentResults[0].Highlight(true);
        // Three rows make 3 * 29 + 2 * 8 = 103 units.
        resultContainer.SizeDelta = new Vector2(Width, currentResults.Count * DevBarResult.Height + 2f * Margin);
    }

    private void ReturnResultsToPool()
    {
        // Reset along with the list, or the index could point beyond a shorter result.
        currentIndex = 0;
        for (int i = currentResults.Count - 1; i >= 0; i--)
        {
            currentResults[i].Object.Active = false;
            availableResults.Return(currentResults[i]);
        }

        currentResults.Clear();
    }

    #endregion
}

public sealed partial class Game
{
    public DevBar devBar = null!;
    public CheatLinesCanvas cheatLinesCanvas = null!;

    /// <summary>Made when somebody asks for the first time.</summary>
    public DevCommand[] DevCommands => field ??= DevCommand.MakeAll();
}
