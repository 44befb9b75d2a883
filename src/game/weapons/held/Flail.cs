namespace Cindervale;

/// <summary>
/// A ball on a chain that circles its owner and strikes whomever it passes. While attack is held, the chain runs out and stays out; once let go, it finishes
/// its turn and comes back. It moves by itself as long as the chain is out: that is what it is enabled for.
/// </summary>
public sealed partial class Flail : MeleeWeapon
{
    public const int ChainLinks = 10;

    // Of the light behind the ball: in units, seconds and alpha.
    public const float WidthOfTrail = 0.5f, SecondsOfTrail = 0.16f, AlphaOfTrail = 0.3f;
    public const float WidthOfCore = 0.12f, SecondsOfCore = 0.28f, AlphaOfCore = 0.7f;
    private const float BrighterOfHeroes = 1.9f, WiderOfHeroes = 1.7f, LongerOfHeroes = 2.1f;

    private const float RotationRate = 0.85f; // seconds for a turn
    private const float CreatureHitDelay = 0.2f; // seconds
    private const float RestOfRound = 0.75f * RotationRate; // seconds: a round that has met a hero is over for him, though the ball may still be there
    private const float AngleOfStick = -18f; // degrees
    private const float BallTurnsAgainst = 0.6f; // of the turn of the chain: it rolls
    private const float StrikesAround = 0.2f; // units around a hero's: crests and tails that it is seen to touch

    // What is left of a foe's.
    private const float ScatterAside = 3f; // units a second, either way
    private const float ScatterSpin = 720f; // degrees a second, either way

    /// <summary>It turns, and the chain runs from it to the ball.</summary>
    public SceneObject rotator = null!;

    public SceneObject ball = null!;
    public CircleCollider ballCollider = null!;
    public Trail fancyTrail = null!;
    public Sprite[] chains = [];

    private readonly HitCooldowns cooldowns = new();
    private Vector2 struckAt, struckAtLastFrame; // where the ball is seen; (0, 0) if it has just begun
    private int frameBecameActive;
    private bool ballIsBelowStick;
    private bool extendedThisFrame;
    private bool network_retractIfNeeded;

    private WeaponStruct_Flail? FlailStruct => itemStruct as WeaponStruct_Flail;

    public override bool IsFlail => true;
    public override SceneObject Grip => drawn > 0f ? stick : Object;
    public override bool IsBusySwinging => !isLimp && FlailStruct is { chainLength: > 0f };
    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => false;

