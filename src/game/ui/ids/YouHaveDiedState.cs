/*
 * Names the death screen's steps: delays, appearance, three animated stats, the high score notice,
 * and hiding.
 */
namespace Cindervale;

public enum YouHaveDiedState : byte
{
    Null = 0,
    InitialDelay = 1,
    SecondDelay = 2,
    BecomingVisible = 3,
    Visible = 4,
    PauseBeforeShowingStats = 5,
    AnimatingStat1 = 6,
    AnimatingStat2 = 7,
    AnimatingStat3 = 8,
    ShowingHighScoreNotification = 9,
    BecomingHidden = 10,
}
