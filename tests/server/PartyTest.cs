/*
 * Plays a real game, a relay server and scripted friends in one process, all moved on by the same
 * frames. OpenServer starts the server and the line before each test, Meet brings hero and friend
 * into one run, and Play then steps the game, the line, the server and the friends in turn.
 * Nothing moves between two calls of Play, so helpers play some time after they speak. Here is the
 * game's view of the run and There the server's; Compare demands that they agree. Server code runs
 * inside OtherMachine.Do, where the game's globals are null, so that it can't lean on them.
 */
using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>One plays with a real game, his friends are machines that go wherever the party goes.</summary>
public abstract class PartyTest : GameTest
{
    private protected const ushort Home = 0, First = 1; // rooms

    #region Who is there

    /// <summary>
    /// StopServer puts another one in its place, so don't keep it or its records across that call.
    /// </summary>
    private protected RelayServer server = null!;
    /// <summary>
    /// The game connects through this line, while friends connect straight to the server. Cutting
    /// it loses the hero and nobody else.
    /// </summary>
    private protected SteppedLine line = null!;
    /// <summary>
    /// Both are made for each test, but neither is in the run until its Come is called.
    /// </summary>
    private protected Companion friend = null!, latecomer = null!;
    /// <summary>
    /// The hero's net ID. It is read anew after a restart and after he has come back, as his record
    /// may be another one then.
    /// </summary>
    private protected NetID hero;

    private protected static GameStruct Here => Game.currentGameStruct;
    /// <summary>
    /// Single throws unless the server keeps exactly one game, so somebody must have opened a run
    /// first.
    /// </summary>
    private protected GameStruct There => server.Games.Single().Run;
    private protected static CreatureStruct Hero => Game.activeHumanPlayers[0].creature!.creatureStruct;
    private protected static Vector2 Place => Hero.creature!.body!.CenterPointPosition;
    /// <summary>
    /// A cut line counts at once, though the device may take a while to notice.
    /// </summary>
    private protected bool IsOnline => Device.Global.isOnline && !line.IsCut;
    private protected static bool IsPlaying => Device.Global.isOnline && Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    private protected bool FriendStands => friend.IsThere && friend.Hero.IsAlive;
    /// <summary>
    /// Whether he is there is asked first, so this also works while the server has no game at all.
    /// </summary>
    private protected bool FriendLeads => friend.IsThere && There.captainPlayerNetID == friend.Player;

    /// <summary>
    /// Port 0 lets the system choose a free one, which is why the line is told the port after the
    /// start.
    /// </summary>
    [SetUp]
    public void OpenServer() => OpenServer(new ServerSettings { Port = 0 });

    private protected void OpenServer(ServerSettings settings) => OtherMachine.Do(() =>
    {
        server = new RelayServer(settings);
        Assert.That(server.Start());
        line = new SteppedLine { Server = server.Port };
        (friend, latecomer) = (new Companion(this, "Mia"), new Companion(this, "Ida"));
    });

    [TearDown]
    public void CloseServer() => OtherMachine.Do(() =>
    {
        friend.Leave();
        latecomer.Leave();
        line.Dispose();
        server.Dispose();
    });

    /// <summary>
    /// Rounds to whole frames: 0.45 seconds at 60 frames a second are 27, but 0.001 seconds are
    /// none. Short steps need a matching frame rate.
    /// </summary>
    private protected void Play(float seconds, int framesPerSecond = 60)
    {
        for (int frames = (int)MathF.Round(seconds * framesPerSecond); frames > 0; frames--)
        {
            Engine.Step(duration: 1f / framesPerSecond);
            OtherMachine.Do(() =>
            {
                // Carried before the server's frame, so that it can hear what the game has just
                // said, and again after it, so that answers are under way before the next step.
                line.Carry();
                server.Frame();
                line.Carry();
                friend.Frame();
                latecomer.Frame();
            });
        }
    }

    /// <summary>
    /// Asks before the first frame, so it may return without any time passing. After 1200 frames,
    /// 20 seconds of play, the test fails and tells what the game shows.
    /// </summary>
    private protected void PlayUntil(Func<bool> holds, string what)
    {
        for (int left = 20 * 60; !holds(); left--)
        {
            if (left == 0)
            {
                Assert.Fail($"It never comes to this: {what}. " +
                    $"The game is in {Game.GameState}, {Game.dungeonRoomTransitioner.State}, and shows:\n{string.Join("\n", Engine.Texts)}");
            }

            Play(1f / 60f);
        }
    }

