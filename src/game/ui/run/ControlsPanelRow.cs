/*
 * Builds and updates one entry of the controls: key caps or a controller glyph, a sign, and a name
 * below. Make builds the objects once, with two caps whether or not the second is needed. Init
 * then looks up the player's actions and fills in names and pictures, and has to be called again
 * when player, device, keys or language change. OnUpdate reads those actions and shows which of
 * them is held.
 */
namespace Cindervale;

/// <summary>One thing that a hero can do: its keys, a sign for it, and its name.</summary>
public sealed class ControlsPanelRow : CinderBehaviour
{
    private const float CapHeight = 46f, SignSize = 38f; // canvas units
    private const float DrawnHeight = 64f; // of a cap, larger than it is shown: its edges stay fine
    private const float Sinking = 3f;

    private static readonly Color heldColor = Color.Hex("#a8f06a");

    /// <summary>From left to right. Walking has two keys.</summary>
    internal static readonly (InputActionID ID, InputActionID Other, string Sign)[] All =
    [
        (InputActionID.Creature_MoveWest, InputActionID.Creature_MoveEast, "icon/movement_speed"),
        (InputActionID.Creature_Jump, InputActionID.Null, "icon/feather_airborne_damage"),
        (InputActionID.Creature_Attack, InputActionID.Null, "ui/hud_attack"),
        (InputActionID.Creature_RaiseShield, InputActionID.Null, "icon/shields"),
        (InputActionID.Creature_Interact, InputActionID.Null, "icon/interact_hand"),
        (InputActionID.Creature_QuickHeal, InputActionID.Null, "ui/hud_potion"),
        (InputActionID.WeaponSelector_Show, InputActionID.Null, "icon/weapons"),
        (InputActionID.Creature_ToggleInventoryMenu, InputActionID.Null, "icon/inventory"),
    ];

    /// <summary>
    /// The second is used by walking alone and stays hidden in the other rows.
    /// </summary>
    private readonly Cap[] caps = new Cap[2];
    private InputActionID inputActionID, inputActionID2;
    /// <summary>
    /// Null until Init has run; the second stays null where the row has only one action.
    /// </summary>
    private InputAction? inputAction, inputAction2;
    private UIImage glyph = null!;
    private UIText text = null!;

    private readonly record struct Cap(UIRect Place, UIImage Key, UIImage Border, UIText Letters);

    public static ControlsPanelRow Make(UIRect panel, InputActionID id, InputActionID other, string sign)
    {
        var whole = UIRect.Make($"{id}", panel);
        whole.Object.Add(new UILayoutVertical { Spacing = 8f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.UpperCentre });
        var keys = UIRect.Make("keys", whole);
        keys.Object.Add(new UILayoutHorizontal { Spacing = 5f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        var row = whole.Object.Add(new ControlsPanelRow { inputActionID = id, inputActionID2 = other });
        // Caps and glyph are both made here, whatever the device; Init shows one kind and hides
        // the other.
        for (int i = 0; i < row.caps.Length; i++)
            row.caps[i] = MakeCap(keys);
        row.glyph = Picture("glyph", CapHeight);
        Picture("sign", SignSize).Picture = Pictures.Get(sign);
        row.text = Widgets.Label("name", whole, 18, tint: Widgets.Lilac);
        row.text.Font = UIFont.Bold;
        return row;

        UIImage Picture(string name, float size)
        {
            var image = Widgets.Image(name, keys, null);
            image.KeepsAspect = true;
            image.Object.Add(new UISizeWish { PreferredWidth = size, PreferredHeight = size });
            return image;
        }
    }

    private static Cap MakeCap(UIRect keys)
    {
        var place = UIRect.Make("key", keys);
        place.Object.Add(new UISizeWish { PreferredHeight = CapHeight });
        var key = Widgets.Image("cap", place, "glyph/key_1");
        // Drawn at 64 units and scaled by 46 / 64, the cap appears 46 high. Write has to enlarge
        // its size by the inverse.
        key.Object.LocalScale = new Vector2(CapHeight / DrawnHeight);
        // The border hangs on the key and moves and scales with it. The letters hang on the place
        // instead, so they keep their size, and Press has to move them itself.
        return new Cap(place, key, Widgets.Image("border", key.Rect, "ui/plate_rim", heldColor), Widgets.Heading("letters", place, 17));
    }

    public void Init(Player player)
    {
        inputAction = player.GetInputAction(inputActionID);
        inputAction2 = inputActionID2 == InputActionID.Null ? null : player.GetInputAction(inputActionID2);
        // A row with two actions is the walking one: the name of the first action would tell only
        // one direction.
        text.Text = inputAction2 != null ? GetString("COMMON_Move") : inputAction!.Name;
        bool hasKeys = player.inputDevice is { usesKeyboardKeys: true };
        glyph.Object.Active = !hasKeys;
        glyph.Picture = inputAction2 != null ? Pictures.Get("glyph/stick_l_sideways") : inputAction!.ControllerButtonGlyph;
        // A null action hides the cap, so with a controller both disappear. The fields keep their
        // actions all the same, and the glyph can still light up.
        Write(caps[0], hasKeys ? inputAction : null);
        Write(caps[1], hasKeys ? inputAction2 : null);
    }

    private static void Write(Cap cap, InputAction? action)
    {
        cap.Place.Object.Active = action != null;
        if (action == null)
            return;
        cap.Letters.Text = action.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: true).InCapitals();
        // Never narrower than 42 units, so that single letters get caps of one size. Letters 10
        // wide would need 36 and get 42; a word 30 wide gets 56.
        float width = MathF.Max(CapHeight - 4f, cap.Letters.PreferredWidth + 26f);
        cap.Place.Object.Get<UISizeWish>()!.PreferredWidth = width;
        // The layout gets the width as it is seen, the key the enlarged one: 42 by 46 becomes
        // about 58.4 by 64, which the scale of the cap brings back.
        cap.Key.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(width, CapHeight) * DrawnHeight / CapHeight);
    }

    /// <summary>What is held is pressed down, and green.</summary>
    public void OnUpdate()
    {
        // A single | on purpose: with || the second cap would not be updated while the first is
        // held, and would keep its old look.
        bool isHeld = Press(caps[0], inputAction) | Press(caps[1], inputAction2);
        text.Tint = isHeld ? heldColor : Widgets.Lilac;
        glyph.Tint = isHeld ? heldColor : Color.White;
    }

    private static bool Press(Cap cap, InputAction? action)
    {
        // Without an action this is false, so an unused cap is set to rest.
        bool isHeld = action is { isHeld: true };
        cap.Border.Object.Active = isHeld;
        cap.Key.Rect.AnchoredPosition = new Vector2(0f, isHeld ? -Sinking : 0f);
        // Letters rest 2 units above the middle and sink by the same 3 units as the key, to -1.
        cap.Letters.Rect.AnchoredPosition = new Vector2(0f, isHeld ? 2f - Sinking : 2f);
        return isHeld;
    }
}
