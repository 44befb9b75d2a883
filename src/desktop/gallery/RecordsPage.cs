/*
 * Fills the global account, the task list and the hero's journal with made-up values, so that the
 * menu pages have something to show. All of it is written once when the hall opens, and it
 * replaces the high scores already in the account. Ending then waits for a key and ends the run
 * with the figures of one of the listed runs, which leads to the board.
 */
namespace Cindervale.Desktop;

/// <summary>What stays of runs: the board after one, and the pages of the menu about records, achievements and deeds. The account is a made-up one.</summary>
internal static class RecordsPage
{
    private static readonly string[] plan =
    [
        "###############",
        "#.............#",
        "#.............#",
        "#......h......#",
        "###############",
        "###############",
    ];

    private static readonly (ushort Rooms, float Seconds, ushort Level, uint Slain)[] runs =
    [
        (61, 11560f, 34, 1204), (48, 7517f, 27, 902), (44, 7083f, 25, 861), (37, 4915f, 21, 640),
        (37, 5412f, 22, 655), (29, 3521f, 17, 480), (21, 2468f, 13, 322), (17, 2016f, 11, 240),
    ];

    public static void Build() => TrainingPage.Open("records", plan, static (ground, page) =>
    {
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var account = Game.Global.account;
        account.highScoreBoards.Clear();
        for (int i = 0; i < runs.Length; i++)
        {
            account.AddHighScore(new HighScore
            {
                gameModeID = GameModeID.ClassicEndless,
                totalPlayers = 1,
                totalRoomsCleared = runs[i].Rooms,
                totalSecondsPlayed = runs[i].Seconds,
                characterLevel = runs[i].Level,
                totalEnemiesSlain = runs[i].Slain,
                unixTimestamp_dateDied = (int)Clock.UnixSeconds - i * 4_000_000,
            }, out _);
        }

        int step = 0;
        foreach (var task in Database.Global.list_tasks)
        {
            // Goes round none, a quarter, half, three quarters and all, so every fifth task is
            // complete. It multiplies before it divides, so whole numbers don't lose the fraction.
            task.Progress.currentValue = task.maxValue * (step++ % 5) / 4;
            // Has to follow the new value, which IsCompleted depends on. The step has already
            // moved on: the fifth task counts 5, so it was done 450,000 seconds ago.
            task.Progress.unixTimestamp_dateCompleted = task.IsCompleted ? (int)Clock.UnixSeconds - step * 90_000 : 0;
        }

        var journal = hero.creatureStruct.Journal;
        // Numbers grow with the room so that the pages differ: room 7 has 21 slain and 217 of 280
        // attacks landed.
        for (ushort room = 1; room <= 7; room++)
        {
            journal.SavePage(new JournalPage
            {
                roomNumber = room,
                enemiesSlain = (ushort)(room * 3),
                jumpCount = room * 21u,
                attacksLaunched = room * 40u,
                attacksLanded = room * 31u,
                damageDealt = room * 700u,
                highestHit = 61u * room,
                critsLanded = room * 4u,
                incomingHitsBlocked = room * 2u,
                incomingDamageBlocked = room * 30u,
                incomingHitsReceived = room,
                potionsConsumed = 1,
                heartsCollected = 2,
            });
        }

        page.Add<Ending>();
    });

    private sealed class Ending : Component
    {
        public override void Frame()
        {
            // Dying makes sense only during a run, so K is ignored in the menus and on the board.
            if (!Keys.WentDown(KeyCode.K) || Game.Global.GameState != Database.Global.gameState_rompingThroughDungeon)
                return;
            // These are the numbers of runs[1], and row 1, counted from 0, is the one marked
            // below. Whoever changes that entry must change both lines too.
            Game.Global.youHaveDied.OnPartyDiedOrTouchedStatue(902, 48, 7517f, GameOverEvent.PartyDied);
            Database.Global.gameState_transitioningFromGameOverToHighScores.greenRowIndex = 1;
        }
    }
}
