namespace Cindervale;

// Nobody is struck again before he has seen what has struck him.
public sealed partial class Creature
{
    // Seconds.
    internal const float TimeToAnswer = 0.5f;
    private const float TimeToAnswerCut = 0.25f; // saws never rest: nobody else would get his turn
    private const float BetweenShots = 1f; // from one that has struck him to the cast of the next, whoever shoots: he sees whose turn it is
    private const float TimeToMoveOn = 0.1f; // after his own blow has held him
    private const float MuzzlesWaitFor = 0.5f; // after a foe's threat or blow

    private float threatenedAt = float.NegativeInfinity; // game time
    private float sparedUntil = float.NegativeInfinity, struckAt = float.NegativeInfinity, shotAt = float.NegativeInfinity; // game time

    /// <summary>Nothing strikes this hero now, nor one of the great who roars or is away, whoever it comes from: it passes him by. What is in his blood goes on.</summary>
    public bool IsSpared => Clock.Time < sparedUntil || body is { IsAway: true };

    /// <summary>A hero who sees stars, or has only just come to: neither traps hurt him nor whoever bursts beside him, perhaps set off by what has stunned him.</summary>
    internal bool CannotStepAside => BelongsToAPlayer && FreeSinceStun < TimeToAnswer;

    /// <summary>While a foe burns at this hero, or something he has shot is on its way, and for a moment after: what shoots out of walls takes turns with them.</summary>
    internal float SecondsWithoutMuzzles => MathF.Max(threatenedAt + MuzzlesWaitFor - Clock.Time, shotTimer.SecondsRemaining);

    internal float SecondsUntilNextShot => shotAt + BetweenShots - Clock.Time;

    internal bool IsBeingStruck => struckAt == Clock.Time;

    internal void Spare(float seconds) => sparedUntil = MathF.Max(sparedUntil, Clock.Time + seconds);

    /// <summary>Foes wait meanwhile: a blow that counts for nothing would look like a fault.</summary>
    internal void LetAnswer(float seconds = TimeToAnswer)
    {
        Spare(seconds);
        GiveTurnTo(default, MathF.Max(seconds, SecondsToAnswer));
    }

    internal void OnHeroWasStruck(InventoryItemID weaponID, bool byHero)
    {
        struckAt = Clock.Time;
        if (weaponID.IsRangedWeapon() && !byHero)
            shotAt = Clock.Time;
        if (byHero)
            SpareFromHeroes(TimeToLearn);
        Spare(TimeToAnswer);
        TakeTurnFromFoe(withSaw: weaponID == InventoryItemID.Weapon_Buzzsaw);
    }

    /// <summary>It has struck, or a shield has stopped it.</summary>
    internal void TakeTurnFromFoe(bool withSaw) => GiveTurnTo(default, withSaw ? TimeToAnswerCut : TimeToAnswer);

    /// <summary>Where his last blow lands, his figure stands still: it would be struck before one sees him step aside.</summary>
    internal void OnHeldByLastBlow(float seconds)
    {
        if (BelongsToAPlayer)
            Spare(seconds + TimeToMoveOn);
    }
}
