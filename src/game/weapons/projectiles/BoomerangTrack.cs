#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>The way of a boomerang to its target and back.</summary>
public static class BoomerangTrack
{
    private const float FlightDuration = 0.7f; // seconds

    public static void CreateBoomerangTrack(Vector2 from, SceneObject? target, Vector2 aimPoint, Projectile boomerang)
    {
        Unfinished.Note("boomerangs that turn around");
        boomerang.timer.SetNewDuration(FlightDuration);
    }
}
