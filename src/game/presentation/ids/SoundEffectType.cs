namespace Cindervale;

/// <summary>Sounds of the alert box go on when the others are paused.</summary>
public enum SoundEffectType : byte
{
    Generic = 0,
    AlertBox = 1,
}
