using System.Runtime.Intrinsics;

namespace Cindervale;

// Each foe asks several times a frame who is near some place. Of seventy in a room, a short list of their places rules out nearly all without a look at them.
public sealed partial class Faction
{
    private const float SinceThen = 1.5f; // units: whoever has stepped aside since the list was written is still found

    private readonly Places places = new(), claims = new(); // where each of CreaturesInFight is, and where it will come down; the ground that it has chosen

    private readonly List<int> great = []; // at which indexes of CreaturesInFight are the large ones, and those who burn: a few, for whom everybody small looks out

    internal void ForgetFight()
    {
        CreaturesInFight.Clear();
        great.Clear();
    }

    internal void WritePlaces()
    {
        places.MakeRoomFor(CreaturesInFight.Count);
        claims.MakeRoomFor(CreaturesInFight.Count);
        for (int i = 0; i < CreaturesInFight.Count; i++)
        {
            if (CreaturesInFight[i].body is { HasRoom: true })
                great.Add(i);
            claims[i] = BoxOf(CreaturesInFight[i].ai?.ground);
            places[i] = CreaturesInFight[i].body is { } body && body.Exists() ? body.PlaceInFight.Enlarged(SinceThen) : new Box(new(float.NegativeInfinity), new(float.PositiveInfinity));
        }
    }

    private static Box BoxOf(Vector2? claim) => claim is { } place ? new(place, place) : new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    /// <summary>From this frame on, it is also found there.</summary>
    internal void ExpectAt(Vector2 landing, Creature creature)
    {
        if (CreaturesInFight.IndexOf(creature) is >= 0 and var i)
            places[i] = places[i].With(Box.Around(landing, new(2f * SinceThen)));
    }

    /// <summary>Likewise, by those who ask who wants to go there.</summary>
    /// <param name="claim">Null if it has given up its ground.</param>
    /// <param name="creature">Whose it is.</param>
    internal void Claim(Vector2? claim, Creature creature)
    {
        if (CreaturesInFight.IndexOf(creature) is >= 0 and var i)
            claims[i] = BoxOf(claim);
    }

    /// <summary>All of <see cref="CreaturesInFight"/> who touch an area or will come down there, in the same order, and perhaps some who are only close to it.</summary>
    internal Nearby InFightNear(scoped in Box area) => new(CreaturesInFight, places, null, area);

    /// <summary>Likewise, only the great and those who burn.</summary>
    /// <param name="after">0 at first, then what the last call has left there.</param>
    internal Creature? NextGreatNear(in Box area, ref int after)
    {
        while (after < great.Count)
        {
            int index = great[after++];
            if (places[index].Overlaps(area))
                return CreaturesInFight[index];
        }

        return null;
    }

    /// <summary>With those who only want to go there.</summary>
    internal Nearby InFightNearOrClaiming(in Box area) => new(CreaturesInFight, places, claims, area);

    /// <summary>Each of the four sides has a list of its own: so eight boxes are looked at in one go, and nobody has to guess which of them is near.</summary>
    internal sealed class Places
    {
        public const int Most = 64; // in one answer
        private const int AtOnce = 8;

        private float[] west = [], south = [], east = [], north = [];

        public Box this[int index]
        {
            get => new(new(west[index], south[index]), new(east[index], north[index]));
            set => (west[index], south[index], east[index], north[index]) = (value.Min.X, value.Min.Y, value.Max.X, value.Max.Y);
        }

        public void MakeRoomFor(int count)
        {
            if (count <= west.Length)
                return;
            int length = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(count, AtOnce));
            (west, south, east, north) = (new float[length], new float[length], new float[length], new float[length]);
        }

        /// <summary>A bit for each that overlaps an area, from the first one on.</summary>
        public ulong Find(in Box area, int first, int count)
        {
            Vector256<float> areaWest = Vector256.Create(area.Min.X), areaSouth = Vector256.Create(area.Min.Y);
            Vector256<float> areaEast = Vector256.Create(area.Max.X), areaNorth = Vector256.Create(area.Max.Y);
            count = Math.Min(count - first, Most);
            ulong found = 0;
            for (int i = 0; i < count; i += AtOnce)
            {
                var overlap = Vector256.LessThanOrEqual(From(west, first + i), areaEast) & Vector256.GreaterThanOrEqual(From(east, first + i), areaWest)
                    & Vector256.LessThanOrEqual(From(south, first + i), areaNorth) & Vector256.GreaterThanOrEqual(From(north, first + i), areaSouth);
                found |= (ulong)overlap.ExtractMostSignificantBits() << i;
            }

            return found & ulong.MaxValue >> Most - count; // behind the last one stand those of an earlier frame
        }

        private static Vector256<float> From(float[] side, int index) => Vector256.Create(side.AsSpan(index, AtOnce));
    }

    internal ref struct Nearby(List<Creature> creatures, Places places, Places? claims, Box area)
    {
        private int first = -Places.Most, at;
        private ulong found; // of those from the first one on

        public readonly Creature Current => creatures[at];

        public readonly Nearby GetEnumerator() => this;

        public bool MoveNext()
        {
            while (found == 0)
            {
                first += Places.Most;
                if (first >= creatures.Count)
                    return false;
                found = places.Find(area, first, creatures.Count) | (claims?.Find(area, first, creatures.Count) ?? 0);
            }

            at = first + BitOperations.TrailingZeroCount(found);
            found &= found - 1;
            return true;
        }
    }
}
