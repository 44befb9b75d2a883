namespace Cindervale.Engine;

/// <summary>What all samples of the game have in common.</summary>
public static class SoundFormat
{
    public const int Rate = 44100; // samples a second

    public static int Samples(float seconds) => (int)(seconds * Rate);

    public static float Gain(float decibels) => MathF.Pow(10f, decibels / 20f);
}
