namespace Cindervale;

// Something breaks off a foe now and then (CreatureBody.Breaking.cs). The great come on again after that (CreatureAI.ComingOn.cs).
public sealed partial class CreatureAI
{
    /// <summary>An elite is on its knees: whatever it was about to do is over.</summary>
    public void OnBroken()
    {
        FindBreath(); // on all machines
        if (!Enabled)
            return;
        LoseTurn(BodyMotion.BeatenFor);
        flightTimer.Reset(); // he falls out of his leap
        comesOnAgain = true;
    }

    /// <summary>He has risen, and whoever struck him is out of his arms: what is new in this third comes now.</summary>
    internal void OnRoared()
    {
        if (!Enabled)
            return;
        LoseStep(0f); // nor is he open any more for a blow that came to nothing before
        FindBalance();
        strikesFirstUntil = Clock.Time + StrikesFirstFor;
        SilenceOthers();
        TakeFeatIfDue();
        comesOnAgain &= Way != WayOfTheGreat.Rush || Weapon is RangedWeapon; // which needs the ground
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
}
