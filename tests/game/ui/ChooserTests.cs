/*
 * Checks the panel on which a player chooses body, weapon or difficulty. Before each test
 * StandBeforeIt puts one played hero into a small hall and builds a place for him to stand at;
 * Open then shows the panel in the wanted mode. The tests press keys as a player would: the arrows
 * move the choice, E takes it and Escape gives it up. For bodies the hero's body shows the choice
 * at once, while his record in creatureStruct changes only when it is taken, so the assertions
 * look at both.
 */
namespace Cindervale.Tests;

/// <summary>What players choose at statue, rack, mirror and terminal.</summary>
public sealed class ChooserTests : GameTest
{
    private Creature hero = null!;
    /// <summary>
    /// One statue serves for all modes; what the panel offers is decided by the mode alone in these
    /// tests.
    /// </summary>
    private DungeonRoomObject place = null!;

    private static QuasiModalCanvas Chooser => Game.quasiModalCanvas;

    [SetUp]
    public void StandBeforeIt()
    {
        var ground = TrainingGround.Hall("#.h.#");
        // He has to be played, since Open hands his player to the panel.
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        place = DemonStatue.Build(new SceneObject("place"));
        Step(2);
    }

    private void Open(QuasiModalMode mode)
    {
        Chooser.BeginShowingForPlayer(hero.player!, place, mode);
        Step(2);
    }

    [Test]
    public void TheMirrorShowsABodyAtOnceAndTakesItBack()
    {
        Open(QuasiModalMode.Character);
        Press(KeyCode.Right);
        // Looked at without a step in between: the body has changed with the key press, the record
        // has not.
        Assert.That((hero.body!.id, hero.creatureStruct!.creatureBodyID), Is.EqualTo((CreatureBodyID.CrescentWarrior2, CreatureBodyID.Catbeast)));
        Step(2);
        Press(KeyCode.Escape);
        Step(2);
        Assert.That(
            (hero.body.id, Chooser.IsVisible, Game.GameState == Database.gameState_rompingThroughDungeon), Is.EqualTo((CreatureBodyID.Catbeast, false, true)));

        // The same choice again, this time taken with E, so that now the record has to follow the
        // body.
        Open(QuasiModalMode.Character);
        Press(KeyCode.Right);
        Step(2);
        Press(KeyCode.E);
        Step(2);
        Assert.That((hero.body.id, hero.creatureStruct.creatureBodyID, Chooser.IsVisible),
            Is.EqualTo((CreatureBodyID.CrescentWarrior2, CreatureBodyID.CrescentWarrior2, false)));
    }

    [TestCase(1920, 1080, 100), TestCase(1280, 960, 100), TestCase(1920, 1080, 150)]
    public void WhoeverStandsBeforeTheMirrorIsSeenBesideThePanel(int width, int height, int uiScale)
    {
        Engine.Window.SetMode(new ScreenMode(width, height, 60), fullScreen: false);
        // Not saved, and set before the panel opens, so it is laid out with this scale from the
        // beginning.
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        Step(2);
        Open(QuasiModalMode.Character);
        Run(seconds: 0.5f);
        var panel = Engine.Find("Interface/QuasiModalCanvas/canvas/fitted/enlarged/panel")!.Get<UIRect>()!.PixelBox;
        // For 1920 by 1080 the left edge has to lie beyond 960 + 54 = 1014 pixels, for 1280 by 960
        // beyond 640 + 48 = 688. That leaves the middle of the picture to the hero.
        Assert.That(panel.Min.X, Is.GreaterThan(Screen.Size.X / 2f + 0.05f * Screen.Size.Y), "the camera rests on him");
        Assert.That(panel.Max.X, Is.LessThanOrEqualTo(Screen.Size.X));
    }

