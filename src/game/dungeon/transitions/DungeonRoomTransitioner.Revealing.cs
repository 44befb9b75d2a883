/*
 * Puts the black screen over a room change and runs its last step, the reveal. ShowBlack darkens
 * the full cover during the fade; once the room stands, BeginToReveal swaps that cover for four
 * black squares around a gap and starts the timer, and Reveal then runs each frame until it ends
 * the transition. The first Reveal has to follow BeginToReveal in the same frame, since it sizes
 * and places the gap.
 */
namespace Cindervale;

// The black cover, and the window in it that grows until the whole room is seen.
public sealed partial class DungeonRoomTransitioner
{
    // Parts of the reveal.
    private const float StatesMayGo = 0.33f;
    /// <summary>
    /// With the default revealDuration of 1.2 seconds this is reached after 0.84 seconds, and
    /// StatesMayGo after about 0.4.
    /// </summary>
    private const float WaypointLetsGo = 0.7f;

    private UIGroup cover = null!;
    private UIRect invertedOverlay = null!;
    private UIRect window = null!;
    private readonly UIRect[] invertedSquares = new UIRect[4];

    public override void OnCreated()
    {
        var canvas = UIRect.Make("Canvas", Object);
        canvas.Object.Add(new UICanvas { Kind = UICanvasKind.Overlay, SortingLayer = SortingLayers.RoomTransitioner });
        cover = UIRect.Make("Cover", canvas, active: false).Stretch().Object.Add(new UIGroup());
        UIRect.Make("Black", cover.Rect).Stretch().Object.Add(new UIImage { Tint = Color.Black });

        // A square on its tip, framed by four others that are black and larger than the screen.
        invertedOverlay = UIRect.Make("InvertedOverlay", canvas, active: false).Stretch();
        window = UIRect.Make("Window", invertedOverlay);
        window.Object.LocalAngle = 45f;
        // As children of the window, the squares turn and move with it. Their size depends on the
        // screen, so they get it at each reveal.
        for (int i = 0; i < invertedSquares.Length; i++)
        {
            invertedSquares[i] = UIRect.Make("Square", window);
            invertedSquares[i].Object.Add(new UIImage { Tint = Color.Black });
        }
    }

    /// <summary>
    /// A new fade can begin while the window is still open, as FadeToBlackForNewRun allows, so the
    /// squares have to go as well.
    /// </summary>
    private void ShowBlack(float alpha)
    {
        invertedOverlay.Object.Active = false;
        cover.Object.Active = true;
        cover.Alpha = alpha;
    }

    private void HideCovers()
    {
        cover.Object.Active = false;
        invertedOverlay.Object.Active = false;
    }

