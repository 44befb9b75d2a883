namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Another one whenever the party has moved on. Until then, friends see in a shop what others have bought.</summary>
    public int OnlineStockVersion { get; private set; }

    public void DirtyMerchantCategories() => OnlineStockVersion = Versions.Next();
}
