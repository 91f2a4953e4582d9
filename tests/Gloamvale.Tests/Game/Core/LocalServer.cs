/*
 * Serves canned HTTP answers over a loopback socket. The constructor starts listening and a
 * background loop, which hands every connection to its own Answer task. That task notes the path
 * in Asked and looks it up in Answers; both are concurrent collections because tests use them from
 * another thread.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Gloamvale.Tests.Game.Core;

/// <summary>A real HTTP server on this computer. It hangs up on a path for which it has no answer.</summary>
public sealed class LocalServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public LocalServer()
    {
        _listener.Start();
        // Port 0 lets the system choose a free port, which is known only after Start.
        Address = $"http://{_listener.LocalEndpoint}";
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    public ConcurrentDictionary<string, (int Code, string Text)> Answers { get; } = new();

    public ConcurrentQueue<string> Asked { get; } = new();

    public void Dispose() => _listener.Dispose();

    private async Task Serve()
    {
        while (true)
            _ = Answer(await _listener.AcceptTcpClientAsync());
    }

    private async Task Answer(TcpClient client)
    {
        using var reader = new StreamReader(client.GetStream());
        var path = (await reader.ReadLineAsync())!.Split(' ')[1];
        // The headers must be read up to the blank line before answering.
        while (await reader.ReadLineAsync() is { Length: > 0 })
            continue;

        Asked.Enqueue(path);
        if (!Answers.TryGetValue(path, out var answer))
            return;

        // The length counts bytes, not characters: é is one character but two bytes.
        var head = $"HTTP/1.1 {answer.Code} -\r\nConnection: close\r\nContent-Length: {Encoding.UTF8.GetByteCount(answer.Text)}\r\n\r\n";
        await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(head + answer.Text));
    }
}
