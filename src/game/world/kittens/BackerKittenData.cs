namespace Cindervale;

/// <summary>Which of the 99 named kittens a run has already met and saved, and what the waiting ones will give.</summary>
public sealed partial class BackerKittenData : CinderClass
{
    public const byte TotalKittens = 99;

    /// <summary>Not placed in a room yet. Seeded draws pick by index.</summary>
    public readonly List<byte> kittenNumbersAvailable = [];

    /// <summary>By the number of the kitten that waits somewhere with it.</summary>
    public readonly OrderedMap<byte, Reward> dict_kittenNumbers_rewards = new();

    public readonly OrderedSet<byte> backerKittenNumbersRescued = new();

    /// <summary>That of a new run: every kitten is still to be found.</summary>
    public BackerKittenData()
    {
        for (byte number = 1; number <= TotalKittens; number++)
            kittenNumbersAvailable.Add(number);
    }

    public int TotalKittensRescued => backerKittenNumbersRescued.Count;

    public bool KittenHasBeenRescued(byte number) => backerKittenNumbersRescued.Contains(number);
    public void OnKittenRescued(byte number) => backerKittenNumbersRescued.Add(number);

    public Reward? GetReward(byte number) => dict_kittenNumbers_rewards.TryGetValue(number, out var reward) ? reward : null;
    public void RemoveReward(byte number) => dict_kittenNumbers_rewards.Remove(number);

    /// <summary>A kitten keeps the first reward that it was given.</summary>
    public void AddRewardFromRoomGeneration(byte number, Reward reward) => dict_kittenNumbers_rewards.TryAdd(number, reward);
}
