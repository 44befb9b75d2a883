namespace Cindervale;

/// <summary>
/// One piece after the other: a new one begins when the last has faded, and whoever wants silence for a while gives the piece back afterwards.
/// </summary>
public sealed class MusicPlayer : CinderBehaviour
{
    private const float FadeInDuration = 0.05f; // seconds: pieces that loop begin in the middle of a wave
    private const float FadeOutDuration = 3f;
    private const float ReturnDuration = 1f;

    private MusicPiece? next;

    /// <summary>A piece that is playing already plays on.</summary>
    public void PlayMusicTrack(MusicTrackID track)
    {
        if (Sounds.GetMusic(ScoreOf(track)) is not { } piece)
            return;
        bool isPlaying = Sounds.Music.Piece == piece;
        next = isPlaying ? null : piece;
        if (isPlaying)
        {
            if (Sounds.Music.IsFadingOut) // the party has turned back
                Sounds.Music.FadeIn(ReturnDuration);
            return;
        }

        Sounds.Prepare(piece);
        if (Sounds.Music.IsPlaying && !Sounds.Music.IsFadingOut)
            Sounds.Music.FadeOut(FadeOutDuration);
        Frame();
    }

    /// <summary>Nothing follows until somebody asks for it.</summary>
    public void FadeOut(float duration)
    {
        next = null;
        Sounds.Music.FadeOut(duration);
    }

    public void StopImmediately()
    {
        next = null;
        Sounds.Music.Stop();
    }

    /// <summary>Scenes have the silence for themselves.</summary>
    public static void FallSilent(float duration) => Sounds.Music.Hush(0f, duration);

    /// <summary>After <see cref="FallSilent"/>.</summary>
    public static void ComeBack(float duration) => Sounds.Music.Hush(1f, duration);

    public override void Frame()
    {
        if (next == null || Sounds.Music.IsPlaying)
            return;
        Sounds.Music.Play(next, FadeInDuration);
        next = null;
    }

    private static string ScoreOf(MusicTrackID track) => track switch
    {
        MusicTrackID.Title => "title",
        MusicTrackID.GameOverSadHarp => "game_over",
        MusicTrackID.BlueDistrict => "blue_halls",
        MusicTrackID.FireGrotto => "fire_grotto",
        MusicTrackID.Sewers => "sewers",
        MusicTrackID.Graveyard => "graveyard",
        MusicTrackID.Sanctuary => "sanctuary",
        MusicTrackID.Cells => "cells",
        MusicTrackID.Boss => "boss",
        _ => "keep",
    };
}

/// <summary>Embers, drops and a far forge, below everything else. One is always heard, and never the same twice in a row.</summary>
public sealed class AmbiencePlayer : CinderBehaviour
{
    private const float FirstSeconds = 4f; // of the program, in which there is more urgent work
    private static readonly string[] randomTracks = ["embers_and_wind", "dripping_crypt", "humming_forge"];

    private int current = -1;

    public override void Frame()
    {
        if (Sounds.Ambience.IsPlaying || Clock.UnscaledTime < FirstSeconds)
            return;
        int draw = game.seedFactory_generic.GetRandomInt(0, randomTracks.Length - (current < 0 ? 0 : 1));
        current = current >= 0 && draw >= current ? draw + 1 : draw;
        if (Sounds.GetMusic(randomTracks[current]) is { } piece)
            Sounds.Ambience.Play(piece);
    }
}
