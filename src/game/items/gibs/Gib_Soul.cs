/*
 * Frame runs a small state machine kept in the record: drift to a nearby point, pause, drift
 * again, until LookForCreature finds the owner within reach and switches to the chase. If the
 * owner dies or is gone, StartOver makes the present place the new centre of drifting. Position,
 * speed, timer and state are read from the record, so resuming needs no new start. Reaching the
 * owner only moves the soul; CanBeCollectedByCreature decides who may take it.
 */
namespace Cindervale;

/// <summary>
/// The soul of a slain enemy. It drifts about where it appeared until the one player to whom it belongs comes near, and then it hurries to him. All its
/// movement is in its record, so that it goes on where it was.
/// </summary>
public sealed class Gib_Soul : Gib
{
    public const float DistanceToStartMoving = 6.5f; // units
    public const float MovementSpeedIncrement = 2f; // units per second, each second

    private const float DriftDuration = 2.25f; // seconds
    private const float DriftDuration_fromAfar = 4.5f;
    private const float DriftReach = 0.5f;
    private const float GrowingDuration = 0.35f;

    private readonly Timer growTimer = new();
    private SoulLook look = null!;
    /// <summary>
    /// Only a shortcut to the owner. The record's targetCreatureNetID is what counts, and the
    /// creature is looked up from it again whenever this one is missing.
    /// </summary>
    private Creature? targetCreature;

    /// <summary>
    /// The cast fails on any other kind of record and gives null when there is none, so Frame and
    /// CanBeCollectedByCreature test gibStruct before they use it.
    /// </summary>
    private GibStruct_Soul soulStruct => (GibStruct_Soul)gibStruct!;

    protected override void Assemble()
    {
        thisCollider = Object.Add(new CircleCollider { Radius = 0.2f, IsTrigger = true });
        look = SoulLook.AddTo(spriteRenderer.Object, SortingLayers.FireballGlow, 0, leavesTrail: true);
        // The look is on the same object and takes the place of the plain picture; Show still
        // scales that object.
        spriteRenderer.Enabled = false;
    }

    protected override void _OnGibStart()
    {
        growTimer.SetNewDuration(GrowingDuration);
        StartOver();
    }

    private void StartOver()
    {
        targetCreature = null;
        // Must come before SetNearbyPosition, which picks its point around originalPosition.
        soulStruct.originalPosition = Object.Position;
        // Without this a second chase would begin at the speed the last one had reached.
        soulStruct.currentMovementSpeed = 0f;
        SetNearbyPosition();
        ApplyColors(-1);
    }

    /// <summary>
    /// Sets neither position, state nor timer: the record already has them, and StartOver would
    /// throw away a chase under way.
    /// </summary>
    protected override void _OnGibResume()
    {
        ApplyColors(-1);
        Enabled = true;
    }

    protected override void OnReturnToGibContainer() => targetCreature = null;

    public override void Frame()
    {
        if (Clock.Scale <= 0f || gibStruct == null)
            return;
        Show();
        var record = soulStruct;
        switch (record.soulState)
        {
            case GibSoulState.MovingToCreature:
                MoveToCreature(record);
                // A chasing soul has its target, so it skips the search below.
                return;
            case GibSoulState.MovingToNearbyPosition:
                // Goes by the share of time done between two fixed ends, not by steps, so
                // previousPosition has to stay as it was when the drift began.
                Object.Position = Vector2.Lerp(record.previousPosition, record.nearbyPosition, record.timer.PercentageDoneSmoothStepDouble);
                if (record.timer.IsDone)
                {
                    record.timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(0.6f, 1.1f));
                    record.soulState = GibSoulState.Pausing;
                }

                break;
            case GibSoulState.Pausing:
                if (record.timer.IsDone)
                    SetNearbyPosition();
                break;
            default:
                return;
        }

