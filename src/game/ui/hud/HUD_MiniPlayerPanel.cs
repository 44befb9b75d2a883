/*
 * Shows the players of an online game who have no player object on this machine.
 * OnlineHudCanvas.Frame compares the player records of the game with its panels in every frame,
 * empties the panels whose record is gone and gives a free or new panel to whoever has none.
 * HUD_MiniPlayerPanel.Make builds an inactive panel, Show ties it to a record, and the inherited
 * Late then reads that record's creature and calls the overridden setters when something differs.
 * The tie is kept on both sides, in the panel's record and in the player's miniPlayerPanel, and
 * only Show changes it here.
 */
namespace Cindervale;

/// <summary>How a friend on another machine is: his face, his name, his health and what is being done to him, and whether he is there at all.</summary>
public sealed class HUD_MiniPlayerPanel : HUD
{
    // Canvas units.
    public const float Height = 60f, Width = PlateWidth + Height;
    /// <summary>
    /// BarWidth is the length of the full fill and also becomes healthbarMaxWidth, so SetHealth and
    /// the drawn bar agree.
    /// </summary>
    private const float PlateWidth = 214f, PlateHeight = 52f, BarWidth = 144f, BarHeight = 15f, HeartSize = 24f;

    private static readonly Color healthy = Color.Hex("#e8465a");

    private UIImage portrait = null!, portraitFrame = null!, crown = null!, life = null!;
    private UIText text_name = null!, text_health = null!, text_offline = null!;
    /// <summary>
    /// It cuts nothing itself: the clipping UIMask sits on its child "liquid", so the damage trail
    /// can stick out beyond its right edge.
    /// </summary>
    private UIRect healthbarMask = null!;
    private ColorLerper redPortraitOverlayColorLerper = null!, purplePortraitOverlayColorLerper = null!, greenPortraitOverlayColorLerper = null!,
        healthFullHealOverlayLerper = null!;
    private HeartbeatThumper heartbeatThumper = null!;
    /// <summary>
    /// Null means that the panel is free, which is how Frame finds one to use again.
    /// </summary>
    private PlayerStruct? record;

    public PlayerStruct? Record => record;

