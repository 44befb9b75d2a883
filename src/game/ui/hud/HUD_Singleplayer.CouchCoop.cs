namespace Cindervale;

// One display for each of several players on one screen, side by side at the bottom.
public sealed partial class HUD_Singleplayer
{
    // Canvas units.
    private const float Width_CouchCoop = 346f;
    private const float Gap = 26f;
    private const float Height_CouchCoop = 84f;
    private const float HealthbarMaxWidth_CouchCoop = 250f;
    private const float LeftOfCounters_CouchCoop = 81f;
    private const float LeftOfName = 97f, EndOfName = 353f;
    private const float SizeOfSigns = 0.68f; // of what ails him, behind his name
    private const float HeightOfName = 19f;
    private const int NameSize = 15;
    private const int UsualSigns = 4; // there is always room for them: words that change their size whenever one comes or goes can't be read
    private const float BesideDisplay = 10f, LeastOnShelf = 200f;

    /// <summary>Up to the next display: with much gold the row becomes smaller.</summary>
    public const float WidthForCounters = Width_CouchCoop + Gap * 0.5f - LeftOfCounters_CouchCoop;

    private UIText? text_playerName;
    private UIImage? couchCoopPlayerNameBackgroundGlow, alarm;
    private (string Name, bool HasFallen, HealthSeverity, Debuff? Ailment, float, Language?) written;
    private Overlay? couchCoopStunOverlay, couchCoopPoisonOverlay;

    public override Overlay? CouchCoopStunOverlay => couchCoopStunOverlay;
    public override Overlay? CouchCoopPoisonOverlay => couchCoopPoisonOverlay;

    /// <summary>Where it begins and ends on the screen, in pixels.</summary>
    public float LeftPixel => PixelAt(0f);

    /// <inheritdoc cref="LeftPixel"/>
    public float RightPixel => PixelAt(Width_CouchCoop);

    /// <summary>How much of the screen lies below its upper edge, in pixels.</summary>
    public float TopPixel => UICanvas.ToPixel(corner.Object, corner.Object.Position).Y;

    /// <summary>The part of the shelf between it and the side of the screen, in pixels. Empty if it has neighbours on both sides, or if nobody could read there.</summary>
    public Box FreePixelsBeside
    {
        get
        {
            var (players, seen) = (game.activeHumanPlayers, Canvas_ScreenBounds.Seen);
            float unit = app.options.uiScale.UpscalePercentage, air = BesideDisplay * unit;
            var (left, right) = !IsForCouchCoop || !IsShown ? (0f, 0f)
                : players[0].hud == this ? (seen.Min.X + air, LeftPixel - air)
                : players[^1].hud == this ? (PixelAt(healthPanel.AnchoredPosition.X + healthPanel.Width) + air, seen.Max.X - air)
                : (0f, 0f);
            return right - left < LeastOnShelf * unit ? default : new Box(new Vector2(left, seen.Min.Y), new Vector2(right, TopPixel));
        }
    }

    /// <summary>From pixels to units of its canvas.</summary>
    private Vector2 ToDisplay(Vector2 pixel) => (pixel - new Vector2(LeftPixel, TopPixel)) * (Width_CouchCoop / (RightPixel - LeftPixel));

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
        interactableTooltip!.panel.Object.Get<UIImage>()!.Picture = Pictures.Get("ui/tooltip", profile.promptRim);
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
        couchCoopPlayerNameBackgroundGlow.Rect.Place(upperLeft, new Vector2(53f, 22f), new Vector2(240f, 62f));
        couchCoopPlayerNameBackgroundGlow.Object.ChildIndex = 0;
        alarm = Widgets.Image("alarm", panel, "ui/tag", Color.Hex("#e3203a"));
        alarm.Rect.Place(upperLeft, new Vector2(88f, 3f), new Vector2(0f, HeightOfName + 3f));
        text_playerName = Widgets.Heading("name", panel, NameSize, UIAlign.MiddleLeft);
        text_playerName.Rect.Place(upperLeft, new Vector2(LeftOfName, 2f), new Vector2(EndOfName - LeftOfName, HeightOfName));

        // The whole screen belongs to everybody: whose health is low is told by the glow behind the panel. Blood only splashes over the picture of his face, for
        // numbers are read just then.
        (lowHealthGradientOverlay.Enabled, cornerBloodCells.Object.Active) = (false, false);
        foreach (var particles in outskirtCriticalParticles)
            particles.Object.Active = false;
        screenEffects.Object.Get<UIBackdrop>()!.Enabled = false;
        splash.Object.SetParent(portrait.Object.Parent, keepWorldPlacement: false);
        splash.AnchorMin = splash.AnchorMax = new Vector2(0.5f);
        splash.AnchoredPosition = Vector2.Zero;

        interactableTooltipShaker.Object.Parent!.LocalScale = new Vector2(1.2f); // two of them may stand side by side

        WeaponInfoMinimizer!.CondenseImmediately();
        couchCoopStunOverlay = Overlay.MakeForHud(OverlayType.CouchCoopStun, canvas.Rect, Width_CouchCoop);
        couchCoopPoisonOverlay = Overlay.MakeForHud(OverlayType.CouchCoopPoison, canvas.Rect, Width_CouchCoop);
    }

    /// <summary>
    /// Whoever has fallen, is nearly dead, stunned or poisoned reads it where he looks for his health, and his friend that he needs help. Then it stands in place
    /// of his name: face and colours tell whose display it is, and both together would not fit.
    /// </summary>
    private void WriteName(CreatureStruct record)
    {
        var severity = record is { IsAlive: true, MaxHealth: > 0 } && record.GetHealthPercentage is var left && left.GetDanger() >= 0.5f
            ? left.GetHealthSeverity() : HealthSeverity.NotSevere;
        float room = EndOfName - LeftOfName - MathF.Max(statusPanel.WidthOfSigns, CreatureStatusPanel.WidthOf(UsualSigns)) * SizeOfSigns;
        var now = (record.Name, HasFallen: !record.IsAlive, severity, statusPanel.Ailment, room, Language.Current);
        if (now == written)
            return;
        written = now;
        bool isInDanger = severity != HealthSeverity.NotSevere, isNearlyDead = severity == HealthSeverity.Critical;
        string? trouble = now.HasFallen ? GetString("HUD_Fallen").InCapitals()
            : isInDanger && now.Ailment is not { Stuns: true } ? YourHealthIsLow.WordsFor(severity) : now.Ailment?.Name.InCapitals();
        text_playerName!.WriteToFit(trouble ?? UIText.Plain(record.Name), NameSize, room);
        text_playerName!.Tint = isInDanger && !isNearlyDead ? Widgets.Ember : Color.White;
        alarm!.Object.Active = isNearlyDead || now.HasFallen;
        alarm.Rect.Width = text_playerName.PreferredWidth + 2f * (text_playerName.Rect.AnchoredPosition.X - alarm.Rect.AnchoredPosition.X);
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
