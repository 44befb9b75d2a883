/*
 * Makes the row that hands a player over to the shared page for one player and then shows that
 * page. The row is titled with the player's default name, while the description prefers the chosen
 * name and adds the device in use, or "none".
 */
namespace Cindervale;

/// <summary>Leads to the page of one player among several.</summary>
public sealed class Action_ActivateInputCategoryForSpecificPlayer(Player player) : Action
{
    public override string Title => RightPanelTitle + Language.Current.threeDots;
    public override string RightPanelTitle => player.DefaultNameForCouchCoop;
    public override string Description =>
        GetString("Option_ConfigureOptionsForPlayerX").Replace("[player_name]", UIText.Plain(player.Name ?? player.DefaultNameForCouchCoop))
            + StringConsts.DoubleNewLine + UIText.Plain(player.inputDevice?.Name ?? GetString("COMMON_None")).WrapAsYellow();
    public override string ConfirmText => String.ConfigureWithThreeDots;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override void ExecuteAction()
    {
        // Has to come before the page is shown, since its name, its Source and its rows are all
        // taken from this field.
        game.category_inputForSpecificPlayer.player = player;
        canvasMenu.SetCategoryAndUpdateAppearance(game.category_inputForSpecificPlayer, forceRebuildMenuItems: false);
    }
}
