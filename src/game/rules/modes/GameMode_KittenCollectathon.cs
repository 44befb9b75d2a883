/*
 * A run with a fixed end, whose goal is to rescue all kittens. Two tables indexed by room number
 * say how many kittens a room holds and how many room modifiers it may have, while a formula gives
 * the number of enemies. Each start puts a fresh kitten record into the run, and its count decides
 * at the end whether the run may enter the leaderboard.
 */
namespace Cindervale;

/// <summary>Twenty rooms, ninety-nine kittens.</summary>
public sealed class GameMode_KittenCollectathon(string icon) : GameMode(GameModeID.KittenCollectathon, icon)
{
    public const byte TotalKittens = BackerKittenData.TotalKittens;
    /// <summary>
    /// Both tables below need an entry for each room from 0 to this one, 21 in all. Raising it
    /// alone would make the lookups run past their ends.
    /// </summary>
    private const ushort LastRoom = 20;

    // By room number; together they are all kittens.
    private static readonly byte[] kittens = [0, 1, 1, 2, 2, 3, 3, 3, 4, 4, 5, 5, 5, 6, 6, 7, 7, 8, 8, 9, 10];
    /// <summary>
    /// Climbs faster than the usual rule: room 17 already allows 5, which GameMode grants only from
    /// room 25.
    /// </summary>
    private static readonly byte[] roomMods = [0, 0, 0, 0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3, 4, 4, 4, 5, 5, 5, 5];

    /// <summary>Who stands on the board in the first room.</summary>
    public static string[] BackerNames => field ??=
        Files.ReadText(Path.Combine(Files.ShippedFolder, "texts/names/board.txt"))?.Split('\n', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public override void InitGameModeForGameStruct(GameStruct gameStruct) => gameStruct.backerKittenData = new();

    public override bool IsKittenCollectathon => true;
    public override bool AllowVacuuming => false; // a kitten that was left behind is still there
    public override bool AllowKittenChambers => false;
    public override bool AllowPedestals => false;

    // Only who touches the golden kitten at the end counts, and only with all the others.
    public override bool AllowsMidGameSpeedrunLeaderboardEntries => false;
    public override bool AllowsPartyDeathLeaderboardEntries => false;

    /// <summary>
    /// Without kitten data the left side is null, which equals no number, so the answer is false.
    /// </summary>
    public override bool AllowsPartyTouchedStatueLeaderboardEntries(GameStruct gameStruct) =>
        gameStruct.backerKittenData?.TotalKittensRescued == TotalKittens;

    public override ushort GetRoomCapInclusive(DifficultyMode difficultyMode) => LastRoom;
    public override byte GetNumberOfBackerKittensForRoom(ushort roomNumber) => roomNumber <= LastRoom ? kittens[roomNumber] : (byte)0;
    public override int GetMaxRoomModsForRoomNumber(ushort roomNumber) => roomNumber <= LastRoom ? roomMods[roomNumber] : 0;
    /// <summary>
    /// Home has none, room 7 has 14, and from room 15 on it stays at 30. The limit comes before the
    /// cast, so the byte cannot overflow.
    /// </summary>
    protected override byte GetTotalEnemies(ushort roomNumber, Ruleset ruleset) => (byte)Math.Min(2 * roomNumber, 30);

    // So few rooms need enemies that grow quickly.
    public override float EnemyExtraHealthPerLevelUpMultiplier => 20f;
    public override float EnemyExtraDamagePerLevelUpMultiplier => 5f;

    public override string Name => GetString("GameModeSetup_KittenCollectathon");

    public override string Subtitle
    {
        get
        {
            var difficultyMode = game.currentGameStruct.difficultyMode;
            // With no finished run the left side is null and the grey text is shown; otherwise the
            // best run must have cleared exactly 20 rooms.
            return GetBestHighScore_AnyPlayerCount(difficultyMode)?.totalRoomsCleared == GetRoomCapInclusive(difficultyMode)
                ? GetString("GameMode_Completed").WrapAsGreen()
                : GetString("GameMode_NotYetCompleted").WrapAsGrey();
        }
    }

    public override string SmallDescription => GetString("GameMode_KittenCollectathon_Description");
    public override Color RoomInfoPanel_NameColor => Color.Hex("#ff9b2f");
    public override string RightPanelSubtitle => GetString("GameMode_SpecialMode");
}
