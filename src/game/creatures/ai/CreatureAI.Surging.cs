namespace Cindervale;

// A crowd has one pulse: when a hero is hurt, all who wait around him run in and stop short, and when a friend falls, all start back; the nearest first.
public sealed partial class CreatureAI
{
    private const float SurgesLaterForUnit = 0.025f, ForgetsSurgeIn = 0.4f; // seconds
    private const float SurgesAt = 6.5f; // units a second
    private const float FarSurge = 2.6f, ShortSurge = 1.5f; // units

    private float surgeAt = float.PositiveInfinity; // game time
    private bool surgesForward;

    /// <summary>Around that place.</summary>
    internal static void Surge(Vector2 place, bool forward)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe is { IsAlive: true, ai: { Enabled: true } ai } && Vector2.Distance(place, ai.Centre) is < EndOfFight and var distance)
                (ai.surgeAt, ai.surgesForward) = (Clock.Time + distance * SurgesLaterForUnit, forward);
        }
    }

    /// <param name="hero">In the middle of the crowd.</param>
    /// <returns>True if it runs now.</returns>
    private bool Surges(Vector2 centre, Vector2 hero)
    {
        if (Clock.Time < surgeAt)
            return false;
        bool isLate = Clock.Time > surgeAt + ForgetsSurgeIn;
        surgeAt = float.PositiveInfinity;
        float side = hero.X < centre.X == surgesForward ? -1f : 1f;
        foreach (float way in (ReadOnlySpan<float>)[FarSurge, ShortSurge])
        {
            if (isLate || !IsGoodRun(centre, side * way, hero))
                continue;
            RunTo(centre.X + side * way, SurgesAt);
            return true;
        }

        return false;
    }
}
