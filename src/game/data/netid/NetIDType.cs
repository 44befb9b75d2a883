namespace Cindervale;

public enum NetIDType : byte
{
    /// <summary>Shared state of the run; online only the server gives them out.</summary>
    Master = 0,

    /// <summary>Short-lived things.</summary>
    Temp = 1,
}
