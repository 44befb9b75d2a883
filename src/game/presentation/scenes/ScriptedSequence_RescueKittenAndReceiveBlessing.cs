/*
 * Plays the scene of a freed kitten that grants a blessing. OnTemplateReceivedMessageToStart picks
 * the kitten and starts the scene on its body, and OnStart finds it again by its blessing. Frame
 * then goes through the phases: the first four show lines that have to be read, with the blessing
 * granted at the third, and the last three let the kitten rise, shake and vanish by the timer. The
 * body may go in the meantime, so the phases ask Body anew. The ending asks for the blessing again
 * and clears up, in case the phases did not get so far.
 */
namespace Cindervale;

/// <summary>A locked-up kitten is free. It has brought something, and goes home.</summary>
public sealed class ScriptedSequence_RescueKittenAndReceiveBlessing : ScriptedSequence
{
    private const ushort Phase_SayingYouRescuedAKitten = 0;
    private const ushort Phase_SayingPreReceivedMessages = 1;
    private const ushort Phase_SayingBlessingActivated = 2;
    private const ushort Phase_SayingPostReceivedMessages = 3;
    private const ushort Phase_KittenFloatingUp = 4;
    private const ushort Phase_KittenShaking = 5;
    private const ushort Phase_KittenPortingHome = 6;

    // Seconds.
    private const float CameraDuration = 1.8f;
    private const float FloatDuration = 1.2f;
    private const float ShakeDuration = 1.2f;
    private const float PauseAfterPorting = 1.4f;

    private const float FloatsBy = 0.5f; // units
    private const float Night = 0.45f; // of the room behind the figures

    private readonly SoundEffectProfile sound_01_cameraZoomIn = new("rescue_zoom");
    private readonly SoundEffectProfile sound_02_blessingReceived = new("blessing");
    private readonly SoundEffectProfile sound_02_blessingReceived_aura = new("blessing_aura");
    private readonly SoundEffectProfile sound_05_kittenWarping = new("kitten_warp");

    private readonly Timer timer = new();
    private Blessing blessing = null!;
    /// <summary>
    /// The record is kept and not the creature, because it can outlive the body; Body looks the
    /// creature up at each use.
    /// </summary>
    private CreatureStruct kitten = null!;
    /// <summary>
    /// kittenCentre is taken once at the start and serves as the kitten's place when the body is
    /// gone.
    /// </summary>
    private Vector2 kittenBodyPositionA, kittenBodyPositionB, kittenCentre;

    public override string NameForInteractable => GetString("Blessing_RescueKitten");

    /// <summary>Null once it is gone.</summary>
    private CreatureBody? Body => kitten.creature is { } creature && creature.Exists() && creature.body.Exists() ? creature.body : null;

    private static IEnumerable<CreatureStruct> KittensInRoom =>
        game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(game.currentGameStruct.currentDungeonRoomNetID)
            .Where(
                static record => record.blessingIDToGrant != BlessingID.Null && record.creature is { } creature && creature.Exists() && creature.body.Exists());

    public override void OnTemplateReceivedMessageToStart(NetID netID)
    {
        var kittens = KittensInRoom.ToArray();
        // The kitten with the NetID comes first. If none has it, a single candidate is taken
        // anyway; with two the choice would be a guess, so only a warning is logged.
        if ((Array.Find(kittens, record => record.netID == netID) ?? (kittens.Length == 1 ? kittens[0] : null)) is { } freed)
            ScriptedSequenceStarter.Begin(freed.creature!.body!, id);
        else
            Log.Warn("WARNING: Failed to carry out ScriptedSequence_RescueKittenAndReceiveBlessing.OnTemplateReceivedMessageToStart");
    }

    protected override bool OnStart(BlessingID blessingID, PedestalStruct? pedestalStruct)
    {
        if (Blessing.Get(blessingID) is not { } brought || KittensInRoom.FirstOrDefault(record => record.blessingIDToGrant == blessingID) is not { } freed)
            return false;
        (blessing, kitten) = (brought, freed);
        kittenCentre = Body!.CenterPointPosition;
        return true;
    }

