/*
 * Checks the registered game modes and difficulties: that they are complete, where runs end, how
 * rooms fill and what is said about death. The tests put their questions straight to the modes,
 * without playing a run. WithRegistry has to provide the modes first.
 */
namespace Cindervale.Tests;

public class GameModeTests : WithRegistry
{
    [Test]
    public void EveryModeIsThereWithItsPicture()
    {
        // Skip(1) leaves out the enum's lowest value, for which no mode is registered. The order
        // doesn't matter, but a missing or doubled mode fails.
        Assert.That(GameMode.All.Select(mode => mode.id), Is.EquivalentTo(Enum.GetValues<GameModeID>().Skip(1)));
        Assert.That(GameMode.All.Where(mode => mode.iconSprite == Pictures.Missing).Select(mode => mode.id), Is.Empty);
    }

    /// <summary>
    /// The last number is the last room that is still played, and an endless mode answers 0. Kitten
    /// runs end at 20 on either difficulty.
    /// </summary>
    [TestCase(GameModeID.ClassicEndless, DifficultyID.Feral, 0)]
    [TestCase(GameModeID.EnemyChallenge_Bloats, DifficultyID.Cuddly, 60)]
    [TestCase(GameModeID.KittenCollectathon, DifficultyID.Feral, 20)]
    [TestCase(GameModeID.KittenCollectathon, DifficultyID.Cuddly, 20)]
    public void RunsEnd(GameModeID mode, DifficultyID difficulty, int lastRoom) =>
        Assert.That(GameMode.Get(mode)!.GetRoomCapInclusive(DifficultyMode.Get(difficulty)!), Is.EqualTo(lastRoom));

    [Test]
    public void NinetyNineKittensWaitInTwentyRooms()
    {
        var mode = GameMode.Get(GameModeID.KittenCollectathon)!;
        // Sums far beyond room 20, where this mode ends, so kittens put into rooms that nobody
        // reaches would make the total too high.
        int kittens = Enumerable.Range(0, 100).Sum(room => mode.GetNumberOfBackerKittensForRoom((ushort)room));
        Assert.That(kittens, Is.EqualTo(GameMode_KittenCollectathon.TotalKittens));
        Assert.That(GameMode_KittenCollectathon.BackerNames, Has.Length.EqualTo(35));
    }

    /// <summary>
    /// The numbers are room, enemies and modifiers. In room 14 the kitten mode has twice as much of
    /// both as the classic one, and in room 20 it already has what the classic one has in room 100.
    /// </summary>
    [TestCase(GameModeID.ClassicEndless, 14, 14, 2)]
    [TestCase(GameModeID.ClassicEndless, 100, 30, 5)]
    [TestCase(GameModeID.KittenCollectathon, 14, 28, 4)]
    [TestCase(GameModeID.KittenCollectathon, 20, 30, 5)]
    public void RoomsFill(GameModeID id, int room, int enemies, int modifiers)
    {
        var mode = GameMode.Get(id)!;
        var rooms = new OrderedMap<ushort, DungeonRoomParams>();
        // The mode enters its parameters into the given map under the room's number. The map
        // starts empty, so what is read below was made by this call.
        mode.PopulateGenericRoomParams((ushort)room, rooms, DungeonRoomID.GenericRoom, default, default, Ruleset.Default);
        Assert.That(rooms[(ushort)room].totalEnemies, Is.EqualTo(enemies));
        Assert.That(mode.GetMaxRoomModsForRoomNumber((ushort)room), Is.EqualTo(modifiers));
    }

    [Test]
    public void DifficultiesSayWhatDeathMeans()
    {
        string unlimited = Database.TextOf("DifficultyMode_UnlimitedLivesSentence");
        string three = Database.TextOf("DifficultyMode_StartingLivesSentence").Replace("[number]", "3");
        string permadeath = Database.TextOf("DifficultyMode_PermadeathSentence");
        Assert.That(DifficultyMode.Get(DifficultyID.Feral)!.RightPanelDescription, Does.Contain(permadeath));
        Assert.That(DifficultyMode.Get(DifficultyID.Cuddly)!.RightPanelDescription, Does.Contain(unlimited).And.Not.Contain(permadeath));
        // The ID is the same as that of the difficulty that announced permadeath above. The three
        // lives alone change the sentence.
        var threeLives = new DifficultyMode(DifficultyID.Feral) { startingLives = 3 };
        Assert.That(threeLives.RightPanelDescription, Does.Contain(three).And.Not.Contain(permadeath));
    }
}
