namespace Cindervale;

// Parts of weapons that nobody can use yet.

/// <summary>The leap and the blow of a scythe.</summary>
public sealed partial class ScytheModule : CinderBehaviour;

/// <summary>A saw on the arm of a flyer.</summary>
public sealed partial class ZavivuBuzzsawModule : CinderBehaviour
{
    public void OnWeaponUpdate() => Unfinished.Note("saws that cut");
}

/// <summary>A ball on a chain. Until the chain swings, it strikes like an axe.</summary>
public sealed partial class Flail : MeleeWeapon;

/// <summary>Long and heavy. Until its owner leaps with it, it strikes like an axe.</summary>
public sealed partial class ScytheWeapon : MeleeWeapon;
