using System.Globalization;

namespace Gloamvale.Server;

/// <summary>It may come again, and says when.</summary>
public sealed class RetryLater(TimeSpan wait, int status = StatusCodes.Status429TooManyRequests) : IResult
{
    public Task ExecuteAsync(HttpContext httpContext)
    {
        httpContext.Response.StatusCode = status;
        httpContext.Response.Headers.RetryAfter = Math.Ceiling(wait.TotalSeconds).ToString(CultureInfo.InvariantCulture);
        return Task.CompletedTask;
    }
}
