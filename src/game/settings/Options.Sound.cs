/*
 * Declares the volumes and the low health chime. Volume builds each slider from 0 to 10, and its
 * Follow passes the value on to the sound system as a fraction.
 */
namespace Cindervale;

// How loud, and how much. Volumes count in tenths.
public sealed partial class Options
{
    public readonly Option_Number masterVolume = Volume(OptionID.MasterVolume, 10, static volume => Sounds.MasterVolume = volume);
    public readonly Option_Number musicVolume = Volume(OptionID.MusicVolume, 4, static volume => Sounds.Music.Volume = volume);
    public readonly Option_Number ambienceVolume = Volume(OptionID.AmbienceVolume, 2, static volume => Sounds.Ambience.Volume = volume);

    /// <summary>Whatever speaks joins it.</summary>
    public const string SpeechGroup = "speech";

    public readonly Option_Number speechVolume = Volume(OptionID.SpeechVolume, 10, static volume => Sounds.Group(SpeechGroup).Volume = volume);

    public readonly Option_Switch lowHealthChime = new(OptionID.LowHealthChime, OptionGroup.Audio, true)
    {
        IsSyncable = true,
        Sample = static () => YourHealthIsLow.chime,
    };

    /// <summary>
    /// Expects a number that is per cent already; the touchscreen settings share it.
    /// </summary>
    private static readonly Func<int, string> perCent = static number => number.InPercent();

    /// <summary>
    /// Stored 4 reaches follow as 0.4 and is worded as 40 per cent. Dividing by 10f keeps the
    /// fraction, which whole-number division would drop.
    /// </summary>
    private static Option_Number Volume(OptionID id, int standard, Action<float> follow) =>
        new(id, OptionGroup.Audio, standard, 0, 10) { Follow = tenths => follow(tenths / 10f), Wording = static tenths => (tenths * 10).InPercent() };
}
