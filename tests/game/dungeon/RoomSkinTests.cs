namespace Cindervale.Tests;

public class RoomSkinTests : WithRegistry
{
    [Test]
    public void EveryPictureOfEveryLookExists()
    {
        foreach (var skin in DungeonRoomSkin.All)
        {
            string[] tiles =
            [
                $"tile/block_{skin.tileSet}_a", .. DungeonRoom.RareBlocks.Select(variant => $"tile/block_{skin.tileSet}_{variant}"),
                $"tile/wall_{skin.tileSet}_a", $"tile/skirting_{skin.tileSet}",
                skin.lip, $"{skin.lip}_end",
                .. skin.ages.SelectMany(static age => (string[])
                    [age.Ceiling, age.Scar, age.Lamp, .. age.Growth, age.LargeThing, age.SmallThing, age.HangingThing]),
                .. skin.windows, .. skin.windowsAtNight, .. skin.windowsToTheEast, .. skin.windowsToTheWest,
                .. skin.sceneries.SelectMany(static scenery => (string[])
                [
                    .. new[] { scenery.Vista, scenery.VistaLater }.OfType<Vista>().SelectMany(static vista => vista.Layers).Select(static layer => layer.Picture),
                    scenery.Blocks is { } blocks ? $"tile/block_{blocks}_b" : "tile/crag_floor_a", $"tile/wall_{scenery.Wall}_c", $"tile/skirting_{scenery.Wall}", scenery.Mass.Picture,
                    .. scenery.Landmark is { Name: var landmark } ? (string[])[$"{landmark}_shaft", $"{landmark}_head", $"{landmark}_foot"] : [],
                ]),
            ];
            var missing = tiles.Concat(skin.Sights).Concat(skin.buried).Concat(skin.smallBuried).Concat(skin.murals).Concat(skin.decorOnWalls).Concat(skin.decorOnFloors).Concat(skin.decorOnCeilings).Concat(skin.growth)
                .Concat(DungeonRoomSkin.looseThings).Concat(((string?[])[skin.animal, skin.animalOnWings]).OfType<string>()).Except(Pictures.Names);
            Assert.That(missing, Is.Empty, skin.id.ToString());
            foreach (var age in skin.ages)
                Assert.That(Pictures.Get(age.Lamp).Sockets, Is.EquivalentTo(Pictures.Get("prop/torch").Sockets), age.Name);
            foreach (string thing in DungeonRoomSkin.ownThings) // what burns on it, and its keyhole, stay where they are
            {
                foreach (string own in (string[])[skin.GetOwn(thing), skin.GetOwn(thing, second: true)])
                    Assert.That(Pictures.Get(own).Sockets, Is.EquivalentTo(Pictures.Get(thing).Sockets), own);
                if (thing is "prop/trap_fire" or "prop/trap_lightning") // they shoot as soon as any of them can be seen
                    Assert.That(Pictures.Get(skin.GetOwn(thing)).Frame, Is.EqualTo(Pictures.Get(thing).Frame), $"{skin.id}: {thing}");
            }

            Assert.That(skin.tones, Has.Length.EqualTo(DungeonRoomSkin.TonesOfPictures.Length)); // thirteen of six digits
        }
    }

