/*
 * Checks when sounds, spoken lines, music and floating texts may appear, and when they must wait,
 * stay away or go. Each test asks for something, lets a measured time pass with Run and then looks
 * at what is playing or shown. The times are chosen to fall on either side of a limit, so changing
 * a delay or a fade in the game can upset them.
 */
namespace Cindervale.Tests;

public sealed class SoundAndTextTests : GameTest
{
    [Test]
    public void AProfileWithAnIntervalStaysAwayInAShower()
    {
        var profile = new SoundEffectProfile("menu_refused") { intervalBetweenSounds = 0.5f };
        Assert.That(profile.PlaySoundEffect(), Is.Not.Null);
        // The second try comes after 0.3 seconds, inside the interval of 0.5, and gets null. The
        // third comes 0.6 seconds after the first and plays, though only 0.3 after the refused
        // one: a refusal doesn't start the interval anew.
        Run(seconds: 0.3f);
        Assert.That(profile.PlaySoundEffect(), Is.Null);
        Run(seconds: 0.3f);
        Assert.That(profile.PlaySoundEffect(), Is.Not.Null);
    }

    [Test]
    public void OnlyWhatAlertsSayIsHeardDuringAPause()
    {
        var step = new SoundEffectProfile("door_open").PlaySoundEffect()!;
        // Only the type sets this sound apart from the other, and it is what keeps it going
        // through the pause.
        var alert = new SoundEffectProfile("notification") { type = SoundEffectType.AlertBox }.PlaySoundEffect()!;
        Game.soundEffectPlayer.PauseCurrentSoundEffects();
        Assert.That((step.IsPaused, alert.IsPaused), Is.EqualTo((true, false)));
        Run(seconds: 0.1f);
        Game.soundEffectPlayer.UnpauseCurrentSoundEffects();
        Assert.That(step.IsPlaying);
    }

    [Test]
    public void SpokenLinesWaitForEachOther()
    {
        var line = new SpeechTrack("first", new Dictionary<LanguageID, string> { [LanguageID.English] = "door_open" });
        // Three lines are asked for at once. The first starts between 0.3 and 0.6 seconds later,
        // the second only after it, and the third, which has no English recording, is never
        // played.
        line.PlaySpeechTrack();
        (line with { Recordings = new Dictionary<LanguageID, string> { [LanguageID.English] = "notification" } }).PlaySpeechTrack();
        (line with { Recordings = new Dictionary<LanguageID, string> { [LanguageID.French] = "menu_refused" } }).PlaySpeechTrack();
        Run(seconds: 0.3f);
        Assert.That(Engine.SoundsPlayed, Does.Not.Contain("door_open"), "He breathes in.");
        Run(seconds: 0.3f);
        Assert.That((Engine.SoundsPlayed.Contains("door_open"), Engine.SoundsPlayed.Contains("notification")), Is.EqualTo((true, false)));
        Run(seconds: 10f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("notification").And.Not.Contain("menu_refused"));
    }

    [Test]
    public void ANewPieceWaitsUntilTheLastHasFaded()
    {
        _ = TrainingGround.Hall("#.#"); // in place of the title, which has its own music
        // Without this, a piece that is still playing would have to fade first and upset the times
        // below.
        Game.musicPlayer.StopImmediately();
        Play(MusicTrackID.CindervaleKeep);
        Run(seconds: 0.1f); // what nobody has heard yet needs no fading
        Play(MusicTrackID.Sewers);
        Run(seconds: 1f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("keep"));
        Play(MusicTrackID.CindervaleKeep); // the party has turned back
        // Four seconds are more than the 3.2 that suffice for a change further down. If the sewers
        // were still waiting after the party turned back, they would be heard by now.
        Run(seconds: 4f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("keep"));
        Play(MusicTrackID.Sewers);
        Run(seconds: 3.2f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("sewers"));

        static void Play(MusicTrackID track) => Game.musicPlayer.PlayMusicTrack(track);
    }

    [Test]
    public void NumbersPopUpStayForAMomentAndAreUsedAgain()
    {
        _ = TrainingGround.Hall("#..#");
        Game.ShowFloatingNumber(new Vector2(2f, 2f), Database.Global.floatingTextProfile_goldCollected, '+', 5);
        var text = Game.floatingTextFactory.currentFloatingTexts.Single();
        Assert.That(Engine.Texts, Does.Contain("+5"));
        Run(seconds: 3f);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.Empty);
        Game.floatingTextFactory.CreateFloatingText(new Vector2(2f, 2f), Database.Global.floatingTextProfile_stunned, "Ouch");
        // The list must hold the very text that was shown before, which proves that it was taken
        // up again and not made anew.
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.EqualTo([text]));

        // Empties the list first, so that the last check sees only what the call with the option
        // switched off adds.
        Game.floatingTextFactory.ReturnAllFloatingTexts();
        App.Global.options.showFloatingText.SetEnabled(false, saveToDisk: false);
        Game.floatingTextFactory.CreateFloatingText(new Vector2(2f, 2f), Database.Global.floatingTextProfile_stunned, "Ouch");
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.Empty);
    }
}
