namespace Cindervale;

/// <summary>What a rebuild does besides.</summary>
/// <param name="makeCurrentHealthEqualMaxHealth">The creature is as good as new.</param>
public readonly record struct AlterantRebuildFilter(bool makeCurrentHealthEqualMaxHealth)
{
    public static AlterantRebuildFilter empty => default;

    public AlterantRebuildFilter ImportOldFilter(AlterantRebuildFilter oldFilter) =>
        new(makeCurrentHealthEqualMaxHealth || oldFilter.makeCurrentHealthEqualMaxHealth);
}
