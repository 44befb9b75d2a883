namespace Cindervale;

/// <summary>
/// What a row or a button does, and how it looks. Each kind overrides only what it needs; owners read only the members that they can show.
/// </summary>
/// <remarks>What a row shows stands in <c>Action.Row.cs</c>, what its page on the right says in <c>Action.RightPanel.cs</c>, what the buttons ask in
/// <c>Action.Buttons.cs</c>, and what it stands for in <c>Action.Things.cs</c>.</remarks>
public partial class Action : CinderClass
{
    /// <summary>The entry that shows it as a row; null where it serves a mere button.</summary>
    public CategoryItem? categoryItem;

    /// <summary>The press that matters: of the confirm button, or of the left one of two.</summary>
    public virtual void ExecuteAction() => Log.Warn($"WARNING: Action.ExecuteAction has not been overridden for {GetType().Name}");

    public virtual void ExecuteAction_Secondary() => Log.Warn($"WARNING: Action.ExecuteAction_Secondary has not been overridden for {GetType().Name}");

    /// <summary>The menu draws itself anew after <see cref="ExecuteAction"/>.</summary>
    public virtual bool UpdateCanvasMenuAppearanceAfterExecuting => true;

    /// <summary>The menu calls it when the page on the right has turned to this row.</summary>
    public void OnBecameSelectedAction()
    {
        canvasMenu.SetSmallConfirmButtonSize(0.5f);
        _OnBecameSelectedAction();
    }

    protected virtual void _OnBecameSelectedAction() { }
}
