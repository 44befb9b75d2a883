namespace Cindervale;

// One arrow of a rain: it rises from the bow in a steep arc, turns over and hangs, and draws back before it falls. Until then it strikes nobody, but a line shows where it will. It stays in the floor for a moment, quivering.
public partial class Projectile
{
    // Seconds.
    private const float RisesFor = 0.4f, TurnsFor = 0.1f, DrawsBackFor = 0.2f;
    private const float LineAfter = 0.25f, LineGrowsFor = 0.15f;
    private const float QuiversFor = 0.5f, IsStuckFor = 1.1f, FadesFor = 0.25f;

    private const float AboveTop = 1f, DrawsBackBy = 0.35f, IntoFloor = 0.25f; // units
    private const float PaleLine = 0.85f; // of the time of a warning, as it begins
    private const float Quivers = 10f, BeatOfQuivering = 75f; // degrees, and radians a second
    private const float JoltOfArrow = 0.4f;

    private Vector2 risesFrom, turnsAt, fallsTo;
    private float fallsAfter; // seconds of its flight; 0 if it is none of a rain
    private float stuckAt, stuckAngle; // game time, and degrees; 0 if it isn't

    private bool IsMirrored => transformToScaleForSize.LocalScale.X < 0f;
    internal bool HangsInAir => !isBeingDestroyed && fallsAfter > 0f && FliesFor < fallsAfter;

    /// <param name="top">Where it turns over.</param>
    /// <param name="floor">Below.</param>
    /// <param name="after">Seconds from now until it falls.</param>
    /// <param name="isLast">The heavy one, with which it ends.</param>
    internal void RainDown(Vector2 top, Vector2 floor, float after, bool isLast)
    {
        (risesFrom, turnsAt, fallsTo, fallsAfter) = (Object.Position, top, floor, after);
        Velocity = GetDirection(top, floor) * Velocity.Length();
        destroyTimer.SetNewDuration(after + profile.maxTimeAlive);
        if (isLast)
        {
            isHeavy = true;
            ApplySize(IsMirrored);
            ShowTrail();
        }

        RiseAndTurn();
    }

    private void ForgetRain() => fallsAfter = stuckAt = 0f;

    private void RiseAndTurn()
    {
        float done = MathF.Min(1f, FliesFor / RisesFor), t = done * (2f - done), left = 1f - t;
        var bend = new Vector2(float.Lerp(risesFrom.X, turnsAt.X, 0.6f), turnsAt.Y + AboveTop);
        var (place, way) = (left * left * risesFrom + 2f * left * t * bend + t * t * turnsAt, left * (bend - risesFrom) + t * (turnsAt - bend));
        var down = GetDirection(turnsAt, fallsTo);
        way = Vector2.Lerp(Vector2.Normalize(way), down, Math.Clamp((FliesFor - RisesFor) / TurnsFor, 0f, 1f));
        float drawn = Math.Clamp(1f - (fallsAfter - FliesFor) / DrawsBackFor, 0f, 1f);
        Object.Position = positionPreviousFrame = place - down * (DrawsBackBy * drawn * drawn);
        PointAlong(way);
    }

    private void PointAlong(Vector2 way) => Object.LocalAngle = Turn.AngleOf(IsMirrored ? -way : way);

    /// <summary>Brighter until it falls: so one sees which one is next.</summary>
    private void WarnOfRain()
    {
        if (fallsAfter == 0f || isBeingDestroyed || FliesFor < LineAfter)
            return;
        float left = Math.Clamp((fallsAfter - FliesFor) / (fallsAfter - LineAfter), 0f, 1f);
        var place = Object.Position;
        AimWarning.Show(Object, place, Vector2.Lerp(place, fallsTo, MathF.Min(1f, (FliesFor - LineAfter) / LineGrowsFor)), left * PaleLine * AimWarning.Duration);
    }

    private void StickInFloor(Vector2 at)
    {
        if (fallsAfter == 0f)
            return;
        (stuckAt, stuckAngle) = (Clock.Time, Object.LocalAngle);
        Object.Position = at + Vector2.Normalize(Velocity) * IntoFloor;
        rim.Enabled = false;
        look.Flash = default;
        if (!isHeavy)
            game.FeelBlast(at, JoltOfArrow);
    }

    private void Quiver()
    {
        float since = Clock.Time - stuckAt, strength = MathF.Max(0f, 1f - since / QuiversFor);
        Object.LocalAngle = stuckAngle + Quivers * strength * strength * MathF.Sin(since * BeatOfQuivering);
        look.Tint = Color.White.WithAlpha(Math.Clamp((IsStuckFor - since) / FadesFor, 0f, 1f));
        if (since < IsStuckFor)
            return;
        stuckAt = 0f;
        HideLook();
    }
}
