namespace Cindervale;

/// <summary>Every language by its own name, that of the player's system first.</summary>
public sealed class Category_Language() : Category_OfOptions(CategoryID.Language, TabID.Options_Language, "Menus_Language")
{
    // A translator may name another language to download, which can then be chosen.
    protected override int Source => app.options.languageToDownload.Text.GetHashCode(StringComparison.Ordinal);

    protected override void CreateItems()
    {
        var ofTheSystem = platform.GetDefaultLanguage();
        foreach (var language in db.languages.OrderByDescending(language => language == ofTheSystem))
        {
            if (!language.CanBeSelected)
                continue;
            var item = CreateCategoryItem(new Action_SetLanguage(language), db.categoryItemGroup_language);
            if (language == game.CurrentLanguage)
                SetSelectedItem(item);
        }
    }
}
