/*
 * Runs the opening ritual in ten phases, which Frame takes in order. OnStart gathers Lady
 * Cindervale, the waypoint of room 0, the chains and a spinner for each kitten found on the
 * shelves, and the later phases work with those. timer and timer2 pace the waits, and
 * kittenSpinnerIndex walks the kittens twice, once for the spells and once for the spin. At the
 * black screen shaking, smoke, glow and waypoint style are taken back, and the kittens return to
 * their pool.
 */
namespace Cindervale;

/// <summary>How every run begins: the door to the dungeon opens, and Lady Cindervale sends nine kittens to the seaside. It is not the seaside.</summary>
public sealed class ScriptedSequence_HomeRoomIntro_v2 : ScriptedSequence
{
    private const ushort Phase_ZoomingIntoDoor = 0;
    private const ushort Phase_CindervaleSayingItBegins = 1;
    private const ushort Phase_BeginShaking = 2;
    private const ushort Phase_CindervaleSayingLetRitualCommence = 3;
    private const ushort Phase_EmittingPurpleSparks = 4;
    private const ushort Phase_WaypointFlamesChange = 5;
    private const ushort Phase_CindervaleCastingSpells = 6;
    private const ushort Phase_SpinKittensToWaypoint = 7;
    private const ushort Phase_PauseAfterKittensAreGone = 8;
    private const ushort Phase_CameraMovesBackToCindervale = 9;

    private const float DelayBetweenKittenSpins = 0.2f; // seconds
    private const float DelayBetweenSpells = 0.575f;
    private const float SpellSpeed = 4f; // units a second
    private const float EastOfEverything = 1000f;
    private const float Night = 0.6f; // of the room behind the figures

    private static readonly Color spellColor = Color.Hex("#e14bff");
    private static readonly string[] finalSentences = ["Convo_HomeRoomIntro_C1", "Convo_HomeRoomIntro_C2", "Convo_HomeRoomIntro_C3"];

    private readonly SoundEffectProfile sound_01_blackSmokeAppearing_moan = new("smoke_moan");
    private readonly SoundEffectProfile sound_02_roomShaking = new("rumble_loop");
    private readonly SoundEffectProfile sound_03_sparksStartingBuildup = new("sparks_rise");
    private readonly SoundEffectProfile sound_05_wandCast = new("wand_cast");
    private readonly SoundEffectProfile sound_06_ladyCCastingSpells_background = new("spell_loop");
    private readonly SoundEffectProfile sound_07_kittenReceivedCurse = new("kitten_curse");
    private readonly SoundEffectProfile sound_08_kittensSpiralling_background = new("kittens_spiral_loop");
    private readonly SoundEffectProfile sound_09_singleKittenSpirallingStart = new("kitten_spiral");
    private readonly SoundEffectProfile sound_10_kittenLaunchWhoosh = new("kitten_whoosh");
    private readonly SoundEffectProfile sound_11_cutsceneFinish = new("curse_burst");

    private readonly Timer timer = new();
    private readonly Timer timer2 = new();
    private readonly List<HomeRoomKittenSpinner> kittenSpinners = [];
    private readonly List<CutsceneProjectile> cutsceneProjectiles = [];
    private readonly List<DungeonRoomObject_Chain> chains = [];
    /// <summary>
    /// Kept so that both stop when the last kitten is done; the spell loop is not kept and runs
    /// until the scene is over.
    /// </summary>
    private SoundEffectInstance? soundInstance_roomShaking, soundInstance_kittensSpiralling;
    private Creature cindervale = null!;
    private DungeonRoomObject_Waypoint waypoint = null!;
    private SceneObject? blackSmoke, evilLight;
    private int kittenSpinnerIndex, finalSentenceIndex;
    /// <summary>
    /// doingMiniDelay marks the second half of a phase, after its line was read. The other two are
    /// jobs of SpinKittens, each waiting to be done once.
    /// </summary>
    private bool doingMiniDelay, cindervaleNeedsToFaceWest, needToMoveCameraDown;

    private CreatureBody Lady => cindervale.body!;

    /// <summary>
    /// Where spells leave: the socket in the picture of her weapon, divided by 100 and brought from
    /// the wand's space into the world. If she has no weapon part, or its picture no such socket,
    /// the projectile spawn point of her body serves.
    /// </summary>
    private Vector2 WandTip => Lady.puppet?[PuppetPart.Weapon] is { } wand && wand.Get<Sprite>()!.Picture!.Socket("at-glow-fire") is { } tip
        ? wand.ToWorld(tip / 100f)
        : Lady.projectileSpawnPoint.Position;

