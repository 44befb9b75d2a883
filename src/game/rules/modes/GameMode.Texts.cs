namespace Cindervale;

// What the menus say about a mode.
public abstract partial class GameMode
{
    public abstract string Name { get; }

    public virtual string SmallDescription => "<GameMode._SmallDescription>";
    public virtual string RightPanelSubtitle => "<GameMode.RightPanelSubtitle>";

    /// <summary>Of the name of the room, in the corner of the screen.</summary>
    public virtual Color RoomInfoPanel_NameColor => Color.Hex("#cfc384");

    public virtual IRightPanelColorScheme RightPanelColorScheme => Rarity.Get(RarityID.Rarity1_Basic);
}
