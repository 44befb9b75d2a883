namespace Cindervale;

// Who shoots or casts strikes once in his first third, as the great do. After his first roar a second one follows at once out of a leap over the hero's head, and after the second roar a third
// one from right before him, whatever the ones before have come to: a hero who has answered one has to turn round. Only then he is open, and pants for as long as it takes to use it.
public sealed partial class CreatureAI
{
    private const float NextWithin = 2f, PantsAfterAll = 1.4f; // seconds

    private float followsUntil = float.NegativeInfinity; // game time
    private int blowsOfBreath; // before the last one
    private bool isNextOfBreath; // the one that he has announced last

    /// <summary>The next one is still to come.</summary>
    private bool FollowsUp => Clock.Time < followsUntil && !Answers && !Body.IsHelpless;

    /// <summary>A blow is over.</summary>
    /// <returns>True if the next one comes at once.</returns>
    private bool GoesOnAfterShot()
    {
        blowsOfBreath = isNextOfBreath ? blowsOfBreath + 1 : 0;
        bool goesOn = Enabled && ComesOn && FightsDuel && Weapon is RangedWeapon && !ThrowsBombs && burstsDone > 0 && blowsOfBreath < Body.Chapter && !isNewWay && announcedWay != WayOfTheGreat.Feat
            && visiblePlayerCreature is { IsAffectedByStunDebuff: false };
        followsUntil = goesOn ? Clock.Time + NextWithin : float.NegativeInfinity;
        return goesOn;
    }

    private void FollowUp()
    {
        (way, comesOver, hasStruckInVain) = (announcedWay == WayOfTheGreat.Leap ? WayOfTheGreat.Rush : WayOfTheGreat.Leap, true, false);
        if (blowsOfBreath + 1 >= Body.Chapter)
            TakeFeatIfDue(); // it is the last of them
        restTimer.SetNewDuration(LeastRest);
        FindBreath();
    }

    /// <summary>He has struck as often as he can in this third.</summary>
    private void PantAfterAll()
    {
        if (blowsOfBreath == 0)
            return;
        restTimer.SetNewDuration(PantsAfterAll);
        isLongPause = true;
    }

    /// <summary>He begins to burn, perhaps anew: nobody has seen the flame that he had before he leapt.</summary>
    private void CountBlowsOfBreath() => isNextOfBreath = FollowsUp;
}
