/*
 * Registers the rulesets in a list for order and in a map for lookup by ID; AddRuleset fills both,
 * so they stay in step.
 */
namespace Cindervale;

public partial class Database
{
    /// <summary>The newest first.</summary>
    public readonly List<Ruleset> list_rulesets = [];

    public readonly OrderedMap<RulesetID, Ruleset> dict_rulesets = new();

    partial void Rebuild_Rulesets()
    {
        // The order of these calls is the order of the list.
        AddRuleset(Ruleset.Params_0_3_6);
        AddRuleset(Ruleset.Params_0_3_1);
        AddRuleset(Ruleset.Params_0_3);
        AddRuleset(Ruleset.Params_0_2);
    }

    public void AddRuleset(Ruleset ruleset)
    {
        list_rulesets.Add(ruleset);
        dict_rulesets.Register(ruleset.ID, ruleset);
    }

    public Ruleset DefaultRuleset => dict_rulesets[RulesetID.Version_0_3_6];

    /// <summary>
    /// An ID that is not registered gets the default rules.
    /// </summary>
    public Ruleset GetRuleset(RulesetID id) => dict_rulesets.TryGetValue(id, out var ruleset) ? ruleset : DefaultRuleset;
}
