namespace Cindervale;

// Two or three around a hero are a fight, and more are a heap in which nobody finds him. So as many stand near him as players can tell apart; the others wait farther away,
// until one of them has fallen or they have waited for much longer. Whoever shoots goes on from there.
public sealed partial class CreatureAI
{
    private const int OthersInRing = 2; // the great count as two, and only wait for each other
    private const float Ring = 5f, SecondRing = 6f; // units from the hero's middle
    private const float KeepsPlaceFor = 4f; // seconds: so much longer must somebody have waited to take it from him

    /// <summary>Units from the middle of a hero at whom it has no place.</summary>
    internal float LineToWaitInAt(Creature hero) => IsSecond ? LineOfSeconds : hero.body is { CenterPointPosition: var place } && IsOutsideRing(place) ? SecondRing : SecondLine;

    /// <summary>Enough others are around him already.</summary>
    private bool IsOutsideRing(Vector2 hero)
    {
        if (IsCommitted)
            return false;
        if (IsSecond || IsKeptOut)
            return true;
        if (IsBloat || opponent is { HasWonDuel: true }) // now they come on all together
            return false;
        float own = InRingSince(isThere: IsInRing(Centre, hero));
        int others = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { IsBloat: false } ai }
                || creature.IsElite && !friend.IsElite || !IsInRing(ai.Landing ?? body.CenterPointPosition, hero))
            {
                continue;
            }

            float its = ai.InRingSince(isThere: true);
            if (its < own || its == own && friend.NetID.ushortValue < creature.NetID.ushortValue)
                others += PlacesFor(friend.creatureStruct);
        }

        return others >= OthersInRing;
    }

    /// <summary>Whoever is about to strike comes first, then who is there, unless others have waited for much longer.</summary>
    private float InRingSince(bool isThere) => IsCommitted ? float.NegativeInfinity : InLineSince - (isThere ? KeepsPlaceFor * WorthOfSecond : 0f);

    private static bool IsInRing(Vector2 place, Vector2 hero) => Vector2.DistanceSquared(place, hero) < Ring * Ring;
}
