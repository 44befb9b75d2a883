/*
 * Builds the object tree of the full display and arranges it for one player or for several. Make
 * adds the component to an inactive object and calls Build, which makes the parts in an order that
 * later ones rely on and ends with LayOut. The Build methods create and connect, while LayOut
 * gives the places and sizes that depend on the mode; it writes only absolute values, so it can be
 * called again for either mode. FitToScreen touches nothing but the scale of the corner that the
 * creature's values and the friends hang on.
 */
namespace Cindervale;

// Its parts, and where they lie.
public sealed partial class HUD_Singleplayer
{
    /// <summary>
    /// Shared by the portrait frame and the gold counter, so a change here shows in both.
    /// </summary>
    private static readonly Color gildedFrame = Color.Hex("#ffc145");
    private static readonly Color soulBlue = Color.Hex("#8fdcff");
    private static readonly UIBevel doubleDamageBevel = new(Color.Hex("#fffdf4"), Color.Hex("#c2261e"), 1.5f);
    /// <summary>
    /// This is (0, 1), and y grows upwards: whatever lies below the corner has a negative y.
    /// </summary>
    private static readonly Vector2 upperLeft = Vector2.UnitY;

    /// <summary>As large as the screen, so it takes longer than all signs together, and nobody needs it before there is somebody who could be hurt.</summary>
    internal const string LowHealth = "ui/low_health";

    /// <summary>
    /// Before scaling; beside other players LayOut shrinks it by 0.77 to about 80.
    /// </summary>
    private const float PortraitSize = 104f;

    /// <summary>From the frame of the bar to what fills it.</summary>
    private const float BarBorder = 9f;

    /// <summary>
    /// The component's own rect, which both canvases are stretched over.
    /// </summary>
    private UIRect root = null!;
    private UICanvas canvas = null!;

    /// <summary>Lies below everything of the display and over the room.</summary>
    private UICanvas screenEffects = null!;

    /// <summary>Everything hangs on this point.</summary>
    private UIRect corner = null!;
    private Shaker creaturePanelShaker = null!, interactableTooltipShaker = null!;

    private UIRect portraitPanel = null!, healthPanel = null!, heart = null!, splash = null!, iconPanel = null!;
    private TouchArea portraitTouchArea = null!;
    private OnlineHudCanvas? friends;
    private UIImage portrait = null!, portraitFrame = null!, crown = null!;
    private UIText levelTextComponent = null!, healthTextComponent = null!;
    private ColorLerper redPortraitOverlayColorLerper = null!, purplePortraitOverlayColorLerper = null!, greenPortraitOverlayColorLerper = null!;
    private ColorLerper healthFullHealOverlayLerper = null!;

    /// <summary>As wide as there is health.</summary>
    private UIRect healthbarMask = null!;
    private HeartbeatThumper heartbeatThumper = null!;
    private ParticleSystem heartBloodSplashParticleSystem = null!, cornerBloodCells = null!, doubleDamageParticles = null!;
    private ParticleSystem[] outskirtCriticalParticles = [];
    private UIImage lowHealthGradientOverlay = null!, lowHealthRedCornerGlow = null!;

    private HudCounter attackPowerCounter = null!, healthPotionsCounter = null!, keysCounter = null!, soulsCounter = null!, goldCounter = null!;
    private ParticleSystem goldCircleParticleSystem = null!, goldSparklesParticleSystem = null!, soulCircleParticleSystem = null!,
        soulBlastParticleSystem = null!;

    private UIImage soulBottomGlowImage = null!;
    private CreatureStatusPanel statusPanel = null!;

    public static HUD_Singleplayer Make(UIRect parent)
    {
        // The component has to be on its object before Build runs, because Build takes the root
        // from there.
        var hud = UIRect.Make("HUD", parent, active: false).Stretch().Object.Add(new HUD_Singleplayer());
        hud.Build();
        return hud;
    }

