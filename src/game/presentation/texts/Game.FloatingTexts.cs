namespace Cindervale;

public sealed partial class Game
{
    public FloatingTextFactory floatingTextFactory = null!;

    private readonly Dictionary<uint, string> floatingNumbers = new(capacity: 500); // by amount, and sign

    /// <summary>A word that pops out of the world and fades.</summary>
    /// <param name="at">In the world.</param>
    /// <param name="profile">A name in <see cref="FloatingTextProfile.all"/>.</param>
    /// <param name="text">In the player's language.</param>
    public void ShowFloatingText(Vector2 at, string profile, string text) => floatingTextFactory.CreateFloatingText(at, FloatingTextProfile.all[profile], text);

    /// <summary>"-12", "+3": fights show many of these, so their texts are kept.</summary>
    /// <param name="at">In the world.</param>
    /// <param name="profile">A name in <see cref="FloatingTextProfile.all"/>.</param>
    /// <param name="sign">Before it.</param>
    /// <param name="amount">How much.</param>
    /// <param name="victim">Who has lost it.</param>
    /// <param name="bearer">Beside whom it stays.</param>
    public void ShowFloatingNumber(Vector2 at, string profile, char sign, uint amount, NetID victim = default, CreatureBody? bearer = null)
    {
        const uint LargestKept = 999;

        if (!FloatingTextFactory.IsWanted)
            return;
        var look = FloatingTextProfile.all[profile];
        var last = floatingTextFactory.FindNumber(at, look, victim);
        if (last is not { IsNew: true } && floatingTextFactory.CreateFloatingText(at, look, TextOf(amount), amount, victim, bearer))
            last?.MakeWayForNext();
        else
            last?.Raise(look, amount, TextOf(last.Amount + amount));

        string TextOf(uint shown)
        {
            uint key = shown << 8 | sign;
            if (shown <= LargestKept && floatingNumbers.TryGetValue(key, out var text))
                return text;
            text = sign + NumberFormatter.FormatNumber(shown);
            if (shown <= LargestKept)
                floatingNumbers.Add(key, text);
            return text;
        }
    }
}
