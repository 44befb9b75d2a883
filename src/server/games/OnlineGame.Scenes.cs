namespace Cindervale.Server;

// What scenes bring. They run on every machine by themselves, and whoever watches one may be gone before its end: what it promises must not depend on him.
internal sealed partial class OnlineGame
{
    public void BeginScene()
    {
        Run.playerNetIDsThatWantToSkipCutscene.Clear();
        Seats.ForEach(static seat => seat.SeesScene = seat.Step == SeatStep.InRoom);
    }

    private NetID kittenBeingFreed;

    /// <summary>
    /// The captain's machine says when in its scene the kitten gives what it has brought; at the latest it does so when the scene ends, the party goes on, or
    /// the captain is gone.
    /// </summary>
    public void BeginFreeing(NetID kitten)
    {
        FinishFreeing();
        kittenBeingFreed = kitten;
    }

    public void FinishFreeing() => ReceiveBlessingOf(kittenBeingFreed);

    public void ReceiveBlessingOf(NetID netID)
    {
        kittenBeingFreed = NetID.zero;
        if (Run.netIDDatabase.GetCreatureStruct(netID) is not { } kitten || Blessing.Get(kitten.blessingIDToGrant) is not { } blessing
            || Run.PlayersHaveReceivedBlessing(blessing.ID))
        {
            return;
        }

        var shelf = KittenShelfStruct.empty;
        Reward(() => Run.ReceiveBlessing(blessing, out shelf));
        Tell(Network.message_grantBlessing, new((ushort)blessing.ID, shelf));
    }

    /// <summary>
    /// The stone slays all foes of the room, one after the other. Here they fall as soon as the party has accepted it, whoever sees the end of its scene.
    /// </summary>
    public void FollowStone()
    {
        var foes = Run.netIDDatabase.GetCreatureStructsForDungeonRoom(Run.currentDungeonRoomNetID)
            .Where(static creature => creature is { factionID: FactionID.Dark, BelongsToAPlayer: false }).ToList();
        foreach (var some in foes.Chunk(byte.MaxValue))
        {
            var left = some.SelectMany(foe => Bury(foe).Select(gib => new NetworkStruct_NetID_GibStruct(foe.netID, gib))).ToList();
            Tell(Network.message_manageCutscene,
                new(NetworkCutsceneAction.ManageCustomData, default, default, [], new([.. some.Select(static foe => foe.netID)], left)));
        }
    }
}
