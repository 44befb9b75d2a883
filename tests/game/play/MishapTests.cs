/*
 * Crosses each moment of play with each mishap that suits it, for one and two players, and checks
 * that the party ends up either as before or as if nothing had gone wrong. The first case of a
 * moment plays it undisturbed and keeps the result; then the engine is started afresh, and the
 * moment is played again with the mishap. Belongings gives the texts that are compared. New
 * moments and mishaps are added as rows, and Table leaves out the pairs that make no sense.
 */
namespace Cindervale.Tests;

/// <summary>
/// Alone or on one couch, something happens in the middle of something: afterwards everybody has what he had, or what he was about to get, and never half of
/// it. What he may be doing, and what may happen then, is a row each. <see cref="VanishingTests"/> asks the same online.
/// </summary>
public sealed partial class MishapTests : GameTest
{
    private const ushort Home = 0, First = 1; // rooms
    /// <summary>
    /// These names are also compared in the table or in the test, so they are constants: a mistyped
    /// one would silently let a pair through or leave a flag unset.
    /// </summary>
    private const string Closes = "he closes the window", Blow = "somebody strikes", PowerFails = "the power fails";
    private const string Twice = "everything is pressed twice", Together = "both press the same";
    private const string Chest = "looking into a chest";

    /// <param name="Room">Where it begins.</param>
    /// <param name="Begin">What they do.</param>
    /// <param name="IsSafe">Nobody can be hurt meanwhile.</param>
    /// <param name="IsDone">It has happened: nobody can be as he was before.</param>
    /// <param name="EndsRun">The same, and what is left stands in the books from here on.</param>
    /// <param name="NeedsFriend">Nobody does it alone.</param>
    private sealed record Moment(
        ushort Room, Action<MishapTests> Begin, bool IsSafe = false, bool IsDone = false, bool EndsRun = false, bool NeedsFriend = false);

    /// <summary>
    /// The key is the name of the case. Begin should return in the middle of the action, not after
    /// it, and the room must hold what it uses, such as a chest or a statue. IsDone and EndsRun
    /// narrow what the test accepts, so set them only when the outcome is settled as Begin returns.
    /// </summary>
    private static readonly Dictionary<string, Moment> moments = new()
    {
        ["opening the first door"] = new(Home, static it => it.OpenDoor()),
        ["watching the ritual"] = new(Home, static it => { it.OpenDoor(); it.Run(seconds: 3f); }, IsSafe: true),
        ["talking to the lady"] = new(Home, static it => it.Talk(CreatureBodyID.LadyCindervale)),
        ["talking to the merchant"] = new(Home, static it => it.Talk(CreatureBodyID.Merchant)),
        ["buying something"] = new(Home, static it => it.Buy()),
        ["before the mirror"] = new(Home, static it => it.Use(DungeonRoomObjectID.MagicMirror, KeyCode.Right)),
        ["before the rack"] = new(Home, static it => it.Use(DungeonRoomObjectID.WeaponRack, KeyCode.Right)),
        ["in the air"] = new(First, static it => it.Tap(KeyCode.Space, 0.15f)),
        ["behind the shield"] = new(First, static it => it.Hold(KeyCode.Right)),
        ["drinking"] = new(First, static it => it.Drink()),
        ["drinking in the inventory"] = new(First, static it => it.DrinkInInventory(), IsDone: true),
        ["right after a foe's death"] = new(First, static it => it.Slay(), IsDone: true),
        ["choosing a weapon"] = new(First, static it => it.Hold(KeyCode.LeftShift)),
        ["in the pause menu"] = new(First, static it => it.Tap(KeyCode.Escape)),
        ["in the options"] = new(First, static it => { it.Tap(KeyCode.Escape); it.Tap(KeyCode.Down); it.Tap(KeyCode.Return); }),
        ["giving an action a new key"] = new(First, static it => it.ChooseKey()),
        ["taking a name"] = new(First, static it => it.TakeName()),
        ["in the inventory"] = new(First, static it => it.Tap(KeyCode.I)),
        ["handing out controllers"] = new(First, static it => it.HandOutControllers(), NeedsFriend: true),
        ["with the key"] = new(First, static it => it.TakeKey()),
        ["throwing the key"] = new(First, static it => { it.TakeKey(); it.Tap(KeyCode.Left, 0.1f); }),
        ["lying on the floor"] = new(First, static _ => Fall(player: 1), NeedsFriend: true),
        ["being helped up"] = new(First, static it => { Fall(player: 1); it.Run(seconds: 0.5f); it.Hold(KeyCode.E); }, NeedsFriend: true),
        ["getting up for another try"] = new(First, static it => it.FallWithLivesLeft(), IsSafe: true),
        ["dying"] = new(First, static it => it.FallForGood(), IsSafe: true, EndsRun: true),
        ["at the golden kitten"] = new(First, static it => it.TouchGoldenKitten(), IsSafe: true, EndsRun: true),
        ["reading the records"] = new(First, static it => it.ReadRecords(), IsSafe: true, EndsRun: true),
        ["as the next run opens"] = new(First, static it => it.BeginAnew(), IsSafe: true, IsDone: true),
        ["in a bargain"] = new(First, static it => it.Bargain(OfferingID.Mushroom_Green), IsSafe: true, IsDone: true),
        ["asked whether to skip a scene"] = new(First, static it => { it.Bargain(OfferingID.PowerStar); it.Tap(KeyCode.Escape); }, IsSafe: true, IsDone: true),
        ["blowing the conch"] = new(First, static it => it.Bargain(OfferingID.ConchShell_Rank1), IsSafe: true, IsDone: true),
        ["at the end of a corridor"] = new(First, static it => it.Leave(upTo: DungeonRoomTransitionerState.FadingToBlack)),
        ["while the next room is built"] = new(First, static it => it.Leave(upTo: DungeonRoomTransitionerState.WaitingForRoomToLoad)),
        ["as the next room opens"] = new(First, static it => it.Leave(upTo: DungeonRoomTransitionerState.RevealingRoom)),
        ["while the run is loaded"] = new(First, static it => it.BeginLoading()),
        [Chest] = new(2, static it => it.LookIntoChest()),
        ["choosing a reward"] = new(4, static it => it.ChooseReward()),
        ["setting a kitten free"] = new(5, static it => it.FreeKitten(), IsSafe: true),
        ["on a waypoint"] = new(5, static it => it.Use(DungeonRoomObjectID.Waypoint), IsSafe: true),
    };

