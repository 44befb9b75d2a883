namespace Cindervale;

// One of several that turn round whoever has thrown them, with a ribbon behind each that reaches to the next: see BoomerangWeapon.Wheel.cs.
public sealed partial class Projectile_Boomerang
{
    private const float RibbonOfWheel = 0.5f; // seconds
    private const float WidthInWheel = 1.4f; // of its usual ribbon
    private const float LightOfMagic = 0.7f; // at the end of its ribbon

    [Own] private bool isOfWheel;

    internal bool IsInWheel => boomerangTrack.IsInWheel;

    protected override bool IsPartOfFeat => isOfWheel;

    /// <param name="way">In which it goes round.</param>
    /// <param name="begins">Where on it, in turns.</param>
    internal void JoinWheel(WheelWay way, float begins)
    {
        isOfWheel = true;
        LengthenRibbon();
        trail!.Width *= WidthInWheel;
        trailCore!.Width *= WidthInWheel;
        if (profile.elementID != ElementID.Physical)
            trail.EndColor = profile.elementID.LightColor.WithAlpha(LightOfMagic);
        boomerangTrack.BeginWheel(way, Object.Position, begins);
    }

    /// <summary>Whom one of them has wounded, the others pass by.</summary>
    private void SpareInWheel(NetID victim)
    {
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (shot is Projectile_Boomerang { isOfWheel: true } other && other.parentCreature == parentCreature && !other.hitCreatureNetIDs.Contains(victim))
                other.hitCreatureNetIDs.Add(victim);
        }
    }

    /// <summary>The hand is empty until the last one is home.</summary>
    private Projectile_Boomerang? NextOfWheel
    {
        get
        {
            var shots = game.dungeonRoom.projectiles;
            for (int i = shots.Count - 1; isOfWheel && i >= 0; i--)
            {
                if (shots[i] is Projectile_Boomerang { isOfWheel: true, ProjectileStruct: not null } other && other != this && other.parentCreature == parentCreature)
                    return other;
            }

            return null;
        }
    }

    /// <summary>Of one alone: see <see cref="BoomerangTrack.RiseHigh"/>.</summary>
    internal void RiseHigh()
    {
        if (boomerangTrack.RiseHigh())
            LengthenRibbon();
    }

    /// <summary>A still picture shows on which way it has come.</summary>
    private void LengthenRibbon() => (trail!.Seconds, trailCore!.Seconds) = (RibbonOfWheel, RibbonOfWheel);

    private void LeaveWheel()
    {
        isOfWheel = false;
        (trail!.Seconds, trailCore!.Seconds) = (profile.trailDuration, profile.trailDuration);
    }
}
