namespace Cindervale;

/// <summary>
/// Where a control for fingers lies, or how it looks. Players change it while they see the control: in the <see cref="TouchscreenConfigurator"/>.
/// </summary>
/// <param name="id">Its own.</param>
/// <param name="area">What it moves.</param>
/// <param name="standard">Asked each time: it may follow from the shape of the screen.</param>
/// <param name="least">What its slider begins with.</param>
/// <param name="most">What its slider ends with.</param>
public sealed class TouchscreenOption(OptionID id, TouchscreenOptionArea area, Func<int> standard, int least, int most)
    : Option_Number(id, OptionGroup.Input_Touchscreen, standard, least, most)
{
    public TouchscreenOptionArea Area => area;

    /// <summary>All that players are offered, in their language.</summary>
    public UISliderNotchValue[] NotchValues => [.. Offered.Select(value => new UISliderNotchValue((byte)value, Wording(value)))];

    public string DefaultValueString => Wording(DefaultIntAmount);

    /// <summary>0 to 1.</summary>
    public float AsPercentage => Math.Clamp(IntAmount / 100f, 0f, 1f);
}
