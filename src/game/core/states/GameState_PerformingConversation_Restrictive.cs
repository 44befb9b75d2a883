namespace Cindervale;

/// <summary>Somebody has something to say that the party should hear to the end.</summary>
public sealed class GameState_PerformingConversation_Restrictive : GameState
{
    public Creature? creatureThatStartedConversation;
    public Creature? npc;

    /// <summary>Words take the place of those about a weapon.</summary>
    public override void OnAddedToStack()
    {
        foreach (var player in game.activeHumanPlayers)
            player.hud?.HideWeaponInfo();
    }

    public override void OnRemovedFromStack() => creatureThatStartedConversation = npc = null;
}
