/*
 * Adds up the pages of the journal into figures for the whole run. Nothing is stored: each read of
 * a property walks over all pages, so it is up to date with the last saved page and costs more the
 * longer the run.
 */
namespace Cindervale;

// The whole run so far.
public sealed partial class Journal
{
    public uint TotalEnemiesSlain => Sum(static page => page.enemiesSlain);
    public uint SoulsCollected => Sum(static page => page.soulsCollected);
    public uint JumpCount => Sum(static page => page.jumpCount);
    public uint AttacksLaunched => Sum(static page => page.attacksLaunched);
    public uint AttacksLanded => Sum(static page => page.attacksLanded);
    public uint DamageDealt => Sum(static page => page.damageDealt);
    public uint CritsLanded => Sum(static page => page.critsLanded);
    public uint DeathstrikesLanded => Sum(static page => page.deathstrikesLanded);
    public uint IncomingHitsBlocked => Sum(static page => page.incomingHitsBlocked);
    public uint IncomingHitsReceived => Sum(static page => page.incomingHitsReceived);
    public uint IncomingDamageBlocked => Sum(static page => page.incomingDamageBlocked);
    public uint IncomingDamageReceived => Sum(static page => page.incomingDamageReceived);
    public uint HeartsCollected => Sum(static page => page.heartsCollected);
    public uint PotionsConsumed => Sum(static page => page.potionsConsumed);
    public uint HealthRecovered => Sum(static page => page.healthRecovered);

    /// <summary>
    /// The greatest of the pages' highest hits, not their sum: 40, 95 and 60 give 95. 0 without
    /// pages.
    /// </summary>
    public uint HighestHit
    {
        get
        {
            uint highest = 0;
            foreach (var page in pages.Values)
                highest = Math.Max(highest, page.highestHit);
            return highest;
        }
    }

    /// <summary>
    /// Counts widen to uint before they are added, so two pages with 40000 souls each give 80000,
    /// more than a page's ushort could hold.
    /// </summary>
    private uint Sum(Func<JournalPage, uint> count)
    {
        uint total = 0;
        foreach (var page in pages.Values)
            total += count(page);
        return total;
    }
}
