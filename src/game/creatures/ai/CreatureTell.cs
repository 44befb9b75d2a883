#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>The glow that warns of an attack.</summary>
public sealed partial class CreatureTell : CinderBehaviour
{
    public CreatureTellProfile? profile;
    [Own] public CreatureTellMode mode;
    public readonly Timer glowTimer = new();

    public bool IsShowing => mode == CreatureTellMode.Showing;

    /// <returns>False if it glows already.</returns>
    public bool StartTell(CreatureTellProfile? newProfile)
    {
        Unfinished.Note("attacks are announced");
        return false;
    }
}

/// <summary>In which colours an attack is announced.</summary>
public sealed partial record CreatureTellProfile(Color eyeColor, Color glowColor) : IShared;
