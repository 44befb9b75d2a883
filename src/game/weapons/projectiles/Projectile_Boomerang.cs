namespace Cindervale;

/// <summary>Flies out to its target, with luck on to others, and comes back to the hand that threw it.</summary>
public sealed partial class Projectile_Boomerang : Projectile
{
    private const float CloseEnough = 0.4f; // units
    private const float WiderOfHeroes = 2f;
    private const int ReceiveSparks = 18;
    private const int WallSparks = 60;

    [Own] public readonly BoomerangTrack boomerangTrack;

    /// <summary>A hero's turns so fast that one sees a whirl of light, out and back.</summary>
    private Sprite whirl = null!;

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
            return Vector2.Distance(hand, position) <= CloseEnough || !isOfWheel && (turned < hand.X && hand.X <= position.X || position.X <= hand.X && hand.X < turned);
        }
    }

    protected override void AddOwnLook() => whirl = transformToScaleForSize.AddChild("Whirl").Add(
        new Sprite { Picture = Pictures.Get("fx/whirl"), SortingLayer = SortingLayers.HeroesBlows, Enabled = false });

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
        if (aboutFaced)
            TellWayBack();
        return aboutFaced;
    }

    protected override void ShowTrail()
    {
        base.ShowTrail();
        if (!FactionIsLight)
            return;
        var color = MagicLight.OutlineOf(Owner) ?? WeaponRow.Get(InventoryItemID.Weapon_Boomerang)!.LightOf(profile.elementID, Owner);
        (whirl.Enabled, whirl.Tint) = (true, color);
        (trail!.Width, trail.Color, trail.EndColor) = (profile.trailWidth * WiderOfHeroes, color, color.WithAlpha(0f));
    }

    /// <summary>Whoever waits for it holds out his hand.</summary>
    internal void ShowWayBack()
    {
        if (Owner is { BelongsToAPlayer: true, body: { } body, CurrentWeapon: BoomerangWeapon held } && body.Exists()
            && Vector2.Distance(Object.Position, body.CenterPointPosition) > RangedWeapon.ArmsLength)
        {
            held.HoldOutHand();
        }
    }

    /// <summary>Friends may see its victim elsewhere: theirs would fly on.</summary>
    private void TellWayBack()
    {
        if (BelongsToAHumanPlayer && Owner is { NetID: var thrower })
            Others.Hear(Network.message_setNextBoomerangTarget, new(thrower, thrower));
    }

    /// <summary>If it flies at nobody it turns around at once; whom it flies at it strikes first.</summary>
    internal void BeCalledBack()
    {
        if (ProjectileStruct is { } record && (IsGoingToTarget ? !boomerangTrack.targetTransform.Exists() : record.speed == ProjectileSpeed.Slow))
            HurryBackEverywhere(record);
    }

    private void HurryBackEverywhere(ProjectileStruct record)
    {
        HurryBack();
        Others.Hear(Network.message_makeBoomerangAboutFace, new(record.parentCreatureNetID));
    }

    /// <summary>Rooms that slow down all shots don't slow down this.</summary>
    internal void HurryBack()
    {
        if (ProjectileStruct is { speed: ProjectileSpeed.Slow } record)
            record.speed = ProjectileSpeed.Default;
        boomerangTrack.AboutFaceToOwner(out _);
    }

    protected override void OnHurt(Vector2 place)
    {
        if (Owner is { BelongsToAPlayer: true, CurrentWeapon: BoomerangWeapon held })
            held.ShowWay(place);
        if (isOfWheel)
            SpareInWheel(hitCreatureNetIDs[^1]);
    }

    protected override void OnMetNobody(Vector2 from, Vector2 to)
    {
        if (!IsGoingToTarget || IsInWheel || Physics.CircleCast(from, to, circleCollider.WorldRadius, Layer.BlocksOrTraps).First is not { } wall)
            return;
        game.particles["meleeWeaponHitBlockParticles"].Emit(WallSparks, wall.Point);
        db.meleeWeaponHitBlockSoundProfile.PlaySoundEffect();
        wall.Collider.Struck?.OnStruck();
        MakeBoomerangAboutFace();
    }

    protected override void MakeBoomerangAboutFaceOrKeepGoingForMultishot(Vector2 point)
    {
        if (!IsGoingToTarget || IsInWheel)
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
        if (Clock.Scale <= 0f || !IsGoingToTarget || ProjectileStruct is not { } record)
            return;
        var position = Object.Position;
        if (!game.IsInRoom(position))
            MakeBoomerangAboutFace();
        else if (BelongsToAHumanPlayer && Camera.Main.Exists() && !Camera.Main.Shows(position))
            HurryBackEverywhere(record); // others see more, or less
    }

    protected override void _ReturnToPool()
    {
        boomerang_multishot = whirl.Enabled = false;
        boomerangTrack.End();
        var (next, endsWheel) = (NextOfWheel, isOfWheel);
        LeaveWheel();
        if (ProjectileStruct is not { } record || record.parentNetIDDatabase?.GetInventoryItemStruct(record.parentWeaponNetID) is not WeaponStruct weapon)
            return;
        if (next != null)
            weapon.SetWaitingForBoomerangToReturn_True(next.ProjectileStruct!.netID);
        else
            weapon.SetWaitingForBoomerangToReturn_False();
        db.boomerangReceiveSoundProfile.PlaySoundEffect();
        game.particles[weapon.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(
            ReceiveSparks, Object.Position);
        if (Owner?.CurrentWeapon is BoomerangWeapon held && held.WeaponStruct == weapon)
        {
            held.RestoreFakeProjectileScale();
            held.DoEquipmentScaling(andRotate: false);
            held.Catch(Owner.body is { } body ? body.CenterPointPosition - Object.Position : default);
            if (endsWheel && next == null)
                held.EndWheel();
            TellWayBack(); // also of one that was back before it had left the hand for them
        }
    }
}
