using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>
/// In the middle of something, somebody is gone: the others go on, and whoever comes back has what he had. He plays with a real game, his friends are machines that go
/// wherever the party goes. What he may be doing, and what may happen then, is a row each.
/// </summary>
public sealed partial class VanishingTests : GameTest
{
    private const ushort Home = 0, First = 1; // rooms
    private const string HeCloses = "he closes the game", HeMissesARoom = "he is lost and the others go on", ServerStops = "the server stops", EverybodyIsLost = "everybody is lost for a moment";
    private const string FriendCloses = "a friend closes the game", SomebodyComes = "somebody comes late", End = "after everybody's end";

    private static readonly Dictionary<string, (ushort Room, Action<VanishingTests> Begin)> moments = new()
    {
        ["before the first door"] = (Home, static it => it.Play(0f)),
        ["with the first key"] = (Home, static it => it.TakeKey(byFriend: false)),
        ["talking to the merchant"] = (Home, static it => it.Talk()),
        ["watching the raid"] = (Home, static it => it.Watch(ScriptedSequenceID.HomeRoomKittenSnatching, default)),
        ["looking around"] = (First, static it => it.Play(0f)),
        ["with the key"] = (First, static it => it.TakeKey(byFriend: false)),
        ["beside a friend with the key"] = (First, static it => it.TakeKey(byFriend: true)),
        ["choosing a weapon"] = (First, static it => it.Hold(KeyCode.LeftShift)),
        ["behind the shield"] = (First, static it => it.Hold(KeyCode.Right)),
        ["drinking"] = (First, static it => it.Drink()),
        ["in the chat"] = (First, static it => it.Tap(KeyCode.Y)),
        ["in the menu"] = (First, static it => it.Tap(KeyCode.Escape)),
        ["buying something"] = (First, static it => it.Buy()),
        ["lying on the floor"] = (First, static it => it.Fall(friendToo: false)),
        ["being helped up"] = (First, static it => it.FallAndBeHelped()),
        ["helping a friend up"] = (First, static it => it.HelpFriend()),
        ["getting up for another try"] = (First, static it => it.FallWithLivesLeft()),
        [End] = (First, static it => it.Fall(friendToo: true)),
        ["in a bargain"] = (First, static it => it.Bargain(OfferingID.SpikedBoots)),
        ["blowing the conch"] = (First, static it => it.Bargain(OfferingID.ConchShell_Rank1)),
        ["on a waypoint"] = (First, static it => it.Travel()),
        ["at the end of a corridor"] = (First, static it => it.LeaveRoom(upTo: DungeonRoomTransitionerState.FadingToBlack)),
        ["in the dark between two rooms"] = (First, static it => it.LeaveRoom(upTo: DungeonRoomTransitionerState.Online_WaitingForServer)),
        ["while the next room is built"] = (First, static it => it.LeaveRoom(upTo: DungeonRoomTransitionerState.WaitingForRoomToLoad)),
        ["as the next room opens"] = (First, static it => it.LeaveRoom(upTo: DungeonRoomTransitionerState.RevealingRoom)),
        ["looking into a chest"] = (2, static it => it.LookIntoChest()),
        ["choosing a reward"] = (4, static it => it.ChooseReward()),
        ["setting a kitten free"] = (5, static it => it.Watch(ScriptedSequenceID.RescueKittenAndReceiveBlessing, it.Kitten)),
    };

    private static readonly Dictionary<string, Action<VanishingTests>> mishaps = new()
    {
        [HeCloses] = static _ => CloseGame(),
        ["the line stands still"] = static it => it.LoseLine(2f),
        ["he is lost for a moment"] = static it => { it.LoseLine(10f); it.ComeBack(); },
        ["he is lost twice"] = static it => { it.LoseLine(10f); it.ComeBack(upTo: DungeonRoomTransitionerState.Online_WaitingForServer); it.LoseLine(10f); it.ComeBack(); },
        [HeMissesARoom] = static it => { it.line.IsCut = true; it.Play(30f); it.LetFriendGoOn(); it.LoseLine(30f); it.ComeBack(); },
        ["he leaves and changes his mind"] = static it => { CloseGame(); it.Play(2f); it.ComeBack(); },
        ["his game breaks down and is back at once"] = static it => { it.line.IsCut = true; CloseGame(); it.LoseLine(0.1f); it.ComeBack(); },
        [FriendCloses] = static it => { it.friend.Leave(); it.Play(1f); },
        ["a friend is lost for a moment"] = static it => { it.friend.Vanish(); it.Play(10f); it.friend.Come(); },
        ["a friend's game breaks down and is back at once"] = static it => { it.friend.Vanish(); it.friend.Come(); },
        [EverybodyIsLost] = static it => { it.friend.Vanish(); it.LoseLine(10f); it.friend.Come(); it.ComeBack(); },
        [ServerStops] = static it => it.StopServer(),
        [SomebodyComes] = static it => it.latecomer.Come(),
    };

