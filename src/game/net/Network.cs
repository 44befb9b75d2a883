namespace Cindervale;

/// <summary>The messages that players of an online run send each other.</summary>
public sealed partial class Network : CinderBehaviour
{
    /// <summary>Of the passwords that guard runs.</summary>
    public const int PasswordStringLength = 32;

    public static Network Global { get; internal set; } = null!;

    /// <summary>In milliseconds; -1 without a connection.</summary>
    public int PingOfServer { get; internal set; } = -1;

    /// <summary>What its owner calls it, if it is called anything.</summary>
    public string ServerName { get; internal set; } = "";
}
