/*
 * Turns the rows of the recipe table into ParticleRecipe objects. The static Read makes one recipe
 * per row and hands it to the private Read, which fills it column by column through the small
 * helpers below. Unreadable text does not stop the reading: it is reported through the row, a
 * harmless value stands in, and the grown count of mistakes then keeps the recipe out. Recoloured
 * works later, on a finished recipe, and leaves that one as it was.
 */
using System.Globalization;

namespace Cindervale.Engine;

// From a row of text to a recipe.
public sealed partial class ParticleRecipe
{
    /// <summary>Reads all rows; a row with a mistake is left out.</summary>
    public static OrderedMap<string, ParticleRecipe> Read(string text, ICollection<string> mistakes)
    {
        var recipes = new OrderedMap<string, ParticleRecipe>();
        foreach (var row in TextRow.ReadAll(text, "system", mistakes))
        {
            // The list is shared by all rows, so only its growth tells whether this row failed.
            int before = mistakes.Count;
            var recipe = new ParticleRecipe { Name = row.Name, Section = row.Section };
            recipe.Read(row);
            // Of two sound rows with one name the first stays, and the second is reported.
            if (mistakes.Count == before && !recipes.TryAdd(row.Name, recipe))
                row.Mistake("system", "this name stands in another row, too");
        }

        return recipes;
    }

    /// <summary>The same with other colours; alphas stay. Souls and levels are written in one player's blue and exchanged for the others.</summary>
    public ParticleRecipe Recoloured(params ReadOnlySpan<(Color From, Color To)> exchanges)
    {
        var copy = (ParticleRecipe)MemberwiseClone();
        // MemberwiseClone copies only the reference to the colours. Both levels of arrays are
        // cloned, or the exchange would recolour this recipe, too.
        copy.Colors = Array.ConvertAll(Colors, static chain => (Color[])chain.Clone());
        foreach (var chain in copy.Colors)
        {
            foreach (ref var color in chain.AsSpan())
            {
                foreach (var (from, to) in exchanges)
                {
                    // Compared without alpha: an exchange from #ff7a2e also catches #ff7a2e80,
                    // which keeps its 80.
                    if (color.WithAlpha(1f) == from.WithAlpha(1f))
                    {
                        color = to.WithAlpha(color.A);
                        // The first match ends the search, so blue to red and red to blue can be
                        // given together without undoing each other.
                        break;
                    }
                }
            }
        }

        return copy;
    }

    private void Read(TextRow row)
    {
        ReadPictures(row);
        ReadEmits(row);
        Life = ReadBetween(row, "life");
        if (Life.From <= 0f)
            row.Mistake("life", "it must live longer than 0 s");
        ReadFrom(row);
        Speed = ReadBetween(row, "speed");
        ReadWay(row);
        Pull = ReadNumber(row, "pull", row["pull"]);
        Drag = ReadNumber(row, "drag", row["drag"]);
        ReadTurn(row);
        Size = ReadBetween(row, "size");
        Sizes = Array.ConvertAll(Steps(row["size over life"]), step => ReadNumber(row, "size over life", step));
        // A slash parts whole chains, > the steps within one: 'A > B / C' gives a chain of two
        // colours and a chain of one.
        Colors = Array.ConvertAll(row["colour over life"].Split('/', StringSplitOptions.TrimEntries), chain => Array.ConvertAll(Steps(chain), step =>
        {
            if (!Color.TryHex(step, out var color))
                row.Mistake("colour over life", $"'{step}' is no colour such as #ff7a2e or #ff7a2e80");
            return color;
        }));
        ReadHow(row);
        // Must come after size, speed and ReadHow, which sets Stretch. Size up to 1, steps 1 > 2 >
        // 0, stretch 0.1 and speed up to 10 give 1 * 2 * (1 + 1) = 4. WorldBounds relies on it.
        LargestSize = Size.To * Sizes.Max() * (1f + Stretch * Speed.To);
    }

    private static string[] Steps(string chain) => chain.Split('>', StringSplitOptions.TrimEntries);

    /// <summary>
    /// 'smoke×3, spark' fills four places, three of them with smoke. A weight is cut to a whole
    /// number.
    /// </summary>
    private void ReadPictures(TextRow row)
    {
        var found = new List<Picture>();
        foreach (var entry in row["picture"].Split(',', StringSplitOptions.TrimEntries))
        {
            var (name, times) = Cut(entry, "×");
            int weight = times.Length == 0 ? 1 : (int)ReadNumber(row, "picture", times);
            if (Engine.Pictures.Find("fx/" + name) is not { } picture)
            {
                row.Mistake("picture", $"there is no picture fx/{name}");
                continue;
            }
            // Takes the farthest corner from the picture's zero point: a frame from (-30, -40) to
            // (20, 10) gives (30, 40), length 50, so 0.5. The largest of all pictures counts.
            Reach = MathF.Max(Reach, Vector2.Max(Vector2.Abs(picture.Frame.Min), Vector2.Abs(picture.Frame.Max)).Length() / 100f);
            for (int i = 0; i < weight; i++)
                found.Add(picture);
        }

        Pictures = [.. found];
    }

