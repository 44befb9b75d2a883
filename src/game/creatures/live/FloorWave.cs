namespace Cindervale;

/// <summary>Where the great bloat comes down, the floor heaves, and that runs to both sides: whoever leaps as it comes is over it. Each machine strikes its own heroes.</summary>
internal sealed class FloorWave : CinderBehaviour
{
    private const int StepsOfSlab = 2; // of a rift
    private const float Speed = 7.5f; // units a second
    private const float HotFor = 0.13f; // seconds: later ones only fall back
    private const float HalfWidth = 0.3f, HighestWound = 0.6f; // units, of a slab: a hero who is nearly over it is over it
    private const int EachLoud = 4;
    private const float Loudness = 0.4f, Pitch = 0.6f;

    private static readonly SoundEffectProfile breaksOut = new("axe_in_floor");

    private readonly FloorHeave[] sides = new FloorHeave[2];
    private readonly List<Creature> met = [];
    private CreatureBody body = null!;
    private int heaved; // slabs to each side

    public static FloorWave Of(CreatureBody body)
    {
        var place = body.Object.AddChild("FloorWave");
        var wave = place.Add(new FloorWave { body = body, Enabled = false });
        place.Add(new SortGroup { LiftedTo = SortingLayers.Danger, GrowsAbout = Vector2.Zero, Growth = 0f });
        for (int i = 0; i < wave.sides.Length; i++)
            wave.sides[i] = place.Add(new FloorHeave { SortingLayer = SortingLayers.Wall, Beat = StepsOfSlab * Rift.Step / Speed, Enabled = false });
        return wave;
    }

    /// <summary>From its feet.</summary>
    public void Begin()
    {
        Span<Vector2> way = stackalloc Vector2[FloorHeave.MostPlaces * StepsOfSlab];
        for (int i = 0; i < sides.Length; i++)
        {
            var side = sides[i];
            int steps = Rift.FindWay(way, body.CenterPointPosition, i == 0 ? -1f : 1f);
            for (side.Count = 0; side.Count < steps / StepsOfSlab; side.Count++)
                side.Places[side.Count] = way[side.Count * StepsOfSlab];
            (side.Age, side.Enabled) = (0f, side.Count > 0);
            (side.Color, side.Core) = CreatureTellProfile.now;
        }

        heaved = 0;
        met.Clear();
        Enabled = true;
    }

    /// <summary>It has struck him already.</summary>
    public void Spare(Creature hero) => met.Add(hero);

    /// <summary>It is about to be there.</summary>
    /// <param name="x">There.</param>
    /// <param name="within">Units.</param>
    public bool ComesTo(float x, float within)
    {
        if (!Enabled)
            return false;
        foreach (var side in sides)
        {
            int reached = (int)(side.Age / side.Beat);
            if (reached < side.Count && MathF.Abs(side.Places[reached].X - x) < within)
                return true;
        }

        return false;
    }

    public override void Frame()
    {
        bool goesOn = false;
        foreach (var side in sides)
        {
            side.Age += Clock.FrameDelta;
            side.Enabled = side.Count > 0 && side.Age < side.Lasts;
            goesOn |= side.Enabled;
            StrikeHeroes(side);
        }

        for (; heaved <= sides[0].Age / sides[0].Beat; heaved++)
            ShowSlabs();
        Enabled = goesOn;
    }

    private void ShowSlabs()
    {
        bool isAny = false;
        foreach (var side in sides)
        {
            if (heaved >= side.Count)
                continue;
            isAny = true;
            game.particles.Play("floorHeaves", side.Places[heaved]);
        }

        if (isAny && heaved % EachLoud == 0)
            breaksOut.PlaySofter(Loudness, Pitch);
    }

    private void StrikeHeroes(FloorHeave side)
    {
        for (int i = Math.Max(0, (int)((side.Age - HotFor) / side.Beat)); i < side.Count && i * side.Beat <= side.Age; i++)
        {
            var slab = new Box(side.Places[i].PlusX(-HalfWidth), side.Places[i] + new Vector2(HalfWidth, HighestWound));
            foreach (var hero in db.faction_light.CreaturesInFight)
            {
                if (!met.Contains(hero) && body.BeatFromBelow(hero, slab))
                {
                    met.Add(hero);
                    break; // he may be gone, and others with him
                }
            }
        }
    }

    public override void OnDisabled()
    {
        foreach (var side in sides)
            side?.Enabled = false;
    }
}
