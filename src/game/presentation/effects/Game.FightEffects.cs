namespace Cindervale;

// What a fight shows besides its creatures.
public sealed partial class Game
{
    public void EmitDeathstrikeEffect(Vector2 position)
    {
        particles.Play("deathstrike", position);
        db.deathstrikeSound.PlaySoundEffect();
        db.deathstrikeSounds_whispers.PlaySoundEffect();
    }

    /// <summary>Sparks fly on along the blow or the shot, the more the heavier it is.</summary>
    public void ShowImpact(Vector2 at, WeaponRow? weapon, bool isToTheWest)
    {
        const int Least = 3;
        const float MoreForImpact = 30f;
        particles["hitStar"].Emit(1, at);
        particles["blowStreaks"].Emit(Least + (int)(MoreForImpact * (weapon?.impact ?? 0f)), at, isToTheWest);
    }

    /// <summary>For whoever has the screen for himself: it flashes in the colour of the element, and the camera shakes.</summary>
    /// <param name="elementID">Of the hit.</param>
    /// <param name="shareOfHealth">That it cost, from 0 to 1.</param>
    /// <param name="hasDied">Of it.</param>
    public void ShowHitOnScreen(ElementID elementID, float shareOfHealth, bool hasDied)
    {
        screenHitFlasher.Flash(elementID, hasDied ? 1f : shareOfHealth);
        if (app.options.shakeCameraOnHit.IsEnabled)
        {
            gameCamera.Shake(applyChromaticAberration: true, zoomIn: true, hasDied ? ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene : ShakeAmount.Regular,
                doDeathEffect: hasDied);
        }
    }

    /// <summary>A short red line: why something did not work.</summary>
    public void ShowMiniWarning(string stringID) => canvas_miniWarnings.ShowWarning(stringID);
}
