/*
 * Plays a raid on the room as a chain of phases. OnStart finds the door and the living kittens,
 * makes Rozeradu and the raiders, and gives up if there is nothing to raid. Frame runs the current
 * phase, which gives its orders when it starts and finishes the step once a timer, a walk or a
 * button press allows it; Late then moves the carried kittens. _OnCutsceneFinishedFadingToBlack
 * brings the room to the same end however far the phases came: door broken, kittens and raiders
 * gone, world event set.
 */
namespace Cindervale;

/// <summary>
/// Another way for a run to begin: the Collector breaks the door in, has a word, and his people carry the kittens off. No door leads to it; whoever makes the
/// game can have it played. It shows no black bars, and he speaks as everybody does. Online, each machine has raiders of its own, which nobody else knows.
/// </summary>
public sealed class ScriptedSequence_HomeRoomKittenSnatching : ScriptedSequence
{
    private const ushort Phase_RozeraduWalkingToDoor = 0;
    private const ushort Phase_RozeraduRustlingDoor = 1;
    private const ushort Phase_RozeraduBreakingDoor = 2;
    private const ushort Phase_RozeraduWalkingIn = 3;
    private const ushort Phase_RozeraduTalking01 = 4;
    private const ushort Phase_MinionsEntering = 5;
    private const ushort Phase_MinionsFetchingKittens = 6;
    private const ushort Phase_RozeraduExiting = 7;

    // Seconds.
    private const float RustlingDuration = 0.5f;
    private const float BreakingDuration = 1f;
    private const float FirstMinionPause = 0.1f;
    /// <summary>
    /// Runs after the last raider too. With seven of them they set out at about 0.1, 0.65, 1.2 and
    /// so on up to 3.4 seconds, and the phase ends at about 3.95.
    /// </summary>
    private const float MinionPause = 0.55f;
    private const float CameraDuration = 1.35f;

    // Units.
    private const float FromDoor = 6f;
    private const float HeadRoom = 1.9f; // in a corridor

    private const float MovementSpeedOfMinions = 5f; // units a second
    private const float CallSpeed = 7f;
    private const int DoorPieces = 12;

    private static readonly Color callColor = Color.Hex("#e14bff");
    private static readonly Vector2 extraDoorVelocity = new(-4f, 3f);

    /// <summary>
    /// The rows are in the order in which the raiders set out. A row whose kitten has no body is
    /// passed over in OnStart, and a kitten without a row is left for Exit to call.
    /// </summary>
    private static readonly (CreatureTemplateID TemplateID, TagID KittenTag)[] raiders =
    [
        (CreatureTemplateID.Enemy_Bandit, TagID.Kitten09), (CreatureTemplateID.Enemy_CrescentWarrior, TagID.Kitten04),
        (CreatureTemplateID.Enemy_Conductor, TagID.Kitten08), (CreatureTemplateID.Enemy_Archer, TagID.Kitten03),
        (CreatureTemplateID.Enemy_FireSpitter, TagID.Kitten07), (CreatureTemplateID.Enemy_Leaper, TagID.Kitten02),
        (CreatureTemplateID.Enemy_Bushido, TagID.Kitten06),
    ];

    private readonly SoundEffectProfile sound_doorBreaks = new("stone_break");
    private readonly SoundEffectProfile sound_kittenCalled = new("kitten_curse");

    private readonly Timer timer = new();
    private readonly List<Minion> minions = [];
    private readonly List<CutsceneProjectile> calledKittens = [];
    private Creature rozeradu = null!;
    private DungeonRoomObject_Door door = null!;
    private SceneObject? guard;
    private Vector2 spawnPosition;
    private int minionIndex;
    /// <summary>
    /// The first tells the ending whether it still has to break the door. The second keeps Exit
    /// from giving the order to leave again in each frame.
    /// </summary>
    private bool doorIsBroken, isLeaving;

    protected override bool HasBlackBars => false;

    private static GameStruct Run => game.currentGameStruct;

    public override void OnTemplateReceivedMessageToStart(NetID netID) => StartScriptedSequence(id);

