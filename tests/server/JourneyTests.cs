/*
 * Sends a party on random journeys and checks after arrivals that it stands in a room it may have
 * reached, that keys and doors agree, and that server and game hold the same records. Travel seeds
 * the dice, brings the party in and calls TakeAWay again and again; each way returns the room it
 * should lead to, or Nowhere if it leads to no other. Those rooms gather in mayBeIn until Arrive
 * checks and empties it, since a new wish may overtake the last one. Truth is the server's run
 * when a friend is there and the local game otherwise. The other tests stage single cases of haste
 * and lost lines.
 */
namespace Cindervale.Tests;

/// <summary>
/// A party takes one way after the other, and does not always wait until it has arrived. Wherever that leads, all stand together, each closed door has its key,
/// and there is a way on.
/// </summary>
public sealed class JourneyTests : PartyTest
{
    /// <summary>
    /// The order counts: IsWithFriend takes everything from WithFriendAsCaptain on as a party with
    /// a server.
    /// </summary>
    public enum Party { Alone, Couch, WithFriendAsCaptain, WithFriendWhoFollows }

    /// <summary>
    /// Room numbers are unsigned, so -1 can't be mistaken for one.
    /// </summary>
    private const int Ways = 20, Nowhere = -1; // rooms

    /// <summary>
    /// Seeded anew before use, so the same chance rolls the same choices.
    /// </summary>
    private readonly SeedFactory dice = new();
    /// <summary>
    /// Holds the room they last stood in and the targets of all wishes since. From room 3 with a
    /// wish for room 4, both 3 and 4 will do.
    /// </summary>
    private readonly HashSet<int> mayBeIn = []; // while they are on their way
    /// <summary>
    /// The ways so far, put into failure messages so that a journey can be followed.
    /// </summary>
    private readonly List<string> story = [];
    private Party party;

    private string Story => string.Join("; ", story);
    private bool IsWithFriend => party >= Party.WithFriendAsCaptain;
    private GameStruct Truth => IsWithFriend ? There : Here;
    private ushort Room => Truth.CurrentRoomNumber;

    /// <summary>
    /// The state alone is not enough, for a fade may still be running while the game is in it.
    /// </summary>
    private static bool Stands => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    private static List<Creature> Heroes =>
        [.. Here.netIDDatabase.playerStructs.Values.Select(static player => player.Creature).OfType<Creature>().Where(static hero => hero.Exists())];

    [Test]
    public void EveryWayLeadsSomewhere([Values] Party party) => Travel(party, GameTest.ChanceOr(1));

    /// <summary>Others each time, if CHANCE is "any".</summary>
    [Explicit("Takes half an hour: dotnet test --filter AThousandJourneys")]
    [Test]
    public void EveryWayLeadsSomewhereOnAThousandJourneys([Range(0, 249)] int journey, [Values] Party party) =>
        Travel(party, unchecked(GameTest.ChanceOr(1) + journey));

    [Test]
    public void SpecialRunsBeginInTheirFirstRoomWithFreeHands([Values] bool isCaptain)
    {
        Meet(isCaptain);
        // His hands must be full beforehand, or the check that they are empty afterwards would
        // prove nothing.
        TakeKey(byFriend: false);
        Say(FriendLeads, Network.message_startGameModeFromPortal, new((ushort)GameModeID.EnemyChallenge_Zavivus));
        PlayUntil(static () => Here.CurrentRoomNumber == First && IsPlaying, "the first room");
        Assert.That((There.CurrentRoomNumber, Hero.holdingImportantGibNetID), Is.EqualTo((First, default(NetID))));
        Assert.That(Hero.creature!.instantiatedTemporaryItem.Exists(), Is.False);
        Compare();
    }

