/*
 * Plays what follows an accepted offering as ten phases, which Frame works through with the shared
 * step. OnStart picks pedestal, offering and curse; then the thing rises, speaks, bursts into orbs
 * and reaches the heroes, and burst and dialogue come again if there is a curse. timer paces the
 * current phase, timer2 marks the moment the orbs arrive. FinishAndDisable starts the fade, and
 * the handler for the black screen cleans up and grants the gifts, so these do not depend on the
 * phase reached.
 */
namespace Cindervale;

/// <summary>
/// The party has accepted what lies on a pedestal. It tells what it is, does what only it can do, bursts, and flies into everybody as light; a curse follows
/// the same way. The bargain itself is done before, so whoever skips it is only told what he has missed.
/// </summary>
public sealed class ScriptedSequence_ActivatePedestalOffering : ScriptedSequence
{
    /// <summary>
    /// Finish adds one to the phase, so these numbers are the order of play and must have no gaps.
    /// After the last one, only End leads out of the scene.
    /// </summary>
    private const ushort Phase_CameraZoomingIn = 0;
    private const ushort Phase_Offering_ShowingFlavourDialogue = 1;
    private const ushort Phase_Offering_DoingSpecialSequence = 2;
    private const ushort Phase_Offering_ShakingBeforeSlerping = 3;
    private const ushort Phase_Offering_SlerpingParticlesToPlayer = 4;
    private const ushort Phase_Offering_ShowingOfferingReceivedDialogue = 5;
    private const ushort Phase_Offering_HoppingJoyfully__OR__WhiskingPlayersEast = 6;
    private const ushort Phase_Offering_ShakingBeforeExploding = 7;
    private const ushort Phase_Curse_SlerpingCurseParticlesToPlayer = 8;
    private const ushort Phase_Curse_ShowingCurseAppliedDialogue = 9;

    // Seconds.
    private const float ZoomDuration = 2f;
    private const float ShakingDuration = 2.05f;
    private const float OrbDuration = 1.3f;
    private const float PauseAfterOrbs = 0.65f;
    private const float HopPause = 0.28f;
    private const float PauseAfterHops = 0.75f;
    private const float SmallLerpDuration = 0.75f;
    private const float WhiskDuration = 1.25f;
    private const float LastPause = 0.65f;
    private const float LastPause_stone = 1.6f;

    private const int OrbsForEach = 5;
    private const int CurseSmoke = 14;
    private const float RaisedBy = 1.6f; // units: over the heads of those who stand before it
    private const float Night = 0.6f; // of the room behind the figures

    private static readonly Color goodColor = Color.Hex("#8fd0ff"), curseColor = Color.Hex("#b040ff");
    /// <summary>
    /// Starts at 0, peaks at 1 after 45 percent and is back at 0 at the end, so the swerve of an
    /// orb is gone where it meets the hero.
    /// </summary>
    private static readonly Curve curve_y = new(new CurveKey(0f, 0f, 0f, 3.4f), new CurveKey(0.45f, 1f), new CurveKey(1f, 0f, -2.6f, 0f));

    private readonly SoundEffectProfile sound_01_zoomInAura = new("offering_aura");
    private readonly SoundEffectProfile happyAuraBackgroundSound = new("blessing_aura");
    private readonly SoundEffectProfile sound_06_offeringAppliedDialogueShortNoise = new("offering_good");
    private readonly SoundEffectProfile sound_07_curseExplosion = new("curse_burst");
    private readonly SoundEffectProfile sound_08_curseParticlesCollideWithPlayer_eerie = new("curse_eerie");
    private readonly SoundEffectProfile sound_08_curseParticlesCollideWithPlayer_bang = new("dark_hit");
    private readonly SoundEffectProfile sound_09_curseAuraDialogueBackground = new("curse_aura");
    private readonly SoundEffectProfile sound_10_curseAppliedSigh = new("curse_sigh");

    private readonly Timer timer = new();
    private readonly Timer timer2 = new(); // until the orbs arrive
    private readonly List<CutsceneProjectile> cutsceneProjectiles = [];
    private readonly List<(CreatureBody Body, Vector2 PositionA, Vector2 PositionB)> positions = [];
    /// <summary>
    /// Kept because both can end before the scene does: the shaking at the burst, the aura when the
    /// curse hits. Without a curse the aura lasts until StopSounds.
    /// </summary>
    private SoundEffectInstance? soundInstance_01_zoomInAura, soundInstance_02_offeringShaking;
    private Pedestal pedestal = null!;
    private Offering offering = null!;
    private Curse? curse;
    private Sentence[] sentences = [];
    private int sentenceIndex, hopsDone;
    private bool isLerpingEast;
    private DialogueBoxColorProfile? dialogueBoxColorProfile;

