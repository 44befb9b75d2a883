/*
 * Takes a chest through its states: Closed, Shaking, DelayBeforeOpening, LidGoingUp and Open, then
 * Closing and ClosedAndEmpty once the item is given. SetChestState enters a state and either
 * settles it with Rest or starts its time with Begin; Frame draws the timed states and moves on
 * through GoOnWith. State and timer belong to the record, so a newly built chest can go on where
 * the last one stopped. The picture of the item is a separate object that flies to the taker or is
 * destroyed.
 */
namespace Cindervale;

/// <summary>
/// A chest with one item. Opened, it shakes, waits, lifts its lid and shows what it holds; the item is taken by asking once more. Its record keeps how far it
/// has come, and while nobody sees the chest its time stands still.
/// </summary>
public sealed partial class DungeonRoomObject_TreasureChest : DungeonRoomObject
{
    public const float ShakingDuration = 0.45f; // seconds
    public const float DelayDuration = 0.3f;
    public const float OpeningDuration = 1.2f; // closing takes as long

    private const float ShakingReach = 0.1f; // units
    private const float RimIsPassed = 0.45f; // part of the opening

    private static readonly Color emptyIndicatorColor = Color.Hex("#3a2c4a");

    public override bool MustBeGrounded => true;

    private DungeonRoomObjectStruct_TreasureChest chestStruct = null!;
    private TreasureChestFakeObject? currentFakeObject;
    /// <summary>
    /// The colour from which Closing fades to the empty one. It is kept here because Give clears
    /// currentItemNetID before the chest begins to close.
    /// </summary>
    private Color rarityIndicator_colorStart = emptyIndicatorColor;

