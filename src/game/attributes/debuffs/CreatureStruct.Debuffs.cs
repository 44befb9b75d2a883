namespace Cindervale;

// Debuffs come and go in one step of the creature's frame, so that nobody changes their table while somebody walks it.
public partial class CreatureStruct
{
    private readonly List<PendingDebuffData> debuffsToAdd = [];
    private readonly List<DebuffID> debuffsToRemove = [];

    /// <summary>Has no effect on a creature that has this debuff already, is immune to it or is not in the scene.</summary>
    /// <param name="profile">Which debuff, and for how long.</param>
    /// <param name="beingAppliedForFirstTime">See <see cref="PendingDebuffData"/>.</param>
    /// <param name="parentWeaponItemID">Null if no weapon brought it.</param>
    /// <param name="tellServer">Not if it came from there.</param>
    public void ApplyDebuff(in DamageProfile_Debuff profile, bool beingAppliedForFirstTime, InventoryItemID parentWeaponItemID, bool tellServer) =>
        ApplyDebuff(new PendingDebuffData(profile, beingAppliedForFirstTime, parentWeaponItemID), tellServer);

    public void ApplyDebuff(PendingDebuffData data, bool tellServer)
    {
        var id = data.damageProfile_debuff.debuffID;
        if (!creature.Exists() || debuffs.ContainsKey(id) || Debuff.Get(id) is not { } debuff)
            return;
        if (debuff.Stuns && AlterantTracker.hasStunImmunity || debuff.Poisons && AlterantTracker.hasPoisonImmunity)
            return;
        debuffsToAdd.Add(data);
        if (tellServer && (!BelongsToAPlayer || IsControlledByDevice)) // the same drink or blast is felt on all machines; each speaks for its own hero
            Others.Hear(Network.message_applyDebuff, new(netID, data));
    }

    /// <summary>
    /// For somebody who has no body here: on a server, or while the room is built. What a hero has drunk still works when he was lost and is back, and its luck
    /// is that of the next room.
    /// </summary>
    public void KeepDebuff(in DamageProfile_Debuff profile) =>
        __ApplyDebuff(new PendingDebuffData(profile, beingAppliedForFirstTime: false, InventoryItemID.Null));

    /// <summary>The step of each frame in which the creature may move. False if a debuff has killed it, which ends its frame.</summary>
    public bool UpdateDebuffs()
    {
        foreach (var debuff in debuffs.Values)
        {
            debuff.OnUpdate();
            if (!IsAlive)
                return false;
            if (debuff.HasRunOut)
                debuffsToRemove.Add(debuff.DebuffID);
        }

        AddPendingDebuffs();
        RemovePendingDebuffs();
        return true;
    }

    /// <summary>Also before the record is kept: what was drunk in a pause still waits for the creature's next step.</summary>
    internal void AddPendingDebuffs()
    {
        if (debuffsToAdd.Count == 0)
            return;
        while (debuffsToAdd.Count > 0)
        {
            var data = debuffsToAdd[^1];
            debuffsToAdd.RemoveAt(debuffsToAdd.Count - 1);
            __ApplyDebuff(data);
        }

        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }

    private void __ApplyDebuff(PendingDebuffData data)
    {
        var profile = data.damageProfile_debuff;
        if (debuffs.ContainsKey(profile.debuffID))
            return;
        var debuff = Debuff.Take(profile.debuffID);
        if (profile.duration > 0f && debuff.CanHaveDurationExtended)
            profile = profile with { duration = profile.duration + AlterantTracker.BuffDurationExtension };
        debuff.ImportValuesFromDamageProfile(profile, data.parentWeaponItemID);
        if (data.beingAppliedForFirstTime && BelongsToAPlayer)
            debuff.OnAboutToAffectCreaturePlayer();
        debuffs.Add(debuff.DebuffID, debuff);
        debuff.OnAppliedToCreatureStruct(this);
    }

    private void RemovePendingDebuffs()
    {
        while (debuffsToRemove.Count > 0)
        {
            var debuffID = debuffsToRemove[^1];
            debuffsToRemove.RemoveAt(debuffsToRemove.Count - 1);
            RemoveDebuff(debuffID);
        }
    }

    /// <summary>At once. Not for those who are called by a debuff.</summary>
    public void RemoveDebuff(DebuffID debuffID)
    {
        if (debuffs.TryGetValue(debuffID, out var debuff))
        {
            debuffs.Remove(debuffID);
            debuff.OnRemovedFromCreatureStruct(this);
            debuff.LetGo();
            QueueAlterantsForRebuilding(AlterantRebuildFilter.empty); // until then, it still acts
        }

        for (int i = debuffsToAdd.Count - 1; i >= 0; i--)
        {
            if (debuffsToAdd[i].damageProfile_debuff.debuffID == debuffID)
                debuffsToAdd.RemoveAt(i);
        }
    }

    /// <summary>In the next frame.</summary>
    public void QueueDebuffForRemoval(DebuffID debuffID)
    {
        if (debuffs.ContainsKey(debuffID))
            debuffsToRemove.Add(debuffID);
    }

    public void RemoveBadDebuffs()
    {
        foreach (var debuff in debuffs.Values)
        {
            if (debuff.IsBad)
                debuffsToRemove.Add(debuff.DebuffID);
        }
    }

    /// <summary>At once: the next room is saved before anybody takes a step in it.</summary>
    public void RemoveDebuffsThatShouldBeRemovedOnRoomTransition()
    {
        foreach (var debuff in debuffs.Values)
        {
            if (debuff.ShouldBeRemovedOnRoomTransition)
                debuffsToRemove.Add(debuff.DebuffID);
        }

        RemovePendingDebuffs();
    }

    /// <summary>Nothing sticks to the dead.</summary>
    /// <param name="deadCreature">Null on a server.</param>
    public void RemoveDebuffsOfDeadCreature(Creature? deadCreature)
    {
        debuffsToAdd.Clear(); // of the same crowd that slew it
        foreach (var debuff in debuffs.Values)
        {
            if (deadCreature != null)
                debuff.OnAffectedCreatureDied(deadCreature);
            debuffsToRemove.Add(debuff.DebuffID);
        }

        RemovePendingDebuffs();
    }

    /// <summary>A creature that has just got its live form stands in it as it stood before.</summary>
    public void ApplyDebuffsToNewCreature()
    {
        foreach (var debuff in debuffs.Values)
            debuff.OnAppliedToCreatureStruct(this);
    }
}
