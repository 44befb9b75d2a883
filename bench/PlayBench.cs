using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// What a player meets on his way through a hundred rooms: the busiest of them as a whole, all that is drawn included (3 ms, and next to no garbage), the
/// largest frame while each room is built (8 ms), and each save with everything up to the disk (5 ms).
/// </summary>
public static class PlayBench
{
    private const ushort Rooms = 100;
    private const int FirstMeasured = 60; // until then code is still being compiled
    private const int TenSeconds = 600; // frames

    public static void Run()
    {
        using var engine = new Headless();
        Database.BeginPreparing(); // as the program does
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(1); // the same fight each time
        StartScene.Build();
        var game = Game.Global;
        engine.RunUntil(static () => Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        game.gameSetup.seed = "bench";
        game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        game.HandOutInputDevices();
        engine.RunUntil(() => game.PlayerIsRompingThroughDungeon && !game.dungeonRoomTransitioner.IsActiveOrFading);

        List<double> steps = [], saves = [];
        var (busiest, most) = (0, 0);
        for (ushort room = 1; room <= Rooms; room++)
        {
            steps.Add(LargestStepTo(engine, room));
            int foes = 0;
            foreach (var record in game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(game.currentGameStruct.currentDungeonRoomNetID))
                foes += record.factionID == FactionID.Dark ? 1 : 0;
            if (foes >= most && room > Rooms - 9) // older ones are emptied
                (busiest, most) = (room, foes);
            long start = Watch.GetTimestamp();
            GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false);
            saves.Add(Watch.GetElapsedTime(start).TotalMilliseconds);
        }

        Print("largest frame while a room is built", steps[FirstMeasured..]);
        Print("a save, to the disk", saves[FirstMeasured..]);

        LargestStepTo(engine, (ushort)busiest);
        PretendThatPicturesAreThere();
        game.cheats.unlimitedHealth.isEnabled = true;
        StandInTheMiddleOfThem(game);
        engine.Devices.Hold(KeyCode.Left); // he strikes all the time
        Console.WriteLine($"Room {busiest}, with {most} foes:");
        Measure.Frames("the busiest room, drawn, after ten seconds", Fight, warmUp: TenSeconds);
        Measure.Frames("the same, two minutes later", Fight, warmUp: 12 * TenSeconds); // letters, sparks and shots are used again by then
        BloodyTheWalls(game);
        Measure.Frames("the same, with 300 marks in sight", Fight, warmUp: TenSeconds);

        void Fight()
        {
            foreach (var thing in game.dungeonRoom.creatureContainer.Children)
            {
                if (thing.Get<Creature>() is { creatureStruct: { } record })
                    record.CurrentHealth = record.MaxHealth; // nobody leaves
            }

            engine.SoundsPlayed.Clear(); // notes for tests, not part of the game
            engine.Step();
            Stage.Draw(Host.Painter);
        }
    }

    private static double LargestStepTo(Headless engine, ushort room)
    {
        var transitioner = Game.Global.dungeonRoomTransitioner;
        transitioner.BeginTransitioningToRoom(
            NetID.zero, room, LoadingSpeed.Quick, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        double largest = 0.0;
        while (transitioner.IsActiveOrFading)
        {
            long start = Watch.GetTimestamp();
            engine.Step();
            largest = Math.Max(largest, Watch.GetElapsedTime(start).TotalMilliseconds);
        }

        return largest;
    }

    private static void StandInTheMiddleOfThem(Game game)
    {
        var foes = game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(game.currentGameStruct.currentDungeonRoomNetID)
            .Where(static record => record.factionID == FactionID.Dark && record.creature?.body != null);
        var places = foes.Select(static foe => foe.creature!.body!.Object.Position).OrderBy(static place => place.X).ToList();
        game.activeHumanPlayers[0].creature!.body!.Object.Position = places[places.Count / 2];
    }

    private static void BloodyTheWalls(Game game)
    {
        const int Marks = 300; // as many as a player can ask for
        App.Global.options.decalLimit.SetInt(Marks, saveToDisk: false);
        var hero = game.activeHumanPlayers[0].creature!.body!.Object.Position;
        for (int i = 0; i < Marks; i++)
            Database.Global.decalGroup_bloodSplats.CreateDecal(DecalID.BloodSplat_01, hero + new Vector2(i % 25 - 12f, i / 25 * 0.5f - 5f), i * 7f, 1f, out _);
    }

    /// <summary>Without pixels nothing would be handed to the graphics card.</summary>
    private static void PretendThatPicturesAreThere()
    {
        foreach (string name in Pictures.Names)
            Pictures.Get(name).Page = Texture.White;
    }

    private static void Print(string name, List<double> times)
    {
        times.Sort();
        Measure.Print($"{name}, median", times[times.Count / 2], "ms");
        Measure.Print($"{name}, 95 of 100", times[times.Count * 95 / 100], "ms");
    }
}