    private bool OfferingWhisksPlayerEast => offering is Offering_ConchShell;
    /// <summary>
    /// True as soon as the last sentence is on screen, read or not. With an empty list it compares
    /// 0 with -1 and stays false.
    /// </summary>
    private bool SentencesHaveFinished => sentenceIndex == sentences.Length - 1;

    /// <summary>
    /// Does not start the scene itself: it looks up the pedestal by its net ID and lets that open.
    /// An unknown ID, or a pedestal that is gone, only leaves a warning.
    /// </summary>
    public override void OnTemplateReceivedMessageToStart(NetID netID)
    {
        var record = game.currentGameStruct.netIDDatabase.GetDungeonRoomObjectStruct(netID);
        if (record?.roomObject is Pedestal accepted && accepted.Exists())
        {
            accepted.DoOpeningSequence();
        }
        else
        {
            Log.Warn("WARNING: ScriptedSequence_ActivatePedestalOffering.OnTemplateReceivedMessageToStart:\n" +
                $"{(record == null ? "objectStruct" : "roomObject")} is null.\ndungeonRoomObjectNetID: {netID}");
        }
    }

    protected override bool OnStart(BlessingID blessingID, PedestalStruct? pedestalStruct)
    {
        if (pedestalStruct?.roomObject is not Pedestal { offering: { } thing } accepted || !accepted.Exists())
            return false;
        (pedestal, offering, curse) = (accepted, thing, Curse.Get(pedestalStruct.offeringStruct.curseID));
        // The instance is reused. A run skipped during the curse would otherwise leave its purple
        // box to the first sentences of the next, and timer2 a duration that OrbsArriveNow could
        // take for a new volley.
        dialogueBoxColorProfile = null;
        timer2.Reset();
        return true;
    }

    public override void Frame()
    {
        // Asked once a frame and kept, because asking uses it up. Finish only changes the number,
        // so the next phase begins in the following frame.
        bool starts = step.ShouldStartNow;
        switch (step.phase)
        {
            // Ends after 0.45 of 2 s, which is 0.9 s. Camera and Raising go on by themselves for
            // the other 1.1 s.
            case Phase_CameraZoomingIn:
                if (starts)
                    ZoomIn();
                else if (timer.PercentageDone >= 0.45f) // the rest of the way while it speaks
                    step.Finish();
                break;

            // ShowNextSentence moves the index when it is called, so LineIsDone has to come first
            // in the condition and hold it back.
            case Phase_Offering_ShowingFlavourDialogue:
                if (starts)
                {
                    BeginShowingSentences(offering.profile.FlavourSentences);
                }
                else if (LineIsDone && !ShowNextSentence())
                {
                    game.dialogueBox.FadeOutDialogueBox();
                    step.Finish();
                }

                break;

            case Phase_Offering_DoingSpecialSequence:
                if (starts)
                    offering.BeginSpecialSequence();
                else if (offering.HasFinishedDoingSpecialSequence)
                    step.Finish();
                break;

            case Phase_Offering_ShakingBeforeSlerping:
                if (starts)
                {
                    soundInstance_02_offeringShaking = PlayLasting(offering.profile.sounds.Shaking);
                    offering.shaker.Shake(ShakingDuration);
                    timer.SetNewDuration(ShakingDuration);
                }
                else if (timer.IsDone)
                {
                    step.Finish();
                }

                break;

            // Lasts 1.95 s: the orbs fly for 1.3 s, ReceiveOffering runs once, and a pause of 0.65
            // s follows.
            case Phase_Offering_SlerpingParticlesToPlayer:
                if (starts)
                    Burst();
                else if (OrbsArriveNow())
                    ReceiveOffering();
                else if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_Offering_ShowingOfferingReceivedDialogue:
                if (starts)
                {
                    PlayLasting(happyAuraBackgroundSound);
                    BeginShowingSentences(offering.profile.PostReceivedSentences);
                }

                // Tested in the starting frame too, so an empty list ends the phase at once. The
                // !starts keeps a sentence from being judged in the frame that has just shown it.
                if (sentences.Length == 0 || !starts && LineIsDone && !ShowNextSentence())
                    step.Finish();
                break;

            case Phase_Offering_HoppingJoyfully__OR__WhiskingPlayersEast:
                if (OfferingWhisksPlayerEast)
                    WhiskEast(starts);
                else
                    Hop(starts);
                break;

            case Phase_Offering_ShakingBeforeExploding:
                if (starts)
                {
                    offering.BeginShakingAndExploding();
                }
                else if (offering.HasFinishedShakingAndExploding)
                {
                    MakeCurseSmoke();
                    step.Finish();
                }

                break;

            case Phase_Curse_SlerpingCurseParticlesToPlayer:
                // Checked before starts, so without a curse no orbs fly, and the last phase
                // follows in the next frame.
                if (curse == null)
                    step.Finish();
                else if (starts)
                    BurstAgain();
                else if (OrbsArriveNow())
                    ReceiveCurse();
                else if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_Curse_ShowingCurseAppliedDialogue:
                SayWhatTheCurseDoes(starts);
                break;
        }
    }

