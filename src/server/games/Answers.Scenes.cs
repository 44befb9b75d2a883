namespace Cindervale.Server;

// Scenes run on every machine by themselves. The server only says when one begins, and when everybody has read or seen enough.
internal static partial class Answers
{
    private static void AnswerScenes()
    {
        On(Network.message_manageCutscene, static (game, from, it) =>
        {
            Never(it.A != from.PlayerNetID);
            var votes = game.Run.playerNetIDsThatWantToSkipCutscene;
            var action = (NetworkCutsceneAction)it.B;
            switch (action)
            {
                case NetworkCutsceneAction.StartCutscene:
                    var about = it.E.HasValue ? it.E : it.D;
                    if (game.IsLeaving || !CanBegin(game, from, (ScriptedSequenceID)it.C, about))
                    {
                        // It runs already, its reason is gone, or the party is about to be. Whoever pressed at a pedestal may press again.
                        if (about.HasValue)
                            from.Tell(Network.message_interactWithDungeonRoomObject, new(NetID.zero, about));
                        break;
                    }

                    game.BeginScene();
                    game.Tell(Network.message_manageCutscene, News(action) with { sequenceID = (ScriptedSequenceID)it.C, netID = about });
                    if ((ScriptedSequenceID)it.C == ScriptedSequenceID.RescueKittenAndReceiveBlessing)
                        game.BeginFreeing(about);
                    if (game.Run.netIDDatabase.GetDungeonRoomObjectStruct(about) is PedestalStruct { offeringStruct.offeringID: OfferingID.StoneOfDazoviz })
                        game.FollowStone();
                    break;

                case NetworkCutsceneAction.VoteToSkip:
                    if (!votes.Contains(from.PlayerNetID))
                        votes.Add(from.PlayerNetID);
                    game.CountVotesToSkip();
                    break;

                case NetworkCutsceneAction.HurryDialogue or NetworkCutsceneAction.EndCutscene when !from.IsCaptain:
                    break; // he was it until a moment ago

                case NetworkCutsceneAction.HurryDialogue:
                    game.Tell(Network.message_manageCutscene, News(action));
                    break;

                case NetworkCutsceneAction.EndCutscene:
                    votes.Clear();
                    game.FinishFreeing();
                    game.TellOthers(from, Network.message_manageCutscene, News(action));
                    break;
            }
        });
    }

    /// <summary>Whoever is away or came late has seen enough, or nobody could ever skip anything.</summary>
    public static void CountVotesToSkip(this OnlineGame game)
    {
        var votes = game.Run.playerNetIDsThatWantToSkipCutscene;
        if (votes.Count == 0)
            return;
        NetID[] all = [.. game.Run.netIDDatabase.playerStructs.Values
            .Where(player => votes.Contains(player.netID) || !game.Seats.Exists(seat => seat.PlayerNetID == player.netID && seat.SeesScene))
            .Select(static player => player.netID)];
        game.Tell(Network.message_manageCutscene, News(NetworkCutsceneAction.VoteToSkip) with { votesToSkip = all });
        if (all.Length >= game.Run.TotalPlayers)
            votes.Clear();
    }

    private static NetworkStruct_CutsceneNews News(NetworkCutsceneAction action) =>
        new(action, default, default, [], NetworkStruct_StoneOfDazoviz_CutsceneData.Empty);

    /// <summary>Once for each kitten, pedestal and home; the run has the offering from here on.</summary>
    private static bool CanBegin(OnlineGame game, Seat from, ScriptedSequenceID id, NetID about)
    {
        var run = game.Run;
        return id switch
        {
            ScriptedSequenceID.RescueKittenAndReceiveBlessing =>
                run.netIDDatabase.GetCreatureStruct(about) is { blessingIDToGrant: not BlessingID.Null and var blessing }
                && !run.PlayersHaveReceivedBlessing(blessing),
            ScriptedSequenceID.ActivatePedestalOffering =>
                run.netIDDatabase.GetDungeonRoomObjectStruct(about) is PedestalStruct pedestal && !game.HearsConch && pedestal.Accept(run),
            ScriptedSequenceID.HomeRoomKittenSnatching => from.IsCaptain && !run.WorldEventHasHappened(WorldEventID.HomeRoomRitual),
            _ => false,
        };
    }
}
