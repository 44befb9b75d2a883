/*
 * Leads a dead party back to its spawn point through a row of timed phases. SetRespawningVars
 * notes who returns and where the camera travels, _OnBecameCurrentState starts the first phase,
 * and Late moves from one phase to the next as the shared timer runs out. The last phase ends in
 * Respawn, which heals and places the creatures and leaves the stack. EndNow jumps straight to
 * Respawn from any phase. OnRemovedFromStack undoes what the start set up, however the state ends.
 */
using static Cindervale.SingleplayerRespawnState;

namespace Cindervale;

/// <summary>The party has another life: it is told that it died, sees the way back to where it came in, and stands there again, hale.</summary>
public sealed class GameState_Singleplayer_Respawning : GameState
{
    // Seconds.
    private const float initialPauseDuration = 1.1f;
    /// <summary>
    /// How long the skull is heard before the canvas appears: 1.1 - 0.55 puts the sound 0.55
    /// seconds into the pause. Keep it below initialPauseDuration.
    /// </summary>
    private const float SkullBeforeLetters = 0.55f;
    private const float ShowingYouHaveDiedDuration = 2.4f;
    private const float movingCameraDuration = 1.4f;
    private const float respawnAnimationDuration = 1f;
    private const float ParticlesPerSecond = 70f;

    private static readonly SoundEffectProfile soundProfile_respawnSequence = new("respawn");
    private static readonly SoundEffectProfile skullReveal = new("skull_reveal");

    private readonly Timer timer = new();
    private readonly Timer skullRevealSoundTimer = new();
    private readonly List<Creature> creaturesToRespawn = [];
    private SingleplayerRespawnState respawnState;
    /// <summary>
    /// The sound timer stays done once it has run out; this flag keeps the sound from playing again
    /// in each later frame of the pause.
    /// </summary>
    private bool waitingToPlaySkullRevealSound;
    private Vector2 deathPosition, spawnPosition;

    public GameState_Singleplayer_Respawning() => Enabled = false;

    public static Vector2 RespawnPosition => game.dungeonRoom.PlayerCreatureSpawnPosition;

    /// <summary>Called right after it was put on the stack.</summary>
    /// <param name="newDeathPoint">From there the camera finds the way back.</param>
    public void SetRespawningVars(Vector2 newDeathPoint)
    {
        // The list still holds the party of the last respawn, as nothing empties it on leaving.
        creaturesToRespawn.Clear();
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            // Whoever has no body is left out. Nobody is asked whether he is alive, so a survivor
            // is brought back as well.
            if (player.Creature is { body: { } body } creature && body.Exists())
                creaturesToRespawn.Add(creature);
        }

