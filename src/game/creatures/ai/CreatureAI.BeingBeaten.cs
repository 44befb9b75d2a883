namespace Cindervale;

// Something breaks off a foe now and then (CreatureBody.Breaking.cs). The great come on again from elsewhere, so that no fight repeats one exchange.
public sealed partial class CreatureAI
{
    // Units.
    private const float LandsBeyond = 2.2f; // a hero
    private const float FarthestOverHero = 6.2f;

    private bool comesOnAgain; // as soon as it is on its feet

    /// <summary>An elite is on its knees: whatever it was about to do is over.</summary>
    public void OnBroken()
    {
        if (!Enabled)
            return;
        LoseTurn(BodyMotion.BeatenFor);
        comesOnAgain = true;
        blowsTaken = 0;
    }

    /// <summary>It was driven back, and has to come on again: it rests less for that, so that it strikes as often as if it had stood.</summary>
    /// <param name="seconds">For the way.</param>
    internal void MakeUpFor(float seconds)
    {
        if (restTimer.IsRunning)
            restTimer.ExtendDuration(-seconds);
        else
            waited += seconds;
    }

    /// <summary>Over the hero's head, if there is room behind him: he has to turn, and the fight goes the other way.</summary>
    private void ComeOnAgain()
    {
        if (!comesOnAgain || IsOutOfStep || !CanLeap)
            return;
        comesOnAgain = false;
        LeapOverHero();
    }

    private bool LeapOverHero()
    {
        if (state != CreatureAIState.Pursuing || visiblePlayerCreature is not { body: { } hero } || !Body.HasRoomToJump)
            return false;
        var (centre, there) = (Centre, hero.CenterPointPosition);
        var place = there.PlusX(there.X < centre.X ? -LandsBeyond : LandsBeyond);
        bool isGood = MathF.Abs(place.X - centre.X) < FarthestOverHero && IsFree(centre, there) && IsFree(there, place) && !IsFree(place, place.PlusY(-RoomToLand));
        if (!isGood || IsLandingTaken(place))
            return false;
        LeapTo(centre, place, CreatureBody.BaseJumpForce);
        return true;
    }
}
