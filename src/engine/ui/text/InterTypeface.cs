/*
 * Gets one weight of Inter from a .NET library that is embedded in this assembly and is only read
 * as data. FindFiles locates the resource with the packed files, and Load walks its index until a
 * path fits. The reader looks into memory of the PEReader, so the font is copied out before that
 * is disposed of.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>Takes the font files of Inter out of the library in which they are published.</summary>
internal static class InterTypeface
{
    public static TypeFace Load(string weight)
    {
        using var library = new PEReader(typeof(InterTypeface).Assembly.GetManifestResourceStream("Inter")!);
        var files = FindFiles(library);

        // First the length of an index, then the index: version, count, and for each file its path, place and size. The files follow.
        int indexLength = files.ReadInt32();
        files.ReadInt32();
        for (int left = files.ReadInt32(); left > 0; left--)
        {
            var path = files.ReadUTF8(ReadLength(ref files));
            // Read before the path is checked, so that the reader stands at the next entry if this
            // one is skipped.
            int place = files.ReadInt32(), size = files.ReadInt32();
            if (!path.EndsWith($"/Inter-{weight}.ttf", StringComparison.Ordinal))
                continue;
            // Places count from the end of the index, which itself follows its 4 bytes of length:
            // an index of 500 bytes and a place of 2000 give 2504.
            files.Offset = sizeof(int) + indexLength + place;
            var bytes = GC.AllocateUninitializedArray<byte>(size, pinned: true);
            files.ReadBytes(size, bytes, 0);
            using var data = SKData.CreateCopy(bytes);
            return new TypeFace(SKTypeface.FromData(data), bytes);
        }

        throw new InvalidOperationException($"Inter has no weight called {weight}.");
    }

    private static BlobReader FindFiles(PEReader library)
    {
        var names = library.GetMetadataReader();
        foreach (var handle in names.ManifestResources)
        {
            var resource = names.GetManifestResource(handle);
            if (names.GetString(resource.Name) != "!AvaloniaResources")
                continue;
            var all = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
            // Counts from the start of the resources directory; 4 bytes of length stand there
            // before the data.
            int start = (int)resource.Offset;
            return all.GetReader(start + sizeof(int), all.GetReader(start, sizeof(int)).ReadInt32());
        }

        throw new InvalidOperationException("The library of the typeface holds no files.");
    }

    /// <summary>
    /// Seven bits to a byte, lowest first; a set top bit says that more follow. The bytes 0xAC 0x02
    /// give 44 + (2 &lt;&lt; 7) = 300. The reader is a struct, so it comes by reference to move on
    /// for the caller too.
    /// </summary>
    private static int ReadLength(ref BlobReader reader)
    {
        int length = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte part = reader.ReadByte();
            length |= (part & 0x7f) << shift;
            if (part < 0x80)
                return length;
        }
    }
}
