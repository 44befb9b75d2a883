/*
 * Places a boomerang on a curved leg between an origin and a target, working out each position
 * afresh from the time flown instead of adding up steps. CreateBoomerangTrack lays a leg and
 * OnUpdate_BoomerangTrack moves it along. AboutFaceToOwner turns it home through
 * SetNewTargetCreature, which starts a new leg from wherever the boomerang is. Elapsed time and
 * direction live in the projectile's record, so without one nothing moves.
 */
namespace Cindervale;

/// <summary>The way of a boomerang: out over the top, back below.</summary>
public sealed class BoomerangTrack : CinderClass
{
    private const float MovementSpeed = 12.5f; // units a second along the way
    private const float ArcHeight = 0.5f; // units

    private readonly Projectile_Boomerang boomerang;
    private Vector2 targetPosition;
    private Vector2 origin; // of this leg
    private bool isLaid; // false between two flights

    /// <summary>Whom it flies to; null for a place.</summary>
    public SceneObject? targetTransform;

    internal BoomerangTrack(Projectile_Boomerang boomerang) => this.boomerang = boomerang;

    private Vector2 TargetPosition => targetTransform.Exists() ? targetTransform.Position : targetPosition;

    public static void CreateBoomerangTrack(Vector2 legOrigin, SceneObject? targetTransform, Vector2 targetPosition, Projectile projectile)
    {
        if (projectile is not Projectile_Boomerang boomerang)
            return;
        var track = boomerang.boomerangTrack;
        (track.isLaid, track.origin, track.targetTransform, track.targetPosition) = (true, legOrigin, targetTransform, targetPosition);
        track.OnUpdate_BoomerangTrack();
    }

    internal void End() => (isLaid, targetTransform) = (false, null);

    public void OnUpdate_BoomerangTrack()
    {
        if (!isLaid || boomerang.ProjectileStruct is not { } record)
            return;
        var way = TargetPosition - origin;
        float length = way.Length();
        var ahead = length > 1e-5f ? way / length : Vector2.UnitX;
        float travelled =
            record.boomerang_timeElapsed * MovementSpeed * record.speed switch { ProjectileSpeed.Slow => 0.5f, ProjectileSpeed.Fast => 1.5f, _ => 1f };
        var point = origin + ahead * travelled;
        // Rock or a trap stops it only on the way out and before its first hit. The shortened
        // distance also feeds the arc below, so height and place still agree.
        if (!record.IsReturningToOwner && boomerang.hitCreatureNetIDs.Count == 0 &&
            Physics.LineCast(boomerang.Object.Position, point, Layer.BlocksOrTraps).First is { } wall)
        {
            point = wall.Point;
            travelled = Vector2.Distance(origin, point);
        }

        // Only the arc is capped here, so past the target the boomerang flies straight on. At 5
        // units and normal speed, 0.2 seconds give 2.5 units, progress 0.5 and the full 0.5 units
        // aside.
        float progress = length > 1e-5f ? MathF.Min(travelled / length, 1f) : 0f;
        float aside = ArcHeight * MathF.Sin(progress * MathF.PI);
        // The sideways vector points up when flying right and down when flying left. Flipping it
        // for outward legs to the left and homeward legs to the right keeps the way home below.
        if (way.X < 0f != record.IsReturningToOwner)
            aside = -aside;
        boomerang.Object.Position = point + new Vector2(-ahead.Y, ahead.X) * aside;
        record.boomerang_timeElapsed += Clock.Delta;
    }

    public void AboutFaceToOwner(out bool aboutFaced)
    {
        aboutFaced = false;
        if (boomerang.ProjectileStruct is { } record)
        {
            /// <summary>
            /// A second call on the way home leaves aboutFaced false and only aims at the owner
            /// again.
            /// </summary>
            if (!record.IsReturningToOwner)
            {
                record.boomerang_projectileState = BoomerangProjectileState.ReturningToOwner;
                record.boomerang_aboutFacePositionX = boomerang.Object.Position.X;
                aboutFaced = true;
            }

            if (boomerang.Owner is { body: { } body } owner && body.Exists())
            {
                SetNewTargetCreature(owner, sendToServerIfNeeded: false);
                return;
            }
        }

        boomerang.ReturnToPool();
    }

    /// <summary>From here on it flies to somebody else.</summary>
    public void SetNewTargetCreature(Creature creature, bool sendToServerIfNeeded)
    {
        targetTransform = creature.body!.centerPoint;
        origin = boomerang.Object.Position;
        if (boomerang.ProjectileStruct is { } record)
        {
            record.boomerang_spawnPosition = origin;
            /// <summary>
            /// Time must restart together with the origin, or the new leg would begin as far along
            /// as the old one had got.
            /// </summary>
            record.boomerang_timeElapsed = 0f;
            record.boomerang_targetCreatureNetID = creature.NetID;
            if (sendToServerIfNeeded && Others.Listen)
            {
                Log.Info($"BoomerangTrack.SetNewTargetCreature: Sending {record.parentCreatureNetID}, {creature.NetID}");
                Others.Hear(Network.message_setNextBoomerangTarget, new(record.parentCreatureNetID, creature.NetID));
            }
        }

        OnUpdate_BoomerangTrack();
    }
}
