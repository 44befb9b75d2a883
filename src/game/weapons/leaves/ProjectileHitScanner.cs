/*
 * Places one leaf on its ring and strikes along the line between its last position and the new
 * one. DynamicObjectSpinner calls Take, then TurnTo, then BeginGrowing or BeginFlyingOver, and
 * from then on Move each frame. Separate timers blend size, distance from the centre, angle and
 * the flight from another ring, and Move puts them together. Leaves are pooled, so whatever one
 * use leaves behind has to be cleared in Take.
 */
namespace Cindervale;

/// <summary>
/// A leaf on a ring. It hurts whom it crosses on its way from frame to frame, each enemy once. Around a hero, the first touch is its last; around a shot, it
/// stays until the shot ends. Its ring moves it.
/// </summary>
public sealed class ProjectileHitScanner : CinderBehaviour
{
    private const float Radius = 0.16f; // units
    private const float GrowingDuration = 0.25f; // seconds, like the next ones
    private const float SettlingDuration = 0.5f;
    private const float TurningDuration = 0.8f;
    private const float worldLerpDuration = 0.35f;
    private const float LeafAngle = 74f; // degrees from the way outwards to where the leaf points: it bends inwards a little
    private const int DeathParticles = 8;
    private const int HitSparks = 7;

    private static readonly SoundEffectProfile hitSound = new("leaf_hit");

    /// <summary>
    /// Lasts for one stay on a ring; Take empties it.
    /// </summary>
    private readonly List<NetID> hitCreatureNetIDs = [];
    private readonly Timer growing = new(), settling = new(), turning = new(), flyingOver = new();
    private DynamicObjectSpinner ring = null!;
    /// <summary>
    /// The angles count from the ring's own angle: angleA is where a turn begins, angleB where it
    /// ends.
    /// </summary>
    private float radius, angleA, angleB; // of its place on the ring
    private Vector2 origin; // from where it flies over
    private Vector2 positionLastFrame;
    /// <summary>
    /// While true, the next check only notes the position and strikes nobody.
    /// </summary>
    private bool positionIsDirty = true;

    internal static ProjectileHitScanner Take(DynamicObjectSpinner ring)
    {
        var leaf = game.dungeonRoom.idleLeaves.Take()
            ?? new SceneObject("Leaf", game.dungeonRoom.projectileContainer, active: false).Add<ProjectileHitScanner>();
        leaf.ring = ring;
        leaf.hitCreatureNetIDs.Clear();
        // A pooled leaf still lies where it was last used; without this its first sweep would
        // strike across the room from there.
        leaf.SetPositionLastFrameAsCurrentPosition();
        // BeginFlyingOver sets neither growing nor settling, so a rest of an earlier use would
        // show the leaf too small or too near the centre. Turning needs no reset, as TurnTo sets
        // it before the first Move.
        leaf.growing.Reset();
        leaf.settling.Reset();
        leaf.flyingOver.Reset();
        leaf.Object.LocalScale = Vector2.One;
        leaf.Object.Active = true;
        return leaf;
    }

    public override void OnCreated()
    {
        // Picture and trail belong to the object and stay with it in the pool; added in Take, they
        // would pile up with each use.
        Object.AddPicture("shot/leaf", Vector2.Zero, SortingLayers.Projectiles);
        Object.Add(new Trail
        {
            Width = 0.09f,
            Seconds = 0.16f,
            Color = Color.Hex("#b8e86a").WithAlpha(0.5f),
            EndColor = Color.Hex("#3b7a3a").WithAlpha(0f),
            SortingLayer = SortingLayers.WeaponTrail,
        });
    }

    internal void BeginGrowing(float ringRadius)
    {
        radius = ringRadius;
        // Growing takes half as long as settling: after 0.25 seconds the leaf has its full size
        // but is only half way out, at 0.7 of 1.4 units around a hero.
        growing.SetNewDuration(GrowingDuration);
        settling.SetNewDuration(SettlingDuration);
        TakePlace();
    }

    /// <param name="ringRadius">Of its new ring.</param>
    /// <param name="from">Null if it is just there.</param>
    /// <param name="isThere">Otherwise only its place is kept.</param>
    internal void BeginFlyingOver(float ringRadius, Vector2? from, bool isThere)
    {
        Object.Active = isThere;
        radius = ringRadius;
        if (from is { } place)
        {
            // The start stays fixed in the room while the goal moves on with the ring, so the leaf
            // still arrives at its place.
            origin = place;
            flyingOver.SetNewDuration(worldLerpDuration);
        }

        TakePlace();
    }

    /// <summary>At once, or its ribbon would come from where it was used last.</summary>
    private void TakePlace() => Move(ring.Object.Position, ring.Object.LocalAngle);

    /// <summary>
    /// The present angle is read before the timer starts anew, so a turn broken off half way goes
    /// on from there without a jump. When a third leaf joins two, the second turns from 180 to 120
    /// degrees.
    /// </summary>
    internal void TurnTo(float angle, bool atOnce)
    {
        (angleA, angleB) = (atOnce ? angle : Angle, angle);
        turning.SetNewDuration(atOnce ? 0f : TurningDuration);
    }

    private float Angle => turning.IsDone ? angleB : angleA + Turn.Normalised(angleB - angleA) * turning.PercentageDoneSmoothStep;

