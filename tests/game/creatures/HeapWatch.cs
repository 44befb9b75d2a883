using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how long foes on the screen stand on somebody's head or in each other, how often they tremble, and how much others hide of who fights.</summary>
internal sealed class HeapWatch
{
    private const float Moment = 0.6f; // seconds: a jump past somebody is no heap
    private const float Gap = 0.1f;
    private const float FightRadius = 4.5f; // units
    private const float MuchOfIt = 1f / 3f;

    private sealed record Rider(CreatureStruct Record, float Since)
    {
        public float seen;
        public string story = "";
    }

    private readonly List<Rider> riders = [];
    private readonly Dictionary<CreatureStruct, (Direction Way, float Since)> ways = [];
    private float watched, onHeads, longest, inOthers; // seconds, of all foes
    private int trembles;
    private int heroesInFights, heroesHidden, strikers, strikersHidden, burning, burningInOthers; // frames

    /// <summary>Who stood on whom, where and when.</summary>
    public readonly List<string> story = [];

    /// <summary>The end of a row of a table: share of the time and longest time on heads, changes of direction within 0.2 s in each minute of a foe, share of the
    /// time in which another foe covers a good part of it, and in which a third is covered of a hero in a fight, and of a foe that is about to strike, and of whoever
    /// burns, how often he does so in one outline with another who burns.</summary>
    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture, $"{100f * onHeads / watched:0.0} % | {longest:0.0} s | {60f * trembles / watched:0.0} | {100f * inOthers / watched:0.0} % | {100f * heroesHidden / heroesInFights:0} % | {100f * strikersHidden / strikers:0} % | {100f * burningInOthers / burning:0.0} % |");

    /// <summary>After each frame.</summary>
    public void Look()
    {
        var all = Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values
            .Where(static one => one is { IsAlive: true, creature: { body: { } body, Template: not { fliesTowardsTarget: true } } }
                && body.Exists() && Camera.Main!.View.Contains(body.CenterPointPosition)).ToList();
        foreach (var foe in all.Where(static one => one.factionID == FactionID.Dark))
        {
            watched += Clock.FrameDelta;
            NoteWay(foe);
            inOthers += all.Exists(other => other != foe && other.factionID == FactionID.Dark && Covers(other.creature!.body!, foe.creature!.body!)) ? Clock.FrameDelta : 0f;
            if (all.Find(other => StandsOn(foe.creature!.body!, other.creature!.body!)) is { } below)
                NoteRide(foe, below);
        }

        LookAtFights(all);
        var flames = all.FindAll(static one => one.factionID == FactionID.Dark && one.creature!.body!.tell is { Threatens: true });
        burning += flames.Count;
        burningInOthers += flames.Count(one => flames.Exists(other => other != one && Covers(other.creature!.body!, one.creature!.body!)));
        foreach (var rider in riders.Where(static rider => Clock.Time - rider.seen > Gap && rider.seen - rider.Since > Moment))
        {
            (onHeads, longest) = (onHeads + rider.seen - rider.Since, MathF.Max(longest, rider.seen - rider.Since));
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{rider.Since:0.0} for {rider.seen - rider.Since:0.0} s: {rider.story}"));
        }

        riders.RemoveAll(static rider => Clock.Time - rider.seen > Gap);
    }

    private void LookAtFights(List<CreatureStruct> all)
    {
        foreach (var hero in all.Where(static one => one.BelongsToAPlayer))
        {
            var near = all.FindAll(foe => foe.factionID == FactionID.Dark
                && Vector2.Distance(foe.creature!.body!.CenterPointPosition, hero.creature!.body!.CenterPointPosition) < FightRadius);
            if (near.Count == 0)
                continue;
            heroesInFights++;
            heroesHidden += IsHidden(hero, all) ? 1 : 0;
            foreach (var foe in near.Where(static foe => foe.creature!.body!.tell is { IsUrgent: true }))
            {
                strikers++;
                strikersHidden += IsHidden(foe, all.FindAll(static one => one.BelongsToAPlayer)) ? 1 : 0; // he stands before all others
            }
        }
    }

    private static bool IsHidden(CreatureStruct one, List<CreatureStruct> all)
    {
        const int Points = 8; // in each direction
        var own = Drawn(one.creature!.body!);
        var others = all.Where(other => other != one).Select(static other => Drawn(other.creature!.body!)).Where(other => own.Overlaps(other)).ToList();
        int hidden = 0;
        for (int i = 0; i < Points * Points; i++)
        {
            var point = own.Min + own.Size * new Vector2(i % Points + 0.5f, i / Points + 0.5f) / Points;
            hidden += others.Exists(other => other.Contains(point)) ? 1 : 0;
        }

        return hidden > MuchOfIt * Points * Points;
    }

    /// <summary>Two fifths of it can't be seen, or it hides as much of the other.</summary>
    private static bool Covers(CreatureBody one, CreatureBody other)
    {
        var (mine, others) = (Drawn(one), Drawn(other));
        var shared = Vector2.Min(mine.Max, others.Max) - Vector2.Max(mine.Min, others.Min);
        return shared is { X: > 0f, Y: > 0f } && shared.X * shared.Y > 0.4f * MathF.Min(mine.Width * mine.Height, others.Width * others.Height);
    }

    /// <summary>How much of one figure is in the outline of another, neither with its weapon.</summary>
    internal static float ShareIn(CreatureBody other, CreatureBody one) => ShareIn([other], one);

    /// <summary>Likewise, in those of several.</summary>
    internal static float ShareIn(CreatureBody[] others, CreatureBody one)
    {
        const int Points = 16; // in each direction
        var own = Drawn(one);
        if (!Array.Exists(others, other => own.Overlaps(Drawn(other))))
            return 0f;
        int seen = 0, shared = 0;
        for (int i = 0; i < Points * Points; i++)
        {
            var point = own.Min + own.Size * new Vector2(i % Points + 0.5f, i / Points + 0.5f) / Points;
            if (!Shows(one, point))
                continue;
            seen++;
            shared += Array.Exists(others, other => Shows(other, point)) ? 1 : 0;
        }

        return (float)shared / Math.Max(1, seen);
    }

    /// <summary>A third of somebody small who lives is in his outline.</summary>
    internal static CreatureBody? FindSmallOneIn(CreatureBody great)
    {
        foreach (var other in Database.Global.faction_dark.creaturesOnScreen)
        {
            if (other.Exists() && other is { IsElite: false, IsBoss: false, IsAlive: true, body: { } small } && small.Exists() && ShareIn(great, small) > MuchOfIt)
                return small;
        }

        return null;
    }

    /// <summary>Each part is as round as its picture is wide and high.</summary>
    private static bool Shows(CreatureBody body, Vector2 point) => body.visiblitySpriteRenderers.Exists(sprite => sprite == body.headRenderer
        ? IsInside(body.Face!.Value, point)
        : sprite is { Picture: { } picture, Object.ActiveInTree: true } && sprite.Tint.A > 0f && IsInside(picture.Frame, sprite.Object.ToLocal(point) * 100f));

    private static bool IsInside(in Box round, Vector2 point) => ((point - round.Centre) / round.Size).LengthSquared() < 0.25f;

    internal static Box Drawn(CreatureBody body)
    {
        var bounds = body.visiblitySpriteRenderers[0].WorldBounds;
        foreach (var sprite in body.visiblitySpriteRenderers)
        {
            var part = sprite == body.headRenderer ? body.Face!.Value : sprite.WorldBounds; // there is air between antlers
            bounds = new Box(Vector2.Min(bounds.Min, part.Min), Vector2.Max(bounds.Max, part.Max));
        }

        return bounds;
    }

    private static bool StandsOn(CreatureBody upper, CreatureBody lower)
    {
        var (own, others) = (upper.ColliderBounds, lower.ColliderBounds);
        return MathF.Abs(own.Centre.X - others.Centre.X) < own.Width && own.Min.Y > others.Centre.Y && own.Min.Y < others.Max.Y + 0.2f && !upper.HasAFootOnRock;
    }

    private void NoteRide(CreatureStruct foe, CreatureStruct below)
    {
        var rider = riders.Find(rider => rider.Record == foe);
        if (rider == null)
            riders.Add(rider = new(foe, Clock.Time));
        rider.seen = Clock.Time;
        rider.story = $"{foe.creatureTemplateID} on {below.creatureTemplateID} at {foe.creature!.body!.CenterPointPosition}";
    }

    private void NoteWay(CreatureStruct foe)
    {
        var (way, since) = ways.GetValueOrDefault(foe);
        if (foe.movementDirection == Direction.None || way == foe.movementDirection)
            return;
        trembles += way != Direction.None && Clock.Time - since < 0.2f ? 1 : 0;
        ways[foe] = (foe.movementDirection, Clock.Time);
    }
}
