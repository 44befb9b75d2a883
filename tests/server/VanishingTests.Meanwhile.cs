/*
 * Plays online runs against a test server and checks that a player who is cut off, reloading the
 * run or absent ends up with the same state as the others. Most tests build a party with Meet,
 * move on with GoOn, then bring one side out of step with LoseLine and ComeBack, with
 * gameState_resyncOnlineGameStruct, or by letting the friend vanish. While the room is being
 * rebuilt, the friend acts through messages sent with Say. There is the run as the server holds it
 * and Here is the local player's, and Compare or single assertions hold the two together. The
 * order of steps is the point of these tests: a deed played before the reload begins, or after the
 * room is seen, would test something else.
 */
using System.Net;
using System.Net.Sockets;

namespace Cindervale.Tests;

// What the others do while somebody is on his way, or gone.
public sealed partial class VanishingTests
{
    /// <summary>
    /// Two ways of reloading times four stages make eight cases. The foe falls after the chosen
    /// stage is reached and before play resumes, so what the player has already loaded may still
    /// show it alive.
    /// </summary>
    [Test]
    public void WhatFallsWhileSomebodyFindsBackIsSeenByHim(
        [Values] bool isBackAfterLoss,
        [Values(DungeonRoomTransitionerState.FadingToBlack, DungeonRoomTransitionerState.Online_WaitingForServer,
            DungeonRoomTransitionerState.WaitingForRoomToLoad, DungeonRoomTransitionerState.RevealingRoom)]
        DungeonRoomTransitionerState upTo)
    {
        Meet(isCaptain: false);
        GoOn();
        if (isBackAfterLoss)
        {
            LoseLine(10f);
            ComeBack(upTo);
        }
        else
        {
            Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
            // States are compared by their order, not for equality, so a stage that passes between
            // two looks still ends the wait.
            PlayUntil(() => Game.dungeonRoomTransitioner.State >= upTo, $"{upTo}");
        }

        Slay();
        PlayUntil(static () => IsPlaying, "he sees the room");
        var foes = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .Where(static creature => creature.factionID == FactionID.Dark);
        Assert.That(foes, Is.Empty, "Nobody stands there dead.");
        // If the gib has no record, the ?. gives null, which is not True, so the test fails with
        // this message and not with an exception.
        Assert.That(Here.netIDDatabase.GetGibStructForRoom(Here.currentDungeonRoomNetID, GibID.Key_Yellow)?.gib.Exists(), Is.True, "The key lies there.");
        Compare();
    }

    /// <summary>
    /// The friend is captain here. When he vanishes, the test waits for the foe's ai to be enabled
    /// on the local machine and for its flail to stop swinging.
    /// </summary>
    [Test]
    public void BallsComeBackThatCircledWhenTheCaptainWent()
    {
        Meet(isCaptain: false);
        GoOn();
        // The foe must already have a body here, as the waits below read foe.creature without a
        // null check. First throws if there is no such foe.
        var foe = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .First(static foe => foe is { factionID: FactionID.Dark, IsZavivu: false } && foe.creature.Exists());
        Arm(foe.netID, InventoryItemID.Weapon_Flail);
        // Only Down is ever sent. No release follows, so the swing is still going on when the
        // friend vanishes and has to be ended by somebody else.
        friend.Say(Network.message_setCreatureAttackState, new(foe.netID, InputActionState.Down, 1));
        PlayUntil(() => foe.creature!.CurrentWeapon is Flail { IsBusySwinging: true }, "it circles");
        friend.Vanish();
        PlayUntil(() => foe.creature!.ai.Enabled && !foe.creature.CurrentWeapon!.IsBusySwinging, "it comes back");
    }

    /// <summary>A body without a record would stand in everybody's way to the end of the run.</summary>
    [Test]
    public void WhoeverFallsBeforeHisBodyIsMadeGetsNone()
    {
        Meet(isCaptain: false);
        GoOn();
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        // At this stage the loaded records are being turned into bodies, so a death can arrive
        // between a foe's record and its body.
        PlayUntil(static () => Game.dungeonRoom.state == DungeonRoomState.CreatingObjectsUsingLoadedStructs, "the room is built");
        foreach (var foe in There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID)
            .Where(static foe => foe.factionID == FactionID.Dark))
        {
            friend.Say(Network.message_dealDamageToCreature, new(foe.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, foe.CurrentBodyWorldPosition));
            Play(1f / 60f); // one in each frame
        }

