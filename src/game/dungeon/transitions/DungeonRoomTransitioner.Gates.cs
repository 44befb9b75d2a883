namespace Cindervale;

// What nobody may do while a room comes into view.
public sealed partial class DungeonRoomTransitioner
{
    // Parts of the reveal.
    private const float PlayersMay = 0.1f;
    private const float OthersMay = 0.5f;

    private bool HasRevealed(float part) =>
        state == DungeonRoomTransitionerState.Null || state == DungeonRoomTransitionerState.RevealingRoom && timer.PercentageDone >= part;

    public bool CreaturesCanMove => state == DungeonRoomTransitionerState.FadingToBlack || HasRevealed(PlayersMay);
    public bool EnemiesCanMove => HasRevealed(OthersMay);
    public bool CreaturesCanReceiveDamage => HasRevealed(OthersMay);
    public bool SoulsCanGoToPlayers => state == DungeonRoomTransitionerState.FadingToBlack || HasRevealed(OthersMay);

    public bool IsActiveOrFading => Enabled;
    public bool IsLoadingOrRevealingRoom => state > DungeonRoomTransitionerState.FadingToBlack;
    public bool IsRevealingRoom => state == DungeonRoomTransitionerState.RevealingRoom;
    public bool IsHidingTheRoomCompletelyBlack => IsLoadingOrRevealingRoom && !IsRevealingRoom;

    /// <summary>Steps and landings are heard; not while a room is only being put together.</summary>
    public bool MinorSoundsCanPlay => (!IsRevealingRoom || HasRevealed(OthersMay)) && minorSoundEffectPreventionTimer.IsDone;
}

public sealed partial class Game
{
    /// <summary>Nobody hears the steps of those who are just being put into their room.</summary>
    public bool CanPlayMinorSoundEffects => dungeonRoom.IsReady && dungeonRoomTransitioner.MinorSoundsCanPlay;
}
