/*
 * Checks how keys and buttons become input actions: when an action is down, repeats, is held or
 * let go, which player hears it, and how open screens and states silence it. Enter sets up a run
 * with a keyboard player and, if wanted, a pad player. Listen then writes down one sign for each
 * frame, so that whole courses of a key can be compared as text. Game states put on the stack
 * decide which actions are heard, and several tests change the stack while a key stays held.
 */
using System.Text;

namespace Cindervale.Tests;

/// <summary>What players press, and what the game hears of it.</summary>
public sealed class InputActionTests : GameTest
{
    private static Player PlayerOne => Game.humanPlayers[0];
    private static Player PlayerTwo => Game.humanPlayers[1];

    /// <summary>Player 1 with the keyboard, then one with each pad, stand in the dungeon.</summary>
    private FakePad[] Enter(int pads)
    {
        // Callers ask for 0 or 1 pads. However many are attached, player 2 is the one who is
        // enabled for them.
        var attached = new FakePad[pads];
        for (int i = 0; i < pads; i++)
            attached[i] = Engine.Devices.AttachPad("Xbox Wireless Controller");
        PlayerOne.SetPlayerEnabled(true);
        if (pads > 0)
            PlayerTwo.SetPlayerEnabled(true);
        Database.gameState_rompingThroughDungeon.AddToStack();
        Step();
        Game.HandOutInputDevices();
        Step();
        return attached;
    }

    /// <summary>One sign a frame: D down, r repeats, h held, u let go, . nothing.</summary>
    private string Listen(InputAction action, int frames, float frameDuration = 1f / 60f)
    {
        var heard = new StringBuilder();
        for (int i = 0; i < frames; i++)
        {
            Engine.Step(1, frameDuration);
            // The order of the questions matters: a frame that repeats would otherwise be written
            // as held.
            heard.Append(action.isDown ? 'D' : action.isHeld_repeatTickThisFrame ? 'r' : action.isHeld ? 'h' : action.isUp ? 'u' : '.');
        }
        return heard.ToString();
    }

    [Test]
    public void GoesDownRepeatsAndComesUp()
    {
        var pad = Enter(pads: 1)[0];
        Database.gameState_usingMiniPauseMenu.AddToStack(); // time stands still; menus repeat all the same
        Step(2);

        // The first repeat after 0.3 s, the others every 0.105 s; no frame begins right at one of these moments.
        const float Frame = 1f / 55f;
        // At 1/55 s a frame, 0.3 s is 16.5 frames, so the first repeat falls on frame 17, counted
        // from 0. Then 0.405 s gives frame 23 and 0.51 s frame 29. The next, at 33.8 frames, comes
        // after the release at frame 32.
        const string Expected = "Dhhhhhhhhhhhhhhhhrhhhhhrhhhhhrhhu..";

        Engine.Devices.Hold(KeyCode.Down);
        string heard = Listen(PlayerOne.menusMoveDown, 32, Frame);
        Engine.Devices.Release(KeyCode.Down);
        Assert.That(heard + Listen(PlayerOne.menusMoveDown, 3, Frame), Is.EqualTo(Expected), "a key");

        pad.Hold(PadControl.PadDown);
        heard = Listen(PlayerTwo.menusMoveDown, 32, Frame);
        pad.Release(PadControl.PadDown);
        Assert.That(heard + Listen(PlayerTwo.menusMoveDown, 3, Frame), Is.EqualTo(Expected), "a button of a pad");
    }

    [Test]
    public void EachPlayerHearsOnlyTheOwnDevice()
    {
        var pad = Enter(pads: 1)[0];
        Engine.Devices.Press(KeyCode.Space);
        Step();
        Assert.That((PlayerOne.jump.isDown, PlayerTwo.jump.isDown), Is.EqualTo((true, false)));
        pad.Press(PadControl.South);
        Step();
        Assert.That((PlayerOne.jump.isDown, PlayerTwo.jump.isDown), Is.EqualTo((false, true)));
    }

