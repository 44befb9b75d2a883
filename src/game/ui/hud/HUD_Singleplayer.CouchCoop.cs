namespace Cindervale;

// One display for each of several players on one screen, side by side at the bottom.
public sealed partial class HUD_Singleplayer
{
    // Canvas units.
    private const float Width_CouchCoop = 346f;
    private const float Gap = 26f;
    private const float Height_CouchCoop = 105f;
    private const float HealthbarMaxWidth_CouchCoop = 250f;

    private UIText? text_playerName;
    private UIImage? couchCoopPlayerNameBackgroundGlow;
    private Overlay? couchCoopStunOverlay, couchCoopPoisonOverlay;

    public override Overlay? CouchCoopStunOverlay => couchCoopStunOverlay;
    public override Overlay? CouchCoopPoisonOverlay => couchCoopPoisonOverlay;

    /// <summary>Where it begins and ends on the screen, in pixels.</summary>
    public float LeftPixel => PixelAt(0f);

    /// <inheritdoc cref="LeftPixel"/>
    public float RightPixel => PixelAt(Width_CouchCoop);

    /// <summary>How much of the screen lies below its upper edge, in pixels.</summary>
    public float TopPixel => UICanvas.ToPixel(corner.Object, corner.Object.Position).Y;

    private float PixelAt(float x) => UICanvas.ToPixel(corner.Object, corner.Object.ToWorld(new Vector2(x, 0f))).X;

    public bool IsForCouchCoop => couchCoopStunOverlay != null;

    /// <summary>Turns a new display into that of one of several players. Later runs only bring it up to date.</summary>
    public void InitForCouchCoop(int playerIndex, int totalPlayers)
    {
        Object.Name = $"HUD Couch Co-op {playerIndex}";
        if (!IsForCouchCoop)
            BecomeSmall();
        RepositionForCouchCoop(playerIndex, totalPlayers);

        var profile = db.GetCouchCoopPlayerProfile(playerIndex);
        portraitFrame.Tint = profile.hudCornerColor;
        couchCoopPlayerNameBackgroundGlow!.Tint = profile.hudPlayerNameBackgroundGlowColor.WithAlpha(0.75f);
        soulBottomGlowImage.Tint = profile.soulColor_hud_bottomGlow.WithAlpha(0.4f);
        soulsCounter.number.Tint = profile.soulColor_core;
        soulsCounter.icon.Picture = Pictures.Get("ui/hud_soul", profile.hudSoul);
    }

    private void BecomeSmall()
    {
        healthbarMaxWidth = HealthbarMaxWidth_CouchCoop;
        (root.AnchorMin, root.AnchorMax, root.Pivot, root.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        corner.AnchoredPosition = Vector2.Zero;
        LayOut(isCouchCoop: true);

        var panel = creaturePanelShaker.Object.Get<UIRect>()!;
        couchCoopPlayerNameBackgroundGlow = Widgets.Image("name glow", panel, "fx/glow");
        couchCoopPlayerNameBackgroundGlow.Rect.Place(upperLeft, new Vector2(60f, 22f), new Vector2(240f, 62f));
        couchCoopPlayerNameBackgroundGlow.Object.ChildIndex = 0;
        text_playerName = Widgets.Heading("name", panel, 15, UIAlign.MiddleLeft);
        text_playerName.Rect.Place(upperLeft, new Vector2(104f, 1f), new Vector2(240f, 20f));

        // The whole screen belongs to everybody: whose health is low is told by the glow behind the panel, and by the blood below it.
        lowHealthGradientOverlay.Enabled = false;
        for (int i = 0; i < outskirtCriticalParticles.Length; i++)
            outskirtCriticalParticles[i].Object.Active = i == 2;
        screenEffects.Object.Get<UIBackdrop>()!.Enabled = false;
        screenEffects.Rect.Place(Vector2.Zero, new Vector2(0f, -Height_CouchCoop), new Vector2(Width_CouchCoop, Height_CouchCoop));
        outskirtCriticalParticles[2].ShapeSize = new Vector2(Width_CouchCoop / 100f, 0.25f);

        var usable = interactableTooltipShaker.Object.Parent!.Get<UIRect>()!;
        // Above the row of debuffs.
        (usable.AnchorMin, usable.AnchorMax, usable.AnchoredPosition) = (Vector2.Zero, Vector2.Zero, new Vector2(Width_CouchCoop / 2f, 64f));
        usable.Object.LocalScale = Vector2.One;
        interactableTooltip!.maxWidth = Width_CouchCoop;

        couchCoopStunOverlay = Overlay.MakeForHud(OverlayType.CouchCoopStun, canvas.Rect, Width_CouchCoop);
        couchCoopPoisonOverlay = Overlay.MakeForHud(OverlayType.CouchCoopPoison, canvas.Rect, Width_CouchCoop);
    }

    public override void OnScreenResolutionChanged(int playerIndex, int totalPlayers)
    {
        if (IsForCouchCoop)
            RepositionForCouchCoop(playerIndex, totalPlayers);
        else
            FitToScreen();
    }

    private void RepositionForCouchCoop(int playerIndex, int totalPlayers)
    {
        int width = (int)Canvas_ScreenBounds.Seen.Size.X;
        root.AnchoredPosition = new Vector2(CouchCoopX(playerIndex, totalPlayers, width), Height_CouchCoop);
    }

    /// <summary>The left edge of a display: all together stand in the middle of the screen.</summary>
    public static float CouchCoopX(int playerIndex, int totalPlayers, int screenWidth)
    {
        if (totalPlayers is < 2 or > 4 || playerIndex < 0 || playerIndex >= totalPlayers)
            return 0f;
        float gap = totalPlayers == 2 ? 2f * Gap : Gap; // two have room to breathe
        float all = totalPlayers * Width_CouchCoop + (totalPlayers - 1) * gap;
        return screenWidth / 2f - all / 2f + playerIndex * (Width_CouchCoop + gap);
    }
}
