namespace Cindervale.Engine;

/// <summary>
/// Leads from hashes to places in a list. It knows nothing of keys and so is compiled once for all maps; a dictionary of its own for each kind
/// of key took most of the time of a start.
/// </summary>
internal struct PlaceIndex
{
    private int[] firstOfBucket; // places count from 1 here, so that 0 is none
    private (int Hash, int Next)[] links;

    public PlaceIndex() => (firstOfBucket, links) = ([], []);

    public int Count { get; private set; }

    /// <summary>The first place that may hold a key with that hash, or -1.</summary>
    public readonly int First(int hash) => firstOfBucket.Length == 0 ? -1 : Matching(firstOfBucket[Bucket(hash)] - 1, hash);

    /// <summary>The next one after it.</summary>
    public readonly int Next(int place) => Matching(links[place].Next - 1, links[place].Hash);

    private readonly int Matching(int place, int hash)
    {
        while (place >= 0 && links[place].Hash != hash)
            place = links[place].Next - 1;
        return place;
    }

    private readonly int Bucket(int hash) => (int)((uint)(hash * -1640531527) >> 1) & firstOfBucket.Length - 1;

    public void Add(int place, int hash)
    {
        if (place >= links.Length)
            Resize(place + 1);
        ref int first = ref firstOfBucket[Bucket(hash)];
        links[place] = (hash, first);
        first = place + 1;
        Count++;
    }

    public void Remove(int place)
    {
        ref int link = ref firstOfBucket[Bucket(links[place].Hash)];
        while (link != place + 1)
            link = ref links[link - 1].Next;
        link = links[place].Next;
        links[place] = default;
        Count--;
    }

    public void Resize(int places)
    {
        if (places <= links.Length)
            return;
        // The buckets are a power of two, and at least as many as the places.
        int size = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(4, places));
        var old = this;
        (firstOfBucket, links, Count) = (new int[size], new (int, int)[size], 0);
        for (int bucket = 0; bucket < old.firstOfBucket.Length; bucket++)
        {
            for (int place = old.firstOfBucket[bucket] - 1; place >= 0; place = old.links[place].Next - 1)
                Add(place, old.links[place].Hash);
        }
    }

    public void Clear()
    {
        Array.Clear(firstOfBucket);
        Array.Clear(links);
        Count = 0;
    }
}
