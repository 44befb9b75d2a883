namespace Cindervale;

public enum ThingHidingLabel : byte
{
    Null = 0,
    Revival = 1,
    WeaponWheel = 2,
    OtherHero = 3,
    Prompt = 4,
}
