namespace Cindervale.Tests;

/// <summary>A server or a friend in the same process, who knows nothing of the game that runs here.</summary>
internal static class OtherMachine
{
    public static void Do(Callback act)
    {
        var here = (App.Global, Device.Global, Game.Global, Network.Global, Session.Global);
        (App.Global, Device.Global, Game.Global, Network.Global, Session.Global) = (null!, null!, null!, null!, null!);
        try
        {
            act();
        }
        finally
        {
            (App.Global, Device.Global, Game.Global, Network.Global, Session.Global) = here;
        }
    }
}
