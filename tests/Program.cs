namespace Cindervale.Tests;

/// <summary>Some tests need a second program that they can end at any moment; they start this one.</summary>
public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is [KilledWhileSavingTests.Command, var folder, var first])
            KilledWhileSavingTests.SaveForEver(folder, int.Parse(first));
    }
}
