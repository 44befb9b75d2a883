/*
 * Shows a waypoint in one of several looks, checks that the party may use it, and starts the
 * journey. Build makes all looks at once; when the record arrives, SetStyle leaves on the one
 * whose place in the array equals the style. A press then goes one of two ways: the game mode kind
 * opens a menu, while the others need living players and a yes from EverybodyIsHere before Travel
 * runs. Offline, Travel lets the record move the party; online, only the host or captain passes
 * the wish to the server.
 */
namespace Cindervale;

/// <summary>A portal between two rooms that are not neighbours. The whole party must stand on it. One kind leads into special runs instead.</summary>
public sealed class DungeonRoomObject_Waypoint : DungeonRoomObject
{
    private const float PortalTurn = 20f; // degrees a second
    private const float FlameSize = 0.9f;

    private static readonly Vector2 Floor = new(0f, -1f); // of the cell

    // By style.
    private static readonly (string Picture, string? Fire)[] looks =
        [("prop/waypoint", null), ("prop/waypoint_hydra", "#c0ff80"), ("prop/waypoint_evil", "#d09aff"), ("prop/waypoint_game_mode", "#b58cff")];

    /// <summary>Where everybody must stand.</summary>
    public Vector2 point_bottomLeft = new(-1.7f, -1.2f), point_topRight = new(1.7f, 2.2f);

    /// <summary>
    /// One for each entry of looks and in the same order, since SetStyle compares the index with
    /// the number of the style. A style outside that range would switch all of them off and leave
    /// CurrentContainer null.
    /// </summary>
    public SceneObject[] containers = [];
    [Own] public WaypointStruct? waypointStruct;

    public static DungeonRoomObject_Waypoint Build(SceneObject thing)
    {
        var waypoint = new DungeonRoomObject_Waypoint { containers = Array.ConvertAll(looks, look => BuildLook(thing, look.Picture, look.Fire)) };
        waypoint.SetStyle(WaypointStyle.Default);
        waypoint.AddReach(thing, tooltipHeight: 1.75f);
        return thing.Add(waypoint);
    }

