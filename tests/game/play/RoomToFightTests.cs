/*
 * Measures where a steered hero fights in chosen rooms and prints one table row for each. For
 * every place the test clears the data folder, restarts the program and enters the room; Watch
 * then plays up to half a minute frame by frame. It counts frames near foes, in narrow ground and
 * near the door, as well as threats and hits. The counts become seconds and percentages at the
 * end.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>How much room heroes have where they fight, in real rooms.</summary>
public sealed class RoomToFightTests : GameTest
{
    private const float InFight = 8f, BehindDoor = 7f * DungeonRoom.Scale; // units to the nearest foe, and from where he came in
    private const int HalfAMinute = 30 * 60; // frames

    [Explicit("Prints where the fights of real rooms are: see docs/creatures.md")]
    [Test]
    public void PrintTableOfGrounds()
    {
        // ROOM holds places separated by commas, each of three words separated by blanks. In "vale
        // 20 Axe" the second is the room number and the third becomes Weapon_Axe.
        foreach (string place in (Environment.GetEnvironmentVariable("ROOM") ?? "vale 20 Axe").Split(','))
        {
            Directory.GetFiles(Files.DataFolder).ToList().ForEach(System.IO.File.Delete); // a profile keeps twenty runs
            RestartProgram();
            string[] words = place.Split(' ');
            ushort room = ushort.Parse(words[1], CultureInfo.InvariantCulture);
            var hero = FilmTests.Enter(Engine, words[0], room, [Enum.Parse<InventoryItemID>($"Weapon_{words[2]}")])[0];
            TestContext.Progress.WriteLine(Watch(place, room, hero));
        }
    }

    private string Watch(string place, ushort room, SteeredHero steered)
    {
        var run = Game.currentGameStruct;
        var record = Game.activeHumanPlayers[0].CreatureStruct!;
        var start = record.creature!.body!.CenterPointPosition;
        int fights = 0, inNarrows = 0, atDoor = 0, great = 0, greatInNarrows = 0, threats = 0, threatsInNarrows = 0, firstThreat = HalfAMinute, hits = 0;
        // Foes whose tell is being seen. A tell that lasts 30 frames counts as one threat, since
        // Add succeeds just once; when it is over the foe is taken out, and his next one counts
        // again.
        var burning = new HashSet<NetID>();
        for (int frame = 0; frame < HalfAMinute; frame++)
        {
            // Full health before each step lets any loss in it show as a hit. Two blows in the
            // same frame count as one.
            record.CurrentHealth = record.MaxHealth;
            steered.Play();
            Engine.Step();
            // The watch ends early when he leaves the room or his body is gone, so a row may cover
            // less than half a minute.
            if (run.CurrentRoomNumber != room || record.creature is not { body: { CenterPointPosition: var here } body } || !body.Exists())
                break;
            bool isNarrow = Game.dungeonRoom.IsNarrow(here);
            hits += record.CurrentHealth < record.MaxHealth ? 1 : 0;
            float nearest = float.PositiveInfinity;
            foreach (var foe in Database.faction_dark.CreaturesInFight)
            {
                if (!foe.Exists() || foe is not { IsAlive: true, body: { CenterPointPosition: var there } other } || !other.Exists())
                    continue;
                float distance = Vector2.Distance(here, there);
                nearest = MathF.Min(nearest, distance);
                if (other.tell is not { IsSeen: true })
                {
                    burning.Remove(foe.NetID);
                }
                else if (burning.Add(foe.NetID))
                {
                    threats++;
                    threatsInNarrows += isNarrow ? 1 : 0;
                    // Without any threat this stays at 1800 frames, and the row shows 30.0 s.
                    firstThreat = Math.Min(firstThreat, frame);
                }

                if (!foe.IsElite || distance > InFight || other.profile.IsFlyer)
                    continue;
                // Counted for each elite foe, so two of them near him for 60 frames make 2 s.
                // Flyers are left out.
                great++;
                greatInNarrows += Game.dungeonRoom.IsNarrow(there) ? 1 : 0;
            }

            if (nearest > InFight)
                continue;
            // Counted once a frame, however many foes are near. Whole seconds are printed, so 119
            // frames show as 1 s.
            fights++;
            inNarrows += isNarrow ? 1 : 0;
            atDoor += Vector2.Distance(here, start) < BehindDoor ? 1 : 0;
        }

        return string.Create(
            CultureInfo.InvariantCulture,
            $"| {place} | {fights / 60} s | {Share(inNarrows, fights)} % | {Share(atDoor, fights)} % | {great / 60} s | {Share(greatInNarrows, great)} % | {threats} | {threatsInNarrows} | {firstThreat / 60f:0.0} s | {hits} |");

        // Rounds down, so 1 of 3 gives 33, and answers 0 when nothing was counted instead of
        // dividing by zero.
        static int Share(int part, int all) => all == 0 ? 0 : 100 * part / all;
    }
}
