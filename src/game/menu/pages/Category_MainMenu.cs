namespace Cindervale;

/// <summary>The root of the menu. It has no rows of its own.</summary>
public sealed class Category_MainMenu : Category
{
    public override CategoryID ID => CategoryID.MainMenu;
    public override string Name => GetString("Menus_MainMenu");
}
