namespace Cindervale;

// Keys are pressed twice in haste. What was meant for the room must buy, learn or begin nothing on a page that has come over it meanwhile.
public sealed partial class Player
{
    // Seconds.
    private const float TimeToLook = 0.4f;
    private const float LongestHaste = 1.2f; // whoever still hammers on his key means it
    private const float LongestGlance = 0.1f; // a frame that lasts longer shows no more than one picture, either

    private static readonly InputActionID[] decisions =
    [
        InputActionID.Menus_GoForward, InputActionID.Menus_Confirm_SmallA, InputActionID.Menus_Confirm_SmallB, InputActionID.Menus_NPC_ConfirmMain,
        InputActionID.Menus_NPC_ConfirmSecondary, InputActionID.Menus_Refresh,
    ];

    // Seconds since the page stands still, and since his last press there.
    private float looked = LongestHaste, paused = LongestHaste;

    /// <summary>
    /// His last press began before he could see what it would do. Whoever does for him what costs something, or cannot be taken back, asks first; all else is
    /// done at once.
    /// </summary>
    public bool IsHasty { get; private set; }

    private void Look()
    {
        if (game.GameState is { allowPlayerCreatureInput: true } || game.GameState == db.gameState_performingConversation_restrictive)
        {
            looked = paused = toggleInventoryMenu.isDown ? LongestHaste : 0f; // that key is pressed for the page
        }
        else if (!canvasMenu.IsSlidingIn)
        {
            float glance = MathF.Min(Clock.UnscaledDelta, LongestGlance);
            (looked, paused) = (looked + glance, paused + glance);
        }

        if (!Decides())
            return;
        IsHasty = paused < TimeToLook && looked < LongestHaste;
        if (IsHasty)
            paused = 0f; // whoever hammers on a key has to pause for a moment, or to go on
    }

    private bool Decides()
    {
        foreach (var id in decisions)
        {
            if (actionsByID[(int)id]!.isDown)
                return true;
        }

        return AnyTouchIsDown || IsUsingKeyboard && Keys.WentDown(KeyCode.MouseLeft);
    }
}
