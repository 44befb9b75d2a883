/*
 * Runs a locked door in a room: who may open it, how it refuses, and how its slab rises. Build
 * puts the objects together; OnInstantiatedAfterReceivingStructValues then ties them to
 * doorStruct, which holds the state and the timer. A press on a closed door ends in Refuse, in a
 * warning, or with the struct, and BeginUnlocking starts the movement. From there SetDoorState and
 * Frame call each other through Unlocking and Opening to Open. Frame is enabled only during those
 * two moving states.
 */
namespace Cindervale;

/// <summary>A slab of stone in the way out. It rises for whoever brings its key, and stays up.</summary>
public sealed class DungeonRoomObject_Door : DungeonRoomObject, IStrikable
{
    private const float RiseHeight = 2f; // units: wholly behind the rock above, for in leaning rooms there is hardly room enough as it is
    private const float Width = 1.3f;
    private const float Reach = 0.8f;
    private const float GrindRate = 100f; // pieces a second at most
    private const int UnlockSparks = 14;

    private static readonly Vector2 Floor = new(0f, -1f); // of the cell
    private static readonly Curve grindCurve = new(new CurveKey(0f, 1f), new CurveKey(0.7f, 0.8f), new CurveKey(1f, 0f));
    private static readonly SoundEffectProfile doorUnlock = new("door_unlock");
    private static readonly SoundEffectProfile doorOpening = new("door_open");
    private static readonly SoundEffectProfile error = new("door_refused");

    public float unlockingDuration = 0.45f; // seconds
    public float openingDuration = 1.1f; // seconds

    public Interactable interactable = null!;

    /// <summary>What rises. It also carries the collider.</summary>
    public SceneObject topContainer = null!;
    public Sprite mainSpriteRenderer = null!;
    public Shaker rattleShaker = null!;
    public ParticleSystem grindParticles = null!;
    public ParticleSystem grindParticles_white = null!;

    public override SceneObject? ChildObject => topContainer;

    /// <summary>
    /// Null until OnInstantiatedAfterReceivingStructValues has run; IsClosed, GrindParticles and
    /// SetDoorState all read it and must wait for that.
    /// </summary>
    [Own] public DungeonRoomObjectStruct_Door doorStruct = null!;

    /// <summary>It closes off where one came from, to the west. Others close off what lies east of them.</summary>
    [Own] private bool leadsBack;

    /// <summary>
    /// Frame has nothing to do until SetDoorState finds the door moving and enables it.
    /// </summary>
    public DungeonRoomObject_Door() => Enabled = false;

    public static DungeonRoomObject_Door Build(SceneObject thing)
    {
        var door = new DungeonRoomObject_Door { addToFinalWallVectors = true };
        thing.AddPicture("prop/gate_frame", Floor, SortingLayers.Door, 1);
        var top = door.topContainer = new SceneObject("Top", thing) { LocalPosition = Floor };
        var slab = new SceneObject("Slab", top);
        // The shaker sits on the slab and not on Top, because ShowOpening sets the position of Top
        // anew in each frame of the rise.
        door.rattleShaker = slab.Add(new Shaker { maxAmount = 0.05f });
        door.mainSpriteRenderer = slab.AddPicture("prop/gate_slab", Vector2.Zero, SortingLayers.Door, -1);

        // A child of Top, so that the collider goes up with the slab and clears the way.
        var shape = new SceneObject("Shape", top) { Layer = Layer.Block };
        shape.Add(new BoxCollider { Size = new Vector2(Width, 2f), Offset = new Vector2(0f, 1f), Owner = door });

        // Both are made here, since Build does not yet know whether the door is special;
        // GrindParticles picks one later.
        door.grindParticles = Grinding(thing, "grindParticles");
        door.grindParticles_white = Grinding(thing, "grindParticles_white");

        // Hangs from the thing itself and on an object of its own, so it can be switched off alone
        // while the door stays in view.
        var reach = new SceneObject("Interactable", thing) { Layer = Layer.Interactable, LocalPosition = Floor + new Vector2(0f, Reach) };
        reach.Add(new BoxCollider { Size = new Vector2(4f, 1.9f), IsTrigger = true });
        door.interactable = reach.Add(new Interactable { interactableObject = door, tooltipHeight = 1.5f });
        return thing.Add(door);
    }

