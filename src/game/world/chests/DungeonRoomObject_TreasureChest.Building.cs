/*
 * Builds the scene objects of a chest and poses them for a given part of the opening. Build hangs
 * body, lid, light, particles, elite lock and item under one container, so that shaking or
 * mirroring it moves them together, while the circle that players interact with hangs beside it
 * and keeps still. ShowOpening turns one number into lid angle, glow, rays and item height, and
 * serves opening, closing and both resting poses. RoomObjectKind ties Build to the record that is
 * made for a cell.
 */
namespace Cindervale;

// How a chest is put together, and how it looks while it opens.
public sealed partial class DungeonRoomObject_TreasureChest
{
    /// <summary>
    /// Has to stay between 4, the order of the lid, and 10, that of the body, both given in Build.
    /// </summary>
    public const int ItemOrder = 6; // behind the front of the chest, before its lid

    private const float RimHeight = 0.55f; // units above the floor
    private const float ItemHeight_closed = 0.3f;
    private const float ItemHeight_open = 2.05f; // above the head of whoever stands before it
    private const float FloatingReach = 0.1f;
    private const float FloatingDuration = 0.8f; // seconds, up or down
    private const float OpenAngle = 62f; // degrees
    private const float OpenOvershoot = 9f;
    private const float Reach = 1.7f;
    private const float ReachHeight = 0.75f;
    private const float PromptHeight_closed = 2.35f;
    private const float PromptHeight_open = 3.05f; // above the item

    private static readonly Vector2 Floor = new(0f, -1f); // of the cell
    private static readonly Color inside = Color.Hex("#ffb040");

    private static readonly SoundEffectProfile shakeSound = new("chest_shake");
    private static readonly SoundEffectProfile openingSound = new("chest_open");
    private static readonly SoundEffectProfile itemFoundSound = new("item_found");

    public Interactable interactable = null!;
    public SceneObject containerToShake = null!;
    public SceneObject topContainer = null!; // the lid, at its hinge
    public SceneObject fakeObjectContainer = null!;
    public LocalPositionLerper_Updatable fakeObjectLevitator = null!;
    public SceneObject eliteParticleContainer = null!;
    public Sprite raritySpriteRenderer = null!;
    public Sprite glow = null!;
    public ParticleSystem idleSparkles = null!;
    public ParticleSystem rays = null!;

    public static DungeonRoomObject_TreasureChest Build(SceneObject thing)
    {
        // Begin enables the chest for a state that takes time, and Rest disables it again.
        var chest = new DungeonRoomObject_TreasureChest { Enabled = false };
        var shaken = chest.containerToShake = new SceneObject("Shaken", thing) { LocalPosition = Floor };
        var body = shaken.AddPicture("prop/chest_body", Vector2.Zero, SortingLayers.RoomFront, 10);
        // The hinge comes from the body picture: one without the socket "at-lid" throws here.
        chest.topContainer = shaken.AddPicture("prop/chest_lid", body.Picture!.Socket("at-lid")!.Value / 100f, SortingLayers.RoomFront, 4).Object;
        chest.glow = Lights.AddGlow(shaken, new Vector2(0f, RimHeight + 0.2f), 1.3f, inside.WithAlpha(0f), SortingLayers.RoomFront, 1);
        chest.raritySpriteRenderer = shaken.AddPicture("fx/ember", new Vector2(0f, 0.13f), SortingLayers.RoomFront, 11);
        chest.rays = Particles(shaken, "chestOpenRays", 2, playsAtOnce: false);
        chest.idleSparkles = Particles(shaken, "idleSparkles", 12, playsAtOnce: false);

        // Hidden until SetChestState finds the chest closed and locked by its elite.
        chest.eliteParticleContainer = new SceneObject("EliteLock", shaken, active: false);
        chest.eliteParticleContainer.AddPicture("prop/chest_lock_elite", Vector2.Zero, SortingLayers.RoomFront, 14);
        // No reference is kept and nobody calls Play on these, so they start by themselves and
        // come and go with their container.
        Particles(chest.eliteParticleContainer, "eliteDarkParticles", 15, playsAtOnce: true);

        // Two nested objects, because two things move the item: ShowOpening sets the height of the
        // outer one and the levitator shifts the inner one. On a single object each would
        // overwrite the other's LocalPosition.
        chest.fakeObjectContainer = new SceneObject("Item", shaken) { LocalPosition = new Vector2(0f, ItemHeight_closed) };
        chest.fakeObjectLevitator = new SceneObject("Floating", chest.fakeObjectContainer).Add(new LocalPositionLerper_Updatable
        {
            mode = LocalPositionLerperMode.ForChestFakeObject,
            positionB = new Vector2(0f, FloatingReach),
            duration = FloatingDuration,
            curve = Curve.Eased,
        });

        // Rest and Begin switch this object on and off, which keeps a chest in motion from being
        // used.
        var reach = new SceneObject("Interactable", thing) { Layer = Layer.Interactable, LocalPosition = Floor + new Vector2(0f, ReachHeight) };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        chest.interactable = reach.Add(new Interactable { interactableObject = chest, priority = 15 });
        return thing.Add(chest);
    }

