namespace Cindervale;

// The great are beaten back now and then (CreatureBody.GivingGround.cs). They come on again from elsewhere, so that no fight repeats one exchange.
public sealed partial class CreatureAI
{
    private const float LeapsFor = 2f * CreatureBody.BaseJumpForce / Physics.Gravity; // seconds
    private const float FarthestLeap = 6f; // units
    private const float LandsBeyond = 2.4f; // units behind a hero

    private bool comesOnAgain; // as soon as it is on its feet

    /// <summary>It rests now, and not afterwards.</summary>
    public void OnBeatenBack()
    {
        if (!Enabled)
            return;
        ForgetAttack();
        outOfStepUntil = Clock.Time + BodyMotion.BeatenFor;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        (comesOnAgain, isLongPause) = (true, false);
    }

    /// <summary>Over the hero's head, if there is room behind him: he has to turn, and the fight goes the other way.</summary>
    private void ComeOnAgain()
    {
        if (!comesOnAgain || IsOutOfStep || !Body.IsGrounded)
            return;
        comesOnAgain = false;
        if (visiblePlayerCreature is not { body: { } hero } || cheats.enemiesStandStill.isEnabled || !Body.HasRoomToJump)
            return;
        var (centre, there) = (Centre, hero.CenterPointPosition);
        var place = there.PlusX(there.X < centre.X ? -LandsBeyond : LandsBeyond);
        float way = place.X - centre.X;
        if (MathF.Abs(way) > FarthestLeap || !IsFree(there, place) || IsFree(place, place.PlusY(-RoomToLand)))
            return;
        Jump();
        Body.thisRigidbody.Velocity = Body.thisRigidbody.Velocity with { X = way / LeapsFor };
        outOfStepUntil = Clock.Time + LeapsFor;
    }
}
