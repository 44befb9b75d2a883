namespace Cindervale;

/// <summary>Turns to its target by itself, and slowly back when there is none.</summary>
public sealed partial class Bow : RangedWeapon
{
    private const int LaunchParticles = 8;

    public BowRotator bowRotator = null!;
    public BowString bowString = null!;

    /// <summary>Until the late steps.</summary>
    [Own] public bool aimedAtEnemyThisFrame;

    protected override SceneObject? SpawnPoint => CreatureBody?.bowSpawnPoint;
    public override bool UsesAutoAim => true;
    public override SceneObject Grip => bowString.Object;
    public override bool IsBusySwinging => bowRotator.IsBusy;
    public override bool SwingingIsLongAndIntense => false;
    public override bool CanHopAndAttack => CanHopAndAttack_WithCooldown();

    /// <summary>From -1 right down to 1 right up.</summary>
    public float Steepness => MathF.Sin(containerToRotateForAutoAim.LocalAngle * MathF.PI / 180f);

    protected override void OnAimedAtCreature() => aimedAtEnemyThisFrame = true;

    protected override bool Launch(SeedFactory chance)
    {
        if (Projectile.CreateProjectile(this, ProjectileTemplate, chance) is not { } arrow)
            return false;
        arrow.EmitLaunchParticles(LaunchParticles);
        ShowRelease(arrow.Velocity);
        bowString.LetGo();
        if (ShouldLaunchExtraProjectilesRightNow)
        {
            LaunchBeside(arrow, MultishotAngle, chance);
            LaunchBeside(arrow, -MultishotAngle, chance);
        }

        return true;
    }

    public override void EnableAppropriateElementContainer()
    {
        base.EnableAppropriateElementContainer();
        look.Picture = Pictures.Recolour(look.Picture!, BowString.taken);
        if (ProjectileTemplate is { } arrow)
            secondaryFakeProjectileToScale!.Object.Get<Sprite>()!.Picture = Pictures.Get(arrow.picture);
    }

    public override void OnCreatureFellOver()
    {
        ResetRotationImmediately();
        bowRotator.CancelWaitingToMoveBeforeRotating();
    }

    public override void ResetRotation()
    {
        if (Object.ActiveInTree)
            bowRotator.BeginRotatingToNeutral();
        else
            ResetRotationImmediately();
    }

    private void ResetRotationImmediately() => containerToRotateForAutoAim.LocalAngle = 0f;

    public override void Late()
    {
        base.Late();
        aimedAtEnemyThisFrame = false;
    }

    public override void OnDisabled() => ResetRotationImmediately();
}

/// <summary>Turns a bow back to where it rests. Whoever has just lost his target keeps aiming until he walks on.</summary>
public sealed class BowRotator : CinderBehaviour
{
    private const float Standing = 1e-10f;

    public Bow bow = null!;
    [Own] public bool waitingToMoveBeforeRotating;
    [Own] public Vector2 creatureBodyPositionLastFrame;

    public BowRotator() => Enabled = false;

    public bool IsBusy => Enabled;

    public void CancelWaitingToMoveBeforeRotating() => waitingToMoveBeforeRotating = false;

    public void BeginRotatingToNeutral()
    {
        if (Enabled)
            return;
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || bow.CreatureBody is not { } body)
            return;
        if (bow.aimedAtEnemyThisFrame)
        {
            waitingToMoveBeforeRotating = true;
            creatureBodyPositionLastFrame = body.Object.Position;
            return;
        }

        if (!bow.CreatureCanUseItem || bow.creature!.IsIncapacitated)
        {
            waitingToMoveBeforeRotating = false;
            return;
        }

        if (waitingToMoveBeforeRotating && Vector2.DistanceSquared(body.Object.Position, creatureBodyPositionLastFrame) < Standing)
            return;
        waitingToMoveBeforeRotating = false;
        Object.LocalAngle = Turn.Towards(Object.LocalAngle, 0f, RangedWeapon.MaxDegreesPerSecond_Returning * Clock.FrameDelta);
        if (MathF.Abs(Object.LocalAngle) < 0.1f)
            Enabled = false;
    }
}

/// <summary>The hand on the string. It is drawn while there is somebody to shoot at, further for a heavy shot; a foe draws it as soon as he threatens.</summary>
public sealed class BowString : CinderBehaviour
{
    private const float DrawingDuration = 0.2f; // seconds
    private const float RelaxingDuration = 0.12f;
    private const float Drawn = 0.21f; // units

    // As the arrow leaves, for a light shot.
    private const float SwingingDuration = 0.2f; // seconds
    private const float WayOfSwings = 0.15f; // units, to and fro
    private const float HalfSwings = 6f;
    private const float HandFliesBack = 0.34f; // units
    private const float KicksBack = 0.13f; // units, the bow itself
    private const float KicksUp = 11f; // degrees
    private const float KickLasts = 0.6f; // of the swinging
    private const float HeldOut = 0.6f; // units, at whoever is right above or below: the bow is free of its owner, and his arms point there

    // In the hands of a hero, as long as he aims or shoots: clear of his body and large, so that a still picture shows a drawn bow.
    private const float RaisedOut = 0.24f; // units
    private const float RaisedLarger = 0.35f, SwingsLarger = 0.8f; // the second one in the hands of the great, who have wound up with a bow of that size
    private const float RaisingDuration = 0.1f;
    private const float ThickString = 0.9f, LightOfArrow = 0.75f; // when it is fully drawn

