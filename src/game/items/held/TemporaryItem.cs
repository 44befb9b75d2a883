namespace Cindervale;

/// <summary>
/// Something that is carried before the body instead of a weapon: a key. It is thrown by the press that would strike, and lost whenever its carrier needs his
/// hands. Then it lies in the room again.
/// </summary>
public sealed partial class TemporaryItem : CinderBehaviour
{
    private static readonly SoundEffectProfile pickupSound = new("key");

    public TemporaryItemID id;

    /// <summary>What it becomes when it is thrown.</summary>
    public GibID gibID;

    public bool IsActive => Object.Active;

    /// <summary>Keys are large and made of iron: what shoots along the floor does not get past one. Kittens are no shields.</summary>
    public bool blocksHorizontalLineOfSightTraps => id is TemporaryItemID.Key or TemporaryItemID.Key_White;

    /// <summary>Null if nothing of that kind can be carried.</summary>
    public static TemporaryItem? InstantiateTemporaryItem(GibID gibID, SceneObject container)
    {
        if (gibID.ToTemporaryItemID() is var id && id == TemporaryItemID.Null || gibID.Template() is not { } profile)
            return null;
        var item = db.TemporaryItemPool(id).Take();
        if (item == null)
        {
            var thing = new SceneObject(id.ToString(), container, active: false);
            thing.Add(new Sprite { Picture = profile.Picture, SortingLayer = SortingLayers.HeldItems });
            item = thing.Add(new TemporaryItem { id = id, gibID = gibID });
        }

        item.Object.SetParent(container, keepWorldPlacement: false);
        item.Object.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
        item.Object.Active = true;
        if (game.CanPlayMinorSoundEffects)
            pickupSound.PlaySoundEffect();
        return item;
    }

    public void ReturnTemporaryItemToPool()
    {
        Object.Active = false;
        Object.SetParent(db.Object, keepWorldPlacement: false);
        db.TemporaryItemPool(id).Return(this);
    }

    /// <summary>The press that would strike throws it away.</summary>
    public void OnCreatureBodyUpdate(CreatureBody body)
    {
        if (!body.requests.attackIsDown)
            return;
        var carrier = body.creature;
        if (device.isOnline)
        {
            // The server says when it flies.
            if (carrier.IsControlledByDevice && !body.WaitsForKeyToFly)
            {
                body.online_frameNumber_messageSentToThrowKey = Clock.FrameNumber;
                Others.Hear(Network.message_setCreatureAttackState, new(carrier.NetID, InputActionState.Down, 0));
            }

            return;
        }

        carrier.ThrowTemporaryItem(TemporaryItemThrowEvent.FullThrow, showMainItem: true);
        body.OnThrewTemporaryItem();
    }

    /// <summary>Online, the server says when.</summary>
    public void CreateGibAndThrowGib(CreatureBody body, TemporaryItemThrowEvent throwEvent)
    {
        var record = body.creature.creatureStruct;
        var keyNetID = record.holdingImportantGibNetID;
        record.holdingImportantGibNetID = NetID.zero;
        body.hopper?.Hop();
        if (record.parentNetIDDatabase?.GetGibStruct(keyNetID) is not { } key)
        {
            Log.Warn($"WARNING: TemporaryItem.CreateGibAndThrowGib: gibStruct is null, not found for gibNetID {keyNetID}");
            game.importantGibPoller.OnGibLost(gibID);
            return;
        }

        key.beingHeldByCreatureNetID = NetID.zero;
        (key.position, key.velocity) = (Object.Position, throwEvent.Velocity(body.IsFacingWest));
        (key.InstantiateGib() as Gib_Treasure)?.OnThrown();
        if (throwEvent == TemporaryItemThrowEvent.FullThrow && body.BelongsToAPlayer)
            game.OnAPlayerThrewTemporaryItem();
    }
}

public partial class Database
{
    private readonly Dictionary<TemporaryItemID, FreeList<TemporaryItem>> temporaryItemPool = [];

    internal FreeList<TemporaryItem> TemporaryItemPool(TemporaryItemID id)
    {
        if (!temporaryItemPool.TryGetValue(id, out var free))
            temporaryItemPool.Add(id, free = new FreeList<TemporaryItem>());
        return free;
    }
}
