namespace Cindervale.Tests;

public sealed class ShieldTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature friend = null!;

    private Shield Shield => hero.CurrentShield!;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround("############", "#..........#", "#..........#", "#.h..f.....#", "############");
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
        Assert.That(Shield.thisCollider.Ignores(friend.body!.MainCreatureCollider.thisCollider), "also in another body");

        float x = hero.body.CenterPointPosition.X;
        Assert.That((hero.CanBlockDamageFromXPosition(x + 1f), hero.CanBlockDamageFromXPosition(x - 1f)), Is.EqualTo((true, false)));
        Shield.Lower(out bool becameLowered);
        Assert.That((becameLowered, hero.CanBlockDamageFromXPosition(x + 1f)), Is.EqualTo((true, false)));
    }

    [Test]
    public void ItCoversAtOnceWhoeverHasBegunToTurn()
    {
        hero.body!.pendingMovementDirection = Direction.West;
        Step(2);
        Shield.Raise(out _);
        Assert.That(hero.CanBlockDamageFromXPosition(hero.body.CenterPointPosition.X - 1f));
    }

    [TestCase(12u, 1)]
    [TestCase(0u, 0, TestName = "nobody boasts of a hit that would have done nothing")]
    public void BlocksAreRemembered(uint damage, int hits)
    {
        var journal = hero.creatureStruct.journal ??= new Journal();
        ushort room = hero.creatureStruct.GameStruct!.CurrentRoomNumber;
        journal.EnsurePageExists(room);
        Shield.Raise(out _);
        Shield.OnBlockedDamage(damage);
        Assert.That(journal.GetPage(room).incomingHitsBlocked, Is.EqualTo((uint)hits));
    }

    [Test]
    public void NobodyReadsThatHeHasBlockedWhatHurtsHim()
    {
        const uint Lost = 3;
        Shield.Raise(out _);
        Shield.OnBlockedDamage(5);
        Run(seconds: 0.1f);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Has.Count.EqualTo(1));
        hero.creatureStruct.ReceiveDamage(null, hero.body!.CenterPointPosition, new DamageBlob(Lost), null, default);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts.Select(static text => text.Amount), Is.EqualTo(new[] { Lost }));
    }

    [Test]
    public void TheHeavierABladeIsTheFurtherItIsSeenToDriveBackWhoeverStopsIt()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + Vector2.UnitX, allowAI: false);
        Shield.Raise(out _);
        Step();
        var place = Shield.spriteRenderer.Object.LocalPosition;
        float[] ways = [.. new[] { InventoryItemID.Weapon_Katana, InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Flail }.Select(WayBefore)];
        Assert.That(ways, Is.Ordered.And.Unique);
        Assert.That(ways[0], Is.GreaterThan(0.15f));
        Assert.That(Shield.spriteRenderer.Object.LocalPosition, Is.EqualTo(place), "it comes up again");

        float WayBefore(InventoryItemID weapon)
        {
            ground.Arm(foe, weapon, ElementID.Physical);
            Step();
            Shield.StopBlade(new DamageBlob(1, weapon), foe, foe.CurrentWeapon!);
            float farthest = 0f;
            for (int frame = 0; frame < 60; frame++)
            {
                Step();
                farthest = MathF.Max(farthest, hero.body!.Object.Position.X - hero.body.puppet!.Body.Position.X);
            }

            return farthest;
        }
    }

    [Test]
    public void AShotOfOneOfTheGreatDrivesHimBackOverTheFloorAndHisShieldGoesAlong()
    {
        Shield.Raise(out _);
        Step();
        var cover = Shield.cover.Object;
        var place = cover.Position;
        float[] ways = [.. new[] { false, true }.Select(WayBefore)];
        Assert.That(ways[1], Is.GreaterThan(2f * ways[0]).And.GreaterThan(0.5f));
        Assert.That(Vector2.Distance(cover.Position, place), Is.LessThan(0.01f), "it comes up again");

        float WayBefore(bool isGreat)
        {
            var shooter = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('f') + new Vector2(4f, 0f), allowAI: false, isElite: isGreat);
            Shield.OnBlockedDamage(5, shooter, WeaponRow.Get(InventoryItemID.Weapon_Bow));
            float farthest = 0f;
            for (int frame = 0; frame < 60; frame++)
            {
                Step();
                farthest = MathF.Max(farthest, place.X - cover.Position.X);
            }

            return farthest;
        }
    }

    [Test]
    public void NobodysPictureIsThrownByWhatAFriendStops([Values] bool withFriend)
    {
        if (!withFriend)
            friend.player!.SetPlayerEnabled(false);
        Shield.Raise(out _);
        Run(seconds: 1f);
        var place = Camera.Main!.Object.Position;
        Shield.OnBlockedDamage(5, weapon: WeaponRow.Get(InventoryItemID.Weapon_Bow));
        Step();
        Assert.That(Vector2.Distance(Camera.Main.Object.Position, place) > 0.02f, Is.EqualTo(!withFriend));
    }

    [Test]
    public void ItWaitsForItsNextOwnerWithoutMemories()
    {
        var first = Shield;
        Shield.Raise(out _);
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Assert.That((Shield.itemID, Shield.IsLowered, first.Object.ActiveInTree), Is.EqualTo((InventoryItemID.Shield_Golden, true, false)));
        ground.Give(friend, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Assert.That((friend.CurrentShield, first.IsLowered, first.thisCollider.Enabled), Is.EqualTo((first, true, false)));
    }
}