        // Runs while drifting and while pausing, so an owner who comes near cuts either short, and
        // the chase starts from wherever the soul is.
        LookForCreature(record);
    }

    private void Show()
    {
        float part = growTimer.PercentageDone;
        // Grows past its size and settles: 0.2 at the start, 0.7 at part 0.35, 1.2 at 0.7, 1.1 at
        // 0.85, then 1. A timer without a duration, as for a soul that was never started here,
        // means full size.
        float grown = !growTimer.HasDuration || part >= 1f ? 1f : part < 0.7f ? 0.2f + part / 0.7f : 1.2f - 0.2f * (part - 0.7f) / 0.3f;
        spriteRenderer.Object.LocalScale = new Vector2(grown);
    }

    private void SetNearbyPosition()
    {
        var (record, chance, room) = (soulStruct, game.seedFactory_generic, game.dungeonRoom);
        record.previousPosition = Object.Position;
        float duration = DriftDuration;
        // A corridor point replaces originalPosition for good, so later drifts stay around it too;
        // this first, longer way takes 4.5 seconds instead of 2.25. Not asked while a room
        // transition is active or fading.
        if (!game.dungeonRoomTransitioner.IsActiveOrFading && room.FindWayBackForSoul(Object.Position) is { } corridor)
        {
            record.originalPosition = corridor;
            duration = DriftDuration_fromAfar;
        }

        // Measured from originalPosition and not from where the soul is, so repeated drifts stay
        // within 0.5 units of it on each axis instead of wandering off.
        record.nearbyPosition = record.originalPosition
            + new Vector2(chance.GetRandomFloat(-DriftReach, DriftReach), chance.GetRandomFloat(-DriftReach, DriftReach));
        record.soulState = GibSoulState.MovingToNearbyPosition;
        record.timer.SetNewDuration(duration);
    }

    private void LookForCreature(GibStruct_Soul record)
    {
        var creature = targetCreature.Exists() ? targetCreature : game.currentGameStruct.netIDDatabase.GetCreatureStruct(record.targetCreatureNetID)?.creature;
        // Each test must pass before the chase: the owner has a body that is active, the
        // transitioner lets souls go, and the distance is at most 6.5 units, that limit included.
        if (creature is not { body: { } body } || !creature.Exists() || !game.dungeonRoomTransitioner.SoulsCanGoToPlayers || !body.Object.ActiveInTree ||
            Vector2.Distance(Object.Position, body.CenterPointPosition) > DistanceToStartMoving)
        {
            return;
        }

        targetCreature = creature;
        record.soulState = GibSoulState.MovingToCreature;
    }

    private void MoveToCreature(GibStruct_Soul record)
    {
        if (!targetCreature.Exists()) // it was loaded on its way
            targetCreature = game.currentGameStruct.netIDDatabase.GetCreatureStruct(record.targetCreatureNetID)?.creature;
        if (targetCreature is not { IsAlive: true, body: { } body } || !targetCreature.Exists())
        {
            StartOver();
            return;
        }

        // Speed grows for as long as the chase lasts: from rest it is 2 units per second after one
        // second and 4 after two, so an owner who runs is caught up with in the end.
        record.currentMovementSpeed += MovementSpeedIncrement * Clock.Delta;
        var way = body.CenterPointPosition - Object.Position;
        float step = record.currentMovementSpeed * Clock.Delta;
        // The last step lands exactly on the owner instead of overshooting. It also covers a
        // distance of zero, which Normalize would turn into NaN.
        Object.Position = way.Length() <= step ? body.CenterPointPosition : Object.Position + Vector2.Normalize(way) * step;
    }

    public override bool CanBeCollectedByCreature(Creature creature, CreatureCollectionMethod method) =>
        method == CreatureCollectionMethod.InstantAoe && gibStruct != null && soulStruct.targetCreatureNetID == creature.NetID;

    /// <summary>
    /// _OnCollectedByCreature spends the profile's particle count on the look's own burst instead.
    /// </summary>
    protected override bool EmitOnCollectedParticlesFromProfileIfAvailable => false;

    protected override void _OnCollectedByCreature(Creature creature)
    {
        creature.EmitSoulSparkles(Creature.SoulSparkleAmount_30);
        if (creature.player.Exists())
            creature.player.AddVibration_ReceiveSoul();
        look.Burst(CenterPoint, profile.onCollected_numberOfParticlesToEmit);
    }

    /// <summary>Friends on one couch see whose soul it is.</summary>
    /// <param name="playerIndex">-1 for the player to whom it belongs.</param>
    public void ApplyColors(int playerIndex)
    {
        // Only couch play turns -1 into an index. FindIndex also gives -1 if no active player has
        // the owner's creature, so GetCouchCoopPlayerProfile has to take -1 either way.
        if (playerIndex < 0 && game.IsCouchCoop)
            playerIndex = game.activeHumanPlayers.FindIndex(player => player.creature is { } creature && creature.NetID == soulStruct.targetCreatureNetID);
        look.ApplyColors(db.GetCouchCoopPlayerProfile(playerIndex));
    }
}