    private static ParticleSystem Particles(SceneObject to, string recipe, int order, bool playsAtOnce) =>
        new SceneObject(recipe, to) { LocalPosition = new Vector2(0f, RimHeight) }
            .Add(new ParticleSystem
            {
                Recipe = ParticleRecipe.Get(recipe),
                PlaysAtOnce = playsAtOnce,
                SortingLayer = SortingLayers.RoomFront,
                SortingOrder = order,
            });

    /// <param name="part">0 is shut, 1 is wide open.</param>
    private void ShowOpening(float part)
    {
        // The sine adds nothing up to 0.5, its full 9 degrees at 0.75 and nothing again at 1. At
        // 0.75 the lid stands at 46.5 + 9 = 55.5 degrees; it hurries ahead in the second half and
        // still ends at 62.
        topContainer.LocalAngle = OpenAngle * part + OpenOvershoot * MathF.Sin(MathF.PI * Math.Clamp((part - 0.5f) * 2f, 0f, 1f));
        glow.Tint = inside.WithAlpha(0.8f * part);
        // Rays need an item. While the chest closes, currentFakeObject is already gone and they
        // stay off.
        if (part > 0f && currentFakeObject.Exists())
            rays.Play();
        else
            rays.Stop();
        fakeObjectContainer.LocalPosition = new Vector2(0f, float.Lerp(ItemHeight_closed, ItemHeight_open, part));
        fakeObjectContainer.Active = part > 0f;
        if (!currentFakeObject.Exists())
            return;
        currentFakeObject.UpdateScale(part);
        // At 0.45 the item has risen to 0.3 + 1.75 * 0.45, about 1.09, well over the rim at 0.55.
        // Closing calls this too, but without an item.
        currentFakeObject.DrawOutside(part > RimIsPassed);
    }

    /// <summary>Dead still but for that: the silence makes the surprise.</summary>
    private void ShowLightUnderLid(float part) => glow.Tint = inside.WithAlpha(0.35f * Math.Clamp(part * 2f - 1f, 0f, 1f));

    /// <summary>
    /// Without the reset to zero, the item would keep whatever offset the floating had reached.
    /// </summary>
    private void StopLevitating()
    {
        fakeObjectLevitator.Enabled = false;
        fakeObjectLevitator.Object.LocalPosition = Vector2.Zero;
    }

    /// <summary>Turns away from a wall behind it, so that its lid opens towards the room.</summary>
    public override void FaceEastIfNeeded()
    {
        // Turns only with a wall on the west and none on the east; between two walls it stays as
        // it was built. ItemStruct is read from the record, so
        // OnInstantiatedAfterReceivingStructValues has to come first.
        var beside = new Vector2(DungeonRoom.Scale, 0f);
        if (!Physics.AtPoint(Object.Position - beside, Layer.Block_Bitmask).Any || Physics.AtPoint(Object.Position + beside, Layer.Block_Bitmask).Any)
            return;
        containerToShake.LocalScale = new Vector2(-1f, 1f);
        // The item hangs inside the mirrored container, so a second mirroring cancels the first:
        // -1 * -1 = 1.
        if (ItemStruct is { IsShield: true })
            fakeObjectContainer.LocalScale = new Vector2(-1f, 1f); // a crest is never seen from behind
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind treasureChest = new(DungeonRoomObjectID.TreasureChest, DungeonRoomObject_TreasureChest.Build,
        static (_, cell) => new DungeonRoomObjectStruct_TreasureChest(cell, NetID.zero));
}
