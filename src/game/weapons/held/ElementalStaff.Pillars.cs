namespace Cindervale;

// What only the great do with a staff: they drive its fire into the floor, and it comes out again as a row of pillars that runs to the hero and past him, over steps and pits, up to a wall. Between two of them there is room for him.
public sealed partial class ElementalStaff
{
    private const int MostPillars = 8;
    private const int PastHero = 2; // pillars

    // Units.
    private const float FromPillarToPillar = 2.9f;
    private const float NearestPillar = 1.5f; // to his middle
    private const float WidthOfPillar = 1.15f, HeightOfPillar = 5.2f;
    private const float LeastHeight = 1.6f; // under a ceiling
    private const float Step = 2.2f, Slope = 0.4f; // as high as a block, and a little
    private const float HighestHero = 2.6f; // above the floor
    private const float Middle = 0.8f; // likewise, of somebody who stands there

    private const float LargerLast = 1.5f; // times the others
    private const float MostWidth = 0.42f; // of its height

    // Seconds.
    private const float WarnsFor = 0.6f;
    private const float OpensEvery = 0.05f, BreaksOutEvery = 0.17f;

    private const float LongestInFloor = 1.1f;

    private float staysInFloor; // seconds: so long he is open

    internal override string? WindUpOfFeat => "drivesStaffDown";

    /// <summary>It comes straight down.</summary>
    internal bool GoesIntoFloor => DoesFeat;

    /// <summary>Until nearly all have broken out: he threatens with nothing else meanwhile.</summary>
    internal bool IsHeldInFloor(float seconds) => GoesIntoFloor && seconds < staysInFloor;

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) =>
        MathF.Abs(hero.X - from.X) >= FromPillarToPillar && base.HasRoomForFeat(from, hero) && FindFloorBelow(from) != null && FindFloorBelow(hero) != null;

    protected override bool LaunchFeat(SeedFactory chance)
    {
        if (CreatureBody is not { CenterPointPosition: var middle } body || FindFloorBelow(middle) is not { } from)
            return Launch(chance);
        float way = body.IsFacingWest ? -1f : 1f;
        var to = module.Target is { body: { CenterPointPosition: var hero } } ? FindFloorBelow(hero) ?? hero.PlusY(-Middle) : from.PlusX(way * 2f * FromPillarToPillar);
        float length = MathF.Abs(to.X - from.X), first = length % FromPillarToPillar;
        if (first < NearestPillar)
            first += FromPillarToPillar;
        Span<Vector2> places = stackalloc Vector2[MostPillars];
        int count = 0;
        for (float at = first; count < MostPillars && at < length + (PastHero + 0.5f) * FromPillarToPillar; at += FromPillarToPillar)
        {
            bool isPast = at > length + 0.1f;
            var sought = new Vector2(from.X + way * at, !isPast ? float.Lerp(from.Y, to.Y, at / length) : count > 0 ? places[count - 1].Y : to.Y);
            if (FindFloorNear(sought) is { } place && !(isPast && count > 0 && game.TotalBlocksInPath(places[count - 1].PlusY(Middle), place.PlusY(Middle)) > 0))
                places[count++] = place;
            else if (isPast)
                break;
        }

        staysInFloor = count == 0 ? 0f : MathF.Min(LongestInFloor, WarnsFor + BreaksOutEvery * (count - 1));
        for (int i = 0; i < count; i++)
            Raise(places[i], way, i, isLast: i == count - 1 && count > 1, chance);
        return count > 0 || Launch(chance);
    }

    private void Raise(Vector2 foot, float way, int step, bool isLast, SeedFactory chance)
    {
        var id = ElementID switch { ElementID.Poison => ProjectileID.Pillar_Poison, ElementID.Arcane => ProjectileID.Pillar_Arcane, _ => ProjectileID.Pillar_Fire };
        if (Projectile.CreateProjectile(this, ProjectileProfile.Get(id), chance, foot, zRotation: 0f) is not Projectile_Pillar pillar)
            return;
        var size = new Vector2(WidthOfPillar, HeightOfPillar) * (isLast ? LargerLast : 1f);
        float room = Physics.LineCast(foot.PlusY(0.1f), foot.PlusY(size.Y), Layer.Block_Bitmask).First is { } rock ? rock.Point.Y - foot.Y : size.Y;
        pillar.Wait(way, OpensEvery * step, WarnsFor + BreaksOutEvery * step, new Vector2(MathF.Min(size.X, room * MostWidth), room), isUnderRock: room < size.Y, step, isLast);
    }

    private static Vector2? FindFloorBelow(Vector2 middle) => Physics.LineCast(middle, middle.PlusY(-HighestHero), Layer.Block_Bitmask).First?.Point;

    /// <summary>Not more than a step above or below that place; null in walls, over pits, and where there is no room above it.</summary>
    private static Vector2? FindFloorNear(Vector2 place)
    {
        var above = place.PlusY(Slope);
        if (game.HasBlockOnPoint(above))
            above = place.PlusY(Step);
        return !game.HasBlockOnPoint(above) && Physics.LineCast(above, place.PlusY(-Step), Layer.Block_Bitmask).First is { Point: var floor } && !game.HasBlockOnPoint(floor.PlusY(LeastHeight))
            ? floor
            : null;
    }
}
