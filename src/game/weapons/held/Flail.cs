namespace Cindervale;

/// <summary>
/// A ball on a chain that circles its owner and strikes whomever it passes. While attack is held, the chain runs out and stays out; once let go, it finishes
/// its turn and comes back. It moves by itself as long as the chain is out: that is what it is enabled for.
/// </summary>
public sealed class Flail : MeleeWeapon
{
    public const int ChainLinks = 10;

    private const float RotationRate = 0.85f; // seconds for a turn
    private const float CreatureHitDelay = 0.2f; // seconds
    private const float AngleOfStick = -18f; // degrees
    private const float BallTurnsAgainst = 0.6f; // of the turn of the chain: it rolls

    // What is left of a foe's.
    private const float ScatterAside = 3f; // units a second, either way
    private const float ScatterSpin = 720f; // degrees a second, either way

    /// <summary>It turns, and the chain runs from it to the ball.</summary>
    public SceneObject rotator = null!;

    public SceneObject ball = null!;
    public CircleCollider ballCollider = null!;
    public Trail fancyTrail = null!;

    /// <summary>Behind the ball of a foe, as long as it circles.</summary>
    public Sprite[] flames = [];

    public SceneObject[] chains = [];

    private readonly HitCooldowns cooldowns = new();
    private Vector2 ballPositionLastFrame; // (0, 0) if it has just begun
    private int frameBecameActive;
    private bool ballIsBelowStick;
    private bool extendedThisFrame;
    private bool network_retractIfNeeded;

    private WeaponStruct_Flail? FlailStruct => itemStruct as WeaponStruct_Flail;

    public override bool IsFlail => true;
    public override SceneObject Grip => Object;
    public override bool IsBusySwinging => FlailStruct is { chainLength: > 0f };
    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;

    /// <summary>From where it is carried: a foe who winds up is only seen to lift it.</summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        creature.Exists() && Vector2.Distance(wrist.Parent!.ToWorld(rotator.LocalPosition), lastKnownTargetPosition) <= WeaponStruct_Flail.MaxChainLength;

    #region In the hand and out of it

    protected internal override void OnAwake() { }

    public override void ResetToDefaultState()
    {
        PutAway();
        if (CreatureBody is { } body)
            Object.Position = body.flailPoint.Position;
        Object.LocalAngle = AngleOfStick;
        ball.LocalPosition = Vector2.Zero;
        ball.LocalAngle = 0f;
        Begin();
    }

    protected override void __OnBecameEquipped() => Begin();
    protected override void __OnBecameUnequipped() => PutAway();

    private void Begin()
    {
        network_retractIfNeeded = extendedThisFrame = false;
        HideTrails();
        ClearTrails();
        FlailStruct?.chainLength = 0f;
        frameBecameActive = Clock.FrameNumber;
        Enabled = true; // for one step: it brings everything to its place
    }

    private void PutAway()
    {
        network_retractIfNeeded = extendedThisFrame = false;
        if (FlailStruct is { } record)
            (record.state, record.chainLength) = (FlailState.Null, 0f);
        ShowChain(0f);
        HideTrails();
    }

    /// <summary>It was out of sight for a while: nobody is struck on the way from there to here.</summary>
    public override void OnEnabled() => ballPositionLastFrame = default;

    private void HideTrails()
    {
        trail.Hide();
        fancyTrail.Hide();
        foreach (var flame in flames)
            flame.Enabled = false;
    }

    private void ClearTrails()
    {
        trail.Clear();
        fancyTrail.Clear();
    }

    #endregion
    #region What its owner wants

