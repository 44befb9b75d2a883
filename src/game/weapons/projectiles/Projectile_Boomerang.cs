namespace Cindervale;

/// <summary>Flies out to its target, with luck on to others, and comes back to the hand that threw it.</summary>
public sealed class Projectile_Boomerang : Projectile
{
    private const float CloseEnough = 0.4f; // units
    private const int ReceiveSparks = 10;
    private const int WallSparks = 60;

    [Own] public readonly BoomerangTrack boomerangTrack;

    public Projectile_Boomerang() => boomerangTrack = new BoomerangTrack(this);

    public override bool IsBoomerang => true;
    private bool IsGoingToTarget => ProjectileStruct is { boomerang_projectileState: BoomerangProjectileState.GoingToTarget };

    /// <summary>In reach of the hand, or past it since it turned around.</summary>
    public override bool IsCloseEnoughToBeAbsorbedByOwner
    {
        get
        {
            if (ProjectileStruct is not { IsReturningToOwner: true } record)
                return false;
            if (boomerangTrack.targetTransform is not { } target || !target.Exists())
                return true;
            var (hand, position) = (target.Position, Object.Position);
            float turned = record.boomerang_aboutFacePositionX;
            return Vector2.Distance(hand, position) <= CloseEnough || turned < hand.X && hand.X <= position.X || position.X <= hand.X && hand.X < turned;
        }
    }

    protected override void StepTrack()
    {
        if (!isBeingDestroyed)
            boomerangTrack.OnUpdate_BoomerangTrack();
    }

    /// <summary>Whoever stands at arm's length is struck before it has left the hand: else it would fly on to the end of the room.</summary>
    public void TurnIfItHasStruck()
    {
        if (hitCreatureNetIDs.Count > 0)
            MakeBoomerangAboutFaceOrKeepGoingForMultishot(Object.Position);
    }

    public override bool MakeBoomerangAboutFace()
    {
        if (!IsGoingToTarget)
            return false;
        boomerangTrack.AboutFaceToOwner(out bool aboutFaced);
        if (aboutFaced && BelongsToAHumanPlayer)
            Others.Hear(Network.message_makeBoomerangAboutFace, new(Owner!.NetID)); // others may see its victim elsewhere
        return aboutFaced;
    }

    protected override void OnMetNobody(Vector2 from, Vector2 to)
    {
        if (!IsGoingToTarget || Physics.CircleCast(from, to, GetRadius(circleCollider), Layer.BlocksOrTraps).First is not { } wall)
            return;
        game.particles["meleeWeaponHitBlockParticles"].Emit(WallSparks, wall.Point);
        db.meleeWeaponHitBlockSoundProfile.PlaySoundEffect();
        wall.Collider.Struck?.OnStruck();
        MakeBoomerangAboutFace();
    }

    protected override void MakeBoomerangAboutFaceOrKeepGoingForMultishot(Vector2 point)
    {
        if (!IsGoingToTarget)
            return;
        Object.Position = point;
        if (Owner is { } owner && boomerang_multishot && FindNextTarget(owner, point) is { } next)
            boomerangTrack.SetNewTargetCreature(next);
        else
            MakeBoomerangAboutFace();
    }

    /// <summary>The nearest foe in sight that it has not struck yet.</summary>
    private Creature? FindNextTarget(Creature owner, Vector2 point)
    {
        float reach = 2f * game.CurrentRuleset.Boomerang_MultishotMaxDistance;
        float smallest = reach > 0f ? reach : float.PositiveInfinity;
        Creature? nearest = null;
        var records = game.currentGameStruct.netIDDatabase.creatureStructs;
        for (int i = 0; i < records.Count; i++)
        {
            var record = records.At(i).Value;
            if (record.factionID != owner.OpposingFaction?.id || !record.IsAlive || record.IsKitten ||
                record.creature is not { body: { } body } candidate || !body.Exists() ||
                hitCreatureNetIDs.Contains(record.netID))
            {
                continue;
            }

            float distance = Vector2.Distance(point, body.CenterPointPosition);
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
        if (!Physics.AtPoint(position, Layer.WallDecal_Bitmask).Any || Physics.AtPoint(position, Layer.Block_Bitmask).Any)
            MakeBoomerangAboutFace();
        else if (BelongsToAHumanPlayer && Camera.Main.Exists() && !Camera.Main.View.Contains(position))
            MakeBoomerangAboutFace();
    }

    protected override void _ReturnToPool()
    {
        boomerang_multishot = false;
        boomerangTrack.End();
        if (ProjectileStruct is not { } record || record.parentNetIDDatabase?.GetInventoryItemStruct(record.parentWeaponNetID) is not WeaponStruct weapon)
            return;
        weapon.SetWaitingForBoomerangToReturn_False();
        db.boomerangReceiveSoundProfile.PlaySoundEffect();
        game.particles[weapon.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(
            ReceiveSparks, Object.Position);
        if (Owner?.CurrentWeapon is BoomerangWeapon held && held.WeaponStruct == weapon)
            held.RestoreFakeProjectileScale();
    }
}
