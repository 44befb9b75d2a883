/*
 * Runs a timed chain of phases that leads the camera to each dark creature in the room, slays it,
 * and returns to the stone; a later step shakes and shatters the stone. Frame advances the chain
 * when the one shared timer runs out, and the scene polls the HasFinished properties.
 * OnCutsceneFinishedFadingToBlack does at once whatever slaying is left, so the outcome is the
 * same if the scene is cut short.
 */
using static Cindervale.Offering_StoneOfDazoviz.Phase;

namespace Cindervale;

/// <summary>Looks at each enemy of the room, one after the other and ever faster, and none of them survives it.</summary>
public sealed class Offering_StoneOfDazoviz : Offering
{
    public enum Phase : byte
    {
        /// <summary>
        /// The phase before the special step begins; Frame has no case for it and does nothing.
        /// </summary>
        Null = 0,
        LerpingCameraToDarkCreature = 1,
        PauseBeforeSlaying = 2,
        Slaying = 3,
        PauseBeforeReturningCameraToPlayer = 4,
        ReturningCameraToPlayer = 5,
        Done = 6,
        ShakingAndExploding = 7,
        ShakingAndExploding_Done = 8,
    }

    // Seconds; those of the slaying grow shorter with each enemy.
    private const float CameraDuration = 1.75f;
    private const float PauseBeforeBlow = 0.025f;
    private const float PauseAfterBlow = 0.5f;
    private const float PauseAfterNobody = 0.01f;
    private const float PauseBeforeReturn = 0.45f;
    private const float ReturnDuration = 2.25f;
    private const float ShakingDuration = 2f;

    private const float FasterEachTime = 0.1f;
    private const float Fastest = 0.6f;
    private const float FurthestBlow = 1.5f; // units

    private readonly Timer timer = new();
    private readonly List<Creature> creaturesToSlay = [];
    /// <summary>
    /// Keeps the list from being filled twice, as both the special step and the end of the scene
    /// ask for it.
    /// </summary>
    private bool hasListed;
    private Creature? targetDarkCreature;
    private float speedMultiplier;
    private ParticleSystem? hugeLightRayParticles;

    private Vector2 cameraPositionA, cameraPositionB;

    public Phase phase { get; private set; }

    public override void BeginSpecialSequence()
    {
        speedMultiplier = 1f;
        ListCreatures();
        PickNextTarget();
    }

    private void ListCreatures()
    {
        if (hasListed)
            return;
        hasListed = true;
        var run = game.currentGameStruct;
        foreach (var record in run.netIDDatabase.GetCreatureStructsForDungeonRoom(run.currentDungeonRoomNetID))
        {
            if (record.factionID == FactionID.Dark && record.creature.Exists())
                creaturesToSlay.Add(record.creature);
        }
    }

    private void PickNextTarget()
    {
        // Creatures can vanish while others are being slain, so the list is cleaned before each
        // choice; the lines below rely on a body being there.
        creaturesToSlay.RemoveAll(static creature => !creature.Exists() || !creature.body.Exists());
        var from = game.gameCamera.Position;
        // Nearest to where the camera is now, not to the stone, which keeps each move short. An
        // empty list yields null and starts the way back.
        targetDarkCreature = creaturesToSlay.MinBy(creature => Vector2.DistanceSquared(from, creature.body!.CenterPointPosition));
        if (targetDarkCreature == null)
        {
            Enter(PauseBeforeReturningCameraToPlayer, PauseBeforeReturn);
            return;
        }

        creaturesToSlay.Remove(targetDarkCreature);
        LeadCamera(LerpingCameraToDarkCreature, targetDarkCreature.body!.CenterPointPosition, speedMultiplier * CameraDuration);
        // Lowered after the move has been timed, so the blow on this enemy already uses the faster
        // value. The moves take 1.75 s, 1.575 s, 1.4 s and so on, down to 1.05 s from the fifth
        // enemy onwards.
        speedMultiplier = MathF.Max(Fastest, speedMultiplier - FasterEachTime);
    }

    /// <summary>
    /// Starts from wherever the camera is at this moment, so moves join without a jump.
    /// </summary>
    private void LeadCamera(Phase next, Vector2 to, float duration)
    {
        (cameraPositionA, cameraPositionB) = (game.gameCamera.Position, to);
        Enter(next, duration);
    }

    private void Enter(Phase next, float duration)
    {
        phase = next;
        timer.SetNewDuration(duration);
    }

