namespace Cindervale.Engine;

/// <summary>Marks a place where the neutral answer stands in for something that is still to be built.</summary>
public static class Unfinished
{
    private static readonly HashSet<string> told = [];

    /// <summary>Tells once what is missing; costs nothing afterwards.</summary>
    public static void Note(string what)
    {
        lock (told)
        {
            if (told.Add(what))
                Log.Info($"Not built yet: {what}");
        }
    }
}
