using System.Text;

namespace Cindervale.Tests;

/// <summary>What players press, and what the game hears of it.</summary>
public sealed class InputActionTests : GameTest
{
    private static Player PlayerOne => Game.humanPlayers[0];

    /// <summary>Player 1 stands in the dungeon with the keyboard, or with a pad.</summary>
    private FakePad? Enter(bool withPad = false)
    {
        PlayerOne.SetPlayerEnabled(true);
        var pad = withPad ? Engine.Devices.AttachPad("Xbox Controller") : null;
        Database.gameState_rompingThroughDungeon.AddToStack();
        Step();
        if (pad != null)
            PlayerOne.SetInputDevice(Game.inputDevices[^1]);
        Step(2);
        return pad;
    }

    /// <summary>One sign a frame: D down, r repeats, h held, u let go, . nothing.</summary>
    private string Record(InputAction action, int frames)
    {
        var heard = new StringBuilder();
        for (int i = 0; i < frames; i++)
        {
            Step();
            heard.Append(action.isDown ? 'D' : action.isHeld_repeatTickThisFrame ? 'r' : action.isHeld ? 'h' : action.isUp ? 'u' : '.');
        }
        return heard.ToString();
    }

    [TestCase(false, TestName = "a key")]
    [TestCase(true, TestName = "a button of a pad")]
    public void GoesDownRepeatsAndComesUp(bool withPad)
    {
        var pad = Enter(withPad);
        Database.database2.gameState_usingMiniPauseMenu.AddToStack(); // time stands still; menus repeat all the same
        Step(2);

        if (pad != null)
            pad.Hold(PadControl.PadDown);
        else
            Engine.Devices.Hold(KeyCode.Down);
        string held = Record(PlayerOne.menusMoveDown, 35);
        pad?.Release(PadControl.PadDown);
        Engine.Devices.Release(KeyCode.Down);

        // The first repeat after 0.3 s, the others every 0.105 s.
        Assert.That(held + Record(PlayerOne.menusMoveDown, 3), Is.EqualTo("Dhhhhhhhhhhhhhhhhhrhhhhhhrhhhhhhrhhu.."));
    }
}
