namespace Cindervale.Tests;

/// <summary>What people say: in scenes at the lower edge of the screen, otherwise above their heads.</summary>
public sealed class SpeechTests : GameTest
{
    private Creature lady = null!;
    private TrainingGround ground = null!;

    private static DialogueBox Box => Game.dialogueBox;

    [SetUp]
    public void Meet()
    {
        ground = new TrainingGround("#######", "#.h.l.#", "#######");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        lady = ground.AddCreature(CreatureTemplateID.NPC_LadyCindervale, ground.CellOf('l'));
        Step(2);
    }

    [TestCase("Ah, yes", 2, 0.268f, TestName = "A comma holds the speaker up")]
    [TestCase("Well... no", 6, 0.3216f, TestName = "The third dot is a silence")]
    [TestCase("Well... no", 5, 0.0268f, TestName = "The second dot is none")]
    [TestCase("<color=#ff0000>No. </color>Yes", 2, 0.0268f, TestName = "Tags are not typed")]
    public void Pauses(string line, int letter, float expected)
    {
        var typewriter = new Typewriter(UIRect.Make("line").Object.Add<UIText>(), halt: 0.268f, dotsOfSilence: 3);
        typewriter.Begin(line);
        for (int i = 0; i <= letter; i++)
            typewriter.Type();
        Assert.That(typewriter.Pause, Is.EqualTo(expected));
    }

    [Test]
    public void APressShowsTheLineAndTheNextOneGoesOn()
    {
        Box.ShowDialogue(lady, "Sit still, my darlings. Think of the sea.");
        Run(seconds: 0.7f);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.ShowingSentence));
        Press(KeyCode.E);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.WaitingForUserInput));
        Step(2);
        Press(KeyCode.E);
        Assert.That(Box.IsDoneAndUserWantsToProceed);

        Box.ShowDialogue(lady, ""); // a text that nobody has translated
        Run(seconds: 0.2f);
        Assert.That(Box.state, Is.EqualTo(DialogueBoxState.WaitingForUserInput));
        Box.FadeOutDialogueBox();
        Run(seconds: 0.4f);
        Assert.That(Box.IsActive, Is.False);
    }
}
