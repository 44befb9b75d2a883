using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how much of the time foes on foot around a hero stand on one spot, and do nothing that concerns him, and how lively those are who only wait.</summary>
internal sealed class IdleWatch
{
    private const float Around = 10f, OneSpot = 0.5f; // units
    private const float Moment = 0.8f; // seconds
    private const float Glance = 0.25f, Seen = 0.4f; // seconds, and units that a head goes in them: one sees that in a small picture

    private readonly Dictionary<NetID, (Vector2 Place, float Since)> spots = [];
    private readonly Dictionary<NetID, (Vector2 Head, float Since, bool Moved)> heads = [];
    private int watched, idle, waited, lively; // frames, of all foes
    private int pictures, still; // frames in which somebody waits, and in which none of them moves

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{100f * idle / watched:0} % | {100f * lively / waited:0} % | {100f * still / pictures:0} % |");

    /// <summary>After each frame.</summary>
    public void Look(Creature hero)
    {
        bool somebodyWaits = false, somebodyMoves = false;
        foreach (var foe in Database.Global.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { profile.IsFlyer: false, CenterPointPosition: var place } body } || !body.Exists()
                || Vector2.Distance(place, hero.body!.CenterPointPosition) > Around || !Camera.Main!.View.Contains(place))
            {
                continue;
            }

            bool isBusy = foe.ai.IsCommitted || foe.ai.IsOutOfBreath || foe.IsIncapacitated || foe.IsFlinching || body.tell is { IsShowing: true };
            if (isBusy || !spots.TryGetValue(foe.NetID, out var spot) || Vector2.Distance(spot.Place, place) > OneSpot)
                spots[foe.NetID] = spot = (place, Clock.Time);
            if (!isBusy && body.headRenderer is { } head)
            {
                var at = head.WorldBounds.Centre;
                if (!heads.TryGetValue(foe.NetID, out var seen) || Clock.Time - seen.Since > 2f * Glance)
                    heads[foe.NetID] = seen = (at, Clock.Time, false);
                else if (Clock.Time - seen.Since > Glance)
                    heads[foe.NetID] = seen = (at, Clock.Time, Vector2.Distance(at, seen.Head) > Seen);
                waited++;
                lively += seen.Moved ? 1 : 0;
                (somebodyWaits, somebodyMoves) = (true, somebodyMoves || seen.Moved);
            }

            watched++;
            idle += Clock.Time - spot.Since > Moment ? 1 : 0;
        }

        pictures += somebodyWaits ? 1 : 0;
        still += somebodyWaits && !somebodyMoves ? 1 : 0;
    }
}
