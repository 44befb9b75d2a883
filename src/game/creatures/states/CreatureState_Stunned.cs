/*
 * Keeps a creature stunned while the inherited timer runs; that timer must be set before
 * OnCreatureBecameAffected, which passes its Duration to overlay and portrait. Frame emits the
 * particles and returns the state when time is up. Late adds the state's id to creatureStateIDs
 * and OnReturnedToPool removes one, so the list holds an id for each overlapping stun, and the
 * display starts with the first and stops with the last.
 */
namespace Cindervale;

/// <summary>Stands with a hanging head and sees stars.</summary>
public sealed class CreatureState_Stunned : CreatureState
{
    // Seconds between two particles.
    private const float PurpleInterval = 1f / 60f;
    private const float GreenInterval = 1f / 17f;

    private readonly Timer particleTimer_purple = new();
    private readonly Timer particleTimer_green = new();
    private bool needToShowFloatingText;

    public override void OnCreatureBecameAffected()
    {
        needToShowFloatingText = true;
        particleTimer_purple.SetNewDuration(PurpleInterval);
        particleTimer_green.SetNewDuration(GreenInterval);
        NullifyCreatureStuff_AtackAgain_PendingMovementDirection();
        if (Player.Exists())
        {
            Player.StunnedOverlay?.BeginShowingOverlay(timer.Duration);
            db.stunnedSound.PlaySoundEffect();
        }

        creature!.HUD?.MakePortraitTurnPurple(timer.Duration);
        creature.CurrentShield?.Lower();
        if (creature.CurrentWeapon is { } weapon && weapon.Exists())
            weapon.OnParentCreatureBecameStunned();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        if (timer.IsDone)
        {
            ReturnCreatureStateToPool();
            return;
        }

        if (creature?.body is not { } body)
            return;
        // The timer restarts only here, so a Frame emits one pair at most: at 30 frames a second
        // that makes 30 pairs, not 60.
        if (particleTimer_purple.IsDone)
        {
            var place = body.RandomPositionWithinFakeCircles;
            game.particles["creatureIsStunnedParticles"].Emit(1, place);
            game.particles["creatureIsStunnedParticles_purpleNew"].Emit(1, place);
            particleTimer_purple.SetNewDuration(PurpleInterval);
        }

        if (particleTimer_green.IsDone)
        {
            game.particles["creatureIsStunnedParticles_green"].Emit(1, body.RandomPositionWithinFakeCircles);
            particleTimer_green.SetNewDuration(GreenInterval);
        }
    }

    /// <summary>Several stuns at once are told as one, and end with the last.</summary>
    public override void Late()
    {
        if (Clock.Scale <= 0f || !needToShowFloatingText)
            return;
        // Lowered before the creature is checked, so one that is dead or has no body gets no
        // second try.
        needToShowFloatingText = false;
        if (creature is not { IsAlive: true, body: { } body })
            return;
        // Of two stuns in one frame, the first finds no id and shows the text; the second finds
        // the first one's id and only adds its own.
        if (!creature.creatureStateIDs.Contains(id))
        {
            game.floatingTextFactory.CreateFloatingText(body.ExclamationPointPosition, db.floatingTextProfile_stunned, GetString("COMMON_Stunned_Exclaim"));
            body.ShowAsStunned();
        }

        creature.creatureStateIDs.Add(id);
    }

    public override void OnReturnedToPool()
    {
        needToShowFloatingText = false;
        if (creature == null)
            return;
        creature.creatureStateIDs.Remove(id);
        // After two stuns the first to end leaves one id behind and stops here; the second leaves
        // none and clears the display.
        if (creature.creatureStateIDs.Contains(id))
            return;
        creature.body?.StopShowingAsStunned();
        if (creature.player.Exists())
            creature.player.StunnedOverlay?.BeginHidingOverlay();
        creature.body?.neckRotator?.DoRotation(NeckRotationMode.ReturningToNormalPostStun, NeckRotator.FlinchNeckReturnDuration);
    }
}