    [Test]
    public void EveryPictureOfEveryWayInExists()
    {
        foreach (var arrival in DungeonRoom.arrivals)
            Assert.That(arrival.Things.Append($"tile/block_{arrival.Gatehouse ?? "stone"}_a").Append($"{(arrival.Columns ?? Landmark.water).Name}_shaft").Except(Pictures.Names), Is.Empty);
        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1))
        {
            Assert.That(Pictures.Get($"prop/gable_{skin.tileSet}").Socket("at-crest"), Is.Not.Null);
            Assert.That(DungeonRoom.shapesOfGates.OfType<string>().Select(shape => $"prop/gable_{skin.tileSet}{shape}").Concat(DungeonRoom.shapesOfFrames.Select(shape => $"prop/gate_frame_{skin.tileSet}{shape}")).Except(Pictures.Names), Is.Empty);
        }
    }

    [Test]
    public void NoTwoRoomsRunningBeginBeforeTheSame()
    {
        Assert.That(DungeonRoom.prospects.Select(static prospect => prospect.Picture).Except(Pictures.Names), Is.Empty);
        for (int room = 0; room < 40; room++)
        {
            var (inRock, underSky) = (DungeonRoom.ChooseProspect(room, isUnderSky: false), DungeonRoom.ChooseProspect(room, isUnderSky: true));
            DungeonRoom.Prospect[] next = [DungeonRoom.ChooseProspect(room + 1, isUnderSky: false), DungeonRoom.ChooseProspect(room + 1, isUnderSky: true)];
            Assert.That(next, Has.None.EqualTo(inRock).And.None.EqualTo(underSky), $"after room {room}");
            Assert.That(underSky.Look, Is.Negative, "above is the sky");
        }

        var some = Enumerable.Range(0, 10).Where(static room => !DungeonRoom.HasCarvedGate(room)).Select(static room => DungeonRoom.ChooseProspect(room, isUnderSky: false));
        Assert.That(some, Is.EquivalentTo(DungeonRoom.prospects), "all come in turn");
    }

    [Test]
    public void EachRunBeginsItsLandscapesWithOtherGates()
    {
        const int Seeds = 700;

        var landscapes = DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1).ToList();
        var gates = DungeonRoom.shapesOfGates;
        foreach (var landscape in landscapes)
        {
            var firstOnes = Enumerable.Range(1, Seeds).CountBy(seed => DungeonRoom.ChooseShapeOfGate(landscape, 0, seed) ?? "none").Select(static gate => gate.Value);
            Assert.That(firstOnes, Has.Exactly(gates.Length).InRange(Seeds / gates.Length * 0.7, Seeds / gates.Length * 1.3), landscape.id.ToString());
        }

        for (int seed = 1; seed < 50; seed++)
        {
            Assert.That(Enumerable.Range(0, gates.Length).Select(room => DungeonRoom.ChooseShapeOfGate(landscapes[0], room, seed)), Is.EquivalentTo(gates));
            Assert.That(landscapes.Select(landscape => DungeonRoom.ChooseShapeOfGate(landscape, 0, seed)), Is.Unique);
        }
    }

    [Test]
    public void NoRoomLooksLikeTheNextOneAndInEachFightersAndRockAreSeen()
    {
        const float FillOfMass = 0.42f; // its grey, on which the tint is laid
        const float MostOfAir = 0.25f;
        const float MostOfMass = 0.75f; // one sees at a glance what is lighter by a quarter
        const float MostOfStone = 0.62f; // foes wear about 0.7, and there is far more stone than foes
        const float LeastDifferenceOfHue = 0.07f; // a tenth is seen at once

        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1))
        {
            foreach (var (room, neighbours) in skin.Times.SelectMany(static rooms => rooms.Select(room => (room, rooms))))
            {
                Assert.That(neighbours.Count(next => next.Mass == room.Mass || next.Landmark == room.Landmark || next.Rock == room.Rock), Is.EqualTo(1), $"{skin.id}: {room}");
                Assert.That(Lightness(room.Air), Is.LessThan(MostOfAir), $"foes don't stand out from the wall: {skin.id}: {room}");
                Assert.That(Lightness(room.Tint) * FillOfMass, Is.LessThan(Lightness(room.Air) * MostOfMass), $"rock as light as the air looks open: {skin.id}: {room}");
                Assert.That(MathF.Min(Scenery.DifferenceOfHue(room.Deep, room.Rock), Scenery.DifferenceOfHue(room.Deep, room.Air)), Is.GreaterThan(LeastDifferenceOfHue), $"a picture of one colour: {skin.id}: {room}");
                Assert.That(Loudness(room.Rock), Is.LessThan(MostOfStone), $"stone outshines whoever stands on it: {skin.id}: {room}");
            }

            foreach (var rooms in skin.Times)
            {
                Assert.That(rooms.Max(room => Scenery.DifferenceOfHue(room.Deep, rooms[0].Deep)), Is.GreaterThan(LeastDifferenceOfHue), $"behind all blocks lies one rock: {skin.id}");
                Assert.That(rooms.Count(static room => room.Fire.Haze.R > room.Fire.Haze.B * 1.5f), Is.AtLeast(4), $"torches are warm, or a dungeon has no hearth: {skin.id}");
            }
        }

        // What stands out of a blurred picture: light, strong colours, and of those red ones first, which elsewhere mean danger.
        static float Loudness(Color color) => Lightness(color) + 0.5f * Colourfulness(color) + 0.25f * MathF.Max(0f, color.R - MathF.Max(color.G, color.B));
        static float Colourfulness(Color color) => MathF.Max(color.R, MathF.Max(color.G, color.B)) - MathF.Min(color.R, MathF.Min(color.G, color.B));
    }

    [Test]
    public void EachLandscapeHasRoomsUnderACalmSky()
    {
        const float MostOfSky = 0.45f; // coats of foes are lighter

        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1))
        {
            Assert.That(skin.Times.All(static rooms => rooms.Any(static room => room.Vista != null)), skin.id.ToString());
            Assert.That(Enumerable.Range(0, 300).Select(start => skin.GetScenery(0, start)), Has.None.Matches<Scenery>(static room => room is { Vista: not null, Blocks: null }), $"rock that nobody has hewn ends in the sky: {skin.id}");
            foreach (var vista in skin.Times.SelectMany(static rooms => rooms).Select(static room => room.Vista).OfType<Vista>().Distinct())
            {
                var colours = vista.Sky.Split(' ').Concat(vista.Layers.Where(static layer => layer is { X: null, IsLand: true }).SelectMany(static layer => layer.Colours.Split(' '))).Select(Color.Hex);
                Assert.That(colours, Has.All.Matches<Color>(static colour => colour.B > colour.G * 0.75f && colour.R < colour.B * 1.3f && Lightness(colour) < MostOfSky), $"as hot or as light as danger: {skin.id}: {vista.Sky}");
            }
        }
    }

    [Test]
    public void NoTwoPlacesShareTheirStoneAndTheirAir()
    {
        const float LeastDifference = 0.1f, BetweenLandscapes = 0.17f;

        var places = DungeonRoomSkin.All.Where(static skin => skin.coloursLater.Length > 0)
            .SelectMany(static skin => skin.Times.SelectMany(static rooms => rooms).Select(place => (skin, place))).ToList();
        foreach (var (skin, place) in places)
        {
            var alike = places.Where(other => other.place != place &&
                Difference(other.place.Rock, place.Rock) + Difference(other.place.Air, place.Air) < (other.skin == skin ? LeastDifference : BetweenLandscapes));
            Assert.That(alike, Is.Empty, $"{skin.id}: {place}");
        }

        static float Difference(Color a, Color b) => new Vector3(a.R - b.R, a.G - b.G, a.B - b.B).Length();
    }

    [Test]
    public void WhoeverIsDeeperSeesIt()
    {
        const int RoomsOfLandscape = 5;

        var all = DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1).ToList();
        foreach (var skin in all)
        {
            Assert.That(((int[])[2, 12, 27]).Select(room => AgeOf(skin, room, all.Find(other => other != skin)!)), Is.Unique, $"first seen in another room: {skin.id}");
            Assert.That(Enumerable.Range(0, 4).Select(visit => AgeOf(skin, visit * RoomsOfLandscape, skin)), Is.Unique, $"seen again and again: {skin.id}");
        }

        for (int time = 1; time < 4; time++)
            Assert.That(all.CountBy(skin => skin.GetAge(time, start: 0)!.Name).Select(static age => age.Value), Has.All.LessThan(3), "an age says where one is, too");

        static Age? AgeOf(DungeonRoomSkin skin, int roomsBefore, DungeonRoomSkin before) =>
            new Journey(Enumerable.Repeat(before, roomsBefore).Append(skin), seed: 7).Age;
    }

    [Test]
    public void CarvingsSayWhereOneIs()
    {
        var common = DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1).SelectMany(static skin => skin.buried.Concat(skin.smallBuried))
            .CountBy(static carving => carving).Where(static carving => carving.Value > 2);
        Assert.That(common, Is.Empty);
    }

    [TestCase("013452 22", TestName = "a landscape that comes again and again")]
    [TestCase("543210 0123", TestName = "each one that comes again")]
    [TestCase("135024 404", TestName = "two in turn")]
    public void NothingIsSeenAgainSoon(string way)
    {
        const int RoomsOfLandscape = 5;

        var all = DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1).ToList();
        var landscapes = way.Where(char.IsDigit).SelectMany(digit => Enumerable.Repeat(all[digit - '0'], RoomsOfLandscape)).ToList();
        for (int seed = 0; seed < 300; seed += 31)
        {
            var journeys = landscapes.Select((_, room) => new Journey(landscapes.Take(room + 1), seed)).ToList();
            AssertIsNew(39, static journey => [$"{journey.Place.Rock} {journey.Place.Air}"]);
            AssertIsNew(35, static journey => journey.Sights);
            AssertIsNew(8, static journey => [journey.Window]);
            AssertIsNew(8, static journey => [journey.Vista?.Sky]);
            AssertIsNew(4, static journey => [journey.Mural]);

            void AssertIsNew(int rooms, Func<Journey, string?[]> thingsOf)
            {
                for (int room = 0; room < journeys.Count; room++)
                    Assert.That(journeys.Take(room).TakeLast(rooms).SelectMany(thingsOf).OfType<string>(), Has.None.AnyOf(thingsOf(journeys[room])), $"{seed}, room {room + 1}");
            }
        }
    }

    [Test]
    public void TwoRunsRarelyBeginAlike()
    {
        const int Seeds = 300;

        foreach (var landscape in DungeonRoomSkin.All.Where(static skin => skin.sceneries.Length > 1))
        {
            var firstRooms = Enumerable.Range(1, Seeds).Select(seed => new Journey([landscape], seed)).ToList();
            AssertDiffer(journey => journey.Sights[0], Seeds / 5);
            AssertDiffer(journey => journey.Window ?? journey.Vista!.Sky, Seeds / 5);
            AssertDiffer(journey => $"{journey.Place.Rock} {journey.Place.Blocks} {journey.Vista?.Sky}", Seeds / 30);

            void AssertDiffer(Func<Journey, string> look, int most) =>
                Assert.That(firstRooms.CountBy(look).Max(static room => room.Value), Is.LessThan(most), landscape.id.ToString());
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
        Assert.That(grates.Select(static grate => grate.position / 2f), Has.None.Matches<Vector2>(taken.Contains));

        var candles = room.decalStructs.Except(grates).ToList();
        Assert.That(candles, Is.Not.Empty);
        foreach (var candle in candles)
        {
            var cell = new Vector2(MathF.Round(candle.position.X / 2f), (candle.position.Y + 1f) / 2f);
            Assert.That(room.wallVectors.Contains(cell) && !room.wallVectors.Contains(cell.PlusY(-1f)), $"{candle} stands on a floor");
        }
    }

    private static float Lightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
}
