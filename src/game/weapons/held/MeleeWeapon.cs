namespace Cindervale;

/// <summary>
/// A weapon that is swung. Axe and katana swing simply: they are drawn back, come down at once, stay for a moment and return. Whom they strike is
/// decided in the frame in which they come down; see <c>MeleeWeapon.Hitting.cs</c>.
/// </summary>
public partial class MeleeWeapon : Weapon
{
    private const float TrailAlpha = 0.3f;
    private const float TrailAhead = 0.02f; // seconds before the blow: the ribbon begins where the blade was drawn back to
    private const float ComesDownIn = 0.034f; // seconds: two pictures, of those who have drawn it back before
    private const float RoundingError = 0.002f; // seconds, of the clock: it must not cost a blow a whole picture, now and then

    private static readonly Swing still = new(up: 0f, down: 0f);
    private static readonly Color coreOfFoes = Color.Hex("#ffd08a"), coreOfHeroes = Color.Hex("#fff6ea");
    private static readonly Vector2 swooshAhead = new(0.2f, 0.12f); // of the hand

    /// <summary>The part that is moved and turned.</summary>
    public SceneObject transformForMeleeManipulation = null!;

    /// <summary>The tip.</summary>
    public SceneObject meleeWeaponTopPoint = null!;

    /// <summary>Shows which way the blade came.</summary>
    public Slash swoosh = null!;

    public Trail trail = null!;

    /// <summary>All that shines along its way.</summary>
    public readonly List<SortGroup> lights = [];

    public ZavivuBuzzsawModule? zavivuBuzzsawModule;
    public Rotator? saw;

    [Own] public MeleeWeaponState meleeWeaponState;
    public readonly Timer meleeWeaponTimer = new();

    private bool hasBegunMotion;

    public virtual bool IsFlail => false;
    public virtual bool IsScythe => false;
    public bool SwingsPrimitively => row.swing != null;

    private Swing Swing => row.swing ?? still;

    protected Vector2 PRIMITIVE_UP_POSITION => zavivuBuzzsawModule != null ? default : (CreatureBody?.axeUpPoint.LocalPosition ?? default) + Swing.offsetUp;
    protected Vector2 PRIMITIVE_DOWN_POSITION => CreatureBody?.axeDownPoint.LocalPosition ?? default;

    public float WeaponLength => Vector2.Distance(transformForMeleeManipulation.Position, meleeWeaponTopPoint.Position);
    public override SceneObject Grip => hold;

    public override ZavivuBuzzsawModule? ZavivuBuzzsawModule => zavivuBuzzsawModule;
    public override bool IsMeleeWeapon => true;
    public override bool IsBusySwinging =>
        meleeWeaponState is MeleeWeaponState.PauseBeforeSwingingDown or MeleeWeaponState.Down or MeleeWeaponState.PauseBeforeReturningUp;
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { canUseItem: true };
    public override bool MeleeWeaponFinishedSwinging => meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown && IsDrawnBack;
    public override float WindUp => Swing.pullBackTimeOfEnemies;
    public override float? SecondsUntilBlow => meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown ? meleeWeaponTimer.SecondsRemaining : null;
    public override bool ComesDown => SwingsPrimitively ? IsBusySwinging && SecondsUntilBlow is not > ComesDownIn : base.ComesDown;
    public override float Turned => SwingsPrimitively ? seen.angle - carried.angle : 0f;
    public override bool CanBeTakenBack => SwingsPrimitively && meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown;
    public override float AttackDelay => row.swing?.Time ?? base.AttackDelay;

    private bool IsDrawnBack => meleeWeaponTimer.SecondsRemaining <= RoundingError;

    protected internal override void OnAwake()
    {
        SetMeleeWeaponState(MeleeWeaponState.Up);
    }

    public override void ResetToDefaultState() => SetMeleeWeaponState(MeleeWeaponState.Up);
    public override void OnCreatureFellOver() => saw?.Enabled = false;

    /// <summary>A blow that was coming is forgotten: else it would land as soon as he has come to, and he would burn until then.</summary>
    public override void OnParentCreatureBecameStunned()
    {
        trail.Hide();
        if (meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown)
            meleeWeaponState = MeleeWeaponState.Up;
    }

