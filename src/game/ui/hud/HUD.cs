#pragma warning disable IDE0060 // Each display shows only what it has room for.

namespace Cindervale;

/// <summary>
/// What one player always sees of his creature. It looks for itself: nobody tells it values, only what happens. This base shows nothing;
/// <see cref="HUD_Singleplayer"/> is the full display.
/// </summary>
public abstract partial class HUD : CinderBehaviour
{
    /// <summary>In canvas units, when the health is full.</summary>
    public float healthbarMaxWidth = 300f;

    public Tooltip? interactableTooltip;

    /// <summary>What was lost of the health a moment ago.</summary>
    public DamageBar? DamageBar { get; protected set; }

    public HealthLiquid? HealthLiquid { get; protected set; }

    /// <summary>Who plays with it.</summary>
    public virtual Player? Player => null;

    /// <summary>What the creature could use just now.</summary>
    public virtual InteractableObject? LastInteractableObject => null;

    public virtual Overlay? CouchCoopStunOverlay => null;
    public virtual Overlay? CouchCoopPoisonOverlay => null;

    /// <summary>Forgets the run that was shown.</summary>
    public virtual void SoftReset() { }

    public virtual void SetCanvasEnabled(bool makeEnabled) { }
    public virtual void OnScreenResolutionChanged(int playerIndex, int totalPlayers) { }

    #region The creature's values

    /// <summary>Whom it shows.</summary>
    protected virtual Creature? Shown => Player?.creature;

    private Look seen;

    /// <summary>Everything that may change while a creature is shown: what differs from the last look is shown anew.</summary>
    private readonly record struct Look(
        Creature? Creature, CreatureBodyProfile? Body, Language? Language, ushort Level, uint Health, uint MaxHealth, (bool, int) Bleeding,
        (uint, bool) AttackPower, uint Gold, int Inventory, uint Keys, (uint, uint) Souls, string? Name, (bool, NetID) Captain);

    public override void Late()
    {
        if (Shown is not { } creature || !creature.Exists())
            return;
        var record = creature.creatureStruct;
        var player = record.ParentPlayerStruct;
        var before = seen;
        seen = new Look(
            creature, creature.body.Exists() ? creature.body.profile : null, Language.Current, record.level, record.CurrentHealth, record.MaxHealth,
            (app.options.blood.IsEnabled, app.options.particleDensity.IntAmount),
            (record.AlterantTracker.CombinedAttackPower, record.AlterantTracker.hasDoubleDamage), record.Gold, record.inventoryStruct.Version,
            record.keys + (creature.CreatureStructIsHoldingKey ? 1u : 0u), (record.Souls, record.MaxSouls), player?.name,
            (device.isOnline, game.currentGameStruct.captainPlayerNetID));
        SetInteractable(creature);
        SetQuickHealButton(creature);
        SetDebuffs(creature);
        if (seen == before)
            return;

        bool isNew = seen.Creature != before.Creature || seen.Language != before.Language;
        if (isNew || seen.Body != before.Body)
            SetPortrait(creature);
        if (isNew)
            SetInventoryItem(creature, ForceBool.Inherit);
        if (isNew || seen.Level != before.Level)
            SetLevel(creature);
        if (isNew || (seen.Health, seen.MaxHealth, seen.Bleeding) != (before.Health, before.MaxHealth, before.Bleeding))
            SetHealth(creature);
        if (!isNew && seen.MaxHealth == before.MaxHealth)
            FollowHealth(before.Health, record);
        if (isNew || seen.AttackPower != before.AttackPower)
            SetAttackPower(creature);
        if (isNew || seen.Gold != before.Gold)
            SetGold(creature, animate: !isNew);
        if (isNew || seen.Inventory != before.Inventory)
            SetHealthPotions(creature, animate: !isNew);
        if (isNew || seen.Keys != before.Keys)
            SetKeys(creature, animate: !isNew);
        if (isNew || seen.Souls != before.Souls)
            SetSouls(creature, animate: !isNew);
        if (isNew || seen.Name != before.Name)
            SetName(creature);
        if (player != null && (isNew || seen.Captain != before.Captain))
            SetPartyLeaderCaptainCrown(player);
    }

    protected virtual void FollowHealth(uint before, CreatureStruct record)
    {
        if (record.CurrentHealth < before)
            DamageBar?.OnDamageReceived((before - record.CurrentHealth) / (float)Math.Max(1, record.MaxHealth), record.HealthPercentageMissing);
        else if (record.CurrentHealth > before)
            DamageBar?.OnHealingReceived(record.GetHealthPercentage);
    }

    protected virtual void SetPortrait(Creature creature) { }
    protected virtual void SetLevel(Creature creature) { }
    protected virtual void SetHealth(Creature creature) { }
    protected virtual void SetAttackPower(Creature creature) { }
    protected virtual void SetGold(Creature creature, bool animate) { }
    protected virtual void SetHealthPotions(Creature creature, bool animate) { }
    protected virtual void SetKeys(Creature creature, bool animate) { }
    protected virtual void SetSouls(Creature creature, bool animate) { }
    protected virtual void SetName(Creature creature) { }
    protected virtual void SetPartyLeaderCaptainCrown(PlayerStruct playerStruct) { }

    // These three look closer themselves, in every frame.
    protected virtual void SetDebuffs(Creature creature) { }

    /// <summary>What it stands at is told by its body.</summary>
    protected virtual void SetInteractable(Creature creature) { }

    /// <summary>Only fingers need a button for that.</summary>
    protected virtual void SetQuickHealButton(Creature creature) { }

    #endregion

    #region What happens to it

    private protected const float HurtDuration = 0.45f, HealedDuration = 0.7f; // seconds
    private protected static readonly Color hurt = Color.Hex("#ff2a3cb0"), stunned = Color.Hex("#8a2be270"), poisoned = Color.Hex("#4f9a1e70"),
        healed = Color.Hex("#f4ffe8");

    /// <summary>A colour that covers a part of it for a moment.</summary>
    private protected static ColorLerper NewFlash(string name, UIRect over, string? picture, Color color)
    {
        var image = Widgets.Image(name, over, picture);
        image.Object.Active = false;
        return image.Object.Add(
            new ColorLerper { graphic = image, colorStart = color, colorEnd = color.WithAlpha(0f), profile = ColorLerperProfile.DisableSceneObjectOnFinish });
    }

    private protected static void Flash(ColorLerper lerper, float seconds)
    {
        lerper.duration = seconds;
        lerper.BeginLerping();
    }

    public virtual void OnCreatureDied() { }

    /// <summary>It was hit.</summary>
    public virtual void SplashBlood() { }

    /// <summary>Something else is in its hand, or on its arm.</summary>
    public virtual void SetInventoryItem(Creature creature, ForceBool forceAnimate, ModifierUICaller caller = ModifierUICaller.Generic) { }

    public virtual void MakePortraitTurnPurple(float seconds) { }
    public virtual void MakePortraitTurnGreen(float seconds) { }
    public virtual void AnimateFullHealOverlay() { }
    public virtual void ShakeAllPanels() { }

    #endregion
}

public sealed partial class Player
{
    [Own] public HUD? hud;
}
