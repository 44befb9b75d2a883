/*
 * Builds the display texts of bonuses. Plus and PlusPercent return functions that call Fill, which
 * puts the coloured number from Format into the localised string.
 */
namespace Cindervale;

public sealed partial class ItemModifier
{
    private static string Format(long amount, bool addPlus, string unit) =>
        ((addPlus && amount >= 0 ? "+" : "") + NumberFormatter.FormatNumber(amount)).WithUnit(unit).WrapWithColor(Database.color_modifierDivNumber);

    private static Func<ItemModifier, string> Plus(string stringID) => modifier => modifier.Fill(stringID, "");
    private static Func<ItemModifier, string> PlusPercent(string stringID) => modifier => modifier.Fill(stringID, "%");

    /// <summary>Some languages write the plus themselves.</summary>
    private string Fill(string stringID, string unit)
    {
        string text = GetString(stringID);
        // A text that contains a plus anywhere suppresses the added one, so "+[x]" does not become
        // "++5". Otherwise zero gets a plus too.
        string number = Format(Amount, addPlus: !text.Contains('+'), unit);
        return text.Replace("[x]", number).Replace("[amount]", number);
    }
}

public partial class Database
{
    public static readonly Color color_modifierDivNumber = Color.Hex("#ffd27a");
}
