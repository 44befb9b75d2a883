namespace Cindervale;

// Where a hero fights one of the great, small ones leave the two a ring: they look on from its edge. When he falls, they come on all together.
public sealed partial class CreatureAI
{
    private const float BesideHeroInDuel = 4.6f, BesideGreat = 3.4f; // units from middle to middle: nobody small stands there, on whatever floor
    private const float BehindGreat = 4.5f; // units from middle to middle: the ring is around both

    /// <summary>The hero whom it sees has a duel with one of the great, or has yet to come out to it.</summary>
    internal bool IsKeptOut => !creature.IsElite && (visiblePlayerCreature ?? opponent) is { HasRing: true } || LetsHeroComeOut;

    /// <summary>With a wall, an edge or the two themselves behind it, no step leads out of there: it leaps. Whoever is struck stays and answers.</summary>
    private bool StandsInDuel(Vector2 centre, Vector2 hero) => hasNoPlace && !HasJustBeenHit && !OwesAnswer
        && (visiblePlayerCreature ?? opponent) is { HasRing: true, duellist.body.CenterPointPosition: var great }
        && (Vector2.Distance(centre, hero) < BesideHeroInDuel || Vector2.Distance(centre, great) < BesideGreat);

    /// <summary>Units from the hero, if the one who fights him stands on its side; else none.</summary>
    private float BehindDuellist(Creature hero, Vector2 place) =>
        IsKeptOut && hero is { HasDuel: true, duellist.body.CenterPointPosition: var its } && (its.X - place.X) * (Centre.X - place.X) > 0f ? MathF.Abs(its.X - place.X) + BehindGreat : 0f;

    /// <summary>It keeps quiet, whatever it fights with.</summary>
    private bool LeavesDuelToOther => IsSecond || IsKeptOut;
}

public sealed partial class Creature
{
    private const float EndOfRing = 7f; // units
    private const float KeepsRingFor = 3f; // seconds without a threat or a blow

    /// <summary>In his last third, from wherever that one fights him.</summary>
    internal bool IsInDuel => ToDuellist is var away && (duellist is { body.IsInLastChapter: true } ? away < float.PositiveInfinity : Clock.Time - duellistFightsAt < KeepsRingFor && away < EndOfRing);

    /// <summary>One of the great fights him: nobody small comes between them. But while that one kneels, or is open in another way, they step in for him.</summary>
    internal bool HasRing => IsInDuel && !duellist!.body!.IsToBeStruckNow;
}
