/*
 * Watches from frame to frame whether the whole party stands in the corridor's trigger box, and
 * starts the move to the neighbouring room when it does. Frame asks EverybodyIsHere, which also
 * warns the local player about friends who wait. Offline it then calls MakePlayersEnterCorridor
 * itself; online it only tells the server. Build makes the objects, but corridorStruct is set
 * later, in OnInstantiatedAfterReceivingStructValues, and has to be there before Frame can send
 * anybody on. DungeonRoom answers whether a place lies in one of its corridors.
 */
namespace Cindervale;

// The party leaves a room when all of it stands in the corridor.
public sealed partial class DungeonRoomObject_Corridor
{
    private const float PusherMagnitude = 4f;
    private const float PusherMagnitude_Tilted = 12f;
    private const float PusherWidth = 7f;
    private const float PusherWidth_Tilted = 9f;
    private const float SecondsBetweenWarnings = 2.75f; // as long as one can be read

    /// <summary>Whoever is in here wants to leave.</summary>
    public BoxCollider triggerBox = null!;

    /// <summary>Keeps loot from coming to rest in the corridor.</summary>
    public AreaForce gibPusher = null!;

    [Own] public CorridorStruct corridorStruct = null!;

    /// <summary>A developer wants to leave whatever is going on.</summary>
    [Own] public bool doingSkipRoom;

    public static DungeonRoomObject_Corridor Build(SceneObject thing, bool isEast)
    {
        // The sign mirrors the layout: offsets along X are multiplied by it, so that the same
        // numbers serve both sides.
        float outwards = isEast ? 1f : -1f;
        thing.AddPicture("prop/corridor_mouth", new Vector2(0f, -1f), SortingLayers.Door).FlipX = !isEast;
        if (isEast)
        {
            // Gold leads on: the key, its lock, and this sign, which is found in any landscape.
            var sign = new Vector2(0f, 0.28f);
            Lights.AddGlow(thing, sign, 1.5f, Color.Hex("#ffb040").WithAlpha(0.5f), SortingLayers.Door, 1);
            thing.AddPicture("prop/way_on", sign, SortingLayers.Door, 2);
        }

        var corridor = new DungeonRoomObject_Corridor { addToFinalWallVectors = true };
        // Centred 5.1 units out and 7 wide, it reaches from 1.6 to 8.6 units beyond the corridor's
        // own position, so standing right at the mouth doesn't count as leaving.
        corridor.triggerBox = new SceneObject("Leaving", thing) { Layer = Layer.UI, LocalPosition = new Vector2(outwards * 5.1f, 0f) }
            .Add(new BoxCollider { Size = new Vector2(7f, 2.2f), IsTrigger = true }); // to the end, where the first ones wait
        thing.Add(new Threshold { corridor = corridor });
        corridor.gibPusher = new SceneObject("GibPusher", thing) { LocalPosition = new Vector2(outwards * 2.5f, 0f) }
            .Add(new AreaForce { Size = new Vector2(PusherWidth, 2f), Layers = Layer.Gibs });
        return thing.Add(corridor);
    }

    /// <summary>
    /// Only the width and the force depend on the tilt; the height stays as Build set it. The force
    /// runs against Direction, and in a leaning room it is three times as strong, 12 instead of 4.
    /// </summary>
    private void SizePusher(DungeonRoom dungeonRoom)
    {
        bool isTilted = dungeonRoom.CurrentDungeonRoomStruct is { TiltedAngle: not 0f };
        gibPusher.Size = new Vector2(isTilted ? PusherWidth_Tilted : PusherWidth, gibPusher.Size.Y);
        gibPusher.Force = new Vector2(-Direction * (isTilted ? PusherMagnitude_Tilted : PusherMagnitude), 0f);
    }

    /// <summary>
    /// The cast throws if the struct is of another kind, so a corridor must be given a
    /// CorridorStruct.
    /// </summary>
    public override void OnInstantiatedAfterReceivingStructValues() => corridorStruct = (CorridorStruct)objectStruct!;

