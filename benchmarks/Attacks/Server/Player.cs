using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Security.Cryptography;
using Gloamvale.Wire.Api;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>An account that can send any request to a server, also ones that the game never would.</summary>
internal sealed class Player : IDisposable
{
    private Player(HttpClient http) => Http = http;

    public HttpClient Http { get; }

    public string Id { get; private set; } = "";

    public static Task<Player> SignInAsync(int port, int household) =>
        SignInAsync(port, $"198.18.{household / 250}.{household % 250 + 1}");

    public static async Task<Player> SignInAsync(int port, string address)
    {
        var player = new Player(new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{port}{OnlineApi.Root}") });
        player.Http.DefaultRequestHeaders.Add("X-Forwarded-For", address);
        var session = await player.SendAsync<PlayerSession>("sessions", new DeviceSecret(RandomNumberGenerator.GetBytes(32)));
        player.Http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", session.Token);
        player.Id = session.PlayerId;
        return player;
    }

    public Task<HttpResponseMessage> AskAsync(HttpMethod method, string path,
        object? body = null) => Http.SendAsync(new HttpRequestMessage(method, path)
        {
            Content = body is null or HttpContent ? (HttpContent?)body : JsonContent.Create(body, body.GetType(), options: OnlineApi.Json),
        });

    public async Task<HttpStatusCode> TryAsync(HttpMethod method, string path, object? body = null)
    {
        using var answer = await AskAsync(method, path, body);
        return answer.StatusCode;
    }

    /// <summary>Asks again for as long as the server answers that this account asks too often.</summary>
    public async Task<T> SendAsync<T>(string path, object? body = null, int pause = 100)
    {
        while (true)
        {
            using var answer = await AskAsync(HttpMethod.Post, path, body);
            if (answer.StatusCode != HttpStatusCode.TooManyRequests)
                return (await answer.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<T>(OnlineApi.Json))!;
            await Task.Delay(pause);
        }
    }

    public async Task<T> GetAsync<T>(string path) => (await Http.GetFromJsonAsync<T>(path, OnlineApi.Json))!;

    /// <returns>The lobby's id, also when it was refused.</returns>
    public async Task<string> HostAsync(int maxPlayers = 2, string? password = null)
    {
        var id = Guid.NewGuid().ToString("N");
        await TryAsync(HttpMethod.Post, "lobbies",
            new NewLobby(id, maxPlayers, password, new() { ["appVersion"] = "1", ["region"] = "local" }, []));
        return id;
    }

    public Task<HttpStatusCode> JoinAsync(string lobby, string? password = null) =>
        TryAsync(HttpMethod.Post, $"lobbies/{lobby}/members", new LobbyEntry(password));

    public void Dispose() => Http.Dispose();
}
