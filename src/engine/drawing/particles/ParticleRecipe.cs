namespace Cindervale.Engine;

/// <summary>A number that is drawn anew each time, between two ends.</summary>
public readonly record struct Between(float From, float To)
{
    public float At(float part) => From + (To - From) * part;

    public static implicit operator Between(float always) => new(always, always);
}

internal enum BirthShape : byte { Disc, Ring, Box }

internal enum FlightWay : byte { Fan, Out, In, Sides }

internal enum PictureTurn : byte { Along, Face, Up, Any, Spin }

/// <summary>How one kind of particles is born, flies and fades: a row of assets/effects/particles.md, whose head explains the columns.</summary>
public sealed partial class ParticleRecipe : IShared
{
    private static OrderedMap<string, ParticleRecipe>? all;

    public string Name { get; private init; } = "";

    /// <summary>The heading under which it stands.</summary>
    public string Section { get; private init; } = "";

    /// <summary>How many are emitted at once; the first number is that of the commonest caller.</summary>
    public IReadOnlyList<int> Counts { get; private set; } = [];

    /// <summary>Particles a second, for low and for high density; 0 if it only bursts.</summary>
    public Between Rate { get; private set; }

    /// <summary>Drawn behind the figures.</summary>
    public bool IsBehind { get; private set; }

    /// <summary>Its particles follow their owner.</summary>
    public bool IsLocal { get; private set; }

    /// <summary>Sparks, splinters and puffs: how many burst is up to the player.</summary>
    internal bool IsLavish { get; private set; }

    /// <summary>Bursts that come at the same time share their light: the more have just burst, the fewer come, and a single one is smaller.</summary>
    internal bool IsShared { get; private set; }

    internal Between Pause { get; private set; } // seconds from one to the next; 0 if there is a rate or nothing
    internal Picture[] Pictures { get; private set; } = []; // one that is likelier stands here several times
    internal Between Life { get; private set; }
    internal BirthShape Shape { get; private set; }
    internal Vector2 ShapeSize { get; private set; } // of a disc or ring: the radius, twice
    internal Between Speed { get; private set; }
    internal FlightWay Way { get; private set; }
    internal float WayAngle { get; private set; }
    internal float WaySpread { get; private set; }
    internal float Pull { get; private set; }
    internal float Drag { get; private set; }
    internal PictureTurn Turn { get; private set; }
    internal float TurnSpread { get; private set; }
    internal Between Size { get; private set; }
    internal float[] Sizes { get; private set; } = [];
    internal Color[][] Colors { get; private set; } = [];
    internal Blend Blend { get; private set; }
    internal float Sway { get; private set; }
    internal float Orbit { get; private set; }
    internal float Stretch { get; private set; }

    /// <summary>No pixel is farther from the place of a particle of size 1.</summary>
    internal float Reach { get; private set; }

    internal float LargestSize { get; private set; }

    /// <summary>How many live at once if one burst follows the other, or if it emits steadily.</summary>
    internal float RateFor(ParticleDensity density) => density switch
    {
        ParticleDensity.None when Rate.From != Rate.To => 0f,
        ParticleDensity.Low => Rate.From,
        _ => Rate.To,
    };

    /// <summary>How many burst where the game asks for that many.</summary>
    internal int BurstFor(ParticleDensity density, int number) => density switch
    {
        _ when !IsLavish => number,
        ParticleDensity.None => 0,
        ParticleDensity.Low => number,
        _ => number * 8 / 5,
    };

    internal int UsualNumber => (Counts.Count > 0 ? Counts[0] * 2 : 0) + (int)(Rate.To * Life.To) + 1;

    /// <summary>All recipes in the order of their file. Mistakes in it are logged once, and their rows left out.</summary>
    public static OrderedMap<string, ParticleRecipe> All
    {
        get
        {
            if (all != null)
                return all;
            var mistakes = new List<string>();
            all = Read(File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "particles.md")), mistakes);
            foreach (var mistake in mistakes)
                Log.Error($"particles.md, {mistake}");
            return all;
        }
    }

    /// <summary>The recipe of that name; one that does not exist is logged, and nothing will be seen.</summary>
    public static ParticleRecipe Get(string name)
    {
        if (All.TryGetValue(name, out var recipe))
            return recipe;
        Log.Error($"There is no particle recipe '{name}'; nothing is emitted in its place.");
        recipe = new ParticleRecipe { Name = name };
        All[name] = recipe;
        return recipe;
    }

    public override string ToString() => Name;
}
