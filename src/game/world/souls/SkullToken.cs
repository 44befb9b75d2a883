/*
 * Wraps a treasure gib in a trigger circle so that it is taken by a press of the interact action:
 * AddTo hangs the pieces on the gib, and each press is handed to the gib, which decides whether
 * the creature may have it.
 */
namespace Cindervale;

/// <summary>The golden skull that players keep beyond the end of their run. Nobody shall take it by accident.</summary>
public sealed class SkullToken : InteractableObject
{
    private const float Reach = 0.6f;

    public Gib_Treasure gib = null!;

    internal static void AddTo(Gib_Treasure gib)
    {
        var place = new SceneObject("Interactable", gib.Object) { Layer = Layer.Interactable };
        place.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        place.Add(new Interactable { interactableObject = place.Add(new SkullToken { gib = gib }) });
    }

    public override string GetName(NameScope scope) => GetString("COMMON_GoldenSkull");
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("Interactable_CollectSkullToken");

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // The gib is asked before anything happens; a refusal ends the press without vibration.
        if (!gib.CanBeCollectedByCreature(creature, CreatureCollectionMethod.PressActionToInteract))
            return;
        gib.OnCollectedByCreature(creature);
        if (creature.player.Exists())
            creature.player.AddVibration_GenericInteraction();
    }
}
