/*
 * Saves and loads one page through a table of numbered fields, shared by both directions. Saved
 * pages carry the numbers, so a number must keep its field and that field's width.
 */
namespace Cindervale;

public partial record struct JournalPage
{
    /// <summary>
    /// The page is a struct, so each accessor takes it by ref: without that, reading would fill a
    /// copy and the page would stay empty.
    /// </summary>
    private static readonly RecordFields<JournalPage> fields = new()
    {
        { 1, static (ref it) => ref it.roomNumber },
        { 2, static (ref it) => ref it.secondsElapsedWhenFirstEnteredRoom },
        { 3, static (ref it) => ref it.enemiesSlain },
        { 4, static (ref it) => ref it.jumpCount },
        { 5, static (ref it) => ref it.soulsCollected },
        { 6, static (ref it) => ref it.deathstrikesLanded },
        { 7, static (ref it) => ref it.attacksLaunched },
        { 8, static (ref it) => ref it.attacksLanded },
        { 9, static (ref it) => ref it.damageDealt },
        { 10, static (ref it) => ref it.highestHit },
        { 11, static (ref it) => ref it.critsLanded },
        { 12, static (ref it) => ref it.incomingHitsBlocked },
        { 13, static (ref it) => ref it.incomingHitsReceived },
        { 14, static (ref it) => ref it.incomingDamageBlocked },
        { 15, static (ref it) => ref it.incomingDamageReceived },
        { 16, static (ref it) => ref it.heartsCollected },
        { 17, static (ref it) => ref it.potionsConsumed },
        { 18, static (ref it) => ref it.healthRecovered },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(ref this, writer);

    /// <summary>
    /// Starts from zeros, so a count that the record lacks stays 0.
    /// </summary>
    public JournalPage(DataReader reader) => fields.Read(ref this, reader);
}
