namespace Cindervale.Tests;

public class GameModeTests : WithRegistry
{
    [Test]
    public void EveryModeIsThereWithItsPicture()
    {
        Assert.That(Registry.gameModes.Select(mode => mode.id), Is.EquivalentTo(Enum.GetValues<GameModeID>().Where(id => id != GameModeID.Null)));
        Assert.That(Registry.gameModes.Where(mode => mode.iconSprite == Pictures.Missing).Select(mode => mode.id), Is.Empty);
    }

    [TestCase(GameModeID.ClassicEndless, DifficultyID.Feral, 0)]
    [TestCase(GameModeID.EnemyChallenge_Bloats, DifficultyID.Cuddly, 60)]
    [TestCase(GameModeID.KittenCollectathon, DifficultyID.Feral, 20)]
    [TestCase(GameModeID.KittenCollectathon, DifficultyID.Cuddly, 20)]
    public void RunsEnd(GameModeID mode, DifficultyID difficulty, int lastRoom) =>
        Assert.That(Registry.GetGameModeByID(mode)!.GetRoomCapInclusive(Registry.GetDifficultyMode(difficulty)!), Is.EqualTo(lastRoom));

    [Test]
    public void NinetyNineKittensWaitInTwentyRooms()
    {
        var mode = Registry.GetGameModeByID(GameModeID.KittenCollectathon)!;
        Assert.That(Enumerable.Range(0, 100).Sum(room => mode.GetNumberOfBackerKittensForRoom((ushort)room)), Is.EqualTo(GameMode_KittenCollectathon.TotalKittens));
    }

    [TestCase(GameModeID.ClassicEndless, 14, 14, 2)]
    [TestCase(GameModeID.ClassicEndless, 100, 30, 5)]
    [TestCase(GameModeID.KittenCollectathon, 14, 28, 4)]
    [TestCase(GameModeID.KittenCollectathon, 20, 30, 5)]
    public void RoomsFill(GameModeID id, int room, int enemies, int modifiers)
    {
        var mode = Registry.GetGameModeByID(id)!;
        var rooms = new OrderedMap<ushort, DungeonRoomParams>();
        mode.PopulateGenericRoomParams((ushort)room, rooms, DungeonRoomID.GenericRoom, default, default, Registry.DefaultRuleset);
        Assert.That(rooms[(ushort)room].totalEnemies, Is.EqualTo(enemies));
        Assert.That(mode.GetMaxRoomModsForRoomNumber((ushort)room), Is.EqualTo(modifiers));
    }

    [Test]
    public void DifficultiesSayWhatDeathMeans()
    {
        string Describe(DifficultyMode difficulty) => difficulty.RightPanelDescription;
        Assert.That(Describe(Registry.GetDifficultyMode(DifficultyID.Feral)!), Does.Contain("Death is permanent"));
        Assert.That(Describe(Registry.GetDifficultyMode(DifficultyID.Cuddly)!), Does.Contain("as often as you like").And.Not.Contain("Death is permanent"));
        Assert.That(Describe(new DifficultyMode(DifficultyID.Feral) { startingLives = 3 }), Does.Contain("3 lives").And.Not.Contain("Death is permanent"));
    }
}
