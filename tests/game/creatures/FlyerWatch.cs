using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how often a flyer that isn't about to cut a hero flies before him, or before a foe who fights near him.</summary>
internal sealed class FlyerWatch
{
    private const float Around = 9f, InFight = 4.5f; // units from a hero
    private const float HeightOfHead = 0.9f; // over his middle
    private const float MuchOfIt = 0.15f; // of its figure

    private int frames, beforeHero, beforeStriker, beforeAny, low, coming; // frames, of all flyers near him
    private int watched; // frames
    private int cuts, flashes;
    private readonly HashSet<NetID> flashed = [];

    /// <summary>The end of a row of a table: how many flyers are around a hero; of the time in which such a flyer doesn't come down, how often it is seen before him, before
    /// whoever burns, before anybody in the fight, and as low as his head; and how often flyers have cut him, and flashed.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{(float)(frames + coming) / Math.Max(watched, 1):0.0} | {Share(beforeHero):0.0} % | {Share(beforeStriker):0.0} % | {Share(beforeAny):0.0} % | {Share(low):0.0} % | {cuts} | {flashes} |");

    private float Share(int part) => 100f * part / Math.Max(frames, 1);

    public void NoteCut() => cuts++;

    /// <summary>After each frame.</summary>
    public void Look(Creature hero)
    {
        var place = hero.body!.CenterPointPosition;
        var all = Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values
            .Where(one => one is { IsAlive: true, creature.body: { } body } && body.Exists() && Vector2.Distance(body.CenterPointPosition, place) < Around).ToList();
        watched++;
        foreach (var flyer in all.Where(static one => one is { factionID: FactionID.Dark, creature.Template.fliesTowardsTarget: true }))
        {
            var body = flyer.creature!.body!;
            if (body.tell is not { HasFlashed: true })
                flashed.Remove(flyer.netID);
            else if (flashed.Add(flyer.netID))
                flashes++;

            if (body.tell is { IsShowing: true })
            {
                coming++;
                continue;
            }

            frames++;
            var own = HeapWatch.Drawn(body);
            var met = all.Where(one => one != flyer && one.creature!.Template is not { fliesTowardsTarget: true } && Hides(own, HeapWatch.Drawn(one.creature.body!))
                && Vector2.Distance(one.creature.body!.CenterPointPosition, place) < InFight).ToList();
            beforeHero += met.Exists(static one => one.BelongsToAPlayer) ? 1 : 0;
            beforeStriker += met.Exists(static one => one.creature!.body!.tell is { IsBurning: true }) ? 1 : 0;
            beforeAny += met.Count > 0 ? 1 : 0;
            low += own.Min.Y < place.Y + HeightOfHead && MathF.Abs(own.Centre.X - place.X) < InFight ? 1 : 0;
        }
    }

    private static bool Hides(Box flyer, Box other)
    {
        var shared = Vector2.Min(flyer.Max, other.Max) - Vector2.Max(flyer.Min, other.Min);
        return shared is { X: > 0f, Y: > 0f } && shared.X * shared.Y > MuchOfIt * flyer.Width * flyer.Height;
    }
}
