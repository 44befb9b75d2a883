/*
 * Plays a party's run and checks that this machine and the server still agree on it. Here is what
 * this machine knows, with Hero as its own hero; There is what the server knows; the friend takes
 * part by sending bare messages. The tests bring the party together with Meet, act through the
 * helpers in the last region, and then call Compare or read the records of both sides directly.
 * The helpers build on each other: Fight, OpenChests and OpenDoor work on the room that
 * EnterNextRoom led to.
 */
using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>A real game, a friend's machine and their server: whatever happens, all know the same of the run.</summary>
public sealed class SameRunTests : PartyTest
{
    /// <summary>
    /// The length of this list also sets how many rooms EverybodyKnowsTheSame plays: room 1 uses
    /// index 0, room 6 index 5. Another potion here means another room there.
    /// </summary>
    private static readonly VesselExtensionID[] potions = // one for each room
    [
        VesselExtensionID.MapleSyrup_PermaMaxHealth, VesselExtensionID.LiquidGold_InstantlyGainGold, VesselExtensionID.MysteryMixture,
        VesselExtensionID.BlacksmithsBrew_PermaAttackPower, VesselExtensionID.GenieMist_PermaLuck, VesselExtensionID.RabbitSmoothie_PermaMovementSpeed,
    ];

    [TestCase(true)]
    [TestCase(false)]
    public void EverybodyKnowsTheSame(bool isCaptain)
    {
        Meet(isCaptain);
        Say(byFriend: true, Network.message_setCharacterClass2, new(friend.Hero.netID, (ushort)CharacterClassID.AxeMaster));
        Say(byFriend: false, Network.message_setCreatureBody2, new(Hero.netID, (ushort)CreatureBodyID.GoatLord));
        // This wish comes from the captain, whoever that is: from this machine if isCaptain is
        // true, else from the friend.
        Say(byFriend: !isCaptain, Network.message_setDifficulty, new((byte)DifficultyID.Cuddly));
        Compare("choosing");
        SkipRitual();
        Compare("the ritual");
        // This is executed here as the game itself would do it, not sent as a message by the test,
        // so the comparison also covers what the action passes on.
        new Action_HealAllPlayerCreatures(fromLadyCindervale: true).ExecuteAction();
        Compare("Lady Cindervale's help");
        for (int room = 1; room <= potions.Length; room++) // the fifth has a kitten
        {
            EnterNextRoom();
            Compare("entering");
            Fight();
            Compare("the fight");
            OpenChests();
            // They take turns: Hero opens the door in rooms 1, 3 and 5, the friend in 2, 4 and 6.
            OpenDoor(byFriend: room % 2 == 0);
            Compare("opening chests and the door");
            Trade();
            Compare("the trade");
            Drink(potions[room - 1]);
            TakeRewards();
            Compare("drinks and rewards");
            FallAndRise();
            Compare("a fall and a friend's help");
        }

        // Equal records are not enough. A message that was refused or damaged may leave both sides
        // equal and still show that somebody sent nonsense.
        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("is refused").And.None.Contains("is damaged"),
            "Whoever goes on like that is let go.");
        // Without this the test could pass because nothing happened at all, as two untouched runs
        // are equal too.
        Assert.That(new[] { Hero, friend.Hero }, Has.All.Matches<CreatureStruct>(
            static hero => hero is { level: > 1, rewards.Count: > 0, inventoryStruct.itemNetIDs.Count: > 3 }), "They should have achieved something.");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void DevelopersCallCreaturesWhereTheServerLetsThem(bool serverLetsThem)
    {
        // The server has to be replaced before Meet, so that the party comes together on the one
        // with these settings.
        if (serverLetsThem)
        {
            CloseServer();
            OpenServer(new ServerSettings { Port = 0, AllowsDevCommands = true });
        }

        App.Global.options.useDevCommandServers.SetEnabled(true, saveToDisk: false);
        Meet(isCaptain: true);
        SkipRitual();
        // The commands report success in both cases, even if the server then ignores the wish.
        // Whether it let them is seen only in the foes counted below.
        foreach (var command in Game.DevCommands.Where(static command => command.Words.StartsWith("Spawn Creature", StringComparison.Ordinal)))
            Assert.That(command.ExecuteCommand(), command.Words);
        Assert.That(Game.DevCommands.First(static command => command.Words == "Heal").ExecuteCommand(), Is.False, "That would happen on this machine alone.");
        // The friend asks for one more creature, so that the server's rule is tested for somebody
        // else's wish as well.
        friend.Say(Network.message_spawnCreature, new((ushort)CreatureTemplateID.Enemy_Archer, new Vector2(5000f, 0f)));
        Compare("calling creatures");

        var foes = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID).FindAll(static foe => foe.factionID == FactionID.Dark);
        int kinds = CreatureTemplate.All.Length - 1; // none is the template of heroes
        // With 10 templates there are 9 kinds, and the friend's archer makes 10 foes; a server
        // that forbids it leaves 0. Each record must also have its creature in the room.
        Assert.That(foes, Has.Count.EqualTo(serverLetsThem ? kinds + 1 : 0).And.All.Matches<CreatureStruct>(static foe => foe!.creature.Exists()));
        // The friend hears of each foe once, his own archer included, because the server's answer
        // goes to him too.
        Assert.That(friend.Heard(Network.message_spawnCreature), Has.Count.EqualTo(foes.Count));
        Assert.That(Game.DevCheatsAreActive);
    }

    [Test]
    public void TheLogOfAnEveningNamesNoFriendsToTheMakers()
    {
        Meet(isCaptain: true);
        // The name has to be in the raw log first. Otherwise the check at the end would pass on a
        // log in which it never stood.
        PlayUntil(() => Engine.Messages.Exists(static message => message.Text.Contains("Notification") && message.Text.Contains("Mia")), "Mia is announced");
        Device.Global.relayClient.Disconnect();
        Game.HardResetBackToTitleScreen();
        Play(0.1f);
        string log = string.Join('\n', Engine.Messages.Select(static message => message.Text));
        Assert.That(new Discretion().Clean(log), Does.Not.Contain("Mia"));
    }

    /// <summary>All that a thing does to the run stands in its record; what can be seen of that, in the thing.</summary>
    private sealed class Bell(Vector2 cell) : DungeonRoomObjectStruct(DungeonRoomObjectID.KittenShelf, cell)
    {
        private const int Strength = 2; // then its rope breaks
        /// <summary>
        /// Number 1 stands for rung in what is saved and sent of this record.
        /// </summary>
        private static readonly RecordFields<Bell> fields = new() { { 1, static it => ref it.rung } };

        public int rung;

        private protected override IRecordFields OwnFields => fields;

        /// <summary>
        /// The result tells whether the use counted. A bell rung twice returns false before
        /// anything changes, so a third try costs no rope and brings no gold.
        /// </summary>
        public override bool BeUsedBy(CreatureStruct hero)
        {
            if (rung == Strength)
                return false;
            rung++;
            hero.Gold++;
            return true;
        }
    }

    private sealed class BellInRoom : DungeonRoomObject
    {
        /// <summary>
        /// Counts how often a use was shown, apart from rung, so that a refused use which is shown
        /// all the same would be noticed.
        /// </summary>
        public int swings;

        public override void OnUsed(CreatureStruct hero) => swings++;
    }

    [Test]
    public void WhatHeroesUseChangesOnAllMachines()
    {
        Meet(isCaptain: true);
        // Two records stand for the same bell, one for each side, and only the one here gets a
        // thing that can be seen.
        var (here, there, thing) = (new Bell(default), new Bell(default), new BellInRoom());
        OtherMachine.Do(() => There.netIDDatabase.InsertNewStruct(there, NetIDType.Master));
        // The server's record got its number when it was inserted. The one here must take over
        // that number before it is adopted, or messages about the bell would not find it.
        here.netID = there.netID;
        Assert.That(Here.netIDDatabase.AdoptStruct(here));
        here.ApplyValuesToDungeonRoomObject(Make("bell", default, thing).Get<BellInRoom>()!);

        uint gold = Hero.Gold;
        // Three tries on a bell that bears two, so that the last one is refused.
        for (int i = 0; i < 3; i++)
        {
            thing.OnCreaturePressedActionToInteract(Hero.creature!);
            // Right after the press nothing may have changed here yet: rung is still 0, then 1,
            // then 2, which is what the earlier answers of the server made it.
            Assert.That(here.rung, Is.EqualTo(Math.Min(i, 2)), "The server decides.");
            // The number stays in this collection until the answer is there. Pressing again before
            // that would mix two uses.
            PlayUntil(() => !Device.Global.objectStructNetIDsWeAreWaitingFor.Contains(here.netID), "the server answers");
        }

        // The refused third try left no trace: two rings on both sides, two swings and two pieces
        // of gold.
        Assert.That((there.rung, here.rung, thing.swings), Is.EqualTo((2, 2, 2)));
        Assert.That((Hero.Gold, There.netIDDatabase.GetCreatureStruct(Hero.netID)!.Gold), Is.EqualTo((gold + 2, gold + 2)));

        Device.Global.relayClient.Disconnect();
        // The bell is worn out by now, so it is made new for the try without a server. This time
        // the change is expected at once, without waiting.
        here.rung = 0;
        thing.OnCreaturePressedActionToInteract(Hero.creature!);
        Assert.That((here.rung, thing.swings), Is.EqualTo((1, 3)), "Whoever plays alone decides himself.");
    }

    /// <summary>What the server says of somebody's health counts a moment later. Whoever is struck meanwhile must not be healed by it.</summary>
    [Test]
    public void ABlowOutlivesAnOlderWordOfTheServer()
    {
        Meet(isCaptain: false);
        SkipRitual();
        EnterNextRoom();
        var there = There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID).Find(static foe => foe.factionID == FactionID.Dark)!;
        var here = Here.netIDDatabase.GetCreatureStruct(there.netID)!;
        // The server subtracts 5 and adds 1, so its word speaks of 4 below the maximum. The blow
        // of 2 that follows makes it 6.
        friend.Say(Network.message_dealDamageToCreature, new(there.netID, 5, 0f, there.CurrentBodyWorldPosition));
        friend.Say(Network.message_healCreature, new(there.netID, 1, (byte)HealingType.Default));
        // The second blow must fall after the server's word has come but before it counts; that is
        // the moment under test.
        PlayUntil(() => here.healthFromServer_timeReceived > 0f, "the server has said something");
        friend.Say(Network.message_dealDamageToCreature, new(there.netID, 2, 0f, there.CurrentBodyWorldPosition));
        // Long enough for the older word to take effect if it wrongly could. The foe would then
        // have 4 less than the maximum here instead of 6.
        Play(5f);
        Assert.That((here.CurrentHealth, there.CurrentHealth), Is.EqualTo((there.MaxHealth - 6, there.MaxHealth - 6)));
    }

    [Test]
    public void AFriendWhoHealsLosesNothingOfItHere()
    {
        Meet(isCaptain: false);
        var here = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!;
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, 8, 0f, friend.Hero.CurrentBodyWorldPosition));
        for (int beat = 0; beat < 5; beat++)
        {
            Play(1f);
            // The heal at the end of each round shows in the next one: 8 below the maximum at beat
            // 0, 7 at beat 1, and 4 at beat 4. The second half demands the same number on both
            // sides.
            Assert.That((here.CurrentHealth, friend.Hero.CurrentHealth), Is.EqualTo((friend.Hero.MaxHealth - 8 + (uint)beat, here.CurrentHealth)));
            friend.Say(Network.message_healCreature, new(friend.Hero.netID, 1, (byte)HealingType.Default));
        }
    }

    [Test]
    public void NothingStopsHalfWayWhenThePartyLeaves()
    {
        Meet(isCaptain: true);
        SkipRitual();
        int chests = 0;
        // The step of the loop also runs after the room in which chests were found. So the party
        // leaves right after the last wish, while things are still opening, and only then does the
        // loop end.
        for (EnterNextRoom(); chests == 0; EnterNextRoom())
        {
            Fight();
            OpenDoor(byFriend: false);
            foreach (var chest in There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID)
                .OfType<DungeonRoomObjectStruct_TreasureChest>())
            {
                // A chest reserved for nobody is opened by Hero, since no number equals null. One
                // wish each is enough here, as the chests should only begin to open.
                bool byFriend = chest.ItemStruct!.reservedForPlayerNetID == friend.Hero.parentPlayerNetID;
                Say(byFriend, Network.message_interactWithDungeonRoomObject, new((byFriend ? friend.Hero : Hero).netID, chest.netID));
                chests++;
            }
        }

        Compare("leaving while the door and the chests still opened");
    }

    [Test]
    public void NoiseHarmsNoGame()
    {
        Meet(isCaptain: false);
        SkipRitual();
        EnterNextRoom();
        Fight();
        // Grouped by the first byte, which tells the kind of message, so that a kind sent often
        // does not crowd out the rare ones. The packets come from the play above, so that has to
        // happen first.
        var kinds = friend.Packets.GroupBy(static packet => packet[0]).Select(static kind => kind.ToList()).ToList();
        var chance = SeedFactory.Chance!;
        for (int i = 0; i < 2000; i++)
        {
            // Something that makes no sense at all, or something sensible in which some bytes are wrong.
            byte[] packet = i % 2 == 0
                ? new byte[chance.GetRandomInt(1, 80)]
                : [.. kinds[i % kinds.Count][chance.GetRandomInt(0, kinds[i % kinds.Count].Count)]];
            // Nonsense gets as many random bytes as it is long, a sensible packet only 3, within
            // its first 400 bytes. Byte 0 is spared, so a sensible packet keeps its kind. A packet
            // of one byte has nothing else to change and is skipped.
            for (int changes = i % 2 == 0 ? packet.Length : 3; changes > 0 && packet.Length > 1; changes--)
                packet[chance.GetRandomInt(1, Math.Min(packet.Length, 400))] = (byte)chance.GetRandomInt(0, 256);
            if (i % 2 == 0)
                packet[0] = (byte)chance.GetRandomInt(1, 80);
            Device.Global.relayClient.OnNetworkReceive(packet);
            // Time passes only after each fiftieth packet, so that many of them pile up within one
            // frame.
            if (i % 50 != 0)
                continue;
            Play(1f / 60f);
            // Noise may end a run by rights, for example by killing the party. Then a new one is
            // begun as host, so that the remaining packets do not fall on a dead connection.
            if (Device.Global.isOnline && Game.PlayerIsRompingThroughDungeon && !Here.PartyHasDiedOrTouchedKittenStatue)
                continue;
            Device.Global.relayClient.Disconnect();
            Game.HardResetBackToTitleScreen();
            Play(0.1f);
            Enter(NetworkClientIntentionID.ConnectingAsHost);
        }

        // Exceptions stay in the list, as they are what noise must not cause.
        Engine.Messages.RemoveAll(static message => message.Type != LogType.Exception); // it may complain
    }

    #region What they do

    private void SkipRitual()
    {
        Watch(ScriptedSequenceID.HomeRoomKittenSnatching, about: default);
        WatchScenes();
    }

    private void EnterNextRoom()
    {
        // Taken before they leave, because the wait below is for a number greater than this one.
        int number = There.CurrentRoomNumber;
        LeaveRoom();
        PlayUntil(() => There.CurrentRoomNumber > number && IsPlaying, "they are in the next room");
        friend.Show();
    }

    /// <summary>They slay in turn, and both gather what is left.</summary>
    private void Fight()
    {
        uint soul = Database.GetGibTemplateByID(GibID.Soul)!.soulsValue;
        var body = Hero.creature!.body!;
        // The list is a copy, as foes die while it is walked through. They are numbered after the
        // choice of dark ones, so the friend slays the 1st, 3rd and so on, and Hero the others.
        foreach (var (i, foe) in Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .Where(static foe => foe.factionID == FactionID.Dark).ToList().Index())
        {
            if (i % 2 == 0)
                friend.Say(Network.message_dealDamageToCreature, new(foe.netID, foe.MaxHealth, 0f, foe.CurrentBodyWorldPosition));
            else
                foe.ReceiveDamage(Hero.creature, body.CenterPointPosition, new DamageBlob(foe.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
            // Gives the blow time to reach the other side and the foe time to leave its pieces.
            Play(0.2f);
            friend.Say(Network.message_increaseSoulsForCreature, new(friend.Hero.netID, soul));
            // Unlike the souls above, gold is sent as the new total and not as what is added.
            friend.Say(Network.message_setGoldForCreature, new(friend.Hero.netID, friend.Hero.Gold + 20));
            // FindAll makes a list of its own, so collecting may take pieces out of the room's
            // list meanwhile.
            foreach (var piece in Game.dungeonRoom.instantiatedGibs.FindAll(
                static piece => piece.CanBeCollectedByCreature(Hero.creature!, CreatureCollectionMethod.InstantAoe)))
            {
                piece.OnCollectedByCreature(Hero.creature!);
            }
        }
    }

    /// <summary>Each by whom it is meant for; the first wish opens, the second takes.</summary>
    private void OpenChests()
    {
        foreach (var (i, chest) in There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID)
            .OfType<DungeonRoomObjectStruct_TreasureChest>().Index())
        {
            var reservedFor = chest.ItemStruct!.reservedForPlayerNetID;
            // A chest reserved for nobody goes by its place: the friend takes the first, Hero the
            // second, and so on.
            bool byFriend = reservedFor.HasValue ? reservedFor == friend.Hero.parentPlayerNetID : i % 2 == 0;
            for (int wish = 0; wish < 2; wish++)
            {
                Say(byFriend, Network.message_interactWithDungeonRoomObject, new((byFriend ? friend.Hero : Hero).netID, chest.netID));
                Play(1f);
            }

            Assert.That(chest.chestState, Is.EqualTo(TreasureChestState.ClosedAndEmpty));
        }

        if (ThingsOf(friend.Hero).Find(static item => item.IsEquippable) is { } found)
            friend.Say(Network.message_makeCreatureEquipItem, new(friend.Hero.netID, found.netID));
    }

    private void OpenDoor(bool byFriend)
    {
        // The key must already lie in the room, so this comes after Fight. Key and door are looked
        // up at the server, whose numbers hold on both sides.
        var (hero, key) = ((byFriend ? friend.Hero : Hero).netID, There.netIDDatabase.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow)!);
        var door = There.CurrentDungeonRoomStruct!.GetEasternDoorStruct(There.netIDDatabase)!;
        // The key has to be in hand before the door is touched.
        Say(byFriend, Network.message_pickUpTemporaryItem, new(hero, key.netID));
        Say(byFriend, Network.message_interactWithDungeonRoomObject, new(hero, door.netID));
        Assert.That(door.doorState, Is.EqualTo(DoorState.Open));
    }

    /// <summary>
    /// Goes by what the server knows. The result is a new list, so items may change hands while a
    /// caller walks through it.
    /// </summary>
    private List<InventoryItemStruct> ThingsOf(CreatureStruct owner) =>
        [.. There.netIDDatabase.inventoryItemStructs.Values.Where(item => item.parentInventoryNetID == owner.netID)];

    /// <summary>Both buy whatever they can pay, and sell something.</summary>
    private void Trade()
    {
        var merchant = There.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!;
        foreach (var item in ThingsOf(merchant))
        {
            // The friend asks first for each item, so Hero also tries to buy what may just have
            // been sold.
            friend.Say(Network.message_purchaseItemFromMerchant, new(friend.Hero.netID, item.netID));
            Database.gameState_purchasingItemFromMerchantOnline.BeginTransaction(Hero.netID, item.netID);
            Play(0.1f);
        }

        if (ThingsOf(friend.Hero).Find(static item => item.CanBeSoldByPlayer) is { } hisThing)
            friend.Say(Network.message_sellItemToMerchant, new(friend.Hero.netID, hisThing.netID, merchant.netID));
        if (ThingsOf(Hero).Find(static item => item.CanBeSoldByPlayer) is { } thing)
            Database.gameState_sellingItemToMerchantOnline.BeginTransaction(Hero.netID, thing.netID, merchant.netID);
        Play(0.1f);
    }

    /// <summary>What the server gives them. Some of it makes them stronger or richer for good.</summary>
    private void Drink(VesselExtensionID what)
    {
        // Hero is the record of this machine, so his counterpart at the server is looked up by
        // number.
        CreatureStruct[] heroes = [friend.Hero, There.netIDDatabase.GetCreatureStruct(Hero.netID)!];
        OtherMachine.Do(() =>
        {
            foreach (var hero in heroes)
            {
                var potion = new SimpleItemStruct(new VesselStruct(VesselIntensity.Weak, what, There.seedFactory_itemRolling));
                // Inserted before it is announced, so that the message carries the potion with its
                // number.
                There.netIDDatabase.InsertNewStruct(potion, NetIDType.Master);
                // The others are told, and the next line does the same to the server's own record;
                // with only one of the two the sides would differ.
                server.Games.Single().Tell(Network.message_giveItemToCreature, new(hero.netID, potion));
                hero.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
            }
        });
        // The potion must have arrived here before Hero can find and drink it.
        Play(0.1f);
        // The friend drinks by message, Hero through the game's own code on his copy of the
        // potion, so both ways are tried.
        friend.Say(Network.message_makeCreatureDrinkPotion, new(friend.Hero.netID, ThingsOf(friend.Hero).Find(IsIt)!.netID));
        ((SimpleItemStruct)Hero.inventoryStruct.GetAllInventoryItemStructs(Here.netIDDatabase).Find(IsIt)!).ConsumeVessel();

        bool IsIt(InventoryItemStruct? item) => item is SimpleItemStruct { vesselStruct: { } vessel } && vessel.extensionID == what;
    }

    private void TakeRewards()
    {
        // Each round asks once and then lets time pass; the loop ends when no set is left. The
        // friend answers with 0 and Hero with 1, so that not both choose alike.
        for (; friend.Hero.pendingRewardSets.Count > 0; Play(0.1f))
            friend.Say(Network.message_grantDemonStatueRewardToCreature, new(friend.Hero.netID, 0));
        for (; Hero.pendingRewardSets.Count > 0; Play(0.1f))
            Say(byFriend: false, Network.message_grantDemonStatueRewardToCreature, new(Hero.netID, 1));
    }

    private void FallAndRise()
    {
        friend.Fall();
        // The fall has to be known before help is sent, and the wait at the end makes sure that
        // both stand when the next room begins.
        PlayUntil(() => !friend.Hero.IsAlive, "he falls");
        Say(byFriend: false, Network.message_reviveCreature, new(friend.Hero.netID, Hero.parentPlayerNetID));
        PlayUntil(() => friend.Hero.IsAlive, "he stands");
    }

    #endregion
}
