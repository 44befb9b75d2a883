namespace Cindervale;

/// <summary>Gives out <see cref="NetID"/>s and remembers which are in use.</summary>
public sealed partial class NetIDDatabase
{
    private readonly HashSet<NetID> currentNetIDs = [];
    private readonly ushort[] netIDTypes_lastUshorts = new ushort[2];

    public bool ContainsNetID(NetID netID) => currentNetIDs.Contains(netID);

    /// <summary>
    /// The next free number after the one given out last, so that a freed number rests for as long as possible: late messages may still
    /// speak of the record that had it.
    /// </summary>
    public NetID GetNewNetID(NetIDType netIDType)
    {
        ref ushort last = ref netIDTypes_lastUshorts[(int)netIDType];
        int candidates = last == 0 ? ushort.MaxValue : ushort.MaxValue - 1;
        ushort candidate = last;
        for (; candidates > 0; candidates--)
        {
            candidate = candidate == ushort.MaxValue ? (ushort)1 : (ushort)(candidate + 1);
            var netID = new NetID(netIDType, candidate);
            if (currentNetIDs.Add(netID))
            {
                last = candidate;
                return netID;
            }
        }

        Log.Error($"ERROR: NetIDDatabase has run out of ushortValues for netIDType {netIDType}");
        return NetID.zero;
    }

    /// <summary>Frees a number, unless some record still has it: given out again, it would keep the new record out.</summary>
    public void DeleteLocalNetID(NetID netID)
    {
        if (FindAny(netID) == null)
            currentNetIDs.Remove(netID);
    }

    public void GetTotalNetIDsInUse(out int master, out int temp)
    {
        master = temp = 0;
        foreach (var netID in currentNetIDs)
        {
            if (netID.IsMaster)
                master++;
            else
                temp++;
        }
    }
}
