/*
 * Plays a real game beside a scripted friend who sends well-formed but absurd messages, and checks
 * that the game neither logs a complaint nor drops out. Message kinds are found by reflection: the
 * constructor of a message's content names the types it needs, and ValuesOf offers candidates for
 * each type. Begin must run before anything strange is said, since it seeds the random choices and
 * starts collecting complaints, which AssertThatTheyGoOn reads at the end. Two further tests send
 * chosen messages instead and check that a merchant stays put and that the run's total of slain
 * foes does not grow.
 */
namespace Cindervale.Tests;

/// <summary>
/// A friend plays with a changed game. Whatever it says is well-formed, but nobody does that. The others go on: they say nothing that counts against them, and
/// don't complain either, since a game that complains without end closes.
/// </summary>
public sealed class StrangeFriendsTests : PartyTest
{
    /// <summary>
    /// TheOthersGoOn spends 400 * 0.05 = 20 seconds of play on a kind; the mixed test sends twice
    /// as many, one every sixtieth of a second, in about 13.
    /// </summary>
    private const int TimesEach = 400; // fewer than let a flood through

    /// <summary>
    /// Zero, both signs and sizes far beyond the room; a message gets one of these wherever its
    /// constructor takes a float.
    /// </summary>
    private static readonly float[] numbers = [0f, 1f, -1f, 1e9f, float.MinValue];

    // Where the party goes, and what it watches, is for the captain to say.
    private static readonly NetworkMessage[] leftOut =
    [
        Network.message_handshakeWithRelayServer, Network.message_dungeonRoomTransitionHelper, Network.message_manageCutscene,
        Network.message_startGameModeFromPortal,
    ];

    /// <summary>All that a game can say.</summary>
    private static readonly NetworkMessageID[] messages =
    [
        .. Enum.GetValues<NetworkMessageID>()
            .Where(static id => Network.GetMessage(id) is { } message && !leftOut.Contains(message) && WordsOf(message) != typeof(NetworkStruct_Null)),
    ];

    /// <summary>
    /// The key doubles as the name of the test case, and the action gets the running test because a
    /// static table has no instance of its own.
    /// </summary>
    private static readonly Dictionary<string, Action<StrangeFriendsTests>> moments = new()
    {
        ["in a bargain"] = static it => it.Bargain(OfferingID.SpikedBoots),
        ["on the way into the next room"] = static it => { it.Slay(); it.LeaveRoom(upTo: DungeonRoomTransitionerState.FadingToBlack); },
        ["with boomerangs in the air"] = static it => it.ThrowBoomerangs(),
    };

    /// <summary>
    /// Used again for one message after another, so its bytes must be sent before the next is
    /// prepared.
    /// </summary>
    private readonly DataWriter writer = new();
    /// <summary>
    /// Begin seeds it with 1, so a test case draws the same sequence whenever it is run.
    /// </summary>
    private readonly SeedFactory chance = new();
    private readonly Dictionary<string, string> complaints = []; // the first of each kind, and what came before
    /// <summary>
    /// The message last prepared, as text. The log handler puts it before a complaint, so that a
    /// failure names what was said just before.
    /// </summary>
    private string said = "";

    /// <summary>
    /// Climbs the base types up to the generic NetworkMessage and takes its first type argument,
    /// the type of the content. A message without that ancestor runs out of base types and throws,
    /// which would already happen while the static list of messages is being filled.
    /// </summary>
    private static Type WordsOf(NetworkMessage message)
    {
        var type = message.GetType();
        while (!type.IsGenericType || type.GetGenericTypeDefinition() != typeof(NetworkMessage<,>))
            type = type.BaseType!;
        return type.GetGenericArguments()[0];
    }

    /// <summary>
    /// One case for each kind of message, with him as captain and without. A single kind is
    /// repeated, so a failure points at that kind.
    /// </summary>
    [Test]
    public void TheOthersGoOn([ValueSource(nameof(messages))] NetworkMessageID id, [Values] bool isCaptain)
    {
        Begin(isCaptain);
        for (int i = 0; i < TimesEach; i++)
            SaySomethingStrange(id, thenPlay: 0.05f);
        AssertThatTheyGoOn();
    }

