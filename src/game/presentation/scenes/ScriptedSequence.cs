namespace Cindervale;

/// <summary>
/// A scene: a fixed list of numbered phases, one after the other, while <see cref="Cutscene"/> shows black bars, moves the camera and fades to black at the
/// end. Players may skip it at any moment, so what it changes for good belongs into <see cref="_OnCutsceneFinishedFadingToBlack"/>, which runs however it
/// ended. Each kind is a class and a row in <see cref="Database.GetScriptedSequence"/>; copies of that template play, and are kept.
/// </summary>
public abstract class ScriptedSequence : CinderBehaviour
{
    private const float MusicFade = 2f; // seconds

    public ScriptedSequenceID id;

    /// <summary>Online, only the captain may begin it.</summary>
    public bool mustBeActivatedByHost;

    /// <summary>Where it is. Each start makes a new one.</summary>
    [Own] protected ScriptedSequenceStep step = new();

    private bool isSeen;

    protected ScriptedSequence() => Enabled = false;

    public ushort Phase => step.phase;

    /// <summary>What players read who could begin it: "Rescue".</summary>
    public virtual string NameForInteractable => "";

    protected virtual bool HasBlackBars => true;

    protected static Cutscene Cutscene => game.cutscene;

    /// <summary>The line was read, and somebody wants to go on.</summary>
    protected static bool LineIsDone => game.dialogueBox.IsDoneAndUserWantsToProceed;

    #region Beginning and ending

    /// <summary>
    /// One at a time is seen. Two friends may begin one each at the same moment: what the second one brings comes with the end of the first, as if somebody had
    /// skipped it.
    /// </summary>
    /// <returns>False if it lacks something and did not begin.</returns>
    public static bool StartScriptedSequence(ScriptedSequenceID id, BlessingID blessingID = BlessingID.Null, PedestalStruct? pedestalStruct = null)
    {
        if (db.GetScriptedSequence(id) is not { } template || game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue)
            return false;
        bool isSeen = game.CurrentScriptedSequence == null;
        if (isSeen && device.isOnline)
            game.EndWhateverIsOpen(); // another player may have begun it while this one was busy
        var sequence = game.TakeScriptedSequence(template);
        (sequence.step, sequence.isSeen) = (new ScriptedSequenceStep(), isSeen);
        if (!sequence.OnStart(blessingID, pedestalStruct))
        {
            game.ReturnScriptedSequenceToPool(sequence);
            return false;
        }

        if (!isSeen)
            return true;
        db.gameState_showingCutscene.AddToStack();
        Cutscene.Begin(sequence.HasBlackBars);
        sequence.Enabled = true;
        return true;
    }

    /// <summary>The server says so. Runs on the template: whatever can begin it here is asked to.</summary>
    /// <param name="netID">Of the kitten or the pedestal.</param>
    public virtual void OnTemplateReceivedMessageToStart(NetID netID) { }

    /// <summary>Finds everybody who acts in it, and begins.</summary>
    /// <returns>False if somebody is missing; nothing has happened then.</returns>
    protected abstract bool OnStart(BlessingID blessingID, PedestalStruct? pedestalStruct);

