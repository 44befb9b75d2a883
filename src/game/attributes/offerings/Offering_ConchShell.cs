/*
 * Plays music and a tornado for a fixed time as the special step, hides the heroes once the light
 * has reached them, and at the end leads the party to a later room. The scene calls the overrides
 * in turn, but the last one also copes with a scene that was broken off early.
 */
namespace Cindervale;

/// <summary>Plays a tune, and a storm carries the party on, past closed doors.</summary>
public sealed class Offering_ConchShell : Offering
{
    private const float MusicDuration = 2f; // seconds

    private readonly Timer timer = new();
    private ParticleSystem? music, tornado;

    public override void BeginSpecialSequence()
    {
        timer.SetNewDuration(MusicDuration);
        music ??= AddParticles("conchMusic", Object, 4);
        tornado ??= AddParticles("conchTornado", Object, 5);
        music.EmissionIsOn = tornado.EmissionIsOn = true;
    }

    /// <summary>
    /// A timer that was never set must not count as finished, so this stays false until
    /// BeginSpecialSequence has run.
    /// </summary>
    public override bool HasFinishedDoingSpecialSequence => timer.HasDuration && timer.IsDone;

    /// <summary>From here on the heroes are only the light that flies.</summary>
    public override void OnOfferingParticlesFinishedLerpingToPlayerCreatures()
    {
        StopPlaying();
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct?.creature is { body: { } body } && body.Exists())
                body.Object.Active = false;
        }
    }

    /// <summary>
    /// Both may still be null here, since the scene can end before the special step created them.
    /// </summary>
    private void StopPlaying()
    {
        if (music != null)
            music.EmissionIsOn = false;
        if (tornado != null)
            tornado.EmissionIsOn = false;
    }

    public override void OnCutsceneFinishedFadingToBlack()
    {
        StopPlaying();
        var run = game.currentGameStruct;
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            // A point one unit to the right of the body makes it face right at once.
            if (player.CreatureStruct?.creature is { body: { } body } && body.Exists())
                body.FacePositionXImmediately(body.Object.Position.X + 1f);
        }

        // The skip is added to the current number: from room 12, a conch of 5 leads to room 17.
        game.dungeonRoomTransitioner.LeaveRoom(Object.GetAbove<Pedestal>()!.objectStruct!, run.CurrentRoomNumber + profile.NumberOfRoomsToSkip);
    }
}
