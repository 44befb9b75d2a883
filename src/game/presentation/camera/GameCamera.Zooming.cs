namespace Cindervale;

// How much is seen.
public sealed partial class GameCamera
{
    private const float CloserWhenHit = 0.15f;
    private const float CouchCoopStep = 0.25f;
    private const float CouchCoopPace = 1.5f; // part of the way for each second
    private const float LargestSize = 30f; // with a large interface no size may be enough
    private const float PlayerMargin = 120f; // pixels from the edge of the screen
    private const float HeightOfWarnings = 110f; // pixels; a name stands over the hero's head

    // Less than usual, in scenes: of every 5.4 units.
    private const float CutsceneZoomIncrement = 0.5f;
    private const float CutsceneZoomIncrement_Closer = 1.1f;
    private const float CutsceneZoomIncrement_Closer2 = 1.7f;

    private readonly Timer zoomTimer = new();
    private bool isZooming;
    private float zooming_sizeA, zooming_sizeB;

    public static float DefaultSize => platform.cameraSizeProfile.DefaultSize;

    public void SetCameraSize(float newSize) => engineCamera.Size = Rounded(newSize);

    public void ZoomInCameraForCutscene(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement), duration);
    public void ZoomInCameraForCutscene_Closer(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement_Closer), duration);
    public void ZoomInCameraForCutscene_Closer2(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement_Closer2), duration);

    private static float CloserBy(float increment) => DefaultSize * (1f - increment / 5.4f);

    private void ZoomTo(float size, float duration)
    {
        (isZooming, zooming_sizeA, zooming_sizeB) = (true, engineCamera.Size, size);
        zoomTimer.SetNewDuration(duration);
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
        SetCameraSize(size);
        while (size < LargestSize && !SeesAllPlayers())
            SetCameraSize(size += CouchCoopStep);
        engineCamera.Size = float.Lerp(before, size, Math.Clamp(delta * CouchCoopPace, 0f, 1f)); // unrounded, or it would stand still on fast machines
    }

    private static bool SeesAllPlayers()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } && !(body.IsWithinScreenMargin(PlayerMargin, checkCentre: false) && IsBetweenDisplays(player, body)))
                return false;
        }

        return true;
    }

    /// <summary>His player's below him, and the name of the room and warnings above.</summary>
    private static bool IsBetweenDisplays(Player player, CreatureBody body)
    {
        var (bounds, camera) = (body.ColliderBounds, Camera.Main!);
        return player.hud is not HUD_Singleplayer { IsForCouchCoop: true } display ||
            camera.ToPixel(bounds.Min).Y >= display.TopPixelOfWords
                && camera.ToPixel(bounds.Max).Y <= camera.PixelSize.Y - HeightOfWarnings * app.options.uiScale.UpscalePercentage;
    }

    public void ResetSizeAndMode()
    {
        mode = GameCameraMode.Default;
        SetCameraSize(DefaultSize);
        isZooming = false;
        ResetShakeStuff();
    }
}
