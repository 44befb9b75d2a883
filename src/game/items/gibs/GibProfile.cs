namespace Cindervale;

/// <summary>A kind of loose piece: how it looks, sounds and glints, and what it is worth to whoever collects it.</summary>
/// <param name="id">Saved in the record of each piece.</param>
/// <param name="make">A live piece that knows nothing yet.</param>
/// <param name="picture">Below assets/pictures.</param>
public sealed class GibProfile(GibID id, Func<Gib> make, string picture) : CinderClass, IShared
{
    public GibID id { get; } = id;
    public GibType gibType { get; init; }

    /// <summary>In place of the drawing's own colours.</summary>
    public Recolouring? colors { get; init; }

    /// <summary>Of the size in which it was drawn.</summary>
    public float size { get; init; } = 1f;

    public int layer { get; init; } = Layer.Gib_BodyPartOrDebris;

    /// <summary>Of a body: from which joint it breaks.</summary>
    public PuppetPart bodyPart { get; init; } = PuppetPart.Torso;

    /// <summary>The other half of a thing that was drawn once.</summary>
    public bool isMirrored { get; init; }

    /// <summary>Elites have larger ones.</summary>
    public bool isHead { get; init; }

    public bool isRound { get; init; }

    /// <summary>May lie in a chest of surprises.</summary>
    public bool canBeAddedToDatabaseAsRandomTreasure { get; init; }

    /// <summary>Heavy enough to stir the ash where it falls.</summary>
    public bool emitDustCloudsOnGroundCollision { get; init; }

    public SoundEffectProfile? onHitBlockSoundProfile { get; init; }
    public SoundEffectProfile? onCollectSoundProfile { get; init; }

    // Names of particle recipes.
    public string? idleParticles { get; init; }
    public Between idleSparkleWaitDurationRange { get; init; } = new(0.8f, 2.5f); // seconds
    public string? onCollectedParticles { get; init; }
    public int onCollected_numberOfParticlesToEmit { get; init; }
    public string? onCollectedCircleParticle { get; init; }

    /// <summary>Of something that must not be overlooked.</summary>
    public string? pulseParticleSystem { get; init; }
    public float secondsBetweenPulses { get; init; } = 1.6f;
    public int numberOfPulsesToEmit { get; init; } = 1;

    public uint soulsValue { get; init; }

    public Picture Picture => Pictures.Get(picture, colors);

    /// <summary>The same part of another figure.</summary>
    public Picture PictureOf(CreatureFigure figure) => Pictures.Find(figure.folder + picture[picture.LastIndexOf('/')..], figure.colors) ?? Picture;

    internal Gib Make() => make();

    public override string ToString() => id.ToString();
}
