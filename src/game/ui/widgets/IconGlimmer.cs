namespace Cindervale;

/// <summary>
/// The life in a picture of the interface: embers over a burning blade, now and then a glint on steel. Calm, since people read beside it, and off with the
/// lively menus.
/// </summary>
public sealed class IconGlimmer : CinderBehaviour
{
    private const float FullSize = 80f; // canvas units, for which the recipes are written

    private ParticleSystem system = null!;

    /// <param name="icon">In its middle.</param>
    /// <param name="size">Of the picture.</param>
    public static IconGlimmer Make(UIRect icon, float size)
    {
        var place = UIRect.Make("glimmer", icon, active: false).Place(new Vector2(0.5f), Vector2.Zero, new Vector2(FullSize));
        place.Object.LocalScale = new Vector2(size / FullSize);
        var glimmer = new IconGlimmer { system = place.Object.Add(new ParticleSystem { IsUnscaled = true }) };
        place.Object.Add(new UIParticles());
        return place.Object.Add(glimmer);
    }

    /// <param name="recipe">Null for what is dead and dull.</param>
    public void Show(string? recipe)
    {
        bool lives = recipe != null && app.options.menuAnimations.IsEnabled;
        if (lives && system.Recipe?.Name != recipe)
            system.Recipe = ParticleRecipe.Get(recipe!);
        Object.Active = lives;
    }

    public static string Of(InventoryItemStruct item) => item switch
    {
        { IsPotion: true } => "iconBubbles",
        WeaponStruct weapon => weapon.elementID switch
        {
            ElementID.Fire => "iconEmbers",
            ElementID.Poison => "iconBubbles",
            ElementID.Lightning => "iconArcs",
            ElementID.Null or ElementID.Physical => "iconGlints",
            _ => "iconStars",
        },
        ShieldStruct => "iconGlints",
        _ => "iconStars",
    };

    public static string Of(BlessingID blessing) => blessing switch
    {
        BlessingID.LovelyHairball => "heartParticles",
        _ => "iconStars",
    };
}
