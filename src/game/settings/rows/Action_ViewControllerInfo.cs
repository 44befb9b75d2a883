/*
 * Shows either the controllers that are connected or a list of known models; ShowsList decides at
 * each read. Description builds its text afresh: AddConnected writes the names of devices, while
 * AddKnown takes the constant list, translates its English parts and parses its BBCode. The button
 * opens a page of the website and is there only with the list and when a website is set.
 */
namespace Cindervale;

/// <summary>The pads that are connected. Without one it says which are known to work.</summary>
/// <param name="forceShowAndroidList">Says so in any case.</param>
public sealed partial class Action_ViewControllerInfo(bool forceShowAndroidList) : Action
{
    private const string PageOnWebsite = "/android";

    private bool ShowsList => forceShowAndroidList || game.TotalGamepadsInstantiated == 0;

    public override string Title => GetString(forceShowAndroidList ? "Controller_GameControllers" : "Controller_ControllerInfo");
    public override bool ShowScrollbarIfNeeded => ShowsList;

    /// <summary>The list has links on the website.</summary>
    public override byte TotalConfirmButtonsToShow => ShowsList && Makers.Website.HasLength() ? (byte)1 : (byte)0;
    public override string ConfirmText => Makers.ViewOnWebsite + (InputDevice.ShouldShowTouchscreenButtons ? "" : " ⇗");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_External);

    public override void ExecuteAction() => Application.OpenAddress(Makers.PageOnWebsite(PageOnWebsite + "/"));

    public override string Description
    {
        get
        {
            var text = New.StringBuilder("");
            if (!ShowsList)
                AddConnected(text);
            else
                AddKnown(text);
            return text.ToString();
        }
    }

    private static void AddConnected(StringBuilder text)
    {
        text.Append(GetString("Controller_TheFollowingControllersAreConnected")).AddDoubleNewLine();
        foreach (var device in game.inputDevices)
        {
            // A device without glyphs, or whose object is not active in the tree, is left out of
            // the list.
            if (device.usesGlyphs && device.Object.ActiveInTree)
                text.Append(Language.Current.bulletAndSpace.WrapAsGrey()).Append(UIText.Plain(device.Name)).AddNewLine();
        }
    }

    private void AddKnown(StringBuilder text)
    {
        // These lines answer a player who has no pad connected, so they are left out when the list
        // is forced.
        if (!forceShowAndroidList)
        {
            string heading = GetString("Controller_SupportedControllers");
            text.Append(GetString("Controller_NoControllersAreConnected")).AddDoubleNewLine()
                .Append("[h1]").Append(Language.Current.IsEnglish ? heading.InCapitals() : heading).Append("[/h1]").AddDoubleNewLine();
        }
        text.Append(GetString("Controller_NearlyAllWorkOnComputers")).AddDoubleNewLine();
        text.Append(GetString("Controller_BelowIsAListOfSupportedControllersForPlatform").Replace("[platform]", "Android")).AddDoubleNewLine();
        if (Makers.Website.HasLength())
        {
            text.Append(GetString("Controller_ForAListWithLinksPleaseVisit")).AddSpace()
                .Append("[b2]").Append(Makers.Website).Append(PageOnWebsite).Append("[/b2]").AddDoubleNewLine();
        }
        // Replace works on the whole builder, so the star of the legend is coloured along with
        // those in the list. The order counts: "Other:" has to be translated before ":[/b]" gets
        // the colon of the language, or it might no longer be found. The English texts sought must
        // match the constant to the letter, else they stay English.
        text.Append("★ = ").Append(GetString("Controller_PopularModel")).AddDoubleNewLine().Append(AndroidControllerBBCode)
            .Replace("★", StringConsts.Star.WrapAsFakeGoldColorForCoreAttribute())
            .Replace("Other models should work too.", GetString("Controller_OtherModelsShouldWorkToo"))
            .Replace("Other:", GetString("Controller_Other") + ":")
            .Replace(":[/b]", Language.Current.colon + "[/b]")
            .Replace("(excluding SHIELD Portable)", GetString("Controller_ExcludingName").Replace("[name]", "SHIELD Portable"));
        // The tags stand in the headings and the address as well as in the list, so the whole text
        // is parsed at once. The result then takes the place of everything in the builder, which
        // must therefore hold nothing but this text on entry.
        string shown = BBCode.ParseAsIngameText(text.ToString())!;
        text.Clear().Append(shown);
    }
}
