using System.Security.Claims;

namespace Gloamvale.Server;

/// <summary>The player whose token came with the request.</summary>
public readonly record struct Caller(string PlayerId)
{
    public static ValueTask<Caller> BindAsync(HttpContext context) => new(new Caller(IdOf(context.User)!));

    public static string? IdOf(ClaimsPrincipal user) => user.FindFirstValue(ClaimTypes.NameIdentifier);
}
