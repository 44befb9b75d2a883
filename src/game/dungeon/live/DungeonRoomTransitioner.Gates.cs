namespace Cindervale;

// What nobody may do while a room comes into view.
public sealed partial class DungeonRoomTransitioner
{
    public bool IsActiveOrFading => false;
    public bool CreaturesCanMove => true;
    public bool EnemiesCanMove => true;
    public bool CreaturesCanReceiveDamage => true;
    public bool SoulsCanGoToPlayers => true;

    /// <summary>Steps and landings are heard; not while a room is only being put together.</summary>
    public bool MinorSoundsCanPlay => true;
}

public sealed partial class Game
{
    /// <summary>Nobody hears the steps of those who are just being put into their room.</summary>
    public bool CanPlayMinorSoundEffects => dungeonRoom.IsReady && dungeonRoomTransitioner.MinorSoundsCanPlay;
}
