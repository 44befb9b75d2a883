namespace Cindervale.Tests;

public sealed partial class EveningTests
{
    /// <summary>Each of them in turn presses anything anywhere, leaves, and comes back; the other one only wants to play.</summary>
    [Explicit("Takes some minutes: dotnet test --filter WhateverAFriendPresses")]
    [Test]
    public void WhateverAFriendPressesTheRunGoesOn()
    {
        const int Times = 40, TimesInARoom = 4;
        int chance = GameTest.ChanceOr(6);
        TestContext.Out.WriteLine($"To have this evening again: dotnet test -e CHANCE={chance}");
        Meet(players: 2, chance);
        PlayUntil(() => Run.CurrentRoomNumber > 0 && games.TrueForAll(static game => game.IsInRun), heroesPlay: true); // nobody waits for who leaves before
        for (int time = 1; time <= Times; time++)
        {
            var restless = games[time / TimesInARoom % 2];
            restless.Rest();
            for (int frame = 0; frame < Minute / 4; frame++)
            {
                restless.Fidget();
                PlayFrame(game => !ReferenceEquals(game, restless));
            }

            restless.Rest(); // a finger on the key for his weapons would hold him where he is
            for (int patience = 240; !games.TrueForAll(static game => game.IsCalm); patience--)
            {
                Assert.That(patience, Is.GreaterThan(0), () =>
                    $"He never finds back.\n{restless.Fingers}\n{string.Join("\n", games.Select(static game => (string)game.Story))}\n{WhatServerKnows}");
                games.FindAll(static game => !game.IsCalm).ForEach(game => game.CalmDown(server.Port));
                PlayFor(30, heroesPlay: false);
            }

            Compare();
            int room = Run.CurrentRoomNumber;
            if (time % TimesInARoom == 0)
                PlayUntil(() => Run.CurrentRoomNumber != room && games.TrueForAll(static game => game.IsInRun), heroesPlay: true);
        }

        foreach (string fault in games.SelectMany(static game => (string[])game.Faults))
            Note(fault);
        Assert.That(faults.Values, Is.Empty);
    }
}
