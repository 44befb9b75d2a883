/*
 * Reads the text literals out of a compiled assembly by walking the IL bytes of its methods. Of
 * opens the file with a metadata reader, steps from command to command with LengthOf, and records
 * each literal with its method and, where a call follows at once, the name that NameOf finds for
 * it. FieldsIn walks a loaded type in the same way, but through reflection. Both depend on the
 * operand tables that the static constructor fills: after one wrong length, operand bytes would
 * pass for commands.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Cindervale;

/// <summary>Every text that stands in the compiled code, the method that it is handed to at once, if any, and the one that it stands in.</summary>
internal static class WordsInCode
{
    private const byte LoadText = 0x72, LoadNull = 0x14, LoadField = 0x7b, Call = 0x28, CallVirtual = 0x6f, New = 0x73;
    private const byte Longer = 0xfe; // begins the commands of two bytes

    private static readonly OperandType?[] operands = new OperandType?[256], operandsOfLonger = new OperandType?[256];

    static WordsInCode()
    {
        foreach (var field in typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            // The cast drops the leading 0xfe of two-byte commands, so 0xfe01 lands at index 1 of
            // operandsOfLonger.
            var code = (OpCode)field.GetValue(null)!;
            (code.Size == 1 ? operands : operandsOfLonger)[(byte)code.Value] = code.OperandType;
        }
    }

    /// <summary>How far the next command is.</summary>
    private static int LengthOf(ReadOnlySpan<byte> steps)
    {
        int code = steps[0] == Longer ? 2 : 1;
        // A switch carries its count and then four bytes per target: with 3 targets it is 1 + 4 +
        // 12 = 17 bytes long.
        return code + (code == 1 ? operands[steps[0]] : operandsOfLonger[steps[1]]) switch
        {
            OperandType.InlineNone => 0,
            OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
            OperandType.InlineVar => 2,
            OperandType.InlineI8 or OperandType.InlineR => 8,
            OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(steps[1..]),
            _ => 4,
        };
    }

    public static IReadOnlySet<(string Word, string? UsedBy, MethodDefinitionHandle In)> Of(string assembly)
    {
        var words = new HashSet<(string, string?, MethodDefinitionHandle)>();
        using var file = new PEReader(System.IO.File.OpenRead(assembly));
        var code = file.GetMetadataReader();
        foreach (var handle in code.MethodDefinitions)
        {
            // Zero means that there is no body, as in abstract methods.
            int address = code.GetMethodDefinition(handle).RelativeVirtualAddress;
            if (address == 0)
                continue;
            var steps = file.GetMethodBody(address).GetILBytes().AsSpan();
            for (int i = 0; i + 5 <= steps.Length; i += LengthOf(steps[i..]))
            {
                if (steps[i] != LoadText)
                    continue;
                // The top byte of the token tells its kind; the lower 24 bits are the offset in
                // the heap of user strings.
                int text = BitConverter.ToInt32(steps[(i + 1)..]) & 0xffffff;
                // One null pushed right after the text is skipped, so a call that takes null as
                // its last argument still counts as the receiver.
                int next = i + 5 < steps.Length && steps[i + 5] == LoadNull ? i + 6 : i + 5;
                bool isHandedOn = next + 5 <= steps.Length && steps[next] is Call or CallVirtual or New;
                words.Add((code.GetUserString(MetadataTokens.UserStringHandle(text)),
                    isHandedOn ? NameOf(code, BitConverter.ToInt32(steps[(next + 1)..])) : null, handle));
            }
        }

        return words;
    }

    /// <summary>All fields that the methods of a class read.</summary>
    public static IEnumerable<FieldInfo> FieldsIn(System.Type type)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var fields = new List<FieldInfo>();
        foreach (var method in type.GetMethods(Own))
        {
            byte[] steps = method.GetMethodBody()?.GetILAsByteArray() ?? [];
            for (int i = 0; i < steps.Length; i += LengthOf(steps.AsSpan(i)))
            {
                // Tokens inside a generic class need its type arguments to resolve. A field that
                // is read twice is listed twice.
                if (steps[i] == LoadField)
                    fields.Add(type.Module.ResolveField(BitConverter.ToInt32(steps, i + 1), type.GetGenericArguments(), null)!);
            }
        }

        return fields;
    }

    /// <summary>
    /// Gives Type.Method without the namespace, and a constructor as Type..ctor, the form that
    /// ContentCheck compares with.
    /// </summary>
    private static string? NameOf(MetadataReader code, int token)
    {
        var handle = MetadataTokens.EntityHandle(token);
        if (handle.Kind == HandleKind.MethodDefinition)
        {
            var method = code.GetMethodDefinition((MethodDefinitionHandle)handle);
            return $"{code.GetString(code.GetTypeDefinition(method.GetDeclaringType()).Name)}.{code.GetString(method.Name)}";
        }
        // A generic method called with its type arguments comes as a MethodSpecification and gets
        // no name.
        if (handle.Kind != HandleKind.MemberReference)
            return null;
        var member = code.GetMemberReference((MemberReferenceHandle)handle);
        string name = code.GetString(member.Name);
        return member.Parent.Kind == HandleKind.TypeReference
            ? $"{code.GetString(code.GetTypeReference((TypeReferenceHandle)member.Parent).Name)}.{name}"
            : name;
    }
}