    /// <summary>Where the chain begins: a foe who winds up is only seen to lift it.</summary>
    private Vector2 Carried => wrist.Parent!.ToWorld(rotator.LocalPosition);

    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) => creature.Exists()
        && Vector2.Distance(Carried, lastKnownTargetPosition) <= WeaponStruct_Flail.MaxChainLength
        && FindStone(Heart, lastKnownTargetPosition) == null;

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
        network_retractIfNeeded = extendedThisFrame = isPressedAnew = isLimp = false;
        (pulledIn, meant) = (0f, null);
        StopDrawing();
        cooldowns.Clear();
        if (FlailStruct is { } record)
            (record.state, record.chainLength) = (FlailState.Null, 0f);
        ShowChain(0f);
        StopWarning();
        LeaveStone();
    }

    /// <summary>It was out of sight for a while: nobody is struck on the way from there to here.</summary>
    public override void OnEnabled() => struckAtLastFrame = default;

    private void HideTrails()
    {
        trail.Hide();
        fancyTrail.Hide();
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
    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        isPressedAnew |= CreatureBody is { BelongsToAPlayer: true, requests: { attackIsDown_LEGIT: true } or { network_attackIsDown: true } } && FlailStruct is { chainLength: > 0f };
        (attacked, sendNetworkActionState) = (false, FlailStruct is { } record && record.state != FlailState.Extending && MayBeThrown(record));
    }

    /// <summary>Whoever holds the key, or taps it again and again, keeps the ball out there.</summary>
    public override void OnAttackIsHeld()
    {
        extendedThisFrame = true;
        if (FlailStruct is not { } record || record.state == FlailState.Extending || !MayBeThrown(record))
            return;
        if (record.state == FlailState.Null && CreatureBody is { } body)
        {
            (heat, burntFor) = (1f, creature?.ai.HasBurntFor ?? 0f); // its owner burns already
            Throw(record, body);
            if (body.BelongsToAPlayer)
                BeginDrawing(body, next.InSeconds); // the ball takes its time, but the key is answered
            else
                BeginHammer(body);
        }

        record.state = FlailState.Extending;
        if (Enabled)
            return;
        frameBecameActive = Clock.FrameNumber;
        Enabled = true;
    }

    /// <summary>A foe's ball comes back first.</summary>
    private bool MayBeThrown(WeaponStruct_Flail record) => !isLimp && (IsHeros || record.state != FlailState.Retracting);

    #endregion

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !game.dungeonRoomTransitioner.CreaturesCanMove || FlailStruct is not { } record)
        {
            struckAtLastFrame = look.Object.Position;
            return;
        }

        if (isLimp)
            Fall(record);
        else if (hammered > 0f)
            Hammer(record);
        else
            Circle(record);
        struckAtLastFrame = struckAt;
        if (record.chainLength > 0f)
            return;
        StopDrawing();
        pulledIn = ball.LocalAngle = 0f;
        ShowChain(0f);
        HideTrails();
        ClearTrails(); // it is in his hand again, and so is all of its light
        Enabled = isLimp = false;
    }

    private void Circle(WeaponStruct_Flail record)
    {
        HurlAnewIfPressed(record);
        Revolve(record);
        if (record.state == FlailState.Extending)
        {
            if (!trail.IsShown && !isInStone)
                ShowTrails();
            record.ExtendChainLength(Clock.FrameDelta);
        }
        else
        {
            record.DecreaseChainLength(Clock.FrameDelta);
            DrawInTrails(record.chainLength / WeaponStruct_Flail.MaxChainLength);
        }

        isOnItsWay &= !record.IsFullyExtended;
        next = Foresee(record);
        DrawIn(record);
        Draw(CreatureBody);
        ShowChain(record.chainLength - pulledIn);
        Warn(record);
        ShowGreatArc();
        MeetStone(record);
        if (CreatureBody is { flipper.IsFlipping: true })
            ClearTrails(); // the ball comes to the other side with its owner, and not on its way around him
        bool isBelow = ball.Position.Y < rotator.Position.Y;
        if (ballIsBelowStick && !isBelow)
            row.attackSound?.PlaySoundEffect();
        ballIsBelowStick = isBelow;

        MissBesideHero();
        if (isLimp)
            return;
        struckAt = look.Object.Position;
        if (Clock.FrameNumber > frameBecameActive + 1 && !IsDrawnBack && struckAtLastFrame.LengthSquared() >= 1e-10f
            && game.dungeonRoomTransitioner.CreaturesCanReceiveDamage)
        {
            Sweep();
        }
    }

    /// <summary>At the end of a turn it decides whether it comes back: whoever still holds it says otherwise in the next frame.</summary>
    private void Revolve(WeaponStruct_Flail record)
    {
        float done = record.timer.PercentageDone;
        rotator.LocalAngle = -360f * done - Tumbled;
        ball.LocalAngle = 360f * BallTurnsAgainst * done;
        if (!record.timer.IsDone)
            return;
        if (record.IsFullyExtended && !extendedThisFrame)
        {
            network_retractIfNeeded |= record.state != FlailState.Retracting && creature is { IsControlledByDevice: true };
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

    private float TimesLonger => IsOfFoe ? 1f : LongerOfHeroes;

    /// <summary>On its way back, the ball draws its light in behind it: none of it stays in the air.</summary>
    /// <param name="share">Of the chain that is still out.</param>
    private void DrawInTrails(float share) => (trail.Seconds, fancyTrail.Seconds) = (SecondsOfTrail * TimesLonger * share, SecondsOfCore * TimesLonger * share);

    private void ShowTrails()
    {
        // A hero's is a wide, bright circle: it is all that one sees of his blow.
        var (brighter, wider) = IsOfFoe ? (1f, 1f) : (BrighterOfHeroes, WiderOfHeroes);
        Show(trail, ColorOfBlow, WidthOfTrail, SecondsOfTrail * TimesLonger, AlphaOfTrail * brighter);
        Show(fancyTrail, IsOfFoe ? ColorOfBlow : CoreOfBlow, WidthOfCore * wider, SecondsOfCore * TimesLonger, AlphaOfCore);

        static void Show(Trail ribbon, Color color, float width, float seconds, float alpha)
        {
            (ribbon.Width, ribbon.Seconds, ribbon.Color, ribbon.EndColor) = (width, seconds, color.WithAlpha(alpha), color.WithAlpha(0f));
            ribbon.Clear();
            ribbon.Show();
        }
    }

    #region Whom it strikes

    private void Sweep()
    {
        foreach (var hit in Physics.CircleCast(struckAt, struckAtLastFrame, Reach, Layer.Creature_Bitmask))
        {
            if (creature is not { } owner || CreatureBody is not { } body)
                return;
            if (hit.Collider.Creature is not { } other || !other.Exists() || !other.body.Exists() || !CanStrike(owner, other) || !cooldowns.IsOver(other.NetID))
                continue;
            if (!other.BelongsToAPlayer || burntFor >= LeastWarning && SparedFor(other) <= 0f)
                Strike(owner, body, other, hit.Point);
            else if (other.IsAlive)
                other.body.spriteHitFlasher.LetPass(); // it may have burnt a moment ago
        }

        if (IsOfFoe)
            return;
        foreach (var foe in CreatureBody.FoesSeenNear(new Box(Vector2.Min(struckAt, struckAtLastFrame), Vector2.Max(struckAt, struckAtLastFrame))))
        {
            if (creature is not { } owner || CreatureBody is not { } body)
                return;
            if (foe.Exists() && foe.body.Exists() && CanStrike(owner, foe) && cooldowns.IsOver(foe.NetID) && foe.body.TouchedBy(struckAtLastFrame, struckAt) is { } place)
                Strike(owner, body, foe, place.PlusX(-foe.body.glider.Aside)); // he was touched where he is seen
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
        if (lastBlowAt != Clock.Time)
            StrikeInRow();
        (isOnItsWay, lastStruck, lastBlowAt) = (false, other.NetID, Clock.Time);
        if (FlailStruct is { } record && stays < StaysFor) // of several in one frame, it stays at the last
            StayAt(hitPoint.PlusX(other.body!.glider.Aside), record, body);
        if (other.BelongsToAPlayer)
        {
            meant = null;
            StopWarning();
            body.tell?.GoDark();
        }

        bool isStopped = other.CanBlockDamageFromXPosition(struckAtLastFrame.X) // it may be past him by now
            || other.CanBlockDamageFromXPosition(body.CenterPointPosition.X); // he turns to whoever burns
        cooldowns.Start(other.NetID, isStopped || other.BelongsToAPlayer ? RestOfRound : CreatureHitDelay);
        var blob = new DamageBlob(owner.creatureStruct.AlterantTracker, itemID, ElementID, DamageSource.Generic) { blowInRow = (byte)BlowInRow };
        if (isStopped)
        {
            if (!owner.BelongsToAPlayer)
                Drop(); // else it would come round again, and nobody could leave his shield for it
            other.CurrentShield!.StopBlade(blob, owner, this);
            OnHitShield(hitPoint, other);
            body.motion.BeParried(other.body!.CenterPointPosition.X);
            return;
        }

        var (place, bloodType) = ((struckAt + other.body!.CenterPointPosition) * 0.5f, other.body.bloodType);
        if (!other.creatureStruct.ReceiveDamage(
            owner, body.CenterPointPosition, blob, null, new LastHitInfo(itemID, ElementID, owner.creatureStruct.factionID)))
        {
            return;
        }

        if (owner.IsElite && other.BelongsToAPlayer)
        {
            SlamDown(); // the heaviest of all blows comes once, and then it is the hero's turn
            owner.ai.DrawBallHome();
        }

        game.SplashBloodAndCreateDecal(place, bloodType);
        ShowHit(place, other, blob.isCrit);
        game.ShowHitSparks(place, HitSparks);
        db.flailHitSound.PlaySoundEffect();
        FeelWeight(owner, other, place, blob.isCrit);
    }

    /// <summary>A slain foe's flail lies about in pieces.</summary>
    public override void OnParentCreatureBecameGibbed(NetworkedRoomStructBlob blob)
    {
        if (creature is not { creatureStruct.factionID: FactionID.Dark } || CreatureBody is not { } body)
            return;
        Scatter(GibID.FlailBall, ball, body, blob);
        foreach (var link in chains)
            Scatter(GibID.FlailChainLink, link.Object, body, blob);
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
