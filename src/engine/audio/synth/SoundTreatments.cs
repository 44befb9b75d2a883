/*
 * Changes finished sample blocks in place, one treatment per call of Apply, which picks the work
 * by kind. TailOf tells beforehand how many seconds the treatments need to fade out. Echo and
 * chorus share one delay line and clear it before each side, so neither the other side nor an
 * earlier sound leaks in. For the same reason one instance can treat only one sound at a time.
 */
namespace Cindervale.Engine;

/// <summary>Does to a whole sound what its recipe asks for after the mix. It keeps its work space for the next sound.</summary>
public sealed class SoundTreatments
{
    /// <summary>
    /// Must stay a power of two: indices wrap by masking with DelaySize - 1, which also turns
    /// negative ones into valid slots.
    /// </summary>
    private const int DelaySize = 1 << 16;

    private readonly Reverb reverb = new();
    private readonly float[] delay = new float[DelaySize];

    /// <summary>Seconds that the treatments go on after the last layer.</summary>
    public static float TailOf(SoundRecipe recipe)
    {
        float tail = 0f;
        foreach (var treatment in recipe.Treatments)
        {
            // Tails add up. An echo counts the repeats until its feedback has sunk to 3 %: A = 250
            // and B = 0.5 give 0.25 * (1 + 5.06), about 1.5 s. The clamp keeps the logarithm of B
            // away from 0, where the division would fail.
            tail += treatment.Kind switch
            {
                TreatmentKind.Room => treatment.B * 0.8f,
                TreatmentKind.Echo => treatment.A / 1000f * (1f + (MathF.Log(0.03f) / MathF.Log(float.Clamp(treatment.B, 0.01f, 0.9f)))),
                _ => 0.02f,
            };
        }
        return tail;
    }

    /// <summary>
    /// An empty right side means mono. Only Room writes to spare, which must then be at least as
    /// long as left.
    /// </summary>
    public void Apply(SoundTreatment treatment, Span<float> left, Span<float> right, Span<float> spare)
    {
        switch (treatment.Kind)
        {
            case TreatmentKind.Room:
                for (int i = 0; i < left.Length; i++)
                    spare[i] = (right.IsEmpty ? left[i] : 0.5f * (left[i] + right[i])) * treatment.A;
                reverb.Set(treatment.B, treatment.C);
                reverb.Run(spare, left, right);
                break;

            case TreatmentKind.Echo:
                ApplyEcho(treatment, left);
                ApplyEcho(treatment, right);
                break;

            case TreatmentKind.Chorus:
                ApplyChorus(treatment, left, 0f);
                // A quarter turn ahead of the left, so the two sides waver differently.
                ApplyChorus(treatment, right, 0.25f);
                break;

            case TreatmentKind.Drive:
                for (int i = 0; i < left.Length; i++)
                    left[i] = Waves.Saturate(left[i] * treatment.A);
                for (int i = 0; i < right.Length; i++)
                    right[i] = Waves.Saturate(right[i] * treatment.A);
                break;

            default:
                ApplyFilter(treatment, left);
                ApplyFilter(treatment, right);
                break;
        }
    }

    private void ApplyEcho(SoundTreatment echo, Span<float> side)
    {
        Array.Clear(delay);
        int back = int.Clamp(SoundFormat.Samples(echo.A / 1000f), 1, DelaySize - 1);
        float duller = 0f;
        for (int i = 0; i < side.Length; i++)
        {
            float old = delay[(i - back) & (DelaySize - 1)];
            duller += (old - duller) * 0.45f; // every echo loses some edge
            // Stored before the echo is added to side, so C sets only the loudness heard and B
            // alone the feedback.
            delay[i & (DelaySize - 1)] = side[i] + (duller * echo.B);
            side[i] += duller * echo.C;
        }
    }

    private void ApplyChorus(SoundTreatment chorus, Span<float> side, float phase)
    {
        Array.Clear(delay);
        for (int i = 0; i < side.Length; i++)
        {
            delay[i & (DelaySize - 1)] = side[i];
            // Swings between 420 and 820 samples, B times a second. At 620.25 the result lies a
            // quarter of the way from the sample 620 back to the one 621 back.
            float back = 620f + (200f * Waves.Sine(phase + (i * chorus.B / SoundFormat.Rate)));
            int whole = (int)back;
            float near = delay[(i - whole) & (DelaySize - 1)];
            float far = delay[(i - whole - 1) & (DelaySize - 1)];
            side[i] += (near + ((far - near) * (back - whole))) * chorus.A;
        }
    }

    private static void ApplyFilter(SoundTreatment treatment, Span<float> side)
    {
        // A new filter for each call starts with empty stores, so the sides stay apart.
        var filter = new StateFilter();
        filter.Set(treatment.A, treatment.B);
        filter.Run(side, treatment.Kind == TreatmentKind.Low ? FilterKind.Low : FilterKind.High);
    }
}
