/*
 * Builds the page about the game and the texts behind two of its rows. CreateItems goes through
 * the addresses in Makers and adds a row for those that are filled in, mostly as Action_OpenURL.
 * Action_ViewAboutGame joins version, makers and libraries into one text. Action_ViewPrivacyPolicy
 * reads a file in the player's language, lets ThatHolds keep the parts that apply to this build,
 * and then turns the markup into in-game text. Both texts are put together anew on each read.
 */
namespace Cindervale;

/// <summary>What this game is, what it does with what it knows, and where its makers can be found. Places without an address have no row.</summary>
public sealed class Category_About : Category
{
    public override CategoryID ID => CategoryID.About;
    public override string Name => GetString("Menus_MainMenu");
    /// <summary>
    /// The tab moves between the two groups by platform, but ParentTabID stays the same in both.
    /// </summary>
    public override TabGroup ParentTabGroup => platform.AddInfoTabToOptionsCategory ? db.tabGroup_options : db.tabGroup_notes;
    public override TabID ParentTabID => TabID.Notes_About;
    public override bool IsAMainNotesCategory => true;

    protected override int Source => platform.IsHookedAndReady ? 1 : 0;

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_ViewAboutGame(), db.categoryItemGroup_cindervale2);
        CreateCategoryItem(new Action_ViewControllerInfo(forceShowAndroidList: true), db.categoryItemGroup_cindervale2);
        if (platform.ShowPrivacyPolicy)
            CreateCategoryItem(new Action_ViewPrivacyPolicy(), db.categoryItemGroup_cindervale2);
        AddLink(Makers.IssueTracker, "Version_IssueTracker", "Version_IssueTracker_Description", "Version_OpenIssueTracker", db.categoryItemGroup_cindervale2);
        // One of the two is enough for a row. With an e-mail address alone, page is empty, so the
        // row has text to read and no button.
        if (Makers.Website.HasLength() || Makers.ContactEmail.HasLength())
        {
            string page = Makers.Website.HasLength() ? Makers.Website + "/contact" : "";
            CreateCategoryItem(new Action_OpenURL(page, "About_ContactAndSupport", "", "About_OpenSupportPage")
            {
                descriptionOverride = ContactDescription(page),
            }, db.categoryItemGroup_cindervale2);
        }

        if (Makers.Store.HasLength())
        {
            // The title and the description use different placeholders, [app_store] and
            // [google_play]. Both are filled with the same store name, so a translation has to
            // keep the one that belongs to its string.
            string view = GetString("SignIn_ViewInAppStore").Replace("[app_store]", Makers.StoreName);
            CreateCategoryItem(new Action_OpenURL(Makers.Store, "", "", "")
            {
                titleOverride = view,
                confirmTextOverride = view,
                descriptionOverride = GetString("SignIn_ViewInAppStore_Description").Replace("[google_play]", Makers.StoreName),
                showPlatformIcon = true,
            }, db.categoryItemGroup_googlePlay);
        }

        // Shown in Simplified Chinese alone, and only with a group set. The url is empty on
        // purpose: the group is something to read and type elsewhere, so the row gets no button.
        if (Language.Current.id == LanguageID.ChineseSimplified && Makers.PlayerGroup.HasLength())
        {
            CreateCategoryItem(new Action_OpenURL("", "", "", "") { titleOverride = "QQ", descriptionOverride = $"加入QQ群：{Makers.PlayerGroup.WrapAsBlue()}" },
                db.categoryItemGroup_social);
        }

        AddLink(Makers.Chat, "About_Discord", "About_Discord_Description", "About_Discord_Open", db.categoryItemGroup_social);
        AddLink(Makers.SocialMedia, "About_Twitter", "About_Twitter_Description", "About_Twitter_Open", db.categoryItemGroup_social);
    }

    private void AddLink(string url, string stringID_title, string stringID_description, string stringID_action, CategoryItemGroup group)
    {
        // The check sits here so that CreateItems can pass addresses which may be empty.
        if (url.HasLength())
            CreateCategoryItem(new Action_OpenURL(url, stringID_title, stringID_description, stringID_action), group);
    }

    private static string ContactDescription(string page)
    {
        string text = GetString("About_ContactAndSupport_Description");
        // Keeping the last piece after "//" drops the scheme. It has to happen here, because this
        // text goes in as descriptionOverride, which Action_OpenURL shows unchanged.
        foreach (var (stringID, value) in new[] { ("About_Email", Makers.ContactEmail), ("About_SupportPage", page.Explode("//")[^1]) })
        {
            // An empty value gets no line, so a missing website leaves just the e-mail line, and
            // the other way round.
            if (value.HasLength())
            {
                text += StringConsts.DoubleNewLine + Language.Current.bulletAndSpace.WrapAsGrey() + GetString(stringID)
                    + Language.Current.ColonAndSpace + value.WrapAsBlue();
            }
        }
        return text;
    }
}

