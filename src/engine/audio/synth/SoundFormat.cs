using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>What all samples of the game have in common.</summary>
public static class SoundFormat
{
    public const int Rate = 44100; // samples a second

    /// <summary>
    /// For what goes through every sample: hundreds of sounds are made while the game starts, and until there is a pause, the runtime would do it with code
    /// that it has not optimised.
    /// </summary>
    internal const MethodImplOptions FastFromTheStart = MethodImplOptions.AggressiveOptimization;

    public static int Samples(float seconds) => (int)(seconds * Rate);

    public static float Gain(float decibels) => MathF.Pow(10f, decibels / 20f);
}
