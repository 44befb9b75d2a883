/*
 * Builds the chooser's panel once in OnCreated, fits it to an occasion in Arrange, and redraws it
 * in SetCurrentIcon for each change of the current choice. Arrange has to come first: it calls
 * MakeIcons, which fills shown, and SetCurrentIcon goes through shown to put an offer on each
 * icon. Both read mode and offers, which have to be set before. Starting weapons go round in a
 * ring of five icons with the chosen one in the middle; in the other modes each offer has its own
 * icon.
 */
namespace Cindervale;

// A panel in the middle of the screen: what it is about, the choices, what the chosen one brings, and below it what a locked one asks for.
public sealed partial class QuasiModalCanvas
{
    // Canvas units.
    private const float PanelHeight_Default = 400f;
    private const float PanelHeight_MagicMirror = 422f;
    private const float PanelHeight_DemonStatueWithBonus = 456f;
    private const float DefaultWidth = 540f;
    /// <summary>
    /// PlaceOfIcon compares the panel's width with exactly this number, so only a language whose
    /// quasiModalWidthOverride is 590 gets the wider places.
    /// </summary>
    private const float WidthForLongWords = 590f;
    private const float HeightWithUnderneath = 42f, HeightAlone = 4f; // of its middle above that of the screen
    private const float HeightOfName = 62f; // above the panel
    /// <summary>
    /// The panel's left edge lies here: with a width of 540 its middle is at 110 + 270 = 380.
    /// </summary>
    private const float BesideMirror = 110f; // from the middle of the screen: whoever tries a body on stands there
    private const float MiddleOfIcons = -163f;
    private const float ChosenScale = 1.38f;

    /// <summary>The chooser is read from the sofa.</summary>
    private const float Enlarged = 1.3f;

    private const float RaysTurn = 8f; // degrees a second

    /// <summary>
    /// For the weapon ring, from left to right. The length of containerPlaces is the number of
    /// icons, so all three arrays need the same length, and an odd one so that there is a middle.
    /// </summary>
    private static readonly float[] containerPlaces = [-190f, -113f, 0f, 113f, 190f], containerPlaces_wide = [-215f, -124f, 0f, 124f, 215f];
    private static readonly float[] containerScales = [0.55f, 0.8f, ChosenScale, 0.8f, 0.55f];

    private readonly List<ChooserIcon> icons = [];
    /// <summary>
    /// -1 means that nothing has been drawn on the icon since Arrange. Its Count says how many
    /// icons are in use; the list of icons itself only grows and may hold spare ones.
    /// </summary>
    private readonly List<int> shown = []; // the offer on each icon in use