    #region What it says

    /// <summary>
    /// Shows the first sentence at once. An empty list shows nothing, and the caller has to end the
    /// phase without asking for the next one.
    /// </summary>
    private void BeginShowingSentences(Sentence[] newSentences)
    {
        (sentences, sentenceIndex) = (newSentences, 0);
        if (sentences.Length > 0)
            ShowSentence();
    }

    /// <returns>False after the last one.</returns>
    private bool ShowNextSentence()
    {
        if (SentencesHaveFinished)
            return false;
        sentenceIndex++;
        ShowSentence();
        return true;
    }

    /// <summary>
    /// Takes dialogueBoxColorProfile as it stands now, so a change of colour must come before the
    /// call.
    /// </summary>
    private void ShowSentence()
    {
        var sentence = sentences[sentenceIndex];
        game.dialogueBox.ShowDialogue(sentence.theString, dialogueBoxColorProfile);
        if (sentence.sound == SentenceSound.Evil)
            sound_10_curseAppliedSigh.PlaySoundEffect();
        else if (sentence.sound == SentenceSound.Happy)
            sound_06_offeringAppliedDialogueShortNoise.PlaySoundEffect();
    }

    #endregion

    #region The offering

    /// <summary>
    /// Starts what outlasts this phase: camera, rise, aura, silence and the dimmed room. The
    /// handler for the black screen takes the last two back.
    /// </summary>
    private void ZoomIn()
    {
        timer.SetNewDuration(ZoomDuration);
        Cutscene.LerpCamera(pedestal.Object, ZoomDuration);
        game.gameCamera.ZoomInCameraForCutscene_Closer(ZoomDuration);
        pedestal.fakeObjectContainer.Add(new Raising { rise = RaisedBy, duration = ZoomDuration });
        soundInstance_01_zoomInAura = PlayLasting(sound_01_zoomInAura);
        offering.BeginResonating();
        SilenceMusic();
        MakePlayersLookAtX(pedestal.Object.Position.X);
        game.roomDimmer.Show(pedestal.Object, Night);
    }

    /// <summary>
    /// There are two ways on. If the offering has something to say afterwards, it is hidden and
    /// orbs carry it to the heroes. If not, it shatters here, and the phases from 5 to 7 are left
    /// out.
    /// </summary>
    private void Burst()
    {
        Stop(soundInstance_02_offeringShaking);
        offering.profile.sounds.Explosion.PlaySoundEffect();
        if (!offering.profile.ContainsPostReceivedStrings)
        {
            MakeCurseSmoke();
            offering.Shatter();
            step.SkipToPhase(Phase_Curse_SlerpingCurseParticlesToPlayer);
            return;
        }

        CreateCutsceneProjectiles(goodColor);
        game.particles.Play("offeringBursts", offering.Centre);
        offering.HideForGenericScriptedSequence();
        pedestal.presentingRays.EmissionIsOn = pedestal.presentingSparkles.EmissionIsOn = false;
        Offering.ShakeCamera();
    }

    /// <summary>Five for each hero; they part, and meet again in him.</summary>
    private void CreateCutsceneProjectiles(Color color)
    {
        foreach (var body in PlayerBodies)
        {
            for (int i = 0; i < OrbsForEach; i++)
            {
                var orb = CutsceneProjectile.Make(offering.Centre, color, size: 0.9f);
                orb.isForConchShell = OfferingWhisksPlayerEast;
                // The five orbs get 0, 72, 144, 216 and 288, an even spread over 360.
                orb.BeginMovingAsOfferingCurseProjectile(body.centerPoint, OrbDuration, curve_y, i * 360f / OrbsForEach);
                cutsceneProjectiles.Add(orb);
            }
        }

        // Both run from the same moment, and are set even when no hero stands in the room, so the
        // phase ends all the same.
        timer.SetNewDuration(OrbDuration + PauseAfterOrbs);
        timer2.SetNewDuration(OrbDuration);
    }

