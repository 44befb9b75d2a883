namespace Cindervale;

// Of several flyers, one at a time comes down to a hero, and while two on foot are at him, none does for a while. The others hover beside and above the fight,
// where each of them is seen, and whoever has cut him rises to them for the next one.
public sealed partial class CreatureAI
{
    // Units.
    private const float HoversAbove = 2.2f;
    private const float HoversBeside = 1.8f;
    private const float BetweenHoverers = 2.2f;
    private const float MakesWayAt = 1.8f;

    private const float HasteToMakeWay = 3f; // against that to its place

    // Seconds.
    private const float LetsOthersCut = 4f;
    private const float LongestHovering = 2.5f;

    private bool seesPrey;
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
        var first = this;
        var aside = Vector2.Zero;
        int before = 0;
        foreach (var friend in db.faction_dark.creaturesOnScreen)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, IsIncapacitated: false, ai: { seesPrey: true } other } || other.prey != target)
                continue;
            if (friend.NetID.ushortValue < creature.NetID.ushortValue)
                before++;
            if (Vector2.DistanceSquared(centre, other.Centre) < MakesWayAt * MakesWayAt)
                aside += (centre - other.Centre) * HasteToMakeWay;
            if (other.CutsBefore(first, hero))
                first = other;
        }

        bool isSurrounded = IsSurrounded(hero);
        hovered = IsOutOfStep ? 0f : isSurrounded ? hovered + Clock.FrameDelta : hovered;
        if (first == this && (!isSurrounded || hovered > LongestHovering))
            return null;
        if (first != this && first.creature.NetID.ushortValue < creature.NetID.ushortValue)
            before--;
        float side = centre.X < hero.X ? -1f : 1f;
        var place = new Vector2(side * (HoversBeside + before * BetweenHoverers), HoversAbove);
        return IsFree(centre, hero + place) ? hero + place + aside
            : IsFree(centre, hero + place with { Y = HalfABody }) ? hero + place with { Y = HalfABody } + aside
            : null;
    }

    /// <summary>Whoever has cut him comes last, else whoever is nearest comes first.</summary>
    private bool CutsBefore(CreatureAI other, Vector2 hero)
    {
        if (HasJustCut != other.HasJustCut)
            return other.HasJustCut;
        if (HasJustCut)
            return outOfStepUntil < other.outOfStepUntil;
        float mine = Vector2.DistanceSquared(Centre, hero), others = Vector2.DistanceSquared(other.Centre, hero);
        return mine != others ? mine < others : creature.NetID.ushortValue < other.creature.NetID.ushortValue;
    }
}