    public static HUD_MiniPlayerPanel Make(UIRect parent, int index)
    {
        // Rows are 68 apart and 60 high, which leaves 8 between them: index 2 starts at -136.
        var whole = UIRect.Make("friend", parent, active: false).Place(Vector2.UnitY, new Vector2(0f, -68f * index), new Vector2(Width, Height));
        var plate = Widgets.Image("plate", whole, "ui/plate").Rect;
        // This puts the plate at x 52 and y -4, so its first 8 units lie under the portrait and it
        // is centred in the height of 60.
        plate.Place(Vector2.UnitY, new Vector2(Height - 8f, -0.5f * (Height - PlateHeight)), new Vector2(PlateWidth, PlateHeight));
        var face = UIRect.Make("portrait", whole).Place(Vector2.UnitY, Vector2.Zero, new Vector2(Height));
        Widgets.Image("ground", face, null, Color.Hex("#2c1b3d")).Rect.Stretch(new UIEdges(5f));
        var window = UIRect.Make("window", face).Stretch(new UIEdges(6f));
        window.Object.Add<UIMask>();
        var portrait = Widgets.Image("face", window, null);
        var bar = Widgets.Image("health", plate, "ui/bar_plain", Color.Hex("#1b1126")).Rect;
        // The frame is 4 larger than the fill both ways, 148 by 15 around 144 by 11, which leaves
        // a rim of 2 on each side.
        bar.Place(Vector2.Zero, new Vector2(30f, 9f), new Vector2(BarWidth + 4f, BarHeight));
        var size = new Vector2(BarWidth, BarHeight - 4f);
        var mask = UIRect.Make("mask", bar).Place(new Vector2(0f, 0.5f), new Vector2(2f, 0f), size);
        // Anchored to the right edge of the mask with its pivot at the left, the trail begins
        // where the health ends and moves along when the mask narrows.
        var trail = Widgets.Image("damage", mask, "ui/bar_plain");
        (trail.Rect.AnchorMin, trail.Rect.AnchorMax, trail.Rect.Pivot, trail.Rect.SizeDelta) =
            (new Vector2(1f, 0f), Vector2.One, new Vector2(0f, 0.5f), Vector2.Zero);
        trail.Object.Active = false;
        var liquid = UIRect.Make("liquid", mask).Stretch();
        liquid.Object.Add<UIMask>();
        var life = Widgets.Image("life", liquid, "ui/bar_plain", healthy);
        // A fixed size instead of a stretch: a narrower mask cuts the picture off and does not
        // squeeze it.
        life.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, size);
        // It never rests: on a canvas of its own nothing else is drawn anew with it.
        var heart = UIRect.Make("heart", plate).Place(Vector2.Zero, new Vector2(14f, 4f), new Vector2(HeartSize));
        heart.Object.Add(new UICanvas { SortingLayer = SortingLayers.Hud, SortingOrder = 1, IsPixelPerfect = false });
        var beating = Widgets.Image("beating", heart, "ui/hud_heart");
        beating.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(HeartSize));
        beating.KeepsAspect = true;
        // The initializers run from top to bottom and so set the order of the children: the heal
        // flash joins the bar before the number, which stays readable over it.
        var panel = new HUD_MiniPlayerPanel
        {
            portrait = portrait,
            portraitFrame = Widgets.Image("frame", face, "ui/portrait_frame"),
            crown = Widgets.Image("crown", face, "ui/crown_captain"),
            life = life,
            redPortraitOverlayColorLerper = NewFlash("red", window, null, hurt),
            purplePortraitOverlayColorLerper = NewFlash("purple", window, null, stunned),
            greenPortraitOverlayColorLerper = NewFlash("green", window, null, poisoned),
            healthFullHealOverlayLerper = NewFlash("healed", bar, "ui/bar_plain", healed),
            heartbeatThumper = beating.Object.Add<HeartbeatThumper>(),
            healthbarMaxWidth = BarWidth,
            healthbarMask = mask,
            text_name = Line("name", plate, 16),
            text_health = Line("number", bar, 14),
            text_offline = Line("offline", whole, 16),
        };
        // The damage bar needs the finished panel as its hud, so it can only be made after the
        // initializer.
        panel.DamageBar = bar.Object.Add(new DamageBar { hud = panel, yellowBar = trail });
        panel.text_name.Rect.Place(Vector2.UnitY, new Vector2(20f, -3f), new Vector2(BarWidth + 14f, 22f));
        panel.text_health.Rect.Stretch();
        panel.text_health.Align = UIAlign.Centre;
        // Starts at x 278, to the right of the panel and outside its width of 274.
        panel.text_offline.Rect.Place(new Vector2(0f, 0.5f), new Vector2(Width + 4f, 0f), new Vector2(200f, 22f));
        panel.crown.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 16f), new Vector2(30f, 25f));
        return whole.Object.Add(panel);

        static UIText Line(string name, UIRect parent, int size)
        {
            var line = Widgets.Label(name, parent, size, UIAlign.MiddleLeft);
            (line.Outline, line.Wraps) = (new UIOutline(Widgets.Ink, 2f), false);
            return line;
        }
    }

    /// <summary>Null takes the panel away.</summary>
    public void Show(PlayerStruct? player)
    {
        // The link is cleared only while it still points here; otherwise a panel that has taken
        // over the same player would lose him.
        if (record != null && record.miniPlayerPanel == this)
            record.miniPlayerPanel = null;
        // The look remembered by HUD needs no reset: another creature counts as new there, and
        // Late then sets every value again.
        record = player;
        Object.Active = player != null;
        if (player == null)
            return;
        // Frame passes over players with an existing panel, so without this line the same friend
        // would be given another one.
        player.miniPlayerPanel = this;
        // Late does not compare the colour; it is read once for each Show.
        portraitFrame.Tint = db.GetCouchCoopPlayerProfile(player.playerColorID).hudCornerColor;
        DamageBar!.Hide();
        foreach (var lerper in new[]
        {
            redPortraitOverlayColorLerper, purplePortraitOverlayColorLerper, greenPortraitOverlayColorLerper, healthFullHealOverlayLerper,
        })
        {
            lerper.Object.Active = false; // of whoever had it before
        }
    }

    /// <summary>
    /// Without a record or a creature this is null, and the inherited Late leaves the last values
    /// standing.
    /// </summary>
    protected override Creature? Shown => record?.CreatureStruct?.creature;

    /// <summary>Whoever is away has no creature that could tell.</summary>
    public override void Late()
    {
        // The base returns early when there is no creature, so the offline line has to be handled
        // here and not in one of the setters.
        base.Late();
        text_offline.Object.Active = record is { connectionStatus: ConnectionStatus.Offline };
        // Fetched again in every frame while visible, so it follows a change of language.
        if (text_offline.Object.Active)
            text_offline.Text = GetString("COMMON_Offline");
    }

    protected override void SetPortrait(Creature creature)
    {
        // Late also calls this when the body has vanished; the last face then stays.
        if (creature.body.Exists())
            portrait.Picture = creature.body.profile.squarePortrait;
    }

    /// <summary>
    /// The record cannot be null here: Late only gets this far with a creature that Shown took from
    /// it.
    /// </summary>
    protected override void SetName(Creature creature) => text_name.Text = UIText.Plain(record!.name, PlayerStruct.MaxNameLength);

    protected override void SetHealth(Creature creature)
    {
        var hero = creature.creatureStruct;
        heartbeatThumper.currentHealthPercentage = hero.MaxHealth == 0 ? 0f : hero.GetHealthPercentage;
        // Rounded up and at least 1: a share of 0.3 gives 43.2 and so 44, and a share of 0 still
        // leaves 1.
        healthbarMask.Width = MathF.Max(1f, MathF.Ceiling(healthbarMaxWidth * heartbeatThumper.currentHealthPercentage));
        text_health.Text = hero.HealthStringForHud;
    }

    /// <summary>
    /// Late calls this in every frame before it compares looks, so poison shows and ends although
    /// it is no part of the look.
    /// </summary>
    protected override void SetDebuffs(Creature creature) =>
        life.Tint = creature.creatureStruct.debuffs.ContainsKey(DebuffID.Poisoned) ? HealthLiquid.poison : healthy;

    protected override void SetPartyLeaderCaptainCrown(PlayerStruct playerStruct) =>
        crown.Object.Active = playerStruct.IsCaptainForGame(game.currentGameStruct);

    /// <summary>Hits count on his own machine; here he only has less than before.</summary>
    protected override void FollowHealth(uint before, CreatureStruct record)
    {
        // Late calls this only for the same creature with an unchanged maximum, so a new friend or
        // a raised maximum draws no blood. From 80 to 65 of 100 the trail gets 0.15 and the
        // portrait flashes red.
        base.FollowHealth(before, record);
        if (record.CurrentHealth < before)
            SplashBlood();
    }

    public override void SplashBlood() => Flash(redPortraitOverlayColorLerper, HurtDuration);
    public override void MakePortraitTurnPurple(float seconds) => Flash(purplePortraitOverlayColorLerper, seconds);
    public override void MakePortraitTurnGreen(float seconds) => Flash(greenPortraitOverlayColorLerper, seconds);
    public override void AnimateFullHealOverlay() => Flash(healthFullHealOverlayLerper, HealedDuration);
}

