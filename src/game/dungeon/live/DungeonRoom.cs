namespace Cindervale;

/// <summary>
/// The one room that stands in the scene, built from the records of the run in stages. They share a handful of frames, so that none is long and the black cover
/// that hides it all is soon gone. Then the room <see cref="IsReady"/> and does nothing more by itself. Records outlive everything that is made here.
/// </summary>
public sealed partial class DungeonRoom : CinderBehaviour
{
    /// <summary>World units of a cell.</summary>
    public const float Scale = 2f;

    [Own] public DungeonRoomState state;

    /// <summary>The look of the room.</summary>
    [Own] public DungeonRoomSkin? skin;

    /// <summary>Which of the places of its landscape it is.</summary>
    [Own] public Scenery scenery = null!;

    /// <summary>New creatures get their will. Off while a scene or the room editor leads them.</summary>
    public bool allowAI = true;

    /// <summary>The run whose creatures stand here.</summary>
    internal GameStruct? runInScene;

    private readonly MissingData missingData = new();
    private DungeonRoomSootEmitter sootEmitter = null!;

    #region Where things hang

    /// <summary>Rock, walls and whatever is fixed to them: all that leans when the room does.</summary>
    [Own] public SceneObject shape = null!;

    /// <summary>All live creatures hang here.</summary>
    [Own] public SceneObject creatureContainer = null!;

    public DungeonRoom() => Enabled = false;

    public override void OnCreated()
    {
        shape = new SceneObject("Shape", Object);
        creatureContainer = new SceneObject("Creatures", Object);
        MakeGeometry();
        sootEmitter = new SceneObject("Soot", Object).Add(new DungeonRoomSootEmitter { room = this, Enabled = false });
    }

    #endregion

    public bool IsReady => state == DungeonRoomState.Ready;
    public DungeonRoomStruct? CurrentDungeonRoomStruct => game.currentGameStruct.CurrentDungeonRoomStruct;
    public ushort CurrentRoomNumber => CurrentDungeonRoomStruct?.roomNumber ?? 0;

    /// <summary>Empties the scene and begins to build another room.</summary>
    /// <param name="roomNetID">Must be filed in the run.</param>
    /// <param name="fromObjectNetID">The corridor or waypoint that the party comes through; zero for none.</param>
    public void BeginLoadingFromDungeonRoomNetID(NetID roomNetID, NetID fromObjectNetID)
    {
        if (!roomNetID.HasValue)
        {
            Log.Error("ERROR: DungeonRoom.BeginLoadingFromDungeonRoomNetID: Can't load because roomStructNetID is 0");
            return;
        }

        var run = game.currentGameStruct;
        var fromRoomNetID = run.netIDDatabase.GetDungeonRoomObjectStruct(fromObjectNetID)?.parentDungeonRoomNetID ?? NetID.zero;
        run.SetCurrentDungeonRoom(roomNetID, fromRoomNetID, fromObjectNetID, repositionPlayersOntoSpawnPoint: false);
        EmptyDungeonRoom(returnPlayerCreatures: false);
        Pictures.BeginPlace();
        Pictures.Load(Pictures.Get(HUD_Singleplayer.LowHealth));
        if (CurrentDungeonRoomStruct is not { } room)
        {
            Log.Error("ERROR: DungeonRoom.BeginLoadingFromDungeonRoomNetID: roomStruct is null");
            return;
        }

        ChooseLook(cheats.forceRoomSkin.Decides(out var forced) ? forced : room.GetSkin(run) ?? DungeonRoomSkin.Default);
        runInScene = run;
        db.gameState_creatingDungeonRoom.AddToStack(); // nobody saves records that are half in the old room and half in the new one
        missingData.Forget();
        state = DungeonRoomState.CreatingObjectsUsingLoadedStructs;
        Enabled = true;
    }

    /// <summary>For all that is built from now on.</summary>
    public void ChooseLook(DungeonRoomSkin wished) => (skin, scenery) = (wished, wished.GetScenery(CurrentRoomNumber, StartOfLook));

    /// <summary>Each run walks through the looks of its landscapes from another one on.</summary>
    private static int StartOfLook => (int)((uint)game.currentGameStruct.seedFactory_roomCreation.initialSeed_int % 60);
    private int NumberOfLook => CurrentRoomNumber + StartOfLook;

    /// <summary>For those who cannot wait until it is ready. Nothing happens if it cannot become so.</summary>
    public void FinishBuildingNow()
    {
        const int MostFrames = 500;
        for (int left = MostFrames; left > 0 && Enabled; left--)
            Frame();
    }

    /// <summary>As many stages as fit into a frame. Always the same ones: nothing in a run may depend on how fast a machine is.</summary>
    public override void Frame()
    {
        DungeonRoomState stage;
        do
            stage = state;
        while (DoStage() && !EndsFrame(stage));
    }

