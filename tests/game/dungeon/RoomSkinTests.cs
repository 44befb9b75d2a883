/*
 * Checks that the looks of dungeon rooms are complete and can be told apart, and that one kind of
 * room is furnished sensibly. The first three tests walk the static tables of DungeonRoomSkin and
 * compare them with the known pictures, with each other, or along a run of room numbers. The last
 * one grows a real room from a fixed survey run and inspects its decals by their position on the
 * grid.
 */
namespace Cindervale.Tests;

public class RoomSkinTests : WithRegistry
{
    [Test]
    public void EveryPictureOfEveryLookExists()
    {
        foreach (var skin in DungeonRoomSkin.All)
        {
            // Names are built by the same pattern for each skin. A scenery without blocks of its
            // own needs the crag floor instead, and a landmark needs three pieces: shaft, head and
            // foot.
            string[] tiles =
            [
                $"tile/block_{skin.tileSet}_a", .. DungeonRoom.RareBlocks.Select(variant => $"tile/block_{skin.tileSet}_{variant}"),
                $"tile/wall_{skin.tileSet}_a", $"tile/skirting_{skin.tileSet}", skin.lip, $"{skin.lip}_end",
                .. skin.windows, .. skin.windowsAtNight, .. DungeonRoomSkin.windowsToTheEast,
                .. skin.sceneries.SelectMany(static scenery => (string[])
                [
                    scenery.Blocks is { } blocks ? $"tile/block_{blocks}_b" : "tile/crag_floor_a", $"tile/wall_{scenery.Wall}_c",
                    $"tile/skirting_{scenery.Wall}", scenery.Mass.Picture,
                    .. scenery.Landmark is { Name: var landmark } ? (string[])[$"{landmark}_shaft", $"{landmark}_head", $"{landmark}_foot"] : [],
                ]),
            ];
            // Either animal may be null, and OfType drops those, so a skin without one asks for no
            // picture. What Except leaves over are the names no picture has.
            var missing = tiles.Concat(skin.buried).Concat(skin.decorOnWalls).Concat(skin.decorOnFloors).Concat(skin.decorOnCeilings).Concat(skin.growth)
                .Concat(DungeonRoomSkin.looseThings).Concat(((string?[])[skin.animal, skin.animalOnWings]).OfType<string>()).Except(Pictures.Names);
            Assert.That(missing, Is.Empty, skin.id.ToString());
            foreach (string thing in DungeonRoomSkin.ownThings) // what burns on it, and its keyhole, stay where they are
            {
                foreach (string own in (string[])[skin.GetOwn(thing), skin.GetOwn(thing, second: true)])
                    Assert.That(Pictures.Get(own).Sockets, Is.EquivalentTo(Pictures.Get(thing).Sockets), own);
            }

            Assert.That(skin.tones, Has.Length.EqualTo(DungeonRoomSkin.TonesOfPictures.Length)); // thirteen of six digits
        }
    }

    [Test]
    public void NoRoomLooksLikeTheNextOneAndInEachFightersAndRockAreSeen()
    {
        const float FillOfMass = 0.42f; // its grey, on which the tint is laid

        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1))
        {
            foreach (var room in skin.sceneries)
            {
                // The count includes the room itself, so 1 means that no other scenery of the skin
                // shares its mass, landmark or rock. Two sceneries without a landmark would count
                // as alike, too.
                int alike = skin.sceneries.Count(next => next.Mass == room.Mass || next.Landmark == room.Landmark || next.Rock == room.Rock);
                Assert.That(alike, Is.EqualTo(1), $"{skin.id}: {room}");
                Assert.That(new[] { room.Air.R, room.Air.G, room.Air.B }, Has.All.LessThan(0.4f), $"{skin.id}: {room}");
                // With air of 0.1 in each channel its lightness is 0.1, so a grey tint must be
                // lighter than 0.1 / 0.42, about 0.24.
                Assert.That(Lightness(room.Tint) * FillOfMass, Is.GreaterThan(Lightness(room.Air)), $"rock as dark as the air looks open: {skin.id}: {room}");
            }
        }

        static float Lightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
    }

    [TestCase(1, 0)]
    [TestCase(5, 0)]
    [TestCase(1, 7)]
    [TestCase(5, 13)]
    public void NoWindowShowsWhatWasSeenInTheRoomsBefore(int toNextLandscape, int start)
    {
        const int RoomsOfLandscape = 5, Rooms = 60;
        var landscapes = DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1).ToList();
        var seen = new List<string>();
        for (ushort room = 1; room <= Rooms; room++)
        {
            // Five rooms share a landscape: rooms 1 to 5 take index 0, rooms 6 to 10 take index
            // toNextLandscape, wrapped at the end of the list.
            seen.Add(landscapes[(room - 1) / RoomsOfLandscape * toNextLandscape % landscapes.Count].GetWindows(room, start)[0]);
            Assert.That(seen.TakeLast(7), Is.Unique, $"room {room}");
        }
    }

    [Test]
    public void MonksPutTheirCandlesOnFloorsAndNeverBehindThings()
    {
        var run = DungeonSurvey.NewRun(2);
        run.GrowRoom(0);
        run.dict_roomNumbers_roomParams[1] = new(1, DungeonRoomID.GenericRoom, 30, isSafeRoom: false, default, DungeonRoomSequenceID.Sewers);
        var room = run.GrowRoom(1);
        var taken = run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(room.netID).Select(static roomObject => roomObject.spawnVector).ToHashSet();

        var grates = room.decalStructs.FindAll(static decal => decal.id == DecalID.HydraLairWallGrate);
        Assert.That(grates, Is.Not.Empty);
        Assert.That(grates.Select(static grate => grate.position.X), Is.Unique);
        // Decals lie at twice the coordinates of their cell, hence the halving before comparing
        // with spawn cells.
        Assert.That(grates.Select(static grate => grate.position / 2f), Has.None.Matches<Vector2>(taken.Contains));

        var candles = room.decalStructs.Except(grates).ToList();
        Assert.That(candles, Is.Not.Empty);
        foreach (var candle in candles)
        {
            // A candle at height 5 belongs to the cell at height 3, whose lower edge it touches.
            // Only X is rounded, so it may stand off the middle but not float. wallVectors holds
            // the open cells, so the one below must be absent.
            var cell = new Vector2(MathF.Round(candle.position.X / 2f), (candle.position.Y + 1f) / 2f);
            Assert.That(room.wallVectors.Contains(cell) && !room.wallVectors.Contains(cell.PlusY(-1f)), $"{candle} stands on a floor");
        }
    }
}