    /// <summary>
    /// The friend tries a walk, a jump and an attack, all naming a place 400 units above the
    /// merchant.
    /// </summary>
    [Test]
    public void NobodyTakesTheMerchantAway()
    {
        Meet(isCaptain: false);
        Play(1f);
        // Looked up in his own records, not in the server's: what counts is where the player sees
        // the merchant.
        var merchant = Here.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!;
        var place = merchant.creature!.body!.Object.Position;
        var away = place.PlusY(400f);
        friend.Say(Network.message_setCreatureMovementState, new(merchant.netID, away, Direction.East));
        friend.Say(Network.message_makeCreatureJump, new(merchant.netID, away, Vector2.UnitY));
        friend.Say(Network.message_setCreatureTellState, new(merchant.netID, NetworkMessage_SetCreatureTellState.Start, away));
        Play(1f);
        // Compared without tolerance, so even a small shift fails.
        Assert.That(merchant.creature.body.Object.Position, Is.EqualTo(place));
    }

    /// <summary>Everything at once, while there is more that it could disturb.</summary>
    [Test]
    public void TheOthersGoOnAlso([ValueSource(nameof(Moments))] string moment, [Values] bool isCaptain)
    {
        Begin(isCaptain);
        moments[moment](this);
        for (int i = 0; i < 2 * TimesEach; i++)
            SaySomethingStrange(messages[chance.GetRandomInt(0, messages.Length)], thenPlay: 1f / 60f);
        // Being offline also ends the wait, so that someone thrown out fails at the assertion that
        // says so and not at a wait that cannot end.
        PlayUntil(static () => !Device.Global.isOnline || IsPlaying && !Game.cutscene.IsActive, "they can go on");
        AssertThatTheyGoOn();
    }

    /// <summary>
    /// The count is read from the server just before the friend claims 65535 foes for the first
    /// room, and has to be the same half a second later.
    /// </summary>
    [Test]
    public void NobodyFillsTheRecordsOfAllWithFoesThatHeHasNotSlain()
    {
        Meet(isCaptain: true);
        GoOn();
        uint slain = There.TotalEnemiesSlain;
        friend.Say(Network.message_setJournalPage, new(new JournalPage { roomNumber = First, enemiesSlain = ushort.MaxValue }));
        Play(0.5f);
        Assert.That(There.TotalEnemiesSlain, Is.EqualTo(slain));
    }

    /// <summary>
    /// The runner gets only the names; the test looks up the action by name.
    /// </summary>
    private static IEnumerable<string> Moments => moments.Keys;

    /// <summary>
    /// Seeds the choices, brings both players into the first room and only then listens to the log,
    /// so what is logged during the arrival does not count.
    /// </summary>
    private void Begin(bool isCaptain)
    {
        chance.InitSeedFactory(1);
        Meet(isCaptain);
        GoOn();
        Game.cheats.unlimitedHealth.isEnabled = true; // foes are there, too
        Play(0.5f);
        // The network address under which the server knows him. Entries that begin with it are
        // about him even when no Device is set.
        string address = server.Games.Single().Seats.Single(seat => seat.PlayerNetID == Hero.parentPlayerNetID).Link.Address.ToString();
        Log.Written += message =>
        {
            bool isAboutHim = Device.Global != null || message.Text.StartsWith(address, StringComparison.Ordinal);
            // Digits are left out of the key, so "item 12 is lost" and "item 7 is lost" are one
            // kind, and TryAdd keeps the first with the message that preceded it.
            if (isAboutHim && message.Type != LogType.Log)
                complaints.TryAdd(string.Concat(message.Text.Where(static letter => !char.IsDigit(letter))), $"{said}: {message.Text}");
        };
    }

    /// <summary>
    /// Three more seconds let late effects show. Complaints are checked first, because they name
    /// the message, which the later assertions cannot.
    /// </summary>
    private void AssertThatTheyGoOn()
    {
        Play(3f);
        Assert.That(complaints.Values, Is.Empty);
        Assert.That(Device.Global.isOnline, "He was thrown out.");
        Assert.That(Engine.All<Projectile>(), Has.Count.LessThan(500), "Nobody could draw that many.");
    }

    private void SaySomethingStrange(NetworkMessageID id, float thenPlay)
    {
        if (!friend.IsThere)
            friend.Come(); // he was sent away, and comes back at once
        var message = Network.GetMessage(id)!;
        // The constructor with the most parameters lets the most of the content be chosen.
        var constructor = WordsOf(message).GetConstructors().MaxBy(static it => it.GetParameters().Length)!;
        object what = constructor.Invoke([.. constructor.GetParameters().Select(parameter => AnyOf(ValuesOf(parameter.ParameterType)))]);
        // Set before sending, since the complaint may come while Play runs below.
        said = $"{id} {what}";
        // The content's type is known only at run time, so the generic method is closed over it by
        // reflection.
        typeof(NetworkMessage).GetMethod(nameof(NetworkMessage.PrepWriter))!.MakeGenericMethod(what.GetType()).Invoke(message, [writer, what]);
        friend.SayBytes(writer.Written);
        Play(thenPlay);
    }

