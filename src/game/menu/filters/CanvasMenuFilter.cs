namespace Cindervale;

/// <summary>A bar above the rows: what the choice is about, and what is chosen.</summary>
public sealed partial class CanvasMenuFilter : CinderBehaviour
{
    public Category? parentCategory;
    public FilterGroup filterGroup = null!;

    /// <summary>Opens the choices.</summary>
    public Action? action;

    public void SetFilterGroup(FilterGroup newFilterGroup, Category forCategory)
    {
        (filterGroup, parentCategory) = (newFilterGroup, forCategory);
        newFilterGroup.parentMenuFilter = this;
        UpdateText();
    }

    public void UpdateText() { }

    /// <summary>The menu has placed it.</summary>
    public void OnCreated(int index) { }
    public void OnBecameCurrentMenuFilter() { }
    public void OnStoppedBeingCurrentMenuFilter() { }
    public void AnimateMenuFilter() { }
    public bool InputIsInsideMenuFilter(Vector2 pixel) => false;
}
