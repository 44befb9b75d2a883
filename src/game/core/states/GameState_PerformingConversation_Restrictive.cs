namespace Cindervale;

/// <summary>Somebody has something to say that the party should hear to the end.</summary>
public sealed class GameState_PerformingConversation_Restrictive : GameState
{
    private const float Night = 0.5f;

    // Voices are small: the music steps back for them.
    private const float MusicLevel = 0.45f;
    private const float HushDuration = 0.3f, ReturnDuration = 1f; // seconds

    public Creature? creatureThatStartedConversation { get; private set; }
    public Creature? npc { get; private set; }

    public void Begin(Creature starter, Creature speaker)
    {
        (creatureThatStartedConversation, npc) = (starter, speaker);
        AddToStack();
        Sounds.Music.Hush(MusicLevel, HushDuration);
        if (game.TotalHumanPlayers == 1)
            game.roomDimmer.Show(speaker.body!.centerPoint, Night);
    }

    /// <summary>Words take the place of those about a weapon.</summary>
    public override void OnAddedToStack()
    {
        foreach (var player in game.activeHumanPlayers)
            player.hud?.HideWeaponInfo();
    }

    public override void OnRemovedFromStack()
    {
        creatureThatStartedConversation = npc = null;
        game.roomDimmer.Hide(hideImmediately: false);
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature.Exists())
                player.hud?.SetInventoryItem(player.creature, ForceBool.ForceFalse);
        }

        Sounds.Music.Hush(1f, ReturnDuration);
    }
}
