/*
 * Measures how a steered hero fares against the elites and bosses of a room. PrintTableOfDuels
 * takes places from ROOM, enters each through FilmTests.Enter and prints a row for each Duel that
 * Watch returns, with its story if STORY is 1. Watch steps the engine for up to three minutes,
 * opens a Duel when a great one and the hero meet, and lets it look once after each step. Look
 * compares the foe with what it saw the frame before and keeps counters, which ToString turns into
 * averages and shares.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>How fights with the great go, in rooms as a seed grows them.</summary>
public sealed class DuelTests : GameTest
{
    private const int Longest = 180 * 60; // frames
    private const float TwoCells = 2f * DungeonRoom.Scale; // units
    private const float Near = 9f, AtHand = 5f; // units: there the duel begins, and there he fights
    private const float Ring = 4f; // units: there he has him to himself
    private const float Beside = 7f; // units: there players wait for his next threat
    private const float Lull = 1f; // seconds: then the fight has moved
    private const float InTheDuel = 6f; // units
    private const float MuchOfHim = 0.25f;
    private const float Beat = 0.8f; // seconds without a threat, a blow or a wound, after which players notice it

    /// <summary>From the moment in which one of the great and the hero meet to his death.</summary>
    private sealed class Duel
    {
        public readonly CreatureStruct foe;
        public readonly List<(float At, string Way)> attacks = [];
        public readonly List<string> story = [];
        private readonly HoleWatch holes;
        private readonly BeatingWatch beatings;
        /// <summary>
        /// Set when the Duel is made, so it must be made in the frame in which the fight begins.
        /// firstHurtAt stays NaN until the foe loses health, and is printed so if that never
        /// happens.
        /// </summary>
        public float since = Clock.Time, until = Clock.Time, firstHurtAt = float.NaN, inOnePlaceFor, idleFor;
        public int hits;
        private int framesWithHero, framesWithRival, smallInRing, framesInOutline, framesBeside, framesShared;
        private float near, still, stillSince = Clock.Time;
        /// <summary>
        /// Starts with one empty row, so that there is always a last one to count in.
        /// </summary>
        private readonly List<int> rows = [0]; // blows that he takes from one attack of his own to the next; a roar is none
        private readonly List<(float At, Vector2 Place)> places = [];
        private float lastFight = float.NegativeInfinity, fought, idleSince = Clock.Time;
        private bool wasSeen;
        private string state = "", lastInHim = "";
        private float inHimAt = float.NegativeInfinity;
        private readonly Dictionary<ReasonToWait, int> waits = []; // frames
        private uint health;

        /// <summary>
        /// Takes the health that the foe has now: a wound that he brought into the duel is not told
        /// as a new one.
        /// </summary>
        public Duel(CreatureStruct foe) => (this.foe, health, holes, beatings) = (foe, foe.CurrentHealth, new HoleWatch(story), new BeatingWatch(story));

        /// <summary>
        /// To be called once after each engine step and before the hero's health is filled up
        /// again: it compares StruckAt with the present time, and KeepBeat reads the hero's wounds
        /// from his missing health.
        /// </summary>
        public void Look(Creature hero)
        {
            until = Clock.Time;
            if (foe.creature is not { body: { } body } creature || !body.Exists())
                return;
            holes.Look(creature, hero, since);
            beatings.Look(creature, hero, since);
            var place = body.CenterPointPosition;
            bool fights = Vector2.Distance(place, hero.body!.CenterPointPosition) < AtHand;
            if (fights)
            {
                (lastFight, fought) = (Clock.Time, fought + Clock.FrameDelta);
                LookAround(creature, hero.body.CenterPointPosition);
                framesInOutline += HeapWatch.ShareIn(body, hero.body) > MuchOfHim ? 1 : 0;
                waits[creature.ai.WaitsBecause] = waits.GetValueOrDefault(creature.ai.WaitsBecause) + 1;
            }
            else if (Clock.Time - lastFight > Lull)
            {
                // A short step out of reach keeps the places; after more than a second apart, the
                // time in one place starts anew.
                places.Clear();
            }

            if (!body.IsAway && Vector2.Distance(place, hero.body.CenterPointPosition) < InTheDuel)
            {
                framesBeside++;
                // NoteSmallOne writes to the story and always returns true, so it changes nothing
                // about the condition.
                framesShared += HeapWatch.FindSmallOneIn(body) is { } small && NoteSmallOne(small) ? 1 : 0;
            }

            // Added before the search below: the newest place is at distance zero and never
            // removed, so places[0] exists.
            places.Add((Clock.Time, place));
            // Looks backwards for the latest place more than two cells from here and drops it with
            // all before it. With places from seconds 1, 2, 3 and 4, of which that of second 2 is
            // too far, 3 and 4 remain, and he has been here for one second.
            for (int i = places.Count - 1; i >= 0; i--)
            {
                if (Vector2.Distance(places[i].Place, place) > TwoCells)
                {
                    places.RemoveRange(0, i + 1);
                    break;
                }
            }

            if (fights)
                inOnePlaceFor = MathF.Max(inOnePlaceFor, Clock.Time - places[0].At);
            if (foe.CurrentHealth < health)
            {
                firstHurtAt = float.IsNaN(firstHurtAt) ? Clock.Time : firstHurtAt;
                Tell($"-{health - foe.CurrentHealth} ({foe.CurrentHealth})");
            }

            bool isSeen = body.tell is { Threatens: true };
            // A threat counts as an attack before the blow falls. A bow that is being drawn does
            // not count by itself.
            bool strikes = isSeen || creature.CurrentWeapon is { IsBusySwinging: true } and not Bow;
            // A new row opens only if the last one has blows in it, so the many frames of one
            // attack do not leave a trail of empty rows. Two blows, an attack and one more blow
            // give rows of 2 and 1.
            if (strikes && rows[^1] > 0)
                rows.Add(0);
            rows[^1] += creature.ai.StruckAt == Clock.Time && !strikes ? 1 : 0;
            KeepBeat(hero, body, isHurt: foe.CurrentHealth < health, acts: strikes || body.motion.StillRoars);
            // Only now, since the wound in the story and the one for KeepBeat are both found by
            // comparing with the old health.
            health = foe.CurrentHealth;
            // Threats, swings, here with a bow too, stuns on either side and a distance of more
            // than seven units all restart the idle time.
            if (isSeen || creature.CurrentWeapon is { IsBusySwinging: true } || creature.IsAffectedByStunDebuff || hero.IsAffectedByStunDebuff
                || Vector2.Distance(place, hero.body.CenterPointPosition) > Beside)
            {
                idleSince = Clock.Time;
            }

            idleFor = MathF.Max(idleFor, Clock.Time - idleSince);
            if (isSeen && !wasSeen)
            {
                // The same way counts as one attack while he has not struck since it was
                // announced. A Row goes on after its blows as well: announced at 3.0 s, struck at
                // 3.4 and announced again at 3.9, it is still one attack, now dated 3.9.
                bool goesOn = attacks.Count > 0 && attacks[^1].Way == creature.ai.Way.ToString()
                    && (!body.HasStruckSince(attacks[^1].At) || creature.ai.Way == WayOfTheGreat.Row && body.tell!.SecondsSinceBlow < 1f);
                if (goesOn)
                    attacks[^1] = (Clock.Time, attacks[^1].Way); // the same blow, announced anew, or the next of its row
                else
                    attacks.Add((Clock.Time, creature.ai.Way.ToString()));
                Tell($"burns {creature.ai.Way}{(body.tell!.IsSure ? "!" : "")}");
            }

            wasSeen = isSeen;
            string now = $"{(creature.IsAffectedByStunDebuff ? "stars " : "")}{(creature.IsSpared ? "spared " : "")}{(body.motion.Kneels ? "down " : "")}{(body.IsOnItsKnees ? "kneels " : "")}{(creature.ai.IsOffBalance ? "spent " : "")}{(creature.ai.IsOutOfBreath ? "pants " : "")}{(body.IsAway ? "away " : body.IsGrounded ? "" : "air ")}{(creature.ai.Rushes ? "rushes " : "")}{(creature.ai.WaitsBecause is not ReasonToWait.None and var reason ? $"waits: {reason}" : "")}";
            // Told only when it changes, so a state that lasts for many frames takes one line.
            if (now != state)
                Tell(state = now);

            void Tell(string what) => story.Add(string.Create(CultureInfo.InvariantCulture,
                $"{Clock.Time - since:0.00} {place.X:0.0},{place.Y:0.0} hero {hero.body!.CenterPointPosition.X:0.0},{hero.body.CenterPointPosition.Y:0.0}: {what}"));
        }

        private bool NoteSmallOne(CreatureBody small)
        {
            string who = $"{small.CreatureStruct.creatureTemplateID} {small.CreatureNetID.ushortValue}";
            // The time is renewed in each frame of contact, so one that stays in him is told once,
            // and again only after more than 0.8 s apart.
            if (who != lastInHim || Clock.Time - inHimAt > Beat)
                story.Add(string.Create(CultureInfo.InvariantCulture, $"{Clock.Time - since:0.00} {who} is in him"));
            (lastInHim, inHimAt) = (who, Clock.Time);
            return true;
        }

        /// <summary>Whether it is the fight of two.</summary>
        private void LookAround(Creature creature, Vector2 hero)
        {
            bool hasRival = false;
            foreach (var other in Database.faction_dark.creaturesOnScreen)
            {
                if (other == creature || !other.Exists() || other is not { IsAlive: true, body: { profile.IsFlyer: false, CenterPointPosition: var there } })
                    continue;
                hasRival |= other.IsElite && Vector2.Distance(there, hero) < Near;
                // Adds up over frames, and ToString divides by framesWithHero: two small ones
                // through three frames make 6 / 3 = 2.0 on average.
                smallInRing += !other.IsElite && Vector2.Distance(there, hero) < Ring ? 1 : 0;
            }

            framesWithHero++;
            framesWithRival += hasRival ? 1 : 0;
        }

        /// <summary>
        /// Adds up quiet time beside the foe. Whatever happens, a wound of the hero included, ends
        /// the quiet span, and the span counts in full if it was longer than Beat: 0.5 s adds
        /// nothing, 1.2 s adds 1.2.
        /// </summary>
        private void KeepBeat(Creature hero, CreatureBody body, bool isHurt, bool acts)
        {
            bool isNear = Vector2.Distance(body.CenterPointPosition, hero.body!.CenterPointPosition) < InTheDuel && !body.creature.ai.IsSecond;
            near += isNear ? Clock.FrameDelta : 0f;
            if (isNear && !acts && !isHurt && !body.motion.Gathers && body.creature.ai.ThreatensDazedIn == null && hero.creatureStruct.HasFullHealth)
                return;
            still += Clock.Time - stillSince > Beat ? Clock.Time - stillSince : 0f;
            stillSince = Clock.Time;
        }

        /// <summary>
        /// Counts from the first attack, not from the start of the duel. Without attacks the filter
        /// never runs, so attacks[0] is not touched.
        /// </summary>
        private int CountWays(float within) => attacks.Where(one => one.At - attacks[0].At < within).Select(static one => one.Way).Distinct().Count();

        public override string ToString()
        {
            float seconds = until - since;
            // Compares each attack with the one before it: the ways A, A, B, A give 1 of 4. The
            // Max keeps the range from a negative length when there was no attack.
            int repeats = Enumerable.Range(1, Math.Max(0, attacks.Count - 1)).Count(i => attacks[i].Way == attacks[i - 1].Way);
            // Shares of framesWithHero are divided as floats, so a foe that was never at hand
            // prints NaN instead of throwing. The average row leaves out rows without a blow, and
            // the reasons to wait are the three most frequent.
            return string.Create(CultureInfo.InvariantCulture, $"{foe.creatureTemplateID} {foe.CurrentWeaponStruct?.itemID} | {seconds:0} s | {inOnePlaceFor:0.0} s | {idleFor:0.0} s | {CountWays(10f)} | {CountWays(20f)} | {repeats} of {attacks.Count} | {60f * attacks.Count / seconds:0} | {60f * hits / seconds:0.0} | {(attacks.Count > 0 ? attacks[0].At - since : float.NaN):0.0} s | {firstHurtAt - since:0.0} s | {100f * framesWithRival / framesWithHero:0} % | {(float)smallInRing / framesWithHero:0.0} | {100f * framesInOutline / framesWithHero:0} % | {100f * framesShared / Math.Max(1, framesBeside):0.0} % | {100f * still / MathF.Max(near, 1f):0} % | {rows.Max()} | {rows.Where(static one => one > 0).DefaultIfEmpty().Average():0.0} | {string.Join(", ", waits.Where(static one => one.Key != ReasonToWait.None).OrderByDescending(static one => one.Value).Take(3).Select(one => $"{one.Key} {100f * one.Value / framesWithHero:0} %"))} | {holes} | {beatings} |{(foe.IsAlive ? " lives" : "")}");
        }
    }

    [Explicit("Prints how fights with the great go: see docs/creatures.md")]
    [Test]
    public void PrintTableOfDuels()
    {
        foreach (string place in (Environment.GetEnvironmentVariable("ROOM") ?? "quillon 20 Flail").Split(','))
        {
            // Before the restart, so that no place begins with files that the one before it left.
            Directory.GetFiles(Files.DataFolder).ToList().ForEach(System.IO.File.Delete);
            RestartProgram();
            string[] words = place.Split(' ');
            // A place is a seed, a room and a weapon without its prefix: "quillon 20 Flail" arms
            // him with Weapon_Flail. An unknown weapon throws.
            var (seed, room) = (words[0], ushort.Parse(words[1], CultureInfo.InvariantCulture));
            var steered = FilmTests.Enter(Engine, seed, room, [Enum.Parse<InventoryItemID>("Weapon_" + words[2])])[0];
            foreach (var duel in Watch(steered, Game.activeHumanPlayers[0].creature!, room))
            {
                TestContext.Progress.WriteLine($"| {place} | {duel}");
                if (Environment.GetEnvironmentVariable("STORY") == "1")
                    duel.story.ForEach(static line => TestContext.Progress.WriteLine("    " + line));
            }
        }
    }

    private List<Duel> Watch(SteeredHero steered, Creature hero, ushort room)
    {
        var run = Game.currentGameStruct;
        var record = hero.creatureStruct;
        var duels = new List<Duel>();
        // Chosen once, before the first step. If the room has none, the loop does not start and
        // the list stays empty.
        var great = run.netIDDatabase.creatureStructs.Values.Where(one => (one.isElite || one.isBoss) && one.parentDungeonRoomNetID == run.currentDungeonRoomNetID).ToList();
        for (int frame = 0; frame < Longest && run.CurrentRoomNumber == room && hero.Exists() && great.Exists(static one => one.IsAlive); frame++)
        {
            record.CurrentHealth = record.MaxHealth;
            steered.Play();
            Engine.Step();
            if (run.CurrentRoomNumber != room || !hero.Exists())
                break;
            foreach (var foe in great)
            {
                var duel = duels.Find(one => one.foe == foe);
                // A duel begins when the foe pursues within nine units, or as soon as he is hurt,
                // from whatever distance.
                if (duel == null && foe is { IsAlive: true, creature: { body: { } body, ai: { } ai } } && body.Exists()
                    && (ai.state == CreatureAIState.Pursuing && Vector2.Distance(body.CenterPointPosition, hero.body!.CenterPointPosition) < Near || !foe.HasFullHealth))
                {
                    duels.Add(duel = new(foe));
                }

                // The fallen are not looked at any more, so a duel ends with the last frame in
                // which the foe lived.
                if (duel == null || !foe.IsAlive)
                    continue;
                duel.Look(hero);
                // A wound counts in each duel that is open at the time, whoever dealt it; several
                // in one step count as one.
                duel.hits += record.CurrentHealth < record.MaxHealth ? 1 : 0;
            }
        }

        return duels;
    }
}
