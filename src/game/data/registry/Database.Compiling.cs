using System.Reflection;
using System.Runtime.CompilerServices;

namespace Cindervale;

// The registries are filled once, so most of that time goes into compiling what fills them. Other threads do most of it while the window opens. Nothing
// here runs any code of the registries or touches what they hold.
// Left over is what is compiled anew for each enumeration: rows do better without LINQ over IDs, and "Item_" + id spares what $"Item_{id}" costs.
public partial class Database
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The steps with their helpers, and the tables of rows.</summary>
    private static void CompileRows()
    {
        foreach (var step in typeof(Database).GetMethods(Own).Where(static method => method is { IsPrivate: true, ContainsGenericParameters: false }))
            RuntimeHelpers.PrepareMethod(step.MethodHandle);
        foreach (var type in typeof(Database).Assembly.GetTypes())
        {
            if (type is { ContainsGenericParameters: false, TypeInitializer: not null })
                CompileMaking(type);
        }
    }

    /// <summary>What the registries hold, and all maps of rows: these are compiled anew for each kind of key, and there are dozens of kinds.</summary>
    private static void CompileMaps()
    {
        var useMap = typeof(Database).GetMethod(nameof(UseMap), Own)!;
        var types = new HashSet<Type>();
        foreach (var field in typeof(Database).Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(Own)))
        {
            if (field.FieldType is not { IsGenericType: true } registry)
                continue;
            bool isMap = registry.GetGenericTypeDefinition() == typeof(OrderedMap<,>) && registry.GenericTypeArguments[0].IsValueType;
            if (!(isMap && field.IsStatic) && field.DeclaringType != typeof(Database))
                continue;
            if (isMap)
                useMap.MakeGenericMethod(registry.GenericTypeArguments).Invoke(null, null);
            for (var type = registry.GenericTypeArguments[^1]; type?.Assembly == typeof(Database).Assembly && types.Add(type); type = type.BaseType)
                CompileMaking(type);
        }
    }

    private static void CompileMaking(Type type)
    {
        foreach (var constructor in type.GetConstructors(Own))
            RuntimeHelpers.PrepareMethod(constructor.MethodHandle);
        foreach (var property in type.GetProperties(Own))
        {
            if (property.SetMethod is { IsAbstract: false } setter)
                RuntimeHelpers.PrepareMethod(setter.MethodHandle);
        }
    }

    private static void UseMap<TKey, TValue>() where TKey : struct
    {
        var map = new OrderedMap<TKey, TValue>();
        map.Clear();
        map.EnsureCapacity(1);
        map.Register(default, default!);
        map.GetValueOrDefault(default);
        _ = map[default];
        foreach (var _ in map.Values)
            map.ContainsKey(default);
    }
}