    internal void Move(Vector2 centre, float ringAngle)
    {
        float angle = ringAngle + Angle;
        float out_ = settling.IsDone ? radius : radius * settling.PercentageDoneSmoothStep;
        var place = centre + Turn.Direction(angle) * out_;
        Object.Position = flyingOver.IsDone ? place : Vector2.Lerp(origin, place, flyingOver.PercentageDoneSmoothStep);
        Object.LocalAngle = angle + LeafAngle;
        Object.LocalScale = new Vector2(growing.IsDone ? 1f : growing.PercentageDoneSmoothStep);
        // Last, because the sweep reads the position set above, and because Spend gives the leaf
        // back to the pool. Leaves that are only kept as a place are inactive and strike nobody.
        if (Object.Active && StrikeAlongWay() && ring.parentProjectile is null)
            ring.Spend(this);
    }

    /// <summary>Nobody is struck between here and where it is next.</summary>
    internal void SetPositionLastFrameAsCurrentPosition() => positionIsDirty = true;

    /// <returns>It has touched somebody.</returns>
    private bool StrikeAlongWay()
    {
        var position = Object.Position;
        bool isAllowed = game.dungeonRoomTransitioner.CreaturesCanReceiveDamage && game.GameState != db.gameState_showingTitleScreen;
        // While damage is not allowed it stays dirty, so the way covered in that time is not swept
        // afterwards: the first allowed frame only notes where the leaf is.
        if (!isAllowed || positionIsDirty)
        {
            (positionIsDirty, positionLastFrame) = (!isAllowed, position);
            return false;
        }

        bool hasTouched = false;
        var from = positionLastFrame;
        // Stored before anything can return or strike, so each sweep begins where the one before
        // ended.
        positionLastFrame = position;
        // The hero of the ring, or else the owner of its shot. With neither, there are no sides to
        // tell apart, and nobody is struck.
        if ((ring.parentCreature.Exists() ? ring.parentCreature : ring.parentProjectile?.Owner) is not { } owner)
            return false;
        foreach (var hit in Physics.CircleCast(from, position, Radius, Layer.Creature_Bitmask | Layer.Shield_Bitmask))
        {
            if (hit.Collider.Object.Layer == Layer.Shield)
            {
                // Shields without a holder or of the owner's faction are passed over and do not
                // use up the leaf.
                if (hit.Collider.Owner is not Shield { creature: { } holder } shield || holder.Faction == owner.Faction)
                    continue;
                shield.OnBlockedDamage(CreateDamageBlob(owner).amount);
            }
            else if (hit.Collider.Creature is not { IsAlive: true } creature || !creature.Exists() || creature.Faction != owner.OpposingFaction)
            {
                // The dead and whoever is not of the opposing faction do not count as touched, so
                // a hero's leaf flies on through them.
                continue;
            }
            else if (!hitCreatureNetIDs.Contains(creature.NetID))
            {
                // Noted before the blow and whatever comes of it: a blocked or refused one is not
                // tried again.
                hitCreatureNetIDs.Add(creature.NetID);
                Strike(creature, owner, hit.Point);
            }

            // The loop goes on, so a hero's leaf strikes everyone crossed in this sweep before
            // Move spends it.
            hasTouched = true;
        }

        return hasTouched;
    }

    private void Strike(Creature creature, Creature owner, Vector2 at)
    {
        var damage = CreateDamageBlob(owner);
        // Heard even if the blow is then blocked or refused; sparks and blood need damage that was
        // received.
        hitSound.PlaySoundEffect();
        if (creature.CanBlockDamageFromXPosition(Object.Position.X))
        {
            creature.CurrentShield?.OnBlockedDamage(damage.amount);
            return;
        }

        // Read before the damage, which may take the body away.
        var bloodType = creature.body!.bloodType;
        var lastHit = new LastHitInfo(damage.parentWeaponItemID, ElementID.Physical, owner.Faction?.id ?? FactionID.Null);
        if (!creature.creatureStruct.ReceiveDamage(owner, Object.Position, damage, null, lastHit))
            return;
        game.particles["yellowHitSparks"].Emit(HitSparks, at);
        game.SplashBloodAndCreateDecal(at, bloodType);
    }

    /// <summary>Around a shot it strikes like the shot.</summary>
    private DamageBlob CreateDamageBlob(Creature owner) => ring.parentProjectile is { } projectile
        ? new DamageBlob(projectile.DamageBlob.amount, projectile.DamageBlob.parentWeaponItemID, projectile.DamageBlob.elementID)
        : new DamageBlob(owner.creatureStruct.AlterantTracker, InventoryItemID.Null, ElementID.Physical, DamageSource.Generic);

    internal void EmitDeathParticles() => game.particles["leafDeath"].Emit(DeathParticles, Object.Position);

    /// <summary>
    /// Does not take the leaf off its ring's list. The caller does: Spend before this call,
    /// ReturnSticksToPool by clearing the list after its loop. Otherwise the old ring would go on
    /// moving a leaf that another may have taken.
    /// </summary>
    internal void ReturnToPool()
    {
        Object.Active = false;
        game.dungeonRoom.idleLeaves.Return(this);
    }
}
