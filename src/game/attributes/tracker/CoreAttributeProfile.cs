namespace Cindervale;

/// <summary>How an attribute looks in the list of a hero.</summary>
public sealed class CoreAttributeProfile(CoreAttributeID id, Color fadeColor) : CinderClass
{
    private readonly string picture = "icon/" + id.ToString().ToPictureName();
    private string? descriptionID;

    public CoreAttributeID id { get; } = id;
    public Color fadeColor { get; } = fadeColor;
    public Picture sprite => Pictures.Get(picture);

    /// <summary>Of its name, in which [x] stands for the value.</summary>
    internal string StringID { get; } = "CoreAttribute_" + id switch
    {
        CoreAttributeID.BuffDurationExtension => "ExtraBuffDuration",
        CoreAttributeID.ChanceToStunOnHit => "StunChance",
        CoreAttributeID.HeartHeal => "HeartHealing",
        CoreAttributeID.LifestealAmount => "Lifesteal",
        CoreAttributeID.ShockOnHitChance => "ShockChance",
        _ => id.ToString(),
    };

    public string Description => GetString(descriptionID ??= StringID + "_Description");

    /// <summary>A new group begins with this attribute; null for most.</summary>
    public string? Header => id switch
    {
        CoreAttributeID.BaseDamage => GetString("CoreAttribute_Attributes"),
        CoreAttributeID.ExtraCritDamage => GetString("CoreAttribute_SpecialAttributes"),
        CoreAttributeID.AllResist => GetString("CoreAttribute_DamageReduction"),
        CoreAttributeID.ExtraMeleeDamage => GetString("CoreAttribute_WeaponDamage"),
        CoreAttributeID.ExtraPhysicalDamage => GetString("CoreAttribute_AdditionalDamage"),
        _ => null,
    };
}
