namespace Cindervale;

// Some creatures are something that players can use: they rescue kittens, and trade with merchants.
public sealed partial class CreatureBody
{
    private const float ReachOfMerchant = 1.4f; // units

    private bool IsMerchant => id == CreatureBodyID.Merchant;

    public override string GetName(NameScope scope) => profile.Name;
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString(IsMerchant ? "Merchant_Buy" : "COMMON_Rescue");
    public override bool CanInteractWith(CreatureStruct creatureStruct) => IsKitten || IsMerchant;

    public override void UpdatePopupUI(HUD hud, Creature creature)
    {
        if (kitten != null)
            game.offeringPopup.SetPopUpInfo(kitten);
    }

    /// <summary>Whoever stands before a merchant can trade with him.</summary>
    public void AddReachOfMerchant()
    {
        if (!IsMerchant)
            return;
        var reach = new SceneObject("Reach", centerPoint) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = ReachOfMerchant, IsTrigger = true });
        reach.Add(new Interactable { interactableObject = this, priority = 10 });
    }

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (IsMerchant && creature.player.Exists() && game.FindCategory(CategoryID.Merchant_BuyFromMerchant) is { } page)
        {
            Unfinished.Note("what merchants say");
            game.merchantOfMenu = CreatureStruct;
            canvasMenu.ShowPageTo(creature.player, page, db.gameState_usingMerchantMenu);
        }

        if (IsKitten && !Others.Decide(Network.message_rescueBackerKitten, new(CreatureNetID)))
            Kitten.OnRescuedByCreature(CreatureStruct);
    }
}
