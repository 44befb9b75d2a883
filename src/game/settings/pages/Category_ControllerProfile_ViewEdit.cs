/*
 * Lists the button bindings of one player, a row for each action that can be remapped, and a reset
 * at the end.
 */
namespace Cindervale;

/// <summary>Which button does what.</summary>
public sealed class Category_ControllerProfile_ViewEdit()
    : Category_OfOptions(CategoryID.ControllerProfile_ViewEdit, TabID.Options_Input, "Controller_ButtonBindings")
{
    /// <summary>
    /// Has to be set before the rows are created; without a player or his profile the page stays
    /// empty.
    /// </summary>
    public Player? player;

    public override Category? ParentCategory => Category_Input.ParentOfBindings;
    public override string Description => GetString("Controller_ControllerBindings_Description");

    protected override int Source => HashCode.Combine(player);

    protected override void CreateItems()
    {
        if (player?.controllerProfile is not { } profile)
            return;
        foreach (var action in db.playerTemplate.inputActions)
        {
            // An action that is fixed, or has no binding in this profile, gets no row.
            if (action.controllerButtonCanBeRemapped && profile.GetControllerButtonBinding(action.id) is { } binding)
                CreateCategoryItem(new Action_ControllerProfile_PromptUserToPressButtonForButtonBinding(player, binding), action.categoryItemGroup);
        }
        // Carries the player, since bindings are reset per profile.
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Input_ControllerBindings, player), db.categoryItemGroup_reset);
    }
}
