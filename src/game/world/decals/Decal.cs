namespace Cindervale;

/// <summary>A flat mark on a wall, a floor or a door. It stays with its room until there are too many in sight.</summary>
public sealed class Decal : CinderBehaviour
{
    private const float fadeDuration = 6f; // seconds
    private const int MaximumOverlappingPuddles = 4;
    private const float PuddleRadius = 0.45f;
    private const int BeforeTorchLight = 15;
    private const float Dullness = 0.5f; // fresh paint would hide whoever bleeds before it

    private DecalGroup decalGroup = null!;
    private Sprite sprite = null!;
    private CircleCollider? puddle;
    private readonly Timer timer = new();

    public DecalID id { get; private set; }

    internal bool IsVisible => sprite.IsVisible;
    internal bool IsPuddle => decalGroup.isPuddle;

    /// <summary>What it moves with.</summary>
    public DungeonRoomObject? ParentDungeonRoomObject { get; private set; }

    public Decal() => Enabled = false;

    internal static Decal Make(bool isPuddle)
    {
        var thing = new SceneObject("Decal", game.decalPoolContainer, active: false) { Layer = Layer.Puddle };
        var decal = new Decal { sprite = thing.Add(new Sprite()) };
        if (isPuddle)
            decal.puddle = thing.Add(new CircleCollider { Radius = PuddleRadius, IsTrigger = true });
        return thing.Add(decal);
    }

    internal void Appear(DecalGroup group, DecalID decalID, Picture picture, Vector2 position, float zRotation, float xScale)
    {
        (decalGroup, id, sprite.Picture) = (group, decalID, picture);
        Object.SetParent(game.dungeonRoom.Object, keepWorldPlacement: false);
        Object.SetLocalPlacement(position, zRotation, new Vector2(xScale, 1f));
        sprite.Tint = new Color(Dullness, Dullness, Dullness);
        // Before the light of torches: blood that glows would look like one more thing that burns.
        (sprite.SortingLayer, sprite.SortingOrder) = decalGroup.isPuddle ? (SortingLayers.PuddleBehindBlock, 0) : (SortingLayers.BlockFade, BeforeTorchLight);
        sprite.OnlyOn = null;
        if (puddle != null)
            puddle.Enabled = true;
        Object.Active = true;
        game.dungeonRoom.instantiatedDecals.Add(this);
    }

    /// <summary>It sticks to a door, say, and rises with it.</summary>
    public void ParentOntoDungeonRoomObject(DungeonRoomObject roomObject)
    {
        if (!roomObject.Exists() || roomObject.ChildObject is not { } child)
            return;
        ParentDungeonRoomObject = roomObject;
        Object.SetParent(child);
        (sprite.SortingLayer, sprite.SortingOrder) = (SortingLayers.Door, 1);
        if (puddle == null)
            return;
        puddle.Enabled = false;
        // On the slab and behind its frame, and only as far as the slab goes: nothing hangs in the air when it has risen.
        (sprite.SortingOrder, sprite.OnlyOn) = (0, (roomObject as DungeonRoomObject_Door)?.mainSpriteRenderer);
    }

    /// <summary>
    /// A drop more on the floor, where there aren't enough yet. What reaches under a door is seen on it, too, and what touches nothing else rises with it.
    /// </summary>
    public static void CreatePuddleAtPositionIfNeeded(DecalGroup group, Vector2 position)
    {
        if (group.IsBloody && !app.options.blood.IsEnabled || Physics.AtPoint(position, Layer.Puddle_Bitmask).Count >= MaximumOverlappingPuddles ||
            group.CreateDecal(position, out _) is not { } decal)
        {
            return;
        }

        DungeonRoomObject_Door? door = null;
        bool touchesRock = false;
        foreach (var block in Physics.InCircle(position, PuddleRadius, Layer.Block_Bitmask))
        {
            if (block.Owner is DungeonRoomObject_Door found)
                door = found;
            else
                touchesRock = true;
        }

        if (door != null)
            (touchesRock ? group.CreateDecal(decal.id, position, decal.Object.Angle, 1f, out _) : decal)?.ParentOntoDungeonRoomObject(door);
    }

    #region In sight, and gone

    public override void OnBecameVisible() => game.decalFader.OnBecameVisible(this);
    public override void OnBecameInvisible() => game.decalFader.OnBecameInvisible(this);

    internal void BeginFadingOut()
    {
        timer.SetNewDuration(fadeDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        sprite.Tint = sprite.Tint.WithAlpha(timer.PercentageRemaining);
        if (!timer.IsDone)
            return;
        game.dungeonRoom.instantiatedDecals.Remove(this);
        ReturnToGroup();
    }

    public void ReturnToGroup()
    {
        Enabled = false;
        ParentDungeonRoomObject = null;
        Object.Active = false;
        Object.SetParent(game.decalPoolContainer, keepWorldPlacement: false);
        game.IdleDecals(decalGroup.isPuddle).Return(this);
    }

    #endregion

    public DecalStruct NewDecalStruct() => new()
    {
        id = id,
        position = Object.Position,
        zRotation = Object.Angle,
        xScale = Object.LocalScale.X,
        parentDungeonRoomObjectNetID = ParentDungeonRoomObject.Exists() ? ParentDungeonRoomObject.objectStruct?.netID ?? NetID.zero : NetID.zero,
    };
}

public sealed partial class Game
{
    private readonly FreeList<Decal> idleDecals = new(), idlePuddles = new();

    /// <summary>Of all groups: the player limits how many are in sight together, so whichever has faded is the next one, of whatever kind.</summary>
    internal FreeList<Decal> IdleDecals(bool arePuddles) => arePuddles ? idlePuddles : idleDecals;

    internal SceneObject decalPoolContainer => field ??= new SceneObject("IdleDecals", Object, active: false);
}