/// <summary>Version, makers, and what the game is built with.</summary>
public sealed class Action_ViewAboutGame : Action
{
    public override string Title => GetString("COMMON_About");
    public override string Description => RightPanelAboutText;
    public override byte TotalConfirmButtonsToShow => 0;
    public override bool ShowScrollbarIfNeeded => true;
    public override Picture SpriteForLogoAfterRightDescription => Pictures.Get("title/logo");
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_About(RightPanelAboutText);

    public static string RightPanelAboutText
    {
        get
        {
            var version = app.version;
            var entries = new List<(string StringID, string Value)>
            {
                ("Version_Version", version.GetString_XXX(appendLetter: true)),
                ("About_BuildDate", Language.Current.IsEnglish
                    ? version.date.ToString_English()
                    : version.date.CreateStringBuilder_YYYYMMDD(Language.Current).ToString()),
                ("About_Developer", Makers.DeveloperName),
                ("About_TitleIllustrator", Makers.TitleIllustrator),
            };
            // Libraries with the same StringID share one entry, in the order of the list: "A" 1.0
            // and "B" 2.3 under one ID become "A 1.0, B 2.3". Those without an ID are left out,
            // since they would have no heading.
            entries.AddRange(Library.All.Where(static library => library.StringID.HasLength()).GroupBy(static library => library.StringID)
                .Select(static group => (group.Key, string.Join(", ", group.Select(static library => $"{library.Name} {library.Version}")))));
            // Entries without a value are dropped here, heading and all, so the list above may
            // name makers who are not set.
            return string.Join("\n<size=8>\n</size>", entries.Where(static entry => entry.Value.HasLength())
                .Select(static entry => $"<color=#909090><size=13>{GetString(entry.StringID).InCapitals()}</size></color>\n{entry.Value}"));
        }
    }
}

/// <summary>What the game tells its makers, and when.</summary>
public sealed class Action_ViewPrivacyPolicy : Action
{
    public override string Title => GetString("Privacy_PrivacyPolicy");
    /// <summary>
    /// The policy can be read in the game either way; the website only adds the button.
    /// </summary>
    public override byte TotalConfirmButtonsToShow => Makers.Website.HasLength() ? (byte)1 : (byte)0;
    public override string ConfirmText => Makers.ViewOnWebsite + (InputDevice.ShouldShowTouchscreenButtons ? "" : " ⇗");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_External);
    public override bool ShowScrollbarIfNeeded => true;
    public override void ExecuteAction() => Application.OpenAddress(Makers.PageOnWebsite("/privacy/"));

    public override string Description
    {
        get
        {
            string? text = Files.ReadText(Language.Current.PrivacyPolicyURI);
            // The order is the player's language, then the platform's default one, then English if
            // that second read gives null.
            if (string.IsNullOrEmpty(text)) // not every translation has one
                text = Files.ReadText(platform.GetDefaultLanguage().PrivacyPolicyURI) ?? Files.ReadText(db.language_english.PrivacyPolicyURI);
            // ThatHolds has to run before the parser, because it adds [b] tags of its own. If the
            // parser returns null, both replacements are skipped and the literal at the end is
            // shown.
            return BBCode.ParseAsIngameText(ThatHolds(text))?.Replace("{{game_name}}", GetString("COMMON_Cindervale2"))
                .Replace("{{developer_name}}", Makers.DeveloperName) ?? "<PrivacyPolicy.Description>";
        }
    }

    /// <summary>
    /// Each file holds two pages: the second one is for a game whose makers have no web service. The line that leads to their address needs one.
    /// </summary>
    private static string? ThatHolds(string? text)
    {
        const string SecondPage = "{{without_web_service}}", Address = "{{if_there_is_an_address}}";
        // The pattern needs exactly two parts, so one marker in the file. Null, or a text with no
        // marker or several, goes back as it came, without the steps below.
        if (text?.Split(SecondPage) is not [var withService, var without])
            return text;
        string page = (GameWebService.IsThere ? withService : without).Trim();
        // Added before the lines are filtered, so this section passes through the same address
        // check as the rest.
        if (platform.SupportsMidGameSignIn)
        {
            page += $"\n[b]{GetString("MenuGroup_CloudSync")}[/b]\n• {GetString("CloudSync_CloudSync_CategoryDescription_Google")}"
                + $"\n• {GetString("CloudSync_SyncEverything_Google")} {GetString("CloudSync_SyncEverything_However")}";
        }

        bool hasAddress = Makers.Website.HasLength() || Makers.ContactEmail.HasLength();
        // The marker works line by line. "{{if_there_is_an_address}}Write to us" becomes "Write to
        // us" when there is a website or an e-mail address; otherwise the whole line goes.
        return string.Join('\n', page.ToLines().Where(line => hasAddress || !line.Contains(Address, StringComparison.Ordinal))).Replace(Address, "");
    }
}
