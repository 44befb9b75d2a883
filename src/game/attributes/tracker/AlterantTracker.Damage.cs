namespace Cindervale;

// What a blow makes of attack power, and what of an incoming blow counts.
public sealed partial class AlterantTracker
{
    public uint MinDamage => (uint)MathF.Round((Ruleset?.MinDamageMultiplier ?? 0f) * CombinedAttackPower);
    public uint MaxDamage => (uint)MathF.Round((Ruleset?.MaxDamageMultiplier ?? 0f) * CombinedAttackPower);
    public uint MaxDamage_Lucky => (uint)MathF.Ceiling((Ruleset?.MaxDamageMultiplier_Lucky ?? 0f) * CombinedAttackPower);

    /// <summary>One hit takes no more than this, unless it simply slays.</summary>
    public uint IncomingDamageLimit => (uint)MathF.Ceiling(DamageLimit * (Owner?.MaxHealth ?? maxHealth));

    /// <summary>The next blow. Runs do not repeat it, so it comes from the generic stream.</summary>
    public uint RandomDamageForDealingDamage => GetRandomDamage(game.seedFactory_generic);

    internal uint GetRandomDamage(SeedFactory seedFactory)
    {
        if (Ruleset is not { } ruleset)
            return 0;
        byte luck;
        switch (ruleset.MaxDamage_LuckyRoll_Calculation)
        {
            case LuckyRollCalculation.FlatRate:
                luck = ruleset.MaxDamage_LuckyRoll_FlatRate_Amount;
                break;
            case LuckyRollCalculation.Variable:
                luck = Owner is { BelongsToAPlayer: true } ? (byte)this[CoreAttributeID.Luck] : ruleset.MaxDamage_EnemyLuckyRoll_Variable_Amount;
                break;
            default:
                Log.Error($"ERROR: AlterantTracker.RandomDamageForDealingDamage: No case for {ruleset.MaxDamage_LuckyRoll_Calculation}");
                return 0;
        }

        uint damage = seedFactory.LuckyRoll(luck) ? MaxDamage_Lucky : (uint)seedFactory.GetRandomInt((int)MinDamage, (int)MaxDamage + 1);
        return Math.Max(1, damage);
    }
}
