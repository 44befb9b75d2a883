namespace Cindervale;

// What a player should have by a room. Enemies and potions are measured by it.
public sealed partial class Ruleset
{
    private readonly List<int> assumedLevelUps = []; // by room number, as far as anybody has asked
    private uint assumedSouls; // of a player who enters the last of those rooms
    private uint assumedSoulsForLevelUp;

    public uint PLAYER_AverageDamagePerLevelUp =>
        Rounded((DemonStatue_RewardNumbers_Damage.average + DemonStatue_RewardNumbers_HealthDamageCombo_Damage.average) * 0.25f);

    public uint PLAYER_AverageHealthPerLevelUp =>
        Rounded((DemonStatue_RewardNumbers_Health.average + DemonStatue_RewardNumbers_HealthDamageCombo_Health.average) * 0.25f);

    /// <summary>Of shield, rarity and tier; what the body itself has comes on top.</summary>
    public uint GetExpectedTotalPlayerHealthFromEquippedItems(ushort roomNumberOrLevel) =>
        GetPlayerShieldBaseHealth_ExcludingRarityTierCombo(roomNumberOrLevel) +
        GetShieldHealthForRarity(GetExpectedRarityForRoomNumber(roomNumberOrLevel)!.id) +
        GetItemTierExtraHealth(GetFlatTierForRoomNumber(roomNumberOrLevel));

    public int AssumedNumberOfTimesPlayerHasLeveledUpByRoomNumber(ushort roomNumber)
    {
        switch (EnemyHealthAndDamageCalculation)
        {
            case EnemyHealthAndDamageCalculation.Version0_2_VanillaHard:
                return roomNumber / 2;
            case EnemyHealthAndDamageCalculation.Version0_3_Better:
                AssumeRoomsBefore(roomNumber);
                return assumedLevelUps[roomNumber];
            default:
                Log.Error($"ERROR: Ruleset.AssumedNumberOfTimesPlayerHasLeveledUpByRoomNumber: No case for {EnemyHealthAndDamageCalculation}");
                return 0;
        }
    }

    /// <summary>Walks an imagined player through the rooms, who gets the soul of every other enemy.</summary>
    private void AssumeRoomsBefore(ushort roomNumber)
    {
        if (assumedLevelUps.Count == 0)
        {
            assumedLevelUps.AddRange([0, 0]); // nobody fights before room 1
            assumedSoulsForLevelUp = Souls_IncrementPerLevel;
        }

        while (assumedLevelUps.Count <= roomNumber)
        {
            ushort room = (ushort)(assumedLevelUps.Count - 1);
            int levelUps = assumedLevelUps[room];
            for (assumedSouls += RoundedUp(GetTotalEnemiesForRoom(room) * 0.5f); assumedSouls >= assumedSoulsForLevelUp; levelUps++)
            {
                assumedSouls -= assumedSoulsForLevelUp;
                if (assumedSoulsForLevelUp < Souls_Cap)
                    assumedSoulsForLevelUp += Souls_IncrementPerLevel;
            }

            assumedLevelUps.Add(levelUps);
        }
    }
}
