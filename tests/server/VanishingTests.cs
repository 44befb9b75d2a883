/*
 * Crosses a table of moments, in which a player may be, with a table of mishaps that take somebody
 * away or bring him in, and checks that the party can go on afterwards. ThePartyGoesOn plays one
 * pair: it walks to the moment's room, begins the moment, lets the mishap happen and then compares
 * belongings, connections and games. By default it gets a sample of the table, and an explicit
 * test hands it the whole. The evening test instead chains random pairs through many rooms in one
 * game, so that leftovers of one pair meet the next.
 */
namespace Cindervale.Tests;

/// <summary>
/// In the middle of something, somebody is gone: the others go on, and whoever comes back has what he had. What he may be doing, and what may
/// happen then, is a row each.
/// </summary>
public sealed partial class VanishingTests : PartyTest
{
    /// <summary>
    /// These keys have constants because the filters and checks below ask for them by name; the
    /// other rows are known only to their table.
    /// </summary>
    private const string HeCloses = "he closes the game", HeMissesARoom = "he is lost and the others go on", ServerStops = "the server stops",
        EverybodyIsLost = "everybody is lost for a moment";
    private const string FriendCloses = "a friend closes the game", SomebodyComes = "somebody comes late", End = "after everybody's end";

    /// <summary>
    /// The table is static but the state belongs to a test instance, so each action gets that
    /// instance as its argument. Room is where the party has to be before Begin is called.
    /// </summary>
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

    /// <summary>
    /// Steps within a row run in order, and the order is the point. In the row where he is lost
    /// twice, the first return stops at waiting for the server, so the second loss hits a return
    /// that is half done. Where his game breaks down, the line is cut before the game closes, so
    /// the server can't hear a goodbye, unlike in the row where he leaves and changes his mind.
    /// </summary>
    private static readonly Dictionary<string, Action<VanishingTests>> mishaps = new()
    {
        [HeCloses] = static _ => CloseGame(),
        ["the line stands still"] = static it => it.LoseLine(2f),
        ["he is lost for a moment"] = static it => { it.LoseLine(10f); it.ComeBack(); },
        ["he is lost twice"] =
            static it => { it.LoseLine(10f); it.ComeBack(upTo: DungeonRoomTransitionerState.Online_WaitingForServer); it.LoseLine(10f); it.ComeBack(); },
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

    /// <summary>
    /// 28 moments by 13 mishaps are 364 pairs; the filters drop 4 at home and 3 at the end, and the
    /// 357 left come once as captain and once not, which makes 714 rows.
    /// </summary>
    private static IEnumerable<object[]> Table =>
        from moment in moments
        from mishap in mishaps.Keys
        where moment.Value.Room != Home || mishap != ServerStops // nothing has begun
        where moment.Key != End || mishap is not (ServerStops or HeMissesARoom or EverybodyIsLost) // nothing is left
        from isCaptain in new[] { true, false }
        select new object[] { moment.Key, mishap, isCaptain };

    /// <summary>Each row a few times.</summary>
    private static IEnumerable<object[]> PartOfTable => Table.Where(static (_, i) => i % 17 == 0);

    /// <summary>
    /// The sample takes rows 0, 17, 34 and so on to 697, 42 of 714. A moment owns 20 to 26 rows in
    /// one stretch, so a step of 17 meets each moment at least once. The captain changes with every
    /// row and 17 is odd, so the sample alternates too. Adding rows to either table shifts which
    /// pairs are met.
    /// </summary>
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
        // He came before the dungeon and goes now, so the Come in the mishap is a return and not a
        // first visit.
        if (comesLate)
            latecomer.Vanish();
        Play(5f);
        moments[moment].Begin(this);
        // Taken after Begin, so whatever the moment itself costs or brings is already counted.
        string before = Belongings;
        mishaps[mishap](this);
        Play(2f);
        if (moments[moment].Room != Home && moment != End && mishap != ServerStops) // which only knows how they came into the room
            Assert.That(Belongings, Is.EqualTo(before));
        GoOn();
        Assert.That(friend.IsThere || mishap == FriendCloses, "His friend was thrown out.");
        Assert.That(Device.Global.isOnline || mishap == HeCloses, "He was thrown out.");
        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("is refused").And.None.Contains("is damaged"));
        // Only the row in which he closes his game gets here offline, and what follows needs his
        // game connected.
        if (!Device.Global.isOnline)
            return;
        Compare();
        // A player without a creature yields null, which fails Is.All.True just as an inactive
        // object does.
        Assert.That(Here.netIDDatabase.playerStructs.Values.Where(static player => player.IsConnectedAndOnline)
            .Select(static player => player.CreatureStruct!.creature?.Object.Active), Is.All.True, "Everybody is seen.");
        if (Hero.IsAlive)
            Walk();
    }

    [Explicit("Takes some minutes: dotnet test --filter AtEveryMoment")]
    [TestCaseSource(nameof(Table))]
    public void ThePartyGoesOnAtEveryMoment(string moment, string mishap, bool isCaptain) => ThePartyGoesOn(moment, mishap, isCaptain);

    [Explicit("Takes some minutes: dotnet test --filter ForAWholeEvening")]
    [Test]
    public void ThePartyGoesOnForAWholeEvening([Range(2, 6)] int seed, [Values] bool isCaptain)
    {
        // The seed picks the pairs, five seeds for captain and friend each; the pair is written
        // out before it begins, so a failure shows which one was running.
        var chance = new SeedFactory();
        chance.InitSeedFactory(seed);
        string[] someMoments =
        [
            .. moments.Where(static moment => moment.Value.Room == First && moment.Key is not (End or "getting up for another try" or "on a waypoint"))
                .Select(static moment => moment.Key),
        ];
        // Left out are the mishaps that change who is in the party for good: two take somebody
        // away without a return, one adds somebody.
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
            // Moments like choosing a weapon hold a key down and don't let go of it themselves, so
            // it would still be held in the next room.
            LetGoOfKeys();
            // Whoever stands helps the other up: the friend revives the hero if he stands himself,
            // otherwise the hero revives the friend.
            Say(FriendStands, Network.message_reviveCreature, FriendStands ? new(hero, friend.Player) : new(friend.Hero.netID, Hero.parentPlayerNetID));
            Hero.RecoverPercentageOfHealth(1f, showFloatingText: false, tellServer: true, HealingType.Default);
            GoOn();
            Compare();
        }
    }
}
