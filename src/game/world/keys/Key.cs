namespace Cindervale;

/// <summary>Makes a key that lies in the room something that can be taken along.</summary>
public sealed class Key : InteractableObject
{
    private const float Reach = 1.2f; // whoever touches it with his toes may have it
    private const float PromptHeight = 1.8f; // above the head of whoever stands over it

    private const float LightRadius = 1.1f;

    public Gib gib = null!;

    /// <summary>It lies in a steady light, before whoever stands over it: everybody looks for it.</summary>
    public static void AddTo(Gib gib)
    {
        (gib.spriteRenderer.SortingLayer, gib.spriteRenderer.SortingOrder) = (SortingLayers.Heroes, 1);
        var light = new SceneObject("Light", gib.Object)
            .Add(new Sprite
            {
                Picture = Pictures.Get("fx/glow"),
                Blend = Blend.Additive,
                Tint = Color.Hex("#ffd27a").WithAlpha(0.5f),
                SortingLayer = SortingLayers.RoomFront,
            });
        light.Object.LocalScale = new Vector2(LightRadius * 2f / light.Picture!.WorldSize.X);
        var reach = new SceneObject("Interactable", gib.Object) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        reach.Add(new Interactable { interactableObject = reach.Add(new Key { gib = gib }), priority = 20, tooltipHeight = PromptHeight });
    }

    /// <summary>The right key for the door is in the creature's hands.</summary>
    public static bool CanOpenDoor(Creature creature, DungeonRoomObjectStruct_Door door) =>
        creature.instantiatedTemporaryItem.Exists() && creature.instantiatedTemporaryItem.id == door.doorType switch
        {
            DoorType.Special => TemporaryItemID.Key_White,
            DoorType.Regular => TemporaryItemID.Key,
            _ => TemporaryItemID.Null,
        };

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
