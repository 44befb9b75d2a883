namespace Cindervale;

/// <summary>How a device reaches the relay server: plain datagrams or the tunnel over TCP.</summary>
public enum SocketMode : byte
{
    Null = 0,
    UDP = 1,
    TCP = 2,
}
