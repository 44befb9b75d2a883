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
        var look = FloatingTextProfile.all[profile];
        if (look.addsUpWithin > 0f && floatingTextFactory.FindNumber(at, look) is { } number)
            number.Raise(look, amount, TextOf(number.Amount + amount));
        else
            floatingTextFactory.CreateFloatingText(at, look, TextOf(amount), amount);

        string TextOf(uint shown)
        {
            if (floatingNumbers.TryGetValue((sign, shown), out var text))
                return text;
            text = sign + NumberFormatter.FormatNumber(shown);
            if (shown <= LargestKept)
                floatingNumbers.Add((sign, shown), text);
            return text;
        }
    }
}
