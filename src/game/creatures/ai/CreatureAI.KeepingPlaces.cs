namespace Cindervale;

// One fights a hero at arm's length. All others wait some steps behind, where they can be seen and see him; whoever has struck steps back for the next one on
// the other side, and nobody strikes through a friend.
public sealed partial class CreatureAI
{
    // Units from middle to middle.
    internal const float SecondLine = 3.6f;
    private const float Approach = 1.2f; // beyond it
    private const float WidthOfBlow = 0.9f;
    private const float EndOfLeap = 1.5f; // a scythe mows all who stand there

    private const float LongestPeace = 2f; // seconds without a blow at its hero: whoever is in front can't get at him

    private bool hasNoPlace; // in this decision
    private float peace; // seconds

    /// <summary>It steps back from a hero at whom it has no place. Machines at which it has no will of its own see that as well.</summary>
    public bool HoldsBack => !creature.IsIncapacitated && (Enabled
        ? hasNoPlace && visiblePlayerCreature is { body: { } hero } && Vector2.Distance(Centre, hero.CenterPointPosition) < SecondLine + Approach
        : HasNoPlaceAt(HeroInFront));

    /// <summary>It has begun something that players have seen: it comes close, and keeps its place.</summary>
    public bool IsCommitted => burstsDone > 0 || Body.tell is { IsShowing: true } || WaitingForWeaponToFinish;

    /// <summary>Whoever throws, shoots or lets a ball circle strikes from there as well.</summary>
    private bool FightsFromAfar => Weapon is RangedWeapon or Flail;

    private Creature? HeroInFront
    {
        get
        {
            Creature? nearest = null;
            float smallest = SecondLine + Approach;
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (!hero.Exists() || !hero.IsAlive || hero.body is not { } body || !Body.IsFacingX(body.CenterPointPosition.X))
                    continue;
                float distance = Vector2.Distance(Centre, body.CenterPointPosition);
                if (distance < smallest)
                    (nearest, smallest) = (hero, distance);
            }

            return nearest;
        }
    }

    private void LookForPlace()
    {
        var hero = visiblePlayerCreature;
        hasNoPlace = state == CreatureAIState.Pursuing && HasNoPlaceAt(hero);
        if (hasNoPlace)
            peace = hero!.turnTimer.IsDone && hero.shotTimer.IsDone ? peace + Clock.FrameDelta : 0f;
        else if (burstsDone > 0)
            peace = 0f;
        hasNoPlace &= peace < LongestPeace;
        StayInPassage();
    }

    private bool HasNoPlaceAt(Creature? hero)
    {
        if (hero?.body is not { } target || IsBloat || IsCommitted)
            return false;
        var there = target.CenterPointPosition;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other != creature && other.Exists() && other is { IsAlive: true, Template.fliesTowardsTarget: false, body: { } body, ai: { } ai }
                && ComesBefore(ai, body.CenterPointPosition, there))
            {
                return true;
            }
        }

        return false;
    }

    private bool ComesBefore(CreatureAI other, Vector2 place, Vector2 hero)
    {
        var (centre, way) = (Centre, hero - Centre);
        float distance = way.Length(), others = Vector2.Distance(place, hero);
        if (others < distance && (IsBetween(place, centre, hero, WidthOfBlow) || Weapon is ScytheWeapon && others < EndOfLeap))
            return true;
        if (others > SecondLine + Approach || other.FightsFromAfar && !FightsFromAfar || other.creature.IsIncapacitated)
            return false;
        return (other.IsCommitted || IsNext(other)) && game.TotalBlocksInPath(place, hero) == 0; // behind a wall he would keep the place for ever

        bool IsNext(CreatureAI other)
        {
            if (OwesAnswer != other.OwesAnswer)
                return other.OwesAnswer;
            // Those on one side can't change places.
            bool isOnOtherSide = (place.X - hero.X) * way.X > 0f;
            return isOnOtherSide && restTimer.IsDone != other.restTimer.IsDone ? other.restTimer.IsDone
                : others != distance ? others < distance : other.creature.NetID.ushortValue < creature.NetID.ushortValue;
        }
    }

    /// <summary>Whoever strikes or shoots from there would hit him before the target.</summary>
    private static bool IsBetween(Vector2 friend, Vector2 from, Vector2 target, float width)
    {
        var way = target - from;
        float length = way.Length();
        way /= length;
        float along = Vector2.Dot(friend - from, way);
        return along > 0f && along < length && Vector2.DistanceSquared(friend, from + way * along) < width * width;
    }
}
