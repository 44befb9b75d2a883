namespace Cindervale;

// Kittens are something that players can use: they are rescued.
public sealed partial class CreatureBody
{
    public override string GetName(NameScope scope) => profile.Name;
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("COMMON_Rescue");
    public override bool CanInteractWith(CreatureStruct creatureStruct) => IsKitten;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (!IsKitten)
            return;
        Unfinished.Note("rescued kittens give something");
        if (!Others.Decide(Network.message_rescueBackerKitten, new(CreatureNetID)))
            this.creature.ReturnCreatureToPool(reloadingScene: false);
    }
}