    /// <summary>
    /// Speaks for the friend or for this game, then plays 0.2 seconds, or 12 frames, for the word
    /// to arrive. Callers may look at the server's records right after it.
    /// </summary>
    private protected void Say<TSent, TReceived>(bool byFriend, NetworkMessage<TSent, TReceived> message, in TSent what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (byFriend)
            friend.Say(message, what);
        else
            message.SendToServer(what);
        Play(0.2f);
    }

    /// <summary>What the server keeps for him. Souls may still fly to him.</summary>
    private protected string Belongings => There.netIDDatabase.GetCreatureStruct(hero) is not { } record ? "" : string.Join(
        "\n",
        There.netIDDatabase.inventoryItemStructs.Values.Where(item => item.parentInventoryNetID == hero)
            .Select(static item => $"{item.netID} {item.itemID} {(item as SimpleItemStruct)?.quantity}")
            .Prepend($"{record.Gold} gold, level {record.level}, {record.pendingRewardSets.Count} rewards"));

    private protected void Compare(string after = "all that")
    {
        List<string> differences = [];
        // Words may still be under way, so differences get 20 tries of 0.25 seconds, 5 in all, to
        // vanish. One look without any is enough.
        for (int tries = 0; tries < 20; tries++)
        {
            Play(0.25f);
            // Creatures that have no live object in this game. Their records are measured along
            // with the server's before the two runs are compared.
            var neverSeen = Here.netIDDatabase.creatureStructs.Values.Where(static creature => !creature.creature.Exists()).ToList();
            OtherMachine.Do(() =>
            {
                foreach (var creature in There.netIDDatabase.creatureStructs.Values.Concat(neverSeen))
                    creature.Measure();
            });
            differences = RecordDifferences.Between(There, Here, RecordDifferences.Own);
            if (differences.Count == 0)
                return;
        }

        Assert.Fail($"Room {There.CurrentRoomNumber}, after {after}. What the server knows, and what the game knows:\n{string.Join("\n", differences)}");
    }

    #endregion
    #region What the party does

    /// <summary>
    /// Whoever is the captain must come first, for he opens the run that the other one joins.
    /// </summary>
    private protected void Meet(bool isCaptain)
    {
        if (isCaptain)
            Enter(NetworkClientIntentionID.ConnectingAsHost);
        friend.Come(isCaptain ? NetworkClientIntentionID.ConnectingAsClient : NetworkClientIntentionID.ConnectingAsHost);
        if (!isCaptain)
            Enter(NetworkClientIntentionID.ConnectingAsClient);
        hero = Hero.netID;
    }

