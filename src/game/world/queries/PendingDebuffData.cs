namespace Cindervale;

/// <summary>A debuff on its way to a creature.</summary>
/// <param name="beingAppliedForFirstTime">False when it is only put back, for example after a room change.</param>
/// <param name="parentWeaponItemID">Null if no weapon brought it.</param>
public readonly record struct PendingDebuffData(DamageProfile_Debuff damageProfile_debuff, bool beingAppliedForFirstTime, InventoryItemID parentWeaponItemID)
{
    public void AddBytesToWriter(DataWriter writer)
    {
        ((DamageProfile)damageProfile_debuff).AddBytesToWriter(writer);
        writer.Put(beingAppliedForFirstTime);
        writer.Put(parentWeaponItemID);
    }

    public static PendingDebuffData NewFromReader(DataReader reader)
    {
        var damageProfile = DamageProfile.NewFromReader(reader);
        return damageProfile.ProfileID == DamageProfileID.Debuff
            ? new PendingDebuffData(damageProfile.Debuff, reader.GetBool(), reader.GetKnown<InventoryItemID>())
            : throw new DamagedDataException($"{damageProfile.ProfileID} is no debuff.");
    }
}
