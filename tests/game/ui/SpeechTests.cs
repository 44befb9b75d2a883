/*
 * Checks how people talk, from the typing of single letters up to whole talks with a creature.
 * Meet puts a played hero and the lady into a small hall before each test, and Talk brings him
 * next to her and presses E. The tests then drive the game by presses and by letting time run, and
 * read the state of the dialogue box or speech bubble in between. WhatTheySayGoesWithTheRun needs
 * no talk on the screen: it changes the shared run and asks Conversation for its first sentence.
 */
namespace Cindervale.Tests;

/// <summary>What people say: in scenes at the lower edge of the screen, otherwise above their heads.</summary>
public sealed class SpeechTests : GameTest
{
    private Creature hero = null!, lady = null!;
    private TrainingGround ground = null!;

    private static DialogueBox Box => Game.dialogueBox;

    [SetUp]
    public void Meet()
    {
        ground = TrainingGround.Hall("#.h.l.#");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        lady = ground.AddCreature(CreatureTemplateID.NPC_LadyCindervale, ground.CellOf('l'));
        Step(2);
    }

    /// <summary>
    /// The halt is 0.268, and the expected pauses are multiples of it: a comma gives the whole
    /// halt, the last of three dots 1.2 times as much (0.3216), and any other letter tried here a
    /// tenth (0.0268). With the tags skipped, the third letter typed in the last case is the single
    /// dot after "No", which counts as an ordinary one.
    /// </summary>
    [TestCase("Ah, yes", 2, 0.268f, TestName = "A comma holds the speaker up")]
    [TestCase("Well... no", 6, 0.3216f, TestName = "The third dot is a silence")]
    [TestCase("Well... no", 5, 0.0268f, TestName = "The second dot is none")]
    [TestCase("<color=#ff0000>No. </color>Yes", 2, 0.0268f, TestName = "Tags are not typed")]
    public void Pauses(string line, int letter, float expected)
    {
        var typewriter = new Typewriter(UIRect.Make("line").Object.Add<UIText>(), halt: 0.268f, dotsOfSilence: 3);
        typewriter.Begin(line);
        // The letter is an index from zero and the loop includes it, so letter 2 means three calls
        // of Type, and Pause is what follows the third.
        for (int i = 0; i <= letter; i++)
            typewriter.Type();
        Assert.That(typewriter.Pause, Is.EqualTo(expected));
    }

