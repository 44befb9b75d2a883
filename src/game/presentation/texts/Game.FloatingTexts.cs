/*
 * Shows signed amounts as floating texts, taking the string from a dictionary by sign and amount
 * or formatting it, then passing it to the factory.
 */
namespace Cindervale;

public sealed partial class Game
{
    public FloatingTextFactory floatingTextFactory = null!;

    private readonly Dictionary<(char Sign, uint Amount), string> floatingNumbers = [];

    /// <summary>"-12", "+3": fights show many of these, so their texts are kept.</summary>
    public void ShowFloatingNumber(Vector2 at, FloatingTextProfile profile, char sign, uint amount)
    {
        const uint LargestKept = 999;

        // Asked before the lookup, so that nothing is formatted or kept for texts that will not
        // appear.
        if (!FloatingTextFactory.IsWanted)
            return;
        if (!floatingNumbers.TryGetValue((sign, amount), out var text))
        {
            text = sign + NumberFormatter.FormatNumber(amount);
            if (amount <= LargestKept)
                floatingNumbers.Add((sign, amount), text);
        }

        floatingTextFactory.CreateFloatingText(at, profile, text);
    }
}
