/*
 * Starts a default run, changes to another mode through a row of the portal page, and checks that
 * the hero stands in the new run and that the page then chooses that mode.
 */
namespace Cindervale.Tests;

public sealed class PortalTests : GameTest
{
    [TestCase(GameModeID.KittenCollectathon)]
    [TestCase(GameModeID.WeaponChallenge_Bow)]
    public void ThePartyStepsIntoAnotherKindOfRun(GameModeID mode)
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(IsPlaying, withinSeconds: 20f);
        var page = Game.category_gameModeSetup_gameMode;
        page.OnAboutToShowMenuItems();
        // Without a row for the mode Find returns null, and the test fails here.
        page.items.Find(item => item.action is Action_StartGameModeFromPortal row && row.GameModeID == mode)!.action.ExecuteAction();
        Engine.RunUntil(static () => IsPlaying() && Game.currentGameStruct.CurrentRoomNumber == 1, withinSeconds: 20f);

        Assert.That((Game.currentGameStruct.gameModeID, Game.activeHumanPlayers[0].creature!.body!.Object.ActiveInTree), Is.EqualTo((mode, true)));
        // Made old, so that the page is built again and has to choose its row anew.
        page.isDirty = true;
        page.OnAboutToShowMenuItems();
        Assert.That(((Action_StartGameModeFromPortal)page.SelectedItem!.action).GameModeID, Is.EqualTo(mode), "the present one is chosen");

        // The state alone is not enough, as the transition between rooms may still be fading.
        static bool IsPlaying() => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    }
}
