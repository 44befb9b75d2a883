namespace Cindervale;

// What only the great do with a staff: they drive its fire into the floor, and it comes out again as pillars, one after the other to the hero and past him, over steps and pits, up to a wall. Two more come out behind their back. Between two of them there is room for him.
public sealed partial class ElementalStaff
{
    private const int MostPillars = 8, PastHero = 2, PillarsBehind = 2;

    // Units.
    private const float FromPillarToPillar = 2.9f;
    private const float NearestPillar = 1.5f, NearestBehind = 4f; // to his middle: a katana takes its hero behind his back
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

    private float staysInFloor; // so long he is open

    internal override string? WindUpOfFeat => "drivesStaffDown";

    /// <summary>It comes straight down.</summary>
    internal bool GoesIntoFloor => DoesFeat;

    /// <summary>Until nearly all have broken out: he threatens with nothing else meanwhile.</summary>
    internal bool IsHeldInFloor(float seconds) => GoesIntoFloor && seconds < staysInFloor;

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) =>
        MathF.Abs(hero.X - from.X) >= FromPillarToPillar && base.HasRoomForFeat(from, hero) && FindFloorBelow(from) != null && FindFloorBelow(hero) != null;

    protected override bool LaunchFeat(SeedFactory chance)
    {
        staysInFloor = 0f;
        if (CreatureBody is not { CenterPointPosition: var middle } body || FindFloorBelow(middle) is not { } from)
            return Launch(chance);
        float way = body.IsFacingWest ? -1f : 1f;
        var to = module.Target is { body: { CenterPointPosition: var hero } } ? FindFloorBelow(hero) ?? hero.PlusY(-Middle) : from.PlusX(way * 2f * FromPillarToPillar);
        float length = MathF.Abs(to.X - from.X), first = length % FromPillarToPillar;
        if (first < NearestPillar)
            first += FromPillarToPillar;
        Span<Vector2> places = stackalloc Vector2[MostPillars], behind = stackalloc Vector2[PillarsBehind];
        int before = (int)((length - first) / FromPillarToPillar + 1.5f); // the last of them is below him
        int count = FindPlaces(from, to, way, first, places[..Math.Min(before + PastHero, MostPillars)]), countBehind = FindPlaces(from, from, -way, first < NearestBehind ? first + FromPillarToPillar : first, behind);
        staysInFloor = MathF.Min(LongestInFloor, WarnsFor + BreaksOutEvery * count);
        module.Target?.shotTimer.SetNewDuration(WarnsFor + BreaksOutEvery * before); // nobody else shoots at him meanwhile
        for (int i = 0; i < count; i++)
            Raise(places[i], way, i, isLast: i == count - 1 && count > 1, chance);
        for (int i = 0; i < countBehind; i++)
            Raise(behind[i], -way, i, isLast: false, chance);
        return count > 0 || Launch(chance);
    }

    /// <param name="from">The floor below the staff.</param>
    /// <param name="to">That below the hero: from there on, a wall or a pit ends the row.</param>
    /// <param name="way">1 if it runs east, else -1.</param>
    /// <param name="first">Units to the first one.</param>
    /// <param name="places">As many as there may be.</param>
    /// <returns>How many there are.</returns>
    private static int FindPlaces(Vector2 from, Vector2 to, float way, float first, Span<Vector2> places)
    {
        int count = 0;
        float length = MathF.Abs(to.X - from.X);
        var last = from;
        for (int i = 0; i < places.Length; i++)
        {
            float at = first + i * FromPillarToPillar;
            bool isPast = at > length + 0.1f;
            var place = FindFloorNear(new Vector2(from.X + way * at, isPast ? last.Y : float.Lerp(from.Y, to.Y, at / length)));
            if (place is { } floor && !(isPast && game.TotalBlocksInPath(last.PlusY(Middle), floor.PlusY(Middle)) > 0))
                places[count++] = last = floor;
            else if (isPast)
                break;
        }

        return count;
    }

    /// <summary>In place of the push that a shot gives him.</summary>
    internal void ShakeFloor()
    {
        if (CreatureBody is not { ColliderBottomWorldPosition: var floor } body)
            return;
        game.particles.Play("greatBlowLands", floor);
        game.EmitDustClouds(floor, body);
        game.FeelBlast(floor);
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
