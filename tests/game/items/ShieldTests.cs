/*
 * Checks the shield that a hero carries: whom it stops, from which side it blocks, what it enters
 * in the journal and how it passes to another owner. Each test begins with a hero, a friend to his
 * right, and a serpent shield on the hero that is still lowered. Tests raise and lower it directly
 * and then ask the physics, the hero or the journal what came of it.
 */
namespace Cindervale.Tests;

public sealed class ShieldTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature friend = null!;

    /// <summary>
    /// Looked up at each use, so it means another object once the hero is given another shield.
    /// </summary>
    private Shield Shield => hero.CurrentShield!;

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#.h..f.....#", height: 3);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        friend = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('f'));
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Run(seconds: 0.3f);
    }

    [Test]
    public void ItStopsFoesWhileItIsUpAndFriendsNever()
    {
        float place = Shield.Object.Position.X;
        Assert.That(Physics.InCircle(hero.body!.shieldPointFront.Position, 0.2f, Layer.Shield_Bitmask).Any, Is.False);
        Shield.Raise(out bool becameRaised);
        Shield.Raise(out bool again);
        Assert.That((becameRaised, again, Shield.Object.Position.X > place), Is.EqualTo((true, false, true)), "it comes from the back to the front");
        Assert.That(Physics.InCircle(hero.body.shieldPointFront.Position, 0.2f, Layer.Shield_Bitmask).First?.Owner, Is.EqualTo(Shield));
        Assert.That(Shield.thisCollider.Ignores(friend.body!.MainCreatureCollider.thisCollider));
        friend.ApplyBody(CreatureBodyID.Dog, isMidGame: true, MethodCaller.Other);
        // The body is read again after the change, because it may have brought a new collider for
        // which the ignoring has to be set up afresh.
        Assert.That(Shield.thisCollider.Ignores(friend.body!.MainCreatureCollider.thisCollider), "also in another body");

        float x = hero.body.CenterPointPosition.X;
        // The hero faces right, so a blow from one unit ahead is blocked and one from behind is
        // not. Once the shield is lowered, the blow from ahead gets through too.
        Assert.That((hero.CanBlockDamageFromXPosition(x + 1f), hero.CanBlockDamageFromXPosition(x - 1f)), Is.EqualTo((true, false)));
        Shield.Lower(out bool becameLowered);
        Assert.That((becameLowered, hero.CanBlockDamageFromXPosition(x + 1f)), Is.EqualTo((true, false)));
    }

    [TestCase(12u, 1)]
    [TestCase(0u, 0, TestName = "nobody boasts of a hit that would have done nothing")]
    public void BlocksAreRemembered(uint damage, int hits)
    {
        var journal = hero.creatureStruct.journal ??= new Journal();
        ushort room = hero.creatureStruct.GameStruct!.CurrentRoomNumber;
        // The page must exist before the block is entered, and it is the one of the room the run
        // is in now.
        journal.EnsurePageExists(room);
        Shield.Raise(out _);
        Shield.OnBlockedDamage(damage);
        Assert.That(journal.GetPage(room).incomingHitsBlocked, Is.EqualTo((uint)hits));
    }

    [Test]
    public void ItWaitsForItsNextOwnerWithoutMemories()
    {
        // Kept apart because Shield means the golden one after the next gift. The serpent shield
        // is put away while raised, yet the friend must receive the very same object lowered and
        // with its collider off.
        var first = Shield;
        Shield.Raise(out _);
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Assert.That((Shield.itemID, Shield.IsLowered, first.Object.ActiveInTree), Is.EqualTo((InventoryItemID.Shield_Golden, true, false)));
        ground.Give(friend, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Assert.That((friend.CurrentShield, first.IsLowered, first.thisCollider.Enabled), Is.EqualTo((first, true, false)));
    }
}
