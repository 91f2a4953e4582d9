/*
 * Finds the continent from the text of an IANA zone name alone. Of tries the first two parts of
 * the name among the exceptions, then the first part among the areas. Both tables are built once,
 * when the class is first used. A zone listed twice among the exceptions would make ToDictionary
 * throw there, and the class would be unusable from then on.
 */
namespace Gloamvale.Game.Core.Time;

/// <summary>In which continent a time zone lies, for a computer that no geolocation service is asked about.</summary>
public static class Continents
{
    private const string Africa = "Africa";
    private const string Asia = "Asia";
    private const string Europe = "Europe";
    private const string NorthAmerica = "North America";
    private const string SouthAmerica = "South America";
    private const string Oceania = "Oceania";
    private const string Antarctica = "Antarctica";

    /// <summary>
    /// Keyed by the part of the zone name before the first slash, with exact case. An area that is
    /// absent here, such as Etc, leads to null.
    /// </summary>
    private static readonly Dictionary<string, string> Areas = new()
    {
        ["Africa"] = Africa,
        ["Asia"] = Asia,
        ["Europe"] = Europe,
        ["America"] = NorthAmerica,
        ["Australia"] = Oceania,
        ["Pacific"] = Oceania,
        ["Antarctica"] = Antarctica,
        ["Arctic"] = Europe,
        ["Atlantic"] = Europe,
        ["Indian"] = Africa,
    };

    /// <summary>The zones that lie elsewhere than most of their area.</summary>
    private static readonly Dictionary<string, string> Exceptions = new (string Continent, string Zones)[]
    {
        (SouthAmerica, """
            America/Araguaina America/Argentina America/Asuncion America/Bahia America/Belem America/Boa_Vista America/Bogota
            America/Buenos_Aires America/Campo_Grande America/Caracas America/Catamarca America/Cayenne America/Cordoba
            America/Coyhaique America/Cuiaba America/Eirunepe America/Fortaleza America/Guayaquil America/Guyana America/Jujuy
            America/La_Paz America/Lima America/Maceio America/Manaus America/Mendoza America/Montevideo America/Noronha
            America/Paramaribo America/Porto_Acre America/Porto_Velho America/Punta_Arenas America/Recife America/Rio_Branco
            America/Rosario America/Santarem America/Santiago America/Sao_Paulo Atlantic/Stanley Pacific/Galapagos
            """),
        (NorthAmerica, "Atlantic/Bermuda"),
        (Africa, "Atlantic/Cape_Verde Atlantic/St_Helena"),
        (Asia, "Indian/Chagos Indian/Christmas Indian/Cocos Indian/Maldives"),
        (Antarctica, "Atlantic/South_Georgia Indian/Kerguelen"),
    }.SelectMany(each => each.Zones.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), (each, zone) => (zone, each.Continent))
        .ToDictionary();

    /// <summary>Null for a zone without a place, such as UTC.</summary>
    public static string? Of(string zone)
    {
        // A third part is ignored, so one entry covers a whole group: America/Argentina/Ushuaia is
        // looked up as America/Argentina and gives South America. America/New_York is no exception
        // and falls back to America, thus North America. UTC has a single part, skips the
        // exceptions and is no area, so the result is null.
        var parts = zone.Split('/');
        return parts.Length > 1 && Exceptions.GetValueOrDefault($"{parts[0]}/{parts[1]}") is { } exception
            ? exception
            : Areas.GetValueOrDefault(parts[0]);
    }
}
