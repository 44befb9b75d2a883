namespace Cindervale;

// One of the great always threatens: nobody sees him look on beside a hero. He turns to whoever comes up behind him, and small ones leave him their place.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float LongestIdle = 0.7f;
    private const float CalmOfTheGreat = 0.5f; // after a threat that came to nothing

    /// <summary>One of the great has rested, and threatened nobody for so long that players begin to forget him.</summary>
    private bool IsIdle => creature.IsElite && !IsSecond && restTimer.SecondsRemaining <= 0f && Clock.Time - threatenedAt > LongestIdle;

    /// <summary>On patrol: nobody strikes one of the great from behind before he has threatened.</summary>
    private bool HearsSteps => creature.IsElite && IsStrolling && FindNearestHero(EndOfLine) != null;

    /// <summary>A shield that stops one small foe after the other doesn't keep the great from its owner.</summary>
    private bool LetsStrikeBack(Creature hero) => hero.MayStrikeBack && !IsIdle;
}
