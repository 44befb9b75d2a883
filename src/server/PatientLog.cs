using System.Collections.Concurrent;
using System.Text;
using System.Threading;

namespace Cindervale.Server;

/// <summary>
/// Writes the log on a thread of its own. Whoever marks something in a terminal, or holds it, holds up everybody who writes there: without this, friends would
/// be thrown out meanwhile.
/// </summary>
internal sealed class PatientLog : TextWriter
{
    private const int MostLines = 10_000; // the latest are lost if nobody takes them
    private const int PatienceAtTheEnd = 1000; // milliseconds

    private readonly BlockingCollection<string> lines = new(MostLines);
    private readonly Thread writer;

    public PatientLog(TextWriter terminal)
    {
        writer = new Thread(() => Write(terminal)) { IsBackground = true };
        writer.Start();
    }

    public override Encoding Encoding => Encoding.UTF8;

    public override void WriteLine(string? value)
    {
        if (!lines.IsAddingCompleted)
            lines.TryAdd(value ?? "");
    }

    private void Write(TextWriter terminal)
    {
        foreach (string line in lines.GetConsumingEnumerable())
        {
            try
            {
                terminal.WriteLine(line);
            }
            catch (IOException)
            {
                // The terminal is closed, or the disk is full; there may be room for later ones.
            }
        }
    }

    protected override void Dispose(bool disposing)
    {
        lines.CompleteAdding();
        writer.Join(PatienceAtTheEnd);
        base.Dispose(disposing);
    }
}
