namespace Cindervale;

// What the menus say about a mode.
public abstract partial class GameMode
{
    public abstract string Name { get; }
    public string CategoryItemName => Name;

    public virtual string SmallDescription => "<GameMode._SmallDescription>";
    public virtual string RightPanelSubtitle => "<GameMode.RightPanelSubtitle>";
    public virtual IRightPanelColorScheme RightPanelColorScheme => db.GetRarityByID(RarityID.Rarity1_Basic);
}
