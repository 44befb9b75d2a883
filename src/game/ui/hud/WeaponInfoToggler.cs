#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>Makes the words about the held weapon small while its owner fights.</summary>
public sealed partial class WeaponInfoToggler : CinderBehaviour
{
    public void ToggleInfoForSingleplayerIfNeeded(CombatAction action) { }
}
