/*
 * Turns one rolled amount into attack power, health or both by the rules of the run, or hands out
 * a fixed sum of gold. Roll must set the amount first, as BaseDamage, MaxHealthIncrease and
 * RewardString follow from it whenever they are asked. _RewardToCreature then applies the result
 * to the creature.
 */
namespace Cindervale;

/// <summary>One of the plain choices at a demon statue: attack power, health, both, or gold.</summary>
public sealed partial class DemonStatueBasicReward(RewardID rewardID, GameStruct? gameStruct) : Reward(rewardID, gameStruct)
{
    private const uint GoldToAward = 100; // however well it was rolled

    public StatIncreaseAmount amount;

    private bool GivesGold => RewardID == RewardID.DEPRECATED_DemonStatueBasic_Gold;

    /// <summary>
    /// Gold falls under AttackPower, too, so GivesGold has to be asked first wherever the two
    /// differ.
    /// </summary>
    public RewardType RewardType => RewardID switch
    {
        RewardID.DemonStatueBasic_HealthIncrease => RewardType.Health,
        RewardID.DemonStatueBasic_HealthAndAttackPowerCombo => RewardType.HealthAndAttackPowerCombo,
        _ => RewardType.AttackPower,
    };

    public override bool IsDemonStatueReward => !GivesGold;
    public override bool IsRelatedToGold => GivesGold;

    /// <summary>
    /// Without a run there are no rules to ask, so a template gives 0.
    /// </summary>
    public override uint BaseDamage => gameStruct != null && !GivesGold ? amount.AsAttackPowerIncreaseAmountForPlayer(gameStruct.Ruleset, RewardType) : 0u;
    public override uint MaxHealthIncrease => gameStruct != null ? amount.AsHealthIncreaseAmountForPlayer(gameStruct.Ruleset, RewardType) : 0u;

    public override void Roll(SeedFactory seedFactory, VesselIntensity newIntensity, byte luck)
    {
        amount = (StatIncreaseAmount)seedFactory.GetRandomInt(1, 4);
        // Luck lifts the amount by one step, though not from AboveAverage. For gold, or at that
        // amount, the && stops before LuckyRoll, so no luck is drawn from the seed.
        if (!GivesGold && amount != StatIncreaseAmount.AboveAverage && seedFactory.LuckyRoll(luck))
            amount++;
    }

    protected override void _RewardToCreature(CreatureStruct creatureStruct)
    {
        if (GivesGold)
        {
            creatureStruct.IncreaseGold(GoldToAward);
            return;
        }

        base._RewardToCreature(creatureStruct);
        // Comes after the base call, so that whatever that changes about health is in place before
        // filling.
        if (RewardType != RewardType.AttackPower)
            creatureStruct.FillHealth();
    }

    public override string Name => GetString(RewardID switch
    {
        RewardID.DemonStatueBasic_AttackPowerIncrease => "Reward_Strength",
        RewardID.DemonStatueBasic_HealthIncrease => "Reward_Health",
        RewardID.DemonStatueBasic_HealthAndAttackPowerCombo => "Reward_HealthAndStrength",
        _ => "Reward_Wealth",
    });

    public override string RewardString => RewardID switch
    {
        RewardID.DemonStatueBasic_AttackPowerIncrease => Plus(GetString("Modifier_XAttackPower"), BaseDamage),
        RewardID.DemonStatueBasic_HealthIncrease => Plus(GetString("Modifier_XMaxHealth"), MaxHealthIncrease),
        RewardID.DemonStatueBasic_HealthAndAttackPowerCombo => GetString("Reward_XMaxHealthAndXAttackPower")
            .Replace("[amount_health]", $"{MaxHealthIncrease}").Replace("[amount_damage]", $"{BaseDamage}"),
        _ => "+" + GetString("Reward_XGold").Replace("[x]", NumberFormatter.FormatNumber(GoldToAward)),
    };

    public override Picture NotificationSprite => Pictures.Get(GivesGold ? AttributeCross : RewardType == RewardType.AttackPower ? Sword : Heart);

    /// <summary>
    /// The guard for gold stands first, as its RewardType would match AttackPower.
    /// </summary>
    public override RewardProfile RewardProfile => RewardType switch
    {
        _ when GivesGold => Database.rewardProfile_wealth,
        RewardType.AttackPower => Database.rewardProfile_attackPower,
        RewardType.Health => Database.rewardProfile_health,
        _ => Database.rewardProfile_healthAndAttackPowerCombo,
    };
}