    /// <summary>
    /// A press is no attack of its own; but other machines have to know that it is held. Whoever attacks while he holds the key presses anew in each frame:
    /// they hear of it when the chain begins to run out.
    /// </summary>
    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState) =>
        (attacked, sendNetworkActionState) = (false, FlailStruct is { state: not FlailState.Extending });

    public override void OnAttackIsHeld()
    {
        extendedThisFrame = true;
        if (FlailStruct is not { } record || record.state == FlailState.Extending)
            return;
        if (record.state == FlailState.Null && creature is { BelongsToAPlayer: true, body: { } body })
            body.motion.Play("hurls"); // the ball takes its time, but the key is answered
        record.state = FlailState.Extending;
        if (Enabled)
            return;
        frameBecameActive = Clock.FrameNumber;
        Enabled = true;
    }

    #endregion

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !game.dungeonRoomTransitioner.CreaturesCanMove || FlailStruct is not { } record)
        {
            ballPositionLastFrame = ball.Position;
            return;
        }

        Revolve(record);
        if (record.state == FlailState.Extending)
        {
            if (!trail.IsShown)
                ShowTrails();
            record.ExtendChainLength(Clock.FrameDelta);
        }
        else
        {
            record.DecreaseChainLength(Clock.FrameDelta);
        }

        ShowChain(record.chainLength);
        if (CreatureBody is { flipper.IsFlipping: true })
            ClearTrails(); // the ball comes to the other side with its owner, and not on its way around him
        float height = ball.Position.Y - rotator.Position.Y;
        if (ballIsBelowStick && height > 0f)
            row.attackSound?.PlaySoundEffect();
        if (height != 0f)
            ballIsBelowStick = height < 0f;

        if (Clock.FrameNumber > frameBecameActive + 1 && ballPositionLastFrame.LengthSquared() >= 1e-10f
            && game.dungeonRoomTransitioner.CreaturesCanReceiveDamage)
        {
            Sweep();
        }

        ballPositionLastFrame = ball.Position;
        if (record.chainLength > 0f)
            return;
        ball.LocalAngle = 0f;
        HideTrails();
        Enabled = false;
    }

    /// <summary>At the end of a turn it decides whether it comes back: whoever still holds it says otherwise in the next frame.</summary>
    private void Revolve(WeaponStruct_Flail record)
    {
        float done = record.timer.PercentageDone;
        rotator.LocalAngle = -360f * done - (CreatureBody?.spinner.Object.LocalAngle ?? 0f); // a somersault whirls it no faster
        ball.LocalAngle = 360f * BallTurnsAgainst * done;
        if (!record.timer.IsDone)
            return;
        if (record.IsFullyExtended)
        {
            network_retractIfNeeded |= !extendedThisFrame && record.state != FlailState.Retracting && creature is { IsControlledByDevice: true };
            record.state = FlailState.Retracting;
        }

        record.timer.SetNewDuration(RotationRate);
    }

    public override void Late()
    {
        extendedThisFrame = false;
        if (!network_retractIfNeeded)
            return;
        network_retractIfNeeded = false;
        if (FlailStruct is { state: FlailState.Retracting } && creature is { } owner)
            Others.Hear(Network.message_setCreatureAttackState, new(owner.NetID, InputActionState.Up, 0));
    }

    private void ShowTrails()
    {
        bool isOfFoe = creature?.creatureStruct is { factionID: FactionID.Dark };
        var color = isOfFoe ? CreatureTellProfile.Red.glowColor : ElementID.LightColor;
        foreach (var flame in flames)
            flame.Enabled = isOfFoe;
        foreach (var ribbon in (ReadOnlySpan<Trail>)[trail, fancyTrail])
        {
            ribbon.Color = color.WithAlpha(ribbon.Color.A);
            ribbon.EndColor = color.WithAlpha(0f);
            ribbon.Clear();
            ribbon.Show();
        }
    }

    /// <summary>The links lie between the stick and the ball.</summary>
    private void ShowChain(float length)
    {
        ball.LocalPosition = new Vector2(0f, length);
        for (int i = 0; i < chains.Length; i++)
            chains[i].LocalPosition = new Vector2(0f, length * i / chains.Length);
    }

    #region Whom it strikes

    private void Sweep()
    {
        float radius = ballCollider.Radius * MathF.Abs(ballCollider.Object.WorldScale.X);
        foreach (var hit in Physics.CircleCast(ball.Position, ballPositionLastFrame, radius, Layer.Creature_Bitmask))
        {
            if (creature is not { } owner || CreatureBody is not { } body)
                return;
            if (hit.Collider.Creature is { } other && other.Exists() && other.body.Exists() && CanStrike(owner, other) && cooldowns.IsOver(other.NetID))
                Strike(owner, body, other, hit.Point);
        }
    }

    private static bool CanStrike(Creature owner, Creature other)
    {
        var record = other.creatureStruct;
        if (record.factionID != owner.OpposingFaction?.id || record.IsKitten && owner.creatureStruct.factionID == FactionID.Dark)
            return false;
        return !record.IsEnemyOrMinion || game.CurrentRuleset.FlailsCanHitEnemiesInLockedAreas || !other.body!.IsInsideLockedArea;
    }

    private void Strike(Creature owner, CreatureBody body, Creature other, Vector2 hitPoint)
    {
        cooldowns.Start(other.NetID, CreatureHitDelay);
        var blob = new DamageBlob(owner.creatureStruct.AlterantTracker, itemID, ElementID, DamageSource.Generic);
        if (other.CanBlockDamageFromXPosition(ball.Position.X))
        {
            other.CurrentShield!.OnBlockedDamage(blob.amount);
            OnHitShield(hitPoint, other);
            return;
        }

        var (place, bloodType) = ((ball.Position + other.body!.CenterPointPosition) * 0.5f, other.body.bloodType);
        if (!other.creatureStruct.ReceiveDamage(
            owner, body.CenterPointPosition, blob, null, new LastHitInfo(itemID, ElementID, owner.creatureStruct.factionID)))
        {
            return;
        }

        game.SplashBloodAndCreateDecal(place, bloodType);
        ShowHit(place);
        game.ShowHitSparks(place, HitSparks);
        db.flailHitSound.PlaySoundEffect();
    }

    /// <summary>A slain foe's flail lies about in pieces.</summary>
    public override void OnParentCreatureBecameGibbed(NetworkedRoomStructBlob blob)
    {
        if (creature is not { creatureStruct.factionID: FactionID.Dark } || CreatureBody is not { } body)
            return;
        Scatter(GibID.FlailBall, ball, body, blob);
        foreach (var link in chains)
            Scatter(GibID.FlailChainLink, link, body, blob);
    }

    private void Scatter(GibID gibID, SceneObject part, CreatureBody body, NetworkedRoomStructBlob blob)
    {
        var chance = game.seedFactory_generic;
        var velocity = body.thisRigidbody.Velocity + new Vector2(chance.GetRandomFloat(-ScatterAside, ScatterAside), chance.GetRandomFloat(3f, 6f));
        GibFactory.CreateDebris(gibID, part.Position, part.Angle, rotator.Position, velocity, chance.GetRandomFloat(-ScatterSpin, ScatterSpin), blob);
    }

    #endregion
}

public partial class Database
{
    public readonly SoundEffectProfile flailHitSound = new("flail_hit");
}
