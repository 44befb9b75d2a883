/*
 * Types into the input prompt, the pad's screen keyboard and the chat, and checks what is kept.
 * Open shows the prompt for a CustomString and waits until it takes input; the string gets its new
 * value on confirming, while RealtimeInput shows what is typed so far. Pad tests first call
 * PlayWithPad and then walk over the screen keyboard with Tap, so their results depend on the
 * order of its keys. The chat tests need a hall, as they run inside a dungeon.
 */
namespace Cindervale.Tests;

/// <summary>Texts that players type.</summary>
public sealed class PromptTests : GameTest
{
    private CustomString text = null!;

    /// <summary>
    /// The limit of 12 counts UTF-16 units, and several expected results below follow from it.
    /// </summary>
    [SetUp]
    public void MakeText() => text = new CustomString(12);

    private InputPrompt Open(CustomString edited)
    {
        Game.inputPrompt.ShowPromptForCustomString(edited, "COMMON_EditName");
        Run(seconds: 0.3f);
        return Game.inputPrompt;
    }

    /// <summary>
    /// The first name has exactly 12 units and just fits. The last has 11 digits and a cat of two
    /// units, 13 in all: cutting at 12 would leave half a cat, so it is dropped whole and 11
    /// remain. Angle brackets become full-width ones, which look alike but open no tag.
    /// </summary>
    [TestCase("Kätzchen Мяу", "Kätzchen Мяу", TestName = "letters of every language")]
    [TestCase("  <b>Ogre  ", "＜b＞Ogre", TestName = "tags and blanks around it")]
    [TestCase("one\ntwo\t", "onetwo", TestName = "signs that would break a line of a file")]
    [TestCase("12345678901🐈", "12345678901", TestName = "too long, and the end would be half a sign")]
    public void WhatIsTypedIsKeptAsAName(string typed, string expected)
    {
        var prompt = Open(text);
        Type(typed);
        Press(KeyCode.Return);
        Run(seconds: 1f);
        Assert.That(
            (text.theString, prompt.State, Game.GameState), Is.EqualTo((expected, InputPromptState.Null, (GameState)Database.gameState_showingTitleScreen)));
    }

    /// <summary>A slow frame holds several keys: letters and Backspace act in their order, and what follows Return is meant for something else.</summary>
    [Test]
    public void AWholeWordAndReturnMayComeInOneFrame()
    {
        Open(text);
        // Nothing steps between these calls, so they fall into one frame. "catz" loses its z and
        // gains an s, Return confirms "cats", and the d is ignored.
        Engine.Devices.Type("catz");
        Engine.Devices.Press(KeyCode.Backspace);
        Engine.Devices.Type("s");
        Engine.Devices.Press(KeyCode.Return);
        Engine.Devices.Type("d");
        Run(seconds: 1f);
        Assert.That(text.theString, Is.EqualTo("cats"));
    }

    [Test]
    public void PastedTextIsCutAndBackspaceTakesWholeSigns()
    {
        var prompt = Open(text);
        Clipboard.Text = "A very long story\r\nin two lines";
        Engine.Devices.Hold(KeyCode.LeftControl);
        Press(KeyCode.V);
        // The first 12 units are kept, including the blank at the end; the line break lies beyond
        // them.
        Assert.That(prompt.RealtimeInput, Is.EqualTo("A very long "));
        Assert.That(Engine.FindText("12 / 12"), Is.Not.Null);
        // Control is still held, so Backspace removes a whole word and not just the last blank.
        Press(KeyCode.Backspace);
        Assert.That(prompt.RealtimeInput, Is.EqualTo("A very "));
        Engine.Devices.Release(KeyCode.LeftControl);

        // The firefighter is one sign on the screen but five units: two for the woman, a joiner
        // and two for the engine. One Backspace must take all five.
        prompt.ApplyNewText("cat👩‍🚒");
        Press(KeyCode.Backspace);
        Assert.That(prompt.RealtimeInput, Is.EqualTo("cat"));
    }

    [Test]
    public void LettersPressNothingAndEscapeKeepsTheOldText()
    {
        text.SetStringAndTrimIfNeeded("old");
        var prompt = Open(text);
        // The letter arrives as text and the key as a press. Together they must add one e, and
        // must not confirm the prompt.
        Engine.Devices.Type("e");
        Press(KeyCode.E); // confirms in every other menu
        Assert.That(prompt.RealtimeInput, Is.EqualTo("olde"));
        Press(KeyCode.Escape);
        Run(seconds: 1f);
        Assert.That((text.theString, prompt.State), Is.EqualTo(("old", InputPromptState.Null)));
    }

    [Test]
    public void APasswordIsNeverReadOnTheScreen()
    {
        var prompt = Open(new CustomString(16) { isPassword = true });
        Type("herring");
        Assert.That(Engine.FindText("herring"), Is.Null);
        // The real text is still there to be confirmed, only the screen hides it.
        Assert.That(prompt.RealtimeInput, Is.EqualTo("herring"));
    }