    private void Build()
    {
        root = Object.Get<UIRect>()!;
        // Has to come before BuildHealth, which takes the group of the low health gradient for the
        // heart to beat along.
        BuildScreenEffects();
        canvas = NewCanvas("canvas", SortingLayers.Hud);
        // Switched off apart from the object itself, so both have to be active before anything is
        // seen.
        canvas.Object.Active = false;
        // A point without size, 26 to the right of the upper left corner of the screen and 24
        // below it; FitToScreen shrinks everything towards it.
        corner = UIRect.Make("corner", canvas.Rect);
        (corner.AnchorMin, corner.AnchorMax, corner.SizeDelta, corner.AnchoredPosition) = (upperLeft, upperLeft, Vector2.Zero, new Vector2(26f, -24f));
        // What shakes rests on the point that it hangs on.
        var panel = UIRect.Make("creature", corner);
        panel.SizeDelta = Vector2.Zero;
        creaturePanelShaker = panel.Object.Add(new Shaker { maxAmount = 7f });

        // Made first, so that the glow lies behind the portrait, the bar and the counters that
        // follow.
        BuildCornerGlow(panel);
        BuildPortrait(panel);
        BuildHealth(panel);
        BuildCounters(panel);
        statusPanel = CreatureStatusPanel.Make(panel);
        // Hung on the corner and not on the panel: the friends shrink with the display but do not
        // shake with it. The level plate reaches down to -121 and the first friend's crown up to
        // -136, so they do not touch.
        friends = OnlineHudCanvas.Make(corner, new Vector2(4f, -152f));
        BuildTooltip();
        BuildItemPanels();
        var covered = UIRect.Make("covered", panel).Place(upperLeft, Vector2.Zero, new Vector2(600f, 120f));
        // One rect serves as both points. It hangs on the panel, so it moves and shrinks along,
        // and LayOut does not change its 600 by 120.
        obstructor = covered.Object.Add(new UIObstructor { bottomLeftPoint = covered, topRightPoint = covered });
        // Comes last because it reaches into parts from nearly all the steps above, which are null
        // before them.
        LayOut(isCouchCoop: false);
    }

    /// <summary>
    /// Needs the root, so Build sets that first.
    /// </summary>
    private UICanvas NewCanvas(string name, SortingLayer layer) =>
        UIRect.Make(name, root).Stretch().Object.Add(new UICanvas { SortingLayer = layer });

    #region The parts

    private void BuildScreenEffects()
    {
        screenEffects = NewCanvas("low health", SortingLayers.ScreenTints);
        screenEffects.Object.Add<UIBackdrop>();
        screenEffects.Object.Active = false;
        lowHealthGradientOverlay = Widgets.Image("gradient", screenEffects.Rect, LowHealth);
        // BuildHealth fetches this group again by its type; without it the heart would have
        // nothing to beat along.
        lowHealthGradientOverlay.Object.Add<UIGroup>();
        outskirtCriticalParticles = ScreenEdges.Make(screenEffects.Rect, "outskirtCriticalParticles");
    }

