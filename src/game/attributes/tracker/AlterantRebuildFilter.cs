namespace Cindervale;

/// <summary>What a rebuild does besides.</summary>
/// <param name="makeCurrentHealthEqualMaxHealth">The creature is as good as new.</param>
/// <param name="updateHudForEverything">Not only health and attack power are shown anew.</param>
public readonly record struct AlterantRebuildFilter(bool makeCurrentHealthEqualMaxHealth, bool updateHudForEverything)
{
    public static AlterantRebuildFilter empty => default;

    public AlterantRebuildFilter ImportOldFilter(AlterantRebuildFilter oldFilter) => new(
        makeCurrentHealthEqualMaxHealth || oldFilter.makeCurrentHealthEqualMaxHealth,
        updateHudForEverything || oldFilter.updateHudForEverything);
}