    /// <summary>
    /// True in one frame for each volley: Reset takes the duration away, and HasDuration then keeps
    /// the answer false until new orbs are made. Otherwise the arrival would repeat in each frame
    /// of the pause.
    /// </summary>
    private bool OrbsArriveNow()
    {
        if (!timer2.HasDuration || !timer2.IsDone)
            return false;
        timer2.Reset();
        return true;
    }

    private void ReceiveOffering()
    {
        offering.profile.sounds.CollideWithPlayer.PlaySoundEffect();
        foreach (var body in PlayerBodies)
        {
            Offering.PerformSmokeExplosion(body.CenterPointPosition, addCurseStars: false);
            game.particles.Play("offeringReceived", body.CenterPointPosition);
            body.spriteHitFlasher.FlashSprites_BlueHit();
        }

        game.screenHitFlasher.FlashBlueForOfferingReceived();
        game.EnableOfferingPostReceiveParticlesOnPlayerCreatures();
        game.currentGameStruct.GrantDebuffOfOffering(offering.profile);
        offering.OnOfferingParticlesFinishedLerpingToPlayerCreatures();
    }

    /// <summary>
    /// Makes two hops. The first comes after 0.28 s, the second 0.28 s later, and after another
    /// 0.75 s the phase ends, about 1.31 s in all.
    /// </summary>
    private void Hop(bool starts)
    {
        if (starts)
        {
            hopsDone = 0;
            timer.SetNewDuration(HopPause);
        }

        if (!timer.IsDone)
            return;
        if (hopsDone == 2)
        {
            game.dialogueBox.FadeOutDialogueBox();
            step.Finish();
            return;
        }

        hopsDone++;
        foreach (var body in PlayerBodies)
        {
            body.motion.Play("hopsForJoy");
            body.PlayJumpSound();
        }

        timer.SetNewDuration(hopsDone == 2 ? PauseAfterHops : HopPause);
    }

    /// <summary>A little back, as one does before a leap, then away.</summary>
    private void WhiskEast(bool starts)
    {
        if (starts)
        {
            isLerpingEast = false;
            positions.Clear();
            foreach (var body in PlayerBodies)
                positions.Add((body, body.Object.Position, body.Object.Position + new Vector2(-1.5f, -0.75f)));
            timer.SetNewDuration(SmallLerpDuration);
        }

        foreach (var (body, from, to) in positions)
        {
            if (body.Exists())
                body.Object.Position = Vector2.Lerp(from, to, timer.PercentageDoneSmoothStep);
        }

        if (!timer.IsDone)
            return;
        // In the frame that ends a leg everybody has just been put on PositionB, so the next leg
        // can start from there without a jump.
        if (isLerpingEast)
        {
            step.Finish();
            return;
        }

        isLerpingEast = true;
        float edge = Camera.Main!.ToWorld(Screen.Size).X;
        for (int i = 0; i < positions.Count; i++)
        {
            var from = positions[i].PositionB;
            // Goes twice the distance to the edge: from X 4 with the edge at 10 that is 12 units,
            // which ends at 16, 6 past the edge.
            positions[i] = (positions[i].Body, from, from + new Vector2(2f * MathF.Abs(edge - from.X), 3.5f));
        }

        timer.SetNewDuration(WhiskDuration);
    }

    #endregion

    #region The curse

    private void MakeCurseSmoke()
    {
        if (curse != null)
            game.particles["offeringCurseSmokeParticles_black"].Emit(CurseSmoke, offering.Centre);
    }

    private void BurstAgain()
    {
        sound_07_curseExplosion.PlaySoundEffect();
        CreateCutsceneProjectiles(curseColor);
        game.HaltOfferingPostReceiveParticles();
    }

    /// <summary>
    /// Shows and sounds the hit only; nothing of the curse is applied here.
    /// </summary>
    private void ReceiveCurse()
    {
        Stop(soundInstance_01_zoomInAura);
        sound_08_curseParticlesCollideWithPlayer_eerie.PlaySoundEffect();
        sound_08_curseParticlesCollideWithPlayer_bang.PlaySoundEffect();
        foreach (var body in PlayerBodies)
        {
            Offering.PerformSmokeExplosion(body.CenterPointPosition, addCurseStars: true);
            body.spriteHitFlasher.FlashSprites_PurpleHit();
        }

        game.screenHitFlasher.FlashPurpleForCurse();
    }

