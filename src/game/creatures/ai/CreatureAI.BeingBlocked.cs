namespace Cindervale;

// A shield that stops a blade earns its owner a turn: whoever struck is thrown back by half a tile and more, and threatens nobody until he has found his step again.
public sealed partial class CreatureAI
{
    private const float OutOfStep = 0.66f; // seconds
    private const float ComesToRest = 6f; // a second: of its speed

    private float outOfStepUntil = float.NegativeInfinity; // game time
    private bool hasMetShield; // with the last blow

    /// <summary>A shield has just thrown back what it struck with, or its saw has cut somebody.</summary>
    private bool IsOutOfStep => Clock.Time < outOfStepUntil;

    /// <summary>From the hero behind that shield, on whose side it would else stay.</summary>
    internal bool IsThrownBack => hasMetShield && IsOutOfStep;

    /// <summary>The next blow of a row is announced anew after that.</summary>
    private float SecondsUntilBackInStep => outOfStepUntil + CreatureTell.FlameDuration - Clock.Time;

    /// <param name="hero">Whose shield has stopped it: he may answer, and others wait for that.</param>
    public void OnBladeStopped(Creature hero)
    {
        if (!Enabled)
            return;
        outOfStepUntil = Clock.Time + OutOfStep;
        hasMetShield = Weapon is not Flail; // its ball drops, and its owner stands there
        if (StrikesAgain)
            waited += OutOfStep; // it rests less afterwards
        if (Weapon is Flail && state is CreatureAIState.HoldingMeleeWeaponDown or CreatureAIState.WaitingToAttackAgain)
            EndAttack(Weapon, burstsDone);
        cutHeroAt = Clock.Time;
        hero.TakeTurnFromFoe(withSaw: Body.profile.IsFlyer);
    }

    /// <summary>A saw that stayed at a hero would glow without end, and warn of nothing; at a friend it would cut him to pieces. It flies off first.</summary>
    public void OnSawCut(Creature victim)
    {
        if (!Enabled)
            return;
        (outOfStepUntil, hasMetShield) = (Clock.Time + OutOfStep, false);
        if (victim.BelongsToAPlayer)
            cutHeroAt = Clock.Time;
    }

    /// <summary>In the air it comes to rest where whoever held the shield may answer, and hangs there.</summary>
    private void HangBeforeShield()
    {
        if (!Swerve())
            Body.thisRigidbody.Velocity *= MathF.Max(0f, 1f - ComesToRest * Clock.FrameDelta);
        AnnounceCut(target: null, waits: true);
    }
}

public sealed partial class Creature
{
    private const float TimeToStrikeBack = 0.5f; // seconds

    private float strikesBackUntil = float.NegativeInfinity; // game time

    /// <summary>His shield has just held: nobody begins to threaten him, and whoever hasn't begun to burn yet goes on waiting.</summary>
    internal bool MayStrikeBack => SecondsToStrikeBack > 0f;

    internal float SecondsToStrikeBack => strikesBackUntil - Clock.Time;

    internal void WinTurn() => strikesBackUntil = Clock.Time + TimeToStrikeBack;
}
