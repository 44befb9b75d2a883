namespace Cindervale;

// By what rules it is played.
public partial class GameStruct
{
    public Ruleset Ruleset => db.GetRuleset(rulesetID);
    public GameMode gameMode => db.GetGameModeByID(gameModeID)!;
    public DifficultyMode difficultyMode => db.GetDifficultyMode(difficultyID)!;
}
