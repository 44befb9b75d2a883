/*
 * Tells progress bars apart by where they stand: two achievement places and a quasi-modal.
 */
namespace Cindervale;

public enum ProgressBarType : byte
{
    Null = 0,
    AchievementRightPanel = 1,
    AchievementTopRight = 2,
    QuasiModal = 3,
}
