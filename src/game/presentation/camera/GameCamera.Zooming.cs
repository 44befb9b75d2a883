/*
 * Sets how much of the room is seen. Scenes start a timed zoom through ZoomTo, which Zoom carries
 * on as the last step of Late. FitPlayers works earlier in the same frame, called by Follow while
 * the camera follows the couch co-op target. Both write the one size of the engine camera, so a
 * running zoom overrides what FitPlayers has just set.
 */
namespace Cindervale;

// How much is seen.
public sealed partial class GameCamera
{
    private const float CouchCoopStep = 0.25f;
    private const float CouchCoopPace = 1.5f; // part of the way for each second
    private const float LargestSizeWithChest = 30f;
    private const float LargestSize = 100f; // with a large interface no size may be enough
    private const float PlayerMargin = 120f; // pixels from the edge of the screen

    // Less than usual, in scenes.
    private const float CutsceneZoomIncrement = 0.5f;
    private const float CutsceneZoomIncrement_Closer = 1.1f;
    private const float CutsceneZoomIncrement_Closer2 = 1.7f;

    private readonly Timer zoomTimer = new();
    private bool isZooming;
    private float zooming_sizeA, zooming_sizeB;

    public static float DefaultSize => platform.cameraSizeProfile.DefaultSize;
    private static float ZoomedInClosestSize => DefaultSize - 0.15f;

    public void SetCameraSize(float newSize) => engineCamera.Size = Rounded(newSize);

    public void ZoomInCameraForCutscene(float duration) => ZoomTo(DefaultSize - CutsceneZoomIncrement, duration);
    public void ZoomInCameraForCutscene_Closer(float duration) => ZoomTo(DefaultSize - CutsceneZoomIncrement_Closer, duration);
    public void ZoomInCameraForCutscene_Closer2(float duration) => ZoomTo(DefaultSize - CutsceneZoomIncrement_Closer2, duration);

    /// <summary>
    /// Starts from the present size, so a zoom that interrupts another goes on without a jump.
    /// </summary>
    private void ZoomTo(float size, float duration)
    {
        (isZooming, zooming_sizeA, zooming_sizeB) = (true, engineCamera.Size, size);
        zoomTimer.SetNewDuration(duration);
        // Takes the first step at once: without a duration the zoom is already at its end here,
        // unless a pause makes Late return early.
        Late();
    }

    private void Zoom()
    {
        if (!isZooming)
            return;
        // A timer without a duration is done and yet has done nothing.
        float done = zoomTimer.IsDone ? 1f : zoomTimer.PercentageDoneSmoothStep;
        SetCameraSize(float.Lerp(zooming_sizeA, zooming_sizeB, done));
        isZooming = !zoomTimer.IsDone;
    }

    /// <summary>Goes further away until everybody is seen, but gently.</summary>
    private void FitPlayers(float delta)
    {
        float before = engineCamera.Size, size = DefaultSize;
        // Tries real sizes on the camera, from the default upwards, because SeesAllPlayers
        // measures against the screen; starting low lets the picture shrink again when players
        // come together.
        SetCameraSize(size);
        while (!SeesAllPlayers())
        {
            SetCameraSize(size += CouchCoopStep);
            if (size >= LargestSize || size >= LargestSizeWithChest && SomebodyReadsInAChest())
                return;
        }

        // Replaces the tried size with a step from the earlier one: at 60 frames per second 0.025
        // of the way, so from 6 towards 8 it reaches 6.05.
        SetCameraSize(float.Lerp(before, size, Math.Clamp(delta * CouchCoopPace, 0f, 1f)));
    }

    private static bool SeesAllPlayers()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            // Whoever has no creature or body counts as seen.
            if (player.creature is { body: { } body } && !body.IsWithinScreenMargin(PlayerMargin, checkCentre: false))
                return false;
        }

        return true;
    }

    private static bool SomebodyReadsInAChest()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud?.ModifierUIForChest is { Object.ActiveInTree: true })
                return true;
        }

        return false;
    }

    public void ResetSizeAndMode()
    {
        mode = GameCameraMode.Default;
        SetCameraSize(DefaultSize);
        // Otherwise the next Zoom would overwrite the default size.
        isZooming = false;
        ResetShakeStuff();
    }
}
