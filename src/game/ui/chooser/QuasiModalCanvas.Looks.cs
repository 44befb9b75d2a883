namespace Cindervale;

// A panel in the middle of the screen: what it is about, the choices, what the chosen one brings, and its bonus.
public sealed partial class QuasiModalCanvas
{
    // Canvas units.
    private const float PanelWidth = 540f;
    private const float PanelHeight_Default = 400f;
    private const float PanelHeight_DemonStatueWithBonus = 456f;
    private const float IconSize = 108f;
    private const float IconDistance = 138f;

    /// <summary>The chooser is read from the sofa.</summary>
    private const float Enlarged = 1.3f;

    private static readonly RewardProfile mystery = new("icon/mystery_mask", "#c79bff");

    private readonly Choice[] choices = new Choice[3];
    private UIRect panel = null!, bonusPanel = null!;
    private UIText subtitle = null!, title = null!, bottomTitle = null!, bottomDescription = null!, bonusTitle = null!, bonusDescription = null!;
    private UIImage bottomGlow = null!;
    private Button button_confirm = null!, button_cancel = null!;

    private sealed record Choice(UIRect Whole, UIImage Glow, UIImage Icon, UIImage Focus, UIImage BonusStar, TouchArea touchArea);

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu);
        Widgets.Image("shade", canvas.Rect, null, Widgets.Night.WithAlpha(0.45f));
        var fitted = Widgets.Group("fitted", canvas.Rect, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        fitted.Object.LocalScale = new Vector2(Enlarged);
        panel = Widgets.Image("panel", fitted, "ui/panel").Rect;
        title = Widgets.Heading("title", panel, 40, tint: Widgets.Ember);
        title.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -26f), new Vector2(PanelWidth - 60f, 50f));
        subtitle = Widgets.Label("subtitle", panel, 18, tint: Widgets.Lilac);
        subtitle.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -78f), new Vector2(PanelWidth - 60f, 30f));
        bottomGlow = Widgets.Image("glow", panel, "fx/glow");
        bottomGlow.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -205f), new Vector2(PanelWidth - 40f, 130f));
        for (int i = 0; i < choices.Length; i++)
            choices[i] = MakeChoice(i);
        bottomTitle = Widgets.Heading("name", panel, 25);
        bottomTitle.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -250f), new Vector2(PanelWidth - 60f, 34f));
        bottomDescription = Widgets.Label("what it brings", panel, 19);
        bottomDescription.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -286f), new Vector2(PanelWidth - 60f, 30f));

        bonusPanel = Widgets.Image("bonus", panel, "ui/row").Rect;
        bonusPanel.Place(new Vector2(0.5f, 0f), new Vector2(0f, 86f), new Vector2(PanelWidth - 90f, 52f));
        bonusTitle = Widgets.Label("title", bonusPanel, 17, UIAlign.MiddleLeft, Widgets.Ember);
        bonusTitle.Rect.Stretch(new UIEdges(18f, 18f, 0f, 0f));
        bonusDescription = Widgets.Label("what it brings", bonusPanel, 17, UIAlign.MiddleRight);
        bonusDescription.Rect.Stretch(new UIEdges(18f, 18f, 0f, 0f));

        button_cancel = Button.Make("cancel", panel, 220f, fontSize: 18);
        button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-118f, 20f), new Vector2(220f, Button.Height));
        button_confirm = Button.Make("confirm", panel, 220f, fontSize: 18);
        button_confirm.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(118f, 20f), new Vector2(220f, Button.Height));
    }

    private Choice MakeChoice(int index)
    {
        var whole = Widgets.Group($"choice {index}", panel, new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(IconSize));
        var glow = Widgets.Image("glow", whole, "fx/glow");
        glow.Rect.Stretch(new UIEdges(-34f));
        Widgets.Image("slot", whole, "ui/slot");
        var icon = Widgets.Image("icon", whole, null);
        icon.KeepsAspect = true;
        icon.Rect.Stretch(new UIEdges(16f));
        var focus = Widgets.Image("focus", whole, "ui/focus", Widgets.Ember);
        focus.Rect.Stretch(new UIEdges(-7f));
        var star = Widgets.Image("bonus", whole, "icon/bonus_reward_star");
        star.KeepsAspect = true;
        star.Rect.Place(Vector2.One, new Vector2(14f, 14f), new Vector2(42f));
        return new Choice(whole, glow, icon, focus, star, whole.Object.Add<TouchArea>());
    }

    private bool IsHidden(Reward reward) => reward is DemonStatueMysteryReward && !rewardSet!.exposeMysteryReward;

    private RewardProfile LookOf(Reward reward) => IsHidden(reward) ? mystery : reward.RewardProfile;

    private void ShowSet(Player player)
    {
        bool offersBonus = rewardSet!.OffersBonus;
        panel.Place(new Vector2(0.5f), new Vector2(0f, offersBonus ? 42f : 4f), new Vector2(PanelWidth, offersBonus ? PanelHeight_DemonStatueWithBonus : PanelHeight_Default));
        title.Text = GetString("COMMON_LevelUp").InCapitals();
        subtitle.Text = GetString("LevelUp_SelectYourRewardForReachingLevelX").Replace("[x]", $"{rewardSet.creatureLevel}", StringComparison.Ordinal)
            .Replace("[color_start]", "<color=#eabf74>", StringComparison.Ordinal).Replace("[color_stop]", "</color>", StringComparison.Ordinal);
        bonusTitle.Text = GetString("LevelUp_BonusReward");
        bonusPanel.Object.Active = offersBonus;
        for (int i = 0; i < choices.Length; i++)
        {
            var choice = choices[i];
            choice.Whole.Object.Active = i < total;
            if (i >= total)
                continue;
            choice.Whole.Place(new Vector2(0.5f, 1f), new Vector2((i - (total - 1) / 2f) * IconDistance, -122f), new Vector2(IconSize));
            var look = LookOf(rewardSet.rewards[i]);
            choice.Icon.Picture = look.sprite;
            choice.Glow.Tint = look.demonStatueIconBorderColor.WithAlpha(0.6f);
            choice.BonusStar.Object.Active = i == rewardSet.bonusIndex;
        }

        button_cancel.UpdateButton(player, player.menusGoBack, GetString("Menus_Cancel"), null, touchscreen_showGlyphs: true);
        button_confirm.UpdateButton(player, player.menusGoForward, GetString("COMMON_Acquire"), null, touchscreen_showGlyphs: true);
    }

    private void Select(int index)
    {
        current = index;
        var reward = rewardSet!.rewards[index];
        var look = LookOf(reward);
        for (int i = 0; i < choices.Length; i++)
            choices[i].Glow.Object.Active = choices[i].Focus.Object.Active = i == index;
        (bottomTitle.Text, bottomDescription.Text) = IsHidden(reward)
            ? (GetString("LevelUp_Mystery"), GetString("LevelUp_Mystery_Description"))
            : (reward.Name, reward.RewardString);
        bottomTitle.Tint = look.titleColor;
        bottomGlow.Tint = look.demonStatueRewardBottomGlowColor;
        var bonus = rewardSet.GetBonusRewardFromRegularReward(reward);
        bonusDescription.Text = bonus?.RewardString ?? GetString("COMMON_None");
        bonusTitle.Tint = bonus != null ? Widgets.Ember : Widgets.Lilac.WithAlpha(0.5f);
        bonusDescription.Tint = bonus != null ? Widgets.Cream : Widgets.Lilac.WithAlpha(0.5f);
    }
}
