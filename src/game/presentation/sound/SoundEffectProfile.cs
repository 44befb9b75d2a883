namespace Cindervale;

/// <summary>
/// A sound by the name that the game has for it. Loudness, variety and the pause before it is heard again stand in its recipe; here stands
/// only what differs between those who share a recipe: <c>Of("menu_move") with { pitch = 0.9f }</c>.
/// </summary>
public sealed record SoundEffectProfile
{
    private readonly string recipe;
    private Sound? sound;

    public SoundEffectType type { get; init; }
    public float volume { get; init; } = 1f;
    public float pitch { get; init; } = 1f;

    private SoundEffectProfile(string recipe) => this.recipe = recipe;

    /// <param name="recipe">A name in assets/sounds/effects.</param>
    public static SoundEffectProfile Of(string recipe) => new(recipe);

    /// <summary>What an alert says is heard while everything else is silent.</summary>
    public bool CanBePaused => type != SoundEffectType.AlertBox;

    internal Sound? Sound => sound ??= Sounds.Get(recipe);

    /// <summary>Heard equally loud everywhere.</summary>
    /// <param name="pitch_forceValue">In place of its own.</param>
    /// <returns>Where it plays, to stop it early. Null if it was heard a moment ago, or while there is no scene.</returns>
    public SoundSource? PlaySoundEffect(float? pitch_forceValue = null) =>
        SoundEffectPlayer.Global.Exists() ? SoundEffectPlayer.Global.Play(this, pitch_forceValue ?? pitch) : null;

    public override string ToString() => recipe;
}
