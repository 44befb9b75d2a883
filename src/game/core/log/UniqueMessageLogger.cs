namespace Cindervale;

/// <summary>Logs each text once. For everything that would otherwise be said in every frame.</summary>
public sealed class UniqueMessageLogger
{
    private readonly HashSet<string> uniqueMessages = [];

    public void Log(string message)
    {
        if (uniqueMessages.Add(message))
            Engine.Log.Info(message);
    }
}
