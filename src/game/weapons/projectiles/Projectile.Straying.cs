namespace Cindervale;

// A hero's ball that has leapt off a wall or the floor has met nobody. It still strikes whom it meets, but it is small and dim from then on: one looks at his next one.
public partial class Projectile
{
    private const float SizeOfStray = 0.5f, LightOfStray = 0.5f;
    private const float WidthOfStray = 0.03f; // units, of its edge

    private bool hasStrayed;

    /// <summary>One that comes back at its hero is no less than it was.</summary>
    private bool IsStray => hasStrayed && !rim.Enabled;

    private void GoAstray()
    {
        if (hasStrayed || !FactionIsLight || !Bounces || ActsLikeGrenade)
            return;
        hasStrayed = true;
        HideTrail();
        trailParticles?.Stop();
        night.Enabled = glow.Enabled = roomLight.Enabled = false;
        ShowDanger();
    }
}
