namespace Cindervale;

/// <summary>Somebody has something to say that the party should hear to the end.</summary>
public sealed class GameState_PerformingConversation_Restrictive : GameState
{
    public Creature? creatureThatStartedConversation;
    public Creature? npc;

    public override void OnRemovedFromStack() => creatureThatStartedConversation = npc = null;
}
