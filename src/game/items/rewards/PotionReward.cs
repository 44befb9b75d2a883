/*
 * Turns the intensity of a potion into one lasting bonus: attack power, health, movement speed or
 * luck. One class serves four IDs, so each stat property answers only for its own ID and is 0
 * otherwise. Roll stores the intensity, and the amounts are looked up in the tables on every read,
 * so changing a table also changes rewards loaded from older records.
 */
namespace Cindervale;

/// <summary>What a potion with a lasting effect leaves behind.</summary>
public sealed partial class PotionReward(RewardID rewardID, GameStruct? gameStruct) : Reward(rewardID, gameStruct)
{
    // From the weakest potion to the strongest.
    private static readonly byte[] damage = [3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 20];
    /// <summary>
    /// Indexed by intensity less one, like its neighbours, so a table must reach up to Divine or Of
    /// throws for the strongest potions.
    /// </summary>
    private static readonly byte[] health = [5, 10, 12, 15, 16, 18, 20, 22, 25, 26, 28, 30, 32, 35, 36, 38, 40];
    private static readonly byte[] speed = [1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5]; // percent
    private static readonly byte[] lucks = [1, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 10]; // percent

    /// <summary>That of the potion.</summary>
    public VesselIntensity intensity;

    public static byte GetBaseDamage(VesselIntensity intensity) => Of(damage, intensity);
    public static byte GetHealthIncrease(VesselIntensity intensity) => Of(health, intensity);
    public static byte GetSpeedAdjustment(VesselIntensity intensity) => Of(speed, intensity);
    public static byte GetLuckIncrease(VesselIntensity intensity) => Of(lucks, intensity);

    /// <summary>
    /// An intensity with the value 3 reads entry 2, which is 5 damage, 12 health, 2 percent speed
    /// or 3 percent luck. Values outside Weak to Divine give 0 instead of an index error.
    /// </summary>
    private static byte Of(byte[] amounts, VesselIntensity intensity) =>
        intensity is >= VesselIntensity.Weak and <= VesselIntensity.Divine ? amounts[(int)intensity - 1] : (byte)0;

    /// <summary>Null for potions that leave nothing.</summary>
    public static RewardID IDOf(VesselExtensionID extensionID) => extensionID switch
    {
        VesselExtensionID.BlacksmithsBrew_PermaAttackPower => RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease,
        VesselExtensionID.MapleSyrup_PermaMaxHealth => RewardID.Potion_MapleSyrup_HealthIncrease,
        VesselExtensionID.RabbitSmoothie_PermaMovementSpeed => RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease,
        VesselExtensionID.GenieMist_PermaLuck => RewardID.Potion_GenieMist_LuckIncrease,
        _ => RewardID.Null,
    };

    public override uint BaseDamage => RewardID == RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease ? GetBaseDamage(intensity) : 0u;
    public override uint MaxHealthIncrease => RewardID == RewardID.Potion_MapleSyrup_HealthIncrease ? GetHealthIncrease(intensity) : 0u;
    /// <summary>
    /// The cast cannot overflow, as the speed table ends at 5 and an sbyte holds up to 127.
    /// </summary>
    public override sbyte MovementSpeedAdjustment =>
        RewardID == RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease ? (sbyte)GetSpeedAdjustment(intensity) : (sbyte)0;
    public override byte Luck => RewardID == RewardID.Potion_GenieMist_LuckIncrease ? GetLuckIncrease(intensity) : (byte)0;

    /// <summary>
    /// Takes nothing from the stream and ignores luck, so the intensity alone decides the amount.
    /// </summary>
    public override void Roll(SeedFactory seedFactory, VesselIntensity newIntensity, byte luck) => intensity = newIntensity;

    /// <summary>
    /// The last arm stands for the luck potion, so a new potion ID needs an arm of its own or it is
    /// shown as luck.
    /// </summary>
    public override string RewardString => RewardID switch
    {
        RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease => Plus(GetString("Modifier_XAttackPower"), BaseDamage),
        RewardID.Potion_MapleSyrup_HealthIncrease => Plus(GetString("Modifier_XMaxHealth"), MaxHealthIncrease),
        RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease => Plus(GetString("Modifier_MovementSpeed"), MovementSpeedAdjustment, "%"),
        _ => Plus(GetString("Modifier_Luck"), Luck, "%"),
    };

    public override Picture NotificationSprite => Pictures.Get(
        RewardID is RewardID.Potion_MapleSyrup_HealthIncrease or RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease ? Heart : Sword);
}
