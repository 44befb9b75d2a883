using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees between how many foes the eyes of a player are torn: how many burn around a hero at once, how many have done so of late, and how many stand near him.</summary>
internal sealed class FocusWatch
{
    private const float Around = 8f, Close = 3f; // units from a hero
    private const float Remembers = 4f; // seconds

    private readonly Dictionary<NetID, float> burntAt = []; // game time
    private int frames, calm, two, three; // frames
    private int opponents, close, near; // foes, of all frames

    /// <summary>The end of a row of a table: share of the time in which nobody around the hero burns, two or more do, and three or more do; how many different foes have
    /// burnt within four seconds, and how many stand within three and eight units of him, on an average.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{100f * calm / frames:0} % | {100f * two / frames:0.0} % | {100f * three / frames:0.0} % | {(float)opponents / frames:0.0} | {(float)close / frames:0.0} | {(float)near / frames:0.0} |");

    /// <summary>After each frame.</summary>
    public void Look(Creature hero)
    {
        var place = hero.body!.CenterPointPosition;
        var foes = Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values
            .Where(one => one is { factionID: FactionID.Dark, IsAlive: true, creature: { body: { } body } } && body.Exists() && IsWithin(Around, body)).ToList();
        if (foes.Count == 0)
            return;
        int burning = 0;
        foreach (var foe in foes.Where(static foe => foe.creature!.body!.tell is { IsBurning: true, GivesWay: false, SecondsLeft: < CreatureTell.FlameDuration } or { StrikesStill: true }))
        {
            burning++;
            burntAt[foe.netID] = Clock.Time;
        }

        frames++;
        calm += burning == 0 ? 1 : 0;
        two += burning > 1 ? 1 : 0;
        three += burning > 2 ? 1 : 0;
        opponents += burntAt.Values.Count(static at => Clock.Time - at < Remembers);
        close += foes.Count(foe => IsWithin(Close, foe.creature!.body!));
        near += foes.Count;

        bool IsWithin(float radius, CreatureBody body) => Vector2.Distance(body.CenterPointPosition, place) < radius;
    }
}
