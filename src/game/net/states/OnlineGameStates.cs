/*
 * Holds the game states that cover waiting on a server: connecting, shaking hands, restarting or
 * refetching a run, and dealing with a merchant. MakeOnlineGameStates builds one instance of each,
 * which is used again and again, so every wait must set its timer and data anew. The timed states
 * turn Enabled on when their wait begins and off when they leave the stack, and their Frame acts
 * once the timer is done. The merchant states share their waiting in a base class and add only the
 * message they send.
 */
namespace Cindervale;

// What the game does only because other machines take part.

/// <summary>The player waits for a server on which he wants to begin a run.</summary>
public sealed class GameState_InitialisingAsNetworkHost : GameState
{
    /// <summary>
    /// Unscaled, so that the wait does not depend on the speed of game time.
    /// </summary>
    private readonly Timer timer_timeout = new() { useUnscaledTime = true };

    public override void OnAddedToStack()
    {
        // Set before Enabled, or Frame could meet the finished timer of an earlier wait.
        ResetTimeoutTimer();
        Enabled = true;
        if (network.PendingServerStruct_Final is { } server)
        {
            server.OnBeganInitialisingAsHost();
            return;
        }

        // Without a pending server there is nothing to connect to. Enabled is already true here,
        // and OnRemovedFromStack takes that back.
        Alert.ShowTexts("Network_ServerInfoOutdated", "Network_PleaseRefreshServerList");
        RemoveFromStack();
    }

    public override void OnRemovedFromStack() => Enabled = false;

    /// <summary>The second way begins anew.</summary>
    public void ResetTimeoutTimer() => timer_timeout.SetNewDuration(device.socketMode == SocketMode.UDP ? 9f : 7f);

    /// <summary>Whoever has waited that long may give up.</summary>
    public override void Frame()
    {
        // Goes on as soon as either happens: the time is up, or the connection stands.
        if (!timer_timeout.IsDone && !device.isOnline)
            return;
        // Makes what follows happen once per wait, not in each frame after the timeout.
        Enabled = false;
        // Only a connection that is still being tried gets a way out. The pattern also fails when
        // the alert is gone or already has an actionA, so an existing button is not replaced. Over
        // UDP, for example, an alert without a button gets one after 9 seconds.
        if (device.isOnline || !device.relayClient.IsConnectingToServer || alertBox.GetAlertWithID(AlertID.ConnectingToServer) is not { actionA: null } alert)
            return;
        // The alert already on display is changed, then shown again with its new button.
        alert.actionA = new Action_Disconnect(DisconnectReason.INTERNAL_StuckAtConnecting);
        alertBox.ShowAlert(alert);
    }
}

/// <summary>The server has been asked in, and answers or not.</summary>
public sealed class GameState_HandshakingWithServer : GameState
{
    private const float Patience = 10f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };

    public override void OnAddedToStack()
    {
        timer.SetNewDuration(Patience);
        Enabled = true;
    }

    public override void OnRemovedFromStack() => Enabled = false;

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        Enabled = false;
        // If the connection has ended by itself, there is nothing left to break off or report.
        if (!device.isOnline)
            return;
        // Read before the disconnect, which may take the client away; the ID is needed below to
        // clear the waiting alert.
        var waiting = device.currentGameClient!.Intention.AlertID;
        // The reason handed over is Null, and the player gets his explanation from the alert that
        // follows.
        new Action_Disconnect(DisconnectReason.Null).ExecuteAction();
        Alert.ShowTexts("DisconnectReason_HandshakeUnsuccessful", "DisconnectReason_HandshakeUnsuccessful_Sentence");
        alertBox.ClearAlertsWithID(waiting);
        RemoveFromStack();
    }
}

/// <summary>In the middle of a run, the server has sent another one: the next run, or the same one whole. It begins when the screen is black.</summary>
public sealed class GameState_RestartingOnlineGame : GameState
{
    /// <summary>
    /// This state only carries the confirmation and does not read it.
    /// </summary>
    public NetworkConfirmation_OkayToJoinGame confirmation;

    /// <summary>
    /// Starts the fade and nothing else; the new run is not begun here.
    /// </summary>
    public override void OnAddedToStack() => game.dungeonRoomTransitioner.FadeToBlackForNewRun();
}

/// <summary>Something that the server speaks of is not here. The whole run is fetched anew.</summary>
public sealed class GameState_ResyncOnlineGameStruct : GameState
{
    /// <summary>
    /// IsOnStack keeps a second request from going out while one is under way. A run whose party
    /// has died or touched the statue is not fetched again.
    /// </summary>
    public bool CanBeAddedToStackDueToMissingObject => device.isOnline && !IsOnStack && !game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue;

    /// <summary>
    /// Stricter, for a resync that can wait: also no room transition, and a current state that lets
    /// the player open the main menu. Without a current state the pattern gives false.
    /// </summary>
    public bool CanBeAddedToStackWillingly =>
        CanBeAddedToStackDueToMissingObject && !game.dungeonRoomTransitioner.IsActiveOrFading && game.GameState is { letPlayerOpenMainMenu: true };

    /// <summary>Offline there is nobody to ask.</summary>
    public void BeginIfPossible()
    {
        if (CanBeAddedToStackDueToMissingObject)
            AddToStack();
    }