    // A screen opens at the third frame and closes at the sixth; the key is held all the time.
    [TestCase(InputActionID.Creature_MoveWest, KeyCode.A, "Dhh..Dhh", TestName = "walking goes on after a screen has closed")]
    [TestCase(InputActionID.Creature_Attack, KeyCode.Left, "Dh......", TestName = "an attack must be asked for anew")]
    [TestCase(InputActionID.Menus_NavigateLeft, KeyCode.Left, "........", TestName = "a key held since before a screen opened does nothing in it")]
    public void ScreensOpenAndClose(InputActionID id, KeyCode key, string expected)
    {
        Enter(pads: 0);
        var action = PlayerOne.GetInputAction(id)!;
        Engine.Devices.Hold(key);
        // The signs come as 2 before the screen, 2 with it and 4 after it. Walking is still held
        // in the first frame of the screen and comes back as a new D in the second frame after it.
        // A key silenced by a screen gives no u, since nobody let it go.
        string heard = Listen(action, 2);
        Database.gameState_usingMiniPauseMenu.AddToStack();
        heard += Listen(action, 2);
        Database.gameState_usingMiniPauseMenu.RemoveFromStack();
        Assert.That(heard + Listen(action, 4), Is.EqualTo(expected));
    }

    [Test]
    public void TheOpenWeaponWheelTakesTheKeysOfTheHands()
    {
        Enter(pads: 1);
        var creature = new SceneObject("Hero").Add<Creature>();
        // Both players share one creature, so its single state stack opens the wheel for both.
        foreach (var player in Game.activeHumanPlayers)
            GiveCreature(player, creature);
        creature.stateStack.Add(new CreatureState { id = CreatureStateID.UsingWeaponWheel });

        // Left is bound to the attack as well as to the wheel's grid, and the wheel must win.
        Engine.Devices.Hold(KeyCode.Left);
        Engine.Devices.Hold(KeyCode.T);
        Step();
        Assert.That((PlayerOne.attack.isDown, PlayerOne.itemGridLeft.isDown), Is.EqualTo((false, true)));
        Assert.That(PlayerOne.weaponInfo_toggle.isDown, "two players may still look at the weapon");

        // The wheel closes while Left is still held down.
        creature.stateStack.Clear();
        Step();
        Assert.That(PlayerOne.attack.isHeld, Is.False, "choosing with the arrow is no blow");
    }

    /// <summary>
    /// A player finds the creature by way of the net ID, so the record must be in the same database
    /// that the player's struct names as its parent. Each call makes a record of its own, even for
    /// a shared creature.
    /// </summary>
    private static void GiveCreature(Player player, Creature creature)
    {
        var records = Game.currentGameStruct.netIDDatabase;
        var record = new CreatureStruct { netID = records.GetNewNetID(NetIDType.Master), creature = creature };
        player.playerStruct = new PlayerStruct { creatureNetID = record.netID, parentNetIDDatabase = records };
        records.creatureStructs.Add(record.netID, record);
    }

    [Test]
    public void WhileATextIsTypedOnlyEscapeActs()
    {
        Enter(pads: 0);
        var prompt = Database.gameState_usingMiniPauseMenu;
        // The prohibition is set before the state goes on the stack, so it holds from the first
        // frame.
        prompt.prohibitedKeyboardInputActionIDs = InputAction.AllExceptGoingBack;
        prompt.AddToStack();
        Step(2);
        foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.E, KeyCode.Y, KeyCode.Tab, KeyCode.Escape])
            Engine.Devices.Press(key);
        Step();
        // Compares the full list of actions that are down, so any other action that slips through
        // fails the test too.
        Assert.That(
            PlayerOne.inputActions.Where(static action => action.isDown).Select(static action => action.id), Is.EqualTo(new[] { InputActionID.Menus_GoBack }));
    }

    [TestCase("Xbox 360 Controller", PadControl.South, TestName = "A is below")]
    [TestCase("Nintendo Switch Pro Controller", PadControl.East, TestName = "A is on the right")]
    public void TheButtonThatSaysAConfirms(string name, PadControl confirming)
    {
        // The pads differ in name alone, and that decides which position carries the A.
        var pad = Engine.Devices.AttachPad(name);
        Database.gameState_usingMainMenu.AddToStack();
        Step(2);
        pad.Press(confirming); // takes the menus over, and counts
        Step();
        var player = Game.SystemPlayer!;
        Assert.That((player.menusGoForward.isDown, player.menusGoBack.isDown), Is.EqualTo((true, false)));
        Assert.That(player.menusGoForward.MainControllerButton.Name, Is.EqualTo("A"));
    }
}
