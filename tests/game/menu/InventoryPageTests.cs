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
        Do(first, static action => action.ExecuteAction());
        Assert.That((first.IsEquipped, second.IsEquipped), Is.EqualTo((true, false)));
        Do(second, static action => action.ExecuteAction_Secondary());
        Assert.That(second.IsMarkedAsJunk);
        Assert.That(Engine.Texts, Has.Some.Contains("[Junk]"));

        void Do(WeaponStruct weapon, Action<Action> what)
        {
            what(page.Items.First(row => row.action.InventoryItemStruct == weapon).action);
            Run(seconds: 0.2f);
        }
    }
}
