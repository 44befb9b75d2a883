namespace Cindervale;

// Nobody hangs on one of the great: whoever stays at his body or above his head, while he finds no way to strike, is thrown back by his roar.
public sealed partial class CreatureBody
{
    private const float AtBody = 1.3f; // units from his own bounds to a hero's middle
    private const float BearsHeroFor = 0.9f; // seconds

    private float hungOnFor; // seconds

    /// <summary>On all machines, as each one throws its own heroes.</summary>
    private void ShakeOffHeroes()
    {
        if (creature is not { IsElite: true, IsBoss: false, Template.usesAI: true, Faction.IsDark: true } || profile.IsFlyer || IsBloat)
            return;
        if (!creature.ai.IsFighting || tell is { Threatens: true } || motion.HasYetToRoar || creature.CurrentWeapon is { IsBusySwinging: true } and not Bow)
            hungOnFor = 0f;
        else if (!IsToBeStruckNow) // which a hero has earned
            hungOnFor = MathF.Max(0f, hungOnFor + (HasHeroAtBody ? Clock.FrameDelta : -Clock.FrameDelta));
        if (hungOnFor < BearsHeroFor)
            return;
        hungOnFor = 0f;
        motion.RoarIn(0f);
    }

    private bool HasHeroAtBody
    {
        get
        {
            foreach (var hero in db.faction_light.CreaturesInFight)
            {
                if (hero.Exists() && hero is { IsAlive: true, BelongsToAPlayer: true, IsAffectedByStunDebuff: false, body: { } body } && body.Exists()
                    && ColliderBounds.IsWithin(AtBody, body.CenterPointPosition))
                {
                    return true;
                }
            }

            return false;
        }
    }
}
