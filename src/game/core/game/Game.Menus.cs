namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Another one whenever what a server has told of its merchants' stock is old. Everything else is said by the versions of the inventories.</summary>
    public int OnlineStockVersion { get; private set; }

    public void DirtyMerchantCategories() => OnlineStockVersion = Versions.Next();
}
