namespace Cindervale;

/// <summary>How much a camera shows.</summary>
public sealed partial class CameraSizeProfile : CinderClass
{
    public float defaultSize;
    public float defaultSize_alt_fourThreeRatio;
}
