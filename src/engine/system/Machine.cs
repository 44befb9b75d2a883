using System.Globalization;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>Facts about the computer, for error reports and for the corner of the screen.</summary>
public static class Machine
{
    private const string InstallationFile = "installation.id";

    private static string? installation;

    public static string System => RuntimeInformation.OSDescription;
    public static string Processor => field ??= FactOfProcessor("model name") ?? NameInRegistry ?? RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>0 where the system does not tell.</summary>
    public static int ProcessorMegahertz => float.TryParse(FactOfProcessor("cpu MHz"), CultureInfo.InvariantCulture, out float speed) ? (int)speed : 0;
    public static int ProcessorCount => Environment.ProcessorCount;
    public static int MemoryMegabytes { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static string Graphics => Host.System.Graphics;

    /// <summary>Memory of the graphics card; 0 where its driver does not tell.</summary>
    public static int GraphicsMegabytes => Host.System.GraphicsMegabytes;
    public static string Name => Environment.MachineName;
    public static string Model => field ??= FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? "PC";

    /// <summary>Two letters, such as "de".</summary>
    public static string Language => Host.System.Language;

    /// <summary>From 0 to 1, negative without a battery.</summary>
    public static float BatteryCharge => Host.System.Battery.Charge;
    public static bool IsCharging => Host.System.Battery.IsCharging;

    public static bool HasNetwork => Host.Network.IsThere;

    /// <summary>Whether the way to the network costs the player money by the minute. No desktop tells.</summary>
    public static bool IsNetworkByCarrier => false;

    /// <summary>A random number that stands for this installation and for nothing else.</summary>
    public static string InstallationId
    {
        get
        {
            if (installation == null && Files.ReadText(InstallationFile)?.Trim() is { Length: 32 } known)
                installation = known;
            if (installation == null)
                Files.WriteText(InstallationFile, installation = Guid.NewGuid().ToString("N"));
            return installation;
        }
    }

    private static string? NameInRegistry => !OperatingSystem.IsWindows() ? null
        : (Microsoft.Win32.Registry.GetValue(
            @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0", "ProcessorNameString", null) as string)?.Trim();

    private static string? FactOfProcessor(string name)
    {
        if (!OperatingSystem.IsLinux() || !File.Exists("/proc/cpuinfo"))
            return null;
        foreach (string line in File.ReadLines("/proc/cpuinfo"))
        {
            if (line.StartsWith(name, StringComparison.Ordinal))
                return line[(line.IndexOf(':', StringComparison.Ordinal) + 1)..].Trim();
        }

        return null;
    }

    private static string? FirstLine(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadLines(path).FirstOrDefault()?.Trim() : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal static void Reset() => installation = null;
}
