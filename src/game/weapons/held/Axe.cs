namespace Cindervale;

/// <summary>One of the great can also drive it into the floor up to its shaft: from there a rift runs to the hero, and past him.</summary>
public sealed class Axe : MeleeWeapon
{
    private const float StaysInFloor = 0.95f; // seconds: he has to tear it out again

    private Rift? rift;

    internal override string WindUpOfFeat => CreatureBody is { motion.HasRockOverHead: true } ? "plantsAxe" : "towersWithAxe";
    internal override GreatBlow BlowOfFeat => GreatBlow.drive;
    private protected override float FeatLasts => StaysInFloor;

    private protected override bool StrikesInFeat => false; // the floor does

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) => Vector2.Distance(from, hero) <= FarthestOfFeat && Rift.Reaches(from, hero);

    /// <summary>As long as he winds up, one sees where it will run.</summary>
    public override void OnWeaponUpdate()
    {
        base.OnWeaponUpdate();
        if (DoesFeat && meleeWeaponState is MeleeWeaponState.Up or MeleeWeaponState.PauseBeforeSwingingDown && CreatureBody is { tell: { Threatens: true } tell } body)
            (rift ??= Rift.Of(this)).Mark(body, tell);
    }

    private protected override void BeginFeat()
    {
        if (CreatureBody is not { } body)
            return;
        GoThrough(stop: 0f, StaysInFloor);
        (rift ??= Rift.Of(this)).Break(body);
    }
}
