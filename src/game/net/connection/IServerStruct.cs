namespace Cindervale;

/// <summary>Something that this machine can connect to: a server, or a run on one.</summary>
public interface IServerStruct
{
    string ServerName { get; }
    string Address { get; }
    ushort Port_UDP { get; }

    /// <summary>For networks that close UDP; 0 if the server has no such door.</summary>
    ushort Port_TCP { get; }

    string Version { get; }
    string ConnectionKey => Network.RelayServerConnectionKey;

    /// <summary>Zero for a server itself.</summary>
    NetID ExistingGameNetID { get; }

    bool IsOfficial { get; }

    /// <summary>The player wants to begin a run there.</summary>
    void OnBeganInitialisingAsHost() { }
}
