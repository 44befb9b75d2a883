namespace Cindervale;

/// <summary>
/// A lasting effect that one creature is granted: by a demon statue, a potion or a rescued kitten. While the creature keeps it, it changes the
/// creature's numbers like any other <see cref="Alterant"/>. Once rolled it never changes, so several creatures may share one.
/// </summary>
public abstract partial class Reward(RewardID rewardID, GameStruct? gameStruct) : Alterant
{
    public RewardID RewardID { get; } = rewardID;

    /// <summary>Granting it uses up one of the creature's soul groups.</summary>
    public bool consumeSoulGroup;

    /// <summary>The run whose rules decide how much the reward is worth.</summary>
    public GameStruct? gameStruct { get; } = gameStruct;

    /// <summary>A fresh reward of that kind, not rolled yet.</summary>
    public static Reward New(RewardID rewardID, GameStruct? gameStruct) => rewardID switch
    {
        RewardID.DemonStatueBasic_AttackPowerIncrease or RewardID.DemonStatueBasic_HealthIncrease or RewardID.DEPRECATED_DemonStatueBasic_Gold
            or RewardID.DemonStatueBasic_HealthAndAttackPowerCombo => new DemonStatueBasicReward(rewardID, gameStruct),
        RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease or RewardID.Potion_MapleSyrup_HealthIncrease
            or RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease or RewardID.Potion_GenieMist_LuckIncrease => new PotionReward(rewardID, gameStruct),
        RewardID.DemonStatueMystery_ShockOnHitChance => throw new DamagedDataException($"{rewardID} cannot be granted."),
        >= RewardID.DemonStatueMystery_MovementSpeed when Enum.IsDefined(rewardID) => new DemonStatueMysteryReward(rewardID, gameStruct),
        _ => throw new DamagedDataException($"There is no reward {rewardID}."),
    };
}
