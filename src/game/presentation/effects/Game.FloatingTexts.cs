#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class Game
{
    /// <summary>A word that pops out of the world and fades.</summary>
    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    public void ShowFloatingText(Vector2 at, string profile, string text) => Unfinished.Note("words that float in the room");

    /// <summary>"-12", "+3": fights show many of these, so nobody makes a text of them before it is needed.</summary>
    public void ShowFloatingNumber(Vector2 at, string profile, char sign, uint amount) => Unfinished.Note("words that float in the room");
}
