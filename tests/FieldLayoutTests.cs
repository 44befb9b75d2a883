using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Tests;

/// <summary>
/// .NET 10 sometimes puts two fields of a class into the same place: a number written to one then tears up a reference in the other, and the
/// program dies somewhere else. It happens when the base class ends in the middle of eight bytes and the class has small numbers on both sides of
/// a small struct. Declaring the numbers first helps.
/// </summary>
public class FieldLayoutTests
{
    private static readonly MethodInfo sizeOf = typeof(Unsafe).GetMethod(nameof(Unsafe.SizeOf))!;

    [Test]
    public void NoTwoFieldsShareTheirPlace()
    {
        var classes = new[] { typeof(Component).Assembly, typeof(CinderClass).Assembly }
            .SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => type is { IsClass: true, ContainsGenericParameters: false } && !type.IsDefined(typeof(CompilerGeneratedAttribute)));
        Assert.That(classes.SelectMany(SharedPlaces), Is.Empty);
    }

    private static IEnumerable<string> SharedPlaces(Type type)
    {
        var fields = new List<(int Start, int End, string Name)>();
        for (var level = type; level != null; level = level.BaseType)
        {
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                int start = Marshal.ReadInt32(field.FieldHandle.Value + 12) & 0x7ffffff; // no official way leads there
                fields.Add((start, start + Size(field.FieldType), $"{level.Name}.{field.Name}"));
            }
        }

        fields.Sort();
        return fields.Zip(fields.Skip(1)).Where(static pair => pair.Second.Start < pair.First.End)
            .Select(pair => $"{type.Name}: {pair.First.Name} and {pair.Second.Name}");
    }

    private static int Size(Type type) => type.IsValueType ? (int)sizeOf.MakeGenericMethod(type).Invoke(null, null)! : nint.Size;
}