    private static SceneObject BuildLook(SceneObject thing, string picture, string? fire)
    {
        var look = thing.AddPicture(picture, Floor, SortingLayers.RoomBack);
        Flames.Add(look.Object, SortingLayers.RoomBack, 2, FlameSize, glow: 1.5f, fire == null ? null : Color.Hex(fire));
        // Only a picture with this socket gets the portal; for the others the flames are all.
        if (look.Picture!.Socket("at-portal") is not { } middle)
            return look.Object;
        // Sockets count in hundredths of a unit: one at (0, 150) puts the portal 1.5 above the
        // origin of the look.
        var portal = new SceneObject("Portal", look.Object) { LocalPosition = middle / 100f };
        portal.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("gameModePortal"), Rate = 12f, SortingLayer = SortingLayers.RoomBack, SortingOrder = 3 });
        var swirl = portal.AddPicture("fx/swirl", Vector2.Zero, SortingLayers.RoomBack, 1);
        (swirl.Tint, swirl.Blend) = (Color.Hex("#8f9aff").WithAlpha(0.5f), Blend.Additive);
        // Makes the swirl 1.1 units wide whatever its picture measures: one that is 2.2 wide is
        // scaled by 0.5.
        swirl.Object.LocalScale = new Vector2(1.1f / swirl.Picture!.WorldSize.X);
        swirl.Object.Add(new Rotator { speed = new Vector3(0f, 0f, PortalTurn) });
        return look.Object;
    }

    public override bool MustBeGrounded => true;
    /// <summary>
    /// The box reaches 1.2 below the object by default, so this spot, 0.85 below, still counts as
    /// on the waypoint.
    /// </summary>
    public override Vector2 WorldPositionForPlayerSpawning => Object.Position + new Vector2(0f, -0.85f);

    public SceneObject CurrentContainer => Array.Find(containers, static look => look.Active)!;
    public Vector2 LeftFlamePoint => PointOfLook("at-flame-left");
    public Vector2 RightFlamePoint => PointOfLook("at-flame-right");

    private Vector2 PointOfLook(string socket) => CurrentContainer.ToWorld(CurrentContainer.Get<Sprite>()!.Picture!.Socket(socket)!.Value / 100f);

    public void SetStyle(WaypointStyle style)
    {
        for (int i = 0; i < containers.Length; i++)
            containers[i].Active = i == (int)style;
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        waypointStruct = objectStruct!.ThisWaypointStruct;
        SetStyle(waypointStruct!.style);
    }

    #region Using it

    private bool IsGameModePortal => waypointStruct is { IsGameModePortal: true };

    public override string GetName(NameScope scope) => GetString(IsGameModePortal ? "GameMode_GameModePortal" : "DungeonRoomObject_Waypoint");

    public override string GetInteractableActionStringForCreature(Creature creature) =>
        IsGameModePortal ? GetString("GameMode_UseGameModePortal")
        : waypointStruct?.Sequence is { } area ? GetString("Area_ActivateWaypoint_AreaName").Replace("[area_name]", area.AreaName, StringComparison.Ordinal)
        : GetString("DungeonRoomObject_UseWaypoint");

    public override bool CanInteractWith(CreatureStruct creatureStruct) =>
        !game.dungeonRoomTransitioner.Enabled && waypointStruct is { LeadsSomewhere: true } && !game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        var run = game.currentGameStruct;
        if (waypointStruct == null || run.PartyHasDiedOrTouchedKittenStatue)
            return;
        // The game mode kind is taken first, so neither the dead nor the absent keep the menu
        // shut.
        if (waypointStruct.IsGameModePortal)
            OpenGameModes(run);
        else if (!run.AllPlayerCreaturesAreAlive)
            game.ShowMiniWarning("HUD_AllPlayersMustBeAlive");
        else if (EverybodyIsHere(run, creature))
            Travel(waypointStruct, creature);
    }

    private static void OpenGameModes(GameStruct run)
    {
        if (run.DungeonHasBegun)
            game.ShowMiniWarning("DungeonRoom_CantChangeGameModeDungeonHasBegun");
        else if (game.SystemPlayer is { } player && game.FindCategory(CategoryID.GameModeSetup_GameMode) is { } page)
            canvasMenu.ShowPageTo(player, page, db.gameState_usingGameModePortalMenu);
    }

    /// <summary>Otherwise everybody is told.</summary>
    private bool EverybodyIsHere(GameStruct run, Creature whoAsks)
    {
        var players = run.netIDDatabase.playerStructs;
        // A single player need not be measured: his press is enough.
        if (players.Count < 2)
            return true;
        // With the default corners and the waypoint at (10, 5), the centre of each body must lie
        // between (8.3, 3.8) and (11.7, 7.2).
        var area = new Box(Object.Position + point_bottomLeft, Object.Position + point_topRight);
        foreach (var player in players.Values)
        {
            // Whoever has lost the connection may still be listed in playerStructs; without this
            // he would hold up the rest.
            if (player.HasLostConnection)
                continue;
            // A connected player without a body has no place to measure, so the answer is no, and
            // without the warning that a body outside the box brings.
            if (player.CreatureStruct?.creature is not { body: { } body } || !body.Exists())
                return false;
            if (area.Contains(body.CenterPointPosition))
                continue;
            game.ShowMiniWarning("HUD_AllPlayersMustBeOnWaypoint");
            TellOthersOfWish(whoAsks);
            return false;
        }

        return true;
    }

    private static void Travel(WaypointStruct waypoint, Creature creature)
    {
        if (!device.isOnline)
        {
            MakePlayersDropTemporaryItems_OfflineOnly(TemporaryItemThrowEvent.EnteringWaypointOrCorridor); // before they vanish
            waypoint.MakePlayersEnterWaypoint();
        }
        else if (!device.IsHostOrCaptain)
        {
            // Online, anybody but the host or captain can only ask: he sees this warning, and the
            // others hear who wants to go.
            game.ShowMiniWarning("HUD_CaptainNeedsToActivateWaypoint");
            TellOthersOfWish(creature);
        }
        else if (Network.message_dungeonRoomTransitionHelper.PartyWaypointTimerIsDone)
        {
            // Only the wish goes out here; unlike offline, MakePlayersEnterWaypoint is not called
            // by this method.
            Network.message_dungeonRoomTransitionHelper.TellServerPartyShouldStartUsingWaypoint(waypoint);
        }
        else
        {
            game.ShowMiniWarning("HUD_WaitingForServer");
        }
    }

    private static void TellOthersOfWish(Creature creature) =>
        Others.Hear(Network.message_showMiniWarning, new((byte)MiniWarningType.PlayerWantsToUseWaypoint, creature.creatureStruct.parentPlayerNetID));

    #endregion
}

public partial class RoomObjectKind
{
    /// <summary>
    /// A new record has no target: CanInteractWith refuses it until a target, an area or the game
    /// mode style is set.
    /// </summary>
    public static readonly RoomObjectKind waypoint = new(
        DungeonRoomObjectID.Waypoint, DungeonRoomObject_Waypoint.Build, static (id, cell) => new WaypointStruct(id, cell, NetID.zero));
}
