namespace Cindervale;

/// <summary>
/// What is wrong with the authored data: doubled keys, names that lead nowhere. Everything is collected before anybody complains, so that one start
/// shows every mistake.
/// </summary>
public static class RegistryFaults
{
    private static readonly List<string> faults = [];

    public static IReadOnlyList<string> All => faults;

    public static void Add(string fault) => faults.Add(fault);

    public static void Clear() => faults.Clear();

    /// <summary>Files an entry under its key; the first one stays if there are two.</summary>
    public static void Register<TKey, TValue>(this OrderedMap<TKey, TValue> registry, TKey key, TValue entry) where TKey : notnull
    {
        if (!registry.TryAdd(key, entry))
            Add($"{typeof(TValue).Name} {key} is registered twice.");
    }
}
