namespace Cindervale;

// Which display belongs to which player, and how several of them share the screen.
public sealed partial class Game
{
    // The displays of several players become smaller until they fit.
    private const float SmallestCouchCoopScale = 0.5f;
    private const float CouchCoopScaleStep = 0.05f;
    private const float CouchCoopMargin = 20f; // pixels at a UI scale of 100 %
    private const float CouchCoopWidthStep = 3f; // canvas units
    private const int MaxCouchCoopWidthSteps = 50;

    public HUD_Singleplayer hud_singleplayer = null!;

    /// <summary>Made when they are first needed, and then kept.</summary>
    public readonly List<HUD_Singleplayer> couchCoopHuds = [];
    public UIRect couchCoopHudContainer = null!;

    private readonly List<HUD> currentHuds = [];

    /// <summary>Below the displays: panels of things that lie in the room.</summary>
    public UICanvas canvas_itemsInRoom = null!;

    /// <summary>What the edges of the screen tell of the room.</summary>
    public UICanvas canvas_room = null!;

    private void BuildHuds(SceneObject container)
    {
        canvas_room = Widgets.Canvas("Room and keys", container, SortingLayers.Hud, order: -1);
        canvas_itemsInRoom = Widgets.Canvas("Items in the room", container, SortingLayers.Hud, order: -1, fillsScreen: true);
        var canvas = Widgets.Canvas("HUDs", container, SortingLayers.Hud);
        hud_singleplayer = HUD_Singleplayer.Make(canvas.Rect);
        couchCoopHudContainer = UIRect.Make("couch co-op", canvas.Rect).Stretch();
        couchCoopHudContainer.Pivot = new Vector2(0.5f, 0f);
        container.Add(
            new CornerUIToggler { corners = [canvas.Object.Add<UIGroup>(), canvas_itemsInRoom.Object.Add<UIGroup>(), canvas_room.Object.Add<UIGroup>()] });
    }

    /// <summary>Everybody who plays here gets his own.</summary>
    public void AssignPlayerHUDs()
    {
        bool isAlone = activeHumanPlayers.Count == 1;
        hud_singleplayer.Object.Active = isAlone;
        if (isAlone)
            activeHumanPlayers[0].hud = hud_singleplayer;
        for (int i = 0; i < Math.Max(activeHumanPlayers.Count, couchCoopHuds.Count); i++)
        {
            bool isNeeded = !isAlone && i < activeHumanPlayers.Count;
            if (isNeeded && i == couchCoopHuds.Count)
                couchCoopHuds.Add(HUD_Singleplayer.Make(couchCoopHudContainer));
            if (i < couchCoopHuds.Count)
                couchCoopHuds[i].Object.Active = isNeeded;
            if (!isNeeded)
                continue;
            couchCoopHuds[i].InitForCouchCoop(i, activeHumanPlayers.Count);
            activeHumanPlayers[i].hud = couchCoopHuds[i];
        }
    }

    /// <summary>Those of the run's players; the same list every time.</summary>
    public List<HUD> CurrentHuds
    {
        get
        {
            currentHuds.Clear();
            foreach (var player in currentGameStruct.netIDDatabase.playerStructs.Values)
            {
                if (player.HUD is { } hud)
                    currentHuds.Add(hud);
            }

            return currentHuds;
        }
    }

    /// <summary>A room comes into view, or a scene is over.</summary>
    public void UpdatePlayerHuds()
    {
        foreach (var player in activeHumanPlayers)
        {
            if (player.creature.Exists())
                player.CreatureStruct!.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
            player.hud?.modifierUIGroup?.PlaceForCouchCoop();
        }

        ScaleCouchCoopHuds();
    }

    public void EnsurePlayerHudsAreVisible()
    {
        if (!PlayerIsRompingThroughDungeon)
            return;
        foreach (var hud in CurrentHuds)
            hud.SetCanvasEnabled(true);
    }

    #region Several on one screen

    public void ScaleCouchCoopHuds()
    {
        if (!IsCouchCoop || !PlayerIsRompingThroughDungeon || activeHumanPlayers[0].hud is not HUD_Singleplayer first
            || activeHumanPlayers[^1].hud is not HUD_Singleplayer last)
        {
            return;
        }

        var uiScale = app.options.uiScale;
        float margin = uiScale.UpscalePercentage * CouchCoopMargin + Canvas_ScreenBounds.Seen.Min.X;
        float scale = 1f;
        Resize(0f);
        while (first.LeftPixel < margin && scale - CouchCoopScaleStep >= SmallestCouchCoopScale - 0.001f)
        {
            scale -= CouchCoopScaleStep;
            Resize(0f);
        }

        // Smaller ones with a large interface are not in the middle any more.
        if (scale == 1f || uiScale.IntAmount <= 100)
            return;
        for (int step = 1; step <= MaxCouchCoopWidthSteps; step++)
        {
            Resize(step * CouchCoopWidthStep);
            if (first.LeftPixel >= 0f && (last.RightPixel >= Screen.Width || first.LeftPixel >= Screen.Width - last.RightPixel))
                return;
        }

        void Resize(float narrower)
        {
            couchCoopHudContainer.Object.LocalScale = new Vector2(scale);
            couchCoopHudContainer.SizeDelta = new Vector2(-CouchCoopWidthStep - narrower, 0f);
        }
    }

    /// <summary>The screen or the size of the interface has changed.</summary>
    public void OnScreenResolutionChanged()
    {
        canvasMenu.OnScreenResolutionChanged();
        if (!couchCoopHudContainer.Exists())
            return;
        couchCoopHudContainer.AnchorMin = new Vector2(-0.5f * app.options.uiScale.OveragePercentage, 0f);
        foreach (var (i, player) in activeHumanPlayers.Index())
            player.hud?.OnScreenResolutionChanged(i, activeHumanPlayers.Count);

        ScaleCouchCoopHuds();
        if (miniPauseMenu.IsActive)
            miniPauseMenu.EnsureMiniPauseMenuIsVisibleWithinBounds();
    }

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged)
            OnScreenResolutionChanged();
    }

    #endregion
}
