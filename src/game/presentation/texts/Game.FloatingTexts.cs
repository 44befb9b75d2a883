namespace Cindervale;

public sealed partial class Game
{
    public FloatingTextFactory floatingTextFactory = null!;

    private readonly Dictionary<(char Sign, uint Amount), string> floatingNumbers = [];

    /// <summary>A word that pops out of the world and fades.</summary>
    /// <param name="at">In the world.</param>
    /// <param name="profile">A name in <see cref="FloatingTextProfile.all"/>.</param>
    /// <param name="text">In the player's language.</param>
    public void ShowFloatingText(Vector2 at, string profile, string text) => floatingTextFactory.CreateFloatingText(at, FloatingTextProfile.all[profile], text);

    /// <summary>"-12", "+3": fights show many of these, so their texts are kept.</summary>
    public void ShowFloatingNumber(Vector2 at, string profile, char sign, uint amount)
    {
        const uint LargestKept = 999;

        if (!FloatingTextFactory.IsWanted)
            return;
        if (!floatingNumbers.TryGetValue((sign, amount), out var text))
        {
            text = sign + NumberFormatter.FormatNumber(amount);
            if (amount <= LargestKept)
                floatingNumbers.Add((sign, amount), text);
        }

        ShowFloatingText(at, profile, text);
    }
}
