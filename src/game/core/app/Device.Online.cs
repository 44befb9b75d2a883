namespace Cindervale;

// The change between playing here and playing with other machines. Who owns something that looks different online adds its line to both lists.
public sealed partial class Device
{
    /// <summary>The run that the player wants to join.</summary>
    public string desiredOnlineGameID = "";

    public void OnBecameOnline()
    {
        if (!isOnline)
            Log.Info("Device.OnBecameOnline: Device is now online.");
        isOnline = true;
        game.miniPauseMenu.miniPauseMenuIsDirty = true;
        game.DirtyMerchantCategories(force: true);
        game.FollowPauseRule(); // others play on, whatever is open here
    }

    public void OnBecameOffline()
    {
        if (isOnline)
            Log.Info($"Device.OnBecameOffline: Device is now offline. Time.timeScale: {Clock.Scale}");
        isOnline = false;
        desiredOnlineGameID = "";
        game.miniPauseMenu.miniPauseMenuIsDirty = true;
        game.DirtyMerchantCategories(force: true);
        game.FollowPauseRule();
    }
}
