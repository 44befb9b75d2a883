namespace Cindervale;

/// <summary>What is seen of the item in a chest: it grows as it rises out of it, and flies to whoever takes it.</summary>
public sealed class TreasureChestFakeObject : CinderBehaviour
{
    private const float FlightDuration = 0.28f; // seconds
    private const float FlightArc = 0.8f; // units above the straight way
    private const float BladeAngle = 60f; // degrees: shown off, not lying down

    public bool scaleWhenOpening = true;
    public float smallScale = 0.2f;

    private Sprite look = null!;
    private Sprite glow = null!;
    private Sprite? liquid;
    private Creature? receiver;
    private Vector2 start;
    private readonly Timer flight = new();

    /// <param name="item">What lies in the chest.</param>
    /// <param name="into">Where it rests.</param>
    public static TreasureChestFakeObject Build(InventoryItemStruct item, SceneObject into)
    {
        var thing = new SceneObject("Item", into);
        var fake = thing.Add<TreasureChestFakeObject>();
        var color = item.ItemNameColor;
        fake.glow = Lights.AddGlow(thing, Vector2.Zero, 0.9f, color.WithAlpha(0.55f), SortingLayers.RoomFront, DungeonRoomObject_TreasureChest.ItemOrder);
        var picture = item.Picture;
        float angle = item.IsWeapon ? BladeAngle : 0f;
        var centre = Turn.Direction(angle) * picture.Frame.Centre.X / 100f + Turn.Direction(angle + 90f) * picture.Frame.Centre.Y / 100f;
        fake.look = thing.AddPicture(picture, -centre, SortingLayers.RoomFront, DungeonRoomObject_TreasureChest.ItemOrder + 1);
        fake.look.Object.LocalAngle = angle;
        if (item.ThisSimpleItemStruct?.vesselStruct is { } vessel)
        {
            fake.liquid = thing.AddPicture(
                PotionObject.PictureOf(vessel, "liquid"), -centre, SortingLayers.RoomFront, DungeonRoomObject_TreasureChest.ItemOrder + 2);
            fake.liquid.Tint = PotionObject.LiquidColorOf(vessel);
        }

        return fake;
    }

    /// <param name="fraction">How far the lid is open.</param>
    public void UpdateScale(float fraction)
    {
        if (scaleWhenOpening)
            Object.LocalScale = new Vector2(smallScale + Math.Clamp(fraction, 0f, 1f) * (1f - smallScale));
    }

    /// <summary>Above the rim it is out of the chest, and nobody stands before it any more.</summary>
    public void DrawOutside(bool isOutside)
    {
        var layer = isOutside ? SortingLayers.GibsFront : SortingLayers.RoomFront;
        (look.SortingLayer, glow.SortingLayer) = (layer, layer);
        if (liquid != null)
            liquid.SortingLayer = layer;
    }

    /// <summary>Leaves the chest and ends in the hands of a creature.</summary>
    public void FlyTo(Creature creature)
    {
        receiver = creature;
        start = Object.Position;
        Object.SetParent(game.dungeonRoom.Object);
        flight.SetNewDuration(FlightDuration);
    }

    public override void Frame()
    {
        if (!flight.HasDuration)
            return;
        if (flight.IsDone || receiver is not { body: { } body } || !receiver.Exists())
        {
            game.particles["onCollectedParticles_key"].Emit(14, Object.Position);
            game.particles["onCollectedCircleParticle"].Emit(1, Object.Position);
            Object.Destroy();
            return;
        }

        float part = flight.PercentageDoneSmoothStep;
        Object.Position = Vector2.Lerp(start, body.CenterPointPosition, part) + new Vector2(0f, FlightArc * 4f * part * (1f - part));
        Object.LocalScale = new Vector2(1f - 0.65f * part);
    }
}
