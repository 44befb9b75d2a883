namespace Cindervale;

/// <summary>A soul: it rises beside the slain creature, waits a moment and then flies to its new owner.</summary>
public sealed partial class GibStruct_Soul() : GibStruct(GibID.Soul)
{
    public GibSoulState soulState;

    // Only until it sets out.
    public readonly Timer timer = new();
    public Vector2 originalPosition;
    public Vector2 previousPosition;
    public Vector2 nearbyPosition;

    public float currentMovementSpeed;

    /// <summary>The only creature that may collect it.</summary>
    public NetID targetCreatureNetID;
}
