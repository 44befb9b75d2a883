/*
 * Fills the saved members of a record by reflection, so that a round trip through bytes has
 * something to lose in each of them. Record asks SavedMembers what to set and Value what to put
 * there, and Value goes back to Record for nested types. The table of chosen values is consulted
 * first; it serves types that cannot be built blindly or whose value decides which other fields
 * are stored. Its entries are functions, so they run anew for each member.
 */
using System.Reflection;

namespace Cindervale.Tests;

/// <summary>Makes records in which every field that is saved holds something, so that new fields are tested without anyone thinking of it.</summary>
public static class Filled
{
    /// <summary>Where any value would do for the bytes, but not for what hangs on it.</summary>
    private static readonly Dictionary<Type, Func<object>> chosen = new()
    {
        [typeof(string)] = () => "Mia",
        [typeof(byte[])] = () => new byte[] { 1, 2, 3 },
        [typeof(GibSoulState)] = () => GibSoulState.Pausing, // the only state with everything in it
        [typeof(ItemModifier)] = () => ItemModifier.New(ItemModifierID.ExtraCritDamage, 70_000),
        [typeof(Reward)] = () => Record(Reward.New(RewardID.DemonStatueMystery_AllResist, null)),
        [typeof(Reward[])] = () => Enum.GetValues<RewardID>()[1..9].Select(rewardID => Record(Reward.New(rewardID, null))).ToArray(),
        [typeof(bool)] = () => true,
        [typeof(NetID)] = () => new NetID(NetIDType.Temp, 7),
        [typeof(Vector2)] = () => new Vector2(3f, -4f),
        [typeof(Timer)] = HalfDone,
        [typeof(TimerData)] = () => new TimerData(8f, 0.5f),
        [typeof(Stopwatch)] = () => new Stopwatch { IsLocked = true },
        [typeof(SeedFactory)] = Seeded,
        [typeof(bool[])] = () => new[] { true, false, true },
        [typeof(CreatureBodyID)] = () => CreatureBodyID.Zavivu, // the only body that remembers how it tumbled
        [typeof(DebuffID)] = () => DebuffID.Poisoned, // the only debuff with fields of its own
        [typeof(SkillID)] = () => SkillID.Swiftness,
        [typeof(Skill)] = () => new Skill(SkillID.Swiftness) { pointsInvested = 2 },
        [typeof(Debuff)] = () => Record(new Debuff_Poisoned()),
        [typeof(DamageBlob)] = () => Hit(),
        [typeof(WeaponSelectorData)] = WeaponsInPlace,
        [typeof(KittenShelfStruct[])] = () => Enumerable.Repeat(Record(KittenShelfStruct.empty), GameStruct.TotalKittenShelves).ToArray(),
        [typeof(NetIDDatabase)] = () => SampleRun.With(rooms: 1).netIDDatabase,
    };

    /// <summary>Fills all public fields and properties that are saved.</summary>
    public static T Record<T>(T empty) where T : notnull
    {
        // Boxing matters for structs: reflection sets members on the box, and the cast at the end
        // copies the filled value out. A class instance is filled in place and returned itself.
        object record = empty;
        // The runtime type is needed because Value passes a plain object, for which T would say
        // nothing about the members.
        foreach (var member in SavedMembers(record.GetType()))
            member.Set(record, Value(member.Type));
        return (T)record;
    }

    /// <summary>
    /// Gives fields and properties one shape. Its default has a null Name, by which SavedMembers
    /// recognises members it cannot set.
    /// </summary>
    public readonly record struct Member(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set);

    /// <summary>
    /// Inherited members are included. Methods, constructors and properties without a setter turn
    /// into the default Member and fall out in the last filter, together with members that hold a
    /// Component.
    /// </summary>
    public static IEnumerable<Member> SavedMembers(Type type) => type
        .GetMembers(BindingFlags.Public | BindingFlags.Instance)
        .Where(member => !member.IsDefined(typeof(NotSavedAttribute)) && member.Name != nameof(NetworkedCinderClass.parentNetIDDatabase))
        .Where(member => member.DeclaringType != typeof(Alterant)) // what they give follows from what they are
        .Select(member => member switch
        {
            FieldInfo field => new Member(field.Name, field.FieldType, field.GetValue, field.SetValue),
            PropertyInfo { CanWrite: true } property => new(property.Name, property.PropertyType, property.GetValue, property.SetValue),
            _ => default,
        })
        .Where(member => member.Name != null && !typeof(Component).IsAssignableFrom(member.Type));

    /// <summary>
    /// Finds a value for a type, trying the chosen table, then enums, primitives and finally
    /// construction. The order counts: bool and some enums have entries that must win over the
    /// general rules.
    /// </summary>
    private static object Value(Type type)
    {
        // A nullable member is filled like its underlying type, so it never stays null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (chosen.TryGetValue(type, out var choose))
            return choose();
        // Enum values come sorted by their unsigned number, so this is the highest one.
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last();
        // Gives 5 in the member's own type, such as 5f for a float.
        if (type.IsPrimitive)
            return Convert.ChangeType(5, type);

        // Needs a parameterless constructor, which arrays and strings lack, so such types need an
        // entry in the table. So does a type that contains itself, or the recursion would not end.
        object value = Activator.CreateInstance(type)!;
        if (!type.IsGenericType)
            return Record(value);
        // A generic collection gets one entry, with one argument to Add per type argument: a list
        // receives one item, a dictionary one key and its value.
        var parts = type.GetGenericArguments().Select(Value).ToArray();
        type.GetMethod("Add")!.Invoke(value, parts);
        return value;
    }

    private static Timer HalfDone()
    {
        var timer = new Timer();
        timer.SetDurationAndPercentageDone(8f, 0.5f);
        return timer;
    }

    private static SeedFactory Seeded()
    {
        var stream = new SeedFactory();
        stream.InitSeedFactory("kittens");
        return stream;
    }

    private static WeaponSelectorData WeaponsInPlace()
    {
        var weapons = new WeaponSelectorData();
        // The grid must have its 24 slots before the last one, 23, can be set. Grid and radial
        // slot then name the same item.
        weapons.ReinitGridSlotDatas(24);
        weapons.grid_slotDatas[23].itemNetID = weapons.radial_slotDatas[3].itemNetID = new NetID(NetIDType.Master, 9);
        return weapons;
    }

    private static DamageBlob Hit()
    {
        var blob = new DamageBlob(5) { extraDamageAgainstElites = 3 };
        // The profiles are imported into the same blob one after the other, so that it carries a
        // critical hit, knockback and poison at once.
        blob.ImportDamageProfile(DamageProfile.GenericCrit);
        blob.ImportDamageProfile(DamageProfile.Knockback(KnockbackProfileID.Strong));
        blob.ImportDamageProfile(DamageProfile_Debuff.CreateDamageProfileForPoison(9));
        return blob;
    }
}
