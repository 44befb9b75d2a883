namespace Cindervale;

// Whoever looks on cares for what he sees, with his whole body: he leaps back with raised arms when a hero strikes a friend beside him, starts back with all others when one falls, leaps for joy when a hero is wounded, and throws himself
// down when something bursts nearby. The nearest are first, so it runs through a crowd like a wave, and it ends whatever feint he is about. The great have ways of their own.
public sealed partial class BodyMotion
{
    /// <summary>What comes later is worth more.</summary>
    private enum Sight { None, Blow, Slam, Wound, Death, Burst, Fall, Roar }

    private const string Cheers = "cheers", Cowers = "cowers", Starts = "starts";

    // Units.
    private const float SeesBlowWithin = 5.5f, SeesWoundWithin = 11f, SeesDeathWithin = 9f, SeesBurstWithin = 7.5f;

    // Seconds.
    private const float SeesAfter = 0.05f, SeesLaterForUnit = 0.03f, SeesGreatLaterForUnit = 0.01f, ForgetsSightIn = 0.3f;
    private const float BetweenRetreats = 1.3f; // or a crowd would only cower

    private Sight sight;
    private float seesAt; // game time
    private float gaveGroundAt = float.NegativeInfinity; // likewise

    /// <summary>Something has burst there: whom it hasn't thrown starts, looks there, and then goes on.</summary>
    internal static void ShowBurst(Vector2 place)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body } || Vector2.Distance(place, body.CenterPointPosition) > SeesBurstWithin)
                continue;
            body.motion.See(Sight.Burst, place, SeesBurstWithin);
            foe.ai.LookAtBurst(place);
        }
    }

    /// <summary>A hero has struck him.</summary>
    internal void ShowBlowToThoseWhoWait() => ShowToOthers(Sight.Blow, SeesBlowWithin);

    /// <summary>A friend falls: all around him start back at once, and one sees how far they do.</summary>
    internal void SeeFriendFall(Vector2 place) => See(Sight.Death, place, SeesDeathWithin);

    private void ShowToOthers(Sight seen, float within)
    {
        foreach (var foe in db.faction_dark.creaturesOnScreen)
            Show(foe);
        foreach (var friend in db.faction_light.creaturesOnScreen)
            Show(friend);

        void Show(Creature one)
        {
            if (one.Exists() && one is { IsAlive: true, BelongsToAPlayer: false, body.motion: { } other } && other != this)
                other.See(seen, creatureBody.CenterPointPosition, within);
        }
    }

    private void See(Sight seen, Vector2 place, float within)
    {
        float distance = Vector2.Distance(place, creatureBody.CenterPointPosition);
        if (distance > within || seen <= sight && Clock.Time < seesAt + ForgetsSightIn || seen == Sight.Blow && Clock.Time - gaveGroundAt < BetweenRetreats)
            return;
        (sight, seesAt) = (seen, Clock.Time + SeesAfter + distance * (seen is Sight.Slam or Sight.Fall or Sight.Roar ? SeesGreatLaterForUnit : SeesLaterForUnit));
    }

    /// <param name="waits">Then he does it as a gesture, with all that he holds.</param>
    /// <returns>What he does about it, from this frame on.</returns>
    private string? Care(bool waits)
    {
        if (sight == Sight.None || Clock.Time < seesAt)
            return null;
        var (seen, isLate) = (sight, Clock.Time > seesAt + ForgetsSightIn);
        if (!waits && !IsIdle && !isLate)
            return null; // he is in the air, and does it as soon as he comes down
        sight = Sight.None;
        if (isLate || creatureBody.creature.IsElite || gesture?.Name is Cowers or FleesRoar)
            return null;
        if (seen is Sight.Wound or Sight.Slam && FindHeroToImpress(BesideHero) != null)
            return null; // what he shakes there would look like a blow
        if (seen != Sight.Wound)
            gaveGroundAt = Clock.Time;
        bool isKitten = creatureBody.creature.Faction is not { IsDark: true }; // a captive, who hopes for the heroes
        string motion = seen == Sight.Slam ? IsShaken
            : isKitten ? seen is Sight.Blow or Sight.Death or Sight.Fall ? Cheers : Cowers
            : seen switch { Sight.Wound => Cheers, Sight.Death => Starts, Sight.Burst => Cowers, Sight.Fall => Despairs, Sight.Roar => FleesRoar, _ => Retreat };
        if (waits)
            return motion;
        if (IsIdle && (seen != Sight.Wound || isKitten || creatureBody.creature.ai.IsFighting))
            Play(motion); // he strolls, or has only just come
        return null;
    }

    private string Retreat => creatureBody.creature.CurrentWeapon?.row.retreat ?? WeaponRow.AnyRetreat;
}
