/*
 * Plays a steered hero through one room of a seeded dungeon, for two minutes at the longest, and
 * prints how hard the room presses him. PrintTableOfCrowds splits ROOM into places, restarts the
 * program for each and turns the Fight that Watch returns into a table row. Watch first calls
 * Enter, which starts the run, warps to the room and hands over an axe, and then steps the engine
 * frame by frame. Health is filled up before each step, so what is missing afterwards was lost in
 * that step.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Two minutes in a room as a seed grows it, with real keys and with the weapon that somebody has there.</summary>
public sealed class CrowdTests : GameTest
{
    private const int TwoMinutes = 120 * 60; // frames
    private const float HalfASecond = 0.5f;

    /// <summary>
    /// Stunned, OutOfPlay, LongestChain and ShortestPause are in frames, sixty to a second.
    /// ShortestPause stays at TwoMinutes if no second stun followed a pause; its cell in the table
    /// is then empty.
    /// </summary>
    private sealed record Fight(int Foes, int Frames, int Hits, int Blocked, int Stunned, int OutOfPlay, int LongestChain, int ShortestPause, int Together, float WorstMoments, WarningWatch Warnings, HeapWatch Heaps);

    private Creature Enter(string seed, ushort room)
    {
        Game.gameSetup.seed = seed;
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        QuickStart.GrowRoomsBefore(room);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, room, LoadingSpeed.Quick, true, false, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(() => Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading);

        var (run, hero) = (Game.currentGameStruct, Game.activeHumanPlayers[0].creature!);
        var rules = run.Ruleset!;
        // Seven rarities to a tier, and tiers count from one: tier id 3 with rarity id 2 gives (3
        // - 1) * 7 + 2 = 16.
        var combo = new RarityTierCombo(
            (RarityTierComboID)(((int)rules.GetFlatTierForRoomNumber(room).id - 1) * 7 + (int)rules.GetExpectedRarityForRoomNumber(room)!.id));
        var axe = Database.GetWeaponTemplate(InventoryItemID.Weapon_Axe)!.NewWeaponStruct(nameIndex: 0, combo, ElementID.Physical, room);
        Conjuring.Give(hero.creatureStruct, axe, equip: true);
        return hero;
    }

    private Fight Watch(string seed, ushort room)
    {
        var hero = Enter(seed, room);
        var run = Game.currentGameStruct;
        var steered = new SteeredHero(Engine) { Guards = true };
        steered.EnterRoom();
        var record = hero.creatureStruct;
        var (warnings, heaps) = (new WarningWatch(), new HeapWatch());
        int foes = run.netIDDatabase.creatureStructs.Values.Count(
            one => one.factionID == FactionID.Dark && one.parentDungeonRoomNetID == run.currentDungeonRoomNetID);
        int frame = 0, stunned = 0, outOfPlay = 0, hits = 0, chain = 0, longestChain = 0, free = TwoMinutes, shortestPause = TwoMinutes, together = 0;
        var (lastFoe, lastHitAt) = (NetID.zero, float.NegativeInfinity);
        var moments = new List<(float Since, float Lost)>(); // each is half a second that begins with a hit
        for (; frame < TwoMinutes && run.CurrentRoomNumber == room && hero.Exists(); frame++)
        {
            record.CurrentHealth = record.MaxHealth;
            steered.Play();
            Engine.Step();
            if (run.CurrentRoomNumber == room && hero.Exists())
            {
                warnings.Look([hero]);
                heaps.Look();
            }

            if (record.CurrentHealth < record.MaxHealth)
            {
                hits++;
                // Measured from the first hit of the moment, not from the last: of hits at 10.0,
                // 10.3 and 10.6 s the first two share a moment and the third opens another.
                if (moments.Count == 0 || Clock.Time - moments[^1].Since > HalfASecond)
                    moments.Add((Clock.Time, 0f));
                moments[^1] = (moments[^1].Since, moments[^1].Lost + 1f - (float)record.CurrentHealth / record.MaxHealth);
                var foe = record.localLastHitInfo.creatureThatDealtDamageNetID;
                // Counts a hit that comes from another foe within half a second of the last one.
                // The first hit never counts, since lastHitAt starts at minus infinity.
                together += foe != lastFoe && Clock.Time - lastHitAt < HalfASecond ? 1 : 0;
                (lastFoe, lastHitAt) = (foe, Clock.Time);
            }

            bool isStunned = hero.StateStackContains(CreatureStateID.Stunned);
            outOfPlay += isStunned || hero.IsFlinching ? 1 : 0;
            if (!isStunned)
            {
                // Up to sixty free frames do not break a chain, but they add nothing to it: 40
                // stunned, 30 free and 20 stunned frames make a chain of 60.
                if (++free > 60)
                    chain = 0;
                continue;
            }

            // True in the first frame of a stun that follows a pause; the time before the very
            // first stun is no pause.
            if (free > 0 && stunned > 0)
                shortestPause = Math.Min(shortestPause, free);
            free = 0;
            stunned++;
            longestChain = Math.Max(longestChain, ++chain);
        }

        int blocked = (int)(record.journal?.GetPage(room).incomingHitsBlocked ?? 0);
        // The mean of the worst tenth, rounded down, plus one: 25 moments give the worst three.
        // Without a hit it is 0.
        float worst = moments.Select(static moment => moment.Lost).OrderDescending().Take(moments.Count / 10 + 1).DefaultIfEmpty().Average();
        return new(foes, frame, hits, blocked, stunned, outOfPlay, longestChain, shortestPause, together, worst, warnings, heaps);
    }

    [Explicit("Prints how the rooms of a seed fight: see docs/creatures.md")]
    [Test]
    public void PrintTableOfCrowds()
    {
        foreach (string place in (Environment.GetEnvironmentVariable("ROOM") ?? "brass 6").Split(','))
        {
            RestartProgram();
            string[] words = place.Split(' ');
            var (seed, room) = (words[0], ushort.Parse(words[1], CultureInfo.InvariantCulture));
            var fight = Watch(seed, room);
            float minutes = fight.Frames / 3600f;
            TestContext.Progress.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"| {room}, {seed} | {fight.Foes} | {fight.Frames / 60} s | {fight.Hits / minutes:0} | {fight.Together / minutes:0.0} | {100f * fight.WorstMoments:0} % | {fight.Blocked / minutes:0} | {100f * fight.Stunned / fight.Frames:0} % | {100f * fight.OutOfPlay / fight.Frames:0} % | {fight.LongestChain / 60f:0.0} s | {(fight.ShortestPause == TwoMinutes ? "" : $"{fight.ShortestPause / 60f:0.0} s")} | {fight.Warnings} {fight.Heaps}"));
            foreach (string line in fight.Heaps.story)
                TestContext.Progress.WriteLine("    " + line);
        }
    }
}
