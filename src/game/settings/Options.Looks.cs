/*
 * Declares the cosmetic settings, each with its default and, where the game must react at once, a
 * Follow function. Switches without one take effect only where other code reads them. The two
 * limits for debris and decals share one table of steps, and their faders are told to check again
 * after a change.
 */
namespace Cindervale;

// Blood, sparks and shaking: nothing here changes who wins.
public sealed partial class Options
{
    /// <summary>
    /// Keep it ascending: the last entry, 300, is also the upper bound of both limits below, and
    /// their default of 100 should stay among the steps.
    /// </summary>
    private static readonly int[] limits = [0, 25, 50, 100, 150, 200, 250, 300];

    public readonly Option_Switch blood = new(OptionID.Blood, OptionGroup.Cosmetic, true)
    {
        IsSyncable = true,
        Sample = static () => game.seedFactory_generic.GetRandomInt(0, 2) == 0 ? db.goreSounds_squish : db.goreSounds_splash,
    };

    public readonly Option_Switch showFloatingText = new(OptionID.ShowFloatingText, OptionGroup.Cosmetic, true);
    public readonly Option_Switch menuAnimations = new(OptionID.MenuAnimations, OptionGroup.Cosmetic, true) { IsSyncable = true };
    public readonly Option_Switch usePostProcessingEffects = new(OptionID.UsePostProcessingEffects, OptionGroup.Cosmetic, false)
    {
        Follow = static on => ScreenEffects.ExtrasAreOn = on,
    };
    public readonly Option_Switch shakeCameraOnHit = new(OptionID.ShakeCameraOnHit, OptionGroup.Cosmetic, true) { IsSyncable = true };
    public readonly Option_Switch shakeUIOnHit = new(OptionID.ShakeUIOnHit, OptionGroup.Cosmetic, true) { IsSyncable = true };
    public readonly Option_Switch showSootParticles = new(OptionID.ShowSootParticles, OptionGroup.Cosmetic, true);

    /// <summary>
    /// The number is cast straight to ParticleDensity, so the values of that enum have to match 0,
    /// 1 and 2 here. The default of 1 reads as Low.
    /// </summary>
    public readonly Option_Number particleDensity = new(OptionID.ParticleDensity, OptionGroup.Cosmetic, 1, 0, 2)
    {
        Follow = static density => ParticleSystem.Density = (ParticleDensity)density,
        Wording = static density => GetString(density switch { 0 => "COMMON_None", 1 => "COMMON_Low", _ => "COMMON_High" }),
    };

    public readonly Option_Number debrisLimit = new(OptionID.DebrisLimit, OptionGroup.Cosmetic, 100, 0, limits[^1])
    {
        Stops = limits,
        Follow = static _ => game?.debrisFader.KeepLimit(),
    };
    /// <summary>
    /// The number is ignored, since KeepLimit takes no argument and is only the signal that the
    /// limit may have changed. Without a game there is nothing to trim and the call is skipped.
    /// </summary>
    public readonly Option_Number decalLimit = new(OptionID.DecalLimit, OptionGroup.Cosmetic, 100, 0, limits[^1])
    {
        Stops = limits,
        Follow = static _ => game?.decalFader.KeepLimit(),
    };
}
