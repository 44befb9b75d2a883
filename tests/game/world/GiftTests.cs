/*
 * Tests offerings on pedestals and the rescue of kittens, in the kitten collecting mode. The setup
 * builds a small room through Enter, which replaces ground and hero, so a test that needs another
 * room calls Enter again before it adds anything. Tests act through Press and then read the
 * results from the popup, the heroes' records and the current game struct.
 */
namespace Cindervale.Tests;

/// <summary>What the keep gives: offerings and kittens.</summary>
public sealed class GiftTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static GameStruct Dungeon => Game.currentGameStruct;

    [SetUp]
    public void EnterRoom() => Enter("#####", "#...#", "#.h.#", "#####");

    private void Enter(params string[] plan)
    {
        ground = new TrainingGround(plan);
        Dungeon.SetGameMode(GameModeID.KittenCollectathon);
        Dungeon.gameMode.InitGameModeForGameStruct(Dungeon);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        // HUDs are assigned once the hero exists. A test that adds a second hero has to repeat
        // this call.
        Game.AssignPlayerHUDs();
    }

    private void Press()
    {
        // The request is taken up during the one step. Whatever needs time after that needs a Run
        // as well.
        hero.body!.requests.interact = true;
        Step();
    }

    [Test]
    public void APedestalIsReadThenAcceptedOnceAndStaysEmpty()
    {
        var offering = new OfferingStruct(OfferingID.AttackPowerSword_Rank2, CurseID.BloatsSpawnInPairs, hasBeenUsed: false);
        // The pedestal stands in the hero's own cell, so its popup opens without a walk. The
        // masked curse is what the smudged line below stands for.
        var pedestal = (Pedestal)ground.Add(new PedestalStruct(ground.CellOf('h'), offering, NetID.zero, maskCurse: true));
        uint power = hero.creatureStruct.AlterantTracker.CombinedAttackPower;
        Run(seconds: 0.3f);
        Assert.That(Game.offeringPopup.IsActive);
        Assert.That(Engine.Texts, Has.Some.EqualTo("The small print is smudged."));

        Press();
        // Opens the pedestal a second time right after the press. The power must still rise by 3
        // and not by 6, and only one offering may be recorded.
        pedestal.DoOpeningSequence(); // another hero was as fast
        Run(seconds: 0.3f);
        Assert.That(hero.creatureStruct.AlterantTracker.CombinedAttackPower, Is.EqualTo(power + 3));
        Assert.That(
            (Dungeon.offeringStructs.Count, Dungeon.EnemyShouldSpawnInPairs(EnemyType.Bloat), Game.offeringPopup.IsActive), Is.EqualTo((1, true, false)));

        // Writes the used pedestal to bytes and builds a second one from them. The three parts are
        // joined by "or", so a single visible one fails the assertion.
        var writer = new DataWriter();
        pedestal.pedestalStruct.AddBytesToWriter(writer);
        var again = (Pedestal)ground.Add(DungeonRoomObjectStruct.NewFromReader(new DataReader(writer.ToArray())));
        Assert.That(again.fakeObjectContainer.Active || again.interactable.Object.Active || again.presentingContainer.Active, Is.False);
    }

    [Test]
    public void OfTwoHeroesBeforeTwoPedestalsOneCanReadAllOfHis()
    {
        // One pedestal stands under the first hero and one a cell to the west, where the second
        // hero joins him, so both popups compete for the same space.
        foreach (var (cell, id) in ((Vector2, OfferingID)[])[(ground.CellOf('h'), OfferingID.HeartPiece_Large),
            (ground.CellOf('h') - Vector2.UnitX, OfferingID.AttackPowerSword_Rank2)])
        {
            ground.Add(new PedestalStruct(cell, new OfferingStruct(id, CurseID.Null, hasBeenUsed: false), NetID.zero, maskCurse: false));
        }

        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h') - Vector2.UnitX);
        Game.AssignPlayerHUDs();
        Run(seconds: 0.5f);
        Game.gameCamera.WarpToPosition(ground.CellOf('h') * DungeonRoom.Scale - new Vector2(18f, 0f)); // both stand at the edge of the picture
        Step();
        var panel = Game.offeringPopup.Object.Find("canvas/place/popup")!;
        var box = panel.Get<UIRect>()!.PixelBox;
        Assert.That(panel.Get<UIGroup>()!.Alpha, Is.EqualTo(1f));
        // The right edge of the panel must lie within the last 20 pixels of the screen and not
        // beyond it, so the panel is pushed to the edge but not cut off there.
        Assert.That(box.Max.X, Is.InRange(Screen.Width - 20f, Screen.Width));
    }

    [Test]
    public void AFoundKittenRewardsEverybodyAndIsCountedOnce()
    {
        var second = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h') - Vector2.UnitX);
        Game.AssignPlayerHUDs();
        // The number and its reward are noted before the rescue, because both heroes must hold
        // exactly this reward afterwards.
        byte number = Dungeon.backerKittenData!.PullRandomKittenNumber(Game.seedFactory_generic, Dungeon, luck: 0);
        var reward = Dungeon.backerKittenData.GetReward(number)!.RewardID;
        var kitten = ground.AddKitten(ground.CellOf('h') + new Vector2(0.45f, 0f), number, KittenStyle.Default).creatureStruct;
        Run(seconds: 0.3f);
        Assert.That(Game.offeringPopup.IsActive);

        Press();
        // Reports the same rescue again after the press. Rewards and total must not count it
        // twice.
        Kitten.OnRescuedByCreature(kitten);
        Run(seconds: 1.5f);
        foreach (var record in (ReadOnlySpan<CreatureStruct>)[hero.creatureStruct, second.creatureStruct])
            Assert.That(record.rewards.Count(it => it.RewardID == reward), Is.EqualTo(1));
        Assert.That(Dungeon.TotalKittensRescued, Is.EqualTo(1));
        Assert.That(Dungeon.netIDDatabase.GetCreatureStruct(kitten.netID), Is.Null);
        Assert.That(Engine.Find("hero/kitten"), Is.Null, "it has gone home");
    }

    /// <summary>Where there is no room beside her, nobody could take her home otherwise.</summary>
    [Test]
    public void WhoeverFallsOntoAKittenInAPitRescuesHer()
    {
        // The gap in the floor lies right below h and is one cell wide, so he drops onto the
        // kitten during the two seconds before the press.
        Enter("#####", "#.h.#", "##.##", "##k##", "#####");
        byte number = Dungeon.backerKittenData!.PullRandomKittenNumber(Game.seedFactory_generic, Dungeon, luck: 0);
        ground.AddKitten(ground.CellOf('k'), number, KittenStyle.Default);
        Run(seconds: 2f);
        Press();
        Assert.That(Dungeon.TotalKittensRescued, Is.EqualTo(1));
    }

    [Test]
    public void EveryKittenOfTheTableCanBeDressed()
    {
        // The remainder runs through the styles 0 to 9, and each kitten goes back to the pool
        // before the next one is dressed.
        for (byte number = 1; number <= BackerKittenData.TotalKittens; number++)
            ground.AddKitten(ground.CellOf('h'), number, (KittenStyle)(number % 10)).ReturnCreatureToPool(reloadingScene: false);
        Assert.That(Enumerable.Range(1, 99).Count(static number => BackerKitten.Get((byte)number)!.name != null), Is.EqualTo(56));
    }
}