    private UIRect fitted = null!, panel = null!, bonusPanel = null!;
    private UIRect topPoint = null!, bottomPoint = null!;
    private Scaler popping = null!, titleScaler = null!;
    private UIText title = null!, subtitle = null!, bottomTitle = null!, bottomDescription = null!, bonusTitle = null!, bonusDescription = null!;
    private UIImage rays = null!, bottomGlow = null!, bonusStar = null!;
    private TouchArea arrow_left = null!, arrow_right = null!;
    private Button button_confirm = null!, button_cancel = null!;
    private SceneObject playerName = null!, couchCoopOverlay = null!, levelUpSparkles = null!;
    private UnderneathPanel underneath = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, order: -2); // below a pause
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.3f));
        var stripes = Widgets.Shade("overlay", canvas.Rect, Color.White, "ui/progress_stripe");
        stripes.Repeats = true;
        couchCoopOverlay = stripes.Object;
        fitted = Widgets.Group("fitted", canvas.Rect, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        var enlarged = Widgets.Group("enlarged", fitted, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        popping = enlarged.Object.Add(new Scaler
        {
            scaleA = new Vector2(Enlarged * 0.95f),
            scaleB = new Vector2(Enlarged),
            duration = 0.12f,
            canvasGroup = enlarged.Object.Add<UIGroup>(),
        });
        popping.timer.useUnscaledTime = true;
        levelUpSparkles = UIRect.Make("sparkles", enlarged).Object; // those behind the panel are not seen
        levelUpSparkles.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("levelUpSparkles") });
        levelUpSparkles.Add<UIParticles>();
        panel = Widgets.Image("panel", enlarged, "ui/panel").Rect;

        // Cuts the rays and the glow off at the panel's inner edge: the rays are 620 wide, the
        // panel usually 540. The icons are children of the panel itself, so this mask does not cut
        // them.
        var window = UIRect.Make("window", panel).Stretch(new UIEdges(14f));
        window.Object.Add<UIMask>();
        rays = Widgets.Image("rays", window, "fx/rays");
        // Late turns the rays and ShowOn puts them behind the chosen icon, so their pivot is the
        // middle and not the top edge.
        rays.Rect.Place(new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(620f)).Pivot = new Vector2(0.5f);
        bottomGlow = Widgets.Image("glow", window, "fx/glow");
        bottomGlow.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -150f), new Vector2(460f, 190f));

        var ribbon = Widgets.Image("ribbon", panel, "ui/ribbon").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 28f), new Vector2(331f, 65f));
        title = Widgets.Heading("title", ribbon, 26);
        title.Rect.Stretch(new UIEdges(0f, 0f, 0f, 8f));
        subtitle = Line(Widgets.Label("subtitle", panel, 17, tint: Widgets.Lilac), -46f, 30f);
        arrow_left = Arrow("left", 24f, isMirrored: true);
        arrow_right = Arrow("right", -24f, isMirrored: false);
        bottomTitle = Widgets.Heading("name", panel, 25);
        titleScaler = bottomTitle.Object.Add(new Scaler { scaleA = new Vector2(1.08f), duration = 0.12f });
        titleScaler.timer.useUnscaledTime = true;
        bottomDescription = Widgets.Label("what it brings", panel, 19, UIAlign.UpperCentre);

        bonusPanel = Widgets.Image("bonus", panel, "ui/row").Rect;
        bonusPanel.Place(new Vector2(0.5f, 0f), new Vector2(0f, 90f), new Vector2(DefaultWidth - 80f, 46f));
        bonusStar = Widgets.Image("star", bonusPanel, "icon/bonus_reward_star");
        bonusStar.KeepsAspect = true;
        bonusStar.Rect.Place(new Vector2(0f, 0.5f), new Vector2(16f, 0f), new Vector2(26f));
        bonusTitle = Widgets.Label("title", bonusPanel, 17, UIAlign.MiddleLeft);
        bonusTitle.Rect.Stretch(new UIEdges(54f, 18f, 0f, 0f));
        bonusDescription = Widgets.Label("what it brings", bonusPanel, 17, UIAlign.MiddleRight);
        bonusDescription.Rect.Stretch(new UIEdges(18f, 18f, 0f, 0f));

        button_cancel = Button.Make("cancel", panel, 218f, fontSize: 18, isQuiet: true);
        button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-119f, 22f), new Vector2(218f, Button.Height));
        button_confirm = Button.Make("confirm", panel, 218f, fontSize: 18);
        button_confirm.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(119f, 22f), new Vector2(218f, Button.Height));
        underneath = new UnderneathPanel(panel);
        playerName = MakePlayerName();
        topPoint = Widgets.Group("top", panel, new Vector2(0.5f, 1f), new Vector2(0f, 32f), Vector2.Zero);
        bottomPoint = Widgets.Group("bottom", panel, new Vector2(0.5f, 0f), Vector2.Zero, Vector2.Zero);

        TouchArea Arrow(string name, float x, bool isMirrored)
        {
            var arrow = Widgets.Image(name, panel, "ui/page_arrow");
            arrow.KeepsAspect = true;
            arrow.Rect.Place(new Vector2(isMirrored ? 0f : 1f, 1f), new Vector2(x, MiddleOfIcons + 20f), new Vector2(32f, 40f));
            // With the pivot in the middle, the scale of -1 mirrors the arrow where it stands.
            arrow.Rect.Pivot = new Vector2(0.5f);
            arrow.Object.LocalScale = new Vector2(isMirrored ? -1f : 1f, 1f);
            return arrow.Object.Add<TouchArea>();
        }
    }

    /// <summary>
    /// 480 wide whatever the panel's width is. RoomForLongDescriptions measures with the same 480,
    /// so both have to change together.
    /// </summary>
    private static UIText Line(UIText text, float top, float height)
    {
        text.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, top), new Vector2(DefaultWidth - 60f, height));
        return text;
    }

    #region Arranging

    /// <summary>
    /// Read with (int)mode, so the rows have to keep the order of QuasiModalMode.
    /// </summary>
    private static readonly (string Title, string Subtitle, string Confirm)[] words =
    [
        ("COMMON_LevelUp", "LevelUp_SelectYourRewardForReachingLevelX", "COMMON_Acquire"),
        ("Interactable_WeaponSelect", "Interactable_WeaponSelect_Description", "COMMON_Take"),
        ("Interactable_CharacterSelect", "Interactable_CharacterSelect_Description", "COMMON_Choose"),
        ("Interactable_DifficultySelect", "Interactable_DifficultySelect_Description", "COMMON_Choose"),
    ];

    /// <summary>
    /// The order matters: the panel gets its width before the icons are placed by it, ShowPlayer
    /// decides on the name before the top point is set, and both points stand before the visibility
    /// is checked.
    /// </summary>
    private void Arrange(Player player)
    {
        bool hasBonus = mode == QuasiModalMode.Reward && rewardSet!.OffersBonus;
        bool mayAskForMore = mode is QuasiModalMode.StartingWeapon or QuasiModalMode.Character;
        float width = Language.Current.quasiModalWidthOverride >= 1 ? Language.Current.quasiModalWidthOverride : DefaultWidth;
        float height = hasBonus ? PanelHeight_DemonStatueWithBonus : mode == QuasiModalMode.Character ? PanelHeight_MagicMirror : PanelHeight_Default;
        bool isMirror = mode == QuasiModalMode.Character;
        panel.Place(new Vector2(0.5f), new Vector2(isMirror ? BesideMirror + width / 2f : 0f, hasBonus || mayAskForMore ? HeightWithUnderneath : HeightAlone),
            new Vector2(width, height + RoomForLongDescriptions));

        title.WriteToFit(GetString(words[(int)mode].Title).InCapitals(), 26, 230f);
        subtitle.WriteToFit(GetString(words[(int)mode].Subtitle).Replace("[x]", $"{rewardSet?.creatureLevel}", StringComparison.Ordinal)
            .Replace("[color_start]", "<color=#eabf74>", StringComparison.Ordinal).Replace("[color_stop]", "</color>", StringComparison.Ordinal),
                17, DefaultWidth - 60f);
        bonusTitle.Text = GetString("LevelUp_BonusReward");
        bonusPanel.Object.Active = hasBonus;
        arrow_left.Object.Active = arrow_right.Object.Active = mode == QuasiModalMode.StartingWeapon;
        bottomGlow.Object.Active = levelUpSparkles.Active = mode == QuasiModalMode.Reward;
        Line(bottomTitle, isMirror ? -262f : -240f, 34f);
        Line(bottomDescription, isMirror ? -298f : -280f, 60f);
        button_cancel.UpdateButton(player, player.menusGoBack, GetString("Menus_Cancel"), null, touchscreen_showGlyphs: true);
        ShowPlayer(player);
        MakeIcons(mode == QuasiModalMode.StartingWeapon ? containerPlaces.Length : offers.Count);

        // At the mirror the panel stands to the right, so it is its right edge that may leave the
        // screen; the points move there from the panel's middle.
        float right = isMirror ? width / 2f : 0f;
        // Room for the largest panel underneath is kept from the start, as a locked choice may be
        // reached later.
        bottomPoint.AnchoredPosition = new Vector2(right, mayAskForMore ? -UnderneathPanel.LargestHeight : 0f);
        topPoint.AnchoredPosition = new Vector2(right, playerName.Active ? HeightOfName + 30f : 32f);
        // Makes room for the name. This does not add up from one occasion to the next, since Place
        // has set the position afresh above.
        if (playerName.Active)
            panel.AnchoredPosition -= new Vector2(0f, 18f);
        // Back to the resting scale, so that the check below measures the full size and not a pop
        // that was cut short.
        popping.ResetScale();
        fitted.Object.EnsurePanelIsVisible(topPoint.Object, bottomPoint.Object, factorInScreenBoundOptions: true);
        popping.BeginScaling();
    }

    /// <summary>The same for all choices, so that nothing jumps.</summary>
    private float RoomForLongDescriptions
    {
        // Writes each description into bottomDescription to measure it and leaves the last one
        // there until SetCurrentIcon writes the right one. Since highest starts at 36, the result
        // is never negative: heights of 24 and 58 give 22.
        get
        {
            const float UsualRoom = 36f;
            float highest = UsualRoom;
            foreach (var offer in offers)
            {
                bottomDescription.Text = offer.Description;
                highest = MathF.Max(highest, bottomDescription.HeightAt(DefaultWidth - 60f));
            }

            return highest - UsualRoom;
        }
    }

    private void MakeIcons(int total)
    {
        while (icons.Count < total)
            icons.Add(ChooserIcon.Make(panel));
        shown.Clear();
        for (int i = 0; i < icons.Count; i++)
        {
            icons[i].Object.Active = i < total;
            if (i >= total)
                continue;
            icons[i].Rect.AnchoredPosition = PlaceOfIcon(i, total);
            // Makes ShowOn draw the icon anew, which may still carry a picture from the last
            // occasion.
            shown.Add(-1);
        }
    }

    private Vector2 PlaceOfIcon(int index, int total)
    {
        switch (mode)
        {
            case QuasiModalMode.StartingWeapon:
                return new Vector2((panel.Width == WidthForLongWords ? containerPlaces_wide : containerPlaces)[index], MiddleOfIcons + 8f);
            case QuasiModalMode.Character:
                // A last row that is not full is centred by its own number. With five to a row and
                // seven offers, index 6 is in row 1 with inRow 2 and column 1, so x = 0.5 * 92 =
                // 46 and y = -122 - 90 = -212.
                int inRow = Math.Min(MagicMirror_IconsPerRow, total - index / MagicMirror_IconsPerRow * MagicMirror_IconsPerRow);
                return new Vector2((index % MagicMirror_IconsPerRow - (inRow - 1) / 2f) * 92f, -122f - index / MagicMirror_IconsPerRow * 90f);
            default:
                return new Vector2((index - (total - 1) / 2f) * 157f, MiddleOfIcons + 8f);
        }
    }

    #endregion

    /// <summary>Shows what that choice is, brings, and asks for.</summary>
    private void SetCurrentIcon(int index)
    {
        // Comes first, because ShowOn compares with it.
        current = index;
        // In the ring the middle icon gets the chosen offer and the others its neighbours. With
        // three offers and index 0 the five icons show 1, 2, 0, 1, 2. Adding twice the count keeps
        // the sum from going negative even with a single offer; there has to be at least one.
        for (int i = 0; i < shown.Count; i++)
            ShowOn(i, mode == QuasiModalMode.StartingWeapon ? (index + i - shown.Count / 2 + 2 * offers.Count) % offers.Count : i);

        var offer = offers[index];
        bottomTitle.WriteToFit(offer.Name, 25, panel.Width - 50f);
        (bottomTitle.Tint, bottomDescription.Text) = (offer.TitleColor, offer.Description);
        titleScaler.BeginScaling();
        if (mode != QuasiModalMode.StartingWeapon)
            canvasMenu.changeSelectionSoundProfile.PlaySoundEffect();
        rays.Tint = offer.ChosenSeat.WithAlpha(0.2f);
        bottomGlow.Tint = offer.Seat.WithAlpha(0.35f);

        // Written whether or not the row is to be seen, which Arrange decides. In a set with a
        // bonus, a choice without one shows a pale none, so the row does not come and go.
        bool brings = offer.Bonus != null;
        bonusDescription.Text = offer.Bonus?.RewardString ?? GetString("COMMON_None");
        (bonusTitle.Tint, bonusDescription.Tint, bonusStar.Tint) =
            brings ? (Widgets.Ember, Widgets.Cream, Color.White) : (Widgets.Lilac.WithAlpha(0.5f), Widgets.Lilac.WithAlpha(0.5f), Color.White.WithAlpha(0.3f));

        underneath.Show(offer.ToUnlock, offer.TaskID);
        if (offer.ToUnlock != null)
        {
            button_confirm.UpdateButton_SetAsLocked(GameState.Player);
        }
        else
        {
            button_confirm.UpdateButton(
                GameState.Player, GameState.Player?.menusGoForward, GetString(words[(int)mode].Confirm), null, touchscreen_showGlyphs: true);
        }
    }

    /// <summary>
    /// The first number is the place in the row, the second the offer put there; outside the weapon
    /// ring they are the same.
    /// </summary>
    private void ShowOn(int icon, int index)
    {
        var offer = offers[index];
        if (shown[icon] != index)
            icons[icon].Show(offer.Icon, offer.Seat, offer.ToUnlock != null, offer.Bonus != null, offer.ChosenSeat);
        shown[icon] = index;
        // In a ring of two offers with index 0 the icons show 0, 1, 0, 1, 0; only the middle one
        // may count as chosen.
        bool isChosen = index == current && (mode != QuasiModalMode.StartingWeapon || icon == shown.Count / 2);
        float scale = mode switch
        {
            QuasiModalMode.StartingWeapon => containerScales[icon],
            QuasiModalMode.Character => isChosen ? 0.96f : 0.82f,
            _ => isChosen ? ChosenScale : 1f,
        };
        icons[icon].EnableGlow(isChosen, scale, animate: true);
        if (!isChosen)
            return;
        icons[icon].Object.ChildIndex = int.MaxValue; // its light lies over its neighbours
        // The icon is placed from the top of the panel, the rays from that of the window, which
        // lies 14 lower.
        rays.Rect.AnchoredPosition = icons[icon].Rect.AnchoredPosition + new Vector2(0f, 14f);
    }

    /// <summary>
    /// Gives the index of the offer, not of the icon. Copies of the current offer in the ring are
    /// passed over, and null means that no other offer is touched.
    /// </summary>
    private int? FindTouchedIcon()
    {
        for (int i = 0; i < shown.Count; i++)
        {
            if (icons[i].touchArea.IsDown && shown[i] != current)
                return shown[i];
        }
        return null;
    }

    private void FollowMouse(Player player)
    {
        // Only a mouse that has moved changes anything, so a resting one does not light up an icon
        // again after EnableGlow has put its light out.
        for (int i = 0; i < shown.Count && Pointer.HasMoved; i++)
            icons[i].ShowPointer(player.IsUsingKeyboard && shown[i] != current && icons[i].touchArea.PositionIsInside(Pointer.Position));
    }

    /// <summary>
    /// A full turn takes 45 seconds, also while game time stands still.
    /// </summary>
    public override void Late() => rays.Object.LocalAngle -= RaysTurn * Clock.UnscaledDelta;

    #region Whose choice it is

    private SceneObject MakePlayerName()
    {
        var whole = Widgets.Group("player", panel, new Vector2(0.5f, 1f), new Vector2(0f, HeightOfName), new Vector2(1f, 30f));
        whole.Object.Add(new UILayoutHorizontal { Spacing = 14f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        whole.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        Side("left");
        Widgets.Heading("name", whole, 20);
        Side("right");
        return whole.Object;

        void Side(string name)
        {
            var line = Widgets.Image(name, whole, "ui/streak");
            line.Object.Add(new UISizeWish { PreferredWidth = 90f, PreferredHeight = 10f });
        }
    }

    /// <summary>
    /// The name is shown only if several people play, and the stripes only if they also share one
    /// machine and choose a reward.
    /// </summary>
    private void ShowPlayer(Player player)
    {
        playerName.Active = game.TotalHumanPlayers > 1;
        couchCoopOverlay.Active = playerName.Active && mode == QuasiModalMode.Reward && !device.isOnline;
        if (!playerName.Active)
            return;
        var colors = player.CouchCoopProfile;
        var name = playerName.Child(1).Get<UIText>()!;
        name.Text = UIText.Plain(player.Name ?? player.LocalisedPlayerX);
        (name.Tint, name.Outline) = (colors.quasiModalNameColor, new UIOutline(colors.quasiModalNameOutlineColor, 3f));
        playerName.Child(0).Get<UIImage>()!.Tint = playerName.Child(2).Get<UIImage>()!.Tint = colors.quasiModalLineColor;
        couchCoopOverlay.Get<UIImage>()!.Tint = colors.quasiModalDiagonalColor.WithAlpha(0.12f);
    }

    #endregion
}
