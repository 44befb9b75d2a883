using System.Security.Cryptography;

namespace Cindervale.Engine;

/// <summary>
/// Keeps samples from one start of the program to the next: rendering them takes seconds, reading them does not. The key stands for the texts and
/// the code that they were made of; whatever has another key is made anew.
/// </summary>
internal sealed class SampleCache(string folder, Guid key)
{
    private const long LeftForRuns = 64 << 20; // bytes; players miss a saved run more than two seconds at the start

    /// <summary>The same for the same texts and the same renderer.</summary>
    public static Guid KeyOf(IEnumerable<string> texts)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(typeof(SoundRenderer).Module.ModuleVersionId.ToByteArray());
        foreach (string text in texts)
            hash.AppendData(System.Text.Encoding.UTF8.GetBytes(text));
        return new Guid(hash.GetHashAndReset().AsSpan(0, 16));
    }

    /// <summary>Null if there is nothing of use.</summary>
    public List<RenderedSound>? Read(string name)
    {
        try
        {
            string path = PathOf(name);
            if (!File.Exists(path))
                return null;
            using var file = new BinaryReader(File.OpenRead(path));
            if (new Guid(file.ReadBytes(16)) != key)
                return null;
            var sounds = new List<RenderedSound>();
            for (int left = file.ReadInt32(); left > 0; left--)
            {
                var (sound, channels, takes) = (file.ReadString(), file.ReadByte(), new byte[file.ReadByte()][]);
                for (int i = 0; i < takes.Length; i++)
                    file.BaseStream.ReadExactly(takes[i] = new byte[file.ReadInt32()]);
                sounds.Add(new RenderedSound(sound, channels, takes));
            }

            return sounds;
        }
        catch (Exception failure) when (IsHarmless(failure))
        {
            return null;
        }
    }

    public void Write(string name, IReadOnlyCollection<RenderedSound> sounds)
    {
        string unfinished = PathOf(name) + ".tmp"; // a second program at the same time fails here, which does no harm
        try
        {
            Directory.CreateDirectory(folder);
            long size = sounds.Sum(static sound => sound.Takes.Sum(static take => (long)take.Length));
            if (new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace < size + LeftForRuns)
            {
                Log.Info("The sounds are not kept for the next start: the disk is nearly full.");
                return;
            }
            using (var file = new BinaryWriter(File.Create(unfinished)))
            {
                file.Write(key.ToByteArray());
                file.Write(sounds.Count);
                foreach (var sound in sounds)
                {
                    file.Write(sound.Name);
                    file.Write((byte)sound.Channels);
                    file.Write((byte)sound.Takes.Length);
                    foreach (byte[] take in sound.Takes)
                    {
                        file.Write(take.Length);
                        file.Write(take);
                    }
                }
            }

            File.Move(unfinished, PathOf(name), overwrite: true);
        }
        catch (Exception failure) when (IsHarmless(failure))
        {
            Log.Info($"The sounds are not kept for the next start: {failure.Message}");
            Delete(unfinished);
        }
    }

    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure) when (IsHarmless(failure))
        {
            // It is overwritten at the next start.
        }
    }

    private string PathOf(string name) => Path.Combine(folder, name + ".samples");

    private static bool IsHarmless(Exception failure) =>
        failure is IOException or UnauthorizedAccessException or ArgumentException or OverflowException or OutOfMemoryException;
}
