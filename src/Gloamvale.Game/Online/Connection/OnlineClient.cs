using System.Net;

namespace Gloamvale.Game.Online.Connection;

/// <summary>Carries requests to the server, and starts this computer's own when there is none.</summary>
public sealed class OnlineClient(ServerAddress address, LocalServer localServer, Scheduler scheduler) : IDisposable
{
    private const int MostBytes = 20 << 20;
    private const float FirstPause = 1;
    private const float LongestPause = 2;

    private HttpClient? _http;

    /// <exception cref="OnlineException">No answer came.</exception>
    public async Task<OnlineAnswer> Send(OnlineRequest request, string? token = null, CancellationToken cancellation = default)
    {
        var answer = await SendOnce(request, token, cancellation);

        // Too many requests from one address: that is over in a moment, unless the server names a time.
        for (var pause = FirstPause; answer is { Status: HttpStatusCode.TooManyRequests, RetryAfter: null }
            && pause <= LongestPause; pause *= 2)
        {
            await scheduler.Delay(pause, TimeKind.Real, cancellation);
            answer = await SendOnce(request, token, cancellation);
        }

        return answer;
    }

    public void Dispose() => _http?.Dispose();

    private async Task<OnlineAnswer> SendOnce(OnlineRequest request, string? token, CancellationToken cancellation)
    {
        try
        {
            return await scheduler.Outside(Ask(request, token, cancellation));
        }
        catch (OnlineException error) when (error.InnerException is not null)
        {
            // A server that was started anew has dropped the old connection, and this computer's own ends when nobody plays.
            if (!address.IsChosen)
                await localServer.EnsureRunning();
            return await scheduler.Outside(Ask(request, token, cancellation));
        }
    }

    /// <summary>It goes on without the frames, so that a game that is closing can still wait for it.</summary>
    private async Task<OnlineAnswer> Ask(OnlineRequest request, string? token, CancellationToken cancellation)
    {
        _http ??= Connect();
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        patience.CancelAfter(request.Patience);
        try
        {
            using var message = request.ToMessage(address.Root, token);
            using var answer = await _http.SendAsync(message, patience.Token).ConfigureAwait(false);
            var body = await answer.Content.ReadAsByteArrayAsync(patience.Token).ConfigureAwait(false);
            var version = answer.Headers.ETag?.ToString();
            return new OnlineAnswer(answer.StatusCode, body, version) { RetryAfter = answer.Headers.RetryAfter?.Delta };
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            throw new OnlineException($"{address.Name} didn't answer in {request.Patience.TotalSeconds:0} s");
        }
        catch (Exception error) when (error is HttpRequestException or IOException)
        {
            throw new OnlineException($"{address.Name} can't be reached: {error.Message}", inner: error);
        }
    }

    private HttpClient Connect()
    {
        // What is meant for one server, the player's secret above all, must not be led to another.
        var handler = new SocketsHttpHandler { AllowAutoRedirect = false, UseProxy = !address.Root.IsLoopback, UseCookies = false };
        handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, errors) => address.Accepts(certificate, errors);
        return new HttpClient(handler) { MaxResponseContentBufferSize = MostBytes, Timeout = Timeout.InfiniteTimeSpan };
    }
}
