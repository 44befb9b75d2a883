namespace Cindervale;

/// <summary>
/// A weapon that is swung. Axe and katana swing simply: they are drawn back, come down at once, stay for a moment and return. Whom they strike is
/// decided in the frame in which they come down; see <c>MeleeWeapon.Hitting.cs</c>.
/// </summary>
public partial class MeleeWeapon : Weapon
{
    // Seconds of a simple blow: it stays down for the first and the third of them.
    private const float PrimitivePauseDuration = 0.09f;
    private const float PrimitivePauseDuration_PullBackDelay = 0.05f;
    private const float PrimitivePauseDuration_MiniDelay = 0.01f;
    private const float PrimitiveReturningUpDuration = 0.06f;
    private const float PrimitiveAttackDelay =
        PrimitivePauseDuration + PrimitivePauseDuration_PullBackDelay + PrimitivePauseDuration_MiniDelay + PrimitiveReturningUpDuration;

    private const float EnemyPrimitivePullBackTimeMultiplier = 1.75f; // they can be seen drawing back
    private const float PulledBack = 25f; // degrees

    private const float TrailAlpha = 0.3f;
    private const float TrailAhead = 0.02f; // seconds before the blow: the ribbon begins where the blade was drawn back to
    private const float LightOfBlow = 0.7f, LightOfMiss = 0.4f; // of heroes; the mark on whoever is struck must outshine it
    private const float ColorInCore = 0.5f;

    private static readonly Color coreOfFoes = Color.Hex("#ff8a3a"), coreOfHeroes = Color.Hex("#ffe9c0");
    private static readonly Vector2 swooshAhead = new(0.2f, 0.12f); // of the hand

    /// <summary>The part that is moved and turned.</summary>
    public SceneObject transformForMeleeManipulation = null!;

    /// <summary>The tip.</summary>
    public SceneObject meleeWeaponTopPoint = null!;

    /// <summary>Shows which way the blade came.</summary>
    public Slash swoosh = null!;

    public Trail trail = null!;
    public ZavivuBuzzsawModule? zavivuBuzzsawModule;

    [Own] public MeleeWeaponState meleeWeaponState;
    public readonly Timer meleeWeaponTimer = new();

    private bool hasBegunMotion;

    public virtual bool IsFlail => false;
    public virtual bool IsScythe => false;
    public virtual bool SwingsPrimitively => false;

    // Degrees; upright is 0.
    protected virtual float UpRotation => 0f;
    protected virtual float DownRotation => 0f;

    protected Vector2 PRIMITIVE_UP_POSITION => zavivuBuzzsawModule != null ? default : CreatureBody?.axeUpPoint.LocalPosition ?? default;
    protected Vector2 PRIMITIVE_DOWN_POSITION => CreatureBody?.axeDownPoint.LocalPosition ?? default;

    public float WeaponLength => Vector2.Distance(transformForMeleeManipulation.Position, meleeWeaponTopPoint.Position);
    public override SceneObject Grip => hold;

    public override ZavivuBuzzsawModule? ZavivuBuzzsawModule => zavivuBuzzsawModule;
    public override bool IsMeleeWeapon => true;
    public override bool IsBusySwinging =>
        meleeWeaponState is MeleeWeaponState.PauseBeforeSwingingDown or MeleeWeaponState.Down or MeleeWeaponState.PauseBeforeReturningUp;
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { canUseItem: true };
    public override bool MeleeWeaponFinishedSwinging => meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown && meleeWeaponTimer.IsDone;
    public override float AttackDelay => SwingsPrimitively ? PrimitiveAttackDelay : base.AttackDelay;

    protected internal override void OnAwake() => SetMeleeWeaponState(MeleeWeaponState.Up);
    public override void ResetToDefaultState() => SetMeleeWeaponState(MeleeWeaponState.Up);
    public override void OnParentCreatureBecameStunned() => trail.Hide();

    protected override void ___OnBecameEquipped()
    {
        trail.Clear();
        if (SwingsPrimitively) // one sees how far it gets
            swoosh.Object.LocalScale = new Vector2(MathF.Max(1f, row.ReachOfSweep / ReachOfArc));
        if (zavivuBuzzsawModule != null && CreatureBody is { zavivuArm: { } arm } flyer)
        {
            arm.LookAtTarget(flyer.GenericPointInFrontOfBody, rotateImmediately: true);
            look.Picture = Pictures.Get(flyer.brood?.Blade ?? row.picture);
        }
    }

    /// <param name="hand">Where it is at the end of the blow, on the body.</param>
    /// <param name="isMiss">Then it weighs nothing. Of a foe's, players see what they have escaped.</param>
    internal void ShowSwoosh(Vector2 hand, bool isMiss = false)
    {
        (swoosh.Object.LocalPosition, swoosh.Object.LocalAngle) = (hand + swooshAhead, 0f);
        swoosh.Color = ColorOfBlow;
        swoosh.Core = IsOfFoe ? coreOfFoes : Color.Blend(coreOfHeroes, ColorOfBlow, ColorInCore);
        swoosh.Show(IsOfFoe ? 1f : (isMiss ? LightOfMiss : LightOfBlow) * Blow.weight, Blow.rises);
    }

