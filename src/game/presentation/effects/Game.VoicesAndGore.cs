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
}
