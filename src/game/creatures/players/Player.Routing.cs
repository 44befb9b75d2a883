/*
 * Decides once a frame who gets this player's input. A screen that takes input comes first, then
 * an open menu, then the pause key, and the creature only if none of them wanted it. SteerMenu
 * turns presses into flags that the menu reads later, while SteerCreature turns them into requests
 * to the body.
 */
namespace Cindervale;

// Who hears this player. No screen and no creature asks for input by itself.
public sealed partial class Player
{
    public override void Frame()
    {
        if (InputPreventer.IsOn)
            return;
        // The order is the rule here: an open menu keeps the creature still even in frames in
        // which SteerMenu ignores the press.
        if (game.GetInputTakerFor(this) is { } screen)
            screen.ProcessInputForPlayer(this);
        else if (canvasMenu.IsActive)
            SteerMenu(canvasMenu);
        else if (!OpensPauseMenu() && IsHumanPlayer && creature is { } hero && hero.Exists() && hero.body.Exists())
            SteerCreature(hero, hero.body);
    }

    /// <summary>A finger that is about to pause the game does not steer a creature meanwhile.</summary>
    private bool OpensPauseMenu()
    {
        if (toggleMainMenu.isDown)
        {
            if (game.GameState is { letPlayerOpenMainMenu: true })
                db.gameState_usingMiniPauseMenu.AddToStack();
            // The press is used up even where the menu may not open, so the creature does nothing
            // with it.
            return true;
        }

        return InputDeviceIsTouchscreen && app.options.touchscreen_holdToActivate_pauseMenu.IsEnabled &&
            toggleMainMenu.touchArea is { holdToActivate.IsInProgress: true };
    }

    /// <summary>One request a frame; the menu answers it when its own turn comes. What belongs to a hero hears only its player, all else everybody.</summary>
    private void SteerMenu(CanvasMenu menu)
    {
        // A page that is still sliding in hears nothing. The last condition needs both halves:
        // another player is shut out only where the state asks for it.
        if (menu.IsSlidingIn || game.GameState is not { allowMenuNavigation: true } state
            || state.onlyAllowInputFromCanvasMenuPlayer && menu.CurrentPlayer != this)
        {
            return;
        }

        var (smallA, smallB) = menu.GetKeysOfSmallButtons(this);
        // The first match wins, so the order is the priority: with a tab key and up in one frame,
        // only the tab changes.
        if (tabPrevious.isHeld_repeatTickThisFrame)
        {
            menu.tabPrevious = true;
        }
        else if (tabNext.isHeld_repeatTickThisFrame)
        {
            menu.tabNext = true;
        }
        else if (menusMoveUp.isHeld_repeatTickThisFrame)
        {
            menu.moveUp = true;
        }
        else if (menusMoveDown.isHeld_repeatTickThisFrame)
        {
            menu.moveDown = true;
        }
        else if (menusGoBack.isUp)
        {
            menu.goBack = true;
        }
        else if (menusGoForward.isUp)
        {
            (menu.goForward, menu.confirmSmallA) = (true, smallA.isUp);
        }
        else if (menus_refresh.isUp)
        {
            // If the menu can't refresh, the press is still used up and nothing below is asked.
            menu.refresh = menu.CanRefresh;
        }
        else if (toggleInventoryMenu.isDown && state == db.gameState_playerViewingCreatureInventory)
        {
            // On other pages this key falls through to the checks below.
            menu.goBack = true;
        }
        else if (smallA.isUp)
        {
            menu.confirmSmallA = true;
        }
        else if (smallB.isUp)
        {
            menu.confirmSmallB = true;
        }
        else if (menu.CurrentPageShouldBeClosed(this))
        {
            // Asked after the keys, so a press in the same frame goes first.
            menu.goBack = true;
        }
        else if (menu.HasCurrentMenuFilter)
        {
            (menu.filters_navigateLeft, menu.filters_navigateRight) =
                (menusNavigateLeft.isHeld_repeatTickThisFrame, menusNavigateRight.isHeld_repeatTickThisFrame);
        }
    }
}
