using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Cindervale.Engine;

/// <summary>A throat and a mouth: three resonances that turn a buzz into a voice and noise into a whisper.</summary>
public struct VowelFilter
{
    // Where the three resonances of a grown person's vowels lie, in Hz.
    private static readonly (char Name, float First, float Second, float Third)[] vowels =
    [
        ('a', 730f, 1090f, 2440f),
        ('e', 530f, 1840f, 2480f),
        ('i', 290f, 2250f, 3000f),
        ('o', 500f, 860f, 2410f),
        ('u', 310f, 820f, 2240f),
        ('m', 250f, 1000f, 2000f), // closed lips
    ];

    // Three filters side by side, one in each lane; the fourth lane is idle.
    private static readonly Vector128<float> weights = Vector128.Create(2f, 1.2f, 0.6f, 0f);
    private Vector128<float> ones, twos, a, b, c, damping;

    public static bool Knows(string names) => names.Length > 0 && names.All(static name => vowels.Any(vowel => vowel.Name == name));

    /// <param name="names">The vowels in their order, for example "iau".</param>
    /// <param name="way">0 at the first vowel, 1 at the last.</param>
    /// <param name="size">1 is a person, 2 a head half as large.</param>
    /// <param name="resonance">How clearly the vowel speaks.</param>
    public void Set(string names, float way, float size, float resonance)
    {
        float place = way * (names.Length - 1);
        int index = int.Min((int)place, names.Length - 1);
        var from = Find(names[index]);
        var to = Find(names[int.Min(index + 1, names.Length - 1)]);
        place -= index;
        var cutoff = Vector128.Create(
            from.First + ((to.First - from.First) * place),
            from.Second + ((to.Second - from.Second) * place),
            from.Third + ((to.Third - from.Third) * place),
            1000f) * size;
        // The tangent of a small angle, near enough below 8 kHz.
        var angle = Vector128.Min(cutoff, Vector128.Create(8000f)) * (MathF.PI / SoundFormat.Rate);
        var bend = angle * (Vector128<float>.One + (angle * angle * 0.38f));
        damping = Vector128.Create(1f, 1f / 1.6f, 0.5f, 1f) / resonance;
        a = Vector128<float>.One / (Vector128<float>.One + (bend * (bend + damping)));
        b = bend * a;
        c = bend * b;
    }

    private static (char Name, float First, float Second, float Third) Find(char name)
    {
        foreach (var vowel in vowels)
        {
            if (vowel.Name == name)
                return vowel;
        }
        return vowels[0];
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Run(Span<float> block)
    {
        var (one, two) = (ones, twos);
        var mix = weights * damping;
        foreach (ref float sample in block)
        {
            var rest = Vector128.Create(sample) - two;
            var inBand = (a * one) + (b * rest);
            var inLow = two + (b * one) + (c * rest);
            one = (inBand + inBand) - one;
            two = (inLow + inLow) - two;
            sample = Vector128.Dot(inBand, mix);
        }
        (ones, twos) = (one, two);
    }
}