    private bool IsOfFoe => creature?.creatureStruct is { factionID: FactionID.Dark };

    /// <summary>What comes from foes is red, whatever they strike with.</summary>
    private Color ColorOfBlow => IsOfFoe ? CreatureTellProfile.Red.glowColor : ElementID == ElementID.Physical ? row.light : ElementID.LightColor;

    internal void ShowTrail()
    {
        trail.Color = ColorOfBlow.WithAlpha(TrailAlpha);
        trail.Clear();
        trail.Show();
    }

    public void SetMeleeWeaponState(MeleeWeaponState state)
    {
        switch (state)
        {
            case MeleeWeaponState.Up:
                // In some states the arm hangs until they are over; the next press then still belongs to the old blow.
                if (creature is not { } owner || owner.CurrentState is { canRetractItem: true })
                    meleeWeaponState = MeleeWeaponState.Up;
                trail.Hide();
                Pose(PRIMITIVE_UP_POSITION, UpRotation);
                break;
            case MeleeWeaponState.PauseBeforeSwingingDown:
                meleeWeaponState = state;
                hasBegunMotion = false;
                ShowDrawingBack();
                Pose(PRIMITIVE_UP_POSITION, UpRotation + PulledBack);
                bool isSlow = creature?.creatureStruct is { IsEnemyOrMinion: true };
                meleeWeaponTimer.SetNewDuration(PrimitivePauseDuration_PullBackDelay * (isSlow ? EnemyPrimitivePullBackTimeMultiplier : 1f));
                break;
            case MeleeWeaponState.Down:
                meleeWeaponState = state;
                Pose(PRIMITIVE_DOWN_POSITION, DownRotation);
                if (OkayToAttack)
                    ShowSwoosh(PRIMITIVE_DOWN_POSITION);
                else
                    trail.Hide(); // its owner was struck or stunned in the middle of it: it falls, but hurts nobody
                if (SwingsPrimitively)
                {
                    ShowComingDown();
                    SetMeleeWeaponState(MeleeWeaponState.PauseBeforeReturningUp);
                }

                break;
            case MeleeWeaponState.PauseBeforeReturningUp:
                meleeWeaponState = state;
                meleeWeaponTimer.SetNewDuration(PrimitivePauseDuration + PrimitivePauseDuration_MiniDelay);
                break;
            case MeleeWeaponState.ReturningUp:
                meleeWeaponState = state;
                meleeWeaponTimer.SetNewDuration(PrimitiveReturningUpDuration);
                break;
        }
    }

    private void Pose(Vector2 position, float angle)
    {
        if (creature != null)
            transformForMeleeManipulation.LocalPosition = position;
        transformForMeleeManipulation.LocalAngle = angle;
    }

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        attacked = sendNetworkActionState = false;
        if (!SwingsPrimitively || CreatureBody is not { } body)
            return;
        if (meleeWeaponState == MeleeWeaponState.Up)
        {
            sendNetworkActionState = true;
            SetMeleeWeaponState(MeleeWeaponState.PauseBeforeSwingingDown);
        }
        else if (meleeWeaponState is MeleeWeaponState.PauseBeforeReturningUp or MeleeWeaponState.ReturningUp)
        {
            body.attackAgain = true;
        }
    }

    public override void OnWeaponUpdate()
    {
        if (!SwingsPrimitively || CreatureBody is not { } body)
            return;
        float done = meleeWeaponTimer.PercentageDone;
        switch (meleeWeaponState)
        {
            case MeleeWeaponState.PauseBeforeSwingingDown:
                transformForMeleeManipulation.LocalAngle = UpRotation + PulledBack * done;
                if (!hasBegunMotion && meleeWeaponTimer.SecondsRemaining <= PrimitivePauseDuration_PullBackDelay)
                {
                    hasBegunMotion = true;
                    body.motion.Play(Blow.motion);
                }

                if (meleeWeaponTimer.SecondsRemaining <= TrailAhead && !trail.IsShown)
                    ShowTrail();

                if (meleeWeaponTimer.IsDone)
                    SetMeleeWeaponState(MeleeWeaponState.Down);
                break;
            case MeleeWeaponState.PauseBeforeReturningUp:
                if (done >= 0.5f)
                    trail.Hide();
                if (body.attackAgain && done >= 0.7f)
                    SetMeleeWeaponState(MeleeWeaponState.Up);
                else if (done >= 1f)
                    SetMeleeWeaponState(MeleeWeaponState.ReturningUp);
                break;
            case MeleeWeaponState.ReturningUp:
                Pose(Vector2.Lerp(PRIMITIVE_DOWN_POSITION, PRIMITIVE_UP_POSITION, done), float.Lerp(DownRotation, UpRotation, done));
                if (body.attackAgain && done >= 0.1f || meleeWeaponTimer.IsDone)
                    SetMeleeWeaponState(MeleeWeaponState.Up);
                break;
        }

        Carry(body);
    }
}

public enum MeleeWeaponState : byte
{
    Up = 0,
    PauseBeforeSwingingDown = 1,
    Down = 2,
    PauseBeforeReturningUp = 3,
    ReturningUp = 4,
}
