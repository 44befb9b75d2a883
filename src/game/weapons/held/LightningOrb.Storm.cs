namespace Cindervale;

// What one of the great can do with it, and nobody else: the light of the room goes up, and comes down on the hero in a row of strokes.
public sealed partial class LightningOrb
{
    private const float PitchOfStorm = 0.55f;
    private const float NearestOfStorm = 1.5f, FarthestOfStorm = 10f; // units

    private LightningStorm? storm;

    internal override string WindUpOfFeat => "callsStorm";
    internal override bool FeatGoesOn => storm?.IsLoose(this) == true;

    /// <summary>It comes from above: no edge between them is in its way.</summary>
    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) => Vector2.Distance(from, hero) is >= NearestOfStorm and <= FarthestOfStorm;

    private void GatherStorm()
    {
        if (storm?.IsOn(this) != true)
            storm = LightningStorm.Over(this);
        storm.Gather();
    }

    /// <returns>False: it is no shot, and doesn't push him back.</returns>
    protected override bool LaunchFeat(SeedFactory chance)
    {
        if (creature is not { } caster || (HasAim ? meant : FindTarget(caster, caster.ProjectileSpawnPosition, index: 0, exclude: null)) is not { } hero || !hero.body.Exists())
            return Launch(chance);
        GatherStorm();
        storm!.BreakLoose(hero, chance.GetRandomInt(0, Seeds));
        row.attackSound?.PlaySofter(loudness: 1f, PitchOfStorm);
        return false;
    }
}
