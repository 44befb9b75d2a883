namespace Cindervale;

/// <summary>One player in the public list of online games.</summary>
/// <param name="name">As it was typed: whoever shows it makes it harmless.</param>
/// <param name="steamID">The account in a store; 0 if there is none.</param>
public readonly record struct PlayerHeartbeat(string name, ulong steamID)
{
    public PlayerHeartbeat(PlayerStruct playerStruct) : this(playerStruct.name, playerStruct.steamAccountID) { }
}
