/*
 * Takes a thrown boomerang out to its target and home again. StepTrack moves it along its
 * BoomerangTrack; while it is still going out, a creature, a wall, or the edge of room or view can
 * turn it round, and a multishot may get a new target instead. Once it returns, the
 * IsGoingToTarget guards make those paths do nothing. _ReturnToPool then clears it for its next
 * use and tells the weapon that it is back.
 */
namespace Cindervale;

/// <summary>Flies out to its target, with luck on to others, and comes back to the hand that threw it.</summary>
public sealed class Projectile_Boomerang : Projectile
{
    /// <summary>
    /// A step longer than 0.8 units could leap over this circle, which is why the getter below also
    /// compares sides.
    /// </summary>
    private const float CloseEnough = 0.4f; // units
    private const int ReceiveSparks = 10;
    private const int WallSparks = 60;

    [Own] public readonly BoomerangTrack boomerangTrack;

    /// <summary>With luck it flies on to others.</summary>
    [Own] public bool boomerang_multishot;

    /// <summary>Only the machine of whoever threw it chooses the next one; the others hear of it.</summary>
    [Own] public NetID online_multishot_nextTargetNetID;

    /// <summary>
    /// The track lives as long as this pooled object and serves throw after throw, so _ReturnToPool
    /// has to end it each time.
    /// </summary>
    public Projectile_Boomerang() => boomerangTrack = new BoomerangTrack(this);

    public override bool IsBoomerang => true;
    /// <summary>
    /// Also false without a record, so whoever checks this first may use ProjectileStruct
    /// afterwards.
    /// </summary>
    private bool IsGoingToTarget => ProjectileStruct is { boomerang_projectileState: BoomerangProjectileState.GoingToTarget };

    /// <summary>In reach of the hand, or past it since it turned around.</summary>
    public override bool IsCloseEnoughToBeAbsorbedByOwner
    {
        get
        {
            if (ProjectileStruct is not { IsReturningToOwner: true } record)
                return false;
            // With no hand left to reach it counts as home; age would not end it.
            if (boomerangTrack.targetTransform is not { } target || !target.Exists())
                return true;
            var (hand, position) = (target.Position, Object.Position);
            float turned = record.boomerang_aboutFacePositionX;
            // Past the hand means that the hand lies between the turning point and the boomerang,
            // by x alone. Turned at 2 with the hand at 5, it is home at 5.6 but not yet at 4.
            return Vector2.Distance(hand, position) <= CloseEnough || turned < hand.X && hand.X <= position.X || position.X <= hand.X && hand.X < turned;
        }
    }

    /// <summary>On the last piece of its way up to the hand.</summary>
    protected override Vector2 PositionForSweep =>
        IsCloseEnoughToBeAbsorbedByOwner && boomerangTrack.targetTransform is { } hand && hand.Exists() ? hand.Position : Object.Position;

    protected override void StepTrack()
    {
        if (!isBeingDestroyed)
            boomerangTrack.OnUpdate_BoomerangTrack();
    }

    /// <summary>
    /// True only if this very call turned it; Late relies on that to send its message once.
    /// </summary>
    public override bool MakeBoomerangAboutFace()
    {
        if (!IsGoingToTarget)
            return false;
        boomerangTrack.AboutFaceToOwner(out bool aboutFaced);
        return aboutFaced;
    }

    protected override void OnMetNobody(Vector2 from, Vector2 to)
    {
        if (!IsGoingToTarget)
            return;
        foreach (var wall in Physics.CircleCast(from, to, GetRadius(circleCollider), Layer.BlocksOrTraps))
        {
            wall.Collider.Struck?.OnStruck();
            // After the turn, further colliders on the sweep still hear OnStruck, but there are no
            // more sparks, sounds or turns.
            if (!IsGoingToTarget)
                continue;
            Object.Position = wall.Point;
            game.particles["meleeWeaponHitBlockParticles"].Emit(WallSparks, wall.Point);
            db.meleeWeaponHitBlockSoundProfile.PlaySoundEffect();
            profile.onDealDamage_sound?.PlaySoundEffect();
            MakeBoomerangAboutFace();
        }
    }

