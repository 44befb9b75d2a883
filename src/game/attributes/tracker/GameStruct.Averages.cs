namespace Cindervale;

// What the party has together, where one creature's luck would not be fair.
public partial class GameStruct
{
    public byte AverageLuckForParty => (byte)GetAverage(CoreAttributeID.Luck, cap: 100);
    public byte AverageHeartFindForParty => (byte)GetAverage(CoreAttributeID.HeartFind, cap: 100);
    public ushort AverageGoldFindForParty => (ushort)GetAverage(CoreAttributeID.GoldFind, Math.Max(0, (int)Ruleset.CoreAttribute_GoldFind_MaxAmount));

    /// <param name="attribute">A sum.</param>
    /// <param name="cap">Does not hold for whoever plays alone.</param>
    private uint GetAverage(CoreAttributeID attribute, int cap)
    {
        uint sum = 0, creatures = 0;
        foreach (var player in netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } creature)
                continue;
            sum += creature.AlterantTracker[attribute];
            creatures++;
        }

        uint average = creatures == 0 ? 0 : sum / creatures;
        return netIDDatabase.playerStructs.Count == 1 ? average : Math.Min(average, (uint)cap);
    }
}
