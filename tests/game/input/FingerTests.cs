/*
 * Plays with fake fingers on the touchscreen controls and checks what the hero, the menus and the
 * layout make of it. Each test begins with Enter, which builds a small hall with a played hero and
 * makes the game notice that there are fingers; before that, ground and hero are null. Places to
 * touch are looked up in pixels from the live controls, so the tests follow the layout wherever it
 * moves. Time goes on only through Step and Run, and a finger stays down until it is lifted by its
 * number.
 */
namespace Cindervale.Tests;

/// <summary>Fingers: what a hero does for them, and where their controls lie.</summary>
public sealed class FingerTests : GameTest
{
    private const int Left = 1, Right = 2; // thumbs

    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static Options Options => App.Global.options;
    private static Player Player => Game.humanPlayers[0];
    private static CreatureTouchAreas Controls => Game.creatureTouchAreas;
    /// <summary>
    /// These places are computed at each use, because options, screen size and the configurator
    /// move the controls during a test.
    /// </summary>
    private static Vector2 Jump => PlaceOf(InputActionID.Creature_Jump);
    private static Vector2 Attack => PlaceOf(InputActionID.Creature_Attack);
    private static Vector2 Shield => PlaceOf(InputActionID.Creature_RaiseShield);
    private static Vector2 Arrows => Controls.MovementArrows.PivotPixel;