    private protected void Enter(NetworkClientIntentionID intention)
    {
        // The port is the line's and not the server's; otherwise LoseLine would have no hold on
        // the game.
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText($"127.0.0.1:{line.Port}"));
        Game.ConnectToRelayServer(intention);
        PlayUntil(static () => IsPlaying, "he is in the run");
    }

    /// <summary>Whoever is there takes the key to the door, and the captain leads everybody one room deeper.</summary>
    private protected void GoOn()
    {
        if (!FriendStands && latecomer.IsThere) // whom the others have waited for on the floor
        {
            // The fallen are copied into a list first, since time and messages change their
            // records.
            foreach (var fallen in There.netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct!)
                .Where(static one => !one.IsAlive).ToList())
            {
                latecomer.Say(Network.message_reviveCreature, new(fallen.netID, latecomer.Player));
            }

            Play(0.5f);
        }

        if (!FriendStands && !latecomer.IsThere && !(IsOnline && Hero.IsAlive))
            Play(20f); // whoever could have helped up his friend has gone
        BeginAgainIfOver();
        PlayUntil(() => !IsOnline || IsPlaying || Game.cutscene.IsActive, "everybody sees the room");
        // The room they will be carried out of, if somebody who is there hears a conch. Otherwise
        // it is null, which differs from any room number, and the wait below ends at once.
        ushort? left = HearsConch && (friend.HearsConch || IsOnline && Game.cutscene.IsActive) ? There.CurrentRoomNumber : null;
        WatchScenes();
        PlayUntil(() => There.CurrentRoomNumber != left, "the conch carries them away");
        PlayUntil(() => !IsOnline || IsPlaying, "everybody sees the room");
        Slay();
        OpenDoor();

        // Wishes to leave are repeated up to 20 times, about 1.2 seconds apart, until the server's
        // room number changes.
        ushort from = There.CurrentRoomNumber;
        for (int wishes = 0; wishes < 20 && There.CurrentRoomNumber == from; wishes++)
        {
            LeaveRoom();
            Play(1f);
        }

        Assert.That(There.CurrentRoomNumber, Is.Not.EqualTo(from), "They stay where they are.");
        PlayUntil(() => !IsOnline || Here.CurrentRoomNumber == There.CurrentRoomNumber && IsPlaying, "he is there, too");
        friend.Show();
        // A hero without a line can't see the new room, so what follows has nothing to look at.
        if (!IsOnline)
            return;
        var foes = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .Where(static foe => foe.factionID == FactionID.Dark && foe.creature.Exists()).ToList();
        // If the friend leads, no foe may think here; if not, at least one must. A room without
        // foes proves neither.
        Assert.That(foes.Count == 0 || foes.Exists(static foe => foe.creature!.ai.Enabled) == !FriendLeads, "Foes think on the captain's machine.");
    }

    private protected void LetFriendGoOn()
    {
        if (FriendStands)
            GoOn();
    }

    /// <summary>Nobody comes back to a run that is over, but everybody may join the next one.</summary>
    private protected void BeginAgainIfOver()
    {
        // Nothing to do while no game exists or while the run goes on, so this may be called at
        // any time.
        if (server.Games.SingleOrDefault()?.Run is not { PartyHasDiedOrTouchedKittenStatue: true })
            return;
        // Said twice, first with false and then with true, by the friend if he is there and else
        // by this game. The number that goes with it is the one that the speaker himself was told
        // at the end.
        foreach (bool now in new[] { false, true })
        {
            Say(friend.IsThere, Network.message_restartGame,
                new(friend.IsThere ? friend.End : Game.youHaveDied.online_youHaveDiedStruct.restartGame_uniqueInt, now));
        }

        PlayUntil(() => !There.PartyHasDiedOrTouchedKittenStatue, "a new run");
        Play(3f);
        // The new run has given him a new record.
        if (IsOnline)
            hero = Hero.netID;
    }

    private protected void WatchScenes()
    {
        // Up to 60 rounds of one second. Hero and friends vote in each, as the scene waits for
        // more than one vote.
        for (int patience = 60; IsOnline && Game.cutscene.IsActive && patience > 0; patience--)
        {
            Game.cutscene.VoteToSkip();
            foreach (var one in new[] { friend, latecomer }.Where(static one => one.IsThere))
                one.Say(Network.message_manageCutscene, new(one.Player, (byte)NetworkCutsceneAction.VoteToSkip, default, default, default));
            Play(1f);
        }

        Assert.That(IsOnline && Game.cutscene.IsActive, Is.False, "The scene never ends.");
        // Done if the friend leads and they are at home; otherwise the list is empty and nothing
        // is said.
        foreach (var worldEvent in FriendLeads && There.CurrentRoomNumber == Home ? Here.dict_worldEvents.Values.ToList() : [])
            friend.Say(Network.message_setWorldEvent, new(worldEvent)); // as a captain's machine does
    }

    private protected void Slay()
    {
        // Copied into a list, for each blow plays time in which the room's foes may change.
        foreach (var foe in There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID)
            .Where(static foe => foe.factionID == FactionID.Dark).ToList())
        {
            // The friend strikes if he stands, and else the hero, so that the blow comes from
            // somebody alive if there is one.
            Say(FriendStands, Network.message_dealDamageToCreature,
                new(foe.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, foe.CurrentBodyWorldPosition));
        }

        Play(1f);
        foreach (var soul in Here.netIDDatabase.gibStructs.Values.Where(static gib => gib.id == GibID.Soul && gib.gib.Exists()).ToList())
            soul.gib!.RemoveFromNetIDDatabaseAndReturnToPool(); // or he gathers it at any moment after this
    }

    private protected void OpenDoor()
    {
        var database = There.netIDDatabase;
        // At home the door is picked by its tag; in other rooms it is the eastern one.
        var door = There.CurrentRoomNumber == Home
            ? database.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_Door>()
                .First(static door => door.tagID == TagID.Door_East_2)
            : There.CurrentDungeonRoomStruct!.GetEasternDoorStruct(database);
        // No door, or one that isn't closed, needs no key. A second call therefore does nothing.
        if (door is not { doorState: DoorState.Closed })
            return;
        var key = database.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow);
        Assert.That(key, Is.Not.Null, "The key is gone.");
        // Whoever holds the key must open. If the hero holds it and is online, he speaks; if he is
        // offline or another holds it, the friend does. A key that lies there is taken by the
        // friend if he stands, and else by the hero.
        bool byFriend = key!.IsBeingHeld ? !IsOnline || key.beingHeldByCreatureNetID != hero : FriendStands;
        var holder = byFriend ? friend.Hero.netID : hero;
        if (!key.IsBeingHeld)
            Say(byFriend, Network.message_pickUpTemporaryItem, new(holder, key.netID));
        Say(byFriend, Network.message_interactWithDungeonRoomObject, new(holder, door.netID));
        // The record is the server's own, so this shows that the server has agreed.
        Assert.That(door.doorState, Is.EqualTo(DoorState.Open), "Whoever has the key is gone.");
        Play(3f);
        WatchScenes();
    }

    /// <summary>
    /// The corridor is looked up in the server's current room at each call, so a repeated wish
    /// names the right gate even if they have moved on.
    /// </summary>
    private protected void LeaveRoom() => LeaveBy(There.netIDDatabase.GetEasternCorridorStructForDungeonRoom(There.currentDungeonRoomNetID)!);

    /// <summary>Whoever is the captain says so.</summary>
    private protected void LeaveBy(DungeonRoomObjectStruct gate) =>
        Say(FriendLeads, Network.message_dungeonRoomTransitionHelper, ScriptedPlayer.WishToLeaveBy(gate));

    /// <summary>It lies in his hand at once.</summary>
    private protected void Arm(NetID owner, InventoryItemID with)
    {
        // The server gives the weapon away by itself: it is filed first, so that it has a net ID,
        // then told to the party, then equipped in the server's own record. Without the last step,
        // server and game would disagree about his hand.
        OtherMachine.Do(() =>
        {
            var row = WeaponRow.Get(with)!;
            var weapon = row.NewWeaponStruct();
            weapon.elementID = row.elements[0].elementID;
            There.netIDDatabase.InsertNewStruct(weapon, NetIDType.Master);
            server.Games.Single().Tell(Network.message_giveItemToCreature, new(owner, weapon));
            There.netIDDatabase.GetCreatureStruct(owner)!.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
        });
        Play(0.5f);
    }

    #endregion
    #region What he does

    /// <summary>
    /// The key stays down until LetGoOfKeys or a release, so a test can look at him in the middle
    /// of the act.
    /// </summary>
    private protected void Hold(KeyCode key)
    {
        Engine.Devices.Hold(key);
        Play(0.5f);
    }

    private protected void Tap(KeyCode key)
    {
        Engine.Devices.Press(key);
        Play(0.5f);
    }

    private protected void LetGoOfKeys()
    {
        foreach (var key in new[] { KeyCode.LeftShift, KeyCode.Right, KeyCode.E, KeyCode.Q, KeyCode.A, KeyCode.D })
            Engine.Devices.Release(key);
    }

    /// <summary>Nothing holds him.</summary>
    private protected void Walk()
    {
        LetGoOfKeys();
        // An open menu or the like would swallow the steps.
        if (Game.GameState != Database.gameState_rompingThroughDungeon)
            Tap(KeyCode.Escape);
        Play(1f);
        float start = Place.X;
        Hold(KeyCode.D);
        float east = Place.X;
        LetGoOfKeys();
        Hold(KeyCode.A);
        // A wall may stand on one side, so moving more than 0.1 units in either direction will do.
        Assert.That(MathF.Max(MathF.Abs(east - start), MathF.Abs(Place.X - east)), Is.GreaterThan(0.1f), $"He can't walk: {Game.GameState}");
    }

    private protected void TakeKey(bool byFriend)
    {
        var key = There.netIDDatabase.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow)!;
        Say(byFriend, Network.message_pickUpTemporaryItem, new(byFriend ? friend.Hero.netID : hero, key.netID));
        // Read from the server's record, so the server has accepted it and not just the game that
        // asked.
        Assert.That(key.IsBeingHeld);
    }

    private protected void Talk()
    {
        Here.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!.creature!.Object.GetBelow<ConversationStarter>()!
            .OnCreaturePressedActionToInteract(Hero.creature!);
        Play(1f);
    }

    private protected void Drink()
    {
        // A wound of 2 comes first, so that he is not in full health when he drinks.
        Say(byFriend: false, Network.message_dealDamageToCreature, new(hero, 2, 0f, Place));
        Hold(KeyCode.Q);
    }

    /// <summary>He has paid, and does not know it yet.</summary>
    private protected void Buy()
    {
        const uint Gold = 1000;
        // Both records get the same sum, or the gold itself would be a difference between server
        // and game.
        foreach (var run in new[] { There, Here })
            run.netIDDatabase.GetCreatureStruct(hero)!.Gold = Gold;
        var merchant = There.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!;
        Database.gameState_purchasingItemFromMerchantOnline.BeginTransaction(
            hero, There.netIDDatabase.inventoryItemStructs.Values.First(item => item.parentInventoryNetID == merchant.netID).netID);
        // Watches the server's record and stops at the first frame in which the price is gone.
        PlayUntil(() => There.netIDDatabase.GetCreatureStruct(hero)!.Gold < Gold, "he has paid");
    }

    private protected void Fall(bool friendToo)
    {
        if (friendToo)
            friend.Fall();
        Say(byFriend: false, Network.message_dealDamageToCreature, new(hero, NetworkMessage_DealDamageToCreature.Deadly, 0f, Place));
        // If both fall the run may be over, so more time is given than for one.
        Play(friendToo ? 4f : 1f);
    }

    private protected void FallWithLivesLeft()
    {
        // Both sides must agree on the difficulty, but just the game's own run works out its
        // alterants again.
        foreach (var run in new[] { There, Here })
            run.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: run == Here);
        Play(0.1f);
        foreach (var soul in Here.netIDDatabase.GetGibStructsForDungeonRoom(Here.currentDungeonRoomNetID).OfType<GibStruct_Soul>())
            soul.gib?.RemoveFromNetIDDatabaseAndReturnToPool(); // where he gets up, he might come upon it
        Fall(friendToo: true);
    }

    private protected void FallAndBeHelped()
    {
        Fall(friendToo: false);
        // Says that the help begins and nothing more, so he is left in the middle of it.
        friend.Say(Network.message_startRevivingCreature, new(friend.Hero.netID, hero, (byte)CreatureReviveAction.Starting));
        Play(1f);
    }

    private protected void HelpFriend()
    {
        friend.Fall();
        Play(1f);
        // The hero is put right onto his friend, for the key works on whoever is near. It stays
        // held at the end, and he is still helping.
        Hero.creature!.body!.Object.Position = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.creature!.body!.Object.Position;
        Play(0.2f);
        Hold(KeyCode.E);
        Assert.That(Hero.creature!.StateStackContains(CreatureStateID.RevivingCreature));
    }

    private protected void LookIntoChest()
    {
        // In a party a chest may be meant for somebody else, who alone could take from it.
        var chest = Here.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Here.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_TreasureChest>()
            .First(static chest => !chest.ItemStruct!.IsReservedForSomeoneElse(Hero.ParentPlayerStruct));
        Hero.creature!.body!.Object.Position = chest.roomObject!.Object.Position;
        Play(0.2f);
        chest.roomObject.OnCreaturePressedActionToInteract(Hero.creature!);
        Play(3f);
        Assert.That(chest.chestState, Is.EqualTo(TreasureChestState.Open));
    }

    private protected void ChooseReward()
    {
        // Feeds him one soul after the other, at most 20, until the game has learnt of a reward.
        // The line below needs at least one.
        for (int souls = 0; souls < 20 && Hero.pendingRewardSets.Count == 0; souls++)
            Say(byFriend: false, Network.message_increaseSoulsForCreature, new(hero, Database.GetGibTemplateByID(GibID.Soul)!.soulsValue));
        var statue = Here.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Here.currentDungeonRoomNetID)
            .First(static thing => thing.id == DungeonRoomObjectID.DemonStatue);
        Game.quasiModalCanvas.BeginShowingForPlayer(Hero.creature!.player!, (DemonStatue)statue.roomObject!, Hero.pendingRewardSets[0]);
        Play(0.5f);
    }

    /// <summary>
    /// The pedestal is presented first, as the scene needs its net ID.
    /// </summary>
    private protected void Bargain(OfferingID offering) => Watch(ScriptedSequenceID.ActivatePedestalOffering, Present(offering).netID);

    /// <summary>
    /// Puts a pedestal into the server's run and tells everybody of it. What comes back is the
    /// server's record and not the one that the game has built.
    /// </summary>
    private protected PedestalStruct Present(OfferingID offering, CurseID curse = default)
    {
        var pedestal = new PedestalStruct(default, new OfferingStruct(offering, curse, hasBeenUsed: false), default, maskCurse: false)
        {
            parentDungeonRoomNetID = There.currentDungeonRoomNetID,
        };
        OtherMachine.Do(() =>
        {
            There.netIDDatabase.InsertNewStruct(pedestal, NetIDType.Master);
            server.Games.Single().Tell(Network.message_spawnPedestal, new(pedestal));
        });
        Play(0.5f);
        return pedestal;
    }

    /// <summary>
    /// True once the party has accepted a conch in this room, even if the scene is over and the
    /// journey has yet to begin.
    /// </summary>
    private protected bool HearsConch => There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID)
        .Exists(static thing => thing is PedestalStruct { offeringHasBeenAccepted: true } pedestal && IsConch(pedestal));

    /// <summary>
    /// Any offering that skips rooms counts, whatever its rank.
    /// </summary>
    private protected static bool IsConch(PedestalStruct pedestal) => OfferingProfile.Get(pedestal.offeringStruct.offeringID)!.NumberOfRoomsToSkip > 0;

    private protected NetID Kitten =>
        There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID).First(static creature => creature.IsKitten).netID;

    private protected void Watch(ScriptedSequenceID scene, NetID about)
    {
        // A scene is begun in the captain's name and by his machine, so the speaker must fit the
        // captain's net ID.
        Say(FriendLeads, Network.message_manageCutscene,
            new(There.captainPlayerNetID, (byte)NetworkCutsceneAction.StartCutscene, (ushort)scene, about, default));
        PlayUntil(static () => Game.cutscene.IsActive, "the scene begins");
        Play(2f);
    }

    private protected void Travel()
    {
        LeaveBy(There.netIDDatabase.GetWaypointStructForRoomNumber(There.CurrentRoomNumber)!);
        PlayUntil(static () => Game.dungeonRoomTransitioner.IsActiveOrFading, "they vanish");
    }

    /// <summary>
    /// Stops as soon as the transition has come to this state or past it, which relies on the order
    /// of the states.
    /// </summary>
    private protected void LeaveRoom(DungeonRoomTransitionerState upTo)
    {
        OpenDoor();
        LeaveRoom();
        PlayUntil(() => Game.dungeonRoomTransitioner.State >= upTo, $"{upTo}");
    }

    #endregion
    #region What happens to them

    private protected static void CloseGame() => new Action_Disconnect(DisconnectReason.Null).ExecuteAction();

    private protected void LoseLine(float seconds)
    {
        // The line is whole again on return, but nobody has reconnected yet; that takes ComeBack.
        line.IsCut = true;
        Play(seconds);
        line.IsCut = false;
    }

    /// <summary>He follows what he is asked, finds the run in the list, or comes as he came first.</summary>
    private protected void ComeBack(DungeonRoomTransitionerState? upTo = null)
    {
        BeginAgainIfOver();
        // Without upTo the comparison with null is false, so he must be playing. With it, being
        // online and that far into the transition is enough. The 600 rounds are a minute of play,
        // apart from what Enter takes.
        for (int patience = 600; !IsPlaying && !(Device.Global.isOnline && Game.dungeonRoomTransitioner.State >= upTo); patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), "He never finds back.");
            if (Game.GameState == Database.gameState_viewingAlertBox)
                Press(KeyCode.E);
            Play(0.1f);
            if (Game.GameState != Database.gameState_showingTitleScreen)
                continue;
            // With no run to go back to, he enters as at first. Otherwise he joins the last one,
            // unless the checker is already looking for it, which a second try would disturb.
            if (App.Global.options.LastOnlineGame is not { DungeonHasBegun: true } last)
                Enter(NetworkClientIntentionID.ConnectingAsClient);
            else if (!Network.Global.rejoinGameChecker.Enabled)
                new Action_OnlineCoop_JoinGame(last).ExecuteAction();
        }

        // If he was left halfway, hero still holds the old net ID.
        if (IsPlaying)
            hero = Hero.netID;
    }

    /// <summary>Without a word, and without time to save anything.</summary>
    private protected void StopServer()
    {
        // The line is cut before the server goes, so that no farewell reaches the game.
        line.IsCut = true;
        friend.Vanish();
        // Read before Dispose, which may write or remove saves, and put back after it. The new
        // server thus finds what was on the disk when the old one stopped.
        var files = Directory.GetFiles(Path.Combine(Files.DataFolder, "online")).ToDictionary(static path => path, System.IO.File.ReadAllBytes);
        OtherMachine.Do(() =>
        {
            server.Dispose();
            foreach (var (path, bytes) in files)
                System.IO.File.WriteAllBytes(path, bytes);
            server = new RelayServer(new ServerSettings { Port = 0 });
            Assert.That(server.Start());
        });
        // The new server has a port of its own, while the line's end towards the game stays as it
        // was.
        line.Server = server.Port;
        Play(6f);
        line.IsCut = false;
        // The friend is back in the run before the hero looks for it.
        friend.Come();
        ComeBack();
    }

    #endregion

    /// <summary>A friend's machine: it goes wherever the party goes.</summary>
    private protected sealed class Companion(PartyTest test, string name)
    {
        private const float LengthOfConch = 15.4f; // seconds

        /// <summary>
        /// Null before he has come and after he has left; Frame then does nothing, and speaking
        /// throws.
        /// </summary>
        private ScriptedPlayer? machine;
        /// <summary>
        /// Stays the same for each visit. Together with game it lets a later hello refer to the
        /// earlier run.
        /// </summary>
        private readonly byte[] key = RunKey.New();
        /// <summary>
        /// How many of the machine's packets have been dealt with. It must return to 0 with each
        /// new machine, whose list begins empty.
        /// </summary>
        private int read;
        /// <summary>
        /// The time at which his conch scene is over; the largest value stands for none.
        /// </summary>
        private float conchEnds = float.MaxValue;
        private NetID game;

        /// <summary>
        /// Empty until the welcome has been read, which is how IsThere tells a mere connection from
        /// a place in the run.
        /// </summary>
        public NetID Player { get; private set; }
        public int End { get; private set; }
        public bool HearsConch => machine != null && conchEnds < float.MaxValue;
        public CreatureStruct Hero => test.There.netIDDatabase.GetPlayerStruct(Player)!.CreatureStruct!;
        public bool IsThere => machine is { IsConnected: true } && Player.HasValue;

        public void Come(NetworkClientIntentionID intention = NetworkClientIntentionID.ConnectingAsClient)
        {
            (read, Player, conchEnds) = (0, default, float.MaxValue);
            // Must come before the hello, since a run that is over takes nobody in.
            test.BeginAgainIfOver();
            machine = new ScriptedPlayer(test.server.Port) { Key = key };
            test.PlayUntil(() => machine.IsConnected, $"{name} is connected");
            machine.SayHello(intention, name, game: game);
            // The ID is set in Frame, which Play calls, so time has to pass for it.
            test.PlayUntil(() => Player.HasValue, $"{name} is in the run");
            test.Play(0.5f);
            Show();
        }

        public void Leave()
        {
            // Closes the connection, so the server can learn that he has gone. Vanish just forgets
            // it.
            machine?.Dispose();
            machine = null;
        }

        /// <summary>Nothing is heard of him any more.</summary>
        public void Vanish() => machine = null;

        public void Fall() =>
            Say(Network.message_dealDamageToCreature, new(Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Hero.CurrentBodyWorldPosition));

        /// <summary>Until his machine tells where he stands, nobody sees him.</summary>
        public void Show()
        {
            if (IsThere)
                Say(Network.message_setCreaturePosition, new(Hero.netID, Hero.CurrentBodyWorldPosition));
        }

        /// <summary>
        /// Plays no time by itself, unlike the helper of the test, so several words can be said
        /// within one frame.
        /// </summary>
        public void Say<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
            where TSent : INetworkMessageStruct<TSent>
            where TReceived : INetworkMessageStruct<TReceived> => machine!.Say(message, what);

        public void SayBytes(ReadOnlySpan<byte> packet) => machine!.SayBytes(packet);

        public List<TReceived> Heard<TSent, TReceived>(NetworkMessage<TSent, TReceived> message)
            where TSent : INetworkMessageStruct<TSent>
            where TReceived : INetworkMessageStruct<TReceived> => machine!.Heard(message);

        /// <summary>All that was said to him since he came.</summary>
        public IReadOnlyList<byte[]> Packets => machine!.Packets;

        public void Frame()
        {
            if (machine == null)
                return;
            machine.Poll();
            // A real machine fades when its scene ends; this one has just the clock, and reports
            // the fade once.
            if (Clock.UnscaledTime > conchEnds)
            {
                conchEnds = float.MaxValue;
                Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.ConchShell);
            }

            // Answers each packet once, in the order of arrival, as a machine would that loads
            // without delay. The server waits for these reports before it lets the party go on.
            for (; read < machine.Packets.Count; read++)
            {
                byte[] packet = machine.Packets[read];
                // The first byte names the message, so reading begins after it.
                var reader = new DataReader(packet.AsMemory(1));
                if (packet[0] == Network.message_handshakeWithRelayServer.HeaderByte)
                {
                    // Player must be set before the report below, which sends it along.
                    var welcome = NetworkConfirmation_OkayToJoinGame.NewFromReader(reader);
                    (Player, game) = (welcome.newPlayerNetID, welcome.gameStruct.netID);
                    Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.InitialLoad);
                }
                else if (packet[0] == Network.message_manageCutscene.HeaderByte)
                {
                    // A conch sets the end to its full length. If later news shows as many votes
                    // to skip as there are players, it moves to one second from now. Other scenes
                    // change nothing.
                    var news = NetworkStruct_CutsceneNews.NewFromReader(reader);
                    if (test.There.netIDDatabase.GetDungeonRoomObjectStruct(news.netID) is PedestalStruct pedestal && IsConch(pedestal))
                        conchEnds = Clock.UnscaledTime + LengthOfConch;
                    else if (HearsConch && news.votesToSkip.Length == test.There.TotalPlayers)
                        conchEnds = Clock.UnscaledTime + 1f;
                }
                else if (packet[0] == Network.message_performYouHaveDiedSequence.HeaderByte)
                {
                    End = NetworkStruct_YouHaveDied.NewFromReader(reader).restartGame_uniqueInt;
                }
                else if (packet[0] == Network.message_dungeonRoomTransitionHelper.HeaderByte)
                {
                    // The first byte of the content tells which step is wished for.
                    byte desire = packet[1];
                    // Corridor and waypoint get the same answer, that he has faded out, and both
                    // name the corridor as the way.
                    if (desire is NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor
                        or NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint)
                    {
                        Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.Corridor);
                    }
                    else if (desire == NetworkMessage_DungeonRoomTransitionHelper.Desire_BeginLoadingRoom)
                    {
                        // Nothing is really loaded here, so the room is reported as finished in
                        // the same frame.
                        Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom, DungeonRoomLoadType.Corridor);
                    }
                }
            }
        }

        private void Report(byte step, DungeonRoomLoadType way) => Say(Network.message_dungeonRoomTransitionHelper, new(step, way, Player));
    }
}
