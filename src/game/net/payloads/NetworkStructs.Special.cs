/*
 * Turns game messages into bytes and back, with a layout that may depend on the content: a state,
 * a count, a flag, a layout ID or simply whether bytes are left tells the reader what follows. A
 * NewFromReader therefore has to make the same choices as its AddBytesToWriter, in the same order.
 * C# evaluates arguments and initialisers from left to right, so the order of the expressions in a
 * reader is the order on the wire. Parts that did not travel come back as defaults, null or empty
 * lists.
 */
namespace Cindervale;

// Payloads with lists or optional parts. A list that is longer than its count can say is cut.

public readonly record struct NetworkStruct_Null : INetworkMessageStruct<NetworkStruct_Null>
{
    public void AddBytesToWriter(DataWriter writer) { }
    public static NetworkStruct_Null NewFromReader(DataReader reader) => default;
}

/// <summary>The seed only travels when the attack begins.</summary>
public readonly record struct NetworkCreatureAttackStateStruct(NetID creatureNetID, InputActionState inputActionState, ushort seed)
    : INetworkMessageStruct<NetworkCreatureAttackStateStruct>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        creatureNetID.AddBytesToWriter(writer);
        writer.Put(inputActionState);
        // NewFromReader tests the same state, so both conditions have to change together;
        // otherwise the seed would be missing or left over.
        if (inputActionState == InputActionState.Down)
            writer.Put(seed);
    }

    public static NetworkCreatureAttackStateStruct NewFromReader(DataReader reader)
    {
        var (creatureNetID, state) = (reader.GetNetID(), reader.GetKnown<InputActionState>());
        // The state is needed twice, as a field and to decide whether a seed follows. For states
        // other than Down the seed becomes 0, whatever the sender's struct held.
        return new(creatureNetID, state, state == InputActionState.Down ? reader.GetUShort() : default);
    }
}

public readonly record struct NetworkStruct_AimTargets(NetID creatureNetID, NetID targetNetID_A, NetID targetNetID_B)
    : INetworkMessageStruct<NetworkStruct_AimTargets>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        // B is asked first, so the count says how many slots travel, not how many are filled. With
        // B set and A empty it is 2, and the empty A is sent too, which keeps B in its place. With
        // A alone it is 1, with neither 0.
        byte count = targetNetID_B.HasValue ? (byte)2 : targetNetID_A.HasValue ? (byte)1 : (byte)0;
        creatureNetID.AddBytesToWriter(writer);
        writer.Put(count);
        if (count > 0)
            targetNetID_A.AddBytesToWriter(writer);
        if (count > 1)
            targetNetID_B.AddBytesToWriter(writer);
    }

    public static NetworkStruct_AimTargets NewFromReader(DataReader reader)
    {
        var creatureNetID = reader.GetNetID();
        int count = reader.GetByte();
        // A count of 1 gives A and leaves B at default. Counts other than 1 and 2, such as 0 or 7,
        // give no targets, and no further bytes are read.
        return new(creatureNetID, count is 1 or 2 ? reader.GetNetID() : default, count == 2 ? reader.GetNetID() : default);
    }
}

/// <summary>Without results, the room number does not travel.</summary>
public readonly record struct NetworkStruct_LevelUpEnemies(IReadOnlyList<EnemyLevelUpResult> newEnemyLevelUpResults, ushort roomNumberEnemiesLastLeveledUpIn)
    : INetworkMessageStruct<NetworkStruct_LevelUpEnemies>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutList(newEnemyLevelUpResults, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
        // Cutting a long list never makes it empty, so this test and the reader's agree on whether
        // the room number follows.
        if (newEnemyLevelUpResults.Count > 0)
            writer.Put(roomNumberEnemiesLastLeveledUpIn);
    }

    public static NetworkStruct_LevelUpEnemies NewFromReader(DataReader reader)
    {
        var results = reader.GetList(reader.GetUShort(), 1, static from => new EnemyLevelUpResult(from));
        // With no results the room number comes back as 0, although the sender may have held
        // another one.
        return new(results, results.Length > 0 ? reader.GetUShort() : default);
    }
}

