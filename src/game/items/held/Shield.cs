namespace Cindervale;

/// <summary>
/// A shield that a creature carries: on its back while it walks, in front of it while it blocks. Raised, it stops every hit from the side that its owner
/// faces, and the whole of it. It never breaks: what it is worth is its owner's health.
/// </summary>
public sealed partial class Shield : InventoryItem
{
    private static readonly Color onTheBack = Color.Hex("#b8a8c0"); // darker

    // Of its picture from its place, so that it hides neither the face nor itself.
    private static readonly Vector2 offset_raised = new(0.08f, -0.06f), offset_lowered = new(-0.16f, 0.02f);

    public ShieldState state;

    public Sprite spriteRenderer = null!;
    public Picture picture_lowered = null!;
    public Picture picture_raised = null!;
    public Color loweredColor = onTheBack;
    public Color raisedColor = Color.White;

    /// <summary>Only while it is raised.</summary>
    public Collider thisCollider = null!;

    public SceneObject floatingTextPoint = null!;

    public bool IsRaised => state == ShieldState.Raised;
    public bool IsLowered => state == ShieldState.Lowered;

    public void Raise(out bool becameRaised)
    {
        becameRaised = !IsRaised && creature is { body: { } };
        if (!becameRaised)
            return;
        state = ShieldState.Raised;
        creature!.hunterMarkSystem.ReturnMarksToPool();
        Show(creature.body!.shieldPointFront, isRaised: true);
        TellOthers();
        db.shieldSound_raise.PlaySoundEffect();
        if (!device.isOnline)
            creature.ThrowTemporaryItem(TemporaryItemThrowEvent.ShieldRaised, showMainItem: false);
        if (creature.instantiatedMainInventoryItem.Exists())
            creature.instantiatedMainInventoryItem.OnShieldBecameRaised();
        creature.player?.HideWeaponModifierUI();
    }

    public void Lower() => Lower(out _);

    public void Lower(out bool becameLowered)
    {
        becameLowered = !IsLowered && creature is { body: { } } && !IsHeldThroughReveal;
        if (!becameLowered)
            return;
        state = ShieldState.Lowered;
        Show(creature!.body!.shieldPointBack, isRaised: false);
        TellOthers();
        if (game.CanPlayMinorSoundEffects && !(canvasMenu.IsShowingAndNotSliding && canvasMenu.CurrentPlayer == creature.player))
            db.shieldSound_lower.PlaySoundEffect();
        if (!creature.IsHoldingAndShowingInstantiatedTemporaryItem && creature.instantiatedMainInventoryItem.Exists())
            creature.instantiatedMainInventoryItem.OnShieldBecameLowered();
    }

    /// <summary>Whatever made its owner raise or lower it: a key, the wheel of weapons, a blow.</summary>
    private void TellOthers()
    {
        if (creature!.player.Exists())
            Others.Hear(Network.message_setShieldState, new(creature.NetID, state));
    }

    /// <summary>A finger that lies on the button while the next room appears still means it.</summary>
    private bool IsHeldThroughReveal => !game.CanPlayMinorSoundEffects && game.GameState == db.gameState_rompingThroughDungeon &&
        creature!.player is { raiseShield.SomethingIsHeldFromTouchArea: true };

    /// <summary>Its owner has another body.</summary>
    public void ResetPosition()
    {
        if (creature is { body: { } body })
            Object.LocalPosition = body.shieldPointBack.LocalPosition;
    }

    private void Show(SceneObject point, bool isRaised)
    {
        Object.LocalPosition = point.LocalPosition;
        thisCollider.Enabled = isRaised;
        spriteRenderer.Picture = isRaised ? picture_raised : picture_lowered;
        spriteRenderer.Tint = isRaised ? raisedColor : loweredColor;
        // Looks away from its owner.
        spriteRenderer.Object.SetLocalPlacement(isRaised ? offset_raised : offset_lowered, 0f, new Vector2(isRaised ? 1f : -1f, 1f));
        spriteRenderer.SortingLayer = isRaised ? SortingLayers.ShieldRaised : SortingLayers.ShieldLowered;
    }

    protected override void _OnBecameEquipped() => IgnorePlayerCollisions(true);
    protected override void _OnBecameUnequipped() => IgnorePlayerCollisions(false);

    /// <summary>Heroes never push each other about with their shields.</summary>
    public void IgnorePlayerCollisions(bool ignore)
    {
        var players = game.currentGameStruct.netIDDatabase.playerStructs;
        if (players.Count < 2)
            return;
        foreach (var player in players.Values)
        {
            foreach (var collider in player.CreatureStruct?.creature?.body?.CreatureColliders ?? [])
                thisCollider.Ignore(collider.thisCollider, ignore);
        }
    }
}
