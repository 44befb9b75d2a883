/*
 * Names the controls panel's phases; Null takes the place of a separate hidden state.
 */
namespace Cindervale;

public enum ControlsPanelState : byte
{
    Null = 0,
    BecomingVisible = 1,
    Visible = 2,
    BecomingHidden = 3,
}
