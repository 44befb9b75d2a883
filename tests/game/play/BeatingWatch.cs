/*
 * Measures from frame to frame how a fight between a great foe and a hero goes, and writes what
 * stands out into the story it was given. Look must be called once a frame, as it compares each
 * frame with the last and counts frames as time. It follows three things side by side: rows of
 * blows the foe takes without acting, blows into his flame, and his answers to a hero who has just
 * struck. End closes a row of blows, and ToString sums up.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Counts what one of the great takes before he threatens, roars or is open, and before his own blow has come; and what it costs a hero to strike into a flame.</summary>
internal sealed class BeatingWatch(List<string> story)
{
    /// <summary>
    /// A beating is too long with more than 3 blows, or with at least 2 over more than 0.9 seconds.
    /// So 2 blows in 1 second are too long, 3 in 0.8 are not.
    /// </summary>
    private const int Many = 3;
    private const float Long = 0.9f, Greedy = 0.3f, PaysWithin = 0.7f; // seconds

    private readonly Dictionary<string, int> reasons = [], all = []; // frames: of this one, and of all that were too long
    private readonly List<(int Blows, float Seconds)> beatings = [];
    /// <summary>
    /// The last entry of untilBlow is the count still running, which is why the list starts with a
    /// 0.
    /// </summary>
    private readonly List<int> untilBlow = [0], inFlames = [];
    private float beganAt, lastHurtAt = float.NegativeInfinity;
    private int blows, inFlame, paid, greedy;
    private bool burnt;
    private float flameAt;
    private float? greedyAt;
    private float sinceBlow;
    private string how = "";

    public void Look(Creature foe, Creature hero, float begunAt)
    {
        var body = foe.body!;
        bool isStruck = foe.ai.StruckAt == Clock.Time, burns = body.tell is { Threatens: true }, swings = foe.CurrentWeapon is { IsBusySwinging: true } and not Bow;
        bool isOpen = body.IsToBeStruckNow || foe.ai.IsOffBalance || foe.IsAffectedByStunDebuff || body.motion.Kneels;
        bool acts = burns || swings || body.motion.StillRoars || body.motion.Gathers || body.IsAway || foe.ai.Rushes;
        // A blow can be this fresh for more than one frame; a new count begins only if the last
        // has something in it, so no empty ones pile up.
        if (body.tell is { SecondsSinceBlow: < 0.02f } && untilBlow[^1] > 0)
            untilBlow.Add(0);
        untilBlow[^1] += isStruck ? 1 : 0;
        // Moves on in every frame in which the hero lacks health, so it gives the time of a hit
        // only if he is healed soon after.
        lastHurtAt = hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth ? Clock.Time : lastHurtAt;
        inFlame += burns && isStruck ? 1 : 0;
        if (burnt && !burns)
        {
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{flameAt - begunAt:0.00} FLAME {Clock.Time - flameAt:0.00} s {inFlame} blows {foe.creatureStruct.CurrentWeaponStruct?.itemID} {foe.ai.WayOfBlow} {(body.HasStruckSince(flameAt) ? "struck" : "LOST")}{(lastHurtAt > flameAt ? " HIT" : "")}"));
            inFlames.Add(inFlame);
            inFlame = 0;
        }

        if (burns && !burnt)
            flameAt = Clock.Time;
        float since = body.tell?.SecondsSinceBlow ?? float.PositiveInfinity;
        // The time since his blow has become smaller, so a new blow has just come. It matters if
        // he was struck less than 0.3 seconds ago and no earlier case is still open.
        if (since < sinceBlow && Clock.Time - foe.ai.StruckAt < Greedy && greedyAt == null)
        {
            greedyAt = Clock.Time;
            how = string.Create(CultureInfo.InvariantCulture, $"{foe.creatureStruct.CurrentWeaponStruct?.itemID} {foe.ai.WayOfBlow}, {hero.body!.CenterPointPosition.X - body.CenterPointPosition.X:0.0},{hero.body.CenterPointPosition.Y - body.CenterPointPosition.Y:0.0} {(body.IsFacingX(hero.body.CenterPointPosition.X) ? "before" : "behind")}");
        }

        sinceBlow = since;
        // Settled as soon as the hero is hurt, or after 0.7 seconds. A hurt up to 0.1 seconds
        // before the blow was noticed counts as paid too.
        if (greedyAt is { } at && (Clock.Time - at > PaysWithin || lastHurtAt > at))
        {
            greedy++;
            paid += lastHurtAt > at - 0.1f ? 1 : 0;
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{at - begunAt:0.00} GREEDY {(lastHurtAt > at - 0.1f ? "paid" : "free")} {how}"));
            greedyAt = null;
        }

        // Must come after the checks above, which need the value of the last frame to see a flame
        // begin or end.
        burnt = burns;
        if (acts || isOpen)
        {
            End(begunAt);
            return;
        }

        // Counts every blow, but takes the time only at the first.
        if (isStruck && blows++ == 0)
            beganAt = Clock.Time;
        if (blows == 0)
            return;
        string why = foe.ai.WaitsBecause is not ReasonToWait.None and var reason ? reason.ToString()
            : $"{foe.ai.state}{(foe.ai.visiblePlayerCreature == null ? " unseen" : "")}{(body.tell is { IsShowing: true } ? " begins" : "")}{(foe.ai.Flies ? " leaps" : body.HasAFootOnRock ? "" : " in the air")}";
        reasons[why] = reasons.GetValueOrDefault(why) + 1;
    }

    /// <summary>
    /// Each row of blows goes into the totals, but its reasons are kept only if it was too long. A
    /// row still running when the watching stops is in neither.
    /// </summary>
    private void End(float begunAt)
    {
        if (blows == 0)
            return;
        float seconds = Clock.Time - beganAt;
        beatings.Add((blows, seconds));
        if (blows > Many || seconds > Long && blows > 1)
        {
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{beganAt - begunAt:0.00} BEATEN {blows} times in {seconds:0.0} s: {Tell(reasons)}"));
            foreach (var (why, frames) in reasons)
                all[why] = all.GetValueOrDefault(why) + frames;
        }

        reasons.Clear();
        blows = 0;
    }

    /// <summary>
    /// The four most frequent reasons; frames become seconds at 60 a second, so 30 frames are told
    /// as 0.5 s.
    /// </summary>
    private static string Tell(Dictionary<string, int> reasons) => string.Join(", ", reasons.OrderByDescending(static one => one.Value).Take(4).Select(static one => string.Create(CultureInfo.InvariantCulture, $"{one.Key} {one.Value / 60f:0.0} s")));

    /// <summary>Beatings, those too long, the worst; blows from one of his own to the next (mean, most); blows into a flame, his blows at a hero who has just struck him, and how many of them met.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{beatings.Count} | {beatings.Count(static one => one.Blows > Many || one.Seconds > Long && one.Blows > 1)} | {beatings.Select(static one => one.Blows).DefaultIfEmpty().Max()} in {beatings.Select(static one => one.Seconds).DefaultIfEmpty().Max():0.0} s | {untilBlow.Average():0.0} | {untilBlow.Max()} | {inFlames.DefaultIfEmpty().Average():0.0} | {greedy} | {paid} | {Tell(all)}");
}
