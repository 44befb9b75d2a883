/*
 * Small helpers for interface texts and hints: labels and potion messages are looked up by string
 * ID, and a touch control's colour pulse runs from its creation until enough taps are counted.
 */
namespace Cindervale;

/// <summary>A small coloured label on the row of a change.</summary>
public sealed record ChangelogTag(string stringID_name, Color textColor, Color backgroundColor)
{
    public string Name => GetString(stringID_name);
}

/// <summary>Lets a control for fingers pulse until the player has found it.</summary>
public sealed class TouchscreenImageCalloutHandler : CinderBehaviour
{
    public ColorLerper[] colorLerpers = [];
    public Color defaultColor = Color.White;
    /// <summary>
    /// With 0 the pulse never starts, and taps change nothing.
    /// </summary>
    public byte tapsToDisable = 3;
    private byte tapCount;

    public override void OnCreated()
    {
        if (tapsToDisable == 0)
            return;
        foreach (var lerper in colorLerpers)
            lerper.BeginLerping();
    }

    public void IncreaseTapCount()
    {
        // With 3, taps one and two return here and the third goes on. Later taps stop at the first
        // test, so the byte cannot overflow and the ending runs once.
        if (tapCount >= tapsToDisable || ++tapCount < tapsToDisable)
            return;
        foreach (var lerper in colorLerpers)
        {
            // Starts from the tint of this moment, so the pulse fades to the default colour
            // without a jump.
            lerper.colorStart = lerper.graphic?.Tint ?? defaultColor;
            lerper.colorEnd = defaultColor;
            lerper.profile = ColorLerperProfile.KeepSceneObjectActiveOnFinish;
            lerper.BeginLerping();
        }
    }
}

public static partial class ExtensionMethods
{
    /// <summary>Why a potion cannot be drunk.</summary>
    public static string Message(this ConsumptionAvailability availability) => availability switch
    {
        ConsumptionAvailability.RoomDoesNotAllowHealing => GetString("Potion_RoomProhibitsHealing"),
        ConsumptionAvailability.CreatureHasFullHealth => GetString("Potion_Warning_HealthAlreadyFull"),
        ConsumptionAvailability.CreatureIsBusyDrinking => GetString("Potion_CreatureIsBusyDrinking"),
        ConsumptionAvailability.CreatureNotAlive => GetString("Potion_CreatureNotAlive"),
        _ => GetString("Potion_CantUsePotionsRightNow"),
    };
}
