using System.Net;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;

namespace Cindervale.Server;

/// <summary>Hands those to the web service whom the door lets in for it, so that it needs no port of its own.</summary>
internal sealed class DoorTransport : IConnectionListenerFactory, IConnectionListener
{
    private const int MostUnread = 64 << 10; // bytes of each caller; usually it is a megabyte, and there are a thousand of them

    private readonly SocketConnectionContextFactory sockets =
        new(new SocketConnectionFactoryOptions { MaxReadBufferSize = MostUnread, MaxWriteBufferSize = MostUnread }, NullLogger.Instance);
    private readonly Channel<ConnectionContext> callers = Channel.CreateUnbounded<ConnectionContext>();

    public DoorTransport(TcpDoor door) => door.Web = (caller, whenGone) =>
    {
        var connection = sockets.Create(caller);
        connection.ConnectionClosed.Register(whenGone);
        if (!callers.Writer.TryWrite(connection))
            connection.Abort();
    };

    public EndPoint EndPoint { get; private set; } = new IPEndPoint(IPAddress.Any, 0);

    public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default)
    {
        EndPoint = endpoint;
        return new(this);
    }

    public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default)
    {
        while (await callers.Reader.WaitToReadAsync(cancellationToken).ConfigureAwait(false))
        {
            if (callers.Reader.TryRead(out var caller))
                return caller;
        }

        return null;
    }

    public ValueTask UnbindAsync(CancellationToken cancellationToken = default)
    {
        callers.Writer.TryComplete();
        return default;
    }

    public ValueTask DisposeAsync()
    {
        sockets.Dispose();
        return default;
    }
}
