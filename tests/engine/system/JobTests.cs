/*
 * Runs jobs on the frame loop and web requests against a small server on this machine. Both tests
 * start several jobs, let frames pass with Step or WaitFor and then read the results, because a
 * job turns done in a frame and not in between. Answer plays the server for one connection at a
 * time, so the requests that need an answer are started and answered one after the other.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Cindervale.Tests;

public sealed class JobTests : EngineTest
{
    [TestCase(true, TestName = "Jobs of a test are done in the next frame")]
    [TestCase(false, TestName = "Jobs on other threads are done at the start of some frame")]
    public void EveryJobEnds(bool keepOrder)
    {
        Jobs.KeepOrder = keepOrder;
        ExpectError("no way");
        var right = Jobs.Run(static _ => 6 * 7);
        // The cast names the delegate, as a lambda that only throws gives no result type to infer.
        var wrong = Jobs.Run((Action<Job>)(static _ => throw new InvalidOperationException("no way")));
        var cancelled = Jobs.Run(static job => job.IsCancelled ? 0 : 1);
        // Whether the job then returns 0 or 1, it has to count as failed.
        cancelled.Cancel();
        Assert.That(right.IsDone, Is.False, "not before the next frame");

        Step();
        if (!keepOrder)
            WaitFor(right, wrong, cancelled);

        Assert.That((right.IsDone, right.Result, right.HasFailed), Is.EqualTo((true, 42, false)));
        Assert.That((wrong.IsDone, wrong.HasFailed), Is.EqualTo((true, true)));
        Assert.That((cancelled.IsDone, cancelled.HasFailed), Is.EqualTo((true, true)));
    }

    [Test]
    public async Work WebServersAnswerRefuseAndKeepSilent()
    {
        using var network = new DesktopNetwork();
        Host.Network = network;
        // Port 0 lets the system choose a free one, which is known only after Start.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        int port = ((IPEndPoint)server.LocalEndpoint).Port;
        string address = $"http://127.0.0.1:{port}/";

        var fine = Web.Post(address, new Dictionary<string, string> { ["name"] = "a&b" });
        string asked = await Answer(server, "200 OK", "hello");
        var refused = Web.Get(address + "nothing?key=secret");
        await Answer(server, "404 Never heard of it", "sorry");
        // Nobody accepts this connection. The listener's queue takes it, but no answer comes, so
        // the limit ends it.
        var silent = Web.Get(address, limitSeconds: 0.2f);
        var ping = Web.Ping("127.0.0.1", port);
        var file = Web.Get("file:///etc/passwd");
        WaitFor(fine, refused, silent, ping, file);

        Assert.Multiple(() =>
        {
            Assert.That(asked, Does.StartWith("POST / ").And.EndsWith("name=a%26b"));
            Assert.That((fine.Text, fine.Error), Is.EqualTo(("hello", (string?)null)));
            // The phrase follows from the code 404 and not from what the server wrote, and the
            // body is dropped.
            Assert.That((refused.Text, refused.Error), Is.EqualTo(("", "404 Not Found")));
            Assert.That(silent.Error, Does.Contain("timeout"));
            Assert.That(ping.Milliseconds, Is.InRange(0, 10_000), "a busy machine may take long, but knows it");
            Assert.That(file.Error, Is.Not.Null);
        });
    }

    /// <summary>
    /// Gives up after 6000 rounds of at least 10 ms, about a minute, without failing; the caller's
    /// assertions then find the job unfinished.
    /// </summary>
    private void WaitFor(params Job[] jobs)
    {
        for (int left = 6000; left > 0 && !jobs.All(static job => job.IsDone); left--)
        {
            Thread.Sleep(10);
            Step();
        }
    }

    private static async Task<string> Answer(TcpListener server, string status, string text)
    {
        using var client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        var buffer = new byte[4096];
        string asked = "";
        // The form of a POST may arrive after its header, so reading goes on until its '=' is
        // there.
        while (!asked.Contains("\r\n\r\n") || asked.StartsWith("POST") && !asked.Contains('='))
            asked += Encoding.UTF8.GetString(buffer, 0, await stream.ReadAsync(buffer));
        // Length counts chars and the header counts bytes, so the text has to be ASCII.
        await stream.WriteAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {text.Length}\r\nConnection: close\r\n\r\n{text}"));
        return asked;
    }
}
