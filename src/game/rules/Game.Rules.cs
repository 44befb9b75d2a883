namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Those of the run that is played; on the title screen, those that a new one would have.</summary>
    public Ruleset CurrentRuleset => currentGameStruct is { hasBeenSet: true } run ? run.Ruleset : Ruleset.Default;
}
