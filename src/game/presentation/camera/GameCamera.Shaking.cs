/*
 * Jolts the picture by random offsets that fade out as a timer runs, or keep an even strength
 * until they are stopped. The public calls only set flags, strength and timer; the private Shake
 * turns these into an offset on the position it is handed, and drives the angle, colour fringe and
 * size as well. Once the timer is done, it clears what a single shake has set.
 */
namespace Cindervale;

public sealed partial class GameCamera
{
    private const float ShakeDuration = 0.3f; // seconds; three times as long for a death
    private const float ChromaticMaxIntensity = 0.25f;

    private readonly Timer shakeTimer = new();
    private bool shake, shakeEffect_chromaticAberration, shakeEffect_zoomIn;
    private ShakeAmount shakeAmount;

    private bool shakingConstantly;
    private Vector2 origPositionForShakingConstantly;

    /// <summary>Units to the sides, and degrees.</summary>
    private static (float SideToSide, float Rotation) MostOf(ShakeAmount amount) => amount == ShakeAmount.Regular ? (0.1f, 0.7f) : (0.2f, 2.45f);

    /// <summary>One that comes on top of another makes it last longer, but not wilder.</summary>
    public void Shake(bool applyChromaticAberration, bool zoomIn, ShakeAmount newShakeAmount = ShakeAmount.Regular, bool doDeathEffect = false)
    {
        // Only the first shake chooses effects and strength, and they hold until the reset: a
        // wilder one that comes meanwhile just starts the timer again.
        if (!shake)
            (shakeEffect_chromaticAberration, shakeEffect_zoomIn, shakeAmount) = (applyChromaticAberration, zoomIn, newShakeAmount);
        shake = true;
        ScreenEffects.Fringe.IsOn = true;
        shakeTimer.SetNewDuration(doDeathEffect ? ShakeDuration * 3f : ShakeDuration);
    }

    public void StartShakingConstantly()
    {
        origPositionForShakingConstantly = Position;
        shakingConstantly = true;
    }

    public void StopShakingConstantly() => shakingConstantly = false;

    private void Shake(ref Vector2 position)
    {
        if (!shake && !shakingConstantly)
            return;
        // Constant shaking stays at half strength, so 0.1 units become 0.05. A finished timer
        // counts as exactly 1: the last pass moves nothing and leaves the fringe at 0 and a zoomed
        // size at its default before the reset.
        float done = shakingConstantly ? 0.5f : shakeTimer.IsDone ? 1f : shakeTimer.PercentageDoneSmoothStep;
        var (sideToSide, rotation) = MostOf(shakeAmount);
        sideToSide *= 1f - done;
        rotation *= 1f - done;
        var chance = game.seedFactory_generic;
        position.X += chance.GetRandomFloat(-sideToSide, sideToSide);
        position.Y += chance.GetRandomFloat(-sideToSide, sideToSide);
        if (!shakingConstantly)
            Object.LocalAngle = chance.GetRandomFloat(-rotation, rotation);
        if (shakeEffect_chromaticAberration)
            ScreenEffects.Fringe.Strength = ChromaticMaxIntensity * (1f - done);
        if (shakeEffect_zoomIn)
            engineCamera.Size = float.Lerp(ZoomedInClosestSize, DefaultSize, done);
        // While constant shaking goes on, a single shake isn't cleared, even if its time is over;
        // the first pass after the stop does it.
        if (!shakingConstantly && shakeTimer.IsDone)
            ResetShakeStuff();
    }

    private void ResetShakeStuff()
    {
        shake = shakeEffect_chromaticAberration = shakeEffect_zoomIn = false;
        shakeAmount = ShakeAmount.Regular;
        ScreenEffects.Fringe.IsOn = false;
        Object.LocalAngle = 0f;
    }
}

public sealed partial class Game
{
    /// <summary>As a blow does that meets something hard.</summary>
    public void ShakeCamera() => gameCamera.Shake(applyChromaticAberration: false, zoomIn: false);
}
