namespace Cindervale;

/// <summary>How hard something throws a creature back.</summary>
/// <param name="rank">The strongest one of a creature counts.</param>
/// <param name="force">A velocity, for a hit from the west.</param>
public sealed record KnockbackProfile(KnockbackProfileID profileID, byte rank, Vector2 force)
{
    private static readonly KnockbackProfile[] all =
    [
        new(KnockbackProfileID.Null,   rank: 0, force: default),
        new(KnockbackProfileID.Weak,   rank: 1, force: new(3.5f, 2f)),
        new(KnockbackProfileID.Strong, rank: 2, force: new(6f, 3f)),
        new(KnockbackProfileID.Super,  rank: 3, force: new(10f, 4.5f)),
    ];

    public string NameForItemModifier => profileID switch
    {
        KnockbackProfileID.Weak => GetString("Modifier_Knockback_Minor"),
        KnockbackProfileID.Strong => GetString("Modifier_Knockback_Strong"),
        KnockbackProfileID.Super => GetString("Modifier_Knockback_Mega"),
        _ => "<KnockbackName>",
    };

    public static KnockbackProfile Get(KnockbackProfileID profileID) => all[(int)profileID];
}
