namespace Cindervale;

/// <summary>
/// Shows one player an item: what he holds, in a corner or above his display, or what lies in the open chest before him, above that chest.
/// </summary>
public sealed class ModifierUI : CinderBehaviour
{
    private const float SecondsShownToSeveral = 2.5f;

    private static readonly SoundEffectProfile unfoldSound = new("inspect");

    private readonly Timer timer = new();
    private NetID previousItemNetID;

    public HUD_Singleplayer hud = null!;
    public Shaker shaker = null!;
    public ModifierUIGroup CurrentGroup { get; private set; } = null!;

    public static ModifierUI Make(string name, UIRect parent, Vector2 pivot, HUD_Singleplayer hud)
    {
        var whole = UIRect.Make(name, parent, active: false);
        (whole.AnchorMin, whole.AnchorMax, whole.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        var group = ModifierUIGroup.MakeOverRoom(whole, pivot);
        return whole.Object.Add(new ModifierUI { hud = hud, CurrentGroup = group, shaker = group.Object.Add(new Shaker { maxAmount = 5f }) });
    }

    public UIRect Place => Object.Get<UIRect>()!;

    /// <summary>The next item is shown anew, even if it is the last one.</summary>
    public void ResetModifierUICache() => previousItemNetID = NetID.zero;

    public void HideModifierUINow() => Object.Active = false;

    public override void Frame()
    {
        if (currentChest != null
            ? lastPlaced < Clock.FrameNumber - 1
            : hud.IsForCouchCoop && timer.IsDone && hud.Player?.creature is not { IsUsingWeaponSelector: true })
        {
            Object.Active = false;
        }
    }

    #region In the hand

    /// <param name="creature">Whose weapon it is.</param>
    /// <param name="forceAnimate">Inherit lets it pop, like everything new.</param>
    /// <param name="caller">The wheel leads over the same weapon again and again.</param>
    public void SetForInventoryItem(Creature creature, ForceBool forceAnimate, ModifierUICaller caller)
    {
        var record = creature.creatureStruct;
        if (record.parentNetIDDatabase?.GetInventoryItemStruct(record.inventoryStruct.currentMainItemNetID) is not { } item)
            return;
        if (PlayerThrewTempItemThisFrame)
        {
            HideModifierUINow();
            return;
        }

        ShowForAMoment();
        if (caller == ModifierUICaller.WeaponWheel && item.netID == previousItemNetID)
            return;
        previousItemNetID = item.netID;
        CurrentGroup.ShowOverRoom(item, viewer: null, ModifierUIView.Full, hud.ColorAmongSeveral);
        if (forceAnimate != ForceBool.ForceFalse)
            CurrentGroup.Animate(withCircle: true);
    }

    /// <summary>The weapon only comes back after a throw: where several share the screen, that is no news.</summary>
    private bool PlayerThrewTempItemThisFrame => game.IsCouchCoop && hud.Player?.frameNumberTempItemThrown == Clock.FrameNumber;

    /// <summary>Where several share the screen, each sees it anew when a room comes into view and when its size changes.</summary>
    public void RepositionForCouchCoopIfNeeded()
    {
        if (!hud.IsForCouchCoop || CurrentGroup.FullWidth == 0f) // nothing has been written on it yet
            return;
        if (PlayerThrewTempItemThisFrame)
            HideModifierUINow();
        else
            ShowForAMoment();
    }

    /// <summary>Whoever plays alone always sees it.</summary>
    private void ShowForAMoment()
    {
        timer.SetNewDuration(SecondsShownToSeveral);
        Object.Active = true;
    }

    #endregion

    #region In a chest

    private const float AboveChest = 58f, TopMargin = 26f, HeightOfDisplay = 112f, SmallestScale = 0.6f; // canvas units

    private DungeonRoomObject_TreasureChest? currentChest;
    private ModifierUIView view;
    private int lastPlaced;

    /// <summary>Of several players who look into chests, the first one reads.</summary>
    private bool IsFree
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.hud?.ModifierUIForChest is { } other && other != this && other.Object.ActiveInTree)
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
        bool isOther = !Object.Active || currentChest != chest;
        lastPlaced = Clock.FrameNumber;
        if (isOther || previousItemNetID != item.netID || view != newView)
        {
            if (newView == ModifierUIView.Full)
                unfoldSound.PlaySoundEffect();
            (currentChest, previousItemNetID, view) = (chest, item.netID, newView);
            Object.Active = true;
            CurrentGroup.ShowOverRoom(item, viewer, view, hud.ColorAmongSeveral);
            CurrentGroup.Animate(withCircle: isOther);
            game.bigRoomName.BeginFadingOutIfNeeded(); // it stands in the same place
        }

        PositionOntoWorldPoint(chest.interactable.TooltipPointPosition);
    }

    /// <summary>As large as there is room below the upper edge of the screen.</summary>
    private void PositionOntoWorldPoint(Vector2 point)
    {
        var above = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(point, 0f, AboveChest);
        float room = Canvas_ScreenBounds.Seen.Max.Y * app.options.uiScale.DownscalePercentage - above.Y - TopMargin;
        if (above.X - CurrentGroup.FullWidth / 2f * hud.ScaleForScreen < hud.EndOfHealth * hud.ScaleForScreen)
            room -= (HeightOfDisplay - TopMargin) * hud.ScaleForScreen;
        float scale = Math.Clamp(room / CurrentGroup.Height, SmallestScale, hud.ScaleForScreen);
        Object.LocalScale = new Vector2(scale);
        float middle = Canvas_ScreenBounds.KeepBetweenSides(above.X, CurrentGroup.FullWidth * scale);
        Place.AnchoredPosition = above with { X = middle };
        CurrentGroup.PointTo((above.X - middle) / scale);
    }

    /// <summary>Where the panel of a chest ends in the room, so that the camera can make room for it. Null while none is shown.</summary>
    public Vector2? TopInRoom
    {
        get
        {
            if (!Object.ActiveInTree || !currentChest.Exists())
                return null;
            float height = AboveChest + CurrentGroup.Height * hud.ScaleForScreen + TopMargin;
            return currentChest.interactable.TooltipPointPosition.PlusY(height * app.options.uiScale.UpscalePercentage / Camera.Main!.PixelsPerUnit);
        }
    }

    #endregion
}
