/*
 * Plays the sounds of wounds from the profiles in db; a critical hit starts two of them together.
 */
namespace Cindervale;

public sealed partial class Game
{
    /// <param name="pitch">Deep for what is heavy.</param>
    public void PlayGoreSound_OnHit(float pitch) => db.goreSounds_punch.PlaySoundEffect(pitch);

    public void PlayGoreSound_OnCrit()
    {
        db.goreSounds_squish.PlaySoundEffect();
        db.goreSound_critical.PlaySoundEffect();
    }

    public void PlayGoreSound_OnDeath() => db.goreSounds_splash.PlaySoundEffect();
}
