namespace Cindervale;

/// <summary>
/// What a row or a button does, and how it looks. Each kind overrides only what it needs; owners read only the members that they can show.
/// </summary>
public abstract partial class Action : CinderClass
{
    public virtual string Title => "<Action.Title>";
    public virtual string Description => "<Action.Description>";
    public virtual string ConfirmText => "<Action.ConfirmText>";
    public virtual bool PlayConfirmSound => true;

    public virtual void ExecuteAction() { }
}
