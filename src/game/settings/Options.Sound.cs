namespace Cindervale;

// How loud, and how much. Volumes count in tenths.
public sealed partial class Options
{
    public readonly Option_Number masterVolume = new(OptionID.MasterVolume, OptionGroup.Audio, 10, 0, 10) { Follow = static tenths => Sounds.MasterVolume = tenths / 10f };
    public readonly Option_Number musicVolume = new(OptionID.MusicVolume, OptionGroup.Audio, 4, 0, 10) { Follow = static tenths => Sounds.Music.Volume = tenths / 10f };
    public readonly Option_Number ambienceVolume = new(OptionID.AmbienceVolume, OptionGroup.Audio, 2, 0, 10) { Follow = static tenths => Sounds.Ambience.Volume = tenths / 10f };
    /// <summary>Whatever speaks joins it.</summary>
    public const string SpeechGroup = "speech";

    public readonly Option_Number speechVolume = new(OptionID.SpeechVolume, OptionGroup.Audio, 10, 0, 10) { Follow = static tenths => Sounds.Group(SpeechGroup).Volume = tenths / 10f };
    public readonly Option_Switch lowHealthChime = new(OptionID.LowHealthChime, OptionGroup.Audio, true) { IsSyncable = true };
}
