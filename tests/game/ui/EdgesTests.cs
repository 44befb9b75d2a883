/*
 * Pulls the picture's edges in as far as the options allow, then brings up one screen after
 * another and fails on text or buttons outside the remaining frame. PullIn sets the bounds before
 * the test, which goes from the title through a run to an alert and a dialogue and calls Look once
 * a screen has had time to settle. LookAtPages does the same for pages of the canvas menu. Look
 * leaves out texts that BelongsToTheRoom picks and cuts the others with WithinMasks.
 */
namespace Cindervale.Tests;

/// <summary>Some televisions swallow the edges of the picture. Whoever has pulled them in reads and presses everything.</summary>
public sealed class EdgesTests : GameTest
{
    private static CanvasMenu Menu => Game.canvasMenu;

    [SetUp]
    public void PullIn()
    {
        var options = App.Global.options;
        options.screenBounds_horizontal.SetInt(Options.ScreenBounds_Min, saveToDisk: false);
        options.screenBounds_vertical.SetInt(Options.ScreenBounds_Min, saveToDisk: false);
        Run(seconds: 0.2f);
    }

    [Test]
    public void NothingThatIsReadOrPressedLiesBeyondThem()
    {
        Look("title");
        // A page without a tab group passes this filter too, since null does not match the
        // pattern. Pages that name a player wait until a hero is in play.
        LookAtPages(static page => page.ParentTabGroup is not { includePlayerNameInTitle: true });

        var ground = TrainingGround.Hall("#..h.l.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var lady = ground.AddCreature(CreatureTemplateID.NPC_LadyCindervale, ground.CellOf('l'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Game.AssignPlayerHUDs();
        Step(2);
        Game.controlsPanel.ShowControlsPanel(Game.activeHumanPlayers[0]);
        Game.bigRoomName.RevealWithRoomName("ROOM 5: THE GILT CHAPEL", Color.Black);
        NotificationSystem.CreateNotification(null, "News", "There are some.", NotificationSystem.colorProfile_gold);
        Game.ShowMiniWarning("HUD_NoHealingAllowed");
        Game.chatPanel.CreateSystemMessage("Somebody has something to say about that.");
        Run(seconds: 0.5f);
        Look("run");
        hero.creatureStruct.CurrentHealth = 1;
        Run(seconds: 3f);
        Look("nearly dead");
        Game.achievementBannerCanvas.ShowBannerForTask(Database.list_tasks[0]);
        Run(seconds: 1f);
        Look("achievement");
        LookAtPages(static page => page.ParentTabGroup is { includePlayerNameInTitle: true });

        Database.gameState_usingMiniPauseMenu.AddToStack();
        Run(seconds: 0.5f);
        Look("pause");
        new Alert("Leave?", "This run is saved.", new Action_DismissAlert(), new Action_DismissAlert()).ShowAlert();
        Run(seconds: 0.5f);
        Look("alert");
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Database.gameState_usingMiniPauseMenu.RemoveFromStack();
        Game.dialogueBox.ShowDialogue(lady, "Sit still, my darlings. Think of the sea.");
        Run(seconds: 1f);
        Look("dialogue");
    }

    private void LookAtPages(Func<Category, bool> wanted)
    {
        // The copy lets the dictionary change while pages are being shown.
        foreach (var page in Game.dict_categories.Values.Where(page => !page.IsForContextMenu && wanted(page)).ToArray())
        {
            if (page.ParentTabGroup is { includePlayerNameInTitle: true })
                Menu.ShowPageTo(Game.activeHumanPlayers[0], page, Database.gameState_playerViewingCreatureInventory);
            else
                new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
            // A page measured while it slides could lie outside the frame without being wrong.
            Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
            Step(2);
            Look(page.ID.ToString());
        }

        Menu.SlideDown(playSoundEffect: false);
        Engine.RunUntil(static () => Menu.IsCompletelyHidden, withinSeconds: 2f);
    }

    private void Look(string where)
    {
        // On a screen 1000 wide the frame runs from 50 to 950 before it is enlarged by 1. These
        // fractions are not read from the options, so they have to agree with ScreenBounds_Min.
        var seen = new Box(Screen.Size * 0.05f, Screen.Size * 0.95f).Enlarged(1f);
        Assert.Multiple(() =>
        {
            foreach (var text in Engine.ShownTexts.Where(static text => !BelongsToTheRoom(text.Object)))
                Check(WithinMasks(text.Object, MenuFitsTests.LettersOf(text)), text.Words[..Math.Min(text.Words.Length, 30)]);
            // Buttons count with their whole panel: neither masks nor BelongsToTheRoom apply to
            // them.
            foreach (var button in Engine.All<Button>().Where(static button => button.Object.ActiveInTree))
                Check(button.panelRect.PixelBox, button.VisibleText);
        });

        void Check(Box box, string words) =>
            Assert.That(seen.Contains(box.Min) && seen.Contains(box.Max), $"{where}: \"{words}\" reaches from {box.Min} to {box.Max}");
    }

    /// <summary>Of what is scrolled, the part that shows.</summary>
    private static Box WithinMasks(SceneObject thing, Box box)
    {
        // Each mask further up cuts what the last one left. With a mask from 100 to 500, text from
        // 450 to 600 becomes 450 to 500, and text from 600 to 700 shrinks to the mask's edge at
        // 500.
        for (var above = thing.Parent; above != null; above = above.Parent)
        {
            if (above.Get<UIMask>() != null && above.Get<UIRect>()!.PixelBox is var mask)
                box = new Box(Vector2.Clamp(box.Min, mask.Min, mask.Max), Vector2.Clamp(box.Max, mask.Min, mask.Max));
        }

        return box;
    }

    /// <summary>Names and prompts leave the screen with whom they belong to.</summary>
    private static bool BelongsToTheRoom(SceneObject thing)
    {
        var canvas = UICanvas.Above(thing)!;
        // The outermost canvas decides, because a nested one may have no scaler of its own. No
        // scaler, or one that fills the screen, means the text is left out.
        while (canvas.Outer is { } outer)
            canvas = outer;
        return canvas.Object.Get<UIScaler>() is null or { FillsScreen: true };
    }
}
