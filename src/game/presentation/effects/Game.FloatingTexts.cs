namespace Cindervale;

public sealed partial class Game
{
    /// <summary>A word that pops out of the world and fades.</summary>
    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    public void ShowFloatingText(Vector2 at, string profile, string text) => Unfinished.Note($"words that float in the room ({profile}, \"{text}\" at {at})");
}
