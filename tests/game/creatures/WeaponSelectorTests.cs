/*
 * Checks that the weapon selector and the keyboard shortcuts of a player keep up with what he
 * owns. Enter makes a new hero before each test, Give hands him a weapon through his inventory,
 * and the tests then read the slots or the shortcut. Slots and shortcuts refer to weapons by
 * netID, which is why Give enters each weapon in the database before the hero acquires it.
 */
namespace Cindervale.Tests;

public sealed class WeaponSelectorTests : GameTest
{
    private Creature hero = null!;
    private PlayerStruct player = null!;

    [SetUp]
    public void Enter()
    {
        var ground = TrainingGround.Hall("#.h..#");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        player = hero.PlayerStruct!;
    }

    private WeaponStruct Give(InventoryItemID itemID)
    {
        var weapon = new WeaponStruct(itemID);
        Game.currentGameStruct.netIDDatabase.InsertNewStruct(weapon, NetIDType.Master);
        hero.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: false, transferringFromOtherCreature: false);
        return weapon;
    }

    [Test]
    public void NewWeaponsFindAPlaceUnlessThePlayerSortsThemHimself()
    {
        var (axe, bow) = (Give(InventoryItemID.Weapon_Axe), Give(InventoryItemID.Weapon_Bow));
        App.Global.options.inventory_addNewWeaponsToSelector.SetEnabled(false, saveToDisk: false);
        var katana = Give(InventoryItemID.Weapon_Katana);
        // Switched on again before anything is asserted, because the option belongs to the whole
        // App and would outlast a failed test.
        App.Global.options.inventory_addNewWeaponsToSelector.SetEnabled(true, saveToDisk: false);
        int PlaceOf(WeaponStruct weapon) => player.weaponSelectorData.GetSlotIndexForWeapon(WeaponSelectorLayoutID.Radial, weapon.netID);
        // The katana came while the option was off, so it has no slot, which reads as -1.
        Assert.That((PlaceOf(axe), PlaceOf(bow), PlaceOf(katana)), Is.EqualTo((0, 1, -1)));

        player.weaponSelectorData.RemoveWeapon(axe.netID);
        player.weaponSelectorData.OnPlayerAcquiredItem(katana);
        // The second call must change nothing: the katana has taken slot 0, which the axe left,
        // and with the bow that makes two filled slots, not three.
        player.weaponSelectorData.OnPlayerAcquiredItem(katana);
        Assert.That((PlaceOf(katana), player.weaponSelectorData.radial_slotDatas.Count(static slot => slot.ContainsItem)), Is.EqualTo((0, 2)));
    }

    [Test]
    public void ASmallerGridKeepsWhatStillFits()
    {
        var weapons = Enumerable.Range(0, 5).Select(_ => Give(InventoryItemID.Weapon_Axe)).ToArray();
        player.weaponSelectorPrefs.SetGridTotalRowsAndColumns(1, 3, player.weaponSelectorData, tellServerIfNeeded: false);
        // Of five axes in a grid of one row and three columns, the first three stay, in the order
        // in which they were given.
        Assert.That(
            player.weaponSelectorData.grid_slotDatas.Select(static slot => slot.itemNetID), Is.EqualTo(weapons.Take(3).Select(static weapon => weapon.netID)));
        player.weaponSelectorPrefs.SetGridTotalRowsAndColumns(99, 99, player.weaponSelectorData, tellServerIfNeeded: false);
        Assert.That(player.weaponSelectorData.grid_slotDatas, Has.Length.EqualTo(WeaponSelectorData.Grid_MaxSlots));
    }

    [Test]
    public void AKeyOnlyBringsWhatThePlayerStillOwns()
    {
        var bow = Give(InventoryItemID.Weapon_Bow);
        player.AssignKeyboardWeaponShortcut(3, bow.netID, showNotification: true);
        Assert.That(player.GetItemStructViaKeyboardWeaponShortcut(3), Is.SameAs(bow));
        // Only the owner changes here, not the shortcut, so the lookup has to check ownership each
        // time it is asked.
        bow.parentInventoryNetID = new NetID(NetIDType.Master, 999);
        Assert.That(player.GetItemStructViaKeyboardWeaponShortcut(3), Is.Null);
    }
}
