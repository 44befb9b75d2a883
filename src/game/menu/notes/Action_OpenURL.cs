/*
 * Fills one menu row with a title, a text and, where there is an address, a button that opens it.
 * Whether url is empty decides both the number of buttons and what ExecuteAction does, so the two
 * agree.
 */
namespace Cindervale;

/// <summary>Leads to a page outside the game.</summary>
/// <param name="url">Empty: there is only something to read.</param>
/// <param name="stringID_title">Of its row.</param>
/// <param name="stringID_description">Before the address.</param>
/// <param name="stringID_action">On the button.</param>
public sealed class Action_OpenURL(string url, string stringID_title, string stringID_description, string stringID_action) : Action
{
    public string? titleOverride, descriptionOverride, confirmTextOverride;
    public bool showPlatformIcon;

    public override string Title => titleOverride ?? GetString(stringID_title);
    /// <summary>
    /// The scheme is cut from the shown text, while ExecuteAction opens url whole. An override
    /// skips this cut.
    /// </summary>
    public override string Description => descriptionOverride
        ?? (GetString(stringID_description) + StringConsts.DoubleNewLine + url.WrapAsBlue()).Replace("https://", "", StringComparison.Ordinal);
    public override bool ShowPlatformIcon_CanvasMenuItem => showPlatformIcon;
    public override bool ShowPlatformIcon_RightPanelTitle => showPlatformIcon;
    public override byte TotalConfirmButtonsToShow => url.HasLength() ? (byte)1 : (byte)0;
    /// <summary>
    /// The arrow belongs to the fallback: + binds tighter than ??, so an override is shown without
    /// it.
    /// </summary>
    public override string ConfirmText => confirmTextOverride ?? GetString(stringID_action) + (game.SystemPlayer is { IsUsingKeyboard: true } ? " ⇗" : "");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_External);

    public override void ExecuteAction()
    {
        if (url.HasLength())
            Application.OpenAddress(url);
    }
}
