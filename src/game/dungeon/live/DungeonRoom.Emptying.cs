namespace Cindervale;

public sealed partial class DungeonRoom
{
    /// <summary>Takes everything out of the scene that belongs to this room only. Rock and walls stand until the next room is built from them.</summary>
    /// <param name="returnPlayerCreatures">The party goes, too; otherwise it comes along into the next room.</param>
    public void EmptyDungeonRoom(bool returnPlayerCreatures)
    {
        state = DungeonRoomState.Emptying;
        game.ReturnScriptedSequencesToPool();
        // The party of another run has nothing to do here any more, whoever asks.
        runInScene?.netIDDatabase.ReturnBehavioursToPools(returnPlayerCreatures || runInScene != game.currentGameStruct);
        runInScene = null;
        game.speechBubbleCanvas.ReturnSpeechBubblesToPool();
        game.importantGibPoller.OnRoomEmptied();
        ReturnGibs();
        DestroyDecals();
        DestroyObjects();
        SetRoomRotation(0f);
        SetPhysicsMaterial(null);
        sootEmitter.Enabled = false;
        game.creatureTracker.Enabled = false;
    }

    /// <summary>Nothing is left, not even the walls.</summary>
    public void HardResetDungeonRoom()
    {
        Enabled = false;
        EmptyDungeonRoom(returnPlayerCreatures: true);
        state = DungeonRoomState.Null;
        finalWallVectors.Clear();
        blockVectors.Clear();
        foreach (var pieces in (ReadOnlySpan<RoomPieces>)[blocks, walls, wallFades,
            wallFadeCorners, outerBlockFades, outerBlockCornerFades, skirtingObjects, lips, buried, landmarks, litFaces])
        {
            pieces.Clear();
        }

        mass.Object.Active = false;
        foreach (var mask in rockMasks)
            mask.Object.Active = false;
        compositeCollider_blocks.Clear();
        GenerateBlockGeometry();
        wallArea.Clear();
        wallArea.Build();
    }
}
