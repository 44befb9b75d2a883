namespace Cindervale;

/// <summary>
/// What is left of a creature: it bleeds, leaves puddles where it bumps, and keeps its colours and its light until it hits floor or wall. There it is dull and flat. It comes to rest behind
/// those who still fight, and then costs nothing.
/// </summary>
public partial class Gib_BodyPart : Gib
{
    /// <summary>Of whatever is dead; the living have 1.</summary>
    public const float LightAtRest = 0.6f;

    protected override bool MayFade => true;
    private const float ActiveFor = 6f; // seconds
    private const float BleedsFor = 1.4f;
    private const float StandsOnFor = 4f / 60f; // seconds; the last blow is the heaviest: so long the whole figure is seen once more, as one light shape, and then in its own colours
    private const float ShareAsShape = 0.5f; // of a longer stop
    private const float HalfAFigure = 0.5f; // units
    private const float HasteAfterwards = 32f; // of the way to where the piece is by then, in a second
    private const float BetweenPuddles = 0.2f;
    private const float Resting = 0.1f; // units per second
    private const float Thudding = 2.5f;
    private const float ShinesAtLeastFor = 0.25f, ShinesAtMostFor = 1.2f; // seconds: one sees it burst, and where it hits something
    private const float LosesLightFor = 0.3f; // seconds
    private const float FlatAtRest = 0.5f; // so much of its colours and lines is gone by then: whoever waits has none, and whoever fights all of them
    private const float PartOfWall = 0.6f; // of its colour: it sinks into what lies behind it
    private const float Weight = 0.2f;
    private const float BoneShare = 0.72f; // of the drawing: limbs may sink into each other and into the ash a little

    private static readonly Color lightShape = Color.Hex("#ffecd0"), shade = Color.Hex("#1a0f2360");
    private static readonly PhysicsMaterial flesh = new(Friction: 0.7f, Bounce: 0.42f), heavyFlesh = new(Friction: 0.9f, Bounce: 0.05f);

    /// <summary>Off for what was never alive.</summary>
    public bool bleeds = true;

    /// <summary>Then one still sees who it was.</summary>
    public bool isOfHero;

    private readonly Timer disableTimer = new();
    private ParticleSystem blood = null!;
    private BoxCollider shape = null!;
    private float light = 1f;
    private float flatness; // 0 to 1
    private float landedAt = float.PositiveInfinity; // seconds since it came loose
    private float standsFor = StandsOnFor, lateBy; // seconds
    private bool fellInWayOut; // the dark hides nobody while he falls
    private Vector2 stoodAt;
    private float stoodAngle;

    public override bool SortingLayerCanChange => true;
    public override bool CanRotate => true;
    public override bool CanFlipSideToSide => true;
    public override bool VelocityInheritsFromParent => true;