public readonly record struct NetworkStruct_OnPlayerSoldAllJunk(
    bool success, NetID playerCreatureNetID, ushort totalItemsSold, uint totalGoldGained, NetID merchantNetID, IReadOnlyList<NetID> itemsSold_netIDs)
    : INetworkMessageStruct<NetworkStruct_OnPlayerSoldAllJunk>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(success);
        playerCreatureNetID.AddBytesToWriter(writer);
        writer.Put(totalItemsSold);
        writer.Put(totalGoldGained);
        merchantNetID.AddBytesToWriter(writer);
        writer.PutList(itemsSold_netIDs, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
    }

    /// <summary>
    /// The second argument of GetList goes with what an element holds: 3 for a NetID here, 4 for
    /// the storm cloud's NetID with a byte, 2 for a ushort. Look at it again when an element
    /// changes its fields.
    /// </summary>
    public static NetworkStruct_OnPlayerSoldAllJunk NewFromReader(DataReader reader) => new(
        reader.GetBool(), reader.GetNetID(), reader.GetUShort(), reader.GetUInt(), reader.GetNetID(),
        reader.GetList(reader.GetUShort(), 3, static from => from.GetNetID()));
}

/// <param name="newItemStruct_potion">What the merchant brews from a potion that he bought, if he does.</param>
public readonly record struct NetworkStruct_SellToMerchantSuccess(
    NetID playerCreatureNetID, NetID soldItemNetID, NetID merchantNetID, InventoryItemStruct? newItemStruct_potion)
    : INetworkMessageStruct<NetworkStruct_SellToMerchantSuccess>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        playerCreatureNetID.AddBytesToWriter(writer);
        soldItemNetID.AddBytesToWriter(writer);
        merchantNetID.AddBytesToWriter(writer);
        // A flag, not the end of the message, marks a missing potion, so the reader need not know
        // how many bytes are left. The call below writes nothing for null.
        writer.Put(newItemStruct_potion != null);
        newItemStruct_potion?.AddBytesToWriter(writer);
    }

    public static NetworkStruct_SellToMerchantSuccess NewFromReader(DataReader reader) =>
        new(reader.GetNetID(), reader.GetNetID(), reader.GetNetID(), reader.GetBool() ? InventoryItemStruct.NewFromReader(reader) : null);
}

/// <summary>Somebody new, and what he fights with.</summary>
/// <param name="creatureStruct">With its number.</param>
/// <param name="itemStruct">Null for those who come with empty hands; the message ends there.</param>
public readonly record struct NetworkStruct_CreatureStruct_InventoryItemStruct(CreatureStruct creatureStruct, InventoryItemStruct? itemStruct)
    : INetworkMessageStruct<NetworkStruct_CreatureStruct_InventoryItemStruct>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        creatureStruct.AddBytesToWriter(writer);
        // There is no flag here: the reader takes any byte left after the creature for the
        // beginning of an item. The item therefore has to stay last; a field behind it would be
        // misread whenever the item is null.
        itemStruct?.AddBytesToWriter(writer);
    }

    public static NetworkStruct_CreatureStruct_InventoryItemStruct NewFromReader(DataReader reader) =>
        new(new CreatureStruct(reader), reader.AvailableBytes > 0 ? InventoryItemStruct.NewFromReader(reader) : null);
}

/// <summary>A gib that matters, and who will leave it behind.</summary>
public readonly record struct NetworkStruct_NetID_GibStruct(NetID netID, GibStruct gibStruct);

/// <summary>Whom an offering slays during its scene, and what falls from them.</summary>
public readonly record struct NetworkStruct_StoneOfDazoviz_CutsceneData(
    IReadOnlyList<NetID> creatureNetIDsToSlay, IReadOnlyList<NetworkStruct_NetID_GibStruct> list_creatureNetIDs_importantGibStructs)
{
    /// <summary>
    /// Two empty lists instead of the nulls of a default struct: the cutscene reader hands this out
    /// for actions without custom data.
    /// </summary>
    public static NetworkStruct_StoneOfDazoviz_CutsceneData Empty => new([], []);
}

public readonly record struct NetworkStruct_StormCloudTarget(NetID creatureNetID, byte seed);

