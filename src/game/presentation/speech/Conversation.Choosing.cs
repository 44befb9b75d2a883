/*
 * Chooses what a resident says and what happens after it, from who he is and how far the run has
 * come. With asks LinesOf for the ID of the lines, settles the closing action, and lets AddLines
 * turn the ID into sentences, with the number of rescued kittens in place of [x].
 * HasSomethingToSay answers beforehand whether a creature has a talk at all, so whoever gets a
 * case in LinesOf needs one there too.
 */
using static Cindervale.CreatureBodyID;

namespace Cindervale;

// Who says what. It depends on what the run has seen: the ritual, the deepest room, the kittens that are home, the wounds of the party.
public sealed partial class Conversation
{
    /// <summary>
    /// LinesOf rounds up with it: after the ritual, room 0 gives the letter A, rooms 1 to 5 give B,
    /// 6 to 10 give C, and from room 61 on it stays at N. Before the ritual it is O, whatever the
    /// room.
    /// </summary>
    private const int RoomsForEachMood = 5; // of a merchant

    /// <param name="npc">Who is talked to.</param>
    /// <param name="run">In which he lives.</param>
    /// <param name="actionOnEnd">Already known for some; others get theirs here.</param>
    public static Conversation With(CreatureStruct npc, GameStruct run, Action? actionOnEnd = null)
    {
        var body = npc.creatureBodyID;
        string lines = LinesOf(npc, run);
        // The healing takes the place of any action handed in. LinesOfLady makes the same test, so
        // her words and the healing go together. For a merchant neither branch applies, and his
        // menu action stays.
        if (npc.conversationID == ConversationID.Null && body == LadyCindervale && SomebodyIsHurt(run))
            actionOnEnd = new Action_HealAllPlayerCreatures(fromLadyCindervale: true);
        else if (npc.conversationID == ConversationID.Null && body == Punisher && !HomeRoomRitualHasHappened(run))
            actionOnEnd = new Action_ShowCanvasMenuWithCategory(game.category_gameModeSetup);

        var conversation = new Conversation { actionOnEnd = actionOnEnd };
        conversation.AddLines(lines, "[x]", $"{run.TotalKittensRescued}");
        return conversation;
    }

    /// <summary>Nobody is offered a talk with all others.</summary>
    public static bool HasSomethingToSay(CreatureStruct npc) => npc.conversationID switch
    {
        ConversationID.Null => npc.creatureBodyID is LadyCindervale or MrBigguns or Merchant or Blacksmith_Vedevare or Punisher or OldManMazaar,
        ConversationID.HomeGuard_HowToUseShield or ConversationID.KittenCollectathon_Guard01 => true,
        _ => false,
    };

    private static string LinesOf(CreatureStruct npc, GameStruct run)
    {
        bool ritual = HomeRoomRitualHasHappened(run);
        int kittens = run.TotalKittensRescued;
        return npc.conversationID switch
        {
            ConversationID.HomeGuard_HowToUseShield => "Convo_Guard_A",
            ConversationID.KittenCollectathon_Guard01 => "KittenCollectathon_Guard01_Sentence0",
            ConversationID.Null => npc.creatureBodyID switch
            {
                LadyCindervale => LinesOfLady(run, ritual, kittens),
                MrBigguns => ritual ? "Convo_MrBigguns_A" : "Convo_MrBigguns_B",
                Merchant => "Convo_Merchant_"
                    + (ritual ? (char)('A' + Math.Min((run.highestRoomNumberReached + RoomsForEachMood - 1) / RoomsForEachMood, 'N' - 'A')) : 'O'),
                Blacksmith_Vedevare => "Convo_BlacksmithVedevare_" + (!ritual ? 'C' : kittens == 0 ? 'A' : 'B'),
                Punisher => !ritual ? "GameModeSetup_Convo_LetsModifyTheDungeon" : kittens == 0 ? "Convo_Punisher_A" : "Convo_Punisher_B",
                OldManMazaar => "Convo_OldMan_A",
                _ => "",
            },
            _ => "",
        };
    }

    private static string LinesOfLady(GameStruct run, bool ritual, int kittens)
    {
        const int AllOnShelves = 8; // the ninth has words of its own
        bool hasBeenInside = run.highestRoomNumberReached > 0;
        // Wounds come before everything else, then whether the party has been inside; kittens
        // count only for an unhurt party that has.
        if (SomebodyIsHurt(run))
            return hasBeenInside ? "Convo_LadyC_B" : "Convo_LadyC_A";
        if (!hasBeenInside)
            return ritual ? "Convo_LadyC_C" : "Convo_LadyC_D";
        // No kittens give E and eight give M. The cast is needed, since a char plus an int is an
        // int: three kittens would otherwise end the ID in 72 instead of H. The arm for the full
        // number must stand before the last one, which takes whatever is left.
        return kittens switch
        {
            <= AllOnShelves => "Convo_LadyC_" + (char)('E' + kittens),
            GameMode_KittenCollectathon.TotalKittens => "KittenCollectathon_LadyC_Rescued99_0",
            _ => run.gameMode.IsKittenCollectathon ? "KittenCollectathon_LadyC_RescuedX_0" : "Convo_LadyC_N",
        };
    }

    private static bool HomeRoomRitualHasHappened(GameStruct run) => run.GetWorldEvent(WorldEventID.HomeRoomRitual).hasHappened;

    private static bool SomebodyIsHurt(GameStruct run)
    {
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            // A player without a creature counts as unhurt, since the pattern fails on null.
            if (player.CreatureStruct is { IsMissingHealth: true })
                return true;
        }
        return false;
    }
}