    [Test]
    public void WhatIsLockedCanBeLookedAtOnly()
    {
        Open(QuasiModalMode.Character);
        Press(KeyCode.Left); // the last one has to be earned
        Step(2);
        Press(KeyCode.E);
        Step(2);
        // E is refused: the panel stays open and the locked body can still be seen, but the record
        // keeps the old one.
        Assert.That(
            (Chooser.IsVisible, hero.body!.id, hero.creatureStruct!.creatureBodyID), Is.EqualTo((true, CreatureBodyID.Leaper2, CreatureBodyID.Catbeast)));
        Assert.That(Engine.FindText("Slay 100 Leapers"), Is.Not.Null);
    }

    [Test]
    public void TheRackSwapsTheWeapon()
    {
        // Marks the task for the fiery axe as done before the rack opens, so that it can be taken
        // there.
        Game.account.dict_taskProgress[TaskID.UnlockWeapon_Axe_Fire] = new TaskProgress
        {
            taskID = TaskID.UnlockWeapon_Axe_Fire,
            unixTimestamp_dateCompleted = 1,
        };
        var record = hero.creatureStruct!;
        Action_SelectStartingWeapon.SELECT_STARTING_WEAPON(record, CharacterClass.Get(CharacterClassID.AxeMaster)!, default);
        // Counted after the first weapon was given. A swap has to end with the same number; adding
        // the new axe without removing the old one would give one more.
        int total = record.inventoryStruct.itemNetIDs.Count;
        Open(QuasiModalMode.StartingWeapon);
        Press(KeyCode.Right);
        Step(2);
        Press(KeyCode.E);
        Step(2);
        var weapon = (WeaponStruct)record.MainItemStruct!;
        // Class, kind of weapon and element have to change together, or the record would
        // contradict itself.
        Assert.That((record.characterClassID, weapon.itemID, weapon.elementID, record.inventoryStruct.itemNetIDs.Count, Chooser.IsVisible),
            Is.EqualTo((CharacterClassID.AxeMaster_Fire, InventoryItemID.Weapon_Axe, ElementID.Fire, total, false)));
    }

    [Test]
    public void TheTerminalSetsTheDifficulty()
    {
        Open(QuasiModalMode.Difficulty);
        // Read before the first key, so the assertion also shows where the step to the left began.
        var before = Game.currentGameStruct.difficultyID;
        Press(KeyCode.Left);
        Step(2);
        Press(KeyCode.E);
        Step(2);
        Assert.That((before, Game.currentGameStruct.difficultyID, Chooser.IsVisible), Is.EqualTo((DifficultyID.Feral, DifficultyID.Cuddly, false)));
    }

    [Test]
    public void ItStaysWholeInAWindowThatGetsSmallerMeanwhile()
    {
        Open(QuasiModalMode.Character);
        Run(seconds: 0.5f);
        // The panel is already laid out for the larger window, so it has to follow the new size
        // while it is open.
        Engine.Window.SetMode(new ScreenMode(1000, 600, 60), fullScreen: false);
        Run(seconds: 0.5f);
        // The maximum is the upper edge of the heading, and the window is 600 pixels high.
        Assert.That(Engine.FindText("WHO ARE YOU?")!.Rect.PixelBox.Max.Y, Is.LessThan(600f));
    }

    [TestCase(false, TestName = "whoever dies before the mirror chooses no more")]
    [TestCase(true, TestName = "nor does whoever is gone altogether")]
    public void ItClosesByItself(bool isGone)
    {
        Open(QuasiModalMode.Character);
        // Leaves a choice that is shown but not taken, so the panel has to close in the middle of
        // it.
        Press(KeyCode.Right);
        if (isGone)
            hero.ReturnCreatureToPool(reloadingScene: true);
        else
            hero.creatureStruct!.CurrentHealth = 0;
        Step(2);
        // Both are needed: a panel that is hidden while its state stays on the stack would leave
        // the game waiting for a choice.
        Assert.That((Chooser.IsVisible, Database.gameState_usingQuasiModalCanvas.IsOnStack), Is.EqualTo((false, false)));
    }
}
