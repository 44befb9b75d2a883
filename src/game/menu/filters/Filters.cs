/*
 * Supplies the choices for boards, game setup and achievements. Each class keeps the values it was
 * made with, answers the matching properties of Filter and leaves the rest at their neutral
 * defaults. None reacts to being chosen, so a new choice takes effect when a page reads the
 * group's current filter. Names are looked up on each reading and so follow the language.
 */
namespace Cindervale;

public sealed class Filter_AttackMode(LeaderboardAttackMode attackMode, ushort roomTarget) : Filter
{
    public override LeaderboardAttackMode AttackMode => attackMode;
    public override ushort RoomTarget => roomTarget;
    /// <summary>
    /// The room target enters the name only for speedruns: a target of 20 puts the formatted 20 in
    /// place of [x].
    /// </summary>
    public override string Name => attackMode == LeaderboardAttackMode.RoomAttack ? GetString("GameMode_RoomAttack")
        : GetString("GameMode_XRoomSpeedrun").Replace("[x]", NumberFormatter.FormatNumber(roomTarget));
}

/// <summary>All headings if there is none.</summary>
public sealed class Filter_CategoryItemGroup(CategoryItemGroup? categoryItemGroup) : Filter
{
    public override CategoryItemGroup? CategoryItemGroup => categoryItemGroup;
    /// <summary>
    /// A null group means no restriction and is named accordingly.
    /// </summary>
    public override string Name => categoryItemGroup?.LocalisedString ?? GetString("Achievement_Any");
}

public sealed class Filter_Difficulty(DifficultyMode difficulty) : Filter
{
    public override DifficultyMode Difficulty => difficulty;
    public override string Name => difficulty.LocalisedName;
}

public sealed class Filter_GameMode(GameModeID gameModeID) : Filter
{
    public override GameModeID GameModeID => gameModeID;
    /// <summary>
    /// The ID must belong to a known mode, since the name is read from what Get returns.
    /// </summary>
    public override string Name => GameMode.Get(gameModeID)!.Name;
}

public sealed class Filter_PlayerCount(byte playerCount) : Filter
{
    public override byte PlayerCount => playerCount;
    public override string Name => NumberFormatter.FormatNumber(playerCount);
}

public sealed class Filter_PlayerMode(GameSetupMode gameSetupMode, byte playerCount) : Filter
{
    public override GameSetupMode GameSetupMode => gameSetupMode;
    public override byte PlayerCount => playerCount;
    /// <summary>
    /// Every mode but Singleplayer and CouchCoop is named as online play. Only singleplayer leaves
    /// out the player count.
    /// </summary>
    public override string Name => gameSetupMode == GameSetupMode.Singleplayer ? GetString("Play_Singleplayer")
        : GetString(gameSetupMode == GameSetupMode.CouchCoop ? "Play_CouchCoop" : "Play_OnlineCoop") + Language.Current.ColonAndSpace
            + GetString("HighScore_XPlayers").Replace("[number]", NumberFormatter.FormatNumber(playerCount));
}

public sealed class Filter_TaskStatus(TaskStatus status) : Filter
{
    public override TaskStatus TaskStatus => status;
    /// <summary>
    /// Null, like any status without a case, stands for all tasks.
    /// </summary>
    public override string Name => GetString(status switch
    {
        TaskStatus.NotYetCompleted => "Achievement_NotYetEarned_Caps",
        TaskStatus.Completed => "Achievement_Earned",
        _ => "Achievement_Any",
    });
}
