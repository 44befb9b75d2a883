namespace Cindervale;

/// <summary>
/// Leads the eye of the player: follows a creature, the middle between two or a point of a scene, comes closer, goes further away, and shakes. This part says
/// what happens in a frame; the others hold one subject each.
/// </summary>
public sealed partial class GameCamera : CinderBehaviour
{
    private const float Speed = 10f; // part of the way that is left, for each second, twice: it sets out as softly as it arrives
    private const float SpeedWithChest = 0.75f; // slower, so that a panel which opens does not jerk the room aside

    [Own] public Camera engineCamera = null!;
    [Own] public GameCameraMode mode;

    // What it follows.
    [Own] public SceneObject? target;
    [Own] public Creature? targetCreature;
    [Own] public Vector2 targetPosition;

    private Vector2 comesTo; // on its way to what it follows

    /// <summary>While anybody is in this list, the camera follows nobody. Whoever enters twice leaves twice.</summary>
    [Own] public readonly List<SceneObject> objectsPreventingMovement = [];

    public override void OnCreated()
    {
        engineCamera = Object.Add(new Camera { Background = Widgets.Night, LayerMask = ~(uint)Layer.UI_Bitmask, LastOfScenery = SortingLayers.Block });
        Camera.Main = engineCamera;
        MakeBeside();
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
        if (!target.Exists())
            return;
        ForgetParting();
        WarpToPosition(target.Position);
        targetPosition = Position;
        ForgetFight();
        targetCreature?.player?.inView.Floor = Position.Y;
        leanCell = new Vector2(float.NaN); // perhaps in another room
        bool followsHeroes = game.dungeonRoom.IsReady && (targetCreature != null || IsTargetingCouchCoopCameraTarget);
        closeness = followsHeroes ? Closeness(game.dungeonRoom) : 1f;
        engineCamera.Lean = leansTo = FindLean();
        if (mode != GameCameraMode.Default || !followsHeroes)
            return;
        SetCameraSize(UsualSize);
        if (IsTargetingCouchCoopCameraTarget)
            WarpToHeroes();
    }

    public void WarpToPosition(Vector2 position)
    {
        SetTransformPosition(position);
        comesTo = Position;
        followed = Position.X;
    }

    /// <summary>A scene leads it from where it is.</summary>
    public void BeginCutscene() => (mode, origPositionForShakingConstantly) = (GameCameraMode.Cutscene, Position);

    /// <summary>For scenes that move the camera; nothing else does meanwhile.</summary>
    public void LerpCameraPosition(Vector2 positionA, Vector2 positionB, float percentageDone)
    {
        WarpToPosition(Vector2.Lerp(positionA, positionB, Math.Clamp(percentageDone, 0f, 1f)));
        origPositionForShakingConstantly = Position;
    }

    private void SetTransformPosition(Vector2 position) => Object.Position = new Vector2(Rounded(position.X), Rounded(position.Y));

    /// <summary>Tiny differences between machines and frames do not add up.</summary>
    private static float Rounded(float value) => MathF.Round(value, 3);

    #endregion

    // After everybody has moved.
    public override void Late()
    {
        if (Clock.Scale <= 0f)
            return;

        float delta = Clock.Delta;
        MakeWhole();
        var position = mode == GameCameraMode.Cutscene ? RestingPointOfCutscene : Follow(delta);
        var calm = position;
        Shake(ref position);
        bool mayMove = mode == GameCameraMode.Cutscene
            ? shakingConstantly || shakeAmount == ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene
            : objectsPreventingMovement.Count == 0;
        if (mayMove)
            SetTransformPosition(position);
        else
            comesTo = Position;
        engineCamera.Lean -= held;
        Lean(delta, calm);
        Zoom();
        Hold((mayMove ? calm : Position) + engineCamera.Lean, delta);
        Part(delta);
        (engineCamera.WidthOfLines, engineCamera.SizeOfFigures) = (beside.WidthOfLines, beside.SizeOfFigures) = (Distance, SizeOfFigures);
    }

    private Vector2 RestingPointOfCutscene =>
        target.Exists() && target == game.dummyGameCameraTarget ? target.Position : origPositionForShakingConstantly;

    private Vector2 Follow(float delta)
    {
        if (mode == GameCameraMode.UsingQuasiModalCanvas && !target.Exists()
            && db.gameState_usingQuasiModalCanvas.Player?.creature is { body: { } body } chooser)
        {
            SetTarget(body.centerPoint, chooser);
        }

        if (mode == GameCameraMode.UsingQuasiModalCanvas && target.Exists())
            targetPosition = db.gameState_usingQuasiModalCanvas.CreatureCentre - engineCamera.Lean;
        else if (target.Exists())
            targetPosition = targetCreature is { player.inView: { } view, body: { } hero } && hero.Exists() ? view.WithoutLeaps(hero, target.Position) : target.Position;

        float speed = Speed;
        if (IsTargetingCouchCoopCameraTarget)
        {
            if (game.couchCoopCameraTarget is { isRepositioningForChestUI: true } or { isRepositioningForPedestalUI: true })
                speed *= SpeedWithChest;
            LookAtHeroes(delta);
            FitPlayers(delta);
        }

        float part = Math.Clamp(delta * speed, 0f, 1f);
        comesTo = Vector2.Lerp(comesTo, targetPosition, part);
        return Vector2.Lerp(Position, comesTo, part);
    }

    /// <summary>As it is when the game starts.</summary>
    public void HardReset()
    {
        closeness = 1f;
        ForgetFight();
        ResetSizeAndMode();
        shakingConstantly = false;
        ScreenEffects.Fringe.Strength = 0f;
        ScreenEffects.Blur.IsOn = false;
        ScreenEffects.Grain.IsOn = true;
        objectsPreventingMovement.Clear();
        SetTargetPosition(Vector2.Zero);
        engineCamera.Lean = leansTo = Vector2.Zero;
    }

    /// <summary>Where something in the world lies on the interface, in its units.</summary>
    public static Vector2 ConvertWorldPointToPixelPointWithUIScaling(Vector2 worldPoint, float xPixelOffset = 0f, float yPixelOffset = 0f)
    {
        var pixel = Camera.Main!.ToPixel(worldPoint) * app.options.uiScale.DownscalePercentage;
        return new Vector2(MathF.Floor(pixel.X + xPixelOffset), MathF.Floor(pixel.Y + yPixelOffset));
    }

    /// <summary>
    /// The middle of something that wide, moved so far that both its ends are on the screen: on a couch, a hero may stand at the edge of the picture.
    /// </summary>
    public static float KeepBetweenSides(float middle, float width)
    {
        const float Margin = 12f; // units of the interface, as all here
        var seen = Canvas_ScreenBounds.Seen;
        float unit = app.options.uiScale.DownscalePercentage, half = MathF.Min(width * 0.5f + Margin, seen.Size.X * unit * 0.5f);
        return Math.Clamp(middle, seen.Min.X * unit + half, seen.Max.X * unit - half);
    }
}
