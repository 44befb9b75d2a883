/*
 * Shows a window in which one player picks a skill to learn or raise, and carries the choice out
 * on his creature. BeginShowingForPlayer gathers the skills, lays out one icon for each and starts
 * the fade; Frame then runs the states Appearing, Visible and FadingOut, and input is read in
 * Visible alone. skillsToShow, icons and current share one index, so whoever changes the list must
 * arrange the icons and choose a current one again. The game state on the stack marks the window
 * as open, and it is taken off when the fade out starts, not when it ends.
 */
namespace Cindervale;

/// <summary>Lets one player learn a skill, or improve one that his creature has. Nothing in a run opens it yet; the training room does.</summary>
public sealed class LevelUpCanvas : CinderBehaviour
{
    private const int NewSkills = 3; // offered each time, besides those that the creature has
    private const int Sparkles = 20;
    private const float fadeDuration = 0.25f; // seconds
    private const float offset = 20f; // canvas units that the window slides

    // Canvas units.
    private const float Width = 560f, Height = 490f;
    private const float BetweenIcons = 118f;
    private const float SmallScale = 0.85f;

    private static readonly SoundEffectProfile openSound = new("chooser_open"), closeSound = new("chooser_close"), selectSound = new("chooser_swap"),
        learnSound = new("skill_learned");

    /// <summary>
    /// Unscaled, so that the fades go on while game time is slowed or stopped.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly List<Skill> skillsToShow = [];
    private readonly List<ChooserIcon> icons = []; // those beyond the skills wait
    private int current;
    private LevelUpCanvasState state;
    private Player? player;

    private UIGroup canvasGroup = null!;
    private UIRect innerContainer = null!, topPoint = null!, bottomPoint = null!;
    private UIText title = null!, text_windowTopSubtitle = null!, text_skillName = null!, text_skillSubtitle = null!, text_skillDescription = null!;
    private SkillPointGroup skillPointGroup = null!;
    private Button button_cancel = null!, button_confirm = null!;

