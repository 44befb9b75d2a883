/*
 * Steps of a group of lightning bolts, from creating to fading.
 */
namespace Cindervale;

public enum LightningBoltGroupState : byte
{
    Null = 0,
    CreatingLightningBolts = 1,
    WaitingToFadeOut = 2,
    FadingOut = 3,
}
