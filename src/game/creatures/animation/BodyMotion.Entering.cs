namespace Cindervale;

// One of the great doesn't just walk into a fight: as soon as he has seen a hero he leaps, drives what he holds into the floor and roars, below his standard. A ring of light runs out
// over the floor, and small ones look at him. It harms and spares nobody, and whoever threatens first has come already.
public sealed partial class BodyMotion
{
    private const string ComesIntoFight = "comesIntoFight";

    // Seconds.
    internal const float StandsToEnterFor = 0.55f;
    private const float DrivesWeaponInAfter = 0.2f, IsWatchedFor = 0.8f;
    private const float BetweenEntrances = 0.9f; // before one hero: each is seen

    private const float EntersWithin = 20f, LooksWithin = 8f; // units; the first one is as far as he sees

    private bool hasEntered;
    private float enteredAt = float.NegativeInfinity; // game time; of a hero, before whom somebody did

    /// <summary>One still looks at him.</summary>
    internal bool IsSeenToEnter => Clock.Time - enteredAt < IsWatchedFor;

    /// <summary>He stands where he does it.</summary>
    internal bool Enters => gesture?.Name == ComesIntoFight;

    internal bool IsYetToEnter => !hasEntered && creatureBody is { creature: { IsElite: true, ai.IsSecond: false }, IsBloat: false, profile.IsFlyer: false };

    internal bool MayEnter(CreatureBody hero) => IsYetToEnter && Clock.Time - hero.motion.enteredAt > BetweenEntrances;

    internal void ComeIntoFightAgain() => hasEntered = false;

    private void DriveWeaponIn()
    {
        if (hasEntered || !Enters || gestureTime < DrivesWeaponInAfter)
            return;
        db.greatOneRoarsSound.PlaySofter(SmallRoar, creatureBody.creature.CurrentWeapon?.row.pitchOfRoar ?? 1f);
        ShowEntrance();
    }

    private void ShowEntrance()
    {
        (hasEntered, enteredAt) = (true, Clock.Time);
        var place = creatureBody.ColliderBottomWorldPosition;
        game.particles.Play("greatOneEnters", place);
        game.FeelBlast(place);
        foreach (var friend in db.faction_dark.creaturesOnScreen)
        {
            if (friend.Exists() && friend is { IsAlive: true, IsElite: false, body.motion: { } other } && Vector2.Distance(place, other.creatureBody.CenterPointPosition) < LooksWithin)
                other.SeeFriendFall(place);
        }
    }
}
