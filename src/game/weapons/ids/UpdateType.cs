namespace Cindervale;

/// <summary>Which step of the engine moves something.</summary>
public enum UpdateType : byte
{
    None = 0,
    Frame = 1,
    FixedStep = 2,
}