    /// <summary>
    /// An even draw over the places in the array: what stands there twice comes twice as often. The
    /// array must not be empty.
    /// </summary>
    private object AnyOf(object[] some) => some[chance.GetRandomInt(0, some.Length)];

    /// <summary>One of everything that there is, and numbers that nobody counts to.</summary>
    private object[] ValuesOf(Type type)
    {
        if (type == typeof(NetID))
            return [.. NumbersOfThings.Cast<object>()];
        if (type == typeof(PendingDebuffData))
        {
            // Three debuffs with two durations each make six candidates, one half of them with a
            // negative duration.
            return
            [
                .. from id in new[] { DebuffID.Stunned, DebuffID.Poisoned, DebuffID.PorcupineQuills } // the others do nothing by themselves
                   from duration in new[] { 5f, -1f }
                   select new PendingDebuffData(new DamageProfile_Debuff(id, duration, byte.MaxValue, int.MaxValue), true, InventoryItemID.Weapon_Axe),
            ];
        }

        // The order matters: bool and float are primitive too and would otherwise get the whole
        // numbers. Of those, 255 is the most that a byte holds; a narrower type would make
        // ChangeType throw.
        return type == typeof(Vector2) ? [Place, Place.PlusY(2f), new Vector2(99_999f, -99_999f)]
            : type == typeof(NetworkStruct_StormCloudTarget[]) ? [new[] { new NetworkStruct_StormCloudTarget(hero, 1) }]
            : type == typeof(WorldEvent) ? [new WorldEvent(WorldEventID.HomeRoomRitual, false, 1)]
            : type == typeof(string) ? ["", "<size=500>W</size>"]
            : type == typeof(bool) ? [false, true]
            : type.IsEnum ? [.. Enum.GetValues(type).Cast<object>()]
            : type == typeof(float) ? [.. numbers.Cast<object>()]
            : type.IsPrimitive ? [.. new[] { 0, 1, 2, 3, 8, 12, 13, 100, 255 }.Select(number => Convert.ChangeType(number, type))]
            : [Activator.CreateInstance(type)!]; // an empty record
    }

    /// <summary>Most often the stranger's own hero and a foe: of others he may say little.</summary>
    private IEnumerable<NetID> NumbersOfThings
    {
        get
        {
            // Read from the server's records at each draw, so the numbers follow the party into
            // other rooms.
            var records = There.netIDDatabase;
            var foe = records.GetCreatureStructsForDungeonRoom(There.currentDungeonRoomNetID).Find(static one => one.factionID == FactionID.Dark);
            // At most 6 + 6 + 4 + 8 + 8 = 32 entries, so his hero and the foe together come up in
            // at least 12 of 32 draws. Without a foe its six places hold the default number.
            return
            [
                .. Enumerable.Repeat(friend.Hero.netID, 6), .. Enumerable.Repeat(foe?.netID ?? default, 6),
                friend.Player, hero, Hero.parentPlayerNetID, NetID.zero,
                .. records.inventoryItemStructs.Values.DistinctBy(static item => (item.GetType(), item.parentInventoryNetID)).Take(8)
                    .Select(static item => item.netID),
                .. records.dungeonRoomObjectStructs.Values.DistinctBy(static thing => thing.id).Select(static thing => thing.netID).Take(8),
            ];
        }
    }

    /// <summary>
    /// Arms both heroes and returns once a boomerang is in the air. The key stays held, so he goes
    /// on attacking while the strange messages arrive.
    /// </summary>
    private void ThrowBoomerangs()
    {
        Arm(hero, with: InventoryItemID.Weapon_Boomerang);
        Arm(friend.Hero.netID, with: InventoryItemID.Weapon_Boomerang);
        Engine.Devices.Hold(KeyCode.Left); // again and again
        friend.Say(Network.message_setCreatureAttackState, new(friend.Hero.netID, InputActionState.Down, 1));
        PlayUntil(() => Engine.All<Projectile_Boomerang>().Count > 0, "they fly");
    }
}
