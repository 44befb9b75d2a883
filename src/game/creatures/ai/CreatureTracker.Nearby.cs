namespace Cindervale;

// Each foe asks several times a frame who is near some place. Of seventy in a room, a short list of their places rules out nearly all without a look at them.
public sealed partial class Faction
{
    private const float SinceThen = 1.5f; // units: whoever has stepped aside since the list was written is still found

    private Box[] places = []; // where each of CreaturesInFight is, and where it will come down

    internal void WritePlaces()
    {
        if (places.Length < CreaturesInFight.Count)
            places = new Box[CreaturesInFight.Capacity];
        for (int i = 0; i < CreaturesInFight.Count; i++)
            places[i] = CreaturesInFight[i].body is { } body && body.Exists() ? body.PlaceInFight.Enlarged(SinceThen) : new Box(new(float.NegativeInfinity), new(float.PositiveInfinity));
    }

    /// <summary>From this frame on, it is also found there.</summary>
    internal void ExpectAt(Vector2 landing, Creature creature)
    {
        if (CreaturesInFight.IndexOf(creature) is >= 0 and var i)
            places[i] = places[i].With(Box.Around(landing, new(2f * SinceThen)));
    }

    /// <summary>All of <see cref="CreaturesInFight"/> who touch an area or will come down there, in the same order, and perhaps some who are only close to it.</summary>
    internal Nearby InFightNear(in Box area) => new(CreaturesInFight, places, area);

    internal ref struct Nearby(List<Creature> creatures, Box[] places, Box area)
    {
        private int at = -1;

        public readonly Creature Current => creatures[at];

        public readonly Nearby GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++at < creatures.Count)
            {
                if (places[at].Overlaps(area))
                    return true;
            }

            return false;
        }
    }
}
