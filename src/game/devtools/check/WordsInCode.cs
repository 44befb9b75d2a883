using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Cindervale;

/// <summary>Every text that stands in the compiled code, and the method that it is handed to at once, if any.</summary>
internal static class WordsInCode
{
    private const byte LoadText = 0x72, LoadNull = 0x14, Call = 0x28, CallVirtual = 0x6f, New = 0x73;
    private const byte KindOfTexts = 0x70;

    public static IReadOnlySet<(string Word, string? UsedBy)> Of(Assembly assembly)
    {
        var words = new HashSet<(string, string?)>();
        using var file = new PEReader(System.IO.File.OpenRead(assembly.Location));
        var code = file.GetMetadataReader();
        foreach (var handle in code.MethodDefinitions)
        {
            int address = code.GetMethodDefinition(handle).RelativeVirtualAddress;
            if (address == 0)
                continue;
            var steps = file.GetMethodBody(address).GetILBytes().AsSpan();
            for (int i = 0; i + 5 <= steps.Length; i++)
            {
                if (steps[i] != LoadText || steps[i + 4] != KindOfTexts)
                    continue;
                int text = BitConverter.ToInt32(steps[(i + 1)..]) & 0xffffff;
                int next = i + 5 < steps.Length && steps[i + 5] == LoadNull ? i + 6 : i + 5;
                bool isHandedOn = next + 5 <= steps.Length && steps[next] is Call or CallVirtual or New;
                words.Add((code.GetUserString(MetadataTokens.UserStringHandle(text)), isHandedOn ? NameOf(code, BitConverter.ToInt32(steps[(next + 1)..])) : null));
            }
        }

        return words;
    }

    private static string? NameOf(MetadataReader code, int token)
    {
        var handle = MetadataTokens.EntityHandle(token);
        if (handle.Kind == HandleKind.MethodDefinition)
        {
            var method = code.GetMethodDefinition((MethodDefinitionHandle)handle);
            return $"{code.GetString(code.GetTypeDefinition(method.GetDeclaringType()).Name)}.{code.GetString(method.Name)}";
        }
        if (handle.Kind != HandleKind.MemberReference)
            return null;
        var member = code.GetMemberReference((MemberReferenceHandle)handle);
        string name = code.GetString(member.Name);
        return member.Parent.Kind == HandleKind.TypeReference
            ? $"{code.GetString(code.GetTypeReference((TypeReferenceHandle)member.Parent).Name)}.{name}"
            : name;
    }
}
