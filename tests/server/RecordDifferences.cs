using System.Reflection;

namespace Cindervale.Tests;

/// <summary>What two machines know differently of one run: every field that is saved and sent, of every record that has the same number everywhere.</summary>
internal static class RecordDifferences
{
    private static readonly MethodInfo valuesOf = typeof(RecordDifferences).GetMethod(nameof(ValuesOf), BindingFlags.Static | BindingFlags.NonPublic)!;

    /// <summary>These only hold what is compared by itself.</summary>
    private static readonly HashSet<(System.Type Record, byte Tag)> containers =
    [
        (typeof(GameStruct), 9), (typeof(DungeonRoomObjectStruct), 2), (typeof(GibStruct), 7),
    ];

    /// <summary>What each machine has for itself, by the numbers of the fields.</summary>
    public static readonly Dictionary<System.Type, byte[]> Own = new()
    {
        [typeof(GameStruct)] = [3, 4, 22, 28, 29, 33, 37, 39, 8], // from which the server draws rooms and items; when it was saved
        [typeof(PlayerStruct)] = [12, 5, 10], // from which the server draws items; what the player liked last, and his weapons in their order
        // From which the server draws rewards; motion and intent; what passes by itself; coins on the floor; statistics.
        [typeof(CreatureStruct)] = [51, 6, 9, 10, 27, 46, 26, 29, 32, 38, 39, 40, 52],
        [typeof(DungeonRoomStruct)] = [2, 3, 8, 9, 10], // places, which the server forgets far behind; marks on the walls; statistics
        [typeof(WeaponStruct)] = [2, 3], // a boomerang in the air
        [typeof(WeaponStruct_Flail)] = [1, 2, 3], // motion
        [typeof(TrapStruct)] = [2, 4, 6], // motion
        [typeof(GibStruct)] = [1, 2], // motion
    };

    /// <param name="one">What the one machine knows.</param>
    /// <param name="other">What the other one knows.</param>
    /// <param name="except">The numbers of fields that may differ.</param>
    public static List<string> Between(GameStruct one, GameStruct other, IReadOnlyDictionary<System.Type, byte[]> except)
    {
        var found = new List<string>();
        Compare("the run", one, other);
        var (a, b) = (one.netIDDatabase, other.netIDDatabase);
        CompareAll(a.playerStructs, b.playerStructs);
        CompareAll(a.creatureStructs, b.creatureStructs);
        CompareAll(a.inventoryItemStructs, b.inventoryItemStructs);
        CompareAll(a.dungeonRoomStructs, b.dungeonRoomStructs);
        CompareAll(a.dungeonRoomObjectStructs, b.dungeonRoomObjectStructs);
        CompareAll(a.gibStructs, b.gibStructs);
        return found;

        void CompareAll<T>(OrderedMap<NetID, T> ones, OrderedMap<NetID, T> others) where T : class
        {
            foreach (var netID in ones.Keys.Union(others.Keys))
            {
                if (netID.netIDType != NetIDType.Master)
                    continue;
                if (!ones.TryGetValue(netID, out var record))
                    found.Add($"{others[netID].GetType().Name} {netID}: only the other one knows it");
                else if (!others.TryGetValue(netID, out var same))
                    found.Add($"{record.GetType().Name} {netID}: only the one knows it");
                else
                    Compare($"{netID}", record, same);
            }
        }

        void Compare(string name, object record, object same)
        {
            for (var type = record.GetType(); type != typeof(object); type = type.BaseType!)
            {
                if (type.GetField("fields", BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)?.GetValue(null) is not { } fields)
                    continue;
                var read = valuesOf.MakeGenericMethod(type);
                var (values, sameValues) = ((string?[])read.Invoke(null, [fields, record])!, (string?[])read.Invoke(null, [fields, same])!);
                for (int tag = 0; tag < values.Length; tag++)
                {
                    if (values[tag] != sameValues[tag] && !containers.Contains((type, (byte)tag)) && !except.GetValueOrDefault(type, []).Contains((byte)tag))
                        found.Add($"{type.Name} {name}, field {tag}: {values[tag] ?? "none"}, {sameValues[tag] ?? "none"}");
                }
            }
        }
    }

    /// <summary>The bytes of each field that is written.</summary>
    private static string?[] ValuesOf<T>(RecordFields<T> fields, T record)
    {
        string?[] values = new string?[byte.MaxValue + 1];
        var writer = new DataWriter();
        foreach (RecordFields<T>.Putting put in fields)
        {
            writer.Reset();
            put(ref record, writer);
            if (writer.Written is [var tag, .. var value])
                values[tag] = Convert.ToHexString(value);
        }

        return values;
    }
}
