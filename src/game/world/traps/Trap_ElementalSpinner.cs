/*
 * Turns the arm each frame and sweeps a circle along the way of each ball, so that nobody slips
 * through between two frames. The balls must be built before the struct's angle is applied, and
 * positionsLastFrame must follow each change of angle, or the next sweep starts at the wrong
 * place. Touch then decides what a hit does: nothing, a blow on a shield, or damage with the
 * debuff of its element.
 */
namespace Cindervale;

/// <summary>An arm of burning, stunning or poisonous balls that turns about a pivot.</summary>
public sealed class Trap_ElementalSpinner : Trap
{
    private const int totalBalls = 7; // with the hub
    private const float Radius = 0.24f;
    private const float Step = Radius * 2f;
    private const float HubScale = 0.6f;

    public SceneObject spinnerContainer = null!;

    /// <summary>From the innermost on.</summary>
    public SceneObject[] balls = [];

    /// <summary>
    /// In the world, with the same index as balls; the hub has no entry and hurts nobody.
    /// </summary>
    private readonly Vector2[] positionsLastFrame = new Vector2[totalBalls - 1];

    public override float CurrentZRotation => spinnerContainer.LocalAngle;

    protected override void BuildMovingParts()
    {
        visibilitySprite = containerToRotate.AddPicture("prop/trap_spinner_base", Vector2.Zero, SortingLayers.SpinnerBase);
        spinnerContainer = new SceneObject("Arm", containerToRotate);
        balls = new SceneObject[totalBalls - 1];
        // From 1, as 0 is the hub. The balls lie 0.48 apart, from 0.72 to 3.12 units from the
        // pivot.
        for (int i = 1; i < totalBalls; i++)
        {
            // From the hub outward, they grow.
            var ball = balls[i - 1] = new SceneObject("Ball", spinnerContainer) { LocalPosition = new Vector2(0f, Radius + Step * i) };
            // From about 0.64 for the innermost, (2 / 7) * 0.5 + 0.5, to 1 for the last.
            ball.LocalScale = new Vector2(MathF.Min((i + 1f) / totalBalls, 1f) * 0.5f + 0.5f);
            var glow = ball.AddPicture("fx/glow", Vector2.Zero, SortingLayers.SpinnerBase, 1);
            (glow.Blend, glow.Tint) = (Blend.Additive, profile.elementID.LightColor.WithAlpha(0.45f));
            ball.AddPicture("prop/" + profile.picture, Vector2.Zero, SortingLayers.SpinnerBase, 3);
        }
        // Mounted beside the arm, not on it, so it doesn't turn.
        containerToRotate.AddPicture("prop/" + profile.picture, Vector2.Zero, SortingLayers.SpinnerBase, 2).Object.LocalScale = new Vector2(HubScale);
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        base.OnInstantiatedAfterReceivingStructValues();
        spinnerContainer.LocalAngle = trapStruct!.spinningTrapZRotation;
        // Only now are pivot and angle set; without this, the first sweep would come from the
        // world's origin.
        SetLastFramePositionsAsCurrentPosition();
    }

    /// <summary>The pivot sits on the face of its block, or free in the air.</summary>
    public override void SetRuntimeVars(TrapPositionID newPositionID)
    {
        // For a spinner's place the base finds no way into the room and leaves the pivot at zero,
        // unturned and unmirrored; only the position is replaced.
        base.SetRuntimeVars(newPositionID);
        containerToRotate.LocalPosition = newPositionID switch
        {
            TrapPositionID.SpinnerTrap_Top => new Vector2(0f, 1f),
            TrapPositionID.SpinnerTrap_Right => new Vector2(1f, 0f),
            TrapPositionID.SpinnerTrap_Bottom => new Vector2(0f, -1f),
            TrapPositionID.SpinnerTrap_Left => new Vector2(-1f, 0f),
            _ => Vector2.Zero,
        };
    }

    protected override void SetLastFramePositionsAsCurrentPosition()
    {
        for (int i = 0; i < balls.Length; i++)
            positionsLastFrame[i] = balls[i].Position;
    }

    protected override void OnTrapUpdate()
    {
        // It turns unseen, too; only the hits wait until it is visible.
        spinnerContainer.LocalAngle += profile.rotationSpeed * Clock.Delta;
        if (visibilitySprite.IsVisible && game.CanPlayMinorSoundEffects && !game.dungeonRoomTransitioner.IsLoadingOrRevealingRoom)
        {
            // All balls sweep with this radius, so the outer ones hit more narrowly than their
            // scale suggests.
            float radius = Radius * balls[0].WorldScale.X; // of the innermost
            for (int i = 0; i < balls.Length; i++)
            {
                foreach (var hit in Physics.CircleCast(positionsLastFrame[i], balls[i].Position, radius, Layer.CreaturesAndShields))
                    Touch(hit, balls[i].Position);
            }
        }

        // Even when nothing was swept: otherwise the first sweep after a pause would cut across
        // all that was skipped.
        SetLastFramePositionsAsCurrentPosition();
    }

    private void Touch(in Hit hit, Vector2 ball)
    {
        if (hit.Collider.Body?.Object.Get<CreatureBody>() is not { } body || !body.Exists() || !body.creature.IsAlive)
            return;
        var creature = body.creature;
        var record = creature.creatureStruct;
        // The timer belongs to the creature, so all balls of all spinners share it.
        if (!record.elementalSpinnerTrapCooldownTimer.IsDone)
            return;
        // Before the shield is asked: a blocked touch uses up the pause as well, and a shield
        // isn't struck again each frame.
        record.elementalSpinnerTrapCooldownTimer.SetNewDuration(FloatConsts.ElementalSpinnerTrapCooldownDuration);
        var blob = NewDamageBlob();
        // Either the circle met the shield itself, or the body is covered on the side where the
        // ball is.
        if (hit.Collider.Object.Layer == Layer.Shield || creature.CanBlockDamageFromXPosition(ball.X))
        {
            creature.CurrentShield?.OnBlockedDamage(blob.amount);
            return;
        }

        if (!creature.CanReceiveDamageFromTrap(this))
            return;
        // Fire adds no debuff. Poison is reckoned from the amount of the blob, which must exist by
        // then.
        if (id == DungeonRoomObjectID.Trap_ElementalSpinner_Arcane)
            blob.ImportDamageProfile(DamageProfile_Debuff.Stun);
        else if (id == DungeonRoomObjectID.Trap_ElementalSpinner_Poison)
            blob.ImportDamageProfile(DamageProfile_Debuff.CreateDamageProfileForPoison(blob.amount));
        Hurt(creature, blob, hit.Point, hit.Point, FactionID.Dark);
    }
}