    /// <summary>Each wish comes before the last one is fulfilled, and now and then the friend's machine asks for everything anew.</summary>
    [Test]
    public void NobodyLosesACaptainInAHurry()
    {
        const int Wishes = 15;

        dice.InitSeedFactory(GameTest.ChanceOr(1));
        Meet(isCaptain: false);
        GoOn();
        Game.cheats.nullifyAllDamage.isEnabled = true;
        Slay();
        for (int i = 0; i < Wishes; i++)
        {
            // The upper bound is left out: 0 asks for everything anew, 1 takes a corridor, 2 and 3
            // take the waypoint, which thus gets half of the wishes.
            DungeonRoomObjectStruct? gate = dice.GetRandomInt(0, 4) switch
            {
                0 => null,
                1 => Corridor(east: dice.GetRandomInt(0, 2) == 0), // which the home room may lack
                _ => There.netIDDatabase.GetWaypointStructForRoomNumber(Room),
            };
            // Also reached when a corridor was chosen and the room has none on that side.
            if (gate == null)
                Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
            else
                LetFriendLead(gate);
            // At most 49 frames, about 0.8 seconds, so a wish often falls into the transition of
            // the one before.
            Play(dice.GetRandomInt(0, 50) / 60f);
        }

        // Room is read from the server at each check, so this waits for wherever the last wish has
        // led, not for the room named in the message.
        PlayUntil(() => Stands && Here.CurrentRoomNumber == Room, $"he is in room {Room}");
        friend.Show();
        Slay();
        Compare();
    }

    /// <summary>He has lost his line, or asked for the whole run, and the captain leads on while he still builds the room.</summary>
    [Test]
    public void WhoeverComesInFollowsTheCaptain([Values] bool wasLost, [Values] bool byWaypoint, [Range(0, 30, 6)] int frames)
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        OpenDoor();
        if (wasLost)
        {
            // He comes back just as far as the fade, so that the captain leaves while he is still
            // joining.
            LoseLine(10f);
            ComeBack(DungeonRoomTransitionerState.FadingToBlack);
        }
        else
        {
            Database.gameState_resyncOnlineGameStruct.AddToStack();
        }

