using System.Security.Claims;

namespace Gloamvale.Server;

/// <summary>The player whose token came with the request, and from where it came.</summary>
/// <param name="Home">His <see cref="Household"/>.</param>
public readonly record struct Caller(string PlayerId, string? Home)
{
    /// <summary>His household's.</summary>
    public string? Site => Household.SiteOf(Home);

    public static ValueTask<Caller> BindAsync(HttpContext context) => new(new Caller(IdOf(context.User)!, Household.Of(context)));

    public static string? IdOf(ClaimsPrincipal user) => user.FindFirstValue(ClaimTypes.NameIdentifier);
}