    [Test]
    public void APressShowsTheLineAndTheNextOneGoesOn()
    {
        Box.ShowDialogue(lady, "Sit still, my darlings. Think of the sea.");
        // Too short for the whole line to be typed, so the first press finds it unfinished and
        // completes it; only the second one proceeds.
        Run(seconds: 0.7f);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.ShowingSentence));
        Press(KeyCode.E);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.WaitingForUserInput));
        Step(2);
        Press(KeyCode.E);
        Assert.That(Box.IsDoneAndUserWantsToProceed);

        Box.ShowDialogue(lady, ""); // a text that nobody has translated
        // With nothing to type the box has to reach the waiting state without a press, or an empty
        // text would hold the player up.
        Run(seconds: 0.2f);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.WaitingForUserInput));
        Box.FadeOutDialogueBox();
        Run(seconds: 0.4f);
        Assert.That(Box.IsActive, Is.False);
    }

    private void Talk()
    {
        // He is set one unit to the left of her, and the steps before the press let the game take
        // note of where he now stands.
        hero.body!.Object.Position = lady.body!.Object.Position - new Vector2(1f, 0f);
        Step(2);
        Press(KeyCode.E);
        Step(2);
    }

    [Test]
    public void WhoeverTalksToTheLadyIsHealedWhenSheIsDone()
    {
        // With one point of health left the healing cannot be missed, and the check below shows
        // that it has not come while the first line is still being typed.
        hero.creatureStruct.CurrentHealth = 1;
        Talk();
        var bubble = lady.VoiceBox!.speechBubble!;
        Run(seconds: 0.5f);
        Assert.That((bubble.state, hero.creatureStruct.CurrentHealth), Is.EqualTo((SpeechBubbleState.DisplayingText, 1)));

        const int Lines = 3;
        // Each line takes two presses. After the second press of the third pass no line is left,
        // so the bubble fades instead of showing another.
        for (int i = 0; i < Lines; i++)
        {
            Press(KeyCode.E); // shows the whole line
            Step(2);
            Assert.That(bubble.state, Is.EqualTo(SpeechBubbleState.Idle), $"line {i}");
            Press(KeyCode.E); // goes on
            Run(seconds: 0.1f); // a press in the pause before the next line does not show it
        }

        Assert.That((bubble.state, hero.creatureStruct.IsMissingHealth), Is.EqualTo((SpeechBubbleState.FadingOut, false)));
        // The voice box lets go of its bubble once that has faded, which is why the checks above
        // use the reference taken at the start.
        Run(seconds: 0.5f);
        Assert.That((lady.VoiceBox.speechBubble, Game.GameState == Database.gameState_rompingThroughDungeon), Is.EqualTo(((SpeechBubble?)null, true)));
    }

    [Test]
    public void AfterATalkOneSeesOnesWeaponAgain()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        // The hero was added without a HUD being assigned here, and the checks below read
        // hero.HUD.
        Game.AssignPlayerHUDs();
        Step(2);
        Talk();
        Assert.That(hero.HUD!.WeaponInfoIsHidden);
        // The number of presses does not matter to this test. The limit of 20 makes a talk that
        // never ends fail at the last check instead of running on.
        for (int i = 0; i < 20 && Game.GameState != Database.gameState_rompingThroughDungeon; i++)
        {
            Press(KeyCode.E);
            Step(2);
        }

        Assert.That((Game.GameState == Database.gameState_rompingThroughDungeon, hero.HUD.WeaponInfoIsHidden), Is.EqualTo((true, false)));
    }

    /// <summary>
    /// A line that starts with "Convo" is a key and is looked up in the database before it is
    /// compared; any other is compared as it stands. For the lady at room 3, none, 8 and 9 kittens
    /// lead to three different lines.
    /// </summary>
    [TestCase(CreatureBodyID.Merchant, 0, 0, "Well now. A customer.", false)]
    [TestCase(CreatureBodyID.Merchant, 5, 0, "Convo_Merchant_B1", true)]
    [TestCase(CreatureBodyID.Merchant, 6, 0, "Convo_Merchant_C1", true)]
    [TestCase(CreatureBodyID.Merchant, 60, 0, "Convo_Merchant_M1", true)]
    [TestCase(CreatureBodyID.Merchant, 900, 0, "Convo_Merchant_N1", true)]
    [TestCase(CreatureBodyID.LadyCindervale, 3, 0, "Convo_LadyC_E1", true)]
    [TestCase(CreatureBodyID.LadyCindervale, 3, 8, "Convo_LadyC_M1", true)]
    [TestCase(CreatureBodyID.LadyCindervale, 3, 9, "Convo_LadyC_N1", true)]
    [TestCase(CreatureBodyID.Punisher, 3, 1, "Convo_Punisher_B1", true)]
    public void WhatTheySayGoesWithTheRun(CreatureBodyID body, int highestRoom, int kittens, string line, bool ritual)
    {
        var run = Game.currentGameStruct;
        run.highestRoomNumberReached = (ushort)highestRoom;
        if (ritual)
            run.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
        for (int i = 0; i < kittens; i++)
            run.kittenShelfStructs[i] = new KittenShelfStruct(KittenShelfState.Styled, BlessingID.Null, (sbyte)i);
        // Only the body ID is exchanged, so the lady's own struct stands in for whoever is to
        // speak.
        lady.creatureStruct.creatureBodyID = body;
        var first = Conversation.With(lady.creatureStruct, run).GetSentence(0);
        Assert.That(first, Is.EqualTo(new Sentence(line.StartsWith("Convo", StringComparison.Ordinal) ? Cindervale.Database.TextOf(line) : line)));
    }
}