    protected override void ___OnBecameEquipped()
    {
        trail.Clear();
        (meetsFloor, isInSomebody, bendsHim) = (false, false, false); // whoever had it may have put it away in the middle of a blow
        SortingLayer? layer = IsOfFoe ? null : SortingLayers.HeroesBlows; // a foe's lie where he does
        foreach (var light in lights)
            light.LiftedTo = layer;
        hitDetectionCollider?.Object.LocalScale = new Vector2(Sweep);
        if (!IsFlail) // one of the great may have had it, whose arc is another
            (swoosh.Shape, swoosh.Object.LocalScale, swoosh.Lingers) = (IsOfFoe ? row.arc : row.arcOfHeroes ?? row.arc, new Vector2(SizeOfArc), 0f);
        saw?.Enabled = true;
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
        if (HasGreatArc)
        {
            ShowGreatBlow(hand);
            return;
        }

        (swoosh.Object.LocalPosition, swoosh.Object.LocalAngle) = (hand + swooshAhead.PlusX(overFriend), aside);
        swoosh.Color = ColorOfBlow;
        swoosh.Core = CoreOfBlow;
        swoosh.Show(isMiss && !IsOfFoe, Blow.rises);
    }

    /// <summary>What comes from foes is red, whatever they strike with.</summary>
    protected Color ColorOfBlow => IsOfFoe ? CreatureTellProfile.Red.glowColor : row.LightOf(ElementID, creature);

    protected Color CoreOfBlow => IsOfFoe ? coreOfFoes : coreOfHeroes;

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
                Pose(PRIMITIVE_UP_POSITION, Swing.up);
                break;
            case MeleeWeaponState.PauseBeforeSwingingDown:
                meleeWeaponState = state;
                hasBegunMotion = false;
                BeginBlow();
                CreatureBody?.spinner.StandUp();
                if (!IsOfFoe)
                    CreatureBody?.flipper.Finish(); // his blow begins where it will end
                Pose(PRIMITIVE_UP_POSITION, Swing.DrawnBack);
                meleeWeaponTimer.SetNewDuration(creature?.creatureStruct is { IsEnemyOrMinion: true }
                    ? Swing.pullBackTimeOfEnemies
                    : Swing.pullBackTime);
                break;
            case MeleeWeaponState.Down:
                meleeWeaponState = state;
                Pose(PRIMITIVE_DOWN_POSITION, Swing.down);
                if (OkayToAttack)
                    ShowSwoosh(PRIMITIVE_DOWN_POSITION);
                else
                    trail.Hide(); // its owner was struck in the middle of it: it falls, but hurts nobody
                if (SwingsPrimitively)
                {
                    EndBlow();
                    CreatureBody?.tell?.GoDark();
                    SetMeleeWeaponState(MeleeWeaponState.PauseBeforeReturningUp);
                }

                break;
            case MeleeWeaponState.PauseBeforeReturningUp:
                meleeWeaponState = state;
                meleeWeaponTimer.SetNewDuration(DoesFeat ? FeatLasts : Swing.restTime);
                break;
            case MeleeWeaponState.ReturningUp:
                meleeWeaponState = state;
                meleeWeaponTimer.SetNewDuration(Swing.returnTime);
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
        PloughFloor();
        if (!SwingsPrimitively || CreatureBody is not { } body)
            return;
        float done = meleeWeaponTimer.PercentageDone;
        switch (meleeWeaponState)
        {
            case MeleeWeaponState.PauseBeforeSwingingDown:
                transformForMeleeManipulation.LocalAngle = float.Lerp(Swing.up, Swing.DrawnBack, done);
                if (!hasBegunMotion && meleeWeaponTimer.SecondsRemaining <= Swing.pullBackTime)
                {
                    hasBegunMotion = true;
                    body.motion.Play(Blow.motion);
                }

                if (meleeWeaponTimer.SecondsRemaining <= TrailAhead && !trail.IsShown)
                    ShowTrail();

                if (IsDrawnBack)
                    SetMeleeWeaponState(MeleeWeaponState.Down);
                break;
            case MeleeWeaponState.PauseBeforeReturningUp:
                StrikeWhoeverRunsIntoIt();
                if (sinceBlow >= StrokeDuration && done >= 0.5f)
                    trail.Hide();
                if (body.attackAgain && done >= 0.7f)
                    SetMeleeWeaponState(MeleeWeaponState.Up);
                else if (done >= 1f)
                    SetMeleeWeaponState(MeleeWeaponState.ReturningUp);
                break;
            case MeleeWeaponState.ReturningUp:
                Pose(Vector2.Lerp(PRIMITIVE_DOWN_POSITION, PRIMITIVE_UP_POSITION, done), float.Lerp(Swing.down, Swing.up, done));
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
