namespace Cindervale;

public sealed partial class Journal
{
    public uint TotalEnemiesSlain
    {
        get
        {
            uint total = 0;
            foreach (var page in pages.Values)
                total += page.enemiesSlain;
            return total;
        }
    }
}
