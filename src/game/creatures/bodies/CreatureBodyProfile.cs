namespace Cindervale;

/// <summary>A kind of body: how it looks, sounds and moves, and whether players may have it. The rows stand in <c>CreatureBodyProfile.Rows.cs</c>.</summary>
/// <param name="id">Saved in each creature's record.</param>
/// <param name="folder">Of its figure, below assets/pictures.</param>
/// <param name="sounds">What it is heard with.</param>
public sealed partial class CreatureBodyProfile(CreatureBodyID id, string folder, CreatureSounds sounds) : CinderClass, IShared
{
    public CreatureBodyID id { get; } = id;
    public CreatureFigure figure { get; } = new(folder);
    public CreatureSounds sounds { get; } = sounds;

    /// <summary>The shape that bumps into walls, in units.</summary>
    public Vector2 size { get; init; } = new(1f, 1.6f);

    /// <summary>How high it floats.</summary>
    public float hover { get; init; }

    public MovementSpeedRank movementSpeedRank { get; init; } = MovementSpeedRank.Average;
    public BloodType bloodType { get; init; }

    /// <summary>Players may have it once they have earned it.</summary>
    public bool canBeChosenDuringGameSetup { get; init; }

    /// <summary>Earns it for the players; null if it is free from the start.</summary>
    public TaskID relatedTaskID_characterUnlock { get; init; }

    public bool isSmall { get; init; }

    /// <summary>Keeps itself out of the walls.</summary>
    public bool attachPositionFixer { get; init; } = true;

    /// <summary>Heard letter by letter when it speaks; null for those who have nothing to say.</summary>
    public SoundEffectProfile? speechSoundEffect { get; init; }

    /// <summary>Of the paper with its words.</summary>
    public SpeechBubbleColorProfile speechBubbleColors { get; init; } = SpeechBubbleColorProfile.Resident;

    /// <summary>Exchanged for players who have it; at least the eyes of those who were drawn as foes.</summary>
    public Recolouring? heroesColors { get; init; } = folder.StartsWith("enemy/", StringComparison.Ordinal) ? CreatureFigure.heroesEyes : null;

    /// <summary>A picture that belongs to the figure and moves with its arm.</summary>
    public string? inHand { get; init; }

    public BossID bossID { get; init; }

    /// <summary>Glowing eyes and what is around them, before it strikes.</summary>
    public CreatureTellProfile tellProfile { get; init; } = CreatureTellProfile.Red;

    private readonly string textID = "CreatureBody_" + id.ToString().Replace("Blacksmith_", "Blacksmith", StringComparison.Ordinal);

    public string Name => GetString(textID);
    public string Description => GetString(textID + "_Description");
    public string ToUnlock => GetString(textID + "_ToUnlock");
    public RacialTrait RacialTrait => RacialTrait.Of(id);
    /// <summary>As a hero has it.</summary>
    public Picture squarePortrait =>
        Pictures.Get("portrait/" + figure.folder[(figure.folder.IndexOf('/', StringComparison.Ordinal) + 1)..], heroesColors);

    public bool IsFlyer => hover > 0f;

    public SoundEffectProfile? footstepSoundProfile => sounds.footstep;
    public SoundEffectProfile? exclamationSoundProfile => sounds.exclamation;
    public SoundEffectProfile? jumpSoundProfile => sounds.jump;
    public SoundEffectProfile? onHitSoundProfile => sounds.onHit;
    public SoundEffectProfile? deathSoundProfile => sounds.death;

    /// <summary>Players may have it now.</summary>
    public bool IsUnlockedForMagicMirror => Account.HasCompletedTask(relatedTaskID_characterUnlock);

    public override string ToString() => id.ToString();
}

/// <summary>What a body is heard with; null for silence.</summary>
public sealed record CreatureSounds(
    SoundEffectProfile? footstep, SoundEffectProfile? exclamation, SoundEffectProfile? jump, SoundEffectProfile? onHit, SoundEffectProfile? death)
{
    public CreatureSounds(string? footstep, string? exclamation, string? jump, string? onHit, string? death)
        : this(Make(footstep), Make(exclamation), Make(jump), Make(onHit), Make(death)) { }

    private static SoundEffectProfile? Make(string? name) => name == null ? null : new(name);
}
