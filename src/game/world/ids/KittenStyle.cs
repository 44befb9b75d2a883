namespace Cindervale;

/// <summary>The look that a blessing gives to its kitten.</summary>
public enum KittenStyle : ushort
{
    Default = 0,
    Wisp = 1,
    Corrupted = 2,
    LovelyHairball = 3,
    Electric = 4,
    Speedy = 5,
    MasterBeam = 6,
    Leafy = 7,
    StormCloud = 8,
    Multishot = 9,
}
