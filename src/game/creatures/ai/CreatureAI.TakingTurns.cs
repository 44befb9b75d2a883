namespace Cindervale;

// Foes strike a hero one after the other: whoever is about to waits, glowing, while another's blow is on its way to him, and until he could have answered it.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float BlowIsOnItsWay = 0.3f;
    private const float LetsHimAnswer = 0.5f;
    private const float LeastRest = 0.5f;

    private float waited; // for others: it rests less

    private bool WaitsItsTurn(Creature? hero)
    {
        if (hero == null || hero.turnTimer.IsDone || hero.whoseTurn == creature.NetID)
            return false;
        waited += Clock.FrameDelta;
        return true;
    }

    private void TakeTurn(Creature? hero) => hero?.GiveTurnTo(creature, BlowIsOnItsWay);

    /// <summary>It has hurt a hero.</summary>
    public void OnHurt(Creature hero) => hero.GiveTurnTo(creature, LetsHimAnswer);
}

public sealed partial class Creature
{
    /// <summary>Runs while one foe's blow is on its way to this hero, and for a moment after it has hurt him.</summary>
    internal readonly Timer turnTimer = new();

    internal NetID whoseTurn;

    internal void GiveTurnTo(Creature foe, float seconds)
    {
        whoseTurn = foe.NetID;
        turnTimer.SetNewDuration(seconds);
    }
}