    public override void Frame()
    {
        // Runs before the timer check so that the last frame of a move puts the camera exactly on
        // its goal before the phase changes.
        if (phase is LerpingCameraToDarkCreature or ReturningCameraToPlayer)
            game.gameCamera.LerpCameraPosition(cameraPositionA, cameraPositionB, timer.IsDone ? 1f : timer.PercentageDoneSmoothStepDouble);
        if (!timer.IsDone)
            return;
        switch (phase)
        {
            case LerpingCameraToDarkCreature:
                Enter(PauseBeforeSlaying, speedMultiplier * PauseBeforeBlow);
                break;
            case PauseBeforeSlaying:
                // Read before the blow, because the creature may be gone after it. If it was
                // already gone, there is no camera shake and only a 0.01 s pause.
                bool isThere = targetDarkCreature.Exists();
                SlayEnemyCreature(targetDarkCreature);
                if (isThere)
                    ShakeCamera();
                Enter(Slaying, isThere ? speedMultiplier * PauseAfterBlow : PauseAfterNobody);
                break;
            case Slaying:
                PickNextTarget();
                break;
            case PauseBeforeReturningCameraToPlayer:
                // The way back ends at the centre of this offering.
                LeadCamera(ReturningCameraToPlayer, Centre, ReturnDuration);
                break;
            case ReturningCameraToPlayer:
                phase = Done;
                break;
            case ShakingAndExploding:
                phase = ShakingAndExploding_Done;
                hugeLightRayParticles!.EmissionIsOn = false;
                Shatter();
                break;
        }
    }

    /// <summary>
    /// True only between the return of the camera and the start of the shaking, which moves the
    /// phase on; the scene must ask before it begins that step.
    /// </summary>
    public override bool HasFinishedDoingSpecialSequence => phase == Done;

    public override void BeginShakingAndExploding()
    {
        Enter(ShakingAndExploding, ShakingDuration);
        hugeLightRayParticles ??= AddParticles("hugeLightRayParticles", Object, 1);
        hugeLightRayParticles.EmissionIsOn = true;
        shaker.Shake(ShakingDuration);
        game.gameCamera.ZoomInCameraForCutscene_Closer(ShakingDuration);
    }

    /// <summary>
    /// Done counts too, so that a scene cut short does not wait for a shaking that will not come.
    /// It is therefore also true just before BeginShakingAndExploding.
    /// </summary>
    public override bool HasFinishedShakingAndExploding => phase is Done or ShakingAndExploding_Done;

    private void SlayEnemyCreature(Creature? creature)
    {
        if (!creature.Exists() || !creature.body.Exists())
            return;
        var centre = creature.body.CenterPointPosition;
        var way = Centre - centre;
        // The blow comes from the stone's side, at most 1.5 units from the enemy: at a distance of
        // 6 it starts 1.5 away, at a distance of 1 from the stone itself. Normalize is reached
        // only for a longer way, so never with a zero vector.
        var from = way.Length() > FurthestBlow ? centre + Vector2.Normalize(way) * FurthestBlow : Centre;
        game.EmitDeathstrikeEffect(centre);
        creature.SlayOrFallOver(from, forceZavivuExplosionNow: true);
    }

    public override void OnCutsceneFinishedFadingToBlack()
    {
        // Frame has no case for Done, so the chain stops here whatever phase it was in.
        phase = Done;
        // Fills the list only if the special step never began; otherwise just those not yet picked
        // are left in it.
        ListCreatures();
        foreach (var creature in creaturesToSlay)
            SlayEnemyCreature(creature);
        creaturesToSlay.Clear();
        // The current target left the list when it was picked, so it needs its own call.
        // SlayEnemyCreature ignores null and creatures that are gone.
        SlayEnemyCreature(targetDarkCreature);
        targetDarkCreature = null;
        ShowKeysOfThoseWhoWereGone();
    }

    /// <summary>Online, keys are there since the bargain, and appear when their owners burst. Nobody shall be locked in for one who could not.</summary>
    private static void ShowKeysOfThoseWhoWereGone()
    {
        var run = game.currentGameStruct;
        foreach (var key in run.netIDDatabase.gibStructs.Values)
        {
            // Only keys of this room that nobody holds and that have no visible object yet are
            // shown, so none appears twice.
            if (device.isOnline && key is { isImportant: true, IsBeingHeld: false }
                && key.parentDungeonRoomNetID == run.currentDungeonRoomNetID && !key.gib.Exists())
            {
                key.InstantiateGib();
            }
        }
    }
}
