namespace Cindervale;

public sealed partial class Player
{
    /// <summary>The press that threw a key away must not strike, too.</summary>
    [Own] public int frameNumberTempItemThrown = -1;

    public void OnTemporaryItemThrown()
    {
        attack.ResetStates();
        frameNumberTempItemThrown = Clock.FrameNumber;
        game.creatureTouchAreas.PreventInteractions();
    }
}
