namespace Cindervale;

/// <summary>Makes a key that lies in the room something that can be taken along.</summary>
public sealed class Key : InteractableObject
{
    /// <summary>Before a door that it may open, after a chest.</summary>
    public const byte PriorityForFullHands = 12;

    private const float Reach = 1.2f; // whoever touches it with his toes may have it
    private const float PromptHeight = 1.8f; // above the head of whoever stands over it

    private const float LightRadius = 1.3f, RadiusOfRays = 1f;
    private const float TurningSpeed = 24f; // degrees a second
    private const float BrightnessOfGlow = 0.6f, BrightnessOfRays = 0.8f;
    private const float LightsUpFor = 0.5f, GoesOutFor = 0.2f; // seconds
    private const float MakesWayWithin = 3f; // units from a foe

    public Gib gib = null!;

    private Sprite glow = null!, rays = null!;
    private float light;

    /// <summary>It lies in slow rays of light, before whoever stands over it: everybody looks for it. They wait until the fight is over, and no foe is near.</summary>
    public static void AddTo(Gib gib)
    {
        gib.spriteRenderer.SortingOrder = 1;
        var (glow, rays) = (AddLight("fx/glow", LightRadius), AddLight("fx/rays", RadiusOfRays));
        rays.Object.Add(new Rotator { speed = new Vector3(0f, 0f, TurningSpeed) });
        var reach = new SceneObject("Interactable", gib.Object) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        reach.Add(new Interactable { interactableObject = reach.Add(new Key { gib = gib, glow = glow, rays = rays }), priority = 20, tooltipHeight = PromptHeight });

        Sprite AddLight(string picture, float radius)
        {
            var light = gib.Object.AddPicture(picture, Vector2.Zero, SortingLayers.RoomFront);
            (light.Blend, light.Tint) = (Blend.Additive, Color.Hex("#ffd27a").WithAlpha(0f));
            light.Object.LocalScale = new Vector2(radius * 2f / light.Picture!.WorldSize.X);
            return light;
        }
    }

    public override void OnEnabled() => light = 0f;

    public override void Late()
    {
        bool isInFight = game.fightWatch.IsOnOrBegins || FoeIsNear;
        gib.spriteRenderer.SortingLayer = isInFight ? SortingLayers.Creatures : SortingLayers.Heroes;
        light = isInFight ? MathF.Max(0f, light - Clock.FrameDelta / GoesOutFor) : MathF.Min(1f, light + Clock.FrameDelta / LightsUpFor);
        glow.Tint = glow.Tint.WithAlpha(BrightnessOfGlow * light);
        rays.Tint = rays.Tint.WithAlpha(BrightnessOfRays * light);
    }

    private bool FoeIsNear
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { } body && body.Exists()
                    && Vector2.DistanceSquared(body.CenterPointPosition, gib.CenterPoint) < MakesWayWithin * MakesWayWithin)
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>The right key for the door is in the creature's hands.</summary>
    public static bool CanOpenDoor(Creature creature, DungeonRoomObjectStruct_Door door) =>
        creature.instantiatedTemporaryItem.Exists() && creature.instantiatedTemporaryItem.id == door.doorType switch
        {
            DoorType.Special => TemporaryItemID.Key_White,
            DoorType.Regular => TemporaryItemID.Key,
            _ => TemporaryItemID.Null,
        };

    /// <summary>Whoever slays one of the great stands there with his weapon, whatever lies at his feet.</summary>
    public override bool IsAwaited => game.greatEnd.IsOn;

    public override string GetName(NameScope scope) => GetString("COMMON_Key");
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("Interactable_HoldKey");

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (gib.gibStruct is not { } key)
            return;
        var record = creature.creatureStruct;
        if (!creature.IsControlledByDevice || Others.Decide(Network.message_pickUpTemporaryItem, new(record.netID, key.netID)))
            return;
        game.importantGibPoller.OnGibCollected(key);
        if (creature.instantiatedTemporaryItem.Exists())
            creature.ThrowTemporaryItem(TemporaryItemThrowEvent.FullThrow, showMainItem: true);
        (record.holdingImportantGibNetID, key.beingHeldByCreatureNetID) = (key.netID, record.netID);
        gib.ReturnToPoolDueToBeingPickedUp();
        creature.HoldTemporaryItemIfNeeded(MethodCaller.Key);
        creature.player?.AddVibration_GenericInteraction();
    }
}
