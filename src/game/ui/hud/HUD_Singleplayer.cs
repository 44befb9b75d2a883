/*
 * Writes a creature's numbers, portrait, name and crown into the widgets of the display, plays
 * flashes and shakes for what happens to it, and shows, hides or resets the whole. The Set methods
 * read the creature's record at each call; the counters get their text through a TextCache each,
 * which formats again when the number, its maximum or the separator has changed. SetCanvasEnabled
 * shares isHealthLow with the health code, and SoftReset clears the remembered interactable so
 * that the next look at it starts afresh.
 */
namespace Cindervale;

/// <summary>
/// The whole display: face, level, health, and what the creature carries. Whoever plays alone has it in the corner; several players have one each, side by
/// side at the bottom of the screen. This part holds the numbers.
/// </summary>
public sealed partial class HUD_Singleplayer : HUD
{
    private readonly TextCache attackPower = new(), gold = new(), potions = new(), keys = new(), souls = new();

    public override Player? Player => PlayerOf(this);

    /// <summary>
    /// Searches the active human players for the one whose hud is this display, at each call, so no
    /// link has to be kept up to date. Null when none has it, which callers must expect.
    /// </summary>
    private static Player? PlayerOf(HUD hud)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud == hud)
                return player;
        }

        return null;
    }

    #region Numbers

    protected override void SetPortrait(Creature creature)
    {
        // Without a body the last picture stays.
        if (creature.body.Exists())
            portrait.Picture = creature.body.profile.squarePortrait;
    }

    protected override void SetLevel(Creature creature)
    {
        // The level goes where [number] stands in the looked-up text; a text without that mark is
        // shown as it is.
        levelTextComponent.Text = GetString("HUD_LvlNumber").Replace("[number]", $"{creature.creatureStruct.level}", StringComparison.Ordinal);
    }

    protected override void SetAttackPower(Creature creature)
    {
        var record = creature.creatureStruct;
        var tracker = record.AlterantTracker;
        attackPowerCounter.Show(attackPower.For(tracker.CombinedAttackPower), animate: false);
        bool isDoubled = tracker.hasDoubleDamage;
        var text = attackPowerCounter.number;
        text.Tint = isDoubled ? Widgets.Ember : Widgets.Cream;
        text.Bevel = isDoubled ? doubleDamageBevel : null;
        if (doubleDamageParticles.Object.Active != isDoubled)
            doubleDamageParticles.Object.Active = isDoubled;
    }

    protected override void SetGold(Creature creature, bool animate)
    {
        var record = creature.creatureStruct;
        // Must come before the test of ActiveInTree below: in a mode without gold the counter is
        // off by then, and no particles are emitted even if animate is true.
        goldCounter.Object.Active = game.currentGameStruct.gameMode.EnemiesDropGold;
        goldCounter.Show(gold.For(record.Gold), animate);
        if (!animate || !goldCounter.Object.ActiveInTree)
            return;
        goldCircleParticleSystem.Emit(1);
        goldSparklesParticleSystem.Emit(2);
    }

    protected override void SetHealthPotions(Creature creature, bool animate)
    {
        healthPotionsCounter.Show(potions.For(creature.creatureStruct.TotalAvailableHealthPotions), animate);
    }

    /// <summary>The one in the hand counts: it is the one that everybody looks for.</summary>
    protected override void SetKeys(Creature creature, bool animate)
    {
        // Two keys in the record and one in the hand make 3.
        keysCounter.Show(keys.For(creature.creatureStruct.keys + (creature.CreatureStructIsHoldingKey ? 1 : 0)), animate);
    }

    protected override void SetSouls(Creature creature, bool animate)
    {
        var record = creature.creatureStruct;
        soulsCounter.Object.Active = game.currentGameStruct.gameMode.EnemiesDropSouls;
        soulsCounter.Show(souls.For(record.Souls, record.MaxSouls), animate);
        if (!animate || !soulsCounter.Object.ActiveInTree)
            return;
        soulCircleParticleSystem.Emit(1);
        soulBlastParticleSystem.Emit(12);
    }

    protected override void SetDebuffs(Creature creature) => statusPanel.Show(creature.creatureStruct.debuffs);

    protected override void SetName(Creature creature)
    {
        // The label is made when the display becomes one of several; until then it is null and the
        // name is not written.
        if (text_playerName != null)
            text_playerName.Text = UIText.Plain(creature.creatureStruct.Name);
    }

    protected override void SetPartyLeaderCaptainCrown(PlayerStruct playerStruct) =>
        crown.Object.Active = device.isOnline && playerStruct.IsCaptainForGame(game.currentGameStruct);

    /// <summary>A number is written once, however often it is told.</summary>
    private sealed class TextCache
    {
        /// <summary>
        /// Null until the first call, so that even For(0) writes its text instead of returning the
        /// empty one.
        /// </summary>
        private (long Number, long? Of, string Separator)? written;
        private string text = "";

        public string For(long number, long? of = null)
        {
            // The separator belongs to the key, because a changed number format must give new text
            // for the same number.
            var wanted = (number, of, NumberFormatter.ThousandSeparator);
            if (written == wanted)
                return text;
            written = wanted;
            return text = of is { } whole
                ? $"{NumberFormatter.FormatNumber(number)} / {NumberFormatter.FormatNumber(whole)}"
                : NumberFormatter.FormatNumber(number);
        }
    }

    #endregion

    #region What happens to the creature

    /// <summary>For a moment the face has the colour of what was done to it.</summary>
    public void FlashRedPortraitOverlay() => Flash(redPortraitOverlayColorLerper, HurtDuration);

    public override void MakePortraitTurnPurple(float seconds) => Flash(purplePortraitOverlayColorLerper, seconds);
    public override void MakePortraitTurnGreen(float seconds) => Flash(greenPortraitOverlayColorLerper, seconds);
    public override void AnimateFullHealOverlay() => Flash(healthFullHealOverlayLerper, HealedDuration);

    public override void OnCreatureDied()
    {
        Late(); // it may be gone before the next look, and its health would never be seen to end
        CouchCoopStunOverlay?.BeginHidingOverlay();
        CouchCoopPoisonOverlay?.BeginHidingOverlay();
    }

    public override void ShakeAllPanels()
    {
        const float Duration = FloatConsts.PlayerHudShakeDuration;
        canvas.IsPixelPerfect = false; // for good: nobody sees a shaking panel snap to pixels, but everybody one that stops to
        creaturePanelShaker.Shake(Duration);
        if (modifierUI.Object.ActiveInTree)
            modifierUI.shaker.Shake(Duration);
        Player?.creature?.NameLabel?.shaker.Shake(Duration);
        if (game.controlsPanel.IsActive)
            game.controlsPanel.shaker.Shake(Duration);
        if (interactableTooltip is { IsRunning: true })
            interactableTooltipShaker.Shake(Duration);
        // The room name and the health warning belong to the game, not to one display, so they
        // shake only when there is exactly one human player.
        if (game.TotalHumanPlayers != 1)
            return;
        game.bigRoomName.shaker.Shake(Duration);
        if (game.yourHealthIsLow.IsVisible)
            game.yourHealthIsLow.shaker.Shake(Duration);
    }

    #endregion

    #region Shown or not

    /// <summary>Some moments of the game want the whole screen for themselves.</summary>
    public override void SetCanvasEnabled(bool makeEnabled)
    {
        bool isShown = makeEnabled && !game.PlayerHudsShouldBeForcedDisabled;
        if (canvas.Object.Active == isShown)
            return;
        canvas.Object.Active = isShown;
        if (isShown && !IsForCouchCoop)
            FitToScreen();
        // Health may have changed while the display was hidden; isHealthLow holds the latest
        // verdict, so the effects come back without a new call of SetHealth.
        screenEffects.Object.Active = isShown && isHealthLow;
        if (isShown)
            return;
        game.yourHealthIsLow.StopShowing();
        // Flashes under way are switched off, so that none of them is left half-way when the
        // display returns.
        foreach (var lerper in new[] { redPortraitOverlayColorLerper, purplePortraitOverlayColorLerper, greenPortraitOverlayColorLerper })
            lerper.Object.Active = false;
    }

    public override void SoftReset()
    {
        WeaponInfoMinimizer!.MaximizeImmediately();
        modifierUI.ResetModifierUICache();
        modifierUIForChest.HideModifierUINow();
        statusPanel.ReturnLabelsToPool();
        DamageBar!.Hide();
        HealthLiquid!.SetRegular();
        interactableTooltip!.Hide();
        // With no remembered object, the next SetInteractable cannot take its early return for an
        // unchanged thing, and writes the tooltip again even for the same one.
        lastInteractableObject = null;
        CouchCoopStunOverlay?.HardResetOverlay();
        CouchCoopPoisonOverlay?.HardResetOverlay();
    }

    #endregion
}
