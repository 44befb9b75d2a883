#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>The wheel from which a player picks a weapon.</summary>
public sealed partial class WeaponWheel2 : CinderBehaviour
{
    public Creature creature = null!;

    public bool IsShowing => Object.Active;

    /// <summary>It is shown and not already on its way out.</summary>
    public bool IsBeingNavigated => IsShowing;

    /// <summary>Until there is a wheel, its key must not hold the hero.</summary>
    public bool CanBeShown
    {
        get
        {
            Unfinished.Note("the wheel of weapons");
            return false;
        }
    }

    public void ShowWeaponWheel() { }
    public void HideWeaponWheel(bool hideImmediately) => Object.Active = false;
    public void ProcessWeaponWheelInput(Player player) { }
}
