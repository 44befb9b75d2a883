namespace Cindervale;

/// <summary>What one creature did and suffered in one room.</summary>
public partial record struct JournalPage
{
    public ushort roomNumber;

    /// <summary>How long the run had lasted by then.</summary>
    public float secondsElapsedWhenFirstEnteredRoom;

    public ushort enemiesSlain;
    public uint jumpCount;
    public ushort soulsCollected;
    public ushort deathstrikesLanded;
    public uint attacksLaunched;
    public uint attacksLanded;
    public uint damageDealt;
    public uint highestHit;
    public uint critsLanded;
    public uint incomingHitsBlocked;
    public uint incomingHitsReceived;
    public uint incomingDamageBlocked;
    public uint incomingDamageReceived;
    public ushort heartsCollected;
    public ushort potionsConsumed;
    public uint healthRecovered;
}
