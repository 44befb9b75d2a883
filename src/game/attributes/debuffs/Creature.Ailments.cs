namespace Cindervale;

// Stars take the keys out of a player's hands, and poison costs him half a life. So neither befalls him again soon, nor in a room that he has only just entered: what would bring
// it hurts, and that is all.
public sealed partial class Creature
{
    // Seconds.
    private const float AfterStars = 22f, AfterPoison = 15f, InNewRoom = 12f;
    private const float AfterStarsOfFoes = 2f; // each who outlives the first ones gets to answer

    private float noStarsUntil = float.NegativeInfinity, noPoisonUntil = float.NegativeInfinity; // game time

    /// <summary>It may still be hurt by what would bring this.</summary>
    public bool IsSafeFrom(DebuffID debuffID) => Clock.Time < debuffID switch
    {
        DebuffID.Stunned => noStarsUntil,
        DebuffID.Poisoned => noPoisonUntil,
        _ => float.NegativeInfinity,
    };

    internal void OnCameTo()
    {
        cameToAt = Clock.Time;
        noStarsUntil = Clock.Time + (BelongsToAPlayer ? AfterStars : AfterStarsOfFoes);
    }

    internal void OnPoisonHasLeft()
    {
        if (BelongsToAPlayer)
            noPoisonUntil = Clock.Time + AfterPoison;
    }

    /// <param name="seconds">Until one sees it.</param>
    internal void OnEntersRoom(float seconds)
    {
        noStarsUntil = MathF.Max(noStarsUntil, Clock.Time + seconds + InNewRoom);
        noPoisonUntil = MathF.Max(noPoisonUntil, Clock.Time + seconds + InNewRoom);
    }
}
