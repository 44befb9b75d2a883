namespace Cindervale;

/// <summary>Somebody has something to say that the party should hear to the end.</summary>
public sealed class GameState_PerformingConversation_Restrictive : GameState
{
    public Creature? creatureThatStartedConversation;
    public Creature? npc;

    public override void OnRemovedFromStack()
    {
        creatureThatStartedConversation = npc = null;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { } hero && hero.Exists())
                player.hud?.SetInteractable(hero, forChest: true);
        }
    }
}
