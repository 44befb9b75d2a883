namespace Cindervale;

/// <summary>
/// Leads the eye of the player: follows a creature, the middle between two or a point of a scene, comes closer, goes further away, and shakes. This part says
/// what happens in a frame; the others hold one subject each.
/// </summary>
public sealed partial class GameCamera : CinderBehaviour
{
    private const float Speed = 5f; // part of the way that is left, for each second
    private const float SpeedWithChest = 0.75f; // slower, so that a panel which opens does not jerk the room aside

    [Own] public Camera engineCamera = null!;
    [Own] public GameCameraMode mode;

    // What it follows.
    [Own] public SceneObject? target;
    [Own] public Creature? targetCreature;
    [Own] public Vector2 targetPosition;

    /// <summary>While anybody is in this list, the camera follows nobody. Whoever enters twice leaves twice.</summary>
    [Own] public readonly List<SceneObject> objectsPreventingMovement = [];

    public override void OnCreated()
    {
        engineCamera = Object.Add(new Camera { Background = Color.Hex("#0c0814"), LayerMask = ~(uint)Layer.UI_Bitmask });
        Camera.Main = engineCamera;
        HardReset();
    }

    public Vector2 Position => Object.Position;
    public bool IsTargetingCouchCoopCameraTarget => target.Exists() && target == game.couchCoopCameraTarget.Object;

    #region Whom it follows

    public void SetTarget(SceneObject? newTarget, Creature? newTargetCreature) => (target, targetCreature) = (newTarget, newTargetCreature);

    public void SetTargetPosition(Vector2 newPosition)
    {
        SetTarget(null, null);
        targetPosition = newPosition;
    }

    public void WarpToTarget()
    {
        if (target.Exists())
            WarpToPosition(target.Position);
    }

    public void WarpToPosition(Vector2 position) => SetTransformPosition(position);

    /// <summary>For scenes that move the camera; nothing else does meanwhile.</summary>
    public void LerpCameraPosition(Vector2 positionA, Vector2 positionB, float percentageDone)
    {
        SetTransformPosition(Vector2.Lerp(positionA, positionB, Math.Clamp(percentageDone, 0f, 1f)));
        origPositionForShakingConstantly = Position;
    }

    private void SetTransformPosition(Vector2 position) => Object.Position = new Vector2(Rounded(position.X), Rounded(position.Y));

    /// <summary>Tiny differences between machines and frames do not add up.</summary>
    private static float Rounded(float value) => MathF.Round(value, 3);

    #endregion

    // After everybody has moved.
    public override void Late()
    {
        bool isPaused = Clock.Scale <= 0f;
        if (isPaused && game.GameState is not { AllowCameraMovementDuringPause: true })
            return;

        float delta = isPaused ? Clock.UnscaledDelta : Clock.Delta;
        var position = mode == GameCameraMode.Cutscene ? RestingPointOfCutscene : Follow(delta);
        Shake(ref position);
        bool mayMove = mode == GameCameraMode.Cutscene
            ? shakingConstantly || shakeAmount == ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene
            : objectsPreventingMovement.Count == 0;
        if (mayMove)
            SetTransformPosition(position);
        Zoom();
    }

    private Vector2 RestingPointOfCutscene =>
        game.cutscene.IsMovingCamera ? Position
        : target.Exists() && target == game.dummyGameCameraTarget ? target.Position
        : origPositionForShakingConstantly;

    private Vector2 Follow(float delta)
    {
        if (mode == GameCameraMode.UsingQuasiModalCanvas && !target.Exists()
            && db.gameState_usingQuasiModalCanvas.Player?.creature is { body: { } body } chooser)
        {
            SetTarget(body.centerPoint, chooser);
        }

        if (target.Exists())
            targetPosition = mode == GameCameraMode.UsingQuasiModalCanvas ? db.gameState_usingQuasiModalCanvas.CreatureCentre : target.Position;

        float speed = Speed;
        if (IsTargetingCouchCoopCameraTarget)
        {
            if (game.couchCoopCameraTarget.isRepositioningForChestUI)
                speed *= SpeedWithChest;
            FitPlayers(delta);
        }

        return Vector2.Lerp(Position, targetPosition, Math.Clamp(delta * speed, 0f, 1f));
    }

    /// <summary>As it is when the game starts.</summary>
    public void HardReset()
    {
        ResetSizeAndMode();
        ScreenEffects.Fringe.Strength = 0f;
        ScreenEffects.Blur.IsOn = false;
        ScreenEffects.Grain.IsOn = true;
        SetTargetPosition(Vector2.Zero);
    }

    /// <summary>Where something in the world lies on the interface, in its units.</summary>
    public static Vector2 ConvertWorldPointToPixelPointWithUIScaling(Vector2 worldPoint, float xPixelOffset = 0f, float yPixelOffset = 0f)
    {
        var pixel = Camera.Main!.ToPixel(worldPoint) * app.options.uiScale.DownscalePercentage;
        return new Vector2(MathF.Floor(pixel.X + xPixelOffset), MathF.Floor(pixel.Y + yPixelOffset));
    }
}
