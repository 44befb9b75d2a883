namespace Cindervale;

// One of the great always threatens: nobody sees him look on beside a hero. He turns to whoever comes up behind him, and small ones leave him their place and their turn.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float LongestIdle = 0.7f;
    private const float CalmOfTheGreat = 0.5f; // after a threat that came to nothing
    private const float LongestWaitForGreat = 4f; // without a threat of its own

    /// <summary>One of the great has rested, and threatened nobody for so long that players begin to forget him.</summary>
    private bool IsIdle => creature.IsElite && !IsSecond && restTimer.SecondsRemaining <= 0f && Clock.Time - threatenedAt > LongestIdle;

    /// <summary>On patrol: nobody strikes one of the great from behind before he has threatened.</summary>
    private bool HearsSteps => creature.IsElite && IsStrolling && FindNearestHero(EndOfLine) != null;

    /// <summary>A shield that stops one small foe after the other doesn't keep the great from its owner.</summary>
    private bool LetsStrikeBack(Creature hero) => hero.MayStrikeBack && !IsIdle;

    private bool LeavesTurnToGreat(Creature hero) =>
        !creature.IsElite && Clock.Time - hero.greatAskedAt < StaysFreeFor && Clock.Time - threatenedAt < LongestWaitForGreat;

    /// <summary>He could threaten the hero beside him, if the small ones let him.</summary>
    private void AskForTurn()
    {
        if (IsIdle && state == CreatureAIState.Pursuing && TakesTurns && !Body.IsHelpless && !IsOutOfStep && !HandIsEmpty && !HasToBreathe
            && visiblePlayerCreature is { body: { } body } hero && Vector2.Distance(Centre, body.CenterPointPosition) < EndOfLine)
        {
            hero.greatAskedAt = Clock.Time;
        }
    }
}

public sealed partial class Creature
{
    /// <summary>Game time: one of the great is idle beside this hero.</summary>
    internal float greatAskedAt = float.NegativeInfinity;
}
