/*
 * Decides how strong a potion is in a room and how much it heals. Both methods read
 * PotionIntensityRoomNumberThresholds, one from room to intensity and the other back from
 * intensity to a room, for which the health of a player is then estimated.
 */
namespace Cindervale;

public sealed partial class Ruleset
{
    public VesselIntensity GetVesselIntensityForRoomNumber(ushort roomNumber)
    {
        var intensity = VesselIntensity.Weak;
        foreach (var entry in PotionIntensityRoomNumberThresholds)
        {
            // A threshold belongs to the intensity before it: with a threshold of 10, room 10
            // keeps the earlier intensity and room 11 gets the new one. Breaking off here needs
            // ascending entries.
            if (entry.roomNumberThreshold >= roomNumber)
                break;
            intensity = entry.intensity;
        }

        return intensity;
    }

    /// <param name="intensity">Stands for the room whose players it should suit.</param>
    /// <param name="extensionID">Null for a plain potion.</param>
    public uint GetVesselHealingValue(VesselIntensity intensity, VesselExtensionID extensionID)
    {
        // Serves for an intensity that has no entry.
        ushort room = 1;
        foreach (var entry in PotionIntensityRoomNumberThresholds)
        {
            if (entry.intensity == intensity)
            {
                room = entry.roomNumberThreshold;
                break;
            }
        }

        uint expectedHealth = PLAYER_BASE_HEALTH + GetExpectedTotalPlayerHealthFromEquippedItems(room) +
            Rounded(DemonStatue_RewardNumbers_Health.average * 0.5f * AssumedNumberOfTimesPlayerHasLeveledUpByRoomNumber(room));
        uint healing = RoundedUp(PotionHealPercentage * expectedHealth);
        // The extra share is taken from the healing already rounded up, not from the expected
        // health.
        if (extensionID != VesselExtensionID.Null)
            healing += RoundedUp(SpecialPotion_AdditionalHealingValuePercentage * healing);
        if (PotionIntensityAdditionalHealValues.TryGetValue((byte)intensity, out byte more))
            healing += more;
        // Comes last, after the fixed addition, so the sum itself is even: 45 becomes 46.
        return MadeEven(healing);
    }

    /// <summary>In seconds; 0 for what has no lasting effect.</summary>
    public ushort GetSpecialPotionBuffDuration(VesselExtensionID extensionID) =>
        SpecialPotionDatas.TryGetValue(extensionID, out var data) ? data.buffDuration : (ushort)0;
}
