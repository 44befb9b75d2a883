namespace Cindervale;

// The great lift a ball as large as they are over their heads, and throw it in a high arc at the floor before the hero.
public sealed partial class FireballWeapon
{
    // Units.
    private static readonly float[] beforeHim = [0.6f, 1.8f, 3f]; // where a ceiling keeps it from him, what leaps out of it gets there
    private const float ShortestThrow = 2.7f; // its burst would reach himself
    private const float DeepestFloor = 2.5f;
    private const float NarrowestWay = 0.6f; // from the middle of the ball: its flames may lick the ceiling
    private const float OverHead = 1.1f, OffFloor = 0.5f; // from his middle
    private const float InCrest = 0.4f; // his horns and his hat reach into it
    private static readonly float[] heights = [2.4f, 1.7f, 1f];

    private const int StepsOfArc = 8;
    private const float WayThatCounts = 0.8f;
    private const int Seeds = 65536;

    [Own] private MotherOfBalls? mother;

    internal override string? WindUpOfFeat => "liftsMother";

    internal override Box Raised => mother is { IsCarried: true } carried ? base.Raised.With(carried.Bounds) : base.Raised;

    /// <summary>Where the large one will burst, while it is on its way.</summary>
    internal Vector2? BurstsAt => mother is { Flies: true, Goal: var goal } ? goal : null;

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero)
    {
        var head = from.PlusY(OverHead + MotherOfBalls.Radius);
        return base.HasRoomForFeat(from, hero) && !Physics.CircleCast(from.PlusY(OffFloor), head, NarrowestWay, Layer.Block_Bitmask).Any
            && FindWay(from, head, hero) != null;
    }

    public override void OnWeaponUpdate()
    {
        if (DoesFeat && CreatureBody is { tell: { Threatens: true } tell } body && mother is not { Flies: true })
            Lift(body, 1f - Math.Clamp(tell.SecondsLeft / CreatureTell.FlameDuration, 0f, 1f));
    }

    /// <param name="body">Of its owner.</param>
    /// <param name="grown">0 to 1.</param>
    private MotherOfBalls Lift(CreatureBody body, float grown)
    {
        if (mother is not { IsCarried: true })
        {
            mother = MotherOfBalls.Take(this, body.creature);
            ScaleFakeProjectileToZero(); // it has grown out of that
        }

        mother.Carry(new Vector2(body.CenterPointPosition.X, body.HeadWithCrest.Max.Y - InCrest), grown, body.tell!);
        return mother;
    }

    protected override bool LaunchFeat(SeedFactory chance)
    {
        if (creature is not { body: { tell: not null, CenterPointPosition: var middle } body } thrower)
            return false;
        var ball = Lift(body, grown: 1f); // another machine may not have seen all of his flame
        fakeProjectile?.BeginScaling(fakeProjectileScaleDuration, MotherOfBalls.FliesFor);
        var hero = FindNearest(thrower);
        if (FindWay(middle, ball.Bounds.Centre, hero?.body?.PlaceAfterHurl ?? Ahead(thrower, middle)) is not { } way)
        {
            ball.GoOut(); // he has been thrown to where there is none
            return Launch(chance);
        }

        DamageBlob damage = new(thrower.creatureStruct.AlterantTracker, itemID, ElementID, DamageSource.Generic) { blowInRow = (byte)BlowInRow };
        ball.Throw(way.Floor, way.Height, damage, chance.GetRandomInt(0, Seeds));
        hero?.shotTimer.SetNewDuration(MotherOfBalls.FliesFor + Clock.FixedDelta); // nobody else shoots at him meanwhile
        thrower.ai.WatchFeat(MotherOfBalls.FliesFor);
        return true;
    }

    /// <summary>It has burst, or nothing came of it: his hand has its own again.</summary>
    internal void Lose(MotherOfBalls gone)
    {
        if (mother == gone)
            mother = null;
        if (mother == null && fakeProjectile is { Enabled: false } && !FakeProjectileIsFullSize)
            fakeProjectile.BeginScaling(fakeProjectileScaleDuration);
    }

    /// <summary>Where it comes down, and how high it flies. Null if there is rock in each way.</summary>
    private static (Vector2 Floor, float Height)? FindWay(Vector2 from, Vector2 head, Vector2 hero)
    {
        foreach (float before in beforeHim)
        {
            if (FindFloor(from, hero, before) is { } floor && FindHeight(head, floor) is { } height)
                return (floor, height);
        }

        return null;
    }

    /// <summary>Before the hero, but never at his own feet. Null over a pit.</summary>
    private static Vector2? FindFloor(Vector2 from, Vector2 hero, float before)
    {
        float way = hero.X - from.X;
        var above = hero with { X = from.X + MathF.CopySign(MathF.Max(MathF.Abs(way) - before, ShortestThrow), way) };
        return game.HasBlockOnPoint(above) ? null : Physics.LineCast(above, above.PlusY(-DeepestFloor), Layer.Block_Bitmask).First?.Point;
    }

    /// <summary>Of its arc: as high as there is room. Null if there is rock in each way.</summary>
    private static float? FindHeight(Vector2 from, Vector2 floor)
    {
        foreach (float height in heights)
        {
            if (IsFree(height))
                return height;
        }

        return null;

        bool IsFree(float height)
        {
            var last = from;
            for (int i = 1; i <= StepsOfArc; i++)
            {
                var next = MotherOfBalls.At(from, floor, height, WayThatCounts * i / StepsOfArc);
                if (Physics.CircleCast(last, next, NarrowestWay, Layer.Block_Bitmask).Any)
                    return false;
                last = next;
            }

            return true;
        }
    }
}
