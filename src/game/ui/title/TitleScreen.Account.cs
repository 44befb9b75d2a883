/*
 * Shows the signed-in player's name and picture in a corner of the title and decides whether
 * signing in is offered. BuildAccountPanel makes the panel hidden and fills it from the platform;
 * the public methods change it later. The ones that touch the panel do nothing until it exists,
 * and those that show or hide something end in UpdateButtonList, since the sign-in button depends
 * on the same facts.
 */
namespace Cindervale;

// Who is signed in to the games service, in editions that have one: the platform tells. Without a service nothing of this is seen.
public sealed partial class TitleScreen
{
    internal const int SmallestAvatar = 5; // pixels; what is smaller only says that there is none

    private UIRect userInfo_panel = null!;
    private UIImage userInfo_image = null!;
    private UIText userInfo_text = null!;
    private TouchArea userInfo_touchArea = null!;
    private bool signInButtonIsHidden;

    /// <summary>
    /// Asked by UpdateButtonList. Lifting signInButtonIsHidden is not enough: the platform must
    /// support signing in and not be ready yet.
    /// </summary>
    private bool OffersSignIn => !signInButtonIsHidden && platform is { SupportsMidGameSignIn: true, IsHookedAndReady: false };

    private void BuildAccountPanel(UIRect corners)
    {
        userInfo_panel = Widgets.Group("account", corners, new Vector2(1f, 0f), new Vector2(0f, 40f), new Vector2(300f, 80f));
        userInfo_panel.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel_dark"), Tint = Color.White.WithAlpha(0.85f) });
        userInfo_touchArea = userInfo_panel.Object.Add<TouchArea>();
        userInfo_image = Widgets.Image("avatar", userInfo_panel, null);
        userInfo_image.Rect.Place(new Vector2(0f, 0.5f), new Vector2(16f, 0f), new Vector2(48f));
        userInfo_text = Widgets.Label("name", userInfo_panel, 18, UIAlign.MiddleLeft);
        userInfo_text.Rect.Stretch(new UIEdges(78f, 16f, 8f, 8f));
        userInfo_panel.Object.Active = false;
        SetPlayerUserInfoAvatarSprite(platform.PlayerPicture);
        // The service may have been ready before the panel existed, and that earlier call to
        // ShowUserInfoPanel did nothing, so it is made up for here. It reaches UpdateButtonList,
        // which needs the buttons to be built already.
        if (platform is { SupportsMidGameSignIn: true, IsHookedAndReady: true })
            ShowUserInfoPanel();
    }

    /// <summary>The service may answer before anybody has seen the title, which then asks by itself.</summary>
    private bool HasAccountPanel => userInfo_panel.Exists();

    public void ShowSignInButton() => SetSignInButton(isShown: true);

    private void SetSignInButton(bool isShown)
    {
        signInButtonIsHidden = !isShown;
        UpdateButtonList();
    }

    public void ShowUserInfoPanel()
    {
        if (!HasAccountPanel)
            return;
        // The name comes from outside, and texts here understand tags such as size, so it passes
        // through UIText.Plain.
        userInfo_text.Text = UIText.Plain(platform.AccountDisplayName);
        userInfo_panel.Object.Active = true;
        UpdateButtonList();
    }

    public void HideUserInfoPanel()
    {
        if (!HasAccountPanel)
            return;
        userInfo_panel.Object.Active = false;
        UpdateButtonList();
    }

    public void SetPlayerUserInfoAvatarSprite(Texture? avatar)
    {
        if (!HasAccountPanel)
            return;
        // A picture 4 pixels wide gives null and so the badge; one of 5 is shown. Texture and
        // Picture are set as a pair, one of them null.
        userInfo_image.Texture = avatar is { Width: >= SmallestAvatar } ? avatar : null;
        userInfo_image.Picture = userInfo_image.Texture == null ? Pictures.Get("title/badge") : null;
    }

    /// <summary>
    /// The image does not vanish; null brings back the badge.
    /// </summary>
    public void DisablePlayerUserInfoAvatar() => SetPlayerUserInfoAvatarSprite(null);
}
