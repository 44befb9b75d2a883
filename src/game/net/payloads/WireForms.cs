/*
 * Pairs each type that can travel in a message with one delegate that writes it and one that reads
 * it back. The static constructor fills the pairs through Add, and the language runs it before the
 * first Put or Get, so callers need no set-up call. Put and Get then pick the pair by their type
 * argument alone. The bytes carry no type tag from here, so both ends must name the same types in
 * the same order.
 */
namespace Cindervale;

/// <summary>How each type travels inside a message. A type that shall travel needs one row here.</summary>
internal static class WireForms
{
    /// <summary>
    /// The runtime keeps separate static fields for each T, so this serves as a table keyed by
    /// type, without a dictionary or boxing.
    /// </summary>
    private static class Of<T>
    {
        /// <summary>
        /// Stays null for a type without a row, so such a type compiles and fails only when it is
        /// first put or got.
        /// </summary>
        public static Action<DataWriter, T> put = null!;
        public static Func<DataReader, T> get = null!;
    }

    static WireForms()
    {
        // The reader's return type alone fixes T, and T then picks the overload of Put. Another
        // reader in a row therefore registers another type.
        Add(static (to, it) => to.Put(it), static from => from.GetByte());
        Add(static (to, it) => to.Put(it), static from => from.GetBool());
        Add(static (to, it) => to.Put(it), static from => from.GetUShort());
        Add(static (to, it) => to.Put(it), static from => from.GetInt());
        Add(static (to, it) => to.Put(it), static from => from.GetUInt());
        Add(static (to, it) => to.Put(it), static from => from.GetFloat());
        Add(static (to, it) => to.Put(it), static from => from.GetVector2());
        Add(static (to, it) => it.AddBytesToWriter(to), static from => from.GetNetID());
        Add(static (to, it) => to.CV2_PutString(it), static from => from.CV2_GetString());
        Add(static (to, it) => to.PutBytesWithLength(it), static from => from.GetBytesWithLength());
        Add(static (to, it) => to.Put(it), static from => from.GetKnown<Direction>());
        Add(static (to, it) => to.Put(it), static from => from.GetKnown<ShieldState>());

        // Whole records, in the form in which they are saved.
        Add(static (to, it) => it.AddBytesToWriter(to), GibStruct.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), InventoryItemStruct.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), ItemModifier.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), KittenShelfStruct.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), DungeonRoomParams.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), WorldEvent.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), static from => new JournalPage(from));
        Add(static (to, it) => it.AddBytesToWriter(to), PendingDebuffData.NewFromReader);
        Add(static (to, it) => it.AddBytesToWriter(to), static from => new GameStruct(from));
        Add(static (to, it) => it.AddBytesToWriter(to), static from => new CreatureStruct(from));
        // This reader also needs the GameStruct that the DataReader carries, not just the bytes.
        Add(static (to, it) => it.AddBytesToWriter(to), static from => Reward.NewRewardFromReader(from, from.GameStruct));
        Add(static (to, it) => it.AddBytesToWriter(to), static from => new RewardSet(from));
        // The general reader can return another kind of room object. The cast turns that into
        // null, and the throw keeps the null from reaching the caller.
        Add(static (to, it) => it.AddBytesToWriter(to), static from => DungeonRoomObjectStruct.NewFromReader(from) as PedestalStruct ??
            throw new DamagedDataException("That is no pedestal."));
        Add(static (to, it) => it.AddBytesToWriter(to), static from => new NetworkedRoomStructBlob(from));
    }

    /// <summary>
    /// A second row for the same T would replace the first without a word.
    /// </summary>
    private static void Add<T>(Action<DataWriter, T> put, Func<DataReader, T> get) => (Of<T>.put, Of<T>.get) = (put, get);

    /// <summary>
    /// T is the type the caller's variable is declared with, not that of the object in it: a
    /// PedestalStruct held as a base type looks for the base type's row.
    /// </summary>
    public static void Put<T>(DataWriter writer, T value) => Of<T>.put(writer, value);
    public static T Get<T>(DataReader reader) => Of<T>.get(reader);
}
