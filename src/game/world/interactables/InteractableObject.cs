#pragma warning disable IDE0060 // Most objects do nothing at most moments.

namespace Cindervale;

/// <summary>Something in the room that a player can use: a door, a chest, a kitten.</summary>
public abstract partial class InteractableObject : CinderBehaviour
{
    public virtual string GetName(NameScope scope) => "";

    /// <summary>What the player does to it: "Open", "Rescue".</summary>
    public virtual string GetInteractableActionStringForCreature(Creature creature) => "";

    /// <summary>Beside those words, where fingers do it.</summary>
    public virtual Picture InteractIconSprite => Pictures.Get("icon/interact_hand");

    public virtual bool CanInteractWith(CreatureStruct creatureStruct) => true;
    public virtual void OnCreaturePressedActionToInteract(Creature creature) { }

    /// <summary>In every frame in which the creature could use it: for things with a panel of their own.</summary>
    public virtual void UpdatePopupUI(HUD hud, Creature creature) { }
}

/// <summary>The reach of an <see cref="InteractableObject"/>: whoever stands in it can use the object.</summary>
public sealed partial class Interactable : CinderBehaviour
{
    /// <summary>Taken whatever else is in reach.</summary>
    public const byte HighestPriority = 255;

    private const byte OfWhatStands = 10;

    public InteractableObject interactableObject = null!;

    /// <summary>Who stands in several reaches uses the object with the highest one, and among equals the first.</summary>
    public byte priority = OfWhatStands;

    /// <summary>Units from here to its prompt, which stays above it even if it rolls about.</summary>
    public float tooltipHeight = 1.6f;

    public Vector2 TooltipPointPosition => Object.Position.PlusY(tooltipHeight);

    /// <summary>A door comes before everything else for whoever carries its key.</summary>
    public byte GetPriorityAmount(CreatureBody body) =>
        interactableObject is DungeonRoomObject_Door door && body.CreatureStruct.CurrentImportantGibStructBeingHeld?.id == door.doorStruct.KeyID
            ? HighestPriority : priority;

    public void OnCreaturePressedActionToInteract(Creature creature) => interactableObject.OnCreaturePressedActionToInteract(creature);
}
