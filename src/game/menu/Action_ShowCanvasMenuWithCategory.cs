namespace Cindervale;

/// <summary>Opens the menu on one of its main pages.</summary>
public sealed class Action_ShowCanvasMenuWithCategory(ForceCategoryType category) : Action
{
    public ForceCategoryType ForceCategoryType => category;

    public override string Title => GetString("Tab_Group_" + category);

    /// <summary>Until then nobody should offer it.</summary>
    public bool PageExists => canvasMenu.HasPage(category);

    public override void ExecuteAction() => canvasMenu.ShowPage(category);
}
