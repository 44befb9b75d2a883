using System.Runtime.CompilerServices;

namespace Cindervale.Tests;

/// <summary>Some tests need a second program that they can end at any moment; they start this one.</summary>
public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is [KilledWhileSavingTests.Command, var folder, var first])
            KilledWhileSavingTests.SaveForEver(folder, int.Parse(first));
    }

    /// <summary>
    /// Some test hosts name the program's folder without a slash at its end. The framework then takes its parent, looks for its native libraries one folder too
    /// high, and finds only those that happen to be installed on the machine.
    /// </summary>
    [ModuleInitializer]
    internal static void NameFolderWithSlash() =>
        AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory) + Path.DirectorySeparatorChar);
}
