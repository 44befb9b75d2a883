using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how long foes on the screen stand on somebody's head or in each other, and how often they tremble.</summary>
internal sealed class HeapWatch
{
    private const float Moment = 0.6f; // seconds: a jump past somebody is no heap
    private const float Gap = 0.1f;

    private sealed record Rider(CreatureStruct Record, float Since)
    {
        public float seen;
        public string story = "";
    }

    private readonly List<Rider> riders = [];
    private readonly Dictionary<CreatureStruct, (Direction Way, float Since)> ways = [];
    private float watched, onHeads, longest, inOthers; // seconds, of all foes
    private int trembles;

    /// <summary>Who stood on whom, where and when.</summary>
    public readonly List<string> story = [];

    /// <summary>The end of a row of a table: share of the time and longest time on heads, changes of direction within 0.2 s in each minute of a foe, share of the
    /// time in which another foe covers a good part of it.</summary>
    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture, $"{100f * onHeads / watched:0.0} % | {longest:0.0} s | {60f * trembles / watched:0.0} | {100f * inOthers / watched:0.0} % |");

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

        foreach (var rider in riders.Where(static rider => Clock.Time - rider.seen > Gap && rider.seen - rider.Since > Moment))
        {
            (onHeads, longest) = (onHeads + rider.seen - rider.Since, MathF.Max(longest, rider.seen - rider.Since));
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{rider.Since:0.0} for {rider.seen - rider.Since:0.0} s: {rider.story}"));
        }

        riders.RemoveAll(static rider => Clock.Time - rider.seen > Gap);
    }

    /// <summary>Two fifths of it can't be seen, or it hides as much of the other.</summary>
    private static bool Covers(CreatureBody one, CreatureBody other)
    {
        var (mine, others) = (Drawn(one), Drawn(other));
        var shared = Vector2.Min(mine.Max, others.Max) - Vector2.Max(mine.Min, others.Min);
        return shared is { X: > 0f, Y: > 0f } && shared.X * shared.Y > 0.4f * MathF.Min(mine.Width * mine.Height, others.Width * others.Height);
    }

    private static Box Drawn(CreatureBody body)
    {
        var bounds = body.visiblitySpriteRenderers[0].WorldBounds;
        foreach (var sprite in body.visiblitySpriteRenderers)
            bounds = new Box(Vector2.Min(bounds.Min, sprite.WorldBounds.Min), Vector2.Max(bounds.Max, sprite.WorldBounds.Max));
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
