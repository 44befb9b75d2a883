/*
 * Keeps one record per component class, with the callbacks it overrides found by reflection, and
 * compiles on first use the delegates that construct a component and copy its fields. Kind caches
 * type tests in arrays indexed by a record's number. For a copy, the caller raises Twins.Stamp,
 * makes and stamps the twins of the whole tree, and only then calls CopyFields for each pair,
 * because a field may point anywhere in that tree. The compiled code goes through Twins for
 * references, arrays and lists.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Cindervale.Engine;

/// <summary>What the scene knows of a component type: which steps it takes part in, how it is made and how it is copied.</summary>
internal sealed class ComponentType
{
    private static readonly Dictionary<Type, ComponentType> known = [];

    private readonly Type type;
    /// <summary>
    /// Read before Of adds the record, so numbers run 0, 1, 2 without gaps; Kind uses them as
    /// indexes.
    /// </summary>
    private readonly int number = known.Count;
    private Func<Component>? make;
    private Action<Component, Component>? copyFields;

    public readonly string Name;
    public readonly bool HasFirstFrame, HasFixed, HasFrame, HasLate, HasNotice, HasTouch, HasLastingTouch, HasVisibility;

    private ComponentType(Type type)
    {
        this.type = type;
        Name = type.Name;
        HasFirstFrame = Overrides(nameof(Component.FirstFrame));
        HasFixed = Overrides(nameof(Component.Fixed));
        HasFrame = Overrides(nameof(Component.Frame));
        HasLate = Overrides(nameof(Component.Late));
        HasNotice = Overrides(nameof(Component.OnNotice));
        HasVisibility = Overrides(nameof(Component.OnBecameVisible)) || Overrides(nameof(Component.OnBecameInvisible));
        HasLastingTouch = Overrides(nameof(Component.OnTouchLasts));
        HasTouch = HasLastingTouch || Overrides(nameof(Component.OnTouchBegan)) || Overrides(nameof(Component.OnTriggerBegan));
    }

    public static ComponentType Of(Type type)
    {
        if (!known.TryGetValue(type, out var info))
            known.Add(type, info = new ComponentType(type));
        return info;
    }

    public Type Type => type;

    public Component Make() => (make ??= CompileMake())();

    /// <summary>Takes over the fields that copies share with their template; references into the copied tree are led to their twins.</summary>
    public void CopyFields(Component from, Component to) => (copyFields ??= CompileCopy())(from, to);

    /// <summary>
    /// Which types of components are a certain class or interface. Whoever walks over thousands of components asks it: the runtime would search its table of
    /// all casts for each of them.
    /// </summary>
    public sealed class Kind(Type wanted)
    {
        /// <summary>
        /// Null means not asked yet; false is a remembered no.
        /// </summary>
        private bool?[] answers = [];

        public bool Includes(ComponentType type) =>
            type.number < answers.Length && answers[type.number] is { } answer ? answer : Find(type);

        private bool Find(ComponentType type)
        {
            // With 40 types known, an empty array grows to 40 at once; asking for a type
            // registered later as number 40 makes it grow again, old answers kept.
            if (type.number >= answers.Length)
                Array.Resize(ref answers, known.Count);
            bool answer = type.type.IsAssignableTo(wanted);
            answers[type.number] = answer;
            return answer;
        }
    }

    /// <summary>The one for each class.</summary>
    public static class KindOf<T>
    {
        public static readonly Kind Kind = new(typeof(T));
    }

    /// <summary>
    /// An override in a class between Component and this type counts as well. A component class
    /// that adds an overload under one of these names makes GetMethod throw for ambiguity.
    /// </summary>
    private bool Overrides(string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);

    private Func<Component> CompileMake()
    {
        // Non-public constructors serve too. The check comes at the first copy, so a type without
        // a parameterless constructor can be used until then.
        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is not { } constructor)
            throw new InvalidOperationException($"{Name} needs a constructor without parameters to be copied.");
        return Expression.Lambda<Func<Component>>(Expression.New(constructor)).Compile();
    }

    private Action<Component, Component> CompileCopy()
    {
        var from = Expression.Parameter(typeof(Component));
        var to = Expression.Parameter(typeof(Component));
        var steps = new List<Expression>();
        // Reflection leaves out the private fields of base classes, so each level is asked for its
        // own. Component itself is left out: its serial, life flags and twin belong to one
        // instance.
        for (var level = type; level != null && level != typeof(Component); level = level.BaseType)
        {
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.IsDefined(typeof(OwnAttribute)) || !field.IsPublic && !field.IsDefined(typeof(CopiedAttribute)))
                    continue;
                var value = Expression.Field(Expression.Convert(from, level), field);
                var target = Expression.Field(Expression.Convert(to, level), field);
                if (Taken(value, field.FieldType) is not { } taken)
                    continue;
                // A readonly field can't be assigned: a readonly list is refilled in place and
                // needs a list on both sides, while other readonly fields keep what the copy's
                // constructor gave them.
                if (!field.IsInitOnly)
                    steps.Add(Expression.Assign(target, taken));
                else if (IsList(field.FieldType))
                    steps.Add(Expression.Call(typeof(Twins), nameof(Twins.Refill), field.FieldType.GetGenericArguments(), target, taken));
            }
        }

        if (steps.Count == 0)
            return static (_, _) => { };
        return Expression.Lambda<Action<Component, Component>>(Expression.Block(steps), from, to).Compile();
    }

    /// <summary>
    /// Goes by the declared type; null means the field is skipped, as for a dictionary. Arrays and
    /// lists get a new container, so adding to a copy's list leaves the template's alone.
    /// </summary>
    private static Expression? Taken(Expression value, Type kind)
    {
        if (IsPlain(kind))
            return value;
        if (IsReference(kind))
            return Expression.Call(typeof(Twins), nameof(Twins.Of), [kind], value);
        if (kind.IsArray && kind.GetElementType() is { } element && (IsPlain(element) || IsReference(element)))
            return Expression.Call(typeof(Twins), IsReference(element) ? nameof(Twins.OfArray) : nameof(Twins.CopyArray), [element], value);
        if (IsList(kind) && kind.GetGenericArguments()[0] is var item && (IsPlain(item) || IsReference(item)))
            return Expression.Call(typeof(Twins), IsReference(item) ? nameof(Twins.OfList) : nameof(Twins.CopyList), [item], value);
        return null;
    }

    private static bool IsList(Type kind) => kind.IsGenericType && kind.GetGenericTypeDefinition() == typeof(List<>);

    private static bool IsReference(Type kind) => typeof(Component).IsAssignableFrom(kind) || kind == typeof(SceneObject);

    private static bool IsPlain(Type kind) =>
        !kind.IsDefined(typeof(OwnAttribute), inherit: true)
        && (kind == typeof(string) || typeof(IShared).IsAssignableFrom(kind) || kind.IsValueType && HoldsOnlyValues(kind));

    /// <summary>
    /// The primitive test ends the recursion, as an int itself holds an int field. Vector2 passes
    /// by its two floats; a struct with a component inside fails, since plain assignment would
    /// carry a reference into the template's tree.
    /// </summary>
    private static bool HoldsOnlyValues(Type kind) =>
        kind.IsPrimitive || kind.IsEnum
        || kind.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).All(field => IsPlain(field.FieldType));
}

/// <summary>During a copy, leads from what stands in the template to what stands at the same place in the copy.</summary>
internal static class Twins
{
    /// <summary>
    /// Starts at 0, like the twinStamp of things never copied, so it must be raised before the
    /// first copy.
    /// </summary>
    public static int Stamp;

    /// <summary>
    /// With Stamp at 7, a component stamped 7 gives its twin; one stamped 5 lies outside the tree
    /// being copied and is kept as it is. Destroyed ones become null. Meant for use during a copy
    /// only, as the twins are cleared afterwards.
    /// </summary>
    public static T? Of<T>(T? original) where T : class
    {
        switch (original)
        {
            case null: return null;
            case Component component:
                if (component.destroyed)
                    return null;
                return component.twinStamp == Stamp ? (T?)(object?)component.twin : original;
            case SceneObject thing:
                if (thing.IsDestroyed)
                    return null;
                return thing.twinStamp == Stamp ? (T?)(object?)thing.twin : original;
            default: return original;
        }
    }

    public static T?[]? OfArray<T>(T?[]? originals) where T : class => originals == null ? null : Array.ConvertAll(originals, Of);

    public static T[]? CopyArray<T>(T[]? originals) => (T[]?)originals?.Clone();

    public static List<T>? CopyList<T>(List<T>? originals) => originals == null ? null : [.. originals];

    /// <summary>
    /// Destroyed entries stay in as null, so indexes match the template's list.
    /// </summary>
    public static List<T?>? OfList<T>(List<T?>? originals) where T : class
    {
        if (originals == null)
            return null;
        var list = new List<T?>(originals.Count);
        foreach (var original in originals)
            list.Add(Of(original));
        return list;
    }

    /// <summary>For lists that stay the same object for life.</summary>
    public static void Refill<T>(List<T> list, List<T> taken)
    {
        // The copy's constructor may have put defaults in, which would otherwise stand before the
        // template's items.
        list.Clear();
        list.AddRange(taken);
    }
}
