/*
 * Builds the statue with its trigger and arrow, opens a reward choice when a hero uses it, and
 * keeps the arrow up to date. A press hands the first pending reward set to the quasi-modal
 * canvas. Frame decides whether the arrow shows at all; in couch co-op it then runs FindProfiles
 * and LerpArrowColors, which share the profile list, the index, the transition flag and the timer.
 * That order matters: FindProfiles fills the list and resets the other three before any colour is
 * blended.
 */
namespace Cindervale;

/// <summary>Here players trade a soul group for one of the rewards of a new level. An arrow points at it while somebody can.</summary>
public sealed class DemonStatue : DungeonRoomObject
{
    private const float ArrowColorDisplayDuration = 1f; // seconds
    private const float ArrowColorTransitionDuration = 0.75f;
    private const float Reach = 0.9f; // units
    private const float ArrowHeight = 2.25f;
    private const float BobbingReach = 0.22f;
    private const float BobbingDuration = 0.55f;

    private static readonly Vector2 Floor = new(0f, -1f); // of the cell

    public LocalPositionLerper arrowLerper = null!;
    public Sprite arrow = null!;
    private readonly Timer colorLerpTimer = new();
    private readonly List<CouchCoopPlayerProfile> playerProfiles = []; // of those who have a choice
    /// <summary>
    /// Whose colour is shown, or is being blended away from; it stays on the old profile until a
    /// blend has ended.
    /// </summary>
    private int currentPlayerProfileIndex;
    private bool isTransitioning;

    public static DemonStatue Build(SceneObject thing)
    {
        var statue = new DemonStatue();
        Flames.Add(thing.AddPicture("prop/statue_demon", Floor, SortingLayers.RoomBack, 10).Object, SortingLayers.RoomBack, 12, 0.6f, 0.8f);
        var reach = new SceneObject("Interactable", thing) { Layer = Layer.Interactable, LocalPosition = Floor + new Vector2(0f, Reach) };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        reach.Add(new Interactable { interactableObject = statue });
        // Starts hidden, and Frame switches it on once a player has a soul group.
        var bobbing = new SceneObject("Arrow", thing, active: false);
        statue.arrowLerper = bobbing.Add(new LocalPositionLerper
        {
            positionA = new Vector2(0f, ArrowHeight),
            positionB = new Vector2(0f, ArrowHeight + BobbingReach),
            duration = BobbingDuration,
            curve = Curve.Eased,
        });
        statue.arrow = bobbing.AddPicture("ui/page_arrow", Vector2.Zero, SortingLayers.RoomFront, 20);
        statue.arrow.Object.LocalAngle = -90f;
        return thing.Add(statue);
    }

    public override string GetName(NameScope scope) => GetString("DungeonRoomObject_DemonStatue");
    public override string GetInteractableActionStringForCreature(Creature creature) => InputDevice.ShouldShowTouchscreenButtons ? GetName(NameScope.Generic) : GetString("COMMON_Activate");
    public override bool CanInteractWith(CreatureStruct creatureStruct) => creatureStruct.soulGroups > 0;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (!creature.soulGroup.Exists() || !creature.player.Exists())
            return;
        var record = creature.creatureStruct;
        if (record.pendingRewardSets.Count > 0)
            game.quasiModalCanvas.BeginShowingForPlayer(creature.player, this, record.pendingRewardSets[0]);
        else
            Log.Write(device.isOnline ? LogType.Warning : LogType.Error, "DemonStatue.OnCreaturePressedActionToInteract:\ncreatureStruct.pendingRewardSets.Count is zero");
    }

    #region The arrow

    private static bool HasSoulGroup(Player player) => player.creature is { } creature && creature.Exists() && creature.soulGroup.Exists();

    public override void Frame()
    {
        bool isWanted = game.activeHumanPlayers.Exists(HasSoulGroup) && !db.gameState_usingQuasiModalCanvas.IsOnStack;
        arrowLerper.Object.Active = isWanted;
        if (!isWanted)
        {
            // With the list empty, the next FindProfiles sees a different count, so a returning
            // arrow starts again with the first profile and a full display time.
            playerProfiles.Clear();
            return;
        }

        if (game.IsCouchCoop)
        {
            FindProfiles();
            LerpArrowColors();
        }

        arrowLerper.OnUpdate();
    }

    private void FindProfiles()
    {
        int total = 0;
        foreach (var player in game.activeHumanPlayers)
            total += HasSoulGroup(player) ? 1 : 0;
        // Rebuilding in every frame would reset the index and restart the timer, and the colour
        // would never move on.
        if (total == playerProfiles.Count)
            return;
        playerProfiles.Clear();
        for (int i = 0; i < game.activeHumanPlayers.Count; i++)
        {
            // The profile goes by place among all active players, not among those who have a
            // choice: if only the first and third have one, the list holds profiles 0 and 2.
            if (HasSoulGroup(game.activeHumanPlayers[i]))
                playerProfiles.Add(db.GetCouchCoopPlayerProfile(i));
        }

        (currentPlayerProfileIndex, isTransitioning) = (0, false);
        colorLerpTimer.SetNewDuration(ArrowColorDisplayDuration);
        // There is a first entry, because Frame comes this far only if at least one player has a
        // soul group.
        arrow.Tint = playerProfiles[0].demonStatueArrowColor;
    }

    /// <summary>Everybody who has a choice sees his own colour for a while.</summary>
    private void LerpArrowColors()
    {
        // A single profile keeps the tint that FindProfiles gave it.
        if (playerProfiles.Count < 2)
            return;
        // Wraps around: with three profiles, index 2 is followed by 0.
        int next = (currentPlayerProfileIndex + 1) % playerProfiles.Count;
        if (isTransitioning)
            arrow.Tint = Color.Blend(playerProfiles[currentPlayerProfileIndex].demonStatueArrowColor, playerProfiles[next].demonStatueArrowColor, colorLerpTimer.PercentageDoneSmoothStep);
        if (!colorLerpTimer.IsDone)
            return;
        // Moves on only after the blend, so the display phase that follows holds the colour just
        // reached. With two profiles a full round takes 2 × (1 + 0.75) = 3.5 seconds.
        if (isTransitioning)
            currentPlayerProfileIndex = next;
        isTransitioning = !isTransitioning;
        colorLerpTimer.SetNewDuration(isTransitioning ? ArrowColorTransitionDuration : ArrowColorDisplayDuration);
    }

    #endregion
}