    private static IEnumerable<object[]> Table =>
        from moment in moments
        from mishap in mishaps.Keys
        where moment.Value.Room != Home || mishap != ServerStops // nothing has begun
        where moment.Key != End || mishap is not (ServerStops or HeMissesARoom or EverybodyIsLost) // nothing is left
        from isCaptain in new[] { true, false }
        select new object[] { moment.Key, mishap, isCaptain };

    /// <summary>Each row a few times.</summary>
    private static IEnumerable<object[]> PartOfTable => Table.Where(static (_, i) => i % 17 == 0);

    [TestCaseSource(nameof(PartOfTable))]
    public void ThePartyGoesOn(string moment, string mishap, bool isCaptain)
    {
        bool comesLate = mishap == SomebodyComes && moments[moment].Room != Home; // in the dungeon, only who was there before
        Meet(isCaptain);
        if (comesLate)
            latecomer.Come();
        while (There.CurrentRoomNumber < moments[moment].Room)
            GoOn();
        Slay();
        if (comesLate)
            latecomer.Vanish();
        Play(5f);
        moments[moment].Begin(this);
        string before = Belongings;
        mishaps[mishap](this);
        Play(2f);
        if (moments[moment].Room != Home && moment != End && mishap != ServerStops) // which only knows how they came into the room
            Assert.That(Belongings, Is.EqualTo(before));
        GoOn();
        Assert.That(friend.IsThere || mishap == FriendCloses, "His friend was thrown out.");
        Assert.That(Device.Global.isOnline || mishap == HeCloses, "He was thrown out.");
        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("is refused").And.None.Contains("is damaged"));
        if (!Device.Global.isOnline)
            return;
        Compare();
        Assert.That(Here.netIDDatabase.playerStructs.Values.Where(static player => player.IsConnectedAndOnline).Select(static player => player.CreatureStruct!.creature?.Object.Active), Is.All.True, "Everybody is seen.");
        if (Hero.IsAlive)
            Walk();
    }

    [Explicit("Takes some minutes: dotnet test --filter AtEveryMoment")]
    [TestCaseSource(nameof(Table))]
    public void ThePartyGoesOnAtEveryMoment(string moment, string mishap, bool isCaptain) => ThePartyGoesOn(moment, mishap, isCaptain);

    [Explicit("Takes some minutes: dotnet test --filter WholeEvening")]
    [Test]
    public void ThePartyGoesOnForAWholeEvening([Range(2, 6)] int seed, [Values] bool isCaptain)
    {
        var chance = new SeedFactory();
        chance.InitSeedFactory(seed);
        string[] someMoments = [.. moments.Where(static moment => moment.Value.Room == First && moment.Key is not (End or "getting up for another try" or "on a waypoint")).Select(static moment => moment.Key)];
        string[] someMishaps = [.. mishaps.Keys.Where(static mishap => mishap is not (HeCloses or FriendCloses or SomebodyComes))];
        Meet(isCaptain);
        Game.cheats.unlimitedHealth.isEnabled = true; // he still has his first axe in room 25
        GoOn();
        for (int rooms = 0; rooms < 25; rooms++)
        {
            Slay();
            string moment = someMoments[chance.GetRandomInt(0, someMoments.Length)], mishap = someMishaps[chance.GetRandomInt(0, someMishaps.Length)];
            TestContext.Out.WriteLine($"Room {There.CurrentRoomNumber}, {moment}: {mishap}");
            moments[moment].Begin(this);
            mishaps[mishap](this);
            Play(2f);
            LetGoOfKeys();
            Say(FriendStands, Network.message_reviveCreature, FriendStands ? new(hero, friend.Player) : new(friend.Hero.netID, Hero.parentPlayerNetID));
            Hero.RecoverPercentageOfHealth(1f, showFloatingText: false, tellServer: true, HealingType.Default);
            GoOn();
            Compare();
        }
    }

    #region Who is there

    private RelayServer server = null!;
    private SteppedLine line = null!;
    private Companion friend = null!, latecomer = null!;
    private NetID hero;

    private static GameStruct Here => Game.currentGameStruct;
    private GameStruct There => server.Games.Single().Run;
    private static CreatureStruct Hero => Game.activeHumanPlayers[0].creature!.creatureStruct;
    private static Vector2 Place => Hero.creature!.body!.CenterPointPosition;
    private bool IsOnline => Device.Global.isOnline && !line.IsCut;
    private static bool IsPlaying => Device.Global.isOnline && Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    private bool FriendStands => friend.IsThere && friend.Hero.IsAlive;
    private bool FriendLeads => friend.IsThere && There.captainPlayerNetID == friend.Player;

    [SetUp]
    public void OpenServer() => SameRunTests.Elsewhere(() =>
    {
        server = new RelayServer(new ServerSettings { Port = 0 });
        Assert.That(server.Start());
        line = new SteppedLine { Server = server.Port };
        (friend, latecomer) = (new Companion(this, "Mia"), new Companion(this, "Ida"));
    });

    [TearDown]
    public void CloseServer() => SameRunTests.Elsewhere(() =>
    {
        friend.Leave();
        latecomer.Leave();
        line.Dispose();
        server.Dispose();
    });

    private void Play(float seconds)
    {
        for (int frames = (int)MathF.Round(seconds * 60f); frames > 0; frames--)
        {
            Step();
            SameRunTests.Elsewhere(() =>
            {
                line.Carry();
                server.Frame();
                line.Carry();
                friend.Frame();
                latecomer.Frame();
            });
        }
    }

    private void PlayUntil(Func<bool> holds, string what)
    {
        for (int left = 20 * 60; !holds(); left--)
        {
            if (left == 0)
                Assert.Fail($"It never comes to this: {what}. The game is in {Game.GameState}, {Game.dungeonRoomTransitioner.State}, and shows:\n{string.Join("\n", Engine.Texts)}");
            Play(1f / 60f);
        }
    }

    private void Say<TSent, TReceived>(bool byFriend, NetworkMessage<TSent, TReceived> message, in TSent what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (byFriend)
            friend.Say(message, what);
        else
            message.SendToServer(what);
        Play(0.2f);
    }

    /// <summary>What the server keeps for him.</summary>
    private string Belongings => There.netIDDatabase.GetCreatureStruct(hero) is not { } record ? "" : string.Join(
        "\n",
        There.netIDDatabase.inventoryItemStructs.Values.Where(item => item.parentInventoryNetID == hero).Select(static item => $"{item.netID} {item.itemID} {(item as SimpleItemStruct)?.quantity}")
            .Prepend($"{record.Gold} gold, level {record.level}, {record.Souls} souls, {record.pendingRewardSets.Count} rewards"));

    private void Compare()
    {
        List<string> differences = [];
        for (int tries = 0; tries < 20; tries++)
        {
            Play(0.25f);
            var neverSeen = Here.netIDDatabase.creatureStructs.Values.Where(static creature => !creature.creature.Exists()).ToList();
            SameRunTests.Elsewhere(() =>
            {
                foreach (var creature in There.netIDDatabase.creatureStructs.Values.Concat(neverSeen))
                    OnlineGame.Measure(creature);
            });
            differences = RecordDifferences.Between(There, Here, SameRunTests.own);
            if (differences.Count == 0)
                return;
        }

        Assert.Fail($"What the server knows, and what the game knows:\n{string.Join("\n", differences)}");
    }

    #endregion
    #region What the party does

    private void Meet(bool isCaptain)
    {
        if (isCaptain)
            Enter(NetworkClientIntentionID.ConnectingAsHost);
        friend.Come(isCaptain ? NetworkClientIntentionID.ConnectingAsClient : NetworkClientIntentionID.ConnectingAsHost);
        if (!isCaptain)
            Enter(NetworkClientIntentionID.ConnectingAsClient);
        hero = Hero.netID;
    }

    private void Enter(NetworkClientIntentionID intention)
    {
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText($"127.0.0.1:{line.Port}"));
        Game.ConnectToRelayServer(intention);
        PlayUntil(static () => IsPlaying, "he is in the run");
    }

    /// <summary>Whoever is there takes the key to the door, and the captain leads everybody one room deeper.</summary>
    private void GoOn()
    {
        if (!FriendStands && latecomer.IsThere) // whom the others have waited for on the floor
        {
            foreach (var fallen in There.netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct!).Where(static one => !one.IsAlive).ToList())
                latecomer.Say(Network.message_reviveCreature, new(fallen.netID, latecomer.Player));
            Play(0.5f);
        }

        if (!FriendStands && !latecomer.IsThere && !(IsOnline && Hero.IsAlive))
            Play(20f); // whoever could have helped up his friend has gone
        BeginAgainIfOver();
        PlayUntil(() => !IsOnline || IsPlaying || Game.cutscene.IsActive, "everybody sees the room");
        ushort? left = HearsConch && (friend.HearsConch || IsOnline && Game.cutscene.IsActive) ? There.CurrentRoomNumber : null;
        WatchScenes();
        PlayUntil(() => There.CurrentRoomNumber != left, "the conch carries them away");
        PlayUntil(() => !IsOnline || IsPlaying, "everybody sees the room");
        Slay();
        OpenDoor();

        ushort from = There.CurrentRoomNumber;
        for (int wishes = 0; wishes < 20 && There.CurrentRoomNumber == from; wishes++)
        {
            LeaveRoom();
            Play(1f);
        }

        Assert.That(There.CurrentRoomNumber, Is.Not.EqualTo(from), "They stay where they are.");
        PlayUntil(() => !IsOnline || Here.CurrentRoomNumber == There.CurrentRoomNumber && IsPlaying, "he is there, too");
        friend.Show();
        if (!IsOnline)
            return;
        var foes = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID).Where(static foe => foe.factionID == FactionID.Dark && foe.creature.Exists()).ToList();
        Assert.That(foes.Count == 0 || foes.Exists(static foe => foe.creature!.ai.Enabled) == !FriendLeads, "Foes think on the captain's machine.");
    }

    private void LetFriendGoOn()
    {
        if (FriendStands)
            GoOn();
    }

    /// <summary>Nobody comes back to a run that is over, but everybody may join the next one.</summary>
    private void BeginAgainIfOver()
    {
        if (server.Games.SingleOrDefault()?.Run is not { PartyHasDiedOrTouchedKittenStatue: true })
            return;
        foreach (bool now in new[] { false, true })
            Say(friend.IsThere, Network.message_restartGame, new(friend.IsThere ? friend.End : Game.youHaveDied.online_youHaveDiedStruct.restartGame_uniqueInt, now));
        PlayUntil(() => !There.PartyHasDiedOrTouchedKittenStatue, "a new run");
        Play(3f);
        if (IsOnline)
            hero = Hero.netID;
    }

    private void WatchScenes()
    {
        for (int patience = 60; IsOnline && Game.cutscene.IsActive && patience > 0; patience--)
        {
            Game.cutscene.VoteToSkip();
            foreach (var one in new[] { friend, latecomer }.Where(static one => one.IsThere))
                one.Say(Network.message_manageCutscene, new(one.Player, (byte)NetworkCutsceneAction.VoteToSkip, default, default, default));
            Play(1f);
        }

        Assert.That(IsOnline && Game.cutscene.IsActive, Is.False, "The scene never ends.");
        foreach (var worldEvent in FriendLeads && There.CurrentRoomNumber == Home ? Here.dict_worldEvents.Values.ToList() : [])
            friend.Say(Network.message_setWorldEvent, new(worldEvent)); // as a captain's machine does
    }

    private void Slay()
    {
        foreach (var foe in There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID).Where(static foe => foe.factionID == FactionID.Dark).ToList())
            Say(FriendStands, Network.message_dealDamageToCreature, new(foe.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, foe.CurrentBodyWorldPosition));
        Play(1f);
    }

    private void OpenDoor()
    {
        var database = There.netIDDatabase;
        var door = There.CurrentRoomNumber == Home
            ? database.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_Door>().First(static door => door.tagID == TagID.Door_East_2)
            : There.CurrentDungeonRoomStruct!.GetEasternDoorStruct(database);
        if (door is not { doorState: DoorState.Closed })
            return;
        var key = database.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow);
        Assert.That(key, Is.Not.Null, "The key is gone.");
        bool byFriend = key!.IsBeingHeld ? !IsOnline || key.beingHeldByCreatureNetID != hero : FriendStands;
        var holder = byFriend ? friend.Hero.netID : hero;
        if (!key.IsBeingHeld)
            Say(byFriend, Network.message_pickUpTemporaryItem, new(holder, key.netID));
        Say(byFriend, Network.message_interactWithDungeonRoomObject, new(holder, door.netID));
        Assert.That(door.doorState, Is.EqualTo(DoorState.Open), "Whoever has the key is gone.");
        Play(3f);
        WatchScenes();
    }

    private void LeaveRoom() => Say(
        FriendLeads,
        Network.message_dungeonRoomTransitionHelper,
        new(NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor, netID: There.netIDDatabase.GetEasternCorridorStructForDungeonRoom(There.currentDungeonRoomNetID)!.netID));

    #endregion
    #region What he does

    private void Hold(KeyCode key)
    {
        Engine.Devices.Hold(key);
        Play(0.5f);
    }

    private void Tap(KeyCode key)
    {
        Engine.Devices.Press(key);
        Play(0.5f);
    }

    private void LetGoOfKeys()
    {
        foreach (var key in new[] { KeyCode.LeftShift, KeyCode.Right, KeyCode.E, KeyCode.Q, KeyCode.A, KeyCode.D })
            Engine.Devices.Release(key);
    }

    /// <summary>Nothing holds him.</summary>
    private void Walk()
    {
        LetGoOfKeys();
        if (Game.GameState != Database.gameState_rompingThroughDungeon)
            Tap(KeyCode.Escape);
        Play(1f);
        float start = Place.X;
        Hold(KeyCode.D);
        float east = Place.X;
        LetGoOfKeys();
        Hold(KeyCode.A);
        Assert.That(MathF.Max(MathF.Abs(east - start), MathF.Abs(Place.X - east)), Is.GreaterThan(0.1f), $"He can't walk: {Game.GameState}");
    }

    private void TakeKey(bool byFriend)
    {
        var key = There.netIDDatabase.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow)!;
        Say(byFriend, Network.message_pickUpTemporaryItem, new(byFriend ? friend.Hero.netID : hero, key.netID));
        Assert.That(key.IsBeingHeld);
    }

    private void Talk()
    {
        Here.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!.creature!.Object.GetBelow<ConversationStarter>()!.OnCreaturePressedActionToInteract(Hero.creature!);
        Play(1f);
    }

    private void Drink()
    {
        Say(byFriend: false, Network.message_dealDamageToCreature, new(hero, 2, 0f, Place));
        Hold(KeyCode.Q);
    }

    /// <summary>He has paid, and does not know it yet.</summary>
    private void Buy()
    {
        const uint Gold = 1000;
        foreach (var run in new[] { There, Here })
            run.netIDDatabase.GetCreatureStruct(hero)!.Gold = Gold;
        var merchant = There.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!;
        Database.gameState_purchasingItemFromMerchantOnline.BeginTransaction(hero, There.netIDDatabase.inventoryItemStructs.Values.First(item => item.parentInventoryNetID == merchant.netID).netID);
        PlayUntil(() => There.netIDDatabase.GetCreatureStruct(hero)!.Gold < Gold, "he has paid");
    }

    private void Fall(bool friendToo)
    {
        if (friendToo)
            friend.Fall();
        Say(byFriend: false, Network.message_dealDamageToCreature, new(hero, NetworkMessage_DealDamageToCreature.Deadly, 0f, Place));
        Play(friendToo ? 4f : 1f);
    }

    private void FallWithLivesLeft()
    {
        foreach (var run in new[] { There, Here })
            run.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: run == Here);
        Play(0.1f);
        Fall(friendToo: true);
    }

    private void FallAndBeHelped()
    {
        Fall(friendToo: false);
        friend.Say(Network.message_startRevivingCreature, new(friend.Hero.netID, hero, (byte)CreatureReviveAction.Starting));
        Play(1f);
    }

    private void HelpFriend()
    {
        friend.Fall();
        Play(1f);
        Hero.creature!.body!.Object.Position = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.creature!.body!.Object.Position;
        Play(0.2f);
        Hold(KeyCode.E);
        Assert.That(Hero.creature!.StateStackContains(CreatureStateID.RevivingCreature));
    }

    private void LookIntoChest()
    {
        var chest = Here.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Here.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_TreasureChest>()
            .First(static chest => !chest.ItemStruct!.IsReservedForSomeoneElse(Hero.ParentPlayerStruct));
        Hero.creature!.body!.Object.Position = chest.roomObject!.Object.Position;
        Play(0.2f);
        chest.roomObject.OnCreaturePressedActionToInteract(Hero.creature!);
        Play(3f);
        Assert.That(chest.chestState, Is.EqualTo(TreasureChestState.Open));
    }

    private void ChooseReward()
    {
        for (int souls = 0; souls < 20 && Hero.pendingRewardSets.Count == 0; souls++)
            Say(byFriend: false, Network.message_increaseSoulsForCreature, new(hero, Database.GetGibTemplateByID(GibID.Soul)!.soulsValue));
        var statue = Here.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Here.currentDungeonRoomNetID).First(static thing => thing.id == DungeonRoomObjectID.DemonStatue);
        Game.quasiModalCanvas.BeginShowingForPlayer(Hero.creature!.player!, (DemonStatue)statue.roomObject!, Hero.pendingRewardSets[0]);
        Play(0.5f);
    }

    private void Bargain(OfferingID offering) => Watch(ScriptedSequenceID.ActivatePedestalOffering, Present(offering).netID);

    private PedestalStruct Present(OfferingID offering, CurseID curse = default)
    {
        var pedestal = new PedestalStruct(default, new OfferingStruct(offering, curse, hasBeenUsed: false), default, maskCurse: false) { parentDungeonRoomNetID = There.currentDungeonRoomNetID };
        SameRunTests.Elsewhere(() =>
        {
            There.netIDDatabase.InsertNewStruct(pedestal, NetIDType.Master);
            server.Games.Single().Tell(Network.message_spawnPedestal, new(pedestal));
        });
        Play(0.5f);
        return pedestal;
    }

    private bool HearsConch => There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID)
        .Exists(static thing => thing is PedestalStruct { offeringHasBeenAccepted: true } pedestal && IsConch(pedestal));

    private static bool IsConch(PedestalStruct pedestal) => OfferingProfile.Get(pedestal.offeringStruct.offeringID)!.NumberOfRoomsToSkip > 0;

    private NetID Kitten => There.netIDDatabase.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID).First(static creature => creature.IsKitten).netID;

    private void Watch(ScriptedSequenceID scene, NetID about)
    {
        Say(FriendLeads, Network.message_manageCutscene, new(There.captainPlayerNetID, (byte)NetworkCutsceneAction.StartCutscene, (ushort)scene, about, default));
        PlayUntil(static () => Game.cutscene.IsActive, "the scene begins");
        Play(2f);
    }

    private void Travel()
    {
        var waypoint = There.netIDDatabase.GetWaypointStructForRoomNumber(There.CurrentRoomNumber)!;
        Say(FriendLeads, Network.message_dungeonRoomTransitionHelper, new(NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint, netID: waypoint.netID));
        PlayUntil(static () => Game.dungeonRoomTransitioner.IsActiveOrFading, "they vanish");
    }

    private void LeaveRoom(DungeonRoomTransitionerState upTo)
    {
        OpenDoor();
        LeaveRoom();
        PlayUntil(() => Game.dungeonRoomTransitioner.State >= upTo, $"{upTo}");
    }

    #endregion
    #region What happens to them

    private static void CloseGame() => new Action_Disconnect(DisconnectReason.Null).ExecuteAction();

    private void LoseLine(float seconds)
    {
        line.IsCut = true;
        Play(seconds);
        line.IsCut = false;
    }

    /// <summary>He follows what he is asked, finds the run in the list, or comes as he came first.</summary>
    private void ComeBack(DungeonRoomTransitionerState? upTo = null)
    {
        BeginAgainIfOver();
        for (int patience = 600; !IsPlaying && !(Device.Global.isOnline && Game.dungeonRoomTransitioner.State >= upTo); patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), "He never finds back.");
            if (Game.GameState == Database.gameState_viewingAlertBox)
                Press(KeyCode.E);
            Play(0.1f);
            if (Game.GameState != Database.gameState_showingTitleScreen)
                continue;
            if (App.Global.options.LastOnlineGame is not { DungeonHasBegun: true } last)
                Enter(NetworkClientIntentionID.ConnectingAsClient);
            else if (!Network.Global.rejoinGameChecker.Enabled)
                new Action_OnlineCoop_JoinGame(last).ExecuteAction();
        }

        if (IsPlaying)
            hero = Hero.netID;
    }

    /// <summary>Without a word, and without time to save anything.</summary>
    private void StopServer()
    {
        line.IsCut = true;
        friend.Vanish();
        var files = Directory.GetFiles(Path.Combine(Files.DataFolder, "online")).ToDictionary(static path => path, System.IO.File.ReadAllBytes);
        SameRunTests.Elsewhere(() =>
        {
            server.Dispose();
            foreach (var (path, bytes) in files)
                System.IO.File.WriteAllBytes(path, bytes);
            server = new RelayServer(new ServerSettings { Port = 0 });
            Assert.That(server.Start());
        });
        line.Server = server.Port;
        Play(6f);
        line.IsCut = false;
        friend.Come();
        ComeBack();
    }

    #endregion

    /// <summary>A friend's machine: it goes wherever the party goes.</summary>
    private sealed class Companion(VanishingTests test, string name)
    {
        private const float LengthOfConch = 15.4f; // seconds

        private ScriptedPlayer? machine;
        private readonly byte[] key = RunKey.New();
        private int read;
        private float conchEnds = float.MaxValue;
        private NetID game;

        public NetID Player { get; private set; }
        public int End { get; private set; }
        public bool HearsConch => machine != null && conchEnds < float.MaxValue;
        public CreatureStruct Hero => test.There.netIDDatabase.GetPlayerStruct(Player)!.CreatureStruct!;
        public bool IsThere => machine is { IsConnected: true } && Player.HasValue;

        public void Come(NetworkClientIntentionID intention = NetworkClientIntentionID.ConnectingAsClient)
        {
            (read, Player, conchEnds) = (0, default, float.MaxValue);
            test.BeginAgainIfOver();
            machine = new ScriptedPlayer(test.server.Port) { Key = key };
            test.PlayUntil(() => machine.IsConnected, $"{name} is connected");
            machine.SayHello(intention, name, game: game);
            test.PlayUntil(() => Player.HasValue, $"{name} is in the run");
            test.Play(0.5f);
            Show();
        }

        public void Leave()
        {
            machine?.Dispose();
            machine = null;
        }

        /// <summary>Nothing is heard of him any more.</summary>
        public void Vanish() => machine = null;

        public void Fall() => Say(Network.message_dealDamageToCreature, new(Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Hero.CurrentBodyWorldPosition));

        /// <summary>Until his machine tells where he stands, nobody sees him.</summary>
        public void Show()
        {
            if (IsThere)
                Say(Network.message_setCreaturePosition, new(Hero.netID, Hero.CurrentBodyWorldPosition));
        }

        public void Say<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
            where TSent : INetworkMessageStruct<TSent>
            where TReceived : INetworkMessageStruct<TReceived> => machine!.Say(message, what);

        public List<T> Heard<T>(NetworkMessage<T> message) where T : INetworkMessageStruct<T> => machine!.Heard(message);

        public void Frame()
        {
            if (machine == null)
                return;
            machine.Poll();
            if (Clock.UnscaledTime > conchEnds)
            {
                conchEnds = float.MaxValue;
                Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.ConchShell);
            }

            for (; read < machine.Packets.Count; read++)
            {
                byte[] packet = machine.Packets[read];
                var reader = new DataReader(packet.AsMemory(1));
                if (packet[0] == Network.message_handshakeWithRelayServer.HeaderByte)
                {
                    var welcome = NetworkConfirmation_OkayToJoinGame.NewFromReader(reader);
                    (Player, game) = (welcome.newPlayerNetID, welcome.gameStruct.netID);
                    Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.InitialLoad);
                }
                else if (packet[0] == Network.message_manageCutscene.HeaderByte)
                {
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
                    byte desire = packet[1];
                    if (desire is NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor or NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint)
                        Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.Corridor);
                    else if (desire == NetworkMessage_DungeonRoomTransitionHelper.Desire_BeginLoadingRoom)
                        Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom, DungeonRoomLoadType.Corridor);
                }
            }
        }

        private void Report(byte step, DungeonRoomLoadType way) => Say(Network.message_dungeonRoomTransitionHelper, new(step, way, Player));
    }
}
