namespace Cindervale.Tests;

/// <summary>Leads one or more steered heroes from room to room. A logged error ends the run, and so does a minute in which nobody gets anywhere.</summary>
/// <param name="engine">Goes on frame by frame.</param>
/// <param name="helps">How often a foe falls by itself instead: somebody who cannot die is sometimes held by those who would have slain everybody else.</param>
/// <param name="heroes">Who plays.</param>
internal sealed class SteeredParty(Headless engine, int helps, params SteeredHero[] heroes)
{
    private const int StuckAfter = 60 * 60; // frames

    private int frame;
    private int messagesRead;

    private static Game Game => Game.Global;
    private static GameStruct Run => Game.currentGameStruct;

    /// <summary>Plays until the party stands in that room.</summary>
    public void ReachRoom(int number)
    {
        while (Run.CurrentRoomNumber < number)
            LeaveRoom();
    }

    private void LeaveRoom()
    {
        ushort from = Run.CurrentRoomNumber;
        foreach (var hero in heroes)
            hero.EnterRoom();
        while (Run.CurrentRoomNumber == from || Game.dungeonRoomTransitioner.IsActiveOrFading)
        {
            frame++;
            foreach (var hero in heroes)
                hero.Play();
            engine.Step();
            if (frame - heroes.Max(static hero => hero.LastProgress) > StuckAfter && (helps-- <= 0 || !heroes[0].SlayNearestFoe()))
                Fail("nobody gets anywhere");
            for (; messagesRead < engine.Messages.Count; messagesRead++)
            {
                if (engine.Messages[messagesRead] is { Type: LogType.Error or LogType.Assert or LogType.Exception } error)
                    Fail($"{error.Text}\n{error.StackTrace}");
            }
        }
    }

    private void Fail(string why) => Assert.Fail(
        $"Room {Run.CurrentRoomNumber} of seed {Run.seedFactory_roomCreation.initialSeed_string}: {why}\n" +
        $"{string.Join("\n", heroes.Select(static hero => hero.Story()))}\n" +
        $"{RoomText.Draw(Run.netIDDatabase, Run.CurrentDungeonRoomStruct!)}");
}