    /// <summary>
    /// False is returned before a field is set or a creature made, so a refused start leaves
    /// nothing to tidy up. Neither parameter is used.
    /// </summary>
    protected override bool OnStart(BlessingID blessingID, PedestalStruct? pedestalStruct)
    {
        var records = Run.netIDDatabase;
        var doorRecord = records.GetDungeonRoomObjectStructsForRoom(Run.currentDungeonRoomNetID)
            .FirstOrDefault(static thing => thing.tagID == TagID.Door_East_2);
        if (!Kittens.Any() || doorRecord?.roomObject is not DungeonRoomObject_Door way)
            return false;
        door = way;
        (doorIsBroken, isLeaving) = (false, false);
        minions.Clear(); // somebody may have left the run in the middle of it
        calledKittens.Clear();
        // Outside, six units east of the door. The later places are counted from here: minus 4 is
        // two units before the door, minus 8 two units inside the room, minus 12 six units inside.
        spawnPosition = door.Object.Position.PlusX(FromDoor);
        foreach (var (templateID, kittenTag) in raiders)
        {
            if (records.GetCreatureStruct(kittenTag)?.creature is { body: { } kitten })
                minions.Add(new Minion(CreateMinion(templateID, MovementSpeedOfMinions), kitten));
        }

        rozeradu = CreateMinion(CreatureTemplateID.Boss_Rozeradu, speed: 0f);
        rozeradu.ai.Enabled = false; // until he is sent somewhere
        MakeFitIntoCorridor(rozeradu.body!);
        rozeradu.Object.Active = true;

        // He guards the door, and is never there when somebody breaks it.
        guard = records.GetCreatureStruct(Run.currentDungeonRoomNetID, CreatureTemplateID.NPC_Guard)?.creature?.Object;
        guard?.Active = false;
        return true;
    }

    /// <summary>Behind the door. It sleeps until it is its turn.</summary>
    private Creature CreateMinion(CreatureTemplateID templateID, float speed)
    {
        // The faction, the speed and the room are written to the record before it goes into the
        // database and the creature is made from it. Remove has to take out again what is inserted
        // here.
        var record = CreatureTemplate.Get(templateID)!.CreateNpcCreatureStruct(spawnPosition / DungeonRoom.Scale, faceWest: true);
        (record.factionID, record.movementSpeedOverride, record.parentDungeonRoomNetID) = (FactionID.Dark, speed, Run.currentDungeonRoomNetID);
        Run.netIDDatabase.InsertNewStruct(record, NetIDType.Temp);
        var creature = Creature.InstantiateCreature(record, allowAI: true)!;
        creature.body!.Object.Layer = Layer.Gib_BodyPartOrDebris; // they run through each other, and through everybody
        creature.Object.Active = false;
        return creature;
    }

    /// <summary>He is taller than the way in, and has to duck.</summary>
    private static void MakeFitIntoCorridor(CreatureBody body)
    {
        var shape = (PolygonCollider)body.MainCreatureCollider.thisCollider;
        // Only the heights of the collider change; its widths and the figure stay as they are. A
        // body 3.8 units tall gives 1.9 / 3.8 = 0.5, so a corner at 3 comes down to 1.5.
        float scale = HeadRoom / body.profile.size.Y;
        shape.Corners = Array.ConvertAll(shape.Corners.ToArray(), corner => corner with { Y = corner.Y * scale });
    }

    public override void Frame()
    {
        // Read once and handed to the helpers, so that a phase sees one answer throughout the
        // frame: true means give the orders, false means look whether they are carried out.
        bool starts = step.ShouldStartNow;
        switch (step.phase)
        {
            case Phase_RozeraduWalkingToDoor:
                if (starts)
                {
                    Cutscene.LerpCamera(door.Object, CameraDuration);
                    game.gameCamera.ZoomInCameraForCutscene_Closer(CameraDuration);
                    SilenceMusic();
                }

                WalkTo(spawnPosition.PlusX(-4f), starts);
                break;

            case Phase_RozeraduRustlingDoor:
                if (starts)
                {
                    door.OnStruck();
                    MakePlayersLookAtX(door.Object.Position.X);
                }

                Wait(RustlingDuration, starts);
                break;

            case Phase_RozeraduBreakingDoor:
                if (starts)
                    BreakDoor();
                Wait(BreakingDuration, starts);
                break;

            case Phase_RozeraduWalkingIn:
                if (starts)
                    Cutscene.LerpCamera(spawnPosition + new Vector2(-8f, 1f), CameraDuration);
                WalkTo(spawnPosition.PlusX(-8f), starts);
                break;

            case Phase_RozeraduTalking01:
                // The bubble is not asked for a press in the frame that makes it, and later only
                // while it is Idle. A press by any human player will do.
                if (starts)
                {
                    rozeradu.VoiceBox!.CreateSpeechBubble(Conversation.Of("Convo_Rozeradu_A"));
                }
                else if (rozeradu.VoiceBox!.speechBubble is { state: SpeechBubbleState.Idle } bubble
                    && game.activeHumanPlayers.Exists(static player => player.AnyMainButtonIsDown))
                {
                    bubble.FadeOut();
                    step.Finish();
                }

                break;

            case Phase_MinionsEntering:
                // Both run together because the first raiders can reach their kittens while others
                // still wait for their turn. Without the second call they would stand there until
                // the last had left.
                SendMinions(starts);
                FetchKittens();
                break;

            case Phase_MinionsFetchingKittens:
                if (FetchKittens())
                    step.Finish();
                break;

            case Phase_RozeraduExiting:
                Exit(starts);
                break;
        }
    }

