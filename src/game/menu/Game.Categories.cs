namespace Cindervale;

// The pages of the menu. Who builds one adds it to the list; who is asked for by name gets a field as well.
public sealed partial class Game
{
    public readonly Category_MainMenu category_mainMenu = new();
    public readonly Category_ContextMenuForFilterGroup category_contextMenuForFilterGroup = new();

    private void CreateCategories() => Register(
        category_mainMenu,
        category_contextMenuForFilterGroup);

    /// <summary>The menu opens again on what was seen last.</summary>
    public Category? lastOptionCategoryOpened, lastPlayCategoryOpened, lastProgressCategoryOpened, lastNotesCategoryOpened;

    public readonly OrderedMap<CategoryID, Category> dict_categories = new();

    /// <summary>Entries that no page needs now.</summary>
    internal readonly List<CategoryItem> availableCategoryItems = [];

    /// <summary>Null if nobody has built it.</summary>
    public Category? FindCategory(CategoryID id) => dict_categories.TryGetValue(id, out var page) ? page : null;

    public Category? GetCategory(CategoryID id)
    {
        var page = FindCategory(id);
        if (page == null)
            Log.Error($"ERROR: Game.dict_categories does not contain key for CategoryID {id}");
        return page;
    }

    private void Register(params Category[] pages)
    {
        foreach (var page in pages)
        {
            if (page.ID != CategoryID.Null)
                dict_categories.Add(page.ID, page);
        }

        foreach (var page in pages)
            page.InitCategory();
        lastOptionCategoryOpened = FindCategory(CategoryID.Language);
        lastPlayCategoryOpened = FindCategory(CategoryID.Play2_Singleplayer);
        lastProgressCategoryOpened = FindCategory(CategoryID.HighScores);
        lastNotesCategoryOpened = FindCategory(CategoryID.About);
    }
}