    protected override void Assemble()
    {
        thisRigidbody = Object.Add(new Engine.Body { Mass = Weight, SpinDrag = 0.8f });
        thisCollider = shape = Object.Add(new BoxCollider { Material = flesh });
        FitShape();
        blood = new SceneObject("blood", Object) { LocalPosition = shape.Offset }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get("bloodParticleSystems"), PlaysAtOnce = false, SortingLayer = SortingLayers.GibsBehind });
    }

    public override void ShowPicture(Picture picture, float size, bool isMirrored = false)
    {
        if (profile.isHead)
            picture = CreatureFigure.Lifeless(picture);
        if (spriteRenderer.Picture == picture && spriteRenderer.Object.LocalScale.Y == size)
            return;
        base.ShowPicture(picture, size, isMirrored);
        if (shape != null)
            FitShape();
    }

    private void FitShape()
    {
        var frame = spriteRenderer.Picture!.Frame;
        float size = spriteRenderer.Object.LocalScale.Y / 100f;
        float hard = MathF.Min(size, profile.size * (profile.isHead ? Creature.EliteHeadScale : 1f) / 100f); // of a giant, no more: his would hang between the walls of a shaft
        shape.Size = frame.Size * hard * BoneShare;
        shape.Offset = frame.Centre * size * new Vector2(spriteRenderer.FlipX ? -1f : 1f, 1f);
    }

    public override void OnValuesAreBeingAppliedFromGibStruct(GibStruct record)
    {
        if (record.IsEliteHead)
            ShowPicture(spriteRenderer.Picture!, profile.size * Creature.EliteHeadScale, profile.isMirrored);
    }

    protected override void _OnGibStart()
    {
        disableTimer.SetNewDuration(ActiveFor);
        spriteRenderer.SortingLayer = SortingLayers.Struck; // before the star of the blow that one sees around it, and behind whatever hurts heroes
        spriteRenderer.Flash = lightShape;
        (stoodAt, stoodAngle) = (Object.Position, Object.Angle);
        if (bleeds)
            blood.Play();
    }

    /// <summary>What bursts long after its last blow shows no other: nobody takes it for somebody who was struck now.</summary>
    public void FlyAtOnce()
    {
        standsFor = 0f;
        spriteRenderer.Flash = default;
        spriteRenderer.SortingLayer = SortingLayers.GibsBehind;
    }

    /// <summary>The whole figure stands there for longer, and then bursts apart slowly.</summary>
    /// <param name="triumph">Of whoever slew him.</param>
    /// <param name="centre">Of the figure.</param>
    /// <param name="stop">Seconds for which the blow holds anybody else, too: one sees whether it was a cut or a thud.</param>
    /// <param name="isInLight">Lightning is white behind him: so he is dark from the first picture on.</param>
    /// <param name="fliesOff">Null if it bursts where it stands.</param>
    internal void TakeTime(Triumph triumph, Vector2 centre, float stop, bool isInLight, LastFlight? fliesOff)
    {
        if (isInLight)
            spriteRenderer.Flash = shade;
        fellInWayOut = game.dungeonRoom.LeadsOut(centre);
        if (fellInWayOut)
            spriteRenderer.SortingLayer = SortingLayers.FoesInDarkness;
        if (triumph.slowFor <= 0f)
        {
            standsFor = MathF.Max(fliesOff == null ? StandsOnFor : triumph.stop, stop);
            if (fliesOff != null)
                BeHurled(fliesOff);
            return;
        }

        float aside = Math.Clamp((thisCollider.Bounds.Centre.X - centre.X) / HalfAFigure, -1f, 1f);
        thisRigidbody!.Velocity += new Vector2(aside, 1f) * triumph.force;
        (standsFor, lateBy) = (triumph.stop, triumph.stop);
        if (fliesOff == null)
            SlowFlight.Begin(this, triumph);
        else
            BeHurled(fliesOff);
        takesTime = fliesOff == null ? null : triumph;
    }

    protected override void _OnGibResume()
    {
        Shine(LightAtRest);
        flatness = 1f;
        spriteRenderer.Flash = Ash;
        Enabled = false;
    }

    protected override void OnReturnToGibContainer()
    {
        blood.Stop();
        blood.Clear();
        ForgetFall();
        EndFlight();
        takesTime = null;
        foreach (var thing in spriteRenderer.Object.Children)
            thing.Destroy();
        (shape.Material, timesGrown, timesSwollen) = (flesh, 1f, 1f);
        (standsFor, lateBy) = (StandsOnFor, 0f);
        spriteRenderer.Flash = default;
        spriteRenderer.Object.LocalPosition = default;
        spriteRenderer.Object.LocalAngle = 0f;
        (bleeds, isOfHero, fellInWayOut, flatness, landedAt) = (true, false, false, 0f, float.PositiveInfinity);
        Shine(1f);
        ShowPicture(profile.Picture, profile.size, profile.isMirrored);
    }

    public override void Frame()
    {
        bool isDone = disableTimer.IsDone;
        float dullFor = Age - Math.Clamp(landedAt, ShinesAtLeastFor, ShinesAtMostFor);
        flatness = isDone ? 1f : Math.Clamp(dullFor / LosesLightFor, 0f, 1f);
        FallApart(spriteRenderer.Object);
        if (disableTimer.SecondsElapsed > BleedsFor)
            blood.Stop();
        if (flatness == 1f)
            spriteRenderer.SortingLayer = SortingLayers.Remains;
        if (dullFor > 0f && light > LightAtRest)
            Shine(MathF.Max(LightAtRest, light - (1f - LightAtRest) / LosesLightFor * Clock.Delta));
        else if (isDone)
            Enabled = false;
    }

    private float Age => disableTimer.SecondsElapsed - lateBy;

    private void FallApart(SceneObject look)
    {
        float struckFor = fall == null ? standsFor : standsFor - GreatFall.Lasts;
        if (fall == null)
            ShowShape(struckFor);
        else // one sees the blow in him; then he is white, and then white hot, until he lies there
            spriteRenderer.Flash = game.greatEnd.IsFlat ? lightShape : default;
        if (disableTimer.SecondsElapsed < standsFor)
        {
            if (fall != null && disableTimer.SecondsElapsed >= struckFor)
                GoDown(look, fall, disableTimer.SecondsElapsed - struckFor);
            else
                (look.Position, look.Angle) = flight?.PlaceOf(0f, stoodAt, stoodAngle) ?? (stoodAt, stoodAngle);
            return;
        }

        if (flight != null && FliesOn(look, flight))
            return;
        if (fall != null)
            Land(look, fall);

        float left = MathF.Exp(-HasteAfterwards * Clock.Delta);
        look.LocalPosition *= left;
        look.LocalAngle *= left;
        Shrink(look);
    }

    private void ShowShape(float struckFor)
    {
        if (game.fightEnd.IsFlat && disableTimer.SecondsElapsed < standsFor) // who fell before is ink
        {
            spriteRenderer.Flash = lightShape;
        }
        else if (disableTimer.SecondsElapsed >= MathF.Max(StandsOnFor, struckFor * ShareAsShape))
        {
            spriteRenderer.Flash = Ash;
            if (disableTimer.SecondsElapsed >= standsFor && flight == null && (spriteRenderer.SortingLayer == SortingLayers.Struck || spriteRenderer.SortingLayer == SortingLayers.FoesInDarkness))
                spriteRenderer.SortingLayer = SortingLayers.GibsBehind;
        }
    }

    private void Shine(float newLight)
    {
        light = newLight;
        spriteRenderer.Tint = new Color(light, light, light, spriteRenderer.Tint.A);
    }

    private Color Ash => flatness == 0f || isOfHero ? default
        : Color.Blend(shade, game.dungeonRoom.ColourBehind, PartOfWall).WithAlpha(FlatAtRest * flatness);

    private bool IsMoving => thisRigidbody!.Velocity is var velocity && (MathF.Abs(velocity.X) >= Resting || MathF.Abs(velocity.Y) >= Resting);

    /// <param name="way">From its middle to what it touches.</param>
    private static bool IsOnFloor(Vector2 way) => -way.Y > MathF.Abs(way.X);

    public override void OnTouchBegan(in Contact contact)
    {
        if (contact.PointCount > 0 && IsOnFloor(contact.Point0 - thisCollider.Bounds.Centre))
            landedAt = MathF.Min(landedAt, MathF.Max(0f, Age));
        if (thisRigidbody!.Velocity.LengthSquared() > Thudding * Thudding)
            BeHeardLanding();
        OnTouchLasts(contact);
    }

    public override void OnTouchLasts(in Contact contact)
    {
        if (!bleeds || !collisionTimer.IsDone || disableTimer.IsDone || contact.PointCount == 0 || !IsMoving)
            return;
        game.CreateBloodPuddle(contact.Point0);
        collisionTimer.SetNewDuration(BetweenPuddles);
    }
}

/// <summary>A scrap of a bloat: whoever it hits on its way sees stars.</summary>
public sealed class Gib_BodyPart_Bloat : Gib_BodyPart
{
    private BloatGibModule bloatGibModule = null!;

    protected override void Assemble()
    {
        base.Assemble();
        bloatGibModule = new SceneObject("stars", Object, active: false) { LocalPosition = ((BoxCollider)thisCollider).Offset }
            .Add(new BloatGibModule { parentGib = this, radius = ((BoxCollider)thisCollider).Size.Y * 0.5f });
    }

    protected override void _OnGibStart()
    {
        base._OnGibStart();
        bloatGibModule.Begin();
    }

    protected override void OnReturnToGibContainer()
    {
        base.OnReturnToGibContainer();
        bloatGibModule.Object.Active = false;
    }
}
