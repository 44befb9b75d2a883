/*
 * Sets whoever swings the katana down beside a foe before the blow is struck, so that the blade
 * strikes from there. The swing calls OnMeleeWeaponStartedSwinging before it looks for victims;
 * LeapToFoe picks a foe and a side of him, and DoKatanaTeleport makes the move. The AI goes for
 * the nearest foe, whoever else swings it for a marked creature. The side hangs on state kept
 * between swings: a flag on the AI, or teleportWestSide here.
 */
namespace Cindervale;

/// <summary>Takes whoever swings it to one of his foes.</summary>
public sealed class Katana : MeleeWeapon
{
    /// <summary>How far it leaps, in units.</summary>
    public const float Radius = 5.5f;

    private const float PositionOffset = 0.55f; // units; half the distance at which one lands beside a foe
    private const float FlyerOffset = -0.333f; // their middle hangs higher
    private const int Sparks = 25;
    private const int TeleportSparks = 14;

    /// <summary>
    /// Side of a player's next leap at anyone but a boss: false is east, and each such leap turns
    /// it over.
    /// </summary>
    private bool teleportWestSide;

    public override bool SwingsPrimitively => true;
    protected override float UpRotation => 16.655f;
    protected override float DownRotation => -81.826f;
    public override bool StandingOnEnemyIsConsideredInRangeForAttacking => true;

    public override void OnMeleeWeaponStartedSwinging()
    {
        // The leap reads the AI's flag before it is turned over, so the new value counts for the
        // next swing.
        LeapToFoe();
        if (creature is { ai: { Enabled: true } ai })
            ai.teleportBehindPlayerWithKatana = !ai.teleportBehindPlayerWithKatana;
    }

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder)
    {
        // Comes after the turn-over of the same swing, so after a blocked blow the next leap lands
        // before the foe's face.
        if (creature is { ai: { Enabled: true } ai })
            ai.teleportBehindPlayerWithKatana = false;
        base.OnHitShield(hitPoint, shieldHolder);
    }

    private void LeapToFoe()
    {
        if (creature is not { } wielder || CreatureBody is not { } body)
            return;
        var from = body.BottomPointPosition;
        bool isLedByAI = wielder.ai.Enabled;
        if ((isLedByAI ? FindNearest(wielder, body) : FindMarked()) is not { body: { } targetBody } target)
            return;
        var point = target.IsBoss ? targetBody.CenterPointPosition : targetBody.BottomPointPosition;
        if (target.IsZavivu)
            point.Y += FlyerOffset;
        float offset;
        if (isLedByAI)
        {
            // True lands at the foe's back, false before his face. If he faces west and the flag
            // is true, the two are equal and the offset is 0.55: he lands 1.1 units to the east,
            // behind him.
            offset = targetBody.IsFacingWest != wielder.ai.teleportBehindPlayerWithKatana ? -PositionOffset : PositionOffset;
        }
        else if (wielder.player.Exists() && !target.IsBoss)
        {
            offset = teleportWestSide ? -PositionOffset : PositionOffset;
            teleportWestSide = !teleportWestSide;
        }
        else
        {
            // He stays on the side from which he comes.
            offset = from.X < point.X ? -PositionOffset : PositionOffset;
        }

        DoKatanaTeleport(wielder, point.PlusX(2f * offset), point.X); // if that is in rock, he is back at once
    }

    private static Creature? FindNearest(Creature wielder, CreatureBody body)
    {
        Creature? nearest = null;
        float smallest = float.PositiveInfinity;
        var centre = body.CenterPointPosition;
        var opposing = wielder.OpposingFaction;
        foreach (var collider in Physics.InCircle(centre, Katana.Radius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is not { creatureStruct: { IsAlive: true, isGuardingKitten: false } record, body: { } otherBody } other || other == wielder ||
                record.factionID != opposing?.id || record.tagID == TagID.LockedAreaKitten)
            {
                continue;
            }

            // Squares are enough to compare, and of two equally near the first one found stays.
            float distance = Vector2.DistanceSquared(centre, otherBody.CenterPointPosition);
            if (distance < smallest)
                (nearest, smallest) = (other, distance);
        }

        return nearest;
    }

    private Creature? FindMarked()
    {
        if (hunterMarkAoeModule is not { markedCreatures_currentFrame: { Count: > 0 } marked })
            return null;
        var target = marked[game.seedFactory_generic.GetRandomInt(0, marked.Count)];
        // There is one draw: if the drawn one is gone, this swing has no leap.
        return target.Exists() && target.body.Exists() ? target : null;
    }

    /// <param name="creature">Who leaps.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="facePositionX">Where he looks then.</param>
    public static void DoKatanaTeleport(Creature creature, Vector2 to, float facePositionX)
    {
        if (creature.body is not { } body || !body.Exists())
            return;
        // The others are told only the side to which he looks: true is east.
        if (creature.IsControlledByDevice)
            Others.Hear(Network.message_makeCreatureDoKatanaTeleport, new(creature.NetID, to, to.X < facePositionX));
        if (creature.CurrentWeapon is MeleeWeapon blade)
            blade.trail.Clear();
        if (creature.BelongsToAPlayer)
            body.spinner.Spin();
        game.particles["katanaTeleport"].Emit(TeleportSparks, body.CenterPointPosition);
        game.particles["meleeWeaponHitBlockParticles"].Emit(Sparks, body.CenterPointPosition);
        // Kept before the move, because the trail needs both ends; the particles likewise burst
        // once at the old place and once at the new.
        var from = body.Object.Position;
        body.Object.Position = to;
        body.FacePositionXImmediately(facePositionX);
        // Otherwise he would bring his run or fall along.
        body.thisRigidbody.Velocity = Vector2.Zero;
        game.particles["katanaTeleport"].Emit(TeleportSparks, body.CenterPointPosition);
        TeleportTrail.Show(body, from);
        body.katana_teleportedThisFrame = true;
        body.katana_facePositionX = facePositionX;
    }
}
