namespace Cindervale;

/// <summary>A page below one of the tabs of the options. Those without a parent are what the tabs themselves show.</summary>
/// <param name="id">Its own.</param>
/// <param name="tab">The tab that is lit.</param>
/// <param name="stringID_name">Also the beginning of its description's ID.</param>
public abstract class Category_OfOptions(CategoryID id, TabID tab, string stringID_name) : Category
{
    public override CategoryID ID => id;
    public override TabGroup ParentTabGroup => db.tabGroup_options;
    public override TabID ParentTabID => tab;
    public override bool IsAMainOptionCategory => ParentCategory == null;

    public override string Name => GetString(stringID_name);
    public override string Description => GetString(stringID_name + "_Description");
    public override string ConfirmText => String.ConfigureWithThreeDots;
    public override InputDeviceGlyphProfile TouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);
}
