namespace Cindervale.Tests;

public sealed class InventoryPageTests : GameTest
{
    [Test]
    public void WeaponsAreTakenInHandAndCalledJunkFromTheirPage()
    {
        var ground = new TrainingGround("####", "#h.#", "####");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var (first, second) = (ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical), ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Fire));
        Game.AssignPlayerHUDs();
        Step(2);
        Press(KeyCode.I);
        Run(seconds: 1f);
        var page = Singletons.canvasMenu.CurrentCategory!;
        Assert.That(page.Items, Has.Count.EqualTo(2));
        RowOf(first).action.ExecuteAction();
        Run(seconds: 0.2f);
        Assert.That((first.IsEquipped, second.IsEquipped), Is.EqualTo((true, false)));
        page.SetSelectedItem(RowOf(second));
        Singletons.canvasMenu.confirmSmallB = true;
        Run(seconds: 0.2f);
        Assert.That(second.IsMarkedAsJunk);
        Assert.That(Engine.Texts, Has.Some.Contains("[Junk]"));

        CategoryItem RowOf(WeaponStruct weapon) => page.Items.First(row => row.action.InventoryItemStruct == weapon);
    }

    [Test]
    public void TheKeyForMorePutsAWeaponOnTheWheelOfItsOwner()
    {
        var ground = new TrainingGround("####", "#h.#", "####");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Game.AssignPlayerHUDs();
        var player = hero.player!.playerStruct!;
        player.weaponSelectorPrefs.SetLayoutID(WeaponSelectorLayoutID.Radial, tellServerIfNeeded: false);
        player.weaponSelectorData.RemoveWeapon(weapon.netID);
        Step(2);
        foreach (var key in new[] { KeyCode.I, KeyCode.T, KeyCode.Down, KeyCode.Return })
        {
            Press(key);
            Run(seconds: 0.5f);
        }

        Assert.That(player.weaponSelectorData.ContainsWeapon(WeaponSelectorLayoutID.Radial, weapon.netID));
        Assert.That(Singletons.canvasMenu.IsShowingAndNotSliding && !Database.gameState_usingContextMenu.IsOnStack);
    }
}
