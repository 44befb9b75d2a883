/*
 * Checks how the axe challenge finds and shows its best run, and what it does to a hero's
 * inventory. Finish writes scores straight into the account's boards, from which the mode reads
 * its subtitle and its best score. The weapon test needs no scores and works on a sample run.
 */
namespace Cindervale.Tests;

public class GameModeScoreTests : GameTest
{
    private static GameMode Axes => GameMode.Get(GameModeID.WeaponChallenge_Axe)!;

    /// <summary>
    /// Puts a new board with this one score under the score's board ID, so an earlier board with
    /// the same ID is lost.
    /// </summary>
    private static HighScore Finish(byte players, ushort rooms, float seconds)
    {
        var score = new HighScore
        {
            gameModeID = Axes.id,
            totalPlayers = players,
            difficultyID = DifficultyID.Feral,
            totalRoomsCleared = rooms,
            totalSecondsPlayed = seconds,
        };
        Game.account.highScoreBoards[score.BoardID.AsInt] = new HighScoreBoard(score.BoardID) { scores = { score } };
        return score;
    }

    [Test]
    public void TheBestRunOfAnyPartyCounts()
    {
        Assert.That(Axes.Subtitle, Does.StartWith(ColorTag.Grey), "no record yet");
        Finish(players: 1, rooms: 58, seconds: 100f);
        Finish(players: 2, rooms: 59, seconds: 900f);
        // More rooms come first, so 59 beats 58 although it took longer. Then less time wins, 800
        // seconds against 900. The party of four ties with this run, and the earlier one is kept.
        var quicker = Finish(players: 3, rooms: 59, seconds: 800f);
        Finish(players: 4, rooms: 59, seconds: 800f);
        Assert.That(Axes.GetBestHighScore_AnyPlayerCount(DifficultyMode.Get(DifficultyID.Feral)!), Is.SameAs(quicker));
        Assert.That(Axes.GetBestHighScore_AnyPlayerCount(DifficultyMode.Get(DifficultyID.Cuddly)!), Is.Null);
        Assert.That(Axes.Subtitle, Is.EqualTo(Database.TextOf("COMMON_XRooms").Replace("[number]", "59").WrapAsLightGoldColor()));

        // One room more outweighs 5000 seconds, and at 60 rooms the subtitle turns from gold to
        // green.
        Finish(players: 1, rooms: 60, seconds: 5000f);
        Assert.That(Axes.Subtitle, Does.StartWith(ColorTag.Green), "as far as one needs to go");
    }

    [Test]
    public void AWeaponChallengeTakesEveryOtherWeapon()
    {
        var run = SampleRun.With(rooms: 1);
        var hero = run.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!;
        foreach (var item in new InventoryItemStruct[] { new WeaponStruct(InventoryItemID.Weapon_Bow), new ShieldStruct(InventoryItemID.Shield_Golden) })
        {
            // The inventory holds only IDs, which are looked up in the database, so each item is
            // inserted before its ID is noted.
            run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
            hero.inventoryStruct.itemNetIDs.Add(item.netID);
        }

        Axes.InitGameModeForGameStruct(run);
        var items = hero.inventoryStruct.itemNetIDs.Select(netID => run.netIDDatabase.GetInventoryItemStruct(netID)!.itemID);
        // The order counts: the bow is gone, the shield keeps its place and the axe comes last.
        Assert.That(items, Is.EqualTo(new[] { InventoryItemID.Shield_Golden, InventoryItemID.Weapon_Axe }));
        Assert.That(run.netIDDatabase.GetInventoryItemStruct(hero.inventoryStruct.currentMainItemNetID)!.itemID, Is.EqualTo(InventoryItemID.Weapon_Axe));
    }
}
