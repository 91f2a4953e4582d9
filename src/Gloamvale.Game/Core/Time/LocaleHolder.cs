/*
 * Finds out the country, continent and time zone, and publishes them as properties that stay null
 * until then. Init chooses the source: the web service, whose answer arrives later, or the
 * computer, which answers at once. Both end in Take, so the same check of the zone name applies to
 * either.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Game.Core.Time;

/// <summary>Learns the player's region from the geolocation service, or from the computer when no service is set.</summary>
public sealed partial class LocaleHolder(Runtime runtime, ServiceAddresses addresses, IWebClient web, TimeProvider deviceClock)
    : ILocaleHolder
{
    private static readonly TimeSpan LookupLimit = TimeSpan.FromSeconds(5);

    public string? CountryCode { get; private set; }
    public string? ContinentName { get; private set; }
    public string? TimeZone { get; private set; }

    // The name becomes part of a request's path, so it may hold nothing that could lead elsewhere.
    [GeneratedRegex(@"^[A-Za-z0-9_+-]+(/[A-Za-z0-9_+-]+)*\z")]
    private static partial Regex ZoneName { get; }

    public void Init()
    {
        if (addresses.Geolocation is { } service)
            DetectCountry(service).Forget(runtime.Log);
        else
            Take(AskComputer());
    }

    private async Task DetectCountry(Uri service)
    {
        // After an error or an unreadable answer the properties keep their values, and no second
        // request is made here.
        var answer = await web.Get(ServiceAddresses.Below(service, "/json.gp"), LookupLimit);
        if (answer.HasCompletedWithError)
            runtime.Log.Warning("[LocaleHolder] Error: " + answer.Error);
        else if (answer.TryGetJson(out Country country))
            Take(country);
    }

    private Country AskComputer()
    {
        var zone = deviceClock.LocalTimeZone.Id;
        // Continents knows only IANA names, so a Windows name is converted; W. Europe Standard
        // Time becomes Europe/Berlin. Any other id stays as it is.
        if (TimeZoneInfo.TryConvertWindowsIdToIanaId(zone, out var standardName))
            zone = standardName;

        // Takes the last part if it has two letters: "en-US" gives US and "zh-Hans-CN" gives CN,
        // while "en" and "es-419" give null.
        var country = CultureInfo.CurrentCulture.Name.Split('-') is [_, .., { Length: 2 } region] ? region : null;
        return new(country, Continents.Of(zone), zone);
    }

    private void Take(Country country)
    {
        CountryCode = country.geoplugin_countryCode;
        ContinentName = country.geoplugin_continentName;
        // A refused zone becomes null while country and continent are still taken. ActualTime
        // waits for a zone, so it then sends no request.
        TimeZone = country.geoplugin_timezone is { } zone && ZoneName.IsMatch(zone) ? zone : null;
    }

    private readonly record struct Country(string? geoplugin_countryCode, string? geoplugin_continentName, string? geoplugin_timezone);
}
