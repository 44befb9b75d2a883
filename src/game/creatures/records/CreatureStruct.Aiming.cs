/*
 * Holds the net IDs of the two creatures aimed at and tells the other machines only when that pair
 * really changes.
 */
namespace Cindervale;

// At whom it aims. Only online: other machines then let it shoot the same way.
public partial class CreatureStruct
{
    public void SetAimTargets(Creature? first, Creature? second, bool sendToServerIfNeeded, out bool changed) =>
        SetAimTargets(first?.NetID ?? NetID.zero, second?.NetID ?? NetID.zero, sendToServerIfNeeded, out changed);

    public void SetAimTargets(NetID first, NetID second, bool sendToServerIfNeeded, out bool changed)
    {
        // The order counts, so the same two swapped are a change. Offline this is false, and
        // nothing is stored.
        changed = device is { isOnline: true } && (aimTargetNetIDs[0] != first || aimTargetNetIDs[1] != second);
        if (!changed)
            return;
        (aimTargetNetIDs[0], aimTargetNetIDs[1]) = (first, second);
        if (sendToServerIfNeeded && IsControlledByDevice)
            Others.Hear(Network.message_setCreatureAimTargets, new(netID, first, second));
    }
}
