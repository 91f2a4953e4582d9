using Gloamvale.Game.Core.Web;

namespace Gloamvale.Tests.Game.Core;

/// <summary>Takes the place of the network for a service that a test creates by hand.</summary>
public sealed class FakeWeb(WebAnswer answer) : IWebClient
{
    public static readonly WebAnswer Silence = new(0, Error: "No route");

    public WebAnswer Answer { get; set; } = answer;

    public List<string> Asked { get; } = [];

    public Task<WebAnswer> Get(Uri address, TimeSpan limit, CancellationToken token = default)
    {
        Asked.Add(address.AbsoluteUri);
        return Task.FromResult(Answer);
    }
}