        // From 0 to 30 frames in steps of 6, so that the captain's wish meets the joining at
        // different moments.
        Play(frames / 60f);
        LetFriendLead(byWaypoint ? There.netIDDatabase.GetWaypointStructForRoomNumber(First)! : Corridor(east: true)!);
        PlayUntil(static () => Stands && Here.CurrentRoomNumber != First, "he is there, too");
        // If a late transition still took him elsewhere, it would show within this second.
        Play(1f);
        Assert.That((Stands, Here.CurrentRoomNumber), Is.EqualTo((true, There.CurrentRoomNumber)));
        Compare();
    }

    /// <summary>Nobody plays on alone in a run that lives on a server.</summary>
    [Test]
    public void WhoeverIsLostWhileHeComesInFindsBack(
        [Values(DungeonRoomTransitionerState.FadingToBlack, DungeonRoomTransitionerState.Online_WaitingForServer,
            DungeonRoomTransitionerState.WaitingForRoomToLoad)]
        DungeonRoomTransitionerState upTo)
    {
        Meet(isCaptain: false);
        GoOn();
        LoseLine(10f);
        ComeBack(upTo);
        LoseLine(10f);
        // The second loss must end at the notice of it or at the title; going on in the room alone
        // would fail here.
        Assert.That(Database.gameState_disconnected.IsOnStack || Game.GameState == Database.gameState_showingTitleScreen, $"{Game.GameState}");
        ComeBack();
        Compare();
    }

    private void Travel(Party party, int chance)
    {
        this.party = party;
        dice.InitSeedFactory(chance);
        // The game's own chance gets the same seed as the dice, or one journey could not be played
        // again.
        SeedFactory.Chance!.InitSeedFactory(chance);
        story.Clear();
        mayBeIn.Clear();
        if (IsWithFriend)
        {
            // The two kinds of party with a friend differ in who comes first and hosts.
            Meet(isCaptain: party == Party.WithFriendWhoFollows);
            GoOn();
        }
        else
        {
            Game.gameSetup.seed = $"{chance}";
            int players = party == Party.Couch ? 2 : 1;
            Game.gameSetup.EnterDungeonAsNewGame(players == 2 ? GameSetupMode.CouchCoop : GameSetupMode.Singleplayer, players, Ruleset.Default.ID);
            Game.HandOutInputDevices();
            PlayUntil(static () => Stands, "the home room");
            Here.EnsureHomeRoomDoorIsUp();
        }

        Game.cheats.nullifyAllDamage.isEnabled = true;
        mayBeIn.Add(Room);
        // A party with a friend has already left by GoOn. Whoever is still at home takes the
        // eastern corridor first.
        if (Room == Home)
            mayBeIn.Add(Leave(Corridor(east: true)));
        for (int i = 0; i < Ways; i++)
            TakeAWay();
        TestContext.Out.WriteLine(Story);
    }

    private void TakeAWay()
    {
        (string Name, Func<int> Go)[] ways =
        [
            ("east", () => Leave(Corridor(east: true))), ("west", () => Leave(Corridor(east: false))), ("waypoint", () => Leave(Waypoint)),
            ("conch", BlowConch), ("key", TakeKey), IsWithFriend ? ("lost", BeLost) : ("loaded", Load),
            .. IsWithFriend ? [("anew", SeeEverythingAnew)] : Array.Empty<(string, Func<int>)>(),
        ];
        var (name, go) = ways[dice.GetRandomInt(0, ways.Length)];
        // Written down before the way is tried, so that a failure on the way names it too.
        story.Add($"{name} from {Room}");
        if (go() is not Nowhere and var to)
            mayBeIn.Add(to);
        // Half of the time nothing is awaited or checked, and the next way begins on top of this
        // one.
        if (dice.GetRandomInt(0, 2) == 0)
            return; // and on at once
        Arrive();
        CheckKeys();
        if (IsWithFriend)
            Compare();
    }

    private void Arrive()
    {
        // In a party the room comes from the server, so the game must have caught up with it.
        // Alone, both sides read the same game and only the standing is awaited.
        PlayUntil(() => Stands && Here.CurrentRoomNumber == Room, $"they stand in one room after {Story}");
        friend.Show();
        Assert.That(mayBeIn, Does.Contain((int)Room), Story);
        mayBeIn.Clear();
        mayBeIn.Add(Room);
        // Alone, foes die by damage in this game, so it must count for a moment. With a friend
        // they are slain through the server and the hero stays protected.
        Game.cheats.nullifyAllDamage.isEnabled = IsWithFriend;
        foreach (var foe in IsWithFriend ? [] : Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .Where(static foe => foe is { factionID: FactionID.Dark, IsAlive: true } && foe.creature.Exists()).ToList())
        {
            // Damage as large as the health that is left, and a deathstrike. The list was copied
            // first, as deaths may change what it was read from.
            foe.ReceiveDamage(Heroes[0], Place, new DamageBlob(foe.CurrentHealth, InventoryItemID.Weapon_Axe) { isDeathstrike = true }, null, default);
        }

        if (IsWithFriend)
            Slay();
        Game.cheats.nullifyAllDamage.isEnabled = true;
        Play(1f);
    }

    #region Ways

    /// <summary>
    /// Null if the room has no corridor on that side; Leave then answers Nowhere.
    /// </summary>
    private CorridorStruct? Corridor(bool east) => Truth.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Truth.currentDungeonRoomNetID)
        .OfType<CorridorStruct>().FirstOrDefault(corridor => corridor.HeadsEast == east);

    private WaypointStruct? Waypoint => Truth.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Truth.currentDungeonRoomNetID)
        .OfType<WaypointStruct>().FirstOrDefault(static waypoint => waypoint is { IsGameModePortal: false, LeadsSomewhere: true });

    /// <summary>A friend who leads on a fast machine does not wait for this one.</summary>
    private int Leave(DungeonRoomObjectStruct? gate)
    {
        // Heroes of this game can't go before they stand in a room. A leading friend just waits 1
        // to 59 frames.
        if (!FriendLeads)
            Arrive();
        else
            Play(dice.GetRandomInt(1, 60) / 60f);
        // The gate was looked up before Arrive let time pass. If the party has changed rooms
        // since, it belongs to the room behind them and is of no use.
        if (gate == null || gate.parentDungeonRoomNetID != Truth.currentDungeonRoomNetID)
            return Nowhere;
        int to = gate is WaypointStruct waypoint ? waypoint.TargetRoomNumber ?? Nowhere : ((CorridorStruct)gate).ConnectedRoomNumber;
        if (FriendLeads)
        {
            LetFriendLead(gate);
            return to;
        }

        // The gate may be the server's record, which knows no object of this game; the net ID
        // finds the one that stands here.
        var live = Here.netIDDatabase.GetDungeonRoomObjectStruct(gate.netID)!.roomObject!;
        var place = live is DungeonRoomObject_Corridor corridor ? corridor.triggerBox.Bounds.Centre : live.Object.Position;
        // Asked again after the door: if the key could not be had, the place stays out of reach
        // and the way is given up.
        if (!Reach(place))
            OpenDoorIfTheyCan();
        if (!Reach(place))
            return Nowhere;
        foreach (var hero in Heroes)
            hero.body!.Object.Position = place;
        if (friend.IsThere)
            Say(byFriend: true, Network.message_setCreaturePosition, new(friend.Hero.netID, place));
        // A corridor takes whoever stands in its trigger box, but a waypoint waits for the action.
        if (gate is WaypointStruct)
            live.OnCreaturePressedActionToInteract(Heroes[0]);
        // Until the transition runs, a following Arrive would take the old room for the new one.
        PlayUntil(static () => Game.dungeonRoomTransitioner.IsActiveOrFading, $"they leave after {Story}");
        return to;
    }

    private void LetFriendLead(DungeonRoomObjectStruct gate)
    {
        LeaveBy(gate);
        Play(0.3f);
    }

    private int BlowConch()
    {
        Arrive();
        if (Room == Home)
            return Nowhere;
        const OfferingID Conch = OfferingID.ConchShell_Rank1;
        // The offering's profile says how many rooms it skips: from room 3, a skip of 2 would lead
        // to 5.
        int to = Room + OfferingProfile.Get(Conch)!.NumberOfRoomsToSkip;
        if (IsWithFriend)
        {
            Bargain(Conch);
            WatchScenes();
        }
        else
        {
            var conch = new OfferingStruct(Conch, default, hasBeenUsed: false);
            Conjuring.Place(new PedestalStruct(default, conch, default, maskCurse: false))!.OnCreaturePressedActionToInteract(Heroes[0]);
            Play(1f);
            Game.cutscene.BeginFadingToBlack(CutsceneFinishType.Skip);
        }

        // A quick transition may be over between two looks, so standing in the target room counts
        // as well.
        PlayUntil(() => Game.dungeonRoomTransitioner.IsActiveOrFading || Here.CurrentRoomNumber == to, "the storm takes them along");
        return to;
    }

    private int TakeKey()
    {
        Arrive();
        // Does nothing if the key is held, has no object here, or lies behind a closed door; then
        // just time passes.
        if (Key is { IsBeingHeld: false, gib: { } key } && key.Exists() && Reach(key.Object.Position))
            key.Object.GetBelow<Key>()!.OnCreaturePressedActionToInteract(Heroes[0]);
        Play(0.2f);
        return Nowhere;
    }

    private int Load()
    {
        Arrive();
        GameSaver.SaveGameImmediately(Here, showGameSavedMessage: false);
        Database.gameState_returningToTitleScreen.AddToStack();
        PlayUntil(static () => Game.GameState == Database.gameState_showingTitleScreen, "the title");
        // Single also demands that exactly one saved game is there.
        Assert.That(Game.LoadSavedGameFromFile(App.Global.fileSystem.SavedGameFiles.Single(), LoadingSpeed.Regular, isQuickRestart: false));
        return Nowhere;
    }

    /// <summary>Whoever led does not lead any more.</summary>
    private int BeLost()
    {
        Arrive();
        LoseLine(10f);
        // Returns in the middle of the joining, so that the next way may begin before he stands.
        ComeBack(DungeonRoomTransitionerState.FadingToBlack);
        return Nowhere;
    }

    private int SeeEverythingAnew()
    {
        Database.gameState_resyncOnlineGameStruct.BeginIfPossible();
        Play(dice.GetRandomInt(0, 60) / 60f);
        return Nowhere;
    }

    #endregion
    #region What holds them up

    private static GibStruct? Key => Here.netIDDatabase.GetGibStructForRoom(Here.currentDungeonRoomNetID, GibID.Key_Yellow);

    private void OpenDoorIfTheyCan()
    {
        // Without a key, or with one that lies out of reach, the door stays closed and the caller
        // sees that for itself.
        if (Key is not { } key || !key.IsBeingHeld && !(key.gib.Exists() && Reach(key.gib.Object.Position)))
            return;
        if (IsWithFriend)
        {
            OpenDoor();
            return;
        }

        if (!key.IsBeingHeld)
            TakeKey();
        // The door must be opened by whoever carries the key; on a couch that may be the second
        // hero.
        Here.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Here.netIDDatabase)!.roomObject!
            .OnCreaturePressedActionToInteract(Heroes.Find(hero => hero.NetID == key.beingHeldByCreatureNetID)!);
        Play(2f);
    }

    /// <summary>No closed door is between them and that place.</summary>
    private static bool Reach(Vector2 place) => Heroes.TrueForAll(hero => Game.dungeonRoom.instantiatedDungeonRoomObjects.OfType<DungeonRoomObject_Door>()
        .All(door => !door.IsClosed || IsBehind(door, place) == IsBehind(door, hero.body!.CenterPointPosition)));

    private static bool IsBehind(DungeonRoomObject_Door door, Vector2 place)
    {
        const float LengthOfCorridor = 14f; // units

        // Corridors lie on the positive side of special and eastern doors and on the negative side
        // of the others, so the sign is turned for those.
        bool leadsOn = door.doorStruct.IsSpecialDoor || Here.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Here.netIDDatabase) == door.doorStruct;
        var from = door.Object.ToLocal(place);
        // For an eastern door, a place at 5 is behind it, while -5 and 20 are not. A closed door
        // bars the way if just one of hero and place is behind it.
        return (leadsOn ? from.X : -from.X) is > 0f and < LengthOfCorridor && MathF.Abs(from.Y) < DungeonRoom.Scale;
    }

    /// <summary>None is carried away, lost or doubled.</summary>
    private void CheckKeys()
    {
        var database = Truth.netIDDatabase;
        // A held key must have come along into the room where the party is. With no key held, this
        // passes.
        Assert.That(database.gibStructs.Values.Where(static gib => gib is { IsYellowKey: true, IsBeingHeld: true })
            .Select(static key => key.parentDungeonRoomNetID), Is.All.EqualTo(Truth.currentDungeonRoomNetID), Story);
        if (Room == Home || Truth.CurrentDungeonRoomStruct!.GetEasternDoorStruct(database) is not { } door)
            return;
        // Counts keys in the room, held or not, and those that a foe will drop when it dies.
        int keys = database.gibStructs.Values.Count(gib => gib.IsYellowKey && gib.parentDungeonRoomNetID == Truth.currentDungeonRoomNetID)
            + database.GetCreatureStructsForDungeonRoom(Truth.currentDungeonRoomNetID).Count(static foe => foe.gibIDsToSpawnOnDeath.Contains(GibID.Key_Yellow));
        // A closed door needs exactly one key. Once it is open, its key must be used up.
        Assert.That(keys, Is.EqualTo(door.doorState == DoorState.Closed ? 1 : 0), Story);
    }

    #endregion
}
