namespace Cindervale;

// A hero's own that is as large as those whom it strikes: it burns until it has struck, and then only its edge rolls on. So several of them hide no fight.
public partial class Projectile
{
    private const float LightOfPassing = 0.1f;
    private const float WidthOfPassing = 0.035f; // units, of its edge
    private const float DarkOfPassing = 0.35f; // from the colour of its hero to night

    private bool isPassing;

    private bool IsWide => FactionIsLight && (profile.isElementalStaffProjectile || size.scale > 1f && profile.tracksHitCreatureNetIDs && !ActsLikeGrenade && !IsBoomerang);

    private void MakeWayForFight()
    {
        if (isPassing || !IsWide || !HasBeenSeen || Clock.Time < burnsUntil || hitCreatureNetIDs.Count == 0 && !LiesOnStriker)
            return;
        isPassing = true;
        HideTrail();
        trailParticles?.Stop();
        night.Enabled = glow.Enabled = false;
        ShowDanger();
    }

    /// <summary>One sees by what the first one is struck, though it had made way before.</summary>
    private void FlareUpOnFirst()
    {
        if (!isPassing || hitCreatureNetIDs.Count > 1)
            return;
        isPassing = false;
        ShowDanger();
    }

    private bool LiesOnStriker
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { tell.Threatens: true } body && body.Exists() && body.ColliderBounds.Overlaps(look.WorldBounds))
                    return true;
            }

            return false;
        }
    }
}
