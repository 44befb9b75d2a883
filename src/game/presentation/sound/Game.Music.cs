namespace Cindervale;

public sealed partial class Game
{
    /// <summary>A piece that is playing already plays on.</summary>
    public void PlayMusic(MusicTrackID track)
    {
        if (Sounds.GetMusic(ScoreOf(track)) is { } piece && Sounds.Music.Piece != piece)
            Sounds.Music.Play(piece, fadeIn: 1f);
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
