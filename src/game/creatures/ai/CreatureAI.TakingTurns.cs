namespace Cindervale;

// Foes strike a hero one after the other: whoever is about to waits, glowing, while another's blow is on its way to him, and until he could have answered it.
// That also goes for the next blow of the same foe. Nobody strikes a hero who sees stars.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float BlowIsOnItsWay = 0.3f;
    private const float LeapIsOnItsWay = 0.55f;
    private const float LeastRest = 0.35f;

    private const int MostFlails = 2; // at one hero

    private float waited; // for others: it rests less

    private bool WaitsItsTurn(Creature? hero)
    {
        if (hero == null || IsItsTurn(hero))
            return false;
        waited += Clock.FrameDelta;
        return true;
    }

    /// <summary>A blade may still come down while a shot is far away; the next shot waits until the last has landed.</summary>
    private bool IsItsTurn(Creature hero) => hero.FreeSinceStun >= Creature.TimeToAnswer && (hero.turnTimer.IsDone || hero.whoseTurn == creature.NetID)
        && (hero.shotTimer.IsDone || Weapon is not RangedWeapon && hero.shotTimer.SecondsRemaining > Creature.TimeToAnswer);

    /// <summary>A ball on a chain goes round for seconds: behind a third one there would be no gap to get through.</summary>
    private bool MayWhirlAt(Creature hero)
    {
        int others = 0;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe != creature && foe.Exists() && foe is { CurrentWeapon: Flail flail, body.tell: { } tell, ai: { } ai } && ai.visiblePlayerCreature == hero
                && (flail.IsBusySwinging || tell.IsShowing))
            {
                others++;
            }
        }

        return others < MostFlails;
    }

    private void TakeTurn(Creature? hero)
    {
        if (hero?.body is not { } body)
            return;
        if (Weapon is RangedWeapon { ProjectileTemplate: { } shot })
            hero.shotTimer.SetNewDuration(MathF.Max(shot.SecondsUntilArrival(Vector2.Distance(Centre, body.CenterPointPosition)), BlowIsOnItsWay));
        else
            hero.GiveTurnTo(creature.NetID, Weapon is ScytheWeapon ? LeapIsOnItsWay : BlowIsOnItsWay);
    }
}

public sealed partial class Creature
{
    internal const float TimeToAnswer = 0.5f; // seconds

    /// <summary>Runs while one foe's blow is on its way to this hero, and for a moment after one has struck him.</summary>
    internal readonly Timer turnTimer = new();

    /// <summary>Null if it is his own: he may answer.</summary>
    internal NetID whoseTurn;

    /// <summary>Runs until the last shot at him has landed.</summary>
    internal readonly Timer shotTimer = new();

    private int lastAttackID;
    private float lastAttackAt;

    /// <summary>What is thrown at once hurts a hero once, in however many pieces it comes: a second ball, the bombs that a dead foe leaves behind.</summary>
    internal bool HasFelt(int attackID)
    {
        if (attackID == 0) // a tick of poison
            return false;
        if (attackID == lastAttackID && Clock.Time - lastAttackAt < TimeToAnswer)
            return true;
        (lastAttackID, lastAttackAt) = (attackID, Clock.Time);
        return false;
    }

    /// <summary>Until the next blow may land; 0 while nobody has struck him.</summary>
    internal float SecondsToAnswer => whoseTurn == default ? MathF.Max(turnTimer.SecondsRemaining, 0f) : 0f;

    internal void OnHeroWasStruck() => GiveTurnTo(default, TimeToAnswer);

    internal void GiveTurnTo(NetID foe, float seconds)
    {
        whoseTurn = foe;
        turnTimer.SetNewDuration(seconds);
    }
}
