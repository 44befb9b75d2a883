namespace Cindervale;

// What is written down, by the number of the room in which it happens.
public sealed partial class Journal
{
    /// <summary>Attacks that have struck somebody in this room: two foes at one blow are one hit.</summary>
    [NotSaved] private readonly HashSet<int> attackIDs = [];

    public void ResetAttackIDs() => attackIDs.Clear();

    /// <summary>A copy of that page. A room without one gets it now, so no event is lost.</summary>
    public JournalPage GetPage(ushort roomNumber)
    {
        EnsurePageExists(roomNumber);
        return pages[roomNumber];
    }

    public void SavePage(in JournalPage page) => pages[page.roomNumber] = page;

    public void EnsurePageExists(ushort roomNumber)
    {
        if (!pages.ContainsKey(roomNumber))
        {
            pages.Add(roomNumber,
                new JournalPage { roomNumber = roomNumber, secondsElapsedWhenFirstEnteredRoom = parentCreatureStruct?.GameStruct?.TotalSecondsPlayed ?? 0f });
        }
    }

    public void RecordEvent_EnteredRoom(ushort roomNumber) => EnsurePageExists(roomNumber);

    public void RecordEvent_LaunchedAttack(ushort roomNumber)
    {
        var page = GetPage(roomNumber);
        page.attacksLaunched++;
        SavePage(page);
    }

    /// <param name="roomNumber">Where it happens.</param>
    /// <param name="attackID">Hits with the same number belong to one attack; 0 for what is none.</param>
    /// <param name="damageAmount">What the target lost.</param>
    /// <param name="isDeathstrike">Slew at one blow, which is no feat of strength.</param>
    /// <param name="wasCrit">Not for deathstrikes.</param>
    public void RecordEvent_DealtDamage(ushort roomNumber, int attackID, uint damageAmount, bool isDeathstrike, bool wasCrit)
    {
        var page = GetPage(roomNumber);
        if (attackID > 0 && attackIDs.Add(attackID))
        {
            page.attacksLanded++;
            if (wasCrit)
                page.critsLanded++;
        }

        page.damageDealt += damageAmount;
        if (isDeathstrike)
            page.deathstrikesLanded++;
        else
            page.highestHit = Math.Max(page.highestHit, damageAmount);
        SavePage(page);
    }

    public void RecordEvent_ReceivedDamage(ushort roomNumber, uint damageAmount, bool wasFromPoisonTick)
    {
        var page = GetPage(roomNumber);
        if (!wasFromPoisonTick)
            page.incomingHitsReceived++;
        page.incomingDamageReceived += damageAmount;
        SavePage(page);
    }

    public void RecordEvent_BlockedIncomingDamage(ushort roomNumber, uint damageNegated)
    {
        var page = GetPage(roomNumber);
        page.incomingHitsBlocked++;
        page.incomingDamageBlocked += damageNegated;
        SavePage(page);
    }

    public void RecordEvent_SlainEnemy(ushort roomNumber)
    {
        var page = GetPage(roomNumber);
        page.enemiesSlain++;
        SavePage(page);
    }

    public void RecordEvent_Jumped(ushort roomNumber)
    {
        var page = GetPage(roomNumber);
        page.jumpCount++;
        SavePage(page);
    }

    public void RecordEvent_CollectedSoul(ushort roomNumber, uint amount)
    {
        var page = GetPage(roomNumber);
        page.soulsCollected += (ushort)amount;
        SavePage(page);
    }

    public void RecordEvent_CollectedHeart(ushort roomNumber)
    {
        var page = GetPage(roomNumber);
        page.heartsCollected++;
        SavePage(page);
    }

    public void RecordEvent_ConsumedPotion(ushort roomNumber)
    {
        var page = GetPage(roomNumber);
        page.potionsConsumed++;
        SavePage(page);
    }

    public void RecordEvent_RecoveredHealth(ushort roomNumber, uint amountRecovered)
    {
        var page = GetPage(roomNumber);
        page.healthRecovered += amountRecovered;
        SavePage(page);
    }
}
