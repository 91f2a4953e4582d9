using System.Net;
using System.Text.Json;
using Gloamvale.Game.Core.Web;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Online.Connection;

/// <summary>One call of <see cref="OnlineApi"/>. It can be sent more than once.</summary>
/// <param name="Body">A record of the interface, or bytes.</param>
public sealed record OnlineRequest(HttpMethod Method, string Path, object? Body = null)
{
    public const string Nothing = "*";

    /// <summary>It is refused unless what it replaces has this tag, or is <see cref="Nothing"/>.</summary>
    public string? Replaces { get; init; }

    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(10);

    public HttpRequestMessage ToMessage(Uri root, string? token)
    {
        var message = new HttpRequestMessage(Method, ServiceAddresses.Below(root, OnlineApi.Root + Path));
        if (token is not null)
            message.Headers.Authorization = new("Bearer", token);
        if (Replaces is not null)
            message.Headers.Add(Replaces == Nothing ? "If-None-Match" : "If-Match", Replaces);
        message.Content = Body switch
        {
            null => null,
            byte[] bytes => new ByteArrayContent(bytes) { Headers = { ContentType = new("application/octet-stream") } },
            _ => new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(Body, Body.GetType(), OnlineApi.Json))
            {
                Headers = { ContentType = new("application/json") },
            },
        };
        return message;
    }
}

/// <summary>What the server said, be it a refusal.</summary>
public sealed record OnlineAnswer(HttpStatusCode Status, byte[] Body, string? Tag = null)
{
    /// <summary>How long to wait before the next try, if the server says so.</summary>
    public TimeSpan? RetryAfter { get; init; }

    private bool IsSuccess => (int)Status is >= 200 and < 300;

    /// <exception cref="OnlineException">The server refused.</exception>
    public OnlineAnswer Accepted() => IsSuccess ? this : throw new OnlineException($"The server refused: {(int)Status} {Status}", Status);

    /// <inheritdoc cref="Accepted"/>
    public T Read<T>()
    {
        try
        {
            return JsonSerializer.Deserialize<T>(Accepted().Body, OnlineApi.Json) ?? throw new JsonException("It is null.");
        }
        catch (JsonException error)
        {
            throw new OnlineException($"The server's answer can't be read: {error.Message}", Status);
        }
    }
}

/// <summary>The server refused, or none answered: then there is no status.</summary>
public sealed class OnlineException(string message, HttpStatusCode? status = null, Exception? inner = null) : Exception(message, inner)
{
    public HttpStatusCode? Status => status;
}
