using System.Diagnostics;
using Watch = System.Diagnostics.Stopwatch;
using System.Threading.Tasks;

namespace Cindervale.Tests;

/// <summary>Players pull plugs, batteries run out. Whatever moment it is, the newest whole run is there afterwards.</summary>
public sealed class KilledWhileSavingTests
{
    public const string Command = "save-for-ever";

    private const int Folders = 8; // programs at the same time
    private const int Span = 5000; // microseconds after a save; the next one is over by then
    private const string FileName = "SavedGame.001.cv2";

    [TestCase(40)]
    [TestCase(200, Explicit = true, Reason = "Takes a minute: dotnet test --filter KilledWhileSaving")]
    public void TheNewestWholeRunIsThere(int kills)
    {
        var folders = Enumerable.Range(0, Folders).Select(static _ => Directory.CreateTempSubdirectory("cindervale-").FullName).ToArray();
        try
        {
            Parallel.For(0, Folders, new ParallelOptions { MaxDegreeOfParallelism = Folders }, i =>
            {
                int last = 0;
                for (int kill = i; kill < kills; kill += Folders)
                    last = SaveUntilKilled(Path.Combine(folders[i], "data"), last, microseconds: kill * 37 % kills * Span / kills);
            });
        }
        finally
        {
            foreach (string folder in folders)
                Directory.Delete(folder, recursive: true);
        }
    }

    private static int SaveUntilKilled(string folder, int last, int microseconds)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, Command, folder, $"{last + 1}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" }, // its pipes would lie in the temporary folder for ever
        };
        using var program = Process.Start(start)!;
        int told = int.Parse(program.StandardOutput.ReadLine()!);
        long until = Watch.GetTimestamp() + microseconds * Watch.Frequency / 1_000_000;
        while (Watch.GetTimestamp() < until)
        {
        }
        program.Kill();
        if (program.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries) is [.., var line])
            told = int.Parse(line);

        var run = GameStruct.NewFromUncompressedBytes(System.IO.File.ReadAllBytes(Path.Combine(folder, FileName)));
        Assert.That(run?.hasBeenSet, Is.True);
        Assert.That(run!.totalKittensSlain, Is.EqualTo((byte)run.timestamp_created), "begin and end are of the same save");
        Assert.That(run.timestamp_created, Is.EqualTo(told).Or.EqualTo(told + 1), "the last one that was told as saved, or the one after it");
        return run.timestamp_created;
    }

    /// <summary>What the killed program does: saves one run after the other, each with its number in it, and tells the number once it is saved.</summary>
    internal static void SaveForEver(string folder, int first)
    {
        Files.Open(folder);
        var files = new FileSystem();
        var run = new GameStruct { savefileID = 1, screenshotBytes = new byte[300_000] };
        for (int number = first; ; number++)
        {
            run.timestamp_created = number;
            run.totalKittensSlain = (byte)number;
            files.AddOrReplaceFile(new File(run, initialByteCount: -1), commitFile: true, out var result);
            if (result != FileSystemOperationResult.Success)
                return;
            Console.WriteLine(number);
        }
    }
}
