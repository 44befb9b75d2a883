namespace Cindervale;

/// <summary>Somebody who plays on this machine, or the system player, who drives the menus when nobody plays.</summary>
public sealed partial class Player : CinderBehaviour
{
    /// <summary>The player's record in the run, if one is being played.</summary>
    public PlayerStruct? playerStruct;

    /// <summary>Forgets where the creature was told to walk.</summary>
    public void StopMoving() => Unfinished.Note("creatures that walk");

    public void HardReset(bool nullifyInputDevice)
    {
        playerStruct = null;
        if (nullifyInputDevice)
            Unfinished.Note("players give back their devices");
    }

    /// <summary>What this player plays as now; null without a creature.</summary>
    public LastUsedPlayerInfo? LastUsedInfo => playerStruct?.lastUsedPlayerInfo;
}
