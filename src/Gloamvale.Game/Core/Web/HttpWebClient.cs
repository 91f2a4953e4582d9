/*
 * Sends GET requests through one shared HttpClient and turns timeouts and connection errors into a
 * WebAnswer with code 0. Get hands the running Ask to the scheduler, and only the caller's own
 * cancellation is meant to come out as an exception.
 */
namespace Gloamvale.Game.Core.Web;

public sealed class HttpWebClient(Scheduler scheduler) : IWebClient, IDisposable
{
    /// <summary>
    /// 4 &lt;&lt; 20 is 4,194,304 bytes; a longer body fails with HttpRequestException and so ends
    /// as code 0.
    /// </summary>
    private const int MaxAnswerBytes = 4 << 20;

    // Made on first use: by default the game never goes online.
    private HttpClient? _http;

    public Task<WebAnswer> Get(Uri address, TimeSpan limit, CancellationToken token = default) =>
        scheduler.Outside(Ask(address, limit, token));

    public void Dispose() => _http?.Dispose();

    private async Task<WebAnswer> Ask(Uri address, TimeSpan limit, CancellationToken token)
    {
        _http ??= new HttpClient { MaxResponseContentBufferSize = MaxAnswerBytes };
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(token);
        timeout.CancelAfter(limit);
        try
        {
            using var answer = await _http.GetAsync(address, timeout.Token);
            var code = (int)answer.StatusCode;
            return new(code, await answer.Content.ReadAsStringAsync(timeout.Token), code >= 400 ? $"HTTP {code}" : null);
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
            // The filter tells the two cancellations apart: the time limit ends here, the caller's
            // token passes through.
            return new(0, Error: "Request timeout");
        }
        catch (Exception error) when (error is HttpRequestException or IOException or InvalidOperationException)
        {
            return new(0, Error: error.Message);
        }
    }
}
