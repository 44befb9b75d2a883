namespace Cindervale;

// What those who post a notification choose from.
public sealed partial class NotificationSystem
{
    public Picture icon_disk => Icon("disk");
    public Picture icon_greenAttackSword => Icon("base_damage");
    public Picture icon_redHeart => Icon("max_health");
    public Picture icon_purpleMysteryMask => Icon("mystery_mask");
    public Picture icon_bonusRewardStar => Icon("bonus_reward_star");
    public Picture icon_curse => Icon("curse");
    public Picture icon_blueShieldAllResist => Icon("all_resist");
    public Picture icon_arcaneResist => Icon("arcane_resist");
    public Picture icon_buffDurationExtension => Icon("buff_duration_extension");
    public Picture icon_chestFind => Icon("chest_find");
    public Picture icon_critChance => Icon("crit_chance");
    public Picture icon_critDamage => Icon("extra_crit_damage");
    public Picture icon_deathstrikeChance => Icon("deathstrike_chance");
    public Picture icon_elementalResist => Icon("elemental_resist");
    public Picture icon_arcaneStunSwirl => Icon("stunned");
    public Picture icon_eliteEyes => Icon("elite_eyes");
    public Picture icon_fireDamage => Icon("extra_fire_damage");
    public Picture icon_heartHeal => Icon("heart_heal");
    public Picture icon_lightningDamage => Icon("extra_lightning_damage");
    public Picture icon_physicalDamage => Icon("extra_physical_damage");
    public Picture icon_poisonDamage => Icon("extra_poison_damage");
    public Picture icon_fireResist => Icon("fire_resist");
    public Picture icon_healthOnKillSkullHeart => Icon("health_on_kill");
    public Picture icon_healthRegen => Icon("health_regen");
    public Picture icon_knockback => Icon("knockback");
    public Picture icon_lifestealChance => Icon("lifesteal_chance");
    public Picture icon_lightningResist => Icon("lightning_resist");
    public Picture icon_luck => Icon("luck");
    public Picture icon_magnet => Icon("magnetism");
    public Picture icon_merchantDiscount => Icon("merchant_discount");
    public Picture icon_movementSpeed => Icon("movement_speed");
    public Picture icon_multishot => Icon("multishot_chance");
    public Picture icon_physicalResist => Icon("physical_resist");
    public Picture icon_poisonShield => Icon("poison_resist");

    // White signs; they are shown in grey.
    public Picture icon_weapon => Icon(Plain + "weapon");
    public Picture icon_shield => Icon(Plain + "shield");
    public Picture icon_potion => Icon(Plain + "potion");
    public Picture icon_hazard => Icon(Plain + "hazard");
    public Picture icon_dpad => Icon(Plain + "dpad");
    public Picture icon_attributeCross => Icon(Plain + "attribute_cross");
    public Picture icon_person => Icon(Plain + "person");
    public Picture icon_gold => Icon(Plain + "gold");
    public Picture icon_globe => Icon(Plain + "globe");

    private const string Folder = "icon/";
    private const string Plain = "plain_";
    private static readonly Color greyColor = Color.Hex("#d8cfdc");

    private static Picture Icon(string name) => Pictures.Get(Folder + name);

    internal static Color TintOf(Picture icon) => icon.Name.StartsWith(Folder + Plain, StringComparison.Ordinal) ? greyColor : Color.White;
}
