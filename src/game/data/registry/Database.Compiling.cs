using System.Reflection;
using System.Runtime.CompilerServices;

namespace Cindervale;

// The registries are filled once, so most of that time goes into compiling what fills them. Other threads do half of it while the window opens. Nothing
// here runs any code of the registries or touches what they hold.
public partial class Database
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The steps, the tables of rows, and what a row is made with.</summary>
    private static void CompileRows()
    {
        foreach (var step in typeof(Database).GetMethods(Own).Where(static method => method.Name.StartsWith("Rebuild_", StringComparison.Ordinal)))
            RuntimeHelpers.PrepareMethod(step.MethodHandle);
        foreach (var type in typeof(Database).Assembly.GetTypes())
        {
            if (type.ContainsGenericParameters || type.TypeInitializer == null)
                continue;
            foreach (var constructor in type.GetConstructors(Own))
                RuntimeHelpers.PrepareMethod(constructor.MethodHandle);
            foreach (var property in type.GetProperties(Own))
            {
                if (property.SetMethod is { IsAbstract: false } setter)
                    RuntimeHelpers.PrepareMethod(setter.MethodHandle);
            }
        }
    }

    /// <summary>Maps are compiled anew for each kind of key, and there are dozens of kinds.</summary>
    private static void CompileMaps()
    {
        var useMap = typeof(Database).GetMethod(nameof(UseMap), Own)!;
        foreach (var field in typeof(Database).GetFields(Own).Concat(typeof(Database2).GetFields(Own)))
        {
            if (field.FieldType is { IsGenericType: true } map && map.GetGenericTypeDefinition() == typeof(OrderedMap<,>))
                useMap.MakeGenericMethod(map.GenericTypeArguments[0]).Invoke(null, null);
        }
    }

    private static void UseMap<TKey>() where TKey : struct
    {
        var map = new OrderedMap<TKey, object>();
        map.Register(default, map);
        map.TryGetValue(default, out _);
        _ = map[default];
        foreach (object _ in map.Values)
            map.ContainsKey(default);
    }
}