public readonly record struct NetworkStruct_StormCloudAttack(NetID parentCreatureNetID, NetworkStruct_StormCloudTarget[] targets)
    : INetworkMessageStruct<NetworkStruct_StormCloudAttack>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        parentCreatureNetID.AddBytesToWriter(writer);
        writer.PutList(targets, byte.MaxValue, static (to, it) =>
        {
            it.creatureNetID.AddBytesToWriter(to);
            to.Put(it.seed);
        });
    }

    public static NetworkStruct_StormCloudAttack NewFromReader(DataReader reader) => new(
        reader.GetNetID(), reader.GetList(reader.GetByte(), 4, static from => new NetworkStruct_StormCloudTarget(from.GetNetID(), from.GetByte())));
}

/// <summary>The numbers of master records that nobody needs any more.</summary>
public readonly record struct NetworkStruct_Vacuum(
    IReadOnlyList<ushort> ushorts_creatures, IReadOnlyList<ushort> ushorts_items, IReadOnlyList<ushort> ushorts_objects)
    : INetworkMessageStruct<NetworkStruct_Vacuum>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutList(ushorts_creatures, ushort.MaxValue, static (to, it) => to.Put(it));
        writer.PutList(ushorts_items, ushort.MaxValue, static (to, it) => to.Put(it));
        writer.PutList(ushorts_objects, ushort.MaxValue, static (to, it) => to.Put(it));
    }

    /// <summary>
    /// The three lists are told apart by their order alone. With 2 creatures, no items and 1 object
    /// the reader takes 2 + 4, 2 and 2 + 2 bytes, 12 in all.
    /// </summary>
    public static NetworkStruct_Vacuum NewFromReader(DataReader reader) => new(Numbers(reader), Numbers(reader), Numbers(reader));

    private static ushort[] Numbers(DataReader reader) => reader.GetList(reader.GetUShort(), 2, static from => from.GetUShort());
}

/// <summary>Each layout of the weapon selector has its own settings.</summary>
public readonly record struct NetworkStruct_WeaponSelectorPrefs(
    WeaponSelectorLayoutID layoutID, byte grid_totalRows, byte grid_totalColumns, InventorySortBy dynamic_inventorySortBy)
    : INetworkMessageStruct<NetworkStruct_WeaponSelectorPrefs>
{
    /// <summary>
    /// The casts do not clamp, so rows and columns have to lie between 0 and 255 to arrive
    /// unchanged. The settings of both layouts are copied, whichever is chosen; AddBytesToWriter
    /// decides which of them travel.
    /// </summary>
    public NetworkStruct_WeaponSelectorPrefs(WeaponSelectorPrefs prefs)
        : this(prefs.LayoutID, (byte)prefs.Grid_TotalRows, (byte)prefs.Grid_TotalColumns, prefs.Dynamic_InventorySortBy) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(layoutID);
        // For layouts other than Grid and Dynamic, the ID is the whole message.
        if (layoutID == WeaponSelectorLayoutID.Grid)
        {
            writer.Put(grid_totalRows);
            writer.Put(grid_totalColumns);
        }
        else if (layoutID == WeaponSelectorLayoutID.Dynamic)
        {
            writer.Put(dynamic_inventorySortBy);
        }
    }

    public static NetworkStruct_WeaponSelectorPrefs NewFromReader(DataReader reader)
    {
        // Reads the ID and fills the rest with defaults; the switch then overwrites what belongs
        // to that layout. A Dynamic message thus comes back with the default rows and columns, not
        // with those that the sender had.
        var prefs = new NetworkStruct_WeaponSelectorPrefs(
            reader.GetKnown<WeaponSelectorLayoutID>(), WeaponSelectorPrefs.Grid_DefaultRows, WeaponSelectorPrefs.Grid_DefaultColumns,
            InventorySortBy.AttackPower);
        return prefs.layoutID switch
        {
            WeaponSelectorLayoutID.Grid => prefs with { grid_totalRows = reader.GetByte(), grid_totalColumns = reader.GetByte() },
            WeaponSelectorLayoutID.Dynamic => prefs with { dynamic_inventorySortBy = reader.GetKnown<InventorySortBy>() },
            _ => prefs,
        };
    }
}

