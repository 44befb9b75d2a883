#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class HealthPotionTicker
{
    /// <summary>Each frame, also for the dead, whose potions run out.</summary>
    public void UpdateHealthPotionTicker(CreatureStruct record)
    {
        if (HasActiveHeals)
            Unfinished.Note("potions that heal little by little");
    }
}