    private void Enter()
    {
        ground = TrainingGround.Hall("#.....h....#", height: 3);
        Camera.Main = Make("camera", new Vector2(12f, 4f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Tap(new Vector2(Screen.Width / 2f, Screen.Height - 5f)); // now the game knows that there are fingers
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Fails with a null reference if the action has no touch area, so it serves only for actions
    /// that have a control on the screen.
    /// </summary>
    private static Vector2 PlaceOf(InputActionID id) => Player.GetInputAction(id)!.touchArea!.Object.Get<UIRect>()!.PixelBox.Centre;

    /// <summary>
    /// The right thumb is the default, so that a left one already down keeps its touch.
    /// </summary>
    private void Tap(Vector2 pixel, int finger = Right)
    {
        Engine.Devices.Touch(finger, pixel);
        Step(3);
        Engine.Devices.EndTouch(finger, pixel);
        Step(2);
    }

    [Test]
    public void OneThumbWalksWhileTheOtherJumps()
    {
        Enter();
        float start = hero.body!.Object.Position.X;
        // The left thumb stays down through the tap on the jump, which is what lets the hero go on
        // walking in the air.
        Engine.Devices.Touch(Left, Arrows + new Vector2(40f, 0f));
        Run(seconds: 0.2f);
        float walked = hero.body!.Object.Position.X;
        Tap(Jump);
        Run(seconds: 0.1f);
        Assert.That(walked, Is.GreaterThan(start + 0.3f));
        Assert.That(hero.body!.IsGrounded, Is.False);
        Assert.That(hero.body!.Object.Position.X, Is.GreaterThan(walked + 0.3f), "and goes on");

        // The same finger number moves the touch that is already there, so the thumb slides from
        // east to west.
        Engine.Devices.Touch(Left, Arrows - new Vector2(40f, 0f)); // over the middle, without being lifted
        Run(seconds: 0.6f);
        Assert.That(Player.moveWest.isHeld);
        Engine.Devices.EndTouch(Left, Arrows);
        Step(2);
        Assert.That((Player.moveWest.isHeld, Player.moveEast.isHeld), Is.EqualTo((false, false)));
    }

    [Test]
    public void WhoeverHasHelpedAFriendUpIsNoLongerAskedTo()
    {
        Enter();
        Game.currentGameStruct.gameSetupMode = GameSetupMode.NetworkCoop;
        var friend = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h') + new Vector2(0.4f, 0f));
        Game.humanPlayers[1].SetPlayerEnabled(false); // he sits at another machine
        friend.creatureStruct.CurrentHealth = 0;
        // No explosion is forced, so the friend lies there and can still be helped up.
        friend.SlayOrFallOver(Vector2.Zero, forceZavivuExplosionNow: false);
        // Put right on the hero, so that he is surely within reach.
        friend.body!.Object.Position = hero.body!.Object.Position;
        Run(seconds: 0.5f);
        var help = Controls.CombatButtons.interact;
        Assert.That(help.Object.ActiveInTree);
        Engine.Devices.Touch(Right, help.panelRect.PixelBox.Centre);
        // Helping takes a held finger, so a tap wouldn't do.
        Run(seconds: 3.5f);
        Engine.Devices.EndTouch(Right, help.panelRect.PixelBox.Centre);
        Run(seconds: 0.3f);
        Assert.That((friend.IsAlive, help.Object.Active), Is.EqualTo((true, false)));
    }

    [Test]
    public void TheShieldStaysUpUntilItIsTappedAgainOrHeStrikes()
    {
        Enter();
        Tap(Shield);
        Assert.That(Player.raiseShield.isHeld);
        Tap(Shield);
        Assert.That(Player.raiseShield.isHeld, Is.False);
        Tap(Shield);
        // The shield is up again from the third tap, so it is the attack that must lower it.
        Tap(Attack);
        Assert.That(Player.raiseShield.isHeld, Is.False);
    }

    // The thumb comes down anywhere. Of a screen of 1920 pixels, 19 make it walk, and 10 back turn it round.
    [TestCase(15f, 0f, ' ', TestName = "trembling walks nowhere")]
    [TestCase(25f, 0f, 'E', TestName = "pushed to the right")]
    [TestCase(100f, -5f, 'E', TestName = "a little way back")]
    [TestCase(100f, -12f, 'W', TestName = "turned round")]
    public void TheThumbIsASlider(float first, float then, char expected)
    {
        Enter();
        // With this setting the thumb needs no arrows to aim at: where it comes down is the
        // middle.
        Options.touchscreen_movement_type.SetInt(0, saveToDisk: false);
        var at = new Vector2(300f, 200f);
        // Each number is a way from the last place, and the leading 0 sets the thumb down at 300.
        // With 100 and -12 it goes to 400 and back to 388, which is more than 10 back and turns
        // the hero west. With -5 it ends at 395 and he keeps going east.
        foreach (float way in new[] { 0f, first, then })
        {
            at.X += way;
            Engine.Devices.Touch(Left, at);
            Step(2);
        }

        Assert.That(Player.moveEast.isHeld ? 'E' : Player.moveWest.isHeld ? 'W' : ' ', Is.EqualTo(expected));
    }

    [Test]
    public void TwoTapsOnAWeaponTakeItAndCloseTheWheel()
    {
        Enter();
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        Tap(PlaceOf(InputActionID.WeaponSelector_Show));
        Run(seconds: 0.3f);
        var wheel = hero.WeaponWheel2;
        // Two weapons fill two slots, so 1 minus the current index is the other one: 0 gives 1 and
        // 1 gives 0. This relies on the slots being found in the order of their indices.
        var other = Engine.All<WeaponWheel2Slot>().FindAll(
            static slot => slot.Object.ActiveInTree)[1 - wheel.CurrentSlotIndex].Object.Get<UIRect>()!.PixelBox.Centre;
        Tap(other);
        Assert.That((wheel.IsBeingNavigated, hero.CurrentWeapon?.itemStruct),
            Is.EqualTo((true, (InventoryItemStruct?)wheel.WeaponStructs[wheel.CurrentSlotIndex])), "one tap chooses");
        Tap(other);
        Run(seconds: 0.3f);
        Assert.That(wheel.IsShowing, Is.False);
        Run(seconds: 0.3f);
        Assert.That(wheel.IsShowing, Is.False, "its button has come up again, too");

        // The wheel is open when the pause begins. If its button still counted as down afterwards,
        // the next tap would only release it and the wheel would stay shut.
        Tap(PlaceOf(InputActionID.WeaponSelector_Show));
        Database.gameState_usingMiniPauseMenu.AddToStack();
        Run(seconds: 0.3f);
        Game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: false);
        Run(seconds: 0.3f);
        Tap(PlaceOf(InputActionID.WeaponSelector_Show));
        Assert.That(wheel.IsBeingNavigated, "after a pause one tap opens it again");
    }

    [Test]
    public void ATapOnWhatMustBeHeldDoesNothing()
    {
        Enter();
        Options.touchscreen_holdToActivate_pauseMenu.SetEnabled(true, saveToDisk: false);
        var pause = PlaceOf(InputActionID.ToggleMainMenu);
        Tap(pause);
        // The wait shows that a short tap doesn't open the pause later either.
        Run(seconds: 1f);
        Assert.That(Database.gameState_usingMiniPauseMenu.IsOnStack, Is.False);
        Engine.Devices.Touch(Right, pause);
        Run(seconds: 1f);
        Assert.That(Database.gameState_usingMiniPauseMenu.IsOnStack);
    }

    [TestCase(1920, 1080)]
    [TestCase(1024, 768)]
    [TestCase(2560, 1080)]
    [TestCase(1280, 720)]
    public void WhateverPlayersWishTheControlsStayOnTheScreenAndOffTheHero(int width, int height)
    {
        Enter();
        Screen.Set(new ScreenMode(width, height, 60), fullScreen: false);
        Database.gameState_usingTouchscreenConfigurator.AddToStack(); // where all of them are seen
        Run(seconds: 0.3f);
        // Measured by the height alone, so the hero's box is as large at 2560 by 1080 as at 1920
        // by 1080.
        var aroundHero = Box.Around(new Vector2(width, height) / 2f, new Vector2(0.12f, 0.2f) * height);
        foreach (var option in Options.All.OfType<TouchscreenOption>())
        {
            // The default comes last, so that an option is back in place before the next one is
            // tried. Options are thus tested one at a time, not in combination.
            foreach (int value in new[] { option.MinValue, option.MaxValue, option.DefaultIntAmount })
            {
                option.SetInt(value, saveToDisk: false);
                Step(2);
                foreach (var image in Engine.All<UIImage>().FindAll(static image => image.Object.IsInside(Controls.Object) && image.Object.ActiveInTree))
                {
                    // What a box shares with the screen equals the box only if it lies wholly
                    // inside. One from 1900 to 1940 on a screen 1920 wide would be cut to 1900 to
                    // 1920 and fail.
                    var box = image.Rect.PixelBox;
                    Assert.That(
                        new Box(default, Screen.Size).Shared(box), Is.EqualTo(box), $"{option.id} {value}: {image.Object.Parent!.Name}/{image.Object.Name}");
                    Assert.That(box.Overlaps(aroundHero), Is.False, $"{option.id} {value}: {image.Object.Parent!.Name}/{image.Object.Name} hides the hero");
                }
            }
        }
    }

    [Test]
    public void ControlsAreArrangedWhileTheyAreSeen()
    {
        Enter();
        Database.gameState_usingMiniPauseMenu.AddToStack();
        Game.canvasMenu.ShowPageTo(Game.SystemPlayer!, Game.GetCategory(CategoryID.Input_Touchscreen)!, Database.gameState_usingMainMenu);
        Run(seconds: 1f);
        new Action_Touchscreen_EnterTouchscreenEditMode().ExecuteAction();
        Run(seconds: 1f);
        var editor = Game.touchscreenConfigurator;
        var option = editor.CurrentOption;
        // Editing hides the menu, shows the controls and begins with the horizontal place of the
        // arrows.
        Assert.That((Controls.IsShown, Game.canvasMenu.IsVisibleAtAll, option.id), Is.EqualTo((true, false, OptionID.Touchscreen_MovementArrows_PositionX)));

        float before = Arrows.X;
        var slider = Engine.The<UISlider>().Object.Get<UIRect>()!.PixelBox;
        // Five pixels inside the right end still count as the full 100.
        Tap(new Vector2(slider.Max.X - 5f, slider.Centre.Y));
        Assert.That(option.IntAmount, Is.EqualTo(100));
        Assert.That(Arrows.X, Is.GreaterThan(before + 50f));
        Tap(PlaceOfWords("Default:"));
        // The arrows must return to exactly the pixel they started from, without a new layout in
        // between going astray.
        Assert.That((option.ValueIsDefault, Arrows.X), Is.EqualTo((true, before)));

        Tap(PlaceOfWords("Done"));
        Run(seconds: 1f);
        AssertIsBackInMenu();

        new Action_Touchscreen_EnterTouchscreenEditMode().ExecuteAction();
        Run(seconds: 1f);
        Press(KeyCode.H); // whoever takes the keys has no such controls
        Run(seconds: 1f);
        AssertIsBackInMenu();

        // The menu slides, so a second has to pass before this is asked.
        static void AssertIsBackInMenu() => Assert.That(
            (Game.canvasMenu.IsShowingAndNotSliding, Game.canvasMenu.CurrentCategory?.ID, Controls.IsShown),
            Is.EqualTo((true, CategoryID.Input_Touchscreen, false)));
    }

    [Test]
    public void ArrowsThatWentWithTheThumbAreBackToBeArranged()
    {
        Enter();
        Options.touchscreen_movement_type.SetInt(0, saveToDisk: false);
        Tap(Arrows, Left);
        Run(seconds: 0.3f);
        // The group that fades has no handle of its own here, so it is found as the parent of the
        // western arrow's picture.
        var group = Engine.All<UIImage>().Find(static image => image.Object.Name == "west")!.Object.Parent!.Get<UIGroup>()!;
        // The thumb has been lifted, so the arrows have faded. Their images still exist, and only
        // the alpha hides them.
        Assert.That(group.Alpha, Is.Zero);
        Database.gameState_usingTouchscreenConfigurator.AddToStack();
        Run(seconds: 0.3f);
        Assert.That(group.Alpha, Is.EqualTo(1f));
    }

    private Vector2 PlaceOfWords(string words) => Engine.FindText(words)!.Rect.PixelBox.Centre;

    [Test]
    public void APauseTakesTheShieldFromNobody()
    {
        Enter();
        Tap(Shield);
        Tap(PlaceOf(InputActionID.ToggleMainMenu));
        Run(seconds: 0.3f);
        Assert.That(Database.gameState_usingMiniPauseMenu.IsOnStack);
        Game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: false);
        Run(seconds: 0.3f);
        Assert.That(Player.raiseShield.isHeld);
        // One tap must be enough to lower it. This shows that the button, too, still knows after
        // the pause that the shield is up.
        Tap(Shield);
        Assert.That(Player.raiseShield.isHeld, Is.False);
    }

    [Test]
    public void AmongSeveralPlayersAFingerPauses()
    {
        Enter();
        Game.humanPlayers[1].SetPlayerEnabled(true);
        Press(KeyCode.Space); // somebody goes on playing by keys
        Step(2);
        // The tap lands on open screen, not on a control, and must pause the game rather than
        // bring the touch controls back.
        Tap(new Vector2(500f, 500f));
        Assert.That((Database.gameState_usingMiniPauseMenu.IsOnStack, Controls.IsShown), Is.EqualTo((true, false)));
    }
}
