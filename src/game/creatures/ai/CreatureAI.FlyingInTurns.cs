namespace Cindervale;

// Of several flyers, one at a time comes down to a hero, at once, and while two on foot are at him, none does for a while. The others wait in their manner, where
// each of them is seen, and whoever has cut him goes back to them for a while.
public sealed partial class CreatureAI
{
    // Units.
    private const float CirclesAbove = 3.1f;
    private const float HalfWidthOfCircle = 3.2f, HalfHeightOfCircle = 0.8f;
    private const float WaitsBeside = 3.6f; // where the ceiling is low
    private const float BetweenThoseBeside = 2.8f;
    private const float SizeOfCircleBeside = 0.7f;

    private const float Circles = 1.1f; // radians a second

    // Seconds.
    private const float LetsOthersCut = 7f;
    private const float LongestHovering = 2.5f;
    private const float GivesUpAfter = 3.5f; // friends are in its way

    private bool seesPrey;
    private float cutHeroAt = float.NegativeInfinity; // game time; or his shield
    private float hovered; // seconds above those who fight on foot

    /// <summary>Or was stopped by a shield.</summary>
    private bool HasJustCut => Clock.Time < outOfStepUntil + LetsOthersCut;

    /// <summary>Null if it is its turn, or if there is no room up there.</summary>
    private Vector2? FindPlaceToHover(Creature target)
    {
        var (centre, hero) = (Centre, target.body!.CenterPointPosition);
        seesPrey = game.TotalBlocksInPath(centre, hero) == 0;
        if (!seesPrey || creature.Faction is not { IsDark: true })
            return null;
        if (StaysAtHome(hero) || target.HasRing && !HasAnnouncedItself)
        {
            seesPrey = false;
            return PlaceAtHome;
        }

        var first = this;
        int before = 0, others = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, IsIncapacitated: false, ai: { seesPrey: true } other } || other.prey != target)
                continue;
            others++;
            if (HasJustCut != other.HasJustCut ? HasJustCut : friend.NetID.ushortValue < creature.NetID.ushortValue)
                before++;
            if (other.CutsBefore(first, hero))
                first = other;
        }

        bool isSurrounded = IsSurrounded(hero);
        if (Clock.Time > triesSince + GivesUpAfter)
            outOfStepUntil = Clock.Time; // then it is another's turn
        hovered = IsOutOfStep ? 0f : isSurrounded ? hovered + Clock.FrameDelta : hovered;
        bool mayCome = !target.IsAffectedByStunDebuff && (!target.MayStrikeBack || Body.tell is { IsShowing: true });
        bool isNeeded = !IsOutOfStep && target.LeftAloneFor > LongestStandOff && !IsSurrounded(hero, by: 1);
        if (first == this && mayCome && HasAnnouncedItself)
            return null; // players have seen it
        if (first == this && mayCome && (!isSurrounded || hovered > LongestHovering) && (isNeeded || Clock.Time > outOfStepUntil + Brood.restsBetweenCuts))
            return null;
        var place = OverHeads(PlaceInAir(hero, first, before, others + 1));
        if (HasRoom(place))
            return place;
        var (sin, cos) = MathF.SinCos(Clock.Time * Circles + MathF.Tau * before / (others + 1));
        float beside = WaitsBeside + before * BetweenThoseBeside;
        place = OverHeads(hero + new Vector2(centre.X < hero.X ? -beside : beside, SizeOfCircleBeside) + new Vector2(cos, sin) * SizeOfCircleBeside);
        return HasRoom(place) ? place : PlaceAtHome;
    }

    /// <summary>Also for its wings.</summary>
    private bool HasRoom(Vector2 place) => IsFree(Centre, place.PlusY(HalfABody));

    /// <summary>There nobody gets into its saw.</summary>
    private Vector2 OverHeads(Vector2 place)
    {
        const float Beside = 1.6f, Above = 2.3f, Below = 1.5f; // units from middle to middle
        float y = place.Y;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend.Exists() && friend is { IsAlive: true, Template.fliesTowardsTarget: false, body.CenterPointPosition: var other } && MathF.Abs(other.X - place.X) < Beside
                && place.Y > other.Y - Below)
            {
                y = MathF.Max(y, other.Y + Above);
            }
        }

        return place with { Y = y };
    }

    private bool HasAnnouncedItself => !IsOutOfStep && Body.tell is { IsShowing: true };

    /// <summary>Whoever burns already comes first, and whoever has cut him last, else whoever is nearest.</summary>
    private bool CutsBefore(CreatureAI other, Vector2 hero)
    {
        if (HasAnnouncedItself != other.HasAnnouncedItself)
            return HasAnnouncedItself;
        if (HasJustCut != other.HasJustCut)
            return other.HasJustCut;
        if (HasJustCut)
            return outOfStepUntil < other.outOfStepUntil;
        float mine = Vector2.DistanceSquared(Centre, hero), others = Vector2.DistanceSquared(other.Centre, hero);
        return mine != others ? mine < others : creature.NetID.ushortValue < other.creature.NetID.ushortValue;
    }
}
