/*
 * Turns the keyframe tables of motions.md into named motions and samples them at any time to bend
 * a Pose. The first Get reads the whole file into a shared dictionary; each row adds its cells as
 * keys to the channels, flashes and moments of its motion. Apply and At then blend between
 * neighbouring keys without changing the motion, so one instance can serve many figures at once.
 * The running time stays with the caller, such as MotionPlayer, which also passes the span of each
 * frame to MomentBetween.
 */
using System.Globalization;

namespace Cindervale.Engine;

/// <summary>How a body moves when something happens to it: a part of assets/effects/motions.md, whose head explains the columns.</summary>
public sealed class Motion : IShared
{
    private const float Rest = float.NaN; // takes the value that the body has without the motion

    private static readonly Lazy<Dictionary<string, Motion>> all = new(ReadAll);

    private readonly List<Channel> channels = [];
    /// <summary>
    /// Indexed by PosePart and pointing at the same objects as the list above, so keys added later
    /// show in both; null where the motion lacks that column.
    /// </summary>
    private readonly Channel?[] ofPose = new Channel?[Enum.GetValues<PosePart>().Length];
    private readonly List<(float Time, string Moment)> moments = [];
    private readonly List<(float Time, Color Color)> flashes = [];

    /// <summary>The columns that every pose asks for, in each frame: nobody has to compare their names.</summary>
    private enum PosePart : byte { width, height, x, y, lean, head, tail, arm, weapon, slide, legs }

    private sealed record Channel(string Name, List<(float Time, float Value)> Keys);

