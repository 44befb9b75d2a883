/*
 * Plays the drinking of a potion as seven timed phases. The template has to be set before
 * OnCreatureBecameAffected, which hangs a copy of the bottle at the mouth, begins the first phase
 * and runs Frame once. Frame shapes bottle and neck from the inherited timer and steps from phase
 * to phase, until Finish destroys the bottle and returns the state to the pool. A fall or a
 * missing object sets queuedForRemoval instead, and Late then calls Finish.
 */
namespace Cindervale;

/// <summary>Raises a bottle to the mouth, empties it and puts it away.</summary>
public sealed class CreatureState_DrinkingPotion : CreatureState
{
    private const float Duration_Holding = 0.25f;
    /// <summary>
    /// The phases below add up to 1.55 seconds, so this leaves 0.25 to spare.
    /// </summary>
    private const float Duration_Online = 1.8f; // then another machine must have forgotten to end it
    private const float BottleAngle = 90f; // degrees
    private const float NeckAngle = 25f;

    /// <summary>
    /// Ordered like the enum's values, because Begin reads the entry at the state's number minus
    /// one: Raising is 3 and finds index 2, 0.4 seconds. A new phase needs the same place in both.
    /// </summary>
    private static readonly (DrinkingPotionState State, float Seconds)[] phases =
    [
        (DrinkingPotionState.Holding, Duration_Holding),
        (DrinkingPotionState.PauseAfterHolding, 0.1f),
        (DrinkingPotionState.Raising, 0.4f),
        (DrinkingPotionState.PauseAfterRaising, 0.15f),
        (DrinkingPotionState.Lowering, 0.4f),
        (DrinkingPotionState.PauseAfterLowering, 0.1f),
        (DrinkingPotionState.Disposing, 0.15f),
    ];

    private PotionObject? potionObjectTemplate;
    private PotionObject? potionObject;
    private bool queuedForRemoval;
    private DrinkingPotionState drinkingState;

    public readonly Timer timer_entireDuration = new();

    public override void SetPotionObjectTemplate(PotionObject? potionObjectTemplate) => this.potionObjectTemplate = potionObjectTemplate;

    public override void OnCreatureBecameAffected()
    {
        var drinker = creature!;
        if (!device.isOnline)
            drinker.ThrowTemporaryItem(TemporaryItemThrowEvent.DrinkingPotion, showMainItem: false);
        Player?.HideWeaponModifierUI();
        // Without a template there is no bottle, and Frame queues the state for removal as soon as
        // the clock runs.
        if (potionObjectTemplate.Exists())
        {
            potionObject = potionObjectTemplate.Copy(drinker.body!.drinkingPotionMouthPoint);
            potionObject.Object.SetLocalPlacement(Vector2.Zero, 0f, Vector2.Zero);
        }

        if (drinker.instantiatedMainInventoryItem.Exists())
            drinker.instantiatedMainInventoryItem.OnCreatureBeganDrinkingPotion();
        if (drinker.body!.IsCompletelyVisible(checkUiObstruction: false))
            db.potionSound_drink.PlaySoundEffect();
        Begin(DrinkingPotionState.Holding);
        timer_entireDuration.SetNewDuration(Duration_Online);
        // Gives the bottle its Holding scale, close to zero, right away; otherwise it could be
        // seen at the scale it was copied with.
        Frame();
    }

    private void Begin(DrinkingPotionState state)
    {
        drinkingState = state;
        timer.SetNewDuration(phases[(int)state - 1].Seconds);
        if (state is DrinkingPotionState.Raising or DrinkingPotionState.Lowering)
            db.potionSounds_gulp.PlaySoundEffect();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || queuedForRemoval)
            return;
        // The steps below use creature, body and bottle without asking again, so nothing that
        // touches them may move above this check.
        if (WhatIsMissing() is { } missing)
        {
            Log.Warn($"WARNING: CreatureState_DrinkingPotion.Update: {missing} is null");
            queuedForRemoval = true;
            return;
        }

        float progress = timer.PercentageDoneSmoothStep;
        switch (drinkingState)
        {
            case DrinkingPotionState.Holding:
                potionObject!.Object.LocalScale = new Vector2(progress);
                break;
            case DrinkingPotionState.Raising:
                Tilt(progress);
                break;
            case DrinkingPotionState.Lowering:
                // Raising played backwards: at a progress of 0.25 the share is 0.75, which puts
                // the bottle at 67.5 degrees and the neck at 18.75.
                Tilt(1f - progress);
                break;
            case DrinkingPotionState.Disposing:
                potionObject!.Object.LocalScale = new Vector2(1f - progress);
                break;
            default:
                break;
        }

        if (!timer.IsDone)
            return;
        // Disposing has the last entry in phases; one step further would read index 7 of seven
        // entries and throw.
        if (drinkingState == DrinkingPotionState.Disposing)
            Finish();
        else
            Begin(drinkingState + 1);
    }

    private string? WhatIsMissing() => !creature.Exists() ? "creature" : !creature.body.Exists() ? "body" : !potionObject.Exists() ? "potionObject" : null;

    private void Tilt(float share)
    {
        potionObject!.Object.LocalAngle = BottleAngle * share;
        if (creature!.body!.neckRotator is { } neck)
            neck.Object.LocalAngle = NeckAngle * share;
    }

    public override void Late()
    {
        if (creature is { instantiatedMainInventoryItem: { } item } && item.Exists())
            item.OnCreatureIsDrinkingPotion();
        if (!queuedForRemoval)
            return;
        queuedForRemoval = false;
        Finish();
    }

    private void Finish()
    {
        queuedForRemoval = false;
        ThrowBottleAway();
        if (creature is { instantiatedMainInventoryItem: { } item } && item.Exists())
            item.OnCreatureFinishedDrinkingPotion();
        ReturnCreatureStateToPool();
    }

    private void ThrowBottleAway()
    {
        if (potionObject.Exists())
            potionObject.Object.Destroy();
        potionObject = null;
    }

    public override void OnCreatureHasFallen() => queuedForRemoval = true;

    public override void OnReturnedToPool()
    {
        queuedForRemoval = false;
        // Dropped so that the next drinker to get this state cannot be handed the previous potion.
        potionObjectTemplate = null;
        ThrowBottleAway();
        if (creature is not { } drinker)
            return;
        var record = drinker.creatureStruct;
        // A temporary item is unassigned unless the record holds a gib's net ID; in that case, or
        // when there is no such item, the main item is told directly. A raised shield keeps the
        // main item out of it in both branches.
        if (!record.holdingImportantGibNetID.HasValue && drinker.instantiatedTemporaryItem.Exists())
            record.UnassignTemporaryItem(showMainItem: !drinker.ShieldIsRaised);
        else if (!drinker.ShieldIsRaised && drinker.instantiatedMainInventoryItem.Exists())
            drinker.instantiatedMainInventoryItem.OnCreatureFinishedDrinkingPotion();
    }
}

public enum DrinkingPotionState : byte
{
    Null = 0,
    Holding = 1,
    PauseAfterHolding = 2,
    Raising = 3,
    PauseAfterRaising = 4,
    Lowering = 5,
    PauseAfterLowering = 6,
    Disposing = 7,
}
