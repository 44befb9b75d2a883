/*
 * Tests the playing of sounds and the cache of rendered samples. The playback tests start sources
 * or the music and ambience players, let engine time pass with Step, Run or RunUntil, and then ask
 * IsPlaying. The cache test writes with one SampleCache and reads with others, so that only the
 * file can carry the result.
 */
namespace Cindervale.Tests;

public sealed class SoundTests : EngineTest
{
    private static SoundSource SourceOf(string sound, Vector2 position = default)
    {
        var source = new SoundSource { Sound = Sounds.Get(sound) };
        Make(sound, position, source);
        return source;
    }

    [Test]
    public void ASilentSoundStillTakesItsTime()
    {
        var source = SourceOf("menu_confirm");
        Clock.Scale = 0f; // menus speak while time stands still
        Assert.That(source.Play(), Is.True);
        Step();
        source.Pause();
        Run(5f);
        Assert.That(source.IsPlaying, Is.False, "paused");
        source.Resume();
        Assert.That(source.IsPlaying, Is.True, "goes on where it was");

        Engine.RunUntil(() => !source.IsPlaying, withinSeconds: source.Sound!.Seconds + 0.1f);
        // A single entry: Resume goes on with the same start and isn't noted as a second one.
        Assert.That(Engine.SoundsPlayed, Is.EqualTo(["menu_confirm"]));
    }

    [Test]
    public void MusicFadesAndAmbienceEnds()
    {
        Sounds.Music.Play(Sounds.GetMusic("title")!);
        Sounds.Ambience.Play(Sounds.GetMusic("embers_and_wind")!);
        Run(2f);
        Sounds.Music.FadeOut(1f);
        Run(0.9f);
        Assert.That(Sounds.Music.IsPlaying, Is.True);
        Run(0.2f);
        // 0.9 + 0.2 seconds are just past the fade of 1 second.
        Assert.That(Sounds.Music.IsPlaying, Is.False);

        // Nobody stops the ambience here, so it has to reach its own end in this time.
        Engine.RunUntil(() => !Sounds.Ambience.IsPlaying, withinSeconds: 300f);
    }

    [Test]
    public void AllTextsOfSoundsAreRightAndNoneIsSilent()
    {
        Assert.That(Sounds.All.Select(static sound => sound.Seconds), Has.All.GreaterThan(0.01f));
        Assert.That(Sounds.AllMusic.Count(), Is.GreaterThan(10));
        Assert.That(Sounds.Problems, Is.Empty);
    }

    [Test]
    public void SamplesAreKeptForTheNextStartWhileTheyAreRight()
    {
        string folder = Files.PathOf("cache");
        var key = SampleCache.KeyOf(["bell"]);
        // The second take of the bell is empty and must still come back, which is why the number
        // of takes ends each text below.
        new SampleCache(folder, key).Write("effects", [new RenderedSound("bell", 2, [[1, 2, 3, 4], []]), new RenderedSound("drum", 1, [[5]])]);

        var kept = new SampleCache(folder, key).Read("effects")!;
        Assert.That(kept.Select(static sound => $"{sound.Name} {sound.Channels} {string.Join("", sound.Takes[0])} {sound.Takes.Length}"),
            Is.EqualTo(["bell 2 1234 2", "drum 1 5 1"]));
        Assert.That(new SampleCache(folder, SampleCache.KeyOf(["bell!"])).Read("effects"), Is.Null, "another text");

        string path = Path.Combine(folder, "effects.samples");
        // The key still fits, so only the two missing bytes can make Read refuse the file.
        System.IO.File.WriteAllBytes(path, System.IO.File.ReadAllBytes(path)[..^2]);
        Assert.That(new SampleCache(folder, key).Read("effects"), Is.Null, "cut off");
    }

    [Test]
    public void FortyAreHeardAtOnceAndTheOldestGiveWay()
    {
        var spell = SourceOf("spell_loop");
        spell.Play();
        // With the spell, 46 sounds are started, so 46 - 40 = 6 must end. The spell is the oldest
        // but loops and is spared, so the others from 0 to 5 fall silent and 6 to 44 play on.
        var others = Sounds.All.Where(static sound => !sound.Loops).Take(45).Select(static sound => SourceOf(sound.Name)).ToList();
        foreach (var source in others)
            source.Play();

        Assert.That(spell.IsPlaying, Is.True, "it would never come back");
        Assert.That(others.Select(static source => source.IsPlaying), Is.EqualTo(Enumerable.Range(0, 45).Select(static i => i >= 6)));
    }
}