    public override void Frame()
    {
        bool starts = step.ShouldStartNow;
        switch (step.phase)
        {
            case Phase_SayingYouRescuedAKitten:
                if (starts)
                    Meet();
                SayUntilRead(starts, GetString("Cutscene_YouRescuedAKitten"));
                break;

            case Phase_SayingPreReceivedMessages:
                SayUntilRead(starts, blessing.PreReceiveSentence.theString);
                break;

            case Phase_SayingBlessingActivated:
                if (starts)
                    ReceiveBlessing();
                SayUntilRead(starts, $"{GetString("Blessing_BlessingActivated")}{Language.Current.colon}\n{blessing.Name}");
                break;

            case Phase_SayingPostReceivedMessages:
                SayUntilRead(starts, blessing.PostReceiveSentence.theString);
                break;

            case Phase_KittenFloatingUp:
                if (starts)
                    BeginFloating();
                // After 0.6 of the 1.2 seconds the smooth step gives 0.5, so the kitten is 0.25
                // units up. Without a body the phase still runs its time.
                Body?.Object.Position = Vector2.Lerp(kittenBodyPositionA, kittenBodyPositionB, timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_KittenShaking:
                if (starts)
                {
                    timer.SetNewDuration(ShakeDuration);
                    Body?.shaker.Shake(ShakeDuration);
                    Body?.throat?.chirper?.BeginChirping([db.kittenSounds_loud], ShakeDuration);
                }

                Body?.Object.Position = kittenBodyPositionB;
                if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_KittenPortingHome:
                if (starts)
                    PortHome();
                else if (timer.IsDone)
                    End();
                break;
        }
    }

    /// <summary>
    /// LineIsDone is not asked in the frame that shows the line, when it could still be about the
    /// one before.
    /// </summary>
    private void SayUntilRead(bool starts, string line)
    {
        if (starts)
            game.dialogueBox.ShowDialogue(line);
        else if (LineIsDone)
            step.Finish();
    }

    /// <summary>They look at each other, and it hops for joy.</summary>
    private void Meet()
    {
        // Null when there are no player bodies. The camera then goes to the kitten; otherwise
        // halfway, so with a player at x 4 and the kitten at x 10 it goes to x 7.
        var nearest = PlayerBodies.MinBy(body => Vector2.Distance(body.CenterPointPosition, kittenCentre));
        Cutscene.LerpCamera(Vector2.Lerp(nearest?.CenterPointPosition ?? kittenCentre, kittenCentre, 0.5f), CameraDuration);
        game.gameCamera.ZoomInCameraForCutscene_Closer2(CameraDuration);
        sound_01_cameraZoomIn.PlaySoundEffect();
        SilenceMusic();
        // The camera, the sound and the music do not need the body; what follows does.
        if (Body is not { } body)
            return;
        if (nearest != null)
            body.FlipTowardsPositionX(nearest.CenterPointPosition.X);
        var figure = body.puppet!.Object.Get<SortGroup>()!;
        (figure.LiftedTo, figure.SortingOrder) = (SortingLayers.Heroes, 2); // whoever frees it often stands right before it
        body.motion.Play("rescued");
        body.kitten?.SetFace("happy");
        game.roomDimmer.Show(body.centerPoint, Night);
    }

    private void ReceiveBlessing()
    {
        GrantBlessing();
        sound_02_blessingReceived.PlaySoundEffect();
        PlayLasting(sound_02_blessingReceived_aura);
        foreach (var hero in PlayerBodies)
        {
            game.particles.Play("offeringReceived", hero.CenterPointPosition);
            hero.hopper.Hop();
            hero.spriteHitFlasher.FlashSprites_BlueHit();
        }
    }

    /// <summary>Once, however often it is asked for.</summary>
    private void GrantBlessing()
    {
        // Asked for in the third phase and again at the ending. Online only the host or captain
        // sends the message, and only while the run does not show the blessing as received; the
        // other machines do nothing here.
        var run = game.currentGameStruct;
        if (!device.isOnline)
            run.ReceiveBlessing(blessing, out _);
        else if (device.IsHostOrCaptain && !run.PlayersHaveReceivedBlessing(blessing.ID))
            Others.Hear(Network.message_grantBlessing, new(kitten.netID));
    }

    private void BeginFloating()
    {
        game.dialogueBox.FadeOutDialogueBox();
        timer.SetNewDuration(FloatDuration);
        // The fallback without a body. With one, the object's own position replaces it, because
        // that is what Frame moves: starting from the centre could make the kitten jump.
        kittenBodyPositionA = kittenCentre;
        if (Body is { } body)
        {
            body.throat?.ApplyMode(ThroatMode.None);
            // Physics must not pull against the positions that Frame sets while it floats.
            body.thisRigidbody.Simulated = false;
            kittenBodyPositionA = body.Object.Position;
        }

        kittenBodyPositionB = kittenBodyPositionA.PlusY(FloatsBy);
    }

    private void PortHome()
    {
        timer.SetNewDuration(PauseAfterPorting);
        sound_05_kittenWarping.PlaySoundEffect();
        game.CreateWaypointFlare(Body is { } body ? body.centerPoint.Position : kittenBodyPositionB);
        // Switched off after the flare has taken its place from the body. The ending returns the
        // creature to the pool.
        Body?.Object.Active = false;
        game.roomDimmer.Hide(hideImmediately: false);
    }

    protected override void _OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType)
    {
        BringMusicBack();
        GrantBlessing();
        if (kitten.creature is { } creature && creature.Exists())
            creature.ReturnCreatureToPool(reloadingScene: false);
        // Also needed when the scene ends before PortHome, or the room would stay dark.
        game.roomDimmer.Hide(hideImmediately: true);
    }
}
