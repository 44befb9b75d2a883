namespace Cindervale;

// A foe is seen to be larger than his body, and most of all one of the great: he swells, leans and rises. Whatever a hero's blow or shot is seen to touch of him is struck. What only passes
// close to him isn't: it is the middle of a shot that has to be in his head or his trunk, with his crest, but without tail and cloth.
public sealed partial class CreatureBody
{
    private const float Step = 0.12f; // units between two looks
    private const float ReachOfFigure = 2.5f; // units from his body
    private const float RingsAgainAfter = 0.2f; // seconds without anything that meets him

    private float metAt = float.NegativeInfinity; // game time

    /// <summary>Something meets him that doesn't hurt him now. A hero fades; one of the great, who roars or leaps far, stays whole, and it rings on him.</summary>
    /// <param name="way">From where it comes to him.</param>
    internal void LetPass(Vector2 way)
    {
        spriteHitFlasher.LetPass();
        bool rings = Clock.Time - metAt >= RingsAgainAfter; // a wave that rolls through two of the great meets each of them anew in each step
        metAt = Clock.Time;
        if (rings && creature is { IsElite: true, BelongsToAPlayer: false })
            game.ShowThatItIsTurnedAway(this, way);
    }

    /// <summary>His figure is new, or a part of it is.</summary>
    internal void ExpectTouch()
    {
        headRenderer?.ExpectTouch();
        Trunk?.ExpectTouch();
    }

    /// <summary>All foes of whom something may be seen there.</summary>
    internal static Faction.Nearby FoesSeenNear(in Box area) => db.faction_dark.InFightNear(area.Enlarged(ReachOfFigure));

    /// <summary>Bosses are as large as they look, and whoever leaves the fight is a dark shape behind it.</summary>
    private bool HasLargerFigure => creature is { IsAlive: true, IsBoss: false } && !LeavesFight;

    private bool IsSeenAt(Vector2 place) => headRenderer?.Covers(place) == true || Trunk?.Covers(place) == true;

    private Sprite? Trunk => puppet?[PuppetPart.Torso]?.Get<Sprite>();

    private Box Figure => headRenderer is not { } head ? Trunk?.WorldBounds ?? ColliderBounds : Trunk is { } torso ? head.WorldBounds.With(torso.WorldBounds) : head.WorldBounds;

    /// <summary>Where something that flies from one place to another is first seen to touch him; null if it passes him by, or rock is between.</summary>
    internal Vector2? TouchedBy(Vector2 from, Vector2 to)
    {
        if (!HasLargerFigure || !Figure.Overlaps(new Box(Vector2.Min(from, to), Vector2.Max(from, to))))
            return null;
        int steps = 1 + (int)(Vector2.Distance(from, to) / Step);
        for (int i = 0; i <= steps; i++)
        {
            var place = Vector2.Lerp(from, to, (float)i / steps);
            if (IsSeenAt(place))
                return MeleeWeapon.IsBehindRock(place, creature) ? null : place;
        }

        return null;
    }

    /// <summary>By a blast: wherever it covers some of him.</summary>
    internal bool TouchedBy(Vector2 middle, float radius)
    {
        if (!HasLargerFigure)
            return false;
        var shared = Figure.Shared(Box.Around(middle, new Vector2(2f * radius)));
        for (float y = shared.Min.Y; y <= shared.Max.Y; y += Step)
        {
            for (float x = shared.Min.X; x <= shared.Max.X; x += Step)
            {
                var place = new Vector2(x, y);
                if (Vector2.DistanceSquared(place, middle) <= radius * radius && IsSeenAt(place))
                    return !MeleeWeapon.IsBehindRock(place, creature);
            }
        }

        return false;
    }

    /// <summary>Likewise, of all that a blade sweeps over: the place that is nearest to its head.</summary>
    internal Vector2? TouchedBy(Collider sweep, Vector2 head)
    {
        if (!HasLargerFigure)
            return null;
        var shared = Figure.Shared(sweep.Extent);
        Vector2? nearest = null;
        for (float y = shared.Min.Y; y <= shared.Max.Y; y += Step)
        {
            for (float x = shared.Min.X; x <= shared.Max.X; x += Step)
            {
                var place = new Vector2(x, y);
                if ((nearest is not { } best || Vector2.DistanceSquared(place, head) < Vector2.DistanceSquared(best, head)) && sweep.Covers(place) && IsSeenAt(place))
                    nearest = place;
            }
        }

        return nearest;
    }
}
