namespace Cindervale;

/// <summary>Texts by their IDs.</summary>
public partial class Database
{
    /// <summary>The text with that ID in the player's language.</summary>
    public static string TextOf(string stringID)
    {
        Unfinished.Note("texts by their IDs");
        return stringID;
    }
}
