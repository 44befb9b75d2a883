namespace Cindervale;

// Nobody whirls a ball over the head of a hero who has gone to other ground: he leaps after him, and it comes along.
public sealed partial class CreatureAI
{
    private const float CirclesInVainFor = 0.4f; // seconds

    private float ballReachedAt; // game time

    /// <summary>A friend who steps back before him pushes him out of reach: he means it all the same, and follows his ball.</summary>
    private bool WhirlsAfterStep(Vector2 hero) => Weapon is Flail && Vector2.Distance(Centre, hero) < WeaponStruct_Flail.MaxChainLength + StepToStrikeAnyway && IsFree(Centre, hero);

    private bool LeapsWithBall(Vector2 centre)
    {
        if (Weapon is not Flail { IsBusySwinging: true } flail || visiblePlayerCreature is { body.CenterPointPosition: var hero } && flail.IsCloseEnoughToAttackAsAI(this, hero))
            ballReachedAt = Clock.Time;
        if (Clock.Time - ballReachedAt < CirclesInVainFor || !directWayTimer.IsDone || !HasFeetToLeap || IsSecond || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body.CenterPointPosition: var there })
            return false;
        directWayTimer.SetNewDuration(LooksForLandingAgain);
        if ((FindPlaceBeside(there, centre) ?? (creature.IsElite ? FindPlaceOnWay(centre, there) : null)) is not { } place)
            return false;
        LeapTo(centre, place);
        return true;
    }
}
