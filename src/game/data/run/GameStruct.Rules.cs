namespace Cindervale;

public partial class GameStruct
{
    private static readonly Ruleset onlyRuleset = new();

    public Ruleset Ruleset
    {
        get
        {
            Unfinished.Note("runs of old versions keep their rules");
            return onlyRuleset;
        }
    }
}
