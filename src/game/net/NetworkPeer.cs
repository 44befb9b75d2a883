namespace Cindervale;

/// <summary>One end of a connection.</summary>
public abstract class NetworkPeer : CinderBehaviour
{
    private readonly DataReader reader = new(default);
    private readonly HashSet<(NetworkMessageID, Type)> faultsTold = [];

    /// <summary>Takes one packet in. Whatever is wrong with it, and however often that happens, the game goes on.</summary>
    public void OnNetworkReceive(ReadOnlyMemory<byte> packet)
    {
        Log.HearsOthers = true;
        try
        {
            TakeIn(packet);
        }
        finally
        {
            Log.HearsOthers = false;
        }
    }

    private void TakeIn(ReadOnlyMemory<byte> packet)
    {
        if (packet.IsEmpty)
        {
            Log.Warn("WARNING: NetworkPeer.OnNetworkReceive:\nReceived packet that had 0 bytes.");
            return;
        }

        reader.SetSource(packet);
        // It begins when it is dark.
        var run = db.gameState_restartingOnlineGame is { IsOnStack: true } waiting ? waiting.confirmation.gameStruct : game.currentGameStruct;
        reader.GameStruct = run;
        var messageID = reader.Get<NetworkMessageID>();
        if (Network.GetMessage(messageID) is not { } message)
        {
            OnUnknownMessage(messageID);
            return;
        }

        try
        {
            Others.Apply(message, this, reader, run);
        }
        catch (DamagedDataException damage)
        {
            Log.Warn($"WARNING: NetworkPeer.OnNetworkReceive: {messageID} is damaged and was dropped. {damage.Message}");
            OnDamagedMessage(messageID);
        }
        catch (Exception fault)
        {
            // Ours. Otherwise everything would be lost that came along with it.
            if (faultsTold.Add((messageID, fault.GetType())))
                Log.Exception(fault, $"taking in {messageID}");
            else
                Log.Info($"{messageID} could not be taken in again. {fault.Message}");
            OnDamagedMessage(messageID);
        }
    }

    protected virtual void OnUnknownMessage(NetworkMessageID messageID) { }
    protected virtual void OnDamagedMessage(NetworkMessageID messageID) { }
}
