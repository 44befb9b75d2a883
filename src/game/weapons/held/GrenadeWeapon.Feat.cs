namespace Cindervale;

// The carpet of the great: three bombs whirl over his head, and he throws all of them at once. They come down in a row, behind the hero, at him, and before him, and go off in that order:
// whoever runs at the thrower has the fire at his heels, and finds him open.
public sealed partial class GrenadeWeapon
{
    private static readonly float[] betweenBombs = [2.3f, 1.7f, 1.1f]; // units, as far as there is floor for all
    private const float ClearOfThrower = 2.2f; // units, from his middle to the nearest one
    private const float DeepestFloor = 4.5f; // units below the hero's middle
    private const int HighestStep = 2; // likewise, above it
    private static readonly int[] farEnds = [1, 2, 0]; // bombs behind him

    // Seconds.
    private const float FirstFlight = 0.85f, LongerFlight = 0.15f; // the nearest one flies highest
    private const float FirstBurst = 1.3f, BetweenBursts = 0.23f;

    // Over his head.
    private const float RadiusOfWhirl = 1.15f, HeightOfWhirl = 0.75f; // units
    private const float SlowestWhirl = 420f, FastestWhirl = 1150f; // degrees a second
    private const float RisesIn = 0.12f; // seconds
    private static readonly Vector2 flatWhirl = new(1.25f, 0.72f);

    private Armful? armful;
    private float whirled, whirlsFor; // degrees, seconds
    private float carpetFoundAt = float.NegativeInfinity; // game time
    private Vector2 carpetFrom, carpetAt;
    private bool hasRoomForCarpet;

    internal override string WindUpOfFeat => "whirlsBombs";

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero)
    {
        if (Clock.Time - carpetFoundAt < LooksEvery && Vector2.Distance(carpetFrom, from) < SameSpot && Vector2.Distance(carpetAt, hero) < SameSpot)
            return hasRoomForCarpet;
        (carpetFoundAt, carpetFrom, carpetAt) = (Clock.Time, from, hero);
        return hasRoomForCarpet = IsInRangeOfFeat(from, hero) && FindRoomForCarpet(from, hero);
    }

    private bool FindRoomForCarpet(Vector2 from, Vector2 hero)
    {
        if (CreatureBody is not { } body || ProjectileTemplate is not { } template)
            return false;
        var hand = projectileSpawnPoint.Position - body.CenterPointPosition;
        Span<Vector2> places = stackalloc Vector2[Armful.Bombs];
        if (!FindCarpet(from, from + hand with { X = MathF.CopySign(hand.X, hero.X - from.X) }, hero, template, places))
            return false;
        foreach (var place in places)
        {
            if (WouldStrikeFriend(place))
                return false;
        }

        return true;
    }

    /// <summary>Whoever is on his feet runs from it.</summary>
    private bool WouldStrikeFriend(Vector2 place)
    {
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, IsIncapacitated: true, body: { } body } && body.ColliderBounds.IsWithin(Projectile.GrenadeExplosionRadius, place))
                return true;
        }

        return false;
    }

    /// <summary>Behind the hero, at him, and before him; where there is no floor for one, all lie further ahead, or further back.</summary>
    /// <param name="thrower">His middle.</param>
    /// <param name="hand">Likewise.</param>
    /// <param name="hero">Likewise.</param>
    /// <param name="template">What comes down there.</param>
    /// <param name="places">From the far end on.</param>
    private static bool FindCarpet(Vector2 thrower, Vector2 hand, Vector2 hero, ProjectileProfile template, Span<Vector2> places)
    {
        foreach (float between in betweenBombs)
        {
            float step = MathF.CopySign(between, hero.X - thrower.X);
            foreach (int behindHim in farEnds)
            {
                int found = 0;
                while (found < places.Length && FindFloor(hero.PlusX(step * (behindHim - found)), template) is { } place
                    && Vector2.Distance(place, thrower) >= ClearOfThrower && TimeInCarpet(hand, place, found, template) != null)
                {
                    places[found++] = place;
                }

                if (found == places.Length)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Also a step or two above him.</summary>
    internal static Vector2? FindFloor(Vector2 beside, ProjectileProfile template)
    {
        for (int steps = 0; steps <= HighestStep; steps++)
        {
            if (!game.HasBlockOnPoint(beside.PlusY(steps)))
                return Physics.LineCast(beside.PlusY(steps), beside.PlusY(-DeepestFloor), Layer.Block_Bitmask).First is { } floor ? floor.Point.PlusY(template.radius) : null;
        }

        return null;
    }

    private static float? TimeInCarpet(Vector2 hand, Vector2 place, int index, ProjectileProfile template) =>
        ThrownWay.FindTime(hand, place, FirstFlight + LongerFlight * index, longest: FirstBurst, template.radius);

    protected override bool LaunchFeat(SeedFactory chance)
    {
        Span<Vector2> places = stackalloc Vector2[Armful.Bombs];
        if (creature is not { body: { } body } wielder || ProjectileTemplate is not { } template)
            return false;
        if (TargetOf(wielder, index: 0) is not { body: { } hero } target || !FindCarpet(body.CenterPointPosition, projectileSpawnPoint.Position, hero.CenterPointPosition, template, places))
            return Launch(chance);
        for (int i = 0; i < places.Length; i++)
        {
            if (Projectile.CreateProjectile(this, template, chance) is not Projectile_Grenade bomb)
                return i > 0;
            var from = bomb.spawnPosition = bomb.Object.Position;
            bomb.targetCreature = target;
            bomb.FlyInCarpet(armful?.PlaceOf(i) ?? from, places[i], TimeInCarpet(from, places[i], i, template) ?? FirstFlight, Fuse = FirstBurst + BetweenBursts * i, isLast: i == places.Length - 1);
        }

        wielder.ai.LookOnFor(Fuse);
        return true;
    }

    /// <summary>Faster and faster, until they leave him.</summary>
    public override void Late()
    {
        base.Late();
        if (!DoesFeat || CreatureBody is not { tell: { Threatens: true } tell } body || ProjectileTemplate is not { } template)
        {
            armful?.Hide();
            whirlsFor = 0f;
            return;
        }

        armful ??= new Armful(Object);
        armful.Show(template);
        whirlsFor += Clock.FrameDelta;
        float haste = 1f - Math.Clamp(tell.SecondsLeft / CreatureTell.FlameDuration, 0f, 1f), risen = Timer.SmoothStep(MathF.Min(1f, whirlsFor / RisesIn));
        whirled += float.Lerp(SlowestWhirl, FastestWhirl, haste) * Clock.FrameDelta * (body.IsFacingWest ? 1f : -1f);
        var head = body.headRenderer?.WorldBounds ?? body.ColliderBounds;
        var middle = (head.Centre with { Y = head.Max.Y }).PlusY(HeightOfWhirl);
        for (int i = 0; i < Armful.Bombs; i++)
        {
            float angle = whirled + 360f * i / Armful.Bombs;
            armful.Place(i, middle + Turn.Direction(angle) * flatWhirl * (RadiusOfWhirl * risen), angle, risen);
        }
    }
}
