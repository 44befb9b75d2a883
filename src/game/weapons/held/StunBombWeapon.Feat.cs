namespace Cindervale;

// The great hold three stun bombs over their heads like a fan, and throw all of them up at once. One comes down on the hero; the others come down behind him, and leap on from there
// to the same place, one after the other. A shield holds off only what comes from one side: whoever runs at the thrower leaves them behind.
public sealed partial class StunBombWeapon
{
    private const float BehindHero = 2.4f, FurtherBehind = 4.2f; // units

    // Seconds.
    private const float FallsAfter = 1f, FirstLandsAfter = 0.8f, LastLandsAfter = 1.15f;
    private const float LongestFlight = 1.4f;

    // Over his head.
    private const float RadiusOfFan = 1.45f, MiddleOfFan = -0.2f; // units
    private const float Spread = 52f, Sways = 7f; // degrees
    private const float BeatOfSwaying = 24f; // radians a second
    private const float OpensIn = 0.12f; // seconds

    private Armful? armful;
    private float heldFor; // seconds

    internal override string WindUpOfFeat => "fansBombs";

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) =>
        IsInRangeOfFeat(from, hero) && ThrownWay.FindTime(from, hero, FallsAfter, LongestFlight, ProjectileProfile.Get(ProjectileID.StunBomb)!.radius) != null;

    protected override bool LaunchFeat(SeedFactory chance)
    {
        if (creature is not { body: { } body } wielder || TargetOf(wielder, index: 0) is not { body: { } hero } target)
            return Launch(chance);
        var template = ProjectileProfile.Get(ProjectileID.StunBomb)!;
        for (int i = 0; i < Armful.Bombs; i++)
        {
            if (Projectile.CreateProjectile(this, template, chance) is not { } bomb)
                return i > 0;
            bomb.targetCreature = target;
            var from = armful?.PlaceOf(i) is { } held && !Physics.LineCast(body.CenterPointPosition, held, Layer.Block_Bitmask).Any ? held : bomb.Object.Position;
            bomb.spawnPosition = from;
            var to = hero.CenterPointPosition;
            var (behind, usual) = i == 0 ? (BehindHero, FirstLandsAfter) : i == 1 ? (0f, FallsAfter) : (FurtherBehind, LastLandsAfter);
            float side = MathF.CopySign(behind, to.X - from.X);
            bool leaps = false;
            if (behind > 0f && GrenadeWeapon.FindFloor(to.PlusX(side), template) is { } floor && ThrownWay.FindTime(from, floor, usual, LongestFlight, template.radius) != null)
                (to, leaps) = (floor, true);
            bomb.FlyInFan(from, leaps ? hero.CenterPointPosition : null);
            bomb.Velocity = Game.GetDesiredVelocity(from, to, ThrownWay.FindTime(from, to, usual, LongestFlight, template.radius) ?? usual);
        }

        wielder.ai.LookOnFor(LastLandsAfter + Projectile.LeapsFor);
        return true;
    }

    public override void Late()
    {
        base.Late();
        if (!DoesFeat || CreatureBody is not { tell.Threatens: true } body)
        {
            armful?.Hide();
            heldFor = 0f;
            return;
        }

        armful ??= new Armful(Object);
        armful.Show(ProjectileProfile.Get(ProjectileID.StunBomb)!);
        heldFor += Clock.FrameDelta;
        float open = Timer.SmoothStep(MathF.Min(1f, heldFor / OpensIn)), sways = Sways * MathF.Sin(Clock.Time * BeatOfSwaying);
        var head = body.headRenderer?.WorldBounds ?? body.ColliderBounds;
        var middle = (head.Centre with { Y = head.Max.Y }).PlusY(MiddleOfFan);
        float behind = body.IsFacingWest ? -1f : 1f; // the first one is the furthest back: it flies over the others
        for (int i = 0; i < Armful.Bombs; i++)
        {
            float angle = 90f + behind * (1 - i) * Spread * open + sways;
            armful.Place(i, middle + Turn.Direction(angle) * (RadiusOfFan * open), angle - 90f, open);
        }
    }
}