    public override void Frame()
    {
        // While the transitioner is at work nothing more is asked, or a party still standing in
        // the box would set off the same move again.
        if (game.dungeonRoomTransitioner.Enabled || game.TotalHumanPlayers == 0 || !game.currentGameStruct.PartyIsAlive)
            return;
        // Skipping gets past the game state only; the checks above and EverybodyIsHere below still
        // apply.
        if (game.GameState != db.gameState_rompingThroughDungeon && !doingSkipRoom)
            return;
        // Cleared before the party is counted, so one request lasts for one try, even if somebody
        // is missing.
        doingSkipRoom = false;
        if (!EverybodyIsHere())
            return;
        if (device.isOnline)
        {
            // Nothing moves here yet. As long as the conditions hold, the next frame comes to this
            // call again.
            Network.message_dungeonRoomTransitionHelper.TellServerPartyShouldStartUsingCorridor(corridorStruct);
            return;
        }

        corridorStruct.MakePlayersEnterCorridor();
    }

    /// <summary>
    /// Doesn't stop at the first player who is missing, because those after him may be waiting and
    /// must still be announced. A dead player, or one without a creature struct, ends the count at
    /// once and keeps the party in the room; one who has lost connection is passed over.
    /// </summary>
    private bool EverybodyIsHere()
    {
        bool isEverybodyHere = true;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.HasLostConnection)
                continue;
            if (player.CreatureStruct is not { IsAlive: true })
                return false;
            if (!Holds(player))
                isEverybodyHere = false;
            else if (player.IsRemote && device.isOnline)
                TellThatHeWaits(player);
        }

        return isEverybodyHere;
    }

    /// <summary>
    /// It is the centre of the body that counts, not its edge. A player whose creature is absent or
    /// destroyed is not here.
    /// </summary>
    private bool Holds(PlayerStruct player) =>
        player.Creature is { body: { } body } creature && creature.Exists() && triggerBox.Bounds.Contains(body.CenterPointPosition);

    /// <summary>Whoever plays here learns that a friend has gone ahead.</summary>
    private void TellThatHeWaits(PlayerStruct friend)
    {
        // The timer belongs to the friend, so each one who waits is announced at his own interval.
        // No warning comes if the first local player has no creature or stands in the box himself.
        if (friend.timer_enteredCorridorTrigger.IsRunning || game.activeHumanPlayers[0].playerStruct is not { Creature: not null } own || Holds(own))
            return;
        friend.timer_enteredCorridorTrigger.SetNewDuration(SecondsBetweenWarnings);
        game.canvas_miniWarnings.ShowWarning(corridorStruct.HeadsEast ? MiniWarningType.PlayerWantsToAdvance : MiniWarningType.PlayerWantsToGoBack, friend);
    }
}

public sealed partial class DungeonRoom
{
    [Own] private readonly List<DungeonRoomObject_Corridor> corridors = [];

    /// <summary>Whoever stands there wants to leave.</summary>
    public bool LeadsOut(Vector2 place) => WayOutAt(place) != null;

    /// <inheritdoc cref="LeadsOut"/>
    public DungeonRoomObject_Corridor? WayOutAt(Vector2 place)
    {
        // A corridor in the list may have been destroyed, hence Exists before its box is touched.
        // The first one that holds the place wins.
        foreach (var corridor in corridors)
        {
            if (corridor.Exists() && corridor.triggerBox.Bounds.Contains(place))
                return corridor;
        }

        return null;
    }
}

public sealed partial class CorridorStruct
{
    /// <summary>The room on the other side.</summary>
    public ushort ConnectedRoomNumber => (ushort)Math.Max(0, (ParentDungeonRoomStruct?.roomNumber ?? 0) + (HeadsEast ? 1 : -1));

    /// <summary>Everybody walks on into the dark while the next room is made.</summary>
    public void MakePlayersEnterCorridor()
    {
        var transitioner = game.dungeonRoomTransitioner;
        // From room 5 the way east leads to 6 and the way west to 4. West of room 0 the number
        // stays 0, since a negative one would wrap around as a ushort.
        transitioner.LeaveRoom(this, ConnectedRoomNumber);
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct?.creature is { } creature && creature.Exists())
            {
                // Takes control from the players for as long as the transition's timerDuration, so
                // that they keep walking the way the corridor heads.
                CreatureState.AffectCreature(
                    HeadsEast ? db.creatureState_forceMovementEast : db.creatureState_forceMovementWest, creature, transitioner.timerDuration);
            }
        }
    }
}