    public override void OnAddedToStack()
    {
        // Asked again because AddToStack can be reached without BeginIfPossible. The player is
        // needed for the NetID that the request carries.
        if (!device.isOnline || game.currentGameStruct.PlayerStructThatBelongsToThisDevice is not { } player)
            return;
        canvasMenu.sound_refreshStart.PlaySoundEffect();
        // The whole run is on its way, so single objects need not be awaited any more.
        device.objectStructNetIDsWeAreWaitingFor.Clear();
        device.currentGameClient?.Send(Network.message_syncGameStruct, new NetworkStruct<NetID>(player.netID));
    }
}

/// <summary>The connection has ended in the middle of a run. It lies below everything until the title is reached.</summary>
public sealed class GameState_Disconnected : GameState
{
    public override bool BelongsOnBottomOfStack => true;
}

/// <summary>A merchant's stock belongs to the server: a deal is asked for, and done when the answer comes.</summary>
public abstract class GameState_DealingWithMerchantOnline : GameState
{
    private const float Patience = 4f; // seconds

    private readonly Timer timer = new();

    /// <summary>
    /// Set by Begin and not cleared afterwards, so both IDs describe the latest deal, even one that
    /// is over.
    /// </summary>
    public NetID playerCreatureNetID { get; private set; }
    public NetID itemNetID { get; private set; }

    /// <summary>One deal at a time.</summary>
    protected bool Begin(NetID creature, NetID item)
    {
        // On false nothing has changed, and the derived class sends no message.
        if (!device.CanBeginOnlineMerchantTransaction)
            return false;
        (playerCreatureNetID, itemNetID) = (creature, item);
        // The IDs are stored first, so whatever reacts to the new state already sees this deal.
        AddToStack();
        timer.SetNewDuration(Patience);
        Enabled = true;
        return true;
    }

    public override void OnRemovedFromStack() => Enabled = false;

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        // The timeout ends only the waiting on this machine; no message withdraws the request.
        // Offline, the state leaves without this notice.
        if (device.isOnline)
            TellOfFailure(GetString("Merchant_ServerTimedOut") + Language.Current.period);
        RemoveFromStack();
    }

    /// <summary>
    /// Static and internal, so other code can report a failed deal in the same form with its own
    /// text.
    /// </summary>
    internal static void TellOfFailure(string text) => NotificationSystem.CreateNotification(
        game.notificationSystem.icon_hazard, GetString("Merchant_TransactionFailed"), text, NotificationSystem.colorProfile_red, duration: 5f);
}

public sealed class GameState_PurchasingItemFromMerchantOnline : GameState_DealingWithMerchantOnline
{
    public void BeginTransaction(NetID buyer, NetID item)
    {
        // The state is on the stack before the request leaves, so an answer finds it waiting.
        if (Begin(buyer, item))
            Others.Hear(Network.message_purchaseItemFromMerchant, new(buyer, item));
    }
}

public sealed class GameState_SellingItemToMerchantOnline : GameState_DealingWithMerchantOnline
{
    public void BeginTransaction(NetID seller, NetID item, NetID merchant)
    {
        // Unlike a purchase, a sale also names the merchant.
        if (Begin(seller, item))
            Others.Hear(Network.message_sellItemToMerchant, new(seller, item, merchant));
    }
}

public partial class Database
{
    /// <summary>
    /// These fields are null until MakeOnlineGameStates has run.
    /// </summary>
    public GameState_InitialisingAsNetworkHost gameState_initialisingAsNetworkHost = null!;
    public GameState_HandshakingWithServer gameState_handshakingWithServer = null!;
    public GameState_RestartingOnlineGame gameState_restartingOnlineGame = null!;
    public GameState_ResyncOnlineGameStruct gameState_resyncOnlineGameStruct = null!;
    public GameState_Disconnected gameState_disconnected = null!;
    public GameState_PurchasingItemFromMerchantOnline gameState_purchasingItemFromMerchantOnline = null!;
    public GameState_SellingItemToMerchantOnline gameState_sellingItemToMerchantOnline = null!;

    private void MakeOnlineGameStates()
    {
        // Starts disabled, since its timer has no duration until the state is added.
        gameState_initialisingAsNetworkHost = GameState.Make(new GameState_InitialisingAsNetworkHost { Enabled = false });
        gameState_handshakingWithServer = GameState.Make(new GameState_HandshakingWithServer { Enabled = false });
        // This state and the next two override no Frame, so they leave Enabled alone.
        gameState_restartingOnlineGame = GameState.Make(new GameState_RestartingOnlineGame { playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_resyncOnlineGameStruct = GameState.Make(new GameState_ResyncOnlineGameStruct { playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_disconnected = GameState.Make(new GameState_Disconnected { playerIsInvulnerable = true, outlastsWhatIsOpen = true });
        gameState_purchasingItemFromMerchantOnline = GameState.Make(
            new GameState_PurchasingItemFromMerchantOnline { Enabled = false, allowMenuNavigation = true });
        gameState_sellingItemToMerchantOnline = GameState.Make(new GameState_SellingItemToMerchantOnline { Enabled = false, allowMenuNavigation = true });
    }
}
