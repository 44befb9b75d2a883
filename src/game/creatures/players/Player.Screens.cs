/*
 * Passes a player with a device to the screen that takes his input.
 */
namespace Cindervale;

public sealed partial class Player
{
    /// <summary>Screens hear the player first.</summary>
    public override void Frame()
    {
        if (HasInputDevice && !InputPreventer.IsOn)
            game.GetInputTakerFor(this)?.ProcessInputForPlayer(this);
    }
}
