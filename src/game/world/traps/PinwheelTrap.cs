/*
 * Moves a spinning blade between two points and cuts what it touches. The trap's record holds both
 * ends, the direction and the timer; Frame derives the position from them, swaps the direction
 * when the timer is done, and cuts while the blade is visible and enemies may move.
 * BuildMovingParts makes the blade for the template, and OnInstantiatedAfterReceivingStructValues
 * lays the rail, which needs the record to be there already.
 */
namespace Cindervale;

/// <summary>A blade that runs to and fro on a rail across the room.</summary>
public sealed class PinwheelTrap : Trap
{
    private const float ShiftSoundHalfLength = 1.25f; // seconds before it turns back
    private const float RadiusOfBlade = 0.78f;
    private const int Sparks = 15;
    private const float RailPiece = 2f; // units

    private static readonly Vector2 knockback = new(1.75f, 2f);
    private static readonly SoundEffectProfile shift = new("pinwheel_shift");
    private static readonly SoundEffectProfile hit = new("pinwheel_hit");

    public Sprite mainSprite = null!;
    public CircleCollider circleCollider = null!;

    /// <summary>
    /// Keeps the sound to one for each run; cleared when the blade turns back.
    /// </summary>
    private bool hasPlayedShiftSoundThisLerp;

    protected override void BuildMovingParts()
    {
        visibilitySprite = mainSprite = containerToRotate.AddPicture("prop/trap_pinwheel", Vector2.Zero, SortingLayers.SpinnerBase, 2);
        circleCollider = new SceneObject("Blade", containerToRotate).Add(new CircleCollider { Radius = RadiusOfBlade, IsTrigger = true, Owner = this });
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        base.OnInstantiatedAfterReceivingStructValues();
        LayRail();
        // Puts the blade where the record's timer says before the first Frame.
        Move();
    }

    /// <summary>On the wall behind it, so that one sees where it will come.</summary>
    private void LayRail()
    {
        var (from, to) = (trapStruct!.worldPositionA, trapStruct.worldPositionB);
        float length = Vector2.Distance(from, to);
        if (length < 0.1f)
            return;
        var rail = new SceneObject("Rail", Object.Parent) { Position = from, Angle = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180f / MathF.PI };
        // Hung on the trap and not on containerToRotate, or the rail would travel and spin with
        // the blade.
        rail.SetParent(Object);
        // Whole pieces are stretched to fill the length exactly: 7 units give 3.5, rounded to 4
        // pieces of 1.75 units, each scaled to 0.875. Max keeps one piece for rails so short that
        // rounding gives 0.
        int pieces = Math.Max(1, (int)MathF.Round(length / RailPiece));
        for (int i = 0; i < pieces; i++)
        {
            rail.AddPicture("prop/trap_pinwheel_rail", new Vector2(i * length / pieces, 0f), SortingLayers.RoomBack, -1).Object.LocalScale = new Vector2(
                length / pieces / RailPiece, 1f);
        }

        rail.AddPicture("prop/trap_pinwheel_rail_end", Vector2.Zero, SortingLayers.RoomBack).Object.LocalScale = new Vector2(-1f, 1f);
        rail.AddPicture("prop/trap_pinwheel_rail_end", new Vector2(length, 0f), SortingLayers.RoomBack);
    }

    public override void SetRuntimeVars(TrapPositionID newPositionID) { } // it only hangs on its rail

    public override void Frame()
    {
        if (Clock.Scale <= 0f || trapStruct is not { } record)
            return;
        bool isVisible = mainSprite.IsVisible;
        float left = record.timer.SecondsRemaining;
        // A blade that comes into sight during the last 1.25 seconds still sounds, only later.
        if (isVisible && !hasPlayedShiftSoundThisLerp && left is > 0f and <= ShiftSoundHalfLength)
        {
            shift.PlaySoundEffect();
            hasPlayedShiftSoundThisLerp = true;
        }

        // Moves before the swap, so the blade reaches its end. Afterwards the ends are exchanged
        // and the timer starts anew, which gives the same point: the end of A to B is the start of
        // B to A.
        Move();
        if (record.timer.IsDone)
        {
            record.lerpPhase = record.lerpPhase == LerpPhase.AToB ? LerpPhase.BToA : LerpPhase.AToB;
            record.timer.SetNewDuration(record.lerpDuration);
            hasPlayedShiftSoundThisLerp = false;
        }

        // Out of sight the blade keeps travelling and turning back, but neither spins nor cuts.
        if (!isVisible)
            return;
        containerToRotate.LocalAngle += profile.rotationSpeed * Clock.Delta;
        if (game.dungeonRoomTransitioner.EnemiesCanMove)
            Cut();
    }

    private void Move()
    {
        var record = trapStruct!;
        var (from, to) = record.lerpPhase == LerpPhase.AToB ? (record.worldPositionA, record.worldPositionB) : (record.worldPositionB, record.worldPositionA);
        // With A at x = 2, B at x = 8 and a smoothed share of 0.25, the way back gives 8 - 6 *
        // 0.25 = 6.5.
        containerToRotate.Position = Vector2.Lerp(from, to, Math.Clamp(record.timer.PercentageDoneSmoothStep, 0f, 1f));
    }

    private void Cut()
    {
        var centre = containerToRotate.Position;
        // Asks for overlaps anew each time instead of waiting for contact events, with the same
        // radius as the collider.
        foreach (var collider in Physics.InCircle(centre, RadiusOfBlade, Layer.Projectile_Bitmask | Layer.Creature_Bitmask))
        {
            if (collider.Owner is Projectile projectile)
            {
                projectile.OnHitPinwheel(circleCollider, Vector2.Lerp(centre, projectile.Object.Position, 0.75f));
            }
            else if (collider.Creature is { } creature && creature.Exists() && creature.body.Exists() && creature.creatureStruct.CanReceivePinwheelDamage)
            {
                Cut(creature, centre);
            }
        }
    }

    /// <summary>
    /// A block is looked for first, judged by the side on which the blade stands. Otherwise sparks
    /// and sound follow only if the creature can be hurt by this trap and Hurt reports success.
    /// </summary>
    private void Cut(Creature creature, Vector2 centre)
    {
        var blob = NewDamageBlob();
        blob.ImportDamageProfile(DamageProfile.PinwheelTrap);
        if (creature.CanBlockDamageFromXPosition(centre.X))
        {
            creature.CurrentShield!.OnBlockedDamage(blob.amount);
            // This branch leaves before Hurt, so it starts the cooldown itself.
            creature.creatureStruct.pinwheelDamageCooldownTimer.SetNewDuration(FloatConsts.PinwheelDamageCooldownDuration);
            Game.Knockback(creature.body!.thisRigidbody, centre.X, knockback);
            hit.PlaySoundEffect();
            return;
        }

        var wound = Vector2.Lerp(centre, creature.body!.CenterPointPosition, 0.66f);
        if (!creature.CanReceiveDamageFromTrap(this) || !Hurt(creature, blob, centre, wound, FactionID.Neutral))
            return;
        game.particles["pinwheelDamageParticles"].Emit(Sparks, wound);
        hit.PlaySoundEffect();
    }
}
