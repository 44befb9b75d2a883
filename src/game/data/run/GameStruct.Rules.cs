namespace Cindervale;

// By what rules it is played.
public partial class GameStruct
{
    public Ruleset Ruleset => Ruleset.Get(rulesetID);
    public GameMode gameMode => GameMode.Get(gameModeID)!;
    public DifficultyMode difficultyMode => DifficultyMode.Get(difficultyID)!;
}
