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
    private const float Near = 10f; // units: whoever is there fights on, and one of the great everywhere
    private const float Seen = 7f; // units from a hero: beyond, one doesn't look there
    private const float RestsFor = 45f; // seconds: it stays a treat

    private float begunAt = float.NegativeInfinity; // game time
    private float slowUntil; // unscaled time
    private bool isFlat;
    private Vector2 place;

    public FightEnd() => Enabled = false;

    /// <summary>He has been slain in this moment.</summary>
    internal bool IsFlat => isFlat && Clock.Scale > 0f;

    /// <summary>How fast the clock goes, unless it stands still.</summary>
    internal float Pace { get; private set; } = 1f;

    /// <summary>A hero has slain him with his own hand, beside him, and has not seen this for a while. Flyers are too small for it.</summary>
    private bool IsWorthIt(Creature slain) => (Clock.Time == begunAt || Clock.Time - begunAt > RestsFor)
        && slain is { IsZavivu: false, Slayer.BelongsToAPlayer: true, body.CenterPointPosition: var at } && FightWatch.IsNearHeroes(at, Seen);

    /// <summary>Somebody has fought here, and nobody is left who would: no fight is over while one of the great is in the picture, or somebody burns there.</summary>
    internal bool IsEndedBy(Creature slain)
    {
        if (!IsWorthIt(slain) || !game.fightWatch.IsOn || slain.body is not { CenterPointPosition: var at } || FightWatch.SomethingThreatens(besides: slain))
            return false;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other != slain && other.Exists() && other is { IsAlive: true, IsKitten: false, body: { } body }
                && (other.IsElite || body.tell is { IsBurning: true } || Vector2.Distance(body.CenterPointPosition, at) < Near))
            {
                return false;
            }
        }

        return true;
    }

    internal void Begin(Creature slain, Vector2 newPlace, Color light)
    {
        if (game.greatEnd.IsOn || !IsWorthIt(slain))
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

        if (Clock.UnscaledTime < slowUntil && !device.isOnline && !game.fightWatch.SeesDanger) // the next one has come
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