    /// <summary>
    /// Needs Lady Cindervale with a body and the waypoint of room 0, or it refuses. Kittens and
    /// chains may be missing: a shelf without a kitten gives no spinner, and the later phases cope
    /// with a shorter or empty list.
    /// </summary>
    protected override bool OnStart(BlessingID blessingID, PedestalStruct? pedestalStruct)
    {
        var run = game.currentGameStruct;
        run.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
        if (run.netIDDatabase.GetCreatureStruct(TagID.LadyCindervale)?.creature is not { body: not null } lady
            || run.netIDDatabase.GetWaypointStructForRoomNumber(0)?.roomObject is not DungeonRoomObject_Waypoint portal)
        {
            return false;
        }

        (cindervale, waypoint) = (lady, portal);
        (kittenSpinnerIndex, finalSentenceIndex, doingMiniDelay) = (0, 0, false);
        chains.Clear();
        cutsceneProjectiles.Clear(); // somebody may have left the run in the middle of it
        chains.AddRange(game.dungeonRoom.instantiatedDungeonRoomObjects.OfType<DungeonRoomObject_Chain>());
        kittenSpinners.Clear();
        for (int i = 0; i < GameStruct.TotalKittenShelves; i++)
        {
            // The spinner sits on the kitten's own body. The list keeps the order of the shelves,
            // which becomes the order of the spells and of leaving.
            if (run.GetKittenOfShelf(i)?.creature is { body: { } body })
                kittenSpinners.Add(body.Object.Add(new HomeRoomKittenSpinner { creatureBody = body }));
        }

        return true;
    }

    public override void Frame()
    {
        bool starts = step.ShouldStartNow;
        switch (step.phase)
        {
            case Phase_ZoomingIntoDoor:
                if (starts)
                    timer.SetNewDuration(1.35f);
                else if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_CindervaleSayingItBegins:
                if (starts)
                {
                    Cutscene.LerpCamera(Lady.centerPoint, 1.35f);
                    Say(cindervale, "Convo_HomeRoomIntro_A1");
                    MakePlayersLookAtX(Lady.CenterPointPosition.X);
                    if (PlayerBodies.FirstOrDefault() is { } hero)
                        Lady.FlipTowardsPositionX(hero.CenterPointPosition.X);
                }
                else if (LineIsDone)
                {
                    game.dialogueBox.FadeOutDialogueBox();
                    step.Finish();
                }

                break;

            case Phase_BeginShaking:
                if (starts)
                    BeginShaking();
                else if (timer.IsDone)
                    step.Finish();
                break;

            // Three steps share this phase: the line, a camera move of 1 s, and the way on.
            // Without the flag, TurnToWaypoint could be called again while the line still counts
            // as done, and would set its timer anew each time.
            case Phase_CindervaleSayingLetRitualCommence:
                if (starts)
                {
                    Lady.FlipTowardsPositionX(waypoint.Object.Position.X);
                    Say(cindervale, "Convo_HomeRoomIntro_B1");
                }
                else if (!doingMiniDelay && LineIsDone)
                {
                    TurnToWaypoint();
                }
                else if (doingMiniDelay && timer.IsDone)
                {
                    step.Finish();
                }

                break;

            case Phase_EmittingPurpleSparks:
                EmitPurpleSparks(starts);
                break;

            case Phase_WaypointFlamesChange:
                if (starts)
                {
                    ChangeWaypointFlames();
                }
                else if (timer.IsDone)
                {
                    Cutscene.LerpCamera(waypoint.Object.Position.PlusY(1.5f), 3f);
                    step.Finish();
                }

                break;

            case Phase_CindervaleCastingSpells:
                CastSpells(starts);
                break;

            case Phase_SpinKittensToWaypoint:
                SpinKittens(starts);
                break;

            case Phase_PauseAfterKittensAreGone:
                if (starts)
                    timer.SetNewDuration(1.55f);
                else if (timer.IsDone)
                    step.Finish();
                break;

            case Phase_CameraMovesBackToCindervale:
                SayFinalSentences(starts);
                break;
        }
    }

    #region Phases