    private Motion(string name) => Name = name;

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; private set; }

    /// <summary>What else happens on the way, in order; see <see cref="ParticleMoments"/>.</summary>
    public IEnumerable<string> Moments => moments.Select(static entry => entry.Moment);

    private static Dictionary<string, Motion> ReadAll()
    {
        var mistakes = new List<string>();
        var motions = Read(File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "motions.md")), mistakes);
        foreach (var mistake in mistakes)
            Log.Error($"motions.md, {mistake}");
        return motions;
    }

    public static Motion Get(string name)
    {
        if (all.Value.TryGetValue(name, out var motion))
            return motion;
        Log.Error($"There is no motion '{name}'; nothing moves.");
        // The empty motion is kept under the unknown name, so the error is logged at the first
        // request only. Its Length of 0 lets a MotionPlayer drop it after one Apply.
        return all.Value[name] = new Motion(name);
    }

    /// <summary>The value of a column at a time; <paramref name="rest"/> where the motion says nothing about it.</summary>
    public float At(string column, float seconds, float rest)
    {
        foreach (var channel in channels)
        {
            if (channel.Name == column)
                return At(channel, seconds, rest);
        }

        return rest;
    }

    private float At(PosePart part, float seconds, float rest) => ofPose[(int)part] is { } channel ? At(channel, seconds, rest) : rest;

    /// <summary>
    /// Needs at least one key, which Read adds as soon as it makes a channel. Before the first key
    /// and after the last one the nearest value holds.
    /// </summary>
    private static float At(Channel channel, float seconds, float rest)
    {
        var keys = channel.Keys;
        int next = 0;
        // Stops at the first key later than the time asked for, so the division below never meets
        // a span of 0. Where two rows share a time, the lower one counts from then on: the value
        // jumps.
        while (next < keys.Count && keys[next].Time <= seconds)
            next++;
        if (next == 0)
            return Value(keys[0].Value);
        if (next == keys.Count)
            return Value(keys[^1].Value);
        var (from, to) = (keys[next - 1], keys[next]);
        float part = (seconds - from.Time) / (to.Time - from.Time);
        // With keys 0 at 0 s and 30 at 0.2 s, 0.15 s gives part 0.75 and so 22.5. Were the second
        // key "rest" and the body at 10, it would be 7.5.
        return Value(from.Value) + (Value(to.Value) - Value(from.Value)) * part;

        float Value(float value) => float.IsNaN(value) ? rest : value;
    }

    /// <summary>Changes a pose as the motion wants it at a time.</summary>
    public void Apply(ref Pose pose, float seconds)
    {
        // Stretch is multiplied and most others are added, so 1 and 0 leave the pose as it came.
        pose.Stretch *= new Vector2(At(PosePart.width, seconds, 1f), At(PosePart.height, seconds, 1f));
        pose.Offset += new Vector2(At(PosePart.x, seconds, 0f), At(PosePart.y, seconds, 0f));
        pose.Lean += At(PosePart.lean, seconds, 0f);
        pose.Head += At(PosePart.head, seconds, 0f);
        float tail = At(PosePart.tail, seconds, 0f);
        pose.Tail += tail;
        pose.Cape += tail;
        // Arm, weapon and slide replace what the pose had, which is therefore their rest value: a
        // key "rest" leads back to it smoothly.
        pose.Arm = At(PosePart.arm, seconds, pose.Arm);
        pose.Weapon = At(PosePart.weapon, seconds, pose.Weapon);
        pose.ArmSlide = At(PosePart.slide, seconds, pose.ArmSlide);
        float legs = At(PosePart.legs, seconds, 0f);
        pose.Leg += legs;
        pose.FarLeg -= legs;
        if (flashes.Count > 0)
            pose.Flash = FlashAt(seconds);
    }

    /// <summary>
    /// Needs at least one flash, which Apply checks. Outside the keys the first or last colour
    /// holds.
    /// </summary>
    private Color FlashAt(float seconds)
    {
        int next = 0;
        while (next < flashes.Count && flashes[next].Time <= seconds)
            next++;
        if (next == 0 || next == flashes.Count)
            return flashes[Math.Max(0, next - 1)].Color;
        var (from, to) = (flashes[next - 1], flashes[next]);
        return Color.Blend(from.Color, to.Color, (seconds - from.Time) / (to.Time - from.Time));
    }

    /// <summary>The next moment that falls between two times, the earlier one included; null if there is none (left).</summary>
    public string? MomentBetween(float from, float to, ref int index)
    {
        for (; index < moments.Count; index++)
        {
            // The end is left out, so a moment on the border of two frames is told in the later
            // one only. The index moves past it before returning, so that repeated calls with the
            // same index find the next.
            if (moments[index].Time >= from && moments[index].Time < to)
                return moments[index++].Moment;
        }

        return null;
    }

    public static Dictionary<string, Motion> Read(string text, ICollection<string> mistakes)
    {
        var motions = new Dictionary<string, Motion>();
        foreach (var row in TextRow.ReadAll(text, "ms", mistakes))
        {
            string name = row.Section.Trim('`');
            // Rows under a name that was met before continue the same motion.
            if (!motions.TryGetValue(name, out var motion))
                motions.Add(name, motion = new Motion(name));
            motion.Read(row);
        }

        return motions;
    }

    private void Read(TextRow row)
    {
        if (!TryNumber(row.Name, out float time))
            row.Mistake("ms", "this is no time");
        time /= 1000f;
        // Length is the time of the latest row so far. Equal times pass, which allows jumps.
        if (time < Length)
            row.Mistake("ms", "the row before it is later");
        Length = time;
        foreach (var column in row.Columns.Skip(1))
        {
            string cell = row[column];
            if (cell.Length == 0)
                continue;
            if (column == "then")
            {
                moments.Add((time, cell));
            }
            else if (column == "flash")
            {
                if (!Color.TryHex(cell, out var color))
                    row.Mistake(column, $"'{cell}' is no colour such as #fff6ea80");
                flashes.Add((time, color));
            }
            else
            {
                float value = Rest;
                if (cell != "rest" && !TryNumber(cell, out value))
                    row.Mistake(column, $"'{cell}' is neither a number nor 'rest'");
                if (channels.Find(channel => channel.Name == column) is not { } channel)
                {
                    channels.Add(channel = new Channel(column, []));
                    // Columns whose names match no PosePart stay reachable through At by name, but
                    // Apply ignores them.
                    if (Enum.TryParse(column, out PosePart part))
                        ofPose[(int)part] = channel;
                }

                channel.Keys.Add((time, value));
            }
        }
    }

    private static bool TryNumber(string text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