        PlayUntil(static () => IsPlaying, "he sees the room");
        // The subset runs one way only: each body needs a record in the local database, while a
        // record without a body is allowed.
        Assert.That(Engine.All<Creature>().Select(static creature => creature.creatureStruct), Is.SubsetOf(Here.netIDDatabase.creatureStructs.Values));
    }

    /// <summary>
    /// Four cases: two stages of the reload, each in the room where the party meets and in the one
    /// after GoOn. The friend takes the key before the reload and the door opens during it, so the
    /// opened door may be missing from what was loaded.
    /// </summary>
    [Test]
    public void DoorsOpenAlsoForWhoeverIsBuildingTheirRoom(
        [Values(DungeonRoomTransitionerState.FadingToBlack, DungeonRoomTransitionerState.WaitingForRoomToLoad)] DungeonRoomTransitionerState upTo,
        [Values] bool isAtHome)
    {
        Meet(isCaptain: false);
        if (!isAtHome)
            GoOn();
        Slay();
        TakeKey(byFriend: true);
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        PlayUntil(() => Game.dungeonRoomTransitioner.State >= upTo, $"{upTo}");
        OpenDoor();
        PlayUntil(static () => IsPlaying, "he sees the room");
        Compare();
    }

    [Test]
    public void DoorsOpenAlsoForWhoeverHasNotSeenTheKey()
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        TakeKey(byFriend: true);
        Play(1f);
        var holder = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!;
        // Cuts the tie between key and holder on the local side only, in both directions. C#
        // evaluates the left side first, so the gib is looked up by the old ID before
        // holdingImportantGibNetID becomes zero. Split into two statements in the wrong order, it
        // would look for gib zero.
        Here.netIDDatabase.GetGibStruct(holder.holdingImportantGibNetID)!.beingHeldByCreatureNetID = holder.holdingImportantGibNetID = NetID.zero;
        OpenDoor();
        // The local record no longer knows of any key holder, so the door can open here only if
        // the opening does not depend on that knowledge.
        Assert.That(Here.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Here.netIDDatabase)!.doorState, Is.EqualTo(DoorState.Open));
    }

    /// <summary>What a friend may do then, and what has gone before.</summary>
    private static readonly Dictionary<string, (Action<VanishingTests> Before, Action<VanishingTests> Do)> deeds = new()
    {
        ["opens a chest"] = (static _ => { }, static it => it.UseChest()),
        ["empties a chest"] = (static it => { it.UseChest(); it.Play(2f); }, static it => it.UseChest()),
        ["takes the key"] = (static _ => { }, static it => it.TakeKey(byFriend: true)),
        ["throws the key"] = (static it => it.TakeKey(byFriend: true), static it => it.friend.Say(
            Network.message_setShieldState, new(it.friend.Hero.netID, ShieldState.Raised))),
        ["gets a bow"] = (static _ => { }, static it => it.Arm(it.friend.Hero.netID, InventoryItemID.Weapon_Bow)),
        ["takes his axe again"] = (static it => it.Arm(it.friend.Hero.netID, InventoryItemID.Weapon_Bow), static it => it.friend.Say(
            Network.message_makeCreatureEquipItem, new(it.friend.Hero.netID, it.There.netIDDatabase.inventoryItemStructs.Values
                .First(item => item is WeaponStruct { IsEquipped: false } && item.parentInventoryNetID == it.friend.Hero.netID).netID))),
        ["drinks"] = (static it => it.friend.Say(Network.message_dealDamageToCreature, new(it.friend.Hero.netID, 5, 0f, default)), static it => it.friend.Say(
            Network.message_makeCreatureDrinkPotion, new(it.friend.Hero.netID, it.There.netIDDatabase.inventoryItemStructs.Values
                .First(item => item is SimpleItemStruct { IsPotion: true } && item.parentInventoryNetID == it.friend.Hero.netID).netID))),
        ["gathers souls"] = (static _ => { }, static it => it.GatherSouls()),
        ["chooses a reward"] = (static it => it.GatherSouls(), static it => it.friend.Say(
            Network.message_grantDemonStatueRewardToCreature, new(it.friend.Hero.netID, 0))),
        ["falls"] = (static _ => { }, static it => it.friend.Fall()),
        ["is helped up"] = (static it => it.friend.Fall(), static it => it.latecomer.Say(
            Network.message_reviveCreature, new(it.friend.Hero.netID, it.latecomer.Player))),
        ["accepts a gift"] = (static it => it.gift = it.Present(OfferingID.SpikedBoots).netID, static it => it.friend.Say(
            Network.message_manageCutscene,
            new(it.There.captainPlayerNetID, (byte)NetworkCutsceneAction.StartCutscene,
                (ushort)ScriptedSequenceID.ActivatePedestalOffering, it.gift, default))),
        ["leaves"] = (static _ => { }, static it => it.latecomer.Leave()),
        ["comes back"] = (static it => { it.latecomer.Vanish(); it.Play(8f); }, static it => it.latecomer.Come()),
    };

    /// <summary>
    /// Carries the ID of the offering from the Before step of "accepts a gift" to its Do step. The
    /// two lambdas are static and share nothing but the test instance.
    /// </summary>
    private NetID gift;

    /// <summary>
    /// Picks the chest from the server's record, skipping those without an item and those reserved
    /// for another player. "empties a chest" calls this twice, so a chest with its item must still
    /// be found after the first call, or First throws.
    /// </summary>
    private void UseChest()
    {
        var chest = There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_TreasureChest>()
            .First(chest => chest.ItemStruct is { } item && !item.IsReservedForSomeoneElse(friend.Hero.ParentPlayerStruct));
        friend.Say(Network.message_interactWithDungeonRoomObject, new(friend.Hero.netID, chest.netID));
    }

    /// <summary>
    /// Sends one message per frame until a reward is pending, at most 100, which is about 1.7
    /// seconds of play. Reaching the limit raises no error, so a caller that relies on the reward
    /// has to check for it.
    /// </summary>
    private void GatherSouls()
    {
        // Set in the server's own bookkeeping for this player before the first message, so that
        // the souls claimed below are covered.
        server.Games.Single().LeftFor(friend.Player).Souls = 1000;
        for (int souls = 0; souls < 100 && friend.Hero.pendingRewardSets.Count == 0; souls++)
        {
            friend.Say(Network.message_increaseSoulsForCreature, new(friend.Hero.netID, NetworkMessage_IncreaseSoulsForCreature.Most));
            Play(1f / 60f);
        }
    }

    /// <summary>
    /// Fourteen deeds times two ways of reloading make 28 cases. Before runs while everybody is
    /// still in step, Do runs while the local player is building the room.
    /// </summary>
    [Test]
    public void WhoeverIsBuildingTheRoomKnowsWhatHisFriendsDo([ValueSource(nameof(Deeds))] string deed, [Values] bool isBackAfterLoss)
    {
        Meet(isCaptain: false);
        // Some deeds need a third player: he helps the friend up, leaves, or vanishes and comes
        // back.
        latecomer.Come();
        while (There.CurrentRoomNumber < 2)
            GoOn();
        Slay();
        Play(1f);
        deeds[deed].Before(this);
        // Lets the outcome of Before reach both sides, so that only Do falls into the reload.
        Play(1f);
        if (isBackAfterLoss)
        {
            LoseLine(10f);
            ComeBack(DungeonRoomTransitionerState.WaitingForRoomToLoad);
        }
        else
        {
            Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
            PlayUntil(static () => Game.dungeonRoomTransitioner.State >= DungeonRoomTransitionerState.WaitingForRoomToLoad, "the room is built");
        }

        // Going through bytes gives a separate copy that does not change along with There. It has
        // to be taken after Before and the wait, and ahead of Do, or the check below would measure
        // the wrong span.
        var before = GameStruct.NewFromUncompressedBytes(There.Bytes)!;
        deeds[deed].Do(this);
        PlayUntil(static () => IsPlaying, "he sees the room");
        // Keeps the test from passing on nothing: had the server ignored the deed, both records
        // would still agree and Compare would be content.
        Assert.That(RecordDifferences.Between(before, There, RecordDifferences.Own), Is.Not.Empty, "It has happened.");
        Compare();
    }

    /// <summary>The last soul for a new level was on its way when he fell.</summary>
    [Test]
    public void NoLevelHelpsAnybodyUp()
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        // He falls first and gathers afterwards, so the level is reached by somebody who is
        // already down.
        friend.Fall();
        Play(0.5f);
        GatherSouls();
        Play(0.5f);
        // Proves that the level was really reached, as GatherSouls may stop at its limit without
        // one. Without this, the check that he is still down would say little.
        Assert.That(friend.Hero.pendingRewardSets, Is.Not.Empty);
        Assert.That((friend.Hero.IsAlive, Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.IsAlive), Is.EqualTo((false, false)));
    }

    /// <summary>The server had told what he had left, and a moment later he had nothing.</summary>
    [Test]
    public void NoOldNumberHelpsAnybodyUp()
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, 1, 0f, Place));
        Play(0.5f);
        friend.Fall();
        // The wait matters: checked right after the fall, a late health number that raises him
        // again would go unseen.
        Play(1.5f);
        Assert.That(Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.IsAlive, Is.False);
    }

    /// <summary>
    /// ValueSource needs a static member. Handing over the keys lets each case carry the deed's
    /// name, and the test looks up the two lambdas itself.
    /// </summary>
    private static IEnumerable<string> Deeds => deeds.Keys;

    [TestCase(DungeonRoomTransitionerState.FadingToBlack)]
    [TestCase(DungeonRoomTransitionerState.WaitingForRoomToLoad)]
    [TestCase(DungeonRoomTransitionerState.RevealingRoom)]
    public void WhoeverIsBuildingTheRoomGetsAnotherLifeWithTheOthers(DungeonRoomTransitionerState upTo)
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        Fall(friendToo: false);
        // The difficulty is set on both runs directly. Set on one alone, it would leave the
        // server's and the local record different, which Compare at the end is there to find.
        foreach (var run in new[] { There, Here })
            run.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: run == Here);
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        PlayUntil(() => Game.dungeonRoomTransitioner.State >= upTo, $"{upTo}");
        // The hero is already down, so this leaves nobody standing, at a moment when the local
        // player is still building the room.
        friend.Fall();
        Play(15f);
        Assert.That((IsPlaying, Hero.IsAlive, There.netIDDatabase.GetCreatureStruct(hero)!.IsAlive), Is.EqualTo((true, true, true)));
        Compare();
        // Being alive in the records is not enough: he must also be able to move after rising.
        Walk();
    }

    /// <summary>The server has healed everybody some seconds before they are seen to rise, and its word counts from then on.</summary>
    [Test]
    public void ThePartyRisesTogetherAndForGood([Values] bool hasLainThereSinceHeCame)
    {
        Meet(isCaptain: false);
        GoOn();
        if (hasLainThereSinceHeCame)
        {
            Fall(friendToo: false);
            Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
            // Right after the reload begins IsPlaying may still hold, so without this second the
            // wait below could end before the room was left.
            Play(1f);
            PlayUntil(static () => IsPlaying, "he sees the room");
        }

        FallWithLivesLeft();
        Assert.That((Hero.IsAlive, Here.AnyPlayerCreatureStands), Is.EqualTo((false, false)));
        // From here the clock counts: the friend falls again after about 4 seconds and the hero
        // after about 5. The last 7 seconds leave time for the party to rise, so the hero must
        // stand about 12 seconds after the first fall.
        Play(4f);
        friend.Fall();
        Play(1f);
        Fall(friendToo: false); // as the last one, and with full health: it is the same before and after
        Play(7f);
        Assert.That(Hero.IsAlive);
    }

    [Test]
    public void WhoeverIsLostWhereHeRoseComesBackThere()
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        var entrance = Place;
        // Six units away and looking west, he differs from the entrance in both place and
        // direction. Had he stayed there, coming back where he fell could not be told from coming
        // back where he rose.
        Hero.creature!.body!.Object.Position += new Vector2(6f, 0f);
        Tap(KeyCode.A); // he looks back
        FallWithLivesLeft();
        Play(3f);
        LoseLine(10f);
        ComeBack();
        Assert.That(Vector2.Distance(Place, entrance), Is.LessThan(1f));
        Assert.That(Hero.creature!.body!.IsFacingEast);
    }

    [Test]
    public void WhoeverSeesEverythingAnewAsTheRunEndsSeesItsEndAndIsNotAskedBack()
    {
        Meet(isCaptain: false);
        GoOn();
        Fall(friendToo: false);
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        // A tenth of a second puts the friend's fall, which ends the run, inside the reload.
        Play(0.1f);
        friend.Fall();
        PlayUntil(static () => Game.GameState == Database.gameState_gameOverScreen, "he sees its end");
        Assert.That(App.Global.options.LastOnlineGame, Is.Null);
    }

    /// <summary>
    /// The party leaves and returns while the local player is still at the saving stage of the
    /// first change, so the second change reaches him before the first is done. Both ways lead out
    /// and back, which is why First is expected at the end.
    /// </summary>
    [Test]
    public void WhoeverStillOpensTheRoomFollowsTheCaptain([Values] bool byWaypoint)
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        if (byWaypoint)
        {
            Travel();
            PlayUntil(static () => Game.dungeonRoomTransitioner.State >= DungeonRoomTransitionerState.SavingGame, "he sees the room");
            Travel(); // and back
        }
        else
        {
            LeaveRoom(upTo: DungeonRoomTransitionerState.SavingGame);
            // The corridor is looked up in the server's current room, which is already the new
            // one.
            LeaveBy(There.netIDDatabase.GetDungeonRoomObjectStructForRoom(There.currentDungeonRoomNetID, DungeonRoomObjectID.CorridorWest)!);
        }

        // A fixed time and not a wait for IsPlaying, which could come true after the first change,
        // before he has followed the second.
        Play(5f);
        Assert.That((There.CurrentRoomNumber, Here.CurrentRoomNumber, IsPlaying), Is.EqualTo((First, First, true)));
    }

    /// <summary>In short what <see cref="EveningTests"/> plays for a whole evening.</summary>
    [Test]
    public void EverybodyEndsAtHisHeroAfterABadEvening()
    {
        Meet(isCaptain: true);
        line.Loss = 0.05f;
        GoOn();
        Slay();
        // Belongings and the hero's ID are kept from before the trouble and compared at the very
        // end, so a fresh hero or a lost item would show.
        string before = Belongings;
        var end = hero;
        // Three gaps of 1, 2 and 3 seconds, with a second of play after each. They are short
        // enough that he must still be online afterwards, without any ComeBack.
        for (int seconds = 1; seconds <= 3; seconds++)
        {
            LoseLine(seconds);
            Play(1f);
        }

        Assert.That(Device.Global.isOnline, "Nobody is thrown out for a line that stands still.");
        line.ChangeNetwork();
        Play(10f);
        ComeBack();
        Play(1f);
        // Both the server and the game go down here, so whatever ComeBack finds must have
        // outlasted them.
        StopServer();
        CloseGame();
        Play(2f);
        ComeBack();
        Assert.That((hero, Belongings, Here.CurrentRoomNumber, friend.IsThere), Is.EqualTo((end, before, First, true)));
        Compare();
    }

    /// <summary>A server that is away says nothing at all.</summary>
    [Test]
    public void NobodyWaitsForEverForTheListOfHisRuns()
    {
        line.IsCut = true;
        // Port 0 lets the system choose a free port, which is read back below. The listener takes
        // connections but never answers, so the game meets silence. Without it the connection
        // would be refused, and the wait might end for that reason.
        using var silentDoor = new TcpListener(IPAddress.Loopback, 0); // where UDP is closed, the game tries TCP
        silentDoor.Start();
        var silent = RelayServerStruct.FromText($"127.0.0.1:{line.Port}");
        silent.port_tcp = (ushort)((IPEndPoint)silentDoor.LocalEndpoint).Port;
        Network.Global.SetPendingServerStruct(silent);
        Database.gameState_retrievingOnlineCoopSavedGames.AddToStack();
        // The notice must still be up after 9 seconds and gone after 11, so the game has to give
        // up between the two. A change to its time limit has to be matched here.
        Play(9f);
        Assert.That(Game.alertBox.ContainsAlertWithID(AlertID.RetrievingOnlineCoopSavedGames));
        Play(2f);
        Assert.That(Game.alertBox.ContainsAlertWithID(AlertID.RetrievingOnlineCoopSavedGames), Is.False);
        Assert.That(Database.gameState_retrievingOnlineCoopSavedGames.IsOnStack, Is.False);
    }

    [Test]
    public void WaypointsWaitForNobodyWhoIsLost()
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        friend.Fall();
        // The friend is both down and gone, so he can neither come to the waypoint nor answer. The
        // journey must start without him.
        friend.Vanish();
        Play(10f);
        var waypoint = Here.netIDDatabase.GetWaypointStructForRoomNumber(First)!;
        Hero.creature!.body!.Object.Position = waypoint.roomObject!.Object.Position;
        // Gives the game time to notice that the hero has been put beside the waypoint before he
        // uses it.
        Play(0.5f);
        waypoint.roomObject.OnCreaturePressedActionToInteract(Hero.creature);
        PlayUntil(() => There.CurrentRoomNumber == Home && IsPlaying, "he has travelled");
    }

    /// <summary>No word about it is said again.</summary>
    [Test]
    public void WhoeverFindsBackSeesWhatOthersAreDoingAndStillFeelsWhatHeDrank()
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        friend.Say(Network.message_setShieldState, new(friend.Hero.netID, ShieldState.Raised));
        friend.Say(Network.message_setCreatureMovementState, new(friend.Hero.netID, friend.Hero.CurrentBodyWorldPosition, Direction.East));
        OtherMachine.Do(() =>
        {
            var potion = new SimpleItemStruct(
                new VesselStruct(VesselIntensity.Weak, VesselExtensionID.ConcentratedClover_TempLuck, There.seedFactory_itemRolling));
            // The potion enters the server's database before it is sent. The message then hands it
            // to the local player, and the call after it gives it to the hero in the server's own
            // record. Leaving out either would make the two sides disagree about what he carries.
            There.netIDDatabase.InsertNewStruct(potion, NetIDType.Master);
            server.Games.Single().Tell(Network.message_giveItemToCreature, new(hero, potion));
            There.netIDDatabase.GetCreatureStruct(hero)!.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
        });
        Play(0.5f);
        // Single throws unless exactly one such potion is here, so this also checks that the gift
        // has arrived.
        Here.netIDDatabase.inventoryItemStructs.Values.OfType<SimpleItemStruct>()
            .Single(static item => item.vesselStruct?.extensionID == VesselExtensionID.ConcentratedClover_TempLuck).ConsumeVessel();
        Play(1f);
        LoseLine(10f);
        ComeBack();
        Play(0.1f);
        var friendHere = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!;
        Assert.That(friendHere.creature!.ShieldIsRaised);
        Assert.That(friendHere.movementDirection, Is.EqualTo(Direction.East));
        // The timer must neither be lost nor stand at an exact number: between the drink and this
        // check lie 1, 10 and 0.1 seconds and the way back, hence a range.
        Assert.That(Hero.debuffs[DebuffID.ConcentratedClover_TempLuck].timer.SecondsRemaining, Is.InRange(90f, 115f));
    }

    [Test]
    public void WhoeverFindsBackSeesFriendsLookWhereTheyLook([Values] bool hasWalked)
    {
        Meet(isCaptain: true);
        GoOn();
        if (hasWalked)
        {
            // He walks west and stops. His direction of movement is then None, so which way he
            // looks cannot be read from it and has to be kept by itself.
            foreach (var direction in new[] { Direction.West, Direction.None })
                friend.Say(Network.message_setCreatureMovementState, new(friend.Hero.netID, friend.Hero.CurrentBodyWorldPosition, direction));
        }
        else
        {
            friend.Say(Network.message_makeCreatureFaceDirection, new(friend.Hero.netID, Direction.West));
            // With the shield raised he keeps looking west while he walks east. That step is sent
            // only once the local player is waiting for the server, so it must not turn him round
            // on arrival.
            friend.Say(Network.message_setShieldState, new(friend.Hero.netID, ShieldState.Raised));
        }

        LoseLine(10f);
        ComeBack(upTo: DungeonRoomTransitionerState.Online_WaitingForServer);
        if (!hasWalked)
            friend.Say(Network.message_setCreatureMovementState, new(friend.Hero.netID, friend.Hero.CurrentBodyWorldPosition, Direction.East)); // backwards
        PlayUntil(static () => IsPlaying, "he sees the room");
        Assert.That(Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.creature!.body!.IsFacingWest);
    }

    [Test]
    public void WhoeverComesDuringASceneKeepsNobodyInIt()
    {
        Meet(isCaptain: true);
        Watch(ScriptedSequenceID.HomeRoomKittenSnatching, default);
        // He joins once the scene is running. Only the local player and the friend vote below, so
        // the scene must end without his vote.
        latecomer.Come();
        Game.cutscene.VoteToSkip();
        friend.Say(Network.message_manageCutscene, new(friend.Player, (byte)NetworkCutsceneAction.VoteToSkip, default, default, default));
        PlayUntil(static () => !Game.cutscene.IsActive, "they have seen enough");
    }

    [Test]
    public void WhoeverCannotReadTheRunIsToldSo()
    {
        Meet(isCaptain: false);
        GoOn();
        // C# casts any number to an enum unchecked, so the value sits quietly in the server's
        // record and causes trouble only when the reload makes the local game read it.
        There.netIDDatabase.GetCreatureStruct(hero)!.tagID = (TagID)12345;
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        PlayUntil(static () => !Device.Global.isOnline, "he is let go");
        // Leaves time for the reason to appear on the screen after the connection has ended.
        Play(1f);
        Assert.That(Engine.Texts, Has.Some.Contains(Database.TextOf("DisconnectReason_InvalidJsonString")));
    }
}
