using System.Reflection;
using System.Runtime.CompilerServices;

namespace Cindervale;

// The registries are filled once, so most of that time goes into compiling what fills them. Other threads do most of it while the window opens. Until
// the title is there, nothing here runs any code of the registries or touches what they hold.
// Left over is what is compiled anew for each enumeration: rows do better without LINQ over IDs, and "Item_" + id spares what $"Item_{id}" costs.
public partial class Database
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static bool fightsWait; // for the title

    private static IEnumerable<MethodBase> MethodsOf(Type type) => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));

    /// <summary>The steps with their helpers, and the tables of rows.</summary>
    private static void CompileRows()
    {
        foreach (var step in typeof(Database).GetMethods(Own).Where(static method => method is { IsPrivate: true, ContainsGenericParameters: false }))
            RuntimeHelpers.PrepareMethod(step.MethodHandle);
        foreach (var row in typeof(Task).GetMethods(Own).Where(static method => method is { IsStatic: true, ContainsGenericParameters: false }))
            RuntimeHelpers.PrepareMethod(row.MethodHandle); // the only table of rows that is made anew each time
        CompileMaking(typeof(Database));
        CompileMaking(typeof(Options));
        foreach (var type in typeof(Database).Assembly.GetTypes())
        {
            if (!type.ContainsGenericParameters && type.GetField("All", Own) != null) // what others hold is not made before a run begins
                CompileMaking(type);
        }
    }

    /// <summary>What the first rooms and fights can't wait for.</summary>
    private static void CompileRooms()
    {
        Type[] types =
        [
            typeof(DungeonRoom), typeof(CellCounter), typeof(Astar.Grid), typeof(NetIDDatabase), typeof(RoomGrower), typeof(ImportantGibPoller), typeof(CreatureAI),
        ];
        foreach (var type in types)
        {
            foreach (var method in MethodsOf(type))
            {
                if ((method.MethodImplementationFlags & MethodImplAttributes.AggressiveOptimization) != 0)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }

    /// <summary>Once there is something to see: until then, all threads have more urgent work.</summary>
    public static void BeginPreparingFights()
    {
        if (fightsWait)
        {
            Work.Run(Pictures.ReadTexts);
            Work.Run(static () =>
            {
                _ = Motion.All;
                CompileRooms();
                CompileFights();
            });
        }

        fightsWait = false;
    }

    /// <summary>
    /// All that is left. Something new happens in a fight every other second, and then dozens of methods are called that nobody has called before: the
    /// game would stop for them.
    /// </summary>
    private static void CompileFights()
    {
        foreach (var state in Global.dict_creatureStates.Values)
            state.PrepareCopying();
        var used = new HashSet<Type>();
        Assembly[] parts = [typeof(Component).Assembly, typeof(Database).Assembly, Physics.Library];
        foreach (var type in parts.SelectMany(static part => part.GetTypes()))
        {
            if (type.ContainsGenericParameters)
                continue;
            foreach (var method in MethodsOf(type))
            {
                if (method.ContainsGenericParameters || method.GetMethodBody() is not { } body)
                    continue;
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
                used.UnionWith(body.LocalVariables.Select(static local => local.LocalType));
            }
        }

        // Lists, maps and walks over them are compiled anew for each kind of value.
        used.RemoveWhere(static type => !type.IsConstructedGenericType || !Array.Exists(type.GenericTypeArguments, static value => value.IsValueType));
        used.UnionWith([typeof(List<(NetID, float)>), typeof(Dictionary<NetID, Vector2>), typeof(OldestFadesFirst<Decal>)]); // which are only kept in fields
        foreach (var type in used)
        {
            var values = Array.ConvertAll(type.GenericTypeArguments, static value => value.TypeHandle);
            foreach (var method in MethodsOf(type))
            {
                if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle, values);
            }
        }

        _ = Matrix3x2.CreateRotation(1f); // the library brings it without code
        CompileMessages();
    }

    /// <summary>Whoever plays alone tells others as well, and nobody hears it.</summary>
    private static void CompileMessages()
    {
        var hear = typeof(Others).GetMethod(nameof(Others.Hear))!;
        foreach (var message in typeof(Network).GetFields(BindingFlags.Static | BindingFlags.Public))
        {
            for (var type = message.FieldType; type != null; type = type.BaseType)
            {
                if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(NetworkMessage<,>))
                    RuntimeHelpers.PrepareMethod(hear.MethodHandle, Array.ConvertAll(type.GenericTypeArguments, static sent => sent.TypeHandle));
            }
        }
    }

    /// <summary>What the registries hold, and all maps of rows: these are compiled anew for each kind of key, and there are dozens of kinds.</summary>
    private static void CompileMaps()
    {
        var useMap = typeof(Database).GetMethod(nameof(UseMap), Own)!;
        var types = new HashSet<Type>();
        // Whoever asks a field for its type loads that, so the thousands that are no tables of rows are not even looked at.
        foreach (var field in typeof(Database).Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(type == typeof(Database) ? Own : Own & ~BindingFlags.Instance)))
        {
            if (field.FieldType is not { IsGenericType: true } registry)
                continue;
            bool isMap = registry.GetGenericTypeDefinition() == typeof(OrderedMap<,>) && registry.GenericTypeArguments[0].IsValueType;
            if (!isMap && field.DeclaringType != typeof(Database))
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
