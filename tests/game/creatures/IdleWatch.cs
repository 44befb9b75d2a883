using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how much of the time foes on foot around a hero stand on one spot, and do nothing that concerns him.</summary>
internal sealed class IdleWatch
{
    private const float Around = 10f, OneSpot = 0.5f; // units
    private const float Moment = 0.8f; // seconds

    private readonly Dictionary<NetID, (Vector2 Place, float Since)> spots = [];
    private int watched, idle; // frames, of all foes

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{100f * idle / watched:0} % |");

    /// <summary>After each frame.</summary>
    public void Look(Creature hero)
    {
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
            watched++;
            idle += Clock.Time - spot.Since > Moment ? 1 : 0;
        }
    }
}
