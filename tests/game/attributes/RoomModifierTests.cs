/*
 * Checks which modifiers a dungeon room may get: the same seed gives the same ones, some never
 * meet, deeper rooms have more, and challenges leave out those that make no sense there. Roll
 * makes a fresh room and fills it from the given seed factory. Tests that pass one factory to many
 * rolls therefore see a running sequence, in which each room depends on the draws before it. The
 * last test looks at the treasure dropped by a single modifier.
 */
namespace Cindervale.Tests;

public class RoomModifierTests : WithRegistry
{
    private static GameMode Classic => GameMode.Get(GameModeID.ClassicEndless)!;

    /// <summary>
    /// Returns the room with its modifiers filled in; without a mode it is rolled as a classic
    /// endless one.
    /// </summary>
    private static DungeonRoomStruct Roll(SeedFactory seedFactory, int roomNumber, GameMode? mode = null)
    {
        var room = new DungeonRoomStruct((ushort)roomNumber);
        RoomModifier.PopulateRandomRoomModifiersForRoom(room, seedFactory, room.roomNumber, creatingKittenChamber: false, mode ?? Classic, Ruleset.Default);
        return room;
    }

    [Test]
    public void TheSameSeedGivesTheSameRules()
    {
        // Writes out forty rooms from one factory, in order, with their ids and tilt. One draw too
        // many or too few anywhere shifts all that follows, so the comparison covers the whole
        // sequence.
        string Rules(int seed)
        {
            var seedFactory = Seed(seed);
            return string.Join('\n', Enumerable.Range(1, 40).Select(number => Roll(seedFactory, number))
                .Select(room => $"{room.roomNumber}: {string.Join(' ', room.roomModifierIDs)} {room.TiltedAngle}"));
        }

        string once = Rules(7);
        Assert.That(Rules(7), Is.EqualTo(once));
        Assert.That(Rules(8), Is.Not.EqualTo(once));
    }

    /// <summary>A room has one of each line at most.</summary>
    private static readonly Predicate<RoomModifier>[][] rivals =
    [
        [static rule => rule.ForceMonsterDensity > 0],
        [static rule => rule.ForceWeaponID != InventoryItemID.Null, static rule => rule.RequireElement != ElementID.Null],
        [static rule => rule.ForceWeaponID != InventoryItemID.Null, static rule => rule.ID is RoomModifierID.Bloatastic or RoomModifierID.BloatsOnly],
        [static rule => rule.ID is RoomModifierID.LargeProjectiles or RoomModifierID.HugeProjectiles],
        [static rule => rule.TankyMonsters, static rule => rule.SquishyMonsters],
        [static rule => rule.NoTraps, static rule => rule.ManyTraps],
        [static rule => rule.NoTraps, static rule => rule.ID == RoomModifierID.Spiky],
        [static rule => rule.MeleeOnly, static rule => rule.RangedOnly && rule.ID != RoomModifierID.BulletHell],
        [static rule => rule.MeleeOnly, static rule => rule.ID == RoomModifierID.BulletHell],
    ];

    [Test]
    public void RivalsNeverMeet()
    {
        var seedFactory = Seed(1);
        var seen = new HashSet<RoomModifierID>();
        for (int i = 0; i < 10_000; i++)
        {
            // Room numbers run from 6 to 65, as rooms before the sixth may have no modifier to
            // check.
            var room = Roll(seedFactory, roomNumber: 6 + i % 60);
            seen.UnionWith(room.roomModifierIDs);
            foreach (var line in rivals)
            {
                // Counts the room's modifiers that fit any condition of the line. One that fits
                // two conditions counts once, and a line with a single condition forbids two
                // modifiers of that kind.
                Assert.That(
                    room.roomModifierIDs.Count(id => line.Any(is_ => is_(RoomModifier.Get(id)!))), Is.LessThan(2), string.Join(' ', room.roomModifierIDs));
            }

            Assert.That(room.FromModifiers(static rule => rule.ForceMonsterDensity), Is.Not.EqualTo(room.roomNumber), "the room is that large anyway");
            // Either no tilt at all or one that can be noticed, between 5 and 20 in either
            // direction.
            Assert.That(Math.Abs(room.TiltedAngle), Is.Zero.Or.InRange(5f, 20f));
        }

        // Shows that the checks above have met the full variety. Whoever adds or removes a
        // modifier that can be rolled in this mode has to change the number.
        Assert.That(seen, Has.Count.EqualTo(47), "every rule comes sooner or later");
    }

    /// <summary>
    /// The steps in the classic mode: none in room 5, the first in room 6, two by room 10 and five
    /// by room 60. The seed is fixed, so each row stands for one definite roll.
    /// </summary>
    [TestCase(GameModeID.ClassicEndless, 5, 0)]
    [TestCase(GameModeID.ClassicEndless, 6, 1)]
    [TestCase(GameModeID.ClassicEndless, 10, 2)]
    [TestCase(GameModeID.ClassicEndless, 60, 5)]
    [TestCase(GameModeID.KittenCollectathon, 8, 2)]
    public void DeepRoomsHaveMoreRules(GameModeID mode, int roomNumber, int rules) =>
        Assert.That(Roll(Seed(3), roomNumber, GameMode.Get(mode)).TotalRoomModifiers, Is.EqualTo(rules));

    // Nobody there shoots, or could be anything else.
    [TestCase(
        GameModeID.EnemyChallenge_Bushido, RoomModifierID.HugeProjectiles, RoomModifierID.BulletHell, RoomModifierID.KatanasOnly, RoomModifierID.BloatsOnly)]
    [TestCase(GameModeID.EnemyChallenge_Archers, RoomModifierID.BowsOnly, RoomModifierID.ArcaneNightmare, RoomModifierID.RandomBodies)]
    [TestCase(GameModeID.WeaponChallenge_Axe, RoomModifierID.Bloatastic)]
    public void ChallengesHaveFewerRules(GameModeID mode, params RoomModifierID[] never)
    {
        var seedFactory = Seed(5);
        // Gathers the modifiers of 500 rolls of room 30, deep enough for several at once.
        var seen = Enumerable.Range(0, 500).SelectMany(_ => Roll(seedFactory, 30, GameMode.Get(mode)).roomModifierIDs).ToHashSet();
        Assert.That(seen.Intersect(never), Is.Empty);
        // Without this, the check above would also pass if the mode hardly rolled anything.
        Assert.That(seen, Has.Count.GreaterThan(20));
    }

    [Test]
    public void PocketsHoldTwentyOneTreasures()
    {
        var run = SampleRun.With(rooms: 1);
        var enemy = new CreatureStruct();
        var seedFactory = Seed(2);
        // All calls share one enemy, run and seed factory, so whatever is remembered between hits
        // counts. Null is a hit without treasure: 979 of the 1,000 must give nothing.
        int dropped = Enumerable.Range(0, 1000).Count(_ => RoomModifier_DropGoldOnReceiveDamage.DropsTreasure(enemy, run, seedFactory) != null);
        Assert.That(dropped, Is.EqualTo(21));
    }
}
