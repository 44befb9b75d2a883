/*
 * Fills the audio page with volume sliders, the low health chime and a reset for the group.
 */
namespace Cindervale;

public sealed class Category_AudioOptions() : Category_OfOptions(CategoryID.AudioOptions, TabID.Options_Audio, "Option_AudioOptions")
{
    protected override void CreateItems()
    {
        CreateCategoryItem(app.options.masterVolume, db.categoryItemGroup_audio);
        CreateCategoryItem(app.options.musicVolume, db.categoryItemGroup_audio);
        CreateCategoryItem(app.options.ambienceVolume, db.categoryItemGroup_audio);
        CreateCategoryItem(app.options.lowHealthChime, db.categoryItemGroup_audio);
        // Options.ResetOptionGroup goes by the Audio group, not by the rows listed here.
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Audio), db.categoryItemGroup_audio);
    }
}
