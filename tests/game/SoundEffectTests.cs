/*
 * Checks that pausing the current sounds spares those of type AlertBox.
 */
namespace Cindervale.Tests;

public class SoundEffectTests : GameTest
{
    [Test]
    public void OnlyAlertsAreHeardWhileOthersArePaused()
    {
        var growl = Database.goreSounds_punch.PlaySoundEffect()!;
        // The with expression makes a copy, so the profile found by name keeps its own type.
        var alert = (SoundEffectProfile.Of("menu_confirm") with { type = SoundEffectType.AlertBox }).PlaySoundEffect()!;
        SoundEffectPlayer.Global.PauseCurrentSoundEffects();
        Assert.That((growl.IsPaused, alert.IsPaused), Is.EqualTo((true, false)));
        SoundEffectPlayer.Global.UnpauseCurrentSoundEffects();
        Assert.That(growl.IsPaused, Is.False);
    }
}
