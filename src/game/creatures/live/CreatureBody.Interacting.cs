/*
 * Makes a body usable as an interactable: CanInteractWith admits kittens alone, the popup is
 * filled from kitten if there is one, and a press of the action leads to the rescue.
 */
namespace Cindervale;

// Kittens are something that players can use: they are rescued.
public sealed partial class CreatureBody
{
    public override string GetName(NameScope scope) => profile.Name;
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("COMMON_Rescue");
    public override bool CanInteractWith(CreatureStruct creatureStruct) => IsKitten;

    public override void UpdatePopupUI(HUD hud, Creature creature)
    {
        if (kitten != null)
            game.offeringPopup.SetPopUpInfo(kitten);
    }

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // Decide is asked for kittens only, and where it returns true the rescue is not run here.
        if (IsKitten && !Others.Decide(Network.message_rescueBackerKitten, new(CreatureNetID)))
            Kitten.OnRescuedByCreature(CreatureStruct);
    }
}
