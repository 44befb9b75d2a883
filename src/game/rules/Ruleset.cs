namespace Cindervale;

/// <summary>
/// One complete balance of the game: its numbers, and the formulas that make values for a room of them. A run is played to its end by the rules with
/// which it began.
/// </summary>
/// <remarks>
/// All formulas reckon in 32-bit floats. Rounding takes halves to the even neighbour. High scores and seeded runs are compared across machines, so
/// neither may change.
/// </remarks>
public sealed partial class Ruleset : RulesetParams
{
    public RulesetID ID => rulesetID;

    /// <summary>Enemies grow whenever a player reaches a new level, not with the rooms.</summary>
    public bool EnemiesLevelUpWithPlayer => EnemyHealthAndDamageCalculation == EnemyHealthAndDamageCalculation.Version0_2_VanillaHard;

    public string Name => rulesetID switch
    {
        RulesetID.Version_0_2 => GetString("Ruleset_0_2_Vanilla"),
        RulesetID.Version_0_3_6 => GetString("Ruleset_0_3_Standard").Replace("0.3", "0.3.6"),
        _ => LeaderboardID,
    };

    public string Name_RulesetXX => GetString("Ruleset_RulesetXX").Replace("[number]", LeaderboardID);

    private static uint Rounded(float value) => (uint)MathF.Round(value);
    private static uint RoundedUp(float value) => (uint)MathF.Ceiling(value);
    private static uint RoundedDown(float value) => (uint)MathF.Floor(value);
    private static uint MadeEven(uint value) => value + value % 2;
}
