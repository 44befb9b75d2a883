namespace Cindervale;

/// <summary>
/// Hurts whoever is careless. This class does what all traps have in common, and all that spikes do. It stands in the middle of its cell; what can be seen of it hangs on
/// the block on which it is mounted.
/// </summary>
public partial class Trap : DungeonRoomObject, IStrikable
{
    private const float HeightOfHangingSpikes = 0.6f; // of those on a floor
    private const float BesidePoints = 0.05f; // units: they push away whoever touches them

    public TrapProfile profile = null!;

    /// <summary>All that is mounted, and turns with the place where it is.</summary>
    public SceneObject containerToRotate = null!;

    public AlterantRebuilder alterantRebuilder = null!;
    public SceneObject? linecastPoint_start;
    public SceneObject? linecastPoint_end;
    public SceneObject? projectileSpawnPoint;

    /// <summary>What nobody can see does nothing.</summary>
    public Sprite visibilitySprite = null!;

    public SceneObject? spikes;
    public HotPoints? hotPoints;

    /// <summary>Of spikes: whoever touches them is hurt.</summary>
    public Collider? points;

    /// <summary>Glows while it waits for somebody.</summary>
    public CreatureTell? tell;

    [Own] public TrapStruct? trapStruct;
    [Own] private TrapPositionID positionID;

    /// <summary>It hangs on a block to the east.</summary>
    public bool IsFacingWest => positionID == TrapPositionID.EastBlock;
    public bool IsOnCeiling => positionID == TrapPositionID.Ceiling;

    public virtual Element Element => profile.element;

    /// <summary>The angle of what turns.</summary>
    public virtual float CurrentZRotation => 0f;

    /// <summary>Shots break on the points of spikes as they do on rock.</summary>
    bool IStrikable.StopsShots => id == DungeonRoomObjectID.Trap_Spikes;

    /// <summary>It hurts nobody who stands still.</summary>
    public bool OnlyWaits => spikes != null || profile.performsLinecasts;

    /// <summary>All that it ever touches, in the world.</summary>
    public virtual Box Reach => visibilitySprite.WorldBounds;

    /// <summary>Whether most of what hurts is there now.</summary>
    public virtual bool HurtsIn(in Box area) => Reach.Overlaps(area);

    /// <summary>Whether whoever stays there will touch it, though it watches nobody.</summary>
    public bool ComesBy(in Box body) => points?.Bounds.Overlaps(body.Enlarged(BesidePoints)) ?? !profile.performsLinecasts && Reach.Overlaps(body);

    /// <summary>Whether somebody who stands there is hurt sooner or later.</summary>
    public bool Endangers(in Box body) => Reach.Overlaps(body) || profile.performsLinecasts && Line.Overlaps(body);

    /// <summary>In units, from middle to middle.</summary>
    internal static float DistanceOfHeroes(Vector2 from, float atMost, Creature? except = null)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } creature && creature != except && hero.Exists())
                atMost = MathF.Min(atMost, Vector2.Distance(hero.CenterPointPosition, from));
        }

        return atMost;
    }

    /// <summary>Likewise, from the nearest point of a line.</summary>
    protected static float DistanceOfHeroes(Vector2 from, Vector2 to, float atMost)
    {
        var way = to - from;
        float length = way.LengthSquared();
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } hero } || !hero.Exists())
                continue;
            var there = hero.CenterPointPosition;
            var nearest = length > 0f ? from + way * Math.Clamp(Vector2.Dot(there - from, way) / length, 0f, 1f) : from;
            atMost = MathF.Min(atMost, Vector2.Distance(there, nearest));
        }

        return atMost;
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        trapStruct = (TrapStruct)objectStruct!;
        SetRuntimeVars(trapStruct.positionID);
        if (MagicLight.Of(null, Element.id).Dye is { } dye) // or the first foe whom it strikes would wait for its pictures
            game.particles.Prepare(Element.id.MarkOfHeroes(Game.MarkOfTraps), dye);
    }

    /// <summary>Mounts it.</summary>
    public virtual void SetRuntimeVars(TrapPositionID newPositionID)
    {
        positionID = newPositionID;
        var (angle, isMirrored) = positionID switch
        {
            TrapPositionID.Ceiling => (-90f, false),
            TrapPositionID.Floor => (90f, false),
            TrapPositionID.EastBlock => (0f, true), // light falls from above on both walls
            _ => (0f, false),
        };
        containerToRotate.LocalPosition = -positionID.IntoTheRoom();
        containerToRotate.LocalAngle = angle;
        containerToRotate.LocalScale = new Vector2(isMirrored ? -1f : 1f, 1f);
        if (spikes != null && positionID != TrapPositionID.Floor)
            spikes.LocalScale = new Vector2(1f, HeightOfHangingSpikes);
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
        {
            SetLastFramePositionsAsCurrentPosition();
        }
        else if (profile.performsLinecasts)
        {
            WatchLine();
            ShowLine();
        }
        else
        {
            OnTrapUpdate();
        }
    }

    protected virtual void OnTrapUpdate()
    {
        if (hotPoints == null || !visibilitySprite.IsVisible)
            return;
        LookAhead();
        hotPoints.Alarm = Alarm;
        var place = visibilitySprite.WorldBounds;
        hotPoints.IsBehindFoes = PassesBehindGreat(place.Min, place.Max, radius: 0f) || IsFoeAtPoints;
    }

    protected virtual void SetLastFramePositionsAsCurrentPosition() { }

    /// <summary>Somebody touches its points.</summary>
    internal void ProcessCollision(in Contact contact)
    {
        if (!game.CanPlayMinorSoundEffects || contact.PointCount == 0 || contact.Other.Creature is not { } creature)
            return;
        var at = contact.Point0;
        if (creature.CanReceiveDamageFromTrap(this) && !creature.CanBlockDamageFromXPosition(at.X)
            && Hurt(creature, NewDamageBlob(), at, at, FactionID.Neutral))
        {
            hotPoints?.Flash();
        }
    }

    private const float SizeOfMarkOnFoes = 0.8f; // one looks for his own blows first

    protected DamageBlob NewDamageBlob() => new(trapStruct!.AlterantTracker, InventoryItemID.Null, Element.id, DamageSource.Generic);

    /// <returns>Whether it counts.</returns>
    protected bool Hurt(Creature creature, in DamageBlob blob, Vector2 from, Vector2 wound, FactionID by)
    {
        var bloodType = creature.body!.bloodType; // afterwards, he may have none
        if (!creature.creatureStruct.ReceiveDamage(null, from, blob, this, new LastHitInfo(InventoryItemID.Null, blob.elementID, by)))
            return false;
        game.SplashBloodAndCreateDecal(wound, bloodType);
        if (!creature.BelongsToAPlayer && creature.body is { } body && body.Exists())
            game.ShowImpact(wound, Game.MarkOfTraps, blob.elementID, isOfFoe: false, body.CenterPointPosition - from, creature, isCritical: false, SizeOfMarkOnFoes);
        return true;
    }
}

/// <summary>Tells its trap of every touch.</summary>
public sealed class TrapCollider : CinderBehaviour
{
    public Trap parentTrap = null!;

    public override void OnTouchBegan(in Contact contact) => parentTrap.ProcessCollision(contact);
    public override void OnTouchLasts(in Contact contact) => parentTrap.ProcessCollision(contact);
}
