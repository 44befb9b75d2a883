namespace Cindervale;

// What only the great do with boomerangs: three at once turn round them like a wheel, low over the floor and high over their heads, and come home one after another. Whoever leaps over each that
// comes along the floor stands in the middle of it unhurt. Their way is seen before they leave: see WheelWarning.
public sealed partial class BoomerangWeapon
{
    private const int InWheel = 3;
    private const float LastBegins = WheelWay.PassesFoe + 0.1f; // turns: above whoever stands there
    private const string Turns = "turnsWheel";

    // Units.
    private const float HeightOfLeap = 4f;
    private const float HalfAHero = 0.8f;

    private WheelWay? wheel, possible;

    internal override string WindUpOfFeat => "spreadsArms";

    /// <summary>He stands there until they are home.</summary>
    public override bool IsBusySwinging => Thrown is { IsInWheel: true };

    public override bool SwingingIsLongAndIntense => false;

    /// <summary>Also if the hero leaps just now.</summary>
    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero)
    {
        var there = Physics.LineCast(hero, hero.PlusY(-HeightOfLeap), Layer.Block_Bitmask).First is { } floor ? floor.Point.PlusY(HalfAHero) : hero;
        return (possible ??= new WheelWay()).Around(from, looksLeft: hero.X < from.X) is { IsWide: true } round && round.ComesTo(there);
    }

    protected override bool LaunchFeat(SeedFactory chance)
    {
        RestoreBoomerangIfNeeded();
        if (WeaponStruct is not { waitingForBoomerangToReturn: false } item || CreatureBody is not { } body)
            return false;
        var round = WheelOf(body);
        bool launched = false;
        for (int i = 0; i < InWheel; i++)
        {
            if (Projectile.CreateProjectile(this, ProjectileTemplate, chance, body.CenterPointPosition, zRotation: 0f) is not Projectile_Boomerang { ProjectileStruct: { } record } boomerang)
                continue;
            record.parentWeaponNetID = item.netID;
            record.boomerang_spawnPosition = boomerang.spawnPosition = boomerang.Object.Position;
            record.boomerang_projectileState = BoomerangProjectileState.GoingToTarget;
            item.SetWaitingForBoomerangToReturn_True(record.netID);
            boomerang.JoinWheel(round, BeginningOf(i));
            launched = true;
        }

        threwNothing = !launched;
        return launched;
    }

    /// <summary>In turns: the first one comes along the floor at once, and the last one goes over his foe's head before that.</summary>
    internal static float BeginningOf(int index) => (LastBegins + (index + 1f) * (InWheel - 1f) / InWheel) % 1f;

    private WheelWay WheelOf(CreatureBody body) => (wheel ??= new WheelWay()).Around(body.CenterPointPosition, body.IsFacingWest);

    /// <summary>He has caught the last one, and it is felt in the floor.</summary>
    internal void EndWheel()
    {
        if (CreatureBody is not { } body)
            return;
        game.particles.Play("greatBlowLands", body.ColliderBottomWorldPosition);
        game.FeelBlast(body.CenterPointPosition);
    }

    private void ShowWheel()
    {
        if (CreatureBody is not { } body)
            return;
        if (DoesFeat && body.tell is { Threatens: true } tell)
        {
            WheelWarning.Show(body, WheelOf(body), ProjectileTemplate!.picture, tell.SecondsLeft, tell.Flash > 0f);
        }
        else if (Thrown is { IsInWheel: true } && wheel is { } turning)
        {
            WheelWarning.ShowWay(body, turning);
            if (!body.motion.Plays(Turns))
                body.motion.Play(Turns);
        }
    }
}
