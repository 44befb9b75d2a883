/*
 * Builds and runs the row of five buttons at the lower edge. Make creates the row and fills keys
 * through Add; CreatureTouchAreas then joins the areas to input actions and calls LayOut when
 * options or screen size change. Late changes only what differs from the remembered state: chat
 * and pause by connection, plates and signs by touch.
 */
namespace Cindervale;

/// <summary>The row at the lower edge: the next weapon, talking, pause, the bag, the wheel of weapons.</summary>
public sealed class CreatureTouchArea_BottomButtons : CinderBehaviour
{
    private const float Opacity = 0.75f;
    private const float SignSize = 44f;

    private static readonly Vector2 buttonSize = new(92f, 68f); // canvas units

    private readonly List<Key> keys = [];
    private UIRect row = null!;
    /// <summary>
    /// Null until the first Late, so that pass sets up the chat and pause buttons whichever way
    /// device.isOnline stands.
    /// </summary>
    private bool? isOnline;

    private sealed record Key(InputActionID ID, TouchArea Area, UIImage Plate, UIImage Sign)
    {
        /// <summary>
        /// Starts null, which equals neither true nor false, so the first Late paints the button.
        /// </summary>
        public bool? IsLit { get; set; }
    }

    public Vector2 Pixel => row.PixelBox.Centre;

    internal IEnumerable<TouchArea> TouchAreas => keys.Select(static key => key.Area);
    internal IEnumerable<(InputActionID ID, TouchArea Area)> ByAction => keys.Select(static key => (key.ID, key.Area));

    public static CreatureTouchArea_BottomButtons Make(UIRect parent)
    {
        // The width starts at zero because the fitter below takes it from the buttons' preferred
        // sizes.
        var row = Widgets.Group("bottom buttons", parent, new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(0f, buttonSize.Y));
        row.Object.Add(new UILayoutHorizontal { Spacing = 0f, ControlsWidths = true, ControlsHeights = true });
        row.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        // Add hangs its objects under row, so row must be set before the first button is added.
        var group = new CreatureTouchArea_BottomButtons { row = row };
        var options = app.options;
        group.Add(InputActionID.Creature_EquipNextItem, "touch/swap", options.touchscreen_holdToActivate_quickSwap);
        group.Add(InputActionID.Chat_OpenPanel, "touch/chat", options.touchscreen_holdToActivate_chat);
        group.Add(InputActionID.ToggleMainMenu, "touch/pause", options.touchscreen_holdToActivate_pauseMenu);
        group.Add(InputActionID.Creature_ToggleInventoryMenu, "touch/bag", options.touchscreen_holdToActivate_inventory);
        group.Add(InputActionID.WeaponSelector_Show, "touch/wheel", options.touchscreen_holdToActivate_weaponSelector).tapToToggle = true;
        return row.Object.Add(group);
    }

    private TouchArea Add(InputActionID id, string picture, Option_Switch hold)
    {
        // The areas touch each other; what is seen of them leaves a gap.
        var whole = UIRect.Make($"{id}", row);
        // Touch takes the full 92 by 68; the plate inside loses 4 at each edge and shows 84 by 60,
        // so neighbours look 8 apart.
        whole.Object.Add(new UISizeWish { PreferredWidth = buttonSize.X, PreferredHeight = buttonSize.Y });
        var plate = Widgets.Image("plate", whole, "ui/plate");
        plate.Rect.Stretch(new UIEdges(4f));
        var sign = Widgets.Image("sign", plate.Rect, picture);
        sign.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(SignSize));
        var area = whole.Object.Add(new TouchArea { holdToActivate = HoldToActivate.Make(plate.Rect, hold) });
        keys.Add(new Key(id, area, plate, sign));
        return area;
    }

    internal void LayOut(float scale)
    {
        row.Object.LocalScale = new Vector2(scale);
        // The option moves the row from 20 units up at 0, through 40 at one half, to 60 at 1.
        row.AnchoredPosition = new Vector2(0f, 20f + 40f * app.options.touchscreen_bottomButtons_positionY.AsPercentage);
    }

    public override void Late()
    {
        if (isOnline != device.isOnline)
        {
            isOnline = device.isOnline;
            foreach (var key in keys)
            {
                // The area sits on the button's outermost object, so plate and sign vanish with
                // it.
                if (key.ID == InputActionID.Chat_OpenPanel)
                    key.Area.Object.Active = device.isOnline;
                else if (key.ID == InputActionID.ToggleMainMenu)
                    key.Sign.Picture = Pictures.Get(device.isOnline ? "touch/menu" : "touch/pause"); // nothing stands still there
            }
        }

        foreach (var key in keys)
        {
            if (key.IsLit == key.Area.IsHeld)
                continue;
            key.IsLit = key.Area.IsHeld;
            (key.Plate.Tint, key.Sign.Tint) = key.Area.IsHeld ? (Color.White, Widgets.Ember) : (Color.White.WithAlpha(Opacity), Color.White.WithAlpha(Opacity));
        }
    }
}