    private void BeginToReveal(DungeonRoomStruct room)
    {
        var run = game.currentGameStruct;
        Log.Info($"DungeonRoomTransitioner.Update: Revealing room: {room.GetLocalisedRoomName(run)} (Room {room.roomNumber})\n" +
            $"Player gold value: {game.GetFirstActiveHumanPlayer()?.playerStruct?.CreatureStruct?.Gold}\nTimestamp {Clock.UnixSeconds}");
        game.bigRoomName.RevealWithRoomName(room.GetLocalisedRoomName(run), room.BigRoomNameBackgroundColor);
        device.online_hasLoadedARoomDuringThisClientSession |= device.isOnline;
        timer.SetNewDuration(revealDuration);
        game.OnRoomIsBeingRevealed(room.roomNumber);
        if (room.RoomProfile is { } profile)
            new SoundEffectProfile(profile.onRoomRevealSound).PlaySoundEffect();

        // A screen of 1920 by 1080 gives 4920, so the squares are 4920 by 14760 or the other way
        // round.
        foreach (var (i, square) in invertedSquares.Index())
            FrameWith(square, i, 2f * Screen.Width + Screen.Height);
        cover.Object.Active = false;
        invertedOverlay.Object.Active = true;
        // GrowWindow finds the player's pixel through the camera, so the warp comes before the
        // first Reveal.
        game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        if (db.gameState_quickRestart.IsOnStack)
        {
            db.gameState_quickRestart.RemoveFromStack();
            db.gameState_returningToTitleScreen.HardReset(); // it had borrowed the cover
        }

        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { creature: { } creature } record)
                continue;
            record.AlterantTracker.OnRoomIsBeingRevealed(creature);
            record.Journal.ResetAttackIDs();
            record.Journal.RecordEvent_EnteredRoom(room.roomNumber);
        }

        game.DirtyMerchantCategories();
        game.ApplySoulColors();
        EnsureFallenPlayersAreFallen();
        if (room.IsHomeRoom && run.DungeonHasBegun)
            room.stopwatch.IsLocked = false;
        room.stopwatch.StartStopwatch();
        run.MakePlayerCollidersIgnorePlayerCollisions();
        // A regular reveal of 1.2 seconds keeps minor sounds back for 0.6 anyway; after a quick
        // one, which ends at once, only this timer does.
        minorSoundEffectPreventionTimer.SetNewDuration(SilenceAfterLoading);
    }

    /// <summary>Two of the four are as long as the others are wide, so that no corner stays open.</summary>
    private static void FrameWith(UIRect square, int side, float size)
    {
        // Sides 0 and 1 lie left and right, 2 and 3 at the other two edges. For side 1, far is 1:
        // anchor (1, 0.5) and pivot (0, 0.5) hold its left edge to the window's right edge while
        // that grows.
        bool isBeside = side < 2;
        float far = side % 2;
        square.AnchorMin = isBeside ? new Vector2(far, 0.5f) : new Vector2(0.5f, far);
        square.AnchorMax = square.AnchorMin;
        square.Pivot = isBeside ? new Vector2(1f - far, 0.5f) : new Vector2(0.5f, 1f - far);
        square.AnchoredPosition = Vector2.Zero;
        square.SizeDelta = isBeside ? new Vector2(size, size * 3f) : new Vector2(size * 3f, size);
    }

    private void Reveal()
    {
        if (Clock.Scale <= 0f && game.GameState is { outlastsWhatIsOpen: false })
            timer.ExtendDuration(-Clock.UnscaledDelta); // also behind a menu that pauses the game, but for nobody who leaves
        // Whichever of these ends the reveal, part becomes 1, so both thresholds below are passed
        // even if no earlier frame reached them.
        bool isDone = timer.IsDone || loadingSpeed == LoadingSpeed.Quick || wayOn != null;
        float part = isDone ? 1f : timer.PercentageDone;
        if (!isDone)
            GrowWindow(timer.PercentageDoneSmoothStepDouble);
        EnsureFallenPlayersAreFallen();
        if (part >= StatesMayGo && game.PlayerIsRompingThroughDungeon)
            RemoveStoppingStates();
        // This repeats each frame while the state is on the stack; OnRoomIsReady drops the party
        // only the first time.
        if (part >= WaypointLetsGo && db.gameState_usingWaypoint.IsOnStack)
            db.gameState_usingWaypoint.OnRoomIsReady();
        if (!isDone)
            return;

        HideCovers();
        RemoveStoppingStates();
        state = DungeonRoomTransitionerState.Null;
        Enabled = false;
        // The room's own track goes before that of the skin, and the home room leaves music that
        // is already playing alone.
        if (game.dungeonRoom is { CurrentDungeonRoomStruct: { } room, skin: { } skin } && (!room.IsHomeRoom || !Sounds.Music.IsPlaying))
            game.musicPlayer.PlayMusicTrack(room.RoomProfile is { musicTrack: not MusicTrackID.Null and var own } ? own : skin.musicTrack);
        EndRunIfServerSaidSo();

        // Not before: nobody reads behind the cover, and what pauses the game would hold it there.
        app.fileSystem.TellPlayerAboutTroubles();
        Game.AskForReportsOnce();
        game.GiveBackPadsThatWereLostMeanwhile();
        // Last, because wayOn may call BeginTransitioningToRoom: that would only store itself
        // again while state is RevealingRoom, and start no fade while its game state is on the
        // stack.
        GoOnIfOthersHaveLeft();
    }

    private void GrowWindow(float part)
    {
        if (game.GetFirstActiveHumanPlayer()?.creature is { body: { } body })
            window.Object.Position = Camera.Main!.ToPixel(body.CenterPointPosition);
        // Half way, a screen 1920 wide gives a side of 1920; standing on its tip, the window then
        // reaches about 1358 from its centre.
        window.SizeDelta = new Vector2(2f * Screen.Width * part);
    }

    public void RemoveStoppingStates()
    {
        db.gameState_transitioningToDungeonRoom.RemoveFromStack();
        db.gameState_resyncOnlineGameStruct.RemoveFromStack();
        if (loadingSpeed == LoadingSpeed.Quick)
            db.gameState_quickLoading.RemoveFromStack();
    }

    /// <summary>Whoever was dead lies there again, unless the server knows that he still has some health.</summary>
    public static void EnsureFallenPlayersAreFallen()
    {
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            // Reveal comes here each frame, so bodies already marked as slain are passed over.
            if (player.CreatureStruct is { IsAlive: false, currentHealth_fromServer: 0, creature: { hasBeenSlain: false } creature })
                creature.FallOver();
        }
    }
}
