namespace Cindervale;

/// <summary>Somebody stands before a portal and chooses what kind of run lies behind it.</summary>
public sealed class GameState_UsingGameModePortalMenu : GameState
{
    public override void OnRemovedFromStack() => InputPreventer.PreventInput();
}
