/*
 * Works out where the body is, what is below its feet and whether a closed special door shuts it
 * in. Positions come from the collider's bounds or from points placed on the body; the checks for
 * ground and creatures start from GroundedCheckPoint and ask the block map or the physics at a
 * single point. Nearly everything is computed anew at each call. The puddle is the exception: it
 * is looked up once and kept until its flag is cleared.
 */
namespace Cindervale;

// Where it is, on what it stands, and what is around it.
public sealed partial class CreatureBody
{
    private const float InFrontOfEverything = 10f;

    public Vector2 ColliderBottomWorldPosition
    {
        get
        {
            var bounds = ColliderBounds;
            return new Vector2(bounds.Centre.X, bounds.Min.Y);
        }
    }

    public Vector2 BottomPointPosition => ColliderBottomWorldPosition;

    /// <summary>
    /// X is the middle of the collider and only Y comes from the placed point, so the check stays
    /// below the middle wherever that point sits sideways.
    /// </summary>
    public Vector2 GroundedCheckPoint => ColliderBounds.Centre with { Y = groundedCheckPoint.Position.Y };
    public Vector2 PositionForStandingOnCreatureCheck => GroundedCheckPoint - new Vector2(0f, 0.1f);

    /// <summary>While it is switched off, its shape no longer follows it.</summary>
    public Vector2 CenterPointPosition => Object.ActiveInTree ? ColliderBounds.Centre : centerPoint.Position;

    /// <summary>
    /// Snapping moves the shared point itself, so whatever reads centerPoint afterwards, such as
    /// GenericPointInFrontOfBody, starts from the new place. While the object is inactive the point
    /// is handed over unmoved.
    /// </summary>
    public SceneObject GetCenterPoint(bool snapToCenterBounds)
    {
        if (snapToCenterBounds && Object.ActiveInTree)
            centerPoint.Position3 = new Vector3(CenterPointPosition, 0f);
        return centerPoint;
    }

    /// <summary>The tip of a swelling head leans to the side.</summary>
    public Vector2 ExclamationPointPosition =>
        IsDoingBloatSequence ? new Vector2(bloatModule!.tuftPoint.Position.X, exclamationPoint.Position.Y) : exclamationPoint.Position;

    public float EliteHealthbarTargetWorldPositionX =>
        IsDoingBloatSequence ? bloatModule!.tuftPoint.Position.X : (eliteHealthbarTargetPoint ?? exclamationPoint).Position.X;

    /// <summary>
    /// Only the distance between the two points counts, not its direction: a label point 0.3 aside
    /// and 0.4 up puts the label 0.5 straight above the centre.
    /// </summary>
    public Vector2 NameLabelWorldPosition =>
        CenterPointPosition + new Vector2(0f, Vector2.Distance(centerPoint.Position, nameLabelPoint.Position));

    /// <summary>
    /// Offsets are given as if it faced east; facing west, (2, 1) becomes (-2, 1).
    /// </summary>
    public Vector2 GetWorldPositionInFrontOfBody(Vector2 offset) => Object.Position + (IsFacingEast ? offset : offset with { X = -offset.X });

    public Vector2 GenericPointInFrontOfBody => centerPoint.Position + new Vector2(IsFacingEast ? InFrontOfEverything : -InFrontOfEverything, 0f);

    /// <summary>Somewhere on the body, for particles.</summary>
    public Vector2 RandomPositionWithinFakeCircles
    {
        get
        {
            // Without circles the result is the world's origin, not a place on the body.
            if (fakeCirclesForGlobalParticles.Length == 0)
                return Vector2.Zero;
            var circle = fakeCirclesForGlobalParticles[game.seedFactory_generic.GetRandomInt(0, fakeCirclesForGlobalParticles.Length)];
            var thing = circle.Object;
            // A mirrored body may have a negative X scale: a radius of 0.5 at scale -2 counts as
            // 1.
            return thing.ToWorld(circle.Offset) + game.seedFactory_generic.GetRandomPointInsideCircle() * circle.Radius * MathF.Abs(thing.WorldScale.X);
        }
    }

    #region On what it stands

    /// <summary>
    /// As of this frame's step; between the late steps and the next frame it is false. Whoever needs to know at any time asks <see cref="IsGrounded"/>.
    /// </summary>
    [Own] public bool isGrounded;

    [Own] public bool wasGroundedPreviousFrame;

    private const float AboutToLand = 0.8f;

    /// <summary>
    /// While it spins it counts as in the air, even with a block at the point.
    /// </summary>
    public bool IsGrounded => !spinner.IsSpinning && game.HasBlockOnPoint(GroundedCheckPoint);

    /// <summary>
    /// Only while falling. A check point at height 3 looks at 2.2, but behind a raised shield it
    /// looks no further down than IsGrounded does.
    /// </summary>
    public bool IsAboutToBeGrounded => thisRigidbody.Velocity.Y < 0f && !spinner.IsSpinning &&
        game.HasBlockOnPoint(GroundedCheckPoint - new Vector2(0f, creature.ShieldIsRaised ? 0f : AboutToLand));

    /// <summary>
    /// Set even if no puddle was found, so that a miss isn't looked up again either. Until it is
    /// cleared, moving doesn't change the answer.
    /// </summary>
    private bool checkedForStandingOnPuddleThisFrame;
    private Collider? puddleBeingStoodOn;

    public bool IsStandingOnPuddle
    {
        get
        {
            if (!checkedForStandingOnPuddleThisFrame)
            {
                checkedForStandingOnPuddleThisFrame = true;
                puddleBeingStoodOn = Physics.AtPoint(ColliderBottomWorldPosition, Layer.Puddle_Bitmask).First;
            }

            return puddleBeingStoodOn.Exists();
        }
    }

    public bool IsStandingOnEnemy
    {
        get
        {
            var opposing = CreatureStruct.factionID.Opposing();
            foreach (var collider in Physics.AtPoint(PositionForStandingOnCreatureCheck, Layer.Creature_Bitmask))
            {
                if (collider.Creature?.creatureStruct is { } other && other.factionID == opposing)
                    return true;
            }

            return false;
        }
    }

    public bool IsStandingOnCreature
    {
        get
        {
            foreach (var collider in Physics.AtPoint(PositionForStandingOnCreatureCheck, Layer.Creature_Bitmask))
            {
                // The point may lie within its own shape, which must not count as a footing.
                if (collider.Owner is CreatureCollider shape && shape.creatureBody != this)
                    return true;
            }

            return false;
        }
    }

    public bool IsStandingOnSomethingSolid => IsGrounded || IsStandingOnCreature;

    /// <summary>The nearest special door to the west is closed.</summary>
    public bool IsInsideLockedArea
    {
        get
        {
            const float Reach = 2f;

            var centre = CenterPointPosition;
            foreach (var hit in Physics.LineCast(centre, centre.PlusX(-Reach), Layer.Block_Bitmask))
            {
                // The first special door among the hits decides, so they have to come nearest
                // first; an open one ends the search with false. Walls and other doors are passed
                // over.
                if (hit.Collider.Owner is DungeonRoomObject_Door { doorStruct.IsSpecialDoor: true } door)
                    return door.IsClosed;
            }

            return false;
        }
    }

    #endregion
}