    /// <summary>
    /// Three forms may stand side by side: '1 per 2–4 s' sets pauses, '20–40/s' a rate for low and
    /// high density, and a plain number a burst, whose order is kept because UsualNumber takes the
    /// first.
    /// </summary>
    private void ReadEmits(TextRow row)
    {
        const string Column = "emits", Each = "1 per ";
        var counts = new List<int>();
        foreach (var entry in row[Column].Split(',', StringSplitOptions.TrimEntries))
        {
            if (entry.StartsWith(Each, StringComparison.Ordinal) && entry.EndsWith(" s", StringComparison.Ordinal))
            {
                Pause = ReadBetween(row, Column, entry[Each.Length..^2]);
                // One divided by the mean pause: 2–4 s gives 2 / 6, a third of a particle a
                // second. UsualNumber needs this rate, while EmitSteadily goes by Pause unless the
                // system has its own rate. The lower limit prevents a division by zero.
                float usual = 2f / MathF.Max(0.001f, Pause.From + Pause.To);
                Rate = new Between(usual, usual);
            }
            else if (entry.EndsWith("/s", StringComparison.Ordinal))
            {
                Rate = ReadBetween(row, Column, entry[..^2]);
            }
            else
            {
                counts.Add((int)ReadNumber(row, Column, entry));
            }
        }

        Counts = counts;
    }

    /// <summary>
    /// '2×0.5' is a box, 'o1.5' a ring of radius 1.5, and 'r1.5' or '1.5' a disc.
    /// </summary>
    private void ReadFrom(TextRow row)
    {
        const string Column = "from";
        var text = row[Column];
        if (text.Contains('×'))
        {
            var (width, height) = Cut(text, "×");
            Shape = BirthShape.Box;
            ShapeSize = new Vector2(ReadNumber(row, Column, width), ReadNumber(row, Column, height));
            return;
        }
        Shape = text.StartsWith('o') ? BirthShape.Ring : BirthShape.Disc;
        ShapeSize = new Vector2(ReadNumber(row, Column, text.TrimStart('o', 'r')));
    }

    /// <summary>
    /// '90±20' is a fan around 90 degrees; the named ways can take a spread as well, such as
    /// 'out±15'.
    /// </summary>
    private void ReadWay(TextRow row)
    {
        const string Column = "way";
        var (start, spread) = Cut(row[Column], "±");
        WaySpread = spread.Length == 0 ? 0f : ReadNumber(row, Column, spread);
        switch (start)
        {
            // Way stays Fan and its angle 0, as ±180 degrees covers the whole circle around any
            // middle. This replaces a spread read above.
            case "all": WaySpread = 180f; break;
            case "out": Way = FlightWay.Out; break;
            case "in": Way = FlightWay.In; break;
            case "sides": Way = FlightWay.Sides; break;
            default: WayAngle = ReadNumber(row, Column, start); break;
        }
    }

    private void ReadTurn(TextRow row)
    {
        const string Column = "turn";
        var (start, spread) = Cut(row[Column], "±");
        TurnSpread = spread.Length == 0 ? 0f : ReadNumber(row, Column, spread);
        // The names of PictureTurn are the words of the table, so renaming one changes what a row
        // may say.
        if (Enum.TryParse<PictureTurn>(start, ignoreCase: true, out var turn))
            Turn = turn;
        else
            row.Mistake(Column, $"'{start}' is none of along, face, up, any and spin");
    }

    private void ReadHow(TextRow row)
    {
        const string Column = "how";
        foreach (var word in row[Column].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int digits = word.AsSpan().IndexOfAnyInRange('0', '9');
            float value = digits < 0 ? 0f : ReadNumber(row, Column, word[digits..]);
            // Splits at the first digit: 'sway0.3' becomes 'sway' and 0.3. Sway, orbit and stretch
            // without a number fall through to the mistake.
            switch (digits < 0 ? word : word[..digits])
            {
                case "add": Blend = Blend.Additive; break;
                case "behind": IsBehind = true; break;
                case "local": IsLocal = true; break;
                case "lavish": IsLavish = true; break;
                case "shared": IsShared = true; break;
                // These words name what holds anyway, so they are allowed and change nothing.
                case "normal" or "front" or "world": break;
                case "sway" when digits > 0: Sway = value; break;
                case "orbit" when digits > 0: Orbit = value; break;
                case "stretch" when digits > 0: Stretch = value; break;
                default: row.Mistake(Column, $"nobody knows the word '{word}'"); break;
            }
        }
    }

    private static Between ReadBetween(TextRow row, string column) => ReadBetween(row, column, row[column]);

    private static Between ReadBetween(TextRow row, string column, string text)
    {
        // The sign is an en dash, not a hyphen, which leaves the minus free: '-1–2' runs from -1
        // to 2. A single number serves as both ends.
        var (from, to) = Cut(text, "–");
        float low = ReadNumber(row, column, from);
        float high = to.Length == 0 ? low : ReadNumber(row, column, to);
        if (high < low)
            row.Mistake(column, $"in '{text}' the smaller number comes first");
        return new Between(low, high);
    }

    /// <summary>
    /// Answers 0 after a mistake, so the other columns are still checked. The invariant culture
    /// reads '0.5' alike on every machine, and spaces around a number do no harm.
    /// </summary>
    private static float ReadNumber(TextRow row, string column, string text)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            row.Mistake(column, $"'{text}' is no number");
        return number;
    }

    /// <summary>
    /// Cuts at the first sign and drops it. Without one, After is empty, which callers take as 'not
    /// given'.
    /// </summary>
    private static (string Before, string After) Cut(string text, string sign) =>
        text.IndexOf(sign, StringComparison.Ordinal) is >= 0 and var at ? (text[..at], text[(at + sign.Length)..]) : (text, "");
}
