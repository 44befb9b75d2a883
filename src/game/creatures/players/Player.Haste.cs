namespace Cindervale;

// Keys are pressed twice in haste. What was meant for the room must buy, learn or begin nothing on a page that has come over it meanwhile.
public sealed partial class Player
{
    private const float TimeToLook = 0.4f; // seconds
    private const float LongestGlance = 0.1f; // a frame that lasts longer shows no more than one picture, either

    private static readonly InputActionID[] decisions =
    [
        InputActionID.Menus_GoForward, InputActionID.Menus_Confirm_SmallA, InputActionID.Menus_Confirm_SmallB, InputActionID.Menus_NPC_ConfirmMain,
        InputActionID.Menus_NPC_ConfirmSecondary, InputActionID.Menus_Refresh,
    ];

    private float looked = TimeToLook; // seconds since the page stands still

    /// <summary>
    /// His last press began before he could see what it would do. Whoever does for him what costs something, or cannot be taken back, asks first; all else is
    /// done at once.
    /// </summary>
    public bool IsHasty { get; private set; }

    private void Look()
    {
        if (game.GameState is { allowPlayerCreatureInput: true } || game.GameState == db.gameState_performingConversation_restrictive)
            looked = toggleInventoryMenu.isDown ? TimeToLook : 0f; // that key is pressed for the page
        else if (!canvasMenu.IsSlidingIn)
            looked += MathF.Min(Clock.UnscaledDelta, LongestGlance);
        if (!Decides())
            return;
        IsHasty = looked < TimeToLook;
        if (IsHasty)
            looked = 0f; // whoever hammers on a key has to pause for a moment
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