    /// <summary>
    /// Each runs right after the moment has begun, and must leave a game that ComeToRest can play
    /// on with. The last two are empty because they work earlier: the test turns their names into
    /// flags that change the presses of the moment itself.
    /// </summary>
    private static readonly Dictionary<string, Action<MishapTests>> mishaps = new()
    {
        [Closes] = static it => it.CloseWindow(),
        ["the computer shuts down"] = static it => { Application.Quit(); it.ComeBack(); },
        [PowerFails] = static it => it.ComeBack(),
        ["he leaves for the title"] = static it => it.GoToTitle(),
        ["the disk is full when he wants to leave"] = static it => it.StayBecauseDiskIsFull(),
        ["he wants to leave, and nothing is saved by itself"] = static it => it.StayBecauseNothingIsSaved(),
        ["he looks away"] = static it => it.LookAway(),
        ["the computer sleeps"] = static it => it.Engine.Step(1, duration: 600f),
        ["a pad is gone for a moment"] = static it => it.LosePad(),
        [Blow] = static _ => Fall(player: 0),
        [Twice] = static _ => { },
        [Together] = static _ => { },
    };

    /// <summary>
    /// Both players can't press the same when there is only one, and a blow is tried only where it
    /// must not matter, for instance in a scene. The index of a row decides whether the short
    /// selection takes it, so a new moment or mishap also changes which of the others are picked.
    /// </summary>
    private static IEnumerable<object[]> Table =>
        from moment in moments
        from mishap in mishaps.Keys
        from players in new[] { 1, 2 }
        where players == 2 || !moment.Value.NeedsFriend && mishap != Together
        where mishap != Blow || moment.Value.IsSafe
        where mishap != Twice || moment.Key != Chest // the second press takes what the first one has looked at
        where mishap != PowerFails || moment.Value.EndsRun // else he goes on where the room began
        select new object[] { moment.Key, mishap, players };

    /// <summary>The window can be closed at any moment; of all the rest a few.</summary>
    private static IEnumerable<object[]> PartOfTable => Table.Where(static (row, i) => i % 29 == 0 || Closes.Equals(row[1]) && i % 4 < 2);

    /// <summary>
    /// Kept for all cases of the run. The number of players belongs to the key, since a second hero
    /// adds lines of his own.
    /// </summary>
    private static readonly Dictionary<(string, int), string> ends = []; // without a mishap

    /// <summary>
    /// Plays one row. The outcome without a mishap is found once for each moment and number of
    /// players, by whichever case comes first, so the cases may run in any order or alone.
    /// </summary>
    [TestCaseSource(nameof(PartOfTable))]
    public void NothingIsLostOrHalfDone(string moment, string mishap, int players)
    {
        if (!ends.TryGetValue((moment, players), out string? end))
        {
            Enter(moments[moment].Room, players);
            moments[moment].Begin(this);
            ComeToRest();
            ends[(moment, players)] = end = Belongings;
            // The undisturbed game has left saves, records and heroes behind. All is started
            // again, in this order, so that the second pass begins as the first one did.
            StopEngine();
            StartEngine();
            StartGame();
        }

        Enter(moments[moment].Room, players);
        // Taken after Enter, so it holds the gold that was earned since the last save.
        string before = Belongings;
        (pressesTwice, pressTogether) = (mishap == Twice, mishap == Together);
        // The flags are up only during this call. ComeToRest and EverybodyWalks then press
        // normally, else closing a page twice might open another.
        moments[moment].Begin(this);
        (pressesTwice, pressTogether) = (false, false);
        mishaps[mishap](this);
        ComeToRest();
        // While talking to the merchant, either text will do: he has what he had, or what he was
        // about to get. After dying only the undisturbed outcome counts. A mixture equals neither
        // text and fails.
        Assert.That(Belongings, moments[moment] is { IsDone: true } or { EndsRun: true } ? Is.EqualTo(end) : Is.EqualTo(before).Or.EqualTo(end));
        // After the end of a run there may be nobody left to steer.
        if (IsPlaying)
            EverybodyWalks();
    }

    /// <summary>
    /// The same check over the whole table, run only when it is asked for by name.
    /// </summary>
    [Explicit("Takes a minute or two: dotnet test --filter NothingIsLostAtAnyMoment")]
    [TestCaseSource(nameof(Table))]
    public void NothingIsLostAtAnyMoment(string moment, string mishap, int players) => NothingIsLostOrHalfDone(moment, mishap, players);
}
