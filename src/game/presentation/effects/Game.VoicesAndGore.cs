namespace Cindervale;

public sealed partial class Game
{
    public void PlayGoreSound_OnHit() => db.goreSounds_punch.PlaySoundEffect();

    public void PlayGoreSound_OnCrit()
    {
        db.goreSounds_squish.PlaySoundEffect();
        db.goreSound_critical.PlaySoundEffect();
    }

    public void PlayGoreSound_OnDeath() => db.goreSounds_splash.PlaySoundEffect();

    public void PlayKittenSound_Curious() => db.kittenSounds_curious.PlaySoundEffect();
    public void PlayKittenSound_Neutral() => db.kittenSounds_neutral.PlaySoundEffect();
    public void PlayKittenSound_Quiet() => db.kittenSounds_quiet.PlaySoundEffect();
    public void PlayKittenSound_Loud() => db.kittenSounds_loud.PlaySoundEffect();
    public void PlayKittenSound_Hurt() => db.kittenSounds_hurt.PlaySoundEffect();
    public void PlayKittenSound_Distressed() => db.kittenSounds_distressed.PlayRandomSoundEffect();
    public void PlayKittenSound_Distressed_Long() => db.kittenSounds_distressed_long.PlaySoundEffect();
}
