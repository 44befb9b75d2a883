namespace Cindervale;

// Whoever has begun means it. If the hero leaves his floor while a blade burns at him, or gets out of the circle of a ball, the foe goes after him, and the blow comes at the end of that way.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float DropsBefore = 0.5f, DropsUntil = 0.2f; // his blow
    private const float CirclesInVainFor = 0.4f;

    // Units.
    private const float DeepestDrop = 6.5f, WidestDrop = 5f;
    private const float FastestDrop = 9f, LiftOfDrop = 2f; // a second

    private float ballReachedAt; // game time

    /// <summary>Over the edge, before the hero or, where the ledge ends right above him, onto him.</summary>
    private void DropIntoBlow()
    {
        if (Weapon is Katana or not MeleeWeapon { SwingsPrimitively: true } || burstsDone > 0 || strikesFromThere || !HasPromised
            || Body.tell is not { Threatens: true, SecondsLeft: > DropsUntil and < DropsBefore and var left } || !Body.HasAFootOnRock || !jumpTimer.IsDone
            || cheats.enemiesStandStill.isEnabled || Aim?.body is not { CenterPointPosition: var hero })
        {
            return;
        }

        var centre = Centre;
        float way = hero.X - centre.X;
        if (centre.Y - hero.Y is < BlockHeight or > DeepestDrop || MathF.Abs(way) > WidestDrop || WouldFillPit(hero))
            return;
        var place = hero.PlusX(-MathF.CopySign(LandsBesideHero, way));
        if (!HasRoomToFly(place with { Y = centre.Y }, place))
            place = hero;
        var above = place with { Y = centre.Y };
        if (!HasRoomToFly(centre, above) || !HasRoomToFly(above, place) || MeetsTrap(centre, place))
            return;
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
        pouncesAt = Math.Clamp((place.X - centre.X) / left, -FastestDrop, FastestDrop);
        Body.Leap(new Vector2(pouncesAt, LiftOfDrop));
    }

    /// <summary>Nobody whirls a ball over the head of a hero who has gone to other ground: he leaps after him, and it comes along.</summary>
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