    /// <summary>
    /// Without a curse this is a pause of 0.65 s, or 1.6 s for one offering, and then the end. With
    /// one, two sentences run: the first is faded out once read, the finished fade brings the
    /// second, and reading that one ends the scene.
    /// </summary>
    private void SayWhatTheCurseDoes(bool starts)
    {
        if (curse == null)
        {
            if (starts)
                timer.SetNewDuration(offering.profile.offeringID == OfferingID.StoneOfDazoviz ? LastPause_stone : LastPause);
            else if (timer.IsDone)
                FinishAndDisable();
            return;
        }

        if (starts)
        {
            dialogueBoxColorProfile = DialogueBoxColorProfile.PurpleCurse;
            BeginShowingSentences(
                [new Sentence(GetString("Curse_ACurseHasAlsoBeenCast")), new Sentence(curse.Sentence_PostReceive) with { sound = SentenceSound.Evil }]);
            PlayLasting(sound_09_curseAuraDialogueBackground);
        }
        else if (game.dialogueBox.HasFinishedFadingSentence)
        {
            ShowNextSentence();
        }
        else if (LineIsDone && SentencesHaveFinished)
        {
            FinishAndDisable();
        }
        else if (LineIsDone)
        {
            game.dialogueBox.FadeOutSentence();
        }
    }

    #endregion

    /// <summary>
    /// The pedestal hears of the end here and again when the screen is black, so its handler runs
    /// twice in a scene seen to the end.
    /// </summary>
    private void FinishAndDisable()
    {
        pedestal.OnScriptedSequenceFinished();
        End();
    }

    /// <summary>
    /// Has to work from any phase, and also for a scene that nobody saw, which arrives here as a
    /// skip. It therefore relies on no step having been reached: orbs still in flight are
    /// destroyed, and heroes are switched on whatever their state was.
    /// </summary>
    protected override void _OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType)
    {
        BringMusicBack();
        foreach (var orb in cutsceneProjectiles)
        {
            if (orb.Exists())
                orb.Object.Destroy();
        }

        cutsceneProjectiles.Clear();
        positions.Clear();
        game.ClearOfferingPostReceiveParticles();
        game.roomDimmer.Hide(hideImmediately: true);
        foreach (var body in PlayerBodies)
            body.Object.Active = true;
        // Comes before the check for a dead party, so the gifts are granted in either case.
        game.currentGameStruct.GrantGiftsOfOffering(offering.profile); // also for whoever did not wait for them
        if (pedestal.Exists())
            pedestal.OnScriptedSequenceFinished();
        if (game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue)
            return; // there is nobody left to be carried on, or to be told
        offering.OnCutsceneFinishedFadingToBlack();
        if (finishType == CutsceneFinishType.Skip)
            TellWhatWasMissed();
    }

    /// <summary>
    /// Tells of the curse first, then of the gain. An offering without an OfferingEffect leaves the
    /// method early, which would swallow the curse message if that came second.
    /// </summary>
    private void TellWhatWasMissed()
    {
        var notifications = game.notificationSystem;
        if (curse != null)
        {
            NotificationSystem.CreateNotification(notifications.icon_curse, GetString("Curse_CurseApplied"), curse.Sentence_PostReceive,
                NotificationSystem.colorProfile_purpleCurse, FloatConsts.NotificationDuration_Pedestal);
        }

        if (OfferingEffect.Get(offering.profile.offeringID) is not { } effect)
            return;
        string gained = GetString(game.currentGameStruct.TotalPlayers > 1 ? "Reward_YourPartyHasGained" : "Reward_YouHaveGained");
        NotificationSystem.CreateNotification(
            notifications.icon_bonusRewardStar, GetString("Offerings_OfferingAccepted"), $"{gained}\n{effect.DescriptionForNotification}",
            NotificationSystem.colorProfile_default, FloatConsts.NotificationDuration_Pedestal);
    }

    /// <summary>Lifts what lies on the pedestal.</summary>
    private sealed class Raising : CinderBehaviour
    {
        public float rise, duration;
        private readonly Timer timer = new();
        private Vector2 from;

        public override void OnCreated()
        {
            // The initializer has set rise and duration before this runs. The start is measured
            // once, so that Frame can set an absolute height instead of adding to the last one.
            from = Object.LocalPosition;
            timer.SetNewDuration(duration);
        }

        public override void Frame()
        {
            Object.LocalPosition = from.PlusY(rise * timer.PercentageDoneSmoothStep);
            if (timer.IsDone)
                Enabled = false;
        }
    }
}
