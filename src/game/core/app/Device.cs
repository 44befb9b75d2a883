namespace Cindervale;

/// <summary>This machine and the part it plays in an online run.</summary>
public sealed partial class Device : CinderBehaviour
{
    public static Device Global { get; internal set; } = null!;

    /// <summary>Connected to an online run, or serving one.</summary>
    public bool isOnline;
}
