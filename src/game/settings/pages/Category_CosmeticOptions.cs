/*
 * Fills the cosmetics page from one list of settings and ends it with a reset for the group.
 */
namespace Cindervale;

public sealed class Category_CosmeticOptions() : Category_OfOptions(CategoryID.CosmeticOptions, TabID.Options_Cosmetics, "Option_Cosmetics")
{
    protected override void CreateItems()
    {
        var options = app.options;
        // Rows are created in the order of this list. Adding a setting here doesn't put it in the
        // Cosmetic group; its own declaration does.
        foreach (var option in new Option[]
        {
            options.blood, options.showFloatingText, options.menuAnimations, options.usePostProcessingEffects, options.shakeCameraOnHit, options.shakeUIOnHit,
            options.showSootParticles, options.debrisLimit, options.decalLimit, options.particleDensity,
        })
        {
            CreateCategoryItem(option, db.categoryItemGroup_cosmetics);
        }
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Cosmetic), db.categoryItemGroup_cosmetics);
    }
}
