/*
 * Loads rooms into the running scene and checks what is built there: bodies, colliders, objects,
 * pieces, music and the ways between rooms. BeginRun starts the seeded run, Enter warps to a room
 * and waits, and Show loads a room drawn as text. The records in Game.currentGameStruct outlast a
 * visit while the scene objects are built from them, so tests often change a record first and then
 * enter. Where a test moves a hero into a corridor itself, it steps the engine before Arrive,
 * which would otherwise accept the room he is leaving.
 */
namespace Cindervale.Tests;

/// <summary>Rooms as they stand in the scene.</summary>
public sealed class LiveRoomTests : GameTest
{
    private static DungeonRoom Room => Game.dungeonRoom;

    private void BeginRun(int players = 1)
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        Arrive();
    }

    /// <summary>
    /// Returns at once when the present room is ready and no transition runs, so the transition has
    /// to be under way before this is called.
    /// </summary>
    private void Arrive() => Engine.RunUntil(static () => Room.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    private void Enter(ushort roomNumber)
    {
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, roomNumber, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    /// <summary>Dots are open.</summary>
    private void Show(params string[] plan)
    {
        // Takes a sample run for its valid frame, then empties its only room of cells and objects,
        // so that the plan alone decides what is built.
        var run = SampleRun.With(rooms: 1);
        var room = run.RoomAt(0);
        room.wallVectors.Clear();
        foreach (var (netID, _) in run.netIDDatabase.dungeonRoomObjectStructs)
            run.netIDDatabase.RemoveDungeonRoomObjectStruct(netID);
        for (int y = 0; y < plan.Length; y++)
        {
            for (int x = 0; x < plan[y].Length; x++)
            {
                // The first line of a plan is the top row, while Y grows upwards. In "../.#" the
                // upper line becomes Y = 1 with cells 0 and 1, and the lower one Y = 0 with cell
                // 0. A character other than a dot stays rock.
                if (plan[y][x] == '.')
                    room.AddWallVector(new Vector2(x, plan.Length - 1 - y));
            }
        }

        // The old spawn point went with the other objects, and a room can't be entered without
        // one. It takes an open cell, so a plan needs at least one dot.
        run.netIDDatabase.InsertNewStruct(
            new DungeonRoomObjectStruct(DungeonRoomObjectID.SpawnPoint, room.wallVectors.At(0)) { parentDungeonRoomNetID = room.netID }, NetIDType.Master);
        Game.currentGameStruct = run;
        Game._LoadSavedGameFromGameStruct(run, LoadingSpeed.Quick, isQuickRestart: false);
        Arrive();
    }

    [TestCase(1), TestCase(2)]
    public void ARunBeginsInTheHomeRoom(int players)
    {
        BeginRun(players);
        // Gives the bodies time to come to rest on the floor before they are measured.
        Run(seconds: 0.5f);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
        foreach (var player in Game.activeHumanPlayers)
        {
            var body = player.creature!.body!;
            Assert.That(body.IsGrounded);
            Assert.That(MathF.Abs(body.Object.Position.Y - Room.PlayerCreatureSpawnPosition.Y), Is.LessThan(0.1f));
            Assert.That(Camera.Main!.View.Contains(body.Object.Position));
        }
    }

    [Test]
    public void WhoeverJoinsWhileTheRoomIsBuiltStandsInItToo()
    {
        BeginRun(players: 2);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        // Stops in the middle of loading, after the step that creates creatures and before the
        // room is ready. Whoever joins now has been missed by that step.
        Engine.RunUntil(static () => Room.state is > DungeonRoomState.CreatingCreatures and < DungeonRoomState.Ready);
        var run = Game.currentGameStruct;
        var friend = run.AddNewPlayer(2, totalHumanPlayers: 3, new LastUsedPlayerInfo(CreatureBodyID.Catbeast, default, "Tom")).CreatureStruct!;
        // Puts him into the room that is being built, since creatures are looked up by their
        // parent room.
        friend.parentDungeonRoomNetID = run.currentDungeonRoomNetID;
        Arrive();
        Assert.That(friend.creature.Exists());
    }

    [Test]
    public void APartyGoesOnTogether()
    {
        BeginRun(players: 2);
        Enter(1);
        var database = Game.currentGameStruct.netIDDatabase;
        ((DungeonRoomObject_Door)Room.CurrentDungeonRoomStruct!.GetEasternDoorStruct(database)!.roomObject!).SetDoorState(DoorState.Open, null);
        var way = Room.instantiatedDungeonRoomObjects.Find(static thing => thing.id == DungeonRoomObjectID.CorridorEast)!;
        var (first, second) = (Game.activeHumanPlayers[0].creature!, Game.activeHumanPlayers[1].creature!);
        // Only the first hero stands in the corridor. Three seconds pass to show that this isn't
        // enough, and that the camera still holds both.
        first.body!.Object.Position = way.Object.ToWorld(new Vector2(3f, -1f));
        Run(seconds: 3f);
        Assert.That(Game.dungeonRoomTransitioner.IsActiveOrFading, Is.False, "one waits for the other");
        Assert.That(Camera.Main!.View.Contains(first.body.Object.Position) && Camera.Main.View.Contains(second.body!.Object.Position));

        second.body!.Object.Position = way.Object.ToWorld(new Vector2(2.2f, -1f));
        // The corridor needs a moment to notice the second hero. Without these steps Arrive would
        // find the transitioner idle and return in room 1.
        Step(2);
        Arrive();
        Run(seconds: 0.5f);
        Assert.That(Game.currentGameStruct.CurrentRoomNumber, Is.EqualTo(2));
        foreach (var hero in (ReadOnlySpan<Creature>)[first, second])
            Assert.That(hero.body!.IsGrounded && Camera.Main!.View.Contains(hero.body.Object.Position));
    }

    [Test]
    public void ARoomIsFoundAgainAsItWas()
    {
        BeginRun();
        Enter(1);
        var run = Game.currentGameStruct;
        var room = Room.CurrentDungeonRoomStruct!;
        var fallen = run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).First(static record => record.factionID == FactionID.Dark);
        // Leaves three traces to be found again: a slain enemy, an open door and whatever dropped.
        fallen.creature!.SlayOrFallOver(fallen.creature.Object.Position, forceZavivuExplosionNow: true);
        ((DungeonRoomObject_Door)room.GetEasternDoorStruct(run.netIDDatabase)!.roomObject!).SetDoorState(DoorState.Open, null);
        Run(seconds: 0.5f);
        // Counted after half a second, so drops from the slaying are in the number.
        int gibs = run.netIDDatabase.GetGibStructsForDungeonRoom(room.netID).Count;
        Enter(2);

        // Back through the door by which the hero came.
        var way = Room.instantiatedDungeonRoomObjects.Find(static thing => thing.id == DungeonRoomObjectID.CorridorWest)!;
        var body = Game.activeHumanPlayers[0].creature!.body!;
        body.Object.Position = way.Object.ToWorld(new Vector2(-3f, -1f));
        Step(2);
        Arrive();
        Run(seconds: 0.5f);
        Assert.That(Room.CurrentRoomNumber, Is.EqualTo(1));
        // He must stand at the eastern corridor by which he left, not at the room's usual spawn
        // point.
        Assert.That(body.IsGrounded
            && Vector2.Distance(body.Object.Position, room.GetEasternCorridorStruct(run.netIDDatabase)!.roomObject!.WorldPositionForPlayerSpawning) < 0.5f);
        Assert.That(room.GetEasternDoorStruct(run.netIDDatabase)!.doorState, Is.EqualTo(DoorState.Open));
        // The slain enemy's record must be gone, or entering the room would bring it back to life.
        Assert.That(run.netIDDatabase.GetCreatureStruct(fallen.netID), Is.Null);
        Assert.That(run.netIDDatabase.GetGibStructsForDungeonRoom(room.netID), Has.Count.EqualTo(gibs));
    }

    [Test]
    public void RockIsWhereNothingIsOpen()
    {
        BeginRun();
        Enter(1);
        // Both directions are tested: no open cell may be covered by rock, and no block may lack
        // its collider.
        foreach (var cell in Room.finalWallVectors)
            Assert.That(IsRock(cell), Is.False, cell.ToString());
        foreach (var cell in Room.blockVectors)
            Assert.That(IsRock(cell), cell.ToString());

        static bool IsRock(Vector2 cell)
        {
            // A cell is two units wide in the world, so cell (3, 1) is probed at (6, 2). Other
            // colliders on the block layer don't count, only the composite one of the rock.
            foreach (var collider in Physics.AtPoint(cell * 2f, Layer.Block_Bitmask))
            {
                if (collider == Room.compositeCollider_blocks)
                    return true;
            }

            return false;
        }
    }

    [Test]
    public void ThingsStandWhereTheirKindCanStand()
    {
        BeginRun();
        for (ushort number = 1; number <= 5; number++)
        {
            Enter(number);
            var open = Room.CurrentDungeonRoomStruct!.wallVectors;
            foreach (var thing in Room.instantiatedDungeonRoomObjects)
            {
                if (!thing.MustBeGrounded)
                    continue; // hangs on a wall, between cells
                var (cell, name) = (thing.spawnVector, $"{thing.id} in cell {thing.spawnVector} of room {number}");
                Assert.That(Room.finalWallVectors.Contains(cell), name);
                // Standing means an open cell with a closed one right below it: a thing in cell
                // (4, 2) needs (4, 1) to be rock.
                Assert.That(Room.finalWallVectors.Contains(cell.PlusY(-1f)), Is.False, name);
                // The sides are checked against the record's own cells, the floor against
                // finalWallVectors.
                Assert.That(thing.MustHaveBlockOnEastSide && open.Contains(cell.PlusX(1f)), Is.False, name);
                Assert.That(thing.MustHaveBlockOnWestSide && open.Contains(cell.PlusX(-1f)), Is.False, name);
            }
        }
    }

    // blocks, walls, wall fades and their corners, rock fades and their corners, skirtings
    [TestCase(".", 8, 1, 4, 0, 12, 0, 1)]
    [TestCase("../..", 12, 4, 8, 0, 16, 0, 2)]
    [TestCase("../.#", 12, 3, 8, 1, 16, 1, 2)]
    public void WhatIsOpenDecidesHowARoomLooks(string plan, params int[] pieces)
    {
        // The numbers can be counted on paper. One open cell has 8 neighbours for blocks, 4 edges
        // for wall fades, 12 outer edges for rock fades and one floor for a skirting. "../.#" has
        // 3 open cells, 12 blocks around them, 8 inner and 16 outer edges, one inward corner in
        // each outline, and 2 cells with rock below.
        Show(plan.Split('/'));
        var (blocks, walls, fades, corners, rockFades, rockCorners, skirtings) = Room.TotalPieces;
        Assert.That(new[] { blocks, walls, fades, corners, rockFades, rockCorners, skirtings }, Is.EqualTo(pieces));
    }

    [Test]
    public void AWindowGrowsDarkBehindWhoeverStandsBeforeIt()
    {
        BeginRun();
        Enter(1);
        // Other creatures could step before the window or push the hero, and the light would no
        // longer depend on him alone.
        foreach (var foe in Game.AllCreaturesInRoom.Where(static creature => !creature.BelongsToAPlayer))
            foe.ReturnCreatureToPool(reloadingScene: false);
        var window = Room.shape.GetBelow<DimmingWindow>()!.Object;
        float Light() => window.Get<Sprite>()!.Tint.R;
        float light = Light();
        var body = Game.activeHumanPlayers[0].creature!.body!;
        for (int i = 0; i < 60; i++)
        {
            // Set anew before each step, because he would fall away from the window otherwise.
            body.Object.Position = window.Get<Sprite>()!.WorldBounds.Centre;
            Engine.Step();
        }

        Assert.That(Light(), Is.LessThan(light * 0.8f));
        body.Object.Position = Room.PlayerCreatureSpawnPosition;
        Run(seconds: 1f);
        // Exact equality: the tint has to get all the way back to its first value, not just near
        // it.
        Assert.That(Light(), Is.EqualTo(light));
    }

    [Test]
    public void RoomsLeaveNothingBehind()
    {
        BeginRun();
        var components = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            Enter(1);
            Enter(2);
            Enter(0);
            // Counted once a round, always in room 0, so the totals are comparable.
            components.Add(TotalComponents);
        }

        // The first round isn't compared, since things that are built once and kept may still be
        // added in it. From the second to the third the number must stand still.
        Assert.That(components[2], Is.EqualTo(components[1]));
    }

    [Test]
    public void ShotsFlyOnInTheirOwnRoomAfterLoading()
    {
        BeginRun();
        // Visiting room 1 gives it a record for a shot to belong to. Going back makes room 0 the
        // one that will be loaded.
        Enter(1);
        Enter(0);
        // Goes through the bytes, so the run is a freshly read one without ties to the scene.
        var run = new GameStruct(new DataReader(Game.currentGameStruct.Bytes));
        foreach (ushort room in (ReadOnlySpan<ushort>)[0, 1])
        {
            var shot = new ProjectileStruct { id = ProjectileID.ArrowBlade, position = new Vector2(1f, 3f), velocity = new Vector2(5f, 0f) };
            shot.parentDungeonRoomNetID = run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(room)!.netID;
            run.netIDDatabase.InsertNewStruct(shot, NetIDType.Master);
        }

        Game.currentGameStruct = run;
        Game._LoadSavedGameFromGameStruct(run, LoadingSpeed.Quick, isQuickRestart: false);
        Arrive();
        // Two shots were inserted, one for room 0 and one for room 1. Only the one of the loaded
        // room may appear.
        Assert.That(Room.projectiles, Has.Count.EqualTo(1));
        Assert.That(Room.projectiles[0].Velocity.X, Is.GreaterThan(0f));
    }

    [Test]
    public void BuildersFindEverythingInOneRoom()
    {
        BeginRun();
        var run = Game.currentGameStruct;
        // Has to be replaced before the room is entered, as its contents are made from these
        // parameters.
        run.dict_roomNumbers_roomParams[1] = new(1, DungeonRoomID.SuperSecretDevRoom_Treasure, 0, isSafeRoom: false, default, default);
        Enter(1);
        var room = Room.CurrentDungeonRoomStruct!;
        Assert.That(new RoomWalk(run.netIDDatabase, room).OutOfReach, Is.Empty);
        var enemies = run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).FindAll(static creature => creature.factionID == FactionID.Dark);
        // Is.EqualTo compares the order as well: one enemy of each kind, in the sequence of the
        // ruleset's list.
        Assert.That(
            enemies.ConvertAll(static enemy => enemy.creatureTemplateID), Is.EqualTo(Ruleset.Default.AllEnemies.Select(static template => template.id)));
    }

    [Test]
    public void ARoomThatNobodyCanEnterEndsOnTheTitle()
    {
        BeginRun();
        var database = Game.currentGameStruct.netIDDatabase;
        Enter(1);
        // Done from room 1, so that the way back to room 0 finds no place for the party.
        database.RemoveDungeonRoomObjectStruct(database.GetSpawnPointStructForRoom(Game.currentGameStruct.RoomAt(0).netID)!.netID);
        // Announced before the transition, because the error comes while the engine runs below.
        ExpectError("goes back to the title");
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 0, LoadingSpeed.Regular, true, saveGameWhenDone: true, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(static () => Game.titleScreen.IsVisible, withinSeconds: 20f);
    }

    [Test]
    public void WithOthersARoomWaitsForTheServerButNotForEver()
    {
        BeginRun();
        Enter(1);
        // Switched on only after room 1 is entered, or that transition would already wait for a
        // server.
        Device.Global.isOnline = true;
        var transitioner = Game.dungeonRoomTransitioner;
        transitioner.BeginTransitioningToRoom(NetID.zero, 0, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.Corridor);
        Run(seconds: 2f);
        Assert.That(transitioner.State, Is.EqualTo(DungeonRoomTransitionerState.Online_WaitingForServer));
        // Stands in for the server's answer, which nobody sends here.
        transitioner.online_receivedFractionBlobFromServer = true;
        Run(seconds: 2f);
        Assert.That(transitioner.State, Is.EqualTo(DungeonRoomTransitionerState.WaitingForRoomToLoad));
        Run(seconds: 2f);
        // The test gives no further signal after the flag, so the transitioner must have ended its
        // second wait by itself, between four and six seconds after the start.
        Assert.That(transitioner.State, Is.EqualTo(DungeonRoomTransitionerState.RevealingRoom));
    }

    [TestCase(true, MiniWarningType.PlayerWantsToAdvance), TestCase(false, MiniWarningType.PlayerWantsToGoBack)]
    public void AFriendWhoWaitsInTheCorridorSaysSo(bool headsEast, MiniWarningType warning)
    {
        BeginRun(players: 2);
        Enter(1);
        Device.Global.isOnline = true;
        var friend = Game.activeHumanPlayers[1];
        // The two corridors differ by HeadsEast, and the one chosen decides which warning is due.
        var way = Room.instantiatedDungeonRoomObjects.OfType<DungeonRoomObject_Corridor>().First(way => way.corridorStruct.HeadsEast == headsEast);
        friend.creature!.body!.Object.Position = way.triggerBox.Object.Position;
        (friend.playerStruct!.player, friend.playerStruct.connectionStatus) = (null, ConnectionStatus.Online); // he sits at another machine
        Step(2);
        Assert.That(Game.canvas_miniWarnings.CurrentWarningType, Is.EqualTo(warning));
    }

    [Test]
    public void AWaypointTakesThePartyToItsTwin()
    {
        BeginRun();
        var run = Game.currentGameStruct;
        ushort roomNumber = 1;
        // Tries rooms 1, 2, 3 and so on until one has a waypoint. The assertion runs before each
        // further step and ends the search at room 20.
        for (Enter(1); run.netIDDatabase.GetWaypointStructForRoomNumber(roomNumber) == null; Enter(++roomNumber))
            Assert.That(roomNumber, Is.LessThan(20));

        var travelling = Database.gameState_usingWaypoint;
        // The state reads its waypoint when it begins, so it is set before AddToStack.
        travelling.waypointStruct = run.netIDDatabase.GetWaypointStructForRoomNumber(roomNumber);
        travelling.AddToStack();
        var body = Game.activeHumanPlayers[0].creature!.body!;
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.State == DungeonRoomTransitionerState.RevealingRoom);
        Assert.That(Vector2.Distance(body.CenterPointPosition, body.Object.Position), Is.LessThan(1f)); // there the room opens
        // The journey goes on after the room is revealed, so the state must leave the stack before
        // the hero's place is judged.
        Engine.RunUntil(() => !travelling.IsOnStack);
        Arrive();
        // The hero's object must be active again at the end, not only in the right room.
        Assert.That((Room.CurrentRoomNumber, body.Object.ActiveInTree), Is.EqualTo(((ushort)0, true)));
        Assert.That(Vector2.Distance(body.Object.Position, run.netIDDatabase.GetWaypointStructForRoomNumber(0)!.spawnVector * 2f), Is.LessThan(1.5f));
    }

    [Test]
    public void AWaypointThatLeadsNowhereGivesThePartyBack()
    {
        BeginRun();
        var travelling = Database.gameState_usingWaypoint;
        // No room beyond the home room has been entered in this run, and the journey finds no
        // target.
        travelling.waypointStruct = Game.currentGameStruct.netIDDatabase.GetWaypointStructForRoomNumber(0);
        ExpectError("targetRoomNumber is null");
        travelling.AddToStack();
        Engine.RunUntil(() => !travelling.IsOnStack);
        // Even after the failed journey the hero must be back in the scene, or the player would
        // have nobody to move.
        Assert.That(Game.activeHumanPlayers[0].creature!.body!.Object.ActiveInTree);
    }

    /// <summary>
    /// The direction doesn't matter: 10 to 11 and 6 to 5 both cross a border, while 11 to 12 stays
    /// within an area. Leaving the home room for room 1 doesn't count as a change.
    /// </summary>
    [TestCase(10, 11, true), TestCase(6, 5, true), TestCase(11, 12, false), TestCase(0, 1, false)]
    public void MusicEndsWithItsArea(int from, int to, bool ends) =>
        Assert.That(DungeonRoomTransitioner.LeavesArea((ushort)from, (ushort)to), Is.EqualTo(ends));
}
