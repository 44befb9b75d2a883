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
