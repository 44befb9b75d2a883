namespace Cindervale;

/// <summary>Says each thing once, and makes no garbage when it is asked to say it again: screens look up the same text in every frame.</summary>
public sealed class UniqueWarnings
{
    private readonly HashSet<(string, string)> said = [];

    public void Warn(string message, string about)
    {
        if (said.Add((message, about)))
            Log.Warn(message + about);
    }
}
