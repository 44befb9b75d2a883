namespace Cindervale;

/// <summary>Leads the party from one room into the next.</summary>
public sealed partial class DungeonRoomTransitioner : CinderBehaviour
{
    public bool CreaturesCanMove => true;
    public bool EnemiesCanMove => true;
    public bool CreaturesCanReceiveDamage => true;
    public bool SoulsCanGoToPlayers => true;

    /// <summary>Steps and landings are heard; not while a room is only being put together.</summary>
    public bool MinorSoundsCanPlay => true;
}

public sealed partial class Game
{
    public DungeonRoomTransitioner dungeonRoomTransitioner = null!;

    /// <summary>Nobody hears the steps of those who are just being put into their room.</summary>
    public bool CanPlayMinorSoundEffects => dungeonRoom.IsReady && dungeonRoomTransitioner.MinorSoundsCanPlay;
}
