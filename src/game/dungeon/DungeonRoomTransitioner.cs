namespace Cindervale;

/// <summary>Takes the party from one room to the next, behind a black screen.</summary>
public sealed partial class DungeonRoomTransitioner : CinderBehaviour
{
    /// <summary>Seconds until the screen is black.</summary>
    public float timerDuration = 0.5f;

    /// <param name="fromNetID">The corridor or waypoint that the party comes through, if any.</param>
    /// <param name="toRoomNumber">0 is the home room.</param>
    /// <param name="loadingSpeed">Quick when there is no time for a show.</param>
    /// <param name="repositionPlayerCreatures">They begin at the entrance; otherwise they stand where they stood.</param>
    /// <param name="saveGameWhenDone">Writes the run as soon as the room stands.</param>
    /// <param name="roomLoadType">What brought the party there.</param>
    public void BeginTransitioningToRoom(
        NetID fromNetID, ushort toRoomNumber, LoadingSpeed loadingSpeed, bool repositionPlayerCreatures, bool saveGameWhenDone, DungeonRoomLoadType roomLoadType)
    {
        Unfinished.Note($"the way into rooms ({fromNetID}, {loadingSpeed}, {repositionPlayerCreatures}, {saveGameWhenDone}, {roomLoadType})");
        game.OnDungeonRoomTransitionerHasMadeScreenGoCompletelyBlack();
        db.gameState_rompingThroughDungeon.AddToStack();
        game.OnRoomIsBeingRevealed(toRoomNumber);
        db.gameState_quickLoading.RemoveFromStack();
        db2.gameState_quickRestart.RemoveFromStack();
        db.gameState_returningToTitleScreen.HardReset(); // a quick restart borrows its cover
    }

    public void HardResetRoomTransitioner() { }
}