    /// <summary>
    /// The engine gets two frames to notice the pad before Start is pressed on it, which makes it
    /// the device in use.
    /// </summary>
    private FakePad PlayWithPad()
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step(2);
        Tap(pad, PadControl.Start);
        return pad;
    }

    /// <summary>
    /// Three frames follow each press, so that the same button twice in a row counts as two
    /// presses.
    /// </summary>
    private void Tap(FakePad pad, params PadControl[] controls)
    {
        foreach (var control in controls)
        {
            pad.Press(control);
            Step(3);
        }
    }

    /// <summary>Cat, and the wrong letter taken back.</summary>
    [Test]
    public void APadWritesANameLetterByLetter()
    {
        var pad = PlayWithPad();
        Open(text);
        // The marker begins on A. Two steps right and South write C, one left writes a b, and West
        // deletes it. The next line goes left to a, then down and six to the right to t, so a row
        // holds 13 letters. After the first letter the keyboard changes to small ones.
        Tap(pad, PadControl.PadRight, PadControl.PadRight, PadControl.South, PadControl.PadLeft, PadControl.South, PadControl.West);
        Tap(pad, PadControl.PadLeft, PadControl.South, PadControl.PadDown, PadControl.PadRight, PadControl.PadRight, PadControl.PadRight, PadControl.PadRight,
            PadControl.PadRight, PadControl.PadRight, PadControl.South);
        Tap(pad, PadControl.Start);
        Run(seconds: 1f);
        Assert.That((text.theString, Game.screenKeyboard.IsVisible), Is.EqualTo(("Cat", false)));
    }

    [Test]
    public void TheButtonThatConfirmsWritesWhateverElseItDoes()
    {
        var pad = PlayWithPad();
        // South now has a second menu action as well, and must still write the letter once.
        Game.SystemPlayer!.menus_npc_confirmSecondary.ButtonBinding!.Take(InputDeviceButtonID.ABXY_South);
        Open(text);
        Tap(pad, PadControl.PadRight, PadControl.South, PadControl.Start);
        Run(seconds: 1f);
        Assert.That(text.theString, Is.EqualTo("B"));
    }

    /// <summary>Addresses have more dots than capitals.</summary>
    [Test]
    public void APadFindsTheDotOfAnAddressAtOnce()
    {
        var pad = PlayWithPad();
        // The example looks like an address, which makes the keyboard offer the dot right away. Up
        // from A leads to 1, and left from there to the dot.
        var address = new CustomString(20) { example = "192.168.0.7" };
        Open(address);
        Tap(pad, PadControl.PadUp, PadControl.South, PadControl.PadLeft, PadControl.South, PadControl.Start);
        Run(seconds: 1f);
        Assert.That(address.theString, Is.EqualTo("1."));
    }

    /// <summary>Behind the full stop lies a colon.</summary>
    [Test]
    public void APadWritesAnAddressWithItsPort()
    {
        var pad = PlayWithPad();
        Open(text);
        // The second Up and South add no character, they change what the keys write. Down and left
        // then lead to the key that now gives the colon.
        Tap(pad, PadControl.PadUp, PadControl.South, PadControl.PadUp, PadControl.South, PadControl.PadDown, PadControl.PadLeft,
            PadControl.South, PadControl.Start);
        Run(seconds: 1f);
        Assert.That(text.theString, Is.EqualTo("1:"));
    }

    [Test]
    public void APadWritesToFriendsWhoGoOnPlaying()
    {
        var pad = PlayWithPad();
        _ = TrainingGround.Hall("#..#");
        Game.chatPanel.ProcessInputForPlayer(Game.SystemPlayer!); // the press that opens it counts online only
        Step(3);
        Tap(pad, PadControl.PadRight, PadControl.South, PadControl.PadLeft, PadControl.South);
        Assert.That(Engine.FindText("Ba"), Is.Not.Null);
        // East leaves the chat, and the game must still be in the dungeon.
        Tap(pad, PadControl.East);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
    }

    [Test]
    public void WhoeverPlaysHereCanEndWhatIsSaidToFriends()
    {
        _ = TrainingGround.Hall("#..#");
        Game.chatPanel.ProcessInputForPlayer(Game.SystemPlayer!); // the press that opens it counts online only
        Run(seconds: 0.5f);
        var player = Game.humanPlayers[1];
        // The press is set by hand and handled at once, without a step in between. The player is
        // not the one who opened the chat.
        player.menusGoBack.isDown = true;
        Game.chatPanel.ProcessInputForPlayer(player);
        Assert.That(Game.chatPanel.IsOpen, Is.False);
    }

    /// <summary>Who opens the chat reads the last lines once more, also when numbers mean others by then.</summary>
    [Test]
    public void WhatWasSaidKeepsTheNameOfWhoSaidIt()
    {
        _ = TrainingGround.Hall("#..#");
        var players = Game.currentGameStruct.netIDDatabase.playerStructs;
        var friend = new PlayerStruct { netID = new NetID(NetIDType.Master, 900), name = "Molly" };
        players.Add(friend.netID, friend);
        // The friend must be in the database before the row is made, as the row finds his name by
        // the id. Renaming him afterwards shows whether the row kept the old name.
        Game.chatPanel.CreateRow(new(ChatPanelMessageType.PlayerMessage, friend.netID, "Mine!"));
        friend.name = "Somebody else";
        Game.chatPanel.ProcessInputForPlayer(Game.SystemPlayer!); // the press that opens it counts online only
        Step();
        Assert.That(Engine.FindText("Molly"), Is.Not.Null);
    }
}
