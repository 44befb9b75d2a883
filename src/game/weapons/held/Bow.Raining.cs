namespace Cindervale;

// The feat of the great: a whole sheaf, straight up. It turns over above the hero, hangs there for a moment, and comes down arrow by arrow, from his own feet towards the hero and beyond. Each has
// a line of its own, and between two of them there is room to stand.
public sealed partial class Bow
{
    private const int ArrowsOfRain = 5, FewestLines = 2; // the middle one is meant for the hero
    private const float BetweenLines = 2.1f; // units, on the floor
    private const float Slant = 0.2f; // units to the side for each down, away from him: a shield that is held towards him stops them
    private const float FirstFallsAfter = 0.75f, Beat = 0.15f, LastIsDownIn = 0.2f; // seconds
    private const float HighestPoint = 6f, LowestPoint = 1.4f, BelowCeiling = 1.3f, InPassage = 0.5f; // units, of where they hang; the last one is as near as they get to a ceiling
    private const float LowerBy = 1f, BesideArcher = 1.4f, OneStep = 2f, DeepestFloor = 5.4f; // units
    private const float SteepShot = 74f; // degrees
    private const float PitchOfSheaf = 0.5f;

    internal override string? WindUpOfFeat => "aimsAtSky";

    /// <summary>It has a whole sheaf on its string.</summary>
    internal bool HoldsSheaf => DoesFeat && CreatureBody is { tell.Threatens: true };

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero)
    {
        if (!base.HasRoomForFeat(from, hero) || !FindFall(ArrowsOfRain / 2, from, hero, out _, out _))
            return false;
        return CountLines(from, hero) >= FewestLines;
    }

    protected override bool LaunchFeat(SeedFactory chance)
    {
        if (creature is not { body: { CenterPointPosition: var from } body } archer || TargetOf(archer, index: 0) is not { body: { CenterPointPosition: var to } } hero)
            return Launch(chance);
        containerToRotateForAutoAim.LocalAngle = SteepShot;
        int lines = CountLines(from, to), falling = 0;
        for (int i = 0; i < ArrowsOfRain; i++)
        {
            if (!FindFall(i, from, to, out var top, out var floor) || Projectile.CreateProjectile(this, ProjectileTemplate, chance, projectileSpawnPoint.Position, body.IsFacingWest ? -SteepShot : SteepShot) is not { isBeingDestroyed: false } arrow)
                continue;
            if (falling == 0)
                arrow.EmitLaunchParticles(LaunchParticles);
            arrow.RainDown(top, floor, FirstFallsAfter + Beat * falling++, isLast: falling == lines);
        }

        if (falling == 0)
            return Launch(chance);
        bowString.LetGo();
        row.attackSound?.PlaySofter(loudness: 1f, PitchOfSheaf);
        float lasts = FirstFallsAfter + Beat * falling + LastIsDownIn;
        hero.shotTimer.SetNewDuration(lasts);
        archer.ai.WatchShots(lasts - Clock.FixedDelta * 0.5f); // and is open then
        return true;
    }

    private static int CountLines(Vector2 from, Vector2 hero)
    {
        int lines = 0;
        for (int i = 0; i < ArrowsOfRain; i++)
            lines += FindFall(i, from, hero, out _, out _) ? 1 : 0;
        return lines;
    }

    /// <summary>Where one of them hangs, and where it goes into the floor. There may be rock in its way, or no floor at all.</summary>
    private static bool FindFall(int index, Vector2 from, Vector2 hero, out Vector2 top, out Vector2 floor)
    {
        float away = MathF.Sign(hero.X - from.X);
        var place = hero.PlusX((index - ArrowsOfRain / 2) * BetweenLines * away);
        top = floor = place;
        if ((place.X - from.X) * away < BesideArcher)
            return false;
        if (game.HasBlockOnPoint(place))
            place.Y += OneStep;
        if (game.HasBlockOnPoint(place) || Physics.LineCast(place, place.PlusY(-DeepestFloor), Layer.Block_Bitmask).First is not { Point: var ground })
            return false;
        var up = Vector2.Normalize(new Vector2(-Slant * away, 1f));
        float height = HighestPoint;
        if (Physics.LineCast(ground + up * BelowCeiling, ground + up * (HighestPoint + BelowCeiling), Layer.Block_Bitmask).First is { Distance: var free })
            height = MathF.Max(free, MathF.Min(LowestPoint, free + BelowCeiling - InPassage));
        for (floor = ground; height >= LowestPoint; height -= LowerBy)
        {
            top = ground + up * height;
            if (game.TotalBlocksInPath(from, top) == 0)
                return true;
        }

        return false;
    }
}
