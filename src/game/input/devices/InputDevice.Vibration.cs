/*
 * Keeps a list of running rumbles: AddVibration enters them with an end time, and Frame calls
 * Vibrate to send those still running to the pad.
 */
namespace Cindervale;

public partial class InputDevice
{
    private const float MinIntensity = 0.15f; // what is weaker, nobody feels

    private readonly List<(float Intensity, float EndTime)> vibrations = [];

    public void AddVibration(float intensity, float duration)
    {
        if (pad != null)
            vibrations.Add((Math.Max(intensity, MinIntensity), Clock.UnscaledTime + duration));
    }

    private void Vibrate()
    {
        // Goes backwards, so that RemoveAt moves only entries already visited.
        for (int i = vibrations.Count - 1; i >= 0; i--)
        {
            if (vibrations[i].EndTime > Clock.UnscaledTime)
                pad!.Vibrate(vibrations[i].Intensity);
            else
                vibrations.RemoveAt(i);
        }
    }
}
