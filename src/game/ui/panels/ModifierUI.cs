namespace Cindervale;

/// <summary>
/// Shows one player an item: what he holds, in a corner, or what lies in the open chest before him, above that chest.
/// On a couch both stand on the shelf beside his display, where friends who fight are not hidden; if there is no room, above the display and the chest.
/// </summary>
public sealed class ModifierUI : CinderBehaviour
{
    private const float SecondsShownToSeveral = 2.5f;

    private static readonly Box whole = new(Vector2.Zero, Vector2.One);
    private static readonly SoundEffectProfile unfoldSound = new("inspect");

    private readonly Timer timer = new();
    private NetID previousItemNetID;
    private byte numberKey;
    private bool isSmallForHero, isOnShelf;

    public HUD_Singleplayer hud = null!;
    public ModifierUIGroup CurrentGroup { get; private set; } = null!;

    public static ModifierUI Make(string name, UIRect parent, Vector2 pivot, HUD_Singleplayer hud)
    {
        var place = UIRect.Make(name, parent, active: false);
        (place.AnchorMin, place.AnchorMax, place.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        return place.Object.Add(new ModifierUI { hud = hud, group = place.Object.Add<UIGroup>(), CurrentGroup = ModifierUIGroup.MakeOverRoom(place, pivot) });
    }

    public UIRect Place => Object.Get<UIRect>()!;

    /// <summary>The next item is shown anew, even if it is the last one.</summary>
    public void ResetModifierUICache() => previousItemNetID = NetID.zero;

    public void HideModifierUINow() => Object.Active = false;

    /// <summary>Or else it waits for the end of a fight, and other words may have its place.</summary>
    public bool IsSeen => Object.ActiveInTree && group.Alpha > 0f;

    public override void Frame()
    {
        if (currentChest != null
            ? lastPlaced < Clock.FrameNumber - 1
            : hud.IsForCouchCoop && timer.IsDone && hud.Player?.creature is not { IsUsingWeaponSelector: true })
        {
            Object.Active = false;
        }
        else if (currentChest == null)
        {
            KeepNumberKey();
            CurrentGroup.ShowWhetherInHand();
            if (hud.IsForCouchCoop && hud.Player?.creature is { } creature)
                MakeRoomFor(creature);
            else
                group.Alpha = HudGround.StepBack(group.Alpha, AlphaInHand);
        }
    }

    #region On the shelf of a couch

    private const float AboveEdge = 6f; // canvas units

    /// <summary>It is read there.</summary>
    public bool IsOnShelf => isOnShelf && Object.ActiveInTree;

    /// <param name="unit">Pixels of a canvas unit.</param>
    /// <param name="place">Where its lower left corner belongs, in pixels.</param>
    /// <returns>False if it has to stand somewhere else.</returns>
    public bool FindPlaceOnShelf(float unit, out Vector2 place, out float scale)
    {
        var free = hud.FreePixelsBeside;
        float width = CurrentGroup.Object.Get<UIRect>()!.Width * unit;
        scale = MathF.Min(hud.ScaleForScreen, free.Width / (CurrentGroup.FullWidth * unit));
        place = new Vector2(free.Max.X < hud.RightPixel ? free.Max.X - width * scale : free.Min.X, free.Min.Y + AboveEdge * unit);
        return isOnShelf = free.Width > 0f;
    }

    /// <summary>What of it lies over the room.</summary>
    private Box PartOverRoom
    {
        get
        {
            if (!isOnShelf)
                return whole;
            var box = CurrentGroup.panel.PixelBox;
            return whole with { Min = new Vector2(0f, Math.Clamp((hud.TopPixel - box.Min.Y) / MathF.Max(1f, box.Height), 0f, 1f)) };
        }
    }

    #endregion

    #region In the hand

    /// <param name="creature">Whose weapon it is.</param>
    /// <param name="forceAnimate">Inherit lets it pop, like everything new.</param>
    /// <param name="caller">The wheel leads over the same weapon again and again.</param>
    public void SetForInventoryItem(Creature creature, ForceBool forceAnimate, ModifierUICaller caller)
    {
        var record = creature.creatureStruct;
        if (record.parentNetIDDatabase?.GetInventoryItemStruct(record.inventoryStruct.currentMainItemNetID) is not { } item)
            return;
        if (game.IsCouchCoop && hud.Player?.frameNumberTempItemThrown == Clock.FrameNumber)
        {
            HideModifierUINow(); // the weapon only comes back after a throw: no news
            return;
        }

        if (hud.IsForCouchCoop && item.netID == previousItemNetID && caller != ModifierUICaller.WeaponWheel)
            return; // it goes along into the next room
        ShowForAMoment();
        if (caller == ModifierUICaller.WeaponWheel && item.netID == previousItemNetID)
            return;
        previousItemNetID = item.netID;
        ShowInHand(item);
        if (forceAnimate != ForceBool.ForceFalse)
            CurrentGroup.Animate(withCircle: true);
    }

    private void ShowInHand(InventoryItemStruct item)
    {
        numberKey = ModifierUIGroup.NumberKeyOf(item);
        CurrentGroup.ShowOverRoom(item, viewer: null, ModifierUIView.Full, hud.ColorAmongSeveral);
    }

    /// <summary>Whoever sells a weapon, or arranges his wheel, moves the others to other keys.</summary>
    private void KeepNumberKey()
    {
        if (hud.Player?.CreatureStruct is { } record && record.inventoryStruct.currentMainItemNetID == previousItemNetID
            && record.parentNetIDDatabase?.GetInventoryItemStruct(previousItemNetID) is { } item && ModifierUIGroup.NumberKeyOf(item) != numberKey)
        {
            ShowInHand(item);
        }
    }

    /// <summary>Only where several share the screen; whoever plays alone always sees it.</summary>
    public void ShowForAMoment()
    {
        if (isSmallForHero && !Object.Active && !CurrentGroup.minimizer.IsCondensed)
            CurrentGroup.Expand(duration: 0f);
        isSmallForHero &= Object.Active;
        timer.SetNewDuration(SecondsShownToSeveral);
        Object.Active = true;
    }

    /// <summary>It becomes small before it covers its own hero, and stays so until it goes.</summary>
    private void MakeRoomFor(Creature hero)
    {
        if (!isSmallForHero && !CurrentGroup.minimizer.IsCondensed && hero.body is { } body && Covers(CurrentGroup.FullPixelBox, body))
        {
            isSmallForHero = true;
            CurrentGroup.Condense(duration: 0f);
        }

        StepBackBehindHeroes();
    }

    /// <summary>What is in the hand is no news to whoever faces a foe, unless he chooses it right now.</summary>
    private float AlphaInHand => PartOverRoom is not { Height: > 0f } part ? 1f
        : hud.Player?.creature is not { IsUsingWeaponSelector: true } ? HudGround.AlphaOf(CurrentGroup.panel, part)
        : HudGround.FighterIsBehind(CurrentGroup.panel, part) ? HudGround.FaintBeforeHeroes : 1f;

    private static bool Covers(in Box pixels, CreatureBody body) =>
        pixels.Contains(Camera.Main!.ToPixel(body.eyePoint.Position)) || pixels.Contains(Camera.Main.ToPixel(body.CenterPointPosition));

    #endregion

    #region In a chest

    private const float AbovePrompt = 12f, AboveItem = 22f, TopMargin = 26f; // canvas units
    private const float FadePerSecond = 10f;

    private readonly PlaceByThing placeByChest = new();
    private DungeonRoomObject_TreasureChest? currentChest;
    private ModifierUIView view;
    private int lastPlaced;
    private UIGroup group = null!;

    /// <summary>Of several players who look into chests, the first one reads, but for those who read beside their displays.</summary>
    private bool IsFree
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.hud?.ModifierUIForChest is { isOnShelf: false } other && other != this && other.Object.ActiveInTree)
                    return false;
            }

            return true;
        }
    }

    /// <summary>In every frame in which somebody stands before it.</summary>
    public void SetForTreasureChest(DungeonRoomObject_TreasureChest chest, InventoryItemStruct item, Creature viewer)
    {
        if (!hud.IsShown || !IsFree)
            return;
        var newView = viewer.IsInspectingTreasureChest ? ModifierUIView.Full : ModifierUIView.Truncated;
        bool isOther = !Object.Active || currentChest != chest, isNew = isOther || previousItemNetID != item.netID || view != newView;
        lastPlaced = Clock.FrameNumber;
        if (isNew)
        {
            if (newView == ModifierUIView.Full)
                unfoldSound.PlaySoundEffect();
            (currentChest, previousItemNetID, view) = (chest, item.netID, newView);
            Object.Active = true;
            group.Alpha = WaitsWithPrompt ? 0f : 1f;
            CurrentGroup.ShowOverRoom(item, viewer, view, hud.ColorAmongSeveral);
            CurrentGroup.Animate(withCircle: isOther);
            game.bigRoomName.BeginFadingOutIfNeeded(); // it stands in the same place
        }

        if (FindPlaceOnShelf(app.options.uiScale.UpscalePercentage, out var corner, out float scale))
        {
            Place.AnchoredPosition = corner * app.options.uiScale.DownscalePercentage + new Vector2(CurrentGroup.FullWidth * scale * 0.5f, 0f);
            Object.LocalScale = new Vector2(scale);
            CurrentGroup.PointNowhere();
        }
        else
        {
            StandBy(chest.interactable.TooltipPointPosition, isNew);
        }

        StepBackBehindHeroes();
    }

    private void StandBy(Vector2 point, bool isNew)
    {
        placeByChest.Find(point, AboveChest, new Vector2(CurrentGroup.FullWidth, CurrentGroup.Height), hud, isNew);
        (Place.AnchoredPosition, Object.LocalScale) = (placeByChest.At, new Vector2(placeByChest.Scale));
        CurrentGroup.PointTo(
            (GameCamera.ConvertWorldPointToPixelPointWithUIScaling(point).X - placeByChest.At.X) / placeByChest.Scale, isUpwards: placeByChest.IsBelow);
    }

    private bool WaitsWithPrompt => currentChest != null && !isOnShelf && hud.interactableTooltip!.waits;

    private float AboveChest => hud.HeightOfPromptInRoom is > 0f and var prompt ? prompt + AbovePrompt : AboveItem;

    /// <summary>Whoever leaps up to it is still seen, and so is a friend who fights there.</summary>
    private void StepBackBehindHeroes()
    {
        bool isBefore = currentChest == null ? AlphaInHand < 1f : PartOverRoom is { Height: > 0f } part && HudGround.FighterIsBehind(CurrentGroup.panel, part);
        float most = FadePerSecond * Clock.Delta;
        group.Alpha += Math.Clamp((WaitsWithPrompt || isBefore ? 0f : 1f) - group.Alpha, -most, most);
    }

    /// <summary>Where the panel of a chest ends in the room, so that the camera can make room for it. Null while none is shown.</summary>
    public Vector2? TopInRoom
    {
        get
        {
            if (!Object.ActiveInTree || isOnShelf || !currentChest.Exists() || placeByChest.IsBelow)
                return null;
            float height = AboveChest + CurrentGroup.Height * hud.ScaleForScreen + TopMargin;
            return currentChest.interactable.TooltipPointPosition.PlusY(height * app.options.uiScale.UpscalePercentage / Camera.Main!.PixelsPerUnit);
        }
    }

    #endregion
}
