namespace Cindervale;

// Nobody is struck down by one foe at an even beat: after a heavy blow, and after two quick ones, it has to breathe. Others may strike meanwhile.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float Breath = 1f, MoreForShare = 2f; // of all the hero's health
    private const float QuickBlows = 2f; // from one to the next
    private const float GloatsFor = 4f; // at most
    private const float HeroGetsUpIn = 0.75f; // as `hurled` in motions.md

    private float struckHeroAt = float.NegativeInfinity, hurtHeroAt = float.NegativeInfinity, hurtHeroWithAllAt = float.NegativeInfinity, breathesUntil = float.NegativeInfinity; // game time

    /// <summary>Its row is over, and it threatens nobody but whoever goes on striking it. A hero's stars last as long.</summary>
    private bool HasToBreathe => Clock.Time < breathesUntil && !HasToAnswer && !FollowsUp && visiblePlayerCreature is not { IsAffectedByStunDebuff: true };

    /// <summary>One of the great has just struck a hero with all that he has, and rests now: one sees how glad he is.</summary>
    internal bool Gloats => creature.IsElite && Clock.Time - hurtHeroWithAllAt < GloatsFor;

    /// <param name="isHeavy">He won't stand many of those.</param>
    /// <param name="share">Of all his health.</param>
    internal void OnHurtHero(bool isHeavy, float share)
    {
        (hasHurtHero, struckHeroAt) = (true, Clock.Time);
        if (!Enabled || !TakesTurns || Weapon is Flail) // whose ball comes round when it comes
            return;
        bool hasDoneEnough = isHeavy || Clock.Time - hurtHeroAt < QuickBlows;
        hurtHeroAt = hasDoneEnough ? float.NegativeInfinity : Clock.Time;
        if (hasDoneEnough)
            (hurtHeroWithAllAt, breathesUntil) = (Clock.Time, Clock.Time + Breath + MoreForShare * share);
        if (hasDoneEnough && creature.IsElite && state == CreatureAIState.Pursuing && !IsCommitted)
            Breathe(); // his shot has come only now
    }

    /// <summary>It pants for exactly as long.</summary>
    private void Breathe()
    {
        if (!HasToBreathe)
            return;
        if (FightsDuel)
            breathesUntil = MathF.Min(breathesUntil, Clock.Time + OpenForTwo);
        restTimer.SetNewDuration(breathesUntil - Clock.Time);
        isLongPause = true;
        SendTellState(NetworkMessage_SetCreatureTellState.BreathesFor(restTimer.SecondsRemaining - FindsBreathBefore), sendNetworkMessage: true);
    }
}