    // The kittens are carried: they follow after everybody has moved.
    public override void Late()
    {
        foreach (var minion in minions)
            minion.CarryKitten();
    }

    #region Phases

    /// <summary>
    /// The timer is set in the first frame and asked only from the next one on, so an earlier wait
    /// that has run out cannot end this one.
    /// </summary>
    private void Wait(float duration, bool starts)
    {
        if (starts)
            timer.SetNewDuration(duration);
        else if (timer.IsDone)
            step.Finish();
    }

    private void WalkTo(Vector2 place, bool starts)
    {
        if (starts)
            rozeradu.ai.AStar_BeginNavigatingToSpecificWorldPoint(place);
        else if (rozeradu.ai.HasReachedDestination)
            step.Finish();
    }

    private void BreakDoor()
    {
        doorIsBroken = true;
        var (middle, chance) = (door.Object.Position, game.seedFactory_generic);
        var blob = new NetworkedRoomStructBlob(Run.CurrentDungeonRoomStruct!);
        for (int i = 0; i < DoorPieces; i++)
        {
            var place = middle + new Vector2(chance.GetRandomFloat(-0.4f, 0.4f), chance.GetRandomFloat(-0.9f, 0.9f));
            GibFactory.CreateDebris(GibID.DoorGib01, place, chance.GetRandomFloat(0f, 360f), middle.PlusX(2f), extraDoorVelocity, spin: 0f, blob);
        }

        Run.netIDDatabase.ImportRoomBlob(blob, out _);
        door.SetDoorState(DoorState.Open, newTimerData: null);
        // Hides the frame as well, which is why the ending has to switch the object on after any
        // call to this method.
        door.Object.Active = false;
        db.doorReceiveDamageSoundProfile.PlaySoundEffect();
        sound_doorBreaks.PlaySoundEffect();
        game.EmitDustClouds(middle.PlusY(-1f), body: null);
        game.ShakeCamera();
    }

    private void SendMinions(bool starts)
    {
        if (starts)
        {
            minionIndex = 0;
            timer.SetNewDuration(FirstMinionPause);
            Cutscene.LerpCamera(spawnPosition + new Vector2(-12f, 3f), 2f * CameraDuration);
            game.gameCamera.ZoomInCameraForCutscene(2f * CameraDuration);
        }

        if (!timer.IsDone)
            return;
        // Asked after the timer and before the list is read: the last raider gets his pause too,
        // and an empty list ends the phase without an index out of range.
        if (minionIndex == minions.Count)
        {
            step.Finish();
            return;
        }

        minions[minionIndex++].GoToKitten();
        timer.SetNewDuration(MinionPause);
    }

    /// <returns>Everybody is back, with his kitten.</returns>
    private bool FetchKittens()
    {
        bool allAreBack = true;
        foreach (var minion in minions)
        {
            // A raider arrives twice, first at his kitten and then back outside. holdsKitten tells
            // the two apart, so he is sent back only once.
            if (minion.HasArrived && !minion.holdsKitten)
                minion.TakeKittenTo(spawnPosition);
            // Relies on HasArrived being false again right after TakeKittenTo; otherwise picking
            // up the last kitten would already count as being back.
            allAreBack &= minion.HasArrived;
        }

        return allAreBack;
    }