    /// <summary>
    /// What starts here goes on through several phases. SpinKittens ends the shaking and the
    /// dimming; the smoke and the spell loop last until the scene is over.
    /// </summary>
    private void BeginShaking()
    {
        game.gameCamera.StartShakingConstantly();
        foreach (var chain in chains)
            chain.StartShaking();
        blackSmoke = new SceneObject("Black smoke", waypoint.Object) { LocalPosition = new Vector2(0f, -0.5f) }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get("waypointBlackSmokeParticles"), SortingLayer = SortingLayers.RoomFront }).Object;
        game.roomDimmer.Show(waypoint.Object, Night);
        PlayLasting(sound_06_ladyCCastingSpells_background);
        soundInstance_roomShaking = PlayLasting(sound_02_roomShaking);
        sound_01_blackSmokeAppearing_moan.PlaySoundEffect();
        timer.SetNewDuration(0.8f);
    }

    private void TurnToWaypoint()
    {
        game.dialogueBox.FadeOutDialogueBox();
        Cutscene.LerpCamera(waypoint.Object, 1f);
        timer.SetNewDuration(1f);
        doingMiniDelay = true;
    }

    /// <summary>Slowly at first, then faster and faster.</summary>
    private void EmitPurpleSparks(bool starts)
    {
        if (starts)
        {
            sound_03_sparksStartingBuildup.PlaySoundEffect();
            timer.SetNewDuration(3f);
            timer2.SetNewDuration(0.01f);
            Lady.motion.Play("gathers");
            game.gameCamera.ZoomInCameraForCutscene_Closer(2.35f);
        }

        if (timer2.IsDone)
        {
            var chance = game.seedFactory_generic;
            EmitEvilParticles(waypoint.Object.Position + new Vector2(chance.GetRandomFloat(-1f, 1f), chance.GetRandomFloat(-1f, 1f)));
            // The gap between sparks shrinks from 0.3 s to 0.01 s. After 1 of the 3 s it is 0.3 -
            // 0.29 * 0.5 = 0.155 s. From 2 s on Min holds it at 0.01 s; without Min it would fall
            // below zero.
            timer2.SetNewDuration(0.3f - 0.29f * MathF.Min(1.5f * timer.PercentageDone, 1f));
        }

        if (timer.IsDone)
            step.Finish();
    }

    private void ChangeWaypointFlames()
    {
        waypoint.SetStyle(WaypointStyle.PurpleEvilTemp);
        foreach (var place in (ReadOnlySpan<Vector2>)[waypoint.Object.Position, waypoint.LeftFlamePoint, waypoint.RightFlamePoint])
            game.EmitHomeRoomMysteryParticlesOneOff(place);
        evilLight = Lights.AddGlow(waypoint.Object, Vector2.Zero, 5f, spellColor.WithAlpha(0.32f), SortingLayers.ShieldLowered, -99).Object;
        CreatePurpleWaypointFlare();
        timer.SetNewDuration(1.5f);
    }

    /// <summary>
    /// Casts one spell every 0.575 s, after a first wait of 0.15 s. After the last one the phase
    /// waits until each spell has landed or is gone. Without kittens TrueForAll is true for the
    /// empty list, and the phase ends after 0.15 s.
    /// </summary>
    private void CastSpells(bool starts)
    {
        if (starts)
        {
            kittenSpinnerIndex = 0;
            timer2.SetNewDuration(0.15f);
        }

        if (!timer2.IsDone)
            return;
        if (kittenSpinnerIndex < kittenSpinners.Count)
        {
            // Runs from 0 for the first to 1 for the last: of nine kittens the fifth gets 4 / 8 =
            // 0.5. Max keeps a lone kitten from dividing 0 by 0.
            CastSpellAt(kittenSpinners[kittenSpinnerIndex], kittenSpinnerIndex / MathF.Max(kittenSpinners.Count - 1f, 1f));
            kittenSpinnerIndex++;
            timer2.SetNewDuration(DelayBetweenSpells);
        }
        else if (cutsceneProjectiles.TrueForAll(static spell => !spell.Exists() || spell.HasFinishedLerping))
        {
            step.Finish();
        }
    }

    /// <param name="progress">The pitch rises from the first to the last.</param>
    private void CastSpellAt(HomeRoomKittenSpinner kitten, float progress)
    {
        var target = kitten.creatureBody;
        Lady.FlipTowardsPositionX(target.CenterPointPosition.X);
        Lady.motion.Play("casts");
        sound_05_wandCast.PlaySoundEffect(0.8f + 0.5f * progress);
        var spell = CutsceneProjectile.Make(WandTip, spellColor, size: 1.3f);
        cutsceneProjectiles.Add(spell);
        // Sparks, sound and the change in the kitten belong to the arrival, so they are handed to
        // the spell instead of being run here.
        spell.BeginMoving(target.centerPoint, SpellSpeed, () =>
        {
            kitten.OnReceivedCurse();
            EmitEvilParticles(target.eyePoint.Position);
            sound_07_kittenReceivedCurse.PlaySoundEffect();
        });
    }

    /// <summary>
    /// Several clocks run side by side. timer releases a kitten every 0.2 s, so nine are off after
    /// about 1.8 s; timer2 brings the loop at 1.4 s and turns the lady at 2 s. The phase ends when
    /// each spinner is done, which is at once for an empty list.
    /// </summary>
    private void SpinKittens(bool starts)
    {
        if (starts)
        {
            kittenSpinnerIndex = 0;
            timer.SetNewDuration(DelayBetweenKittenSpins);
            timer2.SetNewDuration(2f);
            cindervaleNeedsToFaceWest = needToMoveCameraDown = true;
            // The scene may be a reused copy, and an old sound left here would keep ??= from
            // starting the new one.
            soundInstance_kittensSpiralling = null;
        }

        if (cindervaleNeedsToFaceWest)
        {
            if (timer2.PercentageDone >= 0.7f)
                soundInstance_kittensSpiralling ??= PlayLasting(sound_08_kittensSpiralling_background);
            if (timer2.IsDone)
            {
                cindervaleNeedsToFaceWest = false;
                Lady.FlipTowardsPositionX(waypoint.Object.Position.X);
            }
        }

        if (timer.IsDone && kittenSpinnerIndex < kittenSpinners.Count)
        {
            // Hands over the scene itself, through which a spinner can reach
            // CreatePurpleWaypointFlare and OnKittenLaunched.
            kittenSpinners[kittenSpinnerIndex++].BeginSpinning(this, waypoint.Object.Position);
            timer.SetNewDuration(DelayBetweenKittenSpins);
        }

        // Waits for the second kitten to be done. With fewer than two there is none to ask, so the
        // camera moves in the first frame.
        if (needToMoveCameraDown && (kittenSpinners.Count < 2 || kittenSpinners[1].IsDone))
        {
            needToMoveCameraDown = false;
            Cutscene.LerpCamera(waypoint.Object, 2.5f);
        }

        if (!kittenSpinners.TrueForAll(static kitten => kitten.IsDone))
            return;
        StopShakingThings();
        Stop(soundInstance_kittensSpiralling);
        evilLight?.Destroy();
        game.roomDimmer.Hide(hideImmediately: false);
        step.Finish();
    }

    /// <summary>
    /// The first sentence comes in the starting frame. Each later one needs the timer to be done
    /// and the line to be read; the timer is not set again, so it can only hold back the second.
    /// Once the third is read the index equals the length, and the last sound and End follow.
    /// </summary>
    private void SayFinalSentences(bool starts)
    {
        if (starts)
        {
            Cutscene.LerpCamera(Lady.centerPoint, 1.35f);
            Lady.FlipTowardsPositionX(EastOfEverything);
            timer.SetNewDuration(1.35f);
        }
        else if (!timer.IsDone || !LineIsDone)
        {
            return;
        }

        if (finalSentenceIndex < finalSentences.Length)
        {
            Say(cindervale, finalSentences[finalSentenceIndex++]);
            return;
        }

        sound_11_cutsceneFinish.PlaySoundEffect();
        End();
    }

    #endregion

    #region What others see and hear of it

    private static void EmitEvilParticles(Vector2 position) => game.particles.Play("evil", position);

    public void CreatePurpleWaypointFlare()
    {
        game.particles.Play("waypointEvil", waypoint.Object.Position.PlusY(-0.25f));
        db.waypointBlipSoundProfile.PlaySoundEffect();
    }

    public void OnKittenLaunched()
    {
        sound_09_singleKittenSpirallingStart.PlaySoundEffect();
        sound_10_kittenLaunchWhoosh.PlaySoundEffect();
    }

    #endregion

    /// <summary>
    /// Leaves the same room behind from any phase: default waypoint, lady facing east, no kittens
    /// on the shelves, door up. Exists is asked because those who acted may be gone by the time the
    /// screen is black.
    /// </summary>
    protected override void _OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType)
    {
        StopShakingThings();
        if (waypoint.Exists())
            waypoint.SetStyle(WaypointStyle.Default);
        if (cindervale.Exists())
            Lady.FacePositionXImmediately(EastOfEverything);
        // Spells go before the kittens: one still in flight aims at a kitten and carries a
        // callback that touches it.
        foreach (var spell in cutsceneProjectiles)
        {
            if (spell.Exists())
                spell.Object.Destroy();
        }

        cutsceneProjectiles.Clear();
        foreach (var kitten in kittenSpinners)
        {
            if (kitten.creatureBody.Exists())
                kitten.creatureBody.creature.ReturnCreatureToPool(reloadingScene: false);
        }

        kittenSpinners.Clear();
        blackSmoke?.Destroy();
        evilLight?.Destroy();
        game.roomDimmer.Hide(hideImmediately: true);
        game.currentGameStruct.EnsureHomeRoomDoorIsUp();
    }

    /// <summary>
    /// Called twice when the scene is seen to its end, by SpinKittens and at the black screen. Stop
    /// ignores an instance that is null or no longer listed, so the second call finds no sound to
    /// end.
    /// </summary>
    private void StopShakingThings()
    {
        Stop(soundInstance_roomShaking);
        game.gameCamera.StopShakingConstantly();
        foreach (var chain in chains)
        {
            if (chain.Exists())
                chain.StopShaking();
        }
    }
}
