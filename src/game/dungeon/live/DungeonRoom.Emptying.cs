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

    /// <summary>Some of what waits for its next use, but was not needed in this room.</summary>
    private void EndSpares()
    {
        foreach (var weapons in game.weaponPool.Values)
            weapons.EndSpares(static weapon => weapon.Object.Destroy());
        foreach (var gibs in game.gibPools)
            gibs.EndSpares(static gib => gib.Object.Destroy());
        foreach (var idle in projectilePools.Values)
            idle.EndSpares(static projectile => projectile.Object.Destroy());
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
            wallFadeCorners, outerBlockFades, outerBlockCornerFades, skirtingObjects, lips, buried, sights, sightsOnWalls, landmarks, murals, litFaces, hems, scars])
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