    /// <summary>Pictures of bows have a string, which is taken out of them in the hand.</summary>
    public static readonly Recolouring taken = new(
        "without string", ("1a0f23", "1a0f2300"), ("fff6e3", "fff6e300"), ("ffd9fe", "ffd9fe00"), ("ffd27b", "ffd27b00"), ("fffdf1", "fffdf100"), ("e6ff9b", "e6ff9b00"));

    private const float AngleInSheaf = 11f; // degrees

    private static readonly Vector2 tip = new(-0.28f, 0.58f);
    private static readonly Vector2 nock = new(-0.4f, 0f); // of an arrow

    public Bow bow = null!;

    /// <summary>From both ends of the bow to the hand.</summary>
    public SceneObject upper = null!, lower = null!;

    public SceneObject arrow = null!;

    private Sprite LookOfArrow => field ??= arrow.Get<Sprite>()!;
    private Sprite[]? sheaf; // besides that one, in the hands of the great

    private readonly Timer swinging = new();
    private float drawn; // 0 to 1
    private float raised; // likewise

    /// <summary>Units that the hand has drawn it back.</summary>
    public float Back { get; private set; }

    /// <summary>It has just sent off an arrow.</summary>
    public bool Swings => swinging.IsRunning;

    public void LetGo()
    {
        drawn = 0f;
        if (bow.IsOfGreatOne)
            raised = 1f;
        swinging.SetNewDuration(SwingingDuration);
    }

    /// <summary>Its arrows spread from the hand, so that one counts them.</summary>
    private void ShowSheaf(bool isThere)
    {
        if (!isThere && sheaf == null)
            return;
        sheaf ??= [AddArrow(AngleInSheaf), AddArrow(-AngleInSheaf), AddArrow(2f * AngleInSheaf), AddArrow(-2f * AngleInSheaf)];
        foreach (var one in sheaf)
        {
            one.Enabled = isThere;
            (one.Picture, one.Flash) = (LookOfArrow.Picture, CreatureTellProfile.Red.eyeColor.WithAlpha(LightOfArrow));
        }

        Sprite AddArrow(float angle)
        {
            var one = arrow.AddChild("OfSheaf");
            one.SetLocalPlacement(nock - Turn.Direction(angle) * nock.X, angle, Vector2.One);
            return one.Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = 1 });
        }
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || bow.CreatureBody is not { } body)
            return;
        bool isDrawn = bow.IsOfFoe ? body.tell is { IsBurning: true } : bow.aimedAtEnemyThisFrame;
        drawn = Math.Clamp(drawn + (isDrawn ? Clock.FrameDelta / DrawingDuration : -Clock.FrameDelta / RelaxingDuration), 0f, 1f);
        Back = Drawn * bow.WeightOfNextBlow * drawn * (2f - drawn);
        float swung = swinging.PercentageDone, swing = 0f, kick = 0f;
        if (swinging.IsRunning)
        {
            float strength = MathF.Sqrt(bow.row.blows[bow.BlowInRow].weight);
            swing = WayOfSwings * strength * (1f - swung) * MathF.Cos(swung * HalfSwings * MathF.PI);
            kick = strength * MathF.Max(0f, 1f - swung * swung / (KickLasts * KickLasts));
        }

        var middle = new Vector2(tip.X - Back + swing, 0f);
        bool isRaised = (bow.IsOfGreatOne ? Swings : !bow.IsOfFoe && (isDrawn || Swings)) && !bow.creature!.ShieldIsRaised;
        raised = Math.Clamp(raised + (isRaised ? Clock.FrameDelta : -Clock.FrameDelta) / RaisingDuration, 0f, 1f);
        float steepness = MathF.Abs(bow.Steepness), size = 1f + (bow.IsOfGreatOne ? SwingsLarger : RaisedLarger) * raised;
        float heldOut = HeldOut * steepness + RaisedOut * raised * (1f + steepness); // or it would hide his face
        Object.LocalPosition = new Vector2((tip.X - Back) * size - HandFliesBack * kick + heldOut, 0f);
        arrow.LocalPosition = new Vector2(-Back, 0f);
        LookOfArrow.Flash = Color.White.WithAlpha(LightOfArrow * drawn * raised);
        ShowSheaf(bow.HoldsSheaf);
        bow.wrist.Parent!.SetLocalPlacement(new Vector2(heldOut - KicksBack * kick, 0f), KicksUp * kick, new Vector2(size));
        Span(upper, tip);
        Span(lower, tip with { Y = -tip.Y });

        void Span(SceneObject half, Vector2 from)
        {
            var way = middle - from;
            half.SetLocalPlacement(from, Turn.AngleOf(way), new Vector2(way.Length(), 1f + ThickString * drawn * raised));
        }
    }
}

/// <summary>Lifts a bow that is drawn upwards, and lowers one that is drawn downwards, so that it keeps clear of the body.</summary>
public sealed class BowPositioner : CinderBehaviour
{
    public Bow bow = null!;

    public void ApplyYPosition()
    {
        float angle = bow.containerToRotateForAutoAim.LocalAngle;
        if (angle < 0f)
            angle += 360f;
        float height = angle is >= 355f or <= 5f ? 0f : 0.25f - 0.35f * Math.Clamp((angle - 90f) / 180f, 0f, 1f);
        Object.LocalPosition = new Vector2(0f, height);
    }

    public override void Frame()
    {
        if (Clock.Scale > 0f && !bow.aimedAtEnemyThisFrame)
            ApplyYPosition();
    }
}