    /// <summary>Nobody had a hand left for the last two. They come when he calls.</summary>
    private void Exit(bool starts)
    {
        if (starts)
        {
            foreach (var kitten in Kittens)
            {
                if (kitten.Object.ActiveInTree && !minions.Exists(minion => minion.kitten == kitten))
                    Call(kitten);
            }
        }

        // An empty list passes, so without called kittens he leaves in the first frame of the
        // phase. A light that no longer exists counts as arrived, or he would wait for ever.
        if (!calledKittens.TrueForAll(static kitten => !kitten.Exists() || kitten.HasFinishedLerping))
            return;
        if (!isLeaving)
        {
            isLeaving = true;
            rozeradu.ai.AStar_BeginNavigatingToSpecificWorldPoint(spawnPosition);
            Cutscene.LerpCamera(door.Object, 2f * CameraDuration);
        }
        else if (rozeradu.ai.HasReachedDestination)
        {
            End();
        }
    }

    private void Call(CreatureBody kitten)
    {
        game.particles.Play("evil", kitten.CenterPointPosition);
        sound_kittenCalled.PlaySoundEffect();
        var light = CutsceneProjectile.Make(kitten.CenterPointPosition, callColor, size: 1.3f);
        calledKittens.Add(light);
        light.BeginMoving(rozeradu.body!.centerPoint, CallSpeed, static () => db.waypointBlipSoundProfile.PlaySoundEffect());
        // Only hidden. Its body still belongs to its shelf, and the ending returns it to the pool
        // with the others.
        kitten.Object.Active = false;
    }

    #endregion

    private static IEnumerable<CreatureBody> Kittens
    {
        get
        {
            for (int i = 0; i < GameStruct.TotalKittenShelves; i++)
            {
                if (Run.GetKittenOfShelf(i)?.creature is { body: { } body } && body.Exists())
                    yield return body;
            }
        }
    }

    /// <summary>The raiders are gone, the kittens with them, and the story has begun as it always does.</summary>
    protected override void _OnCutsceneFinishedFadingToBlack(CutsceneFinishType finishType)
    {
        BringMusicBack();
        // The scene can end before its third phase; the door must be open all the same.
        if (!doorIsBroken)
            BreakDoor();
        door.Object.Active = true; // its frame; the record says that it is open
        guard?.Active = true;
        foreach (var light in calledKittens)
        {
            if (light.Exists())
                light.Object.Destroy();
        }

        calledKittens.Clear();
        // Copied first, because returning a creature to the pool could change what Kittens finds
        // while it is still being walked. Their records stay, unlike those of the raiders.
        foreach (var kitten in Kittens.ToArray())
            kitten.creature.ReturnCreatureToPool(reloadingScene: false);
        foreach (var minion in minions)
            Remove(minion.creature);
        minions.Clear();
        Remove(rozeradu);
        Run.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
        Run.EnsureHomeRoomDoorIsUp();
    }

    private static void Remove(Creature raider)
    {
        // Read before the creature goes back to the pool, since it may not keep its NetID there.
        var netID = raider.NetID;
        raider.ReturnCreatureToPool(reloadingScene: false);
        Run.netIDDatabase.RemoveCreatureStruct(netID, removeInventoryItemStructsToo: true, out _);
    }

    /// <summary>One of his people, and the kitten he has come for.</summary>
    private sealed class Minion(Creature creature, CreatureBody kitten)
    {
        public readonly Creature creature = creature;
        public readonly CreatureBody kitten = kitten;
        public bool holdsKitten;

        public bool HasArrived => creature.ai.HasReachedDestination;

        public void GoToKitten()
        {
            creature.Object.Active = true;
            creature.ai.AStar_BeginNavigatingToSpecificTransform(kitten.centerPoint);
        }

        public void TakeKittenTo(Vector2 place)
        {
            holdsKitten = true;
            // Physics would otherwise pull at the kitten while CarryKitten sets its position in
            // each frame.
            kitten.thisRigidbody.Simulated = false;
            kitten.kitten?.SetFace("wide");
            kitten.throat?.ApplyMode(ThroatMode.KittenDistressedLocked);
            creature.ai.AStar_BeginNavigatingToSpecificWorldPoint(place);
        }

        public void CarryKitten()
        {
            if (holdsKitten)
                kitten.Object.Position = creature.body!.temporaryItemPoint.Position;
        }
    }
}
