/*
 * Sends keys in quick bursts, with short and very long frames, and checks that a window which has
 * just opened does not act on keys meant for what came before, while a later key still works. Each
 * test first calls Stand, which builds the room and sets the hero that the others use, and then
 * opens a window and sends keys through Hammer or in a single frame. The outcome is read from
 * gold, pending rewards or the difficulty mode.
 */
namespace Cindervale.Tests;

/// <summary>Keys that follow each other faster than pages come, however long the frames are in which they come.</summary>
public sealed class HasteTests : GameTest
{
    private const float UsualFrame = 1f / 60f;

    private Creature hero = null!;

    /// <summary>
    /// The optional thing is put on the hero's own cell, so that E reaches it without walking.
    /// </summary>
    private TrainingGround Stand(Func<Vector2, DungeonRoomObjectStruct>? thing = null)
    {
        var ground = new TrainingGround("######", "#h.m.#", "######");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Game.AssignPlayerHUDs();
        if (thing != null)
            ground.Add(thing(ground.CellOf('h')));
        Run(seconds: 0.3f);
        return ground;
    }

    private void Hammer(KeyCode key, int times, float frame)
    {
        for (int i = 0; i < times; i++)
        {
            Engine.Devices.Press(key);
            // Leaves about 0.2 s between keys, but at least one frame. With 0.1 s frames that is
            // two; with 1.5 s frames the division gives 0 and is raised to 1, so each key then has
            // a long frame to itself.
            Engine.Step(Math.Max(1, (int)(0.2f / frame)), frame);
        }
    }

    [Test]
    public void NobodyBuysWhatHeHasNotSeen([Values(UsualFrame, 0.1f, 1.5f)] float frame)
    {
        var ground = Stand();
        Game.currentGameStruct.highestRoomNumberReached = 30;
        var merchant = ground.AddCreature(CreatureTemplateID.NPC_Merchant, ground.CellOf('m'), allowAI: false).creatureStruct;
        MerchantItemGenerator.GenerateItemsForMerchant(merchant, Game.currentGameStruct);
        // More than enough gold, so an unchanged sum means that nothing was bought and not that
        // the hero could not pay.
        hero.creatureStruct.Gold = 100_000;
        new Action_ShowMerchantMenu(hero.player!, merchant).ExecuteAction();
        Hammer(KeyCode.E, times: 6, frame);
        Assert.That(hero.creatureStruct.Gold, Is.EqualTo(100_000));

        Run(seconds: 0.5f);
        Press(KeyCode.E);
        Step(2);
        Assert.That(hero.creatureStruct.Gold, Is.LessThan(100_000));
    }

    [Test]
    public void NobodyChoosesARewardThatHeHasNotSeen([Values(UsualFrame, 0.1f, 1.5f)] float frame, [Values] bool goesOn)
    {
        Stand(static cell => new DungeonRoomObjectStruct(DungeonRoomObjectID.DemonStatue, cell));
        var record = hero.creatureStruct;
        record.CreateInsertAndEquipStartingWeaponStruct();
        record.IncreaseSouls(record.MaxSouls, Game.currentGameStruct);
        Run(seconds: 0.3f);
        // The first key opens the window; the other four arrive too early and must leave the one
        // set of rewards pending.
        Hammer(KeyCode.E, times: 5, frame);
        Assert.That((Game.quasiModalCanvas.IsVisible, record.pendingRewardSets.Count), Is.EqualTo((true, 1)));

        if (goesOn)
        {
            // Without any pause the keys must get through in the end, so the waiting may not start
            // anew with every key.
            Hammer(KeyCode.E, times: 12, frame);
        }
        else
        {
            Run(seconds: 0.5f);
            Press(KeyCode.E);
        }

        Step(2);
        Assert.That((Game.quasiModalCanvas.IsVisible, record.pendingRewardSets.Count), Is.EqualTo((false, 0)));
    }

    /// <summary>In a long frame, the key that opens a window and the one that chooses there are heard together.</summary>
    [TestCase(new[] { KeyCode.E, KeyCode.Left }, true)]
    [TestCase(new[] { KeyCode.E, KeyCode.Left, KeyCode.Left }, false)]
    [TestCase(new[] { KeyCode.Left, KeyCode.E }, false, Description = "a blow, and then the window")]
    public void WhoeverGoesOnAtOnceIsHeard(KeyCode[] keys, bool isOther)
    {
        Stand(static cell => new TerminalStruct(DungeonRoomObjectID.Terminal, cell));
        // All keys are pressed before one single frame of 0.2 s, so the game has to work through
        // them in their order.
        foreach (var key in keys)
            Engine.Devices.Press(key);
        Engine.Step(1, 0.2f);
        Step(4);
        Assert.That(Game.quasiModalCanvas.IsVisible);
        bool wasCuddly = Game.currentGameStruct.difficultyMode.IsCuddly;
        Press(KeyCode.E);
        Step(2);
        // One Left after the opening E moves to the other choice, and the mode changes. Two come
        // back to the first, and a Left before the E is a blow in the room, so the mode stays.
        Assert.That(Game.currentGameStruct.difficultyMode.IsCuddly != wasCuddly, Is.EqualTo(isOther));
    }
}
