using System.Globalization;

namespace Cindervale.Engine;

/// <summary>A number that may move while a sound plays: "900>300" slides over the whole length, "900>300@40" arrives after 40 ms and stays.</summary>
public sealed class Sweep
{
    private readonly float[] values;
    private readonly float[] moments; // seconds; NaN: spread evenly over the length

    /// <summary>The values are multiples of the note that is played ("x2"), not plain numbers.</summary>
    public bool FollowsNote { get; }

    public float Start => values[0];

    public float Highest => values.Max();

    public Sweep(float value) : this([value], [float.NaN], followsNote: false) { }

    private Sweep(float[] values, float[] moments, bool followsNote)
    {
        this.values = values;
        this.moments = moments;
        FollowsNote = followsNote;
    }

    /// <summary>Reads "5", "900>300@40>80", "x2>x1" or note names such as "c#4>a3"; null when the word is none of these.</summary>
    public static Sweep? Read(string word)
    {
        string[] points = word.Split('>');
        var values = new float[points.Length];
        var moments = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            string[] halves = points[i].Split('@');
            moments[i] = float.NaN;
            if (halves.Length > 2 || !ReadValue(halves[0], out values[i]))
                return null;
            if (halves.Length == 2)
            {
                if (!ReadNumber(halves[1], out float milliseconds))
                    return null;
                moments[i] = milliseconds / 1000f;
            }
        }
        return new Sweep(values, moments, word.StartsWith('x'));
    }

    public static bool ReadNumber(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    private static bool ReadValue(string word, out float value)
    {
        if (word.StartsWith('x'))
            return ReadNumber(word[1..], out value);
        if (ReadNumber(word, out value))
            return true;
        int? note = NoteNames.Read(word);
        value = NoteNames.Frequency(note ?? 0);
        return note != null;
    }

    /// <summary>The value after some seconds of a sound that lasts <paramref name="length"/> seconds.</summary>
    public float At(float seconds, float length)
    {
        if (values.Length == 1)
            return values[0];
        int next = Find(seconds, length, out float way);
        return values[next - 1] + ((values[next] - values[next - 1]) * way);
    }

    /// <summary>The same for pitches and filters: the ear hears ratios, so the way is even in octaves. Values must be above 0.</summary>
    public float GlideAt(float seconds, float length)
    {
        if (values.Length == 1)
            return values[0];
        int next = Find(seconds, length, out float way);
        return values[next - 1] * MathF.Pow(values[next] / values[next - 1], way);
    }

    private int Find(float seconds, float length, out float way)
    {
        float from = Moment(0, length);
        for (int i = 1; i < values.Length; i++)
        {
            float to = Moment(i, length);
            if (seconds < to)
            {
                way = seconds <= from ? 0f : (seconds - from) / (to - from);
                return i;
            }
            from = to;
        }
        way = 1f;
        return values.Length - 1;
    }

    private float Moment(int point, float length) =>
        float.IsNaN(moments[point]) ? length * point / (values.Length - 1) : moments[point];
}
