#pragma warning disable IDE0060 // Most objects do nothing at most moments.

namespace Cindervale;

/// <summary>
/// A thing that stands in the live room: the visible side of a <see cref="DungeonRoomObjectStruct"/>, which outlives it. The registry holds one template for
/// each kind. Its object lies in the middle of its cell; the floor is one unit lower.
/// </summary>
public partial class DungeonRoomObject : InteractableObject
{
    public DungeonRoomObjectID id;

    /// <summary>The cell in which it stands is open even if the record of the room does not say so.</summary>
    public bool addToFinalWallVectors;

    [Own] public DungeonRoom room = null!;
    [Own] public DungeonRoomObjectStruct? objectStruct;
    [Own] public Vector2 spawnVector; // in cells

    /// <summary>The part that moves, with what sticks to it; null if there is none.</summary>
    public virtual SceneObject? ChildObject => null;

    /// <summary>Cells beside its own that must be open.</summary>
    public virtual ReadOnlySpan<Vector2> ExtraWallVectors => [];

    // Where it can stand: on a block, or with one at its side.
    public virtual bool MustBeGrounded => false;
    public virtual bool MustHaveBlockOnEastSide => false;
    public virtual bool MustHaveBlockOnWestSide => false;

    /// <summary>Where whoever comes into the room through it stands.</summary>
    public virtual Vector2 WorldPositionForPlayerSpawning => Object.Position;

    /// <summary>As a copy that still sleeps and knows nothing of its record.</summary>
    public virtual void OnInstantiated(DungeonRoom dungeonRoom) { }

    public virtual void OnInstantiatedAfterReceivingStructValues() { }

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (objectStruct is { } record && !record.IsLeftToTheServer(creature))
            record.BeUsedAndShowIt(creature.creatureStruct);
    }

    /// <summary>Its record has changed, because somebody used it: time to show that.</summary>
    public virtual void OnUsed(CreatureStruct hero) { }

    /// <summary>Turns away from a wall behind it.</summary>
    public virtual void FaceEastIfNeeded() { }

    /// <summary>While its template is made, after its pictures: whoever stands before any part of it can use it.</summary>
    /// <param name="thing">Will carry it.</param>
    /// <param name="tooltipHeight">Of the prompt, above the middle of a hero.</param>
    protected Interactable AddReach(SceneObject thing, float tooltipHeight = 1.6f)
    {
        const float Height = 2.3f, LeastWidth = 2.6f, Elbows = 0.5f; // units
        float width = LeastWidth;
        foreach (var part in thing.Children)
            width = MathF.Max(width, (part.Get<Sprite>()?.Picture?.WorldSize.X ?? 0f) + Elbows);
        var reach = new SceneObject("Interactable", thing) { Layer = Layer.Interactable, LocalPosition = new Vector2(0f, -0.1f) };
        reach.Add(new BoxCollider { Size = new Vector2(width, Height), IsTrigger = true });
        return reach.Add(new Interactable { interactableObject = this, tooltipHeight = tooltipHeight });
    }
}

public partial class DungeonRoomObjectStruct
{
    /// <summary>What stands in the scene for it, while its room is built.</summary>
    [NotSaved] public DungeonRoomObject? roomObject;

    public void ApplyValuesToDungeonRoomObject(DungeonRoomObject newRoomObject)
    {
        roomObject = newRoomObject;
        newRoomObject.objectStruct = this;
        newRoomObject.spawnVector = spawnVector;
        if (tagID != TagID.Null)
            newRoomObject.Object.Tag = tagID.ToString();
    }
}
