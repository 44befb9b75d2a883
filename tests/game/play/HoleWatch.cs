using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees when one of the great does nothing before the hero whom he fights: he neither threatens, strikes, leaps nor roars, nor is he open.</summary>
internal sealed class HoleWatch(List<string> story)
{
    private const float Around = 10f; // units
    private const float Long = 1.5f, Worth = 0.8f; // seconds: players notice the first, and the second is told

    private readonly Dictionary<string, int> reasons = [], all = []; // frames: of this one, and of all long ones
    private float since = Clock.Time, near, idle, longest;
    private int holes;

    public void Look(Creature foe, Creature hero, float begunAt)
    {
        var body = foe.body!;
        bool isNear = hero.IsAlive && hero.duellist == foe && Vector2.Distance(body.CenterPointPosition, hero.body!.CenterPointPosition) < Around;
        near += isNear ? Clock.FrameDelta : 0f;
        if (isNear && !Acts(foe, body) && !hero.IsAffectedByStunDebuff)
        {
            idle += Clock.FrameDelta;
            string why = Why(foe, body);
            reasons[why] = reasons.GetValueOrDefault(why) + 1;
            return;
        }

        End(begunAt);
    }

    private void End(float begunAt)
    {
        float seconds = Clock.Time - since;
        longest = MathF.Max(longest, reasons.Count > 0 ? seconds : 0f);
        if (reasons.Count > 0 && seconds > Worth)
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{since - begunAt:0.00} HOLE of {seconds:0.0} s: {Tell(reasons)}"));
        if (reasons.Count > 0 && seconds > Long)
        {
            holes++;
            foreach (var (why, frames) in reasons)
                all[why] = all.GetValueOrDefault(why) + frames;
        }

        reasons.Clear();
        since = Clock.Time;
    }

    private static bool Acts(Creature foe, CreatureBody body) =>
        body.tell is { Threatens: true } || foe.CurrentWeapon is { IsBusySwinging: true } and not Bow || body.tell is { SecondsSinceBlow: < 0.2f } || foe.ai is { Flies: true } or { Rushes: true }
        || body.motion.StillRoars || body.motion.Gathers || body.motion.Enters || body.motion.Kneels || body.IsToBeStruckNow || foe.ai.IsOffBalance || foe.IsAffectedByStunDebuff || body.IsDoingBloatSequence;

    private static string Why(Creature foe, CreatureBody body) => body.IsAway ? "away"
        : foe.ai.WaitsBecause is not ReasonToWait.None and var reason ? reason.ToString()
        : $"{foe.ai.state}{(foe.ai.visiblePlayerCreature == null ? " unseen" : "")}{(body.HasAFootOnRock ? "" : " in the air")}";

    private static string Tell(Dictionary<string, int> reasons) => string.Join(", ", reasons.OrderByDescending(static one => one.Value).Take(4).Select(static one => string.Create(CultureInfo.InvariantCulture, $"{one.Key} {one.Value / 60f:0.0} s")));

    /// <summary>Of the time near the hero, the share in which he does nothing; the long holes, the longest, and what they are made of.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{near:0} s | {100f * idle / MathF.Max(near, 1f):0} % | {holes} | {longest:0.0} s | {Tell(all)}");
}
