/*
 * Tests what developers see of a game: the hidden debug tab, the actions of the stress tester, the
 * table of enemy growth and the labels over creatures. Each test builds its own scene, either the
 * about page or a hall drawn as text, and steps the game so that changes show before it looks.
 * Options are switched without saving to disk.
 */
namespace Cindervale.Tests;

public sealed class DebugPageTests : GameTest
{
    [Test]
    public void TheDebugTabIsFoundByTappingTheLogo()
    {
        Game.canvasMenu.ShowPageTo(Game.SystemPlayer!, Game.GetCategory(CategoryID.About)!, Database.gameState_usingMainMenu);
        Run(seconds: 1f);
        int tabs = Game.canvasMenu.currentTabs.Count;
        var logo = Engine.The<TouchArea_AboutLogo>().Object.Get<UIRect>()!.PixelBox.Centre;
        // The count is checked before each tap, so six taps must change nothing and the seventh
        // must bring the tab.
        for (int i = 0; i < 7; i++)
        {
            Assert.That(Game.canvasMenu.currentTabs, Has.Count.EqualTo(tabs));
            Click(logo);
            Step();
        }

        Assert.That(Game.canvasMenu.currentTabs, Has.Count.EqualTo(tabs + 1));
        Assert.That(Game.canvasMenu.currentTabs[^1].ID, Is.EqualTo(TabID.Debug));
    }

    [Test]
    public void StressTesterStopsAtItsLeast()
    {
        App.Global.options.networkStressTesting.SetEnabled(true, saveToDisk: false);
        // The switch only gives the result a name, so that its first three rows can be taken apart
        // in one expression.
        var (clients, delay, messages) = Action_SetUpStressTest.CreateAll() switch { var rows => (rows[0], rows[1], rows[2]) };
        Assert.That(clients.DimConfirmButton && delay.DimConfirmButton_Secondary, "there is no server");
        Device.Global.isOnline = true;
        Assert.That((delay.DimConfirmButton, delay.DimConfirmButton_Secondary, messages.DimConfirmButton), Is.EqualTo((true, false, true)));
        // One step up from the least makes the first button usable, and one step down dims it
        // again, which shows where the lower end is.
        delay.ExecuteAction_Secondary();
        Assert.That(delay.DimConfirmButton, Is.False);
        delay.ExecuteAction();
        Assert.That(delay.DimConfirmButton);
        clients.ExecuteAction();
        clients.ExecuteAction();
        // Created after the two presses, so that it starts from what they have set.
        Assert.That(NetworkStressTester.Create().totalExtraClients, Is.EqualTo(10));
    }

    [Test]
    public void TellsHowEnemiesHaveGrown()
    {
        // The letters mark cells that CellOf finds again, so creatures can be placed without
        // counting columns.
        var ground = TrainingGround.Hall("#h.a#");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a')).creatureStruct;
        Step();
        var run = Game.currentGameStruct;
        run.AddEnemyLevelUpResult(new EnemyLevelUpResult
        {
            creatureTemplateID = enemy.creatureTemplateID,
            healthIncrease = StatIncreaseAmount.AboveAverage,
            attackPowerIncrease = StatIncreaseAmount.BelowAverage,
        });

        // Splitting at the row tag leaves each piece beginning with its first cell, the name.
        // Single then fails both when a row is missing and when it comes twice.
        string[] rows = DebugFactory.BuildEnemyLevelUpHtml(run).Split("<tr>");
        Assert.That(rows.Single(static row => row.StartsWith("<td>Enemy_CrescentWarrior</td>", StringComparison.Ordinal)),
            Does.Contain("<td>AboveAverage<br /></td><td>BelowAverage<br /></td>").And.Contain($"<td>{enemy.MaxHealth}<div").And.Contain("<br />&bull; Set: "));
        // Nothing was recorded for this one and none was placed, so its row has to show marks in
        // place of numbers.
        Assert.That(rows.Single(static row => row.StartsWith("<td>Trap_Spikes</td>", StringComparison.Ordinal)), Does.Contain("??").And.Contain("--"));
    }

    [Test]
    public void LabelsFollowWhoeverLives()
    {
        var ground = TrainingGround.Hall("#h..a#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a'));
        Step();
        Game.devCreatureInfoCanvas.CreateLabelsForCreatures();
        // The second call is on purpose: two creatures must still have two labels, not four.
        Game.devCreatureInfoCanvas.CreateLabelsForCreatures();
        Assert.That(Engine.All<DevCreatureInfoLabel>(), Has.Count.EqualTo(2));
        Assert.That(hero.devCreatureInfoLabel!.Text.Split('\n'), Has.Length.EqualTo(2), "nobody leads him but his player");
        Assert.That(enemy.devCreatureInfoLabel!.Text, Does.Contain("\nAI: "));
        enemy.ReturnCreatureToPool(reloadingScene: false);
        Step();
        // The label goes with its creature, without another call to create labels.
        Assert.That(Engine.All<DevCreatureInfoLabel>(), Has.Count.EqualTo(1));
    }
}