    private void BuildCornerGlow(UIRect panel)
    {
        // Gets no place or size here; LayOut gives it both, as they differ between the modes.
        lowHealthRedCornerGlow = Widgets.Image("glow", panel, "fx/glow", Color.Hex("#ff2a3c"));
        lowHealthRedCornerGlow.Object.Active = false;
        var cells = UIRect.Make("blood cells", panel);
        (cells.SizeDelta, cells.AnchoredPosition) = (Vector2.Zero, new Vector2(90f, -70f));
        // With a rate of 0 it gives off nothing until the rate is raised.
        cornerBloodCells = cells.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("cornerBloodCells"), Rate = 0f });
        cells.Object.Add<UIParticles>();
    }

    private void BuildPortrait(UIRect panel)
    {
        portraitPanel = UIRect.Make("portrait", panel).Place(upperLeft, Vector2.Zero, new Vector2(PortraitSize));
        // Inset by 9 where the window is inset by 10, so a rim of 1 shows around the face: 86 wide
        // behind 84.
        Widgets.Image("ground", portraitPanel, null, Color.Hex("#2c1b3d")).Rect.Stretch(new UIEdges(9f));
        var window = UIRect.Make("window", portraitPanel).Stretch(new UIEdges(10f));
        window.Object.Add<UIMask>();
        portrait = Widgets.Image("face", window, null);
        portraitTouchArea = portraitPanel.Object.Add<TouchArea>();
        // The three flashes are made inside the window after the face, so they cover it and are
        // clipped with it, while the frame made later stays clear of them.
        redPortraitOverlayColorLerper = NewFlash("red", window, null, hurt);
        purplePortraitOverlayColorLerper = NewFlash("purple", window, null, stunned);
        greenPortraitOverlayColorLerper = NewFlash("green", window, null, poisoned);
        portraitFrame = Widgets.Image("frame", portraitPanel, "ui/portrait_frame", gildedFrame);
        var plate = Widgets.Image("level", portraitPanel, "ui/level_plate");
        // The plate hangs 17 below the portrait and covers its lowest 21.
        plate.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -17f), new Vector2(78f, 38f));
        levelTextComponent = Widgets.Heading("text", plate.Rect, 14);
        levelTextComponent.Rect.Stretch(new UIEdges(0f, 0f, 0f, 5f));
        crown = Widgets.Image("crown", portraitPanel, "ui/crown_captain");
        crown.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 30f), new Vector2(50f, 41f));
        // Stays hidden until Late finds a creature that belongs to a player and has the crown set.
        crown.Object.Active = false;
    }

    private void BuildHealth(UIRect panel)
    {
        healthPanel = Widgets.Image("health", panel, "ui/bar_frame").Rect;
        // LayOut makes the frame wider than healthbarMaxWidth by twice the border, so exactly that
        // width is left in here: 318 less 18 is 300.
        var inside = UIRect.Make("inside", healthPanel).Stretch(new UIEdges(BarBorder, BarBorder, 8f, 8f));
        // Held at the left edge over the full height and without width until the health is set, so
        // it grows and shrinks at its right end only.
        healthbarMask = UIRect.Make("mask", inside);
        var trail = Widgets.Image("damage", healthbarMask, "ui/bar_plain");
        (trail.Rect.AnchorMin, trail.Rect.AnchorMax, trail.Rect.Pivot, trail.Rect.SizeDelta) =
            (new Vector2(1f, 0f), Vector2.One, new Vector2(0f, 0.5f), Vector2.Zero);
        trail.Object.Active = false;
        (healthbarMask.AnchorMin, healthbarMask.AnchorMax, healthbarMask.Pivot, healthbarMask.SizeDelta) =
            (Vector2.Zero, Vector2.UnitY, new Vector2(0f, 0.5f), Vector2.Zero);
        // The clipping sits on this child and not on the mask above it, or the damage trail, which
        // begins at the right edge of the mask, would be cut away.
        var liquidMask = UIRect.Make("liquid", healthbarMask).Stretch();
        liquidMask.Object.Add<UIMask>();
        HealthLiquid = HealthLiquid.Make(liquidMask);
        DamageBar = healthPanel.Object.Add(new DamageBar { hud = this, yellowBar = trail });
        // Hangs on the inside and not on the mask, so it covers the whole bar however little
        // health there was. The text is made after it and stays on top.
        healthFullHealOverlayLerper = NewFlash("healed", inside, "ui/bar_plain", healed);
        healthTextComponent = Widgets.Heading("text", inside, 18);

        // The heart never rests: on a canvas of its own nothing else is drawn anew with it.
        heart = UIRect.Make("heart", panel);
        heart.Object.Add(new UICanvas { SortingLayer = SortingLayers.Hud, SortingOrder = 1, IsPixelPerfect = false });
        var beating = Widgets.Image("beating", heart, "ui/hud_heart");
        beating.KeepsAspect = true;
        // The gradient's group comes from BuildScreenEffects and lies on another canvas, so the
        // screen edge can throb with the heart.
        heartbeatThumper = beating.Object.Add(new HeartbeatThumper { beatsAlong = lowHealthGradientOverlay.Object.Get<UIGroup>() });
        splash = UIRect.Make("splash", panel);
        // A point only; LayOut puts it on the middle of the heart.
        splash.SizeDelta = Vector2.Zero;
        splash.Object.ChildIndex = 0; // numbers stay readable
        // Waits to be played, unlike a system that starts by itself.
        heartBloodSplashParticleSystem = splash.Object.Add(
            new ParticleSystem { Recipe = ParticleRecipe.Get("heartBloodSplashParticleSystem"), PlaysAtOnce = false });
        splash.Object.Add<UIParticles>();
    }

    private void BuildCounters(UIRect panel)
    {
        iconPanel = UIRect.Make("counters", panel);
        iconPanel.Object.Add(new UILayoutHorizontal { ControlsWidths = true, ControlsHeights = true, Align = UIAlign.MiddleLeft });
        // The width follows from the counters, which is why LayOut passes 0 for it and sets only
        // the height.
        iconPanel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        // Without IgnoresLayout the row would line the ground up as one more counter. The negative
        // edges let it reach beyond the row on all sides.
        Widgets.Image("ground", iconPanel, "ui/bar_plain", Color.Hex("#0c0814a0")).Rect.Stretch(new UIEdges(-14f, -17f, -1f, -1f)).IgnoresLayout = true;
        // The order of these five calls is their order in the row from left to right.
        attackPowerCounter = HudCounter.Make("attack power", iconPanel, "ui/hud_attack", Widgets.Cream);
        healthPotionsCounter = HudCounter.Make("potions", iconPanel, "ui/hud_potion", Widgets.Cream);
        keysCounter = HudCounter.Make("keys", iconPanel, "ui/hud_key", Widgets.Cream);
        soulsCounter = HudCounter.Make("souls", iconPanel, "ui/hud_soul", soulBlue);
        goldCounter = HudCounter.Make("gold", iconPanel, "ui/hud_gold", gildedFrame);

        doubleDamageParticles = attackPowerCounter.AddBurst("doubleDamageParticles");
        doubleDamageParticles.PlaysAtOnce = true;
        // Because it plays at once, its object stays off here; otherwise it would burn without
        // double damage.
        doubleDamageParticles.Object.Active = false;
        goldCircleParticleSystem = goldCounter.AddBurst("goldCircleParticleSystem");
        goldSparklesParticleSystem = goldCounter.AddBurst("goldSparklesParticleSystem");
        soulCircleParticleSystem = soulsCounter.AddBurst("soulCircleParticleSystem");
        soulBlastParticleSystem = soulsCounter.AddBurst("soulBlastParticleSystem");
        // Hung on the soul icon, so it moves with it when the row is spaced anew.
        soulBottomGlowImage = Widgets.Image("light", soulsCounter.icon.Rect, "fx/glow", Color.Hex("#6fd8ff60"));
        soulBottomGlowImage.Rect.Place(new Vector2(0.5f, 0.4f), Vector2.Zero, new Vector2(64f));
    }

    private void BuildTooltip()
    {
        // Hangs on the whole screen and not on the corner, so neither FitToScreen nor the shaking
        // of the creature's panel moves it. It is a point anchored at the lower left, from where
        // its position is measured.
        var place = UIRect.Make("usable", Widgets.WholeScreen("room", canvas.Rect));
        (place.AnchorMin, place.AnchorMax, place.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        place.Object.LocalScale = new Vector2(1.4f); // it is read in passing
        // Shaking has an object of its own, so it does not disturb the position of the one around
        // it.
        var shaken = UIRect.Make("shaken", place);
        shaken.SizeDelta = Vector2.Zero;
        interactableTooltipShaker = shaken.Object.Add(new Shaker { maxAmount = 5f });
        interactableTooltip = Tooltip.Make(shaken, new Vector2(0.5f), Vector2.Zero);
    }

    #endregion

    /// <summary>In a small window the display shrinks: the room is what one came to see.</summary>
    private void FitToScreen()
    {
        const float WidthForFullSize = 1600f, SmallestScale = 0.6f; // canvas units
        // Between the limits the scale follows the width: 1200 gives 0.75, 960 and less give 0.6,
        // 1600 and more give 1.
        corner.Object.LocalScale = new Vector2(Math.Clamp(Banner.WidthOfScreen / WidthForFullSize, SmallestScale, 1f));
    }

    /// <summary>Alone there is room for large figures; beside others everything moves together.</summary>
    private void LayOut(bool isCouchCoop)
    {
        // Only the portrait is scaled as a whole; the bar and the counters get real sizes and font
        // sizes for each mode.
        portraitPanel.Object.LocalScale = new Vector2(isCouchCoop ? 0.77f : 1f);
        var (barPlace, barHeight) = isCouchCoop ? (new Vector2(97f, -21f), 34f) : (new Vector2(140f, -12f), 40f);
        // Reads healthbarMaxWidth now, so a later change of it needs another LayOut, or the fill
        // no longer fits the frame.
        Place(healthPanel, barPlace, new Vector2(healthbarMaxWidth + 2f * BarBorder, barHeight));
        healthTextComponent.FontSize = isCouchCoop ? 15 : 18;
        heart.Place(upperLeft, Vector2.Zero, new Vector2(isCouchCoop ? 34f : 46f));
        // The pivot goes to the middle before the position is set, so that position names the
        // centre of the heart.
        heart.Pivot = new Vector2(0.5f);
        // Half the height of the bar down puts the heart level with its middle: alone at (136,
        // -32), beside others at (94, -38).
        heart.AnchoredPosition = barPlace + new Vector2(isCouchCoop ? -3f : -4f, -barHeight / 2f);
        (splash.AnchorMin, splash.AnchorMax, splash.AnchoredPosition) = (upperLeft, upperLeft, heart.AnchoredPosition);

        // Only place and height count; the fitter finds the width.
        Place(iconPanel, isCouchCoop ? new Vector2(88f, -61f) : new Vector2(118f, -60f), new Vector2(0f, isCouchCoop ? 26f : 36f));
        iconPanel.Object.Get<UILayoutHorizontal>()!.Spacing = isCouchCoop ? 9f : 20f;
        // Below the values; several players have theirs at the lower edge of the screen, so there the row stands above the name.
        Place(statusPanel.Object.Get<UIRect>()!, isCouchCoop ? new Vector2(0f, 56f) : new Vector2(118f, -104f), Vector2.Zero);
        statusPanel.Object.LocalScale = new Vector2(isCouchCoop ? 0.8f : 1f);
        // Every counter gets the same size, so a new one has to be added to this list as well as
        // to BuildCounters.
        foreach (var counter in new[] { attackPowerCounter, healthPotionsCounter, keysCounter, soulsCounter, goldCounter })
            counter.SetSize(isCouchCoop ? 21f : 32f, isCouchCoop ? 15 : 22);

        // The panel has no size, so its centre is the corner point itself. Alone the glow reaches
        // from -220 to 600 across, well past the left edge of the screen.
        var glow = lowHealthRedCornerGlow.Rect;
        (glow.AnchorMin, glow.AnchorMax, glow.Pivot) = (new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f));
        (glow.SizeDelta, glow.AnchoredPosition) = isCouchCoop
            ? (new Vector2(560f, 260f), new Vector2(169f, -50f))
            : (new Vector2(820f, 520f), new Vector2(190f, -50f));

        // The anchors and the pivot come first, because size and position are measured from them.
        static void Place(UIRect rect, Vector2 at, Vector2 size)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (upperLeft, upperLeft, upperLeft);
            (rect.Size, rect.AnchoredPosition) = (size, at);
        }
    }
}