    protected override void MakeBoomerangAboutFaceOrKeepGoingForMultishot(Vector2 point)
    {
        if (!IsGoingToTarget)
            return;
        Object.Position = point;
        Creature? next = null;
        if (boomerang_multishot && Owner is { } owner)
        {
            // Elsewhere than on the thrower's machine it flies on until the next target's ID has
            // come. If the thrower has lost the connection, next stays null and it turns back.
            if (device.IsOffline || owner.player.Exists())
                next = FindNextTarget(owner, point);
            else if (!online_multishot_nextTargetNetID.HasValue)
                return;
            else if (owner.creatureStruct.ParentPlayerStruct is not { IsConnectedAndOnline: false })
                next = game.currentGameStruct.netIDDatabase.GetCreatureStruct(online_multishot_nextTargetNetID)?.creature;
            // Used up, so that the next hit waits for an ID of its own.
            online_multishot_nextTargetNetID = NetID.zero;
        }

        // If next is already the target, neither branch runs and the track goes on as it is.
        if (!next.Exists() || !next.body.Exists())
            MakeBoomerangAboutFace();
        else if (ProjectileStruct!.boomerang_targetCreatureNetID != next.NetID)
            boomerangTrack.SetNewTargetCreature(next, sendToServerIfNeeded: BelongsToAHumanPlayer);
    }

    /// <summary>The nearest foe in sight that it has not struck yet.</summary>
    private Creature? FindNextTarget(Creature owner, Vector2 point)
    {
        float reach = 2f * game.CurrentRuleset.Boomerang_MultishotMaxDistance;
        // A ruleset distance of 3 gives a reach of 6 units; 0 or less means no limit.
        float smallest = reach > 0f ? reach : float.PositiveInfinity;
        Creature? nearest = null;
        var records = game.currentGameStruct.netIDDatabase.creatureStructs;
        for (int i = 0; i < records.Count; i++)
        {
            var record = records.At(i).Value;
            if (record.factionID != owner.OpposingFaction?.id || !record.IsAlive ||
                record.creature is not { body: { } body } candidate || !body.Exists() ||
                hitCreatureNetIDs.Contains(record.netID))
            {
                continue;
            }

            float distance = Vector2.Distance(point, body.CenterPointPosition);
            // The cheap distance test comes first and spares the line cast for candidates that
            // cannot win.
            if (distance >= smallest || !body.IsCompletelyVisible(checkUiObstruction: false)
                || Physics.LineCast(Object.Position, body.CenterPointPosition, Layer.BlocksOrTraps).Any)
            {
                continue;
            }

            (nearest, smallest) = (candidate, distance);
        }

        return nearest;
    }

    /// <summary>It never leaves the room, nor what the player who threw it sees.</summary>
    public override void Late()
    {
        if (Clock.Scale <= 0f || !IsGoingToTarget)
            return;
        var position = Object.Position;
        // Nothing on the wall decal layer here counts as outside the room, and a block here as
        // inside a wall.
        if (!Physics.AtPoint(position, Layer.WallDecal_Bitmask).Any || Physics.AtPoint(position, Layer.Block_Bitmask).Any)
            MakeBoomerangAboutFace();
        else if (BelongsToAHumanPlayer && Camera.Main.Exists() && !Camera.Main.View.Contains(position) && MakeBoomerangAboutFace())
            Others.Hear(Network.message_makeBoomerangAboutFace, new(ProjectileStruct!.parentCreatureNetID));
    }

    protected override void _ReturnToPool()
    {
        (boomerang_multishot, online_multishot_nextTargetNetID) = (false, NetID.zero);
        boomerangTrack.End();
        // Without its record or weapon there is nobody to tell, but the fields and track are
        // already cleared.
        if (ProjectileStruct is not { } record || record.parentNetIDDatabase?.GetInventoryItemStruct(record.parentWeaponNetID) is not WeaponStruct weapon)
            return;
        weapon.SetWaitingForBoomerangToReturn_False();
        db.boomerangReceiveSoundProfile.PlaySoundEffect();
        game.particles[weapon.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(
            ReceiveSparks, Object.Position);
        // The owner may hold another weapon by now, whose picture must stay as it is.
        if (Owner?.CurrentWeapon is BoomerangWeapon held && held.WeaponStruct == weapon)
            held.RestoreFakeProjectileScale();
    }
}
