/*
 * Fills the list of alterants that the calculations and events walk. RebuildAlterants empties it
 * and gathers room rules for a trap, or for a creature also blessings, debuffs, skills, runes,
 * rewards and the modifiers of held items. It calculates nothing, so the core attributes and
 * strength must be recalculated afterwards.
 */
namespace Cindervale;

// Who has a say in these numbers. The order decides between equals, so it is fixed.
public sealed partial class AlterantTracker
{
    public void RebuildAlterants()
    {
        alterants.Clear();
        if (Owner is { } creature)
            GatherFor(creature);
        else if (alterantUser.ThisTrapStruct?.ParentDungeonRoomStruct is { } room)
            AddRules(room, everyone: true);

        // Remembered here so that OnFinishedRebuilding need not ask each alterant again.
        shouldRecalculateWhenUserReceivesDamage = false;
        foreach (var alterant in alterants)
            shouldRecalculateWhenUserReceivesDamage |= alterant.CanAlterAttackPowerWhenUserReceivesDamage;
    }

    private void GatherFor(CreatureStruct creature)
    {
        var run = creature.GameStruct;
        // Dark creatures get all rules of the room; others get those that also affect player
        // creatures.
        if (creature.ParentDungeonRoomStruct is { } room)
            AddRules(room, everyone: creature.factionID == FactionID.Dark);
        if (run != null)
            AddBlessings(creature, run);
        foreach (var debuff in creature.debuffs.Values)
            alterants.Add(debuff);
        if (creature.BelongsToAPlayer)
        {
            if (run != null)
                AddOfferingEffects(run);
            alterants.Add(RacialTrait.Of(creature.creatureBodyID));
        }

        foreach (var skill in creature.skills.Values)
            alterants.Add(skill);
        AddRunes(creature);
        foreach (var reward in creature.rewards)
            alterants.Add(reward);
        // Held items come last and the shield after the main item, so their projectile speed
        // overrides earlier ones. For knockback of equal rank the earlier alterant stays.
        AddItem(creature.MainItemStruct);
        AddItem(creature.CurrentShieldStruct);
    }

    private void AddRules(DungeonRoomStruct room, bool everyone)
    {
        foreach (var roomModifierID in room.roomModifierIDs)
        {
            // An ID without a modifier is skipped. Without a ruleset only the first case,
            // everyone, can let a rule in.
            if (RoomModifier.Get(roomModifierID) is { } modifier && (everyone || Ruleset is { } ruleset && modifier.AlsoAffectsPlayerCreatures(ruleset)))
                alterants.Add(modifier);
        }
    }

    private void AddBlessings(CreatureStruct creature, GameStruct run)
    {
        foreach (var blessingID in run.acquiredBlessings)
        {
            if (Blessing.Get(blessingID) is not { } blessing)
                continue;
            // A creature that is neither a player's nor Dark gets no blessing.
            if (creature.BelongsToAPlayer ? blessing.ShouldBeAddedToPlayerCreatures
                : creature.factionID == FactionID.Dark && blessing.ShouldBeAddedToEnemyCreatures)
            {
                alterants.Add(blessing);
                // Runs again with each rebuild, since the list is emptied every time; what it does
                // must bear repetition.
                blessing.OnAddedToAlterantTracker(creature.creature);
            }
        }
    }

    private void AddOfferingEffects(GameStruct run)
    {
        foreach (var offering in run.offeringStructs)
        {
            if (OfferingEffect.Get(offering.offeringID) is { } effect)
                alterants.Add(effect);
        }
    }

    private void AddRunes(CreatureStruct creature)
    {
        foreach (var itemNetID in creature.inventoryStruct.itemNetIDs)
        {
            // Items that are not found, or that carry no rune effect, fail the pattern and add
            // nothing.
            if (creature.FindItem(itemNetID) is SimpleItemStruct { RuneEffect: { } runeEffect })
                alterants.Add(runeEffect);
        }
    }

    /// <param name="item">What the creature holds; null for nothing.</param>
    private void AddItem(InventoryItemStruct? item)
    {
        if (item == null)
            return;
        foreach (var modifier in item.itemModifiers.Values)
            alterants.Add(modifier);
    }
}
