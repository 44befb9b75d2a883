/*
 * Lists the game's versions by year and shows the notes of the chosen one. CreateItems walks
 * db.versions from its end, so the list must be kept oldest first, and gives each version an
 * Action_ViewVersionNotes. That action shows the notes and offers a button if the website has a
 * changelog for them.
 */
namespace Cindervale;

/// <summary>What each version brought, the newest first.</summary>
public sealed class Category_VersionNotes : Category
{
    public override CategoryID ID => CategoryID.VersionNotes;
    public override string Name => GetString("Version_VersionNotes");
    public override string Description => GetString("Version_VersionNotes_Description");
    public override string ConfirmText => GetString("COMMON_View");
    public override TabGroup ParentTabGroup => db.tabGroup_notes;
    public override TabID ParentTabID => TabID.Notes_VersionNotes;
    public override bool IsAMainNotesCategory => true;

    protected override void CreateItems()
    {
        CategoryItemGroup_Year? year = null;
        for (int i = db.versions.Count - 1; i >= 0; i--)
        {
            var version = db.versions[i];
            // This ends the walk instead of skipping one row. A 0.2 without notes stops it, and
            // whatever is older gets no row; a 0.3 without notes is still listed.
            if (!version.HasNotes && version.versionStruct is { bigNumber: 0, mediumNumber: < 3 })
                break; // from before anybody wrote them
            // A group begins at the newest version and wherever the year differs from the version
            // listed just before. The first test also keeps i + 1 inside the list.
            if (i == db.versions.Count - 1 || version.date.year != db.versions[i + 1].date.year)
                year = new CategoryItemGroup_Year(version.date.year);
            CreateCategoryItem(new Action_ViewVersionNotes(version), year!);
        }
    }
}

public sealed class Action_ViewVersionNotes(Version version) : Action
{
    /// <summary>
    /// Decides both whether the button is there and whether it acts. HasChangelogURL is part of it,
    /// which is what the "!" on ChangelogUrl below relies on.
    /// </summary>
    private bool IsOnWebsite => version.HasNotes && version.HasChangelogURL && Makers.Website.HasLength();

    public override string Title => version.GetString_XXX(appendLetter: true);
    public override string RightPanelTitle => version.GetString_VersionXXX(appendLetter: true);
    public override string Description => $"<size=16>{Language.Current.GetDateStringForVersionNote(version).WrapAsGrey()}</size>{StringConsts.DoubleNewLine}"
        + (version.Notes.HasLength() ? version.Notes : GetString("Changelog_NoChangelogAvailableForVersionAndPlatform").WrapAsGrey());
    public override bool ShowScrollbarIfNeeded => true;
    public override byte TotalConfirmButtonsToShow => IsOnWebsite ? (byte)1 : (byte)0;
    public override string ConfirmText => version.ChangelogButtonText + (InputDevice.ShouldShowTouchscreenButtons ? "" : " ⇗");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_External);

    public override void ExecuteAction()
    {
        if (IsOnWebsite)
            Application.OpenAddress(version.ChangelogUrl!);
    }
}