    private static GameState GameState => db.gameState_usingLevelUpCanvas;
    private Skill CurrentSkill => skillsToShow[current];

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, order: -2); // below a pause
        canvasGroup = canvas.Object.Add<UIGroup>();
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.3f));
        innerContainer = Widgets.Image("panel", canvas.Rect, "ui/panel").Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(Width, Height));
        var ribbon = Widgets.Image("ribbon", innerContainer, "ui/ribbon").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 28f), new Vector2(331f, 65f));
        // Lies 32 units above the panel, so that the ribbon, which juts out over the edge, counts
        // when the window is fitted to the screen.
        topPoint = Widgets.Group("top", innerContainer, new Vector2(0.5f, 1f), new Vector2(0f, 32f), Vector2.Zero);
        bottomPoint = Widgets.Group("bottom", innerContainer, new Vector2(0.5f, 0f), Vector2.Zero, Vector2.Zero);
        title = Widgets.Heading("title", ribbon, 26);
        title.Rect.Stretch(new UIEdges(0f, 0f, 0f, 8f));

        text_windowTopSubtitle = Line(Widgets.Label("subtitle", innerContainer, 17, tint: Widgets.Lilac), -46f, 30f);
        text_skillName = Line(Widgets.Heading("name", innerContainer, 25), -196f, 32f);
        text_skillSubtitle = Line(Widgets.Label("rank", innerContainer, 15, tint: Widgets.Ember), -228f, 24f);
        text_skillDescription = Line(Widgets.Label("description", innerContainer, 18, UIAlign.UpperCentre), -284f, 70f);
        skillPointGroup = CanvasMenuItem.MakeSkillPoints(innerContainer);
        skillPointGroup.Object.Get<UIRect>()!.Place(new Vector2(0.5f, 1f), new Vector2(0f, -256f), new Vector2(160f, 24f));
        skillPointGroup.Object.Get<UILayoutHorizontal>()!.Align = UIAlign.Centre;

        button_cancel = Button.Make("cancel", innerContainer, 218f, fontSize: 18, isQuiet: true);
        button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-119f, 22f), new Vector2(218f, Button.Height));
        button_confirm = Button.Make("confirm", innerContainer, 218f, fontSize: 18);
        button_confirm.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(119f, 22f), new Vector2(218f, Button.Height));
    }

    private static UIText Line(UIText text, float top, float height)
    {
        text.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, top), new Vector2(Width - 60f, height));
        return text;
    }

    /// <summary>
    /// Does nothing while the window is open already or the player has no creature. During the fade
    /// out the state has left the stack, so a new call is taken and starts again from Appearing.
    /// </summary>
    public void BeginShowingForPlayer(Player newPlayer)
    {
        if (GameState.IsOnStack || newPlayer.CreatureStruct is not { } hero)
            return;
        player = newPlayer;
        Object.Active = true;
        GameState.AddToStack();
        skillsToShow.Clear();
        skillsToShow.AddRange(Skill.GetRandomSkillTemplates(NewSkills, hero.skills, game.seedFactory_generic));
        foreach (var skill in hero.skills.Values)
            skillsToShow.Add(skill);
        ArrangeIcons();
        // A skill without points can be learned, one with points improved. Three templates at 0
        // and one known skill at 2 make both true, and the subtitle then names both.
        bool canLearn = skillsToShow.Exists(static skill => skill.pointsInvested == 0),
            canUpgrade = skillsToShow.Exists(static skill => skill.pointsInvested > 0);
        text_windowTopSubtitle.Text = GetString(
            canLearn && canUpgrade ? "LevelUp_SelectASkillToLearnOrUpgrade" : canLearn ? "LevelUp_SelectASkillToLearn" : "LevelUp_SelectASkillToUpgrade");
        title.WriteToFit(GetString("COMMON_LevelUp").InCapitals(), 26, 230f);
        SetCurrentIcon(0, animate: false);
        innerContainer.Object.EnsurePanelIsVisible(topPoint.Object, bottomPoint.Object, factorInScreenBoundOptions: true);
        openSound.PlaySoundEffect();
        Enter(LevelUpCanvasState.Appearing);
        InputPreventer.PreventInput();
    }

    /// <summary>
    /// Icons are kept for the next opening: the list grows to the largest number shown so far, and
    /// those left over are switched off. The shown ones start small and without glow, so
    /// SetCurrentIcon has only to light the chosen one.
    /// </summary>
    private void ArrangeIcons()
    {
        while (icons.Count < skillsToShow.Count)
            icons.Add(ChooserIcon.Make(innerContainer));
        for (int i = 0; i < icons.Count; i++)
        {
            icons[i].Object.Active = i < skillsToShow.Count;
            if (i >= skillsToShow.Count)
                continue;
            // Centres the row on the panel: with four skills the icons stand at -177, -59, 59 and
            // 177.
            icons[i].Rect.AnchoredPosition = new Vector2((i - (skillsToShow.Count - 1) * 0.5f) * BetweenIcons, -122f);
            icons[i].Show(skillsToShow[i].Profile.icon, Widgets.Ember, isLocked: false, hasBonus: false);
            icons[i].EnableGlow(enable: false, SmallScale, animate: false);
        }
    }

    private void Enter(LevelUpCanvasState next)
    {
        state = next;
        timer.SetNewDuration(fadeDuration);
        // Applies the first step at once: Appearing begins at alpha 0, so the window is not seen
        // at full strength for a frame.
        Frame();
    }

    public override void Frame()
    {
        float done = timer.PercentageDoneSmoothStep;
        switch (state)
        {
            case LevelUpCanvasState.Appearing:
                Fade(done, done * offset - offset);
                if (timer.IsDone)
                    state = LevelUpCanvasState.Visible;
                break;
            case LevelUpCanvasState.Visible:
                ProcessInput();
                break;
            case LevelUpCanvasState.FadingOut:
                Fade(1f - done, -done * offset);
                if (timer.IsDone)
                    HardReset();
                break;
        }
    }

    /// <summary>
    /// Appearing rises from -20 to 0 and FadingOut sinks back to -20; halfway, both give alpha 0.5
    /// and height -10. The blur follows the same alpha and is off at 0.
    /// </summary>
    private void Fade(float alpha, float height)
    {
        canvasGroup.Alpha = alpha;
        innerContainer.AnchoredPosition = new Vector2(0f, height);
        (ScreenEffects.Blur.IsOn, ScreenEffects.Blur.Strength) = (alpha > 0f, alpha);
    }

    public void FadeOut()
    {
        closeSound.PlaySoundEffect();
        GameState.RemoveFromStack();
        InputPreventer.PreventInput();
        Enter(LevelUpCanvasState.FadingOut);
    }

    public void HardReset()
    {
        // The blur is not this window's own, so a window that is not open must not switch it off.
        if (state == LevelUpCanvasState.Null)
            return;
        state = LevelUpCanvasState.Null;
        ScreenEffects.Blur.IsOn = false;
        Object.Active = false;
    }

    private void ProcessInput()
    {
        if (player is not { CreatureStruct: { } hero })
            return;
        // One action a frame: the first that matches wins. Step adds the count before the modulo,
        // since % keeps the sign in C#: with four skills, (0 - 1 + 4) % 4 gives 3.
        if (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame)
            Step(-1);
        else if (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame)
            Step(1);
        else if (player.menusGoBack.isUp || player.Clicks(button_cancel))
            FadeOut();
        else if ((player.menusGoForward.isUp || player.Clicks(button_confirm)) && hero.soulGroups > 0 && CurrentSkill.CanBeUpgraded)
            Learn(hero);
    }

    /// <summary>After the last one comes the first.</summary>
    private void Step(int by) => SetCurrentIcon((current + by + skillsToShow.Count) % skillsToShow.Count, animate: true);

    private void Learn(CreatureStruct hero)
    {
        if (hero.LearnOrUpgradeSkill(CurrentSkill.SkillID) is not { } skill)
            return;
        // The returned skill takes the place of the template or the former one, so that the
        // refresh below reads its new points.
        skillsToShow[current] = skill;
        SetCurrentIcon(current, animate: true, longAnimation: true);
        // Comes after SetCurrentIcon, which has shown the new points; the sparkles then belong to
        // the one just gained.
        skillPointGroup.GreatestInvestedPoint.sparkles?.Emit(Sparkles);
        learnSound.PlaySoundEffect();
    }

    /// <summary>
    /// Also refreshes the texts, points and buttons, which is why Learn calls it with the index
    /// that is current already. The list must hold at least one skill.
    /// </summary>
    private void SetCurrentIcon(int index, bool animate, bool longAnimation = false)
    {
        // current may stem from an earlier, longer list; its icon is then switched off and needs
        // no dimming.
        if (index != current && current < skillsToShow.Count)
            icons[current].EnableGlow(enable: false, SmallScale, animate: false);
        current = index;
        icons[current].EnableGlow(enable: true, scale: 1f, animate, longAnimation);
        var skill = CurrentSkill;
        skillPointGroup.ShowSkillPoints(skill.pointsInvested, skill.MaximumPoints);
        (text_skillName.Text, text_skillSubtitle.Text) = (skill.Name, skill.Subtitle);
        // Each detail brings its own blank line before it; without details the colour tags are
        // left out as well.
        string details = string.Concat(skill.Details.Select(detail => "\n\n" + detail.GetNameAndNumbersAsString(skill.pointsInvested)));
        text_skillDescription.Text = details.Length == 0
            ? skill.Description
            : $"{skill.Description}{Database.modifierColorProfile_default.mainTextColor.ToColorTag()}{details}</color>";
        if (animate)
            selectSound.PlaySoundEffect();
        UpdateButtons(skill);
    }

    private void UpdateButtons(Skill skill)
    {
        button_cancel.UpdateButton(player, player?.menusGoBack, GetString("COMMON_Close"), null, touchscreen_showGlyphs: true);
        button_confirm.panelRect.Object.Active = skill.CanBeUpgraded;
        if (skill.CanBeUpgraded)
        {
            button_confirm.UpdateButton(
                player, player?.menusGoForward, GetString(skill.pointsInvested > 0 ? "COMMON_Upgrade" : "COMMON_Learn"), null, touchscreen_showGlyphs: true);
        }
    }
}

public sealed partial class Game
{
    /// <summary>
    /// Stays null until levelUpCanvas is first read; test this field to learn whether the canvas
    /// exists without making it.
    /// </summary>
    private LevelUpCanvas? existingLevelUpCanvas;

    /// <summary>Made when it is first opened.</summary>
    public LevelUpCanvas levelUpCanvas => existingLevelUpCanvas ??= Part<LevelUpCanvas>(Object, active: false);
}
