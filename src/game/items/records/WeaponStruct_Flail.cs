namespace Cindervale;

/// <summary>A flail remembers how far its chain has run out.</summary>
public sealed partial class WeaponStruct_Flail() : WeaponStruct(InventoryItemID.Weapon_Flail)
{
    private const float chainExtensionRate = 3.5f; // units per second
    private const float chainRetractionRate = 4.5f;
    public const float MaxChainLength = 4.25f; // units

    public readonly Timer timer = new();
    public float chainLength;
    public FlailState state;

    public bool IsFullyExtended => chainLength >= MaxChainLength;

    /// <summary>Until a chain that runs out is so long.</summary>
    public static float SecondsOutTo(float length) => length / chainExtensionRate;

    /// <summary>Until a chain of that length is all back.</summary>
    public static float SecondsBackFrom(float length) => length / chainRetractionRate;

    /// <summary>As far as one can say now: at the end of the turn in which it is all out, the chain comes back.</summary>
    public float ChainLengthIn(float seconds)
    {
        if (state != FlailState.Extending)
            return MathF.Max(0f, chainLength - seconds * chainRetractionRate);
        float untilOut = (MaxChainLength - chainLength) / chainExtensionRate, comesBackFor = seconds - timer.SecondsRemaining;
        return comesBackFor > 0f && untilOut < timer.SecondsRemaining
            ? MaxChainLength - comesBackFor * chainRetractionRate
            : MathF.Min(chainLength + seconds * chainExtensionRate, MaxChainLength);
    }

    /// <summary>Each frame in which it swings outwards.</summary>
    public void ExtendChainLength(float seconds)
    {
        state = FlailState.Extending;
        chainLength = Math.Min(chainLength + seconds * chainExtensionRate, MaxChainLength);
    }

    /// <summary>Each frame in which it comes back.</summary>
    public void DecreaseChainLength(float seconds)
    {
        chainLength = Math.Max(0f, chainLength - seconds * chainRetractionRate);
        state = chainLength > 0f ? FlailState.Retracting : FlailState.Null;
    }
}
