namespace Cindervale;

public partial class WeaponStruct(InventoryItemID itemID) : InventoryItemStruct(itemID)
{
    public ElementID elementID;

    /// <summary>The hand is empty until the thrown boomerang is back.</summary>
    public bool waitingForBoomerangToReturn;

    public NetID waitingForBoomerangToReturn_projectileNetID;

    /// <summary>Keeps a held attack button from throwing the boomerang again in the same moment.</summary>
    [NotSaved] public readonly Timer timer_holdToAttackOption_cooldown = new();

    public override WeaponStruct ThisWeaponStruct => this;

    public void SetWaitingForBoomerangToReturn_True(NetID projectileNetID) =>
        (waitingForBoomerangToReturn, waitingForBoomerangToReturn_projectileNetID) = (true, projectileNetID);

    public void SetWaitingForBoomerangToReturn_False()
    {
        (waitingForBoomerangToReturn, waitingForBoomerangToReturn_projectileNetID) = (false, NetID.zero);
        timer_holdToAttackOption_cooldown.SetNewDuration(Option_HoldToAttack.Delay_Boomerang);
    }
}
