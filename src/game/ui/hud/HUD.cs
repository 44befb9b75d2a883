#pragma warning disable IDE0060 // Each display shows only what it has room for.

namespace Cindervale;

/// <summary>
/// What one player always sees of his creature. It never looks for itself: whoever changes a value tells it here. This base shows nothing;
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

    public void SetEverything(Creature creature)
    {
        SetPortrait(creature);
        SetLevel(creature);
        SetHealth(creature, splashBlood: false);
        SetAttackPower(creature);
        SetGold(creature, animate: false);
        SetHealthPotions(creature, animate: false);
        SetKeys(creature, animate: false);
        SetSouls(creature, animate: false);
        SetInteractable(creature, forChest: false);
        SetQuickHealButton(creature);
        SetDebuffs(creature);
        SetName(creature);
        if (creature.creatureStruct.ParentPlayerStruct is { } playerStruct)
            SetPartyLeaderCaptainCrown(playerStruct);
    }

    /// <param name="creature">Its attributes are new.</param>
    /// <param name="updateEverything">Not only health and attack power.</param>
    public void OnAttributesRebuilt(Creature creature, bool updateEverything)
    {
        if (updateEverything)
        {
            SetEverything(creature);
        }
        else
        {
            SetHealth(creature, splashBlood: false);
            SetAttackPower(creature);
        }

        SetCanvasEnabled(true);
    }

    public virtual void SetPortrait(Creature creature) { }
    public virtual void SetLevel(Creature creature) { }
    public virtual void SetHealth(Creature creature, bool splashBlood) { }
    public virtual void SetAttackPower(Creature creature) { }
    public virtual void SetGold(Creature creature, bool animate) { }
    public virtual void SetHealthPotions(Creature creature, bool animate = true) { }
    public virtual void SetKeys(Creature creature, bool animate) { }
    public virtual void SetSouls(Creature creature, bool animate) { }
    public virtual void SetDebuffs(Creature creature) { }
    public virtual void SetName(Creature creature) { }
    public virtual void SetPartyLeaderCaptainCrown(PlayerStruct playerStruct) { }

    /// <param name="creature">What it stands at is told by its body.</param>
    /// <param name="forChest">Writes the words anew even if the thing is the same.</param>
    public virtual void SetInteractable(Creature creature, bool forChest) { }

    /// <summary>Only fingers need a button for that.</summary>
    public virtual void SetQuickHealButton(Creature creature) { }

    #endregion

    #region What happens to it

    public virtual void OnCreatureDied() { }

    /// <summary>Something else is in its hand, or on its arm.</summary>
    public virtual void SetInventoryItem(Creature creature, ForceBool forceAnimate) { }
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
