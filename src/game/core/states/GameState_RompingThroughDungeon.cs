namespace Cindervale;

/// <summary>Playing. While it is on the stack, a run is being played.</summary>
public sealed class GameState_RompingThroughDungeon : GameState
{
    public override void OnAddedToStack() => db.gameState_showingTitleScreen.RemoveFromStack();

    /// <summary>Whoever was walking stops: nobody will read his keys for a while.</summary>
    public override void OnStoppedBeingCurrentState()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            player.StopMoving();
            player.HideWeaponModifierUI();
        }
    }
}