    public DungeonRoomObjectStruct_TreasureChest ChestStruct => chestStruct;
    public InventoryItemStruct? ItemStruct => chestStruct.ItemStruct;
    private Timer timer => chestStruct.timer;

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        // Comes first, since ItemStruct and timer are read through this record.
        chestStruct = objectStruct!.ThisChestStruct!;
        // The picture has to exist before SetChestState runs: an open chest without one cannot be
        // used, floats nothing and shows no rays.
        if (chestStruct.currentItemNetID.HasValue)
            InstantiateFakeObject();
        // At rest the timer data is null and the state is entered as a new one, which is silent
        // for Closed, Open and ClosedAndEmpty.
        SetChestState(chestStruct.chestState, chestStruct.TimerDataToResume);
    }

    private void InstantiateFakeObject()
    {
        DestroyCurrentFakeObject();
        if (ItemStruct is not { } item)
        {
            Log.Warn("WARNING: DungeonRoomObject_TreasureChest.InstantiateFakeObject: itemStruct is null");
            return;
        }

        currentFakeObject = TreasureChestFakeObject.Build(item, fakeObjectLevitator.Object);
    }

    /// <summary>
    /// The field is cleared in any case, even if the object was destroyed elsewhere.
    /// </summary>
    private void DestroyCurrentFakeObject()
    {
        if (currentFakeObject.Exists())
            currentFakeObject.Object.Destroy();
        currentFakeObject = null;
    }

    /// <param name="newChestState">It begins at once.</param>
    /// <param name="newTimerData">Goes on in the middle of the state, and silently, since its sound was heard already.</param>
    public void SetChestState(TreasureChestState newChestState, TimerData? newTimerData)
    {
        // A state can be left in the middle of a float or a shake, so both offsets are taken back
        // before the next pose.
        StopLevitating();
        containerToShake.LocalPosition = Floor;
        // Set before the calls below, because the indicator, the sparkles, Rest and Frame all read
        // it.
        chestStruct.chestState = newChestState == TreasureChestState.Null ? TreasureChestState.Closed : newChestState;
        SetIndicatorColor();
        eliteParticleContainer.Active = false;
        bool isNew = newTimerData == null;
        switch (chestStruct.chestState)
        {
            case TreasureChestState.Closed:
                bool isLocked = chestStruct.IsLockedDueToElite;
                EnableIdleSparkles(!isLocked);
                eliteParticleContainer.Active = isLocked;
                // Even a locked chest can be approached, or nobody would read that the elite must
                // be defeated first.
                Rest(canBeUsed: true);
                ShowOpening(0f);
                break;
            case TreasureChestState.Shaking:
                Begin(ShakingDuration, sparkles: true);
                if (isNew)
                {
                    shakeSound.PlaySoundEffect();
                    game.particles.Play("chestShakes", containerToShake.Position);
                }

                break;
            case TreasureChestState.DelayBeforeOpening:
                Begin(DelayDuration, sparkles: true);
                break;
            case TreasureChestState.LidGoingUp:
                Begin(OpeningDuration, sparkles: true);
                if (isNew)
                {
                    openingSound.PlaySoundEffect();
                    game.particles.Play("chestOpens", containerToShake.Position + new Vector2(0f, RimHeight));
                }

                foreach (var player in game.activeHumanPlayers)
                    player.AddVibration_DoorOpeningGradual(OpeningDuration);
                break;
            case TreasureChestState.Open:
                EnableIdleSparkles(true);
                ShowOpening(1f);
                // Without a picture of the item the open chest offers no prompt.
                Rest(canBeUsed: currentFakeObject.Exists());
                if (currentFakeObject.Exists())
                    fakeObjectLevitator.RestartLevitator();
                break;
            case TreasureChestState.Closing:
                // Has to precede Begin, whose Frame would otherwise light the rays for an item
                // still there. One that flies to its taker is no longer in the field and is
                // spared.
                DestroyCurrentFakeObject();
                Begin(OpeningDuration, sparkles: false);
                break;
            case TreasureChestState.ClosedAndEmpty:
                EnableIdleSparkles(false);
                Rest(canBeUsed: false);
                ShowOpening(0f);
                break;
        }

        if (isNew)
            return;
        // Begin has just started the full duration. The import puts the old progress back, say 0.5
        // of 1.2 s, and Frame redraws at once, so the lid does not appear shut for a moment.
        timer.ImportTimerData(newTimerData);
        Frame();
    }

    private void Rest(bool canBeUsed)
    {
        interactable.Object.Active = canBeUsed;
        // Measured from the interactable, which itself stands 0.75 above the floor: 3.05 - 0.75 =
        // 2.3 when open, 1.6 otherwise.
        interactable.tooltipHeight = (chestStruct.chestState == TreasureChestState.Open ? PromptHeight_open : PromptHeight_closed) - ReachHeight;
        Enabled = false;
    }

    private void Begin(float duration, bool sparkles)
    {
        EnableIdleSparkles(sparkles);
        interactable.Object.Active = false;
        timer.SetNewDuration(duration);
        Enabled = true;
        // Draws the first pose now, not one frame later. The timer has only started, so no further
        // state follows yet.
        Frame();
    }

    public override void Frame()
    {
        // While the room is hidden in black, the remembered time is imported anew on each call, so
        // nothing of the opening is missed.
        if (chestStruct.TimerStandsStill(game.dungeonRoomTransitioner.IsHidingTheRoomCompletelyBlack))
            return;
        switch (chestStruct.chestState)
        {
            case TreasureChestState.Shaking:
                ShowOpening(0f);
                Shake(timer.PercentageDoneSmoothStep);
                GoOnWith(TreasureChestState.DelayBeforeOpening);
                break;
            case TreasureChestState.DelayBeforeOpening:
                // Before the light, because ShowOpening(0f) sets the glow's alpha to 0.
                ShowOpening(0f);
                ShowLightUnderLid(timer.PercentageDone);
                GoOnWith(TreasureChestState.LidGoingUp);
                break;
            case TreasureChestState.LidGoingUp:
                ShowOpening(timer.PercentageDoneSmoothStep);
                GoOnWith(TreasureChestState.Open);
                break;
            case TreasureChestState.Closing:
                // The opening run backwards: halfway, the lid is posed at 0.5 and the indicator is
                // an even blend of both colours.
                float closed = timer.PercentageDoneSmoothStepDouble;
                ShowOpening(1f - closed);
                raritySpriteRenderer.Tint = Color.Blend(rarityIndicator_colorStart, emptyIndicatorColor, closed);
                GoOnWith(TreasureChestState.ClosedAndEmpty);
                break;
        }
    }

    /// <summary>
    /// Stands last in each case of Frame: SetChestState draws the next state itself, and anything
    /// drawn afterwards would cover it with the old one.
    /// </summary>
    private void GoOnWith(TreasureChestState next)
    {
        if (timer.IsDone)
            SetChestState(next, newTimerData: null);
    }

    private void Shake(float part)
    {
        var chance = game.seedFactory_generic;
        // The shaking dies away: halfway the reach is 0.05, so x lies within 0.05 of the middle
        // and y between -1 and -0.95. It never sinks below the floor at -1.
        float reach = ShakingReach * (1f - part);
        containerToShake.LocalPosition = new Vector2(chance.GetRandomFloat(-reach, reach), chance.GetRandomFloat(-1f, -1f + reach));
    }

    /// <summary>When its guard is dead.</summary>
    public void OnEliteCreatureSlain()
    {
        var centre = containerToShake.Position + new Vector2(0f, RimHeight);
        game.particles.Play("eliteChestFreed", centre);
        db.sound_eliteChestUnlocked.PlaySoundEffect();
        eliteParticleContainer.Active = false;
        EnableIdleSparkles(true);
        foreach (var player in game.humanPlayers)
            (player.hud as HUD_Singleplayer)?.AskAgainForInteractable();
    }

    /// <summary>A chest that somebody else may open does not call to those who may not.</summary>
    private void EnableIdleSparkles(bool areWanted)
    {
        // Offline the wish is taken as it is. Online, at least one active player here must pass
        // the check of the record, which also asks for a state of Closed or Open.
        if (areWanted && device.isOnline)
        {
            areWanted = game.activeHumanPlayers.Exists(
                player => player.creature is { creatureStruct: { } record } && chestStruct.CanBeActivatedByCreatureStruct(record, out _));
        }

        if (areWanted)
            idleSparkles.Play();
        else
            idleSparkles.Stop();
    }

    private void SetIndicatorColor()
    {
        // With no item and a state other than these two, the last colour stays, which gives
        // Closing something to fade from.
        if (ItemStruct is { } item)
            rarityIndicator_colorStart = item.ItemNameColor;
        else if (chestStruct.chestState is TreasureChestState.ClosedAndEmpty or TreasureChestState.Null)
            rarityIndicator_colorStart = emptyIndicatorColor;
        raritySpriteRenderer.Tint = rarityIndicator_colorStart;
    }

    /// <summary>Its time stands still until its room is entered again.</summary>
    public override void OnDisabled() => chestStruct?.RememberTimer();

    /// <param name="creature">Null if it is not seen here yet.</param>
    internal void GiveItemTo(Creature? creature)
    {
        if (creature != null)
        {
            currentFakeObject?.FlyTo(creature);
            // Let go before Closing is entered, or DestroyCurrentFakeObject would remove the item
            // in flight. With no creature it stays in the field and is destroyed there, without
            // the sound.
            currentFakeObject = null;
            itemFoundSound.PlaySoundEffect();
        }

        SetChestState(TreasureChestState.Closing, newTimerData: null);
    }
}
