namespace Cindervale;

/// <summary>What players read about the end of a connection.</summary>
public static class DisconnectReason_ExtensionHelper
{
    /// <summary>What the server said.</summary>
    public static string ToSentence(this DisconnectReason reason, string serverVersion = "") => reason switch
    {
        DisconnectReason.DevTesting or DisconnectReason.FinishedSendingOnlineCoopSavedGames => reason.ToString(),
        DisconnectReason.VersionMismatch => GetString("DisconnectReason_VersionMismatch")
            .Replace("[client_version]", app.version.GetString_XXX(appendLetter: false), StringComparison.Ordinal)
            .Replace("[server_version]", UIText.Plain(serverVersion), StringComparison.Ordinal),
        DisconnectReason.PlatformNotAllowed =>
            GetString("DisconnectReason_PlatformNotAllowed").Replace("[platform_type]", platform.ClientPlatformIDForHeartbeats, StringComparison.Ordinal),
        DisconnectReason.GameDoesNotExist =>
            GetString("DisconnectReason_GameDoesNotAppearToBeRunning") + StringConsts.NewLine + GetString("DisconnectReason_TryLoadingGameOrRefresh"),
        DisconnectReason.GameIsAlreadyLoaded =>
            GetString("DisconnectReason_GameIsAlreadyLoaded") + StringConsts.NewLine + GetString("DisconnectReason_GameIsAlreadyLoaded_Continued"),
        DisconnectReason.InvalidRoomNumber_RoomNumberTooHigh =>
            GetString("DisconnectReason_InvalidRoomNumber") + Language.Current.singleSpace + GetString("DisconnectReason_RoomNumberIsTooHigh"),
        DisconnectReason.TimedOut => GetString("DisconnectReason_LanewireLib_Timeout"),
        DisconnectReason.PartyHasDied => GetString("DisconnectReason_ThePartyHasDied"),
        DisconnectReason.FailedToAddPeer => GetString("Network_FailedToAddPeer"),
        > DisconnectReason.Null and < DisconnectReason.INTERNAL_Afk when Enum.IsDefined(reason) => GetString("DisconnectReason_" + reason),
        _ => GetString("DisconnectReason_Null"),
    };

    /// <summary>What this machine noticed.</summary>
    public static string ToSentence(this NetworkEnd cause) => cause switch
    {
        NetworkEnd.Reconnect => GetString("Network_Reconnect") + Language.Current.period,
        NetworkEnd.PeerToPeerConnection => cause + Language.Current.period,
        NetworkEnd.PeerNotFound => GetString("DisconnectReason_Null"),
        _ => GetString("DisconnectReason_LanewireLib_" + cause),
    };
}
