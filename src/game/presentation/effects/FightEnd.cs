namespace Cindervale;

/// <summary>
/// The last foe of a fight ends as the great do, in a moment: the blow takes the colours, and he is one white shape before the light of the weapon. Then the lights come back, and whoever
/// plays alone sees for a breath how he flies.
/// </summary>
public sealed class FightEnd : CinderBehaviour
{
    internal const float FlatFor = 8f / 60f; // seconds
    private const float SlowFor = 1f / 3f; // seconds on the wall
    private const float Slow = 1f / 3f;
    private const float Near = 10f; // units: whoever is there fights on

    private float begunAt = float.NegativeInfinity; // game time
    private float slowUntil; // unscaled time
    private bool isFlat;
    private Vector2 place;

    public FightEnd() => Enabled = false;

    /// <summary>He has been slain in this moment.</summary>
    internal bool IsFlat => isFlat && Clock.Scale > 0f;

    /// <summary>How fast the clock goes, unless it stands still.</summary>
    internal float Pace { get; private set; } = 1f;

    /// <summary>Somebody has fought here, and nobody is left who would.</summary>
    internal static bool IsEndedBy(Creature slain)
    {
        if (!game.fightWatch.IsOn || slain.body is not { CenterPointPosition: var at } || FightWatch.SomethingThreatens(besides: slain))
            return false;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other != slain && other.Exists() && other is { IsAlive: true, IsKitten: false, body: { } body } && Vector2.Distance(body.CenterPointPosition, at) < Near)
                return false;
        }

        return true;
    }

    internal void Begin(Vector2 newPlace, Color light)
    {
        if (game.greatEnd.IsOn)
            return;
        (begunAt, place, isFlat, Enabled) = (Clock.Time, newPlace, true, true);
        GreatEnd.Flatten(place, GreatEnd.InLightOf(light));
    }

    public void Forget()
    {
        if (isFlat)
            GreatEnd.Flatten(place, null);
        (isFlat, Enabled) = (false, false);
        GoAt(1f);
    }

    public override void Frame()
    {
        if (Clock.Time - begunAt < FlatFor)
            return;
        if (isFlat)
        {
            GreatEnd.Flatten(place, null);
            isFlat = false;
            slowUntil = Clock.UnscaledTime + SlowFor;
            GoAt(!device.isOnline && game.TotalHumanPlayers == 1 ? Slow : 1f);
        }

        if (Clock.UnscaledTime < slowUntil && !device.isOnline)
            return;
        GoAt(1f);
        Enabled = false;
    }

    private void GoAt(float pace)
    {
        if (Pace == pace)
            return;
        Pace = pace;
        if (Clock.Scale > 0f)
            Clock.Scale = pace;
    }
}
