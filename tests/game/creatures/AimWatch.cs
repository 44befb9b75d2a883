/*
 * Follows the warnings foes give before they strike and sums up how they end. The caller runs Look
 * once after each engine step; it counts hits, takes on new foes, drops those that are gone and
 * then looks at each one. The Look for a single foe opens a warning when its tell starts to
 * threaten, gathers turns and time spent looking away, and closes it with a blow or without one.
 * LookForRest measures beside this how long elite foes stay idle. The counters end up in ToString,
 * and single events worth a look go to story.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees what comes of each warning: whether a blow followed, whether that could reach a hero, and where its owner looked meanwhile; and how long one of the great does nothing.</summary>
internal sealed class AimWatch
{
    private const float StepOfBlow = 0.6f, AtLeap = 5f, Around = 14f, OneSpot = 0.3f; // units
    private const float LeastThreat = 0.1f, Moment = 0.5f; // seconds: players notice neither before that

    private sealed class Foe(Creature creature)
    {
        public readonly Creature creature = creature;
        /// <summary>
        /// Kept beside the creature, because a creature that gets another record counts as a new
        /// foe.
        /// </summary>
        public readonly CreatureStruct record = creature.creatureStruct;
        /// <summary>
        /// NaN in burnsSince means that no warning is open. The time strayed is in seconds and
        /// belongs to the open warning.
        /// </summary>
        public float burnsSince = float.NaN, sinceBlow = float.PositiveInfinity, stillSince = Clock.Time, strayed;
        public uint health = creature.creatureStruct.CurrentHealth;
        /// <summary>
        /// Once isSettled is true, a warning that ends without a blow is not held against the foe.
        /// </summary>
        public bool wasWest, isSettled;
        public int turns;
        public Vector2 place, begunAt, heroThen;
        public string why = "";
    }

    private readonly List<Foe> foes = [];
    public readonly List<string> story = [];
    /// <summary>
    /// Hits are scaled to 3600 frames, a minute's worth: 10 hits in 1800 frames make 20. The
    /// divisors in ToString are at least 1, so a row without blows or frames still prints.
    /// </summary>
    private int frame, hits, threats, blows, inReach, turned, dropped, wrongWay;
    private float idle, watched; // seconds, of the great

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{threats} | {blows} | {100f * inReach / Math.Max(blows, 1):0} % | {dropped} | {turned} | {wrongWay} | {idle:0.0} of {watched:0} s | {hits * 3600f / Math.Max(frame, 1):0} |");

    /// <summary>After each frame.</summary>
    public void Look()
    {
        frame++;
        hits += Game.Global.activeHumanPlayers.Count(static player => player.CreatureStruct is { HasFullHealth: false });
        foreach (var record in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            // Takes dark foes on the ground whose tell has an edge, and a bloat only if it is
            // elite. Creature and record are compared together, so nobody is listed twice.
            if (record is { factionID: FactionID.Dark, creature: { body: { tell.edge: not null, profile.IsFlyer: false } body } creature } && body.Exists() && (!creature.ai.IsBloat || record.isElite) && !foes.Exists(foe => foe.creature == creature && foe.record == record))
                foes.Add(new Foe(creature));
        }

        // Must run before the loop, which relies on a living creature with a body.
        foes.RemoveAll(static foe => !foe.creature.Exists() || !foe.creature.body.Exists() || foe.creature.creatureStruct != foe.record || !foe.creature.IsAlive);
        foreach (var foe in foes)
            Look(foe);
    }

    private void Look(Foe foe)
    {
        var (body, tell) = (foe.creature.body!, foe.creature.body!.tell!);
        var place = body.CenterPointPosition;
        // Compared with the health of the frame before, so it has to come ahead of the line that
        // stores the new value.
        bool isStruck = foe.record.CurrentHealth < foe.health || foe.creature.IsAffectedByStunDebuff;
        foe.health = foe.record.CurrentHealth;
        // The time since the last blow grows until a new blow sets it back: 1.20 a frame ago and
        // 0.00 now means a blow. The old value is needed here, so it is replaced afterwards.
        bool strikes = tell.SecondsSinceBlow < foe.sinceBlow, burns = tell.Threatens;
        foe.sinceBlow = tell.SecondsSinceBlow;
        // A foe that sees nobody is measured against the nearest living hero.
        var hero = (foe.creature.ai.visiblePlayerCreature ?? Nearest(place))?.body;
        // With no hero, or with either of them out of view, an open warning is forgotten uncounted
        // and the time of rest begins anew.
        if (hero == null || !Camera.Main!.View.Contains(place) || !Camera.Main.View.Contains(hero.CenterPointPosition))
        {
            (foe.burnsSince, foe.stillSince) = (float.NaN, Clock.Time);
            return;
        }

        LookForRest(foe, body, place, isStruck || strikes || burns, hero);
        if (burns && float.IsNaN(foe.burnsSince))
        {
            (foe.burnsSince, foe.turns, foe.wasWest, foe.isSettled, foe.strayed, foe.begunAt, foe.heroThen) = (Clock.Time, 0, body.IsFacingWest, false, 0f, place, hero.CenterPointPosition);
        }

        if (float.IsNaN(foe.burnsSince))
            return;
        // Sticks until the next warning: a struck foe, or a hero who is stunned or hurt, is reason
        // enough for no blow to come.
        foe.isSettled |= isStruck || hero.creature.IsAffectedByStunDebuff || hero.creature.IsHurtAndAlive;
        if (body.IsFacingWest != foe.wasWest)
            (foe.wasWest, foe.turns) = (body.IsFacingWest, foe.turns + 1);
        // Within half a unit sideways it does not matter which way the foe looks, so that time is
        // not added.
        foe.strayed += burns && !body.IsFacingX(hero.CenterPointPosition.X) && MathF.Abs(hero.CenterPointPosition.X - place.X) > 0.5f ? Clock.FrameDelta : 0f;
        // The warning goes on. Past this point it has ended, or a blow has fallen.
        if (!strikes && burns)
            return;
        // A flicker of 0.05 s without a blow is not counted, but a blow after so short a warning
        // is.
        if (!strikes && Clock.Time - foe.burnsSince < LeastThreat)
        {
            foe.burnsSince = float.NaN;
            return;
        }

        threats++;
        // One turn may be needed to face the hero; from the second on it is to and fro.
        turned += foe.turns > 1 ? 1 : 0;
        wrongWay += foe.strayed > 0.15f ? 1 : 0;
        if (strikes)
        {
            blows++;
            // Measured in the frame of the blow, with hero and foe where they are now.
            bool reaches = Reaches(foe.creature, body, hero);
            inReach += reaches ? 1 : 0;
            if (!reaches)
                Tell("meets nobody");
        }
        else if (!foe.isSettled)
        {
            dropped++;
            Tell("is dropped");
        }

        if (foe.turns > 1)
            Tell($"turns {foe.turns} times");
        if (foe.strayed > 0.15f)
            Tell($"looks away for {foe.strayed:0.00} s");
        // Cleared last, since Tell works out the burning time from it.
        foe.burnsSince = float.NaN;

        void Tell(string what) => story.Add(string.Create(CultureInfo.InvariantCulture,
            $"{frame,5} {Name(foe)}: {what}, burnt {Clock.Time - foe.burnsSince:0.00} s, from {foe.begunAt.X:0.0},{foe.begunAt.Y:0.0} at {foe.heroThen.X:0.0},{foe.heroThen.Y:0.0}, now {place.X:0.0},{place.Y:0.0} at {hero.CenterPointPosition.X:0.0},{hero.CenterPointPosition.Y:0.0} {(body.IsGrounded ? "" : "air ")}{(foe.creature.ai.visiblePlayerCreature == null ? "unseen " : "")}"));
    }

    private static string Name(Foe foe) => $"{foe.record.creatureTemplateID.ToString().Replace("Enemy_", "")}{(foe.record.isElite ? "!" : "")} {foe.record.CurrentWeaponStruct?.itemID.ToString().Replace("Weapon_", "")} {foe.record.netID} {foe.creature.ai.Way}";

    private void LookForRest(Foe foe, CreatureBody body, Vector2 place, bool isBusy, CreatureBody hero)
    {
        if (!foe.record.isElite || body.IsAway)
        {
            foe.stillSince = Clock.Time;
            return;
        }

        // Reached only while foe and hero are both in view, so this is the time in which idling
        // could be seen, and the busy part of it counts too.
        watched += Clock.FrameDelta;
        isBusy |= foe.creature.ai.WaitingForWeaponToFinish || foe.creature.ai.IsOutOfBreath || foe.creature.ai.IsOffBalance || body.IsHelpless || body.motion.StillRoars || body.motion.Kneels || body.motion.Enters
            || Vector2.Distance(place, hero.CenterPointPosition) > Around || hero.creature.IsAffectedByStunDebuff;
        // The place is renewed only here, so slow steps add up: at 0.2 units a frame the limit of
        // 0.3 is passed in the second frame.
        if (isBusy || Vector2.Distance(foe.place, place) > OneSpot)
        {
            // Told when the rest is over, and only if it lasted longer than a second.
            if (Clock.Time - foe.stillSince > 1f)
                story.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5} {Name(foe)}: did nothing for {Clock.Time - foe.stillSince:0.0} s at {place.X:0.0},{place.Y:0.0}, hero {hero.CenterPointPosition.X:0.0},{hero.CenterPointPosition.Y:0.0}{foe.why}"));
            (foe.place, foe.stillSince) = (place, Clock.Time);
        }

        // Kept for the frame in which the rest ends, because by then the foe's state may be
        // another.
        foe.why = $" {foe.creature.ai.state} {foe.creature.ai.WaitsBecause}{(foe.creature.ai.IsSecond ? " second" : "")}{(foe.creature.ai.visiblePlayerCreature == null ? " unseen" : "")}";
        // The first half second is not counted, so a rest of 2 s adds about 1.5.
        idle += Clock.Time - foe.stillSince > Moment ? Clock.FrameDelta : 0f;
    }

    /// <summary>
    /// MinBy gives null when no hero is left, and the caller then skips the foe.
    /// </summary>
    private static Creature? Nearest(Vector2 place) => Game.Global.activeHumanPlayers.Select(static player => player.creature).Where(static hero => hero is { IsAlive: true } && hero.Exists() && hero.body.Exists())
        .MinBy(hero => Vector2.Distance(hero!.body!.CenterPointPosition, place));

    /// <summary>
    /// The order of the arms matters: a bloat is judged by distance whatever it holds, and the
    /// three named weapons have to come before the general melee arm. Whatever is left, even no
    /// weapon at all, needs a free line to the hero.
    /// </summary>
    private static bool Reaches(Creature foe, CreatureBody body, CreatureBody hero) => foe.CurrentWeapon switch
    {
        _ when foe.ai.IsBloat => Vector2.Distance(body.CenterPointPosition, hero.CenterPointPosition) < AtLeap,
        Katana or ScytheWeapon or Flail => Vector2.Distance(body.CenterPointPosition, hero.CenterPointPosition) < AtLeap && IsFree(body, hero),
        MeleeWeapon blade => blade.ReachesAfterStep(hero, StepOfBlow),
        RangedWeapon { IsLobbed: true } weapon => weapon.Reaches(body.CenterPointPosition, hero.CenterPointPosition),
        _ => IsFree(body, hero),
    };

    /// <summary>
    /// Looks along the straight line between the two centres, so a single block in it is enough to
    /// say no.
    /// </summary>
    private static bool IsFree(CreatureBody body, CreatureBody hero) => Game.Global.TotalBlocksInPath(body.CenterPointPosition, hero.CenterPointPosition) == 0;
}