        deathPosition = newDeathPoint;
        spawnPosition = RespawnPosition;
        // Lifts the camera's goal and the particles by half the height of the first creature: a
        // size of 2 gives 1 unit. The bodies themselves are placed at RespawnPosition, without
        // this.
        if (creaturesToRespawn.Count > 0)
            spawnPosition.Y += creaturesToRespawn[0].body!.profile.size.Y * 0.5f;
    }

    /// <summary>An alert that closes above it does not begin everything anew.</summary>
    protected override void _OnBecameCurrentState()
    {
        // Any phase but Null means that the sequence is already under way and goes on where it
        // was.
        if (respawnState != Null)
            return;
        Enter(InitialPause, initialPauseDuration);
        skullRevealSoundTimer.SetNewDuration(initialPauseDuration - SkullBeforeLetters);
        waitingToPlaySkullRevealSound = true;
        // Has to be taken out again in OnRemovedFromStack, or the camera would stay held after the
        // respawn.
        game.gameCamera.objectsPreventingMovement.Add(Object);
        Enabled = true;
    }

    public override void EndNow() => Respawn();

    /// <summary>Also if somebody leaves the run meanwhile.</summary>
    public override void OnRemovedFromStack()
    {
        // Without this the next death would find an old phase, and the sequence would not begin.
        respawnState = Null;
        game.gameCamera.objectsPreventingMovement.RemoveAll(thing => thing == Object);
        Enabled = false;
    }

    /// <summary>
    /// Phase and timer change together, so a phase never sees the time of the one before it.
    /// </summary>
    private void Enter(SingleplayerRespawnState next, float duration)
    {
        respawnState = next;
        timer.SetNewDuration(duration);
    }

    /// <summary>
    /// Moves on by one phase at most in a call, even if a long frame outlasts the next one.
    /// </summary>
    public override void Late()
    {
        switch (respawnState)
        {
            case InitialPause:
                if (waitingToPlaySkullRevealSound && skullRevealSoundTimer.IsDone)
                {
                    waitingToPlaySkullRevealSound = false;
                    skullReveal.PlaySoundEffect();
                }

                if (!timer.IsDone)
                    return;
                Enter(ShowingYouHaveDied, ShowingYouHaveDiedDuration);
                game.youHaveDied.BeginShowingCanvas(YouHaveDied.RespawnDelay, newRespawning: true, GameOverEvent.PartyDied);
                break;
            case ShowingYouHaveDied:
                if (timer.IsDone)
                    Enter(MovingCameraToSpawnPosition, movingCameraDuration);
                break;
            case MovingCameraToSpawnPosition:
                // Comes before the timer is asked, so that the frame in which it runs out still
                // brings the camera to its goal.
                game.gameCamera.WarpToPosition(Vector2.Lerp(deathPosition, spawnPosition, timer.PercentageDoneSmoothStepDouble));
                if (!timer.IsDone)
                    return;
                Enter(DoingRespawnAnimation, respawnAnimationDuration);
                soundProfile_respawnSequence.PlaySoundEffect();
                // The white overlay gets the length of the phase, so both end together.
                game.whiteCanvasOverlay.BeginSequence(respawnAnimationDuration);
                break;
            case DoingRespawnAnimation:
                // Rounded up, so that a short frame emits something, too: at 1/60 second, 70 / 60
                // = 1.17 becomes 2.
                game.particles["creatureRespawnParticles"].Emit((int)MathF.Ceiling(ParticlesPerSecond * Clock.Delta), spawnPosition);
                if (timer.IsDone)
                    Respawn();
                break;
        }
    }

    /// <summary>
    /// May come from EndNow in the middle of any phase, so it hides the canvas itself and relies on
    /// nothing that a later phase would have done.
    /// </summary>
    private void Respawn()
    {
        game.youHaveDied.HideImmediately();
        if (device.isOnline && game.currentGameStruct is { difficultyMode.unlimitedLives: false, HasUnusedAnkh: true } run)
            run.UseAnkh(); // offline it was gone when the last hero fell
        foreach (var creature in creaturesToRespawn)
        {
            // The whole sequence takes 1.1 + 2.4 + 1.4 + 1 = 5.9 seconds, in which a creature or
            // its body may have gone.
            if (!creature.Exists() || creature.body is not { } body)
                continue;
            // A share from 0 to 1: 1f is full health.
            creature.creatureStruct.RecoverPercentageOfHealth(1f, showFloatingText: false, tellServer: device.isOnline, HealingType.CreatureRevival);
            creature.StandUp(revivingPlayer: null);
            body.Object.Position3 = new Vector3(RespawnPosition, 0f); // after it stands: whoever lies takes more room
            // Otherwise he would carry the speed of his last fall into the new place.
            body.thisRigidbody.Velocity = Vector2.Zero;
            // Any point to the east will do; it agrees with the Direction.East that the others are
            // told below.
            body.FacePositionXImmediately(RespawnPosition.X + 1f);
            body.Object.Active = true;
            if (creature.player.Exists()) // nobody else knows it before he walks
            {
                Others.Hear(Network.message_setCreaturePosition, new(creature.NetID, body.Object.Position));
                Others.Hear(Network.message_makeCreatureFaceDirection, new(creature.NetID, Direction.East));
            }
        }

        // Comes last, as leaving the stack resets the phase and frees the camera.
        RemoveFromStack();
    }
}

public partial class Database
{
    public GameState_Singleplayer_Respawning gameState_singleplayer_respawning = null!;
}

public enum SingleplayerRespawnState : byte
{
    /// <summary>
    /// The default of the field, so a state that was never entered counts as not running.
    /// </summary>
    Null = 0,
    InitialPause = 1,
    ShowingYouHaveDied = 2,
    MovingCameraToSpawnPosition = 3,
    DoingRespawnAnimation = 4,
}
