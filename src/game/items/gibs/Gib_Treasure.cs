/*
 * Assemble reads the profile and id once to decide what a piece is: its collider, its tag, the
 * faces of a coin, and the helpers for keys, tokens and hearts. Starting sets the pop going and
 * resuming does not, but both end in Awaken, which runs Frame at once. Frame then drives the pop,
 * the turning coin, the idle sparkle and the pulse, each on its own condition.
 * OnReturnToGibContainer undoes what Frame has changed on the sprite.
 */
namespace Cindervale;

/// <summary>
/// Coins, gems, hearts, keys and skull tokens. They pop out of whatever held them, bounce, ring, and glint where they lie until somebody takes them: by walking
/// over them, or, if they are tagged as keys, by asking for them.
/// </summary>
public sealed class Gib_Treasure : Gib
{
    public const string KeyTag = "Key";

    private const float Weight = 0.2f;
    /// <summary>
    /// Squared, so it means a speed of 0.00001 units per second.
    /// </summary>
    private const float AtRest = 1e-10f; // units per second, squared
    private const float PopDuration = 0.16f; // seconds
    private const float PopOvershoot = 1.3f;
    private const float FaceDuration = 0.07f; // of a turning coin
    private const float TurningSpeed = 0.6f; // units per second: slower ones lie flat

    private static readonly PhysicsMaterial metal = new(Friction: 0.45f, Bounce: 0.55f);

    private readonly Timer idleSparkleTimer = new();
    private readonly Timer pulseParticleTimer = new();
    private readonly Timer popTimer = new();
    /// <summary>
    /// Empty for everything but the gold coin of value 1, and then ShowFace leaves the picture
    /// alone.
    /// </summary>
    private Picture[] faces = [];
    private KeyCreatureCollider? keyCreatureCollider;

    public override float VelocityXMultiplier => 2f;
    public override float VelocityYMultiplier => 1.5f;

    protected override void Assemble()
    {
        var (frame, size) = (profile.Picture.Frame, profile.size / 100f);
        thisRigidbody = Object.Add(new Engine.Body { Mass = Weight, LocksRotation = true });
        thisCollider = Object.Add(new CircleCollider { Radius = frame.Height * 0.4f * size, Offset = frame.Centre * size, Material = metal });
        // The tag set here is what CanBeCollectedByCreature reads: tagged pieces need the action
        // pressed, others are taken by InstantAoe.
        if (profile.layer == Layer.Gib_TemporaryItem)
            Object.Tag = KeyTag;
        if (id == GibID.Treasure_GoldCoin_Value1)
            faces = [profile.Picture, Pictures.Get("item/coin_turned"), Pictures.Get("item/coin_edge"), Pictures.Get("item/coin_turned")];
        if (id.IsImportant())
        {
            Key.AddTo(this);
            keyCreatureCollider = KeyCreatureCollider.AddTo(this);
        }

        if (id == GibID.SkullToken)
            SkullToken.AddTo(this);
        // Needs thisRigidbody, so it comes after the body is made.
        if (id == GibID.SmallHeart)
            Object.Add(new HeartHopper { thisRigidbody = thisRigidbody });
    }

    public override bool CanBeCollectedByCreature(Creature creature, CreatureCollectionMethod method) =>
        method == (Object.Tag == KeyTag ? CreatureCollectionMethod.PressActionToInteract : CreatureCollectionMethod.InstantAoe);

    protected override void _OnGibStart()
    {
        popTimer.SetNewDuration(PopDuration);
        keyCreatureCollider?.OnThrown();
        Awaken();
    }

    public void OnThrown() => keyCreatureCollider?.OnThrown();

    protected override void _OnGibResume()
    {
        collisionTimer.Reset();
        Enabled = true;
        Awaken();
    }

    private void Awaken()
    {
        if (profile.idleParticles != null)
            idleSparkleTimer.SetNewDuration(RandomPause);
        // Without waiting for the next frame, so a piece that pops starts from nothing instead of
        // showing at full size first.
        Frame();
    }

    private float RandomPause =>
        game.seedFactory_generic.GetRandomFloat(profile.idleSparkleWaitDurationRange.From, profile.idleSparkleWaitDurationRange.To);

    protected override void OnReturnToGibContainer()
    {
        // A piece may be put away in the middle of its pop or turn; the next use must not begin
        // with a half-grown scale or a mirrored face.
        popTimer.Reset();
        spriteRenderer.Object.LocalScale = new Vector2(profile.size);
        ShowFace(0);
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        if (popTimer.HasDuration)
            Pop();
        // Only vertical speed counts, so a coin that slides along the floor lies flat. At
        // Clock.Time 0.5 a falling one shows face 3: 0.5 / 0.07 is cut to 7, and 7 % 4 = 3.
        if (faces.Length > 0)
            ShowFace(MathF.Abs(thisRigidbody!.Velocity.Y) > TurningSpeed ? (int)(Clock.Time / FaceDuration) % faces.Length : 0);
        if (profile.idleParticles != null && idleSparkleTimer.IsDone)
        {
            game.particles[profile.idleParticles].Emit(1, CenterPoint);
            idleSparkleTimer.SetNewDuration(RandomPause);
        }

        // Pulses come only from a piece at rest, and secondsBetweenPulses is counted from the last
        // one, not from when it came to lie.
        if (profile.pulseParticleSystem == null || !pulseParticleTimer.IsDone || thisRigidbody!.Velocity.LengthSquared() >= AtRest)
            return;
        game.particles[profile.pulseParticleSystem].Emit(profile.numberOfPulsesToEmit, CenterPoint);
        pulseParticleTimer.SetNewDuration(profile.secondsBetweenPulses);
    }

    /// <summary>It springs out of nothing to a little more than its size.</summary>
    private void Pop()
    {
        float part = popTimer.PercentageDone;
        // Rises to 1.3 times its size in the first 0.6 of the time, then sinks back to 1: part 0.3
        // gives 0.65, part 0.8 gives 1.15.
        float grown = part < 0.6f ? PopOvershoot * part / 0.6f : PopOvershoot + (1f - PopOvershoot) * (part - 0.6f) / 0.4f;
        spriteRenderer.Object.LocalScale = new Vector2(profile.size * grown);
        // Frame calls Pop for as long as the timer has a duration, so the reset ends it, after the
        // last scale is written.
        if (popTimer.IsDone)
            popTimer.Reset();
    }

    private void ShowFace(int index)
    {
        if (faces.Length == 0)
            return;
        if (spriteRenderer.Picture != faces[index])
            spriteRenderer.Picture = faces[index];
        spriteRenderer.FlipX = index == 3;
    }

    public override void OnTouchBegan(in Contact contact)
    {
        BeHeardLanding();
        // Point0 is read only if the contact has a point.
        if (profile.emitDustCloudsOnGroundCollision && contact.PointCount > 0 && game.CanPlayMinorSoundEffects)
            game.EmitDustClouds(contact.Point0, body: null);
    }
}
