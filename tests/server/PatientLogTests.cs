/*
 * Checks that a PatientLog takes lines without waiting for a blocked terminal and has written them
 * all, in order, once it is disposed.
 */
using System.Text;
using System.Threading;
using Cindervale.Server;

namespace Cindervale.Tests;

public sealed class PatientLogTests
{
    private sealed class HeldTerminal : TextWriter
    {
        public readonly ManualResetEventSlim IsLetGo = new();
        public readonly List<string?> Lines = [];

        public override Encoding Encoding => Encoding.UTF8;

        public override void WriteLine(string? value)
        {
            // The limit of ten seconds lets a log that writes on the caller's thread fail the test
            // instead of hanging it.
            IsLetGo.Wait(10_000);
            Lines.Add(value);
        }
    }

    [Test]
    public void WhoeverHoldsTheTerminalHoldsUpNobodyAndMissesNothing()
    {
        using var terminal = new HeldTerminal();
        using (var log = new PatientLog(terminal))
        {
            log.WriteLine("Mia comes");
            log.WriteLine("Mia leaves");
            Assert.That(terminal.Lines, Is.Empty);
            terminal.IsLetGo.Set();
        }

        Assert.That(terminal.Lines, Is.EqualTo(["Mia comes", "Mia leaves"]));
    }
}