/// <param name="totalEnemiesSlain">By the whole party.</param>
/// <param name="totalRoomsCleared">By the whole party.</param>
/// <param name="totalSecondsPlayed">Of the run.</param>
/// <param name="deadStringIndex">So that all read the same last words.</param>
/// <param name="restartGame_uniqueInt">Whoever wants to play again names it: a late wish must not end the next run.</param>
/// <param name="gameOverEvent">How it ended.</param>
public readonly record struct NetworkStruct_YouHaveDied(
    uint totalEnemiesSlain, ushort totalRoomsCleared, float totalSecondsPlayed, byte deadStringIndex, int restartGame_uniqueInt, GameOverEvent gameOverEvent)
    : INetworkMessageStruct<NetworkStruct_YouHaveDied>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(totalEnemiesSlain);
        writer.Put(totalRoomsCleared);
        writer.Put(totalSecondsPlayed);
        writer.Put(deadStringIndex);
        // OnlineRestart.Tell sends a restartGame_uniqueInt back with the wish to restart, so the
        // number has to survive the trip unchanged.
        writer.Put(restartGame_uniqueInt);
        writer.Put(gameOverEvent);
    }

    public static NetworkStruct_YouHaveDied NewFromReader(DataReader reader) => new(
        reader.GetUInt(), reader.GetUShort(), reader.GetFloat(), reader.GetByte(), reader.GetInt(), reader.GetKnown<GameOverEvent>());
}

/// <summary>What the server says about a scene; each action has its own form.</summary>
public readonly record struct NetworkStruct_CutsceneNews(
    NetworkCutsceneAction action, ScriptedSequenceID sequenceID, NetID netID, NetID[] votesToSkip, NetworkStruct_StoneOfDazoviz_CutsceneData customData)
    : INetworkMessageStruct<NetworkStruct_CutsceneNews>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(action);
        // There is no default branch: for another action the message is the action alone, and
        // NewFromReader then returns the news as it began.
        switch (action)
        {
            case NetworkCutsceneAction.StartCutscene:
                writer.Put(sequenceID);
                netID.AddBytesToWriter(writer);
                break;
            case NetworkCutsceneAction.VoteToSkip:
                writer.PutList(votesToSkip, byte.MaxValue, static (to, it) => it.AddBytesToWriter(to));
                break;
            case NetworkCutsceneAction.ManageCustomData:
                writer.PutList(customData.creatureNetIDsToSlay, byte.MaxValue, static (to, it) => it.AddBytesToWriter(to));
                // This list has its own count and need not match the one above in length or order,
                // since an entry carries its own NetID.
                writer.PutList(customData.list_creatureNetIDs_importantGibStructs, byte.MaxValue, static (to, it) =>
                {
                    it.netID.AddBytesToWriter(to);
                    it.gibStruct.AddBytesToWriter(to);
                });
                break;
        }
    }

    public static NetworkStruct_CutsceneNews NewFromReader(DataReader reader)
    {
        // Takes just the action from the reader. Votes and custom data begin as empty lists, so
        // these fields hold no nulls when the action is about something else.
        var news = new NetworkStruct_CutsceneNews(reader.Get<NetworkCutsceneAction>(), default, default, [], NetworkStruct_StoneOfDazoviz_CutsceneData.Empty);
        return news.action switch
        {
            NetworkCutsceneAction.StartCutscene => news with { sequenceID = reader.Get<ScriptedSequenceID>(), netID = reader.GetNetID() },
            NetworkCutsceneAction.VoteToSkip => news with { votesToSkip = reader.GetList(reader.GetByte(), 3, static from => from.GetNetID()) },
            NetworkCutsceneAction.ManageCustomData => news with
            {
                customData = new(
                    reader.GetList(reader.GetByte(), 3, static from => from.GetNetID()),
                    reader.GetList(reader.GetByte(), 3, static from => new NetworkStruct_NetID_GibStruct(from.GetNetID(), GibStruct.NewFromReader(from)))),
            },
            _ => news,
        };
    }
}