    private static bool EndsFrame(DungeonRoomState stage) =>
        stage is DungeonRoomState.CreatingBlocks or DungeonRoomState.CreatingFades or DungeonRoomState.CreatingOuterBlockFades
            or DungeonRoomState.ApplyingRoomModifiers or DungeonRoomState.CreatingCreatures or DungeonRoomState.CreatingProjectiles
            or DungeonRoomState.RecalculatingAlterants;

    /// <returns>False if it could not be finished, and goes on in the next frame.</returns>
    private bool DoStage()
    {
        if (CurrentDungeonRoomStruct is not { } room)
        {
            GiveUpIfNothingComes("roomStruct is null");
            return false;
        }

        switch (state)
        {
            case DungeonRoomState.CreatingObjectsUsingLoadedStructs:
                game.AssignPlayerHUDs();
                CreateObjects(room);
                break;
            case DungeonRoomState.CreatingBlocks:
                CreateBlockVectorsAndBlocks(room);
                break;
            case DungeonRoomState.CreatingWallDecals:
                CreateWallDecals();
                break;
            case DungeonRoomState.CreatingFades:
                CreateWallFades();
                break;
            case DungeonRoomState.CreatingOuterBlockFades:
                CreateOuterBlockFades();
                break;
            case DungeonRoomState.CreatingSkirting:
                CreateSkirtings();
                break;
            case DungeonRoomState.ApplyingRoomModifiers:
                ApplyRoomModifiers(room);
                CallCreatures(room);
                break;
            case DungeonRoomState.CreatingCreatures:
                if (!CreateCreatures())
                    return false;
                break;
            case DungeonRoomState.CreatingDecals:
                CreateDecals(room);
                Decorate(room);
                break;
            case DungeonRoomState.CreatingGibs:
                CreateGibs(room);
                break;
            case DungeonRoomState.CreatingProjectiles:
                foreach (var record in game.currentGameStruct.netIDDatabase.GetProjectileStructsForDungeonRoom(room.netID))
                {
                    if (Projectile.CreateProjectile(record, weapon: null) is { } projectile)
                        record.ApplyValuesToProjectile(projectile);
                }

                break;
            case DungeonRoomState.CreatingAstarGrid:
                if (astarGrid is { JobsInProgress: > 0 })
                    return false;
                astarGrid = new Astar.Grid(finalWallVectors) { TiltedAngle = room.TiltedAngle };
                break;
            case DungeonRoomState.PlacingPlayerCreatures:
                if (PlacePlayerCreatures(room) is { } fault)
                {
                    GiveUpIfNothingComes(fault);
                    return false;
                }

                break;
            case DungeonRoomState.LinkingObjectsWithStructs:
                foreach (var roomObject in instantiatedDungeonRoomObjects)
                    roomObject.FaceEastIfNeeded();
                var database = game.currentGameStruct.netIDDatabase;
                if (game.currentGameStruct.gameMode.IsKittenCollectathon && !room.IsHomeRoom && room.GetEasternCorridorStruct(database) != null
                    && room.GetEasternDoorStruct(database)?.roomObject is { } wayOut)
                {
                    Trigger_KittensRemaining.ParentIntoDoor(wayOut);
                }

                break;
            case DungeonRoomState.RecalculatingAlterants:
                RecalculateAlterants(room);
                break;
            default:
                OnReady();
                return false;
        }

        state++;
        return true;
    }

    private void GiveUpIfNothingComes(string what)
    {
        if (missingData.HasWaitedInVain($"DungeonRoom.Update: state {state}: {what}"))
            Enabled = false;
    }

    private void RecalculateAlterants(DungeonRoomStruct room)
    {
        foreach (var creature in game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID))
            creature.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        foreach (var trap in game.currentGameStruct.netIDDatabase.GetTrapStructsForDungeonRoom(room.netID))
            trap.QueueAlterantsForRebuilding();
    }

    private void OnReady()
    {
        CreateFriendsWhoCameLate();
        game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        db.gameState_creatingDungeonRoom.RemoveFromStack();
        if (db.gameState_rompingThroughDungeon.AddToStack() && db.gameState_transitioningToDungeonRoom.IsOnStack)
            game.MoveGameStateToTopOfStack(db.gameState_transitioningToDungeonRoom); // the run has begun, but its first room is not seen yet
        sootEmitter.BeginForRoom();
        if (CurrentDungeonRoomStruct is { } room)
        {
            if (device.isOnline)
                CreateGibs(room);
            game.importantGibPoller.OnRoomBecameReady(room);
        }

        game.creatureTracker.Enabled = true;
        Enabled = false;
    }
}

public sealed partial class Game
{
    public DungeonRoom dungeonRoom = null!;
}