    private static ParticleSystem Grinding(SceneObject to, string recipe) =>
        new SceneObject(recipe, to) { LocalPosition = new Vector2(0f, 0.85f) }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), PlaysAtOnce = false, SortingLayer = SortingLayers.Door, SortingOrder = 2 });

    public override bool MustBeGrounded => true;
    public bool IsClosed => doorStruct.doorState == DoorState.Closed;

    private ParticleSystem GrindParticles => doorStruct.IsSpecialDoor ? grindParticles_white : grindParticles;
    /// <summary>
    /// The socket is divided by 100 to get units; a picture without one gives the origin of the
    /// slab.
    /// </summary>
    private Vector2 KeyHole => mainSpriteRenderer.Object.ToWorld((mainSpriteRenderer.Picture!.Socket("at-keyhole") ?? default) / 100f);

    /// <summary>
    /// Colours are named only in a kitten chamber. Elsewhere, or when the room has no struct and
    /// the first value is null, even a special door gets the general text.
    /// </summary>
    private string FindTheKey_StringID => (room.CurrentDungeonRoomStruct?.isKittenChamber, doorStruct.IsSpecialDoor) switch
    {
        (true, true) => "HUD_FindTheWhiteKey",
        (true, false) => "HUD_FindTheGoldenKey",
        _ => "HUD_FindTheKey",
    };

    #region Using it

    public override string GetName(NameScope scope) => GetString("Interactable_RustyDoor");

    public override string GetInteractableActionStringForCreature(Creature creature) =>
        GetString(Key.CanOpenDoor(creature, doorStruct) ? "COMMON_Open" : "DungeonRoomObject_KeyRequired");

    public override bool CanInteractWith(CreatureStruct creatureStruct) =>
        creatureStruct.creature.Exists() && creatureStruct.creature.body is { } body && body.IsFacingX(Object.Position.X);

    /// <summary>
    /// The order of the checks matters: the key comes first, so whoever lacks it is refused even
    /// when alone online, while a lone holder of the key is only told to wait. If the struct leaves
    /// the opening to the server, nothing more happens here.
    /// </summary>
    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // Once unlocking has begun, further presses must not start a second opening sequence.
        if (!IsClosed)
            return;
        creature.player?.AddVibration_GenericInteraction();
        if (!Key.CanOpenDoor(creature, doorStruct))
            Refuse(creature);
        else if (device.isOnline && game.currentGameStruct.netIDDatabase.playerStructs.Count == 1)
            game.ShowMiniWarning("HUD_PleaseWaitForAnotherPlayer");
        else if (!doorStruct.IsLeftToTheServer(creature))
            doorStruct.DoOpeningSequence(creature.creatureStruct, consumeTempItem: true);
    }

    /// <summary>
    /// Expects a creature with a body, as CanInteractWith demands. One without a player gets only
    /// the shaking; camera, panels, sound and text are for players.
    /// </summary>
    private void Refuse(Creature creature)
    {
        creature.body!.shaker.Shake(0.25f);
        ShakeDoor();
        if (!creature.player.Exists())
            return;
        if (!game.IsCouchCoop && app.options.shakeCameraOnHit.IsEnabled)
            game.ShakeCamera();
        if (app.options.shakeUIOnHit.IsEnabled)
            creature.HUD?.ShakeAllPanels();
        error.PlaySoundEffect();
        game.ShowMiniWarning(FindTheKey_StringID);
    }

    public void ShakeDoor() => rattleShaker.Shake(0.3f);

    /// <summary>
    /// A blow rattles and sounds but leaves the state alone.
    /// </summary>
    public void OnStruck()
    {
        ShakeDoor();
        db.doorReceiveDamageSoundProfile.PlaySoundEffect();
    }

    #endregion

    #region Opening

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        // Must come first, for all that follows reads doorStruct.
        doorStruct = (DungeonRoomObjectStruct_Door)objectStruct!;
        mainSpriteRenderer.Picture = Pictures.Get(doorStruct.IsSpecialDoor ? "prop/gate_slab_special" : "prop/gate_slab");
        // A door saved on its way hands over its timer data, so that it goes on from there; a
        // finished timer has nothing to hand over.
        SetDoorState(doorStruct.doorState, doorStruct.timer.IsDone ? null : doorStruct.timer.TimerData);
        if (doorStruct.IsSpecialDoor || room.CurrentDungeonRoomStruct is not { } here)
            return;
        var database = game.currentGameStruct.netIDDatabase;
        bool leadsOn = here.GetEasternDoorStruct(database) == doorStruct;
        // East wins if both lookups give this door. Special doors have returned before this and
        // leave leadsBack as it was.
        leadsBack = !leadsOn && here.GetWesternDoorStruct(database) == doorStruct;

        // Nobody goes back through the door by which he came, nor out of the home room again once the dungeon has begun.
        if (IsClosed && (here.IsHomeRoom ? leadsOn && game.currentGameStruct.DungeonHasBegun : leadsBack))
            interactable.Object.Active = false;
    }

    /// <summary>That place lies behind the closed door, seen from the room.</summary>
    public bool ShutsOff(Vector2 place)
    {
        const float Depth = 7f; // units: corridors and chambers go three cells further

        if (!IsClosed)
            return false;
        // Example: a place at local X -3 counts as 3 behind a door that leads back, and is shut
        // off if its Y is within half a cell. For any other door it stays -3, which is on the near
        // side.
        var from = Object.ToLocal(place);
        return (leadsBack ? -from.X : from.X) is > 0f and < Depth && MathF.Abs(from.Y) <= DungeonRoom.Scale * 0.5f;
    }

    /// <summary>
    /// The creature may be null; then the door opens all the same, and only the clearing of its
    /// interactable is skipped.
    /// </summary>
    internal void BeginUnlocking(Creature? creature)
    {
        SetDoorState(DoorState.Unlocking, null);
        doorUnlock.PlaySoundEffect();
        game.particles[doorStruct.IsSpecialDoor ? "keyDoorUnlockParticles_white" : "keyDoorUnlockParticles"].Emit(UnlockSparks, KeyHole);
        game.particles[doorStruct.IsSpecialDoor ? "circleParticleSystem_white" : "circleParticleSystem"].Emit(1, KeyHole);
        // SetDoorState has just switched the interactable off, so the body must not go on holding
        // it.
        if (creature.Exists() && creature.body is { } body)
            body.currentInteractable = null;
        // Starts with the unlocking, before the slab moves. A door restored from a save goes
        // straight to SetDoorState and does not start it again.
        ScriptedSequence.StartScriptedSequence(doorStruct.scriptedSequenceIDToExecuteOnOpen);
    }

    /// <param name="newDoorState">Null counts as closed.</param>
    /// <param name="newTimerData">How far it had come, for a door that was saved on its way.</param>
    public void SetDoorState(DoorState newDoorState, TimerData? newTimerData)
    {
        doorStruct.doorState = newDoorState == DoorState.Null ? DoorState.Closed : newDoorState;
        // Comes back on whenever the door is set to closed, so a caller that wants it off must
        // switch it off afterwards.
        interactable.Object.Active = IsClosed;
        bool isMoving = doorStruct.doorState is DoorState.Unlocking or DoorState.Opening;
        if (isMoving)
        {
            // The full duration goes in first, and the saved progress is then laid over it.
            doorStruct.timer.SetNewDuration(doorStruct.doorState == DoorState.Unlocking ? unlockingDuration : openingDuration);
            doorStruct.timer.ImportTimerData(newTimerData);
            if (doorStruct.doorState == DoorState.Opening)
            {
                foreach (var player in game.activeHumanPlayers)
                    player.AddVibration_DoorOpeningGradual(openingDuration);
            }
        }
        else
        {
            GrindParticles.Stop();
            ShowOpening(IsClosed ? 0f : 1f);
        }

        // Must be set before the call of Frame below: with a finished timer, Frame sets the next
        // state in this same call, and its choice has to be the last.
        Enabled = isMoving;
        // Places the slab at once, so a door saved half open does not show closed until the next
        // frame.
        if (isMoving)
            Frame();
    }

    /// <summary>
    /// May only run while unlocking or opening: the second branch takes every state but Opening for
    /// Unlocking, and would start an open door afresh.
    /// </summary>
    public override void Frame()
    {
        var timer = doorStruct.timer;
        if (doorStruct.doorState == DoorState.Opening)
        {
            ShowOpening(timer.PercentageDoneSmoothStep);
            // Follows the plain progress and not the smoothed one: 100 pieces a second at the
            // start, 80 at 0.7, none at the end.
            GrindParticles.Rate = grindCurve.At(timer.PercentageDone) * GrindRate;
            if (timer.IsDone)
                SetDoorState(DoorState.Open, null);
        }
        else if (timer.IsDone)
        {
            // Gives the same timer its opening duration, so the finished unlocking is not counted
            // twice.
            SetDoorState(DoorState.Opening, null);
            GrindParticles.Play();
            doorOpening.PlaySoundEffect();

            // Its teeth leave the ash, and it trembles on its way.
            game.EmitDustClouds(topContainer.Position - new Vector2(Width * 0.3f, 0f), body: null);
            game.EmitDustClouds(topContainer.Position + new Vector2(Width * 0.3f, 0f), body: null);
            rattleShaker.Shake(openingDuration);
        }
    }

    /// <summary>
    /// Part runs from 0, shut, to 1, open. At 0.5 Top stands at -1 + 2 * 0.5 = 0, one unit above
    /// the floor.
    /// </summary>
    private void ShowOpening(float part) => topContainer.LocalPosition = Floor + new Vector2(0f, RiseHeight * part);

    #endregion
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind door = new(
        DungeonRoomObjectID.Door, DungeonRoomObject_Door.Build, static (_, cell) => new DungeonRoomObjectStruct_Door(cell));
}