/// <summary>
/// The panels of those who play on other machines, one below the other. It finds them itself: whoever comes gets one, and whoever has left gives his back.
/// </summary>
public sealed class OnlineHudCanvas : CinderBehaviour
{
    /// <summary>
    /// Panels are emptied and used again, not destroyed, so this also limits how many are ever
    /// made. Further players stay without one until a panel is free.
    /// </summary>
    private const int MostFriends = 3;

    /// <summary>
    /// A panel keeps the row it was made for: when the middle friend leaves, his row stays empty
    /// until somebody takes it.
    /// </summary>
    private readonly List<HUD_MiniPlayerPanel> miniPlayerPanels = [];

    /// <summary>In canvas units: nothing while nobody is there.</summary>
    public float WidthNow => miniPlayerPanels.Exists(static panel => panel.Record != null) ? HUD_MiniPlayerPanel.Width : 0f;

    /// <param name="below">The display of the one who plays here; they move and go with it.</param>
    /// <param name="offset">From there.</param>
    public static OnlineHudCanvas Make(UIRect below, Vector2 offset)
    {
        var place = UIRect.Make("friends", below);
        (place.AnchorMin, place.AnchorMax, place.Pivot, place.SizeDelta, place.AnchoredPosition) =
            (Vector2.UnitY, Vector2.UnitY, Vector2.UnitY, Vector2.Zero, offset);
        place.Object.Add(new UICanvas { SortingLayer = SortingLayers.Hud }); // their blood is not drawn anew with ours
        return place.Object.Add(new OnlineHudCanvas());
    }

    /// <summary>
    /// A new panel is made empty and filled by a later pass of the loop. If A and B come at once,
    /// A's turn makes the first panel and B gets it; in the next frame A's turn makes the second,
    /// and in the one after that he gets it.
    /// </summary>
    public override void Frame()
    {
        // Once there are panels it goes on even when offline, because the loop below has to empty
        // them.
        if (!device.isOnline && miniPlayerPanels.Count == 0)
            return;
        var players = game.currentGameStruct.netIDDatabase.playerStructs;
        foreach (var panel in miniPlayerPanels)
        {
            // Another record under the same id counts as gone too, so a player who returns with a
            // new record is tied anew.
            if (panel.Record is { } gone && (!device.isOnline || players.GetValueOrDefault(gone.netID) != gone))
                panel.Show(null);
        }

        if (!device.isOnline)
            return;
        foreach (var player in players.Values)
        {
            // Whoever has a player object here needs no panel, and whoever has a panel keeps it.
            if (player.player.Exists() || player.miniPlayerPanel.Exists())
                continue;
            if (miniPlayerPanels.Find(static panel => panel.Record == null) is { } free)
                free.Show(player);
            else if (miniPlayerPanels.Count < MostFriends)
                miniPlayerPanels.Add(HUD_MiniPlayerPanel.Make(Object.Get<UIRect>()!, miniPlayerPanels.Count));
        }
    }
}