    /// <summary>The screen is black: leave the same world behind, whether it was seen to its end or skipped in any phase.</summary>
    protected abstract void _OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType);

    public void OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType)
    {
        _OnCutsceneFinishedFadingToBlack(isSeen ? finishType : CutsceneFinishType.Skip);
        game.ReturnScriptedSequenceToPool(this);
    }

    /// <summary>After the last phase.</summary>
    protected void End()
    {
        game.dialogueBox.FadeOutDialogueBox();
        Cutscene.BeginFadingToBlack(CutsceneFinishType.Natural);
        Enabled = false;
    }

    #endregion

    #region What many scenes do

    private readonly List<(SoundEffectInstance Instance, SoundEffectProfile Sound)> lastingSounds = [];

    /// <summary>A sound without end, or a long one: it stops with the scene at the latest.</summary>
    protected SoundEffectInstance? PlayLasting(SoundEffectProfile sound)
    {
        if (sound.PlaySoundEffect() is not { } instance)
            return null;
        lastingSounds.Add((instance, sound));
        return instance;
    }

    protected void Stop(SoundEffectInstance? instance)
    {
        int i = lastingSounds.FindIndex(sound => sound.Instance == instance);
        if (i < 0)
            return;
        // Otherwise it has ended, and may play for somebody else.
        if (lastingSounds[i].Instance.profile == lastingSounds[i].Sound && lastingSounds[i].Instance.Object.Active)
            lastingSounds[i].Instance.ReturnToPool();
        lastingSounds.RemoveAt(i);
    }

    internal void StopSounds()
    {
        while (lastingSounds.Count > 0)
            Stop(lastingSounds[^1].Instance);
    }

    /// <summary>Until the scene is over.</summary>
    protected static void SilenceMusic() => MusicPlayer.FallSilent(MusicFade);

    protected static void BringMusicBack() => MusicPlayer.ComeBack(MusicFade);

    protected static void Say(Creature speaker, string stringID) => game.dialogueBox.ShowDialogue(speaker, GetString(stringID));

    protected static void MakePlayersLookAtX(float x)
    {
        foreach (var body in PlayerBodies)
            body.FlipTowardsPositionX(x);
    }

    /// <summary>Of everybody who plays, here or on other machines, and stands in the room.</summary>
    protected static IEnumerable<CreatureBody> PlayerBodies
    {
        get
        {
            foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
            {
                if (player.CreatureStruct?.creature is { } creature && creature.Exists() && creature.body.Exists())
                    yield return creature.body;
            }
        }
    }

    #endregion
}

/// <summary>In which phase a scene is, and whether that has begun.</summary>
public sealed class ScriptedSequenceStep
{
    private bool hasStarted;

    public ushort phase { get; private set; }

    /// <summary>True once in each phase, for whoever asks first.</summary>
    public bool ShouldStartNow => !hasStarted && (hasStarted = true);

    public void Finish() => SkipToPhase((ushort)(phase + 1));

    public void SkipToPhase(ushort newPhase) => (phase, hasStarted) = (newPhase, false);
}

public partial class Database
{
    private readonly OrderedMap<ScriptedSequenceID, ScriptedSequence> dict_scriptedSequences = new();

    /// <summary>The template, which never plays itself. Null for unknown IDs.</summary>
    public ScriptedSequence? GetScriptedSequence(ScriptedSequenceID id)
    {
        if (dict_scriptedSequences.TryGetValue(id, out var template) && template.Exists())
            return template;
        template = id switch
        {
            ScriptedSequenceID.HomeRoomKittenSnatching => new ScriptedSequence_HomeRoomKittenSnatching(),
            ScriptedSequenceID.HomeRoomIntro_v2 => new ScriptedSequence_HomeRoomIntro_v2(),
            ScriptedSequenceID.RescueKittenAndReceiveBlessing => new ScriptedSequence_RescueKittenAndReceiveBlessing(),
            ScriptedSequenceID.ActivatePedestalOffering => new ScriptedSequence_ActivatePedestalOffering(),
            _ => null,
        };
        if (template == null)
            return null;
        template.id = id;
        new SceneObject(id.ToString(), Object, active: false).Add(template);
        dict_scriptedSequences[id] = template;
        return template;
    }
}

public sealed partial class Game
{
    private readonly FreeList<ScriptedSequence> idleScriptedSequences = new();

    /// <summary>Those that play, the newest last.</summary>
    private readonly List<ScriptedSequence> currentScriptedSequences = [];

    public ScriptedSequence? CurrentScriptedSequence => currentScriptedSequences.Count > 0 ? currentScriptedSequences[^1] : null;

    internal ScriptedSequence TakeScriptedSequence(ScriptedSequence template)
    {
        var sequence = idleScriptedSequences.Waiting.FirstOrDefault(idle => idle.id == template.id);
        if (sequence == null || !idleScriptedSequences.Remove(sequence))
        {
            sequence = template.Copy(cutscene.Object);
            sequence.Object.Active = true;
        }

        currentScriptedSequences.Add(sequence);
        return sequence;
    }

    internal void ReturnScriptedSequenceToPool(ScriptedSequence sequence)
    {
        sequence.Enabled = false;
        sequence.StopSounds();
        currentScriptedSequences.Remove(sequence);
        idleScriptedSequences.Return(sequence);
    }

    /// <summary>The room is gone, and with it everybody who acted.</summary>
    public void ReturnScriptedSequencesToPool()
    {
        while (CurrentScriptedSequence is { } sequence)
            ReturnScriptedSequenceToPool(sequence);
    }
}
