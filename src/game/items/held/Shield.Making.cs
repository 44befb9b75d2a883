/*
 * Keeps shields in circulation: CreateShieldFromStruct takes an idle one of the wanted kind or
 * builds it, and ReturnToPool strips it of owner, record and state and files it under its itemID
 * again. A shield comes out inactive and without an owner; OnBecameEquipped makes it active later.
 */
namespace Cindervale;

// Shields that nobody carries wait in the game's pool, one list for each kind.
public sealed partial class Shield
{
    private static readonly Vector2 size = new(0.16f, 1f); // of what stops others, in units

    /// <summary>A live shield for a record.</summary>
    public static Shield CreateShieldFromStruct(ShieldStruct shieldStruct)
    {
        var shield = PoolOf(shieldStruct.itemID).Take() ?? Build(shieldStruct.itemID);
        shield.itemStruct = shieldStruct;
        return shield;
    }

    /// <summary>
    /// Replaces the base version, which would destroy the object. The state becomes Null, neither
    /// raised nor lowered, so the next owner's first Raise or Lower can count as a change.
    /// </summary>
    public override void ReturnToPool()
    {
        // Pairs ignored for one owner must not carry over to the next.
        thisCollider.ForgetPairs();
        thisCollider.Enabled = false;
        (creature, itemStruct, state) = (null, null, ShieldState.Null);
        Object.SetParent(game.shieldPoolContainer, keepWorldPlacement: false);
        Object.LocalPosition = Vector2.Zero;
        Object.Active = false;
        PoolOf(itemID).Return(this);
    }

    private static FreeList<Shield> PoolOf(InventoryItemID itemID)
    {
        if (!game.shieldPool.TryGetValue(itemID, out var idle))
            game.shieldPool.Add(itemID, idle = new FreeList<Shield>());
        return idle;
    }

    private static Shield Build(InventoryItemID itemID)
    {
        // Shield_Golden gives weapon/shield_golden for the raised picture and
        // weapon/shield_golden_side for the lowered one.
        string picture = "weapon/" + itemID.ToString().ToLowerInvariant();
        var root = new SceneObject(itemID.ToString(), game.shieldPoolContainer, active: false) { Layer = Layer.Shield };
        // On a child, so that Show can shift and mirror the picture without the collider on the
        // root.
        var sprite = root.AddChild("Look").Add(new Sprite());
        var shield = new Shield
        {
            itemID = itemID,
            profile = InventoryItemProfile.Get(itemID),
            picture_lowered = Pictures.Get(picture + "_side"),
            picture_raised = Pictures.Get(picture),
            spriteRenderer = sprite,
            floatingTextPoint = root.AddChild("FloatingText", 0f, 0.7f),
        };
        // Made after the shield, which it needs as its Owner; it stays off until Show raises the
        // shield.
        shield.thisCollider = root.Add(new BoxCollider { Size = size, Enabled = false, Owner = shield });
        root.Add(shield);
        return shield;
    }
}

public sealed partial class Game
{
    internal readonly Dictionary<InventoryItemID, FreeList<Shield>> shieldPool = [];

    internal SceneObject shieldPoolContainer => field ??= new SceneObject("IdleShields", Object, active: false);
}
