namespace Cindervale;

public sealed partial class Game
{
    /// <summary>The pages of merchants are built anew when they are next seen.</summary>
    public void DirtyMerchantCategories(bool force) => Unfinished.Note($"merchant pages follow changes of their stock (force: {force})");
}
