namespace Cindervale;

public abstract partial class InventoryItemStruct
{
    /// <summary>The thing itself, as it is drawn in the world; blades lie to the right, and bottles are empty.</summary>
    public virtual Picture Picture =>
        Pictures.Get("item/" + itemID.ToString()[(itemID.ToString().IndexOf('_', StringComparison.Ordinal) + 1)..].ToPictureName());

    /// <summary>The sign of its kind, for whoever is told that he has it now; null for materials and runes.</summary>
    public Picture? NotificationSprite => this switch
    {
        WeaponStruct => game.notificationSystem.icon_weapon,
        ShieldStruct => game.notificationSystem.icon_shield,
        { IsPotion: true } => game.notificationSystem.icon_potion,
        _ => null,
    };
}

public partial class WeaponStruct
{
    public override Picture Picture
    {
        get
        {
            if (WeaponRow.Get(itemID) is not { picture.Length: > 0 } row)
                return Pictures.Get("item/weapon_fragment");
            string[] shapes = row.PicturesOf(elementID);
            if (!row.isForged)
                return Pictures.Get(shapes[0]);
            return ParentCreatureStruct is { factionID: FactionID.Dark } foe
                ? WeaponFinish.OfFoe(shapes, netID, foe.ParentDungeonRoomStruct?.roomNumber ?? 0)
                : WeaponFinish.Of(shapes, rarityTierCombo, nameIndex);
        }
    }
}

public sealed partial class ShieldStruct
{
    public override Picture Picture => Pictures.Get("weapon/" + itemID.ToString().ToLowerInvariant());
}

public sealed partial class SimpleItemStruct
{
    public override Picture Picture => vesselStruct is { } vessel ? PotionObject.PictureOf(vessel, "body") : base.Picture;
}
