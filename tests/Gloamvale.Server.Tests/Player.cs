using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Security.Cryptography;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Tests;

/// <summary>Sends a server the requests of one player's game.</summary>
public sealed class Player : IDisposable
{
    private readonly HttpClient _http;

    private Player(HttpClient http, byte[] secret, PlayerSession session)
    {
        (_http, Secret, Session) = (http, secret, session);
        _http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", session.Token);
    }

    public byte[] Secret { get; }

    public PlayerSession Session { get; }

    public string Id => Session.PlayerId;

    public static async Task<Player> SignInAsync(int port, byte[]? secret = null)
    {
        secret ??= RandomNumberGenerator.GetBytes(32);
        var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{port}{OnlineApi.Root}") };
        using var answer = await http.PostAsJsonAsync("sessions", new DeviceSecret(secret), OnlineApi.Json);
        answer.EnsureSuccessStatusCode();
        return new Player(http, secret, (await answer.Content.ReadFromJsonAsync<PlayerSession>(OnlineApi.Json))!);
    }

    /// <summary>The same session at another node.</summary>
    public Player At(int port) =>
        new(new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{port}{OnlineApi.Root}") }, Secret, Session);

    /// <summary>Lets all further requests come from this address.</summary>
    public Player From(string household)
    {
        _http.DefaultRequestHeaders.Add("X-Forwarded-For", household);
        return this;
    }

    public static NewLobby Battle(int maxPlayers = 4, string? password = null, string version = "1", string region = "local") => new(
        Guid.NewGuid().ToString("N"), maxPlayers, password,
        new() { ["appVersion"] = version, ["region"] = region }, new() { ["matchId"] = "secret match" });

    public Task<T> GetAsync<T>(string path) => SendAsync<T>(HttpMethod.Get, path);

    /// <summary>For calls that must succeed with an answer.</summary>
    public async Task<T> SendAsync<T>(HttpMethod method, string path, object? body = null)
    {
        using var answer = await AskAsync(method, path, body);
        Assert.True(answer.IsSuccessStatusCode, $"{method} {path}: {answer.StatusCode}");
        return (await answer.Content.ReadFromJsonAsync<T>(OnlineApi.Json))!;
    }

    public async Task<HttpStatusCode> TryAsync(HttpMethod method, string path, object? body = null)
    {
        using var answer = await AskAsync(method, path, body);
        return answer.StatusCode;
    }

    public Task<HttpResponseMessage> AskAsync(HttpMethod method, string path,
        object? body = null, Action<HttpRequestHeaders>? headers = null)
    {
        var request = new HttpRequestMessage(method, path)
        {
            Content = body switch
            {
                null => null,
                HttpContent content => content,
                _ => JsonContent.Create(body, body.GetType(), options: OnlineApi.Json),
            },
        };
        headers?.Invoke(request.Headers);
        return _http.SendAsync(request);
    }

    public Task<LobbyInfo> HostAsync(NewLobby? lobby = null) => SendAsync<LobbyInfo>(HttpMethod.Post, "lobbies", lobby ?? Battle());

    public Task<HttpStatusCode> JoinAsync(LobbyInfo lobby, string? password = null) =>
        TryAsync(HttpMethod.Post, $"lobbies/{lobby.Id}/members", new LobbyEntry(password));

    public void Dispose() => _http.Dispose();
}
