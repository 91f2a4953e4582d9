namespace Gloamvale.Game.Core.Web;

public interface IWebClient
{
    /// <summary>Fails only by cancellation; every other way of going wrong is told by the result.</summary>
    Task<WebAnswer> Get(Uri address, TimeSpan limit, CancellationToken token = default);
}
