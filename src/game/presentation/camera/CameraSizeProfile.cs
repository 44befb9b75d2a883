namespace Cindervale;

/// <summary>How much a camera shows: half the height of its picture, in world units.</summary>
public sealed partial class CameraSizeProfile : CinderClass
{
    public float defaultSize = 7.4f;

    /// <summary>For screens that are nearly square, and would cut off the sides.</summary>
    public float defaultSize_alt_fourThreeRatio = 9.7f;

    public float DefaultSize => DeviceScreen.RatioIsFourThree ? defaultSize_alt_fourThreeRatio : defaultSize;
}

public abstract partial class Platform
{
    public readonly CameraSizeProfile cameraSizeProfile = new();
}
