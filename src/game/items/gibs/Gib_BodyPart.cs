/*
 * Carries a torn-off part from the burst until it lies still and dull. Starting it sets the one
 * timer that paces flash, bleeding, the step behind the living and the end; Frame goes through
 * these stages and at last disables itself, while touches bring thuds and puddles. A piece resumed
 * from its record begins at the end state, and one that goes back to its container is reset for
 * its next use. The bloat's scrap also wakes a module at the start and puts it to sleep on return.
 */
namespace Cindervale;

/// <summary>
/// What is left of a creature: it bleeds, leaves puddles where it bumps, and comes to rest behind those who still fight. There it loses its light, so that only
/// the living shine, and then costs nothing.
/// </summary>
public class Gib_BodyPart : Gib
{
    protected override bool MayFade => true;
    private const float ActiveFor = 6f; // seconds
    private const float BleedsFor = 1.4f;
    private const float WhiteFor = 5f / 60f; // the last blow is the heaviest: so long the whole figure is seen once more where it stood
    private const float HasteAfterwards = 32f; // of the way to where the piece is by then, in a second
    private const float BetweenPuddles = 0.2f;
    private const float Resting = 0.1f; // units per second
    private const float Thudding = 2.5f;
    private const float LightAtRest = 0.42f;
    private const float LosesLightFor = 0.33f; // seconds
    private const float GoesBehindAfter = 0.6f; // seconds: nobody fights behind what still rolls around
    private const float Weight = 0.2f;
    private const float BoneShare = 0.72f; // of the drawing: limbs may sink into each other and into the ash a little

    private static readonly PhysicsMaterial flesh = new(Friction: 0.7f, Bounce: 0.42f);

    /// <summary>Off for what was never alive.</summary>
    public bool bleeds = true;

    private readonly Timer disableTimer = new();
    private ParticleSystem blood = null!;
    private BoxCollider shape = null!;
    private float light = 1f;
    private Vector2 stoodAt;
    private float stoodAngle;

    public override bool SortingLayerCanChange => true;
    public override bool CanRotate => true;
    public override bool CanFlipSideToSide => true;
    public override bool VelocityInheritsFromParent => true;

    /// <summary>
    /// The box is fitted before the blood is made, because the blood sits at the box's offset.
    /// </summary>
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
        // Comes before the comparison, which must see the picture that would really be shown.
        if (profile.isHead)
            picture = CreatureFigure.Lifeless(picture);
        if (spriteRenderer.Picture == picture && spriteRenderer.Object.LocalScale.Y == size)
            return;
        base.ShowPicture(picture, size, isMirrored);
        // Without a box there is nothing to fit yet; Assemble does it later.
        if (shape != null)
            FitShape();
    }

    /// <summary>
    /// A hundred units of the drawing make one in the room: a frame 50 wide at scale 1 gives a box
    /// 50 / 100 * 0.72 = 0.36 wide. The offset changes sides with a flipped picture.
    /// </summary>
    private void FitShape()
    {
        var frame = spriteRenderer.Picture!.Frame;
        float size = spriteRenderer.Object.LocalScale.Y / 100f;
        shape.Size = frame.Size * size * BoneShare;
        shape.Offset = frame.Centre * size * new Vector2(spriteRenderer.FlipX ? -1f : 1f, 1f);
    }

    public override void OnValuesAreBeingAppliedFromGibStruct(GibStruct record)
    {
        if (record.IsEliteHead)
            ShowPicture(spriteRenderer.Picture!, profile.size * Creature.EliteHeadScale, profile.isMirrored);
    }

    /// <summary>
    /// Needs the piece already placed: where it is now is where the white figure will be held.
    /// </summary>
    protected override void _OnGibStart()
    {
        disableTimer.SetNewDuration(ActiveFor);
        spriteRenderer.SortingLayer = SortingLayers.GibsFront;
        spriteRenderer.Flash = Color.White;
        (stoodAt, stoodAngle) = (Object.Position, Object.Angle);
        if (bleeds)
            blood.Play();
    }

    protected override void _OnGibResume()
    {
        Shine(LightAtRest);
        Enabled = false;
    }

    /// <summary>
    /// Undoes whatever one use may have changed, the larger elite head and a victim's own picture
    /// included; the next borrower gets this same object.
    /// </summary>
    protected override void OnReturnToGibContainer()
    {
        blood.Stop();
        blood.Clear();
        spriteRenderer.Flash = default;
        spriteRenderer.Object.LocalPosition = default;
        spriteRenderer.Object.LocalAngle = 0f;
        bleeds = true;
        Shine(1f);
        ShowPicture(profile.Picture, profile.size, profile.isMirrored);
    }

    public override void Frame()
    {
        FallApart(spriteRenderer.Object);
        if (disableTimer.SecondsElapsed > BleedsFor)
            blood.Stop();
        bool isDone = disableTimer.IsDone;
        if (isDone || disableTimer.SecondsElapsed > GoesBehindAfter)
            spriteRenderer.SortingLayer = SortingLayers.Remains;
        // Light falls by 0.58 / 0.33, about 1.76 a second, so it is dull some 0.93 seconds after
        // the start. Only a piece that is done and has finished dimming is disabled.
        if (spriteRenderer.SortingLayer == SortingLayers.Remains && light > LightAtRest)
            Shine(MathF.Max(LightAtRest, light - (1f - LightAtRest) / LosesLightFor * Clock.Delta));
        else if (isDone)
            Enabled = false;
    }

    /// <summary>
    /// The body flies at once, but its picture is held at the old place for 5/60 of a second. Then
    /// the gap closes by a share that depends on time, not on frames: at 60 a second about 59% of
    /// it is left after each.
    /// </summary>
    private void FallApart(SceneObject look)
    {
        if (disableTimer.SecondsElapsed < WhiteFor)
        {
            (look.Position, look.Angle) = (stoodAt, stoodAngle);
            return;
        }

        spriteRenderer.Flash = default;
        float left = MathF.Exp(-HasteAfterwards * Clock.Delta);
        look.LocalPosition *= left;
        look.LocalAngle *= left;
    }

    private void Shine(float newLight)
    {
        light = newLight;
        spriteRenderer.Tint = new Color(light, light, light, spriteRenderer.Tint.A);
    }

    /// <summary>
    /// Judged on each axis alone: (0.08, 0.08) counts as resting, though its length is 0.11.
    /// </summary>
    private bool IsMoving => thisRigidbody!.Velocity is var velocity && (MathF.Abs(velocity.X) >= Resting || MathF.Abs(velocity.Y) >= Resting);

    public override void OnTouchBegan(in Contact contact)
    {
        if (thisRigidbody!.Velocity.LengthSquared() > Thudding * Thudding)
            BeHeardLanding();
        // The first touch may leave a puddle too.
        OnTouchLasts(contact);
    }

    public override void OnTouchLasts(in Contact contact)
    {
        // collisionTimer keeps puddles at least 0.2 seconds apart, however many contacts last.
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
        // The base goes first: offset and radius are taken from the box it makes.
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
